#include "framework/online/promotion/app_list.h"

#include <algorithm>
#include <array>

#include "framework/io/codecs/encrypter.h"
#include "framework/io/files/storage.h"
#include "framework/io/streams/stream_util.h"
#include "framework/lang/language.h"
#include "framework/online/transport/wire.h"
#include "framework/online/velmo_base.h"
#include "framework/settings/config.h"
#include "framework/settings/service_addresses.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/numbers.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

using Fields = std::vector<std::u16string>;

/// The numbers by which the table's first line names its columns.
enum Column {
  kPid = 0,
  kLanguage = 1,
  kName = 2,
  kAndroidPackage = 10,
  kAndroidPrice = 11,
  kAndroidDate = 12,
  kIOSId = 20,
  kIOSPrice = 21,
  kIOSDate = 22,
  kIOSPackage = 23,
  kColumnCount = 50
};

/// Where each column stands in a line.
class Header {
 public:
  explicit Header(const Fields& numbers) {
    for (size_t position = 0; position < numbers.size(); ++position) {
      const int column = JInteger::ParseInt(numbers[position]);
      if (column < 0 || column >= kColumnCount) {
        throw InvalidDataException(u"The list of applications has no column " + numbers[position]);
      }
      positions_[static_cast<size_t>(column)] = position;
    }
  }

  GameAppli Read(const Fields& line) const {
    const auto text = [&](Column column) { return Field(line, column, u""); };
    const auto number = [&](Column column) {
      return JInteger::ParseInt(Field(line, column, u"0"));
    };
    const auto date = [&](Column column) {
      const int64_t day = JLong::ParseLong(Field(line, column, u"-1"));
      return static_cast<int>(day == -1 ? day : std::clamp<int64_t>(day, 0, JInteger::MAX_VALUE));
    };
    return {.Pid = number(kPid),
            .Language = StringEx::ToLowerCase(text(kLanguage)),
            .Name = text(kName),
            .AndPkg = text(kAndroidPackage),
            .AndPrice = number(kAndroidPrice),
            .AndDate = date(kAndroidDate),
            .IOSPkg = text(kIOSPackage),
            .IOSId = text(kIOSId),
            .IOSPrice = number(kIOSPrice),
            .IOSDate = date(kIOSDate)};
  }

 private:
  std::u16string Field(const Fields& line, Column column, const char16_t* absent) const {
    const std::optional<size_t> position = positions_[column];
    if (!position) return absent;
    if (*position >= line.size())
      throw InvalidDataException(u"An application's line is too short.");
    return line[*position];
  }

  std::array<std::optional<size_t>, kColumnCount> positions_;
};

Bytes ReadPackaged() {
  return Storage::Read(Storage::MEDIA_RESOURCE, true, AppList::APPLIST_RESOURCE).value_or(Bytes());
}

Bytes ReadDownloaded() {
  Bytes data =
      Storage::Read(Storage::MEDIA_DATAFOLDER, true, AppList::APPLIST_FILE).value_or(Bytes());
  Encrypter::Decode(data);
  return data;
}

bool IsForPlayer(const GameAppli& app) {
  if (app.Language.empty()) return true;
  if (Language::Japanese()) return app.Language == u"ja";
  return !Language::English() || app.Language == u"en";
}

bool IsReleasedHere(const GameAppli& app) {
  if (Config::APPLI_TYPE == Config::APPLITYPE_ANDROID) return app.IsReleaseAndroid();
  if (Config::APPLI_TYPE == Config::APPLITYPE_IPHONE) return app.IsReleaseIOS();
  return Config::APPLI_TYPE != Config::APPLITYPE_STEAM;
}

}  // namespace

AppTable AppTable::Parse(std::span<const uint8_t> data) {
  if (data.empty()) return {};
  ByteArrayInputStream stream(data);
  AppTable table{.date = StreamUtil::ReadInt(stream)};
  std::optional<Header> header;
  for (const std::u16string& line : StringUtil::Split(wire::ReadText(stream), u"\n", true)) {
    const Fields fields = StringUtil::Split(line, u",");
    if (header) {
      table.apps.push_back(header->Read(fields));
    } else {
      header.emplace(fields);
    }
  }
  return table;
}

AppTable AppList::GetTable() const {
  const std::lock_guard guard(lock_);
  return table_;
}

void AppList::LoadAppList() {
  for (const auto read : {ReadPackaged, ReadDownloaded}) {
    try {
      AppTable table = AppTable::Parse(read());
      const std::lock_guard guard(lock_);
      if (table.date > table_.date) table_ = std::move(table);
    } catch (const std::exception& failure) {
      Log::Info(u"A damaged list of applications is left out", failure);
    }
  }
}

std::vector<GameAppli> AppList::GetAppList(bool languageOnly, bool releaseOnly) {
  if (GetTable().apps.empty()) LoadAppList();
  std::vector<GameAppli> apps = GetTable().apps;
  std::erase_if(apps, [&](const GameAppli& app) {
    return (languageOnly && !IsForPlayer(app)) || (releaseOnly && !IsReleasedHere(app));
  });
  return apps;
}

std::optional<Bytes> AppList::ConnectAppList(int localFileDate) {
  const std::u16string script = ServiceAddresses::Join(
      VelmoBase::GetInstance().GetCommonServer(),
      u"com/cgi/appli.php?mode=update&date=" + JInteger::ToString(localFileDate));
  if (!VelmoBase::IsUpdateAppList || script.empty()) return std::nullopt;
  Bytes answer = VelmoBase::Connect(script);
  if (answer.empty()) return std::nullopt;
  return answer;
}

void AppList::RefreshAppList() {
  try {
    std::optional<Bytes> data = ConnectAppList(GetTable().date);
    if (!data) return;
    {
      AppTable table = AppTable::Parse(*data);
      const std::lock_guard guard(lock_);
      table_ = std::move(table);
    }
    Encrypter::Encode(*data);
    Storage::Write(Storage::MEDIA_DATAFOLDER, true, APPLIST_FILE, *data);
  } catch (const std::exception& failure) {
    Log::Info(u"The list of applications was not refreshed: " + Describe(failure));
  }
}

}  // namespace velmo::loom
