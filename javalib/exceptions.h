/*
 * Makes the host's exceptions available under this namespace as the very same types, so a handler
 * may name them either way, and adds two for streams and threads.
 */
#pragma once

#include "host/base/exception.h"

namespace velmo::loom {

using host::AccessDeniedException;
using host::ArgumentException;
using host::ArgumentNullException;
using host::ArithmeticException;
using host::Describe;
using host::DivideByZeroException;
using host::Exception;
using host::FormatException;
using host::InvalidCastException;
using host::InvalidDataException;
using host::InvalidOperationException;
using host::IOException;
using host::NotSupportedException;
using host::OutOfRangeException;
using host::OverflowException;

/// A stream that ends inside a value.
class EOFException : public IOException {
 public:
  // Being an `IOException`, it also reaches handlers that only expect failed input.
  explicit EOFException(std::u16string message = u"The stream ended inside a value.")
      : IOException("EOFException", std::move(message)) {}
};

/// A sleep that `JThread::Interrupt` ended early.
class InterruptedException : public Exception {
 public:
  // It derives from `Exception` directly, so a handler for `IOException` lets it pass.
  InterruptedException() : Exception("InterruptedException", u"The thread was interrupted.") {}
};

}  // namespace velmo::loom
