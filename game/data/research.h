#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"

namespace game {

class TableLine;

/// A research project in one or more stages. The wood put into it is paid once and counts again
/// every hour, until the stage's cost is reached.
class Research : public BaseData {
 public:
  enum : int {
    CHECK_STATE_OK,
    CHECK_STATE_NOTFIND,
    CHECK_STATE_FIND_ALL_END,
    CHECK_STATE_EXE_NOW,
    CHECK_STATE_ALL_END
  };

  struct ResearchInfo {
    enum : int { GET_SURVIVAL, GET_BUILD, GET_ITEM, GET_EQUIP };
    struct Grant {
      int kind = GET_SURVIVAL;
      int index = 0;
      int count = 1;
    };

    void UnPack(TableLine& line);

    int cost_ = 1;
    std::vector<Grant> findScript_;
    int event_ = -1;
    std::u16string explain_;
  };

  [[nodiscard]] static Research UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;

  int CheckStart() const;
  bool IsFind() const { return find_; }
  bool IsExeNow() const { return investPoint_ > 0; }
  /// The present stage; once all are done, the last.
  const ResearchInfo& GetNowInfo() const;
  const ResearchInfo& GetInfoData() const { return GetNowInfo(); }
  int GetCost() const;
  int GetProgressRatio() const;
  /// The percent that an hour adds; at least 1 if it adds anything.
  int GetOneHourRatio(int points) const;
  int GetOneHourRatio() const { return GetOneHourRatio(investPoint_); }

  /// Answers whether the stage got done and its report has opened.
  bool OneHourProcess();
  /// Hands over what the stage gives and goes on to the next.
  void ResearchEnd();

  void DrawIcon(Graphics& g, int x, int y) const;

  // From the table.
  std::u16string name_;
  int iconU_ = 0;
  int iconV_ = 0;
  /// Leaves the lists when all stages are done.
  bool endBreak_ = false;
  /// The same stage comes again and again.
  bool notLvup_ = false;
  int addCost_ = 0;
  std::vector<ResearchInfo> info_;

  // Of one game.
  bool find_ = false;
  /// The stages done.
  int end_ = 0;
  int investPoint_ = 0;
  int progressPoint_ = 0;
  int totalAddCost_ = 0;
  bool new_ = true;

 private:
  bool HasStagesLeft() const { return end_ < std::ssize(info_); }
};

}  // namespace game
