#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "framework/util/text/shared_text.h"

namespace velmo::loom {

/// What the floors below `lang/` need of the player's language. `Language` takes this one's place
/// before `main` begins; a program without it speaks the language of its sources, as the methods
/// here do. Usable from any thread.
class Translator {
 public:
  static const Translator& Get();
  /// `translator` lives until the program ends.
  static void Set(const Translator& translator);

  virtual bool Japanese() const { return true; }
  virtual std::u16string GetLanguageCode() const { return u"ja"; }
  virtual SharedText TranslateText(std::u16string_view text, bool tabCheck = true) const;
  virtual std::u16string TranslateSoftLabel(std::u16string_view label) const;
  /// Translates the text and puts the TAB-separated fields of `arg` in place of "<0>" and so on.
  virtual SharedText LT(std::u16string_view text, std::u16string_view arg = {}) const;

  /// Where the language's own variants of the package's files lie, best first.
  virtual std::vector<std::u16string> GetResourceFolders() const { return {}; }
  /// Puts the language's texts into a file of a resource archive.
  virtual std::vector<uint8_t> TranslateFile(std::u16string_view name,
                                             std::vector<uint8_t> data) const;

 protected:
  ~Translator() = default;
};

}  // namespace velmo::loom
