#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/lang/packs/language_records.h"

namespace velmo::loom {

/// A pack of another game that the maker had translated into the language of this device.
struct OfficialPack {
  std::u16string Title, Code, Author;
  std::optional<std::u16string> FileFooter;  // the language in its file name: "fr" of "game_fr.csv"
  LangPackRecords Records;                   // with source and translated lines
};

/// The official packs of the language archive, one a game at most.
std::vector<OfficialPack> ReadOfficialPacks();

}  // namespace velmo::loom
