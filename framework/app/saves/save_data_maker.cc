/*
 * Packs the blocks of a record repeatedly until two packings in a row agree or one ran without an
 * update in between. before_ holds the older packing and blocks_ the newer, both indexed by block
 * id. DataIds and DataMis run in parallel and are sorted by misses, so the blocks to be packed
 * under the hold form the front of the list. Miss counts don't fall, so a block once seen to
 * change stays in that front part.
 */
#include "framework/app/saves/save_data_maker.h"

#include <algorithm>
#include <functional>
#include <numeric>
#include <tuple>
#include <utility>

#include "javalib/exceptions.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int kMaxTries = 4;  // after these everything is packed while the screens are held

/// All values but the byte blocks.
void CopyProperty(Property from, Property& to) {
  // The blocks stay out because Run packs them separately and adds them at the end. The source is
  // taken by value, so its parts can be moved out.
  to.ints = std::move(from.ints);
  to.lngs = std::move(from.lngs);
  to.strs = std::move(from.strs);
  for (int i = 0; i < from.pros.Size(); ++i) CopyProperty(std::move(from.pros[i]), to.pros[i]);
}

/// Keeps the game from being updated.
class UpdateHold {
 public:
  explicit UpdateHold(SaveDataMaker::Game& game) : game_(game) { game_.HoldUpdates(); }
  ~UpdateHold() { Release(); }
  UpdateHold(const UpdateHold&) = delete;
  UpdateHold& operator=(const UpdateHold&) = delete;
  // The first call lets go and later ones return 0, so the destructor covers an early return or an
  // exception without releasing twice.
  int64_t Release() { return std::exchange(held_, false) ? game_.ReleaseUpdates() : 0; }

 private:
  SaveDataMaker::Game& game_;
  bool held_ = true;
};

}  // namespace

std::optional<Property> SaveDataMaker::Run() {
  save_ = UiThread::Run([this] { return source_.ToProperty(); });
  const auto count = static_cast<size_t>(save_.bins.Size());
  before_.resize(count);
  blocks_.resize(count);
  log_.DataIds.resize(count);
  std::iota(log_.DataIds.begin(), log_.DataIds.end(), 0);
  log_.DataMis.resize(count);

  while (true) {
    if (++log_.TryCount > kMaxTries) {
      // On try 5 each block counts as missed, so PackWhileHeld takes them all under the hold.
      for (int& misses : log_.DataMis) ++misses;
    }
    Pass pass;
    if (log_.TryCount == 1) {
      pass = PackWhileRunning(before_);
      if (pass == Pass::kWhole) blocks_ = std::move(before_);
      // A second pass right away fills blocks_, so that Compare has two packings to set side by
      // side.
      if (pass == Pass::kTorn) pass = PackWhileRunning(blocks_);
    } else {
      pass = PackWhileHeld();
    }
    if (pass == Pass::kEnded) return std::nullopt;
    if (pass == Pass::kWhole || Compare()) {
      return std::move(SaveRecorder::SetBin(save_, blocks_));
    }
    SortByMisses();
    if (log_.TryCount > kMaxTries) throw Exception(u"serialize failure (full syncro)");
  }
}

SaveDataMaker::Pass SaveDataMaker::PackWhileRunning(SaveRecorder::Blocks& blocks) {
  if (game_.IsBreak() || !game_.WaitForUpdate()) return Pass::kEnded;
  const int64_t stamp = game_.UpdateStamp();
  if (methods_.prePack) methods_.prePack();
  CopyProperty(UiThread::Run([this] { return source_.ToProperty(); }), save_);
  for (int id : log_.DataIds) {
    if (game_.IsBreak()) return Pass::kEnded;
    blocks[static_cast<size_t>(id)] = methods_.pack(id);
  }
  if (methods_.postPack) methods_.postPack(blocks);
  // An unchanged stamp means that no update fell into the pass, so its blocks belong together.
  return game_.UpdateStamp() == stamp ? Pass::kWhole : Pass::kTorn;
}

SaveDataMaker::Pass SaveDataMaker::PackWhileHeld() {
  if (game_.IsBreak() || !game_.WaitForUpdate()) return Pass::kEnded;
  const auto unsteady = static_cast<size_t>(
      std::ranges::count_if(log_.DataMis, [](int misses) { return misses > 0; }));
  if (!PackHeld(unsteady)) return Pass::kEnded;
  for (size_t i = unsteady; i < log_.DataIds.size(); ++i) {
    if (game_.IsBreak()) return Pass::kEnded;
    const int id = log_.DataIds[i];
    const auto at = static_cast<size_t>(id);
    // The older packing moves to before_, so Compare notices if this block has changed since the
    // last try.
    before_[at] = std::exchange(blocks_[at], methods_.pack(id));
  }
  if (methods_.postPack) methods_.postPack(blocks_);
  return Pass::kTorn;
}

/// Packs the first `count` blocks while the screens are held.
bool SaveDataMaker::PackHeld(size_t count) {
  UpdateHold hold(game_);
  if (methods_.prePack) methods_.prePack();
  CopyProperty(source_.ToProperty(), save_);
  for (size_t i = 0; i < count; ++i) {
    if (game_.IsBreak()) return false;
    const int id = log_.DataIds[i];
    const auto at = static_cast<size_t>(id);
    // Both copies get the same bytes, so Compare doesn't count a block packed under the hold as
    // changed.
    before_[at] = blocks_[at] = methods_.pack(id);
  }
  log_.LockTime = hold.Release();
  log_.LockTotalTime += log_.LockTime;
  return true;
}

/// Whether every block is as it was the time before.
bool SaveDataMaker::Compare() {
  bool same = true;
  for (size_t i = 0; i < log_.DataIds.size(); ++i) {
    const auto id = static_cast<size_t>(log_.DataIds[i]);
    if (before_[id] == blocks_[id]) continue;
    ++log_.DataMis[i];
    same = false;
  }
  return same;
}

void SaveDataMaker::SortByMisses() {
  std::vector<std::pair<int, int>> order;
  for (size_t i = 0; i < log_.DataIds.size(); ++i) {
    order.emplace_back(log_.DataMis[i], log_.DataIds[i]);
  }
  // Ids 0, 1, 2 with misses 0, 2, 1 become 1, 2, 0; equal counts keep their order.
  std::ranges::stable_sort(order, std::greater(), &std::pair<int, int>::first);
  for (size_t i = 0; i < order.size(); ++i) std::tie(log_.DataMis[i], log_.DataIds[i]) = order[i];
}

}  // namespace velmo::loom
