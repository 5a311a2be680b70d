/*
 * Moves and paints the picture behind the title. The opening goes from fading in through a pause
 * to the pan and then stays ready; `AdvanceOpening` takes it one update further, and `SkipOpening`
 * jumps to its end. `Draw` turns the step and `moveFrame_` into one distance, the pixels panned so
 * far, and places sky, sun, layers and walkers by it. Cloud positions are kept in 4096ths of a
 * pixel, because clouds move less than a pixel per update.
 */
#include "game/screens/title/title_scene.h"

#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/math/graph.h"
#include "game/numbers/pictures.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

constexpr int kUnitsAPixel = 4096;
constexpr int kPauseUpdates = 20, kPanUpdates = 40, kPanHeight = 480;

bool IsWide() {
  constexpr int CLOUD_ADD_WIDTH_SIZE = 390;
  return ViewWidth() > CLOUD_ADD_WIDTH_SIZE;
}

}  // namespace

TitleScene::TitleScene(ResourceManager& pictures) : pictures_(pictures) {
  const std::span<const Sprite> sprites = GetSeb(pictures, anim::title::SCENE).GetSprites(0);
  const auto place = [](const Sprite& sprite, int dx, int dy) {
    return Layer{sprite, (sprite.X() + dx) * kUnitsAPixel, (sprite.Y() + dy) * kUnitsAPixel};
  };
  for (size_t i = 0; i < sprites.size(); ++i) {
    // 0 is the last layer, which never drifts. On a wide view all but the last two move 160 to the
    // left, and copies of all but the last fill the gap. Of three sprites, the first is moved and
    // the first two are copied.
    const size_t fromLast = sprites.size() - 1 - i;
    layers_.push_back(place(sprites[i], IsWide() && fromLast >= 2 ? -160 : 0, 0));
    if (IsWide() && fromLast >= 1) extraClouds_.push_back(place(sprites[i], 120, 15));
  }
}

void TitleScene::DriftClouds() {
  // Written as a sum because `size() - 1` would wrap around for an empty list.
  for (size_t i = 0; i + 1 < layers_.size(); ++i) Drift(layers_[i]);
  for (Layer& cloud : extraClouds_) Drift(cloud);
}

// The smaller, the faster.
void TitleScene::Drift(Layer& cloud) {
  constexpr int kWidest = 169;
  const int width = cloud.sprite.W(), margin = LayoutCorner().x;
  const int smallness = 100 - width * 100 / kWidest;
  // A cloud 169 wide has smallness 0 and moves 204 units, a twentieth of a pixel. One 84 wide has
  // 51 and moves 622, about a seventh.
  cloud.x -= (smallness * 20 + 500) * kUnitsAPixel / 10000;
  // Positions count from the layout's corner, so the view reaches from `-margin` to `ViewWidth() -
  // margin`. A cloud wholly past the left edge comes back at the right one.
  if (cloud.x / kUnitsAPixel < -(width + margin)) cloud.x = (ViewWidth() - margin) * kUnitsAPixel;
}

void TitleScene::Enter(Step step) {
  step_ = step;
  moveFrame_ = 0;
}

bool TitleScene::AdvanceOpening() {
  if (step_ == Step::kFadingIn) {
    if (fade_.Advance()) return true;
    AppData::GetInstance().PlayBgm(RESSND_BGM_TITLE_MAE);
    Enter(Step::kPausing);
    // The only false: the update in which the fade ends and the music begins.
    return false;
  }
  ++moveFrame_;
  if (step_ == Step::kPanning) Pan();
  // Checked after `Pan`, so the pan's first picture is painted at frame 0 before anything moves.
  if (step_ == Step::kPausing && moveFrame_ > kPauseUpdates) Enter(Step::kPanning);
  return true;
}

void TitleScene::Pan() {
  constexpr int kFlashPeak = 6;
  // A flash that rises to frame 6 and is gone by frame 12; later values are negative and count as
  // 0.
  const int brightness = kFlashPeak - std::abs(moveFrame_ - kFlashPeak);
  fade_.Set(brightness > 0 ? Fade::FADE_OUT : Fade::FADE_NONE,
            Graph::Easing(0, FADE_MAX_FRAME, kFlashPeak, std::max(brightness, 0), 0));
  walkers_.Step();
  // The walkers decide when this step ends, not `kPanUpdates`.
  if (moveFrame_ > Walkers::kSteps) Arrive();
}

void TitleScene::SkipOpening() {
  // A skip during the fade would otherwise leave out the start of the music.
  AppData::GetInstance().PlayBgm(RESSND_BGM_TITLE_MAE);
  Arrive();
}

