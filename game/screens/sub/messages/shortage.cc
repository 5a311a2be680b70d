/*
 * Asks the player what to do when points or goods run short. A Question shows a yes-no dialog and,
 * after a yes, pushes whatever its Accept returns: the medal shop, or the outcome of an exchange.
 * CreatePointCheckDialog and CreateMedalExchange decide whether there is anything to ask, so a
 * caller may get a plain message or null instead.
 */
#include <array>
#include <string>

#include "game/data/chip_model.h"
#include "game/island/building/shops.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/state/services.h"

namespace game {
namespace {

/// Has no face of its own: it asks one question, acts on a yes, and is gone.
class Question : public SubScreen {
 public:
  explicit Question(std::u16string text) : text_(std::move(text)) {}

  // The screen closes after either answer. On a yes the next screen is pushed first, so Accept
  // does its work while this object is still open.
  void Update() final {
    Await(SubForm::MakeDialog(text_, SubForm::BUTTONSTR_HAI_IIE), [this](int answer) {
      if (answer == SubForm::kYes) Push(Accept());
      Close();
    });
  }

 private:
  /// The screen that follows.
  virtual std::shared_ptr<FormBase> Accept() = 0;

  const std::u16string text_;
};

class MedalShopQuestion : public Question {
 public:
  using Question::Question;

 private:
  std::shared_ptr<FormBase> Accept() override { return CreateGoldShop(); }
};

// The names stand in the order of ExchangeGoods. A value beyond the three makes at() throw.
std::u16string_view NameOf(ExchangeGoods goods) {
  constexpr std::array<std::u16string_view, 3> kNames{u"食料", u"木材", u"お金"};
  return kNames.at(static_cast<size_t>(goods));
}

class ExchangeQuestion : public Question {
 public:
  // The text is built from the parameter because the base is constructed before exchange_ exists.
  explicit ExchangeQuestion(const MedalExchange& exchange)
      : Question(Phrase(u"メダル<0>枚を<1>に変えますか", exchange.medals, NameOf(exchange.goods))),
        exchange_(exchange) {}

 private:
  // The medals are counted here, when the player says yes, because the question itself doesn't
  // check them. With 2 medals and a price of 3, nothing is exchanged and the player is told
  // instead.
  std::shared_ptr<FormBase> Accept() override {
    if (GetPlayer().GetGoldPoint() < exchange_.medals) return TellOfMissingMedals();
    CarryOut(GetPlayer(), exchange_);
    return SubForm::MakeDialog(
        Phrase(u"<0> <1> を手に入れた", NameOf(exchange_.goods), exchange_.gain));
  }

  static std::shared_ptr<FormBase> TellOfMissingMedals() {
    if (GetPlayer().CheckEventFlag(Player::FLAG_GOLD_SHOP_OK)) {
      return Services::Get().MakeMedalSourceMenu();
    }
    return SubForm::MakeDialog(u"メダルがたりません");
  }

  const MedalExchange exchange_;
};

}  // namespace

// Asks about buying only when gold is short and a gold shop stands at home. In other cases the
// player gets the bare message.
SubFormPtr CreatePointCheckDialog(Player::POINT point) {
  const std::u16string text = Phrase(u"<0>が足りません", Player::GetPointName(point));
  if (point != Player::GOLD || !HasShopAtHome(ChipModel::TYPE_GOLD_SHOP)) {
    return SubForm::MakeDialog(text);
  }
  return SubForm::Make<MedalShopQuestion>(SubForm::TYPE_POINT_CHECK_DIALOG,
                                          text + u"\n" + Phrase(u"購入しますか").str());
}

// Returns null when OfferExchange has nothing to propose for this shortfall, so the caller must
// test the result before pushing it.
SubFormPtr CreateMedalExchange(ExchangeGoods goods, int64_t shortfall) {
  const auto exchange = OfferExchange(*AppData::GetInstance().player_, goods, shortfall);
  if (!exchange) return nullptr;
  return SubForm::Make<ExchangeQuestion>(SubForm::TYPE_GOTO_EXCHANGE_MONEY, *exchange);
}

}  // namespace game
