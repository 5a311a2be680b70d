#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "javalib/bytes.h"

namespace velmo::loom {

class InputStream;
class ISerializable;
class OutputStream;
class FixedFloat;
struct Circle;
struct CircleF;
struct Cylinder;
struct CylinderF;
struct Location;
struct Point;
struct PointF;
struct Rect;
struct RectF;
struct Size;
struct SizeF;
struct Vector3D;

/// The byte encoding of the whole program: saves, records, archives and server packets are written
/// and read through it. Numbers stand with the most significant byte first; texts are their UTF-8
/// bytes behind a count; a count of -1 stands for a text, block or array that is absent.
///
/// A value that the stream ends inside raises `EOFException`.
class StreamUtil {
 public:
  // Byte blocks. What is read grows with the data that arrives, whatever count was stored.

  /// Exactly `size` bytes; none for -1.
  static std::optional<Bytes> Read(InputStream& stream, int32_t size);
  /// Exactly `size` bytes into the start of `buf`. False for -1, which reads nothing.
  static bool Read(InputStream& stream, std::span<uint8_t> buf, int32_t size);
  /// A block behind its count, or without `size` all that is left.
  static std::optional<Bytes> Read(InputStream& stream, bool size);
  /// All that is left.
  static Bytes Read(InputStream& stream);
  static void Write(OutputStream& os, std::span<const uint8_t> data);
  /// With `size` the count comes first; only then may `data` be absent.
  static void Write(OutputStream& os, std::optional<std::span<const uint8_t>> data, bool size);

  // Numbers. Writers take unsigned values too: their bytes are the same.

  static int8_t ReadByte(InputStream& stream);
  static uint8_t ReadUnsignedByte(InputStream& stream);
  static int16_t ReadShort(InputStream& stream);
  static uint16_t ReadUnsignedShort(InputStream& stream);
  static int16_t ReadShortLE(InputStream& stream);
  static int32_t ReadInt(InputStream& stream);
  static uint32_t ReadUnsignedInt(InputStream& stream);
  static int32_t ReadIntLE(InputStream& stream);
  static int64_t ReadLong(InputStream& stream);
  static uint64_t ReadUnsignedLong(InputStream& stream);
  static int64_t ReadLongLE(InputStream& stream);
  /// True only for the byte 1.
  static bool ReadBoolean(InputStream& stream);
  static float ReadFloat(InputStream& stream);
  static double ReadDouble(InputStream& stream);
  /// A number of the older save layout: an integer that holds it times 10000.
  static float ReadFloat_iOS_OLD(InputStream& stream);

  static void WriteByte(OutputStream& os, int32_t value);
  static void WriteShort(OutputStream& os, int32_t value);
  static void WriteInt(OutputStream& os, int32_t value);
  static void WriteLong(OutputStream& os, int64_t value);
  static void WriteBoolean(OutputStream& os, bool value);
  static void WriteFloat(OutputStream& os, float value);
  static void WriteDouble(OutputStream& os, double value);

  // Texts.

  static std::optional<std::u16string> ReadString(InputStream& stream);
  static void WriteString(OutputStream& os, std::optional<std::u16string_view> data);

  // Version marks: data may begin with the version it was written in. Readers ask
  // `InputStream::Version` while the scope that `ReadVersion` returned is alive.

  class VersionObject {
   public:
    explicit VersionObject(InputStream* stream = nullptr) : stream_(stream) {}
    VersionObject(VersionObject&& other) noexcept;
    VersionObject& operator=(VersionObject&& other) noexcept;
    ~VersionObject() { Dispose(); }
    void Dispose();

   private:
    InputStream* stream_;
  };
  static VersionObject WriteVersion(OutputStream& os, int32_t code);
  /// Data without a mark is of version 0 and stays unread.
  [[nodiscard]] static VersionObject ReadVersion(InputStream& stream);

  // Geometry: the numbers one after the other. What is read is never empty.

