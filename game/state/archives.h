#pragma once

#include <array>
#include <map>
#include <memory>
#include <string_view>

#include "game/util/framework.h"

namespace game {

/// The part of `AppData` that holds the archives of pictures and sounds which stay for the whole
/// run. Each is none until the boot has loaded it.
class Archives {
 public:
  /// The record store whose records are the packaged archives.
  static constexpr int RS_RESOURCE = 1;
  enum : int {
    RES_XLS,
    RES_COM,
    RES_CHIP,
    RES_MAP,
    RES_TITLE,
    RES_SOUND,
    RES_GAME,
    RES_EVENT,
    RES_VEHICLE,
    RES_BODY,
    RES_EFFECT,
    RES_HEAD,
    RES_ENEMY,
    RES_BATTLE_FAR,
    RES_BATTLE_GROUND,
    RES_BATTLE_LEFT,
    RES_BATTLE_NEAR,
    RES_BATTLE,
    RES_WORLD_CHIP,
    RES_WORLD_MAP,
    RES_SEARCH_BACK,
    RES_SKILL,
    RES_WINDOW_ITEM,
    RES_TOBIRAN,
    RES_BANNER,
    RES_LINEUP,
    RES_INSTALL_BONUS,
  };
  static constexpr std::array<std::u16string_view, RES_INSTALL_BONUS + 1> RES_NAMES{
      u"xls",       u"com",        u"chip",          u"map",         u"title",       u"sound",
      u"game",      u"event",      u"vehicle",       u"body",        u"effect",      u"head",
      u"enemy",     u"battle_far", u"battle_ground", u"battle_left", u"battle_near", u"battle",
      u"worldchip", u"worldmap",   u"search_back",   u"skill",       u"windowitem",  u"tobiran",
      u"banner",    u"lineup",     u"install_bonus"};

  std::unique_ptr<ResourceManager> resCom_, resTitle_, resChip_, resVehicle_, resBody_, resHead_,
      resGame_, resEffect_, resEnemy_, resWindowItem_, resInstallBonus_, resWorldChip_, resTobiran_,
      resSound_;

  /// One of the sets of pictures for events, loaded when it is first asked for.
  ResourceManager& GetEventPictures(int set);
  /// `resCom_`, for what can't be drawn without it. Raises before it is loaded.
  static ResourceManager& CommonArchive();

 protected:
  Archives();
  ~Archives();

 private:
  std::map<int, std::unique_ptr<ResourceManager>> eventPictures_;
};

}  // namespace game
