#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"

namespace velmo::loom {
namespace {

thread_local std::vector<bool> auto_text_layout;

}  // namespace

void Graphics::SetFont(const Font& f) {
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
  auto_text_layout.push_back(enable);
}

bool Graphics::PopAutoTextLayout() {
  return PopFrom(auto_text_layout).value_or(autoTextLayout_);
}

bool Graphics::PeekAutoTextLayout() {
  return auto_text_layout.empty() ? autoTextLayout_ : auto_text_layout.back();
}

void Graphics::ClearAutoTextLayout() {
  auto_text_layout.clear();
}

}  // namespace velmo::loom
