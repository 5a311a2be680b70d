/*
 * Reads a harvest from its table line, rolls what a row of its script gives and draws its icon.
 * Each script row packs its kinds into bits beside one amount range. A roll draws from that range,
 * while the info list takes its upper end.
 */
#include "game/data/harvest.h"

#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "game/data/support/pictures.h"
#include "game/data/support/table_line.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"

namespace game {
namespace {

IconSheet HarvestIcons() {
  return {*AppData::GetInstance().resGame_, anim::game::HARVEST_ICONS};
}

}  // namespace

Harvest Harvest::UnPack(std::u16string_view text) {
  Harvest harvest;
  TableLine line(text);
  line.Int(harvest.id_).Text(harvest.name_).Int(harvest.u_, harvest.v_);
  // The numbers of a script row are the flags, the chance and the two ends of the amount, in that
  // order.
  line.Rows(harvest.script_, [](const ScriptRow& row) {
    return Yield{row[0], row[1], {row[2], row[3]}};
  });
  line.Int(harvest.price_, harvest.type_);
  return harvest;
}

std::vector<Points> Harvest::GetHarvest(int row) const {
  const Yield& yield = script_.at(row);
  std::vector<Points> gains;
  for (int kind = 0; kind < Points::KINDS; ++kind) {
    // Flags of 5 hold the bits 1 and 4, so food and ore each get a roll of their own.
    if (BitCheck(yield.flags, HARVEST_BIT_LIST[kind])) gains.push_back({kind, yield.amount.Roll()});
  }
  if (!gains.empty()) return gains;
  if (Config::DEBUG) Log::Info(u"getHarvest() err デフォルトを返します");
  return {{HARVEST_TYPE_FOOD, 1}};
}

std::vector<Points> Harvest::GetHarvestInfo() const {
  std::vector<Points> most;
  for (const Yield& yield : script_) {
    for (int kind = 0; kind < Points::KINDS; ++kind) {
      if (BitCheck(yield.flags, HARVEST_BIT_LIST[kind])) most.push_back({kind, yield.amount.high});
    }
  }
  return most;
}

void Harvest::DrawIcon(Graphics& g, int x, int y) const {
  HarvestIcons().Draw(g, u_, v_, x, y);
}

void Harvest::DrawCenterIcon(Graphics& g, int x, int y) const {
  const IconSheet icons = HarvestIcons();
  // The point is the middle of the icon's lower edge.
  icons.Draw(g, u_, v_, x - icons.cell.W() / 2, y - icons.cell.H());
}

}  // namespace game
