#pragma once

#include <utility>

namespace host {

/// Owns one GL name. Owners may let go on any thread; `EmptyTrash` deletes the names on the thread
/// that draws, once a frame.
class GlObject {
 public:
  enum class Kind { kTexture, kBuffer, kFramebuffer, kRenderbuffer, kVertexArray };

  GlObject() = default;
  static GlObject Create(Kind kind);
  GlObject(GlObject&& other) noexcept : kind_(other.kind_), name_(std::exchange(other.name_, 0)) {}
  GlObject& operator=(GlObject&& other) noexcept;
  ~GlObject() { Release(); }

  unsigned Name() const { return name_; }
  explicit operator bool() const { return name_ != 0; }

  static void EmptyTrash();

 private:
  GlObject(Kind kind, unsigned name) : kind_(kind), name_(name) {}
  void Release();

  Kind kind_ = Kind::kTexture;
  unsigned name_ = 0;
};

}  // namespace host
