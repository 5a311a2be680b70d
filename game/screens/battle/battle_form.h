#pragma once

#include <memory>

#include "game/island/battle.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/battle/battle_scene.h"
#include "game/screens/battle/picture/stage_picture.h"

namespace velmo::loom {
class Offscreen;
}

namespace game {

/// One battle, from its curtain to the way back to the map. As the current screen it is played
/// through menus. In the background it is on no stack: `Player` owns it and steps it with every
/// tick, the party fights by itself, and the game screen shows it in a strip.
///
/// Its state is a `BattleScene`; `flow/` moves that on, `commands/` are its menus and `picture/`
/// draws it.
class BattleForm final : public MyFormBase, public Battle {
 public:
  BattleForm();
  ~BattleForm() override;

  void SetArea(const Course& course, const Group& group, int timeZone) override;

  // On the screen.
  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool Finish() override;
  void PlayBGM() override;
  int GetTouchValue(int type, int index) override;
  void SetTouchValue(int type, int value) override;

  // In the background.
  void BeginInBackground() override;
  bool StepInBackground() override { return Step(); }
  void EndInBackground() override { Finish(); }
  void BringToFront() override;
  bool IsBeginning() const override { return scene_.state_ == STATE_BATTLE_IN; }
  void DrawAutoBattle(Graphics& g, int x, int y, int width, int height) override;
  void Save(OutputStream& os) override;
  void Load(InputStream& stream) override;

  /// How far it has come and what its fighters are doing, for the report of a failure.
  std::u16string ToString() const override;
  BattleScene& Scene() { return scene_; }

 private:
  void LoadResource();
  void Begin();
  void StartMusic();
  /// False when no further step may follow in this update.
  bool Step();
  bool IsBehindCurtain() const;
  void DynamicRender(Graphics& g);
  void DrawBars(Graphics& g);
  void DisposeLayer();

  BattleScene scene_{*this};
  StagePicture stage_{scene_};
  std::shared_ptr<Offscreen> imgGameScreen_;
  bool initCansel_ = false;  // it is under way already when it comes to the screen
};

}  // namespace game
