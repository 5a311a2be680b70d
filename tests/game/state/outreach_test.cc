/*
 * Checks the letter handed to the device when the player shares a code, once without and once with
 * a download page.
 */
#include "game/state/outreach.h"

#include <gmock/gmock.h>

#include "game/util/online_settings.h"
#include "tests/game/support/screenless_game.h"
#include "tests/host/device/recording_device.h"

namespace game {
namespace {

using testing::HasSubstr;

TEST(OutreachTest, ALetterInvitesToTheGameOnlyWhereThatHasAnAddress) {
  const ScreenlessGame game;
  // A reference into settings shared by the whole process, which is why the page is cleared again
  // at the end.
  std::u16string& page = OnlineSettings::Get().downloadPage;
  host::RecordingDevice device;
  for (const char16_t* address : {u"", u"https://example.org/game"}) {
    page = address;
    device.calls.clear();
    Outreach::CallTwitter(u"subject", u"code");
    ASSERT_EQ(device.calls.size(), 1U);
    EXPECT_THAT(device.calls[0], HasSubstr("code"));
    // The words that lead to the link may appear only together with a page.
    EXPECT_EQ(device.calls[0].find("ココから") != std::string::npos, !page.empty());
    EXPECT_THAT(device.calls[0], HasSubstr(host::ToUtf8(page)));
  }
  page.clear();
}

}  // namespace
}  // namespace game
