#pragma once

#include <exception>
#include <string>
#include <string_view>

namespace host {

/// The base of every failure that the program reports. The type tells the kind, `Name` is that kind
/// in words, and `ToString` is the full text that error screens and logs show.
class Exception : public std::exception {
 public:
  explicit Exception(std::u16string message = u"", std::exception_ptr cause = nullptr)
      : Exception("Exception", std::move(message), std::move(cause)) {}

  std::string_view Name() const { return name_; }
  const std::u16string& Message() const { return message_; }
  const std::exception_ptr& Cause() const { return cause_; }

  /// The kind, the message and every cause behind it.
  virtual std::u16string ToString() const;
  const char* what() const noexcept override { return text_.c_str(); }

 protected:
  Exception(const char* name, std::u16string message, std::exception_ptr cause = nullptr);

 private:
  const char* name_;
  std::u16string message_;
  std::exception_ptr cause_;
  std::string text_;
};

/// The full text of any exception, also of one that is not ours.
std::u16string Describe(const std::exception_ptr& failure);
std::u16string Describe(const std::exception& failure);

class ArgumentException : public Exception {
 public:
  explicit ArgumentException(std::u16string message)
      : Exception("ArgumentException", std::move(message)) {}

 protected:
  using Exception::Exception;
};

class ArgumentNullException : public ArgumentException {
 public:
  explicit ArgumentNullException(std::u16string argument)
      : ArgumentException("ArgumentNullException", std::move(argument)) {}
};

/// An index or a count outside what it may be.
class OutOfRangeException : public ArgumentException {
 public:
  explicit OutOfRangeException(std::u16string message = u"Index was out of range.")
      : ArgumentException("OutOfRangeException", std::move(message)) {}
};

/// A text that does not read as the number or value asked for.
class FormatException : public Exception {
 public:
  explicit FormatException(std::u16string message)
      : Exception("FormatException", std::move(message)) {}
};

class OverflowException : public Exception {
 public:
  explicit OverflowException(std::u16string message)
      : Exception("OverflowException", std::move(message)) {}
};

/// A calculation that has no result.
class ArithmeticException : public Exception {
 public:
  explicit ArithmeticException(std::u16string message = u"")
      : Exception("ArithmeticException", std::move(message)) {}
};

class DivideByZeroException : public Exception {
 public:
  DivideByZeroException() : Exception("DivideByZeroException", u"Division by zero.") {}
};

class InvalidCastException : public Exception {
 public:
  explicit InvalidCastException(std::u16string message)
      : Exception("InvalidCastException", std::move(message)) {}
};

class InvalidOperationException : public Exception {
 public:
  explicit InvalidOperationException(std::u16string message)
      : Exception("InvalidOperationException", std::move(message)) {}
};

class NotSupportedException : public Exception {
 public:
  explicit NotSupportedException(std::u16string message)
      : Exception("NotSupportedException", std::move(message)) {}
};

/// Data from outside that does not follow its format.
class InvalidDataException : public Exception {
 public:
  explicit InvalidDataException(std::u16string message)
      : Exception("InvalidDataException", std::move(message)) {}
};

class IOException : public Exception {
 public:
  explicit IOException(std::u16string message = u"Input or output failed.",
                       std::exception_ptr cause = nullptr)
      : Exception("IOException", std::move(message), std::move(cause)) {}

 protected:
  using Exception::Exception;
};

/// The system refuses access to a file or folder.
class AccessDeniedException : public IOException {
 public:
  explicit AccessDeniedException(std::u16string message)
      : IOException("AccessDeniedException", std::move(message)) {}
};

}  // namespace host
