#include "framework/online/promotion/lineup_manager.h"

#include <algorithm>
#include <numeric>

#include "framework/io/streams/stream_util.h"
#include "framework/online/promotion/lineup_sources.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/log.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/jrandom.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

using namespace lineup_sources;

/// Outweighs all ratios together.
constexpr int64_t kFirstShowingWeight = 10'000'000;

std::u16string StoreLink() {
  const std::u16string package = VelmoPlugin::GetPackageName();
  return u"market://details?id=<0>&referrer=utm_source%3Dappli%26utm_medium%3Dhouse_ad"
         u"%26utm_content%3D" +
         package.substr(package.rfind(u'.') + 1) + u"_title%26utm_campaign%3Dbanner";
}

/// The game does without what can't be had: these are only adverts.
void TryTo(const std::u16string& what, const std::function<void()>& work) {
  try {
    work();
  } catch (const std::exception& failure) {
    Log::Info(u"Could not " + what + u": " + Describe(failure));
  }
}

/// A download comes before the package. Empty when neither has it.
Bytes ReadNewest(std::u16string_view file, const JarInflater& archive) {
  Bytes stored = GetPreferences(file).value_or(Bytes());
  return stored.empty() ? archive.GetData(file).value_or(Bytes()) : stored;
}

void DownloadList(const JarInflater& archive) {
  const auto download = ConnectLineupList(JString::New(ReadNewest(kTimeFile, archive)));
  if (!download) return;
  PutPreferences(kListFile, download->list);
  PutPreferences(kTimeFile, download->time);
  CopyListToSources(*download);
}

void LoadBanner(LineupData& lineup, const JarInflater& archive) {
  if (lineup.LoadImage(archive)) return;
  const Bytes file = ConnectLineupImage(lineup.GetFileName());
  if (file.empty()) return;
  lineup.SetImage(file);  // first: what is no picture must not be kept
  PutPreferences(lineup.GetFileName(), file);
}

/// None when nothing has weight.
std::optional<size_t> Roll(const std::vector<int64_t>& weights, JRandom& random) {
  const int64_t total = std::reduce(weights.begin(), weights.end());
  if (total < 1) return std::nullopt;
  int64_t lot = random.NextLong() % total;
  size_t rolled = 0;
  while ((lot -= weights[rolled]) >= 0) ++rolled;
  return rolled;
}

}  // namespace

LineupManager::LineupManager() {
  instance_ = this;
}

LineupManager::~LineupManager() {
  LineupManager* self = this;
  instance_.compare_exchange_strong(self, nullptr);
}

void LineupManager::Start(int num) {
  const std::optional<JarInflater> archive = OpenPackaged();
  if (!archive) return;
  TryTo(u"refresh the lineups", [&] { DownloadList(*archive); });
  LoadLineupList(*archive);
  TryTo(u"copy the banners", [&] { CopyBannersToSources(lineupList_); });
  MakeRoomForCounts();

  const auto wanted = static_cast<size_t>(std::max(num, 0));
  Lineups picked = Pick(wanted, *archive);
  if (picked.size() < wanted) return UnloadImage();
  showLineups_ = std::move(picked);
  const std::lock_guard guard(lock_);
  for (const auto& lineup : showLineups_) ++showCount_.at(static_cast<size_t>(lineup->GetGameId()));
}

const Lineups& LineupManager::GetLineups() {
  if (!lineupList_.empty()) return lineupList_;
  if (const std::optional<JarInflater> archive = OpenPackaged()) LoadLineupList(*archive);
  return lineupList_;
}

void LineupManager::LoadLineupList(const JarInflater& archive) {
  TryTo(u"read the lineups",
        [&] { lineupList_ = ReadLineupList(ReadNewest(kListFile, archive), StoreLink()); });
}

void LineupManager::MakeRoomForCounts() {
  const std::lock_guard guard(lock_);
  for (const auto& lineup : lineupList_) {
    showCount_.resize(std::max(showCount_.size(), static_cast<size_t>(lineup->GetGameId()) + 1));
  }
}

bool LineupManager::WasShown(int gameId) const {
  const std::lock_guard guard(lock_);
  return showCount_.at(static_cast<size_t>(gameId)) != 0;
}

Lineups LineupManager::Pick(size_t num, const JarInflater& archive) const {
  std::vector<int64_t> weights;
  for (const auto& lineup : lineupList_) {
    const bool first = lineup->GetPriority() > 0 && !WasShown(lineup->GetGameId());
    weights.push_back(lineup->GetRatio() + (first ? kFirstShowingWeight : 0));
  }
  JRandom random;
  Lineups picked;
  while (picked.size() < num) {
    const std::optional<size_t> rolled = Roll(weights, random);
    if (!rolled) break;
    weights[*rolled] = 0;
    const auto& lineup = lineupList_[*rolled];
    TryTo(u"load a banner", [&] { LoadBanner(*lineup, archive); });
    if (lineup->GetImage()) picked.push_back(lineup);
  }
  return picked;
}

void LineupManager::UnloadImage() {
  for (const auto& lineup : lineupList_) lineup->UnloadImage();
}

Bytes LineupManager::Write() const {
  const std::lock_guard guard(lock_);
  ByteArrayOutputStream os;
  StreamUtil::WriteShort(os, static_cast<int>(showCount_.size()));
  for (const int count : showCount_) StreamUtil::WriteByte(os, count);
  return os.ToByteArray();
}

void LineupManager::Load(std::span<const uint8_t> data) {
  ByteArrayInputStream stream(data);
  std::vector<int> counts;
  for (int left = StreamUtil::ReadShort(stream); left > 0; --left) {
    counts.push_back(StreamUtil::ReadByte(stream));
  }
  const std::lock_guard guard(lock_);
  showCount_ = std::move(counts);
}

}  // namespace velmo::loom
