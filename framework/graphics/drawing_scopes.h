#pragma once

#include <utility>

#include "framework/graphics/graphics.h"

// What drawing code changes on a context for a while, and puts back however it ends.
namespace velmo::loom {

/// Pops whatever is pushed while it lives.
class StateScope {
 public:
  explicit StateScope(Graphics& g) : g_(g) { g.BeginState(); }
  ~StateScope() { g_.EndState(); }

 private:
  Graphics& g_;
};

/// Draws from a point of its own for as long as it lives, so that pushed matrices act about it.
class LocalScope {
 public:
  LocalScope(Graphics& g, float& x, float& y) : g_(g), local_(g.CheckLocalMatrix()) {
    if (local_) g.BeginLocalCoordination(x, y);
  }
  ~LocalScope() {
    if (local_) g_.EndLocalCoordination();
  }

 private:
  Graphics& g_;
  bool local_;
};

/// Font sizes are final: languages don't change them again.
class FixedFontSize {
 public:
  FixedFontSize() { Font::PushLocalizeSetting(false); }
  ~FixedFontSize() { Font::PopLocalizeSetting(); }
};

/// Texts are drawn as they stand, whatever looks like a tag in them.
class PlainTextScope {
 public:
  PlainTextScope() { Graphics::PushAutoTextLayout(false); }
  ~PlainTextScope() { Graphics::PopAutoTextLayout(); }
};

/// Draws in another colour.
class ColorScope {
 public:
  ColorScope(Graphics& g, int color) : g_(g), color_(g.GetColor()) { g.SetColor(color); }
  ~ColorScope() { g_.SetColor(color_); }

 private:
  Graphics& g_;
  int color_;
};

/// Gives a variable another value for as long as it lives.
template <typename T>
class ValueScope {
 public:
  ValueScope(T& variable, T value)
      : variable_(variable), before_(std::exchange(variable, std::move(value))) {}
  ~ValueScope() { variable_ = std::move(before_); }

 private:
  T& variable_;
  T before_;
};

}  // namespace velmo::loom
