#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "game/util/framework.h"

namespace game {

struct NewsEntry {
  std::u16string imageName;
  std::u16string intro;     // on the panel that slides over the banner
  std::u16string bnrIntro;  // on the banner
  std::u16string url;
  std::shared_ptr<Image> image;
};

/// The server's list, without the images. Raises for more than 20 entries, for one that lacks a
/// field, and for an image whose name is more than that of a file.
std::vector<NewsEntry> ParseNewsList(std::span<const uint8_t> data);

}  // namespace game
