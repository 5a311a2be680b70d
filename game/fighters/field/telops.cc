/*
 * Keeps the lines of a battle's text, each with its own height, and scrolls them. A new line hangs
 * below the last one, and the update lifts them all while there are more than three. Whoever waits
 * for the reader asks `CheckTelop`, which marks the frame as awaited.
 */
#include "game/fighters/field/telops.h"

#include "framework/lang/language.h"
#include "game/fighters/saved_fields.h"
#include "game/util/number_text.h"

namespace game {

std::u16string JoinWords(std::u16string_view first, std::u16string_view second) {
  std::u16string joined(first);
  if (!Language::Japanese()) joined += u' ';
  return joined.append(second);
}

void Telops::AddTelop(std::u16string_view text) {
  const int y = lines_.empty() ? 0 : lines_.back().y + TELOP_HEIGHT;
  lines_.push_back({std::u16string(text), y});
}

void Telops::Append(std::u16string& arguments, std::u16string_view text) {
  arguments.append(text).push_back(u'\t');
}

void Telops::Append(std::u16string& arguments, int number) {
  Append(arguments, NumberText(number).view());
}

void Telops::AddTranslated(std::u16string_view text, std::u16string_view arguments) {
  // `Append` leaves a tab behind each part, so the last tab is cut off here.
  if (!arguments.empty()) arguments.remove_suffix(1);
  AddTelop(Language::LT(text, arguments));
}

void Telops::UpdataTelop() {
  awaited_ = false;
  // At 2 a call, a line of 16 is out after 8 calls. Once three are left they settle on 0, 16 and
  // 32.
  if (std::ssize(lines_) > kStandingLines) {
    for (Line& line : lines_) line.y -= TELOP_SPEED;
    std::erase_if(lines_, [](const Line& line) { return line.y <= -TELOP_HEIGHT; });
  }
  if (std::ssize(lines_) > kStandingLines) return;
  for (int row = 0; Line & line : lines_) line.y = row++ * TELOP_HEIGHT;
}

bool Telops::CheckTelop(bool dismissed) {
  if (dismissed) DeleteTelop();
  awaited_ = !lines_.empty();
  return !awaited_;
}

void Telops::ListFields(Fields& fields) {
  fields.List(lines_, [&](Line& line) {
    fields.Text(line.text).Int(line.y).Check("a line of a battle's text", IsModest(line.y));
  });
}

}  // namespace game
