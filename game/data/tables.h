#pragma once

#include <string>
#include <vector>

#include "game/data/table.h"

namespace game {

class Area;
class Character;
class ChipModel;
class Client;
class Consumables;
class Course;
class Enemy;
class Equip;
class FixEvent;
class Group;
class Harvest;
class Install;
class Island;
class Lineup;
class Motion;
class News;
class Rebuild;
class Research;
class SearchEvent;
class Skill;
class SkillEffect;
class SkillGroup;
class Stage;
class Survival;
class Talk;
class Trophy;
class VehicleModel;
class WorldChipModel;

/// All tables of the game. `LoadTables` fills them at the start; the running game's are part of
/// `AppData`.
struct Tables {
  Tables();
  Tables(Tables&&) noexcept;
  Tables& operator=(Tables&&) noexcept;
  ~Tables();

  /// Gives every row the state with which a game begins.
  void ResetRowsForNewGame();

  Table<ChipModel> chipModel_;
  Table<VehicleModel> vehicleList_;
  Table<Character> charList_;
  Table<Survival> survivalList_;
  Table<Enemy> enemyList_;
  Table<Stage> stageList_;
  Table<Group> groupList_;
  Table<Course> courseList_;
  Table<Motion> motionList_;
  Table<Island> islandList_;
  Table<WorldChipModel> worldChipModelList_;
  Table<Talk> talkList_;
  Table<FixEvent> eventList_;
  Table<News> newsList_;
  Table<SearchEvent> searchEventList_;
  Table<Skill> skillList_;
  Table<Research> researchList_;
  Table<Consumables> consList_;
  Table<Area> areaList_;
  Table<Client> clientList_;
  Table<Equip> equipList_;
  Table<SkillGroup> skillGroup_;
  Table<Rebuild> rebuildList_;
  Table<Harvest> harvestList_;
  Table<Trophy> trophyList_;
  Table<Lineup> lineupList_;
  Table<Install> installList_;
  Table<SkillEffect> skillEffectList_;

  /// Three lines each: the number, the kind of window, the text.
  Table<std::u16string> eventMsgs_;
  Table<std::u16string> occupationList_;
  std::vector<std::u16string> helpText_;
  std::vector<std::u16string> notesList_;
};

}  // namespace game
