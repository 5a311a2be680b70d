#include "framework/io/files/player_prefs.h"
#include "game/online/offer_wall/offer_wall_sdk.h"
#include "game/online/screens/openers.h"
#include "game/online/velmo_service.h"
#include "game/screens/base/form_manager.h"
#include "game/state/services.h"
#include "tests/game/support/bad_disks.h"
#include "tests/game/support/played_island.h"
#include "tests/support/failures.h"

namespace game {
namespace {

/// Answers nothing by itself: the test sends the events.
struct Advertiser : OfferWallSdk {
  // Claims to have content but shows none; it merely counts the requests in its owner, which
  // therefore has to outlive it.
  struct Wall : Placement {
    explicit Wall(Advertiser& owner) : owner(owner) {}
    std::u16string GetName() const override { return u"GetFreeCoin"; }
    bool IsContentAvailable() const override { return true; }
    void RequestContent() override { ++owner.requests; }
    void ShowContent() override {}

    Advertiser& owner;
  };

  // Declared before the game in each test, so the game finds it at its start and is gone before it
  // is.
  Advertiser() { Install(this); }
  ~Advertiser() override { Install(nullptr); }

  void SetEvents(Events* listener) override { events = listener; }
  void Connect(std::u16string_view) override {}
  bool IsConnected() const override { return connected; }
  std::unique_ptr<Placement> CreatePlacement(std::u16string_view) override {
    return std::make_unique<Wall>(*this);
  }
  // Answers within the call itself with whatever `account` holds, so a listener must have been set
  // by then.
  void GetCurrencyBalance() override { events->HandleGetCurrencyBalanceResponse(u"", account); }
  void SpendCurrency(int amount) override { account -= amount; }
  void ShowDefaultEarnedCurrencyAlert() override {}
  std::u16string GetPushKey() const override { return u" key "; }

  void Accept() {
    // Set before the event, so that a handler that asks IsConnected already gets true.
    connected = true;
    events->HandleOnConnectSuccess();
  }

  Events* events = nullptr;
  bool connected = false;
  int requests = 0, account = 0;
};

bool ShowsOfferboard() {
  return PlayedGame::Top()->ToString() == u"OfferboardForm";
}

TEST(OfferWallTest, WhatWasEarnedOutlivesTheRunAndIsPaidOnce) {
  std::string folder;
  {
    Advertiser advertiser;
    SubScreenGame game;
    folder = game.DataFolder();
    EXPECT_TRUE(VelmoService::GetInstance().notify_.IsPushEnable());
    advertiser.Accept();
    game.Open(CreateGetCoinChoice());
    game.Play(".r");
    game.Look("medal_sources_with_offers");
    game.Play("s.s");  // past the save
    Services::Get().ShowOfferwall();
    game.Play(".");
    game.Look("offer_wall_waiting");
    EXPECT_EQ(advertiser.requests, 1);

    advertiser.account = 30;
    Advertiser::Wall wall(advertiser);
    // Closing the wall makes the game fetch the balance: the 30 are spent at the advertiser, but
    // gold is not paid before the next run.
    advertiser.events->HandlePlacementContentDismiss(wall);
    game.Play(".");
    EXPECT_EQ(advertiser.account, 0);
    EXPECT_TRUE(ShowsOfferboard());
  }
  Advertiser advertiser;
  SubScreenGame game({.dataFolder = folder});
  game.Stock(Player::GOLD) = 0;
  EXPECT_FALSE(ShowsOfferboard());
  advertiser.Accept();
  game.Play(".s.");  // only skips the show
  game.Look("offer_wall_award");
  EXPECT_EQ(game.Stock(Player::GOLD), 0);

  // Another 4 arrive while the award for the 30 is on the screen. The key press pays just the 30
  // that were shown, and the 4 stay stored for another time.
  advertiser.account = 4;
  advertiser.GetCurrencyBalance();
  game.Play("s");
  EXPECT_EQ(game.TopType(), SubForm::TYPE_SAVE);
  EXPECT_EQ(game.Stock(Player::GOLD), 30);
  EXPECT_EQ(PlayerPrefs::GetInt(u"_Offerboard"), 4);
}

TEST(OfferWallTest, TheAdvertiserIsStillHeardAfterTheServiceHasStartedAfresh) {
  Advertiser advertiser;
  SubScreenGame game;
  advertiser.Accept();
  VelmoService::GetInstance().Reboot();
  Services::Get().Init({});
  // Starting afresh must have set the listener again, or the balance of 3 would reach nobody.
  ASSERT_TRUE(advertiser.events && VelmoService::GetOfferboard());
  advertiser.account = 3;
  VelmoService::GetOfferboard()->CallBalance();
  EXPECT_EQ(PlayerPrefs::GetInt(u"_Offerboard"), 3);
}

TEST(OfferWallTest, OnAFullDiskABalanceStillCountsOnce) {
  Advertiser advertiser;
  SubScreenGame game;
  advertiser.Accept();
  advertiser.account = 3;
  {
    const FullDisk disk(0);
    advertiser.GetCurrencyBalance();
    // The same balance is asked for twice while nothing can be written; counting both answers
    // would make it 6.
    advertiser.GetCurrencyBalance();
  }
  EXPECT_EQ(PlayerPrefs::GetInt(u"_Offerboard"), 3);
  ExpectFailure("storing the balance");
}

TEST(OfferWallTest, AnAdvertiserThatWasNotReachedIsToldOf) {
  Advertiser advertiser;
  SubScreenGame game;
  // The advertiser has not accepted, so the player ends at a dialog, and closing it leaves a
  // single form.
  Services::Get().ShowOfferwall();
  game.Play(".s.");
  EXPECT_EQ(game.TopType(), SubForm::TYPE_DIALOG);
  game.Play("s");
  EXPECT_EQ(FormManager::GetInstance().GetFormsNum(), 1);
}

}  // namespace
}  // namespace game
