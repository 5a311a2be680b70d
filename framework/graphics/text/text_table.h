#pragma once

#include <optional>
#include <string>
#include <string_view>

// This game doesn't use it.
namespace velmo::loom {

class InputStream;
class JarInflater;
class OutputStream;

inline namespace graphics {

/// Numbered texts: those of the file "strtbl.txt", and from 1000000 on those registered while the
/// program runs, grouped by a tag, so that saved objects store a number in place of a text.
class TextTable {
 public:
  static constexpr int USERHEAD = 1000000;

  static void Load(JarInflater& jar);
  static std::optional<std::u16string> Get(int id);

  /// The tag of what is registered and cleared from here on.
  static void SetTag(std::u16string tag);
  /// The text's number, the same for the same text.
  static int Regist(std::u16string_view text);
  static void Clear();

  static void Serialize(OutputStream& stream);
  static void Deserialize(InputStream& stream);
};

}  // namespace graphics
}  // namespace velmo::loom
