/*
 * Carries the game's settings over into the framework's Config by reflection. Create goes through
 * the fields of the game's class, TakesPart sorts out those that may not count, and Copy checks
 * the type and writes the value. A hosted application cannot change the names in the list, while a
 * root application can. APPLI_TYPE has a path of its own.
 */
#include <algorithm>
#include <array>

#include "framework/app/hosting/application_manager.h"
#include "framework/settings/config.h"
#include "framework/util/reflection/type_info.h"
#include "host/base/text.h"

namespace velmo::loom {
namespace {

/// What a hosted application does not decide for itself.
constexpr auto SKIP_OVERRIDE_STATIC_FIELD_NAMES = std::to_array<std::string_view>(
    {"DEBUG",           "PTW",           "COUNT_ENABLE",  "PRINT",
     "USE_UNUSE_CHECK", "NUMPADCONTROL", "LOOM_EDITOR",   "AD_UNIT_ID",
     "DEBUG_CMD",       "DEBUG_SEND_SC", "DEBUG_CMD_DEV", "SHOW_DEBUG",
     "SHOW_FPS",        "SHOW_MEM",      "MUTE_SE",       "FPS_UNLIMITED",
     "SHOW_GUIDEPOINT", "DEBUG_SLOW",    "DEBUG_FAST",    "DEBUG_MONEYUP",
     "MU_VC_APPEND_JA"});

bool TakesPart(const MemberInfo& field) {
  // Copy reads without an object, so only static fields qualify.
  return field.isStatic && (ApplicationManager::IsRootApplication() ||
                            std::ranges::find(SKIP_OVERRIDE_STATIC_FIELD_NAMES, field.name) ==
                                SKIP_OVERRIDE_STATIC_FIELD_NAMES.end());
}

void Copy(const MemberInfo& from, const MemberInfo& to) {
  std::any value = from.get(nullptr);
  // A game may declare a text as a view, but the check below wants the setting's exact type. The
  // string is complete before the assignment destroys the view that text points to.
  if (const auto* text = std::any_cast<std::u16string_view>(&value)) value = std::u16string(*text);
  if (std::type_index(value.type()) != to.type) {
    throw InvalidCastException(u"The game declares the setting " + host::ToUtf16(from.name) +
                               u" with another type than the framework.");
  }
  to.set(nullptr, value);
}

void EnableAllLanguages() {
  for (bool* language : {&Config::LANG_EN_ENABLE, &Config::LANG_CN_ENABLE, &Config::LANG_TW_ENABLE,
                         &Config::LANG_KR_ENABLE, &Config::LANG_TH_ENABLE, &Config::LANG_FR_ENABLE,
                         &Config::LANG_DE_ENABLE, &Config::LANG_IT_ENABLE, &Config::LANG_ES_ENABLE,
                         &Config::LANG_PT_ENABLE, &Config::LANG_RU_ENABLE, &Config::LANG_AR_ENABLE,
                         &Config::LANG_HI_ENABLE, &Config::LANG_TR_ENABLE}) {
    *language = true;
  }
}

}  // namespace

void Config::Create(const TypeInfo* gameSettings) {
  if (!gameSettings) return;
  const CodeModule* game = ApplicationManager::EntryModule();
  USE_FORMEDITOR = game && game->Find("MyFormEditor.Random");

  const TypeInfo& settings = Settings();
  for (const MemberInfo& field : gameSettings->Fields()) {
    const MemberInfo* setting = settings.FindField(field.name);
    // Fields that the framework does not know are passed over, so a game may keep others in the
    // same class.
    if (setting && field.name != "APPLI_TYPE" && TakesPart(field)) Copy(field, *setting);
  }
  // A device knows its type; only the editor plays the one that the game names.
  const MemberInfo* type = gameSettings->FindField("APPLI_TYPE");
  // TakesPart is not asked here, so in the editor a hosted game's type counts as well.
  if (LOOM_EDITOR && type) Copy(*type, *settings.FindField("APPLI_TYPE"));
  // Comes after the copying, so that it sees a DEBUG set by the game and overrides languages the
  // game had switched off.
  if (DEBUG) EnableAllLanguages();
}

}  // namespace velmo::loom
