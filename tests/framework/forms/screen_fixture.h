#pragma once

#include <gmock/gmock.h>

#include <filesystem>
#include <memory>
#include <string>

#include "framework/app/application.h"
#include "framework/forms/library/library_form_base.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/graphics/graphics.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/lang/language.h"
#include "host/base/text.h"
#include "host/files/packaged.h"
#include "host/files/picture.h"
#include "host/gpu/context.h"
#include "host/gpu/renderer.h"
#include "host/gui/gui.h"
#include "host/input/input.h"
#include "host/system/system.h"
#include "host/window/screen.h"
#include "javalib/jthread.h"
#include "javalib/thread_abort.h"
#include "tests/framework/app/finished_game_config.h"
#include "tests/framework/app/settings_guard.h"
#include "tests/framework/package_key.h"

namespace velmo::loom {

/// The surface that the screens draw into: all of the window, two pixels to a unit.
class GameSurface : public SurfaceBase {
 public:
  void Draw(Graphics& g) override {
    g.SetRenderRect(GetX(), GetY(), GetWidth(), GetHeight());
    g.Scale(GetScaleRatio());
    FormManagerBase::GetInstance()->Draw(g);
    g.Scale(100);
    g.ClearRenderRect();
  }
  void OnTouchEvent(TouchEvent&) override {}
  bool IsGameSurface() const override { return true; }
  void RotateClear() override {}
};

class GameSurfaces : public SurfaceManagerBase {
 public:
  GameSurfaces() { surfaceList_ = {surface_}; }
  void AdjustSurfaceLayout() override {
    const Canvas& canvas = Canvas::GetInstance();
    surface_->SetScaleRatio(IApplication::GetCurrentApp()->GetScaleRatio(false));
    surface_->SetSize(canvas.GetWidth(), canvas.GetHeight());
  }
  void DrawComponents(Graphics& /*g*/) override {}

 private:
  const std::shared_ptr<GameSurface> surface_ = std::make_shared<GameSurface>();
};

/// What lies below the screens under test.
class GroundForm : public FormBase {
 public:
  GroundForm() : FormBase(1) {}
  void Draw(Graphics& g) override {
    g.FillRect(0, 0, 1000, 1000, Graphics::GetColorOfRGB(130, 204, 90));
  }
};

class GameApplication : public IApplication {
 public:
  ~GameApplication() override { Canvas::GetInstance().SetSurfaceManager(nullptr); }
  FormManagerBase* GetFormManager() override { return &forms_; }

 protected:
  void OnUpdate() override { forms_.Execute(); }

 private:
  class FormManager : public FormManagerBase {};

  void OnCreate() override {
    SetViewport(240, 280);
    Canvas::GetInstance().SetSurfaceManager(&surfaces_);
    forms_.ChangeCurrentForm(std::make_shared<GroundForm>(), false);
  }
  void OnDraw() override { forms_.OnDraw(); }

  FormManager forms_;
  GameSurfaces surfaces_;
};

/// Runs a game whose frames the test steps through, and plays it as a player does: with keys and
/// touches that are reported to the host. With a folder in SCREEN_PICTURES, `Look` leaves pictures
/// there, to be looked at.
class ScreenTest : public testing::Test {
 protected:
  ScreenTest() {
    host::HeadlessContext::Ensure();
    host::System::SetDataFolder(folder_);
    UnlockPackage();
    SetScreen(480, 800);
    FinishedGameConfig::Register();
    Config::LOWDEPTH_TEST = true;  // the canvas need not try the depth buffer
    app_ = std::make_unique<GameApplication>();
    Component().CreationStep();
    Component().StartStep();
    Speak(Language::VELMO_JAPANESE);
    Canvas::GetInstance().SetInputGuard(0);  // an earlier test may have left one
    Frame(12);                               // before, touches don't count
  }
  ~ScreenTest() override {
    EndGame();
    host::Input::ReleaseAll();
    std::filesystem::remove_all(folder_);
  }

