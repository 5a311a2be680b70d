#pragma once

#include <string_view>

namespace velmo::loom {

/// The maker's membership application.
class VelmoClub {
 public:
  static constexpr std::u16string_view SITE_URL = u"https://club.invalid/";
};

}  // namespace velmo::loom
