/*
 * Loads the input into an empty record and into one with contents, then writes each through
 * XProperty and loads the result again.
 */
#include "framework/io/property/property.h"
#include "framework/io/property/x_property.h"
#include "javalib/exceptions.h"

using velmo::loom::Bytes;
using velmo::loom::Property;

/// Saves: from files that may be damaged, and from the server.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  static const Property defaults({Property(nullptr, {1, 2}, nullptr, nullptr, nullptr)}, {1, 2, 3},
                                 {4}, {u"name"}, {Bytes(), Bytes()});
  // Load works on copies, so the static defaults can serve later inputs too.
  for (Property record : {Property(), defaults}) {
    try {
      record.Load(std::span(data, size));
      Property again;
      again.Load(velmo::loom::XProperty(record).ToByteArray());
    } catch (const velmo::loom::Exception&) {
    }
  }
  return 0;
}
