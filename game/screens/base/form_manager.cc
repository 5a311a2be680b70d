/*
 * Times the updates and the paints for `PrintForm`, delays a talk whose speaker differs from the
 * one before, and words the question on quitting. The timing hangs on two pairs of hooks,
 * `PreUpdate` with `Updated` and `PreDraw` with `Drawn`: the first notes the time that the second
 * subtracts. The quit question adds a line on the last save when the bottom screen means that
 * something would be lost.
 */
#include "game/screens/base/form_manager.h"

#include "game/screens/base/number_texts.h"
#include "game/screens/base/print_form.h"
#include "game/screens/sub/sub_form.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "javalib/jsystem.h"

namespace game {
namespace {

std::unique_ptr<FormManager> instance;

std::u16string DescribeLastSave() {
  const auto& save = AppData::GetInstance().GetLastSave();
  if (!save) return Phrase(u"まだセーブしていません");
  const auto [year, month, clock] = AppData::SplitSaveTime(save->time);
  // The clock is hours times 100 plus minutes: 905 gives "09:05".
  return Phrase(u"前回のセーブ <0>年<1>月 <2>:<3>", year, month, Format(clock / 100, 2, u'0'),
                Format(clock % 100, 2, u'0'));
}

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
  // Any other screen on top clears the memory, so the next talk begins without a pause.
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

bool FormManager::DoTerminationDialog() {
  return AskInBox(MakeQuitQuestion());
}

std::u16string FormManager::MakeQuitQuestion() const {
  const std::u16string question = Phrase(u"ゲームを終了します");
  return IsGameUnsaved() ? question + u"\n" + DescribeLastSave() : question;
}

bool FormManager::IsGameUnsaved() const {
  AppData& app = AppData::GetInstance();
  // The screen at the bottom decides, so a dialog on top of the game changes nothing.
  const FormBase* screen = GetDownForm();
  if (screen == app.frmBattle_.get()) return true;  // no save holds a fight on the screen
  return screen == app.frmGame_.get() && app.HasUnsavedChanges();
}

}  // namespace game
