#include "game/screens/main/picture/top_bar.h"

#include <algorithm>
#include <utility>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/island/player.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

enum Piece : int { kLeftCap, kMiddlePiece, kRightCap };
enum DateUnit : int { kYear, kMonth };

void DrawUpInfoBar(Graphics& g) {
  const Seb& bar = GetSeb(*AppData::GetInstance().resGame_, anim::game::TOP_BAR);
  int x = 0;
  const auto draw = [&](Piece piece, int room) {
    const Sprite part = bar.GetSprite(piece, 0);
    const int width = std::min(part.W(), room);
    g.DrawImage(bar.GetImage(part.TexId()), x + part.X(), part.Y(), part.U(), part.V(), width,
                part.H());
    x += width;
  };
  const int middleEnd = ViewWidth() - bar.GetSprite(kRightCap, 0).W();
  draw(kLeftCap, ViewWidth());
  while (x < middleEnd) draw(kMiddlePiece, middleEnd - x);
  draw(kRightCap, ViewWidth());
}

void DrawDate(Graphics& g, const GameDate& date) {
  paint::Game(g, anim::game::TIME_OF_DAY, 1, 2, AppData::GetTimeZone());
  paint::Number(g, anim::com::DIGITS_TINY, date.year, 43, 1, paint::kRight);
  paint::Game(g, anim::game::DATE_UNIT, 45, 0, kYear);
  paint::Number(g, anim::com::DIGITS_LARGE, date.month, 43, AppData::IsKO() ? 11 : 9,
                paint::kRight);
  paint::Game(g, anim::game::DATE_UNIT, 46, 12, kMonth);

  const char16_t minutes[] = {static_cast<char16_t>(u'0' + date.Minute() / 10), u'0'};
  paint::Number(g, anim::com::DIGITS_CLOCK, date.Hour(), 84, 10, paint::kRight);
  paint::Common(g, anim::com::DIGITS_CLOCK, 85, 10, paint::kColon);
  AppData::DrawNumImage(g, anim::com::DIGITS_CLOCK, std::u16string_view(minutes, 2), 105, 10, 0,
                        paint::kRight);
}

}  // namespace

bool TopBar::DrawIfChanged(Graphics& g) {
  constexpr int kTenMinutes = 600;
  Shown now{GameDate::Now(), ViewWidth()};
  now.date.seconds -= now.date.seconds % kTenMinutes;
  if (std::exchange(shown_, now) == now) return false;
  DrawUpInfoBar(g);
  DrawDate(g, now.date);
  return true;
}

void TopBar::DrawMoney(Graphics& g) {
  const int64_t money = AppData::GetPlayer().GetMoney();
  if (std::exchange(money_, money) != money)
    moneyText_ = Phrase(u"<0>Ｇ", AppData::CommaSeparate(money));
  paint::Text(g, moneyText_, ViewWidth() - 5, 7, paint::kWhite, paint::kRight);
}

}  // namespace game
