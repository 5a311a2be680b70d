/*
 * Draws a balloon in one of two ways from the same type number: as translated text in the
 * framework's balloon, or as pieces and a ready-made word from the common archive.
 */
#include "game/state/drawing/balloons.h"

#include <algorithm>
#include <limits>

#include "framework/graphics/drawing_scopes.h"
#include "framework/graphics/graphics.h"
#include "framework/graphics/text/balloon.h"
#include "framework/lang/language.h"
#include "framework/resources/resource_manager.h"
#include "framework/util/text/blanks.h"
#include "game/numbers/interface_animations.h"
#include "game/state/archives.h"
#include "game/util/sprite_pieces.h"

namespace game {

bool Balloons::IsBalloonTextRed(int type) {
  constexpr std::array kComplaints{
      BALLOON_OOKEGA,         BALLOON_TIRYOUTYUU, BALLOON_IE_GA_NAI,
      BALLOON_IKU_TOKORO_NAI, BALLOON_HUSOKU,     BALLOON_KENKYUUJO_GA_NAI,
      BALLOON_BOKUJOU_NAI,    BALLOON_MANINKA,    BALLOON_SYUUKAKU_DEKINAI};
  return std::ranges::count(kComplaints, type) > 0;
}

void Balloons::DrawBalloon(Graphics& g, int type, int x, int y, int leftAdd, int rightAdd) {
  constexpr float kUnlimited = std::numeric_limits<float>::quiet_NaN();
  // `at` raises for a number outside the table, a negative one included. The Japanese text is what
  // the translation is looked up by.
  const SharedText text = Language::LT(BalloonTexts.at(type));
  Balloon balloon(TrimBlanks(text.str()), Balloon::COLOR_BLUE);
  // Either side above 0 sets both; otherwise the balloon keeps its own spacing.
  if (leftAdd > 0 || rightAdd > 0) {
    balloon.SetSpace(leftAdd, rightAdd, 0, 0, Balloon::BalloonRender());
  }
  if (IsBalloonTextRed(type)) balloon.TextColor = Balloon::COLOR_RED;
  if (type == BALLOON_AKI) balloon.TextColor = Balloon::COLOR_BLACK;

  const StateScope state(g);
  g.PushImageClip(kUnlimited, kUnlimited, kUnlimited, kUnlimited);
  balloon.Draw(g, x, y);
}

void Balloons::DrawBalloonOld(Graphics& g, int type, int x, int y) {
  constexpr int kBody = 8;  // an animation that the common archive need not have
  enum { kLeftCap, kRightCap, kMiddle, kTail };
  ResourceManager& common = Archives::CommonArchive();
  const SpritePiece left(common, kBody, kLeftCap), right(common, kBody, kRightCap);
  // The type is also the frame number of the word, so those frames must follow the order of the
  // enum.
  const int wordWidth = SpritePiece(common, anim::com::STATUS_WORD, type).Width();
  // The row is centred on `x`. With a word of 30, caps of 4 and `x` 100, the total is 38 and the
  // start 81; the middle covers 85 to 115, where the right cap begins, and the word starts at 85.
  // The left cap's width stands for both below, so the caps must be equally wide.
  const int total = wordWidth + left.Width() + right.Width(), start = x - total / 2, top = y - 21;
  left.Draw(g, start, top);
  SpritePiece(common, kBody, kMiddle)
      .RepeatAcross(g, start + left.Width(), top, total - 2 * left.Width());
  right.Draw(g, start + total - left.Width(), top);
  common.DrawSeb(g, x - 2, y - 6, kBody, kTail);
  common.DrawSeb(g, x - wordWidth / 2, y - 17, anim::com::STATUS_WORD, type);
}

}  // namespace game
