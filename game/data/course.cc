#include "game/data/course.h"

#include "framework/resources/resource_manager.h"
#include "game/data/support/rolls.h"
#include "game/data/support/table_line.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "javalib/numbers.h"

namespace game {
namespace {

/// An event's row may leave out the least level of the area.
template <typename Event>
Event ReadEvent(const ScriptRow& row) {
  return {row[0], row[1], row.Or(2, 0)};
}

std::u16string ListName(std::u16string_view kind, int number) {
  return std::u16string(kind) + (number < 10 ? u"0" : u"") + JInteger::ToString(number) + u".inf";
}

}  // namespace

Course Course::UnPack(std::u16string_view text) {
  Course course;
  TableLine line(text);
  line.Int(course.id_).Text(course.name_).Flag(course.defHide_).Int(course.attribute_);
  line.Int(course.searchBackImg_, course.searchBackMove_, course.searchLength_);
  line.Int(course.surpriseEnemy_).List(course.eventNum_).List(course.eventInterval_);
  line.Rows(course.fixEvent_, ReadEvent<PlannedEvent>);
  line.Rows(course.randomEvent_, ReadEvent<RandomEvent>);
  line.Int(course.battleBack_).Pairs(course.battleGroup_);
  line.Rows(course.battleExtGroup_, [](const ScriptRow& row) {
    return TimedGroup{row[0], row[1], row[2]};
  });
  line.Rows(course.getPoint_, [](const ScriptRow& row) {
    return PointChance{row[0], row[1], {row[2], row[3]}};
  });
  line.Rows(course.getCasket_).Rows(course.getRock_).Rows(course.getWood_).Rows(course.getGrass_);
  course.NewGame();
  return course;
}

void Course::NewGame() {
  hide_ = defHide_;
  clearNum_ = 0;
}

void Course::ListFields(Fields& fields) {
  fields.Flag(hide_).Int(clearNum_);
}

Area* Course::GetArea() const {
  return areaIndex_ < 0 ? nullptr : &AppData::GetInstance().areaList_[areaIndex_];
}

std::unique_ptr<ResourceManager> Course::LoadResource() const {
  auto scenery = std::make_unique<ResourceManager>(ListName(u"img", searchBackImg_),
                                                   ListName(u"seb", searchBackMove_));
  scenery->Load(AppData::RS_RESOURCE, AppData::RES_SEARCH_BACK);
  return scenery;
}

Course::Encounter Course::ChoiceEnemyGroupIndex() const {
  std::vector<TimedGroup> candidates;
  for (const auto [group, chance] : battleGroup_) candidates.push_back({-1, group, chance});
  for (const TimedGroup& timed : battleExtGroup_) {
    if (timed.timeZone == AppData::GetTimeZone()) candidates.push_back(timed);
  }
  if (candidates.empty()) ThrowNoSuchRow("group to meet on course", id_);
  const TimedGroup& met = RollByWeight(candidates);
  return {met.group, met.timeZone};
}

std::optional<Loot> Course::GetInfo(std::span<const LootRow> rows) {
  if (rows.empty()) return std::nullopt;
  return GetInfo(RollByWeight(rows));
}

std::optional<Loot> Course::GetInfo(const LootRow& row) {
  if (row.kind < Loot::POINT || row.kind > Loot::RESEARCH) return std::nullopt;
  return Loot{row.kind, row.index, row.kind == Loot::POINT ? row.amount.Roll() : 0};
}

}  // namespace game
