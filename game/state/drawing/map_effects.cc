/*
 * Keeps the short-lived effects over a map: smoke, badges for changed values, points and money.
 * The Add methods append to one list, and UpdataEffect ages its entries and removes those whose
 * time is over. Drawing is split: RegistZSortEffect hands the smoke to the depth lists, where
 * other objects can cover it, while DrawMainAreaEffect draws the other kinds directly. The age is
 * the only clock, and serves as a frame number, an index or a phase, depending on the type.
 */
#include "game/state/drawing/map_effects.h"

#include <algorithm>
#include <ranges>

#include "framework/resources/resource_manager.h"
#include "framework/util/math/graph.h"
#include "game/data/harvest.h"
#include "game/numbers/interface_animations.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/number_text.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

using MapEffect = MapEffects::MapEffect;

// A badge rises, opens on its way, shows an arrow and at last the number. These are its ages.
constexpr int kBadgeOpens = 11, kBadgeArrow = 21, kBadgeNumber = 31, kBadgeEnd = 47;
constexpr int kPointsEnd = 21;

int LifeOf(int type) {
  switch (type) {
    case MapEffects::EFF_TYPE_DESTRUCT:
      return AppData::GetEffectMaxFrame(anim::effect::BIG_SMOKE);
    case MapEffects::EFF_TYPE_SET_CHIP:
      return kBadgeEnd;
    case MapEffects::EFF_TYPE_ADD_POINT:
      return kPointsEnd;
    default:
      // Money lives just as long as its jump table, because DrawMoney uses the age as an index
      // there. A longer life would make that lookup throw.
      return MapEffects::jumpTable_.size();
  }
}

void DrawChangeArrow(Graphics& g, int change, int x, int y) {
  enum { kUp, kDown };
  AppData::CommonArchive().DrawSeb(g, x + 16, y - (change < 0 ? 3 : 6), anim::com::UP_DOWN,
                                   change < 0 ? kDown : kUp);
}

void DrawChangeNumber(Graphics& g, int change, int x, int y, int age) {
  enum { kPlus = 14, kMinus };
  const int digits = change < 0 ? anim::com::DIGITS_RED : anim::com::DIGITS_BLUE;
  // The sign is a picture of its own from the same digits. A change of 0 counts as a rise and gets
  // the plus.
  AppData::CommonArchive().DrawSeb(g, x + 4, y - 16, digits, change < 0 ? kMinus : kPlus);
  AppData::DrawNumImage(g, digits, change, x + 12, y - 17);
  AppData::GetInstance().DrawEffect(g, x + 18, y - 14, anim::effect::GET, age, false);
}

void DrawBadge(Graphics& g, const MapEffect& badge, int x, int y) {
  constexpr int kRise = 20, kRiseTicks = kBadgeArrow - 1, kBend = 80;
  if (badge.age < 0) return;
  // Only the difference to the start is added, since `y` already includes the offset of the map.
  // The age is capped, so that after 20 ticks the badge rests 20 higher while its later phases
  // run.
  y += Graph::Easing(badge.y, badge.y - kRise, kRiseTicks, std::min(badge.age, kRiseTicks), kBend) -
       badge.y;
  AppData::GetInstance().resGame_->DrawSeb(g, x, y, anim::game::VALUE_BADGE,
                                           badge.age >= kBadgeOpens ? 1 : 0);
  if (badge.age < kBadgeArrow) return;
  AppData::CommonArchive().DrawSeb(g, x - 31, y - 18, anim::com::VALUE_LABEL, badge.subject);
  // The arrow shows at the ages 21 to 30, the number from 31 to 46. The effect over the number
  // starts again from 0, hence the subtraction.
  badge.age < kBadgeNumber ? DrawChangeArrow(g, badge.value, x, y)
                           : DrawChangeNumber(g, badge.value, x, y, badge.age - kBadgeNumber);
}

