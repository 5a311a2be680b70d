#pragma once

namespace game {

/// The volume that the player has set, 0 to 255. Types are those of `SoundPlayer`.
int GetSetVolume(int soundType);
/// The settings have six levels.
inline constexpr int kVolumeALevel = 51;
/// Hands the setting to the sound player; level 0 mutes.
void ApplySetVolume(int soundType);

/// Whether the music that follows this intro may begin. One without a clip counts as played.
bool HasIntroEnded(int sound);

}  // namespace game
