// What comes before the first turn, and the talks.

#include <algorithm>

#include "framework/lang/language.h"
#include "framework/util/math/graph.h"
#include "game/data/enemy.h"
#include "game/data/fix_event.h"
#include "game/data/talk.h"
#include "game/fighters/line_up.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/numbers/rows.h"
#include "game/screens/battle/flow/script_interpreter.h"
#include "game/screens/sub/sub_form.h"
#include "game/state/app_data.h"

namespace game {
namespace {

/// For enemies that are only about at one time of the day.
struct TimeOfDay {
  // Goes before the enemies' names when AnnounceEnemies presents them.
  std::u16string_view epithet;
  // The row in eventList_ of the event that FirstTalk runs for this time of the day.
  int tutorial;
};
// Indexed by BattleScene::timeZone_, so the order of the rows must follow its values: 0 is early
// morning and 3 is night.
constexpr std::array<TimeOfDay, 4> kTimesOfDay{{
    {u"朝型体質の", EV_FIRST_BATTLE_EARLY_MORNING},
    {u"健康的な", EV_FIRST_BATTLE_DAY_TIME},
    {u"夕暮好きの", EV_FIRST_BATTLE_EVENING},
    {u"夜行性の", EV_FIRST_BATTLE_NIGHT},
}};

// Null when timeZone_ is no index of the table; the announcement then has no epithet and FirstTalk
// runs no event for the time of day.
const TimeOfDay* TimeOf(const BattleScene& scene) {
  return AppData::CheckLength(kTimesOfDay, scene.timeZone_) ? &kTimesOfDay[scene.timeZone_]
                                                            : nullptr;
}

// Tells enemies of one species apart by how many of them stand in earlier rows. With the monsters
// 5, 8, 5 the counts are 0, 0 and 1, so the second 5 gets the letter after the first one's.
char16_t GetEnemyNumChar(const Group& group, int row) {
  const auto earlier = std::span(group.data_).first(row);
  return LetterAfter(
      std::ranges::count(earlier, group.data_[row].monster, &Group::Member::monster));
}

SubFormPtr MakeSpeech(const Group& group, const Group::Speech& speech) {
  const AppData& app = AppData::GetInstance();
  // Only a talk of the default type is given a speaker from the group; other types are shown
  // without species or name.
  if (app.talkList_[speech.talk].GetTalkType() != Talk::TALK_DEFAULT) {
    return SubForm::MakeTalkForm(speech.talk, Talk::TALK_DEFAULT, 0);
  }
  // LEADER must be told apart first, since it stands for the group's leader and is not used as a
  // row of data_. The leader speaks under the plain species name, the others with their letter
  // added.
  const bool leader = speech.speaker == Group::Speech::LEADER;
  const Enemy& species =
      app.enemyList_[leader ? group.GetGroupLeader() : group.data_.at(speech.speaker).monster];
  const std::u16string name =
      leader ? species.name_
             : JoinWords(species.name_, std::u16string(1, GetEnemyNumChar(group, speech.speaker)));
  return SubForm::MakeTalkForm(speech.talk, Talk::TYPE_ENEMY, species.id_, {}, name);
}

}  // namespace

// Steps are passed by adding one to processStep_, so the order of their values in BattleOpening is
// the order of the opening. The counters are cleared twice, before the closing and again before
// the slide, because both phases count with battleInCount_.
Progress ScriptInterpreter::ProBattleIn(Command& /*command*/) {
  BattleOpening& opening = scene_.opening;
  switch (scene_.processStep_) {
    case BattleOpening::kBegin:
    case BattleOpening::kClosed:
      opening.battleInCount_ = opening.battleInFrame_ = 0;
      break;
    case BattleOpening::kClosing:
      if (++opening.battleInCount_ < BattleOpening::MaxFrameBattleIn) return Progress::kWait;
      AnnounceEnemies();
      break;
    default:
      return SlideIn();
  }
  ++scene_.processStep_;
  return Progress::kWait;
}

void ScriptInterpreter::AnnounceEnemies() {
  // A surprise is announced in place of the enemies, not in addition to them.
  if (scene_.firstActionState_ == FIRST_ACTION_STATE_ENEMY) {
    return field_.telop_.Announce(u"不意を突かれた!");
  }
  if (scene_.firstActionState_ == FIRST_ACTION_STATE_PLAYER) {
    return field_.telop_.Announce(u"先制攻撃のチャンスだ!");
  }
  const TimeOfDay* time = TimeOf(scene_);
  const SharedText epithet = time ? Language::LT(time->epithet) : SharedText();
  for (const auto& enemy : field_.Enemies()) {
    field_.telop_.Tell(u"<co=255,255,0><0></co><1>があらわれた!", epithet.str(), enemy->GetName());
  }
}

Progress ScriptInterpreter::SlideIn() {
  constexpr int kFrames = BattleOpening::BATTILE_IN_MAX;
  BattleOpening& opening = scene_.opening;
  const bool over = ++opening.battleInFrame_ >= kFrames;
  // Select jumps to the last frame before the end rather than finishing here, so the next call
  // raises the count to kFrames and ends the slide in the usual way.
  if (!over && scene_.IsPressed(Keys::Select)) opening.battleInFrame_ = kFrames - 1;
  const auto slid = [&](int from) {
    // The final position is set to exactly 0 and does not depend on how the curve rounds.
    return over ? 0 : Graph::Easing(from, 0, kFrames, opening.battleInFrame_, kBattleEdging);
  };
  opening.farPos_ = slid(BattleOpening::FAR_INIT_POS);
  opening.groundPos_ = slid(-BattleOpening::NEAR_INIT_POS);
  opening.nearPos_ = slid(BattleOpening::NEAR_INIT_POS);
  ++opening.battleInCount_;
  return over ? Progress::kDone : Progress::kWait;
}

// Runs in three phases whose step and counter are kept in the command. After the start, the
// counter must pass 10 before anybody turns; then one fighter turns every 5 calls. With three
// fighters they turn at counts 0, 5 and 10, and at 15 the index is 3 and the command is done.
Progress ScriptInterpreter::Surprise(Command& command) {
  enum { kStartle, kStare, kTurnRound };
  constexpr int kStareFrames = 10, kStagger = 5;
  auto [step, counter, side] = command.Arguments<3>();
  const Force& surprised = field_.Side(side);
  if (step == kTurnRound) {
    const int index = counter / kStagger;
    if (index >= std::ssize(surprised)) return Progress::kDone;
    if (counter++ % kStagger == 0) {
      surprised.at(index)->script_.AddCommandMotionToMotion(row::motions::TURN, row::motions::WAIT);
    }
  } else if (step == kStartle) {
    for (const auto& fighter : surprised) {
      if (!fighter->dead_) fighter->script_.AddCommandEmotion(Fighter::kStartled, kStareFrames);
    }
    step = kStare;
    counter = 0;
  } else if (++counter > kStareFrames) {
    step = kTurnRound;
    counter = 0;
  }
  return Progress::kWait;
}

// The events among these run only once in a game.
Progress ScriptInterpreter::FirstTalk(Command& command) {
  const AppData& app = AppData::GetInstance();
  if (const TimeOfDay* time = TimeOf(scene_)) app.eventList_[time->tutorial].ExeEvent();
  if (AppData::GetPlayer().CheckEnemyTruck()) app.eventList_[EV_FIRST_TRUCK_BATTLE].ExeEvent();
  auto [next] = command.Arguments<1>();
  // A group with exeEvent_ set has its talk left out here.
  return field_.group_->exeEvent_ ? Progress::kDone : Say(field_.group_->talkEvent_, next);
}

Progress ScriptInterpreter::EndTalk(Command& command) {
  auto [next] = command.Arguments<1>();
  return Say(field_.group_->endTalkEvent_, next);
}

// No battle moves under a window, so the next step comes once this one has closed.
Progress ScriptInterpreter::Say(std::span<const Group::Speech> speeches, int& next) {
  // `next` refers to the command's argument and so survives from call to call. Two speeches are
  // pushed at 0 and 1, and the call with 2 ends the command; an empty list ends it in the first
  // call.
  if (!AppData::CheckLength(speeches, next)) return Progress::kDone;
  AppData::Push(MakeSpeech(*field_.group_, speeches[next++]));
  return Progress::kWait;
}

}  // namespace game
