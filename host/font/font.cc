/*
 * Finds fonts by path and turns lines of text into placed glyphs. `Font::Load` hands out one
 * shared font per path, from a packaged file or an installed face. `Shape` answers from a cache or
 * calls `ShapeAnew`, which cuts the line into runs by the face that `FaceFor` picks and has
 * `Append` shape each run behind the one before. The caches, the HarfBuzz buffer and the table of
 * fonts change without a lock, so all calls belong on one thread.
 */
#include "host/font/font.h"

#include <hb.h>
#include <unicode/uchar.h>
#include <unicode/utf16.h>

#include <map>
#include <optional>

#include "host/base/exception.h"
#include "host/base/log.h"
#include "host/files/packaged.h"
#include "host/font/face.h"

namespace host {
namespace {

constexpr std::string_view kDefaultPath = "Fonts/default";
constexpr size_t kMostShaped = 4096;

const Face* PackagedFace(const std::string& path) {
  for (const char* ending : {".ttf", ".otf"}) {
    // Where both files exist the .ttf wins, as it is tried first.
    if (Packaged::Exists(path + ending)) return Face::Open(Packaged::Locate(path + ending), 0);
  }
  return nullptr;
}

/// Marks and joiners stay with the character before them, whatever face has them.
bool JoinsPrevious(char32_t character) {
  const auto code = static_cast<UChar32>(character);
  // The acute accent U+0301 has combining class 230 and joins by the first test; the zero width
  // joiner U+200D has class 0 and joins by the second.
  return u_getCombiningClass(code) != 0 ||
         u_hasBinaryProperty(code, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}

bool BeginsCharacter(std::u16string_view text, size_t place) {
  if (U16_IS_TRAIL(text[place])) return false;
  UChar32 character = 0;
  U16_GET(text.data(), 0, place, text.size(), character);
  return !JoinsPrevious(static_cast<char32_t>(character));
}

/// Characters that became one glyph share its width; marks take none.
void ShareWidths(std::u16string_view text, std::span<std::optional<float>> widths) {
  // A filled entry starts a cluster; the empty ones behind it belong to it. A ligature of three
  // letters, 0.9 wide, comes as 0.9 and two empties and leaves as 0.3 each; a surrogate pair 1.0
  // wide becomes 1.0 and 0. No entry is empty afterwards, which `Append` relies on.
  for (size_t i = 0; i < text.size();) {
    size_t end = i + 1, characters = 1;
    while (end < text.size() && !widths[end]) characters += BeginsCharacter(text, end++);
    const float share = widths[i].value_or(0) / static_cast<float>(characters);
    widths[i] = share;
    while (++i < end) widths[i] = BeginsCharacter(text, i) ? share : 0;
  }
}

/// Shapes text[from, to) in one face and sets it behind what `line` has.
void Append(ShapedText& line, std::u16string_view text, size_t from, size_t to, const Face* face) {
  static hb_buffer_t* const buffer = hb_buffer_create();
  hb_buffer_clear_contents(buffer);
  // HarfBuzz gets the whole text with the run marked out, so clusters count from the start of the
  // text, hence the `- from` below.
  hb_buffer_add_utf16(buffer, reinterpret_cast<const uint16_t*>(text.data()),
                      static_cast<int>(text.size()), static_cast<unsigned>(from),
                      static_cast<int>(to - from));
  hb_buffer_guess_segment_properties(buffer);
  // Runs of a text are measured on their own and set side by side, with a full stop for each space:
  // kerning would pull them into each other.
  constexpr hb_feature_t kNoKerning{HB_TAG('k', 'e', 'r', 'n'), 0, HB_FEATURE_GLOBAL_START,
                                    HB_FEATURE_GLOBAL_END};
  hb_shape(face->Shaper(), buffer, &kNoKerning, 1);
  unsigned count = 0;
  const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
  const float em = face->UnitsPerEm();
  std::vector<std::optional<float>> widths(to - from);
  float width = line.width;
  for (unsigned i = 0; i < count; ++i) {
    std::optional<float>& cluster = widths[glyphs[i].cluster - from];
    // Filled even if the glyph is skipped below: a tab left empty would pass for a part of the
    // cluster before it and take a share of its width.
    cluster = cluster.value_or(0);
    if (text[glyphs[i].cluster] < u' ') continue;  // tabs and the like show nothing
    line.glyphs.push_back({face, glyphs[i].codepoint,
                           width + static_cast<float>(places[i].x_offset) / em,
                           static_cast<float>(places[i].y_offset) / em});
    const float advance = static_cast<float>(places[i].x_advance) / em;
    width += advance;
    *cluster += advance;
  }
  ShareWidths(text.substr(from, to - from), widths);
  for (const std::optional<float>& unit : widths) {
    line.width += *unit;
    line.ends.push_back(line.width);
  }
}

}  // namespace

std::shared_ptr<const Font> Font::Load(const std::string& path) {
  static std::map<std::string, std::shared_ptr<const Font>> fonts;
  // The entry exists before the search and stays null when nothing is found, so a missing font is
  // looked for once.
  const auto [entry, added] = fonts.try_emplace(path);
  if (!added) return entry->second;
  const Face* face = PackagedFace(path);
  if (!face && path.starts_with(kDefaultPath)) {
    // "Fonts/default" has 13 characters, so "Fonts/default-ja" gives "ja" from place 14. The bare
    // path is cut at 13 and gives an empty language, where 14 would throw.
    const std::string language = path.substr(std::min(path.size(), kDefaultPath.size() + 1));
    face = Face::ForLanguage(language);
    const bool is_default = !language.empty() && face == Face::ForLanguage("");
    if (is_default) face = nullptr;
    if (!face && language.empty()) {
      throw InvalidOperationException(u"No scalable font is installed. Install fonts-vlgothic.");
    }
  }
  if (face) entry->second.reset(new Font(face->Name(), face));
  return entry->second;
}

float Font::Baseline(int pixel_size) const {
  return face_->Ascent() * static_cast<float>(pixel_size);
}

const ShapedText& Font::Shape(std::u16string_view text) const {
  const auto found = shaped_.find(text);
  if (found != shaped_.end()) return found->second;
  // Emptying the whole cache is what ends the references handed out before.
  if (shaped_.size() >= kMostShaped) shaped_.clear();
  return shaped_.emplace(text, ShapeAnew(text)).first->second;
}

ShapedText Font::ShapeAnew(std::u16string_view text) const {
  ShapedText line;
  const Face* face = face_;
  size_t from = 0;
  for (size_t i = 0; i < text.size();) {
    const size_t start = i;
    UChar32 character = 0;
    U16_NEXT(text.data(), i, text.size(), character);
    if (JoinsPrevious(static_cast<char32_t>(character))) continue;
    const Face* needed = FaceFor(static_cast<char32_t>(character));
    if (needed == face) continue;
    // If only the second of three letters needs another face, the runs are [0, 1), [1, 2) and,
    // after the loop, [2, 3). Nothing is appended when the very first character already needs
    // another face.
    if (start > from) Append(line, text, from, start, face);
    face = needed;
    from = start;
  }
  if (from < text.size()) Append(line, text, from, text.size(), face);
  return line;
}

const Face* Font::FaceFor(char32_t character) const {
  if (face_->Has(character)) return face_;
  // The font's own face is entered first and stands if no other has the character, so each missing
  // character is searched for and logged once per font.
  const auto [entry, added] = fallbacks_.try_emplace(character, face_);
  if (!added) return entry->second;
  if (const Face* other = Face::ForCharacter(character)) {
    entry->second = other;
  } else if (character > 0x20) {
    char code[16];
    std::snprintf(code, sizeof(code), "U+%04X", static_cast<unsigned>(character));
    WriteLog(std::string("No installed font has ") + code + "; it shows as an empty box.");
  }
  return entry->second;
}

}  // namespace host
