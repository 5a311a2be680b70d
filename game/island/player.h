#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/island/delay_event.h"
#include "game/island/player/event_flags.h"
#include "game/island/player/exploration.h"
#include "game/island/player/helicopter.h"
#include "game/island/player/master.h"
#include "game/island/player/medal_log.h"
#include "game/island/player/party.h"
#include "game/island/player/purse.h"
#include "game/island/player/statistics.h"
#include "game/island/player/voyage.h"
#include "game/util/framework.h"
#include "game/world/grid.h"

namespace game {

class Battle;
class Character;
class Course;
class Fields;
class Human;
class Island;
class Map;
class Survival;
class Vehicle;

/// A trophy that has been earned, and how far its announcement has come.
struct TrophyEvent {
  int32_t trophy = 0;
  int32_t phase = 0;
  int32_t counter = 0;
};

/// All of one game that is neither a person nor a row of the tables: the purse, the story's flags,
/// the monsters, the maps and the trips away from home. `AppData` owns it from a new game or a load
/// until the next. Its parts and its tasks stand in `player/`.
class Player {
 public:
  using POINT = Purse::POINT;
  using enum Purse::POINT;
  using enum Purse::MoneyType;
  using enum Purse::PointSource;
  using enum EventFlags::Flag;
  using enum Casket::Type;
  using enum Voyage::PanelState;
  using enum Helicopter::State;
  enum MapSlot : int { MAP_HOME, MAP_SEARCH, MAP_TMP, MAP_END };
  enum State : int { STATE_NORMAL, STATE_GOING, STATE_SEARCH };
  enum MeetingSpeed : int { MEET_SPEED_NORMAL, MEET_SPEED_HIGH, MEET_SPEED_FORCE, MEET_SPEED_WARP };

  static constexpr int GAME_END_YEAR = 5;
  static constexpr int ENEMY_BOX_MAX = 45;
  static constexpr int FORCE_MAX = 3;
  static constexpr int MASTER_MAX_NUM = 30;
  static constexpr int ENEMY_LV_FIRST_LIMIT = 20;
  static constexpr int BOTTOM_HEIGHT = Voyage::BOTTOM_HEIGHT;
  static constexpr std::u16string_view defIslandName = u"とこなつ島";
  static constexpr std::u16string_view firstFriendName_ = u"ペッタロウ";

  /// Without a map. `NewGame` and `InitHuman` follow, or `Load` and `LoadFinal`. They need the
  /// player to be `AppData`'s already, since maps and vehicles ask for it there.
  Player();
  ~Player();
  Player(const Player&) = delete;
  Player& operator=(const Player&) = delete;

  /// Makes the home map and opens the medal log.
  void NewGame();
  /// Puts the player's character into the first house.
  void InitHuman();
  void Save(OutputStream& os);
  void Load(InputStream& stream);
  /// Once the people have been loaded.
  void LoadFinal();
  void ListFields(Fields& fields);

  // Money and points.

  int64_t GetMoney() const { return purse_.money_; }
  void AddMoney(int type, int64_t val);
  int GetResearchPoint(POINT type) const { return purse_.researchPoint_.at(type); }
  int GetGoldPoint() const { return GetResearchPoint(GOLD); }
  int GetResearchPointMax(POINT type) const { return purse_.GetMax(type); }
  int GetResearchPointRatio(POINT type) const;
  void AddResearchPoint(int addType, POINT type, int val,
                        GET_COIN_TYPE source = GET_COIN_TYPE::IN_GAME);
  /// Only logs. The second form logs a change that is yet to be made.
  void AddCoinHistory(int64_t time, GET_COIN_TYPE source, int oldNum, int newNum, bool prepend);
  void AddCoinHistory(int64_t time, GET_COIN_TYPE source, POINT type, int addValue, bool prepend);
  const std::deque<MedalLog::Entry>& EnumerateCoinLog() const { return coinHistory_.Entries(); }
  /// Untranslated.
  static std::u16string_view GetPointName(POINT type);
  /// Starts the accounts and the guest count of a new month, and with `newYear` those of the year.
  void StartMonth(bool newYear);

  // Flags.

  bool CheckEventFlag(int index) const { return flags_.Check(index); }
  void EventFlagOn(int index) { flags_.Set(index, true); }
  /// Only in a debug build.
  void EventFlagOff(int index);
  std::array<bool, FLAG_END> GetEventFlag() const;

  // Maps.

