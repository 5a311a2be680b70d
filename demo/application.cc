/*
 * Connects the demo to the framework's callbacks: it sets the key for the package, gives the
 * canvas its viewport and surfaces, opens the first form and then runs the forms at each update.
 * The texts are loaded before that form is made.
 */
#include "demo/application.h"

#include "demo/island_form.h"
#include "demo/texts.h"
#include "framework/graphics/graphics.h"
#include "framework/input/canvas.h"
#include "framework/io/asset_reader.h"
#include "framework/io/encrypter.h"
#include "framework/io/scramble_keys.h"
#include "host/program/program.h"

namespace demo {

using velmo::loom::AssetReader;
using velmo::loom::Canvas;
using velmo::loom::Encrypter;
using velmo::loom::Graphics;
using velmo::loom::ScrambleKeys;

void Application::OnAwake() {
  // The package is scrambled.
  Encrypter::SetEncryptionKey(ScrambleKeys::Bytes(ScrambleKeys::PACKAGE));
  AssetReader::SetSecurity({}, true);
}

void Application::OnCreate() {
  SetViewport(GameView::WIDTH, GameView::HEIGHT);
  Canvas& canvas = Canvas::GetInstance();
  canvas.SetBackground(Graphics::BLACK);
  // The canvas gets a pointer to a member of this object, which OnDestroy has to take back.
  canvas.SetSurfaceManager(&surfaces_);
}

void Application::OnStart() {
  LoadTexts();
  forms_.ChangeCurrentForm(std::make_shared<IslandForm>(), false);
}

void Application::OnUpdate() {
  constexpr int kFrames = 20;  // a second, for screens that ask for no others
  // Set anew before each Execute, so a form that wants another rate has to ask for it at every
  // step. Otherwise the program falls back to 20.
  forms_.SetTargetFps(kFrames);
  forms_.Execute();
  host::Program::SetFrameRate(forms_.GetTargetFps());
}

void Application::OnDestroy() {
  Canvas::GetInstance().SetSurfaceManager(nullptr);  // the canvas outlives it
}

}  // namespace demo
