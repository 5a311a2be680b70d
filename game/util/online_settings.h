#pragma once

#include <string>

namespace game {

/// Every address and id by which the game reaches a server, a store or an ad network. All are empty
/// as the game ships, and what has no address is not on offer. Whoever runs a service fills them in
/// before the application starts; afterwards they are only read.
///
/// A base has its scheme and port and ends in "/", as in "https://example.org:8443/".
struct OnlineSettings {
  static OnlineSettings& Get();

  /// `base` with `path` behind it; empty for an empty base, or the path would pass for a host.
  static std::u16string Address(const std::u16string& base, const std::u16string& path);

  int productNumber = 1;
  std::u16string userId;
  /// Every address is reached by https, whatever its own scheme.
  bool httpsOnly = true;

  std::u16string gameServer, testGameServer;
  std::u16string gameFolder = u"tarvo/";  // on the game server
  std::u16string newsServer, testNewsServer;

  // The framework's bases.
  std::u16string portal, review, storeDeveloper, storePackage, carrier, testCarrier;
  std::u16string account, testAccount, notification, service, testService;
  std::u16string backup, testBackup, report, coinLog;

  // Pages that open in the browser.
  std::u16string japaneseTermsBase, termsBase, helpPage, japaneseDownloadPage, downloadPage;
  std::u16string languagePackHelpPage;
  std::u16string japaneseClubPage, clubPage;

  std::u16string bannerAdUnit, bootAdUnit, analyticsProperty, offerWallKey;
};

}  // namespace game
