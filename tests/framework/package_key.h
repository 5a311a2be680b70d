#pragma once

#include "framework/io/codecs/encrypter.h"
#include "framework/io/files/asset_reader.h"
#include "framework/io/scramble_keys.h"

namespace velmo::loom {

/// What a game does first, or the scrambled archives of the real package can't be read.
inline void UnlockPackage() {
  Encrypter::SetEncryptionKey(ScrambleKeys::Bytes(ScrambleKeys::PACKAGE));
  AssetReader::SetSecurity({}, true);
}

}  // namespace velmo::loom
