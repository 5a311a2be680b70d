/*
 * Supplies the raw text of single islands and of the sea chart from archives kept in the resource
 * records. Callers go through `Get`, which prefers an installed source to the packaged one. Each
 * read opens its archive anew, and an entry that is not there raises.
 */
#include "game/world/map_texts.h"

#include <iterator>
#include <optional>

#include "framework/io/files/jar_inflater.h"
#include "framework/platform/records/record_store.h"
#include "framework/util/exceptions.h"
#include "game/state/archives.h"
#include "game/world/grid_text.h"
#include "javalib/jstring.h"

namespace game {
namespace {

const MapTexts* installed = nullptr;

[[noreturn]] void RaiseMissing(const std::u16string& what) {
  throw IllegalFileException(u"The package lacks " + what + u"; install it again.");
}

JarInflater Open(int record) {
  return JarInflater(RecordStore::ReadRecord(Archives::RS_RESOURCE, record));
}

std::u16string Read(const JarInflater& archive, std::u16string_view name) {
  const std::optional<Bytes> data = archive.GetData(name);
  if (!data) RaiseMissing(u"the map file " + std::u16string(name));
  return JString::New(*data);
}

}  // namespace

const MapTexts& MapTexts::Get() {
  static const MapTexts packaged;
  return installed ? *installed : packaged;
}

void MapTexts::Install(const MapTexts* texts) {
  installed = texts;
}

std::u16string MapTexts::ReadIsland(int mapIndex) const {
  const JarInflater archive = Open(Archives::RES_MAP);
  const std::u16string list = Read(archive, u"list.inf");
  // The names are views into `list`, so that text has to live until the last of them is used.
  std::vector<std::u16string_view> names = grid_text::SplitLines(list);
  // Empty lines go before the index is checked: of "a", "", "b", map 1 is "b".
  std::erase(names, u"");
  if (mapIndex < 0 || mapIndex >= std::ssize(names))
    RaiseMissing(u"map " + JString::ValueOf(mapIndex));
  return Read(archive, names[mapIndex]);
}

std::u16string MapTexts::ReadChart() const {
  return Read(Open(Archives::RES_WORLD_MAP), u"map.map");
}

}  // namespace game
