/*
 * Shows a building's sheet with the commands that apply to it. The building stands on the map or
 * was put up just for a preview, and the screen treats both alike through chip_. The counter is
 * looked up anew each time, while the rebuilds are listed once at the start. If neither is on
 * offer, the model's explanation takes the place of the commands.
 */
#include <algorithm>
#include <memory>
#include <vector>

#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "game/island/building/rebuilding.h"
#include "game/island/player.h"
#include "game/screens/development/facility/facility_sheet.h"
#include "game/screens/development/facility/rebuild_choice.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/ui/surface/game_view.h"
#include "game/world/map/map_chip.h"

namespace game {
namespace {

/// A facility that has a screen of its own.
struct Counter {
  // Compared with the model's type_; a type that isn't in the table has no counter.
  int type;
  std::u16string_view command;
  SubFormPtr (*open)();
};

constexpr Counter kCounters[] = {
    {ChipModel::TYPE_RESEARCH, u"研究する", CreateResearchList},
    {ChipModel::TYPE_ITEM_SHOP, u"道具の購入", CreateItemShop},
    {ChipModel::TYPE_GOLD_SHOP, u"<0>の購入", CreateGoldShop},
    {ChipModel::TYPE_GACHA_SHOP, u"紹介してもらう", CreateGacha},
};

/// Shows one building, and leads to its counter or to rebuilding it.
class FacilityInfo : public SubScreen {
 public:
  explicit FacilityInfo(MapChip& chip) : chip_(chip) {}
  explicit FacilityInfo(std::unique_ptr<MapChip> preview)
      : preview_(std::move(preview)), chip_(*preview_) {}

  void Init() override {
    chip_.building_->rebuildOk_ = false;
    recipes_ = OfferRebuilds(chip_);
  }

  void Update() override {
    // With a single command there is nothing to step between, so the cursor is left alone.
    if (OffersBoth()) select_ = Wrap(select_ + SideStep(), 2);
    if (Selected()) {
      Choose();
    } else if (Back()) {
      Close();
    }
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"施設情報");
    DrawFacilitySheet(g, *chip_.building_);
    if (OffersBoth()) {
      DrawCommand(g, GetCounterCommand(), 71, 155, select_ == 0, Drug(GameView::VALUE_SELECT));
      DrawCommand(g, u"改築する", 151, 155, select_ == 1, Drug(GameView::VALUE_SELECT | 1));
    } else if (!recipes_.empty()) {
      DrawCommand(g, u"改築する", 111, 155, true, Click());
    } else if (FindOpenCounter()) {
      DrawCommand(g, GetCounterCommand(), 111, 155, true, Click());
    } else {
      paint::TextCentred(g, chip_.GetModel().explain_, {9, 155, 204, 12}, paint::kBrown);
    }
  }

 private:
  /// None while the facility is being built or nobody works there.
  const Counter* FindOpenCounter() const {
    if (chip_.building_->IsBuild() || !chip_.building_->GetHouseHuman()) return nullptr;
    const auto counter = std::ranges::find(kCounters, chip_.GetModel().type_, &Counter::type);
    return counter == std::end(kCounters) ? nullptr : counter;
  }

  SharedText GetCounterCommand() const {
    // Needs an open counter, so callers check for one first. Commands without <0> have no place
    // for the name.
    return Phrase(FindOpenCounter()->command, Player::GetPointName(Player::GOLD));
  }

  bool OffersBoth() const { return !recipes_.empty() && FindOpenCounter(); }

  // The counter wins only at cursor 0. With no counter open, rebuilding is chosen wherever the
  // cursor stands.
  void Choose() {
    if (const Counter* counter = FindOpenCounter(); counter && select_ == 0) {
      Push(counter->open());
      // The counter replaces this screen. The rebuild choice leaves it open, because it holds a
      // reference to this form and pops it itself.
      Close();
    } else if (!recipes_.empty()) {
      Push(CreateRebuildChoice(Form(), chip_, recipes_));
    }
  }

  // Empty for a building on the map. It must be declared before chip_, which refers to what it
  // owns in a preview, since members are initialised in this order.
  const std::unique_ptr<MapChip> preview_;
  MapChip& chip_;
  std::vector<Rebuild*> recipes_;
};

}  // namespace

SubFormPtr CreateChipInfo(MapChip& chip) {
  return SubForm::Make<FacilityInfo>(SubForm::TYPE_CHIP_INFO, chip);
}

SubFormPtr CreateChipPreview(int modelID) {
  auto chip = std::make_unique<MapChip>(kNoCell);
  chip->PutBuilding(modelID, true);
  // The screen reads building_ without asking, so a model that puts up no building gives no
  // screen.
  if (!chip->building_) return nullptr;
  return SubForm::Make<FacilityInfo>(SubForm::TYPE_CHIP_INFO, std::move(chip));
}

}  // namespace game
