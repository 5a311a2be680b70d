#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace host {

/// Whole files and folders by path. What the system refuses is an `AccessDeniedException`, every
/// other failure an `IOException`; both name the path.
using Bytes = std::vector<uint8_t>;

/// None when there is no such file. One that is larger than any of this program raises
/// `InvalidDataException`.
std::optional<Bytes> ReadFile(const std::string& path);

/// Replaces the file in one step: after a crash or on a full disk either the old contents or the
/// new ones are there. `path` + "_new" holds them in between.
void WriteFile(const std::string& path, std::span<const uint8_t> contents);

/// Where computers share a folder, the newest file wins. Each file that this thread writes during
/// `work` keeps the date of the one that it replaces; a new one is older than any of a player's.
void KeepDates(const std::function<void()>& work);
/// Each flush holds up the program. What this thread writes during `work` shares one for its
/// folder, which comes at the end, also after a failure.
void FlushFoldersOnce(const std::function<void()>& work);

bool FileExists(const std::string& path);
bool FolderExists(const std::string& path);
/// -1 when there is no such file.
int64_t FileSize(const std::string& path);
/// False when there was nothing to delete.
bool DeleteFile(const std::string& path);
/// Creates a folder that only this user may open, and those above it that are missing; not `root`,
/// which may have gone with its disk, nor what is above that.
void CreateFolder(const std::string& path, const std::string& root = {});
void DeleteFolder(const std::string& path);
void MoveFile(const std::string& from, const std::string& to);
/// The names of the files (or folders) right in a folder, sorted; empty when it does not exist.
/// A link to a folder is neither.
std::vector<std::string> ListFiles(const std::string& folder);
std::vector<std::string> ListFolders(const std::string& folder);

/// Whether a name stays below the folder it is put behind: relative, no "..", and not the folder
/// itself.
bool StaysBelow(const std::string& name);

}  // namespace host
