#pragma once

#include <optional>
#include <string_view>

#include "framework/io/files/jar_inflater.h"
#include "framework/online/promotion/lineup_data.h"
#include "framework/online/transport/answer.h"

// Where lineups come from: the package, the service, and the folder of what it sent earlier.

namespace velmo::loom::lineup_sources {

inline constexpr std::u16string_view kListFile = u"list.bin", kTimeFile = u"update.txt";

/// None for a game that shows no lineups.
std::optional<JarInflater> OpenPackaged();

void PutPreferences(std::u16string_view key, std::span<const uint8_t> data);
std::optional<Bytes> GetPreferences(std::u16string_view key);
inline bool ExistPreferences(std::u16string_view key) {
  return GetPreferences(key).has_value();
}

struct Download {
  Bytes list, time;
};
/// None when there is no list newer than `time`, or none is to be fetched.
std::optional<Download> ConnectLineupList(std::u16string_view time);
/// Empty when the service doesn't have it.
Bytes ConnectLineupImage(std::u16string_view files);

// A developer's run keeps the sources of the package up to date, where it finds them.
void CopyListToSources(const Download& download);
void CopyBannersToSources(const Lineups& lineups);

}  // namespace velmo::loom::lineup_sources
