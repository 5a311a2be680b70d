#include "game/state/screens.h"

#include "javalib/exceptions.h"

namespace game {
namespace {

Screens* installedScreens = nullptr;

}  // namespace

Screens& Screens::Get() {
  if (!installedScreens) throw InvalidOperationException(u"The game's screens are not installed.");
  return *installedScreens;
}

void Screens::Install(Screens* screens) {
  installedScreens = screens;
}

}  // namespace game
