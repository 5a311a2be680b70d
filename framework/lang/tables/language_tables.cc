/*
 * Holds the text and soft-label tables that translation looks up in, and fills them through a
 * registered loader or from the packaged archive. The setters build a table completely and only
 * then put it into the shared LanguageState; clearing sets it to null. TranslateSoftLabel fetches
 * that state once and tries in turn the loaded table, the framework's messages, the built-in
 * labels and the label itself.
 */
#include <algorithm>
#include <atomic>

#include "framework/lang/language.h"
#include "framework/lang/language_state.h"
#include "framework/lang/tables/packaged_tables.h"
#include "framework/lang/text_markup.h"
#include "framework/util/log.h"

namespace velmo::loom {
namespace {

std::atomic<void (*)()> translateTableMethod_ = nullptr;

}  // namespace

LanguageTable Language::MakeTextTable(TextRows rows) {
  return LanguageTable::Make(std::move(rows), !Japanese());
}

void Language::SetTextTable(TextRows rows) {
  auto table = std::make_shared<const LanguageTable>(MakeTextTable(std::move(rows)));
  LanguageState::Update([&](LanguageState& state) { state.textTable_ = std::move(table); });
}

void Language::ClearTextTable() {
  LanguageState::Update([](LanguageState& state) { state.textTable_ = nullptr; });
}

void Language::SetSoftLabelTable(TextRows rows) {
  auto table = std::make_shared<LanguageTable>();
  for (TextRow& row : rows) {
    // Only label and translation get yen signs, and in Japanese too, unlike the text table.
    for (size_t column = 0; column < std::min<size_t>(row.size(), 2); ++column) {
      std::replace(row[column].begin(), row[column].end(), u'\\', u'¥');
    }
    table->Add(std::move(row));
  }
  LanguageState::Update([&](LanguageState& state) { state.softlabelTable_ = std::move(table); });
}

void Language::ClearSoftLabelTable() {
  LanguageState::Update([](LanguageState& state) { state.softlabelTable_ = nullptr; });
}

std::u16string Language::TranslateSoftLabel(std::u16string_view label) {
  const auto state = LanguageState::Get();
  if (label.empty() || !state->translateEnable_) return std::u16string(label);
  if (state->softlabelTable_) {
    // Add refuses rows with fewer than two columns, so column 1 exists.
    if (const TextRow* row = state->softlabelTable_->Find(label)) return (*row)[1];
  }
  if (Japanese()) return std::u16string(label);
  if (state->pack_) {
    if (auto message = TranslateBuiltInMultiLangText(label)) {
      // The message is looked up once more as console text, and stands as it is when that finds
      // nothing.
      return TranslateConsoleText(*message).value_or(*message);
    }
  }
  const std::u16string* text = state->FindBuiltIn(*state->builtInSoftlabelTable_, label);
  return text ? *text : std::u16string(label);
}

std::u16string Language::AdjustMacroScope(std::u16string_view text) {
  return CloseSpans(text);
}

void Language::RegistTranslateTable(void (*loader)()) {
  translateTableMethod_ = loader;
}

void Language::LoadTranslateTable() {
  try {
    if (const auto loader = translateTableMethod_.load()) {
      loader();
    } else {
      LoadPackagedTables();
    }
  } catch (const std::exception& e) {
    // A failure is only logged, so tables set before it stay in use.
    Log::Info(u"LoadTranslateTable", e);
  }
}

}  // namespace velmo::loom
