/*
 * Boils the drawing state down to bits in one integer and derives the shader from those bits
 * alone. `Init` reads the state, `GetNameId` packs it, and `ShaderManager::Find` hands the id to
 * `GetCode` the first time it is asked for and keeps the result. States with equal ids share a
 * shader, so a setting that is to change the shader must show in the id.
 */
#include "framework/graphics/mesh/shader_builder.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/resources/image/image.h"
#include "framework/util/log.h"
#include "host/base/text.h"

namespace velmo::loom {
namespace {

using host::BlendFactor;
using host::Blending;

constexpr int kGeometry = 2000, kAlphaTest = 2450, kTransparent = 3000;

bool Has(int nameId, int bits) {
  return (nameId & bits) != 0;
}

Blending GetBlending(int nameId) {
  using enum BlendFactor;
  const bool add = Has(nameId, ShaderBuilder::NAMEBIT_ADD);
  const bool sub = Has(nameId, ShaderBuilder::NAMEBIT_SUB);
  if (!add && !sub && Has(nameId, ShaderBuilder::NAMEBIT_OPAQUE)) return {};
  Blending blending{.enabled = true,
                    .source = kSourceAlpha,
                    .target = kOneMinusSourceAlpha,
                    .source_alpha = kOne,
                    .target_alpha = kOneMinusSourceAlpha};
  if ((add || sub) && Has(nameId, ShaderBuilder::NAMEBIT_INDEX2)) {
    // Nothing of the source's colour arrives, it only dims the target: source alpha 0.25 leaves
    // 0.75 of it. Returns here so that `sub` doesn't change the factors.
    blending.source = kZero;
    return blending;
  }
  if ((add || sub) && Has(nameId, ShaderBuilder::NAMEBIT_INDEX1)) {
    // The target is kept in full and the source, weighted by its alpha, comes on top.
    blending.target = blending.target_alpha = kOne;
    blending.source_alpha = kSourceAlpha;
  }
  if (sub) {
    // Target minus source times its alpha; at INDEX0 this replaces the usual fading of the target.
    blending.target = kOne;
    blending.operation = Blending::Operation::kTargetMinusSource;
  }
  return blending;
}

host::Shader GetClearCode(int nameId) {
  // No depth test, so what lies in the target already can't hold the clear back.
  host::Shader shader{.render_queue = kGeometry, .depth_test = false};
  shader.depth_write = Has(nameId, ShaderBuilder::NAMEBIT_CLEAR_DEPTH);
  shader.color_write = Has(nameId, ShaderBuilder::NAMEBIT_CLEAR_COLOR);
  if (Has(nameId, ShaderBuilder::NAMEBIT_CLEAR_STENCIL)) {
    shader.clipping = host::Shader::Clipping::kWrite;
  }
  return shader;
}

host::Shader GetClipCode(int nameId) {
  const bool textured = Has(nameId, ShaderBuilder::NAMEBIT_TEXTURE);
  host::Shader shader{
      .render_queue = kTransparent, .textured = textured, .vertex_color = !textured};
  // A textured figure gets its outline from the image, as pixels that fail this test write no clip
  // value.
  shader.alpha_test = host::Shader::AlphaTest::kVisible;
  shader.clipping = host::Shader::Clipping::kWrite;
  shader.stencil_value = Has(nameId, ShaderBuilder::NAMEBIT_MASKMODE) ? 0 : 1;
  shader.color_write = false;
  return shader;
}

host::Shader GetDrawingCode(int nameId) {
  using AlphaTest = host::Shader::AlphaTest;
  host::Shader shader{.render_queue = kGeometry};
  shader.textured = Has(nameId, ShaderBuilder::NAMEBIT_TEXTURE);
  shader.vertex_color = !Has(nameId, ShaderBuilder::NAMEBIT_UNTICOLOR);
  shader.tint = shader.textured && Has(nameId, ShaderBuilder::NAMEBIT_BLEND);
  if (Has(nameId, ShaderBuilder::NAMEBIT_USECLIP)) {
    shader.clipping = host::Shader::Clipping::kInside;
  }
  shader.blending = GetBlending(nameId);
  if (Has(nameId, ShaderBuilder::NAMEBIT_GUI)) {
    shader.depth_test = false;  // drawn at once, in order, with nothing in front
    return shader;
  }
  if (Has(nameId, ShaderBuilder::NAMEBIT_TRANSPARENT)) {
    shader.render_queue = kTransparent;
  } else {
    shader.depth_write = true;
    if (Has(nameId, ShaderBuilder::NAMEBIT_ALPHATEST)) {
      shader.render_queue = kAlphaTest;
      shader.alpha_test = AlphaTest::kVisible;
    }
  }
  // Comes with the transparent bit here, so the queue is 2999 and these sort ahead of the other
  // transparent ones.
  if (Has(nameId, ShaderBuilder::NAMEBIT_INDEX2)) --shader.render_queue;
  // Set last, as each half replaces the test chosen above.
  if (Has(nameId, ShaderBuilder::NAMEBIT_OPATRANS1)) shader.alpha_test = AlphaTest::kOpaque;
  if (Has(nameId, ShaderBuilder::NAMEBIT_OPATRANS2)) shader.alpha_test = AlphaTest::kTranslucent;
  return shader;
}

}  // namespace

void ShaderBuilder::Init(const Graphics& g, Image* img, std::span<const host::Color> colors,
                         float alpha, bool clipRegion, int opaTransOrder) {
  useTexture = img != nullptr;
  renderOperator = g.GetRenderModeOperator();
  renderSrcAlpha = g.GetRenderModeSrcRatio();
  renderDstAlpha = g.GetRenderModeDstRatio();
  // Adding the full source to none of the target is plain replacement. Folded here, so the tests
  // for OP_REPL below also catch it.
  if (renderOperator == Graphics::OP_ADD && renderSrcAlpha >= 255 && renderDstAlpha == 0) {
    renderOperator = Graphics::OP_REPL;
  }
  isGUI = g.IsRenderGUIMode();
  setClip = clipRegion || g.IsSetFigureClip();
  useBlendColor = !setClip && g.GetBlendMode() == Graphics::BLEND_COLOR;
  useClip = g.IsClipEnable();
  maskMode = g.IsSetFigureClip() && g.IsFigureClipMask();

  const auto isWhite = [](const host::Color& c) { return c.r >= 1 && c.g >= 1 && c.b >= 1; };
  // Only where vertex colours can't change the result, as the shader will then read none. An empty
  // `colors` passes too, since `all_of` is true for no elements.
  untiColor = alpha >= 0.99f && img && !setClip && renderOperator == Graphics::OP_REPL &&
              renderSrcAlpha > 254 && g.GetBlendMode() == Graphics::BLEND_NONE &&
              std::all_of(colors.begin(), colors.end(), isWhite);

  this->opaTransOrder = opaTransOrder;
  // Later lines override earlier ones: the half asked for beats the image's own type, any operator
  // but replace makes it transparent, and then alpha decides. An opaque image drawn with replace
  // becomes transparent at alpha 0.5, alpha tested at 0, and stays opaque at 1.
  alphaType = opaTransOrder >= 1 ? opaTransOrder : img ? img->GetAlphaType() : -1;
  if (renderOperator != Graphics::OP_REPL) alphaType = Image::ALPHATYPE_TRANSPARENT;
  if (alpha < 0.01f) {
    if (alphaType == Image::ALPHATYPE_OPAQUE) alphaType = Image::ALPHATYPE_ALPHATEST;
  } else if (alpha <= 0.99f) {
    alphaType = Image::ALPHATYPE_TRANSPARENT;
  }
}

int ShaderBuilder::GetNameId() const {
  int id = (isGUI ? NAMEBIT_GUI : 0) | (useTexture ? NAMEBIT_TEXTURE : 0);
  // Writing a clip figure doesn't depend on colour, blending or alpha type, so those bits are left
  // out and don't multiply the shaders.
  if (setClip) return id | NAMEBIT_SETCLIP | (maskMode ? NAMEBIT_MASKMODE : 0);
  if (useClip) id |= NAMEBIT_USECLIP;
  if (useBlendColor) id |= NAMEBIT_BLEND;
  if (untiColor) id |= NAMEBIT_UNTICOLOR;
  const bool fades = renderSrcAlpha + renderDstAlpha == 255;
  if (renderOperator == Graphics::OP_SUB) {
    // Ratios 100 and 155 sum to 255 and give INDEX0, 255 and 255 give INDEX1, 0 and 200 give
    // INDEX2.
    id |= NAMEBIT_SUB | (fades                ? NAMEBIT_INDEX0
                         : renderSrcAlpha < 1 ? NAMEBIT_INDEX2
                                              : NAMEBIT_INDEX1);
  } else if (renderOperator == Graphics::OP_ADD) {
    id |= NAMEBIT_ADD | (fades                   ? NAMEBIT_INDEX0
                         : renderDstAlpha == 255 ? NAMEBIT_INDEX1
                                                 : NAMEBIT_INDEX2);
  } else if (alphaType == Image::ALPHATYPE_OPAQUE) {
    id |= NAMEBIT_OPAQUE;
  }
  // `GetDrawingCode` returns early for GUI as well, so the bits below would only split equal
  // shaders under different ids.
  if (isGUI) return id;
  if (alphaType == Image::ALPHATYPE_TRANSPARENT) id |= NAMEBIT_TRANSPARENT;
  if (alphaType == Image::ALPHATYPE_ALPHATEST) id |= NAMEBIT_ALPHATEST;
  if (opaTransOrder == 1) id |= NAMEBIT_OPATRANS1;
  if (opaTransOrder == 2) id |= NAMEBIT_OPATRANS2;
  return id;
}

// At least one part must be set: an empty mask gives 0, which `GetCode` takes for a drawing.
int ShaderBuilder::GetClearId(host::Renderer::ClearMask clear) {
  return (clear.color ? NAMEBIT_CLEAR_COLOR : 0) | (clear.depth ? NAMEBIT_CLEAR_DEPTH : 0) |
         (clear.stencil ? NAMEBIT_CLEAR_STENCIL : 0);
}

// An opaque image gives "Velmo/Texture-Opaque", an added one with INDEX1
// "Velmo/Texture-Add1-Trans".
std::string ShaderBuilder::GetName(int nameId) {
  std::string name = "Velmo/";
  const auto add = [&](int bits, const char* part) {
    if ((nameId & bits) == bits) name += part;
  };
  if (Has(nameId, NAMEBIT_CLEAR)) {
    name += "Clear/";
    add(NAMEBIT_CLEAR_COLOR, "Color");
    add(NAMEBIT_CLEAR_DEPTH, "Depth");
    add(NAMEBIT_CLEAR_STENCIL, "Stencil");
    return name;
  }
  add(NAMEBIT_GUI, "GUI/");
  if (Has(nameId, NAMEBIT_SETCLIP)) name += Has(nameId, NAMEBIT_MASKMODE) ? "Mask/" : "Clip/";
  add(NAMEBIT_UNTICOLOR, "Unc/");
  add(NAMEBIT_USECLIP, "Clipped");
  name += Has(nameId, NAMEBIT_TEXTURE) ? "Texture" : "Shape";
  add(NAMEBIT_BLEND, "Blend");
  add(NAMEBIT_ADD, "-Add");
  add(NAMEBIT_SUB, "-Sub");
  add(NAMEBIT_INDEX0, "0");
  add(NAMEBIT_INDEX1, "1");
  add(NAMEBIT_INDEX2, "2");
  add(NAMEBIT_OPAQUE, "-Opaque");
  add(NAMEBIT_TRANSPARENT, "-Trans");
  add(NAMEBIT_ALPHATEST, "-Alpha");
  add(NAMEBIT_OPATRANS1, "OT1");
  add(NAMEBIT_OPATRANS2, "OT2");
  return name;
}

host::Shader ShaderBuilder::GetCode(int nameId) {
  host::Shader shader = Has(nameId, NAMEBIT_CLEAR)     ? GetClearCode(nameId)
                        : Has(nameId, NAMEBIT_SETCLIP) ? GetClipCode(nameId)
                                                       : GetDrawingCode(nameId);
  shader.name = GetName(nameId);
  return shader;
}

ShaderManager& ShaderManager::GetInstance() {
  static ShaderManager manager;
  return manager;
}

const std::shared_ptr<const host::Shader>& ShaderManager::Find(int nameId) {
  // The lookup leaves an empty slot for a new id, so building and logging happen once an id.
  std::shared_ptr<const host::Shader>& shader = shaders_[nameId];
  if (!shader) {
    shader = std::make_shared<const host::Shader>(ShaderBuilder::GetCode(nameId));
    Log::Info(u"ｼｪｰﾀﾞｰのﾗﾝﾀｲﾑ生成:" + host::ToUtf16(shader->name));
  }
  return shader;
}

}  // namespace velmo::loom
