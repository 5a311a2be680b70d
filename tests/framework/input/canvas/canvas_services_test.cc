/*
 * Checks how the canvas rewrites an address: a web address gains the language code as the query
 * value _lh, and a store link becomes the configured store page, keeping its id but not its x.
 * OpenBrowser answers false to a file address.
 */
#include <gtest/gtest.h>

#include "framework/input/canvas/canvas.h"
#include "framework/lang/language.h"
#include "framework/settings/config.h"

namespace velmo::loom {
namespace {

TEST(CanvasServicesTest, WebAddressesTellTheLanguageAndStoreLinksLeadToTheStore) {
  const std::u16string code = Language::GetLanguageCode();
  // The value goes before the last #, so c#d#e is split into c#d and #e.
  const std::pair<std::u16string, std::u16string> cases[] = {
      {u"https://a.b/c", u"https://a.b/c?_lh=" + code},
      {u"https://a.b/c?d=1", u"https://a.b/c?d=1&_lh=" + code},
      {u"https://a.b/c#d#e", u"https://a.b/c#d?_lh=" + code + u"#e"},
      {u"market://details?id=a.b_C1&x=2",
       Config::STORE_PACKAGE_ADDRESS +
           u"?id=a.b_C1&referrer=utm_source%3Dappli%26utm_medium%3Dhouse_ad%26utm_campaign%3Dgm1"},
  };
  for (const auto& [url, address] : cases) EXPECT_EQ(Canvas::GetWebAddress(url), address);
  EXPECT_FALSE(Canvas::OpenBrowser(u"file:///etc/passwd"));
}

}  // namespace
}  // namespace velmo::loom
