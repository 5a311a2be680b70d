/*
 * Keeps a list of timed texts in memory and in the preferences. The constructor reads the stored
 * form, Add inserts by time, and TakeDue cuts off the front of the list, which works because the
 * order by time is kept. Changes are written back at once through Save.
 */
#include "host/device/notification_list.h"

#include <algorithm>
#include <charconv>

#include "host/base/text.h"

namespace host {
namespace {

constexpr std::u16string_view kKey = u"notifications";
// Control characters that no shown text holds keep the fields and the entries apart.
constexpr char16_t kField = 0x1F, kEntry = 0x1E;

std::vector<std::u16string_view> Split(std::u16string_view text, char16_t separator) {
  std::vector<std::u16string_view> parts;
  for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1)) {
    parts.push_back(text.substr(0, end));
  }
  parts.push_back(text);
  return parts;
}

// A separator inside a text would split its entry into the wrong number of fields when it is read
// back.
std::u16string WithoutControls(std::u16string text) {
  std::erase_if(text, [](char16_t c) { return c == kField || c == kEntry; });
  return text;
}

}  // namespace

NotificationList::NotificationList(Preferences& store) : store_(store) {
  const std::u16string stored = store_.Find<std::u16string>(kKey).value_or(u"");
  for (const std::u16string_view entry : Split(stored, kEntry)) {
    const auto fields = Split(entry, kField);
    // An empty store splits into one entry with one empty field, which is dropped here.
    if (fields.size() != 3) continue;
    const std::string time = ToUtf8(fields[0]);
    Notification notification{0, std::u16string(fields[1]), std::u16string(fields[2])};
    // An unreadable number leaves the time at 0.
    std::from_chars(time.data(), time.data() + time.size(), notification.time);
    waiting_.push_back(std::move(notification));
  }
}

void NotificationList::Add(int64_t time, const std::u16string& text, const std::u16string& option) {
  // Equal times keep the order in which they were added: a new 20 goes after 10 and 20 but before
  // 30.
  const auto later = std::find_if(waiting_.begin(), waiting_.end(),
                                  [time](const Notification& other) { return other.time > time; });
  waiting_.insert(later, {time, WithoutControls(text), WithoutControls(option)});
  Save();
}

void NotificationList::Clear() {
  if (waiting_.empty()) return;
  waiting_.clear();
  Save();
}

std::vector<std::u16string> NotificationList::TakeDue(int64_t now) {
  std::vector<std::u16string> texts;
  const auto first_later =
      std::find_if(waiting_.begin(), waiting_.end(),
                   [now](const Notification& notification) { return notification.time > now; });
  for (auto due = waiting_.begin(); due != first_later; ++due) texts.push_back(due->text);
  // Without anything due the store is not written, so frequent calls cost little.
  if (texts.empty()) return texts;
  waiting_.erase(waiting_.begin(), first_later);
  Save();
  return texts;
}

void NotificationList::Save() {
  std::u16string list;
  for (const Notification& notification : waiting_) {
    if (!list.empty()) list += kEntry;
    list += ToUtf16(std::to_string(notification.time)) + kField + notification.text + kField +
            notification.option;
  }
  store_.Set(kKey, std::move(list));
  store_.Save();
}

}  // namespace host
