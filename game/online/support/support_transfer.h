#pragma once

#include <atomic>
#include <cstddef>
#include <optional>
#include <string>
#include <vector>

#include "game/util/framework.h"
#include "javalib/bytes.h"

namespace game {

/// Data on its way to the maker's support, or from there, in pieces. A run raises at the first
/// failure, and the next run goes on with that piece. Its screen and one worker at a time share it.
class SupportTransfer {
 public:
  static constexpr size_t kPieceSize = 5120000;

  virtual ~SupportTransfer() = default;
  /// On a worker.
  void Run();
  /// In percent, from any thread.
  int GetProgress() const { return taskMax_ == 0 ? 0 : done_ * 100 / taskMax_; }

 protected:
  /// Answers how many pieces there are.
  virtual int Prepare() = 0;
  virtual void Move(int piece) = 0;
  virtual void Conclude() {}

 private:
  std::atomic<int> taskMax_ = 0, done_ = 0;
};

/// A text about the device, then the data.
class SupportUpload final : public SupportTransfer {
 public:
  /// `id` is one of `SupportData`'s. By `date` the server tells which pieces belong together.
  SupportUpload(int id, std::u16string date) : id_(id), date_(std::move(date)) {}

 private:
  int Prepare() override;
  void Move(int piece) override;

  const int id_;
  const std::u16string date_;
  Bytes info_, data_;
};

/// Fetches what support has published under a code and stores it. Only then is the server told to
/// delete it, so that nothing is lost on the way.
class SupportDownload final : public SupportTransfer {
 public:
  enum class Outcome { kNothingThere, kNoSave, kStored };

  /// An empty code asks for the player's own upload, which stays on the server.
  explicit SupportDownload(std::u16string code) : code_(std::move(code)) {}

  /// After a run that succeeded.
  Outcome GetOutcome() const { return outcome_.value(); }

 private:
  int Prepare() override;
  void Move(int piece) override;
  void Conclude() override;

  Bytes Fetch(const std::u16string& what) const;
  Outcome Store() const;

  const std::u16string code_;
  Bytes recv_;
  std::optional<Outcome> outcome_;
};

}  // namespace game
