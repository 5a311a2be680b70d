#pragma once

#include <memory>

#include "game/util/framework.h"

// Hands a translator a blank language pack, by way of the service.
namespace game {

/// A screen that uploads all of the game's texts, Japanese or English, and opens their page.
std::shared_ptr<FormBase> MakeLanguageTemplateUpload(bool japanese);

}  // namespace game
