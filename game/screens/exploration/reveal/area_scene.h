#pragma once

#include <algorithm>
#include <vector>

#include "game/screens/exploration/black_out.h"
#include "game/screens/sub/sub_screen.h"

namespace game {

class Area;
class Map;
class MapChip;

/// An animation of one area, played on the island's map itself, which draws the fog as the screen
/// lays or lifts it. This part brings the area into view, unzoomed, on whichever island it lies,
/// and afterwards gives the player their zoom back; the derived screen plays what happens in
/// between, until it calls `End`.
class AreaScene : public SubScreen {
 public:
  void Init() override;
  void Update() override;
  void Draw(Graphics& g) override;

 protected:
  /// One cell of the area, with its place in the wave that runs over them.
  struct Piece {
    MapChip* chip = nullptr;
    int turn = 0;
    int drop = 0;  // when it starts to fall
  };

  AreaScene(Area& area, int mapID) : area_(area), mapID_(mapID) {}

  /// `gate_` and `pieces_` are set, and the camera moves to them.
  virtual void Approach() {}
  /// The camera rests on the area.
  virtual void Begin() = 0;
  virtual void Animate() = 0;
  /// In place of both, when the map has no cells of the area.
  virtual void Skip() = 0;
  /// Over the map, whose origin lies at `origin`.
  virtual void DrawAbove(Graphics& /*g*/, Pixel /*origin*/) {}
  /// The last thing before the screen closes.
  virtual void Leave() {}

  /// Gives pieces of equal key the same turn, without gaps. Answers the last turn.
  int NumberTurns(auto key) {
    std::ranges::sort(pieces_, {}, [&](const Piece& piece) { return key(*piece.chip); });
    for (size_t i = 1; i < pieces_.size(); ++i) {
      const Piece& before = pieces_[i - 1];
      pieces_[i].turn = before.turn + (key(*pieces_[i].chip) != key(*before.chip));
    }
    return pieces_.back().turn;
  }
  /// Where figures stand on the gate.
  Pixel GetGateTop() const;
  /// Shows the map in this slot of the player's, where its cursor is.
  static void ShowMap(int slot);
  /// The map shows itself again.
  void StopPlaying() { stage_ = Stage::kWaiting; }
  void End();

  Area& area_;
  Map* map_ = nullptr;       // on which the area lies
  MapChip* gate_ = nullptr;  // the cell that labels the area
  std::vector<Piece> pieces_;
  BlackOut blackOut_;
  int formerSlot_ = 0;

 private:
  enum class Stage { kChangingMap, kZooming, kSliding, kPlaying, kWaiting, kZoomingBack };

  int FindOrLoadMap() const;
  void Enter(Stage stage);
  void ChangeMap();
  /// False once the time for it is over.
  bool ZoomTo(int scale);
  void ZoomIn();
  void Slide();
  void ZoomBack();

  const int mapID_;
  int formerScale_ = 100;
  Stage stage_ = Stage::kZooming;
  int stageFrame_ = 0;
  Pixel slideStart_;
};

}  // namespace game
