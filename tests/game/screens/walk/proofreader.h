#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "framework/graphics/paint_watcher.h"
#include "game/util/framework.h"

namespace game {

/// Watches the sub-screens paint, and notes what a player would frown at: a text that is left
/// untranslated, sticks out of the box that was drawn round it, is cut, is too small to read or
/// runs into another, and a touch area outside the view.
class Proofreader : public PaintWatcher {
 public:
  explicit Proofreader(bool english) : english_(english) {}

  const std::set<std::string>& Faults() const { return faults_; }

 private:
  struct Text {
    std::u16string letters;
    RectangleF area;
  };

  void OnText(std::u16string_view text, const RectangleF& area, const RectangleF& clip) override;
  void OnOutline(const RectangleF& area) override;
  void OnFill(const RectangleF& area) override;
  void OnTouchArea(int id, const RectangleF& area) override;

  /// False while anything but a sub-screen paints.
  bool FollowPainter();
  /// The last one drawn that has the text's middle in it.
  std::optional<RectangleF> FindBoxOf(const Text& text) const;
  void CheckPlace(const Text& text, const RectangleF& clip);
  void CheckNeighbours(const Text& text);
  void Note(const Text& text, const std::string& fault);

  const bool english_;
  const FormBase* painter_ = nullptr;
  // The painter's, in the units of the view.
  std::vector<RectangleF> boxes_;
  std::vector<Text> texts_;
  std::set<std::string> faults_;
};

}  // namespace game
