#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/data/tables.h"

namespace game {

/// Answers the whole text of the file of that name, or raises.
using TableFiles = std::function<std::u16string(std::u16string_view name)>;

/// How often `LoadTables` reports progress.
inline constexpr int TABLE_LOAD_STEPS = 21;

/// Reads the packaged tables and skill effects, checks them and links courses to areas and areas to
/// islands. A faulty row raises `InvalidDataException`, naming file and line; `tables` is then
/// unchanged. It needs no running game, and no other thread may use `tables` meanwhile.
void LoadTables(Tables& tables, const std::function<void()>& onProgress = {});
/// The same from other files than the packaged ones.
void LoadTables(Tables& tables, const TableFiles& tableFiles, const TableFiles& skillFiles,
                const std::function<void()>& onProgress = {});

}  // namespace game
