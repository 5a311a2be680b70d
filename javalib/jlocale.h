#pragma once

#include <string>

namespace velmo::loom {

/// A language ("ja") and a country ("JP"), each possibly empty.
class JLocale {
 public:
  static const JLocale CANADA, CANADA_FRENCH, CHINA, CHINESE, ENGLISH, FRANCE, FRENCH, GERMAN,
      GERMANY, ITALIAN, ITALY, JAPAN, JAPANESE, KOREA, KOREAN, PRC, ROOT, SIMPLIFIED_CHINESE,
      TAIWAN, TRADITIONAL_CHINESE, UK, US;

  /// The device's, as it was at the first call.
  static const JLocale& GetDefault();

  const std::u16string& GetLanguage() const { return language_; }
  const std::u16string& GetCountry() const { return country_; }
  /// "ja-JP", or the language alone.
  std::u16string ToString() const;
  bool operator==(const JLocale&) const = default;

 private:
  explicit JLocale(std::u16string language, std::u16string country = u"")
      : language_(std::move(language)), country_(std::move(country)) {}

  std::u16string language_;
  std::u16string country_;
};

}  // namespace velmo::loom
