#include <string>

#include "game/data/loading/load_tables.h"
#include "game/numbers/tables.h"
#include "host/base/exception.h"
#include "host/base/text.h"

/// The first byte chooses a table, or the skill effect, and the rest is its text. It loads or is
/// refused in words; it never crashes, hangs or claims much memory.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  if (size == 0) return 0;
  constexpr int kInstall = game::TABLE_COUNT, kSkillEffect = kInstall + 1;
  const int chosen = data[0] % (kSkillEffect + 1);
  const std::u16string text = host::ToUtf16({reinterpret_cast<const char*>(data) + 1, size - 1});

  const game::TableFiles tableFiles = [&](std::u16string_view name) -> std::u16string {
    if (name == u"scr.inf") {
      std::string list;
      for (int i = 0; i < game::TABLE_COUNT; ++i) list += std::to_string(i) + "\n";
      return host::ToUtf16(list);
    }
    const int table = name == u"install.txt" ? kInstall : std::stoi(host::ToUtf8(name));
    if (table == chosen) return text;
    return table == game::table::HELP || table == game::table::NOTES ? u"text" : u"";
  };
  const game::TableFiles skillFiles = [&](std::u16string_view name) -> std::u16string {
    if (name == u"list.inf") return u"effect";
    return chosen == kSkillEffect ? text : u"0";
  };
  try {
    game::Tables tables;
    game::LoadTables(tables, tableFiles, skillFiles);
    tables.ResetRowsForNewGame();
  } catch (const host::InvalidDataException&) {
  }
  return 0;
}
