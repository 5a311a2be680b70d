/*
 * Checks the random helpers by gathering every value a call can give, and by seeding the generator
 * and comparing the next draw with a separate JRandom.
 */
#include "javalib/jrandom.h"
#include "tests/game/support/outcomes.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using namespace testing;
using ChanceTest = StateTest;

TEST_F(ChanceTest, BothBoundsComeInEitherOrderAndAlsoBelowZero) {
  EXPECT_THAT(Outcomes([] { return AppData::GetRand(5, 2); }), ElementsAre(2, 3, 4, 5));
  EXPECT_THAT(Outcomes([] { return AppData::GetRand(-2, 1); }), ElementsAre(-2, -1, 0, 1));
  EXPECT_THAT(Outcomes([] { return AppData::GetRand(-3, -4); }), ElementsAre(-4, -3));
  EXPECT_THAT(Outcomes([] { return AppData::GetRandInt(-3); }), ElementsAre(0, 1, 2));
}

TEST_F(ChanceTest, WhatLeavesNoChoiceRollsNothing) {
  AppData::Randomize(7);
  EXPECT_EQ(AppData::GetRand(4, 4), 4);
  EXPECT_EQ(AppData::GetRand(0), 0);
  EXPECT_EQ(AppData::Random(0), 0);
  // The calls above must not have drawn anything: had one of them used up a number, this would
  // meet the second value of seed 7 and not the first.
  EXPECT_EQ(AppData::GetRand(1000000), JRandom(7).NextInt() % 1000000);
  EXPECT_EQ(app.sysSave_.strs[AppData::SYSSAVES_ERROR], u"random(0)");
}

TEST_F(ChanceTest, AWeightOfZeroIsNeverChosen) {
  EXPECT_THAT(Outcomes([] {
                return AppData::RandomChoice(std::array{0, 1, 0, 2});
              }),
              ElementsAre(1, 3));
  // With no weight to pick from, the answer is -1 and not an index.
  EXPECT_EQ(AppData::RandomChoice(std::array{0, 0}), -1);
}

}  // namespace
}  // namespace game
