#pragma once

#include <optional>
#include <string_view>

#include "javalib/bytes.h"

// This game keeps no rows with the service.
namespace velmo::loom {

/// The columns of the service's tables. A column's name tells its type, and the type how a value
/// travels: texts in quotes, data behind a mark that says whether it is compressed.
class Columns {
 public:
  static constexpr std::u16string_view GAME_DATA = u"t_gamedata";
  enum class Type { kNone = -1, kNumber, kText, kData };

  static Type GetColumnType(std::u16string_view table, std::u16string_view column);
  static std::optional<Bytes> ToDBValue(std::u16string_view table, std::u16string_view name,
                                        std::optional<Bytes> value);
  static std::optional<Bytes> FromDBValue(std::u16string_view table, std::u16string_view name,
                                          std::optional<Bytes> value);
};

}  // namespace velmo::loom
