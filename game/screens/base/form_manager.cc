#include "game/screens/base/form_manager.h"

#include "game/screens/base/print_form.h"
#include "game/screens/sub/sub_form.h"
#include "game/state/app_data.h"
#include "javalib/jsystem.h"

namespace game {
namespace {

std::unique_ptr<FormManager> instance;

}  // namespace

FormManager& FormManager::GetInstance() {
  if (!instance) instance.reset(new FormManager);
  return *instance;
}

void FormManager::Destroy() {
  instance.reset();
}

FormManager::FormManager() {
  SetTargetFps(20);
}

void FormManager::PreUpdate() {
  FormManagerBase::PreUpdate();
  PauseBetweenSpeakers();
  beginUpdateTime_ = JSystem::CurrentTimeMillis();
}

// Without the blink the player would not notice that somebody else speaks.
void FormManager::PauseBetweenSpeakers() {
  constexpr int kPause = 5;
  SubForm* top = SubForm::From(GetTopForm());
  if (!top || top->type_ != SubForm::TYPE_TALK) return lastSpeaker_.reset();
  if (lastSpeaker_ && lastSpeaker_ != top->humanCharaIndex_) top->wait_ = kPause;
  lastSpeaker_ = top->humanCharaIndex_;
}

void FormManager::Updated() {
  PrintForm::updateMSec_ = JSystem::CurrentTimeMillis() - beginUpdateTime_;
  AppData::GetInstance().PlaySeFinal();
}

void FormManager::PreDraw() {
  beginDrawTime_ = JSystem::CurrentTimeMillis();
}

void FormManager::Drawn() {
  PrintForm::drawMSec_ = JSystem::CurrentTimeMillis() - beginDrawTime_;
}

}  // namespace game
