/*
 * Plays the summary after a course as a chain of timed stages, then gives the player the winnings.
 * Update counts the frames of the current stage and Advance moves on when its length is reached or
 * select is held; GetNextStage leaves out what did not happen. Draw builds the picture afresh from
 * the stage, line, chest and frame, so a hurried stage leaves nothing half done. Scoring comes
 * first, in Init, and the handing out last, in WaitForPlayer.
 */
#include "framework/resources/resource_manager.h"
#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/island/trips/course_result.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/props.h"
#include "game/screens/exploration/result/loot_pictures.h"
#include "game/screens/exploration/result/result_lines.h"
#include "game/screens/sub/messages/event_message.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"
#include "game/world/animations.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

constexpr int kMiddle = 107, kGround = 91, kChestPitch = 20;
constexpr int kWalkFramesALine = 8, kCountingFrames = 5, kLabelDelay = 6;

/// The end of a course, told stage by stage; holding select hurries most of them. What was won is
/// handed out when the player has seen it all.
class ResultScreen : public SubScreen {
 public:
  explicit ResultScreen(SearchCourse& run) : run_(run), island_(run.GetArea().GetIsLand()) {}

  void Init() override {
    // The score must be there before the first frame: it decides which stages follow and where the
    // counting starts. The text about cleared areas is read once, after scoring, and kept.
    result_ = ScoreCourse(run_);
    areasCleared_ = island_.GetClearInfoStr();
    App().PlayBgm(AppData::NO_BGM);
    App().PlayBgm(RESSND_BGM_TITLE_USHIRO);
  }

  void Update() override {
    frame_ = NextCount(frame_);
    if (stage_ == kDone) return WaitForPlayer();
    if (frame_ >= GetLength() || (Held(Keys::Select) && CanHurry())) Advance();
  }

  void Draw(Graphics& g) override {
    AddScreenClick();
    if (stage_ == kBanner) return DrawBanner(g);
    constexpr int kGrown = 15;
    DrawMoveWindow(g, u"探索の完了", WindowOffsetY(), 214, 178, stage_ == kWindow ? frame_ : kGrown,
                   kGrown);
    if (stage_ == kWindow) return;
    DrawPicture(g);
    result_lines::DrawBars(g, stage_ == kBars ? line_ : result_lines::kCount, frame_);
    if (stage_ == kBars) return;
    stage_ < kIsland ? DrawCourseLines(g) : DrawIslandLines(g);
  }

 private:
  // Drawing and hurrying compare stages by their order, and the default step is to the next value,
  // so a new stage must stand at its place in the story.
  enum Stage {
    kBanner,
    kWindow,
    kBars,   // once a line
    kLines,  // once a line
    kFirstPerfect,
    kBeforeChests,
    kToFirstChest,
    kChestShut,  // these three once a chest
    kChestOpen,
    kToNextChest,
    kIsland,
    kCounting,
    kMedals,
    kDone,
  };

  static const std::vector<Casket>& Chests() { return GetPlayer().search_.reserveCasket_; }

  // Leaves a moving stage at least one frame more than its motion, so that the end position is
  // seen: a bar slides for 8 of its 9 frames, and the walk to the first chest takes 10 of 11.
  int GetLength() const {
    switch (stage_) {
      case kBanner:
      case kWindow:
        return 16;
      case kBars:
      case kLines:
        return 9;
      case kFirstPerfect:
        return SparkleTicks() + 41;
      case kBeforeChests:
      case kToFirstChest:
        return 11;
      case kChestShut:
        return 2;
      case kChestOpen:
        return SparkleTicks() + 6;
      case kIsland:
        return 36;
      case kMedals:
        return SparkleTicks() + 1;
      default:
        return 6;
    }
  }

  // An opened chest and the island's lines stay for at least 7 frames even with select held; the
  // first perfect clear, the counting and the medals run their full time.
  bool CanHurry() const {
    constexpr int kGlimpse = 7;
    if (stage_ == kChestOpen || stage_ == kIsland) return frame_ >= kGlimpse;
    return stage_ != kFirstPerfect && stage_ < kCounting;
  }

