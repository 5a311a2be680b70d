#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "framework/input/keys.h"
#include "game/online/screens/worker.h"
#include "game/screens/base/my_form_base.h"

namespace game {

/// The base of the screens that talk to a server. Such a screen says what it waits for, a request
/// or a screen above it, and what to do then; meanwhile it takes no keys. All that follows a
/// request happens on the UI thread.
class RequestForm : public MyFormBase {
 public:
  bool Init() final;
  bool Update() final;
  void Draw(Graphics& g) final;
  bool CheckMainWindow() override { return false; }
  int GetTouchValue(int type, int index) override;
  void SetTouchValue(int type, int value) override;

  bool IsBusy() const { return worker_.GetState() != Worker::THSTATE_NONE; }

 protected:
  /// What the server or the transport said; 0 and nothing when the fault lay elsewhere.
  struct Failure {
    int code = 0;
    std::u16string text;
  };
  using OnFailure = std::function<void(const Failure&)>;

  using MyFormBase::MyFormBase;

  /// Each time the screen is pushed.
  virtual void Open() {}
  /// An update in which it waits for nothing.
  virtual void Step() {}
  /// From the corner of the view. The origin is put back afterwards.
  virtual void Paint(Graphics& /*g*/) {}
  /// The field that touch values of this type read and set.
  virtual int* FindField(int valueType);

  /// Runs `job` on a worker, and hands `done` its result, if it has one. The job may outlive the
  /// screen, so it must not use it.
  template <typename Job, typename Done>
  void Request(Job job, Done done, OnFailure failed) {
    using Result = std::invoke_result_t<Job&>;
    if constexpr (std::is_void_v<Result>) {
      Start(std::move(job), std::move(done), std::move(failed));
    } else {
      const auto result = std::make_shared<Result>();
      Start([result, job] { *result = job(); }, [result, done] { done(*result); },
            std::move(failed));
    }
  }
  /// `then` follows once that screen has closed.
  void Await(std::shared_ptr<FormBase> form, std::function<void()> then);
  /// A question for yes or no.
  void Ask(std::u16string_view text, std::function<void(bool yes)> then);

  struct TextEntry {
    std::u16string label, text;
    int maxLength, inputMode;
    std::u16string itemName;
  };
  /// `then` is not called when the player backs out.
  void EnterText(const TextEntry& entry, std::function<void(const std::u16string&)> then);

  bool Pressed(Keys key) const { return canvas_->CheckKeyPulse(key); }
  bool Repeats(Keys key) const { return canvas_->CheckKeyRepeat(key); }
  bool Selected() const { return Pressed(Keys::Select); }
  static bool Back();
  /// -1 while up repeats, 1 while down does, else 0.
  int UpDownStep() const { return Repeats(Keys::Down) - Repeats(Keys::Up); }

  int leftLabel_ = 0, rightLabel_ = 0;  // blank while a request runs
  int select_ = 0;

 private:
  void Start(std::function<void()> job, std::function<void()> done, OnFailure failed);
  void FollowRequest();
  void ShowSoftLabels();

  Worker worker_;
  std::function<void()> done_, failed_, then_;
};

}  // namespace game
