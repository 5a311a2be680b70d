#include "framework/online/requests/account_requests.h"

#include "framework/io/streams/stream_util.h"
#include "framework/online/transport/wire.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/jlocale.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

std::u16string MigrationScript(std::u16string_view mode, std::u16string_view pw) {
  return u"migration.php" + VelmoBase::MakeQuery(u"mode", mode) + VelmoBase::MakeQuery(u"pw", pw);
}

int AskMigrationNumber(std::u16string_view mode, std::u16string_view pw) {
  if (VelmoBase::OfflineMode()) return -1;
  return JInteger::ParseInt(JString::New(VelmoBase::Connect(MigrationScript(mode, pw))));
}

int64_t PositiveOrNone(std::u16string_view text) {
  try {
    const int64_t number = JLong::ParseLong(text);
    return number > 0 ? number : -1;
  } catch (const Exception&) {
    return -1;
  }
}

}  // namespace

std::optional<std::u16string> AccountRequests::ConnectMigrationStart(
    std::span<const uint8_t> data) {
  if (VelmoBase::OfflineMode()) return std::nullopt;
  return JString::New(
      VelmoBase::Connect(MigrationScript(u"start", {}), Bytes(data.begin(), data.end())));
}

std::optional<Bytes> AccountRequests::ConnectMigrationRead(std::u16string_view pw) {
  if (VelmoBase::OfflineMode()) return std::nullopt;
  return ZipForm::Expand(VelmoBase::Connect(MigrationScript(u"read", pw)));
}

int AccountRequests::ConnectMigrationComplete(std::u16string_view pw) {
  return AskMigrationNumber(u"complete", pw);
}

int AccountRequests::ConnectMigrationCancel(std::u16string_view pw) {
  return AskMigrationNumber(u"cancel", pw);
}

int AccountRequests::ConnectMigrationState(std::u16string_view pw) {
  return AskMigrationNumber(u"state", pw);
}

int64_t AccountRequests::ConnectMigrationCheck(std::u16string_view pw, int backUserid) {
  if (VelmoBase::OfflineMode()) return -1;
  return PositiveOrNone(JString::New(VelmoBase::Connect(
      MigrationScript(u"check", pw) + VelmoBase::MakeQuery(u"back_userid", backUserid))));
}

bool AccountRequests::ConnectUser(std::u16string_view operationMode, std::u16string_view other) {
  if (VelmoBase::OfflineMode()) return true;
  const VelmoBase& service = VelmoBase::GetInstance();
  if (!service.CheckUserId() || service.GetUserIdInt() == -1) return false;
  ByteArrayOutputStream body;
  StreamUtil::WriteInt(body, service.GetUserIdInt());
  if (!other.empty()) wire::WriteText(body, other);
  VelmoBase::Connect(u"user_operation.php" +
                         VelmoBase::MakeQuery(u"pkg", VelmoPlugin::GetPackageName()) +
                         VelmoBase::MakeQuery(u"c", JLocale::GetDefault().GetCountry()) +
                         VelmoBase::MakeQuery(u"mode", operationMode),
                     body.ToByteArray());
  return true;
}

}  // namespace velmo::loom
