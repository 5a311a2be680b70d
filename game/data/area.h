#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"

namespace game {

class Course;
class Island;
class SearchCourse;

/// A region of an island that stays closed until it has been explored. It has courses, a level that
/// grows with experience and never falls, and figures that stand on the map until it is cleared.
class Area : public BaseData {
 public:
  static constexpr int LV_MAX = 99;

  struct Figure {
    enum Kind : int { ISLANDER, CLIENT, CHEST, MONSTER };
    int kind = ISLANDER;
    int dx = 0;
    int dy = 0;
    int who = 0;
    bool tiedUp = false;
  };

  [[nodiscard]] static Area UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;

  bool IsHide() const { return hide_ && !forceBreak_; }
  Island& GetIsLand() const;
  std::vector<Course*> GetOpenCourse() const;
  /// Whether the run, which may be null, takes place here.
  bool CheckSearchCourse(const SearchCourse* run) const;
  bool IsClearCourse() const;
  /// In food, for the present party.
  int GetDepartureCost() const;

  /// The tool level that its obstacles need, 0 to 4.
  int GetRankLv() const;
  /// The experience at which a level begins.
  static int GetLvExp(int level);
  /// Answers whether the level rose.
  bool AddExp(int amount);
  int GetNowExp() const { return exp_ - GetLvExp(lv_); }
  int GetNextExp() const { return GetLvExp(lv_ + 1) - GetLvExp(lv_); }

  /// Entry `index` of `eventObj_`, if there is one.
  void DrawObject(Graphics& g, int index, int x, int y, int frame) const;

  // From the table.
  std::u16string name_;
  bool defHide_ = false;
  /// Clearing turns it into building land.
  bool break_ = false;
  int cost_ = 0;
  int defLv_ = 0;
  std::vector<int> course_;
  std::u16string beforeTxt_;
  int beforeClient_ = -1;
  std::u16string afterTxt_;
  int afterClient_ = -1;
  int clearFindChar_ = -1;
  std::vector<Figure> eventObj_;
  int islandIndex_ = -1;

  // Of one game.
  int lv_ = 0;
  int exp_ = 0;
  /// Cleared.
  bool searchEnd_ = false;
  bool new_ = true;
  /// Has become building land.
  bool forceBreak_ = false;
  bool hide_ = false;
  bool drawObject_ = false;
  bool perfect_ = false;
};

}  // namespace game
