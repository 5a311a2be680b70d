/*
 * Turns spreadsheet-like lines of a language pack into plain text. ResolveFormulas walks the
 * records in rising order over a SharedLines, which works on its own copy of the lines and writes
 * to the records at the very end. A line that is a bare reference makes its record share the other
 * record's lines. Another formula goes through EvaluateFormula to a FormulaReader, which asks for
 * lines through a LineOfRecord callback. Formulas that can't be carried out, and packs that grow
 * past the limits, end in an InvalidDataException.
 */
#include "framework/lang/packs/pack_formula.h"

#include <algorithm>

#include "framework/lang/code_text.h"
#include "framework/lang/packs/language_config.h"
#include "framework/lang/packs/pack_text.h"
#include "framework/lang/text_markup.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

// A small pack must not grow without end by referring to itself.
constexpr size_t kMaxFormula = 1 << 16;
constexpr size_t kMaxText = 1 << 24;

constexpr bool IsDigit(char16_t c) {
  return c >= u'0' && c <= u'9';
}

/// The number after the first "#" that has one.
std::optional<int> FindReference(std::u16string_view text) {
  // A "#" without digits behind it is passed over, so in "a# #12" the search goes on to 12.
  for (size_t at = text.find(u'#'); at != text.npos; at = text.find(u'#', at + 1)) {
    size_t end = at + 1;
    while (end < text.size() && IsDigit(text[end])) ++end;
    if (end > at + 1) return RecordNumber(text.substr(at, end - at));
  }
  return std::nullopt;
}

/// Splits a formula into its terms, MID(...) and &'...'.
class FormulaReader {
 public:
  explicit FormulaReader(const LineOfRecord& lineOf) : lineOf_(lineOf) {}

  // Characters gather in term_ until Begin sees which kind of term they open, then until End sees
  // its closing sign. "MID(#12,1,-1)&'+2'" thus gives two terms, "(#12,1,-1)" and "'+2'". A term
  // that never closes adds nothing to the result.
  std::u16string Read(std::u16string_view formula) {
    for (const char16_t c : formula) {
      if (term_.empty() && (c == u' ' || c == u'\u3000')) continue;
      term_ += c;
      if (kind_ == Kind::None) {
        // The size test below keeps the opening quote of a literal from closing it at once; "''"
        // has two characters and ends as an empty text.
        Begin();
      } else if (term_.size() > 1 && c == (kind_ == Kind::Mid ? u')' : u'\'')) {
        End();
      }
    }
    return result_;
  }

 private:
  enum class Kind { None, Mid, Literal };

  void Begin() {
    if (term_ == u"&") {
      kind_ = Kind::Literal;
    } else if (term_.size() == 3 && LowerCode(term_) == u"mid") {
      kind_ = Kind::Mid;
    } else {
      return;
    }
    term_.clear();
  }

  void End() {
    constexpr std::u16string_view kFrame = u"()'\"";
    std::u16string_view term = TrimBlanks(term_);
    while (!term.empty() && kFrame.find(term.front()) != kFrame.npos) term.remove_prefix(1);
    while (!term.empty() && kFrame.find(term.back()) != kFrame.npos) term.remove_suffix(1);
    result_ += kind_ == Kind::Mid ? Mid(term) : std::u16string(term);
    if (result_.size() > kMaxFormula) Refuse(term);
    term_.clear();
    kind_ = Kind::None;
  }

  /// Start and length count from the end when they have a minus sign, "-0" too.
  std::u16string Mid(std::u16string_view arguments) const {
    const auto parts = StringUtil::Split(arguments, u",");
    if (parts.size() < 2) Refuse(arguments);
    // Not copied: a small pack can ask for little of a long text again and again.
    const std::u16string_view text = TextOf(parts[0]);
    const auto size = static_cast<int64_t>(text.size());
    const int64_t start =
        parts[1].starts_with(u'-') ? size + Number(parts[1]) : Number(parts[1]) - 1;
    int64_t length = size - start;
    if (parts.size() > 2) {
      length = parts[2].starts_with(u'-') ? length + Number(parts[2]) : Number(parts[2]);
    }
    // The start is compared with the size before the length is compared with what is left. Sums in
    // 64 bits keep large numbers of a pack from wrapping around on the way here.
    if (start < 0 || length < 0 || start > size || length > size - start) Refuse(arguments);
    return std::u16string(text.substr(static_cast<size_t>(start), static_cast<size_t>(length)));
  }

  // An argument without a reference, or with one to a record that has no line, stands for itself.
  // The view then points into the caller's argument, which must stay alive as long as it is used.
  std::u16string_view TextOf(const std::u16string& argument) const {
    const auto record = FindReference(argument);
    const std::u16string* line = record ? lineOf_(*record) : nullptr;
    return line ? std::u16string_view(*line) : argument;
  }

