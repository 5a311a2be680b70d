// Language packs come from any address that a player types in.

#include "framework/lang/language.h"
#include "framework/lang/packs/pack_formula.h"
#include "framework/lang/packs/pack_reader.h"
#include "framework/lang/packs/pack_records.h"
#include "framework/lang/packs/pack_text.h"
#include "javalib/exceptions.h"

using namespace velmo::loom;

namespace {

// Fixed texts that a pack is read against, so that only the pack varies. Among them are a tagged
// text, a line whose first three fields are empty and a text with a plus sign.
constexpr std::u16string_view kTemplate =
    u"1,text,0-1,One\n2,text,1-1,<po=c>Two</po>\n,,,more\n3,text,2-1,Three+1\n4,text,3-1,Four\n";

template <typename Work>
void Survive(Work work) {
  try {
    work();
  } catch (const Exception&) {
    // Refusing a pack is an answer.
  }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  const Bytes pack(data, data + size);
  // Each way of reading has its own guard, so a pack refused by one still reaches the next.
  Survive([&] { Language::GetLanguagePackInfo(pack); });
  Survive([&] { ReadLangPackRecords(DecodePack(pack)); });
  Survive([&] {
    const LangPackTemplate texts = Language::ReadTemplate(kTemplate);
    PackReader reader(texts.Records);
    reader.Read(pack);
    reader.Header().Folders();
    // Works on the records the reader was given, and is reached only when Read has accepted the
    // pack.
    ResolveFormulas(texts.Records);
  });
  return 0;
}
