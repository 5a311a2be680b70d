/*
 * Runs a request on a worker while a waiting sign is drawn over the other screens. Init starts the
 * worker, Update polls it once per tick, and HandOver closes the screen and passes the outcome on.
 * Request and result step share one ResultData, which the worker writes first and the UI thread
 * reads after it has ended.
 */
#include "game/online/screens/http_form.h"

#include "framework/app/application.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "game/online/screens/strokes.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/soft_labels.h"

namespace game {

HttpForm::HttpForm(HttpMethod connectMethod, HttpMethod resultMethod)
    : MyFormBase(FORMID_HTTP),
      connectMethod_(std::move(connectMethod)),
      resultMethod_(std::move(resultMethod)) {}

bool HttpForm::Init() {
  MyFormBase::Init();
  // Captures copies of the function and of the shared pointer, not the screen, so the request can
  // finish after the screen is gone. A connect method set later has no effect on it.
  worker_.Start([connect = connectMethod_, result = resultData_] {
    if (connect) connect(*result);
  });
  SetSoftLabel(SoftLabels::SOFT_NONE, SoftLabels::SOFT_NONE);
  return true;
}

bool HttpForm::Update() {
  MyFormBase::Update();
  formMan_->DrawAllForms();
  const Worker::State state = worker_.TakeState();
  if (state == Worker::THSTATE_SUCCESS || state == Worker::THSTATE_FAILURE) {
    HandOver(state == Worker::THSTATE_SUCCESS);
  }
  return true;
}

void HttpForm::HandOver(bool succeeded) {
  resultData_->Succeed = succeeded;
  resultData_->Error = worker_.GetError();
  resultData_->Exception = worker_.GetException();
  // Closes first, so that an error message or a screen from the result step is not pushed beneath
  // the wheel.
  Pop();
  // With ProcessError off, the result step runs after failures too and has to check Succeed
  // itself.
  if (!succeeded && ProcessError) {
    Push(resultData_->Error);
  } else if (resultMethod_) {
    resultMethod_(*resultData_);
  }
}

void HttpForm::Draw(Graphics& g) {
  MyFormBase::Draw(g);
  if (worker_.GetState() != Worker::THSTATE_NONE) DrawConnect(g);
}

void HttpForm::DrawConnect(Graphics& g) {
  constexpr std::u16string_view kCaption = u"Transmission...";
  constexpr size_t kWord = kCaption.find(u'.');
  const paint::Origin origin(g, 0, 0);
  const int x = ViewWidth() / 2, y = ViewHeight() / 2, frame = IApplication::TotalFrames();
  {
    const paint::Transform half(g, Matrix::Scale(0.5f, 0.5f));
    Zuvareza::ConnectingBg()->Draw(g, x, y);
    // A step of 30 degrees every two frames, a full turn in 24: frame 50 gives 25 % 12 = 1, so 30
    // degrees.
    const paint::Transform turned(g, Matrix::Rotate(frame / 2 % 12 * 30));
    Zuvareza::ConnectingAnim()->Draw(g, x, y);
  }
  const paint::FontSize font(g, 10);
  // Shows none to three dots, one more every four frames. The left edge is measured from the word
  // without dots, so it stays still as they come and go.
  paint::BoldText(g, kCaption.substr(0, kWord + frame / 4 % 4),
                  x - g.StringWidth(kCaption.substr(0, kWord)) / 2 - 7, y - 42, paint::kWhite,
                  paint::kBlack);
}

}  // namespace game
