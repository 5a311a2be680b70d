/*
 * Reads the packaged text tables into a fresh set, checks it and hands it over as a whole. A list
 * file names the tables by position; their lines are unpacked into rows, and each row leaves a
 * check behind that runs only when the whole set is there, because rows refer to tables that are
 * read later. Once the checks have passed, the set replaces the caller's, and only then are
 * courses tied to areas, areas to islands, and the sea chips noted. Failures are reported with
 * file and line.
 */
#include "game/data/loading/load_tables.h"

#include <algorithm>
#include <map>
#include <utility>

#include "framework/io/files/jar_inflater.h"
#include "framework/platform/records/record_store.h"
#include "framework/util/text/string_util.h"
#include "game/data/loading/row_checks.h"
#include "game/numbers/tables.h"
#include "game/state/archives.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace game {
namespace {

/// Saves hold some row numbers in 16 bits.
constexpr int kIdMax = INT16_MAX;
/// The page about the game takes this place.
constexpr size_t kDroppedHelpPage = 35;

// By line, a row gets the next free index; by id, it goes where its own id says, and a later line
// with the same id replaces it.
enum class Numbered { ByLine, ById };

struct Line {
  /// Runs `work`, and says where a failure of it comes from.
  void Blame(const auto& work) const {
    try {
      work();
    } catch (const Exception& failure) {
      throw InvalidDataException(file + u", line " + JInteger::ToString(number) + u": " +
                                 failure.Message());
    }
  }

  std::u16string file;
  int number = 1;
  std::u16string text;
};

std::u16string ReadText(const TableFiles& files, std::u16string_view name) {
  std::u16string text = files(name);
  // A byte order mark would otherwise become part of the first number or file name.
  if (text.starts_with(u'\uFEFF')) text.erase(0, 1);
  return text;
}

std::vector<Line> ReadLines(const TableFiles& files, const std::u16string& name) {
  std::vector<Line> lines;
  int number = 0;
  for (std::u16string& text :
       StringUtil::Split(ReadText(files, name), u"\n", false, false, false)) {
    ++number;
    if (!text.empty()) lines.push_back({name, number, std::move(text)});
  }
  return lines;
}

std::vector<std::u16string> ReadNames(const TableFiles& files, std::u16string_view list) {
  return StringUtil::Split(ReadText(files, list), u"\n", true);
}

std::u16string WithLineFeeds(std::u16string text) {
  std::ranges::replace(text, u'\t', u'\n');
  return text;
}

/// Reads all tables into a set of its own, and keeps the checks until all rows are there.
class Loader {
 public:
  // Both arguments are kept as references, so they must outlive the loader.
  Loader(const TableFiles& files, const std::function<void()>& onProgress)
      : files_(files), onProgress_(onProgress) {}

  void ReadSkillEffects(const TableFiles& files);
  void ReadTables();
  Tables Finish();

 private:
  void ReadList();
  void ReadTexts();
  std::vector<std::u16string> ReadPieces(int position, std::u16string_view separator) const;
  void Progress() const {
    if (onProgress_) onProgress_();
  }

  template <typename Row>
  void Read(Table<Row>& table, const std::u16string& file, Numbered numbered = Numbered::ByLine) {
    for (const Line& line : ReadLines(files_, file)) Add(table, line, numbered);
  }
  /// One of the larger tables, for which the bar moves on.
  template <typename Row>
  void Step(Table<Row>& table, int position, Numbered numbered = Numbered::ByLine) {
    Read(table, names_[position], numbered);
    Progress();
  }
  template <typename Row>
  void Add(Table<Row>& table, const Line& line, Numbered numbered);

