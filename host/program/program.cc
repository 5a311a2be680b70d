#include "host/program/program.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

#include "host/base/exception.h"
#include "host/base/log.h"
#include "host/device/box_answers.h"
#include "host/files/files.h"
#include "host/files/picture.h"
#include "host/gpu/context.h"
#include "host/gpu/layer_camera.h"
#include "host/gpu/renderer.h"
#include "host/gui/gui.h"
#include "host/input/input.h"
#include "host/program/overlay.h"
#include "host/sound/sound.h"
#include "host/system/system.h"
#include "host/window/screen.h"
#include "host/window/window.h"

namespace host {
namespace {

using Clock = std::chrono::steady_clock;
using std::chrono::milliseconds;

constexpr Window::Size kDefaultSize{480, 800};
constexpr int kFramesBeforeResize = 20;
constexpr milliseconds kResizeSettles{200};
constexpr milliseconds kPollInterval{8};

struct Message {
  std::string name;
  std::u16string text;
};

/// What other threads hand over.
struct Mailbox {
  std::mutex lock;
  std::condition_variable arrived;
  std::vector<Message> messages;
  bool work_waits = false;
};

struct State {
  std::unique_ptr<Component> component;
  Program::Factory next;  // of the component that starts with the next frame
  Clock::duration frame_time = milliseconds(50);
  bool quit = false, failed = false;
  std::vector<std::function<bool()>> routines;
  std::map<std::string, std::function<void(const std::u16string&)>> listeners;
  std::function<bool()> box;  // open over the program's picture; none mostly
  std::string screenshot;
  Window::News news;
};

State state;
Mailbox& TheMailbox() {
  static auto* mailbox = new Mailbox;  // threads may outlive the program's statics
  return *mailbox;
}

/// Runs one step of the program; what it raises must not end the run.
template <typename Step>
void Guard(Step step) {
  try {
    step();
  } catch (const std::exception& failure) {
    state.failed = true;
    WriteLog(Describe(failure));
  }
}

/// Gives the screen the window's size once that has stopped changing.
class Resizer {
 public:
  void Update(int frame) {
    const Window::Size size = Window::PixelSize();
    if (size != latest_) {
      latest_ = size;
      changed_at_ = Clock::now();
    }
    if (latest_ == taken_ || frame < kFramesBeforeResize || size.width < 1 || size.height < 1 ||
        Clock::now() - changed_at_ < kResizeSettles) {
      return;
    }
    Screen::SetResolution(Scale(Screen::Width(), size.width, taken_.width),
                          Scale(Screen::Height(), size.height, taken_.height));
    Screen::SetFullSize(size.width, size.height);
    taken_ = latest_;
    state.component->ScreenResized();
  }
  void Start(Window::Size size) { taken_ = latest_ = size; }

 private:
  static int Scale(int pixels, int now, int before) { return std::max(1, pixels * now / before); }

