#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "framework/lang/packs/language_config.h"
#include "framework/lang/packs/language_records.h"
#include "framework/lang/tables/language_table.h"
#include "host/base/regex.h"

namespace velmo::loom {

/// The packs that the player can choose, best first, and the form of the resource files that they
/// patch. Made once, at start-up.
struct LanguageCatalog {
  LanguageConfig langConfig_;
  std::vector<LanguagePackEntry> systemLangPackFiles_;
  std::vector<LanguagePackEntry> disableLangPackFiles_;
  std::map<std::u16string, LangPackFormat, std::less<>> langPackFormats_;
};

/// The records of a pack, and for each resource file the records of every line, by segment.
struct LangPackContent {
  using Lines = std::vector<std::vector<LangPackRecordPosition>>;

  LangPackRecords langPackRecords_;
  std::map<std::u16string, Lines, std::less<>> langPackLines_;
};

struct ForcedTranslation {
  host::Regex pattern;
  std::u16string replacement;
};

/// All that the choice of a language and of a pack decides. A state never changes: whoever
/// translates reads one whole state while a switch puts the next one in place.
struct LanguageState {
  bool initialized_ = false;  // start-up is over: switches are the player's
  bool translateEnable_ = true;
  std::shared_ptr<const LanguageCatalog> catalog_ = std::make_shared<const LanguageCatalog>();

  int priorityLanguage_ = -1;  // overrides the language number of the build; -1 does not
  std::u16string langPackFile_, langPackCode_, langPackTitle_, langPackAuthor_;
  int langPackScale_ = 0;  // of the font, in percent; -1 while it is to be measured
  std::vector<std::u16string> langPackFolders_;
  std::shared_ptr<const LangPackContent> pack_;  // none for the built-in languages

  // None while there is no such table. Rows of built-in texts have the pack's text in column 2.
  std::shared_ptr<const LanguageTable> textTable_, softlabelTable_;
  std::shared_ptr<const LanguageTable> builtInTextTable_, builtInSoftlabelTable_;
  /// The source texts whose translation in the two packaged tables comes from the pack.
  std::shared_ptr<const std::set<std::u16string, std::less<>>> langPackDefines_;

  /// For developers: texts marked as not to be translated are translated too, and the rows apply
  /// to whatever the tables leave.
  bool forceTranslateEnable_ = false;
  std::shared_ptr<const std::vector<ForcedTranslation>> forceTranslateTable_;

  /// The built-in languages, before anything is chosen.
  LanguageState();

  /// The text of a built-in table, by the pack where it has one. None without such a row.
  const std::u16string* FindBuiltIn(const LanguageTable& table, std::u16string_view source) const;
  bool IsDefined(std::u16string_view source) const;

  /// The state that the calling thread works with. From any thread.
  static std::shared_ptr<const LanguageState> Get();
  /// Puts a changed copy in place of it.
  static void Update(const std::function<void(LanguageState&)>& change);
};

// The built-in tables in the form in which they are looked up.
std::shared_ptr<const LanguageTable> MakeBuiltInTexts(TextRows rows);
std::shared_ptr<const LanguageTable> MakeBuiltInSoftlabels(TextRows rows);

/// A change of the language in many steps. Until `Commit` only the thread that makes it sees them;
/// without it they leave no trace.
class LanguageDraft {
 public:
  LanguageDraft();
  ~LanguageDraft();
  LanguageDraft(const LanguageDraft&) = delete;
  LanguageDraft& operator=(const LanguageDraft&) = delete;

  void Commit();

 private:
  friend struct LanguageState;
  std::shared_ptr<const LanguageState> state_;
};

}  // namespace velmo::loom
