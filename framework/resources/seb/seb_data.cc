/*
 * Reads a sprite animation into layers of keys and works out from them what a layer shows at a
 * frame. Reader fills the object once, in the constructor; At then finds the keys around a frame
 * and moves the sprite between them. The bounding rectangles are built on At, except where the
 * file brings tighter ones. Those of the whole animation are measured when first asked for and
 * then kept.
 */
#include "framework/resources/seb/seb_data.h"

#include <algorithm>

#include "javalib/data_input_stream.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

// Keeps hiding lines and rectangles out of the bounds, which would otherwise grow by their extent.
bool Shows(const Sprite& sprite) {
  const int tex = sprite.TexId();
  return sprite && tex != Sprite::TEXID_NONE && tex != Sprite::TEXID_HIDELINE &&
         tex != Sprite::TEXID_HIDERECT;
}

Rect Union(const Rect& a, const Rect& b) {
  const int left = std::min(a.X, b.X), top = std::min(a.Y, b.Y);
  return {left, top, std::max(a.Right(), b.Right()) - left, std::max(a.Bottom(), b.Bottom()) - top};
}

}  // namespace

/// Reads the two versions of the format. In the newer one a key leaves out what it does not need,
/// and then has the values of the key before it.
class SebData::Reader {
 public:
  explicit Reader(InputStream& stream) : in_(stream) {}

  void ReadInto(SebData& data) {
    const int first = in_.ReadByte();
    if (first < -1) throw InvalidDataException(u"A sprite animation of an unknown version.");
    newer_ = first < 0;
    // The newer format starts with -1 and then gives the number of layers. In the older one the
    // first byte is already the high half of that number: 0 and 3 mean 3 layers.
    const int layers = newer_ ? in_.ReadShort() : first << 8 | in_.ReadUnsignedByte();
    data.frames_ = in_.ReadShort();
    if (layers < 0 || data.frames_ < 0)
      throw InvalidDataException(u"A sprite animation of no size.");
    for (int i = 0; i < layers; ++i) data.layers_.push_back(ReadLayer());
    while (in_.Available() > 0) ReadChunk(data);
  }

 private:
  std::vector<Key> ReadLayer() {
    const int count = in_.ReadShort();
    if (count < 0) throw InvalidDataException(u"A layer with a negative number of sprites.");
    // The older format has one more value here, which is not used but must be read to stay in
    // step.
    if (!newer_) in_.ReadShort();
    std::vector<Key> keys;
    for (int i = 0; i < count; ++i) {
      newer_ ? ReadNewer() : ReadOlder();
      // Blend 1 with full alpha is stored as blend 0: the colour 0xFF102030 causes this, while
      // 0x80102030 keeps blend 1.
      if (key_.blend == 1 && static_cast<uint32_t>(key_.color) >> 24 == 0xFF) key_.blend = 0;
      keys.push_back(key_);
    }
    return keys;
  }

  void ReadOlder() {
    for (int16_t* value :
         {&key_.frame, &key_.texId, &key_.u, &key_.v, &key_.w, &key_.h, &key_.x, &key_.y}) {
      *value = in_.ReadShort();
    }
    const int reverseU = in_.ReadUnsignedShort(), reverseV = in_.ReadUnsignedShort();
    if (key_.texId >= 0) {
      key_.reverseU = (reverseU & 1) != 0;
      key_.reverseV = (reverseV & 1) != 0;
      key_.blend = 0;
      key_.color = -1;
      return;
    }
    // A shape has its blend and colour where pictures have their mirroring.
    const int mode = reverseU >> 8;
    // For example, reverseU 0x40FF with reverseV 0x8000 gives blend 2 and the colour 0x80FF8000:
    // red from the low byte of the first, green and blue from the second.
    key_.blend = mode == 0x80 ? 3 : mode == 0x40 ? 2 : mode == 0x20 ? 1 : 0;
    const uint32_t alpha = key_.blend != 0 ? 0x80000000 : 0xFF000000;
    key_.color = static_cast<int32_t>(alpha | static_cast<uint32_t>(reverseU & 0xFF) << 16 |
                                      static_cast<uint32_t>(reverseV));
    key_.reverseU = key_.reverseV = false;
  }

  void ReadNewer() {
    for (int16_t* value : {&key_.frame, &key_.texId, &key_.x, &key_.y}) *value = in_.ReadShort();
    key_.blend = static_cast<uint8_t>(in_.ReadUnsignedByte() & 0x0F);
    const int tex = key_.texId;
    // A picture without blend brings no colour, and its key keeps the colour of the one before.
    if ((tex >= 0 && key_.blend != 0) || (tex <= -2 && tex >= -6)) key_.color = in_.ReadInt();
    if (tex >= 0 || tex == Sprite::TEXID_HIDELINE) {
      key_.u = in_.ReadShort();
      key_.v = in_.ReadShort();
    }
    key_.w = in_.ReadShort();
    key_.h = in_.ReadShort();
    // Mirroring is not carried over: a key that is no picture has no flags byte and counts as
    // unmirrored.
    const int flags = tex >= 0 ? in_.ReadUnsignedByte() : 0;
    key_.reverseU = (flags & 1) != 0;
    key_.reverseV = (flags & 2) != 0;
  }

