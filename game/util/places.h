#pragma once

namespace game {

/// A column and a row, or a step by so many of them.
struct Cell {
  int x = 0, y = 0;

  constexpr bool operator==(const Cell&) const = default;
  constexpr Cell operator+(Cell step) const { return {x + step.x, y + step.y}; }
  constexpr Cell operator-(Cell step) const { return {x - step.x, y - step.y}; }
};

inline constexpr Cell kNoCell{-1, -1};

/// A place on the screen, or on a map as it is drawn.
struct Pixel {
  int x = 0, y = 0;

  constexpr bool operator==(const Pixel&) const = default;
  constexpr Pixel operator+(Pixel step) const { return {x + step.x, y + step.y}; }
  constexpr Pixel operator-(Pixel step) const { return {x - step.x, y - step.y}; }
};

}  // namespace game
