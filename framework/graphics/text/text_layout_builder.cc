/*
 * Places the items of the parsed markup from left to right and breaks them into lines, writing the
 * blocks into the layout. Letters and icons advance x_ within the line, while other tags change
 * the font, colour or anchor that later blocks copy. Until FinishLine runs, a block's x counts
 * from the start of its line and its y isn't set; FinishLine aligns the line across and moves y_
 * down. Vertical alignment has to wait until the height of the whole text is known. The running
 * state is never reset, so each pass needs a new Builder.
 */
#include "framework/graphics/text/text_layout_builder.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "framework/graphics/graphics.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"

namespace velmo::loom {
namespace {

using Tag = Markup::Tag;

constexpr int kLargestSize = 255;

bool IsHanging(char16_t letter) {
  return letter == u'、' || letter == u'。';
}

}  // namespace

TextLayout::Builder::Builder(TextLayout& layout, const Font& font)
    : layout_(layout),
      base_(font),
      japaneseStyle_(Language::IsJapaneseStyleTextLayout()),
      wordWrap_(!japaneseStyle_ && layout.multiLine_),
      font_(font),
      color_(layout.color_),
      anchor_(layout.anchor_),
      lineHeight_(font.GetHeight()),
      trailingGap_(font.GetTrailingGap()) {}

void TextLayout::Builder::Build() {
  layout_.textBlocks_.clear();
  layout_.textWidth_ = 0;
  for (const Markup::Item& item : layout_.markup_.items) PlaceItem(item);
  // A page break at the very end has no next line to move, and would distort the height that
  // AlignVertically takes from y_.
  pageBreak_ = false;
  FinishLine();
  y_ -= static_cast<float>(layout_.lineSpace_);  // none below the last line
  AlignVertically();
  layout_.overArea_ = IsOverArea();
}

void TextLayout::Builder::PlaceItem(const Markup::Item& item) {
  if (item.tag == Tag::Letters) return PlaceLetters(item);
  // Each tag ends the block, even one that changes no style, because the reaches in ends_ count
  // from the start of their own item.
  newBlock_ = true;
  if (item.tag == Tag::LineBreak) {
    FinishLine();
  } else if (item.IsIcon()) {
    PlaceIcon(item);
  } else {
    ApplyTag(item);
  }
}

void TextLayout::Builder::PlaceLetters(const Markup::Item& item) {
  const std::u16string_view letters = layout_.markup_.letters;
  // The item is shaped as a whole and its ends, given in ems, are scaled to the font: 0.5 at an em
  // of 20 is 10.
  ends_ = font_.Shape(letters.substr(item.begin, item.end - item.begin)).ends;
  const float em = font_.GetEm();
  for (float& end : ends_) end *= em;
  for (size_t i = item.begin; i < item.end; ++i) {
    const bool joins = Reach(item, i) <= ReachBefore(item, i);  // marks, and halves of pairs
    if (!joins) {
      // Whatever doesn't reach further than the letter before it gets no place of its own and
      // can't be parted from it by a line break.
      PlaceLetter(item, i);
    } else if (!newBlock_) {
      TextBlock& block = layout_.textBlocks_.back();
      block.length = i + 1 - block.start;
    }
  }
}

void TextLayout::Builder::PlaceLetter(const Markup::Item& item, size_t index) {
  const char16_t letter = layout_.markup_.letters[index];
  const bool space = letter == u' ';
  // Has to come first, since it may finish the line and so change x_ and newBlock_.
  if (wordStart_ && !space) WrapWord(item, index);

  const float before = ReachBefore(item, index), reach = Reach(item, index);
  // Measured from the start of the block, not from x_, which a hanging letter doesn't move. In a
  // box of 100 without a trailing gap, five letters of 20 fill the line and a "。" hangs at 120;
  // the next letter would reach 140 and so breaks the line.
  float right =
      newBlock_ ? x_ + reach - before : layout_.textBlocks_.back().x + reach - blockReach_;
  const bool hangs = layout_.format_ && IsHanging(letter) && IsOver(right);
  // At x_ = 0 a letter stays even if it is wider than the box, as a new line would give it no more
  // room.
  if (IsOver(right) && !hangs && x_ > 0) {
    FinishLine();
    if (space && !japaneseStyle_) {  // the line break stands for it
      wordStart_ = true;
      return;
    }
    right = reach - before;
  }
  if (newBlock_) {
    newBlock_ = false;
    blockReach_ = before;
    AddBlock().start = index;
  }
  TextBlock& block = layout_.textBlocks_.back();
  block.length = index + 1 - block.start;
  if (!hangs) MoveTo(right);
  seen_ = seen_ || !IsBlank(letter);
  if (space) wordStart_ = !japaneseStyle_;
}

void TextLayout::Builder::PlaceIcon(const Markup::Item& item) {
  // The index is of no use here: MeasureWord reads it only for an item of letters.
  if (wordStart_) WrapWord(item, 0);
  const float width = MeasureIcon(item);
  if (IsOver(x_ + width) && x_ > 0) FinishLine();
  AddBlock().icon = &item;
  MoveTo(x_ + width);
}

// Tags don't nest. An end tag goes back to what the layout started with: after two colours in a
// row, one end tag restores the layout's own.
void TextLayout::Builder::ApplyTag(const Markup::Item& item) {
  switch (item.tag) {
    case Tag::Color:
      color_ = item.Number() | Graphics::BLACK;
      break;
    case Tag::EndColor:
      color_ = layout_.color_;
      break;
    case Tag::Size:
      font_.SetSize(std::clamp(item.Number(), 0, kLargestSize), true);
      UpdateSize();
      break;
    case Tag::EndSize: {
      // The style has an end tag of its own, so it outlives the return to the base font.
      const int style = font_.GetStyle();
      font_ = base_;
      font_.SetStyle(style);
      UpdateSize();
      break;
    }
    case Tag::Style:
      font_.SetStyle(std::clamp(item.Number(), Font::STYLE_PLAIN, Font::STYLE_ITALIC));
      break;
    case Tag::EndStyle:
      font_.SetStyle(base_.GetStyle());
      break;
    case Tag::Blink:
      blink_ = item.Number();
      break;
    case Tag::EndBlink:
      blink_ = 0;
      break;
    case Tag::Position:
      ApplyPosition(item.name);
      break;
    case Tag::Outline:
      borderColor_ = item.Number() | Graphics::BLACK;
      break;
    case Tag::EndOutline:
      borderColor_.reset();
      break;
    case Tag::PageBreak:
      pageBreak_ = true;
      break;
    default:
      break;
  }
}

void TextLayout::Builder::UpdateSize() {
  // A line only grows. Going from 20 to 30 and back leaves it at 30 until FinishLine starts the
  // next one.
  lineHeight_ = std::max(lineHeight_, font_.GetHeight());
}

void TextLayout::Builder::ApplyPosition(std::u16string_view letters) {
  constexpr std::pair<char16_t, int> kAnchors[] = {
      {u'l', Graphics::ANCHOR_LEFT},   {u'c', Graphics::ANCHOR_CENTER},
      {u'r', Graphics::ANCHOR_RIGHT},  {u't', Graphics::ANCHOR_TOP},
      {u'm', Graphics::ANCHOR_MIDDLE}, {u'b', Graphics::ANCHOR_BOTTOM}};
  // Each axis is replaced on its own, so one that isn't named keeps its anchor. Of two letters for
  // the same axis, the later in the table wins.
  for (const auto& [letter, anchor] : kAnchors) {
    if (letters.find(letter) == letters.npos) continue;
    const bool across = (anchor & Graphics::HORIZONTAL_ANCHORS) != 0;
    anchor_ &= across ? ~Graphics::HORIZONTAL_ANCHORS : ~Graphics::VERTICAL_ANCHORS;
    anchor_ |= anchor;
  }
  y_ = 0;
}

void TextLayout::Builder::WrapWord(const Markup::Item& item, size_t index) {
  wordStart_ = false;
  if (!wordWrap_ || !IsOver(x_ + MeasureWord(item, index))) return;
  if (!seen_) {
    // From here on lines break between any two letters. A later word that is too wide gets a line
    // of its own first, and is then broken by PlaceLetter.
    wordWrap_ = false;  // not even the first word fits
  } else if (x_ > 0) {
    FinishLine();
  }
}

float TextLayout::Builder::MeasureWord(const Markup::Item& item, size_t index) const {
  const Markup& markup = layout_.markup_;
  float width = 0;
  // A word goes on through tags, up to a space or a line break. ends_ covers just the current
  // item, so letters of later ones are measured anew.
  for (const Markup::Item* next = &item; next != markup.items.data() + markup.items.size();
       ++next) {
    if (next->tag == Tag::LineBreak) break;
    if (next->IsIcon()) width += MeasureIcon(*next);
    if (next->tag != Tag::Letters) continue;
    const size_t begin = next == &item ? index : next->begin;
    const std::u16string_view letters =
        std::u16string_view(markup.letters).substr(begin, next->end - begin);
    const size_t length = std::min(letters.find(u' '), letters.size());
    width += next == &item ? ReachBefore(item, begin + length) - ReachBefore(item, begin)
                           : font_.Measure(letters.substr(0, length));
    if (length < letters.size()) break;
  }
  return width;
}

float TextLayout::Builder::MeasureIcon(const Markup::Item& item) const {
  if (item.tag == Tag::Button) return static_cast<float>(font_.GetHeight() + 2);
  const Pictograph* const pictograph = GetPictograph(item.name);
  return pictograph ? pictograph->GetWidth(item, font_.GetHeight()) : 0;
}

bool TextLayout::Builder::IsOver(float x) const {
  // A text of a single line never wraps; MakeTextBlocks may shrink it instead.
  return layout_.multiLine_ && layout_.width_ != -1 && x > layout_.width_ + trailingGap_;
}

TextLayout::TextBlock& TextLayout::Builder::AddBlock() {
  // The reference holds only until the next block is added, which may move the vector's storage.
  TextBlock& block =
      layout_.textBlocks_.emplace_back(TextBlock{font_, color_, borderColor_, blink_});
  block.x = x_;
  return block;
}

void TextLayout::Builder::MoveTo(float x) {
  TextBlock& block = layout_.textBlocks_.back();
  block.width = x - block.x;
  x_ = x;
  layout_.textWidth_ = std::max(layout_.textWidth_, x);
}

void TextLayout::Builder::FinishLine() {
  // Without a width the room is negative, which aligns the line around the drawing position: a
  // line of 60 moves by -30 when centred and by -60 when right-aligned.
  const float room = std::max(layout_.width_, 0.0f) - x_;
  const float left = anchor_ & Graphics::ANCHOR_CENTER  ? room / 2
                     : anchor_ & Graphics::ANCHOR_RIGHT ? room
                                                        : 0;
  for (TextBlock& block : std::span(layout_.textBlocks_).subspan(lineStart_)) {
    block.x += left;
    // Smaller letters stand in the middle of a mixed line: 20 in a line of 30 moves down by 5.
    block.y = y_ + static_cast<float>((lineHeight_ - block.font.GetHeight()) / 2);
  }
  if (pageBreak_ && !layout_.autoScale_) SkipToPage();
  y_ += static_cast<float>(layout_.lineSpace_ + lineHeight_);
  lineHeight_ = font_.GetHeight();
  lineStart_ = layout_.textBlocks_.size();
  x_ = 0;
  newBlock_ = true;
  pageBreak_ = false;
}

/// Has the next line be the first of a page.
void TextLayout::Builder::SkipToPage() {
  const int step = layout_.lineSpace_ + lineHeight_;
  if (step < 1) return;
  const auto space = static_cast<float>(layout_.lineSpace_);
  const int page = std::max(1, static_cast<int>(layout_.height_ + space) / step);
  const int line = static_cast<int>(y_ / static_cast<float>(step) + 0.1f);
  const int skipped = (page - line % page) % page;
  y_ += static_cast<float>((skipped - 1) * step);
}

void TextLayout::Builder::AlignVertically() {
  const bool boxed = layout_.height_ != -1;
  const float room = (boxed ? layout_.height_ : 0) - y_;
  float top = anchor_ & Graphics::ANCHOR_MIDDLE   ? room / 2
              : anchor_ & Graphics::ANCHOR_BOTTOM ? room
                                                  : 0;
  // A text too tall for its box starts at the top edge and sticks out below only.
  if (boxed) top = std::max(top, 0.0f);
  for (TextBlock& block : layout_.textBlocks_) {
    // Letters that are a dot higher than their line would drop to the next row.
    const bool higher = block.font.GetLetters().size > block.font.GetHeight();
    block.y += boxed && higher ? std::floor(top) : top;
  }
}

bool TextLayout::Builder::IsOverArea() const {
  if (layout_.autoScale_ || layout_.width_ == -1 || layout_.height_ == -1) return false;
  return std::ranges::any_of(layout_.textBlocks_, [this](const TextBlock& block) {
    return block.x + block.width > layout_.width_ + trailingGap_ ||
           block.y + static_cast<float>(block.font.GetHeight()) > layout_.height_;
  });
}

}  // namespace velmo::loom
