#include "framework/online/promotion/lineup_data.h"

#include <algorithm>

#include "framework/io/codecs/compressor.h"
#include "framework/lang/language.h"
#include "framework/online/promotion/lineup_sources.h"
#include "framework/online/velmo_base.h"
#include "framework/resources/image/image.h"
#include "framework/settings/config.h"
#include "framework/util/text/string_util.h"
#include "framework/util/text/web_address.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

using Texts = std::vector<std::u16string>;

enum Part : size_t { kText, kUrl, kFileSuffix, kPriority, kRatios, kPartCount };

Texts SplitInto(size_t count, std::u16string_view text, std::u16string_view separator) {
  Texts parts = StringUtil::Split(text, separator);
  if (parts.size() < count)
    throw InvalidDataException(u"A lineup is not whole: " + std::u16string(text));
  return parts;
}

bool IsOnSale(int gameId) {
  const std::vector<GameAppli> apps = VelmoBase::GetInstance().GetAppList(true, true);
  return std::ranges::count(apps, gameId, &GameAppli::Pid) > 0;
}

/// Adds what may be shown of one game's lineups to the lists of their languages.
void ReadLine(const Texts& fields, std::u16string_view storeLink,
              std::vector<Lineups>& byLanguage) {
  const int gameId = JInteger::ParseInt(fields.at(0));
  byLanguage.resize(std::max(byLanguage.size(), fields.size() - 1));
  for (size_t field = 1; field < fields.size(); ++field) {
    if (fields[field].empty()) continue;
    auto lineup = std::make_shared<LineupData>(LineupData::Load(gameId, fields[field], storeLink));
    if (lineup->GetRatio() > 0) byLanguage[field - 1].push_back(std::move(lineup));
  }
}

}  // namespace

LineupData LineupData::Load(int gameId, std::u16string_view src, std::u16string_view storeLink) {
  const Texts parts = SplitInto(kPartCount, src, u"@");
  if (gameId < 0 || gameId > kLargestGameId) {
    throw InvalidDataException(u"No game has the id " + JInteger::ToString(gameId));
  }
  if (parts[kFileSuffix].find_first_of(u"/\\") != std::u16string::npos) {
    throw InvalidDataException(u"A banner's name holds a path: " + parts[kFileSuffix]);
  }
  const std::u16string& url = parts[kUrl];
  LineupData lineup;
  lineup.gameId_ = gameId;
  lineup.explain_ = parts[kText];
  lineup.url_ =
      url.empty() || WebAddress::Is(url) ? url : StringUtil::Replace(storeLink, u"<0>", url);
  lineup.file_ = parts[kFileSuffix];
  lineup.priority_ = JInteger::ParseInt(parts[kPriority]);
  for (const std::u16string& ratio : SplitInto(1, parts[kRatios], u"&")) {
    const Texts pair = SplitInto(2, ratio, u",");
    lineup.ratio_.push_back({JInteger::ParseInt(pair[0]), JInteger::ParseInt(pair[1])});
  }
  return lineup;
}

int LineupData::GetRatio() const {
  if (explain_.empty() || url_.empty() || gameId_ == Config::PID || !IsOnSale(gameId_)) return 0;
  const auto own = std::find_if(ratio_.begin() + 1, ratio_.end(), [](const Ratio& ratio) {
    return ratio.productNumber == Config::PID && ratio.weight != -1;
  });
  return std::max((own != ratio_.end() ? *own : ratio_.front()).weight, 0);
}

std::u16string LineupData::GetFileName() const {
  return u"gm" + JInteger::ToString(gameId_) + file_ + u".png";
}

bool LineupData::LoadImage() {
  if (image_) return true;
  const std::optional<JarInflater> archive = lineup_sources::OpenPackaged();
  return archive && LoadImage(*archive);
}

bool LineupData::LoadImage(const JarInflater& archive) {
  std::optional<Bytes> file = archive.GetData(GetFileName());
  if (!file) file = lineup_sources::GetPreferences(GetFileName());
  if (file) SetImage(*file);
  return image_ != nullptr;
}

void LineupData::SetImage(std::span<const uint8_t> file) {
  image_ = Image::Load(file, Image::DEFAULT_FORMAT, Image::DEFAULT_FILTER);
}

Lineups ReadLineupList(std::span<const uint8_t> data, std::u16string_view storeLink) {
  std::vector<Lineups> byLanguage;
  const std::u16string text = JString::New(Compressor::Expand(data));
  for (const std::u16string& line : StringUtil::Split(text, u"\n", true)) {
    ReadLine(StringUtil::Split(line, u"\t"), storeLink, byLanguage);
  }
  byLanguage.resize(static_cast<size_t>(Language::Get()) + 1);
  const auto nearest = std::find_if(byLanguage.rbegin(), byLanguage.rend(),
                                    [](const Lineups& lineups) { return !lineups.empty(); });
  return nearest != byLanguage.rend() ? *nearest : Lineups();
}

}  // namespace velmo::loom
