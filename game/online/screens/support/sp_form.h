#pragma once

#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/online/screens/request_form.h"
#include "game/online/support/support_transfer.h"
#include "game/online/support/travelling_records.h"

namespace game {

/// The hidden screen on which a player sends their saves to the maker's support, and fetches
/// repaired ones by a code. It also opens after a failure, when it may be the only screen and
/// there may be no pictures to draw it with.
class SpForm final : public RequestForm {
 public:
  enum State { STATE_MAIN, STATE_SEND, STATE_RECV };

  /// With a failure it has a row that shows it.
  explicit SpForm(const std::exception_ptr& failure = nullptr);

  std::u16string ToString() const override;
  State GetState() const { return state_; }
  int GetProgress() const { return transfer_ ? transfer_->GetProgress() : 0; }

 private:
  /// Beside the ids of `SupportData`.
  enum : int { kShowError = -3, kReceive = -4 };

  struct Command {
    int id;
    std::u16string label;
    int64_t size = -1;
    std::optional<SlotEntry> slot = {};

    bool IsEmptySlot() const { return slot && slot->date == SaveLayout::EMPTY_SLOT; }
    int Height() const { return slot ? 33 : 19; }
  };

  void Open() override;
  void ShowList();
  void AddSlot(int id);
  void Step() override;
  void Choose(const Command& command);
  void ShowDialog(std::u16string_view question, std::function<void(bool yes)> then);

  void Send(int id);
  void AskForCode();
  void Receive(const std::u16string& code);
  void RunTransfer(State state, std::function<void()> done);
  void ReportDownload(SupportDownload::Outcome outcome);
  void Announce(std::u16string_view title, std::u16string_view text, std::function<void()> then);

  // sp_form_draw.cc
  void Paint(Graphics& g) override;
  WindowArea::Edges DrawFrame(Graphics& g);
  void DrawList(Graphics& g, const WindowArea::Edges& box) const;
  void DrawRow(Graphics& g, const WindowArea::Edges& box, int row, int y) const;
  void DrawSlot(Graphics& g, const WindowArea::Edges& box, const Command& command, int y) const;
  void DrawProgress(Graphics& g, const WindowArea::Edges& box) const;

  const std::u16string text_;  // of the failure
  std::u16string date_;        // when it was opened
  std::u16string recvDataId_;
  State state_ = STATE_MAIN;
  std::vector<Command> commands_;
  std::shared_ptr<SupportTransfer> transfer_;
};

}  // namespace game
