// Opens every sub-screen, proofreads it and leaves it again. With a folder in SCREEN_PICTURES the
// pictures are left there, and tools/contact-sheet puts them side by side.

#include <set>
#include <string>

#include "game/data/chip_model.h"
#include "game/screens/development/openers.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/sub/screen_table.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/screens/walk/openings.h"
#include "tests/game/screens/walk/proofreader.h"
#include "tests/game/support/exploring.h"
#include "tests/support/allocations.h"

namespace game {
namespace {

// Bounds Leave, so a screen that can't be left fails the test instead of hanging it.
constexpr int kMostActs = 200;

enum class Hand { kKeys, kTouch };

struct Variant {
  // Leaves out the hand, which ListVariants derives from the other three, so names stay unique. A
  // late, tall, English game is "late_tall_en". The name also ends up in the test's name, where
  // only letters, digits and underscores are allowed.
  std::string Name() const {
    return std::string(late ? "late" : "early") + (tall ? "_tall" : "_wide") +
           (english ? "_en" : "_ja");
  }

  bool late, tall, english;
  Hand hand;
};

// Found by the test library, whose PrintToStringParamName turns it into the suffix of the test.
void PrintTo(const Variant& variant, std::ostream* out) {
  *out << variant.Name();
}

/// A question is answered instead, unless it keeps coming back.
bool CanBackOut(int act) {
  // Up to act 20 a dialog is answered; from act 21 on it is backed out of, if its label allows.
  constexpr int kPatience = 20;
  return (PlayedIsland::TopType() != SubForm::TYPE_DIALOG || act > kPatience) &&
         PlayedIsland::Top()->GetRightSoftLabel() == u"戻る";
}

/// Tries the screen's own areas in turn, each twice: the first touch may only mark it.
void TouchAnArea(PlayedIsland& game, int act) {
  const GameView& view = GameView::GetInstance();
  std::vector<std::pair<int, int>> areas;
  for (int i = 0; i < view.GetComponentLength(); ++i) {
    const TouchComponent& area = *view.GetComponent(i);
    // The keypad's own areas aren't part of the screen under test.
    if (area.id == GameView::ID_SIDE_KEY || area.id == GameView::ID_SIDE_PAD_OPEN) continue;
    areas.emplace_back(area.id, area.value);
  }
  // Nothing to touch yet, so the screen gets some time to move on.
  if (areas.empty()) return game.Step(5);
  // Halving the act gives each area two turns. With three areas, acts 0 and 1 touch the first, 2
  // and 3 the second, and act 6 starts over.
  const auto [id, value] = areas[static_cast<size_t>(act / 2) % areas.size()];
  EXPECT_TRUE(game.ClickArea(id, value));
}

/// Backs out of whatever allows it, and says yes to the rest.
void Leave(PlayedIsland& game, Hand hand) {
  for (int act = 0; act < kMostActs && game.TopType() != game.kGameScreen; ++act) {
    game.player().party_.captureEnemy_.clear();  // or the game screen opens their screen
    // By touch, the second soft key is tried where backing out is allowed. If it isn't allowed or
    // can't be clicked, the act goes to the screen's own areas.
    if (hand == Hand::kKeys) {
      game.Play(CanBackOut(act) ? "b" : "s");
    } else if (!CanBackOut(act) || !game.ClickPadKey(GamePad::ID_SOFT2)) {
      TouchAnArea(game, act);
    }
  }
}

class WalkTest : public testing::TestWithParam<Variant> {
 protected:
  // Looks at the screen before browsing or leaving changes it. Browsing is for the late game only,
  // and the last check catches a Leave that ran out of acts.
  void Visit(const Opening& opening) {
    if (opening.needsLateGame && !variant_.late) return;
    SCOPED_TRACE(opening.name);
    Reach(opening);
    Proofread([&] { game_.Look(variant_.Name() + "-" + opening.name); });
    ExpectSteadyFrames();
    if (variant_.late) Browse(opening.browsing);
    Leave(game_, variant_.hand);
    EXPECT_EQ(game_.TopType(), game_.kGameScreen);
  }

  void Reach(const Opening& opening) {
    game_.StartGame();
    if (variant_.late) game_.MakeLate();
    // An opener that answers null has brought up its screen itself. Otherwise the type is noted
    // before the keys, which may lead on to another screen; the one they end on is noted below.
    if (const SubFormPtr form = opening.open(game_)) met_.insert(game_.Open(form)->type_);
    game_.Play(opening.keys);
    EXPECT_NE(game_.TopType(), game_.kGameScreen);
    met_.insert(game_.TopType());
  }

  // A fresh reader for each look keeps the faults of one state apart from the next. It must exist
  // before the painting starts.
  void Proofread(const std::function<void()>& paintOnce) const {
    const Proofreader reader(variant_.english);
    paintOnce();
    EXPECT_THAT(reader.Faults(), testing::IsEmpty());
  }

  void Browse(std::string_view keys) {
    for (const char& key : keys) {
      // A view of this one character, so that the screen is proofread after each key.
      game_.Play({&key, 1});
      Proofread([&] { game_.Step(); });
    }
  }

