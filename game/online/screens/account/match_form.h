#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/online/screens/request_form.h"
#include "game/util/places.h"

namespace game {

/// Other players' inns: a list of those to visit, and a ranking by their visitors. No server knows
/// of any, so every request fails and the lists stay empty. Nothing opens it.
class MatchForm final : public RequestForm {
 public:
  static constexpr int FORMID_MATCH = 904;
  enum Type { TYPE_MATCHING, TYPE_RANKING };
  static constexpr int USER_MAX = 3, TOPRANK_MAX = 7;

  struct UserRecord {
    int rank_ = 0, friendId_ = 0, number_ = 0, visitor_ = 0;
    std::u16string innName_, country_, name_;
    int year_ = 0, month_ = 0, week_ = 0;  // from 0
    int64_t money_ = 0;
    std::shared_ptr<Image> image_;  // 48 by 48
  };

  explicit MatchForm(Type type = TYPE_MATCHING);
  std::u16string ToString() const override;
  void SetTouchValue(int type, int value) override;

  const Type type_;
  std::vector<UserRecord> userList_;
  /// The best, and the player's own entry.
  std::array<std::vector<UserRecord>, 2> rankList_;

 private:
  enum RequestType { THTYPE_MATCHING, THTYPE_RANKING, THTYPE_DOWNLOAD };
  enum Command { kRefresh, kRanking };

  void Open() override;
  void Step() override;
  int* FindField(int valueType) override;
  void Choose();
  void ThreadStart(RequestType request);

  // match_form_draw.cc
  void Paint(Graphics& g) override;
  void DrawRanking(Graphics& g);
  void DrawInns(Graphics& g);
  void DrawInn(Graphics& g, int row, Pixel at) const;
  void DrawCommand(Graphics& g, Command command, int x, int y) const;

  int command_ = kRefresh;
};

}  // namespace game