void DrawMoney(Graphics& g, const MapEffect& money, int x, int y) {
  y -= MapEffects::jumpTable_.at(money.age);
  // The backslash is not drawn but counts in the width, as do the commas. The harvest icon below
  // is placed by this answer, so a change in how cells are counted there also moves the icon.
  const int width = AppData::DrawMoneyNumImage(
      g, NumberText::Grouped(money.value).Prepend(u'\\').view(), anim::com::DIGITS_YELLOW, x, y, 0,
      money.anchor, AppData::WITH_UNIT);
  if (money.type == MapEffects::EFF_TYPE_ADD_HARVEST_MONEY) {
    AppData::GetInstance().harvestList_[money.subject].DrawIcon(g, x - width, y - 4);
  }
}

}  // namespace

void MapEffects::AddEffect(int x, int y) {
  effects_.push_back({EFF_TYPE_DESTRUCT, x, y});
}

void MapEffects::AddSetChipEffect(int paramType, int change, int x, int y, int wait) {
  // A negative age is the wait, in which DrawBadge shows nothing. With a `wait` of 0 the badge
  // starts at -1 and appears after one update, with 5 after six; a negative wait counts as 0.
  // SearchEffect already finds it meanwhile.
  effects_.push_back({EFF_TYPE_SET_CHIP, x, y, -1 - std::max(wait, 0), paramType, change});
}

void MapEffects::AddEffectAddPoint(int pointType, int value, int x, int y) {
  effects_.push_back(
      {.type = EFF_TYPE_ADD_POINT, .x = x, .y = y, .subject = pointType, .value = value});
}

void MapEffects::AddEffAddMoney(int money, int x, int y, int anchor) {
  effects_.push_back(
      {.type = EFF_TYPE_ADD_MONEY, .x = x, .y = y, .value = money, .anchor = anchor});
}

void MapEffects::AddEffAddHarvestMoney(int harvest, int money, int x, int y, int anchor) {
  effects_.push_back({EFF_TYPE_ADD_HARVEST_MONEY, x, y, 0, harvest, money, anchor});
}

void MapEffects::RemoveSetChipEffect() {
  std::erase_if(effects_, [](const MapEffect& effect) { return effect.type == EFF_TYPE_SET_CHIP; });
}

bool MapEffects::SearchEffect(int type) const {
  return std::ranges::count(effects_, type, &MapEffect::type) > 0;
}

void MapEffects::UpdataEffect() {
  for (MapEffect& effect : effects_) ++effect.age;
  // Removed after ageing, so an age equal to the life is never drawn: a badge is last seen at 46.
  std::erase_if(effects_,
                [](const MapEffect& effect) { return effect.age >= LifeOf(effect.type); });
}

void MapEffects::RegistZSortEffect(int ofx, int ofy) const {
  constexpr int kSmokeDepth = 29;  // in front of all that stands on its cell
  for (const MapEffect& smoke : effects_) {
    if (smoke.type != EFF_TYPE_DESTRUCT) continue;
    // Lasts only until the list is cleared, so it has to be repeated for each paint, before the
    // sort. The age is the frame of the smoke.
    AppData::GetInstance().InsertGameObject(AppData::ZLIST_NORMAL, AppData::GOBJTYPE_EFFECT, -1,
                                            ofy + smoke.y + kSmokeDepth, anim::effect::BIG_SMOKE,
                                            smoke.age, ofx + smoke.x, ofy + smoke.y);
  }
}

void MapEffects::DrawMainAreaEffect(Graphics& g, int ofx, int ofy) const {
  // The oldest lies on top.
  for (const MapEffect& effect : effects_ | std::views::reverse) {
    const int x = ofx + effect.x, y = ofy + effect.y;
    if (effect.type == EFF_TYPE_SET_CHIP) {
      DrawBadge(g, effect, x, y);
    } else if (effect.type == EFF_TYPE_ADD_POINT) {
      // Points keep their kind in `subject`, and their age goes along so that the drawing can
      // follow it.
      SearchCourse::DrawPoint(g, x, y, effect.subject, effect.value, effect.age);
    } else if (effect.type != EFF_TYPE_DESTRUCT) {
      DrawMoney(g, effect, x, y);
    }
  }
}

}  // namespace game
