#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/app/id.h"
#include "framework/app/tasks/task_frame_checker.h"
#include "framework/util/geometry/point.h"

// This game has no such tasks: whoever acts over time has a `CommandQueue`.
namespace velmo::loom {

/// One step of a script that runs over many frames. It is followed by the next task of its chain
/// and may run whole chains of its own beside itself.
class Task {
 public:
  /// What the task shows.
  struct PaintInfo {
    explicit PaintInfo(bool autoReset = false) : AutoReset(autoReset) {}

    /// Shows nothing again; `Args` stay.
    void Reset();
    void SetSeb(int seb, int frame);
    PaintInfo& SetArgs(std::vector<int32_t> args);

    PointF Pos;
    int32_t Seb = -1, Frame = -1, Dir = -1, State = -1;
    std::vector<int32_t> Args;
    bool AutoReset;  // before every step
  };

  Task() = default;
  explicit Task(loom::Id id, std::vector<int32_t> i = {}, std::vector<int64_t> l = {},
                std::vector<float> f = {}, std::vector<std::u16string> s = {},
                std::shared_ptr<ISerializable> opt = nullptr);

  int32_t& operator[](int index) { return I.at(static_cast<size_t>(index)); }
  int Length() const { return static_cast<int>(I.size()); }

  /// It is not called again; it leaves its chain once its own chains have ended.
  void End() { Id = loom::Id::Empty; }
  bool IsEnded() const { return Id == loom::Id::Empty; }
  std::u16string ToString() const;

  /// With everything that hangs from it. An option whose class no module lists is left out.
  void Serialize(OutputStream& os) const;
  static std::unique_ptr<Task> Deserialize(InputStream& stream) { return Deserialize(stream, 0); }

  loom::Id Id;
  int32_t Frame = -1;  // 0 in the first step; the owner may set it back
  int32_t Count = -1;  // as `Frame`, but never set back
  std::vector<int32_t> I;
  std::vector<int64_t> L;
  std::vector<float> F;
  std::vector<std::u16string> S;
  std::shared_ptr<ISerializable> Opt;
  std::unique_ptr<Task> Next;
  std::vector<std::unique_ptr<Task>> Childs;  // the first task of each chain
  std::optional<PaintInfo> Paint;
  TaskFrameChecker FrameChecker;

 private:
  static std::unique_ptr<Task> Deserialize(InputStream& stream, int level);
};

}  // namespace velmo::loom
