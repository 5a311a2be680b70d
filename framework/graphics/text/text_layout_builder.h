#pragma once

#include "framework/graphics/text/text_layout.h"

namespace velmo::loom {

/// Walks through the text once and places its blocks line by line.
class TextLayout::Builder {
 public:
  Builder(TextLayout& layout, const Font& font);
  void Build();

 private:
  void PlaceItem(const Markup::Item& item);
  void PlaceLetters(const Markup::Item& item);
  void PlaceLetter(const Markup::Item& item, size_t index);
  void PlaceIcon(const Markup::Item& item);
  void ApplyTag(const Markup::Item& item);
  void ApplyPosition(std::u16string_view letters);
  void UpdateSize();

  /// Keeps the word that begins here whole.
  void WrapWord(const Markup::Item& item, size_t index);
  float MeasureWord(const Markup::Item& item, size_t index) const;
  float MeasureIcon(const Markup::Item& item) const;
  /// How far the letter reaches, from the last tag on.
  float Reach(const Markup::Item& item, size_t index) const { return ends_[index - item.begin]; }
  float ReachBefore(const Markup::Item& item, size_t index) const {
    return index == item.begin ? 0 : Reach(item, index - 1);
  }
  bool IsOver(float x) const;

  TextBlock& AddBlock();
  /// The last block ends there.
  void MoveTo(float x);
  void FinishLine();
  void SkipToPage();
  void AlignVertically();
  bool IsOverArea() const;

  TextLayout& layout_;
  const Font base_;
  const bool japaneseStyle_;
  bool wordWrap_;  // lines break at spaces

  // What the tags so far ask for.
  Font font_;
  int color_;
  std::optional<int> borderColor_;
  int blink_ = 0;
  int anchor_;
  bool pageBreak_ = false;

  std::vector<float> ends_;  // how far each letter of the item reaches
  float x_ = 0, y_ = 0;      // where the next letter goes
  int lineHeight_;
  const float trailingGap_;  // may stand beyond the box
  size_t lineStart_ = 0;     // the line's first block
  bool newBlock_ = true;     // the next letter begins one
  float blockReach_ = 0;     // how far the letters before the block reach
  bool wordStart_ = true;
  bool seen_ = false;  // there was a letter that can be seen
};

}  // namespace velmo::loom
