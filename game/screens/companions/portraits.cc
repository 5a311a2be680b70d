/*
 * Small pictures of companions shared by several screens: walking figures, list rows, portraits,
 * levels, stars, life bars and cards. The figures all go through DrawWalking, and the callers add
 * offsets for tall or fallen ones and clip what then sticks out. The functions keep no state
 * between calls, so animation depends on the tick that is handed in. Within a picture the order of
 * calls is the order of the layers.
 */
#include "game/screens/companions/portraits.h"

#include "framework/resources/resource_manager.h"
#include "game/data/enemy.h"
#include "game/numbers/world_animations.h"
#include "game/screens/sub/messages/event_message.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "game/world/animations.h"

namespace game {

void DrawWalking(Graphics& g, Enemy& creature, int walk, int x, int y, int tick) {
  // The tick may run on without limit, as it is wrapped to the length of the animation: with 4
  // frames, tick 10 shows frame 2. The animation needs at least one frame.
  creature.Draw(g, x, y, 0, walk, tick % CountFrames(*AppData::GetInstance().resEnemy_, walk));
}

int GetExtraHeight(const Enemy& creature) {
  // Measured against SIZE_S, which itself gives 0.
  return creature.GetSizeHeight(false) - Enemy::GetSizeHeight(Enemy::SIZE_S, false);
}

int GetSinkInParty(const Enemy& member) {
  // Added to y, this moves the figure down, so that a tall one does not stick out at the top. One
  // that is 8 taller and dead sinks by 18.
  return GetExtraHeight(member) + (member.IsDead() ? 10 : 0);
}

void DrawRowHead(Graphics& g, Enemy& companion, int top, int tick) {
  // The inner block ends the clip before the outline, the name and the mark are painted; they lie
  // partly or wholly outside it.
  paint::Fill(g, {13, top + 1, 19, 19}, 0xFFCFBA);
  {
    const paint::Clip clip(g, {13, top + 1, 18, 18});
    DrawWalking(g, companion, anim::enemy::WALK_DOWN, 21, top + 21 + GetExtraHeight(companion) / 2,
                tick);
  }
  paint::Outline(g, {12, top, 19, 19}, paint::kChosen);
  paint::TextIn(g, companion.name_, {35, top + 4, 62, 12}, paint::kBlack);
  if (companion.IsForce()) DrawPartyMark(g, companion.IsMainForce(), 13, top + 1);
}

void DrawPortrait(Graphics& g, Enemy& creature, int x, int y, int tick) {
  constexpr int kBehind = 0, kInFront = 1;
  ResourceManager& scene = AppData::GetInstance().GetEventPictures(EVENT_BACK_PLAIN);
  paint::Outline(g, {x, y, 76, 55}, 0xCBCBCB);
  const paint::Clip clip(g, {x + 1, y + 1, 75, 54});
  // The meadow has two layers, and the creature goes between them. The scene starts 22 above the
  // frame, and the clip hides that part.
  scene.DrawSeb(g, x, y - 22, anim::event_set2::MEADOW, 0, kBehind);
  DrawWalking(g, creature, anim::enemy::WALK_RIGHT, x + 38, y + 49, tick);
  scene.DrawSeb(g, x, y - 22, anim::event_set2::MEADOW, 0, kInFront);
}

void DrawPartyMark(Graphics& g, bool frontLine, int x, int y) {
  paint::WindowItem(g, anim::windowitem::PARTY_MARK, x, y, frontLine ? 0 : 1);
}

void DrawLevel(Graphics& g, const Enemy& companion, int centre, int y) {
  const bool locked = companion.ChekcLimit();
  // A locked level shifts 7 to the left to make room for the lock beside it.
  paint::Number(g, anim::com::DIGITS_YELLOW, companion.Lv_, locked ? centre - 7 : centre, y,
                paint::kCentre);
  if (locked) paint::Common(g, anim::com::LOCK, centre + 4, y - 2);
}

void DrawRankStars(Graphics& g, int lit, int x, int y) {
  for (int star = 0; star < Enemy::RACIAL_MAX_LV; ++star) {
    // The comparison picks the frame: with lit at 2, stars 0 and 1 get frame 1 and the rest frame
    // 0.
    paint::Common(g, anim::com::STAR, x + 10 * star, y, star < lit);
  }
}

Life Life::Hp(const Enemy& companion) {
  return {companion.battleHP_, companion.GetParam(Enemy::PARAM_HP_MAX)};
}

Life Life::Mp(const Enemy& companion) {
  return {companion.battleMP_, companion.GetParam(Enemy::PARAM_MP_MAX)};
}

int Life::Percent() const {
  return AppData::GetRatio(now, max);
}

void Life::DrawNumber(Graphics& g, int right, int y) const {
  paint::Number(g, IsLow() ? anim::com::DIGITS_ORANGE : anim::com::DIGITS_BLUE, now, right, y,
                paint::kRight);
}

void Life::DrawBar(Graphics& g, int x, int y, int width) const {
  DrawThinBar(g, x, y, width, Percent(), IsLow());
}

void DrawThinBar(Graphics& g, int x, int y, int width, int percent, bool low) {
  paint::Fill(g, {x, y, width, 2}, 0x0B6C4A);
  // Rounds down, so 1 percent of a width of 50 paints nothing. More than 100 percent would run
  // past the dark ground.
  paint::Fill(g, {x, y, percent * width / 100, 2}, low ? 0xFB4E16 : 0x1AFFAE);
}

void DrawCard(Graphics& g, const Rect& card, bool frontLine) {
  paint::Outline(g, card, 0xDEDEDE);
  paint::Outline(g, {card.X, card.Y, card.Width, 10}, 0xDEDEDE);
  paint::Outline(g, {card.X + 1, card.Y + 11, card.Width - 2, card.Height - 12}, 0xCACACA);
  // An outline reaches one pixel further than a fill of equal size, hence 9 rows inside a strip of
  // 10.
  paint::Fill(g, {card.X + 1, card.Y + 1, card.Width - 1, 9}, frontLine ? 0x549CF6 : 0xFFB785);
}

void DrawCardCursor(Graphics& g, const Rect& card, CardCursor cursor) {
  const bool holding = cursor == CardCursor::kHolding;
  const int edge = holding ? 0x7CFF9B : 0xFF947C, core = holding ? 0x49FFC6 : 0xFFBD49;
  int inset = 3;
  for (const int color : {edge, core, edge}) {
    paint::Outline(
        g,
        {card.X + inset, card.Y + 10 + inset, card.Width - 2 * inset, card.Height - 10 - 2 * inset},
        color);
    ++inset;
  }
}

void DrawVacancy(Graphics& g, const Rect& card, int balloonY) {
  paint::Common(g, anim::com::DIGITS_TINY, card.X + 2, card.Y + 2, kTinyLevelMark);
  // Two dashes stand where the digits of a level would be.
  paint::Common(g, anim::com::DIGITS_TINY, card.X + 12, card.Y + 2, kTinyDash);
  paint::Common(g, anim::com::DIGITS_TINY, card.X + 17, card.Y + 2, kTinyDash);
  paint::Common(g, anim::com::STATUS_WORD, card.X + 15, balloonY, AppData::BALLOON_AKI);
}

}  // namespace game
