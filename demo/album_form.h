#pragma once

#include "demo/island.h"
#include "framework/forms/library_form_base.h"

namespace velmo::loom {
class ResourceManager;
}

namespace demo {

/// What was found so far, as a list that scrolls.
class AlbumForm : public velmo::loom::LibraryFormBase {
 public:
  /// Both belong to the screen below.
  AlbumForm(const Island& island, velmo::loom::ResourceManager& pictures);

  bool Init() override;
  bool Update() override;
  void Draw(velmo::loom::Graphics& g) override;
  bool CheckMainWindow() override { return false; }

 private:
  void ScrollByKeys();
  void ScrollByFinger(const velmo::loom::TouchEvent& e);
  void DrawRow(velmo::loom::Graphics& g, int kind, float x, float y) const;
  void DrawScrollBar(velmo::loom::Graphics& g, float x, float y) const;

  const Island& island_;
  velmo::loom::ResourceManager& pictures_;
  int height_ = 0;  // of what is in sight
  float scroll_ = 0, speed_ = 0;
  float scrollAtTouch_ = 0;
  bool held_ = false;
};

}  // namespace demo
