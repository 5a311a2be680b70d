#include "game/island/building.h"

#include "game/data/chip_model.h"
#include "game/data/harvest.h"
#include "tests/game/support/small_world.h"
#include "tests/game/support/stored_bytes.h"

namespace game {
namespace {

using BuildingTest = SmallWorldTest;
constexpr Cell kPlot{6, 6};

TEST_F(BuildingTest, RanksFollowTheThresholdsOfTheirParameter) {
  Building& shop = *Put(kPlot, small::kShop).building_;
  constexpr int kCulture = ChipModel::PARAM_CIVILIZATION, kComfort = ChipModel::PARAM_AT_HOME;
  const struct {
    int param, value, rank, ratio;
  } cases[] = {{kCulture, 0, 0, 0},      {kCulture, 15, 20, 60},  {kCulture, 20, 20, 80},
               {kCulture, 300, 50, 100}, {kCulture, -20, -20, 0}, {kComfort, 9, 0, 100}};
  for (const auto& [param, value, rank, ratio] : cases) {
    (*shop.param_)[param] = static_cast<int16_t>(value);
    EXPECT_EQ(shop.GetParamRank(param), rank) << value;
    EXPECT_EQ(shop.GetParamRatio(param), ratio) << value;
  }
}

TEST_F(BuildingTest, OnlyGoodValuesRaiseThePrice) {
  Building& shop = *Put(kPlot, small::kShop).building_;
  shop.param_ = {30, 0, 0, -25};
  EXPECT_EQ(shop.GetGuestPrice(), 11);
}

TEST_F(BuildingTest, SitesAndCropsChangeTheirPictureWithTheWork) {
  const struct {
    int percent, site, crop;
  } cases[] = {{39, 0, 0}, {40, 1, 1}, {74, 1, 2}, {75, 2, 2}, {80, 2, 3}, {130, 2, 3}};
  for (const auto& [percent, site, crop] : cases) {
    Building& field = *Put(kPlot, small::kField).building_;
    field.buildTime_ = percent;
    field.AddWorkProgress(percent);
    EXPECT_EQ(field.GetBuildFrame(), site) << percent;
    EXPECT_EQ(field.frame_, crop) << percent;
  }
}

TEST_F(BuildingTest, BridgesRoadsAndWhatStandsOnTheShoreAreRaised) {
  constexpr Cell kShore{12, 9};
  const auto heightOf = [&](Cell cell, int model) {
    return Building(Home().mapchips_.At(cell), app.chipModel_[model], false).height_;
  };
  EXPECT_EQ(heightOf(kShore, small::kBridge), 2);
  EXPECT_EQ(heightOf(kShore, small::kShop), 1);
  EXPECT_EQ(heightOf(kShore, small::kBeach), 0);
  EXPECT_EQ(heightOf(kPlot, small::kRoad), 1);
  EXPECT_EQ(heightOf(kPlot, small::kShop), 0);
}

// clang-format off
const Bytes kRecord = {
    0, 0, 0, small::kField,  0,  0, 0, 0, 9,  1,  255, 255, 255, 255,  // a site without people
    0, 0, 0, 80,  0,  2,                                               // its harvest
    0,  0, 1,  255, 254,  0, 0,  0, 4,                                 // from the neighbours
    0, 1, 5, 2,  0, 0, 0, 3,                                           // rebuilding, height, frame
    0,  0, 0, 0, 2,  0, small::kPark,  0, small::kShop,                // history
    1,  0, small::kCrop};                                              // goods
// clang-format on

Building Read(const Bytes& record) {
  Building building;
  LoadInto(building, record);
  return building;
}

TEST_F(BuildingTest, ItsRecordKeepsItsLayout) {
  app.harvestList_[small::kCrop].script_.resize(3);
  Building building = Read(kRecord);
  EXPECT_TRUE(building.IsBuild() && building.IsEmptyHouse() && building.rebuild_);
  EXPECT_FALSE(building.buildWorker_ || building.rebuildOk_);
  EXPECT_EQ(building.GetParam(ChipModel::PARAM_AT_HOME), -2);
  EXPECT_EQ(building.GetDestructModel().id_, small::kPark);
  EXPECT_TRUE(IsSavedAs(kRecord, Saved(building)));
}

TEST_F(BuildingTest, ARecordThatNamesWhatDoesNotExistIsRefused) {
  // The model, the harvest on show, the height, a model of the history, the goods.
  for (const size_t place : {3, 18, 32, 43, 48}) {
    Bytes damaged = kRecord;
    damaged.at(place) = 200;
    EXPECT_THROW(Read(damaged), InvalidDataException) << place;
  }
}

}  // namespace
}  // namespace game
