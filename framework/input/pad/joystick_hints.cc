/*
 * Draws button pictures beside what they do, some of them only until the player has left the place
 * once. `ShowOnceButton` finds or adds a record for the button, the form's class and the place,
 * and notes the form and the frame of the last draw. `UpdateOnceButtons` later uses these notes to
 * hide the picture. The records live in one list, read from the preferences at first use and
 * written back when a record is added or hidden.
 */
#include <algorithm>
#include <memory>
#include <optional>
#include <vector>

#include "framework/graphics/drawing_scopes.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/form/form_base.h"
#include "framework/input/form/form_stack.h"
#include "framework/input/pad/joystick.h"
#include "framework/io/files/player_prefs.h"
#include "framework/lang/language.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/run_state.h"
#include "framework/util/reflection/class_name.h"
#include "framework/util/text/string_util.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view ONCEBUTTON_PREF_KEY = u"@ONCE_BUTTONS2";

/// A picture that shows until the player has left its place once.
struct OnceButton {
  Joystick::Buttons button = Joystick::Buttons::None;
  std::u16string key;  // the class of the screen, "_" and the name of the place
  bool visible = true;
  // An unset value and an expired pointer differ: the first leaves the record alone, the second
  // means that the form is gone and the picture is over.
  std::optional<std::weak_ptr<FormBase>> form;  // none: not shown in this run
  int lastDrawFrame = 0;

  // Compares in pieces without building a string: screen `Menu` and place `top` match `Menu_top`,
  // 4 + 1 + 3 characters. The length is checked first, which keeps the index inside the key.
  bool IsAt(std::string_view screen, std::u16string_view place) const {
    return key.size() == screen.size() + 1 + place.size() && key.ends_with(place) &&
           key[screen.size()] == u'_' && std::equal(screen.begin(), screen.end(), key.begin());
  }
  // A visible ZL at `Menu_top` becomes `8,Menu_top,1`.
  std::u16string Pack() const {
    return JInteger::ToString(static_cast<int>(button)) + u"," + key + (visible ? u",1" : u",0");
  }
  /// None for a damaged line.
  static std::optional<OnceButton> Unpack(std::u16string_view line) {
    const std::vector<std::u16string> fields = StringUtil::Split(line, u",");
    // A comma within the key would split it, and a part of the key would be taken for the flag.
    if (fields.size() < 3) return std::nullopt;
    try {
      // `form` stays unset, so a record from an earlier run is not judged before it is shown in
      // this one.
      return OnceButton{static_cast<Joystick::Buttons>(JInteger::ParseInt(fields[0])), fields[1],
                        JInteger::ParseInt(fields[2]) == 1};
    } catch (const Exception&) {
      return std::nullopt;
    }
  }
};

std::optional<std::vector<OnceButton>> onceButtons;  // none: not read yet

std::vector<OnceButton>& OnceButtons() {
  if (onceButtons) return *onceButtons;
  // Set before reading, so the preferences are read once even if they hold no records.
  onceButtons.emplace();
  const std::u16string lines = PlayerPrefs::GetString(ONCEBUTTON_PREF_KEY);
  for (const std::u16string& line : StringUtil::Split(lines, u"\n", true)) {
    if (auto button = OnceButton::Unpack(line)) onceButtons->push_back(std::move(*button));
  }
  return *onceButtons;
}

void SaveOnceButtons() {
  std::u16string lines;
  for (const OnceButton& button : OnceButtons()) {
    lines += (lines.empty() ? u"" : u"\n") + button.Pack();
  }
  PlayerPrefs::SetString(ONCEBUTTON_PREF_KEY, lines);
  PlayerPrefs::Save();
}

// The reference points into the list and holds only until another record is added.
OnceButton& FindOnceButton(Joystick::Buttons button, FormBase& form, std::u16string_view place) {
  // The key holds the class and not the object, so forms of one class share their records.
  const std::string_view screen = ClassName(typeid(form));
  std::vector<OnceButton>& all = OnceButtons();
  const auto known = std::ranges::find_if(all, [&](const OnceButton& other) {
    return other.button == button && other.IsAt(screen, place);
  });
  if (known != all.end()) return *known;
  all.push_back({button, host::ToUtf16(screen) + u"_" + std::u16string(place)});
  SaveOnceButtons();
  return all.back();
}

