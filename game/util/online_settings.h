#pragma once

#include <string>

namespace game {

/// Every address and id by which the game reaches a server, a store or an ad network. What has no
/// address is not on offer. `docs/service.md` tells what has to answer at each.
///
/// A base has its scheme and port and ends in "/", as in "https://example.org:8443/".
struct OnlineSettings {
  static OnlineSettings& Get();

  /// `base` with `path` behind it; empty for an empty base, or the path would pass for a host.
  static std::u16string Address(const std::u16string& base, const std::u16string& path);

  int productNumber = 1;
  /// Every address is reached by https, whatever its own scheme.
  bool httpsOnly = true;

  std::u16string gameServer;              // the login, without which nothing else is asked
  std::u16string gameFolder = u"tarvo/";  // on the game server, for the scores
  std::u16string newsServer, report, coinLog;

  // Pages that open in the browser.
  std::u16string portal, storePackage;
  std::u16string japaneseTermsBase, termsBase;
  std::u16string japaneseDownloadPage, downloadPage;

  // Only developers' builds use these.
  std::u16string testGameServer, testNewsServer, service, testService, languagePackHelpPage;

  // Nothing uses these here: they wait for a store, an ad network, or a screen that nothing opens.
  std::u16string userId, review, storeDeveloper, carrier, testCarrier, account, testAccount;
  std::u16string notification, backup, testBackup, helpPage, japaneseClubPage, clubPage;
  std::u16string bannerAdUnit, bootAdUnit, analyticsProperty, offerWallKey;
};

/// The service that the game belongs to; it ships without one. Whoever runs one fills it in between
/// the braces, in the order above: `{.gameServer = u"https://example.org/", .newsServer = ...}`.
/// Only the game in its window takes this over, so tests and scripted runs leave the service alone.
inline OnlineSettings GetServiceOfTheGame() {
  return {};
}

}  // namespace game
