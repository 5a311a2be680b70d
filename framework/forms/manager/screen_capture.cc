/*
 * Takes pictures of the screen in a list of sizes, saves them through the device and hands the
 * names it gets back to a callback. Start pauses the forms and starts a worker, which for each
 * target sets the aspect ratio, lets frames go by, has a screenshot written to a temporary file
 * and loads it from there. Save then fits the picture to the target, or cuts out the view, and
 * encodes it. The waits count frames from lastFrame_, so it is renewed after each change. A
 * failure ends the whole run with a toast, and the screen is restored either way.
 */
#include "framework/forms/manager/screen_capture.h"

#include "framework/graphics/graphics.h"
#include "framework/input/surface/surface_base.h"
#include "framework/platform/application_screen.h"
#include "framework/platform/loom_util.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/image/image.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "javalib/exceptions.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"
#include "javalib/numbers.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int kFramesToSettle = 10;
constexpr int64_t kPatience = 30000, kPoll = 10;  // milliseconds
constexpr int kTries = 5, kSmallest = 100;        // a smaller picture is none of the screen
constexpr int kLargest = 16384;                   // pixels a side

/// The sizes that stores ask for, upright.
constexpr std::u16string_view kStoreSizes[] = {u"1242:2688,_i65", u"1242:2208,_i55",
                                               u"2048:2732,_iPro", u"1290:2796,_i67"};

std::vector<ScreenCapture::Target> ParseAll(const std::vector<std::u16string>& tables) {
  std::vector<ScreenCapture::Target> targets;
  for (const std::u16string& entry : tables) targets.push_back(ScreenCapture::Target::Parse(entry));
  // Sizes from the caller are used as written. Only the store sizes are turned for a landscape
  // game, where 1242:2688 becomes 2688 by 1242.
  if (!tables.empty()) return targets;
  for (const std::u16string_view entry : kStoreSizes) {
    targets.push_back(ScreenCapture::Target::Parse(entry));
    if (Config::LANDSCAPE_GAME) std::swap(targets.back().width, targets.back().height);
  }
  return targets;
}

/// Polls until the condition holds.
template <typename Condition>
void Await(Condition condition, std::u16string_view what) {
  // The limit holds for each call, so a run of several pictures may well take longer.
  const int64_t begin = JSystem::CurrentTimeMillis();
  while (!condition()) {
    if (JSystem::CurrentTimeMillis() - begin > kPatience) {
      throw IOException(std::u16string(what) + u" took too long, so no picture was taken.");
    }
    JThread::Sleep(kPoll);
  }
}

}  // namespace

ScreenCapture::Target ScreenCapture::Target::Parse(std::u16string_view entry) {
  const std::vector<std::u16string> parts = StringUtil::Split(entry, u",");
  Target target;
  // Read before the early return, so an entry with an empty size keeps its suffix. Its width stays
  // 0, which makes Save cut out the view.
  if (parts.size() > 1) target.suffix = parts[1];
  if (parts.empty() || parts[0].empty()) return target;
  const std::vector<std::u16string> sides = StringUtil::Split(parts[0], u":");
  // With more or fewer than two sides both lengths stay 0, and the check below refuses the entry
  // just as it does 0:720 or 20000:720.
  if (sides.size() == 2) {
    target.width = JInteger::ParseInt(sides[0]);
    target.height = JInteger::ParseInt(sides[1]);
  }
  const auto fits = [](int side) { return side > 0 && side <= kLargest; };
  if (!fits(target.width) || !fits(target.height)) {
    throw ArgumentException(u"A picture's size is written like 1280:720, not " + parts[0] + u".");
  }
  return target;
}

ScreenCapture::ScreenCapture(Order order, FormManagerBase& forms)
    : order_(std::move(order)),
      forms_(forms),
      wasPaused_(forms.IsPause()),
      wasFullscreen_(Canvas::GetInstance().IsFullscreen()),
      lastFrame_(RunState::TotalFrames()) {}

// The view in the order and the forms are held by reference, so both must live until ended has
// been called.
void ScreenCapture::Start(Order order, FormManagerBase& forms, std::function<void()> ended) {
  // Read now, because the order is moved away in the next statement.
  const bool fullscreen = order.fullscreen;
  // Built before the pause and the fullscreen change, since the constructor notes the state that
  // Restore brings back.
  const std::shared_ptr<ScreenCapture> capture(new ScreenCapture(std::move(order), forms));
  if (!capture->wasPaused_) forms.SetPause(true);
  if (fullscreen) VelmoPlugin::Fullscreen(true);
  JThread([capture, ended = std::move(ended)] {
    try {
      capture->Run();
    } catch (const std::exception& failure) {
      Log::Info(u"The screen could not be captured", failure);
      VelmoPlugin::ShowToast(Describe(failure), 0);
    }
    // Reached after a failure too. The screen is restored first, so ended finds it as it was
    // before the run.
    UiThread::Run([&] {
      capture->Restore();
      ended();
    });
  }).Start();
}

void ScreenCapture::Restore() const {
  if (!wasPaused_) forms_.SetPause(false);
  VelmoPlugin::Fullscreen(wasFullscreen_);
  Canvas::GetInstance().SetAspectRatio();
}

void ScreenCapture::Run() {
  // All entries are parsed before the first picture, so a malformed one stops the run before
  // anything is saved. After an exception completed is not called, even if some pictures were
  // saved.
  for (const Target& target : ParseAll(order_.tables)) Take(target);
  if (order_.completed) UiThread::Run([this] { order_.completed(files_); });
}

