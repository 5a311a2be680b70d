/*
 * Draws strings with backgrounds, outlines and colour tags, and builds texts for durations, dates,
 * answers and masked words. Tagged text is read in two ways: drawing walks through it and applies
 * the tags, while measuring strips them first and takes the width of the rest. Measuring uses the
 * font current in the `Graphics`, so the font has to be set beforehand. The drawing methods that
 * take colours leave the last one set.
 */
#include "game/util/lib/texts.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/lang/language.h"
#include "framework/settings/config.h"
#include "framework/util/text/string_util.h"
#include "game/util/lib/blocked_words.h"
#include "game/util/lib/lib_context.h"
#include "game/util/lib/shapes.h"
#include "javalib/jcalendar.h"
#include "javalib/numbers.h"

namespace game {
namespace {

std::u16string TwoDigits(int number) {
  return StringUtil::FormatString(number, 2, u'0');
}

void ApplyColorTag(Graphics& g, std::u16string_view tag, int plainColor) {
  constexpr std::u16string_view kOpening = u"<co=";
  // Reads six hex digits, so "<co=ff0000>" sets 0xff0000. The closing tag returns to the plain
  // colour and not to an enclosing tag's, so tags do not nest. Other tags have no effect.
  if (tag.starts_with(kOpening)) {
    LibShapes::SetGraphicsColor(g, JInteger::ParseInt(tag.substr(kOpening.size(), 6), 16));
  } else if (tag == u"</co>") {
    LibShapes::SetGraphicsColor(g, plainColor);
  }
}

}  // namespace

void LibTexts::SetFontSize(Graphics& g, Font& font, int size) {
  if (size < 0) return;
  // The caller's font itself is changed and keeps the new size after the call.
  font.SetSize(size, true);
  g.SetFont(font);
}

void LibTexts::DrawString2(Graphics& g, std::u16string_view text, int x, int y, int anchor,
                           int lineSpace) {
  TextLayout::Draw(g, text, x, y, -1, -1, g.GetColor(), lineSpace, anchor);
}

Pixel LibTexts::FillString(Graphics& g, std::u16string_view text, int fontColor, int backColor,
                           int x, int y, int anchor) {
  const int width = g.StringWidth(text), height = g.GetFont().GetHeight();
  const Pixel corner = LibShapes::GetAnchorPos(x, y, width, height, anchor);
  LibShapes::SetGraphicsColor(g, backColor);
  // The background reaches one pixel further left and up, and ends level with the measured text at
  // the right and bottom. The returned corner is that of the text.
  g.FillRect(corner.x - 1, corner.y - 1, width + 1, height + 1);
  LibShapes::SetGraphicsColor(g, fontColor);
  g.DrawString(text, corner.x, corner.y);
  return corner;
}

void LibTexts::DrawStringBold(Graphics& g, std::u16string_view text, float x, float y, int anchor,
                              std::span<const int> colors) {
  constexpr float kStep = 0.7f;
  // The first colour reaches furthest and each later one covers its middle. Three colours draw the
  // text 25, 9 and 1 times, with offsets up to 1.4 pixels, so the cost grows quickly with the
  // number of colours.
  int reach = static_cast<int>(colors.size());
  for (const int color : colors) {
    --reach;
    LibShapes::SetGraphicsColor(g, color);
    for (int dy = -reach; dy <= reach; ++dy) {
      for (int dx = -reach; dx <= reach; ++dx) {
        g.DrawString(text, x + dx * kStep, y + dy * kStep, anchor);
      }
    }
  }
}

int LibTexts::DrawTagString(Graphics& g, std::u16string_view text, int x, int y, int color,
                            int anchor) {
  // The anchors are compared whole, so a combination with other bits leaves x as the left edge.
  if (anchor == Graphics::ANCHOR_RIGHT) x -= TagStringWidth(g, text);
  if (anchor == Graphics::ANCHOR_CENTER) x -= TagStringWidth(g, text) / 2;
  LibShapes::SetGraphicsColor(g, color);
  while (!text.empty()) {
    const bool isTag = text.front() == u'<';
    // A piece is a whole tag or a single character. In "<co=ff0000>A" the tag is 11 characters
    // long. Without a closing bracket the rest of the text is taken as a tag and not drawn.
    const auto piece = text.substr(0, isTag ? std::min(text.find(u'>'), text.size()) + 1 : 1);
    if (isTag) {
      ApplyColorTag(g, piece, color);
    } else {
      g.DrawString(piece, x, y);
      x += g.StringWidth(piece);
    }
    text.remove_prefix(piece.size());
  }
  return color;
}

std::u16string LibTexts::GetEraseTagStr(std::u16string_view text, std::u16string_view args) {
  std::u16string plain;
  bool inTag = false;
  // The arguments are put in before the tags are removed, so tags inside them go too.
  for (const char16_t c : args.empty() ? std::u16string(text) : StringUtil::Replace(text, args)) {
    if (c == u'<' || c == u'>') {
      inTag = c == u'<';
    } else if (!inTag) {
      plain += c;
    }
  }
  return plain;
}

int LibTexts::TagStringWidth(Graphics& g, std::u16string_view text, std::u16string_view args) {
  return g.StringWidth(GetEraseTagStr(text, args));
}

LibTexts::TimeSplit LibTexts::GetTimeSplit(int64_t seconds) {
  // A negative duration counts as 0. 3725 seconds split into 1, 2 and 5.
  seconds = std::max<int64_t>(seconds, 0);
  return {static_cast<int>(seconds / 3600), static_cast<int>(seconds / 60 % 60),
          static_cast<int>(seconds % 60)};
}

std::u16string LibTexts::GetTimeStr(int64_t seconds) {
  const TimeSplit time = GetTimeSplit(seconds);
  std::u16string text;
  if (time.hours > 0) text += JInteger::ToString(time.hours) + u"時間";
  // Minutes stay, even as 00, once there are hours: 3605 gives 1時間00分05秒, and 5 gives just 05秒.
  if (time.hours > 0 || time.minutes > 0) text += TwoDigits(time.minutes) + u"分";
  return text + TwoDigits(time.seconds) + u"秒";
}

std::u16string LibTexts::GetRealTimeStr(int64_t seconds) {
  // The calendar takes milliseconds. Its months count from 0, hence the 1 added below.
  const JCalendar at = LibContext::Get().CalendarAt(seconds * 1000);
  return JInteger::ToString(at.Get(JCalendar::YEAR)) + u"年" +
         JInteger::ToString(at.Get(JCalendar::MONTH) + 1) + u"月" +
         TwoDigits(at.Get(JCalendar::DATE)) + u"日" + TwoDigits(at.Get(JCalendar::HOUR_OF_DAY)) +
         u"時" + TwoDigits(at.Get(JCalendar::MINUTE)) + u"分" +
         TwoDigits(at.Get(JCalendar::SECOND)) + u"秒";
}

std::u16string LibTexts::GetYesNoStr(int8_t flag) {
  // Zero is YES, the reverse of a C++ truth value.
  return flag == 0 ? u"YES" : u"NO";
}

std::u16string LibTexts::ConvBlockWord(std::u16string_view text) {
  std::u16string masked(text);
  if (Config::LANGUAGE != Language::JAPANESE) return masked;
  for (const std::u16string& word : BlockedWords()) {
    // One asterisk for each UTF-16 unit keeps the length. Words are masked in list order, so a
    // later word is sought in text that is already masked.
    masked = StringUtil::Replace(masked, word, std::u16string(word.size(), u'*'));
  }
  return masked;
}

}  // namespace game
