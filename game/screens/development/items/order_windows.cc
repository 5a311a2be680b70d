/*
 * Shows what a job costs and, once the player agrees, replaces itself with the workshop or with a
 * note on what is missing. OrderWindow runs the loop: Adjust() handles the arrow keys, Choose()
 * the select key, and Order() checks the bill and opens what follows. The three windows derived
 * from it differ in their bill, their layout and what they hand to Order(). Each keeps references
 * to game records, which must outlive it.
 */
#include "game/screens/development/items/order_windows.h"

#include <algorithm>
#include <functional>

#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/data/survival.h"
#include "game/island/town/jobs.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

// Height of one row, for costs and ingredients alike; the window heights are derived from it.
constexpr int kPitch = 17;

// A cost is either equipment, which is named in the note, or points, which have a dialog of their
// own.
SubFormPtr CreateShortageNote(const Cost& cost) {
  if (!cost.equip) return CreatePointCheckDialog(cost.point);
  return SubForm::MakeDialog(Phrase(u"<0>が足りません", cost.equip->name_));
}

/// Shows a bill, and closes on the select key, perhaps to make way for the workshop.
class OrderWindow : public SubScreen {
 public:
  // Adjust() comes first, so a select in the same update acts on the focus and count it has just
  // set.
  void Update() final {
    Adjust();
    if (Selected()) {
      Choose();
    } else if (Back()) {
      Close();
    }
  }

 protected:
  explicit OrderWindow(Bill bill) : bill_(std::move(bill)) {}

  /// The arrow keys.
  virtual void Adjust() {}
  virtual void Choose() = 0;

  /// Opens the workshop if the player can pay, and else says what is missing.
  void Order(const std::function<SubFormPtr()>& openWorkshop) {
    // Null means that everything is covered, and only then is the callback run. The next window is
    // made before Close(), because the callbacks read members of this one.
    const Cost* shortage = bill_.FindShortage();
    Push(shortage ? CreateShortageNote(*shortage) : openWorkshop());
    Close();
  }

  /// Draws the window and the title, and answers where the title's icon goes.
  static int DrawTitle(Graphics& g, std::u16string_view title, int width, int height,
                       int color = paint::kBlack) {
    // A title wider than this is fitted into it, so the icon's place is reckoned with the smaller
    // of the two. In a window 142 wide, a title of 60 puts the icon at 71 - 20 - 30 = 21, and a
    // title of 98 or more puts it at 2.
    const int room = width - 44;
    DimWindow(g);
    DrawCentredMiniWindow(g, width, height);
    paint::TextFit(g, title, width / 2, 4, room, color, paint::kCentre);
    return width / 2 - 20 - std::min(g.StringWidth(title), room) / 2;
  }

  // An empty bill still takes one row, which leaves room for the message shown in its place.
  int GetBillHeight() const { return kPitch * std::max(static_cast<int>(bill_.Costs().size()), 1); }

  void DrawBill(Graphics& g, int top, int width) const {
    DrawInnerBox(g, {9, top, width, GetBillHeight() + 16});
    for (int y = top + 12; const Cost& cost : bill_.Costs()) {
      DrawPointIcon(g, cost.point, 17, y - 3);
      paint::Number(g, paint::CostDigits(cost.IsCovered()), cost.amount, 55, y, paint::kCentre, 2);
      y += kPitch;
    }
    if (bill_.Costs().empty()) return;
    // Centred on the rows: one row puts the word at top + 11, three rows at top + 28, beside the
    // second.
    paint::Text(g, u"消費", 82, top + 11 + (GetBillHeight() - kPitch) / 2, paint::kGray);
  }

  Bill bill_;
};

// An empty bill is how this window knows that the tool is at its highest level. The command then
// reads "back", and the select key only closes.
class LevelUpOrder : public OrderWindow {
 public:
  explicit LevelUpOrder(Survival& tool) : OrderWindow(Bill::ForLevelUp(tool)), tool_(tool) {}