  void ReadChunk(SebData& data) {
    constexpr int kRect = 0x52454354;  // "RECT"
    const int length = in_.ReadInt();
    if (length < 4) throw InvalidDataException(u"A part of a sprite animation without a name.");
    // The length includes the four bytes of the name but not itself. What is left over at the end
    // is skipped, and so are parts with other names.
    int left = length - 4;
    if (in_.ReadInt() == kRect) {
      const int count = in_.ReadShort();
      // Checked before any rectangle is read: 3 of them need 2 + 3 * 8 = 26 bytes.
      left -= 2 + std::max(count, 0) * 8;
      if (left < 0) throw InvalidDataException(u"More rectangles than their part has room for.");
      data.pixelRects_.clear();
      for (int i = 0; i < count; ++i) {
        // Separate declarators are evaluated in order; as arguments of one call, the order of
        // these reads would be open.
        const int x = in_.ReadShort(), y = in_.ReadShort(), w = in_.ReadShort();
        // Rectangles beyond the last frame are dropped, but their height is still read to keep the
        // stream in step.
        if (i < data.frames_)
          data.pixelRects_.emplace_back(x, y, w, in_.ReadShort());
        else
          in_.ReadShort();
      }
    }
    for (; left > 0; --left) in_.ReadByte();
  }

  DataInputStream in_;
  bool newer_ = false;
  // Lives across keys and also across layers, so that values which a newer key leaves out come
  // from the key read before it.
  Key key_;
};

SebData::SebData(InputStream& stream) {
  Reader(stream).ReadInto(*this);
}

Sprite SebData::ToSprite(const Key& key) {
  Sprite sprite;
  sprite[Sprite::SP_FRAME_NO] = key.frame;
  sprite[Sprite::SP_TEX_ID] = key.texId;
  sprite[Sprite::SP_U] = key.u;
  sprite[Sprite::SP_V] = key.v;
  sprite[Sprite::SP_W] = key.w;
  sprite[Sprite::SP_H] = key.h;
  sprite[Sprite::SP_TRANS_X] = key.x;
  sprite[Sprite::SP_TRANS_Y] = key.y;
  sprite[Sprite::SP_REVERS_U] = key.reverseU;
  sprite[Sprite::SP_REVERS_V] = key.reverseV;
  sprite[Sprite::SP_BLEND] = key.blend;
  sprite[Sprite::SP_COLOR] = key.color;
  return sprite;
}

Sprite SebData::At(int layer, int frame) const {
  // A layer number out of range, negative ones included, throws here.
  const std::vector<Key>& keys = layers_.at(static_cast<size_t>(layer));
  // The search relies on keys in ascending order of frames.
  const auto next = std::lower_bound(keys.begin(), keys.end(), frame,
                                     [](const Key& key, int f) { return key.frame < f; });
  // A layer ends with its last key and likewise shows nothing before its first.
  if (next == keys.end()) return {};
  if (next->frame == frame) return ToSprite(*next);
  if (next == keys.begin()) return {};

  const Key& before = *std::prev(next);
  Sprite sprite = ToSprite(before);
  sprite[Sprite::SP_FRAME_NO] = frame;
  const int frames = next->frame - before.frame, passed = frame - before.frame;
  if (frames <= 0) return sprite;  // keys out of order
  // Moves in steps of 1/4096, rounded toward zero. From x 0 at frame 10 to x 8 at frame 14, frame
  // 11 gives 8 * 4096 / 4 * 1 / 4096 = 2. Picture, size and colour hold until the next key.
  const auto between = [&](int a, int b) { return a + (b - a) * 4096 / frames * passed / 4096; };
  sprite[Sprite::SP_TRANS_X] = between(before.x, next->x);
  sprite[Sprite::SP_TRANS_Y] = between(before.y, next->y);
  return sprite;
}

Rect SebData::Bounds(int frame) const {
  Rect bounds = Rect::Null;
  for (int layer = 0; layer < Layers(); ++layer) {
    const Sprite sprite = At(layer, frame);
    if (!Shows(sprite)) continue;
    const Rect place(sprite.X(), sprite.Y(), sprite.W(), sprite.H());
    // The first visible sprite replaces the null rectangle instead of being joined to it, so the
    // origin is not drawn in.
    bounds = bounds ? Union(bounds, place) : place;
  }
  return bounds ? bounds : Rect();
}

Rect SebData::PixelBounds(int frame) const {
  const auto index = static_cast<size_t>(frame);
  // The file may bring fewer rectangles than frames; the remaining frames use the bounds of their
  // sprites.
  return index < pixelRects_.size() ? pixelRects_[index] : Bounds(frame);
}

void SebData::MeasureWhole() const {
  // Copies of an animation share this object, so the measuring is guarded to run once even when
  // several threads ask.
  std::call_once(measured_, [this] {
    for (int frame = 0; frame < frames_; ++frame) {
      whole_ = frame == 0 ? Bounds(0) : Union(whole_, Bounds(frame));
      wholePixels_ = frame == 0 ? PixelBounds(0) : Union(wholePixels_, PixelBounds(frame));
    }
  });
}

const Rect& SebData::Bounds() const {
  MeasureWhole();
  return whole_;
}

const Rect& SebData::PixelBounds() const {
  MeasureWhole();
  return wholePixels_;
}

}  // namespace velmo::loom
