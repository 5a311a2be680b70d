#include "game/state/services.h"

namespace game {
namespace {

Services* installedServices = nullptr;

}  // namespace

Services& Services::Get() {
  static Services none;
  return installedServices ? *installedServices : none;
}

void Services::Install(Services* services) {
  installedServices = services;
}

}  // namespace game
