/*
 * Shows a message while the game is saved, then the result until the player dismisses it. `Update`
 * goes through three steps, one per call, and the save runs inside the second call, so keys have
 * no effect before `kDone`. Failures become the text of the same window and are also reported to
 * the log.
 */
#include <array>
#include <string>

#include "framework/util/exceptions.h"
#include "game/screens/sub/messages/dialog.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/util/velmo_text.h"
#include "host/base/failures.h"
#include "host/base/text.h"

namespace game {
namespace {

/// What the device says of its files is too long for the window, and is in the log.
std::u16string Explain(const std::exception& failure) {
  // The pointer form of the cast yields null for other types instead of throwing.
  const bool ofDisk = dynamic_cast<const IOException*>(&failure) ||
                      dynamic_cast<const NotPermitException*>(&failure);
  return ofDisk ? VelmoText::LT(u"空き容量と権限を確認して下さい") : host::ToUtf16(failure.what());
}

class SaveScreen : public MessageScreen {
 public:
  explicit SaveScreen(bool carryOver) : carryOver_(carryOver) {}

  void Update() override {
    if (step_ == Step::kAnnounce) {
      step_ = Step::kSave;  // so that the message is painted before the work starts
    } else if (step_ == Step::kSave) {
      text_ = Save();
      step_ = Step::kDone;
    } else if (Selected() || Back()) {
      Close();
    }
  }

  void Draw(Graphics& g) override {
    DrawMessage(g, text_);
    if (step_ == Step::kDone) DrawButtons(g, buttons_);
  }

 private:
  enum class Step { kAnnounce, kSave, kDone };

  /// Answers what to tell the player.
  std::u16string Save() const {
    // The carry-over data is written after the game itself, so a failed game save skips it. An
    // exception from either ends in the failure text.
    try {
      App().SaveGame();
      if (carryOver_) AppData::SaveNextGame();
      return u"ゲームセーブ完了";
    } catch (const std::exception& failure) {
      host::Failures::Report("saving the game", failure);
      return Phrase(u"セーブに失敗しました【<0>】", App().saveLine_).str() + u"\n" +
             Explain(failure);
    }
  }

  const bool carryOver_;
  const std::array<std::u16string, 1> buttons_{std::u16string(kOk)};
  Step step_ = Step::kAnnounce;
  std::u16string text_ = u"ゲームセーブ中";
};

}  // namespace

SubFormPtr CreateSaveScreen() {
  return SubForm::Make<SaveScreen>(SubForm::TYPE_SAVE, false);
}

// Shares `TYPE_SAVE` with the plain save, so the table of screens, which opens that one, does not
// lead here.
SubFormPtr CreateCarryOverSaveScreen() {
  return SubForm::Make<SaveScreen>(SubForm::TYPE_SAVE, true);
}

}  // namespace game
