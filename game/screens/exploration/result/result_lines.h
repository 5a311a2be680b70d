#pragma once

#include <string_view>

#include "game/util/framework.h"

// The three bars under the picture of a course's result, and what is written on them: first about
// the course, then about the island.
namespace game {

class Area;
class Course;
class Island;

namespace result_lines {

inline constexpr int kCount = 3;

/// The first `whole` bars, and the next one as it slides open.
void DrawBars(Graphics& g, int whole, int frame);

void DrawCourse(Graphics& g, const Course& course);
void DrawConquestLabel(Graphics& g);
void DrawConquest(Graphics& g, bool perfect);
void DrawChests(Graphics& g, int count);

void DrawIsland(Graphics& g, const Island& island, std::u16string_view areasCleared);
/// The gain slides in beside the gauge; both are in percent.
void DrawAchievement(Graphics& g, int achieved, int gain, int slideFrame);
void DrawMedals(Graphics& g, int count);

}  // namespace result_lines
}  // namespace game
