#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "framework/forms/library/library_form_base.h"
#include "framework/util/geometry/rect.h"

namespace velmo::loom {

/// The program's own list of languages, for builds whose device has no chooser.
class LanguageSelectForm : public LibraryFormBase {
 public:
  using OptionalText = std::optional<std::u16string>;
  /// The number of the chosen row first; nothing when the player left with back.
  using Results = std::array<OptionalText, 2>;

  /// `index` is the row of the current language. Where the player's own pack lies is for the
  /// device's chooser to show.
  LanguageSelectForm(std::vector<std::u16string> languages, int index,
                     const OptionalText& customPackLocation);

  const Results& GetResults() const { return results_; }

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool OnTouchEvent(TouchEvent& e) override;

 private:
  struct Layout;

  void MoveByKeys();
  Layout MakeLayout(SizeF screen) const;
  /// From the corner of the window.
  RectF GetRow(const Layout& layout, int row) const;
  void AddRowTouches(const Layout& layout, float left, float top) const;
  void DrawList(Graphics& g, const Layout& layout, float left, float top) const;
  void DrawRow(Graphics& g, int row, float x, float y, const Layout& layout) const;

  const std::vector<std::u16string> langs_;
  const int index_;
  const bool draw2rows_;  // in two columns
  Results results_;
};

}  // namespace velmo::loom
