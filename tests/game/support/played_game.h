#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/util/framework.h"
#include "host/input/key.h"

namespace game {

/// The real program in a stepped run, played as a person plays it: with keys and the mouse. It
/// starts when it is made and quits when it goes; there is one at a time.
class PlayedGame {
 public:
  struct Size {
    int width, height;
  };
  static constexpr Size kWide{1280, 720}, kTall{480, 800};

  struct Setup {
    Size size = kWide;
    std::string locale = "en_GB";
    int seed = 1;
    /// That of an earlier game continues it; without one the game gets an empty folder.
    std::string dataFolder;
    /// For the device's boxes, such as the entry of a name, in the order in which they open.
    std::vector<std::u16string> answers;
    /// Off, time passes as on the wall: for whatever waits for a real server.
    bool stepped = true;
  };

  PlayedGame() : PlayedGame(Setup{}) {}
  explicit PlayedGame(Setup setup);
  ~PlayedGame();
  PlayedGame(const PlayedGame&) = delete;
  PlayedGame& operator=(const PlayedGame&) = delete;

  const std::string& DataFolder() const { return dataFolder_; }
  bool HasQuit() const { return quit_; }
  /// The screen that takes the input; none when the stack is empty.
  static FormBase* Top();

  void Step(int frames = 1);
  /// False when the frames ran out first.
  [[nodiscard]] bool StepUntil(const std::function<bool()>& condition, int mostFrames);
  /// For as long as a server may take to answer, since stepped frames outrun it by thousands.
  [[nodiscard]] bool StepUntil(const std::function<bool()>& condition);

  static constexpr host::Key kSelect = host::Key::kReturn, kLeftLabel = host::Key::kLeftShift,
                             kRightLabel = host::Key::kRightShift;
  void Press(host::Key key);

  // The mouse, in the units in which screens draw.
  struct Place {
    float x, y;
  };
  void Click(Place at);
  /// The mouse may rest at the end before it lets go.
  void Drag(Place from, Place to, int frames, int rest = 0);
  void TurnWheel(float notches);
  /// In the middle of the touch area of the last paint; false when there is none.
  [[nodiscard]] bool ClickArea(int id, int value);

  /// On the keypad round the view; false when it has no key of this `GamePad::ID_`.
  [[nodiscard]] bool ClickPadKey(int id);

  void Resize(Size size);
  void SetFocus(bool focused);

  /// Steps once, and writes that frame as a PNG file.
  void SavePicture(const std::string& file);
  /// Steps once. With a folder in SCREEN_PICTURES the frame is left there, to be looked at.
  void Look(const std::string& name);

 private:
  static void MoveMouse(Place to);

  std::string dataFolder_;
  bool quit_ = false;
};

}  // namespace game
