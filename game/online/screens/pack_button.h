#pragma once

#include "framework/resources/zuvareza.h"
#include "game/util/framework.h"
#include "game/util/places.h"

namespace game {

/// A round button from the framework's pictures, which one screen draws to lead to another. It is
/// known by its touch value.
struct PackButton {
  /// Near the edges of the view that the anchor names.
  static Pixel Place(int anchor);

  /// At a point of the view, wherever the origin is.
  void Draw(Graphics& g, Pixel at) const;
  /// Every event on the button is its own; it acts when the finger lifts.
  bool Owns(const TouchEvent& e) const;

  Zuvareza::Animation picture;
  int value;
};

}  // namespace game
