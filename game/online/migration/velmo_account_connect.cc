/*
 * Starts or reads a migration on the account server through a single request helper. Ask turns a
 * missing account, a missing server and a failed connection into an empty string, which the two
 * public methods report as failure.
 */
#include "game/online/migration/velmo_account_connect.h"

#include "framework/online/device/velmo_account.h"
#include "framework/online/velmo_base.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "game/util/framework.h"
#include "javalib/encoding.h"
#include "javalib/jstring.h"

namespace game {
namespace {

/// Empty without an account or an answer.
std::u16string Ask(const std::u16string& query) {
  const std::u16string account = VelmoAccount::UserObjectId();
  if (account.empty() || Config::VELMO_ACOUNT_SERVER.empty()) return {};
  try {
    // The account id travels as UTF-8 bytes beside the query, not in it.
    return JString::New(VelmoBase::Connect(
        Config::VELMO_ACOUNT_SERVER + u"external_velmogame/velmogame_migration.php" + query,
        Encode(account, u"UTF-8")));
  } catch (const std::exception& failure) {
    Log::Info(Describe(failure));
    return {};
  }
}

}  // namespace

// An answer with any text in it counts as taken; its content isn't looked at.
bool VelmoAccountConnect::SendVelmoAccountMigData(std::u16string_view password) {
  return !Ask(VelmoBase::MakeQuery(u"mode", u"start") + VelmoBase::MakeQuery(u"pw", password))
              .empty();
}

std::optional<std::array<std::u16string, 3>> VelmoAccountConnect::GetVelmoAccountMigData() {
  const auto parts = StringUtil::Split(Ask(VelmoBase::MakeQuery(u"mode", u"read")), u",");
  // Anything but exactly three parts counts as no migration, so a comma inside one of them would
  // lose the answer too.
  if (parts.size() != 3) return std::nullopt;
  return std::array{parts[0], parts[1], parts[2]};
}

}  // namespace game
