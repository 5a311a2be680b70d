/*
 * Carries progress from one game to the next through blocks of the system save. One set of walks
 * serves both ways: `Fields` either writes the current values or reads stored ones into the
 * tables, so the order of calls in a walk is the stored format. Saving fills the blocks in memory
 * and then writes the system save once. Loading expects the new game's tables and player to be in
 * place, as stock is added to what they hold, and the blocks remain afterwards, so loading twice
 * would add it twice.
 */
#include "game/state/save/carry_over.h"

#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/data/promotion/install.h"
#include "game/data/rebuild.h"
#include "game/data/survival.h"
#include "game/data/trophy.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/state/save/blocks.h"
#include "game/util/fields.h"
#include "javalib/byte_array_input_stream.h"

namespace game {
namespace {

enum BookEntry { kUnknown, kMet, kBefriended };

/// The blocks of the system save, walked alike for writing them and for applying them.
class Blocks {
 public:
  enum Way { kWrite, kApply };
  explicit Blocks(Way way) : way_(way) {}

  template <typename Walk>
  void Block(int index, Walk walk) const {
    AppData& app = AppData::GetInstance();
    if (way_ == kApply) {
      ByteArrayInputStream stream(app.SystemBlock(index));
      Fields fields(stream);
      return walk(fields);
    }
    // Only the save in memory changes here; `SaveNextGame` writes it out when all blocks are done.
    app.sysSave_.bins[index] = MakeBlock([&walk](OutputStream& os) {
      Fields fields(os);
      walk(fields);
    });
  }

  /// The table's length and a byte a row, 0 for a gap.
  template <typename Row, typename Walk>
  void Rows(int index, Table<Row>& table, Walk walk) const {
    Block(index, [&](Fields& fields) {
      for (int i = 0, count = RowCount(fields, table.size()); i < count; ++i) {
        int gap = 0;
        // A gap takes one byte, so a walk given to this method must take one byte a row too.
        // Otherwise a row that only one of two builds has would shift all rows behind it.
        table.Has(i) ? walk(fields, table[i]) : void(fields.Byte(gap));
      }
    });
  }

  static int RowCount(Fields& fields, int tableSize) {
    // With 12 rows stored and a table of 10, the last 2 stay unread, which harms nothing, since
    // each block has a stream of its own.
    if (fields.Loading()) return ReadRowCount(fields.In(), tableSize);
    fields.Int(tableSize);
    return tableSize;
  }

