/*
 * Paints the party as a strip of cells with a line of levels and HP gauges beneath. The entry
 * function calls DropMembersWithoutSlot before it builds a bar for a single paint. The bar's
 * measures follow from the number of slots, and the anchor decides where its left edge falls.
 * Grounds, figures, section labels and conditions are laid down in that order, so later layers
 * cover earlier ones.
 */
#include <algorithm>

#include "framework/lang/language.h"
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/island/player/lineup.h"
#include "game/numbers/world_animations.h"
#include "game/screens/companions/party_pictures.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr int kCellsHeight = 33;
constexpr int kFrameColor = 0x9EBFDD, kFrontColor = 0xD0E9F7, kReserveColor = 0xFFD3AB;

/// The party faces right, as it walks: slot 0 is at the right end, and the reserves trail behind.
class PartyBar {
 public:
  PartyBar(Graphics& g, int x, int y, int anchor) : g_(g), y_(y) {
    // Width() can be used here because slots_, reserves_ and pitch_ are initialised before the
    // constructor's body runs. Six slots, some of them reserves, make 6 * 26 + 2 + 3 = 161: a
    // centred bar starts at x - 80, a right-aligned one at x - 161.
    x_ = x - (anchor & paint::kRight ? Width() : anchor & paint::kCentre ? Width() / 2 : 0);
  }

  void Draw(bool framed) const {
    if (framed) paint::Fill(g_, {x_ - 1, y_ - 1, Width() + 2, 44}, kFrameColor);
    DrawSections();
    for (int slot = 0; slot < slots_; ++slot) DrawCell(slot);
    if (reserves_ > 0) DrawLabel(Reserves(), false, framed);
    DrawLabel(Front(), true, framed);
    paint::Common(g_, anim::com::DIGITS_TINY, x_, y_ + kCellsHeight, kTinyLevelMark);
    // A separate pass after the cells, so that no neighbour's ground is painted over a balloon.
    for (int slot = slots_ - 1; slot >= 0; --slot) DrawCondition(slot);
    if (AppData::GetPlayer().state_ == Player::STATE_SEARCH) {
      paint::WindowItem(g_, anim::windowitem::EXPLORING, Front().Center().X - Gap() - 20, y_ - 9);
    }
  }

 private:
  int Gap() const { return reserves_ > 0 ? 3 : 0; }
  int Width() const { return slots_ * pitch_ + 2 + Gap(); }
  Rect Reserves() const { return {x_, y_, reserves_ * pitch_ + 2, kCellsHeight}; }
  Rect Front() const {
    // The reserves' ground is reserves_ * pitch_ + 2 wide and the front starts at + 3, which
    // leaves one column between them.
    return {x_ + reserves_ * pitch_ + Gap(), y_, Player::FORCE_MAX * pitch_ + 2, kCellsHeight};
  }
  int CellLeft(int slot) const {
    // With six slots of pitch 26 and a gap of 3, slot 0 lies at x_ + 133 and slot 5 at x_.
    return x_ + (slots_ - 1 - slot) * pitch_ + (slot < Player::FORCE_MAX ? Gap() : 0);
  }

  void DrawSections() const {
    const Rect front = Front();
    if (reserves_ == 0) return paint::Fill(g_, front, kFrontColor);
    paint::Fill(g_, Reserves(), kReserveColor);
    paint::Fill(g_, front, 0xC4D6F5);
    paint::Fill(g_, {front.X + 1, front.Y, front.Width - 2, front.Height}, kFrontColor);
  }

  void DrawLabel(const Rect& section, bool frontLine, bool framed) const {
    const int centre = section.Center().X;
    if (Language::GetLanguageCode() != u"ko")
      return DrawPartyMark(g_, frontLine, centre - 8, y_ + 1);
    // Its letters are taller than the rim, and get a tab.
    if (framed) paint::Fill(g_, {centre - 10, y_ - 3, 19, 2}, kFrameColor);
    paint::Fill(g_, {centre - 9, y_ - 2, 17, 8}, frontLine ? kFrontColor : kReserveColor);
    DrawPartyMark(g_, frontLine, centre - 8, y_ - 1);
  }

  void DrawCell(int slot) const {
    const Rect cell(CellLeft(slot) + 2, y_ + 6, pitch_ - 2, 26);
    paint::Fill(g_, cell, slot < Player::FORCE_MAX ? paint::kWhite : 0xB4B4B4);
    Enemy* member = FindMember(slot);
    if (!member) return;
    // Keeps wide figures out of the next cell and cuts off the feet of those that GetSinkInParty
    // lowers.
    const paint::Clip clip(g_, cell);
    DrawWalking(g_, *member, anim::enemy::WALK_RIGHT, cell.X + pitch_ / 2,
                y_ + 30 + GetSinkInParty(*member), 0);
  }

  void DrawCondition(int slot) const {
    const int left = CellLeft(slot), right = left + pitch_, y = y_ + kCellsHeight;
    const Enemy* member = FindMember(slot);
    if (!member) {
      paint::Common(g_, anim::com::DIGITS_TINY, right - 11, y, kTinyDash);
      return paint::Common(g_, anim::com::DIGITS_TINY, right - 6, y, kTinyDash);
    }
    if (member->IsDead()) {
      AppData::DrawBalloon(g_, AppData::BALLOON_OOKEGA, left + 2 + pitch_ / 2, y_ + 24);
    }
    paint::Number(g_, anim::com::DIGITS_TINY, member->Lv_, right, y, paint::kRight);
    DrawGauge(*member, left + pitch_ / 2 - pitch_ * 64 / 200, y + 6);
  }

  void DrawGauge(const Enemy& member, int x, int y) const {
    // A pitch of 26 gives 26 * 64 / 100 - 2 = 14 pixels inside the outline.
    const int length = pitch_ * 64 / 100 - 2;
    paint::Outline(g_, {x, y, length + 1, 3}, 0x86724F);
    paint::Fill(g_, {x + 1, y + 1, length, 2}, 0x483B25);
    if (member.IsDead()) return;
    // Whoever still stands shows some green.
    const int filled = std::max(length * Life::Hp(member).Percent() / 100, 1);
    paint::Fill(g_, {x + 1, y + 1, filled, 2}, 0x0DF88A);
  }

  Graphics& g_;
  const int slots_ = AppData::GetPlayer().GetForceMax();
  const int reserves_ = std::max(slots_ - Player::FORCE_MAX, 0);
  // Must stay declared after slots_, which it divides by and which must not be 0. Three slots give
  // 52 and six give 26; from eight on the floor of 19 holds, and nine or more make the bar outgrow
  // 156.
  const int pitch_ = std::max(156 / slots_, 19);
  int x_ = 0;
  const int y_;
};

}  // namespace

void DrawBattleMembar(Graphics& g, int x, int y, int anchor, bool search) {
  DropMembersWithoutSlot();
  PartyBar(g, x, y, anchor).Draw(search);
}

}  // namespace game
