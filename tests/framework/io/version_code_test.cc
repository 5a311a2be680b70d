#include "framework/io/version_code.h"

#include <gtest/gtest.h>

#include "javalib/exceptions.h"
#include "tests/framework/io/bytes.h"

namespace velmo::loom {
namespace {

TEST(VersionCode, IsTheVersionOfTheInnermostBlock) {
  VersionCode version(3);
  EXPECT_EQ(version.OpenWrite()->ToByteArray(), FromHex("00000003"));
  auto outer = version.OpenRead(FromHex("00000001 AA"));
  {
    const auto inner = version.OpenRead(FromHex("00000002"));
    EXPECT_EQ(version.Version(), 2);
  }
  EXPECT_EQ(version, 1);
  EXPECT_EQ(version.OpenWrite()->ToByteArray(), FromHex("00000001"));
  outer.reset();
  EXPECT_EQ(version.Version(), 3);
}

TEST(VersionCode, RefusesBlocksFromNewerPrograms) {
  VersionCode version(3);
  try {
    version.OpenRead(FromHex("00000004"));
    FAIL();
  } catch (const Exception& e) {
    EXPECT_TRUE(e.Message().ends_with(u"データバージョン[4] > アプリバージョン[3]"));
  }
  EXPECT_THROW(version.OpenRead(FromHex("0000")), EOFException);
  EXPECT_EQ(version.Version(), 3);
}

}  // namespace
}  // namespace velmo::loom
