#include "host/device/words.h"

#include "host/device/device.h"

namespace host {
namespace {

Words::Translator& TheTranslator() {
  static auto* translator = new Words::Translator;
  return *translator;
}

}  // namespace

void Words::SetTranslator(Translator translator) {
  TheTranslator() = std::move(translator);
}

std::u16string Words::Say(const char16_t* japanese, const char16_t* english) {
  if (!TheTranslator()) return Device::Get().GetLocale().language == u"ja" ? japanese : english;
  return TheTranslator()(japanese).value_or(english);
}

}  // namespace host
