/*
 * Fills a strip of the screen with banners from an archive until a network advert has loaded. Draw
 * drives it all: while hidden it drops the image, otherwise Rotate starts the advert when its
 * delay is over or asks Load for another banner. Load keeps the chosen slot in `current_`, which
 * stops the next pick from repeating it and also becomes the touch value that OnTouchEvent checks.
 */
#include "game/online/game_banner.h"

#include <array>
#include <cstdlib>
#include <vector>

#include "framework/app/application.h"
#include "framework/graphics/graphics.h"
#include "framework/input/canvas/canvas.h"
#include "framework/io/files/jar_inflater.h"
#include "framework/io/files/storage.h"
#include "framework/platform/adverts/admob_view.h"
#include "framework/resources/image/image.h"
#include "framework/settings/config.h"
#include "game/state/services.h"
#include "host/base/failures.h"
#include "javalib/jsystem.h"

namespace game {
namespace {

constexpr int kFriendSlot = 0;  // comes first, and leads nowhere
// A banner's index is its slot, so reordering the names changes which one kFriendSlot shows first.
constexpr std::array<std::u16string_view, 7> FILENAMES{
    u"friend_banner_00.png", u"",
    u"park_banner_00.png",   u"park_banner_01.png",
    u"park_banner_02.png",   u"park_banner_03.png",
    u"park_banner_04.png"};
constexpr int64_t kAdvertDelay = 10'000, kShowTime = 20'000;

}  // namespace

GameBanner::GameBanner() : showBeginTime_(JSystem::CurrentTimeMillis()) {}

bool GameBanner::Visible() const {
  AdMobView* advert = Canvas::GetInstance().GetAdMobView();
  // A strip placed at or below the bottom edge of the app counts as hidden.
  return GetY() < IApplication::GetCurrentApp()->GetHeight() && !(advert && advert->IsLoad());
}

void GameBanner::Draw(Graphics& g) {
  if (!Visible()) return Unload();
  Rotate();
  g.FillRect(GetX(), GetY(), GetWidth(), GetHeight(), Graphics::BLACK);
  if (image_) DrawBanner(g);
}

void GameBanner::Rotate() {
  const int64_t now = JSystem::CurrentTimeMillis();
  AdMobView* advert = Canvas::GetInstance().GetAdMobView();
  // The delay runs from the making of this object, not from the current banner.
  if (advert && !advert->IsStart() && now - showBeginTime_ >= kAdvertDelay) advert->Start();
  // Once the advert has started, the current banner stays without rotating until Visible gives way
  // to the loaded advert. The show time holds only while there is an image; without one, Load is
  // tried at each draw.
  if ((advert && advert->IsStart()) || (image_ && now - currentBeginTime_ <= kShowTime)) return;
  try {
    Load();
  } catch (const std::exception& failure) {
    host::Failures::Report("loading a banner", failure);
    // Load may have set `current_` before the image failed, so the slot is cleared along with it.
    Unload();
  }
}

void GameBanner::Load() {
  // Read before Unload, which resets it.
  const int last = current_;
  Unload();
  std::optional<Bytes> packed = Storage::Read(Storage::MEDIA_RESOURCE, false, u"banner.dat");
  if (!packed) return;
  const JarInflater archive(std::move(*packed));
  std::vector<int> slots;
  for (int slot = 0; slot < std::ssize(FILENAMES); ++slot) {
    // With nothing shown before, only the friend slot qualifies; afterwards, any slot but the
    // last. After slot 3, with all named files present, the choice is among 0, 2, 4, 5 and 6.
    const bool wanted = last == kNoSlot ? slot == kFriendSlot : slot != last;
    if (wanted && !FILENAMES[slot].empty() && archive.Exist(FILENAMES[slot])) slots.push_back(slot);
  }
  if (slots.empty()) return;
  // The remainder is taken before the absolute value, which keeps the index in range for negative
  // numbers: -7 with 5 slots gives -2, then 2.
  current_ = slots[std::abs(random_.NextInt() % std::ssize(slots))];
  image_ = Image::Load(archive.GetData(FILENAMES[current_]).value(), Image::Format::Default,
                       Image::Filter::Default);
  currentBeginTime_ = JSystem::CurrentTimeMillis();
}

void GameBanner::Unload() {
  if (image_) image_->Dispose();
  image_.reset();
  current_ = kNoSlot;
}

void GameBanner::DrawBanner(Graphics& g) {
  // Scales to the strip's height and keeps the proportions. An image of 200 by 50 in a strip of
  // 480 by 100 becomes 400 wide and starts at 40. The cast comes first to avoid an integer
  // division.
  const float width = static_cast<float>(GetHeight()) / image_->GetHeight() * image_->GetWidth();
  const float x = (GetWidth() - width) / 2;
  // A little dimmer until it is touched.
  if (!CheckFirstTouch(0)) g.SetRenderMode(Graphics::OP_ADD, 240, 15);
  g.DrawScaledImage(image_, x, GetY(), width, GetHeight(), 0, 0, image_->GetWidth(),
                    image_->GetHeight());
  g.SetRenderMode();
  AddTouchComponent(0, static_cast<int>(x), 0, static_cast<int>(width), GetHeight(), current_);
}

void GameBanner::OnTouchEvent(TouchEvent& e) {
  if (e.type != TouchEvent::TYPE_CLICK || e.component->value == kFriendSlot) return;
  if (Services::Get().IsOnOffer(Services::Offer::Site)) Canvas::OpenBrowser(Config::URL_SITE);
}

}  // namespace game
