/*
 * Draws rectangular parts of images, along with the touch areas, texts and balloons recorded on
 * them. DrawBitmap brings the source area to real pixels, GetBitmapSource finds the texture (the
 * image's own, its atlas or a grey copy) and the UVs, and EmitBitmap sends the quad through the
 * render passes. When quads are gathered in meshes, EmitBitmap keeps the builders and colours in
 * renderCache_, so that the next quad of the same source skips the passes. The recorded texts and
 * balloons are drawn afterwards, scaled to the place of the picture.
 */
#include <algorithm>
#include <cmath>

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/graphics/mesh/material.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/graphics/text/balloon.h"
#include "framework/resources/atlas/image_atlas.h"
#include "framework/resources/image/image_tasks.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"

namespace velmo::loom {
namespace {

constexpr float kInset = 0.005f;    // texels, against the neighbours of the source
constexpr int kGrayscaleLife = 20;  // paints

/// Cuts a part that begins at `from` to a picture of `size` pixels.
void CutToPicture(float& from, float& span, int size) {
  // A part from -4 with a span of 10 becomes one from 0 with a span of 6.
  if (from < 0) {
    span += from;
    from = 0;
  }
  // A part that begins past the end gets a negative span, which the caller takes as empty.
  span = std::min(span, static_cast<float>(size) - from);
}

int ToPixel(float position) {
  // The 0.1 keeps a position that scaling left just short of a whole pixel from dropping to the
  // one before: 4.95 gives 5, but 4.85 gives 4.
  return static_cast<int>(position + 0.1f);
}

}  // namespace

/// The texture behind an image, and the part of it that is drawn.
struct Graphics::BitmapSource {
  std::shared_ptr<Image> image;
  host::Area uv;  // v upwards; empty when nothing of it is left
  int texels = 0;
};

// The image must not be null. The area is a copy, so converting and moving it doesn't reach the
// caller.
void Graphics::DrawBitmap(const std::shared_ptr<Image>& image, ImageArea area) {
  image->CheckUse();
  const bool tiled = image->HasOptimize() && image->Option().Frames().empty();
  // Source areas come in the image's standard size, which may differ from its real one: with 200
  // pixels for a standard of 100, a part from 10 that is 20 wide becomes one from 20 that is 40
  // wide. The target is left alone.
  const auto convert = [tiled](int pixels, int standard, float& from, float& span) {
    if (tiled || standard < 1) return;
    const float ratio = static_cast<float>(pixels) / static_cast<float>(standard);
    from *= ratio;
    span *= ratio;
  };
  convert(image->GetWidth(), image->StandardWidth(), area.sx, area.swidth);
  convert(image->GetHeight(), image->StandardHeight(), area.sy, area.sheight);

  const BitmapSource source = GetBitmapSource(image, area);
  if (!source.image->GetImage()) return;
  const QueueScope queue(*this, image->RenderQueue());
  // From here on area.x and area.y may have been moved, and the target, the touch areas, the texts
  // and the balloons all build on the moved values. The source was found before, as it needs only
  // the sx to sheight fields.
  const MatrixScope matrix(*this, area.x, area.y);
  // Comes before the check for an empty part, so touch areas are registered even when no pixel of
  // the picture is drawn.
  if (isGUI_ && image->Tasks()) RegisterTouchTasks(*image, area);
  if (source.uv.width <= 0 || source.uv.height <= 0) return;

  const float expand = imageExpand_ * 0.5f;
  const RectangleF target(area.x - expand, area.y - expand, area.x + area.width + expand,
                          area.y + area.height + expand);
  auto corners = GetTransRectGL(target);
  // Between BeginFill and EndFill, neighbouring pictures share their corner pixels.
  if (beginFillCount_ > 0) SnapToGravityPoints(target, corners);
  EmitBitmap(source.image, corners, source.uv);

  // Drawn after the picture, to lie on top of it, and while the matrix scope still holds.
  if (isGUI_ && image->Tasks()) {
    DrawTextTasks(*image, area);
    DrawBalloonTasks(*image, area);
  }
  if (Config::COUNT_ENABLE) CountImage(*image, source.texels);
  image->Stamp();
}

Graphics::BitmapSource Graphics::GetBitmapSource(const std::shared_ptr<Image>& image,
                                                 const ImageArea& area) {
  BitmapSource source{image};
  float x = area.sx, y = area.sy, width = area.swidth, height = area.sheight;
  float placeX = 0, placeY = 0;  // in the texture
  const AtlasRegion* const region = image->Region().get();
  const bool inAtlas = region && region->Valid;
  if (inAtlas) {
    source.image = region->Atlas->GetImage();
    source.image->SetAlphaType(image->GetAlphaType());
    placeX = static_cast<float>(region->X);
    placeY = static_cast<float>(region->Y);
  }
  // Cut within the picture, before its place in the atlas is added; otherwise a part too large
  // would show the neighbouring pictures.
  CutToPicture(x, width, inAtlas ? region->Width : image->GetWidth());
  CutToPicture(y, height, inAtlas ? region->Height : image->GetHeight());
  // The UV area is still empty here, which tells DrawBitmap to draw no quad.
  if (width <= 0 || height <= 0) return source;

  // The width is rounded by itself, so that it doesn't change with the position: from 0.5 and 2.5
  // wide gives 2 pixels, where rounding the right edge of 3.0 would give 3.
  const Rectangle part{ToPixel(x), ToPixel(y), ToPixel(x) + ToPixel(width),
                       ToPixel(y) + ToPixel(height)};
  if (blendMode_.mode == BLEND_GRAYSCALE && part.Width() > 0 && part.Height() > 0 &&
      std::dynamic_pointer_cast<host::PixelTexture>(source.image->GetImage())) {
    source.image = GetGrayscaleImage(image, part);
    // The copy holds just this part, so neither the place in the atlas nor the offset in the
    // picture applies any more.
    placeX = placeY = x = y = 0;
  }
  const host::Texture* const texture = source.image->GetImage().get();
  if (!texture) return source;
  const float left = x + placeX, top = y + placeY;
  const auto across = static_cast<float>(texture->Width());
  const auto down = static_cast<float>(texture->Height());
  // The near edge moves in by one inset and the far edge by two, so a part from 0 that is 16 wide
  // is read from 0.005 to 15.99. The upper edge likewise gets one and the lower edge two, as v
  // runs upwards.
  source.uv = {(left + kInset) / across, 1 - (top + height - 2 * kInset) / down,
               (width - 3 * kInset) / across, (height - 3 * kInset) / down};
  source.texels = static_cast<int>(width * height);
  return source;
}

/// A grey copy of a part of the image, kept while it is drawn.
std::shared_ptr<Image> Graphics::GetGrayscaleImage(const std::shared_ptr<Image>& image,
                                                   const Rectangle& area) {
  // Entries go once the copy is disposed of or its image is gone. The list refers to the source
  // weakly, so a kept copy doesn't keep its image alive.
  std::erase_if(grayscaleImages_, [](const GrayscaleImage& gray) {
    return gray.image->IsDisposed() || gray.source.expired();
  });
  const auto found = std::ranges::find_if(grayscaleImages_, [&](const GrayscaleImage& gray) {
    // Both must match, so each part of an image has a copy of its own.
    return gray.area == area && gray.source.lock() == image;
  });
  if (found != grayscaleImages_.end()) {
    found->image->Stamp();
    return found->image;
  }
  std::vector<host::Rgba> pixels =
      image->GetPixels(area.left, area.top, area.Width(), area.Height());
  for (host::Rgba& pixel : pixels) {
    // The sum is an int and can't overflow a byte: (200, 100, 30) gives 330 / 3 = 110. Alpha stays
    // as it was.
    pixel.r = pixel.g = pixel.b = static_cast<uint8_t>((pixel.r + pixel.g + pixel.b) / 3);
  }
  auto gray = Image::CreateImage(area.Width(), area.Height(), Image::Format::ARGB32,
                                 Image::Filter::Default);
  gray->SetPixels(0, 0, area.Width(), area.Height(), pixels);
  gray->SetExpiration(true, kGrayscaleLife);
  gray->SetName(image->GetName() + u"_grayscale");
  grayscaleImages_.push_back({image, gray, area});
  return gray;
}

/// Plain pictures on the screen are clipped like its labels: whether or not clipping is on.
bool Graphics::DrawsAsLabel() const {
  return IsRenderGUIMode() && renderMode_.IsReplace() && !renderForceMaterial_ &&
         (blendMode_.mode == BLEND_NONE || blendMode_.mode == BLEND_GRAYSCALE) &&
         localMatrixStack_.empty() && !useFigureClip_ && !setFigureClip_;
}

void Graphics::EmitBitmap(const std::shared_ptr<Image>& source,
                          std::array<host::Vector3, 4> corners, const host::Area& uv) {
  const int alphaType = source->GetAlphaType();
  // Only the image and its alpha type are compared, so the cache must not outlive a change of the
  // render state that the colours and builders came from. Without depth left, the passes are run
  // again.
  if (renderCache_.image == source.get() && renderCache_.alphaType == alphaType &&
      HasDepthLeft(GetMeshManager())) {
    for (size_t i = 0; i < renderCache_.count; ++i) {
      renderCache_.meshes[i]->AddQuad(corners, uv, renderCache_.colors[i]);
    }
    return;
  }
  // Must come before the clip is updated, and holds to the end of the method, so that ApplyClip
  // sees it too.
  const ValueScope clip(clipEnable_, clipEnable_ || DrawsAsLabel());
  UpdateGLClip();
  RenderCache cache{source.get(), alphaType};
  for (const RenderPass& pass : GetRenderPass(source.get())) {
    const PassScope scope(*this, pass);
    const host::Color color = scope.ImageColor(host::kWhite);
    const std::shared_ptr<Material>& material = GetPassMaterial(pass, source, {}, color.a);
    if (IsRenderGUIMode()) {
      material->SetPass();
      ApplyClip();
      // v runs upwards, so the upper two corners take Bottom(), the larger v.
      const std::array<host::Vertex, 4> quad{{{corners[0], {uv.x, uv.Bottom()}, color},
                                              {corners[1], {uv.Right(), uv.Bottom()}, color},
                                              {corners[2], {uv.Right(), uv.y}, color},
                                              {corners[3], {uv.x, uv.y}, color}}};
      host::Renderer::Get().Draw(host::Primitive::kQuads, quad);
      if (Log::IsLoggingDrawCall) Log::AddLogDrawCall(*source, 1);
    } else {
      MeshBuilder& builder = GetMeshBuilder(material);
      builder.AddQuad(corners, uv, color);
      // A plain pointer, which doesn't keep the builder alive.
      cache.meshes[cache.count] = &builder;
      cache.colors[cache.count++] = color;
    }
  }
  // Stored only once all passes are in it. A draw in GUI mode has no builders to remember.
  if (!IsRenderGUIMode()) renderCache_ = cache;
}

/// Corners that meet before a matrix meet on the same pixel after it.
void Graphics::SnapToGravityPoints(const RectangleF& rect, std::array<host::Vector3, 4>& corners) {
  const std::array<host::Vector2, 4> from{{{rect.left, rect.top},
                                           {rect.right, rect.top},
                                           {rect.right, rect.bottom},
                                           {rect.left, rect.bottom}}};
  for (size_t i = 0; i < corners.size(); ++i) {
    // Compared before the matrix is applied, and only under the same matrix. Two pictures that
    // meet at x 10 with an expand of 1 have edges at 10.5 and 9.5, which still count as one point.
    // The first corner entered sets the pixel for those that follow.
    const auto near = std::ranges::find_if(gravityPoints_, [&](const GravityPoint& gravity) {
      return gravity.matrix == screenMatrix_ && std::abs(gravity.point.x - from[i].x) <= 1 &&
             std::abs(gravity.point.y - from[i].y) <= 1;
    });
    if (near == gravityPoints_.end()) {
      gravityPoints_.push_back({screenMatrix_, from[i], {corners[i].x, corners[i].y}});
    } else {
      corners[i] = {near->to.x, near->to.y, 0};
    }
  }
}

namespace {

/// Where things in an image go that is drawn scaled.
struct TaskPlace {
  // The smaller ratio keeps texts within the picture: 100 by 100 drawn as 200 by 100 gives a scale
  // of 1. The source sizes can't be zero here, as DrawBitmap has returned by then.
  explicit TaskPlace(const auto& area)
      : x(area.x),
        y(area.y),
        sx(area.sx),
        sy(area.sy),
        scale(std::min(area.width / area.swidth, area.height / area.sheight)) {}

