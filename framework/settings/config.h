#pragma once

#include <atomic>
#include <string>
#include <string_view>

namespace velmo::loom {

inline namespace util {
class TypeInfo;
}

/// `x86` is the desktop build.
enum class Platforms { Android, iOS, NSwitch, PS4, x86 };

/// The settings of the program, read directly by every part of it. The values below mean a
/// developer's build; the game's own settings class replaces them in `Create`, before any worker
/// runs. What changes later is atomic.
class Config {
 public:
  static constexpr int APPLITYPE_DOCOMO = 0;
  static constexpr int APPLITYPE_SOFTBANK = 1;
  static constexpr int APPLITYPE_ANDROID = 2;
  static constexpr int APPLITYPE_IPHONE = 3;
  static constexpr int APPLITYPE_STEAM = 4;

  static constexpr int BUILDTYPE_NORMAL = 0;
  static constexpr int BUILDTYPE_AMAZON = 1;
  static constexpr int BUILDTYPE_AU = 2;
  static constexpr int BUILDTYPE_SUGO = 3;
  static constexpr int BUILDTYPE_HATCH = 4;
  static constexpr int BUILDTYPE_ARCADE = 5;

  static constexpr int SAFEAREA_B_NONE = 0;
  static constexpr int SAFEAREA_B_PORTRAIT = 1;
  static constexpr int SAFEAREA_B_LANDSCAPE = 2;
  static constexpr int SAFEAREA_B_ALL = 3;

  // What was built, and for whom.
  static inline int APPLI_TYPE = APPLITYPE_ANDROID;
  static inline int BUILD_TYPE = BUILDTYPE_NORMAL;
  static inline int APPLI_VERSION = 100;
  static std::u16string BUILD_TIMESTAMP;
  static inline int PID = 1;  // the game's number on the maker's servers
  // Products whose package name does not tell the Japanese edition; -1 for none.
  static inline int PID_UNNAMED_EDITION = -1;
  static inline int PID_JAPANESE_EDITION = -1;
  static std::u16string APPLI_NAME;
  static std::u16string OUTPUT_CSV_NAME;
  static std::u16string MAINPRODUCT_ID;

  // Where it runs.
  static inline bool LOOM_EDITOR = true;
  static inline int editorPlatform_ = -1;  // one of `Platforms`; -1 while none is chosen
  static inline bool USE_FORMEDITOR = false;
  static inline bool FRAMEWORK = false;
  static std::u16string ROOT_FOLDER;  // of the hosted application, with a closing "/"
  static inline bool MULTIPLE_PACKAGE = false;
  static inline bool USE_STEAM = false;
  static std::u16string OLD_SAVENAME;
  static inline bool ICLOUD = false;

  // Language. `LANGUAGE`: -1 by the player's locale, 0 Japanese, 1 English.
  static inline int LANGUAGE = -1;
  static inline bool TRANSLATE = true;
  static inline bool LANG_EN_ENABLE = true;
  static inline bool LANG_CN_ENABLE = true;
  static inline bool LANG_TW_ENABLE = true;
  static inline bool LANG_KR_ENABLE = true;
  static inline bool LANG_TH_ENABLE = true;
  static inline bool LANG_FR_ENABLE = true;
  static inline bool LANG_DE_ENABLE = true;
  static inline bool LANG_IT_ENABLE = true;
  static inline bool LANG_ES_ENABLE = true;
  static inline bool LANG_PT_ENABLE = true;
  static inline bool LANG_RU_ENABLE = true;
  static inline bool LANG_AR_ENABLE = true;
  static inline bool LANG_HI_ENABLE = true;
  static inline bool LANG_TR_ENABLE = true;
  static inline bool LOCALIZE_FONT_SCALE = true;
  static inline bool ASIA_FONT_SCALE = false;
  static inline bool SAVEDATA_LOCALIZE = false;

  // Display and input.
  static inline bool FULLSCREEN = false;
  static inline bool LANDSCAPE_GAME = false;
  static inline bool LOWDEPTH_TEST = false;
  static inline int TOUCH_EFFECT_FPS = 0;
  static inline int SAFEAREA_TYPE_BOTTOM = SAFEAREA_B_NONE;
  static inline bool GUI_INPUTPANEL = false;
  static inline bool GUI_DIALOG = false;
  static inline bool FORM_LANGUAGESELECT = false;
  static inline bool SCREEN_ROTATION = false;

  // Adverts.
  static inline std::atomic<bool> ADMOB_ENABLE = false;
  static std::u16string AD_UNIT_ID;
  static inline int AD_SIZE = 0;
  static inline int AD_LOCATION = 1;
  static inline bool USE_ADVERTISING_ID = false;

  // Storage.
  static inline bool USE_HEAP_STORAGE = true;
  static inline bool MULTI_USER_ENABLE = false;

