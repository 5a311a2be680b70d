/*
 * Turns a source text into the text to show and caches the outcome by text, argument, input device
 * and tab mode. TranslateText and the string form of LT go through Cached; on a miss, Translate
 * runs a Translation over the current LanguageState. That tries the text in several spellings,
 * each against the state's text table, then the built-in table, then the soft labels. A text left
 * unchanged, or changed without being defined by the loaded pack, is offered to the framework's
 * own messages.
 */
#include <algorithm>
#include <array>
#include <charconv>

#include "framework/lang/language.h"
#include "framework/lang/language_state.h"
#include "framework/lang/text_markup.h"
#include "framework/lang/translation_cache.h"
#include "framework/settings/run_state.h"
#include "framework/util/text/string_util.h"
#include "host/base/exception.h"

namespace velmo::loom {
namespace {

constexpr char16_t kUntranslated = u'\b';  // marks a text that is shown as it is

std::u16string ConsoleVariant(const std::u16string& text) {
  std::optional<std::u16string> variant = Language::TranslateConsoleText(text);
  return variant ? *std::move(variant) : text;
}

/// Cuts a closing tag such as "</co>" off the end of a text. False when there is none.
bool CutClosingTag(std::u16string_view& text) {
  const size_t start = text.rfind(u"</");
  if (start == text.npos || !text.ends_with(u'>')) return false;
  // With "Yes</co>" start is 3 and the size 8, so the name is the 8 - 3 - 3 = 2 letters "co".
  // "</>" has an empty name and is no tag.
  const std::u16string_view name = text.substr(start + 2, text.size() - start - 3);
  const bool isName = !name.empty() && std::all_of(name.begin(), name.end(), [](char16_t c) {
    return c >= u'a' && c <= u'z';
  });
  if (isName) text = text.substr(0, start);
  return isName;
}

/// Translates one text from one state of the language.
class Translation {
 public:
  explicit Translation(const LanguageState& state) : state_(state) {}

  /// Brings the text into the forms in which tables may hold it, and tries them.
  std::u16string CallTranslateText(std::u16string text, bool tabCheck) const {
    std::replace(text.begin(), text.end(), u'\\', u'¥');
    if (text.find(kUntranslated) != text.npos) {
      // Without forced translation a marked text loses its marks and skips even the console
      // variant. With it, only the marks at both ends go, and the text is looked up like any
      // other.
      if (!state_.forceTranslateEnable_) {
        std::erase(text, kUntranslated);
        return text;
      }
      text.erase(text.find_last_not_of(kUntranslated) + 1);
      text.erase(0, text.find_first_not_of(kUntranslated));
    }
    if (!state_.translateEnable_) return ConsoleVariant(text);
    text = LowerColorTags(text);
    if (text.find(u'\t') != text.npos) return TranslateFields(text, tabCheck);
    if (auto result = TranslateForm(text)) return *std::move(result);
    if (auto result = TranslateForm(MarkLineBreaks(text))) return *std::move(result);
    return text;
  }

 private:
  std::u16string TranslateFields(const std::u16string& text, bool tabCheck) const {
    // Tables hold a text of fields as a whole, its TABs written as "¥t".
    const std::u16string whole = StringUtil::Replace(text, u"\t", u"¥t");
    auto result = TranslateForm(whole);
    if (!result) result = TranslateForm(StringUtil::Replace(whole, u"\n", u"<br>"));
    if (result) return StringUtil::Replace(*result, u"¥t", u"\t");
    if (!tabCheck) return text;

    std::u16string fields;
    for (const std::u16string& field : StringUtil::Split(text, u"\t", false, false, false)) {
      fields.append(TranslateForm(field).value_or(field)).append(u"\t");
    }
    fields.pop_back();
    return fields;
  }

  /// None when nothing translates the text. Closing tags at its end may be missing in the tables.
  std::optional<std::u16string> TranslateForm(std::u16string_view text) const {
    std::u16string_view shortened = text;
    do {
      // For "Yes</b></co>" this tries the whole, then "Yes</b>", then "Yes". If "Yes" is found,
      // "</b></co>" is put back behind its translation. A lookup that returns its own input counts
      // as a miss.
      std::u16string result = LookUp(shortened, state_.forceTranslateEnable_);
      if (result != shortened) return result.append(text.substr(shortened.size()));
    } while (CutClosingTag(shortened));
    return std::nullopt;
  }

