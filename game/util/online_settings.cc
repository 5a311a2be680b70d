/*
 * Keeps one settings object, made on the first call, and joins bases with paths.
 */
#include "game/util/online_settings.h"

namespace game {

OnlineSettings& OnlineSettings::Get() {
  static OnlineSettings settings;
  return settings;
}

std::u16string OnlineSettings::Address(const std::u16string& base, const std::u16string& path) {
  return base.empty() ? base : base + path;
}

}  // namespace game
