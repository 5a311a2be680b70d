#pragma once

#include <array>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"
#include "game/data/row_parts.h"

namespace game {

class Equip;
class Skill;

/// A monster, in two roles. As a row of the table it is a species, and `Save` holds what the player
/// knows of it. `GetInitEnemy` makes an individual of it, a foe or a companion, which `BoxSave`
/// holds; an individual looks up texts, loot and growth in its `Species()`.
class Enemy : public BaseData {
 public:
  enum : int { SIZE_S, SIZE_M, SIZE_L };
  enum : int {
    ATTRIBUTE_NONE,
    ATTRIBUTE_FLAME,
    ATTRIBUTE_WATER,
    ATTRIBUTE_WIND,
    ATTRIBUTE_STONE,
    ATTRIBUTE_THUNDER,
    ATTRIBUTE_END
  };
  /// The answers of `CheckAttribute`.
  enum : int { MATCH_NONE, MATCH_GOOD, MATCH_BAD, MATCH_PLAIN_TARGET, MATCH_PLAIN_ATTACK };
  /// Pairs: the value now (of a species, at the start) and at level 99. Wisdom is held apart.
  enum : int {
    PARAM_WISE = -1,
    PARAM_HP_MAX,
    PARAM_HP_LIMIT,
    PARAM_MP_MAX,
    PARAM_MP_LIMIT,
    PARAM_ATK_MAX,
    PARAM_ATK_LIMIT,
    PARAM_DEF_MAX,
    PARAM_DEF_LIMIT,
    PARAM_SPD_MAX,
    PARAM_SPD_LIMIT,
    PARAM_WORK_MAX,
    PARAM_WORK_LIMIT,
    PARAM_WORK_HP_MAX,
    PARAM_WORK_HP_LIMIT,
    PARAM_END,
  };
  enum : int { NAME_HP, NAME_MP, NAME_ATK, NAME_DEF, NAME_SPD, NAME_WISE, NAME_WORK, NAME_LV };
  enum : int {
    PARAM_RANK_EXP,
    PARAM_RANK_HP,
    PARAM_RANK_MP,
    PARAM_RANK_ATK,
    PARAM_RANK_DEF,
    PARAM_RANK_SPD,
    PARAM_RANK_WORK
  };
  enum : int {
    PERSONALITY_TYPE_NONE,
    PERSONALITY_TYPE_SPEEDY,
    PERSONALITY_TYPE_WORK,
    PERSONALITY_TYPE_DEFENCE,
    PERSONALITY_TYPE_WISE,
    PERSONALITY_TYPE_ATTACK,
    PERSONALITY_TYPE_EXP
  };
  enum : int {
    PERSONALITY_ADD_HP,
    PERSONALITY_ADD_MP,
    PERSONALITY_ADD_ATK,
    PERSONALITY_ADD_DEF,
    PERSONALITY_ADD_SPD,
    PERSONALITY_ADD_WORK,
    PERSONALITY_ADD_WISE,
    PERSONALITY_ADD_EXP,
    PERSONALITY_ADD_AURA
  };
  enum : int { EQUIP_ERR_NO, EQUIP_ERR_NULL, EQUIP_ERR_WEPON_OVER, EQUIP_ERR_SLOT_OVER };

  static constexpr int LV_MAX = 99;
  static constexpr int RACIAL_MAX_LV = 5;
  static constexpr int RACIAL_WISE_ADD = 2;
  static constexpr int EQUIP_MAX = 5;
  static constexpr int DRAW_W = 80;
  static constexpr int DRAW_H = 60;

  static constexpr std::array<std::u16string_view, 7> personalityStr = {
      u"へいぼん", u"てきぱき", u"働き者", u"がんこ", u"かしこい", u"怒りんぼ", u"すなお"};
  static constexpr std::array<std::u16string_view, ATTRIBUTE_END> attributeStrList_ = {
      u"無", u"火", u"水", u"風", u"土", u"雷"};
  static constexpr std::array<std::u16string_view, 5> combiAttributeList_ = {
      u"なし", u"良い", u"悪い", u"無属性ダメージ", u"無属性攻撃"};