  Map* GetMap(int slot) const { return map_.at(slot).get(); }
  Map& GetHomeMap() const { return *map_[MAP_HOME]; }
  Map* GetSearchMap() const { return GetMap(MAP_SEARCH); }
  /// The one in view; the home map when that slot is empty.
  Map& GetCurrentMap() const;
  /// Its slot, or -1.
  int MapIndexOf(const Map* map) const;
  bool IsCurrentMapIsHome() const { return IsCurrentMapIsHome(&GetCurrentMap()); }
  bool IsCurrentMapIsHome(const Map* map) const;
  /// Where the player's character is.
  bool IsCharHomeMap() const;
  bool IsCharSearchMap() const;
  Island& GetCurrentIsland() const;
  Island& GetHomeIsland() const;
  Island* GetSearchIsland() const;
  Course* GetSearchCourse() const;
  /// Refreshes every map and the room in the stores, after anything was built or torn down.
  void UpdataMapInfo();
  /// Every map has its own cursor.
  Pixel GetCursor() const;
  void SetCursor(int x, int y) { SetCursor(currentMapIndex_, x, y); }
  void SetCursor(int slot, int x, int y);

  // People, monsters and tools.

  Character& GetCharacter() const;
  void Draw(Graphics& g, int x, int y, int seb, int frame) const;
  void AddMapResident(int characterIndex);
  /// Lets a monster of the box live on the island, unless it does already.
  void AddMapEnemy(const std::shared_ptr<Enemy>& monster);
  void AddEnemyBox(std::shared_ptr<Enemy> capture) { party_.Add(std::move(capture)); }
  /// Releases the monster at this place of the box.
  void GoodBayEnemy(int index);
  Party::Monsters GetForce() const { return party_.GetForce(); }
  int GetForceMax() const;
  bool SetEnemyFriend() { return party_.SetEnemyFriend(); }
  /// The first tool of this kind that has been found, or none.
  Survival* GetSurvival(int type) const;
  bool CheckEnemyTruck() const;
  MeetingSpeed GetMeetingSpeed() const;

  // Masters. Pointers to them hold until one is added or removed.

  /// Refuses, with a word to the player, the double of a master. Slot -1 is the first free one.
  bool AddMaster(int slot, std::u16string_view name, int modelID, int lv, int personality,
                 int wise);
  const std::vector<Master>& GetMaster() const { return masterList_; }
  Master* GetMaster(int slot);
  /// The one whose dojo stands there.
  Master* GetMaster(int ax, int ay);
  void RemoveMaster(int slot);
  int GetMasterSize() const { return static_cast<int>(masterList_.size()); }

  // Trips.

  /// The party sets out for another island.
  void GoSearchMap(int island);
  /// Makes the map of that island, when the party reaches it.
  Map* LoadSearchMap();
  /// The party sets out for a course. `state_` is `STATE_GOING` afterwards unless that failed.
  void GoSearchArea(Course& course);
  /// Starts the course, or resumes it.
  void StartSearch();
  /// Forgets the course and its chests.
  void ResetSearch();
  void AddReserveCasket(Casket::Type type, const Loot& info);
  /// Only those of the course.
  void RemoveReserveCasket();
  void DrawSearch(Graphics& g, int ofx, int ofy, int areaW, int areaH, bool isBattle);
  bool IsSailing() const { return voyage_.sailingBottomState_ == SAILING_BOTTOM_STATE_OPEN; }
  void ClearSailingBottomInfo() { voyage_.ClearSailingBottomInfo(); }

  // Time.

  /// One step of the background battle; false when there is none.
  bool ProAutoBattle();
  /// One tick of the course.
  void ProSearch();
  /// True when it has opened a screen.
  bool OneHourProcess();
  bool IsReseachOk() const;

  struct LoopFrame {
    int frame = 0;
    bool looped = false;  ///< A loop mark sent it back.
  };
  /// The frame after this one of a body animation, which holds on its last.
  static LoopFrame GetNextLoopFrame(int sebID, int frame);

  std::u16string islandName_;
  /// The player's character, one of `AppData`'s residents.
  Human* human_ = nullptr;
  State state_ = STATE_NORMAL;
  std::array<std::unique_ptr<Map>, MAP_END> map_;
  int32_t currentMapIndex_ = MAP_HOME;

  Purse purse_;
  MedalLog coinHistory_;
  EventFlags flags_;
  Party party_;
  std::vector<Master> masterList_;
  Exploration search_;
  Voyage voyage_;
  Helicopter heli_;
  Statistics statistics_;

  /// How far the item shop's three shelves have grown.
  int32_t shoppingEquipLv_ = 0;
  int32_t shoppingItemLv_ = 0;
  int32_t shoppingChipLv_ = 0;
  std::vector<DelayEvent> delayEventStock_;
  std::vector<TrophyEvent> trophyEvent_;
  /// What brings the guests.
  std::vector<std::unique_ptr<Vehicle>> tourVehicle_;
  /// The battle in the background, or none.
  std::shared_ptr<Battle> frmBattle_;
  /// While the application is. Not saved.
  bool Suspended = false;

 private:
  void ListMaps(Fields& fields);
  void ListWhereabouts(Fields& fields);
  void SendParty(int residentState, int monsterState);
  void PlaceNearHome(Human& person);
  void JoinTravellingParty(Human& monster);
  bool CheckStayLimit();
  void CheckTrophies();

  /// The character's place among the residents, between `Load` and `LoadFinal`.
  int32_t loadHumanTmpIndex_ = -1;
};

}  // namespace game
