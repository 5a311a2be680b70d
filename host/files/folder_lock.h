#pragma once

#include <string>

namespace host {

/// Keeps a folder for this program as long as it lives. The system frees it with the program,
/// however that ends, and programs that this one opens don't inherit it.
class FolderLock {
 public:
  explicit FolderLock(const std::string& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

  /// Another program keeps the folder. Where a disk knows no locks, nobody does.
  bool IsTaken() const { return taken_; }

 private:
  const int descriptor_;
  const bool taken_;
};

}  // namespace host
