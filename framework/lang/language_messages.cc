/*
 * Looks up the framework's own messages and the wordings for players with a pad in the language in
 * use. For one language code, the built-in table, the built-in pack and the console files are
 * merged into a Messages object that is not changed afterwards. A holder guarded by a lock keeps
 * it until a lookup comes under another code or a rebuild is asked for. Lookups hold a shared
 * pointer to it, so another thread may replace it meanwhile. A text that is not found yields
 * nullopt.
 */
#include <mutex>
#include <unordered_map>

#include "framework/io/files/jar_inflater.h"
#include "framework/io/files/storage.h"
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/lang/tables/builtin_tables.h"
#include "framework/lang/text_markup.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

using Texts = std::unordered_map<std::u16string, std::u16string>;

/// The framework's own messages and the wordings for players with a pad, in one language.
struct Messages {
  // Kept exactly as GetLanguageCode gave it, not in lower case, because the holder compares the
  // two to see whether the messages still fit.
  std::u16string code;
  Texts builtInMultiLangTable_, consoleTextTable_;
};

/// A column of the built-in messages, and what the console wordings of its language are filed
/// under.
struct Column {
  std::u16string_view BuiltInMessage::*text;  // null for Japanese, which needs no translation
  std::u16string_view consoleFile, consoleLine;
};

// Expects a lower-case code. The tests for zh-cn and zh-sg must precede the one for plain zh,
// which would claim them for the traditional column. A code without a column of its own, such as
// fr-fr or en-gb, takes Japanese or English by the language in use.
Column ChooseColumn(std::u16string_view code) {
  constexpr Column kEnglish{&BuiltInMessage::English, u"console_en.txt", u"en"};
  constexpr Column kJapanese{nullptr, u"console_ja.txt", u"ja"};
  if (code.starts_with(u"ja")) return kJapanese;
  if (code == u"en" || code == u"en-us") return kEnglish;
  if (code.starts_with(u"zh-cn") || code.starts_with(u"zh-sg")) {
    return {&BuiltInMessage::Chinese, u"console_zh-cn.txt", u"sc"};
  }
  if (code.starts_with(u"zh")) {
    return {&BuiltInMessage::TraditionalChinese, u"console_zh.txt", u"tc"};
  }
  if (code.starts_with(u"ko")) return {&BuiltInMessage::Korean, u"console_ko.txt", u"ko"};
  if (code.starts_with(u"th")) return {&BuiltInMessage::Thai, u"console_th.txt", u"th"};
  return Language::Japanese() ? kJapanese : kEnglish;
}

/// The file lists texts and their console wordings in turn.
void ReadConsoleFile(std::u16string_view file, Texts& texts) {
  const auto data = Storage::Read(Storage::MEDIA_RESOURCE, false, file);
  if (!data) return;
  // Holds the first half of a pair until the next line that is no comment completes it. Of the
  // texts A, B, C, the pair A and B is stored and C is dropped.
  std::optional<std::u16string> source;
  for (const std::u16string& line : StringUtil::Split(StringUtil::GetString(*data), u"\n", true)) {
    if (line.starts_with(u"//")) continue;
    // The position tag is cut from source and wording alike, since the lookup also searches
    // without it and puts back the tag of the text it was given.
    const std::u16string text = line.substr(PositionTag(line).size());
    if (source) {
      texts.insert_or_assign(*std::exchange(source, std::nullopt), text);
    } else {
      source = text;
    }
  }
}

/// The lines of the language archive have the form 'en:"text"=>"wording"'.
void ReadConsoleLines(std::u16string_view prefix, Texts& texts) {
  auto data = Storage::Read(Storage::MEDIA_RESOURCE, false, u"language.dat");
  if (!data) return;
  const auto file = JarInflater(*std::move(data)).GetData(u"cstext.txt");
  if (!file) return;
  const auto clean = [](std::u16string_view text) {
    return RemovePositionTags(TrimQuotes(TrimBlanks(text)));
  };
  for (const std::u16string& line : StringUtil::Split(JString::New(*file), u"\n", true)) {
    if (!line.starts_with(prefix)) continue;
    // For en:"A"=>"B" start is 3 and arrow is 6. Without a colon, npos + 1 wraps to 0, which the
    // next test catches. The arrow is sought from the right, so a => inside the source text stays
    // part of it.
    const size_t start = line.find(u':') + 1, arrow = line.rfind(u"=>");
    if (start == 0 || arrow == line.npos || arrow < start) {
      Log::Info(u"cstext.txt: no \"=>\" in " + line);
      continue;
    }
    std::u16string wording = clean(std::u16string_view(line).substr(arrow + 2));
    // An empty wording would blank the text on screen; skipping it also keeps an entry read
    // earlier.
    if (wording.empty()) continue;
    texts.insert_or_assign(clean(std::u16string_view(line).substr(start, arrow - start)),
                           std::move(wording));
  }
}

