#pragma once

#include <gmock/gmock.h>

#include <string>

#include "host/base/failures.h"

/// The test has provoked failures that say `what`; any other one fails it.
inline void ExpectFailure(const std::string& what) {
  using namespace testing;
  EXPECT_THAT(host::Failures::Take(), AllOf(Not(IsEmpty()), Each(HasSubstr(what))));
}
