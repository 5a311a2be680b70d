/*
 * Reads a format of up to four fields, "size,x,y,anchor", and applies it to the values a caller
 * would use otherwise. A missing or blank field leaves the caller's value as it is. A place is
 * either a number that replaces the basis or an operator with a number that changes it.
 */
#include "framework/graphics/text/text_format.h"

#include "framework/graphics/graphics.h"
#include "framework/lang/code_text.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

/// Takes the next field off a list separated by commas.
std::u16string_view CutTrimmedField(std::u16string_view& list) {
  const size_t comma = list.find(u',');
  const std::u16string_view field = TrimBlanks(list.substr(0, comma));
  // Behind the last field the list is empty, so the fields that are missing read as empty too.
  list = comma == list.npos ? std::u16string_view() : list.substr(comma + 1);
  return field;
}

int ReadNumberOrNone(std::u16string_view field) {
  return field.empty() ? -1 : JInteger::ParseInt(field);
}

}  // namespace

// Each initializer cuts the next field off `format`. Members are initialized in the order of their
// declaration, which must therefore stay that of the fields.
TextFormat::TextFormat(std::u16string_view format)
    : font_(ReadNumberOrNone(CutTrimmedField(format))),
      x_(ReadRule(CutTrimmedField(format))),
      y_(ReadRule(CutTrimmedField(format))),
      anchor_(ReadNumberOrNone(CutTrimmedField(format))) {}

std::optional<TextFormat::Rule> TextFormat::ReadRule(std::u16string_view field) {
  if (field.empty()) return std::nullopt;
  Rule rule;
  // A leading sign is an operator: "-5" means five less than the basis, not the place -5.
  if (std::u16string_view(u"+-*/").find(field[0]) != field.npos) {
    rule.operation = field[0];
    field.remove_prefix(1);
  }
  // Cut to tenths: "*1.5" is kept as 15 and turns a basis of 10 into 15, while "0.25" counts as
  // 0.2.
  rule.tenths = static_cast<int>(JFloat::ParseFloat(field) * 10);
  return rule;
}

float TextFormat::Apply(const std::optional<Rule>& rule, float basis) {
  if (!rule) return basis;
  const float value = static_cast<float>(rule->tenths) / 10;
  switch (rule->operation) {
    case u'+':
      return basis + value;
    case u'-':
      return basis - value;
    case u'*':
      return basis * value;
    case u'/':
      return basis / value;
    default:
      return value;
  }
}

int TextFormat::GetAnchor(int anchor) const {
  if (anchor_ == -1) return anchor;
  // Clears only the directions that the format names, so a format with just a horizontal anchor
  // keeps the caller's vertical one.
  for (const int kind : {Graphics::HORIZONTAL_ANCHORS, Graphics::VERTICAL_ANCHORS}) {
    if (anchor_ & kind) anchor &= ~kind;
  }
  return anchor | anchor_;
}

}  // namespace velmo::loom
