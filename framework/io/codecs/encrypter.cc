/*
 * XORs bytes with a repeating key, either one passed in or the current one of the process. The
 * current key, its backup and the stack of pushed keys share one lock. A key is never changed once
 * made, only replaced, so `Encode` takes a reference to it under the lock and does the long work
 * outside. A key change meanwhile leaves that run on the old key.
 */
#include "framework/io/codecs/encrypter.h"

#include <algorithm>
#include <cstring>
#include <memory>
#include <mutex>
#include <utility>
#include <vector>

#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using Key = std::shared_ptr<const Bytes>;

struct Keys {
  std::mutex lock;
  Key current = std::make_shared<Bytes>(1, uint8_t{0});  // changes nothing until a key is set
  // Null until the first `BackupKey`; there is one slot, so a later backup replaces it.
  Key stored;
  std::vector<Key> stack;
};

// Never deleted, so the keys can still be used while other static objects are destroyed at exit.
Keys& AllKeys() {
  static auto* keys = new Keys;
  return *keys;
}

Key Copy(std::span<const uint8_t> key) {
  return std::make_shared<Bytes>(key.begin(), key.end());
}

// Takes 16 bytes at a time and the rest singly. The copies through `memcpy` allow `data` and `key`
// to start at any address.
void Xor(uint8_t* data, const uint8_t* key, size_t length) {
  using Lane [[gnu::vector_size(16)]] = uint64_t;
  size_t i = 0;
#pragma GCC unroll 4
  for (; i + sizeof(Lane) <= length; i += sizeof(Lane)) {
    Lane lane;
    Lane mask;
    std::memcpy(&lane, data + i, sizeof(lane));
    std::memcpy(&mask, key + i, sizeof(mask));
    lane ^= mask;
    std::memcpy(data + i, &lane, sizeof(lane));
  }
  for (; i < length; ++i) data[i] ^= key[i];
}

}  // namespace

void Encrypter::Encode(std::span<uint8_t> src) {
  Keys& keys = AllKeys();
  Key key;
  {
    const std::lock_guard guard(keys.lock);
    key = keys.current;
  }
  Encode(src, *key);
}

void Encrypter::Encode(std::span<uint8_t> src, std::span<const uint8_t> key) {
  if (src.empty()) return;
  // An empty key would keep the loop below from advancing and make the remainder divide by zero.
  if (key.empty()) throw OutOfRangeException(u"The key to scramble with is empty.");
  // The key laid out again and again, so that a long run can begin at any of its bytes.
  constexpr size_t kRun = 4096;
  // A run starts less than one key length in and reads up to `kRun` bytes, so this length
  // suffices. With a 3-byte key the second run starts at 4096 % 3 = 1 and ends within the 4099
  // bytes.
  Bytes repeated(key.size() + std::min(kRun, src.size()));
  for (size_t at = 0; at < repeated.size(); at += key.size()) {
    std::copy_n(key.begin(), std::min(key.size(), repeated.size() - at), repeated.begin() + at);
  }
  for (size_t at = 0; at < src.size(); at += kRun) {
    Xor(src.data() + at, repeated.data() + at % key.size(), std::min(kRun, src.size() - at));
  }
}

void Encrypter::SetEncryptionKey(std::span<const uint8_t> key) {
  Keys& keys = AllKeys();
  const std::lock_guard guard(keys.lock);
  keys.current = Copy(key);
  keys.stack.clear();
}

void Encrypter::PushEncryptionKey(std::span<const uint8_t> key) {
  Keys& keys = AllKeys();
  const std::lock_guard guard(keys.lock);
  keys.stack.push_back(std::exchange(keys.current, Copy(key)));
}

void Encrypter::PopEncryptionKey() {
  Keys& keys = AllKeys();
  const std::lock_guard guard(keys.lock);
  // A pop without a push keeps the current key.
  if (keys.stack.empty()) return;
  keys.current = std::move(keys.stack.back());
  keys.stack.pop_back();
}

void Encrypter::BackupKey() {
  Keys& keys = AllKeys();
  const std::lock_guard guard(keys.lock);
  keys.stored = keys.current;
}

void Encrypter::RestoreKey() {
  Keys& keys = AllKeys();
  const std::lock_guard guard(keys.lock);
  // The backup stays, so it can be restored again; the pushed keys are not touched.
  if (keys.stored) keys.current = keys.stored;
}

}  // namespace velmo::loom
