#pragma once

#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

namespace host {

/// The engine's store of small settings by key, kept in one file that only the user can read.
/// Usable from any thread; what is set survives a crash once `Save` has returned.
class Preferences {
 public:
  using Value = std::variant<int, float, std::u16string>;

  /// The store of this run, in the folder that `System::DataFolder` names.
  static Preferences& Get();
  /// A damaged file is put aside as `path` + "_damaged" and said in the log.
  explicit Preferences(std::string path);

  /// The value under a key when there is one of that kind.
  template <typename T>
  std::optional<T> Find(std::u16string_view key) const {
    const std::lock_guard guard(lock_);
    const auto found = values_.find(key);
    if (found == values_.end() || !std::holds_alternative<T>(found->second)) return std::nullopt;
    return std::get<T>(found->second);
  }
  bool Has(std::u16string_view key) const;
  void Set(std::u16string_view key, Value value);
  void Delete(std::u16string_view key);
  void DeleteAll();
  void Save();

 private:
  void Load();

  const std::string path_;
  mutable std::mutex lock_;
  std::map<std::u16string, Value, std::less<>> values_;
  bool changed_ = false;
};

}  // namespace host
