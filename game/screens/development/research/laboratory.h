#pragma once

#include <vector>

#include "game/screens/sub/sub_form.h"

// The windows that open over the list of researches, and the pictures that they share.
namespace game {

class Research;

/// One research at a time. Paging moves `cursor`, the place in `researches` of the list below.
SubFormPtr CreateResearchPage(const std::vector<Research*>& researches, int& cursor);
/// Asks how much wood to put in. `result_` is the amount, or -1.
SubFormPtr CreateInvestmentWindow(const Research& research);

struct StageRange {
  int first, end;
};
/// A row of the list has six slots. Of more stages, those that are done make way for the rest.
StageRange StagesInRow(const Research& research);

/// Its icon in a slot, with the number of a stage.
void DrawStage(Graphics& g, const Research& research, int stage, int x, int y);
/// The present stage and the name, centred in the window.
void DrawResearchName(Graphics& g, const Research& research, int y);
/// "Under way", and the percent done, which ends at `right`.
void DrawProgress(Graphics& g, const Research& research, int x, int right, int y);

}  // namespace game
