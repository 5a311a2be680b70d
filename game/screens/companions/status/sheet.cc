/*
 * Paints the four pages about one creature, its state, gear, skills and origin, at fixed
 * coordinates within a window. Nothing is kept between calls: the page functions read the creature
 * anew and leave each labelled group to a small helper. The caller picks the page, draws the frame
 * around it and adds the name and rank with the two functions for them. GetGearRow alone places
 * the gear rows, so a cursor drawn elsewhere lands on the same rows as the text.
 */
#include "game/screens/companions/status/sheet.h"

#include "game/data/area.h"
#include "game/data/battle/skill.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/data/island.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/util/number_text.h"

namespace game {
namespace {

constexpr int kRule = 0xB9A89F;

// The grey copy goes first and one pixel lower, so the blue letters cover all of it but a lower
// edge.
void DrawEmbossed(Graphics& g, std::u16string_view label, const Rect& box) {
  paint::TextIn(g, label, {box.X, box.Y + 1, box.Width, box.Height}, 0xD1D1D1);
  paint::TextIn(g, label, box, paint::kBlue);
}

void DrawWisdom(Graphics& g, const Enemy& creature) {
  // The number moves right by half of what the label has beyond 23 pixels. A label of 20 leaves
  // its right edge at 72, one of 33 puts it at 72 + 5 = 77.
  const int width = g.StringWidth(AppData::BalloonTexts[AppData::BALLOON_KASHIKOSA]);
  AppData::DrawBalloon(g, AppData::BALLOON_KASHIKOSA, 52, 60, 0, 27);
  paint::Number(g, anim::com::DIGITS_BLUE, creature.GetParam(Enemy::PARAM_WISE),
                72 + std::max(0, width - 23) / 2, 44, paint::kRight);
}

void DrawExperience(Graphics& g, const Enemy& creature) {
  DrawEmbossed(g, Enemy::GetParamName(Enemy::NAME_LV), {103, 48, 27, 12});
  DrawLevel(g, creature, 158, 48);
  DrawThinBar(g, 131, 58, 56, creature.GetLvRatio());
}

// The current value ends at 154 and the maximum starts at 166, so the slash between them stays put
// however many digits either has.
void DrawLife(Graphics& g, int name, Life life, int y) {
  DrawEmbossed(g, Enemy::GetParamName(name), {103, y + 1, 20, 12});
  life.DrawNumber(g, 154, y);
  paint::Common(g, anim::com::DIGITS_BLUE, 156, y, paint::kSlash);
  paint::Number(g, anim::com::DIGITS_BLUE, life.max, 166, y);
  life.DrawBar(g, 131, y + 11, 56);
}

void DrawNature(Graphics& g, const Enemy& creature) {
  paint::TextIn(g, u"性格", {17, 110, 32, 12}, paint::kBlue);
  paint::TextIn(g, creature.GetPersonalityStr(), {51, 110, 50, 12}, paint::kBrown);
  paint::TextIn(g, u"特徴", {17, 129, 32, 12}, paint::kBlue);
  creature.DrawFeature(g, 51, 129, 38);
}

void DrawValue(Graphics& g, int name, int value, int x, int y) {
  DrawEmbossed(g, Enemy::GetParamVeryShortName(name), {x, y, 19, 12});
  paint::Number(g, anim::com::DIGITS_BLUE, value, x + 33, y + 1, paint::kCentre);
}

void DrawSkillHeadings(Graphics& g) {
  const paint::EnglishFont font(g, 9);
  // These are the two columns of DrawSkillPage, 15 and 15 + 103. Move both together, or the
  // headings no longer stand over the names and costs.
  for (const int left : {15, 118}) {
    paint::Text(g, u"名称", left + 8, 48, paint::kGray);
    paint::Text(g, u"消費MP", left + 89, 48, paint::kGray, paint::kRight);
  }
  paint::Fill(g, {10, 62, 202, 1}, kRule);
}

}  // namespace

void DrawSheetName(Graphics& g, const Enemy& creature) {
  // Only party members have a mark, but the name starts at 33 either way, so it doesn't jump while
  // the player leafs through companions.
  if (creature.IsForce()) DrawPartyMark(g, creature.IsMainForce(), 11, 30);
  paint::TextIn(g, creature.name_, {33, 26, 72, 12}, paint::kBrown);
}

// The count comes from the caller and not from the creature. That lets a screen blink the stars by
// passing 0 now and then, as the one for a new companion does.
void DrawSheetRank(Graphics& g, int stars) {
  paint::Text(g, u"ﾗﾝｸ", 140, 26, paint::kBlue, paint::kRight);
  DrawRankStars(g, stars, 148, 32);
}

void DrawStatePage(Graphics& g, Enemy& creature, int tick) {
  const paint::EnglishFont font(g, 9);
  DrawPortrait(g, creature, 14, 44, tick);
  DrawWisdom(g, creature);
  DrawExBox(g, {95, 44, 114, 56});
  DrawExperience(g, creature);
  DrawLife(g, Enemy::NAME_HP, Life::Hp(creature), 66);
  DrawLife(g, Enemy::NAME_MP, Life::Mp(creature), 84);
  DrawExBox(g, {12, 102, 197, 44});
  DrawNature(g, creature);
  DrawValue(g, Enemy::NAME_ATK, creature.GetParam(Enemy::PARAM_ATK_MAX), 103, 110);
  DrawValue(g, Enemy::NAME_DEF, creature.GetParam(Enemy::PARAM_DEF_MAX), 156, 110);
  DrawValue(g, Enemy::NAME_SPD, creature.GetParam(Enemy::PARAM_SPD_MAX), 103, 129);
  DrawValue(g, Enemy::NAME_WORK, creature.GetParam(Enemy::PARAM_WORK_MAX), 156, 129);
}

// `position` counts from 0. Rows are 16 high but only 15 apart, so neighbours share a line of
// pixels: row 0 covers 47 to 62 and row 1 covers 62 to 77.
Rect GetGearRow(int position) {
  return {17, 47 + 15 * position, 188, 16};
}

void DrawGearPage(Graphics& g, const Enemy& creature) {
  for (int position = 0; position < std::ssize(creature.GetEquip()); ++position) {
    // The pointer needs no check here, since the loop stays within the pieces worn. Positions
    // count from 0, the labels on screen from 1.
    const Equip& piece = *creature.GetEquip(position);
    const int y = GetGearRow(position).Y;
    paint::Text(g, Phrase(u"ｽﾛｯﾄ<0>", position + 1), 20, y + 2, paint::kBlue);
    piece.DrawIcon(g, 68, y);
    paint::TextIn(g, piece.name_, {89, y + 2, 84, 12}, paint::kBlack);
    AppData::DrawNumStar(g, piece.GetSlotNum(), 184, y + 7);
  }
  paint::Fill(g, {10, 128, 202, 1}, kRule);
}

void DrawSkillPage(Graphics& g, const Enemy& creature) {
  constexpr int kRoomUnderHeadings = 10;
  const auto& skills = creature.GetSkillIndex();
  // Up to ten skills make five rows at most, which leaves room for the headings. A longer list
  // drops them and starts at 50 instead of 68. An empty list still has headings, above the
  // message.
  const bool headed = std::ssize(skills) <= kRoomUnderHeadings;
  if (headed) DrawSkillHeadings(g);
  if (skills.empty()) paint::Text(g, u"何も覚えていません", 111, 98, 0x7C7C7C, paint::kCentre);
  const paint::EnglishFont font(g, 10);
  // The longest lists move closer, to stay in the box.
  const int pitch = std::min(16, 96 / std::max((static_cast<int>(skills.size()) + 1) / 2, 1));
  for (int i = 0; const Enemy::KnownSkill& known : skills) {
    const Skill& skill = AppData::GetInstance().skillList_[known.skill];
    // Skills fill the left column, then the right, row by row. Ten skills make five rows 16 apart,
    // the last at 68 + 64 = 132. Fourteen make seven rows, 96 / 7 = 13 apart, the last at 50 + 78
    // = 128.
    const int x = 15 + 103 * (i % 2), y = (headed ? 68 : 50) + pitch * (i / 2);
    paint::TextIn(g, skill.name_, {x, y, 72, 12}, paint::kBlack);
    paint::Text(g, NumberText(skill.useMP_).view(), x + 88, y, paint::kGray, paint::kRight);
    ++i;
  }
}

void DrawOriginPage(Graphics& g, const Enemy& creature) {
  constexpr std::u16string_view kUnknown = u"--";
  // Both lookups can come back null, and each line then shows the dashes on its own: the island
  // may be known while the area isn't.
  const Island* island = AppData::GetInstance().islandList_.Find(creature.captureIsland_);
  const Area* area = AppData::GetInstance().areaList_.Find(creature.captureArea_);
  paint::TextFit(g, u"捕まえた場所", 53, 66, 80, paint::kBlue, paint::kCentre);
  paint::Fill(g, {95, 45, 111, 56}, 0xC9F7C1);
  paint::TextCentred(g, island ? island->GetName() : kUnknown, {99, 59, 103, 12}, paint::kGray);
  paint::TextCentred(g, area ? area->name_ : kUnknown, {99, 76, 103, 12}, paint::kGray);
  paint::Outline(g, {12, 104, 197, 40}, 0xDDC7C0);
  paint::TextCentred(g, creature.Species().explain_, {16, 107, 190, 35}, paint::kBlack);
}

}  // namespace game
