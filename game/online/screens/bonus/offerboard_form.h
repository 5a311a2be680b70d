#pragma once

// The two screens of the offer wall: the wait while it is shown, and the report of what it paid.
// Each is on the stack at most once. The `Offerboard` outlives them.
namespace game {

class Offerboard;

/// Saves the game and shows the wall.
void OpenOfferwall(Offerboard& offerboard);
/// True when there is something to pay out and its report has been pushed.
bool OpenOfferwallAward(Offerboard& offerboard);

}  // namespace game
