#pragma once

#include <string_view>
#include <vector>

#include "game/data/base_data.h"
#include "game/data/row_parts.h"

namespace game {

class SearchCourse;

/// Something that stands on a course. The run owns it and changes it as the scene plays.
struct EventObject {
  /// As an array of its ten numbers.
  void ListFields(Fields& fields);

  /// One of `SearchEvent::SHOW_…`.
  int type = 0;
  int x = 0;
  int y = 0;
  int frame = 0;
  /// The monster or islander.
  int index = 0;
  bool show = true;
  int state = 0;
  /// Has come into view.
  bool viewArea = false;
  /// The picture of a mystery mark.
  int nazoType = 0;
  /// Not 0 once a captive has been untied.
  int caught = 0;
};

/// What the party can meet on a course: the objects it shows, a script for the arrival, the tools
/// it needs, and a script each for having and lacking them. Scripts become commands of the run.
class SearchEvent : public BaseData {
 public:
  enum : int {
    SHOW_OBJ_NAZO_ICON,
    SHOW_OBJ_BURIED,
    SHOW_OBJ_ROCK,
    SHOW_OBJ_WOOD,
    SHOW_ENEMY,
    SHOW_CAUGHT,
    SHOW_GROW,
    SHOW_CASKET,
    SHOW_HEAL_SPOT,
    SHOW_NONE,
    SHOW_OBJ_GRASS,
    SHOW_OBJ_CAVE,
    SHOW_TOBIRAN,
    SHOW_CHARACTER,
    SHOW_WOOD_CASKET,
  };
  enum : int { TERM_DIG_CHECK, TERM_BREAK_CHECK, TERM_GROW_CHECK, TERM_SLEEP_CHECK };
  enum : int {
    EMOTION_ICON_TEAR,
    EMOTION_ICON_HEART,
    EMOTION_ICON_HATENA,
    EMOTION_ICON_BIKKURI,
    EMOTION_ICON_MEAT,
    EMOTION_ICON_BATU,
    EMOTION_ICON_GLASSES,
    EMOTION_ICON_IMPACT
  };
  enum : int {
    EVENT_TYPE_EMOTION_ICON,
    EVENT_TYPE_WAIT,
    EVENT_TYPE_SEARCH_BATTLE,
    EVENT_TYPE_GET_POINT,
    EVENT_TYPE_CASKET,
    EVENT_TYPE_EX_BATTLE,
    EVENT_TYPE_CHAR_FREE,
    EVENT_TYPE_CHAR_TALK,
    EVENT_TYPE_RESCUE_EVENT,
    EVENT_TYPE_CALL_EVENT,
    EVENT_TYPE_END_SEARCH,
    EVENT_TYPE_SHOVEL,
    EVENT_TYPE_HAMMER,
    EVENT_TYPE_HATCHET,
    EVENT_TYPE_USE_ITEM_GROW,
    EVENT_TYPE_NONUSE_ITEM_GROW,
    EVENT_TYPE_FLYING_OBJ,
    EVENT_TYPE_EX_CASKET,
    EVENT_TYPE_TALK_ENEMY,
    EVENT_TYPE_SLEEP,
    EVENT_TYPE_USE_ITEM,
    EVENT_TYPE_BATTLE,
    EVENT_TYPE_IGNORE,
    EVENT_TYPE_DETOUR,
    EVENT_TYPE_GRASS,
    EVENT_TYPE_ADD_ACHIEVE,
    EVENT_TYPE_TALK,
    EVENT_TYPE_RESERVE_CASKET,
  };

  struct ShownObject {
    int type = SHOW_NONE;
    int index = 0;
    int dx = 0;
    int dy = 0;
  };
  struct ToolTerm {
    int kind = TERM_DIG_CHECK;
    int tool = 0;
  };

  [[nodiscard]] static SearchEvent UnPack(std::u16string_view text);
  void NewGame() override { exeNum_ = 0; }
  void ListFields(Fields& fields) override;

  /// Whether it may still happen.
  bool Check() const { return !oneLimit_ || exeNum_ < 1; }
  std::vector<EventObject> GetEventObj(int ofx, int ofy) const;

  void AddCommandFind(SearchCourse& run) const { AddCommand(run, findScript_); }
  void AddCommandTrue(SearchCourse& run) const { AddCommand(run, trueScript_); }
  void AddCommandFalse(SearchCourse& run) const { AddCommand(run, falseScript_); }
  static void AddCommand(SearchCourse& run, const Script& script);
  /// Whether the player's tools will do. One that is too weak for the area is remarked on at once.
  bool CheckTerm(const SearchCourse& run) const;
  using BaseData::CheckTerm;

  static void Draw(Graphics& g, const EventObject& object, int ofx, int ofy,
                   const SearchCourse& run);

  // From the table.
  bool oneLimit_ = false;
  std::vector<ShownObject> showObj_;
  Script findScript_;
  std::vector<ToolTerm> termScript_;
  Script trueScript_;
  Script falseScript_;

  // Of one game.
  int exeNum_ = 0;
};

}  // namespace game
