/*
 * Keeps the language state that the threads share and replaces it as a whole instead of changing
 * it. Readers take a shared pointer and can finish with the old state after a switch. Update
 * changes a copy and publishes it, or stores it in the calling thread's draft if there is one;
 * Commit then publishes the sum of the draft's updates at once. Publishing also clears the
 * translation cache, whose entries stem from earlier states.
 */
#include "framework/lang/language_state.h"

#include <mutex>

#include "framework/lang/language_translator.h"
#include "framework/lang/tables/builtin_tables.h"
#include "framework/lang/text_markup.h"
#include "framework/lang/translation_cache.h"

namespace velmo::loom {
namespace {

/// The state that everybody sees.
class Published {
 public:
  std::shared_ptr<const LanguageState> Get() {
    const std::lock_guard guard(lock_);
    return state_;
  }

  void Put(std::shared_ptr<const LanguageState> state) {
    {
      const std::lock_guard guard(lock_);
      // Swapped rather than assigned: the old state now sits in the parameter and is released
      // after the lock is.
      state_.swap(state);
    }
    // Cleared after the swap; before it, readers could fill the cache again from the old state.
    TranslationCache::GetInstance().Clear();
  }

  std::mutex updateLock;  // held from reading a state until its successor is in place

 private:
  std::mutex lock_;
  std::shared_ptr<const LanguageState> state_ = std::make_shared<LanguageState>();
};

Published& Current() {
  // Made on first use, so that initializers of static objects can already read the state.
  static Published current;
  return current;
}

thread_local LanguageDraft* draft = nullptr;

// Whatever uses `Language` links this file, so the floors below follow it without an application.
[[maybe_unused]] const bool translatesBelow = (Translator::Set(LanguageTranslator()), true);

TextRows Rows(const std::vector<BuiltInText>& table) {
  TextRows rows;
  for (const BuiltInText& text : table) {
    rows.push_back({std::u16string(text.Japanese), std::u16string(text.English)});
  }
  return rows;
}

}  // namespace

std::shared_ptr<const LanguageTable> MakeBuiltInTexts(TextRows rows) {
  for (TextRow& row : rows) {
    for (std::u16string& cell : row) cell = MarkLineBreaks(cell);
  }
  return std::make_shared<const LanguageTable>(LanguageTable::Make(std::move(rows), true));
}

std::shared_ptr<const LanguageTable> MakeBuiltInSoftlabels(TextRows rows) {
  LanguageTable labels;
  for (TextRow& row : rows) labels.Add(std::move(row));
  return std::make_shared<const LanguageTable>(std::move(labels));
}

LanguageState::LanguageState() {
  // The built-in tables are made once and shared, so a further default state only copies two
  // pointers.
  static const auto texts = MakeBuiltInTexts(Rows(BUILTIN_TRANSLATE_TABLE));
  static const auto labels = MakeBuiltInSoftlabels(Rows(BUILTIN_SOFTLABEL_TABLE));
  builtInTextTable_ = texts;
  builtInSoftlabelTable_ = labels;
}

const std::u16string* LanguageState::FindBuiltIn(const LanguageTable& table,
                                                 std::u16string_view source) const {
  const TextRow* row = table.Find(source);
  if (!row) return nullptr;
  // Column 0 is the source. A row of three cells gives column 2 with a pack and column 1 without;
  // a row of two gives column 1.
  return pack_ && row->size() > 2 ? &(*row)[2] : &(*row)[1];
}

bool LanguageState::IsDefined(std::u16string_view source) const {
  return langPackDefines_ && langPackDefines_->contains(source);
}

std::shared_ptr<const LanguageState> LanguageState::Get() {
  return draft ? draft->state_ : Current().Get();
}

void LanguageState::Update(const std::function<void(LanguageState&)>& change) {
  // Held from the copy to the publication, so that two updates cannot start from the same state
  // and lose one change. The callback must not call Update, as the mutex is not recursive.
  const std::lock_guard guard(Current().updateLock);
  auto next = std::make_shared<LanguageState>(*Get());
  change(*next);
  if (draft) {
    draft->state_ = std::move(next);
  } else {
    Current().Put(std::move(next));
  }
}

LanguageDraft::LanguageDraft() : state_(LanguageState::Get()) {
  draft = this;
}

LanguageDraft::~LanguageDraft() {
  // After Commit the pointer is already null, and nothing is left to discard.
  if (draft != this) return;
  draft = nullptr;
  TranslationCache::GetInstance().Clear();  // of what this thread translated meanwhile
}

void LanguageDraft::Commit() {
  draft = nullptr;
  Current().Put(state_);
}

}  // namespace velmo::loom