  void EndGame() {
    AbortSwitch::Set();
    JThread::WaitForAll(5000);
    app_ = nullptr;
    UiThread::SetShell(nullptr);
    AbortSwitch::Reset();
  }

  /// Presses what the right label says, which is "back" on most screens.
  static constexpr host::Key kBackKey = host::Key::kRightShift;

  host::Component& Component() { return *app_; }
  FormManagerBase& Forms() { return *app_->GetFormManager(); }

  void Frame(int count = 1) {
    for (int i = 0; i < count; ++i) {
      host::Input::BeginFrame(0.05f);
      Component().UpdateStep();
      Component().LateUpdateStep();
      DrawFrame();
    }
  }

  static void Speak(std::u16string_view language) {
    Language::SetLanguagePack(std::u16string(language), std::nullopt, false);
  }

  void Resize(int width, int height) {
    SetScreen(width, height);
    Component().ScreenResized();
    Frame();
  }
  /// Lets frames go by until a worker has done its part.
  template <typename Condition>
  bool FrameUntil(Condition condition) {
    for (int tries = 0; !condition() && tries < 500; ++tries) {
      JThread::Sleep(5);
      Component().ServeTasks();
      Frame();
    }
    return condition();
  }

  /// Opens the screen and lets it settle.
  template <typename Form>
  std::shared_ptr<Form> Open(std::shared_ptr<Form> form) {
    Forms().Push(form);
    Frame(2);
    return form;
  }
  /// Whether the screen is still on the stack.
  bool IsOpen(const FormBase& form) { return Forms().GetFormIndex(form) != -1; }

  void Press(host::Key key) {
    host::Input::ReportKey(key, true);
    Frame();
    host::Input::ReportKey(key, false);
    Frame(2);
  }

  /// A tap of a finger; in units of the screen from its top left.
  void Tap(float x, float y) {
    const host::Vector2 at{x * 2, static_cast<float>(host::Screen::Height()) - y * 2};
    host::Input::ReportTouch(0, host::Input::Finger::kDown, at);
    Frame(2);
    host::Input::ReportTouch(0, host::Input::Finger::kUp, at);
    Frame(3);
  }
  /// In the middle of an area.
  void TapArea(int id, int value) {
    const auto area = Surface().GetComponent(id, value);
    ASSERT_TRUE(area) << "there is no area " << id << " with the value " << value;
    Tap(static_cast<float>(area->x) + static_cast<float>(area->width) / 2,
        static_cast<float>(area->y) + static_cast<float>(area->height) / 2);
  }
  static SurfaceBase& Surface() {
    return *Canvas::GetInstance().GetSurfaceManager()->GetSurfaceList().front();
  }

  static void Look(const std::string& name) {
    Keep(name, host::EncodePng(host::Screen::Width(), host::Screen::Height(),
                               host::Screen::ReadPixels()));
  }
  static void Keep(const std::string& name, std::span<const uint8_t> png) {
    const auto folder = host::System::Environment("SCREEN_PICTURES");
    if (folder) host::WriteFile(*folder + "/" + name + ".png", png);
  }

 private:
  static void SetScreen(int width, int height) {
    host::Screen::SetFullSize(width, height);
    host::Screen::SetResolution(width, height);
  }

  void DrawFrame() {
    host::Renderer& renderer = host::Renderer::Get();
    renderer.SetTarget(host::Screen::Target());
    renderer.LoadPixelView();
    renderer.Clear({.color = true, .depth = true, .stencil = true}, host::kBlack);
    Component().PreRenderStep();
    for (const auto kind : {host::GuiEvent::Kind::kLayout, host::GuiEvent::Kind::kRepaint}) {
      const host::GuiStep step({.kind = kind});
      Component().GuiPass();
    }
    renderer.EndFrame();
  }

  const SettingsGuard settings_;
  const std::string folder_ = testing::TempDir() + "screen_test";
  std::unique_ptr<GameApplication> app_;
};

}  // namespace velmo::loom
