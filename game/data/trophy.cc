/*
 * Decides when an award is due, records the month it was won, and supplies its text and icon. A
 * row read by UnPack may carry a term; CheckTerm hands it to Holds, which tests the yes-or-no
 * kinds itself and passes the counting kinds on to Tally. Both look at the running game through
 * AppData, so they answer for the game being played. CheckTerm changes nothing: SetClearTime has
 * to be called to record the win, and from then on CheckTerm answers false.
 */
#include "game/data/trophy.h"

#include <algorithm>

#include "framework/lang/language.h"
#include "framework/util/text/string_util.h"
#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/island.h"
#include "game/data/support/pictures.h"
#include "game/data/support/table_line.h"
#include "game/island/building.h"
#include "game/island/player.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "game/world/map/map.h"
#include "javalib/numbers.h"

namespace game {
namespace {

// Semicolons in the field stand for commas, whatever the language. English names also lose their
// "<po=m>" marks and get real line breaks for "<br>"; other languages keep both marks as they are.
std::u16string ReadName(const std::u16string& field) {
  const std::u16string name = StringUtil::Replace(field, u";", u",");
  return Language::English()
             ? StringUtil::Replace(StringUtil::Replace(name, u"<po=m>", u""), u"<br>", u"\n")
             : name;
}

bool HasBuildingOf(int param, int least) {
  return std::ranges::any_of(AppData::GetPlayer().GetHomeMap().GetOpenChips(),
                             [&](const MapChip* chip) {
                               // One building must reach the value by itself: two with 30 do not
                               // satisfy a term of 50. Cells without a building are passed over.
                               return chip->building_ && chip->building_->GetParam(param) >= least;
                             });
}

/// How far the player has come, for the kinds of term that count something.
std::optional<int64_t> Tally(int kind) {
  using std::ranges::count_if;
  AppData& app = AppData::GetInstance();
  const Player& player = AppData::GetPlayer();
  switch (kind) {
    case Trophy::TERM_CAPTURE_NUM:
      return player.statistics_.allCaptureNum_;
    case Trophy::TERM_RESCUE_NUM:
      // One resident is left out of the count, so four in the list give 3.
      return std::ssize(app.humans_[AppData::HUMAN_RESIDENT]) - 1;
    case Trophy::TERM_MONEY:
      return player.GetMoney();
    case Trophy::TERM_GOLD:
      return player.GetGoldPoint();
    case Trophy::TERM_VISIT_NUM:
      return std::ssize(player.GetHomeMap().tourPos_);
    case Trophy::TERM_TROPHY_NUM:
      return count_if(app.trophyList_, &Trophy::IsClear);
    case Trophy::TERM_FIND_EQUIP:
      return count_if(app.equipList_, &Equip::find_);
    case Trophy::TERM_FIND_CONSUMABLES:
      return count_if(app.consList_, &Consumables::find_);
    case Trophy::TERM_CONQUEST_AREA_NUM:
      return count_if(app.areaList_, &Area::perfect_);
    case Trophy::TERM_GUEST_VISIT_NUM:
      return player.statistics_.allGuestVisitNum_;
    default:
      return std::nullopt;
  }
}

bool Holds(Trophy::Term term) {
  const Tables& tables = AppData::GetInstance();
  const auto beatenAtLevel = [&](const Enemy& species) { return species.downMaxLv_ >= term.value; };
  switch (term.kind) {
    case Trophy::TERM_SUBJUGATION_ENEMY:
      return tables.enemyList_[term.value].IsDown();
    case Trophy::TERM_ISLAND_FRONTIER:
      return tables.islandList_[term.value].GetClearAreaRatio() == 100;
    case Trophy::TERM_ISLAND_ACHIEVE:
      return tables.islandList_[term.value].GetAchieveRatio() == 100;
    case Trophy::TERM_CHIP_CIVILIZATION:
      return HasBuildingOf(ChipModel::PARAM_CIVILIZATION, term.value);
    case Trophy::TERM_CHIP_SEE:
      return HasBuildingOf(ChipModel::PARAM_SEE, term.value);
    case Trophy::TERM_LV_DOWN_ENEMY:
      return std::ranges::any_of(tables.enemyList_, beatenAtLevel);
    case Trophy::TERM_EVENT:
      return tables.eventList_[term.value].CheckEvent();
    default:
      // For a kind that Tally does not know it returns nullopt, which compares less than any
      // number, so such a term does not hold.
      return Tally(term.kind) >= term.value;
  }
}

std::u16string ValueText(Trophy::Term term) {
  // Relies on TERM_GUEST_VISIT_NUM being the last kind; one added after it would get no value in
  // its text.
  if (term.kind < 0 || term.kind > Trophy::TERM_GUEST_VISIT_NUM) return {};
  switch (term.kind) {
    case Trophy::TERM_MONEY:
      return AppData::CommaSeparate(term.value);
    case Trophy::TERM_ISLAND_FRONTIER:
    case Trophy::TERM_ISLAND_ACHIEVE:
      return AppData::GetInstance().islandList_[term.value].GetName();
    case Trophy::TERM_EVENT:
      return {};
    default:
      return JInteger::ToString(term.value);
  }
}

}  // namespace

Trophy Trophy::UnPack(std::u16string_view text) {
  Trophy trophy;
  TableLine line(text);
  line.Int(trophy.id_).Text(trophy.name_).Int(trophy.u_, trophy.v_);
  // Without a usable pair term_ stays empty: CheckTerm is then false and GetExplainText gives an
  // empty string.
  if (const ScriptRow term = line.NextList(); term.Has(1)) trophy.term_ = {term[0], term[1]};
  line.Text(trophy.termText_).Int(trophy.callEvent_, trophy.clearPoint_).Flag(trophy.defFind_);
  trophy.name_ = ReadName(trophy.name_);
  return trophy;
}

void Trophy::NewGame() {
  find_ = defFind_;
  new_ = true;
  clearTime_ = -1;
}

void Trophy::ListFields(Fields& fields) {
  fields.Flag(find_, new_).Int(clearTime_);
}

bool Trophy::CheckTerm() const {
  return !IsClear() && term_ && Holds(*term_);
}

void Trophy::SetClearTime(int year, int month) {
  // A second call must not replace the month of the first win.
  if (IsClear()) return;
  new_ = true;  // the list may have been looked at before
  find_ = true;
  // Year 3, month 7 is stored as 307, which GetClearYear and GetClearMonth split into 3 and 7
  // again.
  clearTime_ = year * 100 + month;
}

std::u16string Trophy::GetExplainText() const {
  if (!term_) return {};
  const std::u16string value = ValueText(*term_);
  // A kind without a value text, such as TERM_EVENT, shows the table's text unchanged.
  return value.empty() ? termText_ : StringUtil::Replace(termText_, value);
}

void Trophy::Draw(Graphics& g, int x, int y, bool force) const {
  const bool shown = force || IsClear();
  IconSheet(*AppData::GetInstance().resCom_, anim::com::TROPHY)
      .Draw(g, shown ? u_ : 0, shown ? v_ : 0, x, y);
}

}  // namespace game
