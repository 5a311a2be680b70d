/*
 * Keeps the translator in use behind one pointer and gives the base class its plain behaviour,
 * where texts, labels and file contents come back as they went in. Get hands out a constant object
 * of that base until Set puts another in its place.
 */
#include "framework/util/text/translator.h"

#include "framework/util/text/string_util.h"

namespace velmo::loom {
namespace {

class SourceLanguage final : public Translator {};

constexpr SourceLanguage kSourceLanguage;
// Constant initialization fills this before any dynamic initializer runs, so a Set made by one is
// not overwritten later.
constinit const Translator* current = &kSourceLanguage;

}  // namespace

const Translator& Translator::Get() {
  return *current;
}

void Translator::Set(const Translator& translator) {
  current = &translator;
}

SharedText Translator::TranslateText(std::u16string_view text, bool /*tabCheck*/) const {
  return SharedText(std::u16string(text));
}

std::u16string Translator::TranslateSoftLabel(std::u16string_view label) const {
  return std::u16string(label);
}

SharedText Translator::LT(std::u16string_view text, std::u16string_view arg) const {
  // Replace splits the argument at TABs and asks the current translator for each field.
  return arg.empty() ? TranslateText(text) : SharedText(StringUtil::Replace(text, arg));
}

std::vector<uint8_t> Translator::TranslateFile(std::u16string_view /*name*/,
                                               std::vector<uint8_t> data) const {
  return data;
}

}  // namespace velmo::loom
