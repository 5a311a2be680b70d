/*
 * Gives the tests the settings that a finished game would bring. The constants hide whatever
 * Config has under the same names, Type lists them with their addresses so that they can be found
 * by name, and Register puts that type into the module named MAIN_MODULE. Registering has to come
 * before the creation step, which is why the fixture does it in its constructor.
 */
#pragma once

#include <string_view>

#include "framework/app/hosting/application_manager.h"
#include "framework/settings/config.h"
#include "framework/util/reflection/type_info.h"

/// The settings of a finished game: no editor, nothing for developers.
class FinishedGameConfig : public velmo::loom::Config {
 public:
  static constexpr int APPLI_TYPE = APPLITYPE_ANDROID;
  static constexpr int APPLI_VERSION = 232;
  static constexpr std::u16string_view BUILD_TIMESTAMP = u"23/9/7 12:00";
  static constexpr std::u16string_view APPLI_NAME = u"Tarvo";
  static constexpr std::u16string_view OUTPUT_CSV_NAME = u"Milte Shores";
  static constexpr int LANGUAGE = -1;
  static constexpr bool LOOM_EDITOR = false;
  // ApplicationTest reads Config::DEBUG after the creation step and expects this value there.
  static constexpr bool DEBUG = false;
  static constexpr bool PRINT = false;
  static constexpr bool COUNT_ENABLE = false;
  static constexpr bool USE_UNUSE_CHECK = false;
  static constexpr bool DEBUG_CMD = false;
  static constexpr bool SHOW_DEBUG = false;
  static constexpr bool SHOW_FPS = false;
  static constexpr bool LOCALIZE_FONT_SCALE = false;
  static constexpr bool HTTPS = true;
  static constexpr bool ADMOB_ENABLE = true;

  // Built at the first call and shared from then on. A new constant needs a Field line of its own
  // here, or it cannot be found by its name.
  static const velmo::loom::TypeInfo& Type() {
    static const auto type =
        velmo::loom::TypeInfo::Of<FinishedGameConfig>("main.FinishedGameConfig")
            .Derives<FinishedGameConfig, Config>()
            .Field("APPLI_TYPE", &APPLI_TYPE)
            .Field("APPLI_VERSION", &APPLI_VERSION)
            .Field("BUILD_TIMESTAMP", &BUILD_TIMESTAMP)
            .Field("APPLI_NAME", &APPLI_NAME)
            .Field("OUTPUT_CSV_NAME", &OUTPUT_CSV_NAME)
            .Field("LANGUAGE", &LANGUAGE)
            .Field("LOOM_EDITOR", &LOOM_EDITOR)
            .Field("DEBUG", &DEBUG)
            .Field("PRINT", &PRINT)
            .Field("COUNT_ENABLE", &COUNT_ENABLE)
            .Field("USE_UNUSE_CHECK", &USE_UNUSE_CHECK)
            .Field("DEBUG_CMD", &DEBUG_CMD)
            .Field("SHOW_DEBUG", &SHOW_DEBUG)
            .Field("SHOW_FPS", &SHOW_FPS)
            .Field("LOCALIZE_FONT_SCALE", &LOCALIZE_FONT_SCALE)
            .Field("HTTPS", &HTTPS)
            .Field("ADMOB_ENABLE", &ADMOB_ENABLE);
    return type;
  }

  /// Lets the application find these settings when it starts.
  static void Register() {
    // The fixture calls this for each test, so one process may register the same name many times,
    // each time with a new module.
    velmo::loom::CodeModule game{std::string(velmo::loom::ApplicationManager::MAIN_MODULE)};
    game.Add(Type());
    velmo::loom::CodeModule::Register(std::move(game));
  }
};
