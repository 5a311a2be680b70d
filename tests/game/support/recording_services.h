#pragma once

#include <optional>
#include <set>
#include <vector>

#include "game/state/services.h"

namespace game {

/// Stands in for the online services: keeps what the saves tell it, and gives what a test put in.
class RecordingServices : public Services {
 public:
  std::set<Offer> offers;
  std::optional<Bytes> systemBlock;
  Bytes gameBlock;
  std::optional<bool> carriedOver;  // of the last new game
  std::vector<std::vector<MedalChange>> medalLogs;

  bool IsOnOffer(Offer offer) override { return offers.contains(offer); }
  std::optional<Bytes> Write() override { return systemBlock; }
  Bytes WriteGame() override { return gameBlock; }
  void LoadGame(std::span<const uint8_t> block) override {
    gameBlock.assign(block.begin(), block.end());
  }
  void NewGame(bool carried) override { carriedOver = carried; }
  void SendCoinLog(std::span<const MedalChange> log) override {
    medalLogs.emplace_back(log.begin(), log.end());
  }
};

}  // namespace game
