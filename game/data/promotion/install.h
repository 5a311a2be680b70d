#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"

namespace game {

/// Another program whose installation earns medals, and when that bonus was received.
class Install : public BaseData {
 public:
  [[nodiscard]] static Install UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;

  const std::u16string& GetAppName() const;
  const std::u16string& GetAppID() const;
  bool IsCurrentLanguageApp() const { return !GetAppName().empty() && !GetAppID().empty(); }
  void LoadIcon(JarInflater& archive);
  bool IsGet() const { return getTime_ > 0; }
  /// Whether it is today's offer.
  bool IsAddBonus() const;

  // From the table.
  int getNum_ = 0;
  int gid_ = 0;
  /// The offer of day `id_` + 1 of each month.
  bool free_ = false;
  /// In Japanese, then in all other languages.
  std::vector<std::u16string> appName_;
  std::vector<std::u16string> appID_;

  // Of one game.
  int64_t getTime_ = 0;
  bool new_ = true;

  // Of the list on the screen.
  bool newDelete_ = false;
  bool isInstall_ = false;
  std::shared_ptr<Image> icon_;
};

}  // namespace game
