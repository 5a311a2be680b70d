#pragma once

#include <memory>

#include "game/util/framework.h"

namespace game {

class Sky;

/// The strip that shows a voyage from the side: scenery, the two islands, the boat or the aircraft,
/// the monsters that it meets, and how far it has come. Owned by the game screen, and lent to the
/// battle screen.
class SailingPanel {
 public:
  /// Where things stand on the strip in one paint.
  struct Run {
    /// `travelled` and `length` in pixels.
    static Run At(int travelled, int length);
    int Percent() const { return length < 1 ? 0 : travelled * 100 / length; }

    int travelled = 0, length = 0;
    int scroll = 0;  // 0 or less
  };

  explicit SailingPanel(Sky& sky);
  ~SailingPanel();

  /// Unpacks the backdrops, so that no paint has to. Must come before the first one.
  void Load();
  /// With its top at `ofy`. Below the screen it closes.
  void Draw(Graphics& g, int ofx, int ofy, bool isBattle);
  void Close();
  bool IsOpen() const { return backdrop_ != nullptr; }

 private:
  void Open();
  void DrawScenery(Graphics& g, const Run& run, int ofx, int ofy, int width);
  void DrawClouds(Graphics& g, const Run& run, int startX, int y);
  void DrawSky(Graphics& g, int ofy, int width, bool isBattle);

  Sky& sky_;
  std::unique_ptr<ResourceManager> sea_, air_;
  ResourceManager* backdrop_ = nullptr;  // one of the two while it is open
  float travelled_ = 0;                  // eases after the voyage
};

}  // namespace game
