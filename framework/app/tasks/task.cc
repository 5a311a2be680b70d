/*
 * Writes a task with all that hangs from it to a stream, and builds it again from there. Both
 * directions recurse through Next and Childs and must keep the same order of fields, since nothing
 * in the stream names them. Optional parts have a flag in front. FrameChecker is not saved,
 * because the controller sets it up before each step.
 */
#include "framework/app/tasks/task.h"

#include "framework/graphics/text/text_table.h"
#include "framework/io/streams/stream_util.h"
#include "framework/util/reflection/type_info.h"
#include "host/base/text.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

/// Without parameters of a kind a task has no list of them, which is not the same as an empty one.
template <typename T>
void WriteList(OutputStream& os, const std::vector<T>& list) {
  if (list.empty()) return StreamUtil::WriteInt(os, -1);
  StreamUtil::WriteArray(os, list);
}

template <typename T>
std::vector<T> ReadList(InputStream& stream) {
  // A missing list comes back as an empty one, so the -1 from WriteList is not seen outside.
  return StreamUtil::ReadArray<T>(stream).value_or(std::vector<T>());
}

void WriteOption(OutputStream& os, const std::shared_ptr<ISerializable>& option) {
  // Looked up by the object's real class, not by ISerializable, because ReadOption has to create
  // that class again.
  const TypeInfo* type = option ? CodeModule::FindType(typeid(*option)) : nullptr;
  StreamUtil::WriteBoolean(os, type != nullptr);
  if (!type) return;
  // Only the name's number in TextTable is written, so reading needs a table that holds the same
  // name under that number.
  StreamUtil::WriteInt(os, TextTable::Regist(host::ToUtf16(type->FullName())));
  option->Serialize(os);
}

std::shared_ptr<ISerializable> ReadOption(InputStream& stream) {
  if (!StreamUtil::ReadBoolean(stream)) return nullptr;
  const std::u16string name = TextTable::Get(StreamUtil::ReadInt(stream)).value_or(u"");
  const TypeInfo* type = CodeModule::FindType(host::ToUtf8(name));
  std::shared_ptr<ISerializable> option = type ? type->Create<ISerializable>() : nullptr;
  // The option's data has no length in front, so an unknown class cannot be skipped: all that
  // follows would be read from the wrong place.
  if (!option)
    throw InvalidDataException(u"A saved task needs the unknown class \"" + name + u"\".");
  option->Deserialize(stream);
  return option;
}

void WritePaint(OutputStream& os, const std::optional<Task::PaintInfo>& paint) {
  StreamUtil::WriteBoolean(os, paint.has_value());
  if (!paint) return;
  StreamUtil::WritePointF(os, paint->Pos);
  // ReadPaint fills the four numbers in this same order.
  for (const int32_t value : {paint->Seb, paint->Frame, paint->Dir, paint->State}) {
    StreamUtil::WriteInt(os, value);
  }
  WriteList(os, paint->Args);
  StreamUtil::WriteBoolean(os, paint->AutoReset);
}

std::optional<Task::PaintInfo> ReadPaint(InputStream& stream) {
  if (!StreamUtil::ReadBoolean(stream)) return std::nullopt;
  Task::PaintInfo paint;
  paint.Pos = StreamUtil::ReadPointF(stream);
  for (int32_t* value : {&paint.Seb, &paint.Frame, &paint.Dir, &paint.State}) {
    *value = StreamUtil::ReadInt(stream);
  }
  paint.Args = ReadList<int32_t>(stream);
  paint.AutoReset = StreamUtil::ReadBoolean(stream);
  return paint;
}

}  // namespace

void Task::PaintInfo::Reset() {
  // AutoReset keeps its value, so a paint that resets before each step goes on doing so.
  Seb = Frame = Dir = State = -1;
  Pos = {};
}

void Task::PaintInfo::SetSeb(int seb, int frame) {
  Seb = seb;
  Frame = frame;
}

Task::PaintInfo& Task::PaintInfo::SetArgs(std::vector<int32_t> args) {
  Args = std::move(args);
  return *this;
}

Task::Task(loom::Id id, std::vector<int32_t> i, std::vector<int64_t> l, std::vector<float> f,
           std::vector<std::u16string> s, std::shared_ptr<ISerializable> opt)
    : Id(std::move(id)),
      I(std::move(i)),
      L(std::move(l)),
      F(std::move(f)),
      S(std::move(s)),
      Opt(std::move(opt)) {}

std::u16string Task::ToString() const {
  return u"[" + Id.ToString() + u",Frame=" + JInteger::ToString(Frame) + u"] ";
}

void Task::Serialize(OutputStream& os) const {
  StreamUtil::WriteObject(os, &Id);
  StreamUtil::WriteInt(os, Frame);
  StreamUtil::WriteInt(os, Count);
  WriteList(os, I);
  WriteList(os, L);
  WriteList(os, F);
  WriteList(os, S);
  WriteOption(os, Opt);
  StreamUtil::WriteBoolean(os, Next != nullptr);
  // The rest of the chain comes before the task's own children. For A followed by B, with child C
  // under A, the order is A's fields, all of B, the count 1, all of C, then A's paint.
  if (Next) Next->Serialize(os);
  StreamUtil::WriteInt(os, static_cast<int32_t>(Childs.size()));
  for (const std::unique_ptr<Task>& child : Childs) child->Serialize(os);
  WritePaint(os, Paint);
}

std::unique_ptr<Task> Task::Deserialize(InputStream& stream, int level) {
  constexpr int kMostLevels = 1000;  // more, from a damaged save, would run out of stack
  // Next counts as a level just as a child does. A plain chain may have 1000 tasks, at levels 0 to
  // 999; the next one throws.
  if (level == kMostLevels) throw InvalidDataException(u"The saved tasks are nested too deeply.");
  auto task = std::make_unique<Task>();
  StreamUtil::ReadObject(stream, task->Id);
  task->Frame = StreamUtil::ReadInt(stream);
  task->Count = StreamUtil::ReadInt(stream);
  task->I = ReadList<int32_t>(stream);
  task->L = ReadList<int64_t>(stream);
  task->F = ReadList<float>(stream);
  task->S = ReadList<std::u16string>(stream);
  task->Opt = ReadOption(stream);
  if (StreamUtil::ReadBoolean(stream)) task->Next = Deserialize(stream, level + 1);
  const int32_t childs = StreamUtil::ReadInt(stream);
  // A count of zero or less adds no children.
  for (int32_t i = 0; i < childs; ++i) task->Childs.push_back(Deserialize(stream, level + 1));
  task->Paint = ReadPaint(stream);
  return task;
}

}  // namespace velmo::loom
