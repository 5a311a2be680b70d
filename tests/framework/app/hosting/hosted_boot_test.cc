/*
 * Checks that a hosted game takes the place of the program that boots it, and that the program
 * comes back afterwards. Each game notes its creation, with the root folder of that moment, and
 * its end in one shared list, so the list shows that one game is gone before the next is created.
 */
#include "framework/app/hosting/application_manager.h"
#include "framework/forms/manager/form_manager_base.h"
#include "host/program/program.h"
#include "tests/framework/app/application_fixture.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

// Outside the games, because it must outlast them: the program creates and destroys them out of
// the test's reach.
std::vector<std::string> steps;

/// Notes its life under a name, and boots another game in its second update.
class Game : public IApplication {
 public:
  Game(std::string name, std::string next) : name_(std::move(name)), next_(std::move(next)) {}
  ~Game() override { steps.push_back(name_ + " goes"); }
  FormManagerBase* GetFormManager() override { return nullptr; }

 private:
  void OnCreate() override {
    steps.push_back(name_ + " in \"" + host::ToUtf8(Config::ROOT_FOLDER) + "\"");
  }
  void OnUpdate() override {
    // The count belongs to the object, so a root that comes back starts from 0 again.
    if (++updates_ == 2) ApplicationManager::Boot(next_, BootFlags::Default);
  }
  void OnDraw() override {}

  const std::string name_, next_;
  int updates_ = 0;
};
struct Root : Game {
  Root() : Game("root", "Chess") {}
};
struct Chess : Game {
  Chess() : Game("chess", "") {}
};

class HostedBootTest : public ApplicationTest {};

TEST_F(HostedBootTest, AGameRunsInTheProgramsPlaceAndGivesItBack) {
  app_ = nullptr;
  CodeModule root("game"), chess("Chess");
  root.Add(TypeInfo::Of<Root>("main.Main").Derives<Root, IApplication>());
  chess.Add(TypeInfo::Of<Chess>("chess.main.Main").Derives<Chess, IApplication>());
  CodeModule::Register(std::move(root));
  CodeModule::Register(std::move(chess));
  host::Program::Run({.headless = true, .frames = 6}, [] { return std::make_unique<Root>(); });
  EXPECT_THAT(steps, ElementsAre("root in \"\"", "root goes", "chess in \"Chess/\"", "chess goes",
                                 "root in \"\"", "root goes"));
  EXPECT_TRUE(ApplicationManager::IsRootApplication());
  ExpectFailure("pictures are missing");  // the guest brought no package
}

}  // namespace
}  // namespace velmo::loom