  host::Vector2 At(float fromX, float fromY) const {
    // With x 10, sx 5 and a scale of 2, something at 25 in the image lands at 10 + 2 * 20 = 50.
    return {x + scale * (fromX - sx), y + scale * (fromY - sy)};
  }

  float x, y, sx, sy, scale;
};

}  // namespace

void Graphics::DrawTextTasks(Image& image, const ImageArea& area) {
  const auto tasks = image.Tasks()->texts.Current();
  if (tasks.empty()) return;
  const ClipScope clip(*this, area);
  // Sets the colour it already has, just to have it restored after the tasks have set theirs.
  const ColorScope color(*this, color_);
  const FontScope font(*this);
  const FixedFontSize size;
  const PlainTextScope plain;
  const TaskPlace place(area);
  for (const Image::TextRenderTask& task : tasks) {
    Font scaled = task.Font;
    const auto height = static_cast<float>(scaled.GetHeight());
    // The small addend keeps a product such as 13.999 from being cut to 13.
    scaled.SetHeight(static_cast<int>(place.scale * height + 0.01f));
    SetFont(scaled);
    SetColor(task.Color);
    const host::Vector2 at = place.At(task.X, task.Y);
    DrawString(task.Text, at.x, at.y, task.Anchor);
  }
}

void Graphics::DrawBalloonTasks(Image& image, const ImageArea& area) {
  const auto tasks = image.Tasks()->balloons.Current();
  if (tasks.empty() || !image.IsRenderBalloon) return;
  const ClipScope clip(*this, area);
  const FixedFontSize size;
  const TaskPlace place(area);
  for (Image::BalloonRenderTask& task : tasks) {
    host::Matrix4 matrix;
    if (task.Offscreen) matrix = task.Offscreen->GetDynamicsTransform();
    // The offset is in the image's own pixels, before scaling: with x 20, a scale of 2 and sx 4 it
    // is 6. The vertical one also turns the sign of the matrix's own shift.
    matrix.At(0, 3) += place.x / place.scale - place.sx;
    matrix.At(1, 3) = place.y / place.scale - place.sy - matrix.At(1, 3);
    const host::Vector2 at = place.At(task.X, task.Y);
    const float scale = task.Balloon.GetScale2();
    // The task itself is changed, not a copy, so its scale has to be put back or it would grow or
    // shrink with each draw.
    task.Balloon.SetScale2(scale * place.scale);
    task.Balloon.Draw(*this, at.x, at.y, matrix);
    task.Balloon.SetScale2(scale);
  }
}

void Graphics::CountImage(const Image& image, int area) {
  ++Config::drawImageCount_;
  Config::drawImageArea_ += area;
  // The drawn area counts for each draw, the source's own size only while the image's check count
  // differs from the current one.
  if (image.CheckCount() == Config::checkCount_) return;
  Config::drawSourceImageArea_ += image.GetWidth() * image.GetHeight();
}

// Lets a caller lay out in widthMin and squeezes the result into the real width: 80 for a minimum
// of 100 gives a scale of 0.8. The caller's width becomes widthMin. There is one record, so these
// areas can't be nested.
void Graphics::BeginStretchArea(int& x, int& width, int widthMin) {
  if (width >= widthMin) return;
  const float scale = static_cast<float>(width) / static_cast<float>(widthMin);
  stretchArea_ = {x, width, widthMin, scale};
  PushMatrix(Matrix::Scale(scale, 1));
  BeginLocalCoordination(x);
  width = widthMin;
}

void Graphics::EndStretchArea() {
  // Nothing was recorded if the area was wide enough, so callers may end it in either case.
  if (!stretchArea_) return;
  EndLocalCoordination();
  PopMatrix();
  stretchArea_.reset();
}

// Reaches the balloons recorded so far on the picture being drawn to; those added later don't get
// this mask.
void Graphics::MaskBalloon(int x, int y, int width, int height) {
  if (!render_ || !render_->Tasks()) return;
  for (Image::BalloonRenderTask& task : render_->Tasks()->balloons.Current()) {
    task.Balloon.AddMask(x, y, width, height);
  }
}

}  // namespace velmo::loom
