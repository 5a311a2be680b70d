/*
 * Draws animations of the effect archive and plays their sounds at the marked frames. A mark is a
 * sprite with a special texture number, found by IsMarked. Since effects are drawn again in each
 * paint, DrawEffect remembers the marks it met, and SoundOnce compares them with those of the
 * paint before. NotePaint has to run ahead of that comparison, as it turns the marks of one paint
 * into the last ones when the next begins.
 */
#include "game/state/drawing/effect_animations.h"

#include <algorithm>

#include "framework/graphics/drawing_scopes.h"
#include "framework/resources/seb/seb.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/util/render_queues.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

constexpr int kMarkPicture = -99;
enum { kSoundLayer, kHitLayer };

struct EffectSound {
  int effect, sound;
};
constexpr auto kEffectSounds = std::to_array<EffectSound>({
    {anim::effect::HIT_LARGE, RESSND_SE_DESTRUCT},
    {anim::effect::BIG_HIT, RESSND_SE_DESTRUCT},
    {anim::effect::EXPLOSION, RESSND_SE_DESTRUCT},
    {anim::effect::HEAL, RESSND_SE_KIRAN},
    {anim::effect::CLAW, RESSND_SE_SLASH},
    {anim::effect::BLADE, RESSND_SE_SLASH},
    {anim::effect::GREAT_SLASH, RESSND_SE_SLASH},
    {anim::effect::HIT_PLAIN, RESSND_SE_DAMAGE},
    {anim::effect::HIT_FIRE, RESSND_SE_DAMAGE},
    {anim::effect::HIT_WATER, RESSND_SE_DAMAGE},
    {anim::effect::HIT_WIND, RESSND_SE_DAMAGE},
    {anim::effect::HIT_STONE, RESSND_SE_DAMAGE},
    {anim::effect::HIT_THUNDER, RESSND_SE_DAMAGE},
    {anim::effect::SPARKLE, RESSND_SE_HEAL},
    {anim::effect::REVEAL_SMOKE, RESSND_SE_SMOKE},
});

Seb& Effect(int seb) {
  const std::unique_ptr<ResourceManager>& effects = AppData::GetInstance().resEffect_;
  if (!effects) throw InvalidOperationException(u"The effects are not loaded yet.");
  return GetSeb(*effects, seb);
}

bool IsMarked(const Seb& effect, int frame, int layer) {
  // The frame is tested before its piece is made, as DrawEffect also asks for the frame before the
  // first.
  return HasFrame(effect, frame) &&
         SpritePiece(effect, frame, layer).sprite().TexId() == kMarkPicture;
}

}  // namespace

int EffectAnimations::GetEffectMaxFrame(int seb) {
  return Effect(seb).GetMaxFrame();
}

void EffectAnimations::DrawEffect(Graphics& g, int x, int y, int seb, int frame, bool se) {
  const Seb& effect = Effect(seb);
  // Ahead of the return below, so that a call for a missing frame also begins the new paint.
  NotePaint();
  if (!HasFrame(effect, frame)) return;
  // At twice the speed, the marked frame may have passed between two paints.
  const bool marked =
      IsMarked(effect, frame, kSoundLayer) || IsMarked(effect, frame - 1, kSoundLayer);
  if (se && marked) SoundOnce({seb, frame, x, y});
  for (int layer = 0; layer < effect.GetLayersNum(); ++layer) {
    const SpritePiece piece(effect, frame, layer);
    const SpriteFlip flip(g, piece.sprite());
    MyConfig::sebScaleDraw_ ? piece.DrawScaled(g, x, y, 2, 2) : piece.Draw(g, x, y);
  }
}

void EffectAnimations::DrawCurrentEffect(Graphics& g, int x, int y, int seb, bool se) {
  DrawEffect(g, x, y, seb, Effect(seb).GetCurFrame(), se);
}

void EffectAnimations::NotePaint() {
  const int paint = Config::checkCount_;
  // Only the first call in a paint passes. The swap then keeps the memory of both lists, and the
  // older marks are thrown away.
  if (std::exchange(paint_, paint) == paint) return;
  lastMarks_.swap(marks_);
  marks_.clear();
}

void EffectAnimations::SoundOnce(const SoundMark& mark) {
  const auto hasSounded = [&mark](const SoundMark& last) {
    return last == mark || (last.seb == mark.seb && last.frame == mark.frame - 1);
  };
  // With a mark in frame 5, paints at 5 and 6 sound once: the second finds the mark of frame 5 and
  // stays silent. Paints at 4 and 6 sound at 6, as 4 left no mark. Only the last paint is asked,
  // so two equal effects in the same paint both sound.
  if (std::ranges::none_of(lastMarks_, hasSounded)) PlayEffectSe(mark.seb);
  // Also kept when silent; otherwise an effect that stands still would sound again in every other
  // paint.
  marks_.push_back(mark);
}

bool EffectAnimations::CheckEffectHit(int seb, int frame) {
  return IsMarked(Effect(seb), frame, kHitLayer);
}

void EffectAnimations::PlayEffectSe(int seb) {
  const auto row = std::ranges::find(kEffectSounds, seb, &EffectSound::effect);
  if (row != kEffectSounds.end()) AppData::GetInstance().PlaySe(row->sound);
}

void EffectAnimations::DrawLight(Graphics& g, int x, int y, int strength, int sizeOff) {
  struct Disc {
    int color, radius;
  };
  if (!AppData::CheckQuality()) return;
  const StateScope state(g);
  g.PushRenderQueue(kLightQueue);
  g.SetRenderMode(Graphics::OP_ADD, std::clamp(strength, 0, 255), 255);
  // The discs lie on one centre and add up. At full strength the middle gains 20 + 100 + 124 = 244
  // in its first color part, still below 255, and the rim only 20. `sizeOff` widens all three
  // alike.
  for (const Disc disc :
       {Disc{Opaque(20, 12, 8), 30}, Disc{Opaque(100, 32, 24), 14}, Disc{Opaque(124, 48, 32), 8}}) {
    const int radius = disc.radius + sizeOff;
    g.SetColor(disc.color);
    g.FillArc(x - radius, y - radius, 2 * radius, 2 * radius, 0, 360);
  }
  g.SetRenderMode();
}

}  // namespace game
