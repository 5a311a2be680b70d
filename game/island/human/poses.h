#pragma once

// People and monsters take their animations from different archives, under different numbers.

namespace game {

class Human;

namespace poses {

/// An animation of the bodies, and its counterpart among those of the monsters.
struct Pose {
  int person = 0;
  int monster = 0;
};

/// The one that suits the person's kind.
int For(const Human& human, Pose pose);
/// Facing the person's way, and wading in a river.
int Walk(const Human& human);
int Look(const Human& human);
/// Whether the archive of the person's kind goes up to this animation.
bool Exists(const Human& human, int seb);
/// At least 1.
int CountFrames(const Human& human, int seb);
/// Shows the next frame of the animation in this tick. True when it has come round to its first.
bool PlayNextFrame(Human& human, int seb);

}  // namespace poses
}  // namespace game