  std::u16string LookUp(std::u16string_view text, bool forced) const {
    // The position tag in front takes no part in the lookup and is put before whatever comes out.
    std::u16string result(PositionTag(text));
    const std::u16string_view source = text.substr(result.size());
    if (const std::u16string* found = FindInTables(source)) return result += ConsoleVariant(*found);
    std::u16string label = ConsoleVariant(Language::TranslateSoftLabel(source));
    return result += forced ? ApplyForced(std::move(label)) : label;
  }

  const std::u16string* FindInTables(std::u16string_view source) const {
    if (state_.textTable_) {
      // Column 1 of a row holds the translation. A miss here falls through to the built-in table,
      // except in Japanese.
      if (const TextRow* row = state_.textTable_->Find(source)) return &(*row)[1];
    }
    return Language::Japanese() ? nullptr : state_.FindBuiltIn(*state_.builtInTextTable_, source);
  }

  std::u16string ApplyForced(std::u16string text) const {
    if (!state_.forceTranslateTable_) return text;
    for (const ForcedTranslation& row : *state_.forceTranslateTable_) {
      if (row.pattern.Finds(text)) {
        // Rows apply in order, each to what the rows before it made. The replacement is looked up
        // with forced off, since otherwise it would come back here and could recurse without end.
        text = row.pattern.Replace(text, LookUp(row.replacement, false));
      }
    }
    return text;
  }

  const LanguageState& state_;
};

/// The framework's own messages stand in for what neither tables nor pack translate.
std::u16string Translate(const LanguageState& state, std::u16string_view text, bool tabCheck) {
  std::u16string result = Translation(state).CallTranslateText(std::u16string(text), tabCheck);
  // Without a pack any change stands. With one, a change to a text that the state does not define
  // gives way to a built-in message, if there is one, and is used otherwise.
  if (result != text && (!state.pack_ || state.IsDefined(text))) return result;
  if (auto message = Language::TranslateBuiltInMultiLangText(text)) {
    return ConsoleVariant(*std::move(message));
  }
  return result;
}

/// Gives what the cache holds, or what `translate` makes.
template <typename Translate>
SharedText Cached(std::u16string_view text, std::optional<std::u16string_view> args, bool tabCheck,
                  Translate translate) {
  const InputDevices device = RunState::LastInputDevice;
  // The device is part of the key, so a text cached under one input device is not given out under
  // another.
  const TranslationCache::Key key{text, args, static_cast<int>(device), tabCheck};
  const int frame = RunState::TotalFrames();

  TranslationCache& cache = TranslationCache::GetInstance();
  if (auto hit = cache.Find(key, frame)) return *std::move(hit);
  // Read before the translation is made, so that Store gets the generation under which the work
  // began, even if it changes meanwhile.
  const uint64_t generation = cache.Generation();
  SharedText result = translate();
  cache.Store(key, result, generation, frame);
  return result;
}

}  // namespace

SharedText Language::TranslateText(std::u16string_view text, bool tabCheck) {
  if (text.empty()) return {};
  return Cached(text, std::nullopt, tabCheck,
                [&] { return SharedText(Translate(*LanguageState::Get(), text, tabCheck)); });
}

SharedText Language::LT(std::u16string_view text, std::u16string_view arg) {
  if (arg.empty()) return TranslateText(text);
  // The finished text is cached under its argument, the unfilled one separately by the inner
  // TranslateText. Empty arguments never get here, so the two keys differ.
  return Cached(text, arg, true,
                [&] { return SharedText(StringUtil::Replace(TranslateText(text), arg)); });
}

SharedText Language::LT(std::u16string_view text, int64_t arg) {
  // The longest int64_t, -9223372036854775808, takes 20 characters, so 24 are enough and to_chars
  // cannot fail.
  std::array<char, 24> digits;
  const char* end = std::to_chars(digits.begin(), digits.end(), arg).ptr;
  std::array<char16_t, 24> wide;
  const auto length = static_cast<size_t>(end - digits.begin());
  std::copy_n(digits.begin(), length, wide.begin());
  return LT(text, std::u16string_view(wide.data(), length));
}

SharedText Language::LT(std::u16string_view text, const std::exception& arg) {
  return LT(text, host::Describe(arg));
}

void Language::ClearCache() {
  TranslationCache::GetInstance().Clear();
}

void Language::RemoveExpiredTranslateCache() {
  TranslationCache::GetInstance().RemoveExpired(RunState::TotalFrames());
}

}  // namespace velmo::loom
