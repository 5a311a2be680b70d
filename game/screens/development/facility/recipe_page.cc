/*
 * Paints one rebuilding recipe as a page. DrawRecipePage() lays the grounds first and then the
 * contents: the model before and after on top, the needed neighbours and the dweller in two panels
 * below, and the least values along the bottom. Nothing is kept between calls, so the caller's
 * `frame` is the only clock, and only the neighbours follow it.
 */
#include "game/screens/development/facility/recipe_page.h"

#include <algorithm>

#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/enemy.h"
#include "game/data/rebuild.h"
#include "game/island/building/rebuilding.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr int kInk = 0x4F4F4F;
constexpr Rect kNeighbourPanel(27, 107, 62, 44), kDwellerPanel(133, 107, 62, 44);

void DrawModel(Graphics& g, int id, int x, int color) {
  const ChipModel& model = AppData::GetInstance().chipModel_[id];
  model.Draw(g, x, 47);
  paint::TextFit(g, model.name_, x + 30, 76, 90, color, paint::kCentre);
}

void DrawPanel(Graphics& g, const Rect& panel, std::u16string_view heading) {
  paint::TextFit(g, heading, panel.Center().X, 94, 86, kInk, paint::kCentre);
  paint::Fill(g, panel, 0xE9E9E9);
}

// Several models take turns in steps of 40 frames, 20 for the model and 20 for the word between
// them. With two models, frames 0-19 show the first, 20-39 the word, 40-59 the second, 60-79 the
// word again. A single model stays still, and the test for none comes first, so the modulo below
// never divides by zero.
void DrawNeighbours(Graphics& g, const std::vector<int>& models, int frame) {
  DrawPanel(g, kNeighbourPanel, u"周囲に建築");
  const paint::Clip clip(g, kNeighbourPanel);
  if (models.empty() || (models.size() > 1 && frame / 20 % 2 == 1)) {
    paint::TextCentred(g, models.empty() ? u"なし" : u"と", kNeighbourPanel, kInk);
  } else {
    const int shown = models[static_cast<size_t>(frame / 40) % models.size()];
    AppData::GetInstance().chipModel_[shown].Draw(g, 28, 124);
  }
}

void DrawPerson(Graphics& g, const Character& person) {
  person.Draw(g, 165, 133, anim::body::STAND, 0);
}

void DrawMonster(Graphics& g, Enemy& monster) {
  monster.Draw(g, 165, 133, 0, anim::enemy::WALK_DOWN, 0);
}

/// Answers what to call them.
std::u16string_view DrawDweller(Graphics& g, const Rebuild::Dweller& dweller) {
  // The "all" kinds have no one model, so the player stands for any resident and the first
  // companion for any monster.
  const AppData& app = AppData::GetInstance();
  const auto& monsters = app.humans_[AppData::HUMAN_ENEMY];
  switch (dweller.kind) {
    case Rebuild::USE_RESIDENT: {
      const auto person =
          std::ranges::find(app.charList_, dweller.value, &Character::occupationID_);
      // The occupation is named even if no character has it; only the picture is left out.
      if (person != app.charList_.end()) DrawPerson(g, *person);
      return app.occupationList_[dweller.value];
    }
    case Rebuild::USE_ENEMY:
      DrawMonster(g, app.enemyList_[dweller.value]);
      return app.enemyList_[dweller.value].name_;
    case Rebuild::USE_RESIDENT_ALL:
      DrawPerson(g, app.player_->GetCharacter());
      return u"住民の誰か";
    case Rebuild::USE_ENEMY_ALL:
      if (!monsters.empty()) DrawMonster(g, *monsters.front()->enemyModel_);
      return u"仲間の誰か";
    default:
      return {};
  }
}

void DrawLeastValue(Graphics& g, const LeastValue& least, int x) {
  constexpr int kDash = 10;
  paint::Fill(g, {x, 152, 31, 14}, 0xECDEDE);
  paint::Common(g, anim::com::VALUE_LABEL, x + 2, 154, least.type);
  if (least.value > 0) {
    paint::Number(g, anim::com::DIGITS_TINY, least.value, x + 47, 156, paint::kCentre);
  } else {
    paint::Common(g, anim::com::DIGITS_TINY, x + 45, 156, kDash);
  }
}

}  // namespace

void DrawBecomes(Graphics& g, int y) {
  for (const int x : {105, 110, 115, 120})
    paint::Common(g, anim::com::ARROW, x, y, paint::kRightArrow);
}

void DrawRecipePage(Graphics& g, const Rebuild& recipe, int frame) {
  DrawInnerBox(g, {9, 23, 204, 147});
  {
    // The block ends the clip before the strips are filled, since they begin right below it at y
    // 91.
    const paint::Clip clip(g, {12, 27, 198, 64});
    DrawModel(g, recipe.srcChip_, 33, paint::kGray);
    DrawBecomes(g, 61);
    DrawModel(g, recipe.dstChip_, 129, paint::kBlue);
  }
  paint::Fill(g, {12, 91, 198, 2}, 0xCECECE);
  paint::Fill(g, {12, 93, 198, 59}, 0xD5D5D5);
  paint::Fill(g, {12, 152, 198, 15}, 0x9F9F9F);
  DrawNeighbours(g, recipe.requireChips_, frame);
  paint::Common(g, anim::com::DIGITS_YELLOW, 107, 127, paint::kPlus);
  DrawPanel(g, kDwellerPanel, u"住むｷｬﾗ");
  if (recipe.useChar_) {
    // DrawDweller() paints the figure while the arguments are evaluated, so the name lands on top
    // of it.
    paint::TextFit(g, DrawDweller(g, *recipe.useChar_), 164, 136, 62, kInk, paint::kCentre);
  } else {
    paint::TextCentred(g, u"なし", kDwellerPanel, kInk);
  }
  // Each entry moves 68 to the right: 14, 82, 150.
  for (int x = 14; const LeastValue& least : ListLeastValues(recipe)) {
    DrawLeastValue(g, least, x);
    x += 68;
  }
}

}  // namespace game
