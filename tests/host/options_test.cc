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

TEST(OptionsTest, AWrongSizeIsNamedWholeWithOneThatIsRight) {
  for (const std::string size : {"800", "800x", "x600", "800x600x", "0x600"}) {
    try {
      Parse({"--size", size.c_str()});
      FAIL() << size;
    } catch (const ArgumentException& wrong) {
      EXPECT_THAT(wrong.what(), testing::ContainsRegex("1280x720.*\"" + size + "\""));
    }
  }
}

}  // namespace
}  // namespace host
