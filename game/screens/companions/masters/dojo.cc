/*
 * Shows a dojo with its master and the companions living around it, and lets the player appoint
 * another master. The pupils are gathered once on opening, while the master is looked up at each
 * use, so an appointment shows at the next drawing. The tie between the two is kept in the master
 * alone, as the home coordinates that `FindMaster` searches by.
 */
#include "game/data/chip_model.h"
#include "game/data/enemy.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/screens/companions/openers.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {
namespace {

// One seat for each cell around the dojo. `FindPupils` takes at most one tenant from a cell, so
// the seats suffice.
constexpr int kNeighbours = 8;

/// The companions who live next door, row by row.
std::vector<Enemy*> FindPupils(Cell dojo) {
  std::vector<Enemy*> pupils;
  for (int y = dojo.y - 1; y <= dojo.y + 1; ++y) {
    for (int x = dojo.x - 1; x <= dojo.x + 1; ++x) {
      const MapChip* chip = AppData::GetPlayer().GetHomeMap().GetAryMapChip(x, y);
      // Passes over the dojo itself, cells for which the map gives no chip, and cells without a
      // building.
      if (Cell{x, y} == dojo || !chip || !chip->building_) continue;
      const Human* tenant = chip->building_->GetHouseHuman();
      // The pointer doesn't own: the pupil still belongs to its tenant, who must stay as long as
      // the result is used.
      if (tenant && tenant->IsMonster()) pupils.push_back(tenant->enemyModel_.get());
    }
  }
  return pupils;
}

/// A pupil learns best from a master of its attribute and another personality, and least the other
/// way round. In between, half of the mark is painted over.
void DrawAffinity(Graphics& g, const Enemy& pupil, const Master& master, int centre) {
  const bool sameAttribute =
      pupil.attribute_ == AppData::GetInstance().enemyList_[master.modelID].attribute_;
  const bool samePersonality = pupil.personality_ == master.personality;
  // Same attribute and another personality gives the full mark, the reverse gives none. Both alike
  // or both different falls through to the half mark.
  if (!sameAttribute && samePersonality) return;
  paint::Common(g, anim::com::FEELING, centre - 1, 132, 1);
  if (sameAttribute == samePersonality) paint::Fill(g, {centre, 118, 5, 8}, 0xF7F7F7);
}

void DrawFacts(Graphics& g, const Master* master) {
  constexpr int kInk = 0x535353;
  DrawExBox(g, {92, 44, 115, 54});
  paint::TextIn(g, u"性格", {100, 49, 44, 12}, kInk);
  paint::TextIn(g, u"LV", {100, 65, 44, 12}, kInk);
  paint::TextIn(g, u"賢さ", {100, 81, 44, 12}, kInk);
  // The labels stand even without a master; only the values are left out.
  if (!master) return;
  paint::TextFit(g, Enemy::personalityStr.at(static_cast<size_t>(master->personality)), 175, 49, 56,
                 paint::kBlue, paint::kCentre);
  paint::Number(g, anim::com::DIGITS_YELLOW, master->lv, 175, 66, paint::kCentre);
  paint::Number(g, anim::com::DIGITS_BLUE, master->wise, 175, 82, paint::kCentre);
}

/// A dojo with its master and those who can train there.
class Dojo : public SubScreen {
 public:
  explicit Dojo(const MapChip& chip) : chip_(chip), pupils_(FindPupils(chip.GetCell())) {}

  void Update() override {
    if (Selected()) {
      Await(CreateMasterList(MASTER_LIST_MODE_SELECT), [this](int slot) {
        // The list closes with a slot or with `kBackedOut`. Nothing changes unless a master is
        // found for it.
        if (Master* chosen = GetPlayer().GetMaster(slot)) Appoint(*chosen);
      });
    } else if (Back()) {
      Close();
    }
  }

  void Draw(Graphics& g) override {
    const Master* master = FindMaster();
    DrawTitledWindow(g, u"施設情報");
    paint::TextIn(g, chip_.GetName(), {15, 26, 76, 12}, paint::kBrown);
    paint::Text(g, u"師匠", 129, 26, paint::kBlue, paint::kRight);
    DrawCommand(g, master ? KindOf(*master).name_ : std::u16string_view(u"未設定"), 171, 26, true,
                Click());
    DrawInnerBox(g, {9, 41, 204, 109});
    DrawPicture(g, master);
    DrawFacts(g, master);
    DrawExBox(g, {14, 100, 193, 46});
    if (master) DrawPupils(g, *master);
    paint::TextCentred(g, chip_.GetModel().explain_, {5, 155, 213, 12}, paint::kBrown);
  }

 private:
  static Enemy& KindOf(const Master& master) { return App().enemyList_[master.modelID]; }
  Master* FindMaster() const { return GetPlayer().GetMaster(chip_.GetAX(), chip_.GetAY()); }

  void Appoint(Master& master) {
    // The former master must be released first. If the same one is chosen again, the lines below
    // restore the home just cleared; in the other order it would end up without one. Leaving the
    // former's home in place would give two masters the same dojo.
    if (Master* former = FindMaster()) former->homeX = former->homeY = -1;
    // Overwriting the home also takes the master away from any other dojo.
    master.homeX = static_cast<int16_t>(chip_.GetAX());
    master.homeY = static_cast<int16_t>(chip_.GetAY());
    RunEvent(EV_SET_DOJO, KindOf(master).name_);
  }

  void DrawPicture(Graphics& g, const Master* master) const {
    const Rect sky(16, 46, 73, 50);
    DrawPictureFrame(g, sky);
    // Set after the frame is drawn, so only the building and the figure are cut to the sky.
    const paint::Clip clip(g, sky);
    chip_.GetModel().Draw(g, 22, 66);
    if (!master) return paint::Game(g, anim::game::NO_MASTER, 30, 48);
    DrawWalking(g, KindOf(*master), anim::enemy::WALK_RIGHT, 28, 92, loopCounter_);
  }

  void DrawPupils(Graphics& g, const Master& master) const {
    paint::TextIn(g, u"通える仲間(周囲8ﾏｽ)", {19, 104, 122, 12}, paint::kGray);
    paint::Frame(g, *App().resEffect_, anim::effect::HEART, 145, 106, 0);
    paint::TextIn(g, u"相性", {168, 104, 36, 12}, paint::kBlue);
    paint::Fill(g, {32, 117, 153, 27}, 0xFFD3AB);
    for (int seat = 0; seat < kNeighbours; ++seat) {
      // The seats fill from right to left: seat 0 is at x 167 and seat 7 at 167 - 133 = 34.
      const Rect place(167 - 19 * seat, 123, 17, 20);
      paint::Fill(g, place, 0xB4B4B4);
      // Seats without a pupil stay as gray boxes.
      if (seat >= std::ssize(pupils_)) continue;
      Enemy& pupil = *pupils_[static_cast<size_t>(seat)];
      {
        // The block ends the clip before the affinity mark is drawn, since part of that lies above
        // the seat.
        const paint::Clip clip(g, place);
        DrawWalking(g, pupil, anim::enemy::WALK_RIGHT, place.X + 8, 142 + GetExtraHeight(pupil), 0);
      }
      DrawAffinity(g, pupil, master, place.X + 9);
    }
  }

  const MapChip& chip_;
  const std::vector<Enemy*> pupils_;
};

}  // namespace

SubFormPtr CreateMasterHouse(MapChip& dojo) {
  return SubForm::Make<Dojo>(SubForm::TYPE_MASTER_HOUSE, dojo);
}

}  // namespace game
