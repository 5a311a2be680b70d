#pragma once

#include <string_view>
#include <vector>

namespace velmo::loom {

/// The texts that the program brings along, so that it speaks English without any file. All of them
/// stand as they are looked up; packs and look-ups work on copies.

struct BuiltInText {
  std::u16string_view Japanese, English;
};

/// A message of the framework. Languages without a text of their own show the English one.
struct BuiltInMessage {
  std::u16string_view Japanese, English, Chinese = {}, TraditionalChinese = {}, Korean = {},
                                         Thai = {};
};

extern const std::vector<BuiltInText> BUILTIN_TRANSLATE_TABLE;
extern const std::vector<BuiltInText> BUILTIN_SOFTLABEL_TABLE;
extern const std::vector<BuiltInMessage> BUILTIN_MULTI_LANG_TABLE;

}  // namespace velmo::loom
