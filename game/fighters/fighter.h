#pragma once

#include <array>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/resources/seb/sprite.h"
#include "game/fighters/field/spot.h"
#include "game/fighters/fighter_script.h"
#include "game/util/framework.h"

namespace game {

class Enemy;
class Fields;
class Skill;
struct Battlefield;

/// A companion or a foe for the length of one battle: its values, ailments and aura, its orders for
/// the turn, and where it stands. It acts only through `script_`: `Action` fills that when its turn
/// comes, and `Updata` plays it a frame at a time. All it knows of its battle is the `Battlefield`
/// that those two are handed, whose lists own it.
class Fighter {
 public:
  enum : int { TYPE_PLAYER, TYPE_ENEMY };
  enum : int { COMMAND_ATTACK, COMMAND_SKILL, COMMAND_DEFENCE, COMMAND_END };
  enum : int { PARAM_HP, PARAM_MP, PARAM_ATK, PARAM_DEF, PARAM_SPD, PARAM_KNOW, PARAM_END };
  enum : int {
    BODY_STATE_POISON,
    BODY_STATE_SLEEP,
    BODY_STATE_PARALYSIS,
    BODY_STATE_CONFU,
    BODY_STATE_END,
  };
  enum : int {
    ERR_ACT_TYPE_DEAD,
    ERR_ACT_TYPE_SLEEP,
    ERR_ACT_TYPE_PARALYSIS,
    ERR_ACT_TYPE_CONFU,
    ERR_ACT_TYPE_POISON,
  };
  enum : int {
    DAMAGE_NORMAL,
    DAMAGE_SKILL,
    DAMAGE_POISON,
    DAMAGE_CRITICAL,
    DAMAGE_GOOD_ATTRIBUTE,
    DAMAGE_BAD_ATTRIBUTE,
  };
  enum : int {
    ACTION_AI_ATTACK,
    ACTION_AI_DEFENCE,
    ACTION_AI_SKILL,
    ACTION_AI_TECHNICAL,
    ACTION_AI_HEAL,
    ACTION_ESCAPE,
    ACTION_AI_END,
  };
  enum AuraSource { ADD_AURA_TYPE_DAMAGE, ADD_AURA_TYPE_ATTACK };
  /// While a menu points at the party, the chosen one steps up and the others duck.
  enum Focus : int { kUnmarked, kPassedOver, kChosen };
  /// The frames of `anim::com::FEELING`.
  enum Feeling : int { kDelighted = 1, kCurious = 2, kContent = 4, kDisgusted = 5, kStartled = 7 };

  static constexpr int kNone = -1;
  static constexpr int AURA_VALUE_MAX = 100, AURA_TIME = 3;
  static constexpr int ACTION_WAIT = 10;

  /// Food that has been thrown at it.
  struct Bait {
    int item = kNone;
    float x = 0, y = 0, z = 0;
    int percentLeft = 0;
  };

  /// For `ListFields` to fill.
  Fighter() = default;
  /// A companion, in the condition in which it left its last battle.
  explicit Fighter(std::shared_ptr<Enemy> companion);
  /// A foe in full health. The letter tells it from others of its kind.
  Fighter(std::shared_ptr<Enemy> monster, char16_t letter, bool mayFlee);
  void ListFields(Fields& fields);

  bool IsCompanion() const { return type_ == TYPE_PLAYER; }
  int OpposingSide() const { return IsCompanion() ? TYPE_ENEMY : TYPE_PLAYER; }
  const std::u16string& GetName() const;
  /// Its name and its script, for the report of a failure.
  std::u16string ToString() const;
  /// By its place in the monster's list; none where there is no such place.
  const Skill* FindSkill(int position) const;
  /// The side that a skill of its own is aimed at.
  int SideAimedAt(const Skill& skill) const;
  /// Whether its weapon strikes all opponents at once.
  bool IsAllAttack() const;
  /// Whether the party screen has moved it.
  bool HasChangedSlot() const;

  // Values. They stay between 0 and their maximum.

  int GetNowParam(int type) const { return paramNow_.at(type); }
  int GetMaxParam(int type) const { return paramMax_.at(type); }
  void SetNowParam(int type, int value);
  void AddNowParam(int type, int change) { SetNowParam(type, GetNowParam(type) + change); }
  /// In percent.
  int GetParamRatio(int type) const;
  bool IsBadlyHurt() const { return GetParamRatio(PARAM_HP) <= 30; }
  bool IsDead() const { return dead_; }
  /// Hands HP, MP and aura to the monster, which keeps them until the next battle.
  void ReflectionParam() const;

  // Ailments.

