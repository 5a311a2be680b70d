#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// Reads one line of text field by field. The line is cut once at a separator, without quoting, and
/// each read takes the next field, or a count and that many fields. A count below 0 stands for "no
/// array". A field that is missing or is no number raises.
class StringArrayStream {
 public:
  template <typename T>
  using Array = std::optional<std::vector<T>>;
  static constexpr std::u16string_view DEF_SPLIT = u"\t";

  explicit StringArrayStream(std::u16string_view text, std::u16string_view split = DEF_SPLIT) {
    Init(text, split);
  }
  explicit StringArrayStream(std::vector<std::u16string> fields) { SetStream(std::move(fields)); }

  void Init(std::u16string_view text, std::u16string_view split);
  void SetStream(std::vector<std::u16string> fields);
  void Close() { SetStream({}); }
  /// Whether fields are left.
  bool IsRead() const { return pos_ < stream_.size(); }
  /// All fields with their numbers, for a developer.
  std::u16string Show() const;

  /// With its blanks.
  const std::u16string& GetString();
  /// The low 8 bits of any 32-bit number.
  int8_t GetByte() { return static_cast<int8_t>(GetInt()); }
  int16_t GetShort();
  int32_t GetInt();
  int64_t GetLong();
  float GetFloat();

  Array<int8_t> GetByteArray();
  Array<int16_t> GetShortArray();
  Array<int32_t> GetIntArray();
  Array<std::vector<uint8_t>> GetByteDoubleArray();
  Array<std::vector<int16_t>> GetShortDoubleArray();
  Array<std::vector<int32_t>> GetDoubleArray();

  // These cut up a single field.

  /// Trimmed, without empty pieces.
  std::vector<std::u16string> GetSplit(std::u16string_view separator);
  /// A count and that many texts, with "|" between them.
  Array<std::u16string> GetStringArray();
  StringArrayStream GetStringArrayStream(std::u16string_view split = DEF_SPLIT) {
    return StringArrayStream(GetString(), split);
  }

 private:
  template <typename T, typename Read>
  Array<T> GetArray(Read read);
  template <typename T, typename Read>
  Array<std::vector<T>> GetRows(Read read);

  std::vector<std::u16string> stream_;
  size_t pos_ = 0;
};

}  // namespace game
