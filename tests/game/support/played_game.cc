/*
 * Runs the whole program without a window and feeds it input as a player would. Input is only
 * reported here; the program acts on it when Step runs a frame, so each gesture reports a change
 * and then steps. Places are given in the units of the game surface and turned into window
 * positions by MoveMouse. Program, input and locale are global to the process, which is why the
 * destructor clears what a run leaves behind.
 */
#include "tests/game/support/played_game.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>

#include "framework/forms/manager/form_manager_base.h"
#include "framework/input/surface/surface_manager_base.h"
#include "game/app/program.h"
#include "game/ui/surface/game_pad.h"
#include "host/input/input.h"
#include "host/program/program.h"
#include "host/system/system.h"
#include "host/window/screen.h"
#include "host/window/window.h"
#include "javalib/default_locale.h"
#include "javalib/thread_abort.h"
#include "javalib/ui_thread.h"
#include "tests/support/new_folder.h"

namespace game {
namespace {

using host::Input;

constexpr int kLeftButton = 0;

// The surface must exist, since the result of the search is used unchecked; call it only while a
// game is running.
const SurfaceBase& GameSurface() {
  const auto& surfaces = Canvas::GetInstance().GetSurfaceManager()->GetSurfaceList();
  return **std::ranges::find_if(surfaces, &SurfaceBase::IsGameSurface);
}

PlayedGame::Place MiddleOf(const TouchComponent& area) {
  return {static_cast<float>(area.x) + static_cast<float>(area.width) / 2,
          static_cast<float>(area.y) + static_cast<float>(area.height) / 2};
}

}  // namespace

PlayedGame::PlayedGame(Setup setup)
    : dataFolder_(setup.dataFolder.empty() ? MakeNewFolder("game") : setup.dataFolder) {
  // The locale has to be in place before the program starts, and the remembered one dropped, or a
  // second game would keep the language of the first.
  setenv("LC_ALL", (setup.locale + ".UTF-8").c_str(), true);
  ForgetDefaultLocale();
  host::Program::Start({.headless = true,
                        .stepped = setup.stepped,
                        .seed = setup.seed,
                        .width = setup.size.width,
                        .height = setup.size.height,
                        .data_folder = dataFolder_,
                        .answers = std::move(setup.answers)},
                       MakeProgram);
  // Runs the first frame, so that callers find a program already under way.
  Step();
}

PlayedGame::~PlayedGame() {
  host::Program::Finish();
  UiThread::SetShell(nullptr);
  AbortSwitch::Reset();
  Input::ReleaseAll();
  Input::BeginFrame(0);
}

// None also when there is no form manager.
FormBase* PlayedGame::Top() {
  const FormManagerBase* forms = FormManagerBase::GetInstance();
  return forms ? forms->GetTopForm() : nullptr;
}

void PlayedGame::Step(int frames) {
  for (int i = 0; i < frames; ++i) quit_ = !host::Program::Step();
}

// The condition is asked before each frame and once more at the end, so it must bear being asked
// repeatedly. With mostFrames 0 it is asked without a step.
bool PlayedGame::StepUntil(const std::function<bool()>& condition, int mostFrames) {
  for (int i = 0; i < mostFrames && !quit_ && !condition(); ++i) Step();
  return condition();
}

bool PlayedGame::StepUntil(const std::function<bool()>& condition) {
  constexpr int kFewestFrames = 2000;  // where each of them takes long
  using Clock = std::chrono::steady_clock;
  const Clock::time_point giveUp = Clock::now() + std::chrono::minutes(1);
  // The clock is read only between batches, so a slow machine still gets its 2000 frames, even
  // when they take more than a minute.
  while (!StepUntil(condition, kFewestFrames)) {
    if (quit_ || Clock::now() > giveUp) return false;
  }
  return true;
}

void PlayedGame::Press(host::Key key) {
  Input::ReportKey(key, true);
  Step();
  Input::ReportKey(key, false);
  Step(2);
}

void PlayedGame::MoveMouse(Place to) {
  const SurfaceBase& view = GameSurface();
  // The ratio is in percent, and the mouse's y counts from the bottom. With a height of 720, a
  // view at y 20 and a ratio of 200, place y 100 becomes 720 - 20 - 200 = 500.
  const float scale = view.GetScaleRatio() / 100;
  Input::ReportMouseMove({static_cast<float>(view.GetX()) + to.x * scale,
                          static_cast<float>(host::Screen::Height() - view.GetY()) - to.y * scale});
}

void PlayedGame::Click(Place at) {
  // A drag that goes nowhere: five frames in all, two of them with the button down.
  Drag(at, at, 1);
}

void PlayedGame::Drag(Place from, Place to, int frames, int rest) {
  MoveMouse(from);
  Input::ReportMouseButton(kLeftButton, true);
  Step();
  for (int frame = 1; frame <= frames; ++frame) {
    // The last share is exactly 1, so the drag ends on its target. With 0 frames the mouse would
    // never leave the start.
    const float share = static_cast<float>(frame) / static_cast<float>(frames);
    MoveMouse({std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share)});
    Step();
  }
  Step(rest);
  Input::ReportMouseButton(kLeftButton, false);
  Step(3);
}

void PlayedGame::TurnWheel(float notches) {
  Input::ReportWheel(notches);
  Step(2);
}

bool PlayedGame::ClickArea(int id, int value) {
  const auto area = GameSurface().GetComponent(id, value);
  if (!area) return false;
  Click(MiddleOf(*area));
  return true;
}

bool PlayedGame::ClickPadKey(int id) {
  const SurfaceBase &pad = GamePad::GetInstance(), &view = GameSurface();
  const auto key = pad.GetComponentId(id);
  if (!key) return false;
  const auto toView = [&](float units, int shift) {
    // Goes from pad units to window pixels and on to view units, as Click expects. For 30 units, a
    // pad ratio of 200, a shift of -50 and a view ratio of 200: (6000 - 5000) / 200 = 5. Keys left
    // of or above the view come out negative.
    return (units * pad.GetScaleRatio() + 100 * static_cast<float>(shift)) / view.GetScaleRatio();
  };
  const Place middle = MiddleOf(*key);
  Click({toView(middle.x, pad.GetX() - view.GetX()), toView(middle.y, pad.GetY() - view.GetY())});
  return true;
}

void PlayedGame::Resize(Size size) {
  host::Program::Resize(size.width, size.height);
  Step();
}

void PlayedGame::SetFocus(bool focused) {
  host::Window::Gathered().focused = focused;
  // Without focus no release would be reported, so keys still held are let go here.
  if (!focused) Input::ReleaseAll();
  Step();
}

void PlayedGame::SavePicture(const std::string& file) {
  // Asked for before the step, whose frame is the one written.
  host::Program::CaptureScreenshot(file);
  Step();
}

void PlayedGame::Look(const std::string& name) {
  const auto folder = host::System::Environment("SCREEN_PICTURES");
  // Both branches step exactly once, so a run takes the same course with or without pictures.
  folder ? SavePicture(*folder + "/" + name + ".png") : Step();
}

}  // namespace game
