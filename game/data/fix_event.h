#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "game/data/base_data.h"
#include "game/data/row_parts.h"
#include "game/data/talk.h"
#include "game/numbers/events.h"

namespace game {

struct DelayEvent;

/// A scripted happening: talks, news, gifts, places that open. It starts by number, or by itself
/// once its terms hold. A started event is a `DelayEvent`, which `ExeEvent` takes through the
/// script. Every way to start one answers false for a once-only event that has been started before.
class FixEvent : public BaseData {
 public:
  enum : int {
    TERM_AREA_CLEAR,
    TERM_ARRIVE_ISLAND,
    TERM_FOCUS_CAMERA,
    TERM_YEAR,
    TERM_MONTH,
    TERM_HOUR,
    TERM_MONEY,
    TERM_POINT,
    TERM_RESIDENT_ENEMY,
    TERM_MOVE_EVENT,
    TERM_HARD_MODE,
    TERM_ENEMY_ALL_LV,
  };
  enum : int {
    COMPARA_OVER_UP,
    COMPARA_OVER,
    COMPARA_UNDER,
    COMPARA_LESS,
    COMPARA_EQUAL,
    COMPARA_NOT_EQUAL
  };
  enum : int {
    EVENT_TYPE_TALK,
    EVENT_TYPE_DELAY,
    EVENT_TYPE_NEWS,
    EVENT_TYPE_AREA_OPEN,
    EVENT_TYPE_EV_MSG,
    EVENT_TYPE_COURSE_OPEN,
    EVENT_TYPE_RESEARCH,
    EVENT_TYPE_AREA_REMOVE,
    EVENT_TYPE_RELEASE_HIDE,
    EVENT_TYPE_RELEASE_SEA_HIDE,
    EVENT_TYPE_ISLAND_INVEST_OK,
    EVENT_TYPE_ISLAND_INVEST_ADD_GUEST,
    EVENT_TYPE_ISLAND_INVEST_ADD_MOVE,
    EVENT_TYPE_ISLAND_INVEST_ADD_SHIP_OK,
    EVENT_TYPE_ISLAND_INVEST_ADD_ROAD_OK,
    EVENT_TYPE_ISLAND_INVEST_ADD_CAR_LV_UP,
    EVENT_TYPE_ISLAND_INVEST_ADD_RAILROAL_OK,
    EVENT_TYPE_ISLAND_INVEST_ADD_TRAIN_LV_UP,
    EVENT_TYPE_ISLAND_INVEST_ADD_SKY_OK,
    EVENT_TYPE_ISLAND_INVEST_ADD_SKY_LV_UP,
    EVENT_TYPE_SHOP_LV_UP_EQUIP,
    EVENT_TYPE_SHOP_LV_UP_ITEM,
    EVENT_TYPE_SHOP_LV_UP_MAPCHIP,
    EVENT_TYPE_RESCUE_EVENT,
    EVENT_TYPE_AREA_LV_UP,
    EVENT_TYPE_GET_CHIP,
    EVENT_TYPE_GET_ITEM,
    EVENT_TYPE_GET_EQUIP,
    EVENT_TYPE_GET_POINT,
    EVENT_TYPE_GET_MONEY,
  };

  static constexpr std::array<int, 5> liveHouseList = {EV_ENEMY_LIVE_HOUSE_1, EV_ENEMY_LIVE_HOUSE_2,
                                                       EV_ENEMY_LIVE_HOUSE_3, EV_ENEMY_LIVE_HOUSE_4,
                                                       EV_ENEMY_LIVE_HOUSE_5};
  static constexpr std::array<int, 3> noHouseList = {EV_ENEMY_NO_HOUSE_1, EV_ENEMY_NO_HOUSE_2,
                                                     EV_ENEMY_NO_HOUSE_3};

  [[nodiscard]] static FixEvent UnPack(std::u16string_view text);
  void NewGame() override { exeNum_ = 0; }
  void ListFields(Fields& fields) override;

  /// Whether it has been started in this game.
  bool CheckEvent() const { return exeNum_ > 0; }

  /// Queues it if `exe` allows and, with `term`, its terms hold.
  bool ExeAutoEvent(bool exe, bool term = true);
  /// Queues it whatever its terms say. `rep` fills the placeholders of its texts.
  bool StartEvent(int charType = Talk::TALK_DEFAULT, int charIndex = 0,
                  std::u16string_view rep = {});
  /// Runs it at once and opens its windows over the present screen. A wait ends such a run.
  bool ExeTutorial(int charType = Talk::TALK_DEFAULT, int charIndex = 0,
                   std::u16string_view rep = {});
  bool ExeEvent(std::u16string_view rep = {}) { return ExeTutorial(Talk::TALK_DEFAULT, 0, rep); }
  bool ExeEvent(int charType, int charIndex, std::u16string_view rep) {
    return ExeTutorial(charType, charIndex, rep);
  }

  /// Carries out commands up to the next one that has a window, and answers that; null at a wait
  /// and at the end. With `delay` a running wait first gets a tick shorter.
  static std::shared_ptr<FormBase> ExeEvent(DelayEvent& event, bool delay);
  /// Hands over what one of the commands from `EVENT_TYPE_GET_CHIP` to `EVENT_TYPE_GET_POINT`
  /// gives.
  static void Gain(int opcode, int index, int count);

  /// Whether there are terms and all of them hold.
  static bool Term(const Script& terms);
  static bool Comp(int64_t threshold, int comparison, int64_t value);

  // From the table.
  bool oneLimit_ = false;
  Script termScript_;
  Script moveScript_;

  // Of one game.
  int exeNum_ = 0;

 private:
  bool IsUsedUp() const { return oneLimit_ && CheckEvent(); }
  /// False when it may not start.
  bool CountStart();
};

}  // namespace game
