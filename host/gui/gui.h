#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "host/base/geometry.h"
#include "host/font/font.h"
#include "host/gpu/texture.h"
#include "host/gui/event.h"

namespace host {

enum class Alignment { kLeft, kCenter, kRight };

/// How a text looks: its font and pixel size, and where its lines stand in their rectangle.
struct TextStyle {
  std::shared_ptr<const Font> font;
  int size = 12;
  FontStyle style = FontStyle::kNormal;
  Color color = kWhite;
  Alignment alignment = Alignment::kLeft;

  float Measure(std::u16string_view text) const;
};

/// The immediate GUI: every element is drawn by the call that asks for it, and answers at once.
/// Positions are pixels from the top left of the screen, or of the innermost group. Usable inside
/// the GUI pass only.
class Gui {
 public:
  static const GuiEvent& Event();

  /// The font of texts that bring none.
  static std::shared_ptr<const Font> SkinFont();
  static void SetSkinFont(std::shared_ptr<const Font> font);

  static void Label(const Area& at, std::u16string_view text, const TextStyle& style);
  /// `uv` is the part of the texture, v upwards; `blend` off copies the pixels as they are.
  static void DrawTexture(const Area& at, const std::shared_ptr<Texture>& texture, const Area& uv,
                          bool blend);
  static void Box(const Area& at, const Color& color);
  enum class Edge { kSharp, kSoft };
  /// A box with round corners. Soft edges fade over the whole radius, as shadows do.
  static void RoundedBox(const Area& at, float radius, const Color& color,
                         Edge edge = Edge::kSharp);

  /// Clips to the rectangle and moves the origin to its corner until the matching `EndGroup`.
  static void BeginGroup(const Area& at);
  static void EndGroup();

  /// True when the area was clicked in this step, or chosen with Return while it has the focus.
  /// This makes a control of whatever is drawn there.
  static bool Click(const Area& at, std::string_view name);
  static bool IsPressed(std::string_view name);
  /// The mouse is over the area.
  static bool IsHovered(const Area& at);
  /// A control with the GUI's own looks.
  static bool Button(const Area& at, std::u16string_view text, const TextStyle& style,
                     std::string_view name);
  /// Edits `text` in place while it has the focus.
  static void TextField(const Area& at, std::u16string& text, const TextStyle& style,
                        std::string_view name, size_t limit = 0);
  static void Focus(std::string_view name);
  static const std::string& Focused();
  /// The blinking caret in the field that has the focus shows now.
  static bool IsCaretLit();
  /// An input method is composing a text in the field that has the focus.
  static bool IsComposing();
  /// Takes what is being composed into the field's text as it stands.
  static void FinishComposing(std::u16string& text);
};

/// One step of the GUI pass: the event is current, and no group open, for as long as it lives.
/// Steps nest, as when a box opens while the program paints.
class GuiStep {
 public:
  explicit GuiStep(GuiEvent event);
  ~GuiStep();
  GuiStep(const GuiStep&) = delete;
  GuiStep& operator=(const GuiStep&) = delete;

 private:
  GuiEvent event_;  // of the step around this one, like the rest
  std::vector<Area> groups_;
  std::vector<Vector2> origins_;
};

}  // namespace host
