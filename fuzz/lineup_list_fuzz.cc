#include <cstdlib>

#include "framework/io/codecs/compressor.h"
#include "framework/online/promotion/lineup_data.h"
#include "host/base/exception.h"
#include "javalib/jstring.h"

using namespace velmo::loom;

/// The service's list of recommended games, as a whole and as one entry.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  const std::span text(data, size);
  try {
    ReadLineupList(Compressor::Compress(text), u"market://details?id=<0>");
  } catch (const host::Exception&) {
  }
  try {
    const LineupData lineup = LineupData::Load(7, JString::New(text), u"<0>");
    if (lineup.GetFileName().find(u'/') != std::u16string::npos) std::abort();
  } catch (const host::Exception&) {
  }
  return 0;
}
