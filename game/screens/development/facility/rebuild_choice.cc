/*
 * Lets the player pick one of the rebuilds on offer for a building and confirm it. An empty slide_
 * means choosing; once it has a value it counts up to kSlideFrames, and only then can the rebuild
 * be confirmed. Both panels take their position from that count. Going back from any point of the
 * slide returns to choosing, and going back from there closes the window.
 */
#include "game/screens/development/facility/rebuild_choice.h"

#include <algorithm>
#include <optional>

#include "framework/util/math/graph.h"
#include "game/data/chip_model.h"
#include "game/data/rebuild.h"
#include "game/island/building.h"
#include "game/island/building/rebuilding.h"
#include "game/screens/development/facility/facility_sheet.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/world/map/map_chip.h"

namespace game {
namespace {

class RebuildChoice : public SubScreen {
 public:
  // The form and the chip are only referred to and must outlive this window. The recipes must not
  // be empty, since there is always one under the cursor.
  RebuildChoice(SubForm& information, MapChip& chip, std::vector<Rebuild*> recipes)
      : information_(information), chip_(chip), recipes_(std::move(recipes)) {}

  void Init() override { Reconsider(); }
  void Update() override { slide_ ? UpdateDecision() : UpdateChoice(); }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"改築の選択");
    if (const Human* resident = chip_.building_->GetHouseHuman()) {
      DrawResident(g, *resident, MyFormBase::En() ? 40 : 63, 94, 26);
    }
    DrawInnerBox(g, {9, 41, 204, 109});
    // A full slide of 88 puts the right edge of the divider at 97 + 2 - 88 = 11, just outside the
    // clip that starts at 12, so the present building is gone. The 42 brings the target near the
    // middle of the box.
    DrawPresent(g, -Slide(88));
    DrawTarget(g, -Slide(42));
    if (!slide_) DrawChoice(g);
    if (IsDecided()) DrawCommand(g, u"了解", 111, 155, true, Click());
  }

 private:
  static constexpr int kSlideFrames = 20;

  int CountRecipes() const { return static_cast<int>(recipes_.size()); }
  Rebuild& Recipe() const { return *recipes_.at(static_cast<size_t>(select_)); }
  const ChipModel& Target() const { return App().chipModel_[Recipe().dstChip_]; }
  bool IsDecided() const { return slide_ == kSlideFrames; }
  int Slide(int distance) const {
    // While choosing there is no count, so 0 stands in and the panels rest at their starting
    // places.
    return Graph::Easing(0, distance, kSlideFrames, slide_.value_or(0), 80);
  }

  // Also used by Init, so a fresh window and one that has been backed out of are in the same
  // state.
  void Reconsider() {
    slide_.reset();
    SetSoftLabels(AppData::SOFT_SYOUSAI, AppData::SOFT_MODORU);
  }

  void UpdateChoice() {
    select_ = Wrap(select_ + SideStep(), CountRecipes());
    if (Selected()) {
      App().PlaySe(RESSND_SE_KIRAN);
      slide_ = 0;
      // The details label goes away, as UpdateDecision doesn't ask for that key.
      SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_MODORU);
    } else if (Back()) {
      Close();
    } else if (SoftKey(AppData::SOFT_SYOUSAI)) {
      Push(CreateChipPreview(Recipe().dstChip_));
    }
  }

  void UpdateDecision() {
    // Reading slide_ needs a value, which Update makes sure of. The count stops at the last frame,
    // and stays there until the player answers.
    slide_ = std::min(*slide_ + 1, kSlideFrames);
    if (IsDecided() && Selected()) {
      // The rebuild starts while the recipe is still at hand. Then the information window behind
      // goes as well, and this one closes last.
      StartRebuild(chip_, Recipe());
      information_.Pop();
      Close();
    } else if (Back()) {
      Reconsider();
    }
  }

  void DrawPresent(Graphics& g, int dx) const {
    const paint::Clip clip(g, {12, 42, 87, 107});
    paint::Fill(g, {11 + dx, 43, 87, 105}, 0xC1B4B7);
    paint::Text(g, u"現在", 54 + dx, 53, paint::kWhite, paint::kCentre);

    paint::TextCentred(g, chip_.GetName(), {12 + dx, 130, 85, 12}, paint::kWhite);
    paint::Fill(g, {97 + dx, 42, 2, 107}, 0xEBE3E5);
    const Rect sky(23 + dx, 72, 60, 48);
    DrawPictureFrame(g, sky);
    const paint::Clip inFrame(g, sky);
    chip_.GetModel().Draw(g, 22 + dx, 93);
  }

  void DrawTarget(Graphics& g, int dx) const {
    const Rect header(109 + dx, 54, 93, 12), frame(109 + dx, 70, 93, 54);
    // The heading has three states: the number of the recipe while choosing, nothing during the
    // slide, and the decision at its end.
    if (!slide_) {
      paint::TextCentred(g, Phrase(u"アフター<0>/<1>", select_ + 1, CountRecipes()), header,
                         paint::kBlack);
    }
    if (IsDecided()) paint::TextCentred(g, u"改築決定", header, paint::kBlack);
    paint::TextCentred(g, Target().name_, {115 + dx, 130, 80, 12},
                       slide_ ? paint::kBlack : paint::kBlue);
    DrawExBox(g, frame);
    const paint::Clip clip(g, frame);
    if (Recipe().new_) paint::Common(g, anim::com::NEW_MARK, 112 + dx, 72);
    Target().Draw(g, 125 + dx, 94);
    DrawGrade(g, Target(), 118 + dx, 112);
  }

  // Called only while no recipe is picked, so its touch areas are not added during the slide. The
  // side arrows need at least two recipes to step between.
  void DrawChoice(Graphics& g) const {
    for (const int x : {92, 97, 102, 107})
      paint::Common(g, anim::com::ARROW, x, 97, paint::kRightArrow);
    AddTouch(g, {115, 70, 80, 73}, Click());
    if (CountRecipes() > 1) Form().AddTouchLRPress(g, 112, 126, 96);
    paint::TextCentred(g, Target().explain_, {9, 155, 204, 12}, paint::kBrown);
  }

  SubForm& information_;
  MapChip& chip_;
  // Points to the recipes without owning them.
  const std::vector<Rebuild*> recipes_;
  std::optional<int> slide_;  // frames since a recipe was picked
};

}  // namespace

// Opens with the same form type as the information window it comes from.
SubFormPtr CreateRebuildChoice(SubForm& information, MapChip& chip, std::vector<Rebuild*> recipes) {
  return SubForm::Make<RebuildChoice>(SubForm::TYPE_CHIP_INFO, information, chip,
                                      std::move(recipes));
}

}  // namespace game
