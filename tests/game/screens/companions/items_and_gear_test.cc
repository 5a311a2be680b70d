/*
 * Uses items on companions and changes their gear, checking that stock is spent exactly when
 * something takes effect. ItemTest lends the window one item that is set up anew for each case;
 * GearTest empties the stock of gear and leaves two weapons of one slot each. The tests then
 * compare the stock with the companion's own state after the keys are played.
 */
#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/island/player/item_use.h"
#include "game/screens/sub/widgets.h"
#include "tests/game/screens/companions/companion_test.h"
#include "tests/game/support/snapshot.h"

namespace game {
namespace {

class ItemTest : public CompanionTest {
 protected:
  // Every call refills the same item_, so an earlier result changes along with it. Both effect
  // numbers are equal, which makes the outcome exact: strength 7 takes 1 HP to 8.
  Consumables& Item(int type, int strength, int stock = 1) {
    item_.type_ = type;
    item_.effectNum_ = {strength, strength};
    item_.num_ = stock;
    return item_;
  }

  Consumables item_;
};

TEST_F(ItemTest, EachUseCostsOneAndTheListClosesWithTheLast) {
  First().battleHP_ = 1;
  Open(CreateEnemyListToUse(Item(Consumables::TYPE_HP_HEAL, 7, 2)));
  Play("ssb....s");
  EXPECT_EQ(First().battleHP_, 8);
  EXPECT_EQ(item_.GetNum(), 1);
  Play("s....s");
  // Two uses take the HP from 1 to 8 to 15 and the stock from 2 to 0, and the empty stock closes
  // the list.
  EXPECT_EQ(First().battleHP_, 15);
  EXPECT_EQ(item_.GetNum(), 0);
  EXPECT_EQ(TopType(), kGameScreen);
}

TEST_F(ItemTest, AnItemWithoutEffectIsRefusedAndKept) {
  // Brings the slots, the wisdom and the level to where an item can add nothing more.
  First().equipMax_ = Enemy::EQUIP_MAX;
  First().AddParam(Enemy::PARAM_WISE, 99);
  First().Lv_ = Player::ENEMY_LV_FIRST_LIMIT;
  for (int type = 0; type <= Consumables::TYPE_SLOT_UP; ++type) {
    // These are skipped, as nothing above has brought their parameters to a limit.
    if (type >= Consumables::TYPE_PARAM_UP_HP && type <= Consumables::TYPE_PARAM_UP_SPD) continue;
    SCOPED_TRACE(type);
    Open(CreateEnemyListToUse(Item(type, 5)));
    Play("s.");
    EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG);
    Play("sb");
    EXPECT_EQ(item_.GetNum(), 1);
  }
  // Healing has no effect on a companion with no HP left.
  First().battleHP_ = 0;
  EXPECT_FALSE(ItemUse::HasEffect(Item(Consumables::TYPE_HP_HEAL, 5), First()));
}

class GearTest : public CompanionTest {
 protected:
  GearTest() {
    // Clears the stock, so the lists offer just the two weapons added below.
    for (Equip& kind : app().equipList_) kind.num_ = 0;
    for (Equip* weapon : {&stick_, &ladle_}) {
      weapon->type_ = Equip::TYPE_WEPON;
      weapon->slot_ = 1;
      weapon->Add(1);
    }
    // Leaves a slot free beside one weapon, so a second weapon is refused for its type and not for
    // lack of room.
    First().equipMax_ = 2;
  }

  Equip& stick_ = app().equipList_[0];
  Equip& ladle_ = app().equipList_[1];
};

TEST_F(GearTest, APieceLeavesTheStockOnceItsResultIsConfirmed) {
  Open(CreateEnemyListToEquip(stick_));
  Play("ss");
  EXPECT_EQ(stick_.GetNum(), 1) << "an early press only hurries the window";
  Play("s");
  EXPECT_EQ(stick_.GetNum(), 0);
  EXPECT_EQ(First().GetEquip(), std::vector{stick_.id_});
  EXPECT_EQ(TopType(), kGameScreen);
}

TEST_F(GearTest, AWeaponCanReplaceAWeaponButNotJoinIt) {
  First().Equip(&stick_);
  Open(CreateEnemyState({0}, 0, false, ENEMY_STATE_PAGE_EQUIP));
  Play("s.s.");
  EXPECT_EQ(Runs(EV_WEPON_OVER), 1);
  EXPECT_EQ(ladle_.GetNum(), 1);
  // This time the row of the worn stick is chosen, so the ladle takes its place and the stick goes
  // back into stock.
  Play("sb.us.s.s.");
  EXPECT_EQ(First().GetEquip(), std::vector{ladle_.id_});
  EXPECT_EQ(stick_.GetNum(), 1);
  EXPECT_EQ(ladle_.GetNum(), 0);

  Play("a");
  EXPECT_EQ(ladle_.GetNum(), 0) << "the cursor is back on the row for adding";
  Play("ua");
  EXPECT_EQ(ladle_.GetNum(), 1);
}

TEST_F(GearTest, APieceThatHasOutgrownItsSlotsStaysInsideThemUntilItIsTakenOff) {
  Equip& hat = app().equipList_[2];
  hat.type_ = Equip::TYPE_ACCESSORIES;
  hat.slot_ = 1;
  First().equip_ = {stick_.id_, hat.id_};
  Open(CreateEnemyState({0}, 0, false, ENEMY_STATE_PAGE_EQUIP));
  // The window is centred in the view, and the pixel is counted from its upper left corner.
  const Pixel window{(ViewWidth() - kWindowWidth) / 2,
                     (ViewHeight() - kWindowHeight) / 2 + WindowOffsetY()};
  const Pixel besideLastSlot = window + Pixel{160, 31};
  const host::Rgba paper = Snapshot().At(besideLastSlot);
  // Stick and hat filled both slots; now they need 2 + 1 = 3 of 2. The form is already open, so a
  // drawing that runs past the last slot would change the colour of this pixel.
  stick_.slot_ = 2;
  EXPECT_EQ(Snapshot().At(besideLastSlot), paper);

  Play("a");
  EXPECT_EQ(First().GetEquip(), std::vector{stick_.id_});
  Play("a");
  EXPECT_EQ(First().GetEquip(), std::vector<int>()) << "the cursor has moved to what is left";
  // Alone, the grown stick needs two slots, which is just what there is.
  Play("s.s.s.");
  EXPECT_EQ(First().GetEquip(), std::vector{stick_.id_});
}

TEST_F(GearTest, NothingChangesInABattle) {
  First().Equip(&stick_);
  Open(CreateEnemyState({0}, 0, true, ENEMY_STATE_PAGE_EQUIP));
  Play("as.");
  EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG);
  EXPECT_EQ(First().GetEquip(), std::vector{stick_.id_});
}

}  // namespace
}  // namespace game
