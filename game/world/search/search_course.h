#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "game/data/row_parts.h"
#include "game/util/framework.h"
#include "game/world/search/course_script.h"

namespace game {

class Course;
class Fields;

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
  bool HasEventsLeft() const;
  Course& GetCourse() const { return *course_; }
  /// In percent of the course.
  int GetSearchRatio() const;

  void AddAchievePoint(int type) { achievePoint_.push_back(type); }
  /// Lets an object of the current event fly off.
  void AddCommandFlyingObj(int objID);
  void ClearEffect();

  /// `ofy` is where the top of the closed strip rests.
  void DrawSearch(Graphics& g, int ofx, int ofy, int areaW, int areaH, bool isBattle);
  /// A gain of points whose figures hop one after the other.
  static void DrawPoint(Graphics& g, int x, int y, int type, int num, int curFrame);
  /// Lets go of the scenery's pictures until the next drawing.
  void Dispose();

  Course* course_ = nullptr;
  int openHeight_ = 0;  // how far the strip has slid up
  std::optional<Loot> casketInfo_;
  std::vector<int> achievePoint_;
  bool perfect_ = true;  // never suspended

 private:
  bool active_ = false;
  bool forceEnd_ = false;
};

}  // namespace game
