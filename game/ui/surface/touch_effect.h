#pragma once

#include <cstdint>
#include <variant>

#include "game/ui/surface/texture_sheet.h"

namespace game {

class Human;

/// A short answer to a touch: something that grows and fades where the finger was.
class TouchEffect {
 public:
  enum : int { ID_BUTTON, ID_BUILDTAB, ID_HUMAN, ID_MAPCHIP };
  static constexpr int LIFE_MILLISECONDS = 400;

  struct Cell {
    int x = 0, y = 0, build = 0;
  };
  /// What its kind needs. A person may leave meanwhile, and is then no longer looked at.
  using Argument = std::variant<std::monostate, ButtonPicture, const Human*, Cell>;

  /// `component` is the area that caused it, or null.
  TouchEffect(const SurfaceBase& surface, int id, float x, float y, const TouchComponent* component,
              Argument arg = {});

  /// Moves it on to the present and answers whether its time is over.
  bool Frame();
  void Draw(Graphics& g) const;

  const SurfaceBase* surface_;
  int id_;
  /// In the units of the surface, and those a second.
  float x_, y_;
  float vx_ = 0, vy_ = 0;
  float ax_ = 0, ay_ = 0;
  int64_t key_;
  Argument arg_;

 private:
  float SurfaceScale() const;
  void DrawFading(Graphics& g, const ButtonPicture& picture, float x, float y, int alpha,
                  float growth) const;
  void DrawBuildTab(Graphics& g, int age) const;
  void DrawHuman(Graphics& g, int age) const;

  int64_t time_;
  int64_t lastFrameTime_;
};

}  // namespace game
