#pragma once

#include "game/state/screens.h"

namespace game {

/// The real screens, as the rules ask for them. `Main` owns it and installs it.
class GameScreens final : public Screens {
 public:
  Form MakeBootForm() override;
  Form MakeTitleForm() override;
  Form MakeGameForm() override;
  Form MakeBattleForm() override;
  std::shared_ptr<Battle> MakeBackgroundBattle() override;
  void StartBattle(const Course& course, const Group& group, int timeZone) override;
  void DrawSky(Graphics& g) override;
  Form MakeMoveCamera(int x, int y) override;
  Form MakeReturnHome(bool ask) override;
  Form MakeSearchEnd(SearchCourse& run) override;
  Form MakeBreakArea(Area& area) override;
  Form MakeQuestion(std::u16string_view text) override;
  bool WasAnsweredYes(const FormBase& question) override;
  Form MakeVehicleSelect(std::u16string_view text, std::vector<const Survival*> tools) override;
  int GetChoice(const FormBase& subForm) override;
  Form MakeArriveSearchIsland() override;
  Form MakeArriveIsland(Island& island, bool bySea) override;
  Form MakeInvestIsland() override;
  Form MakeItemShop() override;
  int GetMapViewTop() override;
  void RedrawMap() override;
  void ResizeMap() override;
  int GetMapScale() override;
  void FlashBattle() override;
  bool IsMenu(const FormBase& subForm) override;
  bool IsMainMenu(const FormBase& subForm) override;
  bool IsMenuWithClock(const FormBase& subForm) override;
  Form MakeDialog(std::u16string_view text) override;
  Form MakeTalk(int talk, int charType, int charIndex, std::u16string_view rep) override;
  Form MakeNews(int news, std::u16string_view rep) override;
  Form MakeEvent(int message, std::u16string_view rep) override;
  Form MakeRouteEvent(int message, Route route, std::u16string_view rep) override;
  Form MakeOpenRoute(Route route, int client, int island) override;
  Form MakeVehicleLevelUp(int message, int model, std::u16string_view rep) override;
  Form MakeFindArea(Area& area) override;
  Form MakeFindIsland(WorldChip& island) override;
  Form MakeFindGuest(int message, int character) override;
  Form MakeFindChip(int message, int model) override;
  Form MakeRescue(int message, int character) override;
  Form MakeGift(int message, int opcode, int index, int count) override;
  Form MakeMoneyGift(int message, int money) override;
  Form MakeEndScore() override;
  Form MakeResearchEnd(Research& research) override;
};

}  // namespace game
