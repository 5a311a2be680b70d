#pragma once

#include <span>
#include <string>

#include "host/device/device.h"

namespace host {

/// A list as one text, the form in which the device answers: items in quotes with a backslash
/// before ",", "&", "@" and "\", absent ones empty, the separator between them.
std::u16string PackList(std::span<const OptionalText> items, char16_t separator = u',');

}  // namespace host
