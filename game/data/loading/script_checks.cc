/*
 * Walks the scripts of fixed and search events and raises an exception at the first argument that
 * is missing or names no row. An opcode's required arguments stand as a Signature in one of three
 * lists; CheckArguments finds it and runs its check functions over the numbers behind the opcode.
 * Optional gift messages and the contents of chests don't fit such a list and have functions of
 * their own.
 */
#include <algorithm>
#include <array>
#include <span>

#include "game/data/loading/row_checks.h"

namespace game {
namespace {

using Argument = void (*)(const Tables&, int);

// The table is a template argument, so every table yields a plain function that fits Argument,
// which can't carry a value of its own.
template <auto TABLE>
void RowOf(const Tables& tables, int index) {
  (tables.*TABLE).Require(index);
}

// Takes every value but still has a use: CheckArguments reads row[position] to call it, and that
// read raises when the row is too short.
void AnyNumber(const Tables& /*tables*/, int /*number*/) {}

void PointKind(const Tables& /*tables*/, int kind) {
  CheckPointKind(kind);
}

void InvestKind(const Tables& /*tables*/, int kind) {
  if (kind < 0 || kind >= Island::INVEST_TYPE_END) ThrowNoSuchRow("kind of investment", kind);
}

constexpr Argument kArea = RowOf<&Tables::areaList_>;
constexpr Argument kCharacter = RowOf<&Tables::charList_>;
constexpr Argument kEvent = RowOf<&Tables::eventList_>;
constexpr Argument kGroup = RowOf<&Tables::groupList_>;
constexpr Argument kIsland = RowOf<&Tables::islandList_>;
constexpr Argument kMessage = RowOf<&Tables::eventMsgs_>;
constexpr Argument kTalk = RowOf<&Tables::talkList_>;

/// The arguments that a row of that opcode can't do without.
struct Signature {
  int opcode;
  // Places left out are null: {kArea} requires one argument, with two empty places behind it.
  std::array<Argument, 3> arguments;
};

using F = FixEvent;
using S = SearchEvent;

constexpr Signature kTerms[] = {
    {F::TERM_AREA_CLEAR, {kArea}},
    {F::TERM_ARRIVE_ISLAND, {kIsland}},
    {F::TERM_YEAR, {AnyNumber}},
    {F::TERM_MONTH, {AnyNumber}},
    {F::TERM_HOUR, {AnyNumber}},
    {F::TERM_MONEY, {AnyNumber, AnyNumber}},
    {F::TERM_POINT, {PointKind, AnyNumber, AnyNumber}},
    {F::TERM_RESIDENT_ENEMY, {AnyNumber, AnyNumber}},
    {F::TERM_MOVE_EVENT, {kEvent}},
    {F::TERM_ENEMY_ALL_LV, {AnyNumber, AnyNumber}},
};

constexpr Signature kEventCommands[] = {
    {F::EVENT_TYPE_TALK, {kTalk}},
    {F::EVENT_TYPE_DELAY, {AnyNumber}},
    {F::EVENT_TYPE_NEWS, {RowOf<&Tables::newsList_>}},
    {F::EVENT_TYPE_AREA_OPEN, {kArea}},
    {F::EVENT_TYPE_EV_MSG, {kMessage}},
    {F::EVENT_TYPE_COURSE_OPEN, {RowOf<&Tables::courseList_>}},
    {F::EVENT_TYPE_RESEARCH, {RowOf<&Tables::researchList_>}},
    {F::EVENT_TYPE_AREA_REMOVE, {kArea}},
    {F::EVENT_TYPE_RELEASE_HIDE, {kIsland}},
    {F::EVENT_TYPE_RELEASE_SEA_HIDE, {kIsland}},
    {F::EVENT_TYPE_ISLAND_INVEST_OK, {kIsland, InvestKind}},
    {F::EVENT_TYPE_ISLAND_INVEST_ADD_GUEST, {kIsland, kMessage}},
    {F::EVENT_TYPE_ISLAND_INVEST_ADD_MOVE, {kIsland}},
    {F::EVENT_TYPE_ISLAND_INVEST_ADD_SHIP_OK, {kIsland}},
    {F::EVENT_TYPE_ISLAND_INVEST_ADD_ROAD_OK, {kIsland}},
    {F::EVENT_TYPE_ISLAND_INVEST_ADD_CAR_LV_UP, {kIsland, kMessage}},
    {F::EVENT_TYPE_ISLAND_INVEST_ADD_RAILROAL_OK, {kIsland}},
    {F::EVENT_TYPE_ISLAND_INVEST_ADD_TRAIN_LV_UP, {kIsland, kMessage}},
    {F::EVENT_TYPE_ISLAND_INVEST_ADD_SKY_OK, {kIsland, kMessage}},
    {F::EVENT_TYPE_ISLAND_INVEST_ADD_SKY_LV_UP, {kIsland, kMessage}},
    {F::EVENT_TYPE_RESCUE_EVENT, {kMessage, kCharacter}},
    {F::EVENT_TYPE_AREA_LV_UP, {kArea, AnyNumber}},
    {F::EVENT_TYPE_GET_CHIP, {RowOf<&Tables::chipModel_>}},
    {F::EVENT_TYPE_GET_ITEM, {RowOf<&Tables::consList_>}},
    {F::EVENT_TYPE_GET_EQUIP, {RowOf<&Tables::equipList_>}},
    {F::EVENT_TYPE_GET_POINT, {PointKind}},
    {F::EVENT_TYPE_GET_MONEY, {AnyNumber}},
};

constexpr Signature kSearchCommands[] = {
    {S::EVENT_TYPE_EMOTION_ICON, {AnyNumber}},
    {S::EVENT_TYPE_WAIT, {AnyNumber}},
    {S::EVENT_TYPE_EX_BATTLE, {kGroup}},
    {S::EVENT_TYPE_CHAR_TALK, {kCharacter, kTalk}},
    {S::EVENT_TYPE_RESCUE_EVENT, {kMessage, kCharacter}},
    {S::EVENT_TYPE_CALL_EVENT, {kEvent}},
    {S::EVENT_TYPE_FLYING_OBJ, {AnyNumber}},
    {S::EVENT_TYPE_TALK_ENEMY, {kTalk, kGroup}},
    {S::EVENT_TYPE_USE_ITEM, {RowOf<&Tables::survivalList_>, AnyNumber}},
    {S::EVENT_TYPE_TALK, {kTalk}},
};

void CheckArguments(const Tables& tables, const ScriptRow& row,
                    std::span<const Signature> signatures) {
  const auto signature = std::ranges::find(signatures, row.Opcode(), &Signature::opcode);
  // An opcode without a signature is passed over, not refused. EVENT_TYPE_CHAR_FREE, for one,
  // isn't in kSearchCommands.
  if (signature == signatures.end()) return;
  // Position 0 holds the opcode. With {PointKind, AnyNumber, AnyNumber}, a row of three numbers
  // gets through two checks at most, then raises at row[3].
  size_t position = 1;
  for (const Argument check : signature->arguments) {
    if (check) check(tables, row[position++]);
  }
}

// The message is optional: at position 3 for chips to points, where -1 also stands for none, but
// at position 2 for money, whose row carries just the sum before it. The first test is a range, so
// it relies on how the opcodes from GET_CHIP to GET_POINT are numbered.
void CheckGiftMessage(const Tables& tables, const ScriptRow& row) {
  const bool gift =
      row.Opcode() >= F::EVENT_TYPE_GET_CHIP && row.Opcode() <= F::EVENT_TYPE_GET_POINT;
  if (gift && row.Or(3, -1) != -1) kMessage(tables, row[3]);
  if (row.Opcode() == F::EVENT_TYPE_GET_MONEY && row.Has(2)) kMessage(tables, row[2]);
}

// The kind decides which table the index belongs to, so a Signature can't describe a chest.
// ToLootRow also raises when a chest of points lacks its least or greatest amount. For a reserved
// chest, the lookup is made just for kinds up to MONEY (4), not for ENEMY (5) or RESEARCH (6).
void CheckChest(const Tables& tables, const ScriptRow& row) {
  if (row.Opcode() == S::EVENT_TYPE_EX_CASKET) {
    const LootRow loot = row.ToLootRow();
    CheckLoot(tables, loot.kind, loot.index);
  } else if (row.Opcode() == S::EVENT_TYPE_RESERVE_CASKET && row[1] <= Loot::MONEY) {
    CheckLoot(tables, row[1], row[2]);
  }
}

}  // namespace

void CheckRow(const Tables& tables, const FixEvent& event) {
  for (const ScriptRow& term : event.termScript_) CheckArguments(tables, term, kTerms);
  for (const ScriptRow& command : event.moveScript_) {
    CheckArguments(tables, command, kEventCommands);
    CheckGiftMessage(tables, command);
  }
}

void CheckRow(const Tables& tables, const SearchEvent& event) {
  // The index is a row of enemyList_ for one type and of charList_ for two others; for the
  // remaining types it isn't looked up.
  for (const S::ShownObject& object : event.showObj_) {
    if (object.type == S::SHOW_ENEMY) tables.enemyList_.Require(object.index);
    if (object.type == S::SHOW_CAUGHT || object.type == S::SHOW_CHARACTER)
      kCharacter(tables, object.index);
  }
  for (const S::ToolTerm& term : event.termScript_) {
    if (term.kind <= S::TERM_SLEEP_CHECK) tables.survivalList_.Require(term.tool);
  }
  // Pointers, because a braced list of Script values would copy all three scripts.
  for (const Script* script : {&event.findScript_, &event.trueScript_, &event.falseScript_}) {
    for (const ScriptRow& command : *script) {
      CheckArguments(tables, command, kSearchCommands);
      CheckChest(tables, command);
    }
  }
}

}  // namespace game
