#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/resources/image/image_option.h"
#include "host/gpu/texture.h"
#include "javalib/bytes.h"

namespace velmo::loom {

class AtlasRegion;
class Graphics;
class Image;
class ResourceManager;
struct ImageTasks;

using ImageList = std::vector<std::shared_ptr<Image>>;

/// A picture that the game can draw. Most are cheap descriptions that know where their pixels come
/// from: the texture is made when the picture is first drawn, let go again once it has not been
/// drawn for a while, and made anew when it is needed. A picture may also lie in an atlas and have
/// no texture of its own.
///
/// Images always live in a `std::shared_ptr`. Whoever draws one calls `CheckUse` before and `Stamp`
/// after. Positions run from the top left, x to the right and y downwards; colours are 0xAARRGGBB.
/// Textures belong to the UI thread: what touches them hands itself over and waits.
class Image : public std::enable_shared_from_this<Image> {
 public:
  enum class Format { Default = -1, ARGB4444 = 2, RGB24 = 3, ARGB32 = 5, RGB565 = 7 };
  enum class Filter { Default = -1, Point, Bilinear, Trilinear };
  enum class Result { Success, Failure, Over };

  static constexpr Format DEFAULT_FORMAT = Format::ARGB32;
  static constexpr Filter DEFAULT_FILTER = Filter::Point;

  static constexpr int ALPHATYPE_UNKNOWN = -1;
  static constexpr int ALPHATYPE_OPAQUE = 0;
  static constexpr int ALPHATYPE_ALPHATEST = 1;    // every pixel is clear or opaque
  static constexpr int ALPHATYPE_TRANSPARENT = 2;  // translucent pixels, none opaque
  static constexpr int ALPHATYPE_OPATRANS = 3;     // translucent and opaque ones

  struct Size {
    int width = 0, height = 0;
    bool operator==(const Size&) const = default;
  };

  /// An empty picture, to be filled in later.
  Image();
  explicit Image(std::shared_ptr<host::Texture> texture);
  Image(std::span<const int> rgb, int width, int height, Format format, Filter filter);
  /// An encoded file, which is kept. Raises when its header can't be read.
  Image(Bytes src, Format format, Filter filter);
  /// A packaged file.
  Image(std::u16string file, Format format, Filter filter);
  Image(std::u16string file, std::u16string paletteFile, Format format, Filter filter);
  /// A file inside an archive of the record store; store -1 means the packaged files.
  Image(int rsId, int rcId, std::u16string file, std::u16string paletteFile, Format format,
        Filter filter);
  virtual ~Image();
  Image(const Image&) = delete;
  Image& operator=(const Image&) = delete;

  /// A blank picture to draw into. It stays until it is disposed or put under expiration.
  static std::shared_ptr<Image> CreateImage(int width, int height, Format format, Filter filter);
  /// Decodes at once and keeps no source. Raises when the data is no picture.
  static std::shared_ptr<Image> Load(std::span<const uint8_t> data, Format format, Filter filter);
  static std::shared_ptr<Image> Load(std::u16string_view path, Format format, Filter filter);
  /// On any thread: the texture is new, and nothing draws it yet.
  static std::shared_ptr<host::PixelTexture> DecodeByteArray(std::span<const uint8_t> data,
                                                             Format format, Filter filter);
  /// Answers at once; a worker has `method` make the picture on the UI thread when there is time.
  using CreateAsyncMethod = std::function<std::shared_ptr<Image>()>;
  static std::shared_ptr<Image> CreateAsyncImage(CreateAsyncMethod method);

  /// "gif", "png", "jpg", or empty.
  static std::u16string_view GetFileFormat(std::span<const uint8_t> data);
  static int GetAlphaType(std::span<const uint8_t> data);
  /// The size that the file's header tells; 0 x 0 for an unknown format.
  static Size GetAreaSize(std::span<const uint8_t> data);
  static int GetPowerOf2Value(int value);
  static bool IsAlphaFormat(Format format);
  static host::PixelFormat GetRenderTextureFormat(Format format);

  /// Makes the texture when it is missing; a failure is logged and the picture stays undrawn.
  void CheckUse();
  /// The picture was just drawn: its age starts anew.
  void Stamp();
  /// The paint in which it was last drawn.
  int CheckCount() const { return checkCount_; }
  void Use();
  void Unuse();
  void Release();
  /// Keeps the encoded file of an archive in memory, so that the next `Use` is quick.
  void LoadSource();
  void DropSource();
  /// Whether its list asks for that.
  bool UseBin() const { return useBin_; }
  void SetUseBin(bool use) { useBin_ = use; }
  void Dispose();
  bool IsDisposed() const { return isDisposed_; }