  Window::Size taken_, latest_;
  Clock::time_point changed_at_;
};

/// Shows a box what the player did; true when it is done with them.
bool StepThrough(const std::function<bool()>& step) {
  std::vector<GuiEvent> events = std::exchange(Window::Gathered().events, {});
  events.insert(events.begin(), GuiEvent{.kind = GuiEvent::Kind::kLayout});
  return std::any_of(events.begin(), events.end(), [&](GuiEvent& event) {
    const GuiStep current(std::move(event));
    return step();
  });
}

/// While a box is open all input is for it, and the program sees none.
void StepBox() {
  if (!state.box) return;
  const bool done = StepThrough(std::function(state.box));
  Input::ReleaseAll();
  if (!done) return;
  state.box = nullptr;
  Window::StopTextInput();
}

void ShowPicture() {
  Overlay::Show(state.box);
}

void DeliverMessages() {
  std::vector<Message> messages;
  {
    const std::lock_guard guard(TheMailbox().lock);
    messages.swap(TheMailbox().messages);
  }
  for (const Message& message : messages) {
    const auto found = state.listeners.find(message.name);
    if (found == state.listeners.end()) continue;
    const auto listener = found->second;  // it may replace itself
    Guard([&] { listener(message.text); });
  }
}

void TakeNews() {
  state.news.Clear();
  std::swap(state.news, Window::Gathered());
  if (state.news.focused) Guard([] { state.component->FocusChanged(*state.news.focused); });
  if (state.news.hidden) Guard([] { state.component->PauseChanged(*state.news.hidden); });
  if (state.news.close_requested) Program::RequestQuit();
}

void RunRoutines() {
  for (size_t i = 0; i < state.routines.size();) {
    bool goes_on = false;
    const std::function<bool()> step = state.routines[i];  // a step may add routines
    Guard([&] { goes_on = step(); });
    if (goes_on) {
      ++i;
    } else {
      state.routines.erase(state.routines.begin() + static_cast<std::ptrdiff_t>(i));
    }
  }
}

void RunGuiPass() {
  const auto step = [](GuiEvent event) {
    const GuiStep current(std::move(event));
    Guard([] { state.component->GuiPass(); });
  };
  step({.kind = GuiEvent::Kind::kLayout});
  for (GuiEvent& event : state.news.events) step(std::move(event));
  step({.kind = GuiEvent::Kind::kRepaint});
}

void DrawFrame() {
  Guard([] { LayerCamera::LayoutAll(); });
  Guard([] { LayerCamera::RenderAll(); });
  Renderer& renderer = Renderer::Get();
  renderer.SetTarget(Screen::Target());
  renderer.LoadPixelView();
  renderer.Clear({.color = true, .depth = true, .stencil = true}, kBlack);
  Guard([] { state.component->PreRenderStep(); });
  RunGuiPass();
  renderer.EndFrame();
}

void SaveScreenshot(const std::string& file) {
  Guard(
      [&] { WriteFile(file, EncodePng(Screen::Width(), Screen::Height(), Screen::ReadPixels())); });
}

/// The old component goes first: there is never more than one.
void StartNextComponent() {
  state.component = nullptr;
  state.component = std::exchange(state.next, nullptr)();
}

void RunFrame(float seconds) {
  const bool first = state.next != nullptr;
  if (first) StartNextComponent();
  StepBox();
  Input::BeginFrame(seconds);
  TakeNews();
  DeliverMessages();
  if (first) {
    Guard([] { state.component->CreationStep(); });
    Guard([] { state.component->StartStep(); });
  }
  Guard([] { state.component->UpdateStep(); });
  RunRoutines();
  Guard([] { state.component->LateUpdateStep(); });
  DrawFrame();
  if (!state.screenshot.empty()) SaveScreenshot(std::exchange(state.screenshot, {}));
}

/// Waits for the next frame while it keeps the window alive and serves other threads.
void WaitUntil(Clock::time_point next) {
  Mailbox& mailbox = TheMailbox();
  while (!state.quit) {
    Window::Poll();
    Guard([] { state.component->ServeTasks(); });
    const bool box_changes = state.box && !Window::Gathered().events.empty();
    if (box_changes) StepBox();
    if (box_changes || Window::Gathered().needs_paint || Overlay::HasChanged()) {
      Window::Gathered().needs_paint = false;
      ShowPicture();
    }
    const Clock::time_point now = Clock::now();
    if (now >= next) return;
    std::unique_lock guard(mailbox.lock);
    mailbox.arrived.wait_until(guard, std::min(next, now + kPollInterval),
                               [&] { return mailbox.work_waits; });
    mailbox.work_waits = false;
  }
}

void RunFrames(int limit) {
  Resizer resizer;
  resizer.Start(Window::PixelSize());
  Clock::time_point begin = Clock::now(), previous = begin;
  for (int frame = 0; !state.quit && (limit == 0 || frame < limit); ++frame) {
    begin = Clock::now();
    Window::Poll();
    if (Window::IsOpen()) resizer.Update(frame);
    RunFrame(std::chrono::duration<float>(begin - previous).count());
    ShowPicture();
    previous = begin;
    WaitUntil(begin + state.frame_time);
  }
}

}  // namespace

int Program::Run(const Options& options, const Factory& create) {
  if (!options.data_folder.empty()) System::SetDataFolder(options.data_folder);
  System::SetArguments(options.rest);
  BoxAnswers::Set(options.answers);
  const Window::Size size =
      options.width > 0 ? Window::Size{options.width, options.height} : kDefaultSize;
  if (options.headless) {
    HeadlessContext::Ensure();
  } else {
    Window::Open(System::ProductName(), size);
    AudioSource::OpenDevice();
  }
  const Window::Size pixels = Window::IsOpen() ? Window::PixelSize() : size;
  Screen::SetResolution(pixels.width, pixels.height);
  Screen::SetFullSize(pixels.width, pixels.height);

  state = {};
  state.next = create;
  RunFrames(options.frames);
  if (!options.screenshot.empty()) SaveScreenshot(options.screenshot);
  Guard([] { state.component->Quitting(); });
  state.component = nullptr;
  const bool failed = state.failed;
  state = {};
  Window::Close();
  return failed ? 1 : 0;
}

void Program::Replace(Factory create) {
  state.next = std::move(create);
}

void Program::SetFrameRate(int frames_a_second) {
  state.frame_time = std::chrono::microseconds(1000000 / std::clamp(frames_a_second, 1, 1000));
}

int Program::FrameRate() {
  return static_cast<int>(std::chrono::seconds(1) / state.frame_time);
}

void Program::RequestQuit() {
  state.quit = true;
}
void Program::AddRoutine(std::function<bool()> step) {
  state.routines.push_back(std::move(step));
}
void Program::CaptureScreenshot(std::string file) {
  state.screenshot = std::move(file);
}

void Program::SendMessage(std::string name, std::u16string text) {
  const std::lock_guard guard(TheMailbox().lock);
  TheMailbox().messages.push_back({std::move(name), std::move(text)});
}

void Program::Listen(std::string name, std::function<void(const std::u16string&)> listener) {
  if (listener) {
    state.listeners[std::move(name)] = std::move(listener);
  } else {
    state.listeners.erase(name);
  }
}

void Program::RunModal(const std::function<bool()>& step) {
  if (!Window::IsOpen()) {
    throw InvalidOperationException(u"A box that waits for an answer needs a window.");
  }
  while (!state.quit) {
    Window::Poll();
    if (Window::Gathered().close_requested) RequestQuit();
    if (StepThrough(step)) break;
    Overlay::Show(step);
    std::this_thread::sleep_for(milliseconds(16));
  }
  Window::StopTextInput();
  Input::ReleaseAll();
}

void Program::OpenBox(std::function<bool()> step) {
  state.box = std::move(step);
}

void Program::ShowToast(std::u16string text, int time) {
  Overlay::AddToast(std::move(text), time);
}

void Program::Wake() {
  {
    const std::lock_guard guard(TheMailbox().lock);
    TheMailbox().work_waits = true;
  }
  TheMailbox().arrived.notify_one();
}

}  // namespace host
