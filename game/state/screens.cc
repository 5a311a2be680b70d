#include "game/state/screens.h"

#include "javalib/exceptions.h"

namespace game {
namespace {

Screens* installed = nullptr;

}  // namespace

Screens& Screens::Get() {
  if (!installed) throw InvalidOperationException(u"The game's screens are not installed.");
  return *installed;
}

void Screens::Install(Screens* screens) {
  installed = screens;
}

}  // namespace game
