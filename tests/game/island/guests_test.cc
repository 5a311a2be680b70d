#include "game/data/character.h"
#include "game/data/island.h"
#include "game/data/vehicle_model.h"
#include "game/island/building.h"
#include "game/island/human/decisions.h"
#include "game/numbers/events.h"
#include "game/world/vehicle/vehicle.h"
#include "tests/game/support/small_world.h"

namespace game {
namespace {

using enum HumanScript::Opcode;

class GuestsTest : public SmallWorldTest {
 protected:
  static constexpr Cell kShopPlot{8, 7};

  auto& Guests() { return app.humans_[Human::TYPE_GUEST]; }
  static int64_t Takings() {
    return player().purse_.moneyTable_[Player::MONEY_TYPE_GUEST].year.gained;
  }
  bool RunUntilAtPort(const Human& guest) {
    return RunUntil([&] {
      return guest.state_ == Human::GUEST_STATE_RETURN_ISLAND && guest.visit_.queueIndex == 0;
    });
  }
};

class GuestsByVehicleTest : public GuestsTest, public testing::WithParamInterface<int> {};

TEST_P(GuestsByVehicleTest, AGuestArrivesSeesTwoSightsStaysANightAndLeaves) {
  for (const Cell plot : {Cell{3, 7}, Cell{5, 7}, Cell{7, 7}}) Put(plot, small::kShop);
  Put({5, 8}, small::kInn);
  ServePort(VehicleModel::MOVE_TYPE_SEA);
  ServePort(GetParam());
  const auto comesThisWay = [&](const std::shared_ptr<Human>& guest) {
    return app.vehicleList_[guest->visit_.vehicleModelID].moveType_ == GetParam();
  };
  ASSERT_TRUE(RunUntil([&] { return std::ranges::any_of(Guests(), comesThisWay); }));
  const std::shared_ptr<Human> guest = *std::ranges::find_if(Guests(), comesThisWay);
  Guests() = {guest};
  // Nobody else gets off.
  app.charList_[small::kTourist].find_ = false;
  const int64_t before = Takings();

  ASSERT_TRUE(RunUntil([&] { return Guests().empty(); }));
  EXPECT_EQ(Takings() - before, 10 + 10 + 30);
  EXPECT_EQ(guest->GetCell(), guest->home_);
}

INSTANTIATE_TEST_SUITE_P(EveryWay, GuestsByVehicleTest,
                         testing::Range<int>(VehicleModel::MOVE_TYPE_SEA,
                                             VehicleModel::MOVE_TYPE_SKY + 1));

TEST_F(GuestsTest, GoodsDrawAGuestPastANearerSightAndArePaidFirst) {
  Put(kShopPlot + Cell{0, 1}, small::kShop);
  Building& shop = *Put(kShopPlot, small::kShop).building_;
  shop.shopHarvest_ = {small::kCrop, small::kCrop};
  AddGuest(1);
  ASSERT_TRUE(RunUntil([&] { return Takings() > 0; }));
  Tick(28);
  EXPECT_EQ(Takings(), 7);
  Tick();
  EXPECT_EQ(Takings(), 17);
  EXPECT_EQ(shop.shopHarvest_.size(), 1u);
}

TEST_F(GuestsTest, ALineHoldsFiveTheSixthGivesUpAndTheSeventhNeverSetsOut) {
  Put(kShopPlot, small::kShop);
  for (int count = 0; count < 7; ++count) AddGuest(1);
  const auto shows = [&](int balloon) {
    return std::ranges::count(Guests(), balloon,
                              [](const auto& guest) { return guest->fukidashi_.number; });
  };
  Tick();
  EXPECT_EQ(AppData::GetGoVisitNum(Human::TYPE_GUEST, kShopPlot), 6);
  ASSERT_TRUE(RunUntil([&] { return shows(AppData::BALLOON_MANINKA) == 1; }));
  Tick(1500);
  EXPECT_EQ(Takings(), 50);
  // At the port nobody is turned away.
  EXPECT_EQ(AppData::GetVisitLastLineQueueIndex(Human::TYPE_GUEST, kWharf), 6);
}

TEST_F(GuestsTest, AShopThatIsTornDownIsNotPaid) {
  for (const int opcode : {SCR_VISIT_QUEUE_WAIT, SCR_VISIT_ACTION}) {
    Guests().clear();
    Put(kShopPlot, small::kShop);
    AddGuest(1);
    const Human& guest = AddGuest(1);
    const Human& second = *Guests().front();
    ASSERT_TRUE(RunUntil([&] {
      return (opcode == SCR_VISIT_ACTION ? guest : second).script_.HeadOpcode() == opcode;
    }));
    Put(kShopPlot, small::kGrass);
    Tick(500);
    EXPECT_EQ(second.visit_.cell, kWharf);
    EXPECT_EQ(guest.visit_.cell, kWharf);
  }
  EXPECT_EQ(Takings(), 0);
}

TEST_F(GuestsTest, AGuestWhoseStrengthFailsOnTheWayGivesUp) {
  Put(kShopPlot, small::kShop);
  Put({5, 8}, small::kInn);
  Human& guest = AddGuest(1);
  guest.moveHP_ = 10;
  ASSERT_TRUE(RunUntil([&] { return guest.fukidashi_.number == AppData::BALLOON_MISEGA_TOOI; }));
  EXPECT_TRUE(app.CheckEvent(EV_FIRST_GUEST_FAR));
  ASSERT_TRUE(RunUntilAtPort(guest));
  EXPECT_EQ(Takings(), 0);
}

TEST_F(GuestsTest, AFarSightIsChosenOnlyWithinTheGuestsStrengthOrByLot) {
  MapChip* near = &Put({8, 8}, small::kShop);
  MapChip* far = &Put({8, 3}, small::kShop);
  Human& guest = AddGuest(1);
  EXPECT_EQ(decisions::GetVisitChip(guest, {far, near}, true), near);
  // Seven steps of 1 and one of 2, at 16 ticks each.
  guest.moveHP_ = 145;
  EXPECT_EQ(decisions::GetVisitChip(guest, {far}, true), far);
  guest.moveHP_ = 100;
  EXPECT_EQ(decisions::GetVisitChip(guest, {far}, true), nullptr);
  EXPECT_EQ(decisions::GetVisitChip(guest, {far}, false), far);
}

TEST_F(GuestsTest, AGuestWhosePortIsGoneTakesTheNearestOrVanishes) {
  player().EventFlagOn(Player::FLAG_ROAD_OK);
  const Human& guest = AddGuest(0);
  ASSERT_TRUE(RunUntilAtPort(guest));
  Put(kWharf, small::kPier);
  ASSERT_TRUE(RunUntil([&] { return guest.GetCell() == kBusStop; }));
  EXPECT_EQ(guest.visit_.vehicleModelID, small::kCar);

  Put(kBusStop, small::kGrass);
  EXPECT_TRUE(RunUntil([&] { return Guests().empty(); }, 200));
}

}  // namespace
}  // namespace game
