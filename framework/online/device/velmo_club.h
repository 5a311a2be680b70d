#pragma once

#include <string>
#include <string_view>

namespace velmo::loom {

/// The maker's membership application.
class VelmoClub {
 public:
  static constexpr std::u16string_view APP_NAME = u"ベルモクラブ";
  static constexpr std::u16string_view PACKAGE_NAME = u"net.velmosoft.android.velmoclub";
  static constexpr std::u16string_view CLASS_NAME = u"net.velmosoft.android.velmoclub.Main";
  static constexpr std::u16string_view VORI_CLASS_NAME =
      u"net.velmosoft.android.velmoclub.VoriMain";

  /// Its guide page in the player's language; empty when there is none.
  static std::u16string SITE_URL();
  static bool FinishActivity();
};

}  // namespace velmo::loom