std::shared_ptr<const Messages> MakeMessages(const std::u16string& code) {
  auto made = std::make_shared<Messages>();
  made->code = code;
  const std::u16string lower = LowerCode(code);
  const Column column = ChooseColumn(lower);
  try {
    if (column.text) {
      for (const BuiltInMessage& row : BUILTIN_MULTI_LANG_TABLE) {
        // The column is a pointer to a member, so one loop serves all languages. An empty cell is
        // filled with the English text.
        const std::u16string_view text = row.*column.text;
        made->builtInMultiLangTable_.insert_or_assign(
            std::u16string(row.Japanese), std::u16string(text.empty() ? row.English : text));
      }
      // Follows the table, so that the built-in pack wins where both have a text. It spells a line
      // break as a backslash and an n, which become a real one here.
      for (const auto& [source, text] : Language::GetBuiltInLanguagePack(lower, true)) {
        made->builtInMultiLangTable_.insert_or_assign(StringUtil::Replace(source, u"\\n", u"\n"),
                                                      StringUtil::Replace(text, u"\\n", u"\n"));
      }
    }
    if (Config::IsConsole()) {
      ReadConsoleFile(column.consoleFile, made->consoleTextTable_);
      // Read second, so a line of the archive overrides the same text from the console file.
      ReadConsoleLines(column.consoleLine, made->consoleTextTable_);
    }
  } catch (const std::exception& e) {
    // Texts are looked up while a frame is drawn: what could be read has to do.
    Log::Info(u"MakeBuiltInMultiLangTable", e);
  }
  return made;
}

/// The messages of the language that was asked last.
class CurrentMessages {
 public:
  std::shared_ptr<const Messages> Get() {
    const std::u16string code = Language::GetLanguageCode();
    {
      // The lock is released before Make is called, which takes the same mutex again and would
      // otherwise block forever.
      const std::lock_guard guard(lock_);
      if (messages_ && messages_->code == code) return messages_;
    }
    return Make(code);
  }

  std::shared_ptr<const Messages> Make(const std::u16string& code) {
    // The files are read without the lock, so lookups in the messages already held need not wait.
    // Two threads may build at once; each returns its own result, and the later one is kept.
    auto made = MakeMessages(code);
    const std::lock_guard guard(lock_);
    return messages_ = std::move(made);
  }

 private:
  std::mutex lock_;
  std::shared_ptr<const Messages> messages_;
} current;

// The result points into the table, so the caller must hold on to the Messages while using it.
const std::u16string* Find(const Texts& texts, const std::u16string& source) {
  const auto found = texts.find(source);
  return found == texts.end() ? nullptr : &found->second;
}

const std::u16string* FindWording(const Texts& texts, const std::u16string& source) {
  // At most four spellings are tried: the text as it is, the same without its trailing carriage
  // returns, and then both again with marked line breaks. A copy is taken because the form is
  // shortened in place.
  for (std::u16string form : {source, MarkLineBreaks(source)}) {
    if (const auto* found = Find(texts, form)) return found;
    if (!form.ends_with(u'\r')) continue;
    // For a text of nothing but carriage returns, npos + 1 is 0 and the form becomes empty.
    form.erase(form.find_last_not_of(u'\r') + 1);
    if (const auto* found = Find(texts, form)) return found;
  }
  return nullptr;
}

}  // namespace

void Language::MakeBuiltInMultiLangTable() {
  // Builds even when the code is unchanged, whereas a lookup would go on using the messages it
  // has.
  current.Make(GetLanguageCode());
}

std::optional<std::u16string> Language::TranslateBuiltInMultiLangText(std::u16string_view text) {
  const auto messages = current.Get();
  for (const std::u16string& form : {std::u16string(text), MarkLineBreaks(text)}) {
    if (const auto* found = Find(messages->builtInMultiLangTable_, form)) return *found;
  }
  return std::nullopt;
}

std::optional<std::u16string> Language::TranslateConsoleText(std::u16string_view text) {
  const auto messages = current.Get();
  if (messages->consoleTextTable_.empty() || !IsJoystickShown()) return std::nullopt;
  const std::u16string_view position = PositionTag(text);
  const auto* found =
      FindWording(messages->consoleTextTable_,
                  position.empty() ? std::u16string(text) : RemovePositionTags(text));
  if (!found) return std::nullopt;
  return std::u16string(position) + *found;
}

bool Language::IsJoystickShown() {
  const Platforms platform = Config::Platform();
  const bool hasPad =
      platform == Platforms::NSwitch || platform == Platforms::PS4 || platform == Platforms::x86;
  if (Config::LOOM_EDITOR) return hasPad || IsJoystickEmulation();
  const InputDevices device = RunState::LastInputDevice;
  // The last device used decides. Only while that is unknown does a platform with a pad count as
  // showing one.
  return device == InputDevices::Joystick || (hasPad && device == InputDevices::Unknown);
}

}  // namespace velmo::loom
