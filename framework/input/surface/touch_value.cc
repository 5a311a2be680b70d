/*
 * Writes a touch value as plain decimal text, active or not.
 */
#include "framework/input/surface/touch_value.h"

#include "javalib/jstring.h"

namespace velmo::loom {

std::u16string TouchValue::ToString() const {
  return JString::ValueOf(Value);
}

}  // namespace velmo::loom
