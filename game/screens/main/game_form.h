#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>

#include "game/screens/base/fade.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/main/map_camera.h"
#include "game/screens/main/screen_script.h"

namespace game {

class ChipModel;
class Human;

/// The screen on which the game runs: an island or the world map under the top bar. Time passes
/// only in its updates, so never while another screen lies on top. Every new or loaded game gets a
/// new one, which `AppData` keeps.
class GameForm : public MyFormBase, public ScreenScript {
 public:
  enum State {
    STATE_MAIN,        // looking at an island; time passes
    STATE_BUILD,       // placing a facility
    STATE_DESTRUCT,    // demolishing
    STATE_MAP_SELECT,  // choosing the map to look at
    STATE_MAP,         // looking at the world map; time passes
    STATE_BUILD_ROAD,  // laying a road
    STATE_REPLACE,     // swapping two facilities
  };
  using enum Fade::Type;
  static constexpr MapCamera::Mode MODE_MAIN = MapCamera::MODE_MAIN, MODE_MAP = MapCamera::MODE_MAP;
  static constexpr int VIEW_X = MapCamera::VIEW_X, VIEW_Y = MapCamera::VIEW_Y;
  /// How things on the sea bob, and where the clouds over it hang, in percent of a voyage.
  static constexpr std::array<int, 10> waveTable_{0, -1, -2, -2, -1, 0, 1, 2, 2, 1};
  static constexpr std::array<int, 6> cloudPosRatio_{20, 60, 80, 90, 110, 125};

  GameForm();
  ~GameForm() override;
  /// That of the game being played.
  static GameForm& Current();

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool Finish() override;
  void SetTouchValue(int type, int value) override;
  bool OnTouchEvent(TouchEvent& e) override;
  std::u16string ToString() const override;

  State GetState() const;
  void ChangeState(State state);
  // The ways into the states that change the island; each takes the number of a chip model.
  void BuildMode(int no);
  void DestructMode(int destructNo);
  void ReplaceMode(int des);
  void SetFadeType(Fade::Type type);
  /// Keeps the music of the hour playing. Screens on top call it in their updates.
  void PlayBGM() override;

  /// The map in view (`mode_`), the camera, the zoom and the world map's cursor.
  MapCamera& Camera();
  void SetCursor(int x, int y, bool limit = true) { Camera().SetCursor(x, y, limit); }
  void SetPlayerCursor(bool sailing) { Camera().SetPlayerCursor(sailing); }
  void SetScale(int scale) { Camera().SetScale(scale); }
  /// The camera pursues the person.
  void Follow(const Human& human);
  /// An x of the 240-wide layout, kept at its distance from the right edge.
  static int ANCRX(int value);

  // The pictures of the map and of the top bar.
  void InitOffscreen();
  void ResetOffscreen();
  void RefreshTopBar();
  /// Frees them until the next paint.
  void DisposeOffscreen();
  /// While a shake is set, the world map is drawn whole and so much off its place, for the screens
  /// that let islands and roads appear on it.
  void ShakeWorldMap(std::optional<Pixel> shake);
  /// Frees the backdrop of the voyage, which also ends its music.
  void DisposeSailingBack();

  // What other screens show of this one.
  void DrawSky(Graphics& g, int scale);
  /// Red, green and blue of the background at this time of day.
  static std::array<int, 3> GetBackColor();
  void DrawSailing(Graphics& g, int ofx, int ofy, bool isBattle);
  static void DrawDownBar(Graphics& g, int x, int y, int w);
  /// For a kind of house: how many wait for one.
  static void DrawNoHouseInfo(Graphics& g, const ChipModel& model, int x, int y);

 private:
  struct Parts;
  enum Pass { kBetweenPasses = -1, kUpdating = 1, kDrawing = 2 };
  /// Within a pass; the steps of a tick are `TickResult::Step`.
  enum Step : int { kPassStart = 0, kPanels = 33, kTicks = 2020 };

  void ApplySettings();
  void SetStateSoftLabel();

  // game_form_update.cc
  /// Has the window on top wait until it has been noticed. Always true.
  bool OpenedByItself() const;
  bool OpenPlayBonus();
  bool OpenCapture();
  bool OpenBySoftKey();
  void RunTicks();
  int CountTicks() const;
  bool AdvanceWorld(bool firstTick);

  // game_form_draw.cc
  void AddTouchAreas(Graphics& g);
  void FollowViewSize();
  void DrawMainArea(Graphics& g);
  void DrawLowerPanels(Graphics& g);

  std::unique_ptr<Parts> parts_;
  std::shared_ptr<SubForm> menu_;  // kept, with the row that was chosen last
  bool autoSave_ = false;          // one is due
  int showIslandNameTime_ = 0;     // paints
  Pixel lastViewSize_;

  // How far the screen had come, for the report of a failure.
  Pass errFunc_ = kBetweenPasses;
  int errLine_ = kPassStart;
};

}  // namespace game
