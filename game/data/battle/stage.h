#pragma once

#include <array>
#include <string_view>

#include "game/data/base_data.h"

namespace game {

/// The scenery of a battle, in four layers. Its `id_` is its kind.
class Stage : public BaseData {
 public:
  enum : int {
    TYPE_GRASSLAND,
    TYPE_WATER_SIDE,
    TYPE_BEACH,
    TYPE_SNOW,
    TYPE_MARSH,
    TYPE_MOUNTAIN,
    TYPE_JUNGLE,
    TYPE_DESERT,
    TYPE_VOLCANO,
    TYPE_CAVE,
    TYPE_PIRATE,
    TYPE_COLOSSEUM,
    TYPE_SEA,
    TYPE_SKY
  };
  static constexpr std::array<std::u16string_view, 14> typeName = {
      u"草原", u"水辺", u"砂浜", u"雪原",   u"沼",         u"山", u"密林",
      u"砂漠", u"火山", u"洞窟", u"海賊船", u"コロシアム", u"海", u"空"};

  [[nodiscard]] static Stage UnPack(std::u16string_view text);
  bool IsShadow() const { return id_ != TYPE_WATER_SIDE && id_ != TYPE_SEA && id_ != TYPE_SKY; }

  // Sets of pictures; -1 for none.
  int farID_ = -1;
  int groundID_ = -1;
  int nearID_ = -1;
  int leftID_ = -1;
};

}  // namespace game
