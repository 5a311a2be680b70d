#pragma once

#include "javalib/exceptions.h"

namespace velmo::loom {

/// A failure that carries a second text, meant for the player.
class VelmoException : public Exception {
 public:
  explicit VelmoException(std::u16string displayMessage)
      : VelmoException(u"", std::move(displayMessage), nullptr) {}
  VelmoException(std::u16string message, std::u16string displayMessage, std::exception_ptr cause)
      : VelmoException("VelmoException", std::move(message), std::move(displayMessage),
                       std::move(cause)) {}

  const std::u16string& DisplayMessage() const { return displayMessage_; }

 protected:
  VelmoException(const char* name, std::u16string message, std::u16string displayMessage,
                 std::exception_ptr cause)
      : Exception(name, std::move(message), std::move(cause)),
        displayMessage_(std::move(displayMessage)) {}

 private:
  std::u16string displayMessage_;
};

/// The device refuses something that the program needs. The display message asks the player, in
/// their language, to allow it.
class NotPermitException : public VelmoException {
 public:
  enum class PermissionType { Storage };

  NotPermitException(PermissionType type, std::u16string message, std::u16string displayMessage,
                     std::exception_ptr cause)
      : VelmoException("NotPermitException", std::move(message), std::move(displayMessage),
                       std::move(cause)),
        type_(type) {}
  NotPermitException(PermissionType type, const std::u16string& message, std::exception_ptr cause);

  PermissionType Type() const { return type_; }
  /// The refusal itself, when it is known.
  std::u16string ToString() const override;

 private:
  PermissionType type_;
};

/// A stored file that is damaged or not what was expected.
class IllegalFileException : public IOException {
 public:
  explicit IllegalFileException(std::u16string message = u"The file is damaged.")
      : IOException("IllegalFileException", std::move(message)) {}
};

class SignInException : public IOException {
 public:
  explicit SignInException(std::u16string message = u"The sign-in failed.")
      : IOException("SignInException", std::move(message)) {}
};

}  // namespace velmo::loom
