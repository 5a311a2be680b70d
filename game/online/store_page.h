#pragma once

#include <string>

#include "framework/input/canvas/canvas.h"
#include "game/util/framework.h"

namespace game {

/// `source` tells the store's statistics where the visitor comes from.
inline void OpenStorePage(const std::u16string& package, const std::u16string& source) {
  Canvas::OpenBrowser(u"market://details?id=" + package +
                      u"&referrer=utm_source%3Dappli%26utm_medium%3Dhouse_ad%26utm_content%3D" +
                      source + u"%26utm_campaign%3Dbanner");
}

}  // namespace game
