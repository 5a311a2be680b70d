#pragma once

#include <string>

namespace velmo::loom {

/// One application in the maker's list.
struct GameAppli {
  std::u16string Language;  // "ja" for the Japanese edition
  std::u16string AndPkg;
  std::u16string IOSPkg;
  std::u16string IOSId;  // may be empty
};

}  // namespace velmo::loom