  // The first frames may allocate while things settle. One frame out of thirty without an
  // allocation is enough, so only a screen that allocates in all of them fails.
  void ExpectSteadyFrames() {
    const auto allocatesNothing = [&] {
      const int before = CountAllocations();
      game_.Step();
      return CountAllocations() == before;
    };
    for (int frame = 0; frame < 30; ++frame) {
      if (allocatesNothing()) return;
    }
    ADD_FAILURE() << "Every frame allocates.";
  }

  // Runs in the early variants too, where the late openings are skipped. Each type therefore needs
  // an opening that works in an early game, or a place in the list of exceptions.
  void ExpectAllScreensMet() const {
    constexpr std::array kOpenedByNothing{SubForm::TYPE_ISLAND_ALL_CLEAR};
    for (const ScreenRow& row : GetScreenRows()) {
      EXPECT_TRUE(met_.contains(row.type) || std::ranges::count(kOpenedByNothing, row.type))
          << "No opening leads to the screen of type " << row.type;
    }
  }

  // Must stay above game_, since members are set up in the order of declaration and the game's
  // size and locale are read from it.
  const Variant& variant_ = GetParam();
  SubScreenGame game_{{.size = variant_.tall ? PlayedGame::kTall : PlayedGame::kWide,
                       .locale = variant_.english ? "en_GB" : "ja_JP"}};
  std::set<int> met_;
};

TEST_P(WalkTest, EveryScreenReadsWellAndCanBeLeft) {
  // The functions are called one at a time inside the test, when the game exists and the tables
  // can be counted.
  for (const auto list : {GeneralOpenings, DevelopmentOpenings, CompanionOpenings,
                          ExplorationOpenings, ServiceOpenings}) {
    for (const Opening& opening : list()) Visit(opening);
  }
  ExpectAllScreensMet();
}

/// Each hand meets every pair of stage, shape of window and language.
std::vector<Variant> ListVariants() {
  std::vector<Variant> variants;
  for (const bool late : {false, true}) {
    for (const bool tall : {false, true}) {
      for (const bool english : {false, true}) {
        // Touch is used when an odd number of the three is true. Early, wide and Japanese has none
        // and gets keys; late alone gets touch; late and tall get keys again; all three get touch.
        // That makes four variants for each hand.
        const Hand hand = late ^ tall ^ english ? Hand::kTouch : Hand::kKeys;
        variants.push_back({late, tall, english, hand});
      }
    }
  }
  return variants;
}

INSTANTIATE_TEST_SUITE_P(, WalkTest, testing::ValuesIn(ListVariants()),
                         testing::PrintToStringParamName());

/// For the windows that show one record and can't be paged.
class RecordWalkTest : public WalkTest {
 protected:
  /// Proofreads it as the keys leave it, and takes it away.
  void Glance(const SubFormPtr& form, std::string_view keys) {
    game_.Open(form);
    game_.Play(keys);
    // The keys must not have left the window or opened another. A failure ends this glance only,
    // and the test goes on with the next record.
    ASSERT_EQ(game_.Top(), form.get());
    Proofread([&] { game_.Step(); });
    // Removes the forms directly instead of playing a way out, and the step after it lets the game
    // run without them before the next record.
    AppData::RemoveAllSubForms();
    game_.Step();
  }

  void GlanceAtAreas(Map& map) {
    for (MapChip& chip : map.mapchips_) {
      // Only the parent chip of an area counts, so an area that covers several chips is seen once.
      if (!chip.areaParent_ || !chip.GetArea()) continue;
      // The second page is reached with "d", as in the opening area_request.
      for (const char* page : {"", "d"}) Glance(CreateAreaSelect(chip), page);
      ++areasSeen_;
    }
  }

  int areasSeen_ = 0;
};

TEST_P(RecordWalkTest, EveryFacilityAreaAndIslandReadsWell) {
  AppData& app = game_.app();
  game_.MakeLate();
  for (const ChipModel& model : app.chipModel_) {
    if (model.buildCost_ > 0) Glance(CreateChipPreview(model.id_), "");
    // Zero is a valid message; a negative number means there is none.
    if (model.findEvMsg_ >= 0) Glance(CreateFindChip(model.findEvMsg_, model.id_), ".");
  }
  // Courses and areas are uncovered, and islands opened to investment, before any of their windows
  // is made.
  for (Course& course : app.courseList_) course.hide_ = false;
  for (Area& area : app.areaList_) area.hide_ = false;
  for (Island& island : app.islandList_) {
    island.investOk_.fill(true);
    Glance(CreateIslandInfo(exploring::LabelOf(island)), "");
    GlanceAtAreas(*Map::CreateMap(island.mapIndex_, /*createBuild=*/false));
  }
  // Shows that the maps led to as many areas as the table has, so none was silently passed over.
  EXPECT_EQ(areasSeen_, app.areaList_.size());
}

// Two variants are enough to cover both languages. The hand isn't given and falls back to the
// first, keys, but it isn't used here because Glance never calls Leave.
INSTANTIATE_TEST_SUITE_P(, RecordWalkTest,
                         testing::Values(Variant{.late = true, .tall = true, .english = false},
                                         Variant{.late = true, .tall = true, .english = true}),
                         testing::PrintToStringParamName());

}  // namespace
}  // namespace game
