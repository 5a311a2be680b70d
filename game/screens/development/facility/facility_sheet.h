#pragma once

#include <string_view>

#include "game/util/framework.h"

// What the facility windows show of a building, in the coordinates of the window.
namespace game {

class Building;
class ChipModel;
class Human;

/// Its name, resident, picture, yield and values.
void DrawFacilitySheet(Graphics& g, const Building& building);
/// The label and the name of who lives there.
void DrawResident(Graphics& g, const Human& resident, int labelX, int nameX, int y);
void DrawGrade(Graphics& g, const ChipModel& model, int x, int y);

}  // namespace game
