#pragma once

#include <string>
#include <string_view>

#include "game/screens/sub/sub_screen.h"

namespace game {

/// The blue window in which what a piece of gear adds to the six values rises into place. The
/// select key first hurries it and then closes it. A derived screen says what the numbers are.
class BonusWindow : public SubScreen {
 public:
  void Init() final;
  void Update() final;
  void Draw(Graphics& g) final;

 protected:
  /// Up to `lastHurried`, a press only brings it to rest.
  BonusWindow(std::u16string_view title, int lastHurried)
      : title_(title), lastHurried_(lastHurried) {}

  /// It rises last, below the values.
  void DrawFootnote(Graphics& g, std::u16string_view text) const;

 private:
  /// `param` is one of `Equip::PARAM_`.
  virtual int GetBonus(int param) const = 0;
  virtual void DrawRemarks(Graphics& g) const = 0;
  virtual void Leave() {}

  /// How far below its place something that rises from `depth` still is.
  int Below(int depth) const;
  void DrawBonus(Graphics& g, int param) const;

  const std::u16string title_;
  const int lastHurried_;
  int frame_ = 0;
};

}  // namespace game
