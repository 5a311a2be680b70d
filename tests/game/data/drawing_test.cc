/*
 * Draws rows of the packaged tables on a small canvas and measures where ink appears, instead of
 * comparing with stored pictures. Shot clears the canvas, runs a drawing function and reads the
 * pixels back; InkOf reduces them to a bounding box. The tests then compare boxes of two drawings
 * that differ in one argument, such as height, size or a missing part, so new art seldom disturbs
 * them.
 */
#include "framework/resources/resource_manager.h"
#include "game/data/all_rows.h"
#include "game/numbers/world_animations.h"
#include "game/world/search/search_course.h"
#include "tests/framework/graphics/picture_test.h"
#include "tests/game/support/screenless_game.h"

namespace game {
namespace {

// The point drawn at lies below the middle, which leaves 140 pixels above it for tall or lifted
// figures.
constexpr int kSide = 200, kX = 100, kY = 140;

/// The edges of what was drawn; they hold for any art.
struct Ink {
  // The bounds start inside out, so that the first pixel found sets all four through min and max.
  // If none is found, `right` stays -1, which is what Empty asks for.
  int left = kSide, top = kSide, right = -1, bottom = -1;
  bool Empty() const { return right < 0; }
  int Width() const { return right - left + 1; }
};

class RowPictures : public PictureTest, protected ScreenlessGame {
 protected:
  void SetUp() override {
    Resize(kSide, kSide);
    LoadPackage();
    NewGame();
  }

  Picture Shot(const std::function<void(Graphics&)>& draw) {
    Clear();
    draw(*screen_);
    // A drawing that mirrors its image has to restore the flip mode, or whatever is drawn next
    // would be mirrored too.
    EXPECT_EQ(screen_->GetFlipMode(), Graphics::FLIP_NONE);
    return ReadScreen();
  }

