/*
 * Draws a ranking button and turns a touch on it into requests to the account service. DrawButton
 * leaves the score, the ranking and the action in static fields, and OnTouchEvent later hands them
 * to DoProcRanking, which picks the method to run. Those methods pass their secrets to Encipher
 * and go on in its callback, either posting a score or building the address of a page. SetRankData
 * is the shared step of the actions that enter a score.
 */
#include "game/online/account/ranking_form.h"

#include "framework/input/surface/touch_event.h"
#include "framework/online/device/velmo_account.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "game/online/account/account_pages.h"
#include "game/online/account/login_form.h"
#include "game/online/screens/pack_button.h"
#include "javalib/numbers.h"
#include "javalib/url_encoder.h"

namespace game {
namespace {

constexpr PackButton kButton{Zuvareza::RANKING, 20180209};

Secret Account(std::u16string_view errorCode) {
  return {LoginForm::GetUsrObjId(), u"3", errorCode};
}

/// The pages also open for a device that is not linked; they are told an empty account then.
void WithAccount(std::u16string_view errorCode, std::function<void(const std::u16string&)> then) {
  if (!LoginForm::IsLogined()) return then({});
  // The account reaches `then` already URL-encoded, so callers append it to an address as it is.
  Encipher({Account(errorCode)},
           [then](const Ciphers& ciphers) { then(URLEncoder::Encode(ciphers[0])); });
}

void OpenPage(const std::u16string& page) {
  OpenAccountPage(Config::VELMO_ACOUNT_SERVER, page);
}

}  // namespace

void RankingForm::DrawButton(Graphics& g, int x, int y, int type, std::u16string_view score,
                             Action action) {
  // The view is copied into a string, because the touch that uses it comes after this call has
  // ended.
  value_ = score;
  type_ = type;
  proc_ = action;
  kButton.Draw(g, {x, y});
}

bool RankingForm::OnTouchEvent(const TouchEvent& e) {
  if (!kButton.Owns(e)) return true;
  // Only the release acts, but the other touches that the button owns are swallowed as well.
  if (e.type == TouchEvent::TYPE_UP) DoProcRanking(proc_, type_, value_);
  return false;
}

void RankingForm::DoProcRanking(Action action, int type, const std::u16string& score) {
  if (action == PROC_TYPE_OPEN) OpenRankPage(type);
  if (action == PROC_TYPE_SET) SetRankData(score, type);
  if (action == PROC_TYPE_SET_VIEW) SetAndViewRankData(score, type);
  if (action == PROC_TYPE_SET_OPEN) SetAndOpenRankData(score, type);
}

void RankingForm::SetRankData(const std::u16string& score, int type,
                              std::function<void(const std::u16string&)> then) {
  if (!LoginForm::IsLogined()) {
    return void(Log::Info(u"ランキング登録にはベルモアカウント連携が必要です。"));
  }
  // The text is compared as it was drawn, before its commas are taken out.
  if (score.empty() || score == u"0") {
    return void(Log::Info(u"登録するランキングデータがありません。"));
  }
  // An empty answer counts as a failure: it shows E221, and `then` is not called.
  const auto answered = [then](const std::u16string& answer) {
    if (answer.empty()) return ShowServerError(u"E221");
    if (then) then(answer);
  };
  // The posted keys keep a fixed order: product, account, ranking, score. The first two are
  // enciphered and the last two are appended in plain form, which is why `keys` is taken by value.
  // [=] copies the score's string, so the callback doesn't depend on the caller's.
  Encipher({{GetProductId(), u"2", u"E201"}, Account(u"E211")}, [=](Ciphers keys) {
    keys.push_back(JInteger::ToString(type));
    // A score drawn as "12,345" is posted as "12345".
    keys.push_back(StringUtil::Replace(score, u",", u""));
    VelmoAccount::Post(u"ranking/accessRankData.php", keys, answered);
  });
}

void RankingForm::SetAndViewRankData(const std::u16string& score, int type) {
  SetRankData(score, type, [score](const std::u16string& answer) {
    // The score keeps its commas here: the answer "abc" and the score "1,200" are enciphered
    // together as "abc#1,200".
    Encipher({{answer + u"#" + score, u"4", u"E222"}}, [](const Ciphers& ciphers) {
      OpenPage(u"retSetRanking.php?keyword=" + URLEncoder::Encode(ciphers[0]));
    });
  });
}

void RankingForm::SetAndOpenRankData(const std::u16string& score, int type) {
  SetRankData(score, type);
  OpenRankPage(type);
}

void RankingForm::OpenRankPage(int type) {
  Encipher({{GetProductId(), u"1", u"E202"}}, [type](const Ciphers& ciphers) {
    // The product's cipher is copied into the inner callback, since `ciphers` belongs to the outer
    // one.
    WithAccount(u"E212", [type, product = ciphers[0]](const std::u16string& account) {
      OpenPage(u"ranking.php?keyword1=" + URLEncoder::Encode(product) + u"&keyword2=" + account +
               u"&keyword3=" + JInteger::ToString(type));
    });
  });
}

void RankingForm::OpenAllRankPage() {
  WithAccount(u"E213", [](const std::u16string& account) {
    OpenPage(u"scoreRanking.php?keyword=" + account);
  });
}

}  // namespace game
