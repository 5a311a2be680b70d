/*
 * Shows an island of the world map and carries out the command chosen for it: investing, exploring
 * or looking at the map. Update first settles which command is possible and then handles the keys,
 * passing a press to Invest, Explore or LookAt. Those either tell the player what stands in the
 * way, or push the next screen and close this one. Draw asks for the current trip offer each time,
 * so labels and highlights follow the state of the player.
 */
#include "game/data/course.h"
#include "game/data/island.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/island/trips/travel.h"
#include "game/numbers/events.h"
#include "game/screens/exploration/islands/investing.h"
#include "game/screens/exploration/islands/island_facts.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/world/chart/world_chip.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

constexpr int kCommandY = 155;

/// One island of the world map, and what can be done about it.
class IslandInfo : public SubScreen {
 public:
  explicit IslandInfo(WorldChip& chip) : chip_(chip), island_(*chip.GetIsland()), facts_(chip) {}

  // Ties command_ to VALUE_1, the slot that the areas in DrawBothCommands combine with a command
  // number.
  void Init() override { Bind(GameView::VALUE_1, command_); }

  void Update() override {
    const bool invests = TakesInvestments(island_);
    // Settled before the press is handled: with one command possible, command_ is forced to it
    // whatever was chosen before. Side keys switch only when both are open, and 1 - command_
    // relies on the two values being 0 and 1.
    if (!invests || !IsTravelOpen(GetPlayer(), island_)) {
      command_ = invests ? kInvest : kExplore;
    } else if (SideStep() != 0) {
      command_ = 1 - command_;
    }
    if (Back()) return Close();
    if (!Selected()) return;
    // The home island has neither trip nor investment to start here, so the press is taken before
    // command_ is looked at.
    if (island_.homeIsland_) return LookAt(Player::MAP_HOME);
    command_ == kInvest ? Invest() : Explore();
  }

  void Draw(Graphics& g) override {
    DrawIslandWindow(g, island_);
    facts_.Draw(g);
    const TripOffer offer = GetOffer();
    if (TakesInvestments(island_)) {
      DrawBothCommands(g, offer);
    } else if (island_.colosseumFlag_ && offer == TripOffer::kExplore) {
      DrawEntranceFee(g);
    } else {
      DrawCommand(g, GetLabel(offer), 111, kCommandY, offer != TripOffer::kOnTheWay, Click());
    }
  }

 private:
  static constexpr int kInvest = 0, kExplore = 1;

  void LookAt(Player::MapSlot slot) {
    GameForm& game = GameForm::Current();
    GetPlayer().currentMapIndex_ = slot;
    game.Camera().mode_ = GameForm::MODE_MAIN;
    // At home the cursor is placed by SetPlayerCursor; on the explored island the camera goes to
    // where the player's human stands.
    if (slot == Player::MAP_HOME) {
      game.SetPlayerCursor(/*sailing=*/false);
    } else {
      game.Camera().SetCursor(GetPlayer().human_->GetPosition());
    }
    game.ChangeState(GameForm::STATE_MAIN);
    Close();
  }

  void Invest() {
    // The player has a single helicopter, so a flight to or from any island blocks a new
    // investment until it is back.
    const Helicopter& heli = GetPlayer().heli_;
    if (heli.heliState_ == Player::HELI_STATE_GO_ISLAND) {
      return Tell(Phrase(u"<0>へ向かっています", App().islandList_[heli.heliGoIsland_].GetName()));
    }
    if (heli.heliState_ == Player::HELI_STATE_RETURN_HOME) {
      return Tell(Phrase(u"<0>へ戻っています", GetPlayer().GetHomeIsland().GetName()));
    }
    RunEvent(EV_FIRST_SELECT_INVEST);
    Await(CreateInvestmentList(island_), [this](int kind) {
      // Backing out of the list leaves this window open and nothing paid.
      if (kind == SubForm::kBackedOut) return;
      // Paid before the take-off scene is pushed, since that scene takes the money as already
      // spent.
      PayInvestment(GetPlayer(), island_, kind);
      Push(CreateSendOff(chip_, kind));
      Close();
    });
  }

