/*
 * Draws the friend screens' pictures, numbers and suggestion panel, and words a player's name and
 * play time. Pictures are reached through Archive(), which finds or loads the shared archive on
 * demand, so no call has to prepare it. Draw wraps the frame number, which lets callers pass a
 * running counter.
 */
#include "game/online/screens/friends/friend_pictures.h"

#include <algorithm>
#include <cstdlib>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/online/friends/friend_data.h"
#include "game/online/screens/strokes.h"
#include "game/screens/sub/texts.h"
#include "game/util/number_text.h"
#include "game/util/sprite_pieces.h"

namespace game {

using namespace anim::friend_;

ResourceManager& FriendPictures::Archive() {
  // The static pointer is weak, so it finds an archive that some object still holds but does not
  // keep it alive itself.
  static std::weak_ptr<ResourceManager> shared;
  if (!resFriend_) resFriend_ = shared.lock();
  if (!resFriend_) {
    const auto loaded = std::make_shared<ResourceManager>();
    paint::LoadPictures(*loaded, u"friend.dat");
    // Set only after loading has worked. If loading raises, both pointers stay empty and the next
    // call tries again.
    shared = resFriend_ = loaded;
  }
  return *resFriend_;
}

int FriendPictures::CountFrames(int animation) {
  // At least 1, because Draw divides by this count to wrap the frame.
  return std::max(1, GetSeb(Archive(), animation).GetMaxFrame());
}

void FriendPictures::Draw(Graphics& g, int animation, int x, int y, int frame) {
  paint::Frame(g, Archive(), animation, x, y, frame % CountFrames(animation));
}

void FriendPictures::DrawNumImage(Graphics& g, int value, int x, int y, int padding, int anchor) {
  const NumberText text(value);
  const std::u16string_view places = text.view();
  const Rect digit = GetSeb(Archive(), DIGITS).GetBRect(0);
  // Padding lies only between places: three digits 10 wide with padding 2 give a step of 12 and a
  // width of 34.
  const int step = digit.Width + padding, width = step * static_cast<int>(places.size()) - padding;
  auto [left, top] = Graphics::GetAnchorPosition(x, y, width, digit.Height, anchor);
  for (const char16_t place : places) {
    if (place != u'-') {
      Draw(g, DIGITS, left, top, place - u'0');
    } else if (CountFrames(DIGITS) > u'-') {
      Draw(g, DIGITS, left, top, u'-');
    } else {
      // The white copy one pixel down and right goes first, so that the black sign lies on top of
      // it.
      paint::Text(g, u"-", left + 1, top + 1, paint::kWhite);
      paint::Text(g, u"-", left, top, 0);
    }
    left += step;
  }
}

void FriendPictures::DrawMedals(Graphics& g, int medals, int x, int y) {
  Draw(g, MEDAL, x, y);
  DrawNumImage(g, medals, x + 28, y + 3, 0, paint::kCentre);
  Draw(g, GET_LABEL, x + 39, y + 3);
}

std::optional<Rect> FriendPictures::DrawRandomFriend(Graphics& g, int center, int top) {
  const std::optional<Friend>& player = MyFriend::GetInstance().GetRandomFriend();
  if (!player) return std::nullopt;
  {
    // The block limits the opacity to the gradient; outline and texts are drawn after it ends.
    const paint::Opacity opacity(g, 200);
    paint::Gradation(g, {center - 74, top + 1, 148, 51}, 0x635495, 0x9F80BA);
  }
  paint::Outline(g, {center - 75, top, 148, 51}, 0x5C3268);
  paint::TextFit(g, PoliteName(*player), center, top + 4, 140, paint::kWhite, paint::kCentre);
  paint::Text(g, PlayTimeOf(*player), center, top + 20, paint::kWhite, paint::kCentre);
  paint::BoldText(g, u"申請してみる", center, top + 37, 0x553210, 0xFFF6DE, paint::kCentre);
  Draw(g, ONLOOKERS, center - 71, top + 50, 2);
  Draw(g, ONLOOKERS, center + 54, top + 50, 1);
  Draw(g, SUGGESTION_TAB, center - 33, top - 11);
  // One pixel larger than the gradient on each side. The tab, placed 11 pixels above the top, is
  // not counted in.
  return Rect(center - 75, top, 150, 53);
}

SharedText PoliteName(const Friend& player) {
  return Phrase(u"<0>さん", player.name_);
}

SharedText HoursAndMinutes(int minutes) {
  // Hours are not carried into days: 135 minutes give 2 and 15, 1500 give 25 and 0.
  return Phrase(u"<0>時間<1>分", minutes / 60, minutes % 60);
}

SharedText PlayTimeOf(const Friend& player) {
  return Phrase(u"ﾌﾟﾚｲ <0>時間<1>分", player.minute_ / 60, player.minute_ % 60);
}

}  // namespace game
