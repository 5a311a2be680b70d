// Three small screens for support that nothing opens yet: an inquiry, the decoding of a code, and
// recovery data. No server takes the first or has the last, so both end in their failure.

#include "framework/io/files/scratch_pad.h"
#include "framework/util/text/blanks.h"
#include "game/online/screens/openers.h"
#include "game/online/screens/waiting_window.h"
#include "game/online/screens/worker.h"
#include "game/online/support/support_data.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/save/carry_over.h"
#include "game/state/soft_labels.h"
#include "game/ui/surface/game_view.h"
#include "javalib/jstring.h"

namespace game {
namespace {

// Serves as the job of a Worker, where raising becomes THSTATE_FAILURE and leads to the question
// about a retry.
[[noreturn]] void FailWithoutServer() {
  throw NotSupportedException(u"No server takes this request.");
}

/// A box for one line above a box for many.
class TwoBoxes : public SubScreen {
 protected:
  // The values serve both as select_ and as the number in a touch area, so they must stay in step
  // with the order on the screen. This class draws the first two; kCommand is for a subclass with
  // a button.
  enum Row { kLine, kText, kCommand };

  void Init() override { Bind(GameView::VALUE_1, select_); }

  void DrawLine(Graphics& g, std::u16string_view caption, std::u16string_view line,
                std::u16string_view hint) const {
    paint::Text(g, caption, 9, 26, paint::kBlack);
    DrawBox(g, kLine, {9, 40, 204, 21});
    // Cuts a long line two units inside the box, so it cannot run over the border.
    const paint::Clip clip(g, {11, 42, 199, 17});
    paint::Text(g, line.empty() ? hint : line, 17, 45, line.empty() ? paint::kRed : paint::kBlack);
  }

  void DrawText(Graphics& g, std::u16string_view text) const {
    DrawBox(g, kText, {9, 80, 204, 75});
    const paint::Clip clip(g, {11, 82, 199, 71});
    paint::TextIn(g, text, {15, 84, 194, 68}, paint::kBlack, paint::kLeft, 2);
  }

 private:
  // Called before the text is drawn, as the fill of the chosen box would otherwise cover it. The
  // touch area is added ahead of the return, so a box that is not chosen can be touched too.
  void DrawBox(Graphics& g, Row row, const Rect& box) const {
    DrawInnerBox(g, box);
    AddTouch(g, box, GameView::ID_DLGSEL, MyFormBase::Tv(GameView::VALUE_1, row));
    if (row != select_) return;
    paint::Fill(g, {box.X + 3, box.Y + 3, box.Width - 6, box.Height - 6}, paint::kChosen);
    paint::Common(g, anim::com::HAND_RIGHT, 10, box.Y + 11);
  }
};

// Has two steps: in kWriting the rows are edited, in kSending each update only polls the worker.
// No path leads back to writing; sending ends by closing the screen.
class Inquiry final : public TwoBoxes {
 private:
  enum class Step { kWriting, kSending };

  void Update() override {
    if (step_ == Step::kSending) return FollowSending();
    // Three rows, so select_ runs from 0 to 2.
    select_ = Wrap(select_ + UpDownStep(), kCommand + 1);
    if (Selected()) {
      Choose();
    } else if (Back()) {
      Close();
    }
  }

  void Choose() {
    if (select_ == kLine) return Edit(u"お名前", sendName_, 36);
    if (select_ == kText) return Edit(u"お問合せ内容", sendAsk_, 160);
    // Only the name is required; an inquiry with an empty text goes on to sending.
    if (sendName_.empty()) return Tell(u"名前を入力してください");
    step_ = Step::kSending;
    SetSoftLabels(SoftLabels::SOFT_NONE, SoftLabels::SOFT_NONE);
    worker_.Start(FailWithoutServer);
  }

  // The callback keeps a reference to `field`, so it must outlive the entry. Both callers pass
  // members of this screen.
  void Edit(std::u16string_view label, std::u16string& field, int maxLength) {
    EnterText(label, field, maxLength, [&field](const std::u16string& typed) {
      // The end mark stays, and keeps the player's words from being translated.
      field = std::u16string(TrimBlanks(typed)) + (typed.ends_with(u'\b') ? u"\b" : u"");
    });
  }

  void FollowSending() {
    // Taking the state reports an end once. With GetState the question would be asked anew at each
    // update.
    const Worker::State state = worker_.TakeState();
    if (state == Worker::THSTATE_SUCCESS) {
      Tell(u"送信完了のメールの\n送信をお願いします");
      Close();
    } else if (state == Worker::THSTATE_FAILURE) {
      const std::u16string text =
          Form().LT(u"送信に失敗しました\nリトライしますか").str() + u" E=0";
      // Yes starts a fresh job while step_ stays at kSending, so the polling goes on. Any other
      // answer closes the screen.
      Await(SubForm::MakeDialog(text, SubForm::BUTTONSTR_HAI_IIE), [this](int answer) {
        answer == SubForm::kYes ? worker_.Start(FailWithoutServer) : Close();
      });
    }
  }

