#include "framework/io/codecs/md5.h"

#include <openssl/evp.h>

#include <array>

#include "javalib/exceptions.h"

namespace velmo::loom {

std::u16string MD5::GetValue(std::span<const uint8_t> bytes) {
  std::array<uint8_t, EVP_MAX_MD_SIZE> digest;
  unsigned int length = 0;
  if (EVP_Digest(bytes.data(), bytes.size(), digest.data(), &length, EVP_md5(), nullptr) != 1) {
    throw NotSupportedException(u"This system's cryptography library refuses to make MD5 digests.");
  }
  std::u16string text;
  for (uint8_t byte : std::span(digest).first(length)) {
    text += u"0123456789abcdef"[byte >> 4];
    text += u"0123456789abcdef"[byte & 15];
  }
  return text;
}

}  // namespace velmo::loom
