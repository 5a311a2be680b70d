/*
 * Draws images whole, in part or scaled, whether stored as one bitmap or cut into pieces. The
 * public calls fill an ImageArea, which pairs a place on the target with a part of the source, and
 * DrawImagePart takes it through culling, ClipImage and FlipScope to DrawBitmap or DrawPieces.
 * DrawPieces finds the block or frame that the source names and draws its stored pieces pass by
 * pass. Image clip and expansion are plain state with stacks; popping an empty one changes
 * nothing.
 */
#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/atlas/image_atlas.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/math/velmo_math.h"
#include "framework/util/profiler.h"

namespace velmo::loom {
namespace {

// NaN marks a side without a limit. It equals nothing, itself included, so it has to be tested
// with isnan.
constexpr float kUnlimited = std::numeric_limits<float>::quiet_NaN();

/// One direction of an image: where it is drawn, and from which part of the source.
struct Axis {
  // References into an ImageArea, so both methods change the caller's area in place.
  float &at, &size, &from, &span;

  /// Keeps what lies inside the clip; false when that is nothing. The source begins at a whole
  /// pixel.
  bool Clip(float clipAt, float clipSize, bool mirrored) {
    // Cuts target and source in the same proportion. With 100 pixels at 10 showing 50 of the
    // source from 0, a clip from 35 to 85 gives sourceLeft 12.5, sourceRight 37.5, from 12 and
    // span 25.
    const float left = std::max(at, clipAt), right = std::min(at + size, clipAt + clipSize);
    const float sourceLeft = from + (left - at) / size * span;
    const float sourceRight = from + (right - at) / size * span;
    const float cut = sourceRight - sourceLeft;
    const float begin = std::trunc(sourceLeft);
    // A mirrored image shows the opposite end of its source in the same place: in the example 50 -
    // (25 + 12) = 13 instead of 12.
    from = mirrored ? std::trunc(2 * from + span - (cut + begin)) : begin;
    span = cut;
    at = left;
    size = right - left;
    return size > 0 && span > 0;
  }

