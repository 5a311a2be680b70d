#pragma once

namespace velmo::loom {

class InputStream;
class OutputStream;

/// An object that writes its fields to a stream and reads them back, always in the same order.
class ISerializable {
 public:
  virtual ~ISerializable() = default;
  virtual void Serialize(OutputStream& os) const = 0;
  virtual void Deserialize(InputStream& stream) = 0;
};

}  // namespace velmo::loom