  // Network.
  static inline bool INTERNET = true;
  static inline bool HTTPS = false;
  static inline std::atomic<bool> POST_MARK = true;
  static inline bool TRACE_URL = true;

  // The servers' base addresses, each with a closing "/". The game's settings name the real ones.
  static std::u16string PORTAL_ADDRESS;
  static std::u16string REVIEW_ADDRESS;
  static std::u16string STORE_DEVELOPER_ADDRESS;
  static std::u16string STORE_PACKAGE_ADDRESS;
  static std::u16string CARRIER_ADDRESS;
  static std::u16string CARRIER_TEST_ADDRESS;
  static std::u16string CARRIER_CAMPAIGN;
  static std::u16string CARRIER_TEST_CAMPAIGN;
  static std::u16string ACCOUNT_ADDRESS;
  static std::u16string ACCOUNT_TEST_ADDRESS;
  static std::u16string NOTIFICATION_ADDRESS;
  static std::u16string SERVICE_ADDRESS;
  static std::u16string SERVICE_TEST_ADDRESS;

  // Addresses that `Init` builds from them; empty before.
  static std::u16string CGI_COMMON_QUERY;
  static std::u16string URL_SITE;
  static std::u16string URL_REVIEW;
  static std::u16string URL_PACKAGE;
  static std::u16string URL_VERSIONUP;
  static std::u16string URL_REGIST;
  static std::u16string URL_RANKING;
  static std::u16string URL_REGIST_SCORE;
  static std::u16string URL_GET_SCORE;
  static std::u16string URL_DATA;
  static std::u16string URL_SP;
  static std::u16string URL_PHP;
  static std::u16string VELMO_ACOUNT_SERVER;
  static std::u16string NUMB_SERVER;
  static std::u16string VELMO_NOTIFICATION_SERVER;

  // For developers.
  static inline bool DEBUG = true;
  static inline bool PRINT = true;
  static inline bool COUNT_ENABLE = true;
  static inline bool USE_UNUSE_CHECK = true;
  static inline bool PTW = false;
  static inline std::atomic<bool> SHOW_DEBUG = true;
  static inline bool SHOW_FPS = true;
  static inline bool SHOW_MEM = false;
  static inline bool SHOW_GUIDEPOINT = true;
  static inline bool DEBUG_CMD = true;
  static inline bool DEBUG_CMD_DEV = true;
  static inline bool DEBUG_SEND_SC = false;
  static inline bool DEBUG_MONEYUP = true;
  static inline bool DEBUG_UID = true;
  static std::u16string UID;
  static inline bool FPS_UNLIMITED = false;
  static inline bool DEBUG_FAST = true;
  static inline bool DEBUG_SLOW = true;
  static inline bool MUTE_SE = true;
  static inline bool LOG_COMPRESS = true;
  static inline bool FAST_LOADER = false;

  // Named by game settings, read by nothing here.
  static inline bool USE_MEMORY = true;
  static inline bool USE_MEXA_UNIT1 = true;
  static inline bool NUMPADCONTROL = false;
  static inline bool FAST_BRIGHTNESS = true;
  static inline bool ICLOUD_V2 = false;
  static inline bool MU_VC_APPEND_JA = false;
  static inline bool LOG_OFFERBOARD = true;
  static std::u16string PID_NAME;
  static std::u16string APPLI_TITLE;

  // Drawing statistics of this paint, kept while `COUNT_ENABLE` is set.
  static inline int drawImageCount_ = 0;
  static inline int drawStringCount_ = 0;
  static inline int drawShapeCount_ = 0;
  static inline int drawImageArea_ = 0;
  static inline int drawSourceImageArea_ = 0;
  static inline std::atomic<int> createImageArea_ = 0;  // of all live images
  /// The number of this paint, always kept; after 2147483646 it starts again at 0.
  static inline std::atomic<int> checkCount_ = 0;

  /// Takes over the settings that the game's own class declares under the names above; none keeps
  /// the defaults.
  static void Create(const TypeInfo* gameSettings);
  /// All settings by name.
  static const TypeInfo& Settings();
  /// Builds the addresses. `sourceUrl` is where a handset build was downloaded from.
  static void Init(std::u16string_view sourceUrl = {});

  static Platforms Platform();
  /// The device's model.
  static std::u16string GetPlatform();
  static bool IsConsole();
  static bool IsXbox() { return false; }
  static bool IsXboxConsole() { return false; }
  static bool IsXboxDesktop() { return false; }
  static bool CheckVRAM() { return false; }

  /// Files are still named as they were on handsets: ".gif" now means ".png", ".mld" ".ogg".
  static std::u16string ConvertExtension(std::u16string_view file);
};

}  // namespace velmo::loom
