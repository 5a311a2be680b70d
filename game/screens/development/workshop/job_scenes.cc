/*
 * Turns four jobs, levelling up a tool, making items, composing equipment and strengthening it,
 * into scenes run by Workshop. Each constructor prepares the texts and the rain of costs up front,
 * while the game data is still as it was before the job. The base class then plays the scene and
 * calls Apply at the end, which hands over to the function that carries out the job. The scenes
 * keep references, so the tool, item or equipment must outlive them.
 */
#include "game/data/character.h"
#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/data/survival.h"
#include "game/numbers/rows.h"
#include "game/screens/development/openers.h"
#include "game/screens/development/workshop/strengthen_result.h"
#include "game/screens/development/workshop/workshop.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

/// An icon a point for small prices; large ones are only hinted at.
int CountIcons(int total, int perPiece) {
  // At 4 a piece the total is shown as it is, while a total of 340 at a higher price gives 3 + 4 +
  // 5 = 12 icons. The result does not grow steadily: 99 gives 14, but 100 gives 6.
  return perPiece < 5 ? total : total / 100 + total % 100 / 10 + 5;
}

class LevelUpScene : public Workshop {
 public:
  explicit LevelUpScene(Survival& tool) : tool_(tool) {
    workText_ = Phrase(u"<0>の改良中", tool.name_);
    productName_ = tool.GetAddLvName();
    resultLines_ = tool.AddLvText();
    resultLines_.insert(resultLines_.begin(), Phrase(u"<0>のﾚﾍﾞﾙｱｯﾌﾟ", tool.name_));
    const Bill bill = Bill::ForLevelUp(tool);
    // A level-up is a single piece, so the whole amount counts as the price of one.
    for (const Cost& cost : bill.Costs())
      AddRain(cost, CountIcons(cost.amount, cost.amount), kCloseRain);
  }

 private:
  void DrawThing(Graphics& g, int x, int y) const override { tool_.DrawIcon(g, x, y); }
  void Apply() override { LevelUp(tool_); }

  Survival& tool_;
};

class MakingScene : public Workshop {
 public:
  MakingScene(Consumables& item, int count) : item_(item), count_(count) {
    workText_ = Phrase(u"<0>を作成中", item.name_);
    productName_ = item.name_;
    resultLines_ = {Phrase(u"<0>を", item.name_), Phrase(u"<0>個作成しました", count)};
    const Bill bill = Bill::ForMaking(item, count);
    for (const Cost& cost : bill.Costs()) {
      // The bill covers the whole batch, so it is divided again: 12 for 3 pieces is 4 each, and 12
      // icons fall. `count` must not be zero.
      AddRain(cost, CountIcons(cost.amount, cost.amount / count), kCloseRain);
    }
  }

 private:
  void DrawThing(Graphics& g, int x, int y) const override { item_.DrawIcon(g, x, y); }
  void Apply() override { Make(item_, count_); }

  Consumables& item_;
  const int count_;
};

class ComposingScene : public Workshop {
 public:
  explicit ComposingScene(Equip& base) : base_(base), result_(App().equipList_[base.compResult_]) {
    workText_ = Phrase(u"<0>を合成中", base.name_);
    productName_ = result_.name_;
    productStars_ = result_.GetSlotNum();
    resultLines_ = {Phrase(u"<0>を合成して", base.name_),
                    Phrase(u"<0>を手に入れた!", result_.name_)};
    for (const Cost& cost : ListIngredients(base)) AddRain(cost, cost.amount, kLooseRain);
  }

 private:
  void DrawThing(Graphics& g, int x, int y) const override { base_.DrawIcon(g, x, y); }
  // The finished piece differs from the one worked on, so the name box needs its own icon.
  void DrawProduct(Graphics& g, int x, int y) const override { result_.DrawIcon(g, x, y); }
  void Apply() override { Compose(base_); }

  Equip& base_;
  const Equip& result_;
};

class SmithingScene : public Workshop {
 public:
  explicit SmithingScene(Equip& equip) : equip_(equip) {
    workText_ = Phrase(u"<0>の強化中", equip.name_);
    productName_ = equip.name_;
    resultLines_ = {Phrase(u"<0>を強化しました!", equip.name_)};
    AddRain({.point = Player::GOLD}, equip.GetStrengthenCost(), kLooseRain);
  }

 private:
  void DrawThing(Graphics& g, int x, int y) const override { equip_.DrawIcon(g, x, y); }

  Worker GetWorker() const override {
    return {&App().charList_[row::characters::SMITH], 88, anim::body::SMASH,
            anim::body::STAND_RIGHT};
  }

  // The result window compares the present step with the one before, so it is created after the
  // strengthening.
  void Apply() override {
    Strengthen(equip_);
    Push(CreateStrengthenResult(equip_));
  }

  Equip& equip_;
};

}  // namespace

SubFormPtr CreateSurvivalLvUp(Survival& tool) {
  return SubForm::Make<LevelUpScene>(SubForm::TYPE_SURVIVAL_LV_UP, tool);
}

SubFormPtr CreateItemMaking(Consumables& item, int count) {
  return SubForm::Make<MakingScene>(SubForm::TYPE_ITEM_CREATE, item, count);
}

SubFormPtr CreateCompEquip(Equip& base) {
  return SubForm::Make<ComposingScene>(SubForm::TYPE_COMP_EQUIP, base);
}

SubFormPtr CreateSmithEquip(Equip& equip) {
  return SubForm::Make<SmithingScene>(SubForm::TYPE_SMITH_EQUIP, equip);
}

}  // namespace game
