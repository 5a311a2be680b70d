#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "framework/forms/library_form_base.h"

namespace velmo::loom {

/// The program's own list of languages, for builds whose device has no chooser.
class LanguageSelectForm : public LibraryFormBase {
 public:
  using OptionalText = std::optional<std::u16string>;
  /// The number of the chosen row first; nothing when the player left with back.
  using Results = std::array<OptionalText, 2>;

  LanguageSelectForm(std::vector<std::u16string> languages, int index,
                     OptionalText customPackLocation);

  const Results& GetResults() const { return results_; }

 private:
  Results results_;
};

}  // namespace velmo::loom