  Ink InkOf(const std::function<void(Graphics&)>& draw) {
    const Picture picture = Shot(draw);
    Ink ink;
    for (int y = 0; y < kSide; ++y) {
      for (int x = 0; x < kSide; ++x) {
        // The corner pixel stands for the background, so a drawing under test must not reach (0,
        // 0).
        if (picture.At(x, y) == picture.At(0, 0)) continue;
        // Rows are visited from top to bottom, so the latest y is already the lowest one and needs
        // no max.
        ink = {std::min(ink.left, x), std::min(ink.top, y), std::max(ink.right, x), y};
      }
    }
    return ink;
  }
};

TEST_F(RowPictures, AMonsterStandsOnItsPointAndANegativeHeightLiftsIt) {
  const auto inkAt = [&](int height, Enemy::Look look) {
    return InkOf([&](Graphics& g) {
      app.enemyList_[0].Draw(g, kX, kY, height, anim::enemy::LOOK_DOWN, 0, look);
    });
  };
  const Ink standing = inkAt(0, {.shadow = false});
  EXPECT_NEAR(standing.bottom, kY, 4);
  EXPECT_NEAR((standing.left + standing.right) / 2, kX, 6);
  // y grows downwards, so a height of -30 moves the top edge to a value that is smaller by 30.
  EXPECT_EQ(inkAt(-30, {.shadow = false}).top, standing.top - 30);
  EXPECT_TRUE(inkAt(0, {.option = true}).Empty());
}

TEST_F(RowPictures, AFlashLastsTwoPictures) {
  Enemy monster = *app.enemyList_[0].GetInitEnemy(1);
  monster.SetSeb(anim::enemy::LOOK_DOWN);
  const auto shot = [&] {
    return Shot([&](Graphics& g) {
             g.FillRect(0, 0, kSide, kSide, Graphics::GRAY);
             monster.Draw(g, kX, kY, 0);
           })
        .pixels;
  };
  const auto plain = shot();
  monster.SetFlash(true);
  EXPECT_TRUE(shot() != plain);
  // Set again between the two flashing pictures, this must not prolong the flash: the third
  // picture is plain already.
  monster.SetFlash(true);
  EXPECT_TRUE(shot() != plain);
  EXPECT_TRUE(shot() == plain);
}

TEST_F(RowPictures, APersonLacksThePartsThatTheRowLeavesOut) {
  // A copy, so that taking parts away leaves the row in the table whole.
  Character person = app.charList_[0];
  const auto ink = [&] {
    return InkOf([&](Graphics& g) { person.Draw(g, kX, kY, anim::body::STAND_RIGHT, 0); });
  };
  const Ink whole = ink();
  person.imgID_[Character::IMG_HEAD] = -1;
  // Without the head the highest ink lies lower, which means a larger y.
  EXPECT_GT(ink().top, whole.top);
  person.imgID_[Character::IMG_BODY] = -1;
  EXPECT_LE(ink().bottom - ink().top, 4);  // At most the shadow.
}

TEST_F(RowPictures, AnIconThatIsHalfEatenStaysCentred) {
  const auto ink = [&](int ratio) {
    return InkOf([&](Graphics& g) { app.consList_[0].DrawIconCenter(g, kX, kY, ratio); });
  };
  EXPECT_LT(ink(50).Width(), ink(100).Width());
  // Shrinking about the centre moves the left edge to the right. An icon cut off or shrunk towards
  // its left edge would fail here.
  EXPECT_GT(ink(50).left, ink(100).left);
  EXPECT_TRUE(ink(0).Empty());
}

TEST_F(RowPictures, AMonsterAtDoubleSizeKeepsItsGround) {
  const auto ink = [&](bool doubled) {
    Enemy::scaleDraw_ = doubled;
    return InkOf([&](Graphics& g) {
      app.enemyList_[0].Draw(g, kX, kY, 0, anim::enemy::LOOK_DOWN, 0, {.shadow = false});
    });
  };
  // `scaleDraw_` is shared by all monsters. The doubled drawing is made first, so the flag is
  // false again when the test ends.
  const Ink large = ink(true), plain = ink(false);
  EXPECT_EQ(large.Width(), 2 * plain.Width());
  EXPECT_NEAR(large.bottom, plain.bottom, 4);
}

TEST_F(RowPictures, WhatStandsOnACourseShowsUnlessItIsHiddenOrStillBuried) {
  const SearchCourse run(app.courseList_[0]);
  app.areaList_[0].AddExp(400);
  const auto shows = [&](const EventObject& object) {
    return !InkOf([&](Graphics& g) { SearchEvent::Draw(g, object, kX, kY, run); }).Empty();
  };
  for (int type = 0; type <= SearchEvent::SHOW_WOOD_CASKET; ++type) {
    const bool seen = type != SearchEvent::SHOW_NONE;
    EXPECT_EQ(shows({.type = type, .state = 1}), seen) << type;
    // Without state 1, the types up to SHOW_OBJ_BURIED stay hidden; those after it show in any
    // case.
    EXPECT_EQ(shows({.type = type}), seen && type > SearchEvent::SHOW_OBJ_BURIED) << type;
    EXPECT_FALSE(shows({.type = type, .show = false, .state = 1})) << type;
  }
}

TEST_F(RowPictures, OnlyVehiclesThatFlyRiseWithTheirHeight) {
  for (const VehicleModel& model : app.vehicleList_) {
    const auto onIsland = [&](int height) {
      return InkOf([&](Graphics& g) { model.DrawMain(g, kX, kY, height, 0, 1); });
    };
    const auto onChart = [&](int height) {
      return InkOf([&](Graphics& g) { model.DrawMap(g, kX, kY, height, 0, 1); });
    };
    // From TYPE_HELI on the types fly, so a height of 20 lifts them by 20 pixels; for the others
    // it must change nothing.
    const int rise = model.vehicleType_ >= VehicleModel::TYPE_HELI ? 20 : 0;
    EXPECT_FALSE(onIsland(0).Empty() || onChart(0).Empty()) << model.id_;
    EXPECT_EQ(onIsland(20).top, onIsland(0).top - rise) << model.id_;
    EXPECT_EQ(onChart(20).top, onChart(0).top - rise) << model.id_;
  }
}

// A monster that runs into the party may start a battle while a felled tree is still in the air.
TEST_F(RowPictures, WhatFliesOffIsGoneOnceItHasFallenBelowTheStrip) {
  SearchCourse run(app.courseList_[0]);
  run.events_.ahead_ = {{0, {{.type = SearchEvent::SHOW_OBJ_WOOD}}}};
  run.effects_.AddEffectPopEventObj(0, {0, 0});
  const Pixel ground{20, 80};
  bool seen = false;
  // Each state is drawn before it is advanced, so the first position is checked too. The loop ends
  // only when the effect removes itself.
  for (; !run.effects_.empty(); run.effects_.UpdataEffect(run.explorer_, run.events_)) {
    const Ink ink = InkOf([&](Graphics& g) { run.effects_.DrawEffect(g, ground, run); });
    seen |= !ink.Empty();
    EXPECT_LT(ink.bottom, ground.y + CourseEvents::kOutOfSight + 4);
  }
  // An empty picture has a bottom of -1 and would pass the check in the loop, so something must
  // have been drawn at least once.
  EXPECT_TRUE(seen);
}

}  // namespace

}  // namespace game
