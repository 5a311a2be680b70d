/*
 * Defines the fixed locales and keeps the device's own behind one atomic pointer. GetDefault fills
 * the pointer at the first call and answers from it afterwards, until ForgetDefaultLocale empties
 * it and the next call asks the device again.
 */
#include "javalib/jlocale.h"

#include <atomic>
#include <memory>

#include "javalib/default_locale.h"
#include "javalib/java_plugin.h"

namespace velmo::loom {
namespace {

std::atomic<const JLocale*> known = nullptr;

}  // namespace

const JLocale JLocale::CANADA(u"en", u"CA");
const JLocale JLocale::CANADA_FRENCH(u"fr", u"CA");
const JLocale JLocale::CHINA(u"zh", u"CN");
const JLocale JLocale::CHINESE(u"zh");
const JLocale JLocale::ENGLISH(u"en");
const JLocale JLocale::FRANCE(u"fr", u"FR");
const JLocale JLocale::FRENCH(u"fr");
const JLocale JLocale::GERMAN(u"de");
const JLocale JLocale::GERMANY(u"de", u"DE");
const JLocale JLocale::ITALIAN(u"it");
const JLocale JLocale::ITALY(u"it", u"IT");
const JLocale JLocale::JAPAN(u"ja", u"JP");
const JLocale JLocale::JAPANESE(u"ja");
const JLocale JLocale::KOREA(u"ko", u"KR");
const JLocale JLocale::KOREAN(u"ko");
const JLocale JLocale::PRC(u"zh", u"CN");
const JLocale JLocale::ROOT(u"");
const JLocale JLocale::SIMPLIFIED_CHINESE(u"zh", u"CN");
const JLocale JLocale::TAIWAN(u"zh", u"TW");
const JLocale JLocale::TRADITIONAL_CHINESE(u"zh", u"TW");
const JLocale JLocale::UK(u"en", u"GB");
const JLocale JLocale::US(u"en", u"US");

const JLocale& JLocale::GetDefault() {
  // No lock: the answer may come from the UI thread, which may be asking here itself.
  if (const JLocale* locale = known) return *locale;
  const auto device = JavaPlugin::GetDefaultLocale();
  std::unique_ptr<const JLocale> locale(new JLocale(device.language, device.country));
  const JLocale* expected = nullptr;
  // Two threads may both have asked the device. The first to store its locale wins; the other
  // finds that one in `expected`, returns it, and its own copy is freed by the unique_ptr.
  return known.compare_exchange_strong(expected, locale.get()) ? *locale.release() : *expected;
}

// References that GetDefault gave out end here, so nobody may still be using one.
void ForgetDefaultLocale() {
  delete known.exchange(nullptr);
}

std::u16string JLocale::ToString() const {
  return country_.empty() ? language_ : language_ + u"-" + country_;
}

}  // namespace velmo::loom
