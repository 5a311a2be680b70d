// monkey SEED UPDATES [DATA FOLDER]
// Plays at random on a copy of the saved game in the folder, or on a new game.

#include "tests/game/support/monkey.h"

#include <cstdio>
#include <filesystem>

#include "tests/support/new_folder.h"

namespace fs = std::filesystem;

int main(int argc, char** argv) {
  if (argc < 3) return std::puts("usage: monkey SEED UPDATES [DATA FOLDER]"), 2;
  const fs::path folder = MakeNewFolder("monkey");
  if (argc > 3) fs::copy(argv[3], folder, fs::copy_options::recursive);
  game::Monkey monkey(folder, std::stoi(argv[1]));
  try {
    monkey.Play(std::stoll(argv[2]));
  } catch (const std::exception& finding) {
    std::printf("%s. The same arguments repeat it; the saves stay in %s.\n", finding.what(),
                folder.c_str());
    return 1;
  }
  for (const auto& [screen, acts] : monkey.Met()) std::printf("%8d  %s\n", acts, screen.c_str());
  fs::remove_all(folder);
  return 0;
}
