#pragma once

#include <any>
#include <string_view>
#include <typeindex>

namespace velmo::loom {

/// The value that a packaged text gives a field of this type. Rectangles are written like
/// "(x:0, y:0, width:10, height:10)", colours as one decimal ARGB number. Types without a text form
/// are a `NotSupportedException`.
std::any ParseSerializedValue(std::type_index type, std::u16string_view text);

}  // namespace velmo::loom
