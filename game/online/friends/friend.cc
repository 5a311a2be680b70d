/*
 * Builds friends from the server's text records and lists the fields under which they are stored.
 * Both constructors that take a name pass it through WithEndMark, which adds no second mark to a
 * name that already ends in one.
 */
#include "game/online/friends/friend.h"

#include "framework/util/text/string_util.h"
#include "game/util/fields.h"
#include "javalib/numbers.h"
#include "javalib/url_decoder.h"

namespace game {
namespace {

std::u16string WithEndMark(std::u16string_view name) {
  return std::u16string(name) + (name.ends_with(u'\b') ? u"" : u"\b");
}

}  // namespace

Friend::Friend(std::u16string_view friendId, std::u16string_view name, int state, int minute,
               int updated)
    : friendId_(friendId),
      name_(WithEndMark(name)),
      state_(state),
      minute_(minute),
      updated_(updated) {}

Friend::Friend(std::u16string_view record) {
  const std::vector<std::u16string> parts = StringUtil::Split(record, u"|");
  if (parts.size() > 0) friendId_ = parts[0];
  // The name is decoded only after the record has been split, so an encoded comma or bar inside it
  // can't break the record apart. "a1|Bob|3|90" gives state 3 and 90 minutes, and leaves
  // `updated_` at 0.
  name_ = WithEndMark(parts.size() > 1 ? URLDecoder::Decode(parts[1]) : u"");
  if (parts.size() > 2) state_ = JInteger::ParseInt(parts[2]);
  if (parts.size() > 3) minute_ = JInteger::ParseInt(parts[3]);
  if (parts.size() > 4) updated_ = JInteger::ParseInt(parts[4]);
}

std::vector<Friend> Friend::ParseList(std::u16string_view records) {
  std::vector<Friend> players;
  for (const std::u16string& record : StringUtil::Split(records, u",", true)) {
    players.emplace_back(record);
  }
  return players;
}

void Friend::ListFields(Fields& fields) {
  // This order is the stored format, for loading as well as saving.
  fields.Text(friendId_).Int(state_, minute_, updated_).Text(name_);
}

void FriendPlayTimeData::ListFields(Fields& fields) {
  fields.Text(friendId_).Int(minute_, state_);
}

}  // namespace game
