#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"

namespace game {

/// A conversation: who speaks, and the pages of the talk window.
class Talk : public BaseData {
 public:
  /// Kinds of speaker.
  enum : int {
    TALK_DEFAULT = -99,
    TYPE_OPERATOR = 0,
    TYPE_HERO,
    TYPE_TOBIRAN,
    TYPE_CLIENT,
    TYPE_CHARACTER,
    TYPE_ENEMY,
    TYPE_RESIDENT_ENEMY,
    TYPE_ZEMBO
  };
  static constexpr std::u16string_view operatorName = u"北上川ひつじ";
  static constexpr std::u16string_view tobiranName = u"ﾄﾋﾞﾗﾝ少年";

  [[nodiscard]] static Talk UnPack(std::u16string_view text);
  /// `TALK_DEFAULT` where the row names nobody.
  int GetTalkType() const;
  int GetSpeakerIndex() const { return charIndex_.size() > 1 ? charIndex_[1] : 0; }

  /// The speaker's kind and index, as far as they are given.
  std::vector<int> charIndex_;
  /// The pages, each ending in a TAB.
  std::u16string txt_;
};

}  // namespace game
