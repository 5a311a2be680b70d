/*
 * Keeps the current font, its texture switch and a switch for automatic text layout, each with a
 * stack for nested changes, where a pop from an empty stack changes nothing.
 */
#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"

namespace velmo::loom {
namespace {

// Each thread nests its own values; with none pushed, autoTextLayout_ counts.
thread_local std::vector<bool> autoTextLayout;

}  // namespace

void Graphics::SetFont(const Font& f) {
  // The texture switch has a stack of its own, so it outlives a change of font, also when PopFont
  // brings an old one back.
  const bool texture = font_.IsUseFontTexture();
  font_ = f;
  font_.SetUseFontTexture(texture);
  font_.UpdateFontScale();
}

void Graphics::PushFont() {
  fontStack_.push_back(font_);
}

void Graphics::PushFont(const Font& f) {
  PushFont();
  SetFont(f);
}

void Graphics::PushFont(int fontSize) {
  Font font = font_;
  font.SetSize(fontSize, true);
  PushFont(font);
}

void Graphics::PopFont() {
  if (const auto font = PopFrom(fontStack_)) SetFont(*font);
}

void Graphics::PushFontTexture(bool use) {
  useFontTextureStack_.push_back(font_.IsUseFontTexture());
  font_.SetUseFontTexture(use);
}

void Graphics::PopFontTexture() {
  if (const auto use = PopFrom(useFontTextureStack_)) font_.SetUseFontTexture(*use);
}

void Graphics::PushAutoTextLayout(bool enable) {
  autoTextLayout.push_back(enable);
}

bool Graphics::PopAutoTextLayout() {
  return PopFrom(autoTextLayout).value_or(autoTextLayout_);
}

bool Graphics::PeekAutoTextLayout() {
  return autoTextLayout.empty() ? autoTextLayout_ : autoTextLayout.back();
}

void Graphics::ClearAutoTextLayout() {
  autoTextLayout.clear();
}

}  // namespace velmo::loom