  void Advance() {
    if (stage_ == kChestOpen) PointOutLaboratory(Chests().at(chest_).info);
    // Counted before GetNextStage, which asks whether a chest is left: after the second of two,
    // chest_ is 2 and the island follows.
    if (stage_ == kToNextChest) ++chest_;
    frame_ = 0;
    if ((stage_ == kBars || stage_ == kLines) && ++line_ < result_lines::kCount) return;
    line_ = 0;
    stage_ = GetNextStage();
    if (stage_ == kFirstPerfect) App().PlaySe(RESSND_SE_PERFECT);
    if (stage_ == kChestOpen) App().PlaySe(RESSND_SE_KIRAN);
    if (stage_ == kDone) SetSoftLabels(AppData::SOFT_SYOUSAI, AppData::SOFT_MODORU);
  }

  Stage GetNextStage() const {
    const Stage chestsOrIsland = Chests().empty() ? kIsland : kBeforeChests;
    switch (stage_) {
      case kLines:
        return result_.firstPerfect ? kFirstPerfect : chestsOrIsland;
      case kFirstPerfect:
        return chestsOrIsland;
      case kToNextChest:
        return chest_ < std::ssize(Chests()) ? kChestShut : kIsland;
      case kIsland:
        // An island that was already at its maximum before this course has nothing to count up, so
        // the counting and the medals are passed over.
        return result_.achievedBefore < island_.achieveMax_ ? kCounting : kDone;
      default:
        return static_cast<Stage>(stage_ + 1);
    }
  }

  static void PointOutLaboratory(const Loot& loot) {
    // The index is looked up among the building models only when the loot is a building, and
    // nothing more is done once the event has happened.
    if (loot.kind != Loot::BUILD || App().CheckEvent(EV_RESEARCH_HOUSE_OK)) return;
    if (App().chipModel_[loot.index].CheckType(ChipModel::TYPE_RESEARCH)) {
      RunEvent(EV_RESEARCH_HOUSE_OK);
    }
  }

  void WaitForPlayer() {
    // Looking at the list only puts another screen on top; nothing is handed out until this one is
    // closed, by select or by back alike.
    if (SoftKey(AppData::SOFT_SYOUSAI)) return Push(CreateReserveCasketList());
    if (!Selected() && !Back()) return;
    HandOut(GetPlayer(), island_, result_);
    Close();
  }

  void DrawBanner(Graphics& g) const {
    const int x = ViewWidth() / 2, y = 167 + Linear(0, -40, 10, frame_);
    const bool japanese = MyFormBase::Jp();
    paint::WindowItem(g, anim::windowitem::END_BANNER, x, y);
    const paint::FontSize font(g, japanese ? 20 : 11);
    paint::BoldText(g, u"探検終了", x, y + (japanese ? 4 : 8), 0xF6E60A, 0x926849, paint::kCentre);
  }

  /// How far behind the player the first chest is.
  static int GetChestGap() { return GetPlayer().CheckEnemyTruck() ? 46 : 23; }

  /// The player walks on so that each chest is opened in the middle.
  int GetPlayerX() const {
    // The walk in spans bars and lines together, 48 frames for six steps. Frame 8 of one line
    // gives the same place as frame 0 of the next, so the player walks on without a jump; hurrying
    // skips ahead.
    if (stage_ <= kLines) {
      const int lines = line_ + (stage_ == kLines ? result_lines::kCount : 0);
      return Linear(206, kMiddle, 2 * result_lines::kCount * kWalkFramesALine,
                    lines * kWalkFramesALine + frame_);
    }
    if (stage_ < kToFirstChest || Chests().empty()) return kMiddle;
    // Chest n is drawn at x + gap + 20 * n, and this solves it for x with the chest at 107:
    // without a cart, the second chest (chest_ 1) puts the player at 64.
    const int atChest = kMiddle - GetChestGap() - kChestPitch * chest_;
    if (stage_ == kToFirstChest) return Linear(kMiddle, atChest, 10, frame_);
    return stage_ == kToNextChest ? Linear(atChest, atChest - kChestPitch, 5, frame_) : atChest;
  }

  int GetWalkFrame() const {
    if (stage_ <= kLines || stage_ == kDone) return loopCounter_;
    return stage_ == kToFirstChest || stage_ == kToNextChest ? frame_ : 0;
  }

