#pragma once

#include <string>

#include "game/data/tables.h"
#include "game/state/archives.h"
#include "game/state/chance.h"
#include "game/state/colors.h"
#include "game/state/drawing/balloons.h"
#include "game/state/drawing/depth_lists.h"
#include "game/state/drawing/digits.h"
#include "game/state/drawing/effect_animations.h"
#include "game/state/drawing/gauges.h"
#include "game/state/drawing/map_effects.h"
#include "game/state/drawing/popups.h"
#include "game/state/drawing/sprites.h"
#include "game/state/drawing/windows.h"
#include "game/state/events.h"
#include "game/state/game_calendar.h"
#include "game/state/outreach.h"
#include "game/state/play_time.h"
#include "game/state/routes.h"
#include "game/state/save/carry_over.h"
#include "game/state/save/game_save.h"
#include "game/state/save/system_save.h"
#include "game/state/screen_stack.h"
#include "game/state/soft_labels.h"
#include "game/state/sound.h"
#include "game/util/arithmetic.h"
#include "game/util/arrays.h"
#include "game/util/geometry.h"
#include "game/util/isometric.h"

namespace game {

enum class GET_COIN_TYPE : int;

/// Everything that the whole game shares, under one name. Each base is one topic with a header of
/// its own; look there. There is one, made at its first use and kept until the application ends.
/// It belongs to the UI thread, but for the boot, whose loader fills it while nothing else runs.
class AppData final : public Archives,
                      public Tables,
                      public SystemSave,
                      public GameSave,
                      public CarryOver,
                      public Chance,
                      public GameCalendar,
                      public PlayTime,
                      public Events,
                      public Routes,
                      public Sound,
                      public Outreach,
                      // Screens and drawing
                      public ScreenStack,
                      public SoftLabels,
                      public Colors,
                      public WindowDrawing,
                      public DigitDrawing,
                      public GaugeDrawing,
                      public SpriteDrawing,
                      public Balloons,
                      public Popups,
                      public EffectAnimations,
                      public MapEffects,
                      public DepthLists,
                      // Helpers without state
                      public Arithmetic,
                      public Arrays,
                      public Geometry,
                      public Isometric {
 public:
  static constexpr int APPLI_VERSION = 232;
  /// Flags as tables and saves have them.
  static constexpr int YES = 0, NO = 1;
  static constexpr int ERR_NUM = -1;

  /// The first call sets up the storage and has `Screens` make the resident screens, which may
  /// already ask for it.
  static AppData& GetInstance() { return apdat_ ? *apdat_ : Create(); }
  static bool CheckInstance() { return apdat_ != nullptr; }
  /// Gives the framework the key of the package and the saves, which it needs before all else.
  static void SetUpKeys();
  /// When the application ends.
  static void Destroy();

  /// Raises before the first game.
  static Player& GetPlayer();

  /// Whether lights, shades and translucent veils are drawn; they are while no game runs.
  static bool CheckQuality();
  bool IsTimeEffectEnable();

  /// The player's medals; 0 without a player.
  int GetTicketNum() const;
  int GetMedalsNum() const { return GetTicketNum(); }
  int GetNumGameMedals() const { return GetTicketNum(); }
  /// Shows the new balance at once, also under a window, and answers it.
  int AddTicket(int add, int addType, GET_COIN_TYPE source);

  /// Japanese, Chinese and Korean are laid out alike.
  static bool IsJapaneseStyle();
  static bool IsKO();

  /// Memory is given back at once here, so there is nothing to collect.
  static void Gc() {}

  std::u16string platform_;  // the device's model
  bool p904_ = false;        // one of two old handsets

 private:
  AppData();
  ~AppData();
  static AppData& Create();
  void Init();

  static inline AppData* apdat_ = nullptr;
};

}  // namespace game