  const TableFiles& files_;
  const std::function<void()>& onProgress_;
  std::vector<std::u16string> names_;
  Tables tables_;
  /// By table and entry, so that a row which a later line replaces is not checked.
  std::map<std::pair<const void*, int>, std::function<void()>> checks_;
};

template <typename Row>
void Loader::Add(Table<Row>& table, const Line& line, Numbered numbered) {
  line.Blame([&] {
    Row read = Row::UnPack(line.text);
    int index = table.size();
    // Row types without an `id_` cannot be placed by id; for them the branch is left out at
    // compile time and the index stays the table's size.
    if constexpr (requires { read.id_; }) index = numbered == Numbered::ById ? read.id_ : index;
    if (index < 0 || index > kIdMax)
      throw InvalidDataException(u"The id is outside 0 to " + JInteger::ToString(kIdMax) + u".");
    const Row& row = table.Put(index, std::move(read));
    // The check waits until Finish: areas, for example, name clients, which are read after them.
    // It holds the loader and the row by reference, so neither may move before then. The line's
    // text is left out, as a report needs only file and number.
    checks_[{&table, index}] = [this, &row, place = Line{line.file, line.number, {}}] {
      place.Blame([&] { CheckRow(tables_, row); });
    };
  });
}

void Loader::ReadSkillEffects(const TableFiles& files) {
  for (const std::u16string& name : ReadNames(files, u"list.inf")) {
    // A whole file makes one effect, and its position in the list is its index. The number 1 only
    // fills the place of a line in reports.
    Add(tables_.skillEffectList_, {name, 1, ReadText(files, name)}, Numbered::ByLine);
  }
}

void Loader::ReadList() {
  names_ = ReadNames(files_, u"scr.inf");
  // Later code looks names up by position without checking, so a short list has to fail here.
  if (names_.size() < TABLE_COUNT)
    throw InvalidDataException(u"scr.inf names fewer than " + JInteger::ToString(TABLE_COUNT) +
                               u" tables.");
  Progress();
}

void Loader::ReadTables() {
  using enum Numbered;
  ReadList();
  // The 20 calls of Step and the one report in ReadList make up the 21 of TABLE_LOAD_STEPS.
  // Turning a Read into a Step, or adding a table with Step, changes that count.
  Step(tables_.chipModel_, table::CHIPS, ById);
  Step(tables_.vehicleList_, table::VEHICLES, ById);
  Step(tables_.charList_, table::CHARACTERS, ById);
  Step(tables_.survivalList_, table::TOOLS, ById);
  Step(tables_.enemyList_, table::MONSTERS, ById);
  Step(tables_.stageList_, table::STAGES);
  Step(tables_.groupList_, table::GROUPS);
  Step(tables_.courseList_, table::COURSES, ById);
  Step(tables_.motionList_, table::MOTIONS);
  Step(tables_.islandList_, table::ISLANDS);
  Step(tables_.worldChipModelList_, table::WORLD_CHIPS);
  Step(tables_.talkList_, table::TALKS);
  Step(tables_.eventList_, table::EVENTS, ById);
  Read(tables_.newsList_, names_[table::NEWS]);
  Read(tables_.searchEventList_, names_[table::SEARCH_EVENTS], ById);
  Step(tables_.skillList_, table::SKILLS);
  Step(tables_.researchList_, table::RESEARCH);
  Step(tables_.consList_, table::ITEMS);
  Step(tables_.areaList_, table::AREAS, ById);
  Step(tables_.clientList_, table::CLIENTS);
  Step(tables_.equipList_, table::EQUIPMENT);
  Step(tables_.skillGroup_, table::SKILL_GROUPS);
  Read(tables_.rebuildList_, names_[table::REBUILDS]);
  Read(tables_.harvestList_, names_[table::HARVESTS]);
  Read(tables_.trophyList_, names_[table::TROPHIES]);
  Read(tables_.lineupList_, names_[table::RECOMMENDATIONS]);
  Read(tables_.installList_, u"install.txt");
  ReadTexts();
}

void Loader::ReadTexts() {
  for (const Line& line : ReadLines(files_, names_[table::MESSAGES])) {
    tables_.eventMsgs_.Put(tables_.eventMsgs_.size(), WithLineFeeds(line.text));
  }
  for (const Line& line : ReadLines(files_, names_[table::OCCUPATIONS])) {
    tables_.occupationList_.Put(tables_.occupationList_.size(), line.text);
  }
  tables_.notesList_ = ReadPieces(table::NOTES, u",");
  // Tabs have become line feeds by the time the line is split, so in the file a tab parts two help
  // pages.
  auto& pages = tables_.helpText_ = ReadPieces(table::HELP, u"\n");
  if (pages.size() > kDroppedHelpPage) pages.erase(pages.begin() + kDroppedHelpPage);
}

/// Of a table that is one line.
std::vector<std::u16string> Loader::ReadPieces(int position, std::u16string_view separator) const {
  const std::vector<Line> lines = ReadLines(files_, names_[position]);
  if (lines.empty()) throw InvalidDataException(names_[position] + u" has no line.");
  std::u16string text = WithLineFeeds(lines.front().text);
  // For the notes, which are split at commas, a semicolon therefore separates as well; in the help
  // it just turns into a comma of the text.
  std::ranges::replace(text, u';', u',');
  return StringUtil::Split(text, separator, true);
}

Tables Loader::Finish() {
  // The checks run in the order of the map's keys, not of the files, so with several faulty rows
  // the one reported need not be the first. They refer to rows in `tables_`, so they must run
  // before it is moved out.
  for (const auto& [entry, check] : checks_) check();
  return std::move(tables_);
}

void LinkPlaces(const Tables& tables) {
  for (const Area& area : tables.areaList_) {
    // Row numbers are used directly here, which relies on the checks having passed. If two areas
    // name the same course, the later one keeps it.
    for (const int course : area.course_) tables.courseList_[course].areaIndex_ = area.id_;
  }
  for (int island = 0; island < tables.islandList_.size(); ++island) {
    for (const int area : tables.islandList_[island].area_)
      tables.areaList_[area].islandIndex_ = island;
  }
}

void NoteSeas(const Tables& tables) {
  for (const ChipModel& chip : tables.chipModel_) {
    // Of several sea chips the last one counts, whereas the world map below takes the first, or -1
    // if there is none.
    if (chip.type_ == ChipModel::TYPE_SEA) ChipModel::SEA_INDEX = chip.id_;
  }
  const auto sea = std::ranges::find_if(tables.worldChipModelList_, &WorldChipModel::sea_);
  WorldChipModel::SEA_INDEX = sea == tables.worldChipModelList_.end() ? -1 : sea->id_;
}

TableFiles OpenArchive(int resource) {
  // The reader is shared because the function returned may be copied; the archive lives as long as
  // the last copy.
  const auto archive =
      std::make_shared<JarInflater>(RecordStore::ReadRecord(Archives::RS_RESOURCE, resource));
  return [archive](std::u16string_view name) {
    const std::optional<Bytes> data = archive->GetData(name);
    if (!data) throw InvalidDataException(u"The table " + std::u16string(name) + u" is missing.");
    return host::ToUtf16({reinterpret_cast<const char*>(data->data()), data->size()});
  };
}

}  // namespace

void LoadTables(Tables& tables, const std::function<void()>& onProgress) {
  LoadTables(tables, OpenArchive(Archives::RES_XLS), OpenArchive(Archives::RES_SKILL), onProgress);
}

void LoadTables(Tables& tables, const TableFiles& tableFiles, const TableFiles& skillFiles,
                const std::function<void()>& onProgress) {
  Loader loader(tableFiles, onProgress);
  loader.ReadSkillEffects(skillFiles);
  loader.ReadTables();
  // Finish raises if a check fails, so the assignment is reached only with a complete set. The
  // linking comes after it and works on the caller's tables.
  tables = loader.Finish();
  LinkPlaces(tables);
  NoteSeas(tables);
}

}  // namespace game
