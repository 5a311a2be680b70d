#pragma once

#include <memory>
#include <optional>
#include <string>

#include "game/online/screens/request_form.h"

// Nothing opens it yet.
namespace game {

/// Moves the player's saves to another device: the old one leaves them with the service and is
/// given a code, the new one fetches them by that code and starts again.
class MigrationForm final : public RequestForm {
 public:
  static constexpr int FORMID_MIGRATION = 915;
  static constexpr int KEY_VALUE_MIGRATION_SELECT = 125 << 16;
  enum Mode { THMODE_MIG_START = 2, THMODE_MIG_READ, THMODE_MIG_CANCEL, THMODE_MIG_STATE };

  /// The menu.
  static std::shared_ptr<MigrationForm> CreateMigration();
  /// One that makes a single request, and closes.
  static std::shared_ptr<MigrationForm> CreateMigrationThread(Mode mode, std::u16string code);

  MigrationForm();
  std::u16string ToString() const override { return u"MigrationForm:0"; }

 private:
  enum Row { kSend, kReceive };

  void Open() override;
  void Step() override;
  int* FindField(int valueType) override;
  void Choose();

  void Send();
  void Receive(const std::u16string& code);
  void TellOfArrival(const std::u16string& code);
  void Restart();
  void TakeState(int state);
  void TellFailure(const Failure& failure);

  // migration_form_draw.cc
  void Paint(Graphics& g) override;
  void DrawLoading(Graphics& g) const;
  void DrawRow(Graphics& g, Row row, int y) const;

  std::optional<Mode> order_;
  std::u16string orderCode_;
};

}  // namespace game
