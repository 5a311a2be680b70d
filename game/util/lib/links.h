#pragma once

#include <string>
#include <string_view>

#include "game/util/framework.h"
#include "javalib/bytes.h"

namespace game {

/// The part of `Lib` that leads to the game's server and to its pages. An address whose base is not
/// set is empty.
class LibLinks {
 public:
  /// A host without a scheme gets "http://"; an empty one is none.
  static void SetHost(std::u16string_view host);
  static const std::u16string& GetHost();
  /// The answer of a script of the server. Raises without a host. Never on the UI thread.
  static Bytes ConnectPHP(std::u16string_view script);

  /// The terms of use.
  static std::u16string GetNotesUrl();
  static std::u16string GetFaqUrl();
  /// When the browser doesn't open, a message above `form` says so.
  static void OpenNotesPage(FormBase* form);

  static std::u16string GetApplicationName();
  static void ShowDialog(std::u16string_view error);
};

}  // namespace game