  void Draw(Graphics& g) override {
    // The durability line takes 17 more at the top. With one cost the window is 75 high without it
    // and 92 with it.
    const int top = tool_.IsNotLife() ? 20 : 37, height = top + GetBillHeight() + 38;
    // DrawTitle() runs as an argument, so the window is on screen before the icon is drawn over
    // it.
    tool_.DrawIcon(g, DrawTitle(g, Phrase(u"<0> Lv <1>", tool_.name_, tool_.lv_ + 1), 142, height),
                   2);
    if (!tool_.IsNotLife()) DrawDurability(g);
    DrawBill(g, top, 127);
    if (IsAtTop()) paint::TextCentred(g, u"ﾚﾍﾞﾙは最大です", {13, top + 11, 119, 12}, paint::kBlue);
    DrawCommand(g, IsAtTop() ? u"もどる" : u"ﾚﾍﾞﾙｱｯﾌﾟ", 71, height - 18, true, Click());
  }

 private:
  bool IsAtTop() const { return bill_.Costs().empty(); }

  void Choose() override {
    // Has to come before Order(), which would go on to the workshop if the bill has no shortage.
    if (IsAtTop()) return Close();
    Order([this] { return CreateSurvivalLvUp(tool_); });
  }

  void DrawDurability(Graphics& g) const {
    paint::TextFit(g, u"耐久度", 60, 22, 52, paint::kBlue, paint::kRight);
    paint::Text(g, Phrase(u"<0>", tool_.life_), 85, 23, paint::kBlack, paint::kRight);
    AppData::DrawMater(g, anim::com::WORK_GAUGE, 88, 26, tool_.GetLifeRatio());
  }

  Survival& tool_;
};

class MakingOrder : public OrderWindow {
 public:
  explicit MakingOrder(Consumables& item) : OrderWindow(Bill::ForMaking(item, 1)), item_(item) {}

  void Draw(Graphics& g) override {
    const int y = GetBillHeight() + 43;
    item_.DrawIcon(g, DrawTitle(g, item_.name_, 146, y + 40), 2);
    DrawBill(g, 21, 131);
    DrawCount(g, y);
    DrawCommand(g, u"作成する", 73, y + 22, select_ == kCommand,
                Drug(GameView::VALUE_SELECT | int{kCommand}));
  }

 private:
  enum Focus : int { kCount, kCommand };

  // `count_` and `bill_` change together, so the bill is the price of the number shown. A step is
  // refused if it goes below 1 or if stock and count together pass MAX_NUM: with room for three,
  // going from 3 to 4 does nothing. A step up must also be affordable, while a step down is not
  // tested for that.
  void Adjust() override {
    select_ = Wrap(select_ + UpDownStep(), 2);
    const int step = select_ == kCount ? SideStep() : 0, count = count_ + step;
    if (step == 0 || count < 1 || item_.num_ + count > Consumables::MAX_NUM) return;
    Bill bill = Bill::ForMaking(item_, count);
    if (step > 0 && bill.FindShortage()) return;
    count_ = count;
    bill_ = std::move(bill);
  }

  void Choose() override {
    // With the focus on the count, the first select only moves it to the command; the second one
    // orders.
    if (std::exchange(select_, kCommand) != kCommand) return;
    Order([this] { return CreateItemMaking(item_, count_); });
  }

  void DrawCount(Graphics& g, int y) const {
    // The minus and plus areas exist only while the count has the focus. Otherwise the whole row
    // is one area that carries kCount as the selection.
    if (select_ == kCount) {
      paint::Fill(g, {26, y - 2, 95, 15}, paint::kChosen);
      AddTouch(g, {7, y - 6, 24, 24}, GameView::ID_MINUS, GameView::KEYID_LEFT,
               TouchOption::Create()->Margin(240, 10, 20, 20));
      AddTouch(g, {116, y - 6, 24, 24}, GameView::ID_PLUS, GameView::KEYID_RIGHT,
               TouchOption::Create()->Margin(10, 240, 20, 20));
    } else {
      AddTouch(g, {15, y - 2, 115, 15}, GameView::ID_KEYDOWN, GameView::VALUE_SELECT | int{kCount});
    }
    paint::Number(g, paint::CostDigits(!bill_.FindShortage()), count_, 57, y, paint::kCentre);
    paint::Text(g, u"個", 89, y, paint::kBlack, paint::kCentre);
  }

