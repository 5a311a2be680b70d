/*
 * Queues prepared answers, which boxes take from the front; setting new ones drops those left
 * over.
 */
#include "host/device/box_answers.h"

#include <deque>

#include "host/base/log.h"

namespace host {
namespace {

std::deque<std::u16string> waiting;

}  // namespace

void BoxAnswers::Set(std::vector<std::u16string> answers) {
  waiting.assign(answers.begin(), answers.end());
}

OptionalText BoxAnswers::Take(const std::u16string& question) {
  OptionalText answer;
  if (!waiting.empty()) {
    answer = waiting.front();
    waiting.pop_front();
  }
  // The log tells a missing answer from an empty one.
  WriteLog(question + u" -> " + (answer ? *answer : u"(nobody answers)"));
  return answer;
}

}  // namespace host
