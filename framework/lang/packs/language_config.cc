/*
 * Parses the language configuration line by line and then answers, for one language code, which
 * priority and flags apply. Load hands each line that is neither blank nor a comment to a
 * ConfigReader, which keeps track of the section it is in and writes straight into the
 * LanguageConfig. GetLanguageSettings looks up the entry for a code and turns to the global flag
 * and DefaultsOf for what is still open. Those defaults depend on enable_, so it has to be set
 * before settings are asked for.
 */
#include "framework/lang/packs/language_config.h"

#include <algorithm>

#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/settings/config.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

using Flag = LanguageConfig::Flag;
using Settings = LanguageConfig::Settings;

// Every value but 0 and 1 counts as "mu" when sections are matched to the build.
std::u16string_view BuildLanguage() {
  return Config::LANGUAGE == 0 ? u"ja" : Config::LANGUAGE == 1 ? u"en" : u"mu";
}

enum class SectionKind { Config, Global, Language };

struct Section {
  SectionKind kind;
  std::u16string_view code;  // of the build language that it is meant for; empty for all
};

/// Takes words off the front of a text, blanks before them allowed.
class Words {
 public:
  explicit Words(std::u16string_view rest) : rest_(rest) {}

  bool Take(std::u16string_view word) {
    const std::u16string_view trimmed = SkipBlanks();
    // A word that does not match leaves the position alone, so callers can try one after another.
    // The match is a prefix: the rest of a longer word stays to be read.
    if (!trimmed.starts_with(word)) return false;
    rest_ = trimmed.substr(word.size());
    return true;
  }
  void TakeAny() {
    rest_ = SkipBlanks();
    if (!rest_.empty()) rest_.remove_prefix(1);
  }

 private:
  std::u16string_view SkipBlanks() const {
    size_t start = 0;
    while (start < rest_.size() && IsBlank(rest_[start])) ++start;
    return rest_.substr(start);
  }

  std::u16string_view rest_;
};

/// None when the words between brackets name no section.
std::optional<Section> ReadSection(Words words) {
  if (words.Take(u"config")) {
    return words.Take(u"]") ? std::optional(Section{SectionKind::Config, {}}) : std::nullopt;
  }
  const SectionKind kind = words.Take(u"global") ? SectionKind::Global : SectionKind::Language;
  if (kind == SectionKind::Language && !words.Take(u"language")) return std::nullopt;
  if (!words.Take(u"settings")) return std::nullopt;
  if (words.Take(u"]")) return Section{kind, {}};

  // The code may follow a separating character: "[language settings.en]".
  Words separated = words;
  separated.TakeAny();
  // For ".en]" the first start fails at the dot and the second, past it, finds "en". For " en]"
  // the first start matches, while the second would already have lost the "e".
  for (Words start : {words, separated}) {
    for (const std::u16string_view code : {u"ja", u"en", u"mu"}) {
      Words rest = start;
      // The code returned views a literal, not the line, so the Section outlives the lower-case
      // copy that FindSection parses.
      if (rest.Take(code) && rest.Take(u"]")) return Section{kind, code};
    }
  }
  return std::nullopt;
}

std::optional<Section> FindSection(std::u16string_view line) {
  const std::u16string lower = LowerCode(line);
  for (size_t at = lower.find(u'['); at != lower.npos; at = lower.find(u'[', at + 1)) {
    if (const auto section = ReadSection(Words(std::u16string_view(lower).substr(at + 1)))) {
      return section;
    }
  }
  return std::nullopt;
}

struct Assignment {
  std::u16string key;
  std::u16string_view value;
};

/// The first "key = value" of a line; the key is made of letters and digits.
std::optional<Assignment> FindAssignment(std::u16string_view line) {
  const auto inKey = [](char16_t c) {
    const char16_t lower = LowerLetter(c);
    return (lower >= u'a' && lower <= u'z') || (c >= u'0' && c <= u'9');
  };
  for (size_t equals = line.find(u'='); equals != line.npos; equals = line.find(u'=', equals + 1)) {
    size_t end = equals;
    while (end > 0 && IsBlank(line[end - 1])) --end;
    size_t start = end;
    while (start > 0 && inKey(line[start - 1])) --start;
    // With no key right before this "=" the next one is tried: "? = code = en" gives the key
    // "code" and the value "en".
    if (start == end) continue;
    return Assignment{LowerCode(line.substr(start, end - start)),
                      TrimBlanks(line.substr(equals + 1))};
  }
  return std::nullopt;
}

