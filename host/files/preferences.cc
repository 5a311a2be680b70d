#include "host/files/preferences.h"

#include <charconv>

#include "host/base/log.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "host/system/system.h"

namespace host {
namespace {

constexpr int64_t kLargestFile = 16 << 20;  // a thousand times what a player's settings take

// One setting a line: its kind (i, f or s), its key and its value between tabs, with tabs, line
// feeds and backslashes escaped.

std::string Escape(std::u16string_view text) {
  std::string escaped;
  for (char c : ToUtf8(text)) {
    switch (c) {
      case '\t':
        escaped += "\\t";
        break;
      case '\n':
        escaped += "\\n";
        break;
      case '\\':
        escaped += "\\\\";
        break;
      default:
        escaped += c;
    }
  }
  return escaped;
}

std::u16string Unescape(std::string_view escaped) {
  std::string text;
  for (size_t i = 0; i < escaped.size(); ++i) {
    if (escaped[i] != '\\' || i + 1 == escaped.size()) {
      text += escaped[i];
      continue;
    }
    const char code = escaped[++i];
    text += code == 't' ? '\t' : code == 'n' ? '\n' : code;
  }
  return ToUtf16(text);
}

template <typename Number>
std::optional<Preferences::Value> ParseNumber(std::string_view text) {
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

std::optional<Preferences::Value> ParseValue(char kind, std::string_view text) {
  switch (kind) {
    case 'i':
      return ParseNumber<int>(text);
    case 'f':
      return ParseNumber<float>(text);
    case 's':
      return Unescape(text);
    default:
      return std::nullopt;
  }
}

template <typename Number>
std::string FormatNumber(Number number) {
  char buffer[64];
  return {buffer, std::to_chars(buffer, buffer + sizeof(buffer), number).ptr};
}

std::string FormatLine(std::u16string_view key, const Preferences::Value& value) {
  const std::string middle = "\t" + Escape(key) + "\t";
  if (const int* number = std::get_if<int>(&value))
    return "i" + middle + FormatNumber(*number) + "\n";
  if (const float* number = std::get_if<float>(&value)) {
    return "f" + middle + FormatNumber(*number) + "\n";
  }
  return "s" + middle + Escape(std::get<std::u16string>(value)) + "\n";
}

}  // namespace

Preferences& Preferences::Get() {
  struct Stores {
    std::mutex lock;
    std::map<std::string, Preferences> by_folder;  // one, unless runs follow each other
  };
  static auto* stores = new Stores;  // threads may outlive the program's statics
  const std::lock_guard guard(stores->lock);
  const std::string& folder = System::DataFolder();
  const auto found = stores->by_folder.find(folder);
  if (found != stores->by_folder.end()) return found->second;
  return stores->by_folder.try_emplace(folder, folder + "/preferences").first->second;
}

Preferences::Preferences(std::string path) : path_(std::move(path)) {
  Load();
}

void Preferences::Load() {
  const std::string damaged_path = path_ + "_damaged";
  const std::string notice =
      "Some settings in " + path_ + " can't be read; the file is kept as " + damaged_path + ".";
  if (FileSize(path_) > kLargestFile) {
    MoveFile(path_, damaged_path);
    return WriteLog(notice);
  }
  const std::optional<Bytes> file = ReadFile(path_);
  if (!file) return;
  std::string_view rest(reinterpret_cast<const char*>(file->data()), file->size());
  bool damaged = false;
  while (!rest.empty()) {
    const std::string_view line = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(rest.size(), line.size() + 1));
    const size_t value_at = line.find('\t', 2);
    std::optional<Value> value;
    if (line.size() > 1 && line[1] == '\t' && value_at != line.npos) {
      value = ParseValue(line[0], line.substr(value_at + 1));
    }
    damaged |= !value;
    if (value) values_[Unescape(line.substr(2, value_at - 2))] = *std::move(value);
  }
  if (!damaged) return;
  WriteFile(damaged_path, *file);
  WriteLog(notice);
}

bool Preferences::Has(std::u16string_view key) const {
  const std::lock_guard guard(lock_);
  return values_.find(key) != values_.end();
}

void Preferences::Set(std::u16string_view key, Value value) {
  const std::lock_guard guard(lock_);
  const auto found = values_.find(key);
  if (found != values_.end() && found->second == value) return;
  changed_ = true;
  if (found != values_.end()) {
    found->second = std::move(value);
  } else {
    values_.emplace(key, std::move(value));
  }
}

void Preferences::Delete(std::u16string_view key) {
  const std::lock_guard guard(lock_);
  const auto found = values_.find(key);
  if (found == values_.end()) return;
  values_.erase(found);
  changed_ = true;
}

void Preferences::DeleteAll() {
  const std::lock_guard guard(lock_);
  changed_ |= !values_.empty();
  values_.clear();
}

void Preferences::Save() {
  const std::lock_guard guard(lock_);
  if (!changed_) return;
  std::string text;
  for (const auto& [key, value] : values_) text += FormatLine(key, value);
  WriteFile(path_, std::span(reinterpret_cast<const uint8_t*>(text.data()), text.size()));
  changed_ = false;
}

}  // namespace host
