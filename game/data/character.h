#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"

namespace game {

class Island;

/// One islander: a name, a home island, work values and the pictures that dress the body
/// animations, which all people share.
class Character : public BaseData {
 public:
  /// The slots of `imgID_`. The first names a picture of the heads, the others of the bodies.
  enum : int {
    IMG_HEAD,
    IMG_BODY,
    IMG_ACCIDENT,
    IMG_FIRE,
    IMG_FISHING,
    IMG_HATCHET,
    IMG_SHOVEL,
    IMG_BUILD,
    IMG_HARVEST,
    IMG_IMG_SICKLE,
    IMG_INSECT,
    IMG_WATER,
    IMG_SWIM_WALK,
    IMG_SLEEP,
    IMG_RAFT,
    IMG_EAT,
    IMG_CAUGHT,
    IMG_END,
  };

  [[nodiscard]] static Character UnPack(std::u16string_view text);
  void NewGame() override { find_ = firstFind_; }
  void ListFields(Fields& fields) override;

  /// With what the player's tools add.
  int GetWorkPow() const;
  /// Null when it has none.
  Island* GetIsland() const;

  /// With `option` only the pictures that all people share are drawn.
  void Draw(Graphics& g, int x, int y, int seb, int frame, bool option = false) const;
  void DrawOpt(Graphics& g, int x, int y, int seb, int frame) const {
    Draw(g, x, y, seb, frame, true);
  }
  /// Moves the shared animation on by a frame and draws that.
  void Draw(Graphics& g, int x, int y, int seb) const;

  // From the table.
  std::u16string name_;
  int islandID_ = -1;
  bool firstFind_ = false;
  int occupationID_ = 0;
  /// A number below 0 leaves the part out.
  std::vector<int> imgID_;
  /// Stamina.
  int workPowDef_ = 0;
  int workPowMax_ = 0;
  /// Work done in a tick.
  int workDef_ = 0;
  int workMax_ = 0;

  // Of one game.
  bool find_ = false;
};

}  // namespace game