  void Draw(Graphics& g) override {
    if (step_ == Step::kSending) {
      return DrawWaitingWindow(g, Form(), u"データを送信しています", loopCounter_);
    }
    DrawTitledWindow(g, u"お問合せ");
    DrawLine(g, u"お名前", sendName_, u"名前を入力してください");
    paint::Text(g, u"お問合せ内容", 9, 65, paint::kBlack);
    DrawText(g, sendAsk_);
    DrawCommand(g, u"送信", 111, 157, select_ == kCommand,
                Drug(MyFormBase::Tv(GameView::VALUE_1, kCommand)));
  }

  Step step_ = Step::kWriting;
  std::u16string sendName_, sendAsk_;
  Worker worker_;
};

class DecodingOffice final : public TwoBoxes {
 private:
  static constexpr int kLongestCode = 2048;

  void Update() override {
    if (UpDownStep() != 0) {
      // With two rows, up and down come to the same: 0 becomes 1 and 1 becomes 0.
      select_ = 1 - select_;
    } else if (Selected()) {
      Choose();
    } else if (Back()) {
      Close();
    }
  }

  void Choose() {
    // The result opens only so that it can be copied.
    if (select_ == kText) return EnterText(u"解析結果", passDecode_, kLongestCode, [](auto&) {});
    EnterText(
        u"暗号入力", passWord_, kLongestCode, [this](const auto& typed) { Decode(typed); },
        TextKind::kCode);
  }

  // The code is kept as typed, so the entry offers it again unchanged; only the trimmed copy is
  // decoded. A failure puts its message where the result would stand, and the screen stays open
  // for another try.
  void Decode(const std::u16string& typed) {
    passWord_ = typed;
    try {
      passDecode_ = JString::New(CarryOver::PassworDecode(TrimBlanks(typed)));
    } catch (const Exception&) {
      passDecode_ = MyFormBase::LT(u"解析に失敗しました").str();
    }
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"解析所");
    DrawLine(g, u"暗号", passWord_, u"暗号の入力");
    DrawText(g, passDecode_);
  }

  std::u16string passWord_, passDecode_;
};

class Recovery final : public SubScreen {
 private:
  void Update() override {
    // The exchange gives the old value, so the first update asks and the later ones poll the
    // worker.
    if (!std::exchange(asked_, true)) return AskToFetch(u"復旧データがあるか\n問合せます");
    // Taken once into a local, because a second call would no longer tell of the end.
    const Worker::State state = worker_.TakeState();
    if (state == Worker::THSTATE_FAILURE) AskToFetch(u"通信に失敗しました\nリトライしますか");
    if (state == Worker::THSTATE_SUCCESS) OfferToOverwrite();
  }

  // Shared by the questions before fetching, after a failure and before overwriting. Anything but
  // yes closes the screen.
  void AskOrClose(std::u16string_view question, std::function<void()> onYes) {
    Await(SubForm::MakeDialog(question, SubForm::BUTTONSTR_HAI_IIE),
          [this, onYes](int answer) { answer == SubForm::kYes ? onYes() : Close(); });
  }

  void AskToFetch(std::u16string_view question) {
    AskOrClose(question, [this] { worker_.Start(FailWithoutServer); });
  }

  void OfferToOverwrite() {
    // The data must fill scratch pad 0 exactly, as it is written over it from the start. The test
    // for emptiness stands apart, so a pad of size 0 would not let an empty block through.
    if (receiveData_.empty() || std::ssize(receiveData_) != ScratchPad::GetSPSize(0)) {
      return CloseWith(u"復旧データはありません");
    }
    AskOrClose(u"復旧データを現在の\nデータに上書きします", [this] {
      CloseWith(SupportData::ApplyToScratchPad(receiveData_)
                    ? u"復旧データの上書きが\n完了しました"
                    : u"復旧データの上書きに\n失敗しました");
    });
  }

  void CloseWith(std::u16string_view message) {
    Tell(message);
    Close();
  }

  void Draw(Graphics& g) override {
    // There is no job before the first yes, nor once an end has been taken, so the waiting window
    // does not show behind the questions.
    if (worker_.GetState() == Worker::THSTATE_NONE) return;
    DrawWaitingWindow(g, Form(), u"サーバーに問合せています", loopCounter_);
  }

  bool asked_ = false;
  Worker worker_;
  Bytes receiveData_;
};

}  // namespace

// The classes above are local to this file; these openers are the way in, and each ties one class
// to its type.
SubFormPtr CreateUserSend() {
  return SubForm::Make<Inquiry>(SubForm::TYPE_USER_SEND);
}

SubFormPtr CreatePassDecode() {
  return SubForm::Make<DecodingOffice>(SubForm::TYPE_PASS_DECODE);
}

SubFormPtr CreateRecoveryReceive() {
  return SubForm::Make<Recovery>(SubForm::TYPE_RECOVERY_RECEIVE);
}

}  // namespace game