  static int64_t Number(std::u16string_view text) {
    const auto number = LanguageConfig::TryReadInt(text);
    if (text.empty() || !number) Refuse(text);
    return *number;
  }

  [[noreturn]] static void Refuse(std::u16string_view arguments) {
    throw InvalidDataException(u"The language pack has a formula that gives no text: MID(" +
                               std::u16string(arguments) + u").");
  }

  const LineOfRecord& lineOf_;
  Kind kind_ = Kind::None;
  std::u16string term_, result_;
};

/// The lines of all records while references are resolved. Records may share lines: whoever took
/// over a formula sees its text once it is evaluated.
class SharedLines {
 public:
  explicit SharedLines(const LangPackRecords& records) : records_(records) {
    // Absent records get a null entry, so that an index here is still the record's number.
    for (const auto& record : records) {
      lines_.push_back(record ? std::make_shared<Lines>(record->To) : nullptr);
    }
  }

  void Resolve(size_t index) {
    // This copy of the pointer keeps the lines alive while the loop runs, even when lines_[index]
    // is set to those of another record.
    const std::shared_ptr<Lines> lines = lines_[index];
    for (std::u16string& line : *lines) {
      if (const auto reference = DirectReference(line)) {
        // The other record's lines replace all lines of this one, so the loop ends here. A
        // reference to an absent record stays in place as text.
        if (const auto other = Find(*reference)) lines_[index] = other;
        return;
      }
      if (IsFormula(line)) line = Evaluate(*records_[index], line);
    }
  }

  /// Every record gets its own copy of the lines that it shares.
  void Store() {
    for (size_t index = 0; index < lines_.size(); ++index) {
      if (!lines_[index]) continue;
      for (const std::u16string& line : *lines_[index]) Count(line);
      records_[index]->To = *lines_[index];
    }
  }

 private:
  using Lines = std::vector<std::u16string>;

  std::u16string Evaluate(const LangPackRecord& record, std::u16string_view formula) {
    // The callback may hand out the very line that is being evaluated, when a record refers to
    // itself. It is overwritten after the new text is complete.
    const std::u16string text = EvaluateFormula(formula, lineOf_);
    Count(text);
    return record.From.empty() ? text : FramePosition(record.From.front(), text);
  }

  void Count(std::u16string_view line) {
    // One is added for each line so that empty lines count as well; a pack could otherwise
    // multiply them freely.
    made_ += line.size() + 1;
    if (made_ > kMaxText) {
      throw InvalidDataException(u"The language pack refers to too much text.");
    }
  }

  std::shared_ptr<Lines> Find(int record) const {
    const bool known = record >= 0 && static_cast<size_t>(record) < lines_.size();
    return known ? lines_[static_cast<size_t>(record)] : nullptr;
  }

  const LangPackRecords& records_;
  std::vector<std::shared_ptr<Lines>> lines_;
  size_t made_ = 0;  // characters, by formulas and by copies
  // The callback holds this object's address, so a copy of the object would still look into the
  // first one. Don't copy or move a SharedLines.
  const LineOfRecord lineOf_ = [this](int record) {
    const auto lines = Find(record);
    return lines && !lines->empty() ? &lines->front() : nullptr;
  };
};

}  // namespace

std::optional<int> DirectReference(std::u16string_view line) {
  line = TrimBlanks(line);
  if (!line.starts_with(u'=')) return std::nullopt;
  const std::u16string_view key = TrimBlanks(line.substr(1));
  // The digits must reach the end of the line: "= #12" is a direct reference, while "=#12&'x'" is
  // left to EvaluateFormula.
  if (!key.starts_with(u'#') || !std::all_of(key.begin() + 1, key.end(), IsDigit))
    return std::nullopt;
  return RecordNumber(key);
}

bool IsFormula(std::u16string_view line) {
  line = TrimBlanks(line);
  // Without a "#" and a number, a line with "=" in front stays ordinary text. What counts is that
  // a number was found, so record 0 is a reference too.
  return line.starts_with(u'=') && FindReference(line);
}

std::u16string EvaluateFormula(std::u16string_view formula, const LineOfRecord& lineOf) {
  formula = TrimBlanks(formula);
  while (formula.starts_with(u'=')) formula.remove_prefix(1);
  return FormulaReader(lineOf).Read(formula);
}

void ResolveFormulas(const LangPackRecords& records) {
  SharedLines lines(records);
  for (size_t index = 0; index < records.size(); ++index) {
    if (records[index]) lines.Resolve(index);
  }
  lines.Store();
}

}  // namespace velmo::loom
