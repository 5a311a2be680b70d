#pragma once

#include "framework/util/text/translator.h"

namespace velmo::loom {

/// `Language`, as the floors below it see it.
const Translator& LanguageTranslator();

}  // namespace velmo::loom
