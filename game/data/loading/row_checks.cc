/*
 * Checks single table rows against the full set of tables, so that later code can use their row
 * numbers without looking twice. The loader calls the CheckRow that fits the row's type once all
 * tables are read; before that, references to later tables would fail. A check passes silently or
 * raises InvalidDataException, and the caller adds file and line. Besides references, the checks
 * refuse numbers out of range and lists of chances on which a roll could never end.
 */
#include "game/data/loading/row_checks.h"

#include <algorithm>
#include <string>

#include "host/base/text.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

void Require(bool holds, std::string_view complaint) {
  if (!holds) throw InvalidDataException(host::ToUtf16(complaint));
}

void RequireRange(std::string_view what, int value, int low, int high) {
  using std::to_string;
  Require(value >= low && value <= high, std::string(what) + " is " + to_string(value) +
                                             ", outside " + to_string(low) + " to " +
                                             to_string(high) + ".");
}

void RequireRowOrNone(const auto& table, int index) {
  // In these tables -1 means that no row is named; other numbers must exist.
  if (index != -1) table.Require(index);
}

void RequireAttribute(int attribute) {
  RequireRange("The attribute", attribute, 0, Enemy::ATTRIBUTE_END - 1);
}

/// A roll goes on until a row is kept.
void RequireEndingRoll(const auto& rows) {
  // One row with a chance of 0 or more is enough, whatever the others have. An empty list passes,
  // so a caller that needs rows must ask for them separately.
  const bool ends = std::ranges::any_of(rows, [](const auto& row) { return row.chance >= 0; });
  Require(rows.empty() || ends, "All chances of a list are below 0.");
}

/// The rows are tried in order, and one that wins without an event starts the roll anew. Having no
/// row for the level is fine: the course then gets fillers.
bool CanRollEvent(const Course& course, int level) {
  constexpr int kAlwaysWins = 99;
  bool hasRows = false;
  // Order matters. With a row of no event and chance 99 before one of event 4 and chance 50, the
  // first wins each time and the answer is false; the other way round, event 4 can come up and the
  // answer is true.
  for (const Course::RandomEvent& row : course.randomEvent_) {
    if (row.leastLevel > level) continue;
    if (row.event != -1 && row.chance >= 0) return true;
    if (row.chance >= kAlwaysWins) return false;
    // A row that gets here cannot bring an event but is part of the roll. If nothing better
    // follows, the roll would start anew forever.
    hasRows = true;
  }
  return !hasRows;
}

void RequireGroups(const Tables& tables, const std::vector<GroupChance>& groups) {
  RequireEndingRoll(groups);
  for (const GroupChance& entry : groups) tables.groupList_.Require(entry.group);
}

void RequireLoot(const Tables& tables, const std::vector<LootRow>& rows) {
  for (const LootRow& row : rows) CheckLoot(tables, row.kind, row.index);
}

void RequireCost(const std::vector<int>& cost) {
  Require(cost.size() <= Points::KINDS, "A cost names more than three kinds of points.");
}

}  // namespace

void CheckPointKind(int kind) {
  RequireRange("The kind of points", kind, 0, Points::KINDS - 1);
}

void CheckLoot(const Tables& tables, int kind, int index) {
  // The kind decides what the index means: a row of one of five tables or, for points, the kind of
  // points itself.
  switch (kind) {
    case Loot::POINT:
      return CheckPointKind(index);
    case Loot::ITEM:
      return tables.consList_.Require(index);
    case Loot::EQUIP:
      return tables.equipList_.Require(index);
    case Loot::BUILD:
      return tables.chipModel_.Require(index);
    case Loot::ENEMY:
      return tables.groupList_.Require(index);
    case Loot::RESEARCH:
      return tables.researchList_.Require(index);
  }
}

void CheckRow(const Tables& tables, const Area& area) {
  RequireRange("The level", area.defLv_, 0, Area::LV_MAX);
  for (const int course : area.course_) tables.courseList_.Require(course);
  RequireRowOrNone(tables.clientList_, area.beforeClient_);
  RequireRowOrNone(tables.clientList_, area.afterClient_);
  RequireRowOrNone(tables.charList_, area.clearFindChar_);
  // What `who` refers to depends on the kind of figure, so each kind is looked up in its own
  // table.
  for (const Area::Figure& figure : area.eventObj_) {
    if (figure.kind == Area::Figure::ISLANDER) tables.charList_.Require(figure.who);
    if (figure.kind == Area::Figure::CLIENT) tables.clientList_.Require(figure.who);
    if (figure.kind == Area::Figure::MONSTER) tables.enemyList_.Require(figure.who);
  }
}

