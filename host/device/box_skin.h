#pragma once

#include <array>
#include <memory>

#include "host/base/geometry.h"
#include "host/gpu/texture.h"

namespace host {

/// How the package dresses the device's boxes: a picture for each part, whose corners stay while
/// its middle stretches, and the colours of what is written on them. They lie in "Data/boxes".
class BoxSkin {
 public:
  enum Part { kCard, kTitle, kButton, kMainButton, kField, kMark, kParts };
  enum Ink { kTitleInk, kTextInk, kButtonInk, kMainButtonInk, kMarkInk, kInks };

  /// None when the package lacks one of the pictures: the boxes are plain then.
  static const BoxSkin* Get();
  static std::unique_ptr<BoxSkin> Load();

  /// A dot of the picture becomes a square of that many pixels.
  void Draw(Part part, const Area& at, float dot) const;
  const Color& Of(Ink ink) const { return inks_[ink]; }

 private:
  std::array<std::shared_ptr<PixelTexture>, kParts> parts_;
  std::array<Color, kInks> inks_;
};

}  // namespace host
