#pragma once

#include "host/base/exception.h"

namespace velmo::loom {

using host::AccessDeniedException;
using host::ArgumentException;
using host::ArgumentNullException;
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

}  // namespace velmo::loom
