#pragma once

#include <atomic>
#include <utility>

namespace host {

/// Owns one GL name until the context ends, from when on it counts as having none. Owners may let
/// go on any thread; `EmptyTrash` deletes the names on the thread that draws, once a frame.
class GlObject {
 public:
  enum class Kind { kTexture, kBuffer, kFramebuffer, kRenderbuffer, kVertexArray, kProgram };

  GlObject() = default;
  static GlObject Create(Kind kind);
  GlObject(GlObject&& other) noexcept
      : kind_(other.kind_), name_(std::exchange(other.name_, 0)), context_(other.context_) {}
  GlObject& operator=(GlObject&& other) noexcept;
  ~GlObject() { Release(); }

  unsigned Name() const { return name_; }
  explicit operator bool() const { return name_ != 0 && context_ == contexts_ended; }

  static void EmptyTrash();
  /// The context is about to end, and every name with it.
  static void EndContext();

 private:
  GlObject(Kind kind, unsigned name) : kind_(kind), name_(name), context_(contexts_ended) {}
  void Release();

  static inline std::atomic<int> contexts_ended = 0;

  Kind kind_ = Kind::kTexture;
  unsigned name_ = 0;
  int context_ = 0;  // how many ended before it
};

}  // namespace host
