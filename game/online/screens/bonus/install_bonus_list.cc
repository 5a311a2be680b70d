/*
 * Lists the games that pay medals once installed, lets the player leaf through them, and either
 * opens a game's store page or pays its medals. Init builds offers_ from App().installList_,
 * Update works on focus_ and select_, and Draw hands the same state to InstallBonusPicture. The
 * offers point at the application's own records, so what Receive and Finish write goes straight
 * into that list. CanChoose guards both input and drawing: it needs a passed day and at least one
 * offer.
 */
#include <algorithm>
#include <vector>

#include "framework/io/files/jar_inflater.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/records/record_store.h"
#include "game/data/promotion/install.h"
#include "game/online/screens/bonus/install_bonus_picture.h"
#include "game/online/screens/openers.h"
#include "game/online/store_page.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"
#include "game/util/lib.h"

namespace game {
namespace {

constexpr std::u16string_view kIntroduction =
    u"ここでは…<br>大量にメダルがゲットできるチャンスがありそうです！\t"
    u"どうやら、指定のゲームをインストールして、また<co=ff0000><0></"
    u"co>を起動し、この画面に戻ることで…\t"
    u"メダルゲット！<br>となるようですね。\t"
    u"まずは<co=ff0000>無料のゲーム</co>で受け取れるかを確認してみるのをおすすめいたします。";

/// What can be received comes first, what has been comes last.
int Rank(const InstallOffer& offer) {
  if (offer.app->IsGet()) return 2;
  return offer.installed ? 0 : 1;
}

// The second argument is the last part of the package name with a suffix, so "a.b.game" gives
// "game_bonus". Without a dot rfind returns npos, and npos + 1 wraps to 0, which takes the whole
// name.
void OfferToInstall(const Install& app) {
  const std::u16string own = VelmoPlugin::GetPackageName();
  OpenStorePage(app.GetAppID(), own.substr(own.rfind(u'.') + 1) + u"_bonus");
}

/// Once a day, medals for one of the maker's other games that is installed.
class InstallBonus : public SubScreen {
 public:
  void Init() override {
    ListOffers();
    select_ = InstallBonusPicture::kReceive;
    int32_t& untold = App().SystemInt(AppData::SYSSAVEI_INSTALL_BONUS_TALK);
    // The flag is cleared as it is read, so the introduction is pushed once and not on later
    // visits.
    if (std::exchange(untold, 0) == 1) {
      Push(SubForm::MakeTalkForm(kIntroduction, Lib::GetApplicationName(), 0));
    }
  }

  void Update() override {
    // A time of 0 means that the clock is not known. This has to be settled before the daily limit
    // is looked at, as that compares times and Receive stores one.
    if (AppData::GetTimeSec() == 0) {
      Tell(u"時刻の取得に失敗しています<br>電波のよいとこで再起動してください。");
      return Close();
    }
    dayPassed_ = IsPassOneDay();
    // With nothing to choose, a plain selection closes the screen just as going back does.
    // dayPassed_ is refreshed just before, so a bonus taken in the last update already counts.
    if (Back() || (!CanChoose() && Selected())) return Close();
    if (!CanChoose()) return;
    // There are two choices, so a step up and a step down both come to the other one.
    if (UpDownStep() != 0) select_ = Wrap(select_ + 1, 2);
    focus_ = Wrap(focus_ + SideStep(), static_cast<int>(offers_.size()));
    if (!Selected()) return;
    select_ == InstallBonusPicture::kReceive ? Receive(offers_[focus_])
                                             : OfferToInstall(*offers_[focus_].app);
  }

  void Draw(Graphics& g) override {
    MoveOrigin(g, LayoutCorner());
    InstallBonusPicture{offers_, focus_, select_, loopCounter_, dayPassed_}.Draw(g);
    if (!CanChoose()) return AddScreenClick();
    // Being drawn counts as seen, but new_ is cleared only in Finish, so the mark stays visible
    // for as long as the screen is open.
    offers_[focus_].seen = true;
    DrawLRArrow(g, 52, 125, 128);
  }

  void Finish() override {
    for (const InstallOffer& offer : offers_) {
      if (offer.seen) offer.app->new_ = false;
      // The records outlive the screen, so the icons that ListOffers loaded are released here.
      offer.app->icon_.reset();
    }
  }

 private:
  bool CanChoose() const { return dayPassed_ && !offers_.empty(); }

  void ListOffers() {
    JarInflater icons(RecordStore::ReadRecord(AppData::RS_RESOURCE, AppData::RES_INSTALL_BONUS));
    // The offers keep the addresses of these entries, so the entries must not move while the
    // screen is open.
    for (Install& app : App().installList_) {
      if (!app.IsCurrentLanguageApp()) continue;
      app.LoadIcon(icons);
      offers_.push_back({&app, VelmoPlugin::IsInstalledApplication(app.GetAppID())});
    }
    // The stable sort keeps the list's own order within a rank. It runs only on opening, so a game
    // whose bonus has just been received keeps its place until the next visit.
    std::ranges::stable_sort(offers_, {}, Rank);
  }

  // The limit is one bonus a day for all the listed games together, so the latest receipt counts:
  // times of 0, 500 and 300 give 500. If all are 0, nothing has been received yet and the day
  // counts as passed.
  bool IsPassOneDay() const {
    int64_t latest = 0;
    for (const InstallOffer& offer : offers_) latest = std::max(latest, offer.app->getTime_);
    return latest == 0 || AppData::GetNextDay4HourSec(latest) <= 0;
  }

  /// The report saves the game once it has credited the medals.
  void Receive(const InstallOffer& offer) {
    if (!offer.IsReady()) return;
    Install& app = *offer.app;
    // Setting the time at once makes IsPassOneDay see the bonus as taken at the next update.
    app.getTime_ = AppData::GetTimeSec();
    // An added bonus doubles the amount, so 50 becomes 100. The final true leaves the crediting to
    // the report.
    Push(CreateGoldGetDialog(app.getNum_ * (app.IsAddBonus() ? 2 : 1), BonusKind::kInstall, true));
  }

  std::vector<InstallOffer> offers_;
  int focus_ = 0;
  bool dayPassed_ = false;
};

}  // namespace

SubFormPtr CreateInstallBonus() {
  return SubForm::Make<InstallBonus>(SubForm::TYPE_INSTALL_BONUS);
}

}  // namespace game
