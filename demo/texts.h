#pragma once

namespace demo {

/// Has the texts shown in English in all languages but Japanese. After every choice of a language.
void LoadTexts();

}  // namespace demo
