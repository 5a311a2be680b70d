/*
 * Derives a short code from the player's ids by hashing them and keeping 16 hexadecimal digits
 * from the middle of the digest. The same ids give the same code within one kind of build.
 */
#include <openssl/evp.h>

#include <array>

#include "framework/forms/library/account_delete_form.h"
#include "framework/online/velmo_base.h"
#include "framework/settings/config.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"

namespace velmo::loom {

std::u16string AccountDeleteForm::MakePassword() {
  constexpr size_t kStart = 8, kLength = 16;  // digits; the support knows them
  const VelmoBase& service = VelmoBase::GetInstance();
  // The order of the two ids and the UTF-8 form are part of the result; changing either changes
  // every code.
  const std::string account = host::ToUtf8(service.GetFriendId() + service.GetUserId());
  std::array<uint8_t, EVP_MAX_MD_SIZE> digest;
  if (EVP_Digest(account.data(), account.size(), digest.data(), nullptr,
                 Config::DEBUG ? EVP_sha1() : EVP_sha256(), nullptr) != 1) {
    throw NotSupportedException(u"This system's cryptography library makes no SHA digests.");
  }
  std::u16string password;
  for (size_t digit = kStart; digit < kStart + kLength; ++digit) {
    const int byte = digest[digit / 2];
    // Two digits come from one byte, high half first. Digits 8 to 23 use bytes 4 to 11, which even
    // the 20 bytes of SHA-1 cover.
    password += u"0123456789abcdef"[digit % 2 == 0 ? byte >> 4 : byte & 15];
  }
  return password;
}

}  // namespace velmo::loom
