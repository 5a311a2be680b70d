#include "framework/graphics/text/font.h"

#include <array>
#include <vector>

namespace velmo::loom {
namespace {

constexpr std::array kHeights{12, 24, 30};  // of the preset sizes

int requested_scale = 100;  // percent
float requested_offset = 0;

std::vector<bool> localize_settings;
bool localize_locked = false;

}  // namespace

Font::Font() : fontScale_(requested_scale) {
  Init();
}

void Font::Init() {
  face_ = FACE_PROPORTIONAL;
  SetSize(SIZE_SMALL, true);
  SetStyle(STYLE_PLAIN);
}

void Font::Set(const Font& font) {
  useFontTexture_ = font.useFontTexture_;
  SetSize(font.size_, font.usePreset_);
  SetStyle(font.style_);
}

bool Font::Equals(const Font& font) const {
  return face_ == font.face_ && size_ == font.size_ && style_ == font.style_;
}

void Font::SetSize(int size, bool usePreset) {
  usePreset_ = usePreset;
  size_ = size;
  const auto preset = static_cast<size_t>(size);
  usedSize_ = (usePreset && preset < kHeights.size() ? kHeights[preset] : size) * fontScale_ / 100;
}

void Font::SetStyle(int style) {
  style_ = style;
}

host::FontStyle Font::GetFontStyle() const {
  return static_cast<host::FontStyle>(style_);
}

void Font::AdjustFontSize(float scaleRatio) {
  UpdateFontScale();
  scale_ = scaleRatio / 100;
}

void Font::UpdateFontScale() {
  if (fontScale_ == requested_scale) return;
  fontScale_ = requested_scale;
  SetSize(size_, true);
}

float Font::GetOffset() const {
  return requested_offset * static_cast<float>(usedSize_) / 12;
}

void Font::SetScale(int percent) {
  requested_scale = percent;
}
void Font::SetOffset(float offset) {
  requested_offset = offset;
}

void Font::PushLocalizeSetting(bool scale) {
  localize_settings.push_back(scale);
}
void Font::PopLocalizeSetting() {
  if (!localize_settings.empty()) localize_settings.pop_back();
}
void Font::ClearLocalizeSettings() {
  localize_settings.clear();
}
void Font::LockLocalizeSetting() {
  localize_locked = true;
}
void Font::UnlockLocalizeSetting() {
  localize_locked = false;
}

}  // namespace velmo::loom
