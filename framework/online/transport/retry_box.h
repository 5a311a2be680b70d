#pragma once

#include <string_view>

namespace velmo::loom {

/// Tells the player that the network is missing, and asks whether to try again. Made anew for each
/// thing that is tried.
class RetryBox {
 public:
  RetryBox(std::u16string_view japanese, std::u16string_view english);

  /// Waits for the answer. A box that is a screen of the program can't be waited for, and means no.
  bool Ask();

 private:
  std::u16string_view text_;
  bool askedBefore_ = false;
};

}  // namespace velmo::loom
