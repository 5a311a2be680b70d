#pragma once

#include <string_view>
#include <vector>

#include "game/data/base_data.h"
#include "game/data/row_parts.h"

namespace game {

/// The enemies of one battle: who comes, who leads, and what they say before and after.
class Group : public BaseData {
 public:
  struct Member {
    int monster = 0;
    Range count;
  };
  struct Speech {
    static constexpr int LEADER = -1;
    int talk = 0;
    /// An entry of `data_`, or the leader.
    int speaker = LEADER;
  };

  [[nodiscard]] static Group UnPack(std::u16string_view text);
  void NewGame() override { exeEvent_ = false; }
  void ListFields(Fields& fields) override;

  /// The leader's species.
  int GetGroupLeader() const { return groupLeader_ != -1 ? groupLeader_ : data_.at(0).monster; }

  // From the table.
  /// A scripted fight: no surprise, and no capture without the permit.
  bool eventGroup_ = false;
  bool changeBgm_ = false;
  std::vector<Member> data_;
  int groupLeader_ = -1;
  std::vector<Speech> talkEvent_;
  std::vector<Speech> endTalkEvent_;

  // Of one game.
  /// Silences the opening talks.
  bool exeEvent_ = false;
};

}  // namespace game