  /// Lets the texture go once the picture has not been drawn for more than `validateFrames` paints
  /// (-1: the common limit). A picture without a source is then disposed for good.
  void SetExpiration(bool yes, int validateFrames);
  bool IsExpiration() const { return !lockExpiration_; }
  void LockExpiration() { lockExpiration_ = true; }
  /// Once after every paint.
  static void UnuseExpirationImages();
  static void SetSourceImageMaxCount(int count);
  static void SetSourceImageMaxPixels(int pixels);
  static void SetSourceImageValidateFrames(int frames);

  /// Every picture that is not disposed.
  static ImageList All();

  const std::shared_ptr<host::Texture>& GetImage() const { return image_; }
  /// None without a texture; raises when it is a render texture.
  std::shared_ptr<host::PixelTexture> GetTexture2D() const;
  int GetWidth() const { return width_; }
  int GetHeight() const { return height_; }
  /// The size to draw it at when that is not its pixel size; 0 otherwise.
  int StandardWidth() const { return standardWidth_; }
  int StandardHeight() const { return standardHeight_; }
  void SetStandardResolution(int width, int height);
  int RenderQueue() const { return renderQueue_; }
  void SetRenderQueue(int offset) { renderQueue_ = offset; }

  const std::u16string& GetName() const { return name_; }
  void SetName(std::u16string name) { name_ = std::move(name); }
  /// With the folder of its archive.
  std::u16string GetFullName() const;
  std::u16string ToString() const;
  /// The archive that lists it, which outlives it or takes itself out.
  ResourceManager* Resource() const { return resource_; }
  void SetResource(ResourceManager* resource) { resource_ = resource; }
  void LeaveResource();

  /// One of the alpha types; looks through the pixels when it is not known yet.
  int GetAlphaType();
  void SetAlphaType(int type) { alphaType_ = type; }

  // Pictures made of pieces.
  /// `images` is the list that pieces refer to; it has to outlive the picture or dispose it.
  /// Without one the earlier list stays.
  void LoadOptimize(Bytes data, const ImageList* images);
  bool HasOptimize() const { return option_.Passes() != 0; }
  const ImageOption& Option() const { return option_; }
  /// The picture that holds a piece; none when the list has no such picture.
  std::shared_ptr<Image> GetPieceImage(const ImageOption::Piece& piece);

  /// Writes the colours of a palette file over those of a GIF file; other files stay as they are.
  static void OverwritePaletteData(std::span<uint8_t> image, std::span<const uint8_t> palette);
  static void OverwritePaletteData(std::span<uint8_t> image, std::span<const uint8_t> palette,
                                   int imageOffset, int paletteOffset, int colors);

  // Pixels. Reads follow the picture into its atlas, writes do not. Without a texture reads give
  // opaque white or nothing, and writes do nothing. Blocks run row by row from the top.
  host::Rgba GetPixel(int x, int y);
  host::Color GetPixelBilinear(float x, float y);
  int GetARGBPixel(int x, int y);
  int GetRGBPixel(int x, int y);
  int GetARGBPixelBilinear(float x, float y);
  int GetRGBPixelBilinear(float x, float y);
  std::vector<host::Rgba> GetPixels(int x, int y, int width, int height);
  std::vector<int> GetARGBPixels(int x, int y, int width, int height);
  std::vector<int> GetRGBPixels(int x, int y, int width, int height);
  /// Rows from the bottom, as textures keep them.
  std::vector<host::Rgba> GetNativePixels(int x, int y, int width, int height);

  void SetPixel(int x, int y, host::Rgba color);
  void SetARGBPixel(int x, int y, int color);
  void SetRGBPixel(int x, int y, int color);
  void SetPixels(int x, int y, int width, int height, std::span<const host::Rgba> colors);
  void SetARGBPixels(int x, int y, int width, int height, std::span<const int> colors);
  void SetRGBPixels(int x, int y, int width, int height, std::span<const int> colors);
  /// Rows from the bottom; shows once `Apply` is called.
  void SetNativePixels(int x, int y, int width, int height, std::span<const host::Rgba> colors);
  void Clear(int color);
  void Clear(int x, int y, int width, int height, int color);
  void EraseColor(int red, int green, int blue, int alpha);
  void Apply();

