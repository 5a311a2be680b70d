#pragma once

#include <memory>
#include <span>

#include "framework/graphics/text/text_layout.h"
#include "framework/online/promotion/lineup_data.h"
#include "framework/resources/resource_manager.h"
#include "game/screens/base/my_form_base.h"

namespace game {

/// Recommends another of the maker's games before the title. It takes input only once its text has
/// come out, line by line.
class LineupForm final : public MyFormBase {
 public:
  static constexpr int FORMID_LINEUP = 903;

  /// Its banner is loaded; the screen lets go of that as it closes.
  explicit LineupForm(std::shared_ptr<LineupData> lineup);

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool Finish() override;
  int GetTouchValue(int type, int index) override;
  void SetTouchValue(int type, int value) override;
  bool CheckMainWindow() override { return false; }
  std::u16string ToString() const override { return u"LineupForm:0"; }

 private:
  enum Choice : int { kLineup, kClose };

  /// -1 before the first line; the number of steps once all has been shown for a moment.
  int GetRevealStep() const { return update_ / 10 - 1; }
  bool IsRevealed() const { return GetRevealStep() >= std::ssize(clip_); }
  void DrawBanner(Graphics& g);
  void DrawText(Graphics& g);
  void DrawCloseButton(Graphics& g);

  const std::shared_ptr<LineupData> lineup_;
  ResourceManager resLineupLayout_;
  TextLayout lay_;
  std::span<const int> clip_;  // how much of the text each step shows
  int select_ = kClose;
};

}  // namespace game
