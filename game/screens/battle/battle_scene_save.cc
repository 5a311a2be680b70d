// The record of a background battle. A fighter stands in it once; all other lists name its place.

#include <algorithm>

#include "game/data/battle/group.h"
#include "game/data/battle/skill.h"
#include "game/data/battle/stage.h"
#include "game/fighters/saved_fields.h"
#include "game/screens/battle/battle_scene.h"
#include "game/screens/battle/flow/script_interpreter.h"
#include "game/state/app_data.h"

namespace game {
namespace {

// Passes the parts of a battle through one `Fields`, which either saves or loads, so the same
// lines serve both directions and their order is the format. `BattleScene::ListFields` walks the
// scene and leaves the parts that need more than plain numbers to the helpers. Table rows are
// recorded by index and fighters in later lists by their place in an earlier one, so an owning
// list has to come before the lists that refer to it.
constexpr int kLastTimeZone = 3;

const Tables& Rows() {
  return AppData::GetInstance();
}

// A course without an area is written out by its four values; one with an area needs just its
// table index, from which loading copies the row.
void ListCourse(Fields& fields, Course& course) {
  // While loading this starts as 0 and `Byte` fills it in, so `GetArea` is not asked of a course
  // that has yet to be read.
  int8_t madeUp = fields.Saving() && !course.GetArea();
  fields.Byte(madeUp);
  if (madeUp) {
    fields.Int(course.areaTmpLv_, course.attribute_, course.battleBack_, course.areaIndex_);
    fields.Check("the place of a battle at sea",
                 Rows().stageList_.Has(course.battleBack_) && course.areaIndex_ == -1);
    return;
  }
  int index = course.id_;
  fields.Int(index).Check("the course of a battle", Rows().courseList_.Has(index));
  if (fields.Loading()) course = Rows().courseList_[index];
}

void ListGroup(Fields& fields, const Group*& group) {
  // A null group is recorded as index 0. The pointer is set to the table's row in either
  // direction, so it is not null afterwards.
  int index = group ? group->id_ : 0;
  fields.Int(index).Check("the enemies of a battle", Rows().groupList_.Has(index));
  group = &Rows().groupList_[index];
}

void ListFighters(Fields& fields, Force& force, int side) {
  fields.List(force, [&](Fighter& fighter) {
    fighter.ListFields(fields);
    fields.Check("the side of a fighter", fighter.type_ == side);
  });
}

/// Stores where the fighter stands in `owners`, or -1. Loading answers the one who stands there.
std::shared_ptr<Fighter> ListPlace(Fields& fields, const Fighter* fighter, const Force& owners) {
  // A fighter who is not among the `owners` is recorded like a missing one, which lets a caller
  // try one list after another.
  int place = fighter ? IndexIn(owners, *fighter) : Fighter::kNone;
  fields.Int(place).CheckIndexOrNone("the place of a fighter", place, owners.size());
  return place == Fighter::kNone ? nullptr : owners[place];
}

/// `listOne` is handed the fighter to save or none, and answers the one that it has loaded, if any.
void ListReferences(Fields& fields, Force& list, auto listOne) {
  const size_t count = fields.Count(list.size());
  for (size_t i = 0; i < count; ++i) {
    const std::shared_ptr<Fighter> fighter = listOne(fields.Saving() ? list[i].get() : nullptr);
    // An empty answer is skipped, so a loaded list may be shorter than `count`.
    if (fields.Saving() || !fighter) continue;
    // Naming one fighter twice in a list fails the check.
    fields.Check("a list of fighters", IndexIn(list, *fighter) == Fighter::kNone);
    list.push_back(fighter);
  }
}

// The order matters: the front line is named by places in `playerAllForce_`, and `process_` by
// places in the front line and among the enemies. An entry of `process_` takes two numbers, so the
// second companion in front is 1, -1 and the first enemy is -1, 0.
void ListSides(Fields& fields, Battlefield& field) {
  ListFighters(fields, field.playerAllForce_, Fighter::TYPE_PLAYER);
  ListReferences(fields, field.Party(), [&](const Fighter* fighter) {
    auto member = ListPlace(fields, fighter, field.playerAllForce_);
    fields.Check("the front line of a battle", member != nullptr);
    return member;
  });
  ListFighters(fields, field.Enemies(), Fighter::TYPE_ENEMY);
  ListReferences(fields, field.process_, [&](const Fighter* fighter) {
    const auto companion = ListPlace(fields, fighter, field.Party());
    const auto enemy = ListPlace(fields, fighter, field.Enemies());
    return companion ? companion : enemy;
  });
}

// An enemy still on the field is recorded by its place. For one who has left it, the -1 is
// followed by its own fields, and loading makes a new fighter from them.
void ListCaptured(Fields& fields, Battlefield& field) {
  ListReferences(fields, field.captureBox_, [&](Fighter* fighter) {
    if (auto stillThere = ListPlace(fields, fighter, field.Enemies())) return stillThere;
    auto loaded = fighter ? nullptr : std::make_shared<Fighter>();
    Fighter& gone = fighter ? *fighter : *loaded;
    gone.ListFields(fields);
    fields.Check("a befriended monster", !gone.IsCompanion());
    return loaded;
  });
}

void ListSkillEffects(Fields& fields, Battlefield& field) {
  fields.List(field.skillEffect_, [&](SkillEffect& animation) {
    animation.ListFields(fields);
    const int skill = animation.userSkillID_;
    fields.Check("the skill in use", skill == Fighter::kNone || Rows().skillList_.Has(skill));
    fields.Check("the place of a skill", IsModest(animation.z_));
  });
}

// Has to run after the fields are listed, since while loading the values it compares come from the
// record.
void Check(Fields& fields, const BattleScene& scene) {
  fields.CheckRange("the state of a battle", scene.state_, STATE_BATTLE_IN, STATE_BATTLE_END);
  fields.Check("the step of a battle", scene.processStep_ >= 0 && scene.loopFrame_ >= 0);
  const BattleOpening& opening = scene.opening;
  fields.Check("the counters of a battle",
               AreModest(scene.processStep_, scene.fadeFrame_, scene.field.totalExp_,
                         scene.stateErrReturnchar_, opening.battleInFrame_));
  fields.Check("the scenery of a battle",
               AreModest(opening.farPos_, opening.groundPos_, opening.nearPos_));
  fields.CheckRange("the end of a battle", scene.endState_, BattleScene::END_STATE_LOSE,
                    BattleScene::END_STATE_ESCAPE);
  fields.CheckRange("the first strike of a battle", scene.firstActionState_,
                    FIRST_ACTION_STATE_NONE, FIRST_ACTION_STATE_ENEMY);
  fields.CheckRange("the time of day of a battle", scene.timeZone_, -1, kLastTimeZone);
  fields.Check("the ailing fighter of a battle", scene.stateErrReturnchar_ >= Fighter::kNone);
  fields.Check("the script of a battle",
               std::ranges::all_of(scene.script_, ScriptInterpreter::IsSoundInBackground));
}

}  // namespace

void BattleScene::ListFields(Fields& fields) {
  bool stateHasChanged = true;  // part of the format; nothing reads it
  ListCourse(fields, course_);
  ListGroup(fields, field.group_);
  ListSides(fields, field);
  fields.Int(state_, processStep_, opening.farPos_, opening.groundPos_, opening.nearPos_);
  field.telop_.ListFields(fields);
  // The enum passes through an integer, which is checked before it is cast back.
  int fade = fadeType_;
  fields.Int(loopFrame_, field.totalExp_, fadeFrame_, fade);
  fields.CheckRange("the fade of a battle", fade, Fade::FADE_NONE, Fade::FADE_OUT);
  fadeType_ = static_cast<Fade::Type>(fade);
  ListBooleans(fields, autoBattle_, stateHasChanged);
  fields.Int(endState_).IntArray(sound_);
  ListBooleans(fields, battleIntroBgm_);
  field.effect_.ListFields(fields);
  fields.List(enemyNumbar_, [&](int& species) { fields.Int(species); });
  fields.Int(script_.insert_index());
  script_.ListCommands(fields);
  ListSkillEffects(fields, field);
  // Looks up places among the enemies, so it needs `ListSides` to have run.
  ListCaptured(fields, field);
  ListBooleans(fields, friend_);
  fields.Int(firstActionState_);
  ListBooleans(fields, frameSkip_);
  fields.Int(flash_, timeZone_);
  field.stageFade_.ListFields(fields);
  fields.Int(stateErrReturnchar_).IntArray(opening.battleIn_).Int(opening.battleInFrame_);
  Check(fields, *this);
}

}  // namespace game
