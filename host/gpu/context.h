#pragma once

#include <memory>

namespace host {

/// A GL context without a window, for runs that only leave a picture. Current on the calling thread
/// for as long as it lives; a window brings its own.
class HeadlessContext {
 public:
  HeadlessContext();
  ~HeadlessContext();

  /// One context for the rest of the run, for tests: textures of one test may live on in the next.
  static void Ensure();

 private:
  struct Egl;
  std::unique_ptr<Egl> egl_;
};

}  // namespace host
