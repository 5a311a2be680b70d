#include "host/program/options.h"

#include <gmock/gmock.h>

#include "host/base/exception.h"

namespace host {
namespace {

Options Parse(std::vector<const char*> arguments) {
  arguments.insert(arguments.begin(), "program");
  return Options::Parse(static_cast<int>(arguments.size()), arguments.data());
}

TEST(OptionsTest, AValueFollowsItsOptionOrAnEqualsSign) {
  for (const Options& options : {Parse({"--data", "a=b", "x=y"}), Parse({"--data=a=b", "x=y"})}) {
    EXPECT_EQ(options.data_folder, "a=b");
    EXPECT_THAT(options.rest, testing::ElementsAre("x=y"));
  }
}

TEST(OptionsTest, WhatLooksLikeAnOptionAndIsNoneIsRefused) {
  for (const char* wrong : {"--date", "--date=x", "-data", "--headless=no", "--data", "--data="}) {
    EXPECT_THROW(Parse({wrong}), ArgumentException) << wrong;
  }
}

}  // namespace
}  // namespace host
