#pragma once

#include <string_view>
#include <vector>

#include "game/data/row_parts.h"
#include "game/util/command_queue.h"
#include "game/util/framework.h"

namespace game {

/// The animation of a skill or an item: a short script of sprites that play in place or fly along a
/// line or a curve. The table holds the scripts; a battle takes a copy for each use, calls
/// `PushScript`, then updates and draws it until it is over, and saves it with itself.
class SkillEffect {
 public:
  enum : int { SCR_SEB, SCR_WAIT, SCR_SEB_STOP_MOVE, SCR_FLASH, SCR_SEB_MOVE, SCR_BEZIER };
  enum : int { EFF_TYPE_SEB, EFF_TYPE_STOP_MOVE, EFF_TYPE_SEB_MOVE, EFF_TYPE_BEZIER };

  struct Offset {
    int x = 0;
    int y = 0;
  };
  /// A sprite that is playing.
  struct Running {
    void ListFields(Fields& fields);
    Offset Position() const;

    int type = EFF_TYPE_SEB;
    int seb = 0;
    int frame = 0;
    int moveFrames = 0;
    /// Of one that plays in place, only whether it has begun.
    int step = 0;
    Offset start{};
    Offset bend{};
    Offset end{};
  };

  [[nodiscard]] static SkillEffect UnPack(std::u16string_view text);
  /// Whether a row of a script is a whole command of a known kind.
  static bool IsPlayable(std::span<const int> command);
  /// Only the script.
  SkillEffect GetCopy() const;
  void Save(OutputStream& os);
  void Load(InputStream& stream);
  void ListFields(Fields& fields);

  void SetTarget(int type, int index, float x, float y, float z);
  void SetUserInfo(int type, int index, int skillID, float x, float y, float z);
  /// Starts the script from its beginning.
  void PushScript();
  void InsertCommandWait(int frames);
  /// One frame; answers whether it is over.
  bool Updata();

  void DrawEffect(Graphics& g) const;
  void DrawEffect(Graphics& g, int ofx, int ofy) const;

  Script scriptData_;

  // The target, which is also where it is drawn.
  int hitType_ = -1;
  int hitIndex_ = -1;
  float x_ = 0;
  float y_ = 0;
  float z_ = 0;
  /// True in the frame in which a sprite reaches its hit mark.
  bool hitTiming_ = false;

  int userType_ = -1;
  int userIndex_ = -1;
  int userSkillID_ = -1;
  float userX_ = 0;
  float userY_ = 0;
  float userZ_ = 0;

 private:
  void UpdataEffect();
  /// Answers whether it is over.
  bool Advance(Running& effect);

  CommandQueue script_;
  std::vector<Running> effect_;
};

}  // namespace game
