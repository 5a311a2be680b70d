#pragma once

#include <atomic>

#include "game/screens/base/my_form_base.h"

namespace game {

/// The window that says "connecting". A screen that waits draws it with `DrawConnect`; pushed by
/// itself, it stays until whoever pushed it raises `close_`.
class ConnectForm final : public MyFormBase {
 public:
  static constexpr int FORMID_CONNECT = 902;

  ConnectForm() : MyFormBase(FORMID_CONNECT) {}

  /// Each call moves the dots on.
  static void DrawConnect(Graphics& g);

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool CheckMainWindow() override { return false; }
  std::u16string ToString() const override { return u"ConnectForm"; }

  /// From any thread.
  std::atomic<bool> close_ = false;

 private:
  static inline int frame_ = 0;
};

}  // namespace game
