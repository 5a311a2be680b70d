#pragma once

#include <atomic>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

class InputStream;
class JarInflater;

inline namespace util {

/// The framework's tools for text. All of it works from any thread.
class StringUtil {
 public:
  /// Puts the TAB-separated arguments in place of "<0>", "<1>" and so on, each translated into the
  /// player's language. A place without an argument stays as it is.
  static std::u16string Replace(std::u16string_view value, std::u16string_view args);
  /// Replaces every occurrence; what was put in is not searched again.
  static std::u16string Replace(std::u16string_view value, std::u16string_view oldStr,
                                std::u16string_view newStr);
  /// Whether filling a name that ends in "さん" in front of another "さん" leaves only one.
  static inline std::atomic<bool> SanSanRemove = false;

  /// Cuts a text at each separator. `trim` takes white space and control characters off both ends
  /// of each part, `excludeZeroLength` drops empty parts. With `escape` a backslash keeps a
  /// separator from cutting, and `Escape` applies to each part. No text gives no parts.
  static std::vector<std::u16string> Split(std::u16string_view text, std::u16string_view sep,
                                           bool trim, bool excludeZeroLength, bool escape);
  /// The usual form: trimmed, and with `zeroSkip` without empty parts.
  static std::vector<std::u16string> Split(std::u16string_view value, std::u16string_view sep,
                                           bool zeroSkip = false) {
    return Split(value, sep, true, zeroSkip, false);
  }
  static std::vector<int32_t> SplitIntegers(std::u16string_view src, std::u16string_view sep);
  /// Resolves "\t", "\n" and "\\"; a backslash before anything else is dropped with it.
  static std::u16string Escape(std::u16string_view text);

  /// One or more texts to join; none takes its place between separators.
  class JoinArgument {
   public:
    JoinArgument(std::nullopt_t) : texts_{std::nullopt} {}                    // NOLINT
    JoinArgument(std::u16string_view text) : texts_{std::u16string(text)} {}  // NOLINT
    JoinArgument(const std::u16string& text) : texts_{text} {}                // NOLINT
    JoinArgument(const char16_t* text) : texts_{std::u16string(text)} {}      // NOLINT
    JoinArgument(const std::vector<std::u16string>& texts)                    // NOLINT
        : texts_(texts.begin(), texts.end()) {}
    const std::vector<std::optional<std::u16string>>& Texts() const { return texts_; }

   private:
    std::vector<std::optional<std::u16string>> texts_;
  };
  /// Separators begin once anything has been written, so empty texts in front leave none.
  static std::u16string Join(std::u16string_view sep, std::initializer_list<JoinArgument> args);

  /// Fills a text up to `len` columns, in front of it or with `left` behind it. A column is a byte
  /// of UTF-8, so a Japanese character takes three. Longer texts stay whole.
  static std::u16string FormatString(std::u16string_view value, int len, char16_t padding = u' ',
                                     bool left = false);
  static std::u16string FormatString(int64_t value, int len, char16_t padding = u' ',
                                     bool left = false);
  static std::u16string Format(int64_t value, int len, char16_t padding = u' ', bool left = false) {
    return FormatString(value, len, padding, left);
  }

  /// ASCII characters, but the space, in their full-width forms.
  static std::u16string ToWideString(std::u16string_view text);

  /// The encoding that bytes are most likely in; none when they are no text.
  static std::optional<std::u16string> GetCode(std::span<const uint8_t> bytes);
  /// Decodes bytes whose encoding nobody states: UTF-8 or that of old handsets.
  static std::u16string GetString(std::span<const uint8_t> bytes);

  // The lines of a UTF-8 text, cut at line feeds only; with `zeroSkip` without empty ones
  // (string_util_lines.cc).
  static std::vector<std::u16string> LoadStringArray(InputStream& stream, bool zeroSkip = false);
  /// None when the archive has no such entry.
  static std::optional<std::vector<std::u16string>> LoadStringArray(JarInflater& jar,
                                                                    std::u16string_view fileName,
                                                                    bool zeroSkip = false);
};

}  // namespace util
}  // namespace velmo::loom
