#pragma once

#include <cstdint>
#include <exception>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/lang/packs/language_config.h"
#include "framework/lang/packs/language_records.h"
#include "framework/lang/tables/language_table.h"
#include "framework/util/text/shared_text.h"
#include "javalib/bytes.h"

namespace velmo::loom {

class Graphics;
class JLocale;

/// The language that the program speaks. All texts are written in Japanese; on their way to the
/// screen `TranslateText` gives them in the player's language, from the packaged text tables, the
/// active language pack and the built-in tables. Translating works from any thread; the language
/// is chosen and switched on the UI thread.
class Language {
 public:
  using LangPackFormat = loom::LangPackFormat;
  using Position = loom::LangPackPosition;
  using RecordPosition = loom::LangPackRecordPosition;
  using LangPackRecord = loom::LangPackRecord;
  using LanguagePackInfo = loom::LanguagePackInfo;
  using NameElement = loom::NameElement;

  /// The kind of a language, as its code tells it.
  enum class Languages : int32_t {
    Japanese,
    English,
    Chinese,
    TraditionalChinese,
    Korean,
    Thai,
    French,
    German,
    Italian,
    Spanish,
    Portuguese,
    Russian,
    Arabic,
    Hindi,
    Turkish,
    Other,
  };

  /// The two language numbers that `Get` answers: every language but Japanese is number 1.
  static constexpr int JAPANESE = 0;
  static constexpr int ENGLISH = 1;

  /// The files that stand for the built-in languages.
  static constexpr std::u16string_view VELMO_JAPANESE = u"*Japanese";
  static constexpr std::u16string_view VELMO_ENGLISH = u"*English";

  /// The analytics property that chosen languages are counted under.
  static std::u16string ANALYTICS_ID;

  // Which language (language_choice.cc, language_init.cc).

  /// Finds the packs and activates the one that the player chose or that fits the device.
  static void Init();
  static int Get();
  static int Get(const JLocale& locale);
  static bool Japanese() { return Get() == JAPANESE; }
  static bool English() { return Get() == ENGLISH; }
  /// The code of the active pack, such as "fr-FR"; never empty.
  static std::u16string GetLanguageCode();
  static Languages GetLanguage();
  /// Whether the installed package is the Japanese edition.
  static bool JapanesePackage();
  static bool IsUSA();
  static bool IsJapaneseStyleCalendar();
  static bool IsWakachiStyle();
  static bool IsJapaneseStyleTextLayout();
  /// Where resources of a language number lie in the package.
  static std::u16string_view GetFolder(int language);
  static std::u16string_view GetFolder() { return GetFolder(Get()); }
  static LanguageConfig::Settings GetSettings();
  static bool IsLanguageSwitch();
  static bool IsLanguageCreate();
  /// Only the editor plays a pad that is not there.
  static bool IsJoystickEmulation() { return false; }
  /// The player holds a pad, so texts and hints speak of its buttons.
  static bool IsJoystickShown();

  static bool TranslateEnable();
  static void SetTranslateEnable(bool enable);
  /// Whether resource look-ups of the calling thread take files of the active pack's folders.
  static bool UseResourceLanguage();
  static void SetUseResourceLanguage(bool use);

  // Translation (language_translate.cc).

  /// The text in the player's language, or as it stands. With `tabCheck` a text of fields is
  /// translated field by field when it is not known as a whole.
  static SharedText TranslateText(std::u16string_view text, bool tabCheck = true);
  /// Translates the text and puts the TAB-separated fields of `arg`, translated too, in place of
  /// "<0>", "<1>" and so on.
  static SharedText LT(std::u16string_view text, std::u16string_view arg = {});
  static SharedText LT(std::u16string_view text, int64_t arg);
  static SharedText LT(std::u16string_view text, const std::exception& arg);
  static void ClearCache();
  /// Forgets what was not translated again for 20 frames; runs once a frame.
  static void RemoveExpiredTranslateCache();
  /// A loader that `LoadTranslateTable` calls instead of reading the packaged tables.
  static void RegistTranslateTable(void (*loader)());
  /// Reads the soft-key labels and the text table again.
  static void LoadTranslateTable();

  // Tables (language_tables.cc, language_messages.cc, language_forced.cc).

  /// A table of texts in the form in which the current language looks them up.
  static LanguageTable MakeTextTable(TextRows rows);
  static void SetTextTable(TextRows rows);
  static void ClearTextTable();
  static void SetSoftLabelTable(TextRows rows);
  static void ClearSoftLabelTable();
  static std::u16string TranslateSoftLabel(std::u16string_view label);
  /// Closes the colour, size and style spans that a text leaves open.
  static std::u16string AdjustMacroScope(std::u16string_view text);
  /// Builds the framework's own messages and the console wordings for the active language.
  static void MakeBuiltInMultiLangTable();
  /// None when the framework's messages don't hold the text.
  static std::optional<std::u16string> TranslateBuiltInMultiLangText(std::u16string_view text);
  /// The wording to show while game-pad glyphs are shown; none when there is no other.
  static std::optional<std::u16string> TranslateConsoleText(std::u16string_view text);
  /// The framework's messages of one language, by their Japanese or English text.
  static std::map<std::u16string, std::u16string> GetBuiltInLanguagePack(std::u16string_view code,
                                                                         bool japaneseSource);
  /// Developers only: also translates texts that are marked as not to be translated.
  static void StartForceTranslation();
  static void DrawDisplay_BUILTIN_TRANSLATE_TABLE(Graphics& g, int width, int height, int frame);

  // Language packs (language_pack.cc, language_convert.cc, language_export.cc).

  /// Makes a pack the active one and answers whether that worked. `file` is a built-in language, a
  /// file list of the language archive, or the address that the player's own pack `data` came
  /// from. With `save` the choice is kept for the next start.
  static bool SetLanguagePack(const std::optional<std::u16string>& file,
                              const std::optional<Bytes>& data, bool save);
  /// The header of a pack; one without a language code is an `InvalidDataException`.
  static LanguagePackInfo GetLanguagePackInfo(const Bytes& data);
  static std::optional<std::u16string> GetCustomLanguagePackLocation();
  /// The resource folders of the active pack, searched before `GetFolder`.
  static std::vector<std::u16string> GetLanguagePackFolders();
  static std::vector<LanguagePackEntry> GetSystemLanguagePackFiles();
  static std::u16string GetLanguagePackFile();
  /// Puts the active pack's texts into a text file of a resource archive.
  static Bytes ConvertLanguagePack(std::u16string_view file, Bytes data);
  static LangPackTemplate ReadTemplate(std::u16string_view text);
  static LangPackTemplate ReadTemplate(const Bytes& text);
  /// Writes the file that a translator edits. With `separate` the records that official packs
  /// already translate go to a text of their own.
  static LangPackExport MakeLangPackTemplate(bool japanese, int version, bool separate = false);

  // The NEW mark on the language button (language_notice.cc).

  static void SaveNewLanguage();
  static void DeleteNewLanguage();
  static void DrawNewLanguage(Graphics& g, int x, int y, int yFrame, int sebFrame);

  // Hindi (hindi.cc).

  /// The text for the font that draws Hindi; the same text in every other language.
  static SharedText UnicodeToChanakya(const SharedText& text);
  static std::u16string conv(std::u16string_view text);
  /// Off while the calling thread handles texts that are converted already.
  static bool UnicodeToChanakyaEnable();
  static void SetUnicodeToChanakyaEnable(bool enable);
};

}  // namespace velmo::loom
