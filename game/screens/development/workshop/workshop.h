#pragma once

#include <string>
#include <vector>

#include "game/island/town/jobs.h"
#include "game/numbers/world_animations.h"
#include "game/screens/sub/sub_screen.h"

namespace game {

class Character;

/// The scene of a job: its costs rain on a thing while somebody works, the thing flashes and rises,
/// and the result is told. Nothing changes until the player confirms that; the select key skips to
/// the next part. A derived screen says what the job is.
class Workshop : public SubScreen {
 public:
  void Init() final;
  void Update() final;
  void Draw(Graphics& g) final;

 protected:
  struct Worker {
    const Character* character;
    int x;
    int motion, pleased;
  };

  /// Filled in by the derived screen's constructor.
  std::u16string workText_, productName_;
  std::vector<std::u16string> resultLines_;
  int productStars_ = 0;

  static constexpr int kCloseRain = 12, kLooseRain = 24;
  /// So many icons of a cost fall, `gap` apart.
  void AddRain(const Cost& cost, int icons, int gap);

 private:
  enum class Step { kWork, kFlash, kReveal, kResult };
  struct Drop {
    Cost cost;
    int y;  // at the start
  };

  virtual void DrawThing(Graphics& g, int x, int y) const = 0;
  virtual void DrawProduct(Graphics& g, int x, int y) const { DrawThing(g, x, y); }
  virtual Worker GetWorker() const;
  virtual void Apply() = 0;

  void UpdateWork();
  void UpdateFlash();
  void Enter(Step step);
  int GetLastMotionFrame() const;
  int GetFall() const;
  int CountLanded() const;

  void DrawScene(Graphics& g) const;
  void DrawWorker(Graphics& g) const;
  void DrawRain(Graphics& g) const;
  void DrawProductName(Graphics& g, int y) const;
  void DrawWorkText(Graphics& g) const;
  void DrawResultText(Graphics& g) const;

  std::vector<Drop> rain_;
  Step step_ = Step::kWork;
  int frame_ = 0;  // within the step
  int motionFrame_ = 0;
  int rise_ = 0;
};

}  // namespace game
