#include "host/gui/gui.h"

#include <array>
#include <cmath>
#include <vector>

#include "host/font/glyph_atlas.h"
#include "host/gpu/renderer.h"
#include "host/gui/text_editor.h"
#include "host/window/window.h"

namespace host {
namespace {

struct State {
  GuiEvent event;
  std::shared_ptr<const Font> skin_font;
  std::vector<Area> groups;  // in screen pixels, already clipped by the ones around them
  std::vector<Vector2> origins;
  std::string focus;
  std::string pressed;  // the button under the pointer since it went down
  std::unique_ptr<TextEditor> editor;
};

State& Now() {
  static auto* state = new State;
  return *state;
}

std::shared_ptr<const Shader> MakeShader(const char* name, bool textured, bool blend) {
  Shader shader{.name = name, .textured = textured};
  shader.clipping = Shader::Clipping::kInside;
  shader.depth_test = false;
  shader.blending = {.enabled = blend,
                     .source = BlendFactor::kSourceAlpha,
                     .target = BlendFactor::kOneMinusSourceAlpha,
                     .target_alpha = BlendFactor::kOneMinusSourceAlpha};
  return std::make_shared<const Shader>(std::move(shader));
}

/// Clips drawing to the innermost group. A pixel counts when its centre lies inside.
void ClipToGroup() {
  if (Now().groups.empty()) return Renderer::Get().SetClip({});
  const Area& group = Now().groups.back();
  const auto edge = [](float position) { return static_cast<int>(std::ceil(position - 0.5f)); };
  const int left = edge(group.x), top = edge(group.y);
  const int right = edge(group.Right()), bottom = edge(group.Bottom());
  const int height = Renderer::Get().Target()->Height();
  Renderer::Get().SetClip(Clip::Box({left, height - bottom, right - left, bottom - top}));
}

void Use(std::shared_ptr<Texture> texture, bool blend) {
  static const auto picture = MakeShader("Gui/Picture", true, true);
  static const auto solid_picture = MakeShader("Gui/Copy", true, false);
  static const auto box = MakeShader("Gui/Box", false, true);
  Material material;
  material.shader = !texture ? box : blend ? picture : solid_picture;
  material.texture = std::move(texture);
  Renderer::Get().SetMaterial(material);
  ClipToGroup();
}

Vector2 Origin() {
  return Now().origins.empty() ? Vector2{} : Now().origins.back();
}

/// Draws a quad; its area counts from the top left, its texture part from the bottom.
void DrawQuad(const Area& at, const Area& uv, const Color& color) {
  const auto height = static_cast<float>(Renderer::Get().Target()->Height());
  const float top = height - at.y, bottom = height - at.Bottom();
  const std::array<Vertex, 4> corners{{{{at.x, top, 0}, {uv.x, uv.Bottom()}, color},
                                       {{at.Right(), top, 0}, {uv.Right(), uv.Bottom()}, color},
                                       {{at.Right(), bottom, 0}, {uv.Right(), uv.y}, color},
                                       {{at.x, bottom, 0}, {uv.x, uv.y}, color}}};
  Renderer::Get().Draw(Primitive::kQuads, corners);
}

void DrawGlyphs(const ShapedText& line, const TextStyle& style, float x, float baseline) {
  GlyphAtlas& atlas = GlyphAtlas::Get();
  constexpr float kTexel = 1.0f / GlyphAtlas::kSide;
  for (const PlacedGlyph& placed : line.glyphs) {
    const GlyphAtlas::Glyph& glyph = atlas.Find(placed, style.size, style.style);
    if (glyph.box.width == 0) continue;
    const auto width = static_cast<float>(glyph.box.width);
    const auto height = static_cast<float>(glyph.box.height);
    const Area at{std::round(x + placed.x) + static_cast<float>(glyph.left),
                  std::round(baseline - placed.y) - static_cast<float>(glyph.top), width, height};
    const Area uv{static_cast<float>(glyph.box.x) * kTexel,
                  static_cast<float>(glyph.box.y) * kTexel, width * kTexel, height * kTexel};
    DrawQuad(at, uv, style.color);
  }
}

bool IsRepaint() {
  return Now().event.kind == GuiEvent::Kind::kRepaint;
}

bool IsUnderPointer(const Area& at) {
  const Vector2 origin = Origin(), pointer = Now().event.position;
  return at.Contains(pointer.x - origin.x, pointer.y - origin.y);
}

float AlignedX(const Area& at, float width, Alignment alignment) {
  switch (alignment) {
    case Alignment::kLeft:
      return at.x;
    case Alignment::kCenter:
      return at.x + (at.width - width) / 2;
    case Alignment::kRight:
      return at.Right() - width;
  }
  return at.x;
}

Area CenteredLine(const Area& at, const TextStyle& style) {
  const auto size = static_cast<float>(style.size);
  return {at.x, at.y + (at.height - size) / 2, at.width, size};
}

}  // namespace

float TextStyle::Measure(std::u16string_view text) const {
  return (font ? *font : *Gui::SkinFont()).Measure(text, size, style);
}

const GuiEvent& Gui::Event() {
  return Now().event;
}

GuiStep::GuiStep(GuiEvent event) : event_(std::move(event)) {
  std::swap(event_, Now().event);
  std::swap(groups_, Now().groups);
  std::swap(origins_, Now().origins);
}

GuiStep::~GuiStep() {
  std::swap(event_, Now().event);
  std::swap(groups_, Now().groups);
  std::swap(origins_, Now().origins);
}

std::shared_ptr<const Font> Gui::SkinFont() {
  if (!Now().skin_font) Now().skin_font = Font::Load("Fonts/default");
  return Now().skin_font;
}

void Gui::SetSkinFont(std::shared_ptr<const Font> font) {
  Now().skin_font = std::move(font);
}

void Gui::Label(const Area& at, std::u16string_view text, const TextStyle& style) {
  if (!IsRepaint() || text.empty() || style.color.a <= 0) return;
  Use(GlyphAtlas::Get().Texture(), true);
  const Font& font = style.font ? *style.font : *SkinFont();
  const Vector2 origin = Origin();
  float top = at.y + origin.y;
  while (true) {
    const size_t end = text.find(u'\n');
    const ShapedText& line = font.Shape(text.substr(0, end), style.size, style.style);
    DrawGlyphs(line, style, AlignedX(at, line.width, style.alignment) + origin.x,
               top + font.Baseline(style.size));
    if (end == text.npos) break;
    text.remove_prefix(end + 1);
    top += static_cast<float>(style.size) * 1.25f;
  }
}

void Gui::DrawTexture(const Area& at, const std::shared_ptr<Texture>& texture, const Area& uv,
                      bool blend) {
  if (!IsRepaint() || !texture) return;
  Use(texture, blend);
  const Vector2 origin = Origin();
  DrawQuad({at.x + origin.x, at.y + origin.y, at.width, at.height}, uv, kWhite);
}

void Gui::Box(const Area& at, const Color& color) {
  if (!IsRepaint()) return;
  Use(nullptr, true);
  const Vector2 origin = Origin();
  DrawQuad({at.x + origin.x, at.y + origin.y, at.width, at.height}, {}, color);
}

void Gui::BeginGroup(const Area& at) {
  const Vector2 origin = Origin();
  Area clip{at.x + origin.x, at.y + origin.y, at.width, at.height};
  Now().origins.push_back({clip.x, clip.y});
  if (!Now().groups.empty()) {
    const Area& around = Now().groups.back();
    const float left = std::max(clip.x, around.x), top = std::max(clip.y, around.y);
    clip = {left, top, std::max(0.0f, std::min(clip.Right(), around.Right()) - left),
            std::max(0.0f, std::min(clip.Bottom(), around.Bottom()) - top)};
  }
  Now().groups.push_back(clip);
}

void Gui::EndGroup() {
  if (Now().groups.empty()) return;
  Now().groups.pop_back();
  Now().origins.pop_back();
}

void Gui::Focus(std::string_view name) {
  if (Now().focus == name) return;
  Now().focus = name;
  Now().editor.reset();
}

const std::string& Gui::Focused() {
  return Now().focus;
}
bool Gui::IsComposing() {
  return Now().editor && !Now().editor->Composition().empty();
}

bool Gui::Button(const Area& at, std::u16string_view text, const TextStyle& style,
                 std::string_view name) {
  State& now = Now();
  const bool focused = now.focus == name;
  switch (now.event.kind) {
    case GuiEvent::Kind::kPointerDown:
      if (IsUnderPointer(at)) now.pressed = name;
      return false;
    case GuiEvent::Kind::kPointerUp: {
      const bool clicked = now.pressed == name && IsUnderPointer(at);
      if (now.pressed == name) now.pressed.clear();
      return clicked;
    }
    case GuiEvent::Kind::kKeyDown:
      return focused && now.event.key == Key::kReturn;
    case GuiEvent::Kind::kRepaint: {
      const float light = now.pressed == name ? 0.16f : focused ? 0.38f : 0.26f;
      Box(at, {light, light, light + 0.04f, 1});
      TextStyle centered = style;
      centered.alignment = Alignment::kCenter;
      Label(CenteredLine(at, style), text, centered);
      return false;
    }
    default:
      return false;
  }
}

void Gui::TextField(const Area& at, std::u16string& text, const TextStyle& style,
                    std::string_view name, size_t limit) {
  State& now = Now();
  if (now.event.kind == GuiEvent::Kind::kPointerDown && IsUnderPointer(at)) Focus(name);
  const bool focused = now.focus == name;
  if (focused) {
    if (!now.editor || now.editor->Text() != text) {
      now.editor = std::make_unique<TextEditor>(text, limit);
    }
    if (now.event.kind == GuiEvent::Kind::kLayout) {
      Window::StartTextInput({at.x + Origin().x, at.y + Origin().y, at.width, at.height});
    }
    if (now.editor->Handle(now.event)) text = now.editor->Text();
  }
  if (!IsRepaint()) return;
  Box(at, {0.95f, 0.95f, 0.95f, 1});
  TextStyle dark = style;
  dark.color = {0.1f, 0.1f, 0.12f, 1};
  const float margin = static_cast<float>(style.size) / 4;
  BeginGroup({at.x + margin, at.y, at.width - 2 * margin, at.height});
  const Area line = CenteredLine({0, 0, at.width, at.height}, style);
  if (focused) {
    std::u16string shown = text;
    const size_t caret = now.editor->Caret();
    shown.insert(caret, now.editor->Composition());
    const std::u16string before = shown.substr(0, caret + now.editor->Composition().size());
    const float caret_x = dark.Measure(before);
    const float hidden = std::max(0.0f, caret_x - (at.width - 3 * margin));
    Label({-hidden, line.y, line.width, line.height}, shown, dark);
    Box({caret_x - hidden, line.y, std::max(1.0f, margin / 3), line.height}, dark.color);
  } else {
    Label(line, text, dark);
  }
  EndGroup();
}

}  // namespace host
