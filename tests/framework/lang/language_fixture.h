/*
 * Gives a test a translation system that starts from nothing. The constructor points the package
 * and data folders into a temporary folder, deletes the preferences and resets the shared language
 * state. Tests then write their files with Package or PackageArchive and load them through
 * Language. Config, the preferences and LanguageState belong to the whole process, so the
 * destructor resets the state and the language for whatever runs next.
 */
#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <string>

#include "framework/lang/language.h"
#include "framework/lang/language_state.h"
#include "framework/settings/config.h"
#include "host/files/files.h"
#include "host/files/packaged.h"
#include "host/files/preferences.h"
#include "host/system/system.h"

namespace velmo::loom {

/// A program that speaks `Config::LANGUAGE`, with an empty package and nothing remembered.
class LanguageFixture : public testing::Test {
 protected:
  using Files = std::map<std::string, std::string>;

  LanguageFixture() {
    host::Packaged::SetFolder(folder_ / "package");
    host::System::SetDataFolder(folder_ / "data");
    host::Preferences::Get().DeleteAll();
    Config::LOOM_EDITOR = Config::PRINT = Config::DEBUG = false;
    Config::LOWDEPTH_TEST =
        true;  // message boxes make a canvas, which need not try the depth buffer
    Config::LANGUAGE = Language::ENGLISH;
    ForgetLanguage();
  }
  ~LanguageFixture() override {
    ForgetLanguage();
    Config::LANGUAGE = -1;
    std::filesystem::remove_all(folder_);
  }

  static void ForgetLanguage() {
    LanguageState::Update([](LanguageState& state) { state = {}; });
  }

  void Package(const std::string& file, std::string_view text) {
    const std::filesystem::path path = folder_ / "package/Data" / file;
    host::CreateFolder(path.parent_path());
    host::WriteFile(path, {reinterpret_cast<const uint8_t*>(text.data()), text.size()});
  }

  /// An archive of text files, in the order of their names.
  void PackageArchive(const std::string& file, const Files& files) {
    // Names, offsets, sizes and flags are stored as whole columns ahead of the data. An offset is
    // taken before its text is appended, so it counts from the start of the data and points at the
    // length in front of the text: "ab" and "c" get the offsets 0 and 6.
    std::string names, offsets, sizes, flags, data;
    for (const auto& [name, text] : files) {
      names += Int(name.size()) + name;
      offsets += Int(data.size());
      sizes += Int(text.size());
      flags += '\0';
      data += Int(text.size()) + text;
    }
    Package(file,
            Int(0) + Int(data.size()) + Int(files.size()) + names + offsets + sizes + flags + data);
  }

 private:
  // Four bytes, the highest first: 258 becomes 0, 0, 1, 2.
  static std::string Int(size_t value) {
    std::string bytes;
    for (int shift = 24; shift >= 0; shift -= 8) bytes += static_cast<char>(value >> shift);
    return bytes;
  }

  // The folder has a fixed name, so a file that stayed behind would show up in the next test.
  const std::filesystem::path folder_ = std::filesystem::path(testing::TempDir()) / "language_test";
};

}  // namespace velmo::loom
