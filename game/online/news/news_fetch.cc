#include "game/online/news/news_fetch.h"

#include <optional>

#include "framework/io/files/storage.h"
#include "framework/lang/language.h"
#include "framework/online/http.h"
#include "framework/online/velmo_base.h"
#include "framework/resources/image/image.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "game/util/online_settings.h"
#include "host/files/picture.h"
#include "javalib/numbers.h"
#include "javalib/url_encoder.h"

namespace game {
namespace {

const std::u16string kListFile = u"news.bin";

std::optional<Bytes> ReadCopy(const std::u16string& name) {
  std::optional<Bytes> copy = Storage::Read(Storage::MEDIA_DATAFOLDER, true, u"news/" + name);
  return copy && !copy->empty() ? copy : std::nullopt;
}

void WriteCopy(const std::u16string& name, const Bytes& data) {
  Storage::Write(Storage::MEDIA_DATAFOLDER, true, u"news/" + name, data);
}

/// None for an empty answer too. A server that can't be reached is the ordinary way of things.
std::optional<Bytes> Ask(std::u16string_view complaint, auto request) {
  if (VelmoBase::OfflineMode()) return std::nullopt;
  try {
    Bytes answer = request();
    if (!answer.empty()) return answer;
  } catch (const std::exception&) {
    Log::Info(complaint);
  }
  return std::nullopt;
}

std::optional<Bytes> FetchList() {
  constexpr int kAndroid = 0;
  std::u16string language = Language::GetLanguageCode();
  std::erase(language, u'-');
  const std::u16string url = GetNewsServer() + u"com/cgi/getCommonNews.php?lang=" + language +
                             u"&platform=" + JInteger::ToString(kAndroid) + u"&gid=" +
                             JInteger::ToString(Config::PID);
  return Ask(u"サーバ取得に失敗したため、端末からお知らせ情報を復帰します。",
             [&] { return VelmoBase::GetInstance().Connect(url, std::nullopt); });
}

/// Small files can hold pictures that would fill the memory.
std::optional<Bytes> WithoutGiants(std::optional<Bytes> file) {
  constexpr int kLongestSide = 2048;
  const auto size = file ? host::ReadPictureSize(*file) : std::nullopt;
  const bool isGiant = size && std::max(size->width, size->height) > kLongestSide;
  return isGiant ? std::nullopt : std::move(file);
}

std::optional<Bytes> FindImage(const std::u16string& name) {
  if (std::optional<Bytes> copy = WithoutGiants(ReadCopy(name))) return copy;
  const std::u16string url =
      GetNewsServer() + u"com/news/android/res/getImgData.php?img=" + URLEncoder::Encode(name);
  return WithoutGiants(Ask(u"バナー画像の取得に失敗しました。",
                           [&] { return Http::Connect(url, std::nullopt, false); }));
}

}  // namespace

const std::u16string& GetNewsServer() {
  const OnlineSettings& settings = OnlineSettings::Get();
  return Config::DEBUG ? settings.testNewsServer : settings.newsServer;
}

std::vector<NewsEntry> GetNewsData() {
  const std::optional<Bytes> fresh = FetchList();
  const std::optional<Bytes> list = fresh ? fresh : ReadCopy(kListFile);
  if (!list) return {};
  std::vector<NewsEntry> entries = ParseNewsList(*list);
  std::vector<Bytes> files;
  for (NewsEntry& entry : entries) {
    std::optional<Bytes> file = FindImage(entry.imageName);
    if (!file) return {};
    entry.image = Image::Load(*file, Image::Format::Default, Image::Filter::Default);
    files.push_back(std::move(*file));
  }
  if (fresh) {
    for (size_t i = 0; i < files.size(); ++i) WriteCopy(entries[i].imageName, files[i]);
    WriteCopy(kListFile, *fresh);
  }
  return entries;
}

}  // namespace game
