/*
 * Passes app events and the back key to the forms and leads the player through ending the game.
 * OfferFromTop asks the living forms from the top down until one accepts. A back key that no form
 * takes can raise a flag in ShowTerminationDialog; AskForTermination later clears it and puts the
 * question, and a yes leads to ConfirmTermination, which sends Exit and empties the stack.
 */
#include "framework/forms/manager/form_manager_base.h"
#include "framework/forms/overlays/web_box.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/settings/config.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kTitle = u"確認", kQuestion = u"ゲームを終了します";

WebBox* FullscreenPage() {
  WebBox* page = nullptr;
  for (const auto& [id, box] : WebBox::WebList()) {
    // The loop goes on after a match, so the last fitting page in the list wins.
    if (box && box->Fullscreen() && box->IsGree() && !box->IsDispose()) page = box;
  }
  return page;
}

}  // namespace

void FormManagerBase::ProcessEvent(AppEventType type, std::vector<std::u16string> args) {
  FormManagerBase* forms = GetInstance();
  if (forms) forms->ProcessEvent(AppEvent(type, std::move(args)));
}

void FormManagerBase::ProcessEvent(const AppEvent& evt) {
  // Exit gets through once. ConfirmTermination sends it too, so forms that were told earlier don't
  // hear it twice.
  if (evt.Type == AppEventType::Exit && std::exchange(notifiedExitEvent_, true)) return;
  OnProcessEvent(evt);
  OfferFromTop([&evt](FormBase& form) { return form.ProcessEvent(evt); });
}

void FormManagerBase::ProcessBackKey(bool terminate) {
  if (WebBox* page = FullscreenPage()) return page->Back();
  const bool taken = OfferFromTop([](FormBase& form) { return form.ProcessBackKey(); });
  if (!taken && terminate) ShowTerminationDialog();
}

/// Whether a living form took what was offered, which those below it then don't see.
template <typename Offer>
bool FormManagerBase::OfferFromTop(Offer offer) {
  for (int i = GetFormsNum() - 1; i >= 0; --i) {
    // If the offer to form 4 leaves only two forms, indexes 3 and 2 are skipped and the search
    // goes on at 1.
    if (i >= GetFormsNum()) continue;  // a form may have changed the stack
    const std::shared_ptr<FormBase> form = formStack_[static_cast<size_t>(i)];
    if (form->IsAlive() && offer(*form)) return true;
  }
  return false;
}

void FormManagerBase::ShowTerminationDialog() {
  Deactivate();
  showTerminationDialog_ = true;
}

/// True when the step ends with it.
bool FormManagerBase::AskForTermination() {
  if (!std::exchange(showTerminationDialog_, false)) return false;
  if (Config::GUI_DIALOG) {
    Dialog dialog(Dialog::DIALOG_YESNO, kTitle);
    dialog.SetText(kQuestion);
    terminationDialogOpen_ = true;
    // The answer goes to the callback, so the step ends whatever it is. Without GUI_DIALOG the
    // answer is known at once, and only a yes ends the step.
    dialog.Show([this](int result) {
      terminationDialogOpen_ = false;
      if (result == Dialog::BUTTON_YES) ConfirmTermination();
    });
    return true;
  }
  const bool confirmed = DoTerminationDialog();
  if (confirmed) ConfirmTermination();
  return confirmed;
}

bool FormManagerBase::DoTerminationDialog() {
  return AskInBox(kQuestion);
}

bool FormManagerBase::AskInBox(std::u16string_view question) {
  Dialog dialog(Dialog::DIALOG_YESNO, kTitle);
  dialog.SetText(question);
  dialog.StartOnNo();  // a key pressed once too often must not end the game
  return dialog.ShowSelection() == Dialog::BUTTON_YES;
}

void FormManagerBase::ConfirmTermination() {
  // Sent while the forms are still on the stack to receive it. Once termination_ is set,
  // ChangeCurrentForm puts no new form there.
  ProcessEvent(AppEventType::Exit);
  termination_ = true;
  RemoveAllForms();
}

void FormManagerBase::Resume() {
  resume_ = true;
  Canvas& canvas = Canvas::GetInstance();
  if (SurfaceManagerBase* surfaces = canvas.GetSurfaceManager()) surfaces->ClearTouchComponent();
  canvas.ClearKeyBuffer();
}

}  // namespace velmo::loom
