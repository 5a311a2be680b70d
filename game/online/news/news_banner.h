#pragma once

#include <vector>

#include "framework/graphics/text/text_layout.h"
#include "game/online/news/news_list.h"
#include "game/state/services.h"
#include "game/util/places.h"

namespace game {

/// The news as a carousel at the bottom of a tall view: each banner stands for a while, a panel
/// with its long text slides over it, and the next one comes. The screen that shows it owns it.
class NewsBanner final : public NewsBand {
 public:
  enum class State { ShowingBanner, ScrollingInIntro, ShowingIntro, ScrollingInBanner };

  /// The last entry is no banner: its image is the panel.
  NewsBanner(std::vector<NewsEntry> news, Place place);

  void Update() override;
  void Draw(Graphics& g) override;
  void AddTouch(Graphics& g) override;

  bool Visible() const;
  /// With its dark background, in units of the view.
  static int GetHeight();
  State GetState() const { return state_; }
  int GetShown() const { return recommend_; }

 private:
  bool IsStanding() const {
    return state_ == State::ShowingBanner || state_ == State::ShowingIntro;
  }
  void Stand();
  void Begin(State state);
  void SlideOn(int direction);
  int Slid(int from, int to, int edging) const;
  int Incoming() const;

  void DrawCarousel(Graphics& g);
  void RegisterAreas(Graphics& g, Pixel corner) const;

  std::vector<NewsEntry> recommendList_;
  std::shared_ptr<Image> sozaiImg_;
  const Place place_;
  State state_ = State::ShowingBanner;
  int recommend_ = 0;
  int direction_ = 1;
  int frame_ = 0;  // updates in this state
  TextLayout textlayout_;
};

}  // namespace game
