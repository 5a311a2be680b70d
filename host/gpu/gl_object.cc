/*
 * Creates GL names and gets rid of them by way of a shared list. Owners put a name on the list
 * when they let go, with no GL call, and `EmptyTrash` deletes what has gathered. A counter of
 * ended contexts tells names of the present context from those that went with an earlier one. The
 * list and the counter change under one lock.
 */
#include "host/gpu/gl_object.h"

#include <epoxy/gl.h>

#include <mutex>
#include <vector>

namespace host {
namespace {

struct Trash {
  std::mutex lock;
  // The kind is kept because GL numbers each kind apart: texture 1 and buffer 1 may both exist.
  std::vector<std::pair<GlObject::Kind, unsigned>> names;
};

Trash& TheTrash() {
  static auto* trash = new Trash;  // outlives every static that still holds a texture
  return *trash;
}

void Delete(GlObject::Kind kind, unsigned name) {
  switch (kind) {
    case GlObject::Kind::kTexture:
      return glDeleteTextures(1, &name);
    case GlObject::Kind::kBuffer:
      return glDeleteBuffers(1, &name);
    case GlObject::Kind::kFramebuffer:
      return glDeleteFramebuffers(1, &name);
    case GlObject::Kind::kRenderbuffer:
      return glDeleteRenderbuffers(1, &name);
    case GlObject::Kind::kVertexArray:
      return glDeleteVertexArrays(1, &name);
    case GlObject::Kind::kProgram:
      return glDeleteProgram(name);
  }
}

}  // namespace

// Needs a current context on the calling thread.
GlObject GlObject::Create(Kind kind) {
  unsigned name = 0;
  switch (kind) {
    case Kind::kTexture:
      glGenTextures(1, &name);
      break;
    case Kind::kBuffer:
      glGenBuffers(1, &name);
      break;
    case Kind::kFramebuffer:
      glGenFramebuffers(1, &name);
      break;
    case Kind::kRenderbuffer:
      glGenRenderbuffers(1, &name);
      break;
    case Kind::kVertexArray:
      glGenVertexArrays(1, &name);
      break;
    case Kind::kProgram:
      name = glCreateProgram();
      break;
  }
  return {kind, name};
}

GlObject& GlObject::operator=(GlObject&& other) noexcept {
  // Moving onto itself would otherwise release the name that is to be kept.
  if (this != &other) {
    Release();
    kind_ = other.kind_;
    name_ = std::exchange(other.name_, 0);
    context_ = other.context_;
  }
  return *this;
}

void GlObject::Release() {
  if (name_ == 0) return;
  std::lock_guard guard(TheTrash().lock);
  // Tested under the lock, so that `EndContext` can't step in between. A name of an ended context
  // must not get on the list: in the next one the same number may belong to another object.
  if (*this) TheTrash().names.emplace_back(kind_, name_);
  name_ = 0;
}

// Needs the context current on the calling thread.
void GlObject::EmptyTrash() {
  std::lock_guard guard(TheTrash().lock);
  for (const auto& [kind, name] : TheTrash().names) Delete(kind, name);
  TheTrash().names.clear();
}

void GlObject::EndContext() {
  std::lock_guard guard(TheTrash().lock);
  TheTrash().names.clear();
  // An object made at count 0 now meets 1 and turns false, so its owner can tell that it must be
  // created again.
  ++contexts_ended;
}

}  // namespace host
