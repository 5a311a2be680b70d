/*
 * Ties the game to the life cycle of the host. Making the program registers the configuration
 * before it builds `Main`, which installs the screens for the code that reaches them through
 * `Screens`. On creation the viewport, the boot form and the translations are set up, and from
 * then on each update names the window and runs one frame of the form stack. What fails in an
 * update goes to the failure dialogs, while a failure in painting is only reported.
 */
#include "game/app/main.h"

#include "framework/graphics/graphics.h"
#include "framework/input/canvas/canvas.h"
#include "framework/lang/language.h"
#include "framework/platform/app_plugin.h"
#include "framework/util/exceptions.h"
#include "game/app/failure_dialogs.h"
#include "game/app/program.h"
#include "game/app/text_tables.h"
#include "game/online/online_services.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/game_screens.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "host/base/failures.h"
#include "host/program/program.h"
#include "host/window/window.h"

namespace game {
namespace {

constexpr int kFramesASecond = 20;
constexpr int kViewportWidth = 240, kViewportHeight = 280;  // the game and its soft keys

/// Developers hurry the game, or slow it down, while they hold a key.
int WantedFrameRate() {
  Canvas& canvas = Canvas::GetInstance();
  // Slow is tested first, so it wins while both keys are held.
  if (Config::DEBUG_SLOW && canvas.CheckKeyState(Canvas::KEY_ASTERISK)) return 2;
  if (Config::DEBUG_FAST && canvas.CheckKeyState(Canvas::KEY_4)) return 400;
  return Config::FPS_UNLIMITED ? 120 : kFramesASecond;
}

// The forms execute with a target of 20 even while a developer key changes the pace. The wanted
// rate is set only afterwards, for the host: at 400, the game gets 20 times its usual updates.
void RunFrame(FormManager& forms) {
  forms.SetTargetFps(kFramesASecond);
  forms.Execute();
  AppData::GetInstance().UpdateJingle();
  forms.SetTargetFps(WantedFrameRate());
  host::Program::SetFrameRate(forms.GetTargetFps());
}

}  // namespace

std::unique_ptr<host::Component> MakeProgram() {
  MyConfig::Register();
  return std::make_unique<Main>();
}

Main::Main()
    : screens_(std::make_unique<GameScreens>()), services_(std::make_unique<OnlineServices>()) {
  Screens::Install(screens_.get());
}

// The body runs before the members are destroyed, so the forms and the game data go while the
// screens still exist, and the installed pointer is cleared before they are freed.
Main::~Main() {
  FormManager::Destroy();
  AppData::Destroy();
  Screens::Install(nullptr);
}

Main* Main::GetInstance() {
  IApplication* application = GetCurrentApp();
  Main* main = dynamic_cast<Main*>(application);
  // The cast of a null application gives null as well, so only a real one of another type raises.
  if (application && !main) throw InvalidCastException(u"Another application is running.");
  return main;
}

FormManagerBase* Main::GetFormManager() {
  return &FormManager::GetInstance();
}

void Main::OnAwake() {
  AppData::SetUpKeys();
}

void Main::OnCreate() {
  AppPlugin::Init(Language::Get(), Config::PRINT);
  SetViewport(kViewportWidth, kViewportHeight);
  const AppData& app = AppData::GetInstance();
  Canvas::GetInstance().SetBackground(Graphics::BLACK);
  FormManager::GetInstance().ChangeCurrentForm(app.frmBoot_, false);
  LoadTextTables();
}

void Main::NameWindow() {
  const int language = Language::Get();
  // Stores the current language and compares it with the one before, so the title is set after a
  // change and not at every update.
  if (std::exchange(titleLanguage_, language) == language) return;
  host::Window::SetTitle(Language::LT(u"ミルテ物語").str());
}

void Main::OnUpdate() {
  NameWindow();
  FormManager& forms = FormManager::GetInstance();
  try {
    return RunFrame(forms);
  } catch (const NotPermitException& refusal) {
    EndAfterRefusal(forms, refusal);
  } catch (const std::exception&) {
    EndAfterCrash(forms, std::current_exception());
  }
  // Otherwise the run ends when the last screen has finished.
  if (forms.GetFormsNum() == 0) Terminate();
}

void Main::OnDraw() {
  try {
    FormManager::GetInstance().OnDraw();
  } catch (const std::exception& failure) {
    host::Failures::Report("painting the screens", failure);
  }
}

void Main::OnDestroy() {
  AppPlugin::Finish();
}

}  // namespace game
