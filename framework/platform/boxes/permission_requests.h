#pragma once

#include <atomic>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// Asks the player for what the device grants only on request. Usable from any thread; the device
/// answers on the UI thread.
class PermissionRequests {
 public:
  /// None while there is no application, of which this is a base.
  static PermissionRequests* GetPermissionRequests() { return theRequests_; }

  enum class Permissions { WRITE_EXTERNAL_STORAGE };
  /// Told the answer. True after a refusal shows the player how to grant it after all.
  using OnRequestPermissionResult = std::function<bool(bool permitted)>;
  using OptionalText = std::optional<std::u16string>;

  static std::u16string GetPermissionName(Permissions permission);

  /// `message` explains the request first; `reboot` ends the program after a grant.
  void RequestPermission(Permissions permission, const OptionalText& message, bool reboot,
                         OnRequestPermissionResult finished);
  void RequestPermission(std::u16string_view name, const OptionalText& message, bool reboot,
                         OnRequestPermissionResult finished);

  std::u16string GetLastPermitPermissionName() const;
  std::u16string GetLastNotPermitPermissionName() const;

 protected:
  PermissionRequests() { theRequests_ = this; }
  virtual ~PermissionRequests() { theRequests_ = nullptr; }

  // The device's answers.
  void OnPermit(const std::u16string& name);
  void OnNotPermit(const std::u16string& name);
  /// Ends the program, so that it starts again with the new permission.
  virtual void Restart() = 0;

 private:
  struct RequestPermissionRecord {
    std::u16string name;
    bool reboot;
    OnRequestPermissionResult finished;
  };

  std::optional<RequestPermissionRecord> TakeRequest(std::u16string_view name);
  void SetLast(std::u16string& last, const std::u16string& name);

  mutable std::mutex lock_;
  std::vector<RequestPermissionRecord> waiting_;
  std::u16string lastPermitted_, lastRefused_;

  static inline std::atomic<PermissionRequests*> theRequests_ = nullptr;
};

}  // namespace velmo::loom
