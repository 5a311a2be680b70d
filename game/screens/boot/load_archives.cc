/*
 * Fills the archives that AppData holds for the whole run, from one table that pairs each resource
 * number with the member that keeps it. ThreadLoadResource does the loading and works through two
 * callbacks: one tells it what is held now, the other puts the new archive there. The sounds have
 * a function of their own, LoadSounds, which also sets type and loop. At the end the atlas block
 * that the loader returns is saved with the system data.
 */
#include "game/screens/boot/load_archives.h"

#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "framework/resources/sound/sound_base.h"
#include "framework/resources/sound/sound_player.h"
#include "game/state/app_data.h"
#include "game/ui/loading/thread_load_resource.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace game {
namespace {

struct ResidentArchive {
  LoadEntry entry;
  // A pointer to a member, which HolderOf applies to the one AppData.
  std::unique_ptr<ResourceManager> Archives::*holder;
};

constexpr int kChipAtlasSize = 512;
constexpr ResidentArchive kArchives[] = {
    {{AppData::RES_COM}, &Archives::resCom_},
    {{AppData::RES_CHIP, kChipAtlasSize}, &Archives::resChip_},
    {{AppData::RES_VEHICLE}, &Archives::resVehicle_},
    {{AppData::RES_BODY}, &Archives::resBody_},
    {{AppData::RES_HEAD}, &Archives::resHead_},
    {{AppData::RES_GAME}, &Archives::resGame_},
    {{AppData::RES_EFFECT}, &Archives::resEffect_},
    {{AppData::RES_ENEMY}, &Archives::resEnemy_},
    {{AppData::RES_WORLD_CHIP}, &Archives::resWorldChip_},
    {{AppData::RES_WINDOW_ITEM}, &Archives::resWindowItem_},
    {{AppData::RES_TOBIRAN}, &Archives::resTobiran_},
    {{AppData::RES_INSTALL_BONUS}, &Archives::resInstallBonus_},
    {{AppData::RES_SOUND}, &Archives::resSound_},
};

std::unique_ptr<ResourceManager>& HolderOf(int rsId) {
  for (const ResidentArchive& archive : kArchives) {
    if (archive.entry.rsId == rsId) return AppData::GetInstance().*archive.holder;
  }
  // Reached only for a number that has no row in kArchives.
  throw ArgumentException(u"未対応のリソースID : " + JInteger::ToString(rsId));
}

bool IsIntro(int music) {
  return music == RESSND_BGM_BATLLE_INTRO || music == RESSND_BGM_TITLE_MAE ||
         music == RESSND_BGM_MAIN_INTORO;
}

void LoadSounds(ResourceManager& sounds) {
  sounds.Load(AppData::RES_NAMES[AppData::RES_SOUND]);
  for (int index = 0; index < std::ssize(sounds.sound); ++index) {
    SoundBase* sound = sounds.sound[index].get();
    if (!sound) continue;
    // The position in sounds.sound is the number of the sound, the same that BGM lists and IsIntro
    // compares.
    const bool music = std::ranges::count(AppData::BGM, index) > 0;
    sound->SetSoundType(music ? SoundPlayer::TYPE_BGM : SoundPlayer::TYPE_SE);
    if (music && !IsIntro(index)) sound->SetLoop(SoundPlayer::LOOP_INFINITY);
  }
}

}  // namespace

void LoadArchives(std::atomic<int>& loadCnt, std::atomic<int>& loadMax) {
  std::vector<LoadEntry> list;
  for (const ResidentArchive& archive : kArchives) list.push_back(archive.entry);
  ThreadLoadResource loader(
      std::move(list), [](int rsId) { return HolderOf(rsId).get(); },
      [](int rsId, std::unique_ptr<ResourceManager> loaded) {
        // The assignment frees the archive held before, so pointers into the old one are dead from
        // here on.
        HolderOf(rsId) = std::move(loaded);
      });
  loader.RegistLoadSound(AppData::RES_SOUND, LoadSounds);

  AppData& app = AppData::GetInstance();
  // The block kept so far goes in, and the loader's answer takes its place for the next start.
  app.sysSave_.bins[AppData::SYSSAVEB_IMG_ATLAS] =
      loader.Load(app.SystemBlock(AppData::SYSSAVEB_IMG_ATLAS), loadCnt, loadMax);
  app.TrySaveSystem();
  ++loadCnt;
}

}  // namespace game
