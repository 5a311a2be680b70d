/*
 * Takes a research project through its stages. While investPoint_ is above 0, each OneHourProcess
 * adds it to progressPoint_, and once that reaches GetCost it opens the report. ResearchEnd then
 * hands out the stage's grants, starts its event, sets both back to 0 and, unless the stage
 * repeats, moves end_ on. An end_ equal to the number of stages means that all are done.
 */
#include "game/data/research.h"

#include <algorithm>
#include <cstdint>

#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/support/pictures.h"
#include "game/data/support/table_line.h"
#include "game/data/survival.h"
#include "game/island/player.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/util/fields.h"
#include "javalib/numbers.h"

namespace game {
namespace {

using Info = Research::ResearchInfo;

/// Keeps sums of saved points inside an int.
constexpr int kPointsMax = 1'000'000'000;

// A building's count may be missing and is at least 1, while an item's must be there: {GET_BUILD,
// 7} gives one, {GET_ITEM, 7} raises. Tools and equipment come singly, whatever follows.
Info::Grant ReadGrant(const ScriptRow& row) {
  switch (row[0]) {
    case Info::GET_BUILD:
      return {row[0], row[1], std::max(row.Or(2, 1), 1)};
    case Info::GET_ITEM:
      return {row[0], row[1], row[2]};
    default:
      return {row[0], row[1], 1};
  }
}

/// Answers what the stage's event gets to say about it.
std::u16string GiveTool(Survival& tool) {
  tool.Find();
  if (tool.searchPlace_ == Survival::TYPE_MOVE_SEA) {
    AppData::GetPlayer().EventFlagOn(Player::FLAG_WORLD_MAP_OK);
    AppData::GetInstance().eventList_[EV_COMPLETE_SHIP].ExeTutorial();
  }
  if (tool.searchPlace_ != Survival::TYPE_LV_LIMIT) return {};
  // The tab ends each value, so those of several tools stay apart when ResearchEnd joins them.
  return JInteger::ToString(tool.GetSearchEffectValue()) + u'\t';
}

std::u16string Give(const Info::Grant& grant) {
  const Tables& tables = AppData::GetInstance();
  if (grant.kind == Info::GET_SURVIVAL) return GiveTool(tables.survivalList_[grant.index]);
  if (grant.kind == Info::GET_BUILD) tables.chipModel_[grant.index].Give(grant.count);
  if (grant.kind == Info::GET_ITEM) tables.consList_[grant.index].Add(grant.count);
  if (grant.kind == Info::GET_EQUIP) tables.equipList_[grant.index].Add(grant.count);
  return {};
}

int Percent(int points, int cost) {
  // 64 bits, since 1,000,000,000 points times 100 don't fit an int. The result is rounded down and
  // may pass 100: 250 of 200 gives 125. The cost must not be 0.
  return static_cast<int>(std::min<int64_t>(int64_t{points} * 100 / cost, kPointsMax));
}

}  // namespace

void Info::UnPack(TableLine& line) {
  line.Int(cost_).Rows(findScript_, ReadGrant).Int(event_).Text(explain_);
}

Research Research::UnPack(std::u16string_view text) {
  Research research;
  TableLine line(text);
  line.Int(research.id_).Text(research.name_).Byte(research.iconU_, research.iconV_);
  line.Flag(research.endBreak_, research.notLvup_).Int(research.addCost_);
  line.Groups(research.info_, [&](Info& stage) { stage.UnPack(line); });
  return research;
}

void Research::NewGame() {
  find_ = false;
  new_ = true;
  end_ = investPoint_ = progressPoint_ = totalAddCost_ = 0;
}

void Research::ListFields(Fields& fields) {
  fields.Flag(find_).Int(end_, investPoint_, progressPoint_, totalAddCost_).Flag(new_);
  fields.LowerToLast("the stage of a research", end_, 0, std::ssize(info_));
  for (const int points : {investPoint_, progressPoint_, totalAddCost_}) {
    fields.CheckRange("the points of a research", points, 0, kPointsMax);
  }
  // The stage that was under way may have left the table.
  if (fields.Loading() && !HasStagesLeft()) investPoint_ = progressPoint_ = 0;
}

int Research::CheckStart() const {
  if (!find_) return CHECK_STATE_NOTFIND;
  return HasStagesLeft() ? CHECK_STATE_OK : CHECK_STATE_ALL_END;
}

const Info& Research::GetNowInfo() const {
  // Once all are done, end_ is one past the last stage, so the one before it is taken. A project
  // needs at least one stage, or at() raises.
  return info_.at(HasStagesLeft() ? end_ : end_ - 1);
}

int Research::GetCost() const {
  return GetNowInfo().cost_ + totalAddCost_;
}

int Research::GetProgressRatio() const {
  return Percent(progressPoint_, GetCost());
}

int Research::GetOneHourRatio(int points) const {
  const int ratio = Percent(points, GetCost());
  return ratio == 0 && points != 0 ? 1 : ratio;
}

bool Research::OneHourProcess() {
  if (!IsExeNow() || !HasStagesLeft()) return false;
  // Two values of at most kPointsMax add up to 2,000,000,000, which still fits an int, before min
  // cuts the sum.
  progressPoint_ = std::min(progressPoint_ + investPoint_, kPointsMax);
  // The points stay as they are when Push answers false, so the next hour tries again.
  return progressPoint_ >= GetCost() && AppData::Push(Screens::Get().MakeResearchEnd(*this));
}

void Research::ResearchEnd() {
  const Info& stage = info_.at(end_);
  std::u16string words;
  for (const Info::Grant& grant : stage.findScript_) words += Give(grant);
  if (FixEvent* event = AppData::GetInstance().eventList_.Find(stage.event_))
    event->StartEvent(Talk::TALK_DEFAULT, 0, words);

  investPoint_ = progressPoint_ = 0;
  // With notLvup_ the stage repeats, dearer by addCost_ each time: a cost of 100 and an addCost_
  // of 20 give 100, 120, 140.
  if (!notLvup_) ++end_;
  totalAddCost_ = std::min(totalAddCost_ + addCost_, kPointsMax);
}

void Research::DrawIcon(Graphics& g, int x, int y) const {
  IconSheet(*AppData::GetInstance().resCom_, anim::com::RESEARCH_ICONS)
      .Draw(g, iconU_, iconV_, x, y);
}

}  // namespace game
