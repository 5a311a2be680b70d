/*
 * Reads and changes the player's settings by the type numbers of touch values. Both directions
 * translate the type with TouchValueType and let FindSetting point at the slot in AppData, so
 * reading and writing can't disagree about where a setting lives. A write goes into the slot first
 * and is then carried out by ApplySetting, which works on canvas, sound, map and forms. Key
 * presses come in by the same way, but go to the canvas and are not stored.
 */
#include "framework/app/application.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/resources/sound/sound_player.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/base/music.h"
#include "game/screens/base/my_form_base.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/state/screens.h"
#include "game/ui/surface/game_view.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

constexpr int kHighQuality = 1, kFreeRotation = -1;

/// Where the saves keep it; none for a type that is no setting.
int32_t* FindSetting(int type) {
  // The pointer leads straight into the save data, so whoever writes through it changes the
  // setting itself. A new setting needs a case here, and one in ApplySetting if it has to take
  // effect at once.
  AppData& app = AppData::GetInstance();
  switch (type) {
    case GameView::VALUE_QUALITY:
      return &app.GameInt(AppData::SAVEI_QUALITY);
    case GameView::VALUE_GAMESPEED:
      return &app.GameInt(AppData::SAVEI_GAME_SPEED);
    case GameView::VALUE_BGM_VOLUME:
      return &app.SystemInt(AppData::SYSSAVEI_BGM_LEVEL);
    case GameView::VALUE_SE_VOLUME:
      return &app.SystemInt(AppData::SYSSAVEI_SE_LEVEL);
    case GameView::VALUE_CURRENCY:
      return &app.SystemInt(AppData::SYSSAVEI_CURRENCY);
    case GameView::VALUE_ORIENTATION:
      return &app.SystemInt(AppData::SYSSAVEI_SCREEN_ORIENTATION);
    default:
      return nullptr;
  }
}

// Throws while Config::PRINT is set. Otherwise it returns quietly, and callers must go on with a
// harmless result of their own.
void RefuseInDevelopment(std::u16string_view caller, int type) {
  if (!Config::PRINT) return;
  throw ArgumentException(std::u16string(caller) + u" : not found value type (" +
                          Unit(type, false) + u")");
}

}  // namespace

int MyFormBase::GetTouchValue(int type, int /*index*/) {
  type = TouchValueType(type);
  if (const int32_t* setting = FindSetting(type)) return *setting;
  // A key has no value to read, so asking for one gives 0 without complaint.
  if (type != GameView::VALUE_KEY) RefuseInDevelopment(u"getTouchValue()", type);
  return 0;
}

void MyFormBase::SetTouchValue(int type, int value) {
  type = TouchValueType(type);
  // For a key the value is a bit number, cut to 0 to 31 so that the shift stays in range: 4 clicks
  // the key with mask 16, and 33 counts as 1 and gives mask 2.
  if (type == GameView::VALUE_KEY) return canvas_->KeyClick(1 << (value & 31));
  int32_t* setting = FindSetting(type);
  if (!setting) return RefuseInDevelopment(u"setTouchValue()", type);
  // Leaves before the store, so the saved orientation keeps its old value too.
  if (type == GameView::VALUE_ORIENTATION && Config::ADMOB_ENABLE) return;  // a banner can't turn
  // Must be compared before the slot is overwritten, or no change would ever be seen.
  const bool changed = *setting != value;
  *setting = value;
  ApplySetting(type, value, changed);
}

// Expects the new value to be in its slot already. The volumes react to a real change, while
// quality, currency and orientation are applied again even if the value is the same.
void MyFormBase::ApplySetting(int type, int value, bool changed) {
  switch (type) {
    case GameView::VALUE_QUALITY:
      canvas_->SetLinearFilterEnable(value == kHighQuality);
      Screens::Get().RedrawMap();
      return formMan_->DrawAllForms();
    case GameView::VALUE_BGM_VOLUME:
      if (changed) ApplySetVolume(SoundPlayer::TYPE_BGM);
      return;
    case GameView::VALUE_SE_VOLUME:
      if (changed) ApplySetVolume(SoundPlayer::TYPE_SE);
      // Played after the new volume is set, so the player hears a sample at that level.
      if (changed) apdat_->PlaySe(RESSND_SE_01);
      return;
    case GameView::VALUE_CURRENCY:
      return formMan_->DrawAllForms();
    case GameView::VALUE_ORIENTATION:
      return ApplyOrientation(value);
    default:
      return;
  }
}

void MyFormBase::ApplyOrientation(int orientation) {
  apdat_->SystemInt(AppData::SYSSAVEI_OLD_SCREEN_ORIENTATION) = orientation;
  // Free rotation is passed on as -1. For any other value the app is given the orientation it
  // reports at this moment, not the number of the setting.
  app_->SetOrientation(orientation == kFreeRotation ? kFreeRotation : app_->GetOrientation());
  Screens::Get().RedrawMap();
  formMan_->DrawAllForms();
  if (SurfaceManagerBase* surfaces = canvas_->GetSurfaceManager())
    surfaces->CheckScreenRotation(true);
}

}  // namespace game
