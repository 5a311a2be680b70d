/*
 * Keeps the texts of failures in one list under a lock. The overloads for exceptions turn them
 * into text and end in the one for UTF-16, which logs and stores what the list doesn't hold yet.
 * Taking the list empties it, so the same failure is logged anew afterwards.
 */
#include "host/base/failures.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "host/base/exception.h"
#include "host/base/log.h"
#include "host/base/text.h"

namespace host {
namespace {

/// A failure whose text changes with every frame must fill neither the memory nor the console.
constexpr size_t kMostKept = 200;

struct Reported {
  std::mutex lock;
  std::vector<std::string> texts;
};

Reported& TheReported() {
  static auto* reported = new Reported;  // threads may outlive the program's statics
  return *reported;
}

}  // namespace

void Failures::Report(std::string_view where, const std::exception& failure) {
  Report(where, Describe(failure));
}

void Failures::Report(std::string_view where, const std::exception_ptr& failure) {
  Report(where, Describe(failure));
}

void Failures::Report(std::string_view where, std::u16string_view what) {
  std::string text = std::string(where) + ": " + ToUtf8(what);
  auto& [lock, texts] = TheReported();
  const std::lock_guard guard(lock);
  // Once 200 texts are kept, new ones are neither logged nor stored until `Take` empties the list.
  if (texts.size() == kMostKept || std::ranges::find(texts, text) != texts.end()) return;
  // Still under the lock, or two threads with the same text could both log it.
  WriteLog("Failure, " + text);
  texts.push_back(std::move(text));
}

bool Failures::Any() {
  const std::lock_guard guard(TheReported().lock);
  return !TheReported().texts.empty();
}

std::vector<std::string> Failures::Take() {
  const std::lock_guard guard(TheReported().lock);
  return std::exchange(TheReported().texts, {});
}

}  // namespace host
