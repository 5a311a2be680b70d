/*
 * Checks how objects with a depth are collected, sorted and painted. Sorted fills list 0, sorts it
 * and gives the ids back, which are the positions of the depths, so a test can see how ties fall.
 * The drawing tests fill the same list through Insert and read the painted dots.
 */
#include "tests/game/state/drawing/drawing_fixture.h"

namespace game {
namespace {

using namespace testing;

class DepthListsTest : public DrawingTest {
 protected:
  /// The places in `depths`, from the back to the front.
  std::vector<int> Sorted(const std::vector<int>& depths, bool quick = true) {
    // A test calls this several times, so what the last call left in the list has to go first.
    app.ClearZSortObjects();
    for (int id = 0; const int depth : depths) {
      app.InsertGameObject(0, AppData::GOBJTYPE_GAME, id++, depth, 0, 0, 0, 0);
    }
    app.Zsort(0, quick);
    std::vector<int> ids;
    for (const auto& object : app.GetZSortObjects(0)) ids.push_back(object.id);
    return ids;
  }
  void Insert(int type, int x, int alpha) {
    app.InsertGameObject(0, type, 0, 0, 1, 0, x, 0, 0, -1, alpha);
  }
};

TEST_F(DepthListsTest, EqualDepthsAlwaysComeOutInTheSameOrder) {
  EXPECT_THAT(Sorted({}), IsEmpty());
  EXPECT_THAT(Sorted({5, 5, 5}), ElementsAre(0, 1, 2));
  // Ties need not keep the order of insertion: places 2 and 3 share depth 1 and come out as 3, 2,
  // while the three equal depths above stay as they were. Another sorting method could order the
  // depths correctly and still fail here.
  EXPECT_THAT(Sorted({2, 2, 1, 1}), ElementsAre(3, 2, 1, 0));
  EXPECT_THAT(Sorted({3, 1, 3, 2, 1, 2}), ElementsAre(4, 1, 5, 3, 2, 0));
  // Without the quick way ties do keep their order: 1, 4 for depth 1, then 3, 5 and 0, 2.
  EXPECT_THAT(Sorted({3, 1, 3, 2, 1, 2}, false), ElementsAre(1, 4, 3, 5, 0, 2));
}

TEST_F(DepthListsTest, ALongListIsSorted) {
  std::vector<int> depths(1500);
  for (int& depth : depths) depth = AppData::GetRand(-40, 40);
  EXPECT_TRUE(std::ranges::is_sorted(Sorted(depths), {}, [&](int id) { return depths[id]; }));
}

TEST_F(DepthListsTest, OnlyKnownTypesInTheMaskAreDrawn) {
  AnimateDots(*app.resGame_, 1, 1);
  // Each object stands at its type plus one, so a lone dot at 5 means that only type 4 was drawn.
  for (const int type : {-1, 0, 4, 12, 40}) Insert(type, type + 1, 255);
  app.DrawZSortObjects(g(), 0);
  EXPECT_EQ(Dots(1), "0@5,0");
  app.DrawZSortObjects(g(), 0, AppData::GOBJTYPEBITS_2D);
  EXPECT_EQ(Dots(1), "");
}

TEST_F(DepthListsTest, TranslucenceStaysOnAndIsSkippedWhileBlendingAlready) {
  AnimateDots(*app.resGame_, 1, 1);
  Insert(AppData::GOBJTYPE_GAME, 0, 1100);
  Insert(AppData::GOBJTYPE_GAME, 5, 255);
  app.DrawZSortObjects(g(), 0);
  // An alpha of 1100 leaves the ratios 100 and 255 - 100 = 155 set after the draw.
  EXPECT_EQ(g().GetRenderModeSrcRatio(), 100);
  EXPECT_EQ(g().GetRenderModeDstRatio(), 155);
  Clear();
  g().SetRenderMode(Graphics::OP_ADD, 255, 255);
  // Drawing does not empty the list, so both objects come up again, and the translucent one at 0
  // is passed over.
  app.DrawZSortObjects(g(), 0);
  EXPECT_EQ(Dots(1), "0@5,0");
}

}  // namespace
}  // namespace game
