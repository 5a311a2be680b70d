/*
 * Seeds a Mersenne Twister and trims its 32-bit output to a non-negative int.
 */
#include "javalib/jrandom.h"

#include "host/system/system.h"
#include "javalib/jsystem.h"

namespace velmo::loom {

JRandom::JRandom() : JRandom(JSystem::CurrentTimeMillis()) {}

void JRandom::SetSeed(int64_t seed) {
  // The switch counts only at seeding; sources already seeded keep their sequence.
  random_.seed(static_cast<uint32_t>(fix_ ? host::System::Seed().value_or(0) : seed));
}

int32_t JRandom::NextInt() {
  return static_cast<int32_t>(random_() % 0x7FFF'FFFF);
}

}  // namespace velmo::loom
