/*
 * Holds the four side widths of a box, once in whole numbers and once in floats. Both take
 * equality, text and streaming from ValueType, which reaches the numbers through Fields and the
 * names through NAMES. Going from Padding to PaddingF is implicit; the way back has to be asked
 * for, because it loses fractions. Both conversions carry the empty mark along.
 */
#pragma once

#include <cstdint>
#include <tuple>

#include "framework/util/geometry/size.h"
#include "framework/util/geometry/value_type.h"

namespace velmo::loom {

/// The space between the sides of a box and what is inside.
struct Padding : ValueType<Padding> {
  static const Padding Null;
  static constexpr const char16_t* NAMES[] = {u"Left", u"Top", u"Right", u"Bottom"};

  constexpr Padding() : Padding(0) {}
  // Explicit, so that a bare number doesn't turn into a padding unnoticed.
  constexpr explicit Padding(int32_t all) : Padding(all, all, all, all) {}
  constexpr Padding(int32_t left, int32_t top, int32_t right, int32_t bottom, bool empty = false)
      : ValueType(empty), Left(left), Top(top), Right(right), Bottom(bottom) {}
  /// The numbers only: an empty padding stays empty.
  constexpr void Set(int32_t all) { Set(all, all, all, all); }
  constexpr void Set(int32_t left, int32_t top, int32_t right, int32_t bottom) {
    *this = Padding(left, top, right, bottom, empty_);
  }

  /// What both sides take together.
  constexpr loom::Size Size() const { return {Left + Right, Top + Bottom}; }

  // Same order as NAMES, since ToString pairs them by position; it is also the order in the
  // stream.
  constexpr auto Fields() { return std::tie(Left, Top, Right, Bottom); }
  constexpr auto Fields() const { return std::tie(Left, Top, Right, Bottom); }

  int32_t Left, Top, Right, Bottom;
};

struct PaddingF : ValueType<PaddingF> {
  static const PaddingF Null;
  static constexpr const char16_t* NAMES[] = {u"Left", u"Top", u"Right", u"Bottom"};

  constexpr PaddingF() : PaddingF(0) {}
  constexpr explicit PaddingF(float all) : PaddingF(all, all, all, all) {}
  constexpr PaddingF(float left, float top, float right, float bottom, bool empty = false)
      : ValueType(empty), Left(left), Top(top), Right(right), Bottom(bottom) {}
  constexpr PaddingF(const Padding& p)  // NOLINT: every padding has fractions, if only 0
      : PaddingF(static_cast<float>(p.Left), static_cast<float>(p.Top), static_cast<float>(p.Right),
                 static_cast<float>(p.Bottom), p.IsEmpty()) {}
  /// Each side is cut towards 0.
  constexpr explicit operator Padding() const {
    // Left 2.7 becomes 2 and -2.7 becomes -2. The cast is only defined for values that fit an
    // int32_t.
    return Padding(static_cast<int32_t>(Left), static_cast<int32_t>(Top),
                   static_cast<int32_t>(Right), static_cast<int32_t>(Bottom), empty_);
  }
  constexpr void Set(float all) { Set(all, all, all, all); }
  constexpr void Set(float left, float top, float right, float bottom) {
    *this = PaddingF(left, top, right, bottom, empty_);
  }

  // Left 1.5 and Right 2 give the width 3.5.
  constexpr SizeF Size() const { return {Left + Right, Top + Bottom}; }

  constexpr auto Fields() { return std::tie(Left, Top, Right, Bottom); }
  constexpr auto Fields() const { return std::tie(Left, Top, Right, Bottom); }

  float Left, Top, Right, Bottom;
};

// Defined after the struct, because a constexpr object needs its complete type.
inline constexpr Padding Padding::Null{0, 0, 0, 0, true};
inline constexpr PaddingF PaddingF::Null{0, 0, 0, 0, true};

}  // namespace velmo::loom
