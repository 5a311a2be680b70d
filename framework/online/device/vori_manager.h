#pragma once

#include <atomic>
#include <cstdint>
#include <vector>

#include "javalib/bytes.h"

// This game doesn't use it.
namespace velmo::loom {

/// Opens the chat and the rankings of the maker's social application. A game that offers them
/// derives its own.
class VoriManager {
 public:
  static constexpr int TYPE_CHAT = 0;
  static constexpr int TYPE_RANKING = 1;

  virtual ~VoriManager();

  /// None before the game has made one.
  static VoriManager* GetInstance() { return instance_; }

  bool IsEnabled() const;
  /// Saves everything first: the game may not get the front back.
  void Open(int type, int number);

 protected:
  VoriManager();

  virtual std::vector<std::vector<int64_t>> GetScoreList() const = 0;
  /// Whether it is on offer outside Japan.
  virtual bool IsGlobal() const = 0;

 private:
  Bytes WriteSendData(int type, int number) const;

  static inline std::atomic<VoriManager*> instance_ = nullptr;
};

}  // namespace velmo::loom