  /// Keeps what lies inside a piece of `pieceSize` source pixels that begins `offset` before the
  /// source does.
  void ClipToPiece(float offset, float pieceSize) {
    // Taken before span and size shrink. With scale 2, span 50, an offset of -10 and a piece of
    // 30, ten source pixels are hidden at each end: at moves by 20, span becomes 30 and size 60.
    const float scale = size / span;
    const float hiddenBefore = std::max(-offset, 0.0f);
    const float begin = std::max(offset, 0.0f);
    const float hiddenAfter = std::max(begin + span - hiddenBefore - pieceSize, 0.0f);
    at += scale * hiddenBefore;
    span -= hiddenBefore + hiddenAfter;
    size -= scale * (hiddenBefore + hiddenAfter);
    // Counted from the piece's own corner; DrawPieces adds where the piece lies in its texture.
    from = begin;
  }
};

bool ReportMissing(const std::shared_ptr<Image>& image) {
  if (!image) Log::Info(u"[drawImage] image=null");
  return !image;
}

}  // namespace

void Graphics::DrawImage(const std::shared_ptr<Image>& image, float x, float y) {
  if (ReportMissing(image)) return;
  image->CheckUse();
  const ImageOption& option = image->Option();
  const auto blockWidth = static_cast<float>(option.BlockWidth());
  const auto blockHeight = static_cast<float>(option.BlockHeight());
  // Blocks are drawn one by one because DrawPieces looks up only the block in which its source
  // begins.
  for (int row = 0; row < option.BlocksDown(); ++row) {
    for (int column = 0; column < option.BlocksAcross(); ++column) {
      const float left = static_cast<float>(column) * blockWidth;
      const float top = static_cast<float>(row) * blockHeight;
      DrawImagePart(
          image, {x + left, y + top, blockWidth, blockHeight, left, top, blockWidth, blockHeight});
    }
  }
  if (image->HasOptimize()) return;

  const AtlasRegion* const region = image->Region().get();
  const bool inAtlas = region && region->Valid;
  const auto drawn = [](int standard, int pixels) {
    return static_cast<float>(standard >= 1 ? standard : pixels);
  };
  // The standard size counts if there is one, then that of a valid atlas region, then the image's
  // own.
  const float width = drawn(image->StandardWidth(), inAtlas ? region->Width : image->GetWidth());
  const float height =
      drawn(image->StandardHeight(), inAtlas ? region->Height : image->GetHeight());
  DrawImagePart(image, {x, y, width, height, 0, 0, width, height});
}

void Graphics::DrawImage(const std::shared_ptr<Image>& image, float dx, float dy, int sx, int sy,
                         int width, int height) {
  DrawScaledImage(image, dx, dy, static_cast<float>(width), static_cast<float>(height), sx, sy,
                  width, height);
}

void Graphics::DrawScaledImage(const std::shared_ptr<Image>& image, float dx, float dy, float width,
                               float height, int sx, int sy, int swidth, int sheight) {
  if (ReportMissing(image)) return;
  DrawImagePart(image, {dx, dy, width, height, static_cast<float>(sx), static_cast<float>(sy),
                        static_cast<float>(swidth), static_cast<float>(sheight)});
}

void Graphics::DrawImagePart(const std::shared_ptr<Image>& image, ImageArea area) {
  // Culling compares untransformed places, which say nothing about the screen once a local matrix
  // is at work.
  if (!culling_.IsEmpty() && !CheckLocalMatrix() &&
      !VelmoMath::CheckHitRect(culling_, {area.x, area.y, area.width, area.height})) {
    return;
  }
  const auto sample = Profiler::BeginSample("DrawImage");
  image->CheckUse();
  if (!ClipImage(*image, area)) return;

  // Comes after clipping, because the flip takes its centre from what the clip has left.
  const FlipScope flip(*this, area.swidth * 0.5f, area.sheight * 0.5f);
  if (image->HasOptimize()) {
    DrawPieces(image, area);
  } else {
    DrawBitmap(image, area);
  }
}

Graphics::FlipScope::FlipScope(Graphics& g, float px, float py)
    : g_(g), flipped_(g.flipmode_ != FLIP_NONE) {
  // flipped_ is fixed at construction, so the destructor pops only what was pushed, even if
  // flipmode_ changes meanwhile.
  if (!flipped_) return;
  if (g.flipmode_ >= FLIP_ROTATE_LEFT) {
    g.PushMatrix(Matrix::Rotate(-90, px, py));  // both ways alike, as pictures are made for it
  } else {
    g.PushMatrix(Matrix::Scale(g.flipmode_ & FLIP_HORIZONTAL ? -1.0f : 1.0f,
                               g.flipmode_ & FLIP_VERTICAL ? -1.0f : 1.0f, px, py));
  }
}

Graphics::FlipScope::~FlipScope() {
  if (flipped_) g_.PopMatrix();
}

bool Graphics::ClipImage(const Image& image, ImageArea& area) {
  const auto& [x, y, width, height] = imageClip_;
  // A direction is clipped only when both its start and its length are given, so the other can
  // stay free.
  const bool clipsX = !std::isnan(x) && !std::isnan(width);
  const bool clipsY = !std::isnan(y) && !std::isnan(height);
  if (!clipsX && !clipsY) return true;
  if (!image.Option().Frames().empty()) {
    static bool warned = false;
    if (!std::exchange(warned, true) && Config::PRINT) {
      VelmoPlugin::ShowToast(u"sebを使って最適化した画像に ImageClip は使えません。", 0);
    }
    // DrawPieces wants a frame's exact source rectangle, which a clipped area would no longer
    // match.
    return true;
  }
  Axis across{area.x, area.width, area.sx, area.swidth};
  Axis down{area.y, area.height, area.sy, area.sheight};
  return (!clipsX || across.Clip(x, width, flipmode_ & 1)) &&
         (!clipsY || down.Clip(y, height, flipmode_ & 2));
}

void Graphics::DrawPieces(const std::shared_ptr<Image>& image, const ImageArea& area) {
  const ImageOption& option = image->Option();
  const ImageArea source = GetPieceSource(*image, area);
  int column = 0, row = 0;
  float left = source.sx, top = source.sy;  // from the corner of the block or frame
  if (const auto frames = option.Frames(); !frames.empty()) {
    const auto fits = [&](const ImageOption::Frame& f) {
      return static_cast<float>(f.u) == source.sx && static_cast<float>(f.v) == source.sy &&
             static_cast<float>(f.w) == source.swidth && static_cast<float>(f.h) == source.sheight;
    };
    const auto found = std::ranges::find_if(frames, fits);
    if (found == frames.end()) return;
    column = static_cast<int>(found - frames.begin());
    left = top = 0;
  } else {
    if (option.BlockWidth() < 1 || option.BlockHeight() < 1) return;
    column = static_cast<int>(source.sx) / option.BlockWidth();
    row = static_cast<int>(source.sy) / option.BlockHeight();
    if (column < 0 || column >= option.BlocksAcross()) return;
    if (row < 0 || row >= option.BlocksDown()) return;
    // With blocks 128 wide, sx 300 lies in column 2, and left becomes 300 - 256 = 44.
    left -= static_cast<float>(column * option.BlockWidth());
    top -= static_cast<float>(row * option.BlockHeight());
  }
  for (int pass = 0; pass < option.Passes(); ++pass) {
    const ImageOption::Piece* const piece = option.GetPiece(column, row, pass);
    const std::shared_ptr<Image> stored = piece ? image->GetPieceImage(*piece) : nullptr;
    if (!stored) continue;
    ImageArea part = source;
    // With left at 44 and a piece that begins at 50, the offset is -6, and the six source pixels
    // before the piece are left out.
    Axis{part.x, part.width, part.sx, part.swidth}.ClipToPiece(left - piece->x, piece->srcW);
    Axis{part.y, part.height, part.sy, part.sheight}.ClipToPiece(top - piece->y, piece->srcH);
    part.sx += piece->srcX;
    part.sy += piece->srcY;
    DrawPiece(stored, part, area);
  }
}

/// Tiled pictures know their source in pixels of the texture only.
Graphics::ImageArea Graphics::GetPieceSource(const Image& image, ImageArea area) {
  const ImageOption& option = image.Option();
  if (!option.Frames().empty()) return area;
  const auto convert = [](int pixels, int standard, float& from, float& span) {
    if (standard < 1) return;
    // Two blocks of 128 under a standard width of 512 give 0.5: sx 101 with span 50 becomes 50
    // with 25. The size on the target stays.
    const float ratio = static_cast<float>(pixels) / static_cast<float>(standard);
    span = std::trunc(span * ratio);
    from = std::trunc(ratio * from);
  };
  convert(option.BlockWidth() * option.BlocksAcross(), image.StandardWidth(), area.sx, area.swidth);
  convert(option.BlockHeight() * option.BlocksDown(), image.StandardHeight(), area.sy,
          area.sheight);
  return area;
}

/// Under a matrix the piece shares the pivot of the whole.
void Graphics::DrawPiece(const std::shared_ptr<Image>& stored, ImageArea part,
                         const ImageArea& whole) {
  if (!CheckLocalMatrix()) return DrawBitmap(stored, part);
  // DrawBitmap is to see the same x and y for each piece, so the distance goes into the matrix:
  // whole at 100 and part at 130 give a shift of 30.
  const LocalMatrixScope matrix(*this, Matrix::Translate(part.x - whole.x, part.y - whole.y));
  part.x = whole.x;
  part.y = whole.y;
  DrawBitmap(stored, part);
}

void Graphics::SetImageClip(float x, float y, float width, float height) {
  // In the coordinates of the draw calls, before any matrix. NaN leaves a direction unlimited.
  imageClip_ = {x, y, width, height};
}

void Graphics::PushImageClip() {
  imageClipStack_.push_back(imageClip_);
}

void Graphics::PushImageClip(float x, float y, float width, float height) {
  PushImageClip();
  SetImageClip(x, y, width, height);
}

void Graphics::PopImageClip() {
  if (const auto clip = PopFrom(imageClipStack_)) imageClip_ = *clip;
}

std::optional<std::array<float, 4>> Graphics::GetImageClip() const {
  if (std::isnan(imageClip_[0])) return std::nullopt;
  return imageClip_;
}

void Graphics::ClearImageClip() {
  imageClip_.fill(kUnlimited);
}

void Graphics::SetImageExpand(float expand) {
  // Total growth of the width and of the height; DrawImageArc puts half of it on each side.
  imageExpand_ = expand;
}

void Graphics::PushImageExpand() {
  imageExpandStack_.push_back(imageExpand_);
}

void Graphics::PushImageExpand(float expand) {
  PushImageExpand();
  SetImageExpand(expand);
}

void Graphics::PopImageExpand() {
  if (const auto expand = PopFrom(imageExpandStack_)) SetImageExpand(*expand);
}

}  // namespace velmo::loom
