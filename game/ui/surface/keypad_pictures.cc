/*
 * Pictures for the soft keys, the clock and the battery are cut from three shared sheets. EntryOf
 * turns a picture number into a sheet and a rectangle, from the table or by calculation, and both
 * measuring and drawing go through it. Load has to run before anything is drawn, and Unload
 * releases all sheets together.
 */
#include "game/ui/surface/keypad_pictures.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "framework/app/application.h"
#include "framework/settings/config.h"
#include "javalib/jcalendar.h"
#include "javalib/jsystem.h"

namespace game {
namespace {

using P = KeypadPictures;

enum Sheet { kKeys, kGround, kStatus };
// Indexed by Sheet, so the order here must match the enumerators.
std::array sheets{TextureSheet(512), TextureSheet(512), TextureSheet(128)};

struct Entry {
  Sheet sheet;
  Texture texture;
};

// The row number is the picture number, so rows must follow the order of the constants. Each holds
// a drawing offset, the position in the sheet, and the size: TEX_BUTTON_L lands 5 left of and 7
// above the requested point.
constexpr std::array<Entry, P::TEX_0> kEntries{{
    {kKeys, {0, 0, 0, 0, 320, 160}},      // TEX_BG_SHOW
    {kGround, {0, 0, 0, 0, 320, 65}},     // TEX_BG_HIDE1
    {kGround, {0, 0, 0, 67, 320, 50}},    // TEX_BG_HIDE2_TOP
    {kGround, {0, 0, 0, 118, 320, 90}},   // TEX_BG_HIDE2_BOTTOM
    {kKeys, {0, 0, 1, 161, 73, 37}},      // TEX_BUTTON
    {kKeys, {-5, -7, 75, 161, 81, 47}},   // TEX_BUTTON_L
    {kKeys, {-1, 1, 237, 161, 73, 34}},   // TEX_BUTTON_H
    {kKeys, {0, 0, 0, 198, 75, 20}},      // TEX_SBUTTON
    {kKeys, {-5, -2, 320, 230, 78, 22}},  // TEX_SBUTTON_L
    {kKeys, {-1, 0, 237, 196, 37, 17}},   // TEX_SBUTTON_H
    {kKeys, {0, 0, 322, 1, 109, 57}},     // TEX_UP_L
    {kKeys, {0, 0, 322, 59, 109, 57}},    // TEX_DOWN_L
    {kKeys, {0, 0, 322, 117, 56, 109}},   // TEX_LEFT_L
    {kKeys, {0, 0, 379, 117, 56, 109}},   // TEX_RIGHT_L
    {kKeys, {0, 0, 157, 161, 78, 78}},    // TEX_SELECT_L
    {kKeys, {0, 0, 432, 13, 21, 19}},     // TEX_VELMO1
    {kKeys, {0, 0, 454, 13, 20, 19}},     // TEX_VELMO2
    {kKeys, {0, 0, 432, 0, 52, 12}},      // TEX_COPYLIGHT
    {kKeys, {0, 0, 432, 53, 52, 12}},     // TEX_COPYLIGHT_EN
    {kKeys, {0, 0, 432, 65, 22, 12}},     // TEX_PAD_ON
    {kKeys, {0, 0, 453, 65, 22, 12}},     // TEX_PAD_OFF
    {kGround, {-1, 0, 320, 0, 85, 46}},   // TEX_SOFT1_FRAME
    {kGround, {1, 0, 320, 46, 85, 46}},   // TEX_SOFT2_FRAME
    {kStatus, {0, 0, 106, 1, 10, 5}},     // TEX_AM
    {kStatus, {0, 0, 106, 7, 10, 5}},     // TEX_PM
}};

Entry EntryOf(int texture) {
  // The highest range is tested first, since battery numbers would also pass the test for digits.
  if (texture >= P::TEX_BATTERY0) {
    const int level = texture - P::TEX_BATTERY0;
    // Five pictures to a row: level 7 is column 2 of row 1, at 42, 27.
    return {kStatus, {0, 0, 21 * (level % 5), 15 + 12 * (level / 5), 21, 11}};
  }
  if (texture >= P::TEX_0)
    return {kStatus, {0, 0, 2 + 10 * (texture - P::TEX_0), 1, texture == P::TEX_COLON ? 3 : 8, 10}};
  // A copy, so narrowing it for developers' builds (75 to 38, 78 to 41) leaves the table as it is.
  // A negative number makes at() throw.
  Entry entry = kEntries.at(texture);
  // Developers' builds have seven small keys in a row.
  if (Config::DEBUG && (texture == P::TEX_SBUTTON || texture == P::TEX_SBUTTON_L))
    entry.texture.w -= 37;
  return entry;
}

struct TimeOfDay {
  int hour = 0, minute = 0;
};

/// The calendar is only asked once a minute.
TimeOfDay Now() {
  constexpr int kMinute = 60'000;
  static int64_t knownMinute = -1;
  static TimeOfDay known;
  // Whole minutes are compared: 119,999 belongs to minute 1 and 120,000 to minute 2. The initial
  // -1 makes the first call ask the calendar.
  if (const int64_t now = JSystem::CurrentTimeMillis(); now / kMinute != knownMinute) {
    JCalendar calendar = JCalendar::GetInstance();
    calendar.SetTimeInMillis(now);
    known = {calendar.Get(JCalendar::HOUR_OF_DAY), calendar.Get(JCalendar::MINUTE)};
    knownMinute = now / kMinute;
  }
  return known;
}

}  // namespace

void KeypadPictures::Load(const JarInflater& archive) {
  sheets[kKeys].Load(archive, u"keypad01.png");
  sheets[kGround].Load(archive, u"keypad02.png");
  sheets[kStatus].Load(archive, u"battery.png");
  // Sheets of other widths are cut off behind their last picture.
  const bool padded =
      std::ranges::count(std::array{384, 512, 576, 768}, sheets[kKeys].ImageWidth()) > 0;
  // 484 and 405 are the right edges of the last pictures in the table, 432 + 52 and 320 + 85. The
  // width of the key sheet decides for the ground sheet too.
  sheets[kKeys].SetLayoutWidth(padded ? 512 : 484);
  sheets[kGround].SetLayoutWidth(padded ? 512 : 405);
}

void KeypadPictures::Unload() {
  for (TextureSheet& sheet : sheets) sheet.Unload();
}

// Reads numbers only, so sizes can be had before the sheets are loaded.
Texture KeypadPictures::GetTexture(int texture) {
  return EntryOf(texture).texture;
}

ButtonPicture KeypadPictures::GetPicture(int texture) {
  const Entry entry = EntryOf(texture);
  return sheets[entry.sheet].Cut(entry.texture);
}

void KeypadPictures::DrawImage(Graphics& g, float x, float y, int texture, float scale) {
  const Texture cut = GetTexture(texture);
  // Sizes are cut to whole pixels: a height of 37 at scale 0.5 becomes 18.
  DrawScaledImage(g, x, y, std::trunc(scale * cut.w), std::trunc(scale * cut.h), texture);
}

void KeypadPictures::DrawScaledImage(Graphics& g, float x, float y, float w, float h, int texture) {
  const Texture cut = GetTexture(texture);
  // The offset is added unscaled, whatever size is asked for.
  GetPicture(texture).Draw(g, x + cut.x, y + cut.y, w, h);
}

void KeypadPictures::DrawWatch(Graphics& g, float x, float y) {
  const auto [hour, minute] = Now();
  // An hour below 10 has no leading digit, while minutes keep theirs: five past nine shows as
  // 9:05. Everything is placed leftwards from x, with the last digit ending at x - 30.
  if (hour > 9) DrawImage(g, x - 70, y, TEX_0 + hour / 10);
  DrawImage(g, x - 61, y, TEX_0 + hour % 10);
  DrawImage(g, x - 52, y, TEX_COLON);
  DrawImage(g, x - 47, y, TEX_0 + minute / 10);
  DrawImage(g, x - 38, y, TEX_0 + minute % 10);
}

void KeypadPictures::DrawBattery(Graphics& g, float x, float y) {
  const IApplication& app = *IApplication::GetCurrentApp();
  if (!app.HasBattery()) return;
  // A full battery shows as one that charges, on purpose.
  const int percent = app.IsBatteryCharging() ? 100 : std::clamp(app.GetBattery(), 0, 100);
  // The division rounds down, so only 100 reaches the charging picture. The clamp above keeps odd
  // readings from selecting a picture outside the battery range.
  DrawImage(g, x, y, TEX_BATTERY0 + percent * (TEX_BATTERY_CHARGE - TEX_BATTERY0) / 100);
}

}  // namespace game