/// The player has seen the screen without it.
bool IsOver(const OnceButton& button) {
  // Needs `form` to be set, which `UpdateOnceButtons` checks first.
  const std::shared_ptr<FormBase> form = button.form->lock();
  if (!form || !form->IsAlive()) return true;
  const FormStack* const forms = FormStack::GetInstance();
  // A form that is covered or waiting proves nothing. If the last draw was in frame 100, the count
  // must have reached 101.
  return form->CheckMainWindow() && forms && forms->GetTopForm() == form.get() &&
         !forms->IsWait() && RunState::TotalFrames() > button.lastDrawFrame;
}

}  // namespace

bool Joystick::IsShown() {
  return Language::IsJoystickShown();
}

void Joystick::ShowButton(Graphics& g, Buttons button, float x, float y, int scaleRatio) {
  if (button == Buttons::None || !IsShown()) return;
  const StateScope state(g);
  // Whole numbers drop the rest: a `scaleRatio` of 67 gives 2278 / 100 = 22, a scale of 0.22.
  const int percent = 34 * scaleRatio / 100;
  const float scale = static_cast<float>(percent) / 100;
  if (percent != 100) g.PushMatrix(Matrix::Scale(scale, scale));
  Zuvareza::DrawButtons(g, static_cast<int>(x), static_cast<int>(y), static_cast<int>(button), 0,
                        true);
}

void Joystick::ShowFadeButton(Graphics& g, Buttons button, float x, float y, int registerID,
                              int scaleRatio) {
  if (button == Buttons::None || !IsShown()) return;
  // The scale is in percent: at 50, origin 20 and position 100 give 60.
  const auto toScreen = [&g](int origin, float position) {
    return static_cast<int>(g.GetScale() * (static_cast<float>(origin) + position) / 100);
  };
  Canvas& canvas = Canvas::GetInstance();
  // Switched on again below, so nothing may return in between.
  canvas.SetSteamOffsetEnable(false);
  canvas.SetJoystickButtonDraw(static_cast<int>(button), toScreen(g.GetOriginX(), x),
                               toScreen(g.GetOriginY(), y), registerID, scaleRatio);
  canvas.SetSteamOffsetEnable(true);
}

void Joystick::ShowOnceButton(Graphics& g, Buttons button, float x, float y,
                              std::u16string_view key, int scaleRatio) {
  if (button == Buttons::None || !IsShown()) return;
  const FormStack* const forms = FormStack::GetInstance();
  FormBase* const form = forms ? forms->GetCurrentForm() : nullptr;
  if (!form) return;
  OnceButton& once = FindOnceButton(button, *form, key);
  if (!once.form) once.form = form->weak_from_this();
  if (!once.visible) return;
  ShowButton(g, button, x, y, scaleRatio);
  once.lastDrawFrame = RunState::TotalFrames();
}

void Joystick::ShowOnceButtonZLZR(Graphics& g, float x, float y, float width,
                                  std::u16string_view key, int scaleRatio) {
  // The two share a place but have separate records, as the button is part of the search. With x
  // 100 and width 50 they stand at 88 and 162.
  constexpr float kAside = 12;
  ShowOnceButton(g, Buttons::ZL, x - kAside, y, key, scaleRatio);
  ShowOnceButton(g, Buttons::ZR, x + width + kAside, y, key, scaleRatio);
}

void Joystick::UpdateOnceButtons() {
  // With no list read, nothing was shown in this run and nothing can be over.
  if (!onceButtons) return;
  bool changed = false;
  for (OnceButton& button : *onceButtons) {
    if (!button.visible || !button.form || !IsOver(button)) continue;
    button.visible = false;
    changed = true;
  }
  if (changed) SaveOnceButtons();
}

void Joystick::ResetOnceButtons() {
  PlayerPrefs::DeleteKey(ONCEBUTTON_PREF_KEY);
  PlayerPrefs::Save();
  // The list must go too, or the next save would write the old records back.
  onceButtons.reset();
}

}  // namespace velmo::loom
