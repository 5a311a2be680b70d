#pragma once

#include <array>

#include "framework/util/geometry/rect.h"
#include "game/data/enemy.h"
#include "game/util/framework.h"

// The small pictures of a companion that several screens share. They walk by a screen's count of
// updates, `tick`, and stand still at 0.
namespace game {

/// The values that gear raises and the book ranks, in the order of both.
inline constexpr std::array<int, 6> kValueNames{Enemy::NAME_HP,  Enemy::NAME_MP,  Enemy::NAME_ATK,
                                                Enemy::NAME_DEF, Enemy::NAME_SPD, Enemy::NAME_WORK};
/// The frames of `anim::com::DIGITS_TINY` after its digits.
inline constexpr int kTinyDash = 10, kTinyLevelMark = 12;

/// `y` is the ground.
void DrawWalking(Graphics& g, Enemy& creature, int walk, int x, int y, int tick);
/// How much lower than a small one it must stand for its head to be at the same height.
int GetExtraHeight(const Enemy& creature);
/// The same for a party member, who slumps when knocked out.
int GetSinkInParty(const Enemy& member);

/// Its face and its name at the start of a list's row.
void DrawRowHead(Graphics& g, Enemy& companion, int top, int tick);
/// On the meadow, in a frame of 76 by 55.
void DrawPortrait(Graphics& g, Enemy& creature, int x, int y, int tick);

void DrawPartyMark(Graphics& g, bool frontLine, int x, int y);
/// With a lock while it can rise no further.
void DrawLevel(Graphics& g, const Enemy& companion, int centre, int y);
/// Five stars, of which the first `lit` shine.
void DrawRankStars(Graphics& g, int lit, int x, int y);

/// What is left of HP or MP.
struct Life {
  static Life Hp(const Enemy& companion);
  static Life Mp(const Enemy& companion);

  int Percent() const;
  bool IsLow() const { return Percent() <= 30; }
  void DrawNumber(Graphics& g, int right, int y) const;
  void DrawBar(Graphics& g, int x, int y, int width) const;

  int now, max;
};
void DrawThinBar(Graphics& g, int x, int y, int width, int percent, bool low = false);

/// A framed card with a coloured head for the level, as in the party and among the masters.
void DrawCard(Graphics& g, const Rect& card, bool frontLine);
enum class CardCursor { kChoosing, kHolding };
void DrawCardCursor(Graphics& g, const Rect& card, CardCursor cursor);
/// The head and the balloon of a card that nobody is on.
void DrawVacancy(Graphics& g, const Rect& card, int balloonY);

}  // namespace game
