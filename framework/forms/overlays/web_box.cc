/*
 * Shows web pages over the game in one of three ways: as an embedded page that the box owns, in
 * the device's web box, or in a browser tab. The constructor prepares the device, SetViewRect
 * turns game units into screen pixels, and LoadUrl hands over the address. Only the embedded page
 * reports back on its loading, so for the other two a load counts as a success at once. Dispose
 * does its work once, whether it is called by the owner, by Back, by the destructor or when the
 * player closes the page.
 */
#include "framework/forms/overlays/web_box.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/surface/surface_base.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/platform/device_call.h"
#include "framework/util/geometry/rect.h"
#include "framework/util/text/string_util.h"
#include "framework/util/text/web_address.h"
#include "host/program/program.h"
#include "host/window/screen.h"

namespace velmo::loom {
namespace {

using host::Device;

constexpr const char* kCloseMessage = "OnWebViewClose";

std::vector<std::pair<int, WebBox*>>& OpenBoxes() {
  // Never freed, so the list still exists for boxes that are destroyed while the program exits.
  static auto* boxes = new std::vector<std::pair<int, WebBox*>>;
  return *boxes;
}

/// The box that hears when the player closes a page: the newest one.
const WebBox* listening = nullptr;

/// The surface that the game draws on; none before it has one.
const SurfaceBase* MainSurface() {
  const SurfaceManagerBase* manager = Canvas::GetInstance().GetSurfaceManager();
  const bool any = manager && !manager->GetSurfaceList().empty();
  return any ? manager->GetSurfaceList().front().get() : nullptr;
}

/// From a surface's game units to screen pixels.
int ToPixels(const SurfaceBase& surface, int units) {
  // At a scale ratio of 150, 320 units are 480 pixels. The 0.01 keeps a product just below a whole
  // number from losing a pixel.
  return static_cast<int>(surface.GetScaleRatio() * static_cast<float>(units) / 100 + 0.01f);
}

/// What a page asks for with a word before "@".
bool IsJump(std::u16string_view command) {
  constexpr std::u16string_view kJump = u"jump";
  // Compares the lengths too, so JUMP matches but jumps does not.
  return std::equal(
      command.begin(), command.end(), kJump.begin(), kJump.end(),
      [](char16_t a, char16_t b) { return (a >= u'A' && a <= u'Z' ? a + 32 : a) == b; });
}

}  // namespace

const std::vector<std::pair<int, WebBox*>>& WebBox::WebList() {
  return OpenBoxes();
}

WebBox::WebBox(OnWebViewClosed callback, WebBoxFlags flags)
    : flag_(flags), callback_(std::move(callback)), fullscreen_(flags == WebBoxFlags::None) {
  const SurfaceBase* main = MainSurface();
  if (main) rect_ = {main->GetX(), main->GetY(), main->GetWidth(), main->GetHeight()};
  if (!IsOnDevice()) return;
  if (IsGree()) {
    page_ = Device::Get().CreateEmbeddedPage();
    // Needs page_ to be set, since PassMargins does nothing without a page.
    if (main) SetViewRect(main, 0, 0, main->GetGameWidth(), main->GetGameHeight());
    return;
  }
  listening = this;
  // The listener holds a bare this, so Dispose has to take it back before the box is gone.
  host::Program::Listen(kCloseMessage, [this](const std::u16string&) { ClosedByPlayer(); });
  if (HasFlag(flag_, WebBoxFlags::Old)) {
    Device::Get().CreateWebBox();
  } else {
    Device::Get().CreateTab();
  }
}

WebBox::~WebBox() {
  WebBox::Dispose();
}

std::unique_ptr<WebBox> WebBox::Create(OnWebViewClosed callback, WebBoxFlags flags) {
  const bool isTab = flags == WebBoxFlags::None;
  // The constructor can't report a failure, so the tab is tried here first; null means that the
  // device has none to offer.
  if (IsOnDevice() && isTab && !Device::Get().CreateTab()) return nullptr;
  return std::make_unique<WebBox>(std::move(callback), flags);
}

void WebBox::SetViewRect(const SurfaceBase* surface, int x, int y, int width, int height) {
  SetViewRect(nullptr, surface, x, y, width, height);
}

void WebBox::SetViewRect(const Graphics* g, const SurfaceBase* surface, int x, int y, int width,
                         int height) {
  // The origin is added before scaling, so it counts in the same units as x and y.
  if (g) {
    x += g->GetOriginX();
    y += g->GetOriginY();
  }
  surface_ = surface;
  // Stands when no surface is given: the numbers are then taken as screen pixels. For a tab the
  // rectangle is only stored.
  rect_ = {x, y, width, height};
  if (surface) {
    rect_ = {surface->GetX() + ToPixels(*surface, x), surface->GetY() + ToPixels(*surface, y),
             ToPixels(*surface, width), ToPixels(*surface, height)};
  }
  if (!IsOnDevice()) return;
  if (IsGree()) {
    PassMargins();
  } else if (HasFlag(flag_, WebBoxFlags::Old)) {
    Device::Get().SetViewRect(rect_.x, rect_.y, rect_.width, rect_.height);
  }
}

void WebBox::PassMargins() {
  if (!page_) return;
  // The page wants distances from the four edges: on a screen of 1080 by 1920, a box at 0, 100
  // that is 1080 by 1720 has margins of 0, 100, 0 and 100.
  page_->SetMargins(rect_.x, rect_.y, host::Screen::Width() - (rect_.x + rect_.width),
                    host::Screen::Height() - (rect_.y + rect_.height));
}

Rect WebBox::DisplayRect() const {
  return {rect_.x, rect_.y, rect_.width, rect_.height};
}

void WebBox::LoadUrl(std::u16string_view url) {
  url_ = StringUtil::Replace(WebAddress::Tidy(url), u"http://", u"https://");
  if (!IsOnDevice()) return;
  if (IsGree()) return LoadEmbedded();
  if (HasFlag(flag_, WebBoxFlags::Old)) {
    Device::Get().LoadUrl(url_);
  } else {
    Device::Get().LaunchUrl(url_);
  }
  loadingState_ = LoadingStates::Success;  // nobody reports more about these pages
}

void WebBox::LoadEmbedded() {
  // Set before anything can fail, because OnError and OnLoaded ignore reports in other states.
  loadingState_ = LoadingStates::Loading;
  if (!page_) return OnError(url_);  // the device can't embed pages
  page_->Init({.message = [this](const std::u16string& text) { OnJS(text); },
               .error = [this](const std::u16string& text) { OnError(text); },
               .loaded = [this](const std::u16string& text) { OnLoaded(text); }});
  page_->LoadURL(url_);
  PassMargins();
  // A page that starts hidden is shown by OnLoaded; if loading fails, it stays hidden.
  SetVisible(!InvisibleLoading && !ShowProgress);
  OpenBoxes().emplace_back(0, this);
}

void WebBox::OnLoaded(const std::u16string& text) {
  // Only the first report after LoadUrl counts. The handler must not delete the box, which is
  // still used after it.
  if (loadingState_ != LoadingStates::Loading) return;
  loadingState_ = LoadingStates::Success;
  if (OnLoadSuccess) OnLoadSuccess(text);
  SetVisible(true);
}

void WebBox::OnError(const std::u16string& text) {
  if (loadingState_ != LoadingStates::Loading) return;
  loadingState_ = LoadingStates::Failure;
  if (OnLoadFailure) OnLoadFailure(text);
}

void WebBox::OnJS(const std::u16string& text) {
  // The text jump@ADDRESS opens ADDRESS in the browser. Other text goes to OnMessage whole, with
  // its mark if it has one.
  const size_t mark = text.find(u'@');
  if (mark != text.npos && IsJump(std::u16string_view(text).substr(0, mark))) {
    Canvas::OpenBrowser(text.substr(mark + 1));
  } else if (OnMessage) {
    OnMessage(text);
  }
}

void WebBox::SetVisible(bool visible) {
  visibility_ = visible;
  if (page_) {
    page_->SetVisibility(visible);
  } else if (IsOnDevice() && HasFlag(flag_, WebBoxFlags::Old)) {
    Device::Get().SetWebBoxVisible(visible);
  }
}

bool WebBox::Visible() const {
  if (!IsOnDevice()) return visibility_;
  if (IsGree()) return page_ && page_->GetVisibility();
  // A tab always counts as visible, as SetVisible has no effect on it.
  return !HasFlag(flag_, WebBoxFlags::Old) || Device::Get().IsWebBoxVisible();
}

void WebBox::Back() {
  if (disposed_) return;
  if (page_ && page_->CanGoBack()) {
    page_->GoBack();
  } else {
    // Leaving this way does not call callback_; only ClosedByPlayer does.
    Dispose();
  }
}

void WebBox::Dispose() {
  if (disposed_) return;
  disposed_ = true;
  if (page_) page_->SetVisibility(false);
  page_.reset();
  // LoadEmbedded adds an entry at each load, so a box may be listed more than once.
  std::erase_if(OpenBoxes(), [this](const auto& entry) { return entry.second == this; });
  if (!IsOnDevice() || IsGree()) return;
  // A newer box may have taken over the message, and its listener has to stay.
  if (listening == this) host::Program::Listen(kCloseMessage, nullptr);
  if (HasFlag(flag_, WebBoxFlags::Old)) Device::Get().DisposeWebBox();
}

void WebBox::ClosedByPlayer() {
  // A local copy, because callback_ is destroyed with the box if the function deletes it. For the
  // same reason Dispose runs before the call.
  const OnWebViewClosed callback = callback_;
  Dispose();
  if (callback) callback();  // may delete this box
}

}  // namespace velmo::loom
