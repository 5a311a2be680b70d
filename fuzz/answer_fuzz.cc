/*
 * Reads the input as a server's answer twice, once for each value of the split flag, and hands
 * every part to four different readers. An Exception ends only the read it came from; whatever
 * else is thrown or crashes stops the run.
 */
#include <array>
#include <functional>

#include "framework/online/rows/row_answers.h"
#include "framework/online/state/identity.h"
#include "framework/online/transport/answer.h"

using namespace velmo::loom;

namespace {

void Survive(const std::function<void()>& read) {
  try {
    read();
  } catch (const Exception&) {
  }
}

void ReadAsEverything(const Bytes& part) {
  const std::array<std::u16string, 2> columns{u"v0", u"s1"};
  std::array rows{GameDataRecord(1, 2, u"v0,s1,d1", true)};
  Survive([&] { LoginAnswer::Parse(part); });
  Survive([&] { row_answers::FillRow(part, rows); });
  Survive([&] { row_answers::ReadFoundRow(part, columns); });
  Survive([&] { row_answers::ReadRankedRows(part, columns); });
}

}  // namespace

/// What a server answers, whole and in parts.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  for (const bool split : {false, true}) {
    // This outer guard is for ReadAnswer itself: when the first way of reading throws, the second
    // is still tried.
    Survive([&] {
      for (const Bytes& part : ReadAnswer({data, size}, true, split)) ReadAsEverything(part);
    });
  }
  return 0;
}
