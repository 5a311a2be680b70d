/*
 * Runs a lottery with three curtains: PlayLottery takes the medals, rolls a prize for each curtain
 * and gives the chosen one. ChoiceGachaItem first draws the sort of prize and leaves the rest to
 * the roll for that sort. The course decides which kinds can come up, how strong a companion may
 * be and how much of its level remains. CanAfford has to be asked beforehand, as PlayLottery
 * doesn't check.
 */
#include "game/island/town/lottery.h"

#include <algorithm>
#include <span>
#include <vector>

#include "framework/util/log.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/data/support/rolls.h"
#include "game/island/player.h"
#include "game/numbers/rows.h"
#include "game/state/app_data.h"
#include "javalib/jstring.h"

namespace game {
namespace {

constexpr Prize kConsolation{Prize::kItem, row::items::LOTTERY_FALLBACK};

// Runs from 0 to 100, both included, so a test for `<= 10` passes in 11 of 101 cases.
int RollPercent() {
  return AppData::GetRandInt(101);
}

/// The kinds that have been met; the dear course also has all that come before one of those.
std::vector<const Enemy*> ListKinds(LotteryCourse course) {
  // With kinds A and C met but B and D not, the cheap course lists A and C, the dear one A, B and
  // C.
  std::vector<const Enemy*> kinds;
  for (const Enemy& kind : AppData::GetInstance().enemyList_) {
    if (course == kDearCourse || kind.IsFind()) kinds.push_back(&kind);
  }
  while (!kinds.empty() && !kinds.back()->IsFind()) kinds.pop_back();
  return kinds;
}

Prize RollCompanion(LotteryCourse course) {
  const std::vector<const Enemy*> kinds = ListKinds(course);
  // Also keeps triesPerStep above 0, by which the loop divides.
  if (kinds.empty()) return kConsolation;
  // The bar sinks as the tries go on, so that the rarest kind is taken in the end.
  const int triesPerStep = static_cast<int>(kinds.size()) * (course == kDearCourse ? 10 : 100);
  for (int tries = 0;; ++tries) {
    const Enemy& kind = *AnyOf(kinds);
    // A captureRatio_ of 95 is taken on rolls up to 5 at first. With 20 kinds on the dear course
    // the limit grows by one every 200 tries, so the loop comes to an end.
    if (RollPercent() <= tries / triesPerStep + 100 - kind.captureRatio_) {
      return {Prize::kCompanion, kind.id_};
    }
  }
}

Prize RollEquipment(LotteryCourse course) {
  constexpr int kMaxCheapSlots = 3;
  std::vector<int> kinds;
  for (const Equip& equip : AppData::GetInstance().equipList_) {
    if (course == kDearCourse || (equip.find_ && equip.slot_ <= kMaxCheapSlots))
      kinds.push_back(equip.id_);
  }
  return {Prize::kEquipment, kinds.empty() ? row::equipment::LOTTERY_FALLBACK : AnyOf(kinds)};
}

Prize RollItem(LotteryCourse course) {
  const Table<Consumables>& items = AppData::GetInstance().consList_;
  // Draws rows at random, at most as often as the table has rows. It can miss every fitting item
  // and then gives the consolation.
  for (int tries = 0; tries < items.size(); ++tries) {
    const Consumables* item = items.Find(AppData::GetRandInt(items.size()));
    if (item && !item->IsNotForSale() && (course == kDearCourse || item->shopRank_ >= 0)) {
      return {Prize::kItem, item->id_};
    }
  }
  return kConsolation;
}

Prize ChoiceGachaItem(LotteryCourse course, int topLevel) {
  const int roll = RollPercent();
  Prize prize = roll <= 10   ? RollItem(course)
                : roll <= 30 ? RollEquipment(course)
                             : RollCompanion(course);
  // Asks for the kind and not for the roll, because RollCompanion may have returned the
  // consolation item.
  if (prize.kind == Prize::kCompanion)
    prize.level = std::min(AppData::GetRand(1, topLevel), Enemy::LV_MAX);
  return prize;
}

/// Tries to have a companion behind at least one curtain.
Prizes RollPrizes(LotteryCourse course) {
  constexpr int kMaxPasses = 10;
  int topLevel = 1;
  for (const auto& owned : AppData::GetPlayer().party_.enemyBox_)
    topLevel = std::max(topLevel, owned->Lv_);
  Prizes prizes;
  for (int pass = 0; pass < kMaxPasses; ++pass) {
    // Each pass rolls all three anew. After the tenth the prizes stand, with or without a
    // companion.
    for (Prize& prize : prizes) prize = ChoiceGachaItem(course, topLevel);
    if (std::ranges::count(prizes, Prize::kCompanion, &Prize::kind) > 0) break;
    Log::Info(u"モンスター含まれず=" + JString::ValueOf(pass));
  }
  return prizes;
}

// Picks a level evenly and keeps it with a chance that follows its weight, so the weights need not
// add up to 100. The cheap course reaches level 2 at most, the dear one 4.
int RollRacialLevel(LotteryCourse course) {
  static constexpr int kCheap[] = {60, 30, 10}, kDear[] = {10, 30, 50, 10, 5};
  const auto weights = course == kDearCourse ? std::span<const int>(kDear) : kCheap;
  while (true) {
    const int level = AppData::GetRandInt(static_cast<int>(weights.size()));
    if (RollPercent() <= weights[static_cast<size_t>(level)]) return level;
  }
}

/// Only the prize that is won shows its true level: the others are left to look better.
void Give(Prize& prize, LotteryCourse course) {
  AppData& app = AppData::GetInstance();
  if (prize.kind == Prize::kItem) return app.consList_[prize.index].Add(1);
  if (prize.kind == Prize::kEquipment) return app.equipList_[prize.index].Add(1);
  // A companion of level 9 is given at 4 on the dear course and at 2 on the cheap one; 3 on the
  // cheap one would be 0 and is raised to 1.
  prize.level = std::max(prize.level / (course == kDearCourse ? 2 : 4), 1);
  app.player_->party_.captureEnemy_.push_back(
      app.enemyList_[prize.index].GetGachaEnemy(prize.level, RollRacialLevel(course)));
}

}  // namespace

bool CanAfford(LotteryCourse course) {
  return AppData::GetPlayer().GetGoldPoint() >= GACHA_COST.at(course);
}

Prizes PlayLottery(LotteryCourse course, int curtain) {
  AppData::GetPlayer().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD,
                                        -GACHA_COST.at(course));
  Prizes prizes = RollPrizes(course);
  // Changes the prize in place, so the returned array shows the level really given.
  Give(prizes.at(static_cast<size_t>(curtain)), course);
  return prizes;
}

}  // namespace game