  void Explore() {
    const Player& player = GetPlayer();
    // CheckTravel decides alone whether a trip may start; each case here just answers the player,
    // and kMayGo is the one that leads on to Depart.
    switch (CheckTravel(player, island_)) {
      case TravelCheck::kExploringAtHome:
        return Tell(Phrase(u"<0>の\n<1>を探検中です", player.GetHomeIsland().GetName(),
                           player.search_.searchCourse_->GetCourse().name_));
      case TravelCheck::kAlreadyThere:
        return LookAt(Player::MAP_SEARCH);
      // No message is needed: the command is already labelled as being under way and drawn without
      // its highlight.
      case TravelCheck::kOnTheWayThere:
        return;
      case TravelCheck::kOnAnotherIsland:
        RunEvent(EV_OTHER_ISLAND_TO_OTHER_ISLAND);
        return;
      case TravelCheck::kOnTheWayElsewhere:
        return Tell(Phrase(u"<0>に向かっています",
                           App().islandList_[player.search_.searchIslandIndex_].GetName()));
      case TravelCheck::kNobodyFit:
        RunEvent(EV_AREA_SELECT_MAIN_ALL_DEAD);
        return;
      case TravelCheck::kTooFewMedals:
        return Push(CreatePointCheckDialog(Player::GOLD));
      case TravelCheck::kMayGo:
        // The trip begins once the question is confirmed; until then neither the player nor the
        // island is changed here.
        return Confirm(GetTravelQuestion(), [this] { Depart(); });
    }
  }

  SharedText GetTravelQuestion() const {
    if (!island_.colosseumFlag_) return Phrase(u"<0>に\n出発しますか", island_.GetName());
    return Phrase(u"<0>を<1>個消費して\n<2>に出発しますか", Player::GetPointName(Player::GOLD),
                  COLOSSEUM_COST, island_.GetName());
  }

  void Depart() {
    Travel(GetPlayer(), island_);
    Push(CreateDepartureEvent(island_.GetName()));
    Close();
  }

  TripOffer GetOffer() const {
    // Home is answered here, so GetTripOffer is never asked about it.
    return island_.homeIsland_ ? TripOffer::kLook : GetTripOffer(GetPlayer(), island_);
  }

  static std::u16string_view GetLabel(TripOffer offer) {
    if (offer == TripOffer::kLook) return u"様子を見る";
    return offer == TripOffer::kOnTheWay ? u"移動中" : u"探検する";
  }

  void DrawBothCommands(Graphics& g, TripOffer offer) {
    DrawCommand(g, u"投資する", 46, kCommandY, command_ == kInvest,
                Drug(GameView::VALUE_1 | kInvest), paint::kLeft);
    // A closed trip is plain grey text without a touch area, which matches Update holding command_
    // at kInvest.
    if (!IsTravelOpen(GetPlayer(), island_)) {
      return paint::Text(g, GetLabel(offer), 132, kCommandY, paint::kGray);
    }
    DrawCommand(g, GetLabel(offer), 132, kCommandY,
                command_ == kExplore && offer != TripOffer::kOnTheWay,
                Drug(GameView::VALUE_1 | kExplore), paint::kLeft);
  }

  static void DrawEntranceFee(Graphics& g) {
    const std::u16string_view label = GetLabel(TripOffer::kExplore);
    // Centres label, medal and price together on 111. A label 40 wide starts at 76, the medal
    // follows at 117 and the price at 134, inside an area from 72 to 150.
    const int width = g.StringWidth(label), left = 111 - (width + 30) / 2, fee = left + width + 1;
    FillCommandArea(g, true, {left - 4, kCommandY - 1, width + 38, 14}, Click());
    paint::Text(g, label, left, kCommandY, paint::kBlack);
    paint::Common(g, anim::com::POINT_ICON, fee, kCommandY - 2, Player::GOLD);
    // The style of the digits depends on whether the player can pay the fee.
    paint::Number(g, paint::CostDigits(CanPayColosseum(GetPlayer())), COLOSSEUM_COST, fee + 17,
                  kCommandY + 1);
  }

  WorldChip& chip_;
  const Island& island_;
  // Built once with the window, so its list of guests stays the same while the window is open.
  const IslandFacts facts_;
  int command_ = kInvest;
};

}  // namespace

SubFormPtr CreateIslandInfo(WorldChip& island) {
  return SubForm::Make<IslandInfo>(SubForm::TYPE_ISLAND_INFO, island);
}

}  // namespace game