  bool BodyStateCheck(int state) const { return bodyStateErrTime_.at(state) > 0; }
  /// Whether it has any of them.
  bool BodyStateCheck(std::initializer_list<int> states) const;
  int CountAilments() const;
  /// Whether it can take orders. Poison is no hindrance.
  bool ActCheck() const;
  static int ActErrorOf(int bodyState);
  /// What ails it. Without a type, the gravest that does.
  std::u16string GetActErrStr(int type = kNone) const;
  /// That it is over.
  std::u16string GetActErrReturnStr(int type = kNone) const;
  /// Coloured labels of all that ails it.
  std::u16string GetActErrAllName(bool shortForm) const;
  /// That a skill or an item was wasted on it.
  std::u16string GetNotEffectStr() const;

  // Aura: a gauge that fills in the fight, and then gives three strong turns.

  void AddAuraValue(AuraSource source);
  bool IsAuraMax() const { return auraValue_ >= AURA_VALUE_MAX; }
  bool IsAuraTime() const { return auraTime_ > 0; }
  /// False when the gauge is not full.
  bool StartAuraTime();
  void AddStartAuraTelop(Battlefield& field) const;
  void SubAuraTime();

  // Its turn (fighter_turn.cc).

  void BeginTurn();
  /// Asked again and again while it is its turn and nobody moves. True once its action is over.
  bool Action(Battlefield& field);
  void EndTurn();
  bool IsBusy() const { return !script_.empty(); }

  // Motion.

  /// One frame of its animation and of its script. `endWaitSkip` spares the time to read.
  void Updata(Battlefield& field, bool endWaitSkip);
  void Frame();
  int GetMotion() const { return IsInMotion() ? overwriteMotion_ : motion_; }
  /// Plays it once.
  void SetOverwriteMotion(int motion);
  bool IsInMotion() const { return overwriteMotion_ != kNone; }
  /// The number of the animation that shows a motion on its side.
  int AnimationOf(int motion) const;
  Seb& GetSeb() const;
  Sprite GetSprite(int layer) const;
  /// Whether the frame is marked as the one of a blow, a throw or a stride.
  bool IsAtActionFrame() const;
  /// Moves it by so much if the frame is marked.
  void Stride(float dx, float dy, float dz = 0);
  Spot GetSpot() const { return Spot::At(x_, y_, z_); }
  /// As it is drawn on the battle screen, where the party is twice as large.
  int GetHeight() const;

  // Who it is.
  int type_ = TYPE_PLAYER;
  std::shared_ptr<Enemy> model_;
  int nameNum_ = 0;
  int actionAI_ = ACTION_AI_ATTACK;
  int oldForceID_ = kNone;    // its party slot before the last visit to the party screen
  bool enterBattle_ = false;  // has stood in the front line

  // Its condition.
  std::array<int, PARAM_END> paramNow_{}, paramMax_{};
  std::array<int, BODY_STATE_END> bodyStateErrTime_{};  // turns left
  int auraValue_ = 0, auraTime_ = 0;
  int captureRatio_ = 0;  // grows with each meal
  bool dead_ = false;
  bool escapeFlag_ = false;  // has fled
  bool weakWord_ = false;    // has been called weak

  // Its orders. They stay, so that the menus open on the last choice.
  bool inputCommand_ = false;
  int mainCommand_ = COMMAND_ATTACK;
  int subCommand_ = 0;     // the enemy to attack, or the place of the skill in its list
  int commandTarget_ = 0;  // of the skill

  // This turn.
  FighterScript script_;
  int actionStep_ = 0;
  bool itemUseActNone_ = false;  // an item or a swap has taken the party's turn
  bool actNoneDecide_ = false;   // could not act when the turn began
  bool poisonDamageCheck_ = false;
  bool defence_ = false;
  bool allHitFlag_ = false;  // caught by the blow that is sweeping its side

  // Its picture. A greater z is further away.
  float x_ = 0, y_ = 0, z_ = 0;
  int motion_ = 0, overwriteMotion_ = kNone, frame_ = 0;
  bool hide_ = false;
  Focus inputFocusChar_ = kUnmarked;
  int emotionBalloon_ = kNone;
  Bait bait_;

 private:
  void TakeParams();
  void NameWithLetter();
  int GravestActError() const;
  bool ActConfused(Battlefield& field);
  void FollowOrders(const Battlefield& field);
  void ListModel(Fields& fields);
  void CheckFields(Fields& fields) const;

  std::u16string letteredName_;  // of a foe
};

/// One side of a battle, or any other list of fighters.
using Force = std::vector<std::shared_ptr<Fighter>>;

}  // namespace game
