#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "framework/lang/packs/language_records.h"

namespace velmo::loom {

/// Makes the export of a language smaller for its translator. Names that differ only in their
/// trailing digits and signs refer to the first of them, and texts that an official pack translates
/// come from there.
class PackOptimizer {
 public:
  struct Result {
    std::optional<std::u16string> fileFooter;  // of the official pack's file name: "fr"
    std::u16string originalText;
    std::u16string copyText;  // the records of official packs, when they were asked for apart
  };

  /// `data` is the export, `templateSource` the template that it was made from.
  PackOptimizer(std::u16string_view data, std::u16string_view templateSource);

  Result Optimize(bool separate);

 private:
  void ReferToFirstNames();
  void TakeOfficialTexts();
  std::u16string Write(bool copied, bool separate) const;
  size_t CountCharacters() const;

  std::u16string header_;
  LangPackRecords records_;
  std::optional<std::u16string> fileFooter_;
};

}  // namespace velmo::loom
