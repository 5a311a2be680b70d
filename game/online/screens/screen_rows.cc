/*
 * Ties each sub-screen's type to its two soft labels and, where a bare call can make it, to the
 * function that does so.
 */
#include "game/online/screens/screen_rows.h"

#include "game/online/screens/openers.h"
#include "game/state/soft_labels.h"

namespace game {
namespace {

using enum SubForm::Type;

constexpr int kNone = SoftLabels::SOFT_NONE, kBack = SoftLabels::SOFT_MODORU;
// Marks a screen that can't be made from its type alone: the medal report, for one, needs an
// amount, a kind and whether to credit it.
constexpr std::nullptr_t kWithArguments = nullptr;

constexpr ScreenRow kRows[] = {
    // Medals
    {TYPE_GET_COIN_CHOICE, kNone, kBack, CreateGetCoinChoice},
    {TYPE_PLAY_BONUS, kNone, kNone, CreatePlayBonus},
    {TYPE_GOLD_GET_DIALOG, kNone, kNone, kWithArguments},
    {TYPE_INSTALL_BONUS, kNone, kBack, CreateInstallBonus},

    // The service
    {TYPE_HTTP_CONNECT_ERR, kNone, kBack, CreateHttpConnectErr},
    {TYPE_USER_AGREEMENT, kNone, kNone, CreateUserAgreement},
    {TYPE_LINEUP, kNone, kBack, CreateLineupList},
    {TYPE_TOTAL_RANK, kNone, kNone, kWithArguments},

    // Support
    {TYPE_USER_SEND, kNone, kBack, CreateUserSend},
    {TYPE_PASS_DECODE, kNone, kBack, CreatePassDecode},
    {TYPE_RECOVERY_RECEIVE, kNone, kNone, CreateRecoveryReceive},
};

}  // namespace

// The table has static storage, so the span stays valid throughout the run.
std::span<const ScreenRow> GetOnlineScreenRows() {
  return kRows;
}

}  // namespace game