void CheckRow(const Tables& tables, const Character& person) {
  RequireRowOrNone(tables.occupationList_, person.occupationID_);
}

void CheckRow(const Tables& tables, const ChipModel& chip) {
  RequireRowOrNone(tables.chipModel_, chip.heightType_);
  RequireRowOrNone(tables.survivalList_, chip.useSurvivalItem_);
  RequireRowOrNone(tables.eventMsgs_, chip.findEvMsg_);
  // Each value of a building has to fit a signed 16-bit number, -32768 to 32767.
  for (const int value : chip.param_) RequireRange("A value", value, INT16_MIN, INT16_MAX);
  for (const ChipModel::HarvestChance& entry : chip.harvest_)
    tables.harvestList_.Require(entry.harvest);
}

void CheckRow(const Tables& tables, const Consumables& item) {
  RequireRowOrNone(tables.skillEffectList_, item.battleEffectID_);
  RequireCost(item.cost_);
}

void CheckRow(const Tables& tables, const Course& course) {
  Require(course.searchLength_ > 0, "The course has no length.");
  // Asked for here because RequireGroups accepts an empty list.
  Require(!course.battleGroup_.empty(), "The course has no enemy group.");
  tables.stageList_.Require(course.battleBack_);
  for (const auto& planned : course.fixEvent_) tables.searchEventList_.Require(planned.event);
  for (const auto& random : course.randomEvent_) {
    RequireRowOrNone(tables.searchEventList_, random.event);
    // The rows that take part change only at the least level of some row, so testing those levels
    // covers the ones between. With least levels 0 and 3, the levels 1 and 2 behave like 0.
    // Clamping keeps the tested level within what an area can have.
    Require(CanRollEvent(course, std::clamp(random.leastLevel, 0, Area::LV_MAX)),
            "At some level of its area, no random event of the course can ever be rolled.");
  }
  RequireGroups(tables, course.battleGroup_);
  // These groups come with no chance to roll, so only the reference is checked.
  for (const Course::TimedGroup& timed : course.battleExtGroup_)
    tables.groupList_.Require(timed.group);
  RequireEndingRoll(course.getPoint_);
  for (const Course::PointChance& entry : course.getPoint_) CheckPointKind(entry.kind);
  // The four sources of loot follow the same rule: the roll must be able to end, and what each row
  // gives must exist.
  for (const auto* loot :
       {&course.getCasket_, &course.getRock_, &course.getWood_, &course.getGrass_}) {
    RequireEndingRoll(*loot);
    RequireLoot(tables, *loot);
  }
}

void CheckRow(const Tables& tables, const Enemy& species) {
  RequireRange("The size", species.size_, Enemy::SIZE_S, Enemy::SIZE_L);
  RequireAttribute(species.attribute_);
  RequireLoot(tables, species.casket_);
}

void CheckRow(const Tables& tables, const Equip& item) {
  RequireRowOrNone(tables.skillList_, item.skill_);
  RequireRowOrNone(tables.skillEffectList_, item.atkSkl_);
  RequireRowOrNone(tables.equipList_, item.compResult_);
  // Here -1 means that the item leaves the attribute alone, so it must not reach the range check.
  if (item.overwriteAttribute_ != -1) RequireAttribute(item.overwriteAttribute_);
  for (const Equip::Ingredient& ingredient : item.compItem_) {
    // Only an ingredient of this kind names a piece of equipment; for others the field is not
    // looked up.
    if (ingredient.kind == Equip::COMP_EQUIP) tables.equipList_.Require(ingredient.equip);
  }
}

void CheckRow(const Tables& tables, const Group& group) {
  for (const Group::Member& member : group.data_) tables.enemyList_.Require(member.monster);
  RequireRowOrNone(tables.enemyList_, group.groupLeader_);
  for (const auto* speeches : {&group.talkEvent_, &group.endTalkEvent_}) {
    for (const Group::Speech& speech : *speeches) {
      tables.talkList_.Require(speech.talk);
      // The speaker is a position within the group, not a monster's row: with three members the
      // highest is 2. The lower bound is the special value for the leader.
      RequireRange("The speaker", speech.speaker, Group::Speech::LEADER,
                   std::ssize(group.data_) - 1);
    }
  }
}

