#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "framework/io/property/property.h"
#include "game/state/soft_labels.h"
#include "game/util/framework.h"

namespace game {

class MyFormBase;
class SubForm;

/// What a device keeps while its saves move to another one, and the panel by which any screen could
/// show that. The service owns it and stores its block; no screen shows the panel yet. On the UI
/// thread.
class Migration {
 public:
  enum : int { MIGSAVEI_MIGRATION_VER, MIGSAVEI_MIGRATION_STATE, MIGSAVEI_FORCE_MIGRATION };
  enum : int { MIGSAVES_MIGRATION_CODE };

  /// The service's.
  static Migration& GetInstance();

  Bytes Write();
  void Load(std::span<const uint8_t> data);

  /// One of `VelmoBase::MIGRATION_`.
  int32_t& State() { return migSave_.ints[MIGSAVEI_MIGRATION_STATE]; }
  /// 1 lets the player cancel without being asked.
  int32_t& Force() { return migSave_.ints[MIGSAVEI_FORCE_MIGRATION]; }
  /// What the player types on the other device.
  std::u16string& Code() { return migSave_.strs[MIGSAVES_MIGRATION_CODE]; }
  static bool IsMigrationStarted();

  // For the screen that shows the panel (migration_panel.cc). Both answer whether that screen may
  // go on as usual, which it may while nothing moves.
  bool Update(MyFormBase& form);
  bool Draw(Graphics& g);
  static void DrawButton(Graphics& g, int x, int y);
  /// False when the touch was the button's.
  static bool OnTouchEvent(const TouchEvent& e);

  /// The game has started again with the saves of another device.
  bool migrationReboot_ = false;

 private:
  static constexpr int CANCEL_SOFT_KEY = SoftLabels::SOFT_CANCEL;

  static Property DefaultBlock();
  void AskToCancel();
  void CheckNowAndThen(const MyFormBase& form);

  Property migSave_ = DefaultBlock();
  std::shared_ptr<SubForm> dialog_;
  int64_t migrationCheckTime_ = 0;
};

}  // namespace game
