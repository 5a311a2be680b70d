#include "game/state/services.h"

namespace game {
namespace {

Services* installed = nullptr;

}  // namespace

Services& Services::Get() {
  static Services none;
  return installed ? *installed : none;
}

void Services::Install(Services* services) {
  installed = services;
}

}  // namespace game
