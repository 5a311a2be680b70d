/*
 * Gives lower layers the active language through the Translator interface, without their having to
 * know Language. The one object behind it holds nothing of its own and asks Language anew at each
 * call.
 */
#include "framework/lang/language_translator.h"

#include "framework/lang/language.h"

namespace velmo::loom {
namespace {

class ActiveLanguage final : public Translator {
  bool Japanese() const override { return Language::Japanese(); }
  std::u16string GetLanguageCode() const override { return Language::GetLanguageCode(); }
  SharedText TranslateText(std::u16string_view text, bool tabCheck) const override {
    return Language::TranslateText(text, tabCheck);
  }
  std::u16string TranslateSoftLabel(std::u16string_view label) const override {
    return Language::TranslateSoftLabel(label);
  }
  SharedText LT(std::u16string_view text, std::u16string_view arg) const override {
    return Language::LT(text, arg);
  }
  std::vector<std::u16string> GetResourceFolders() const override {
    std::vector<std::u16string> folders;
    // Folders of the packs come first, and only when resources follow the language. The folder of
    // Language itself closes the list, which is thus never empty.
    if (Language::UseResourceLanguage()) folders = Language::GetLanguagePackFolders();
    folders.emplace_back(Language::GetFolder());
    return folders;
  }
  Bytes TranslateFile(std::u16string_view name, Bytes data) const override {
    return Language::ConvertLanguagePack(name, std::move(data));
  }
};

}  // namespace

const Translator& LanguageTranslator() {
  static constexpr ActiveLanguage kActive;
  return kActive;
}

}  // namespace velmo::loom
