/*
 * Brings a permission request to one of three ends: a yes at once when the permission is held, a
 * refusal at once when the device no longer asks, or a waiting record and a question to the
 * device. OnPermit or OnNotPermit later takes the record by its name, tells its callback and,
 * where wanted, follows with a restart or a hint. The waiting list and the last answered names are
 * shared between threads and guarded by lock_.
 */
#include "framework/platform/boxes/permission_requests.h"

#include <algorithm>

#include "framework/io/files/player_prefs.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

void ShowAndWait(int type, std::u16string_view title, std::u16string_view text) {
  Dialog dialog(type, title);
  dialog.SetText(text);
  dialog.ShowSelection();
}

/// Counts the requests of a permission over all runs; the first is number 1.
int CountRequest(std::u16string_view name) {
  // Only the part after the last dot counts, as in REQUEST_WRITE_EXTERNAL_STORAGE; for a name
  // without a dot, npos + 1 wraps to 0 and keeps it whole.
  const std::u16string key = u"REQUEST_" + std::u16string(name.substr(name.rfind(u'.') + 1));
  // Reading, raising and saving form one task on the UI thread, so requests from two threads can't
  // get the same number.
  return UiThread::Run([&] {
    const int number = PlayerPrefs::GetInt(key, 1);
    PlayerPrefs::SetInt(key, number + 1);
    PlayerPrefs::Save();
    return number;
  });
}

/// Says how to grant a permission that the device no longer asks for.
void ShowPermissionError(const std::optional<std::u16string>& message) {
  if (!message) {
    ShowAndWait(Dialog::DIALOG_INFO, u"ｴﾗｰ",
                u"アプリ情報>権限から権限を許可して頂く必要があります。");
    return;
  }
  ShowAndWait(Dialog::DIALOG_INFO, u"確認", *message);
  VelmoPlugin::ShowDetailsSettings();
}

}  // namespace

std::u16string PermissionRequests::GetPermissionName(Permissions permission) {
  switch (permission) {
    case Permissions::WRITE_EXTERNAL_STORAGE:
      return u"android.permission.WRITE_EXTERNAL_STORAGE";
  }
  return u"";
}

void PermissionRequests::RequestPermission(Permissions permission, const OptionalText& message,
                                           bool reboot, OnRequestPermissionResult finished) {
  RequestPermission(GetPermissionName(permission), message, reboot, std::move(finished));
}

void PermissionRequests::RequestPermission(std::u16string_view name, const OptionalText& message,
                                           bool reboot, OnRequestPermissionResult finished) {
  if (VelmoPlugin::HasPermission(name)) {
    if (finished) UiThread::Run([&] { finished(true); });
    return;
  }
  // The first request has number 1 and skips the device's check below, so it goes on to the
  // question.
  const bool askedBefore = CountRequest(name) > 1;
  if (askedBefore && VelmoPlugin::CheckPermissionConfirmAfter(name)) {
    // Only a callback that returns true brings up the hint; without a callback the refusal passes
    // silently.
    if (finished && UiThread::Run([&] { return finished(false); })) ShowPermissionError(message);
    return;
  }
  if (message) ShowAndWait(Dialog::DIALOG_INFO, u"確認", *message);
  {
    // The record must be in the list before the device is asked, or a quick answer would find
    // nothing to take. The lock is released before that call, which waits for the UI thread, where
    // an answer may itself be waiting for the lock.
    const std::lock_guard guard(lock_);
    waiting_.push_back({std::u16string(name), reboot, std::move(finished)});
  }
  VelmoPlugin::RequestPermission2(name);
}

std::optional<PermissionRequests::RequestPermissionRecord> PermissionRequests::TakeRequest(
    std::u16string_view name) {
  const std::lock_guard guard(lock_);
  // Takes the oldest request of that name; when several wait for the same permission, each answer
  // settles one.
  const auto found = std::ranges::find(waiting_, name, &RequestPermissionRecord::name);
  if (found == waiting_.end()) return std::nullopt;
  std::optional<RequestPermissionRecord> request = std::move(*found);
  waiting_.erase(found);
  return request;
}

void PermissionRequests::OnPermit(const std::u16string& name) {
  SetLast(lastPermitted_, name);
  // The request leaves the list and the lock is free before the callback runs, so the callback may
  // itself request a permission.
  const std::optional<RequestPermissionRecord> request = TakeRequest(name);
  if (!request) return;
  if (request->finished) request->finished(true);
  if (!request->reboot) return;
  Dialog dialog(Dialog::DIALOG_INFO, u"確認");
  dialog.SetText(u"アプリを再起動してください。");
  dialog.Show([this](int) { Restart(); });
}

void PermissionRequests::OnNotPermit(const std::u16string& name) {
  SetLast(lastRefused_, name);
  const std::optional<RequestPermissionRecord> request = TakeRequest(name);
  if (request && request->finished && request->finished(false)) ShowPermissionError(std::nullopt);
}

void PermissionRequests::SetLast(std::u16string& last, const std::u16string& name) {
  const std::lock_guard guard(lock_);
  last = name;
}

std::u16string PermissionRequests::GetLastPermitPermissionName() const {
  const std::lock_guard guard(lock_);
  return lastPermitted_;
}

std::u16string PermissionRequests::GetLastNotPermitPermissionName() const {
  const std::lock_guard guard(lock_);
  return lastRefused_;
}

}  // namespace velmo::loom