  int GetAlpha() const { return alpha_; }
  /// Gives every pixel this alpha, 0 to 255.
  void SetAlpha(int alpha);
  int GetTransparentColor() const { return transparentColor_; }
  void SetTransparentColor(int rgb) { transparentColor_ = rgb; }
  /// Makes the pixels of the transparent colour clear, or the whole picture opaque.
  void SetTransparentEnabled(bool enabled);
  void Resize(float percentage);
  void Resize(int width, int height);
  void Resize(int width, int height, int srcX, int srcY, int srcWidth, int srcHeight);
  /// Scales a texture with all cores.
  static void Resize(host::PixelTexture& texture, int width, int height, Filter filter);
  void SetFilterMode(Filter filter);
  void SetWrapMode(bool repeat);

  /// Draws into the picture; none without a texture.
  std::unique_ptr<Graphics> GetGraphics();

  // Drawings that the offscreen layer which owns the picture carries out (image_tasks.h).
  struct TextRenderTask;
  struct BalloonRenderTask;
  struct TouchTask;
  void AddTextRenderTask(const TextRenderTask& task);
  void AddBalloonRenderTask(const BalloonRenderTask& task);
  void AddTouchTask(const TouchTask& task);
  /// None while there never was a task.
  ImageTasks* Tasks() { return tasks_.get(); }
  void SwapTasks(std::unique_ptr<ImageTasks>& tasks) { tasks_.swap(tasks); }
  bool IsRenderBalloon = true;

  // Atlases.
  int ImageAtlasId() const { return imageAtlasId_; }
  /// Joins the atlas when it is next used.
  void ReserveAtlas(int id) { imageAtlasId_ = id; }
  Result SetImageAtlasId(int id);
  /// Its place in an atlas; the pixels are there when the region is valid.
  const std::shared_ptr<AtlasRegion>& Region() const { return atlasRegion_; }

 private:
  friend class AtlasRegion;
  friend class ImageAtlas;
  friend class ImageRegistry;

  bool HasSource() const { return !src_.empty() || !file_.empty(); }
  bool IsInAtlas() const;
  /// Every change of texture comes through here, so that lists and counts follow.
  void SetTexture(std::shared_ptr<host::Texture> texture);
  void LeaveAtlas();
  void LetGo();
  void ClearTasks();

  void TakeOver(Image& other);

  void Upload();
  Bytes ReadSource() const;
  std::optional<Bytes> ReadFile(std::u16string_view file) const;
  std::shared_ptr<host::PixelTexture> DecodeMakingRoom(std::span<const uint8_t> data);
  void LoadOptionFile();
  static bool IsOverLimits();
  static bool EvictOne(const Image* spared);

  struct PixelSource {
    std::shared_ptr<host::PixelTexture> texture;  // none: the picture has no pixels
    int x = 0, y = 0;                             // of the picture's top left
  };
  PixelSource GetPixelSource() const;
  static int FindAlphaType(std::span<const host::Rgba> pixels);
  void WriteBlock(const host::PixelBox& box, std::span<const host::Rgba> pixels, bool apply);
  void ReplaceTexture(host::PixelFormat format, int width, int height,
                      std::span<const host::Rgba> pixels);

  static inline std::atomic<int64_t> asyncImageTime_ = 0;  // spent in this frame

  std::shared_ptr<host::Texture> image_;
  ResourceManager* resource_ = nullptr;
  std::u16string name_;
  int width_ = 0, height_ = 0;

  Bytes src_;
  std::u16string file_, paletteFile_;
  int rsId_ = -1, rcId_ = -1;
  bool useBin_ = false;

  bool isListed_ = false;  // the registry knows that it may lose its texture
  std::atomic<bool> lockExpiration_ = false;
  std::atomic<int> localSourceImageValidateFrames_ = -1;
  std::atomic<int> checkCount_ = 0;
  bool isDisposed_ = false, isCreateImage_ = false, isForceExpiration_ = false;

  int standardWidth_ = 0, standardHeight_ = 0;
  int transparentColor_ = 0, alpha_ = 255, alphaType_ = ALPHATYPE_UNKNOWN, renderQueue_ = 0;
  ImageOption option_;
  const ImageList* images_ = nullptr;

  int imageAtlasId_ = -1;
  std::shared_ptr<AtlasRegion> atlasRegion_;
  std::unique_ptr<ImageTasks> tasks_;
};

}  // namespace velmo::loom