 private:
  Way way_;
};

void ListBookEntry(Fields& fields, Enemy& species) {
  // Befriended outranks met, as one byte holds a single state. When loading, this first value is
  // just overwritten by the stored one.
  int entry = species.isCapture_ ? kBefriended : species.IsFind() ? kMet : kUnknown;
  fields.Byte(entry);
  if (fields.Saving()) return;
  // Loading only adds marks: a stored unknown does not take away what the new game already has.
  if (entry == kBefriended) species.isCapture_ = true;
  if (entry == kMet) species.otherFind_ = true;
}

void ListLevel(Fields& fields, Survival& tool) {
  fields.Byte(tool.lv_).LowerToLast("the level of a tool", tool.lv_, 0, tool.GetLastLv());
}

void ListStrengthening(Fields& fields, Equip& gear) {
  fields.Byte(gear.strengthen_)
      .LowerToLast("the strengthening of gear", gear.strengthen_, 0, Enemy::EQUIP_MAX);
}

template <typename Row>
void ListFound(Fields& fields, Row& row) {
  fields.Flag(row.find_);
}

/// It comes on top of what a new game begins with.
template <typename Row>
void ListStock(Fields& fields, Row& row) {
  // Works on a copy, since reading straight into `num_` would replace the starting stock instead
  // of adding to it. A row that starts with 2 and has 5 stored is given 5 more.
  int count = row.num_;
  fields.Byte(count).CheckRange("a number of items", count, 0, INT8_MAX);
  if (fields.Loading()) row.Add(count);
}

void ListMasters(Fields& fields) {
  Player& player = AppData::GetPlayer();
  fields.List(player.masterList_, [&fields](Master& master) {
    master.ListFields(fields);
    if (fields.Loading()) master.homeX = master.homeY = -1;  // its dojo stayed behind
  });
  fields.Check("the number of masters", player.GetMasterSize() <= Player::MASTER_MAX_NUM);
  // The same flag that `Events` raises when its event for masters ends; here the masters arrive
  // without that event.
  if (fields.Loading() && player.GetMasterSize() > 0) player.EventFlagOn(Player::FLAG_MASTER_OK);
}

void ListFlags(Fields& fields) {
  Player& player = AppData::GetPlayer();
  // The flags are stored without their numbers, so this order is part of the format. A flag is
  // only ever raised by loading, not cleared.
  for (const int flag : {Player::FLAG_CAPTURE_EVENT_GROUP, Player::FLAG_HIGH_SPEED}) {
    bool on = player.CheckEventFlag(flag);
    fields.Flag(on);
    if (fields.Loading() && on) player.EventFlagOn(flag);
  }
}

void ListInstallBonuses(Fields& fields) {
  const Table<Install>& bonuses = AppData::GetInstance().installList_;
  // Has a loop of its own because a row here is a long and not a byte. Gaps are not provided for:
  // each index below the count must have a row.
  for (int i = 0, count = Blocks::RowCount(fields, bonuses.size()); i < count; ++i) {
    fields.Long(bonuses[i].getTime_);
    // A bonus that was already received should not show up as new in the next game.
    if (fields.Loading() && bonuses[i].IsGet()) bonuses[i].new_ = false;
  }
}

// Saving and loading both go through this list, so a block added here is handled by both. Gear
// appears in two blocks, one for its stock and one for its strengthening.
void ListCarriedBlocks(const Blocks& blocks, AppData& app) {
  blocks.Rows(AppData::SYSSAVEB_SURVIVAL_LV, app.survivalList_, ListLevel);
  blocks.Rows(AppData::SYSSAVEB_TROPHY, app.trophyList_, ListFound<Trophy>);
  blocks.Rows(AppData::SYSSAVEB_CONS_ITEM, app.consList_, ListStock<Consumables>);
  blocks.Rows(AppData::SYSSAVEB_EQUIP_ITEM, app.equipList_, ListStock<Equip>);
  blocks.Rows(AppData::SYSSAVEB_REBUILD, app.rebuildList_, ListFound<Rebuild>);
  blocks.Block(AppData::SYSSAVEB_MASTER, ListMasters);
  blocks.Block(AppData::SYSSAVEB_FLAG, ListFlags);
  blocks.Rows(AppData::SYSSAVEB_EQUIP_LVUP, app.equipList_, ListStrengthening);
}

std::vector<int> MainMembers() {
  std::vector<int> kinds;
  for (const auto& member : AppData::GetPlayer().GetForce()) {
    if (member->IsMainForce()) kinds.push_back(member->id_);
  }
  return kinds;
}

}  // namespace

bool CarryOver::HasNextGame() {
  // The members' block doubles as the sign that a carry-over was saved at all.
  return !AppData::GetInstance().SystemBlock(AppData::SYSSAVEB_MAIN_MEMBAR).empty();
}

void CarryOver::SaveNextGame() {
  AppData& app = AppData::GetInstance();
  const Blocks blocks(Blocks::kWrite);
  blocks.Rows(AppData::SYSSAVEB_ENEMY_BOOK, app.enemyList_, ListBookEntry);
  ListCarriedBlocks(blocks, app);
  blocks.Block(AppData::SYSSAVEB_INSTALL, ListInstallBonuses);
  app.sysSave_.bins[AppData::SYSSAVEB_MAIN_MEMBAR] = AppData::IntToByteArray(MainMembers());
  app.sysSave_.bins[AppData::SYSSAVEB_RESERVED_COUNT] = AppData::IntToByteArray({});
  app.sysSave_.bins[AppData::SYSSAVEB_RESERVED_EMPTY] = Bytes();
  app.SaveSystem();
}

// Does not ask `HasNextGame` itself. The carried blocks are read without a test for being empty,
// so the caller has to know that they were saved.
void CarryOver::LoadNextGame() {
  AppData& app = AppData::GetInstance();
  const Blocks blocks(Blocks::kApply);
  // The book and the bonuses came later than the rest; what the old build left has neither.
  if (!app.SystemBlock(AppData::SYSSAVEB_ENEMY_BOOK).empty()) {
    blocks.Rows(AppData::SYSSAVEB_ENEMY_BOOK, app.enemyList_, ListBookEntry);
  }
  ListCarriedBlocks(blocks, app);
  if (!app.SystemBlock(AppData::SYSSAVEB_INSTALL).empty()) {
    blocks.Block(AppData::SYSSAVEB_INSTALL, ListInstallBonuses);
  }
}

std::vector<int> CarryOver::GetNextGameMembers() {
  if (!HasNextGame()) return {};
  const AppData& app = AppData::GetInstance();
  std::vector<int> kinds = AppData::SbyteArrayToInt(app.SystemBlock(AppData::SYSSAVEB_MAIN_MEMBAR));
  // Kinds that this build's table lacks are dropped, so the ids returned can be looked up; the
  // others keep their order.
  std::erase_if(kinds, [&app](int kind) { return !app.enemyList_.Has(kind); });
  return kinds;
}

}  // namespace game
