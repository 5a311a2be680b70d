/*
 * Finds the soft key that means Back or Menu by its label. Labels set on the canvas become visible
 * to the search through UpdateSoftLabel, while the Regist methods collect the words, in lower
 * case, that carry each meaning. FindSoftKey compares the two and yields a key mask that KeyDown
 * accepts, or -1.
 */
#include <algorithm>

#include "framework/input/canvas/canvas.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

using Labels = std::vector<std::u16string>;

void Regist(Labels& labels, std::u16string_view label) {
  std::u16string lower = StringEx::ToLowerCase(label);
  if (std::find(labels.begin(), labels.end(), lower) == labels.end()) {
    labels.push_back(std::move(lower));
  }
}

void Unregist(Labels& labels, std::u16string_view label) {
  const auto found = std::find(labels.begin(), labels.end(), StringEx::ToLowerCase(label));
  if (found != labels.end()) labels.erase(found);
}

}  // namespace

void Canvas::SetSoftLabel(SoftLabel sk1, SoftLabel sk2, SoftLabel sk3, SoftLabel sk4) {
  softLabel_ = {std::move(sk1), std::move(sk2), std::move(sk3), std::move(sk4)};
}

void Canvas::SetSoftLabel(int type, SoftLabel label) {
  // An index past the four labels throws. Unlike the setter for all four, this one shows the label
  // at once.
  softLabel_.at(static_cast<size_t>(type)) = std::move(label);
  UpdateSoftLabel();
}

void Canvas::UpdateSoftLabel() {
  showSoftLabel_ = softLabel_;
}

void Canvas::RegistBackSoftLabel(std::u16string_view label) {
  Regist(backSoftLabels_, label);
}
void Canvas::RegistMenuSoftLabel(std::u16string_view label) {
  Regist(menuSoftLabels_, label);
}
void Canvas::UnregistBackSoftLabel(std::u16string_view label) {
  Unregist(backSoftLabels_, label);
}
void Canvas::UnregistMenuSoftLabel(std::u16string_view label) {
  Unregist(menuSoftLabels_, label);
}

int Canvas::FindSoftKey(const Labels& meanings, size_t keys) const {
  std::array<SoftLabel, 4> shown;
  // The count may be at most 4. A soft key without a label stays empty and matches no word.
  for (size_t i = 0; i < keys; ++i) {
    if (showSoftLabel_[i]) shown[i] = StringEx::ToLowerCase(*showSoftLabel_[i]);
  }
  for (const std::u16string& meaning : meanings) {
    const auto key = std::find(shown.begin(), shown.end(), meaning);
    // Words registered earlier win over later ones; a match on the third soft key gives KEY_SOFT1
    // << 2.
    if (key != shown.end()) return KEY_SOFT1 << (key - shown.begin());
  }
  return -1;
}

int Canvas::GetShowBackSoftKey() const {
  return FindSoftKey(backSoftLabels_, 2);
}
int Canvas::GetShowMenuSoftKey() const {
  return FindSoftKey(menuSoftLabels_, 2);
}

}  // namespace velmo::loom
