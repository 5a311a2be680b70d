/*
 * Moves a save to support or back, one bounded piece at a time. An upload is first cut into a list
 * of tasks, a text about the device and then the data, and each task is posted under one dated
 * name. A download asks for the size, then for pieces at rising positions until that size is
 * reached, and only then has the published file removed. Every request passes through Send, which
 * insists on being online before it connects.
 */
#include "framework/online/requests/support_report.h"

#include <algorithm>

#include "framework/online/http.h"
#include "framework/online/transport/wire.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/loading/load_task.h"
#include "framework/settings/config.h"
#include "framework/settings/service_addresses.h"
#include "framework/util/text/string_util.h"
#include "framework/util/ui_exception.h"
#include "javalib/jcalendar.h"
#include "javalib/jlocale.h"
#include "javalib/jstring.h"
#include "javalib/string_ex.h"
#include "javalib/url_encoder.h"

namespace velmo::loom {
namespace {

using Text = std::u16string;

// The second line of an "NG" answer when nothing lies under the code. SpSize turns it into size 0,
// while other refusals raise.
constexpr std::u16string_view kNothingStored = u"-200";

Text Number(size_t number) {
  return JLong::ToString(static_cast<int64_t>(number));
}

Text Address(const Text& parameters) {
  // URL_SP already opens the query with "?pid=", so whatever is added here has to begin with "&".
  return ServiceAddresses::Join(SupportReport::URL_SP(),
                                u"&ver=" + JInteger::ToString(Config::APPLI_VERSION) + parameters);
}

Text FileOf(std::u16string_view code) {
  // The code "AB1" gives "AB1.bin"; without a code it is the fixed name of the player's own
  // upload.
  return code.empty() ? u"save.bin" : URLEncoder::Encode(Text(code) + u".bin");
}

Bytes Send(std::u16string_view url, const RequestBody& send, bool check) {
  VelmoBase::RequireOnline();
  return Http::Connect(url, send, check);
}

/// Downloads come without "OK" in front.
Bytes Load(std::u16string_view code, const Text& parameters) {
  return Send(Address(u"&load=" + FileOf(code) + parameters), std::nullopt, false);
}

void Report(Progress* progress, size_t done, size_t total) {
  // Multiplying first keeps the whole percents: 3 of 8 gives 300 / 8 = 37. The total must not be
  // 0, which the callers ensure with 1, a task list that holds at least the text, or a size that
  // their loop has found to be above 0.
  if (progress) progress->SetValue(static_cast<int32_t>(done * 100 / total));
}

Text DeviceModel() {
  if (Config::LOOM_EDITOR) return u"Editor";
  return Config::APPLI_TYPE == Config::APPLITYPE_ANDROID ? VelmoPlugin::GetModel() : u"iOS";
}

/// The script and the code of the request that failed last, as a line; nothing when none did.
Text FailedRequest() {
  const Text path = Http::ForLog(Http::GetErrorUrl());
  if (path.empty()) return {};
  // A path "a/save.php" with code 500 gives the line "save,500". Without a slash rfind returns
  // npos, and npos + 1 is 0, so the whole path counts as the file.
  const Text file = path.substr(path.rfind(u'/') + 1);
  return file.substr(0, file.rfind(u'.')) + u"," + JInteger::ToString(Http::GetErrorCode()) + u"\n";
}

Text DescribeWithStatus(const std::exception_ptr& error) {
  // An exception_ptr shows its type only when it is thrown again. The two types caught by name
  // have a status to append after a comma; anything else is described alone.
  try {
    std::rethrow_exception(error);
  } catch (const ConnectionException& failure) {
    return Describe(failure) + u"," + JInteger::ToString(failure.GetStatus());
  } catch (const UIException& failure) {
    return Describe(failure) + u"," + JInteger::ToString(failure.GetStatus());
  } catch (...) {
    return Describe(error);
  }
}

Text InformationText(std::u16string_view infomation, const std::exception_ptr& error) {
  const Text userId = VelmoBase::GetInstance().GetUserId();
  Text text = u"dev=" + Config::GetPlatform() + u"[" + DeviceModel() + u"]\n";
  text += u"ver=" + JInteger::ToString(Config::APPLI_VERSION) + u"\n";
  if (!userId.empty()) text += u"userid=" + userId + u"\n";
  text += u"locale=" + JLocale::GetDefault().ToString() + u"\n";
  text += infomation;
  // The caller's text may lack its last line break, and "error=" has to start a line of its own.
  if (!text.ends_with(u'\n')) text += u'\n';
  if (error) text += SupportReport::ErrorText(error);
  return text;
}

Text UploadName(std::u16string_view name) {
  Text plain(name);
  // Line breaks, tabs and backspaces go before trimming, so a name made only of these counts as
  // empty and the upload is called by its date alone.
  std::erase_if(plain,
                [](char16_t c) { return std::u16string_view(u"\b\r\n\t").find(c) != Text::npos; });
  plain = wire::Trim(plain);
  return JCalendar::GetInstance().GetString(u"([YYYY].[MM].[DD]_[HH].[mm].[ss])") +
         (plain.empty() ? u"" : URLEncoder::Encode(u" " + plain));
}

struct SpTask {
  Bytes Data;
  Text File;         // "info" or "save"
  int Position = 0;  // among those of its file
};

/// A text about the device and the failure, then the data.
std::vector<SpTask> MakeSendDataTask(std::span<const uint8_t> data, std::u16string_view infomation,
                                     const std::exception_ptr& error) {
  // The text comes first and is there even when the data is empty, so the list has at least one
  // task.
  std::vector<SpTask> tasks{{StringEx::GetBytes(InformationText(infomation, error)), u"info"}};
  // With pieces of 1 MiB, a save of 2.5 MiB becomes positions 0, 1 and 2, the last one half full.
  // Empty data adds no "save" task.
  for (int position = 0; !data.empty(); ++position) {
    const auto piece = data.first(std::min(data.size(), SupportReport::kPieceSize));
    tasks.push_back({Bytes(piece.begin(), piece.end()), u"save", position});
    data = data.subspan(piece.size());
  }
  return tasks;
}

/// 0 when there is nothing under the code.
size_t SpSize(std::u16string_view code) {
  const Text answer = JString::New(Load(code, u"&size=1"));
  if (answer.starts_with(u"NG")) {
    const std::vector<Text> lines = StringUtil::Split(answer, u"\n");
    if (lines.size() > 1 && lines[1] == kNothingStored) return 0;
    throw IOException(u"The support server refuses the download.");
  }
  // A negative answer such as -1 becomes a huge size_t here, so the upper limit refuses it as
  // well. The check comes before a single piece is loaded.
  const auto size = static_cast<size_t>(JLong::ParseLong(answer));
  if (size > SupportReport::kLargestDownload)
    throw IOException(u"A download can't have " + answer + u" bytes.");
  return size;
}

Bytes SpPiece(std::u16string_view code, size_t position, size_t size) {
  // The last piece is the shorter one: at position 2 MiB of 2.5 MiB, 512 KiB are asked for. The
  // position must be below the size, or the subtraction would wrap around; the loop in SpIn sees
  // to that.
  const size_t length = std::min(size - position, SupportReport::kPieceSize);
  Bytes piece = Load(code, u"&pos=" + Number(position) + u"&len=" + Number(length));
  // Only the length tells a refusal from data: that may begin with "NG" too.
  if (piece.size() != length) {
    throw IOException(u"The support server sent " + Number(piece.size()) + u" of " +
                      Number(length) + u" bytes.");
  }
  return piece;
}

/// Leaves the player's own upload, and in a developer's build everything.
void SpDelete(std::u16string_view code) {
  if (code.empty() || Config::DEBUG) return;
  Send(Address(u"&delete=" + FileOf(code)), std::nullopt, true);
}

}  // namespace

Text SupportReport::URL_SP() {
  const Text script = ServiceAddresses::UsesTestServers() ? u"save_debug.php" : u"save.php";
  return ServiceAddresses::Join(ServiceAddresses::REPORT_SERVER,
                                u"Qm3vRx8k/" + script + u"?pid=" + JInteger::ToString(Config::PID));
}

Text SupportReport::ErrorText(const std::exception_ptr& error) {
  // The failed request ends in a line break, so the failure stands on the next line; when no
  // request failed, it follows "error=" directly.
  return u"error=" + FailedRequest() + DescribeWithStatus(error);
}

void SupportReport::SpOut(Progress* progress, std::span<const uint8_t> data,
                          std::u16string_view name, std::u16string_view infomation,
                          const std::exception_ptr& error) {
  Report(progress, 0, 1);
  const Text upload = (error ? u"&err=1&pkg=" : u"&pkg=") + VelmoPlugin::GetPackageName();
  // Taken once before the loop, so that all pieces carry the same name even while the clock moves
  // on.
  const Text datedName = UploadName(name);
  const std::vector<SpTask> tasks = MakeSendDataTask(
      data, u"pkg=" + VelmoPlugin::GetPackageName() + u"\n" + Text(infomation), error);
  // The text counts as a task too: a save in three pieces makes four, and the progress goes 25,
  // 50, 75, 100.
  for (size_t sent = 0; const SpTask& task : tasks) {
    const Text piece = u"&file=" + task.File + u"&index=" + JInteger::ToString(task.Position);
    Send(Address(upload + piece + u"&name=" + datedName), task.Data, true);
    Report(progress, ++sent, tasks.size());
  }
}

Bytes SupportReport::SpIn(Progress* progress, std::u16string_view code) {
  Report(progress, 0, 1);
  const size_t size = SpSize(code);
  Bytes data;
  // SpPiece returns exactly the length asked for or raises, so the bytes collected so far are also
  // the next position, and the loop ends exactly at the size.
  while (data.size() < size) {
    const Bytes piece = SpPiece(code, data.size(), size);
    data.insert(data.end(), piece.begin(), piece.end());
    Report(progress, data.size(), size);
  }
  // Only after the last piece has arrived: a failure before this leaves the published file in
  // place for another attempt.
  if (size > 0) SpDelete(code);
  return data;
}

}  // namespace velmo::loom
