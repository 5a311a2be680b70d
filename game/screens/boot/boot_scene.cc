/*
 * Paints the boot screen from load.dat, which the constructor reads itself and without which it
 * throws. All movement is worked out from the number of updates passed in, so the scene keeps no
 * clock of its own. Draw lays the picture down from back to front; the bar and the caption belong
 * on its signboard and have to be drawn after it.
 */
#include "game/screens/boot/boot_scene.h"

#include <algorithm>

#include "framework/io/files/storage.h"
#include "framework/lang/language.h"
#include "framework/resources/seb/seb.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/util/sprite_pieces.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

// The values are the frame numbers inside SCENERY, so their order has to follow the archive.
enum Part : int { PARTS_SIGNBOARD, PARTS_COMPANY, PARTS_BIG_CLOUD, PARTS_CLOUD };

struct Cloud {
  Part part;
  int x, y;
};
constexpr Cloud kClouds[] = {{PARTS_BIG_CLOUD, -16, 77}, {PARTS_CLOUD, 11, 36},
                             {PARTS_CLOUD, 62, 60},      {PARTS_BIG_CLOUD, 30, 50},
                             {PARTS_BIG_CLOUD, 166, 79}, {PARTS_BIG_CLOUD, 216, 70},
                             {PARTS_CLOUD, 206, 62},     {PARTS_CLOUD, 219, 17}};

}  // namespace

BootScene::BootScene() {
  std::optional<Bytes> archive = Storage::Read(Storage::MEDIA_RESOURCE, false, u"load.dat");
  if (!archive) throw IOException(u"The game's file load.dat is missing. Build the game anew.");
  pictures_.Load(std::move(*archive));
}

void BootScene::Draw(Graphics& g, int updates, int bowWait) {
  constexpr int kTile = 40;
  const int wave = updates / 4 % GetSeb(pictures_, anim::load::SEA).GetMaxFrame();
  const int margin = g.GetOriginX();
  // Starts at a multiple of 40 beyond the left edge of the view: with a margin of 50 and a view
  // 340 wide, tiles are set from -80 to 280 to cover -50 to 290.
  for (int x = -(margin / kTile + 1) * kTile; x < ViewWidth() - margin; x += kTile) {
    pictures_.DrawSeb(g, x, 0, anim::load::SEA, wave);
  }
  for (const Cloud& cloud : kClouds) {
    pictures_.DrawSeb(g, cloud.x, cloud.y + updates / 18 % 2, anim::load::SCENERY, cloud.part);
  }
  pictures_.DrawSeb(g, 72, 108, anim::load::SCENERY, PARTS_SIGNBOARD);
  pictures_.DrawSeb(g, 95, 228, anim::load::SCENERY, PARTS_COMPANY);
  pictures_.DrawSeb(g, 227, 142 + updates / 8 % 2, anim::load::BYSTANDER);
  if (bowWait > 0) {
    // As bowWait falls from 5 to 1, the frames are 0, 1, 2, 2, 2.
    pictures_.DrawSeb(g, 25, 147, anim::load::GREETER, std::min(kBowUpdates - bowWait, 2));
  } else {
    pictures_.DrawSeb(g, 25, 147 + updates / 4 % 2, anim::load::GREETER, 0);
  }
}

void BootScene::DrawBar(Graphics& g, int count, int max) {
  constexpr int kRows[] = {0xFF0000, 0xFF261C, 0xFF563F, 0xFF7853, 0x2F0705};
  // The loader's maximum is 0 until its thread sets it, and the width below divides by it.
  if (max <= 0) return;
  int y = 133;
  for (const int color : kRows) paint::Fill(g, {90, y++, 64 * count / max, 1}, color);
}

void BootScene::DrawCaption(Graphics& g, std::u16string_view text, int dots, int shift) {
  const std::u16string caption = Language::LT(text).str() + std::u16string(dots, u'.');
  paint::Text(g, caption, 87 + shift, 120, 0xB69768);
  paint::Text(g, caption, 87 + shift, 119, paint::kBlack);
}

int BootScene::CountDots(int updates) {
  // Of each 16 updates, 0 to 4 give no dot, 5 to 8 one, 9 to 12 two and 13 to 15 three.
  return std::max(updates % 16 - 1, 0) / 4;
}

}  // namespace game
