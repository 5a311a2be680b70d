/*
 * Keeps the nickname, the friends and the minutes they have played, and turns those minutes into
 * bonuses. After a refresh has filled `friendList_` and `applyList_`, CountPlayTimeOfFriends
 * compares them with `friendHistory_` and adds the gain to the counters in `friSave_`.
 * UpdatePlayTime reads the unpaid minutes and `newFriendList_` to decide which offer to open. Load
 * and Write carry the history and the new friends between their lists and the saved block.
 * MyFriend supplies the texts for other languages and the way a bonus is paid.
 */
#include "game/online/friends/friend_data.h"

#include <algorithm>

#include "framework/forms/manager/form_manager_base.h"
#include "framework/lang/language.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/app_plugin.h"
#include "framework/settings/config.h"
#include "framework/util/text/blanks.h"
#include "framework/util/text/string_util.h"
#include "game/island/player/medal_log.h"
#include "game/online/screens/friends/friend_form.h"
#include "game/state/app_data.h"
#include "game/state/save/blocks.h"
#include "game/util/fields.h"
#include "game/util/online_settings.h"
#include "game/util/velmo_text.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/jsystem.h"
#include "javalib/numbers.h"

namespace game {
namespace {

Property DefaultBlock() {
  // The END enumerators give the sizes, so each index of the enums is valid in a fresh block.
  return {nullptr, std::vector<int32_t>(FriendData::FRISAVEI_END), nullptr,
          std::vector<std::u16string>(FriendData::FRISAVES_END),
          std::vector<std::optional<Bytes>>(FriendData::FRISAVEB_END, Bytes())};
}

// One function serves both directions: `fields` wraps an output stream in Pack and an input stream
// in Unpack.
void ListEntries(Fields fields, auto& list) {
  fields.List(list, [&fields](auto& entry) { entry.ListFields(fields); });
}

Bytes Pack(auto& list) {
  return MakeBlock([&list](OutputStream& os) { ListEntries(Fields(os), list); });
}

void Unpack(std::span<const uint8_t> block, auto& list) {
  list.clear();
  ByteArrayInputStream stream(block);
  if (!block.empty()) ListEntries(Fields(stream), list);
}

/// The minutes are the server's word, and may be anything.
void AddMinutes(int32_t& total, int64_t minutes) {
  // The sum is made in 64 bits and then clamped: 2,147,483,640 plus 100 stays at 2,147,483,647
  // instead of wrapping to a negative total.
  total = static_cast<int32_t>(std::clamp<int64_t>(total + minutes, 0, INT32_MAX));
}

}  // namespace

FriendData::FriendData()
    : INTRODUCTION_APPLY_SUBJECT(VelmoText::LT(u"フレンド申請 ランタン横丁ぐらし")),
      INTRODUCTION_APPLY_TEXT(
          VelmoText::LT(u"ランタン横丁ぐらしfor Androidで\nフレンド申請したよ!\n承認してね。")),
      INTRODUCTION_SUBJECT(INTRODUCTION_APPLY_SUBJECT),
      INTRODUCTION_TEXT(
          VelmoText::LT(u"ランタン横丁ぐらしfor Androidをインストールして\n"
                        u"フレンドで\nID：「<0>」\nを探してね。\n\nDLはこっちだよ\n") +
          GetDownloadLink()),
      friSave_(DefaultBlock()) {}

std::u16string FriendData::GetDownloadLink() {
  return OnlineSettings::Address(OnlineSettings::Get().portal,
                                 u"friend/?gm=" + JInteger::ToString(Config::PID) + u"&dl=store");
}

void FriendData::Load(std::span<const uint8_t> data) {
  friSave_ = DefaultBlock();
  friSave_.Load(data);
  // Write fills both blocks together, so a history that is present speaks for the new friends too.
  if (const auto history = AppData::BlockOf(friSave_, FRISAVEB_FRIEND_HISTORY); !history.empty()) {
    Unpack(history, friendHistory_);
    Unpack(AppData::BlockOf(friSave_, FRISAVEB_NEW_FRIEND), newFriendList_);
  }
  Int(FRISAVEI_MINUTE_PREVIOUS) = Int(FRISAVEI_MINUTE_TOTAL);
}

Bytes FriendData::Write() {
  // The two lists live outside `friSave_` during play, and their changes reach the block only
  // here.
  friSave_.bins[FRISAVEB_FRIEND_HISTORY] = Pack(friendHistory_);
  friSave_.bins[FRISAVEB_NEW_FRIEND] = Pack(newFriendList_);
  return friSave_.ToByteArray();
}

std::u16string FriendData::GetFriendID() {
  return VelmoBase::GetInstance().GetFriendId();
}

bool FriendData::IsEffectiveRegistName(std::u16string_view name, int max) {
  // A name of blanks alone is refused, but the length is that of the untrimmed name, in UTF-16
  // units.
  return !TrimBlanks(name).empty() && (max == -1 || std::ssize(name) <= max);
}

void FriendData::CountPlayTimeOfFriends() {
  int64_t gained = 0;
  for (const Friend& player : friendList_) gained += CountPlayTimeOf(player);
  for (const Friend& player : applyList_) gained += CountPlayTimeOf(player);
  // The same gain goes to both counters: one holds what is still unpaid, the other the running
  // total.
  AddMinutes(Int(FRISAVEI_MINUTE_DIFF), gained);
  AddMinutes(Int(FRISAVEI_MINUTE_TOTAL), gained);

  for (FriendPlayTimeData& seen : friendHistory_) {
    // Somebody who has left the list keeps their entry and its minutes, so that a return brings
    // only newer time. This runs after the counting, which first brings the states of the listed
    // players up to date.
    const bool listed = std::ranges::count(friendList_, seen.friendId_, &Friend::friendId_) > 0;
    if (seen.state_ == Friend::STATE_FRIEND && !listed) seen.state_ = seen.STATE_GONE;
  }
}

/// A new friend brings all the time they have ever played; one who comes back, only what is new.
int64_t FriendData::CountPlayTimeOf(const Friend& player) {
  const bool isFriend = player.state_ == Friend::STATE_FRIEND;
  const auto seen =
      std::ranges::find(friendHistory_, player.friendId_, &FriendPlayTimeData::friendId_);
  if (seen == friendHistory_.end()) {
    // An applicant raises the flag but isn't stored, so their full minutes still count if they
    // become a friend later.
    friendDataUpdated_ = true;
    if (!isFriend) return 0;
    friendHistory_.push_back({player.friendId_, player.minute_, player.state_});
    newFriendList_.push_back(player);
    return player.minute_;
  }
  seen->state_ = player.state_;
  if (!isFriend) return 0;
  // The stored minutes follow the server even downwards. With 100 stored, a report of 130 gains
  // 30; a following 90 gains nothing but is stored, so 95 after that gains 5.
  const int64_t before = std::exchange(seen->minute_, player.minute_);
  return std::max<int64_t>(player.minute_ - before, 0);
}

int FriendData::GetPlayBonus() const {
  // Whole intervals count: 95 minutes give 2, and from 800 minutes on the result stays at 20.
  return std::min(PLAY_BONUS_MAX, friSave_.ints[FRISAVEI_MINUTE_DIFF] / PLAY_BONUS_INTERVAL_MINUTE);
}

void FriendData::UpdatePlayTime() {
  CountOwnPlayTime();
  FormManagerBase& forms = *FormManagerBase::GetInstance();
  // A call pushes at most one form, and new friends come before play time.
  if (!alreadyCheckNewFriendBonus_ && !newFriendList_.empty()) {
    forms.Push(FriendForm::Create(FriendForm::TYPE_NEW_FRIEND_BONUS1));
  } else if (!alreadyCheckPlayTimeBonus_ && GetPlayBonus() > 0) {
    forms.Push(FriendForm::Create(FriendForm::TYPE_PLAY_BONUS1));
  }
}

/// A pause of any length counts as one second.
void FriendData::CountOwnPlayTime() {
  const int64_t now = JSystem::CurrentTimeMillis();
  if (playTimeBegin_ == -1) playTimeBegin_ = now;
  if (now - playTimeBegin_ <= 1000) return;
  playTimeBegin_ = now;
  // The count wraps to 0 at the sixtieth second, and that is when a minute is added.
  playTimeSec_ = (playTimeSec_ + 1) % 60;
  if (playTimeSec_ == 0) AddMinutes(Int(FRISAVEI_MINUTE_MY), 1);
}

std::shared_ptr<FormBase> FriendData::GetCurrentForm(const std::optional<Friend>& other) const {
  if (!CheckRegistFriend()) return FriendForm::Create(FriendForm::TYPE_INPUT_NAME);
  return other ? FriendForm::Create(FriendForm::TYPE_APPLY, *other)
               : FriendForm::Create(FriendForm::TYPE_FRIEND_LIST);
}

void FriendData::ActionSendMail(std::u16string_view subject, std::u16string_view text) {
  // Texts may hold "<br>" for a line break, while the mailer is given real ones.
  AppPlugin::LaunchMailer(subject, StringUtil::Replace(text, u"<br>", u"\n"));
}

MyFriend::MyFriend() {
  // The base constructor has already set the Japanese texts, so only other languages replace them.
  if (Language::Japanese()) return;
  INTRODUCTION_SUBJECT = INTRODUCTION_APPLY_SUBJECT =
      VelmoText::LT(u"Friend Request (Lantern Row Life)");
  INTRODUCTION_APPLY_TEXT = VelmoText::LT(
      u"I'd like to be friends in Lantern Row Life for Android. Please approve my request!");
  INTRODUCTION_TEXT =
      VelmoText::LT(
          u"Try Lantern Row Life for Android and search for the ID \"<0>\" to find me."
          u"<br><br>You can download the app here:<br>") +
      GetDownloadLink();
}

FriendData& MyFriend::GetInstance() {
  // The constructor is private, which rules out std::make_unique. The pointer is the base class's
  // own, so FriendData::GetInstance returns this same object afterwards.
  if (!instance_) instance_.reset(new MyFriend);
  return *instance_;
}

void MyFriend::PlayBonus(int value) {
  AppData::GetInstance().AddTicket(value, 0, GET_COIN_TYPE::VELMO_CLUB);
}

}  // namespace game