void CheckRow(const Tables& tables, const Island& island) {
  for (const int area : island.area_) tables.areaList_.Require(area);
  RequireRowOrNone(tables.clientList_, island.eventClientID_);
  for (const auto& steps : island.investEnvent_) {
    for (const Island::InvestStep& step : steps) tables.eventList_.Require(step.event);
  }
  RequireGroups(tables, island.seaEnemy_);
  RequireGroups(tables, island.skyEnemy_);
}

void CheckRow(const Tables& tables, const Rebuild& rule) {
  tables.chipModel_.Require(rule.srcChip_);
  tables.chipModel_.Require(rule.dstChip_);
  for (const int chip : rule.requireChips_) tables.chipModel_.Require(chip);
  Require(rule.requirePoint_.size() <= ChipModel::PARAM_END,
          "The rule asks for more values than a building has.");
  // The character is optional, and a rule without one is done here. Otherwise its value is an
  // occupation or a monster, depending on the kind.
  if (!rule.useChar_) return;
  if (rule.useChar_->kind == Rebuild::USE_RESIDENT)
    tables.occupationList_.Require(rule.useChar_->value);
  if (rule.useChar_->kind == Rebuild::USE_ENEMY) tables.enemyList_.Require(rule.useChar_->value);
}

void CheckRow(const Tables& tables, const Research& research) {
  using Info = Research::ResearchInfo;
  // An added cost of 0 is fine, while the cost of a stage itself must be above 0.
  Require(research.addCost_ >= 0, "The added cost is below 0.");
  for (const Info& stage : research.info_) {
    Require(stage.cost_ > 0, "A stage costs nothing.");
    for (const Info::Grant& grant : stage.findScript_) {
      // A tool needs more than to exist: a grant is refused if the tool has no entry for any
      // level.
      if (grant.kind == Info::GET_SURVIVAL)
        Require(!tables.survivalList_[grant.index].lvData_.empty(),
                "It gives a tool without levels.");
      if (grant.kind == Info::GET_BUILD) tables.chipModel_.Require(grant.index);
      if (grant.kind == Info::GET_ITEM) tables.consList_.Require(grant.index);
      if (grant.kind == Info::GET_EQUIP) tables.equipList_.Require(grant.index);
    }
  }
}

void CheckRow(const Tables& tables, const Skill& skill) {
  RequireAttribute(skill.attribute_);
  tables.skillEffectList_.Require(skill.effectID_);
}

void CheckRow(const Tables& /*tables*/, const SkillEffect& effect) {
  for (const ScriptRow& row : effect.scriptData_) {
    // The comparison treats the opcodes from the first to the last constant as one run, so a new
    // opcode outside it would go unchecked. Rows with other opcodes pass whatever their numbers
    // are.
    const bool known =
        row.Opcode() >= SkillEffect::SCR_SEB && row.Opcode() <= SkillEffect::SCR_BEZIER;
    // This says "not known, or playable", so the numbers matter only for known opcodes.
    Require(!known || SkillEffect::IsPlayable(row.Numbers()),
            "A row is too short, has a huge number, or is a curve of no frames.");
  }
}

void CheckRow(const Tables& tables, const Talk& talk) {
  // The speaker index is a row of the table that the talk's type selects, so the same number can
  // be valid for a client and not for a monster.
  switch (talk.GetTalkType()) {
    case Talk::TYPE_CLIENT:
      return tables.clientList_.Require(talk.GetSpeakerIndex());
    case Talk::TYPE_CHARACTER:
      return tables.charList_.Require(talk.GetSpeakerIndex());
    case Talk::TYPE_ENEMY:
      return tables.enemyList_.Require(talk.GetSpeakerIndex());
  }
}

void CheckRow(const Tables& tables, const Trophy& trophy) {
  if (!trophy.term_) return;
  // The value is a row number only for the terms listed here, and the two island terms share a
  // table. Other terms leave the switch without a lookup.
  switch (const auto [kind, value] = *trophy.term_; kind) {
    case Trophy::TERM_SUBJUGATION_ENEMY:
      return tables.enemyList_.Require(value);
    case Trophy::TERM_ISLAND_FRONTIER:
    case Trophy::TERM_ISLAND_ACHIEVE:
      return tables.islandList_.Require(value);
    case Trophy::TERM_EVENT:
      return tables.eventList_.Require(value);
  }
}

}  // namespace game
