/*
 * Gets the news list from the server, or from the device when that fails, and loads a picture for
 * each entry. The result is all or nothing: one picture that can't be had empties the whole list.
 * Copies are written only after a fresh list and all its pictures have loaded, so that a later
 * start can do without the server.
 */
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
#include "host/base/failures.h"
#include "host/base/text.h"
#include "host/files/picture.h"
#include "javalib/numbers.h"
#include "javalib/url_encoder.h"

namespace game {
namespace {

const std::u16string kListFile = u"news.bin";

std::optional<Bytes> ReadCopy(const std::u16string& name) {
  std::optional<Bytes> copy = Storage::Read(Storage::MEDIA_DATAFOLDER, true, u"news/" + name);
  // An empty file counts as no copy.
  return copy && !copy->empty() ? copy : std::nullopt;
}

void WriteCopy(const std::u16string& name, const Bytes& data) {
  Storage::Write(Storage::MEDIA_DATAFOLDER, true, u"news/" + name, data);
}

/// None for an empty answer too. A server that can't be reached is the ordinary way of things.
std::optional<Bytes> FetchList() {
  constexpr int kAndroid = 0;
  std::u16string language = Language::GetLanguageCode();
  // The server gets the code without hyphens, so zh-TW would go out as zhTW.
  std::erase(language, u'-');
  const std::u16string url = GetNewsServer() + u"com/cgi/getCommonNews.php?lang=" + language +
                             u"&platform=" + JInteger::ToString(kAndroid) + u"&gid=" +
                             JInteger::ToString(Config::PID);
  try {
    Bytes answer = VelmoBase::GetInstance().Connect(url, std::nullopt);
    if (!answer.empty()) return answer;
  } catch (const std::exception&) {
    Log::Info(u"サーバ取得に失敗したため、端末からお知らせ情報を復帰します。");
  }
  return std::nullopt;
}

/// Small files can hold pictures that would fill the memory.
bool IsGiant(const Bytes& file) {
  constexpr int kLongestSide = 2048;
  const auto size = host::ReadPictureSize(file);
  // Exactly 2048 still passes. A file whose size can't be read isn't called giant and is left for
  // the image loader to judge.
  return size && std::max(size->width, size->height) > kLongestSide;
}

Bytes FindImage(const std::u16string& name) {
  // A copy wins even when the list is fresh, so a picture that changes on the server under the
  // same name isn't fetched again. A giant copy is passed over and fetched anew.
  if (std::optional<Bytes> copy = ReadCopy(name); copy && !IsGiant(*copy)) return *std::move(copy);
  // Comes after the look at the copy, so stored pictures need no connection.
  VelmoBase::RequireOnline();
  const std::u16string url =
      GetNewsServer() + u"com/news/android/res/getImgData.php?img=" + URLEncoder::Encode(name);
  Bytes file = Http::Connect(url, std::nullopt, false);
  if (IsGiant(file)) throw InvalidDataException(u"It is wider or taller than 2048 pixels.");
  return file;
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
  // Runs parallel to entries: the file at an index belongs to the entry at that index.
  std::vector<Bytes> files;
  for (NewsEntry& entry : entries) {
    try {
      files.push_back(FindImage(entry.imageName));
      entry.image = Image::Load(files.back(), Image::Format::Default, Image::Filter::Default);
    } catch (const InterruptedException&) {
      return {};  // the player quits
    } catch (const std::exception& failure) {
      Log::Info(u"バナー画像の取得に失敗しました。");
      host::Failures::Report("fetching the news picture " + host::ToUtf8(entry.imageName), failure);
      return {};
    }
  }
  // Pictures first and the list last: if writing stops halfway, the old list is still there and no
  // new list names a picture that wasn't written yet.
  if (fresh) {
    for (size_t i = 0; i < files.size(); ++i) WriteCopy(entries[i].imageName, files[i]);
    WriteCopy(kListFile, *fresh);
  }
  return entries;
}

}  // namespace game
