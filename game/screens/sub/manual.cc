#include <algorithm>

#include "framework/platform/records/record_store.h"
#include "framework/resources/resource_manager.h"
#include "game/data/client.h"
#include "game/numbers/rows.h"
#include "game/numbers/world_animations.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"
#include "game/state/services.h"
#include "game/util/lib.h"

namespace game {
namespace {

/// The help texts, a page each. In place of the last one stands a page about the game.
class Manual : public SubScreen {
 public:
  void Init() override {
    sea_.Load(RecordStore::ReadRecord(AppData::RS_RESOURCE, AppData::RES_SEARCH_BACK));
    if (!Services::Get().IsOnOffer(Services::Offer::Terms)) {
      SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_MODORU);
    }
    TurnTo(0);
  }

  void Update() override {
    if (const int step = SideStep()) TurnTo(Wrap(page_ + step, CountPages()));
    if (Selected() || Back()) {
      Close();
    } else if (SoftKey(AppData::SOFT_KIYAKU)) {
      Lib::OpenNotesPage(&Form());
    }
  }

  void Draw(Graphics& g) override {
    DrawPagedWindow(g, u"遊び方", page_, CountPages(), 180, 180);
    DrawInnerBox(g, {8, 27, 166, 147});
    if (IsAboutPage()) {
      paint::Text(g, u"このゲームについて", 90, 43, paint::kBlack, paint::kCentre);
      DrawRaftScene(g);
      paint::Text(g, u"ミルテ物語", 90, 134, paint::kBlack, paint::kCentre);
    } else {
      layout_.Draw(g, 20, 41);
    }
  }

 private:
  static constexpr int kSeaStrip = 0, kFarWaves = 0, kNearWaves = 2;

  static int CountPages() { return std::max(static_cast<int>(App().helpText_.size()), 1); }
  bool IsAboutPage() const { return page_ == CountPages() - 1; }

  void TurnTo(int page) {
    page_ = page;
    if (IsAboutPage()) return;
    layout_.SetText(App().helpText_[static_cast<size_t>(page)]);
    layout_.Flush();
  }

  int Wave(int ahead) const {
    const auto step = static_cast<size_t>(loopCounter_ / 4 + ahead);
    return GameForm::waveTable_[step % GameForm::waveTable_.size()];
  }

  void DrawRaftScene(Graphics& g) {
    const paint::Clip clip(g, {11, 75, 159, 33});
    AppData::DrawRepeat(g, sea_, kSeaStrip, 0, 11, 80, kFarWaves);
    paint::Game(g, anim::game::ISLET, 25, 104);
    paint::Frame(g, *App().resBody_, anim::body::EMPTY_RAFT, 71, 108 + Wave(1));
    App().clientList_[row::clients::ABOUT_FIRST].Draw(g, 74, 106 + Wave(1));
    App().clientList_[row::clients::ABOUT_SECOND].Draw(g, 110, 116 + Wave(2));
    AppData::DrawRepeat(g, sea_, kSeaStrip, 0, 11, 78 + Wave(0), kNearWaves);
  }

  int page_ = 0;
  TextLayout layout_ = CreateTextLayout(146, 124, paint::kBlack, 6);
  ResourceManager sea_{u"img12.inf", u"seb01.inf"};
};

}  // namespace

SubFormPtr CreateManual() {
  return SubForm::Make<Manual>(SubForm::TYPE_MANUAL);
}

}  // namespace game
