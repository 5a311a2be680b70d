/*
 * Ties the life of the one application to the static pointer through which the rest of the program
 * finds it, and gives access to its shared helpers.
 */
#include "framework/app/application.h"

#include "framework/app/common_control.h"
#include "framework/app/handler.h"
#include "framework/app/splash_screen.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/platform/browser.h"
#include "javalib/jrandom.h"

namespace velmo::loom {

IApplication::IApplication()
    : handler_(std::make_shared<Handler>()), commonControl_(std::make_shared<CommonControl>()) {
  instance_ = this;
  Browser::ForgetLastOpenFrame();
}

IApplication::~IApplication() {
  instance_ = nullptr;
  // The seed's state is static and would outlast this application.
  JRandom::FixSeed(false);
}

FormManagerBase* IApplication::GetFormManager() {
  return FormManagerBase::GetInstance();
}

void IApplication::Deactivate() {
  // There may be no form manager yet.
  if (FormManagerBase* forms = GetFormManager()) forms->Deactivate();
}

void IApplication::SetCommonControl(std::shared_ptr<CommonControl> control) {
  // Must not be null, since GetCommonControl dereferences it.
  commonControl_ = std::move(control);
}

}  // namespace velmo::loom
