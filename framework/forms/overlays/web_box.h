#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "host/device/device.h"
#include "host/gpu/texture.h"

namespace velmo::loom {

class Graphics;
class SurfaceBase;
struct Rect;

/// Who shows the page; none for a browser tab over the program.
enum class WebBoxFlags {
  None = 0,
  Old = 1,  // the device, in a rectangle of the screen
  Gree = 2  // the program itself, in a rectangle of the screen
};
constexpr bool HasFlag(WebBoxFlags source, WebBoxFlags flag) {
  return (static_cast<int>(source) & static_cast<int>(flag)) == static_cast<int>(flag);
}

/// A web page shown from inside the game. UI thread only.
class WebBox {
 public:
  enum class LoadingStates { None, Loading, Success, Failure };
  using OnWebViewClosed = std::function<void()>;
  using OnTextDelegate = std::function<void(const std::u16string&)>;

  /// `callback` runs when the player closed the page.
  explicit WebBox(OnWebViewClosed callback, WebBoxFlags flags = WebBoxFlags::None);
  virtual ~WebBox();
  WebBox(const WebBox&) = delete;
  WebBox& operator=(const WebBox&) = delete;

  /// None when the device can't show pages this way.
  static std::unique_ptr<WebBox> Create(OnWebViewClosed callback, WebBoxFlags flags);

  /// In game units of the surface, or in screen pixels without one.
  void SetViewRect(const SurfaceBase* surface, int x, int y, int width, int height);
  void SetViewRect(const Graphics* g, const SurfaceBase* surface, int x, int y, int width,
                   int height);
  void LoadUrl(std::u16string_view url);
  void SetVisible(bool visible);
  bool Visible() const;
  void SetJavaScriptEnabled(bool /*enabled*/) {}
  static void OpenAuthWebView(std::u16string_view /*url*/, WebBoxFlags /*flags*/) {}
  /// To the page before, or closes the box when there is none.
  void Back();
  virtual void Dispose();

  bool IsDispose() const { return disposed_; }
  bool IsGree() const { return HasFlag(flag_, WebBoxFlags::Gree); }
  Rect DisplayRect() const;
  const SurfaceBase* DisplaySurface() const { return surface_; }
  const std::u16string& Url() const { return url_; }
  bool Fullscreen() const { return fullscreen_; }
  LoadingStates LoadingState() const { return loadingState_; }

  /// The open boxes that the program draws itself, the newest last.
  static const std::vector<std::pair<int, WebBox*>>& WebList();

  // Each keeps the page hidden until it has loaded.
  bool InvisibleLoading = false;
  bool ShowProgress = false;

  OnTextDelegate OnLoadSuccess, OnLoadFailure;  // with the page's address
  OnTextDelegate OnMessage;                     // from the page's scripts

 private:
  void OnLoaded(const std::u16string& text);
  void OnError(const std::u16string& text);
  void OnJS(const std::u16string& text);
  void LoadEmbedded();
  void PassMargins();
  void ClosedByPlayer();

  WebBoxFlags flag_;
  OnWebViewClosed callback_;
  host::PixelBox rect_;  // from the top left
  const SurfaceBase* surface_ = nullptr;
  std::u16string url_;
  bool visibility_ = false;
  bool fullscreen_;
  bool disposed_ = false;
  LoadingStates loadingState_ = LoadingStates::None;
  std::unique_ptr<host::EmbeddedPage> page_;
};

}  // namespace velmo::loom
