// sudden_ends [TIMES]
// Kills a game that starts, plays and saves, at a random moment, over and over. Each time it has to
// start again, with the save that it had finished last or the one that it was writing.

#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <filesystem>
#include <random>
#include <thread>

#include "game/island/player.h"
#include "game/state/app_data.h"
#include "host/base/failures.h"
#include "tests/game/support/played_island.h"
#include "tests/support/new_folder.h"

namespace game {
namespace {

using namespace std::chrono_literals;

/// In memory that outlives each game. A save is known by the money in it.
struct Witness {
  std::atomic<int64_t> finished = 0, begun = 0;
  std::atomic<bool> plays = false;
};

void SaveOnceMore(Witness& witness) {
  Player& player = AppData::GetPlayer();
  player.AddMoney(Purse::MONEY_TYPE_OTHER, ++witness.begun - player.GetMoney());
  AppData::GetInstance().SaveGame();
  witness.finished = witness.begun.load();
}

/// Returns only when something is wrong.
void PlayUntilKilled(const std::string& folder, Witness& witness) {
  PlayedIsland game({.dataFolder = folder});
  if (witness.finished == 0) {
    game.StartNewGame();
    SaveOnceMore(witness);
  } else {
    game.ContinueGame();
  }
  const int64_t loaded = AppData::GetPlayer().GetMoney();
  if (loaded < witness.finished || loaded > witness.begun) {
    std::printf("Save %ld was finished, but %ld is loaded.\n", witness.finished.load(), loaded);
    return;
  }
  witness.plays = true;
  while (!host::Failures::Any()) {
    SaveOnceMore(witness);
    PlayedIsland::SetClock(10);  // no month may end: it would cost money
    game.Play(2);
  }
}

/// False when the game ended by itself.
bool StartAndKill(const std::string& folder, Witness& witness, std::mt19937& chance) {
  witness.plays = false;
  const pid_t game = fork();
  if (game == 0) {
    PlayUntilKilled(folder, witness);
    std::exit(1);
  }
  const bool whileItStarts = witness.finished > 0 && chance() % 5 == 0;
  while (!whileItStarts && !witness.plays) {
    if (waitpid(game, nullptr, WNOHANG) != 0) return false;
    std::this_thread::sleep_for(1ms);
  }
  std::this_thread::sleep_for(1us * (chance() % (whileItStarts ? 300'000 : 60'000)));
  kill(game, SIGKILL);
  int status = 0;
  waitpid(game, &status, 0);
  return WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
}

}  // namespace
}  // namespace game

int main(int argc, char** argv) {
  const int times = argc > 1 ? std::stoi(argv[1]) : 1000;
  const std::string folder = MakeNewFolder("sudden-ends");
  void* shared = mmap(nullptr, sizeof(game::Witness), PROT_READ | PROT_WRITE,
                      MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  game::Witness& witness = *new (shared) game::Witness;
  std::mt19937 chance;
  for (int time = 1; time <= times; ++time) {
    if (game::StartAndKill(folder, witness, chance)) continue;
    std::printf("Start %d went wrong; its data stays in %s.\n", time, folder.c_str());
    return 1;
  }
  std::printf("Killed %d times in %ld saves, and none was lost.\n", times, witness.begun.load());
  std::filesystem::remove_all(folder);
  return 0;
}