  static Point ReadPoint(InputStream& stream);
  static PointF ReadPointF(InputStream& stream);
  static Location ReadLocation(InputStream& stream);
  static Circle ReadCircle(InputStream& stream);
  static CircleF ReadCircleF(InputStream& stream);
  static Cylinder ReadCylinder(InputStream& stream);
  static CylinderF ReadCylinderF(InputStream& stream);
  static Rect ReadRect(InputStream& stream);
  static RectF ReadRectF(InputStream& stream);
  static Size ReadSize(InputStream& stream);
  static SizeF ReadSizeF(InputStream& stream);
  static Vector3D ReadVector3D(InputStream& stream);
  static Vector3D ReadVector3D_iOS_OLD(InputStream& stream);
  static FixedFloat ReadFixedFloat(InputStream& stream);
  static void WritePoint(OutputStream& os, const Point& value);
  static void WritePointF(OutputStream& os, const PointF& value);
  static void WriteLocation(OutputStream& os, const Location& value);
  static void WriteCircle(OutputStream& os, const Circle& value);
  static void WriteCircleF(OutputStream& os, const CircleF& value);
  static void WriteCylinder(OutputStream& os, const Cylinder& value);
  static void WriteCylinderF(OutputStream& os, const CylinderF& value);
  static void WriteRect(OutputStream& os, const Rect& value);
  static void WriteRectF(OutputStream& os, const RectF& value);
  static void WriteSize(OutputStream& os, const Size& value);
  static void WriteSizeF(OutputStream& os, const SizeF& value);
  static void WriteVector3D(OutputStream& os, const Vector3D& value);
  static void WriteFixedFloat(OutputStream& os, FixedFloat value);

  // Objects that write themselves (`ISerializable`, or any type with its two functions), with a
  // byte in front that says whether there is one.

  template <typename T>
  static void WriteObject(OutputStream& os, const T* obj);
  template <typename T>
  static std::optional<T> ReadObject(InputStream& stream);
  /// Reads into `obj`. False when none was stored; `obj` then stays as it is, and also when the
  /// stream has nothing left.
  static bool ReadObject(InputStream& stream, ISerializable& obj);

  /// Objects that outlive a save, by the id that the application's common control gives them. An
  /// empty one is absent.
  static void WriteId(OutputStream& os, const std::any& data);
  static std::any ReadId(InputStream& stream);

  // Arrays, and single values, encoded by their type: numbers, texts, enumerations, objects that
  // write themselves, and arrays of those. An array begins with its count in `arrayLengthBytes`
  // bytes: 1, 2, 4 or 8.

  template <typename T>
  static void WriteValue(OutputStream& os, const T& value);
  template <typename T>
  static T ReadValue(InputStream& stream);
  template <typename T>
  static void WriteArray(OutputStream& os, const std::vector<T>& array, int arrayLengthBytes = 4);
  template <typename T>
  static void WriteArray(OutputStream& os, const std::optional<std::vector<T>>& array,
                         int arrayLengthBytes = 4);
  /// None for an absent array, and when the stream has nothing left.
  template <typename T>
  static std::optional<std::vector<T>> ReadArray(InputStream& stream, int arrayLengthBytes = 4);
  /// Reads over the start of `array`, which keeps its length. False when an absent one was stored.
  template <typename T>
  static bool ReadArray(InputStream& stream, std::vector<T>& array, int arrayLengthBytes = 4);
  static void WriteDoubleIntArray(OutputStream& os,
                                  const std::optional<std::vector<std::vector<int32_t>>>& data);
  /// The name of an enumeration's member.
  static void WriteEnum(OutputStream& os, std::u16string_view name) { WriteString(os, name); }

  // Work to be done once a whole group of objects has been read, such as finding each other.

  using FinalDeserialize = std::function<void()>;
  static void AddFinalDeserialize(FinalDeserialize callback);
  static void ClearFinalDeserialize();
  /// Also runs what the callbacks add.
  static void ExecuteFinalDeserialize();
  static void PushFinalDeserialize();
  static void PopFinalDeserialize();

  // Stored texts in another language: a table among the packaged files may replace them as they
  // are read. Runs only with `Config::SAVEDATA_LOCALIZE`.

  /// Off around data that must never be translated.
  static bool TranslateEnable();
  static void SetTranslateEnable(bool enable);
  static std::optional<std::u16string> ReadTranslate(std::optional<std::u16string> s);
  static void WriteTranslate(std::optional<std::u16string_view> s);
};

}  // namespace velmo::loom

#include "framework/io/streams/stream_util_typed.h"  // IWYU pragma: export
