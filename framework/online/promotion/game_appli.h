#pragma once

#include <string>

namespace velmo::loom {

/// One application in the maker's list.
struct GameAppli {
  static constexpr int kNotReleased = -1;

  int Pid = 0;
  std::u16string Language;  // of the edition, "ja" or "en"; empty for all
  std::u16string Name;
  std::u16string AndPkg;
  int AndPrice = 0;
  int AndDate = kNotReleased;
  std::u16string IOSPkg;
  std::u16string IOSId;
  int IOSPrice = 0;
  int IOSDate = kNotReleased;

  bool IsReleaseAndroid() const { return AndDate != kNotReleased; }
  bool IsReleaseIOS() const { return IOSDate != kNotReleased; }
};

}  // namespace velmo::loom