void ScreenCapture::Take(const Target& target) {
  WaitUntilSettled();
  UiThread::Run([&] {
    Canvas& canvas = Canvas::GetInstance();
    target.width > 0 ? canvas.SetAspectRatio(target.width, target.height) : canvas.SetAspectRatio();
  });
  std::shared_ptr<Image> picture;
  // Only a picture that is too small is tried again, after another wait for the layout; a timeout
  // leaves the loop as an exception.
  for (int tries = 0; !picture; ++tries) {
    if (tries == kTries) throw IOException(u"The screen gave no picture of itself.");
    WaitUntilSettled();
    picture = TakePicture();
  }
  UiThread::Run([&] { Save(picture, target); });
  lastFrame_ = RunState::TotalFrames();
}

void ScreenCapture::WaitUntilSettled() {
  // If the last change was in frame 100, this goes on at frame 110.
  Await([this] { return RunState::TotalFrames() - lastFrame_ >= kFramesToSettle; },
        u"Laying out the screen");
  // Makes the next call wait for ten new frames, as Take needs after it has changed the aspect
  // ratio.
  lastFrame_ = RunState::TotalFrames();
}

/// None when it is too small to be the screen.
std::shared_ptr<Image> ScreenCapture::TakePicture() {
  // The counter is shared by all runs and is raised on the UI thread only, so two runs don't get
  // the same file name.
  const std::string file = host::ToUtf8(RunState::GetDataPath()) + "/temporary_screenshot" +
                           std::to_string(UiThread::Run([] { return count_++; })) + ".png";
  UiThread::Run([&] { LoomUtil::CaptureScreenshot(host::ToUtf16(file)); });
  std::shared_ptr<Image> picture;
  const auto load = [&] {
    const auto data = host::ReadFile(file);
    if (!data) return false;
    try {
      picture = Image::Load(*data, Image::Format::ARGB32, Image::Filter::Trilinear);
    } catch (const std::exception&) {
      return false;  // still being written
    }
    return true;
  };
  try {
    Await(load, u"Writing the picture");
  } catch (const std::exception&) {
    host::DeleteFile(file);
    throw;
  }
  host::DeleteFile(file);
  // One side of 100 is enough: 90 by 200 passes, 90 by 90 does not.
  const bool isScreen = picture->GetWidth() >= kSmallest || picture->GetHeight() >= kSmallest;
  return isScreen ? picture : nullptr;
}

// May dispose of the picture passed in, so callers must go on with the one returned.
std::shared_ptr<Image> ScreenCapture::Fit(std::shared_ptr<Image> picture, const Target& target) {
  const int width = picture->GetWidth(), height = picture->GetHeight();
  // The height that gives the target's shape at the picture's own width. For 1242:2688 a picture
  // 1080 wide needs 2337 rows; if it has 2160, 177 black ones are added. The 0.1 makes up for a
  // quotient that falls just below a whole number.
  const int needed =
      static_cast<int>(static_cast<float>(width) * static_cast<float>(target.height) /
                           static_cast<float>(target.width) +
                       0.1f);
  if (height < needed) {
    const auto longer =
        Image::CreateImage(width, needed, Image::Format::ARGB32, Image::Filter::Trilinear);
    std::vector<int> pixels = picture->GetARGBPixels(0, 0, width, height);
    pixels.resize(static_cast<size_t>(width) * static_cast<size_t>(needed), Graphics::BLACK);
    longer->SetARGBPixels(0, 0, width, needed, pixels);
    picture->Dispose();
    picture = longer;
  }
  picture->Resize(target.width, target.height, 0, 0, width, needed);
  return picture;
}

std::shared_ptr<Image> ScreenCapture::CutOutView(std::shared_ptr<Image> picture) const {
  const SurfaceBase& view = order_.view;
  const float scale = ApplicationScreen::GetScreen()->GetScaleRatio(false);
  // At a scale of 200, a width of 640 pixels gives 320 units. The height loses one unit, so 1136
  // pixels give 567, in step with the row left out below.
  const auto units = [scale](int pixels, float less) {
    return static_cast<int>(static_cast<float>(pixels * 100) / scale - less + 0.1f);
  };
  picture->Resize(units(view.GetWidth(), 0), units(view.GetHeight(), 1), view.GetX(), view.GetY(),
                  view.GetWidth(), view.GetHeight() - 1);
  return picture;
}

void ScreenCapture::Save(std::shared_ptr<Image> picture, const Target& target) {
  picture = target.width > 0 ? Fit(std::move(picture), target) : CutOutView(std::move(picture));
  // The device puts the date in.
  const std::u16string name =
      u"{date}_gm" + StringUtil::Format(Config::PID, 3, u'0') + target.suffix + u".png";
  const std::vector<uint8_t> data = LoomUtil::EncodeToPNG(*picture->GetTexture2D());
  picture->Dispose();
  std::optional<std::u16string> saved;
  const bool done = order_.saveToTmpDirectory
                        ? VelmoPlugin::SaveToTmpCaptureDirectory(name, data, saved)
                        : VelmoPlugin::SaveToSd(name, data, saved);
  if (!done) throw IOException(u"The device did not save the picture " + name + u".");
  // A picture saved without a name in return is not listed, so files_ can be shorter than the list
  // of targets.
  if (saved) files_.push_back(*saved);
}

}  // namespace velmo::loom
