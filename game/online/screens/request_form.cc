/*
 * Drives a screen that either waits or acts. Each update looks first for a request under way, then
 * for a stored follow-up, and calls the subclass's Step only when there is neither. Start gives
 * the job to the worker and keeps both outcomes here, and FollowRequest runs the fitting one in a
 * later update. Await and Ask store a follow-up and push another form, while EnterText gets its
 * answer by callback from an input panel.
 */
#include "game/online/screens/request_form.h"

#include "framework/online/http.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/online/screens/input_panel.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_form.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

/// After an early failure there are no pictures.
void AnimateHands(const AppData& app) {
  if (!app.resCom_) return;
  for (const size_t hand : {anim::com::HAND_LEFT, anim::com::HAND_RIGHT}) {
    GetSeb(*app.resCom_, hand).Frame();
  }
}

}  // namespace

bool RequestForm::Init() {
  MyFormBase::Init();
  Open();
  ShowSoftLabels();
  return true;
}

bool RequestForm::Update() {
  MyFormBase::Update();
  formMan_->DrawAllForms();
  AnimateHands(*apdat_);
  // A job that has ended still counts as busy until FollowRequest takes its state, so Step can't
  // slip in before the outcome.
  if (IsBusy()) {
    FollowRequest();
  } else if (then_) {
    // Moved out before the call, because the follow-up may itself call Await and store the next
    // one, which must not be cleared afterwards.
    std::exchange(then_, nullptr)();
  } else {
    Step();
  }
  // Set again at the end, as the work above may have started a request or changed the labels.
  ShowSoftLabels();
  return true;
}

void RequestForm::ShowSoftLabels() {
  if (IsBusy()) return SetSoftLabel(AppData::SOFT_NONE, AppData::SOFT_NONE);
  SetSoftLabel(leftLabel_, rightLabel_);
}

void RequestForm::Draw(Graphics& g) {
  MyFormBase::Draw(g);
  const paint::Origin corner(g, 0, 0);
  Paint(g);
}

int* RequestForm::FindField(int valueType) {
  return valueType == GameView::VALUE_SELECT ? &select_ : nullptr;
}

int RequestForm::GetTouchValue(int type, int index) {
  const int* field = FindField(TouchValueType(type));
  return field ? *field : MyFormBase::GetTouchValue(type, index);
}

void RequestForm::SetTouchValue(int type, int value) {
  if (int* field = FindField(TouchValueType(type))) {
    *field = value;
  } else {
    MyFormBase::SetTouchValue(type, value);
  }
}

void RequestForm::Start(std::function<void()> job, std::function<void()> done, OnFailure failed) {
  // Written on the worker's thread and read by failed_ in a later update. Both sides share
  // ownership, so a job that outlives the screen still has somewhere to write.
  const auto failure = std::make_shared<Failure>();
  done_ = std::move(done);
  failed_ = [failure, failed = std::move(failed)] { failed(*failure); };
  worker_.Start([failure, job = std::move(job)] {
    try {
      job();
    } catch (const std::exception&) {
      // The transport tells only the thread that asked.
      *failure = {Http::GetErrorCode(), Http::GetErrorText()};
      // Thrown on because this lambda has no other way to tell the worker that the job failed.
      throw;
    }
  });
}

void RequestForm::FollowRequest() {
  const Worker::State state = worker_.TakeState();
  if (state == Worker::THSTATE_RUN) return;
  // The outcome is moved out first, since it may start the next request, which fills both members
  // again.
  std::exchange(state == Worker::THSTATE_SUCCESS ? done_ : failed_, nullptr)();
}

void RequestForm::Await(std::shared_ptr<FormBase> form, std::function<void()> then) {
  then_ = std::move(then);
  Push(std::move(form));
}

void RequestForm::Ask(std::u16string_view text, std::function<void(bool)> then) {
  const SubFormPtr question = SubForm::MakeDialog(text, SubForm::BUTTONSTR_HAI_IIE);
  // The follow-up holds the dialog too, so its result can still be read after it has closed. An
  // answer other than yes counts as no.
  Await(question, [question, then = std::move(then)] { then(question->result_ == SubForm::kYes); });
}

void RequestForm::EnterText(const TextEntry& entry,
                            std::function<void(const std::u16string&)> then) {
  // Holds the screen only weakly: if it has gone by the time the panel answers, the text is
  // dropped and `then`, which may use the screen, is not called.
  const auto finish = [form = weak_from_this(), then = std::move(then)](const auto& typed) {
    if (typed && !form.expired()) then(*typed);
  };
  std::make_shared<InputPanel>(entry.label, entry.text, entry.maxLength, entry.inputMode,
                               entry.itemName)
      ->Show(canvas_, finish);
}

bool RequestForm::Back() {
  return AppData::IsPushSoftLabel(AppData::SOFT_MODORU);
}

}  // namespace game
