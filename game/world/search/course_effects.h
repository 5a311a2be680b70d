#pragma once

#include <array>
#include <vector>

#include "game/util/command.h"
#include "game/util/framework.h"
#include "game/util/places.h"

namespace game {

class CourseEvents;
class Fields;
class SearchCourse;
struct Explorer;
struct Loot;

/// The short-lived pictures of an exploration: puffs, feelings, finds. They belong to the rules,
/// because commands wait for them and the explorer only walks on when all are over. An effect is
/// laid out like a command, its kind first. Places count from the start of the course and from the
/// ground. A part of `SearchCourse`.
class CourseEffects {
 public:
  using Effect = Command;
  enum Kind : int {
    EFF_TYPE_EMOTION,
    EFF_TYPE_SMOKE,
    EFF_TYPE_CHANGE_SMOKE,
    EFF_TYPE_APPER_SMOKE_ENEMY,
    EFF_TYPE_POP_EVENT_OBJ,
    EFF_TYPE_EFFECT,
    EFF_TYPE_GET_POINT,
    EFF_TYPE_FIND_CASKET,
    EFF_TYPE_OPEN_CASKET,
    EFF_TYPE_EMOTION_2,
    EFF_TYPE_APPER_ENEMY,
    EFF_TYPE_CLEAR_FLAG,
    EFF_TYPE_GET_CASKET,
    EFF_TYPE_LV_UP,
    EFF_TYPE_END,
  };
  /// In place of an icon: he says that he is hungry.
  static constexpr int kHungryBalloon = -99;
  /// A monster's leap, and the hop of a figure of points.
  static constexpr std::array kLeap{-2,  -8,  -13, -17, -20, -22, -23, -24, -24,
                                    -23, -22, -20, -17, -13, -8,  -1,  0};
  static constexpr std::array kHop{2, 4, 6, 8, 10, 11, 10, 8, 6, 4, 2, 0};
  /// The end of the curves along which things fly.
  static constexpr int kCurveEnd = 4096;

  /// Over the explorer.
  void AddEffectEmotion(int icon) { Add({EFF_TYPE_EMOTION, icon}); }
  void AddEffectEmotion2(int icon, Pixel at, int ticks) {
    Add({EFF_TYPE_EMOTION_2, icon, at.x, at.y, ticks});
  }
  void AddEffectSmoke(Pixel at) { Add({EFF_TYPE_SMOKE, at.x, at.y}); }
  void AddEffectChangeSmoke(Pixel at) { Add({EFF_TYPE_CHANGE_SMOKE, at.x, at.y}); }
  /// An animation of the effect archive, once.
  void AddEffect(int seb, Pixel at) { Add({EFF_TYPE_EFFECT, seb, at.x, at.y}); }
  void AddEffectApperSmokeEnemy(int monster, Pixel at) {
    Add({EFF_TYPE_APPER_SMOKE_ENEMY, at.x, at.y, 0, monster});
  }
  void AddEffectApperEnemy(int monster, Pixel at) {
    Add({EFF_TYPE_APPER_ENEMY, at.x, at.y, 0, monster});
  }
  /// Object `index` of the current event flies off.
  void AddEffectPopEventObj(int index, Pixel from) {
    Add({EFF_TYPE_POP_EVENT_OBJ, 0, 0, index, from.x, from.y});
  }
  void AddEffectGetPoint(int kind, int amount, Pixel at) {
    Add({EFF_TYPE_GET_POINT, kind, amount, at.x, at.y});
  }
  /// One that is not `kept` holds a monster.
  void AddEffectFindCasket(Pixel at, bool kept) {
    Add({EFF_TYPE_FIND_CASKET, at.x, at.y, 0, 0, 0, kept});
  }
  /// One with a monster in it stays until the battle is over.
  void AddEffectOpenCasket(Pixel at, const Loot& loot);
  /// The explorer lifts it over his head. `picture` is a `SHOW_` kind.
  void AddEffectgetCasket(Pixel at, int picture) {
    Add({EFF_TYPE_GET_CASKET, at.x, at.y, 0, 0, 0, picture});
  }
  /// Stays for good.
  void AddEffectClearFlag(Pixel at) { Add({EFF_TYPE_CLEAR_FLAG, at.x, at.y}); }
  void AddEffectLvUp(Pixel at) { Add({EFF_TYPE_LV_UP, at.x, at.y}); }

  bool empty() const { return list_.empty(); }
  /// The oldest of that kind, or none.
  const Effect* GetFirstEffect(Kind kind) const;
  int CheckEffectNum(Kind kind) const;
  void DeleteEffect(Kind kind);
  void ClearEffect() { list_.clear(); }

  void UpdataEffect(Explorer& explorer, CourseEvents& events);
  void DrawEffect(Graphics& g, Pixel origin, const SearchCourse& run) const;
  /// After the events, which flying objects belong to.
  void ListFields(Fields& fields, const CourseEvents& events);

 private:
  void Add(Effect effect);

  std::vector<Effect> list_;
};

}  // namespace game
