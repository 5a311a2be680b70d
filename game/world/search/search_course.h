#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/data/row_parts.h"
#include "game/util/framework.h"
#include "game/world/search/course_effects.h"
#include "game/world/search/course_events.h"
#include "game/world/search/course_script.h"
#include "game/world/search/dash_enemies.h"
#include "game/world/search/explorer.h"

namespace game {

class Area;
class Course;
class CourseScenery;

/// One exploration: the explorer walks a course from event to event, in a strip that slides up over
/// the bottom of the view. He walks while he has nothing else to do; reaching an event, hunger and
/// charging monsters give him commands. The player owns the run and steps it once a tick. A run
/// that was suspended keeps its events and can be taken up again.
class SearchCourse : public CourseScript {
 public:
  /// To be loaded.
  SearchCourse();
  explicit SearchCourse(Course& course);
  ~SearchCourse();

  static std::unique_ptr<SearchCourse> Load(InputStream& stream);
  void Save(OutputStream& os);
  void ListFields(Fields& fields);

  /// Lays out new events.
  void StartSearch();
  /// Goes on a little before where it stopped.
  void ReStart();
  /// One tick. True once the strip has closed and the party is sent home.
  bool ProSearch();
  /// Sends the party home; with `force` unasked.
  void Suspend(bool force);
  void ForceEnd() { forceEnd_ = true; }

  bool IsActive() const { return active_; }
  bool IsForceEnd() const { return forceEnd_; }
  bool HasReachedGoal() const { return clearFlag_; }
  bool HasEventsLeft() const { return !events_.ahead_.empty(); }
  Course& GetCourse() const { return *course_; }
  /// Raises for a course that belongs to none.
  Area& GetArea() const;
  /// In percent of the course.
  int GetSearchRatio() const;

  void AddAchievePoint(int type) { achievePoint_.push_back(type); }
  /// Lets an object of the current event fly off.
  void AddCommandFlyingObj(int objID);
  void ClearEffect() { effects_.ClearEffect(); }

  /// `ofy` is where the top of the closed strip rests.
  void DrawSearch(Graphics& g, int ofx, int ofy, int areaW, int areaH, bool isBattle);
  /// A gain of points whose figures hop one after the other.
  static void DrawPoint(Graphics& g, int x, int y, int type, int num, int curFrame);
  /// Lets go of the scenery's pictures until the next drawing.
  void Dispose();

  Course* course_ = nullptr;
  Explorer explorer_;
  CourseEvents events_;
  CourseEffects effects_;
  DashEnemies dashEnemies_;
  int openHeight_ = 0;  // how far the strip has slid up
  /// What the chest of `AddCommandOpenExCasket` holds.
  std::optional<Loot> casketInfo_;
  std::vector<int> achievePoint_;
  bool perfect_ = true;  // never suspended

 private:
  friend class CourseInterpreter;

  enum class Stage : int { kOpening, kRunning, kClosing, kClosed };

  // The stages (search_course.cc).
  void SlideOpen();
  void Explore();
  void SlideShut();
  void Finish();
  void BeginClosing();
  void Control();
  void GiveUp();
  void ResetToClosed();

  /// Rolled anew each time, where a tool makes it a matter of chance.
  int GetHungryMax();
  /// Uses up a tick's worth. True when a meal, or going home for want of one, comes first now.
  bool CheckHungry();

  // Drawing (search_course_draw.cc).
  void DrawEventObj(Graphics& g, Pixel origin) const;
  void DrawExplorer(Graphics& g, Pixel origin) const;
  void DrawProgress(Graphics& g, int right, int top, int width) const;
  void DrawHunger(Graphics& g, Pixel at) const;

  bool active_ = false;
  Stage stage_ = Stage::kOpening;
  int openFrame_ = 0;
  bool forceEnd_ = false;
  bool clearFlag_ = false;    // the flag at the goal is up
  bool courseClear_ = false;  // and the run has ended with it

  // Not saved.
  std::optional<int> lastHungryMax_;  // what the gauge measures against
  std::shared_ptr<FormBase> dialog_;
  std::unique_ptr<CourseScenery> scenery_;
};

}  // namespace game
