#include "framework/lang/hindi.h"

#include <mutex>
#include <unordered_map>

#include "framework/lang/language.h"
#include "framework/lang/language_state.h"
#include "framework/settings/run_state.h"
#include "host/files/packaged.h"

namespace velmo::loom {
namespace {

constexpr char16_t kVowelI = u'ि', kVirama = u'्';
constexpr char16_t kGlyphI = u'ç', kGlyphRepha = u'ü';
constexpr std::u16string_view kRepha = u"र्";
constexpr int kConvertedKeptFrames = 20;

void ReplaceAll(std::u16string& text, std::u16string_view from, std::u16string_view to) {
  for (size_t at = text.find(from); at != text.npos; at = text.find(from, at + to.size())) {
    text.replace(at, from.size(), to);
  }
}

/// The short vowel I is spoken after its consonants but written before them.
void MoveVowelsI(std::u16string& text) {
  for (size_t at = text.find(kVowelI); at != text.npos; at = text.find(kVowelI, at)) {
    if (at == 0) {  // a sign without its consonant
      text[0] = kGlyphI;
      continue;
    }
    const char16_t consonant = text[at - 1];
    ReplaceAll(text, std::u16string{consonant, kVowelI}, std::u16string{kGlyphI, consonant});
    for (size_t sign = at - 1; sign >= 2 && text[sign - 1] == kVirama; sign -= 2) {
      const char16_t half = text[sign - 2];
      ReplaceAll(text, std::u16string{half, kVirama, kGlyphI},
                 std::u16string{kGlyphI, half, kVirama});
    }
  }
}

/// The characters that a repha belongs to: signs first, then half consonants and the consonant
/// after them.
std::u16string_view ClusterAt(std::u16string_view text, size_t start) {
  constexpr std::u16string_view kSigns = u"ािीुूृेैोौं:ँॅ";
  size_t end = start;
  while (end < text.size() && kSigns.find(text[end]) != kSigns.npos) ++end;
  while (end + 1 < text.size() && text[end + 1] == kVirama) end += 2;
  return text.substr(start, end + 1 - start);
}

/// The repha is spoken before a cluster but written after it. One at the very start stays, and with
/// it all that follow: the font was made for texts converted this way.
void MoveRephas(std::u16string& text) {
  for (size_t at = text.find(kRepha); at != 0 && at != text.npos; at = text.find(kRepha)) {
    const std::u16string cluster(ClusterAt(text, at + kRepha.size()));
    ReplaceAll(text, std::u16string(kRepha) + cluster, cluster + kGlyphRepha);
  }
}

void OrderGlyphs(std::u16string& text) {
  constexpr std::pair<std::u16string_view, std::u16string_view> kOrders[] = {
      {u"\u00FC\u00E8", u"\u00E8\u00FC"},
      {u"\u00FC\u00F4", u"\u00F4\u00FC"},
      {u"\u00FC\u00E6", u"\u00E6\u00FC"},
      {u"\u00FC\u00B4", u"\u011A"},
      {u"\u00F7 \u00FC", u"\u00F7\u00FC"},
      {u"\u00C7\u00E7\u00B8", u"\u00E7\u00C7\u00B8"},
      {u"\u00C9\u00E7\u00B8", u"\u00E7\u00C9\u00B8"},
      {u"\u00C8\u00A4\u00E7\u00B8", u"\u00E7\u00C8\u00B8\u00A4"},
  };
  for (const auto& [from, to] : kOrders) ReplaceAll(text, from, to);
}

}  // namespace

std::u16string ConvertToChanakya(std::u16string text) {
  MoveVowelsI(text);
  text += u"  ";  // a repha at the end finds its cluster here
  ReplaceAll(text, u"श्र्", u"\u0178");
  ReplaceAll(text, u"त्र्य", u"\u02DC\u00D8");
  MoveRephas(text);
  text.erase(text.size() - 2);
  for (const HindiPair& pair : kHindiMap) ReplaceAll(text, pair.Source, pair.Glyphs);
  OrderGlyphs(text);
  return text;
}

namespace {

/// The conversions of the texts on screen.
class ChanakyaCache {
 public:
  SharedText Convert(const SharedText& text, int frame) {
    {
      const std::lock_guard guard(lock_);
      const auto found = table_.find(text);
      if (found != table_.end()) {
        found->second.Frame = frame;
        return found->second.Text;
      }
      RemoveExpired(frame);
    }
    SharedText converted(ConvertToChanakya(text));
    const std::lock_guard guard(lock_);
    table_.insert_or_assign(text, Entry{converted, frame});
    return converted;
  }

 private:
  struct Entry {
    SharedText Text;
    int Frame;  // of the last use
  };

  void RemoveExpired(int frame) {
    if (std::exchange(checkFrame_, frame) == frame) return;
    std::erase_if(table_, [&](const auto& entry) {
      return frame - entry.second.Frame > kConvertedKeptFrames;
    });
  }

  std::mutex lock_;
  std::unordered_map<std::u16string, Entry> table_;
  int checkFrame_ = 0;
} cache;

thread_local bool unicodeToChanakyaEnable = true;

/// Without that font an installed one draws Hindi, and reads it as it is written.
bool HasFont() {
  static const bool packaged = host::Packaged::Exists("Fonts/default-hi.ttf") ||
                               host::Packaged::Exists("Fonts/default-hi.otf");
  return packaged;
}

}  // namespace

SharedText Language::UnicodeToChanakya(const SharedText& text) {
  if (text.empty() || !unicodeToChanakyaEnable) return text;
  if (LanguageState::Get()->langPackCode_ != u"hi" || !HasFont()) return text;
  return cache.Convert(text, RunState::TotalFrames());
}

std::u16string Language::conv(std::u16string_view text) {
  std::u16string raised(text);
  for (char16_t& c : raised) {
    if (c >= u'@' && c <= u'}') c += 192;
  }
  return raised;
}

bool Language::UnicodeToChanakyaEnable() {
  return unicodeToChanakyaEnable;
}

void Language::SetUnicodeToChanakyaEnable(bool enable) {
  unicodeToChanakyaEnable = enable;
}

}  // namespace velmo::loom