void TitleScene::Arrive() {
  fade_.Set(Fade::FADE_NONE);
  walkers_.Arrive();
  Enter(Step::kReady);
}

void TitleScene::Draw(Graphics& g) {
  int panned = step_ == Step::kReady ? kPanHeight : 0;
  if (step_ == Step::kPanning) panned = Graph::Easing(0, kPanHeight, kPanUpdates, moveFrame_, 80);
  // On a view 320 high the island's picture starts at 560, out of sight, and comes to rest at 80,
  // with its foot on the view's.
  const int top = ViewHeight() - 240 + kPanHeight - panned;

  DrawSky(g, -panned);
  if (IsWide()) DrawLayOut(g, extraClouds_, top, panned * 100 / kPanHeight);
  DrawLayOut(g, layers_, top, panned * 100 / kPanHeight);
  DrawSun(g, 24 - panned, panned * 100 / 240);
  walkers_.Draw(g, top);
}

void TitleScene::DrawSky(Graphics& g, int y) {
  // Takes back the caller's origin, so that the sky begins at the view's edge.
  const int left = -g.GetOriginX(), width = ViewWidth() + 1;  // the last unit may be a part of one
  paint::Fill(g, {left, 0, width, ViewHeight()}, 0x4DB5FF);
  pictures_.DrawSeb(g, left, y + 400, anim::title::SKY);

  g.DrawScaledImage(pictures_.GetImage(picture::title::SKY), left + 240, y, width - 240, 800, 0, 0,
                    240, 800);
}

// Clouds come up from behind the island, the nearer ones from further down.
void TitleScene::DrawLayOut(Graphics& g, const Layers& layers, int y, int ratio) const {
  // The extra 5 brings the clouds to their places at a ratio of 95, shortly before the pan ends.
  const int toGo = 100 - std::min(ratio + 5, 100), count = static_cast<int>(layers.size());
  for (int i = 0; i < count; ++i) {
    const auto& [sprite, fineX, fineY] = layers[i];
    if (sprite.TexId() < 0) continue;
    // With five layers the first gets 1 and the fourth 4. At ratio 0, clouds 20 high then start 19
    // and 76 pixels too low. The last layer does not sink.
    const int nearness = 100 * (i + 1) / count / 20;
    const int sunk = i + 1 == count ? 0 : nearness * toGo * sprite.H() / 100;
    g.DrawImage(pictures_.GetImage(sprite.TexId()), fineX / kUnitsAPixel,
                y + sunk + fineY / kUnitsAPixel, sprite.U(), sprite.V(), sprite.W(), sprite.H());
  }
}

void TitleScene::DrawSun(Graphics& g, int y, int ratio) {
  constexpr int kRings = 5, kX = 24;
  // The sun's ratio reaches 100 halfway through the pan and goes on to 200, where the opacity
  // would be negative.
  if (ratio >= 100) return;
  const paint::Opacity glow(g, 32 * (100 - ratio) / 100);
  g.SetColor(255, Graph::Easing(248, 255, 100, ratio, 0), Graph::Easing(208, 255, 100, ratio, 0));
  for (int ring = 0; ring < kRings; ++ring) {
    // From 40 for the first ring to 104 for the last, and nearly twice that as the ratio nears
    // 100.
    const int size = (ring * ring * ring + 40) * (100 + ratio) / 100;
    g.FillArc(kX + size - size / 2, y + size - size / 2, size, size, 0, 360);
  }
}

void TitleScene::DrawMargins(Graphics& g) const {
  constexpr int kPictureWidth = 512, kBorder = 8, kOuter = 4, kHeight = 240;
  const int width = ViewWidth(), margin = (width - kPictureWidth) / 2;
  if (width <= kPictureWidth - 2 * kBorder) return;
  const paint::Origin screen(g, 0, 0);
  const std::shared_ptr<Image> strips = pictures_.GetImage(picture::title::MARGIN);
  // Between 497 and 511 the margin is negative and only the borders below are painted. At 600 it
  // is 44, and the strips outside are stretched to 45 and 46; the extra pixel covers the remainder
  // of an odd width.
  if (margin >= 0) {
    g.DrawScaledImage(strips, 0, 0, margin + 1, kHeight, 0, 0, kOuter, kHeight);
    g.DrawScaledImage(strips, width - margin - 1, 0, margin + 2, kHeight, 12, 0, kOuter, kHeight);
  }
  g.DrawImage(strips, margin + 1, 0, 0, 0, kBorder, kHeight);
  g.DrawImage(strips, margin + 1 + kPictureWidth - kBorder, 0, kBorder, 0, kBorder, kHeight);
}

}  // namespace game
