/*
 * Answers the program's questions about the machine it runs on and keeps notifications and a few
 * settings. Settings() and Notifications() create their objects on first use, and the notification
 * list is built on the same Preferences as the other settings. Init starts a routine if
 * notifications wait already, and SendNotification starts one when none runs. The setters for the
 * registration id and the filter save at once; Finish saves everything once more.
 */
#include "host/device/desktop_device.h"

#include <malloc.h>
#include <unicode/timezone.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <memory>

#include "host/base/log.h"
#include "host/base/text.h"
#include "host/program/program.h"
#include "host/system/system.h"
#include "host/window/screen.h"

namespace host {
namespace {

std::string LocaleName() {
  // The order is that of POSIX: LC_ALL overrides LC_MESSAGES, which overrides LANG. A variable set
  // to an empty text counts as unset.
  for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const std::optional<std::string> name = System::Environment(variable);
    if (name && !name->empty()) return *name;
  }
  return "C";
}

std::u16string IdOf(const icu::TimeZone& zone) {
  icu::UnicodeString id;
  zone.getID(id);
  return {id.getBuffer(), static_cast<size_t>(id.length())};
}

}  // namespace

void DesktopDevice::Init(int /*language*/, bool /*log*/) {
  watches_notifications_ = false;
  WatchNotifications();
}

void DesktopDevice::Finish() {
  Settings().Save();
}

void DesktopDevice::SetParam(const std::u16string& key, const std::u16string& value) {
  params_[key] = value;
}

std::u16string DesktopDevice::GetParam(const std::u16string& key) {
  const auto found = params_.find(key);
  return found == params_.end() ? u"" : found->second;
}

Device::Locale DesktopDevice::GetLocale() {
  std::string name = LocaleName();  // as in ja_JP.UTF-8@modifier
  // Without either mark find_first_of gives npos, and min keeps the whole name. "ja_JP.UTF-8" is
  // cut at 5 to "ja_JP", then split at 2 into "ja" and "JP".
  name.resize(std::min(name.size(), name.find_first_of(".@")));
  if (name == "C" || name == "POSIX") name = "en_US";
  const size_t mark = std::min(name.size(), name.find('_'));
  // "en" has no country, so mark is 2; the inner min keeps substr from starting at 3, past the
  // end, where it would throw. The country is then empty.
  return {ToUtf16(name.substr(0, mark)), ToUtf16(name.substr(std::min(name.size(), mark + 1)))};
}

std::u16string DesktopDevice::GetTimeZone() {
  const std::unique_ptr<icu::TimeZone> zone(icu::TimeZone::detectHostTimeZone());
  return IdOf(*zone);
}

int DesktopDevice::GetRawOffset(const std::u16string& timezone) {
  const std::unique_ptr<icu::TimeZone> zone(icu::TimeZone::createTimeZone(
      icu::UnicodeString(timezone.data(), static_cast<int32_t>(timezone.size()))));
  // ICU answers an unknown id with a zone at offset 0, not with null.
  return zone->getRawOffset();
}

int64_t DesktopDevice::FreeMemory() {
  // Free bytes inside the heap that malloc already holds, not the machine's free memory.
  return static_cast<int64_t>(mallinfo2().fordblks);
}

int64_t DesktopDevice::TotalMemory() {
  const struct mallinfo2 heap = mallinfo2();
  return static_cast<int64_t>(heap.arena + heap.hblkhd);
}

std::u16string DesktopDevice::GetModel() {
  return ToUtf16(System::Model());
}

int DesktopDevice::GetAppWidth() {
  return Screen::FullWidth();
}
int DesktopDevice::GetAppHeight() {
  return Screen::FullHeight();
}

float DesktopDevice::GetScaleRatio(int width, int height, int /*reserved*/, int banner) {
  const auto full_width = static_cast<float>(Screen::FullWidth());
  const auto full_height = static_cast<float>(Screen::FullHeight());
  // The banner is measured on the screen as it is drawn, which may be coarser than the device's.
  const float full_banner =
      static_cast<float>(banner) * full_height / static_cast<float>(std::max(1, Screen::Height()));
  // The smaller percentage lets both sides fit. On a full 1920 x 1080 drawn at height 540, a
  // banner of -50 is -100 full pixels; 640 x 480 units then give 300 and about 204.2, and 204.2 is
  // returned.
  return std::min(full_width * 100 / static_cast<float>(width),
                  (full_height + full_banner) * 100 / static_cast<float>(height));
}

Preferences& DesktopDevice::Settings() {
  if (!settings_) {
    settings_ = std::make_unique<Preferences>(System::DataFolder() + "/device_settings");
  }
  return *settings_;
}

NotificationList& DesktopDevice::Notifications() {
  if (!notifications_) notifications_ = std::make_unique<NotificationList>(Settings());
  return *notifications_;
}

/// Says in the log what comes due, for as long as something waits.
void DesktopDevice::WatchNotifications() {
  if (watches_notifications_ || Notifications().IsEmpty()) return;
  watches_notifications_ = true;
  Program::AddRoutine([this] {
    for (const std::u16string& text : Notifications().TakeDue(System::CurrentTimeMillis())) {
      WriteLog(text);
    }
    // Cleared in the same call that ends the routine, so that the next SendNotification can start
    // a new one.
    watches_notifications_ = !Notifications().IsEmpty();
    return watches_notifications_;
  });
}

void DesktopDevice::SendNotification(int64_t time, const std::u16string& text,
                                     const std::u16string& option) {
  // Added first, since WatchNotifications does nothing while the list is empty.
  Notifications().Add(time, text, option);
  WatchNotifications();
}

void DesktopDevice::CancelNotifications(bool /*notify*/, bool /*alarm*/) {
  // A running routine isn't stopped here: it finds the list empty on its next call and ends
  // itself.
  Notifications().Clear();
}

OptionalText DesktopDevice::GetGCMRegistrationId() {
  return Settings().Find<std::u16string>(u"registration_id");
}

void DesktopDevice::SetGCMRegistrationId(const std::u16string& id) {
  Settings().Set(u"registration_id", id);
  Settings().Save();
}

void DesktopDevice::SetNotificationFilter(int level) {
  Settings().Set(u"notification_filter", level);
  Settings().Save();
}

int DesktopDevice::GetNotificationFilter() {
  return Settings().Find<int>(u"notification_filter").value_or(0);
}

}  // namespace host
