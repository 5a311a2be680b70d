/*
 * Draws the GUI's elements, in the repaint step only. The public calls add the innermost group's
 * origin to their area, then `Use` sets material and clip, and `DrawQuad` turns the area into a
 * quad for the renderer; `Use` has to come first, since quads take the material set last. Areas
 * count from the top left until `ClipToGroup` and `DrawQuad` flip them to the target's rows, which
 * count from the bottom. Text comes from the glyph atlas, round corners from discs made on demand.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <optional>
#include <utility>

#include "host/font/glyph_atlas.h"
#include "host/gpu/renderer.h"
#include "host/gui/gui.h"
#include "host/gui/gui_state.h"

namespace host {
namespace {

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
  if (GuiState::Now().groups.empty()) return Renderer::Get().SetClip({});
  const Area& group = GuiState::Now().groups.back();
  // Pixel 10 has its centre at 10.5: an edge at 10.5 gives 10 and one at 10.6 gives 11. As all
  // four sides round alike, groups that share an edge neither overlap nor leave a gap.
  const auto edge = [](float position) { return static_cast<int>(std::ceil(position - 0.5f)); };
  const int left = edge(group.x), top = edge(group.y);
  const int right = edge(group.Right()), bottom = edge(group.Bottom());
  const int height = Renderer::Get().Target()->Height();
  // The box starts at its lower edge: on a target 600 high, a bottom of 90 from the top becomes y
  // = 510.
  Renderer::Get().SetClip(Clip::Box({left, height - bottom, right - left, bottom - top}));
}

void Use(std::shared_ptr<Texture> texture, bool blend) {
  static const auto picture = MakeShader("Gui/Picture", true, true);
  static const auto solid_picture = MakeShader("Gui/Copy", true, false);
  static const auto box = MakeShader("Gui/Box", false, true);
  Material material;
  // The shader is chosen before the move below, which leaves `texture` null. Without a texture
  // `blend` has no effect.
  material.shader = !texture ? box : blend ? picture : solid_picture;
  material.texture = std::move(texture);
  Renderer::Get().SetMaterial(material);
  ClipToGroup();
}

/// Draws a quad; its area counts from the top left, its texture part from the bottom.
void DrawQuad(const Area& at, const Area& uv, const Color& color) {
  // On a target 600 high, an area at y = 10 with height 20 spans 590 down to 570. Its top takes
  // `uv.Bottom()`, the larger v.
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
  const auto size = static_cast<float>(style.size);
  std::optional<size_t> page;
  for (const PlacedGlyph& placed : line.glyphs) {
    const GlyphAtlas::Glyph& glyph = atlas.Find(placed, style.size, style.style);
    if (glyph.box.width == 0) continue;
    // The material changes only when the page does, and for the first glyph, as `page` starts
    // empty. Glyphs without width are skipped before this, so they cause no change.
    if (std::exchange(page, glyph.page) != glyph.page) Use(atlas.Page(glyph.page), true);
    const auto width = static_cast<float>(glyph.box.width);
    const auto height = static_cast<float>(glyph.box.height);
    // The position is rounded before the glyph's offsets are added, and the quad has the size of
    // its box, so that texels meet whole pixels.
    const Area at{std::round(x + placed.x * size) + static_cast<float>(glyph.left),
                  std::round(baseline - placed.y * size) - static_cast<float>(glyph.top), width,
                  height};
    const Area uv{static_cast<float>(glyph.box.x) * kTexel,
                  static_cast<float>(glyph.box.y) * kTexel, width * kTexel, height * kTexel};
    DrawQuad(at, uv, style.color);
  }
}

float AlignedX(const Area& at, float width, Alignment alignment) {
  switch (alignment) {
    case Alignment::kLeft:
      return at.x;
    case Alignment::kCenter:
      // A line wider than its area sticks out equally on both sides: 120 in 100 starts 10 pixels
      // to the left.
      return at.x + (at.width - width) / 2;
    case Alignment::kRight:
      return at.Right() - width;
  }
  return at.x;
}

/// A disc whose quarters are the corners of boxes: with a smooth rim, or fading from its centre on.
std::shared_ptr<PixelTexture> MakeDisc(int radius, Gui::Edge edge) {
  const auto disc = std::make_shared<PixelTexture>(2 * radius, 2 * radius, PixelFormat::kArgb32);
  const auto r = static_cast<float>(radius);
  for (int y = 0; y < 2 * radius; ++y) {
    for (int x = 0; x < 2 * radius; ++x) {
      const float distance =
          std::hypot(static_cast<float>(x) + 0.5f - r, static_cast<float>(y) + 0.5f - r);
      // The rim is one pixel wide: for radius 8, alpha is 1 at distance 7.5, 0.5 at 8 and 0 at
      // 8.5. Distances are taken from pixel centres, hence the 0.5 above.
      const float inside = std::clamp(r - distance + 0.5f, 0.0f, 1.0f);
      const float fading = std::clamp(1 - distance / r, 0.0f, 1.0f);
      // The soft curve is flat at both ends, so neither the centre nor the rim shows a crease;
      // halfway out alpha is 0.5.
      const float alpha = edge == Gui::Edge::kSharp ? inside : fading * fading * (3 - 2 * fading);
      disc->SetPixel(x, y, {255, 255, 255, static_cast<uint8_t>(alpha * 255 + 0.5f)});
    }
  }
  disc->Apply();
  return disc;
}

const std::shared_ptr<PixelTexture>& Disc(int radius, Gui::Edge edge) {
  static auto* discs = new std::map<std::pair<int, Gui::Edge>, std::shared_ptr<PixelTexture>>;
  // A new key starts as a null pointer and is filled on first use. The returned reference stays
  // valid when other discs are added, as map entries don't move.
  std::shared_ptr<PixelTexture>& disc = (*discs)[{radius, edge}];
  if (!disc) disc = MakeDisc(radius, edge);
  return disc;
}

}  // namespace

void Gui::Label(const Area& at, std::u16string_view text, const TextStyle& style) {
  const bool visible = !text.empty() && style.size > 0 && style.color.a > 0;
  if (!GuiState::Now().IsRepaint() || !visible) return;
  const Font& font = style.font ? *style.font : *SkinFont();
  const Vector2 origin = GuiState::Now().Origin();
  float top = at.y + origin.y;
  while (true) {
    // On the last line `end` is `npos`, and `substr` takes all that is left. The area's height
    // plays no part: lines go on below it, 15 pixels apart at size 12.
    const size_t end = text.find(u'\n');
    const ShapedText& line = font.Shape(text.substr(0, end));
    const float width = line.width * static_cast<float>(style.size);
    DrawGlyphs(line, style, AlignedX(at, width, style.alignment) + origin.x,
               top + font.Baseline(style.size));
    if (end == text.npos) break;
    text.remove_prefix(end + 1);
    top += static_cast<float>(style.size) * 1.25f;
  }
}

void Gui::DrawTexture(const Area& at, const std::shared_ptr<Texture>& texture, const Area& uv,
                      bool blend) {
  if (!GuiState::Now().IsRepaint() || !texture) return;
  Use(texture, blend);
  const Vector2 origin = GuiState::Now().Origin();
  DrawQuad({at.x + origin.x, at.y + origin.y, at.width, at.height}, uv, kWhite);
}

void Gui::Box(const Area& at, const Color& color) {
  if (!GuiState::Now().IsRepaint()) return;
  Use(nullptr, true);
  const Vector2 origin = GuiState::Now().Origin();
  DrawQuad({at.x + origin.x, at.y + origin.y, at.width, at.height}, {}, color);
}

void Gui::RoundedBox(const Area& at, float radius, const Color& color, Edge edge) {
  if (!GuiState::Now().IsRepaint()) return;
  const Vector2 origin = GuiState::Now().Origin();
  // Whole screen pixels for the edges, and a whole radius below, let each corner show its quarter
  // of the disc texel for pixel.
  const float left = std::round(at.x + origin.x), top = std::round(at.y + origin.y);
  const float right = std::round(at.Right() + origin.x);
  const float bottom = std::round(at.Bottom() + origin.y);
  // The corners may not overlap: a box of 100 by 30 with radius 20 gets 15, and its middle row
  // then has no height.
  const float r = std::floor(std::min({radius, (right - left) / 2, (bottom - top) / 2}));
  // `Box` adds the origin itself, so it gets the area as it came.
  if (r < 1) return Box(at, color);
  Use(Disc(static_cast<int>(r), edge), true);
  // Three columns and rows: the disc's quarters in the corners, its middle stretched between them.
  const std::array<float, 4> xs{left, left + r, right - r, right},
      ys{top, top + r, bottom - r, bottom};
  constexpr std::array<float, 4> kPlaces{0, 0.5f, 0.5f, 1};
  for (size_t row = 0; row < 3; ++row) {
    for (size_t column = 0; column < 3; ++column) {
      // The middle column and row take a part of zero size at 0.5, which stretches the disc's
      // centre. Rows run down while v runs up: row 0 takes v from 0.5 to 1.
      DrawQuad({xs[column], ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]},
               {kPlaces[column], 1 - kPlaces[row + 1], kPlaces[column + 1] - kPlaces[column],
                kPlaces[row + 1] - kPlaces[row]},
               color);
    }
  }
}

}  // namespace host