  using Params = std::array<int, PARAM_END>;
  struct KnownSkill {
    int skill = 0;
    /// The equipment that grants it; -1 when it was learned.
    int equip = -1;
    bool operator==(const KnownSkill&) const = default;
  };

  // A species.

  [[nodiscard]] static Enemy UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;
  bool IsFind() const;
  bool IsDown() const { return downMaxLv_ != -1; }
  /// 0 to 5 stars.
  int GetParamRank(int rankType) const;
  std::shared_ptr<Enemy> GetInitEnemy(int level) const;
  /// A prize of the lottery; the species counts as met from then on.
  std::shared_ptr<Enemy> GetGachaEnemy(int level, int racialLevel);
  /// Rolls the racial level of a wild monster.
  static int GetRacialLv(int areaLevel);

  // An individual.

  Enemy& Species() const;
  void BoxSave(OutputStream& os);
  void BoxLoad(InputStream& stream);
  void ListBoxFields(Fields& fields);

  // Growth.

  /// The experience at which a level begins.
  static int GetLvExp(int level);
  /// How far it has come towards the next level, in percent.
  int GetLvRatio() const;
  /// Takes over `workExp_` and answers the levels gained.
  int AddExp();
  void ItemLvUp();
  /// Answers whether the level rose.
  bool DojoLvup(int experience);
  /// Sets the values of that level and fills HP and MP.
  void AdjustParam(int level);
  /// Whether it has reached the level that the player's tools allow.
  bool IsLvLimit() const;
  bool IsLvMax() const { return Lv_ >= LV_MAX; }
  bool ChekcLimit() const { return !IsLvMax() && IsLvLimit(); }
  bool IsGrowUp() const;

  // Values.

  int GetParam(int type, bool withEquipment = true) const;
  Params& GetParamPlane() { return defParam_; }
  int GetAddParam(int type) const;
  void SetAddParam(int type, int value);
  void AddParam(int type, int value) { SetAddParam(type, GetAddParam(type) + value); }
  /// In percent, for wisdom in points; 0 where the personality makes no difference.
  int GetPersonalityRatio(int target) const;
  std::u16string_view GetPersonalityStr() const;
  bool IsLifeMax() const;
  bool IsDead() const { return battleHP_ < 1; }
  static std::u16string_view GetParamName(int name, bool shortForm = false);
  static std::u16string_view GetParamVeryShortName(int name);

  // The party: slots 0 to 2 are the front line.

  void SetForceID(int slot) { forceID_ = slot; }
  int GetForceID() const { return forceID_; }
  void RemoveForce() { forceID_ = -1; }
  bool IsForce() const { return forceID_ != -1; }
  bool IsMainForce() const { return forceID_ >= 0 && forceID_ <= 2; }
  /// Sorts a list of pointers by slot. The order of equals shows in menus, hence no library sort.
  static void ForceIDSort(auto& list) {
    for (size_t i = 0; i + 1 < list.size(); ++i) {
      for (size_t j = list.size() - 1; j > i; --j) {
        if (list[j]->forceID_ < list[i]->forceID_) std::swap(list[i], list[j]);
      }
    }
  }

  // Equipment. `skip` is a position that counts as taken off.

  int GetEquipSlot(int skip = -1) const;
  int GetEquipEmptySlot(int skip = -1) const { return equipMax_ - GetEquipSlot(skip); }
  int CheckEquip(const game::Equip* item, int skip = -1) const;
  /// Takes it from the player's stock; false when it does not fit or none is left.
  bool Equip(game::Equip* item);
  void RemoveEquip(int position);
  /// Unchecked: ask `CheckEquip` first.
  void ChangeEquip(game::Equip& item, int position);
  /// Hands everything back before the monster leaves.
  void Goodbay();
  const std::vector<int>& GetEquip() const { return equip_; }
  /// Null where nothing is worn.
  game::Equip* GetEquip(int position) const;
  int GetHitEffectSkl() const;
  int GetAttackAttribute() const;
  /// The percent by which equipment lessens damage of that attribute.
  int SubAttackAttribute(int attackAttribute) const;

  // Skills. With `found` the player gets to know them too.