  void DrawPicture(Graphics& g) const {
    enum { kBackground, kForeground };
    ResourceManager& pictures = App().GetEventPictures(EVENT_BACK_PLAIN);
    pictures.DrawSeb(g, 16, 19, anim::event_set2::MEADOW, 0, kBackground);
    {
      // The player enters from beyond the picture's edge, so the procession is clipped; the
      // foreground is drawn afterwards, in front of it.
      const paint::Clip clip(g, {18, 21, 178, 78});
      DrawProcession(g);
      if (stage_ == kChestOpen) DrawFind(g);
    }
    pictures.DrawSeb(g, 16, 19, anim::event_set2::MEADOW, 0, kForeground);
  }

  void DrawProcession(Graphics& g) const {
    constexpr std::array kChestPictures{anim::game::RED_CHEST, anim::game::WOODEN_CHEST,
                                        anim::game::LOOT_BAG, anim::game::LOOT_BAG};
    const int x = GetPlayerX(), step = GetWalkFrame();
    DrawPlayer(g, x, kGround, anim::body::WALK_DOWN, step);
    if (GetPlayer().CheckEnemyTruck()) DrawLooping(g, anim::game::CART_BACK, x + 20, kGround, step);
    const bool opening = stage_ >= kBeforeChests && stage_ < kIsland;
    // A chest stays open while the player walks away from it, though chest_ still points at it:
    // with chest_ 1 in that stage, two are open.
    const int opened = chest_ + (stage_ == kChestOpen || stage_ == kToNextChest);
    for (int place = 0; const Casket& chest : Chests()) {
      const int hop = !opening && place == Bob(step, 4) ? 2 : 0;
      paint::Game(g, kChestPictures.at(chest.type), x + GetChestGap() + kChestPitch * place,
                  kGround - hop, place < opened);
      ++place;
    }
  }

  void DrawFind(Graphics& g) const {
    DrawLootLabel(g, Chests().at(chest_).info, kMiddle, 25, frame_);
    DrawSparkle(g, 108, 50, frame_);
    if (frame_ >= kLabelDelay) paint::Common(g, anim::com::GET_LABEL, 93, 46);
  }

  void DrawCourseLines(Graphics& g) const {
    const int shown = stage_ == kLines ? line_ + 1 : result_lines::kCount;
    result_lines::DrawCourse(g, run_.GetCourse());
    if (shown < 2) return;
    result_lines::DrawConquestLabel(g);
    // A first perfect clear keeps its trophy back until all three lines are there, so that it
    // arrives together with the sparkle and the sound.
    if (stage_ > kLines || !result_.firstPerfect) {
      result_lines::DrawConquest(g, run_.GetArea().perfect_);
    }
    if (shown < 3) return;
    result_lines::DrawChests(g, static_cast<int>(Chests().size()));
    if (stage_ != kFirstPerfect || frame_ >= SparkleTicks()) return;
    DrawSparkle(g, 113, 137, frame_);
    paint::Common(g, anim::com::GET_LABEL, 98, 121);
  }

  void DrawIslandLines(Graphics& g) const {
    // Before the counting the old value stands, afterwards the new one; if kCounting is skipped,
    // the full 5 frames give the final value at once.
    const int counted = stage_ == kIsland ? 0 : stage_ == kCounting ? frame_ : kCountingFrames;
    const int achieved =
        Linear(result_.achievedBefore, island_.achieveNow_, kCountingFrames, counted);
    result_lines::DrawIsland(g, island_, areasCleared_);
    result_lines::DrawAchievement(g, AppData::GetRatio(achieved, island_.achieveMax_),
                                  AppData::GetRatio(result_.achievePoints, island_.achieveMax_),
                                  counted);
    if (result_.medals > 0 && stage_ >= kMedals) {
      if (stage_ == kMedals) DrawSparkle(g, 148, 154, frame_);
      if (stage_ == kDone || frame_ >= kLabelDelay) result_lines::DrawMedals(g, result_.medals);
    }
    if (stage_ == kDone) DrawGoOnArrow(g, 201, 172, frame_);
  }

  SearchCourse& run_;
  Island& island_;
  CourseResult result_;
  std::u16string areasCleared_;
  Stage stage_ = kBanner;
  int frame_ = 0;  // of the stage
  int line_ = 0;
  int chest_ = 0;  // the next to be opened
};

}  // namespace

SubFormPtr CreateSearchEnd(SearchCourse& course) {
  return SubForm::Make<ResultScreen>(SubForm::TYPE_SEARCH_END, course);
}

}  // namespace game
