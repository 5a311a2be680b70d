#include "game/data/battle/skill_effect.h"

#include <gmock/gmock.h>

#include "game/numbers/world_animations.h"
#include "javalib/exceptions.h"
#include "tests/game/support/rules_fixture.h"
#include "tests/game/support/stored_bytes.h"

namespace game {
namespace {

using SkillEffects = RulesTest;
constexpr int kSeb = anim::effect::HIT_PLAIN;

SkillEffect Started(Script script) {
  SkillEffect effect;
  effect.scriptData_ = std::move(script);
  effect.PushScript();
  return effect;
}

int FramesOf(SkillEffect effect) {
  int frames = 1;
  while (!effect.Updata() && frames < 1000) ++frames;
  return frames;
}

TEST_F(SkillEffects, LastAsLongAsTheirWaitsSpritesAndMoves) {
  const int played = AppData::GetEffectMaxFrame(kSeb) + 1;
  EXPECT_EQ(FramesOf(Started({{6, 1}})), 1);
  EXPECT_EQ(FramesOf(Started({{0, kSeb, 0, 0}})), played);
  EXPECT_EQ(FramesOf(Started({{1, 1}, {1, 0}, {0, kSeb, 0, 0}})), played);
  EXPECT_EQ(FramesOf(Started({{1, 4}, {3}, {0, kSeb, 0, 0}})), 3 + played);
  EXPECT_THAT(screens.calls, testing::Contains("FlashBattle()").Times(1));
  EXPECT_EQ(FramesOf(Started({{4, kSeb, 10, 0, 0, 5, 5}})), 12);
}

TEST_F(SkillEffects, ACurveBendsTowardsItsMiddlePoint) {
  SkillEffect::Running curve{.type = SkillEffect::EFF_TYPE_BEZIER,
                             .moveFrames = 4,
                             .step = 2,
                             .start = {0, 0},
                             .bend = {20, -40},
                             .end = {40, 0}};
  EXPECT_EQ(std::tuple(curve.Position().x, curve.Position().y), std::tuple(20, -20));
}

TEST_F(SkillEffects, ARunningOneKeepsItsLayoutAndGoesOnAfterLoading) {
  SkillEffect effect = Started({{2, kSeb, 1, 9, 2, 3, 4, 5}, {1, 3}});
  effect.SetTarget(1, 2, 1.5f, 0, 0);
  effect.Updata();
  const Bytes bytes =
      Hex("3FC00000 00000000 00000000 00  00000001 00000002 FFFFFFFF FFFFFFFF FFFFFFFF"
          "00000000 00000000 00000000  00000001 00 00000002 00000001 00000002  00000001 00 0000000B"
          "00000001 00000019 00000001 00000009 00000002 00000003 00000004 00000005 00000002 "
          "00000003 00000001");
  EXPECT_TRUE(IsSavedAs(bytes, Saved(effect)));
  SkillEffect loaded;
  EXPECT_EQ(LoadInto(loaded, bytes), 0);
  EXPECT_EQ(FramesOf(loaded), FramesOf(effect));
}

TEST_F(SkillEffects, ASavedCommandThatWouldHangOrDivideByZeroIsRefused) {
  const std::string head(2 * 45, '0');
  for (const std::string tail :
       {"00000001 00 00000001 00000009  00000000", "00000000  00000001 00 00000001 00000003"}) {
    SkillEffect effect;
    EXPECT_THROW(LoadInto(effect, Hex(head + tail)), InvalidDataException);
  }
  SkillEffect effect;
  EXPECT_THROW(
      LoadInto(effect, Hex(head + "00000000 00000001 00 0000000B 00000003" + std::string(80, '0'))),
      InvalidDataException);
}

}  // namespace

}  // namespace game
