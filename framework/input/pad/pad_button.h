#pragma once

namespace velmo::loom {

class Graphics;

/// The picture of a button as the player's pad has it; see `Zuvareza::DrawButtons`.
void DrawPadButton(Graphics& g, int x, int y, int buttonFrame, int layer, bool autoKeyReverse,
                   bool force);

}  // namespace velmo::loom