  bool AddSkill(Skill* skill, bool found, int equipID = -1);
  bool AddEquipSkill(const game::Equip* item);
  void LearnSkill(bool found);
  void ClearSkill() { skill_.clear(); }
  const std::vector<KnownSkill>& GetSkillIndex() const { return skill_; }
  bool CheckSkill(const Skill* skill) const;
  void FindSkill() const;

  // Attributes.

  int CheckAttribute(int attackAttribute) const;
  void DrawAttribute(Graphics& g, int x, int y) const;
  /// The icon and the name, in the attribute's own colour.
  void DrawFeature(Graphics& g, int x, int y, int width) const;

  // Drawing: `y` is the ground, and a negative `height` lifts the body.

  struct Look {
    bool flash = false;
    bool shadow = true;
    /// The shadow follows the body's moves, as in a battle.
    bool battle = false;
    /// Only the animation's effects, without the monster.
    bool option = false;
  };
  void Draw(Graphics& g, int x, int y, int height, int seb, int frame, Look look);
  void Draw(Graphics& g, int x, int y, int height, int seb, int frame) {
    Draw(g, x, y, height, seb, frame, {});
  }
  void Draw(Graphics& g, int x, int y, int height) { Draw(g, x, y, height, workSeb_, workFrame_); }
  void DrawOpt(Graphics& g, int x, int y, int height, int seb, int frame) {
    Draw(g, x, y, height, seb, frame, {.option = true});
  }
  void SetSeb(int seb);
  void Frame();
  void Reset() { workFrame_ = 0; }
  void SetFlash(bool flash);
  int GetSizeHeight(bool scaled) const { return GetSizeHeight(size_, scaled); }
  static int GetSizeHeight(int size, bool scaled);
  /// All monsters are drawn at double size.
  static inline bool scaleDraw_ = false;

  // From the table; an individual has copies of these.
  std::u16string name_;
  int imgID_ = 0;
  int size_ = SIZE_S;
  int attribute_ = ATTRIBUTE_NONE;
  /// Of a species what beating it is worth, of an individual what it has gathered.
  int exp_ = 0;
  int defWise_ = 0;
  Params defParam_{};
  int skillType_ = 0;
  int AIType_ = 0;

  // From the table; only a species has these.
  bool firstFriend_ = false;
  int captureRatio_ = 0;
  std::u16string explain_;
  std::u16string criticalWord_;
  std::u16string deadWord_;
  std::vector<LootRow> casket_;
  Range auraDef_;
  int growStart_ = 0;
  int growEnd_ = 0;

  // What the player knows of a species in this game.
  int lastFindIsland_ = -1;
  int lastFindArea_ = -1;
  int lastFindLv_ = 1;
  int lastFindRacialLv_ = 0;
  /// Met outside the areas.
  bool otherFind_ = false;
  bool isCapture_ = false;
  int downMaxLv_ = -1;

  // Of an individual.
  int Lv_ = 0;
  /// In hundredths: callers set it from `exp_`, add to it and call `AddExp`.
  int workExp_ = 0;
  int racialLv_ = 0;
  int personality_ = PERSONALITY_TYPE_NONE;
  Params addParam_{};
  int addWise_ = 0;
  /// The species' values when it was made.
  Params originParam{};
  int battleHP_ = 0;
  int battleMP_ = 0;
  int battleAura_ = 0;
  int battleGetExp_ = 0;
  int battleAI_ = 0;
  int boxID_ = -1;
  /// Lives and works on the island.
  bool work_ = false;
  int forceID_ = -1;
  int equipMax_ = 1;
  std::vector<int> equip_;
  std::vector<KnownSkill> skill_;
  int captureIsland_ = -1;
  int captureArea_ = -1;
  /// Has the bond of a front line of one attribute; not saved.
  bool friend_ = false;

  // Its picture.
  int workSeb_ = 0;
  int workFrame_ = 0;
  int workFlash_ = 0;

 private:
  int GetGrownLimit(int type, int level) const;
  int GetEquipmentBonus(int type) const;
  void StartAtLevel(int level);
  void FillLife();
  void PinExperience();
  void CheckBoxFields(Fields& fields) const;
};

}  // namespace game
