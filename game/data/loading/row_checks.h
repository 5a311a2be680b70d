#pragma once

#include "game/data/all_rows.h"
#include "game/data/tables.h"

namespace game {

// What a row must hold to, once all tables are read, so that the game can neither fail nor hang on
// it. Each raises an exception that says what is wrong. A reference that its user tests by itself,
// such as a trophy's event, may name nothing.

void CheckRow(const Tables& tables, const Area& area);
void CheckRow(const Tables& tables, const Character& person);
void CheckRow(const Tables& tables, const ChipModel& chip);
void CheckRow(const Tables& tables, const Consumables& item);
void CheckRow(const Tables& tables, const Course& course);
void CheckRow(const Tables& tables, const Enemy& species);
void CheckRow(const Tables& tables, const Equip& item);
void CheckRow(const Tables& tables, const FixEvent& event);
void CheckRow(const Tables& tables, const Group& group);
void CheckRow(const Tables& tables, const Island& island);
void CheckRow(const Tables& tables, const Rebuild& rule);
void CheckRow(const Tables& tables, const Research& research);
void CheckRow(const Tables& tables, const SearchEvent& event);
void CheckRow(const Tables& tables, const Skill& skill);
void CheckRow(const Tables& tables, const SkillEffect& effect);
void CheckRow(const Tables& tables, const Talk& talk);
void CheckRow(const Tables& tables, const Trophy& trophy);

/// The other kinds of row name nothing.
void CheckRow(const Tables& /*tables*/, const auto& /*row*/) {}

void CheckLoot(const Tables& tables, int kind, int index);
void CheckPointKind(int kind);

}  // namespace game
