/*
 * Draws what floats above somebody on the map: icons, gauges and balloons for the running command,
 * the signs of a gain, a tired guest's sweat and speech. Human::DrawOpt works out the foot point
 * and hands the command at the head of the script to DrawCommand, which picks a painter by opcode.
 * The painters read the steps and counters that the command's handler keeps in its arguments, so
 * the order of the arguments must be the same in both places. A command further back in the script
 * draws nothing.
 */
#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/graphics/text/balloon.h"
#include "framework/lang/language.h"
#include "framework/resources/resource_manager.h"
#include "framework/util/math/graph.h"
#include "framework/util/text/blanks.h"
#include "game/data/chip_model.h"
#include "game/data/enemy.h"
#include "game/data/harvest.h"
#include "game/data/survival.h"
#include "game/island/building.h"
#include "game/island/human/command_steps.h"
#include "game/island/human/human.h"
#include "game/island/human/treatment.h"
#include "game/island/human/work_place.h"
#include "game/numbers/interface_animations.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {
namespace {

using namespace commands;
using enum HumanScript::Opcode;

constexpr int kEdging = 80;
// Compared with a guest's remaining strength in percent: out of 100 points, sweat shows from 30
// down.
constexpr int kTiredPercent = 30;
constexpr int kBinocularsFrame = 6;
constexpr int kTimesFrame = 10;
constexpr int kPlusFrame = 14;
/// The gain in a balloon twinkles once it has slid in, and a shop's new goods show then.
constexpr int kSlideTime = 10;

void DrawCommon(Graphics& g, int x, int y, int seb, int frame = 0) {
  AppData::GetInstance().resCom_->DrawSeb(g, x, y, seb, frame);
}

void DrawEffect(Graphics& g, int x, int y, int seb, int frame) {
  AppData::GetInstance().DrawEffect(g, x, y, seb, frame, false);
}

// Plays the effect in a loop, so a steadily growing tick count will do: with 8 frames, tick 19
// shows frame 3.
void DrawSweat(Graphics& g, int x, int y, int ticks) {
  const int frames = AppData::GetEffectMaxFrame(anim::effect::SWEAT);
  DrawEffect(g, x + 16, y, anim::effect::SWEAT, ticks % frames);
}

// Cuts the percentage at 100, so that a value beyond its maximum cannot overrun the gauge; a
// negative one passes unchanged.
void DrawGauge(Graphics& g, Pixel foot, int seb, int percent) {
  AppData::DrawMater(g, seb, foot.x - 12, foot.y + 4, std::min(percent, 100));
}

/// A harvest's icon moves by up to 4 pixels.
int Nudge(int ticks) {
  // Eased in hundredths of a pixel over 4 ticks; the division then cuts to whole pixels, 250
  // becoming 2.
  return Graph::Easing(0, 400, 4, ticks, kEdging) / 100;
}

void DrawFinding(Graphics& g, Pixel foot, const MapChip& field, const Command& command) {
  const auto [step, counter, ticks, icon] = command.Arguments<4>();
  if (step == find_step::kSparkle) {
    DrawEffect(g, foot.x - 16, foot.y, anim::effect::SPARKLE, counter);
  } else {
    // The nudge is added, so the icon sinks; DrawGathering subtracts it, and there the icon rises.
    field.GetModel().DrawHarvestIcon(g, icon, foot.x - 23, foot.y + Nudge(counter) - 19);
  }
  // `ticks` grows through both steps, so the bobbing has no break: one pixel lower for ticks 8 to
  // 15, back up for 16 to 23.
  DrawCommon(g, foot.x, foot.y + ticks / 8 % 2 - 18, anim::com::FEELING, kBinocularsFrame);
}

void DrawGathering(Graphics& g, Pixel foot, const MapChip& field, const Command& command) {
  const auto [tool, step, counter, icon] = command.Arguments<4>();
  if (step == gather_step::kLift) {
    field.GetModel().DrawHarvestIcon(g, icon, foot.x - 23, foot.y - Nudge(counter) - 15);
  }
  if (step == gather_step::kTwinkle) {
    DrawEffect(g, foot.x - 14, foot.y - 15, anim::effect::GET, counter);
  }
}

void DrawBuilding(Graphics& g, Pixel foot, const Building& site, const Command& command) {
  const auto [time, step] = command.Arguments<2>();
  if (step != build_step::kHammer) return;
  // The progress is read from the site and not from the command, so it outlasts a single builder's
  // command.
  DrawGauge(g, foot, anim::com::WORK_GAUGE,
            AppData::GetRatio(site.buildTime_, site.GetBuildTimeMax()));
}

// Its "Zzz" shows also through the roof.
void DrawHealing(Graphics& g, Pixel foot, const Human& monster, Command& command) {
  const auto [step] = command.Arguments<1>();
  if (step != rest_step::kRest || !monster.IsMonster()) return;
  const auto [seb, frame] = monster.GetDrawInfo();
  monster.enemyModel_->DrawOpt(g, foot.x, foot.y, 0, seb, frame);
  DrawGauge(g, foot, anim::com::HEAL_GAUGE, Treatment(*monster.enemyModel_, command).GetPercent());
}

void DrawRepair(Graphics& g, Pixel foot, const Command& command) {
  const auto [toolIndex, step, mended, counter] = command.Arguments<4>();
  const Survival& tool = AppData::GetInstance().survivalList_[toolIndex];
  DrawGauge(g, foot, anim::com::WORK_GAUGE, tool.GetLifeRatio());
  // The gauge shows in all steps, the tool's icon only from kMend to kAdmire; the test relies on
  // the order of the steps.
  if (step < repair_step::kMend || step > repair_step::kAdmire) return;
  tool.DrawIcon(g, foot.x - 24, foot.y - Graph::Easing(0, 10, 10, counter, kEdging) - 16);
}

/// `fill` draws into so much room to the right of the text.
void DrawBalloonWith(Graphics& g, Pixel at, int text, int room, auto fill) {
  Balloon balloon(TrimBlanks(Language::LT(AppData::BalloonTexts[text])), Balloon::COLOR_BLUE);
  // The balloon calls back with the rectangle it kept free; `fill` gets just its left edge and
  // places everything from there.
  balloon.SetSpace(0, room, 0, 0,
                   [fill](Graphics& inside, float /*y*/, const RectangleF& /*left*/,
                          const RectangleF& right) { fill(inside, static_cast<int>(right.left)); });
  g.PushImageClip();
  balloon.Draw(g, at.x, at.y);
  g.PopImageClip();
}

// Lets the number slide in from the left behind a clip, then plays the twinkle with its label.
// With a width of 29 the number starts 29 pixels left of its place.
void DrawExperience(Graphics& g, int left, int width, int experience, int ticks) {
  const int x = left + Graph::Easing(-width, 0, kSlideTime, ticks, kEdging);
  g.PushImageClip(left + 4, -17, width, 12);
  DrawCommon(g, x + 5, -16, anim::com::DIGITS_BLUE, kPlusFrame);
  AppData::DrawNumImage(g, anim::com::DIGITS_BLUE, experience, x + 14, -17);
  g.PopImageClip();
  // A frame lasts two ticks: tick 11 gives 0, ticks 12 and 13 give 1. The test of `ticks` is
  // needed as well, since at tick 9 the halved -1 is 0 in whole numbers and would start the
  // twinkle early.
  const int twinkle = (ticks - kSlideTime) / 2;
  if (ticks <= kSlideTime || twinkle >= AppData::GetEffectMaxFrame(anim::effect::GET)) return;
  // Drawn after the clip is popped, because the label lies above the strip in which the number
  // slides.
  DrawEffect(g, left + width / 8 + 18, -17, anim::effect::GET, twinkle);
  DrawCommon(g, left + width / 8 + 3, -29, anim::com::GET_LABEL);
}

void DrawLevelUp(Graphics& g, Pixel foot, int ticks) {
  constexpr int kBounceTime = 20;
  if (ticks > kBounceTime) return;
  // 4096 / 20 is 204 in whole numbers, so at tick 20 the curve stands at 4080, just short of 4096.
  const auto [x, bounce] = Graph::Bezier(0, 0, 0, -30, 0, -10, ticks * (4096 / kBounceTime));
  DrawCommon(g, foot.x - 24, foot.y + bounce - 20, anim::com::LEVEL_UP_LABEL);
}

void DrawTraining(Graphics& g, Pixel foot, const Command& command) {
  const auto [step, counter, experience] = command.Arguments<3>();
  if (step == dojo_step::kTrain) DrawSweat(g, foot.x, foot.y - 20, counter);
  if (step == dojo_step::kCheer) DrawLevelUp(g, foot, counter);
  if (step != dojo_step::kShowGain) return;
  // The 9 pixels make up for the plus sign before the number; if GetNumWidth gives 2, the room is
  // 29.
  const int width = AppData::GetNumWidth(experience) * 10 + 9;
  DrawBalloonWith(g, foot - Pixel{0, 18}, AppData::BALLOON_KEIKENTI, width,
                  [width, gain = experience, ticks = counter](Graphics& inside, int left) {
                    DrawExperience(inside, left, width, gain, ticks);
                  });
}

void DrawNewGoods(Graphics& g, int left, int harvest) {
  AppData::GetInstance().harvestList_[harvest].DrawCenterIcon(g, left + 8, -4);
  DrawCommon(g, left + 18, -16, anim::com::DIGITS_BLUE, kPlusFrame);
  // The number is a fixed 1, as a delivery adds one entry to the shop's goods.
  AppData::DrawNumImage(g, anim::com::DIGITS_BLUE, 1, left + 28, -17);
}

// The balloon stands over the shop and not over the worker, so this needs the map's offset `view`
// instead of the foot point.
void DrawDelivery(Graphics& g, Pixel view, const MapChip& shop, const Command& command) {
  const auto [harvest, step, counter] = command.Arguments<3>();
  if (step != carry_step::kAnnounce) return;
  const Pixel at = view + Pixel{shop.GetDrawX() + Map::STEP_X, shop.GetDrawHeightY() - 10};
  // The balloon opens empty; the goods appear when the counter reaches 11 and stay until the
  // announcement ends at 41.
  DrawBalloonWith(g, at, AppData::BALLOON_MEIBUTU, 36,
                  [goods = harvest, shown = counter > kSlideTime](Graphics& inside, int left) {
                    if (shown) DrawNewGoods(inside, left, goods);
                  });
}

// The lookup may give null while the command is still there, and then the painter is skipped. An
// opcode without a case draws nothing.
void DrawCommand(Graphics& g, Pixel view, Pixel foot, const Human& worker, Command& command) {
  const MapChip* place = work_place::Find(worker);
  switch (command.opcode()) {
    case SCR_FIND_HARVEST_ICON:
      if (place) DrawFinding(g, foot, *place, command);
      return;
    case SCR_PLACE_ANIME:
      if (place) DrawGathering(g, foot, *place, command);
      return;
    case SCR_CARRY_HARVEST:
      if (place) DrawDelivery(g, view, *place, command);
      return;
    case SCR_BUILD:
      if (const MapChip* site = work_place::FindSite(worker))
        DrawBuilding(g, foot, *site->building_, command);
      return;
    case SCR_ENEMY_REST_HEAL:
      return DrawHealing(g, foot, worker, command);
    case SCR_REPAIR_SURVIVAL:
      return DrawRepair(g, foot, command);
    case SCR_DOJO:
      return DrawTraining(g, foot, command);
  }
}

// Outside the table a sign rests on its line. That covers both ends: later signs start with a
// negative timer, and the first ones have run past the table while the last still hops.
int HopOf(const GainSign& sign) {
  const int entry = sign.timer / GainSign::kTimerStep;
  return AppData::CheckLength(GainSign::TJumpTable, entry) ? GainSign::TJumpTable[entry] : 0;
}

/// The icon of the points is as wide as two of the signs behind it.
void DrawGain(Graphics& g, Pixel foot, const std::vector<GainSign>& signs) {
  const int count = static_cast<int>(signs.size());
  // An amount of 12 makes four signs: 4 * 8 + 22 is 54, and half of that plus 16 puts the left
  // edge 43 pixels left of the foot.
  const int left = foot.x - (count * 8 + 22) / 2 - 16;
  for (int index = 0; index < count; ++index) {
    const GainSign& sign = signs[index];
    const int y = foot.y - sign.line * 10 - 12 - HopOf(sign);
    if (index == 0) {
      DrawCommon(g, left, y - 4, anim::com::POINT_ICON, sign.frame);
    } else {
      // MakeSigns leaves the second sign without a frame of its own; the times sign is put in
      // here.
      const int frame = index == 1 ? kTimesFrame : sign.frame;
      DrawCommon(g, left + 8 * (index + 1), y, anim::com::DIGITS_POINTS, frame);
    }
  }
}

// Lifts the balloon by as much as a monster is taller than one of SIZE_S. It sinks a pixel every 4
// ticks and then jumps back: time 13 gives 3, time 16 gives 0.
void DrawSpeech(Graphics& g, Pixel foot, const Human& speaker) {
  const Enemy* monster = speaker.enemyModel_.get();
  const int taller =
      monster ? monster->GetSizeHeight(false) - Enemy::GetSizeHeight(Enemy::SIZE_S, false) : 0;
  const int bob = speaker.fukidashi_.time / 4 % 4;
  AppData::DrawBalloon(g, speaker.fukidashi_.number, foot.x, foot.y - taller + bob - 18);
}

}  // namespace

void Human::DrawOpt(Graphics& g, int ofX, int ofY) {
  if (!IsInView()) return;
  // A greater height moves the point up the screen; drawH_ is finer than a pixel and is divided
  // down first.
  const Pixel foot{ofX + drawX_, ofY + drawY_ - drawH_ / kHeightUnit};
  if (!IsGuest()) {
    if (Command* command = script_.Head()) DrawCommand(g, {ofX, ofY}, foot, *this, *command);
    DrawGain(g, foot, job_.gain);
  } else if (AppData::GetRatio(moveHP_, GetMoveHPMax()) <= kTiredPercent) {
    DrawSweat(g, foot.x, foot.y - 18, loopFrame_);
  }
  // Comes last, so that the balloon lies over the other overlays.
  if (fukidashi_.number != -1) DrawSpeech(g, foot, *this);
}

}  // namespace game
