#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

class Image;
class JarInflater;

/// The advert for one of the maker's other games: a text, a link and a banner.
class LineupData {
 public:
  static constexpr int kLargestGameId = 32766;

  /// `src` is "text@url@suffix@priority@ratios". A url that is no web address is a package's name,
  /// and takes the place of "<0>" in `storeLink`. Raises for what is not whole, and for an id or a
  /// file's name that must not be trusted.
  static LineupData Load(int gameId, std::u16string_view src, std::u16string_view storeLink);

  int GetGameId() const { return gameId_; }
  const std::u16string& GetExplain() const { return explain_; }
  const std::u16string& GetURL() const { return url_; }
  /// Above 0 it comes first until it has been shown once.
  int GetPriority() const { return priority_; }
  /// Its weight in this game; 0 when it must not be shown here.
  int GetRatio() const;

  std::u16string GetFileName() const;
  /// None while the banner isn't loaded.
  const std::shared_ptr<Image>& GetImage() const { return image_; }
  /// From the package or from an earlier download; whether there is a banner now.
  bool LoadImage();
  bool LoadImage(const JarInflater& archive);
  /// From the bytes of a picture's file; raises for others.
  void SetImage(std::span<const uint8_t> file);
  void UnloadImage() { image_.reset(); }

 private:
  struct Ratio {
    int productNumber, weight;
  };

  int gameId_ = 0;
  std::u16string explain_, url_, file_;
  int priority_ = 0;
  std::vector<Ratio> ratio_;  // the first is for all products
  std::shared_ptr<Image> image_;
};

using Lineups = std::vector<std::shared_ptr<LineupData>>;

/// The lineups of a compressed list that may be shown, in the player's language or else the nearest
/// before it that has any. Raises for a list that is damaged.
Lineups ReadLineupList(std::span<const uint8_t> data, std::u16string_view storeLink);

}  // namespace velmo::loom
