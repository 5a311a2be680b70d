#pragma once

#include "game/screens/sub/sub_form.h"

// Makes the sub-screens of the online floor; the caller pushes them.
namespace game {

/// With `autoPop` it closes when it offers medals for money, so that shops and medal menus don't
/// pile up.
SubFormPtr CreateMedalShop(bool autoPop);
/// The ways to come by medals.
SubFormPtr CreateGetCoinChoice();

SubFormPtr CreatePlayBonus();
enum class BonusKind { kPlay, kInstall };
/// Reports medals; with `add` it credits them as it closes. The game is saved afterwards.
SubFormPtr CreateGoldGetDialog(int value, BonusKind mode, bool add);
/// The daily bonus for other games that are installed.
SubFormPtr CreateInstallBonus();
/// Pages through the table of recommended games.
SubFormPtr CreateLineupList();

SubFormPtr CreateHttpConnectErr();
/// Stays until the player has agreed to the terms.
SubFormPtr CreateUserAgreement();

/// The best scores of all time, or of last week.
SubFormPtr CreateNetRanking(bool total);
// For support: an inquiry, the decoding of a code, and recovery data.
SubFormPtr CreateUserSend();
SubFormPtr CreatePassDecode();
SubFormPtr CreateRecoveryReceive();

}  // namespace game
