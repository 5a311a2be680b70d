#include "host/files/packaged.h"

#include "host/system/system.h"

namespace host {
namespace {

std::string package_folder;

}  // namespace

void Packaged::SetFolder(std::string folder) {
  package_folder = std::move(folder);
}

const std::string& Packaged::Folder() {
  if (package_folder.empty()) {
    package_folder = System::Environment("ISLAND_PACKAGE").value_or(ISLAND_PACKAGE_FOLDER);
  }
  return package_folder;
}

std::string Packaged::Locate(const std::string& path) {
  return Folder() + "/" + path;
}

std::optional<Bytes> Packaged::Read(const std::string& path) {
  return StaysBelow(path) ? ReadFile(Locate(path)) : std::nullopt;
}

bool Packaged::Exists(const std::string& path) {
  return StaysBelow(path) && FileExists(Locate(path));
}

}  // namespace host
