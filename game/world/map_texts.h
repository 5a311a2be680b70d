#pragma once

#include <string>

namespace game {

/// The texts from which islands and the sea chart are made: the packaged ones, unless others have
/// been installed. What the package lacks raises.
class MapTexts {
 public:
  virtual ~MapTexts() = default;

  static const MapTexts& Get();
  /// The caller keeps them alive until it installs none.
  static void Install(const MapTexts* texts);

  virtual std::u16string ReadIsland(int mapIndex) const;
  virtual std::u16string ReadChart() const;
};

}  // namespace game
