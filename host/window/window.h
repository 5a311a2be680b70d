#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "host/gpu/texture.h"
#include "host/gui/event.h"

namespace host {

/// The program's window. Without one (a run that only leaves a picture) every call does nothing.
class Window {
 public:
  struct Size {
    int width = 0, height = 0;
    bool operator==(const Size&) const = default;
  };

  /// Opens the window with a GL context; says in its failure what the system lacks. Without a size
  /// it is wide, and as large as suits the display.
  static void Open(const std::string& title, std::optional<Size> size);
  static void Close();
  static bool IsOpen();
  static bool HasFocus();
  static void SetTitle(std::u16string_view title);

  /// In pixels, as the last `Poll` found it.
  static Size PixelSize();
  /// The size at which a display of that size shows the game's units as whole pixels, with room
  /// around the window.
  static Size SizeFor(Size display);
  static void SetFullscreen(bool fullscreen);
  static bool IsFullscreen();

  /// What the system told the window.
  struct News {
    std::vector<GuiEvent> events;
    std::optional<bool> focused, hidden;
    bool close_requested = false;  // by the player
    bool quit_requested = false;   // by the system, which doesn't wait for questions
    bool needs_paint = false;

    void Clear();
  };
  /// Gathers what happened since the last call; input goes straight to `Input`.
  static void Poll();
  /// What was gathered and not cleared yet.
  static News& Gathered();

  /// Shows the picture, scaled to fit.
  static void Show(Texture& picture);

  static std::u16string Clipboard();
  static void SetClipboard(std::u16string_view text);

  /// Lets input methods write; their own windows open near the area (pixels from the top left).
  static void StartTextInput(const Area& near);
  static void StopTextInput();
};

}  // namespace host
