#include "host/base/text.h"
#include "host/device/desktop_device.h"
#include "host/device/text_picture.h"
#include "host/device/words.h"
#include "host/program/program.h"
#include "host/system/system.h"
#include "host/web/percent.h"
#include "host/window/window.h"

namespace host {
namespace {

constexpr int kToastMilliseconds = 2000;

/// Nothing came of the hand-over: no other program takes part in it here.
class FinishedBonusFlow : public DeviceWorker {
 public:
  bool IsRunning() override { return false; }
  OptionalText GetResult() override { return uR"("-2","",)"; }
};

/// Mail programs want their lines to end as letters do.
std::string EncodeForMail(const std::u16string& text) {
  std::string lines;
  for (const char c : ToUtf8(text)) {
    if (c == '\n') lines += '\r';
    lines += c;
  }
  return PercentEncode(lines);
}

}  // namespace

Bytes DesktopDevice::MakeFontTexture(const std::u16string& text, int argb, int size) {
  return TextPicture::Draw(text, argb, size, 0);
}
Bytes DesktopDevice::MakeFontTextureBold(const std::u16string& text, int argb, int size, int width,
                                         int /*quality*/) {
  return TextPicture::Draw(text, argb, size, width);
}
Bytes DesktopDevice::GetFontTextureSize(const std::u16string& text, int size) {
  return TextPicture::Measure(text, size);
}

void DesktopDevice::SetClockTime(int64_t milliseconds, int /*precision*/) {
  clock_offset_ = milliseconds - System::MillisSinceBoot();
}

int64_t DesktopDevice::GetClockTime() {
  return clock_offset_ ? System::MillisSinceBoot() + *clock_offset_ : System::CurrentTimeMillis();
}

/// It is asked for in every frame that shows it, and reading it goes through several files.
std::array<int, 2> DesktopDevice::GetBatteryInfo() {
  constexpr int kFreshMilliseconds = 10'000;
  if (const int64_t now = System::MonotonicMillis(); now >= battery_stale_at_) {
    battery_ = PowerSupply::Read();
    battery_stale_at_ = now + kFreshMilliseconds;
  }
  return {battery_.state, battery_.level};
}

void DesktopDevice::ShowToast(const std::u16string& text, int /*duration*/) {
  Program::ShowToast(text, kToastMilliseconds);
}

std::u16string DesktopDevice::GetLaunchArguments() {
  std::u16string line;
  for (const std::string& argument : System::Arguments()) {
    if (!line.empty()) line += u' ';
    const std::u16string text = ToUtf16(argument);
    const bool quoted = text.empty() || text.find_first_of(u" \u3000") != text.npos;
    line += quoted ? u'"' + text + u'"' : text;
  }
  return line;
}

std::shared_ptr<DeviceWorker> DesktopDevice::LaunchBonusFlowAsync(const std::u16string& /*data*/,
                                                                  int /*request_code*/) {
  return std::make_shared<FinishedBonusFlow>();
}

/// A desktop has no sheet of programs to share with: the text goes to the clipboard.
void DesktopDevice::StartChooser(const Intent& intent) {
  for (const auto& [key, value] : intent.extras) {
    const auto* text = std::get_if<std::u16string>(&value);
    if (key == u"android.intent.extra.TEXT" && text) Copy(*text);
  }
}

void DesktopDevice::Copy(const std::u16string& text) {
  Window::SetClipboard(text);
  ShowToast(Words::Say(u"クリップボードにコピーしました", u"Copied to the clipboard"), 0);
}

void DesktopDevice::ShowDetailsSettings() {
  ShowToast(Words::Say(u"このパソコンでは設定の必要はありません",
                       u"There is nothing to set on this computer"),
            0);
}
void DesktopDevice::LaunchSetting() {
  ShowDetailsSettings();
}

void DesktopDevice::RequestPermission(const std::u16string& name) {
  Program::SendMessage("OnPermit", name);
}

/// Many desktops have no mail program, so the text can be pasted too; of one with a code only that,
/// which the program takes without the words around it.
void DesktopDevice::LaunchMailer(const std::u16string& subject, const std::u16string& text,
                                 const std::u16string& code) {
  Copy(code.empty() ? text : code);
  System::OpenAddress("mailto:?subject=" + EncodeForMail(subject) + "&body=" + EncodeForMail(text));
}

void DesktopDevice::LaunchUrl(const std::u16string& url) {
  System::OpenAddress(ToUtf8(url));
  // The page lives on in the browser; for the program it has gone.
  Program::SendMessage("OnWebViewClose", url);
}

}  // namespace host