  Consumables& item_;
  int count_ = 1;
};

class ComposingOrder : public OrderWindow {
 public:
  // `compResult_` is used as an index into the equipment table, so the base must have a result.
  // `result_` refers to that record and is not a copy.
  explicit ComposingOrder(Equip& base)
      : OrderWindow(Bill::ForComposing(base)),
        base_(base),
        result_(App().equipList_[base.compResult_]),
        ingredients_(ListIngredients(base)) {}

  void Draw(Graphics& g) override {
    // Two ingredients give 2 * 17 + 38 = 72, and the window is 56 higher than that.
    const int top = kPitch * static_cast<int>(ingredients_.size()) + 38;
    base_.DrawIcon(g, DrawTitle(g, base_.name_, 142, top + 56, InkOf({.equip = &base_})), 2);
    paint::Text(g, u"+", 71, 21, paint::kBlack, paint::kCentre);
    for (int y = 40; const Cost& ingredient : ingredients_) {
      DrawIngredient(g, ingredient, y);
      y += kPitch;
    }
    DrawInnerBox(g, {9, top, 127, 33});
    FillCommandArea(g, select_ == kCompose, {16, top + 9, 113, 15},
                    Drug(GameView::VALUE_SELECT | int{kCompose}));
    // The result's name stays hidden until `compOk_` is set. Red means that something on the bill
    // is missing.
    paint::TextCentred(g, base_.compOk_ ? std::u16string_view(result_.name_) : u"？？？？？を作る",
                       {16, top + 11, 113, 12}, bill_.FindShortage() ? paint::kRed : paint::kBlue);
    DrawCommand(g, u"戻る", 71, top + 38, select_ == kBack,
                Drug(GameView::VALUE_SELECT | int{kBack}));
  }

 private:
  enum Focus : int { kCompose, kBack };

  void Adjust() override { select_ = Wrap(select_ + UpDownStep(), 2); }

  void Choose() override {
    if (select_ == kBack) return Close();
    Order([this] {
      // Tested only once the bill is covered, so a shortage is reported before a lack of room.
      // This window closes in either case.
      if (HasRoomForResult(base_)) return CreateCompEquip(base_);
      return SubForm::MakeDialog(Phrase(u"<0>を\nこれ以上作成できません", result_.name_));
    });
  }

  // Asks the bill whether the cost is covered, so the base in the title is coloured by the same
  // rule as the ingredients.
  int InkOf(const Cost& cost) const { return bill_.Covers(cost) ? paint::kBlack : paint::kRed; }

  void DrawIngredient(Graphics& g, const Cost& cost, int y) const {
    if (cost.equip) {
      cost.equip->DrawIcon(g, 12, y - 4);
    } else {
      paint::Common(g, anim::com::POINT_ICON, 12, y - 4, cost.point);
    }
    const int digits = paint::CostDigits(bill_.Covers(cost));
    paint::TextFit(g, cost.equip ? cost.equip->name_ : Player::GetPointName(cost.point), 33, y - 2,
                   68, InkOf(cost));
    paint::Common(g, digits, 102, y, paint::kTimes);
    paint::Number(g, digits, cost.amount, 113, y - 1);
  }

  Equip& base_;
  const Equip& result_;
  const std::vector<Cost> ingredients_;
};

}  // namespace

SubFormPtr CreateLevelUpOrder(Survival& tool) {
  return SubForm::Make<LevelUpOrder>(SubForm::TYPE_ITEM_LIST, tool);
}

SubFormPtr CreateMakingOrder(Consumables& item) {
  return SubForm::Make<MakingOrder>(SubForm::TYPE_ITEM_LIST, item);
}

SubFormPtr CreateComposingOrder(Equip& base) {
  return SubForm::Make<ComposingOrder>(SubForm::TYPE_ITEM_LIST, base);
}

}  // namespace game
