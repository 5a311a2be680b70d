/*
 * Builds the text that asks the player for a permission, and lets a refusal describe itself by its
 * cause.
 */
#include "framework/util/exceptions.h"

#include "framework/util/text/translator.h"

namespace velmo::loom {
namespace {

std::u16string Request(NotPermitException::PermissionType type) {
  switch (type) {
    case NotPermitException::PermissionType::Storage:
      return Translator::Get().LT(
          u"権限：ストレージを許可して起動し直してください。<br>※ゲームの保存に必要となります。");
  }
  return Translator::Get().LT(
      u"アプリの設定画面から「アプリの権限」をすべてオンにして再起動して下さい。");
}

}  // namespace

// The player sees the request, a break and the message; the message alone stays the exception's
// own text.
NotPermitException::NotPermitException(PermissionType type, const std::u16string& message,
                                       std::exception_ptr cause)
    : NotPermitException(type, message, Request(type) + u"<br>" + message, std::move(cause)) {}

std::u16string NotPermitException::ToString() const {
  return Cause() ? Describe(Cause()) : VelmoException::ToString();
}

}  // namespace velmo::loom