/// Reads the lines of the configuration into its settings. Only the sections that are meant for
/// this build count.
class ConfigReader {
 public:
  explicit ConfigReader(LanguageConfig& config) : config_(config) {}

  /// False when the line is malformed.
  bool ReadLine(std::u16string_view line) {
    if (const auto section = FindSection(line)) {
      Enter(*section);
      return true;
    }
    // Outside a section that counts, lines pass unread, however malformed. Inside one a line needs
    // an assignment, though unknown keys are ignored.
    if (!section_) return true;
    const auto assignment = FindAssignment(line);
    return assignment && Assign(*assignment);
  }

 private:
  void Enter(const Section& section) {
    section_.reset();
    if (section.kind != SectionKind::Config) {
      bool& taken = section.kind == SectionKind::Global ? globalTaken_ : languageTaken_;
      // A section with a code counts when it names this build, even after a general one; a general
      // one counts only while none of its kind was taken. In an "en" build "[language settings]"
      // followed by "[language settings.en]" is read in full, but in reverse order the general
      // section is ignored.
      if (section.code.empty() ? taken : section.code != BuildLanguage()) return;
      taken = true;
    }
    section_ = section.kind;
  }

  bool Assign(const Assignment& line) {
    switch (*section_) {
      case SectionKind::Config:
        return line.key != u"version" || SetInt(line.value, config_.version_);
      case SectionKind::Global:
        return line.key != u"flag" || SetFlag(line.value, config_.flag_);
      case SectionKind::Language:
        return AssignLanguage(line);
    }
    return false;
  }

  bool AssignLanguage(const Assignment& line) {
    if (line.key == u"code") {
      AddLanguage(std::u16string(line.value));
      return true;
    }
    if (line.key != u"priority" && line.key != u"flag") return true;
    // Priority and flag belong to the code line above them; without one the line is malformed.
    if (config_.settings_.empty()) return false;
    Settings& settings = config_.settings_.back();
    if (line.key == u"priority") {
      if (!SetInt(line.value, settings.priority_)) return false;
      settings.priority_ *= 100;
      return true;
    }
    Flag flag;
    if (!SetFlag(line.value, flag)) return false;
    // Empty is 255, all bits, so it has to be replaced before bits can be added. "code = !fr"
    // followed by "flag = switch" gives 4 | 1 = 5.
    settings.flag_ = settings.flag_ == Flag::Empty ? flag : settings.flag_ | flag;
    return true;
  }

  void AddLanguage(std::u16string code) {
    const bool disabled = std::erase(code, u'!') > 0;
    config_.settings_.emplace_back(code, -1, disabled ? Flag::Disable : Flag::Empty);
  }

  static bool SetInt(std::u16string_view text, int& value) {
    const auto number = LanguageConfig::TryReadInt(text);
    if (number) value = *number;
    return number.has_value();
  }
  static bool SetFlag(std::u16string_view text, Flag& value) {
    const auto flag = LanguageConfig::TryReadFlag(text);
    if (flag) value = *flag;
    return flag.has_value();
  }

  LanguageConfig& config_;
  std::optional<SectionKind> section_;  // none while lines are ignored
  bool globalTaken_ = false, languageTaken_ = false;
};

struct Defaults {
  int priority;
  Flag flag;
};

Defaults DefaultsOf(std::u16string_view base, bool enable) {
  constexpr Flag kAll = Flag::Switch | Flag::Create;
  const bool ja = base == u"ja", en = base == u"en";
  // A build of value -1 without English gets the defaults of case 0.
  const bool onlyJapanese = Config::LANGUAGE == -1 && !Config::LANG_EN_ENABLE;
  switch (onlyJapanese ? 0 : Config::LANGUAGE) {
    case 0:
      return ja ? Defaults{enable ? 200 : 0, Flag::None} : Defaults{0, Flag::Disable};
    case 1:
      if (enable) return {ja ? 100 : en ? 200 : 0, kAll};
      return {0, en ? Flag::None : Flag::Disable};
    case -1: {
      const bool current = (ja && Language::Japanese()) || (en && Language::English());
      // With the archive there and Japanese in use, "ja" gets 200, "en" 100 and the rest 0, all
      // with both flags. Without it, only the language in use stays enabled.
      if (enable) return {current ? 200 : ja || en ? 100 : 0, kAll};
      return current ? Defaults{200, Flag::None} : Defaults{0, Flag::Disable};
    }
    default:
      return {0, Flag::None};
  }
}

}  // namespace

