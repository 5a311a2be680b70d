/*
 * Asks which means of travel to use, as a message with one row of choices beneath it. Update moves
 * the choice sideways, wrapping at the ends, and closes with its place in the list the caller
 * passed. Drawing spreads the names evenly around the middle of the screen.
 */
#include "game/data/survival.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/sub/messages/dialog.h"
#include "game/screens/sub/paint.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

/// How to travel to another island. There is no backing out: the party is already at the port.
class VehicleSelect : public MessageScreen {
 public:
  VehicleSelect(std::u16string_view text, std::vector<const Survival*> tools)
      : text_(text), tools_(std::move(tools)) {}

  void Update() override {
    select_ = Wrap(select_ + SideStep(), Count());
    if (Selected()) Close(select_);
  }

  void Draw(Graphics& g) override {
    DrawMessage(g, text_);
    // One or two choices are set at least 84 pixels apart; more of them stand edge to edge.
    const int width = GetCommandWidth(g), pitch = Count() < 3 ? std::max(width, 84) : width;
    for (int place = 0; const Survival* tool : tools_) {
      // Two choices of width 60 have a pitch of 84 and start at 48 and 132, so their centres, 78
      // and 162, lie evenly about 120.
      const int x = 120 - width / 2 + place * pitch - pitch * (Count() - 1) / 2;
      if (place == select_) paint::Fill(g, {x, 154, width, 14}, paint::kChosen);
      paint::TextFit(g, tool->name_, x + width / 2, 155, width, 0x070707, paint::kCentre);
      if (Count() > 1) {
        AddTouch(g, {x - 5, 154, width + 10, 14}, GameView::ID_DLGSEL,
                 GameView::VALUE_SELECT | place);
      }
      ++place;
    }
    // With a single choice the whole screen accepts the touch.
    if (Count() == 1) AddScreenClick();
  }

 private:
  int Count() const { return static_cast<int>(tools_.size()); }

  int GetCommandWidth(const Graphics& g) const {
    int widest = 0;
    for (const Survival* tool : tools_) widest = std::max(widest, g.StringWidth(tool->name_));
    // The names share 200 pixels: three get at most 66 each, plus 2. The lower bound of 1 keeps an
    // empty list from dividing by zero.
    return std::min(widest, 200 / std::max(Count(), 1)) + 2;
  }

  const std::u16string text_;
  const std::vector<const Survival*> tools_;
};

}  // namespace

SubFormPtr CreateVehicleSelect(std::u16string_view text, std::vector<const Survival*> tools) {
  return SubForm::Make<VehicleSelect>(SubForm::TYPE_VEHICLE_SELECT, text, std::move(tools));
}

}  // namespace game
