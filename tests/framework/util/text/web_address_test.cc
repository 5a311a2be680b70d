/*
 * Checks how a typed address is tidied and whether it counts as one. Tidying cuts the outer
 * blanks, lowers the scheme alone and drops a scheme that another one follows, but leaves a scheme
 * further inside the text.
 */
#include "framework/util/text/web_address.h"

#include <gtest/gtest.h>

namespace velmo::loom {
namespace {

TEST(WebAddressTest, MayBeTypedWithBlanksAndCapitalsOrPastedBehindAScheme) {
  const struct {
    std::u16string_view typed, tidy;
    bool isAddress;
  } cases[] = {{u"\u3000HTTPS://Isle.org/Map ", u"https://Isle.org/Map", true},
               {u"Http://isle.org", u"http://isle.org", true},
               {u" Isle.org/http://", u"Isle.org/http://", false},
               {u"http", u"http", false},
               {u"https://HTTP://isle.org/a.csv", u"http://isle.org/a.csv", true},
               {u"https:// https://isle.org/http://", u"https://isle.org/http://", true},
               {u"https://", u"https://", true}};
  for (const auto& [typed, tidy, isAddress] : cases) {
    // Both functions get the raw text, so neither relies on the other having run.
    EXPECT_EQ(WebAddress::Tidy(typed), tidy);
    EXPECT_EQ(WebAddress::Is(typed), isAddress);
  }
}

}  // namespace
}  // namespace velmo::loom