// Codes are trimmed and lowered here, so that lookups can compare them directly.
LanguageConfig::Settings::Settings(std::u16string_view code, int priority, Flag flag)
    : code_(LowerCode(TrimBlanks(code))), priority_(priority), flag_(flag) {}

bool LanguageConfig::Settings::Check(Flag flag) const {
  return (static_cast<int>(flag_) & static_cast<int>(flag)) != 0;
}

void LanguageConfig::Load(std::span<const uint8_t> bytes) {
  // Only the entries and the global flag start afresh. enable_ has to stay, as MakeLanguageCatalog
  // sets it before it calls this.
  settings_.clear();
  flag_ = Flag::Empty;
  ConfigReader reader(*this);
  int number = 0;
  for (const std::u16string& line :
       StringUtil::Split(StringUtil::GetString(bytes), u"\n", false, true, false)) {
    ++number;
    const std::u16string_view trimmed = TrimBlanks(line);
    if (trimmed.empty() || trimmed.front() == u';' || reader.ReadLine(trimmed)) continue;
    throw InvalidDataException(u"Failed to load language setting.\r\n" +
                               JInteger::ToString(number) + u":" +
                               StringUtil::Replace(line, u"\t", u" "));
  }
  // Languages of equal priority are listed in the order of the file.
  int bonus = static_cast<int>(settings_.size());
  // With three entries the bonuses are 3, 2 and 1. A priority written as 2 is stored as 200, so
  // the first two entries, if both have it, end at 203 and 202, still below one written as 3.
  for (Settings& settings : settings_) settings.priority_ += bonus--;
}

LanguageConfig::Settings LanguageConfig::GetLanguageSettings(std::u16string_view code) const {
  Settings result(code, -1, Flag::Empty);
  // A copy, since result may be replaced by an entry with another code while the full one is still
  // needed for the defaults.
  const std::u16string full = result.code_;
  for (const std::u16string_view wanted : {std::u16string_view(full), BaseLanguage(full)}) {
    // Searched from the back, so the later of two entries for a code wins. An entry for the full
    // code, such as "zh-tw", goes before one for its base.
    const auto found = std::find_if(settings_.rbegin(), settings_.rend(),
                                    [&](const Settings& s) { return s.code_ == wanted; });
    if (found == settings_.rend()) continue;
    result = *found;
    break;
  }
  // The entry's own flag goes first, then the global one, then the default. None is a decision
  // too; only Empty passes on.
  if (result.flag_ == Flag::Empty) result.flag_ = flag_;
  const Defaults defaults = DefaultsOf(BaseLanguage(full), enable_);
  if (result.priority_ == -1) result.priority_ = defaults.priority;
  if (result.flag_ == Flag::Empty) result.flag_ = defaults.flag;
  return result;
}

std::optional<int> LanguageConfig::TryReadInt(std::u16string_view text) {
  text = TrimBlanks(text);
  if (text.empty()) return -1;
  try {
    return JInteger::ParseInt(text);
  } catch (const Exception&) {
    return std::nullopt;
  }
}

std::optional<LanguageConfig::Flag> LanguageConfig::TryReadFlag(std::u16string_view text) {
  if (TrimBlanks(text).empty()) return Flag::Empty;
  // Starting from None, "switch|create" gives 1 | 2 = 3, so a text with words in it never comes
  // out as Empty.
  Flag flag = Flag::None;
  for (const std::u16string& part : StringUtil::Split(text, u"|", false, true, false)) {
    const std::u16string word = LowerCode(TrimBlanks(part));
    if (word == u"switch") {
      flag = flag | Flag::Switch;
    } else if (word == u"create") {
      flag = flag | Flag::Create;
    } else if (word == u"disable") {
      flag = flag | Flag::Disable;
    } else {
      return std::nullopt;
    }
  }
  return flag;
}

}  // namespace velmo::loom
