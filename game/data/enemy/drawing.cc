#include <algorithm>

#include "framework/graphics/drawing_scopes.h"
#include "game/data/enemy.h"
#include "game/data/support/pictures.h"
#include "game/numbers/interface_animations.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/render_queues.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

// What a layer of a monster's animation can name, besides its body.
constexpr int kMeal = -99;
constexpr int kFirstEffectPicture = 300;

constexpr int kFlashFrames = 2;

/// Where things sit on a monster of one size.
struct Build {
  int height;
  int mouthX, mealY, effectY;
};
constexpr std::array<Build, 3> kBuilds{{{20, 0, 0, 0}, {32, -4, -8, -8}, {54, -12, -16, -28}}};

/// Dark enough to be read on a pale window.
constexpr std::array<std::array<int, 3>, Enemy::ATTRIBUTE_END> kAttributeColors{
    {{134, 92, 72}, {255, 30, 30}, {30, 20, 255}, {20, 160, 40}, {128, 64, 0}, {190, 150, 0}}};

/// A sheet has two rows of poses. Animations name two more, which are those seen in a mirror.
struct Pose {
  explicit Pose(const Sprite& layer) : v(layer.V()), mirrored(layer.ReverseU()) {
    constexpr int kThirdRow = 2 * Enemy::DRAW_H;
    if (v < kThirdRow) return;
    v = v == kThirdRow ? Enemy::DRAW_H : 0;
    mirrored = true;
  }

  int v;
  bool mirrored;
};

/// Draws the layers of one frame of one monster.
struct Painter {
  void DrawMeal(const Sprite& layer) const;
  void DrawShadow(const Sprite& body) const;
  void DrawBody(const Sprite& layer);
  void DrawEffect(const Sprite& layer) const;
  void DrawScaled(int picture, const Sprite& source, int v, int left, int top) const;

  Graphics& g;
  const Enemy& monster;
  int x, y, height;
  Enemy::Look look;
  const ResourceManager& archive = *AppData::GetInstance().resEnemy_;
  const Build& build = kBuilds.at(monster.size_);
  int scale = Enemy::scaleDraw_ ? 2 : 1;
};

void Painter::DrawScaled(int picture, const Sprite& source, int v, int left, int top) const {
  g.DrawScaledImage(archive.GetImage(picture), left, top, scale * source.W(), scale * source.H(),
                    source.U(), v, source.W(), source.H());
}

void Painter::DrawMeal(const Sprite& layer) const {
  const Pose pose(layer);
  const MirrorScope mirror(g, pose.mirrored);
  g.DrawImage(GetMealImage(), x + build.mouthX + layer.X(), y + build.mealY + layer.Y(), layer.U(),
              pose.v, layer.W(), layer.H());
}

void Painter::DrawShadow(const Sprite& body) const {
  const Sprite shadow = GetSeb(archive, anim::enemy::SHADOWS).GetSprite(monster.size_ + 1, 0);
  if (!shadow) return;
  const int left = x + scale * (body.X() + Enemy::DRAW_W / 2) - scale * shadow.W() / 2;
  const int top = look.battle && scale == 1 ? y + body.Y() + Enemy::DRAW_H : y;
  DrawScaled(shadow.TexId(), shadow, shadow.V(), left, top);
}

void Painter::DrawBody(const Sprite& layer) {
  if (look.shadow) DrawShadow(layer);
  const Pose pose(layer);
  const MirrorScope mirror(g, pose.mirrored);
  if (pose.mirrored && scale > 1) x += layer.W();
  const StateScope state(g);
  if (look.flash) {
    g.PushRenderQueue(kFlashQueue);
    g.PushRenderMode(Graphics::OP_ADD, 255, 255);
  }
  DrawScaled(monster.imgID_, layer, pose.v, x + scale * layer.X(),
             y + height + scale * (1 + layer.Y()));
}

void Painter::DrawEffect(const Sprite& layer) const {
  DrawLayer(g, archive.GetImage(layer.TexId()), layer, x + build.mouthX,
            y + height + 1 + build.effectY);
}

}  // namespace

void Enemy::Draw(Graphics& g, int x, int y, int height, int seb, int frame, Look look) {
  look.flash = look.flash || workFlash_ > 0;
  workFlash_ = std::max(workFlash_ - 1, 0);
  Painter painter{g, *this, x, y, height, look};
  for (const Sprite& layer : GetSeb(painter.archive, seb).GetSprites(frame)) {
    if (!layer) continue;
    if (layer.TexId() >= kFirstEffectPicture) {
      painter.DrawEffect(layer);
    } else if (!look.option && layer.TexId() >= 0) {
      painter.DrawBody(layer);
    } else if (!look.option && layer.TexId() == kMeal && seb == anim::enemy::EAT) {
      painter.DrawMeal(layer);
    }
  }
}

void Enemy::SetSeb(int seb) {
  if (seb != workSeb_) workFrame_ = 0;
  workSeb_ = seb;
}

void Enemy::Frame() {
  workFrame_ = (workFrame_ + 1) %
               std::max(GetSeb(*AppData::GetInstance().resEnemy_, workSeb_).GetMaxFrame(), 1);
}

void Enemy::SetFlash(bool flash) {
  if (flash && workFlash_ < 1) workFlash_ = kFlashFrames;
}

int Enemy::GetSizeHeight(int size, bool scaled) {
  if (!AppData::CheckLength(kBuilds, size)) return 0;
  return kBuilds[size].height * (scaled ? 2 : 1);
}

void Enemy::DrawAttribute(Graphics& g, int x, int y) const {
  AppData::GetInstance().resCom_->DrawSeb(g, x, y, anim::com::ATTRIBUTE, attribute_);
}

void Enemy::DrawFeature(Graphics& g, int x, int y, int width) const {
  DrawAttribute(g, x, y);
  const auto [red, green, blue] = kAttributeColors.at(attribute_);
  g.SetColor(red, green, blue);
  g.DrawText(attributeStrList_[attribute_], x + 11, y, width,
             Graphics::ANCHOR_LEFT | Graphics::ANCHOR_TOP);
}

}  // namespace game
