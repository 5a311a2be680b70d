#include "game/screens/main/day_music.h"

#include "framework/resources/sound/sound_player.h"
#include "framework/util/math/graph.h"
#include "game/data/fix_event.h"
#include "game/screens/base/music.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr int kFadeOutUpdates = 50, kFadeInUpdates = 100, kFadeBend = 100;

bool IsNight() {
  return AppData::GetTimeZone() == AppData::TIME_ZONE_NIGHT;
}

int TuneOfTheHour() {
  return IsNight() ? RESSND_BGM_MAIN_NIGHT : RESSND_BGM_MAIN;
}

int FullVolume() {
  return GetSetVolume(SoundPlayer::TYPE_BGM);
}

}  // namespace

void DayMusic::Begin() {
  if (step_ != Step::kSilent) return;
  timeZone_ = AppData::GetTimeZone();
  tune_ = TuneOfTheHour();
  AppData::GetInstance().PlayBgm(RESSND_BGM_MAIN_INTORO);
  Enter(Step::kIntro);
}

void DayMusic::Update(bool sailing) {
  if (step_ == Step::kIntro && HasIntroEnded(RESSND_BGM_MAIN_INTORO)) Enter(Step::kWatching);
  switch (step_) {
    case Step::kSilent:
    case Step::kIntro:
      return;
    case Step::kWatching:
      WatchTheHour();
      break;
    case Step::kFadingOut:
      FadeOut();
      break;
    case Step::kFadingIn:
      FadeIn();
      break;
  }
  AppData::GetInstance().PlayBgm(sailing ? RESSND_BGM_UKIUKI : tune_);
}

void DayMusic::Enter(Step step) {
  step_ = step;
  fadeFrame_ = 0;
  fadeVolume_.reset();
}

void DayMusic::WatchTheHour() {
  const int zone = AppData::GetTimeZone();
  if (zone == timeZone_ || (!IsNight() && zone != AppData::TIME_ZONE_EARLY_MORNING)) return;
  AppData::GetInstance().PlaySe(IsNight() ? RESSND_SE_NIGHT : RESSND_SE_MORNING);
  AppData::GetInstance().eventList_[IsNight() ? EV_FITST_NIGHT : EV_FIRST_MONING].ExeEvent();
  Enter(Step::kFadingOut);
}

void DayMusic::FadeOut() {
  if (++fadeFrame_ < kFadeOutUpdates) {
    return FadeTo(Graph::Easing(FullVolume(), 0, kFadeOutUpdates, fadeFrame_, kFadeBend));
  }
  tune_ = TuneOfTheHour();
  Enter(Step::kFadingIn);
}

void DayMusic::FadeIn() {
  if (++fadeFrame_ < kFadeInUpdates) {
    return FadeTo(Graph::Easing(0, FullVolume(), kFadeInUpdates, fadeFrame_, kFadeBend));
  }
  timeZone_ = AppData::GetTimeZone();
  ApplySetVolume(SoundPlayer::TYPE_BGM);
  ApplySetVolume(SoundPlayer::TYPE_SE);
  Enter(Step::kWatching);
}

void DayMusic::FadeTo(int volume) {
  volume -= volume % kVolumeALevel;
  if (volume == FullVolume() || volume == fadeVolume_) return;
  fadeVolume_ = volume;
  SoundPlayer::GetInstance().SetVolume(SoundPlayer::TYPE_BGM, volume);
}

}  // namespace game
