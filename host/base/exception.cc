/*
 * Builds the texts of failures: a short one, made once in the constructor so that what() can
 * return it without throwing, and a full one that follows the chain of causes.
 */
#include "host/base/exception.h"

#include "host/base/text.h"

namespace host {

Exception::Exception(const char* name, std::u16string message, std::exception_ptr cause)
    : name_(name), message_(std::move(message)), cause_(std::move(cause)) {
  text_ = std::string(name_) + ": " + ToUtf8(message_);
}

std::u16string Exception::ToString() const {
  std::u16string text = ToUtf16(name_);
  if (!message_.empty()) text += u": " + message_;
  if (cause_) text += u"\n ---> " + Describe(cause_);
  return text;
}

std::u16string Describe(const std::exception& failure) {
  // Our own exceptions go through ToString, since what() leaves out the causes.
  if (const auto* ours = dynamic_cast<const Exception*>(&failure)) return ours->ToString();
  return ToUtf16(failure.what());
}

std::u16string Describe(const std::exception_ptr& failure) {
  if (!failure) return u"";
  try {
    // Rethrowing is the way to reach the object behind an exception_ptr.
    std::rethrow_exception(failure);
  } catch (const std::exception& e) {
    return Describe(e);
  } catch (...) {
    return u"unknown failure";
  }
}

}  // namespace host
