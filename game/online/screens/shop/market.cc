/*
 * Works out the medal shop's stock, prices and purchases from the state of the running game.
 * MakeMarketList puts sets of books for medals first, then the same books singly for money, then
 * the unlocks that are open to the player. A row holds no price; GetPrice derives it on each call,
 * so it follows the save. Buy doesn't check anything itself, so Check has to come right before it.
 */
#include "game/online/screens/shop/market.h"

#include <algorithm>

#include "game/data/consumables.h"
#include "game/numbers/events.h"
#include "game/state/app_data.h"

namespace game {
namespace {

/// A set costs medals; a single book costs money, and more with each that was bought so.
struct BookTerms {
  int setSize, setMedals;
  int64_t firstPrice, priceStep;
  int boughtIndex;  // in the game save
};
constexpr BookTerms kLevelBook{5, 20, 5'000, 25'000, AppData::SAVEI_LV_UP_ITEM_COUNT};
constexpr BookTerms kSlotBook{1, 40, 10'000, 2'000'000, AppData::SAVEI_SLOT_UP_ITEM_COUNT};

constexpr Unlock kUnlocks[] = {
    {u"高速モード解禁", 5'000, Player::FLAG_HIGH_SPEED, {}},
    {u"おまかせ戦闘許可", 100'000, Player::FLAG_AUTO_BATTLE_OK, EV_BUY_AUTO_BATTLE},
    {u"引継データ作成", 20'000, {}, EV_BUY_TAKE_DATA},
    {u"ボス捕獲許可証", 15'000, Player::FLAG_CAPTURE_EVENT_GROUP, EV_BUY_CAPTURE_EVENT_GROUP},
};

const BookTerms& TermsOf(const Consumables& book) {
  return book.type_ == Consumables::TYPE_LV_UP ? kLevelBook : kSlotBook;
}

// A reference into the game save, so that raising it in Buy changes the next price at once.
int32_t& BoughtForMoney(const Consumables& book) {
  return AppData::GetInstance().GameInt(TermsOf(book).boughtIndex);
}

/// The first of either kind, in the table's order.
std::vector<Consumables*> FindBooks() {
  std::vector<Consumables*> books;
  for (Consumables& item : AppData::GetInstance().consList_) {
    if (item.type_ != Consumables::TYPE_LV_UP && item.type_ != Consumables::TYPE_SLOT_UP) continue;
    // The rows keep these pointers into the item table, so they are good only while its elements
    // stay where they are.
    if (std::ranges::count(books, item.type_, &Consumables::type_) == 0) books.push_back(&item);
  }
  return books;
}

bool IsForSale(const Unlock& unlock) {
  const Player& player = AppData::GetPlayer();
  return unlock.flag ? !player.CheckEventFlag(*unlock.flag)
                     : player.CheckEventFlag(Player::FLAG_ENDING);
}

}  // namespace

int64_t MarketRow::GetPrice() const {
  if (unlock) return unlock->price;
  const BookTerms& terms = TermsOf(*book);
  if (forMedals) return terms.setMedals;
  // With two level books bought, the next costs 5'000 + 25'000 * 2 = 55'000. A negative count in
  // the save is taken as 0, so the price never falls below the first one.
  return terms.firstPrice + terms.priceStep * std::max(BoughtForMoney(*book), 0);
}

bool MarketRow::IsAffordable() const {
  const Player& player = AppData::GetPlayer();
  return (forMedals ? player.GetGoldPoint() : player.GetMoney()) >= GetPrice();
}

MarketRow::Refusal MarketRow::Check() const {
  // Means are judged before room, so a row that fails on both reports the missing medals or money.
  if (!IsAffordable()) return forMedals ? Refusal::kNoMedals : Refusal::kNoMoney;
  // Reaching the maximum exactly is allowed; a set of 5 is refused as soon as fewer than 5 places
  // are left, not sold in part.
  return book && book->GetNum() + count > Consumables::MAX_NUM ? Refusal::kNoRoom : Refusal::kNone;
}

void MarketRow::Buy() const {
  Player& player = AppData::GetPlayer();
  if (forMedals) {
    player.AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD, -TermsOf(*book).setMedals);
  } else {
    player.AddMoney(Player::MONEY_TYPE_OTHER, -GetPrice());
  }
  if (book) book->Add(count);
  // Raised only after the payment, because GetPrice reads this counter and would otherwise charge
  // the next, higher price. Sets for medals leave it alone.
  if (book && !forMedals) ++BoughtForMoney(*book);
  if (unlock && unlock->flag) player.EventFlagOn(*unlock->flag);
}

std::vector<MarketRow> MakeMarketList() {
  std::vector<MarketRow> rows;
  const std::vector<Consumables*> books = FindBooks();
  for (Consumables* book : books) rows.push_back({book, TermsOf(*book).setSize, true});
  // The defaults make this a single book for money.
  for (Consumables* book : books) rows.push_back({book});
  for (const Unlock& unlock : kUnlocks) {
    if (IsForSale(unlock)) rows.push_back({.unlock = &unlock});
  }
  return rows;
}

}  // namespace game
