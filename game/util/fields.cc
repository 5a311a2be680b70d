/*
 * Carries values between fields and a stream, in the direction set by which of `in_` and `out_` is
 * there. Each `Transfer` answers what the stream now holds, its argument when saving and the
 * stored value when loading, so the templates in the header can treat both alike. The order of the
 * calls is the format, so loading must repeat the calls that saving made.
 */
#include "game/util/fields.h"

#include "framework/io/streams/stream_util.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

using std::to_string;

[[noreturn]] void Refuse(const std::string& reason) {
  throw InvalidDataException(host::ToUtf16("The saved data is damaged: " + reason + "."));
}

}  // namespace

Fields& Fields::Float(float& value) {
  if (Saving()) {
    StreamUtil::WriteFloat(*out_, value);
    return *this;
  }
  // Only reading knows the legacy form of a float; saving has a single form.
  value = SaveArrays::IsLegacyForm() ? StreamUtil::ReadFloat_iOS_OLD(*in_)
                                     : StreamUtil::ReadFloat(*in_);
  return *this;
}

Fields& Fields::Text(std::u16string& text) {
  if (Saving()) {
    StreamUtil::WriteString(*out_, text);
  } else {
    text = StreamUtil::ReadString(*in_).value_or(u"");
  }
  return *this;
}

Fields& Fields::Text(std::optional<std::u16string>& text) {
  if (Saving()) {
    StreamUtil::WriteString(*out_, text);
  } else {
    text = StreamUtil::ReadString(*in_);
  }
  return *this;
}

size_t Fields::Count(size_t count) {
  if (Loading()) return SaveArrays::ReadCount(*in_, 1);
  StreamUtil::WriteInt(*out_, static_cast<int32_t>(count));
  return count;
}

bool Fields::Present(bool present) {
  // `Flag` takes a reference, so loading overwrites the parameter with the stored answer, and
  // saving leaves it as it was.
  Flag(present);
  return present;
}

Fields& Fields::Check(std::string_view what, bool sound) {
  if (Loading() && !sound) Refuse(std::string(what) + " is not valid");
  return *this;
}

Fields& Fields::CheckRange(std::string_view what, int64_t value, int64_t low, int64_t high) {
  if (Loading() && (value < low || value > high)) {
    Refuse(std::string(what) + " is " + to_string(value) + ", outside " + to_string(low) + " to " +
           to_string(high));
  }
  return *this;
}

Fields& Fields::CheckIndex(std::string_view what, int64_t index, size_t count) {
  // Cast before subtracting, as an unsigned 0 - 1 would wrap round. A count of 0 gives the range 0
  // to -1, which refuses every index.
  return CheckRange(what, index, 0, static_cast<int64_t>(count) - 1);
}

Fields& Fields::CheckIndexOrNone(std::string_view what, int64_t index, size_t count) {
  return CheckRange(what, index, -1, static_cast<int64_t>(count) - 1);
}

int8_t Fields::Transfer(int8_t value) {
  if (Loading()) return StreamUtil::ReadByte(*in_);
  StreamUtil::WriteByte(*out_, value);
  return value;
}

int16_t Fields::Transfer(int16_t value) {
  if (Loading()) return StreamUtil::ReadShort(*in_);
  StreamUtil::WriteShort(*out_, value);
  return value;
}

int32_t Fields::Transfer(int32_t value) {
  if (Loading()) return StreamUtil::ReadInt(*in_);
  StreamUtil::WriteInt(*out_, value);
  return value;
}

int64_t Fields::Transfer(int64_t value) {
  if (Loading()) return StreamUtil::ReadLong(*in_);
  StreamUtil::WriteLong(*out_, value);
  return value;
}

size_t Fields::ArrayCount(size_t count) {
  if (Loading()) return SaveArrays::ReadHead(*in_, 1).value_or(0);
  SaveArrays::WriteHead(*out_, count);
  return count;
}

Fields& Fields::Head(size_t length) {
  const size_t stored = ArrayCount(length);
  // While saving, `ArrayCount` hands back `length` itself, so only a loaded array can differ.
  if (stored != length) {
    Refuse("a list has " + to_string(stored) + " entries instead of " + to_string(length));
  }
  return *this;
}

bool Fields::SkipAbsentArray() {
  if (SaveArrays::IsLegacyForm()) return false;
  // One byte is enough to look ahead, since the flag is all that is read before going back.
  in_->Mark(1);
  // The argument doesn't matter while loading. An absent array is only this flag, so it stays
  // consumed; otherwise the stream goes back, because `ArrayCount` reads the head from its start.
  if (!Present(false)) return true;
  in_->Reset();
  return false;
}

}  // namespace game
