/*
 * Draws what the facility windows tell about a building, reading its state and changing nothing.
 * DrawFacilitySheet picks one of two contents for each of its boxes: products or earnings above,
 * the building's own values or its influence on the surroundings below. The helpers place things
 * by fixed coordinates, mostly in two columns worked out from a running place. The resident and
 * the grade can also be drawn alone, for other windows.
 */
#include "game/screens/development/facility/facility_sheet.h"

#include <array>
#include <cstdlib>

#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/enemy.h"
#include "game/data/harvest.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"

namespace game {
namespace {

/// The frames of the value labels after those of the four values.
enum Label : int { kPrice = ChipModel::PARAM_END, kUpkeep, kStock };
// The order decides the layout and the form: DrawValues gives even places to the left column as
// graded values, and odd ones to the right as marked values. Moving a type by one place changes
// how it is drawn.
constexpr std::array<int, 4> kValueOrder{ChipModel::PARAM_CIVILIZATION, ChipModel::PARAM_ENERGY,
                                         ChipModel::PARAM_SEE, ChipModel::PARAM_AT_HOME};
constexpr int kFoodGround = 0xF6AB6D, kWoodGround = 0x69B8FA;

// A resident comes before the harvest: the progress gauge is shown only where nobody lives.
void DrawHeader(Graphics& g, const Building& building) {
  const paint::EnglishFont font(g, 10);
  const bool english = MyFormBase::En();
  paint::TextIn(g, building.GetModel().name_, {22, 25, 68, 12}, paint::kBrown);
  if (const Human* resident = building.GetHouseHuman()) {
    DrawResident(g, *resident, english ? 94 : 111, english ? 138 : 142, 25);
  } else if (building.GetModel().IsHarvest()) {
    paint::Text(g, u"収穫まで", english ? 105 : 130, 25, paint::kBlue);
    AppData::DrawMater(g, anim::com::WORK_GAUGE, 178, 27, building.GetWorkProgressRatio());
  }
}

void DrawPicture(Graphics& g, const Building& building) {
  constexpr Rect kSky(16, 46, 73, 50);
  DrawPictureFrame(g, kSky);
  // Holds to the end of the function, so the grade is cut to the frame too.
  const paint::Clip clip(g, kSky);
  building.GetModel().Draw(g, 22, 66);
  // Monsters are drawn from enemyModel_ and all others from their character, so the kind has to be
  // asked first.
  if (const Human* resident = building.GetHouseHuman(); resident && resident->IsMonster()) {
    resident->enemyModel_->Draw(g, 28, 85, 0, anim::enemy::WALK_RIGHT, 0);
  } else if (resident) {
    resident->GetCharacter()->Draw(g, 28, 85, anim::body::WALK_RIGHT, 0);
  }
  DrawGrade(g, building.GetModel(), 17, 85);
}

// Food fills the left box and wood the right one, each with its own count; whatever isn't wood
// goes with the food. Three icons make a line, so the fifth food, place 4, lands at x 115, y 78. A
// box has room for two lines, or six icons.
void DrawProducts(Graphics& g, const ChipModel& model) {
  if (!model.IsHarvest()) {
    return paint::TextCentred(g, u"収穫できません", {95, 66, 109, 12}, paint::kGray);
  }
  paint::Text(g, u"獲れるもの", 149, 47, paint::kGray, paint::kCentre);
  for (const int x : {95, 150}) paint::Outline(g, {x, 59, 53, 35}, 0xDEAB2F);
  paint::Common(g, anim::com::POINT_ICON, 98, 47, Player::FOOD);
  paint::Common(g, anim::com::POINT_ICON, 186, 47, Player::WOOD);
  int foods = 0, woods = 0;
  for (const ChipModel::HarvestChance& entry : model.harvest_) {
    const Harvest& harvest = AppData::GetInstance().harvestList_[entry.harvest];
    const bool wood = harvest.type_ == Harvest::HARVEST_TYPE_WOOD;
    const int place = wood ? woods++ : foods++;
    const int x = (wood ? 153 : 99) + 16 * (place % 3), y = 62 + 16 * (place / 3);
    paint::Fill(g, {x, y, 15, 15}, wood ? kWoodGround : kFoodGround);
    harvest.DrawIcon(g, x, y);
  }
}

// A sum of zero or less is shown as two dashes, not as a number, but keeps its unit.
void DrawSum(Graphics& g, Label label, int sum, int y) {
  paint::Common(g, anim::com::VALUE_LABEL, 100, y, label);
  if (sum > 0) {
    paint::Number(g, anim::com::DIGITS_BLUE, sum, 186, y + 1, paint::kRight);
  } else {
    for (const int x : {168, 177})
      paint::Common(g, anim::com::DIGITS_BLUE, x, y + 1, paint::kMinus);
  }
  paint::Common(g, anim::com::DIGITS_BLUE, 187, y + 1, paint::kSmallMoneyUnit);
}

void DrawStock(Graphics& g, const Building& building) {
  paint::Common(g, anim::com::VALUE_LABEL, 94, 81, kStock);
  // Every slot is drawn, the unused ones as bare ground. The size is checked before the list is
  // read, and goods beyond the last slot are not shown.
  for (size_t place = 0; place < Building::SHOP_HARVEST_MAX; ++place) {
    const int x = 126 + 16 * static_cast<int>(place);
    const bool filled = place < building.shopHarvest_.size();
    paint::Fill(g, {x, 79, 15, 15}, filled ? kFoodGround : 0xD8C0B8);
    if (filled)
      AppData::GetInstance().harvestList_[building.shopHarvest_[place]].DrawIcon(g, x, 79);
  }
}

// The stock needs both a price and the player's flag. When it is shown, the two sums move up, from
// 56 and 75 to 49 and 64, to leave room for it.
void DrawEarnings(Graphics& g, const Building& building) {
  const int price = building.GetGuestPrice();
  const bool stocks =
      price > 0 && AppData::GetPlayer().CheckEventFlag(Player::FLAG_SHOP_HARVEST_OK);
  DrawSum(g, kPrice, price, stocks ? 49 : 56);
  DrawSum(g, kUpkeep, building.GetOneMonthCost(), stocks ? 64 : 75);
  if (stocks) DrawStock(g, building);
}

/// One for every ten of a rank.
void DrawMarks(Graphics& g, ResourceManager& archive, int animation, int frame, int rank, int x,
               int y) {
  // The sign is dropped and the rest rounded down: -25 gives two marks and 9 gives none. Callers
  // that care about the sign choose the picture by it.
  for (int mark = 0; mark < std::abs(rank) / 10; ++mark) {
    paint::Frame(g, archive, animation, x + 9 * mark, y, frame);
  }
}

void DrawInfluence(Graphics& g, const Building& building) {
  paint::Text(g, u"周辺への影響", 111, 103, paint::kGray, paint::kCentre);
  for (int place = 0; const int type : kValueOrder) {
    const int x = 23 + 92 * (place % 2), y = 118 + 14 * (place / 2);
    const int rank = building.GetParamRank(type);
    paint::Common(g, anim::com::VALUE_LABEL, x, y, type);
    // A rank of 0 takes the minus side here, but that doesn't show, since it yields no marks.
    DrawMarks(g, *AppData::GetInstance().resCom_, paint::CostDigits(rank > 0),
              rank > 0 ? paint::kPlus : paint::kMinus, rank, x + 38, y + 2);
    ++place;
  }
}

// Every ten of the rank moves the letter one frame on, and a negative rank keeps frame 0.
void DrawGradedValue(Graphics& g, const Building& building, int type, int x, int y) {
  constexpr int kGaugeWidth = 32;
  paint::Common(g, anim::com::RANK_LETTER, x + 34, y + 1,
                std::max(building.GetParamRank(type), 0) / 10);
  paint::Number(g, anim::com::DIGITS_TINY, building.GetParam(type), x + 81, y + 3, paint::kRight);
  // Clamped so that the bar stays inside its 32 pixels: 50 fills 16 of them, and anything over 100
  // fills them all.
  const int ratio = std::clamp(building.GetParamRatio(type), 0, 100);
  paint::Fill(g, {x + 49, y + 10, kGaugeWidth, 2}, 0x282828);
  paint::Fill(g, {x + 49, y + 10, ratio * kGaugeWidth / 100, 2}, 0x00DA9D);
}

void DrawMarkedValue(Graphics& g, const Building& building, int type, int x, int y) {
  const AppData& app = AppData::GetInstance();
  const bool comfort = type == ChipModel::PARAM_AT_HOME;
  // Only the comfort has the model's houseHealPow_ added to the number. The marks below follow the
  // rank, not this sum.
  const int value = building.GetParam(type) + (comfort ? building.GetModel().houseHealPow_ : 0);
  paint::Number(g, anim::com::DIGITS_TINY, value, x + 47, y + 3, paint::kRight);
  // Without a positive value the number stands alone, whatever the rank is.
  if (value < 1) return;
  const int rank = building.GetParamRank(type);
  if (comfort) {
    DrawMarks(g, *app.resEffect_, anim::effect::HEART, 0, rank, x + 50, y + 2);
  } else {
    DrawMarks(g, *app.resCom_, anim::com::ENERGY_MARK, 0, rank, x + 50, y - 2);
  }
}

void DrawValues(Graphics& g, const Building& building) {
  for (int place = 0; const int type : kValueOrder) {
    const int x = 19 + 89 * (place % 2), y = 108 + 20 * (place / 2);
    paint::Common(g, anim::com::VALUE_LABEL, x, y, type);
    (place % 2 == 0 ? DrawGradedValue : DrawMarkedValue)(g, building, type, x, y);
    ++place;
  }
  paint::Fill(g, {104, 101, 1, 44}, 0xE7BA5F);
}

}  // namespace

void DrawFacilitySheet(Graphics& g, const Building& building) {
  const ChipModel& model = building.GetModel();
  DrawHeader(g, building);
  DrawInnerBox(g, {9, 41, 204, 109});
  DrawPicture(g, building);
  DrawExBox(g, {92, 44, 115, 54});
  // A model that doesn't receive values shows its products if it is harvested or earns nothing
  // from guests. One that does neither also comes here, and DrawProducts then says that there is
  // no harvest. All others show their earnings.
  if (!model.ReceivesParam() && (building.GetGuestPrice() < 1 || model.IsHarvest())) {
    DrawProducts(g, model);
  } else {
    DrawEarnings(g, building);
  }
  DrawExBox(g, {14, 100, 193, 46});
  (model.ReceivesParam() ? DrawValues : DrawInfluence)(g, building);
}

// The label is fitted into the gap before the name, less two pixels: with 111 and 142 it gets 29.
void DrawResident(Graphics& g, const Human& resident, int labelX, int nameX, int y) {
  paint::TextFit(g, u"住民", labelX, y, nameX - labelX - 2, paint::kBlue);
  paint::Text(g,
              resident.IsMonster() ? resident.enemyModel_->name_ : resident.GetCharacter()->name_,
              nameX, y, paint::kBrown);
}

// A grade of 0 draws neither label nor stars. The stars stand 9 apart, the third at x + 47.
void DrawGrade(Graphics& g, const ChipModel& model, int x, int y) {
  if (model.houseGrade_ > 0) paint::Common(g, anim::com::GRADE_LABEL, x, y);
  for (int star = 0; star < model.houseGrade_; ++star) {
    paint::Common(g, anim::com::STAR, x + 29 + 9 * star, y + 5, 1);
  }
}

}  // namespace game
