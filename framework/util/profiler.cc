/*
 * Measures nested samples and turns them into table rows. Open and CloseInnermost run the
 * stopwatches of a tree of records, with stacks as the path of the open ones. EndFrame adds the
 * watches to sums, and BuildTable averages these over the frames and starts them anew. All of it
 * is shared state without a lock.
 */
#include "framework/util/profiler.h"

#include <chrono>
#include <memory>
#include <string>
#include <vector>

#include "framework/util/extensions.h"
#include "host/base/text.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

using Clock = std::chrono::steady_clock;

/// Adds up the time between its starts and stops.
class StopWatch {
 public:
  void Start() {
    if (!running_) begin_ = Clock::now();
    running_ = true;
  }
  void Stop() {
    elapsed_ = Elapsed();
    running_ = false;
  }
  void Reset() { *this = StopWatch(); }
  bool IsRunning() const { return running_; }
  Clock::duration Elapsed() const {
    return running_ ? elapsed_ + (Clock::now() - begin_) : elapsed_;
  }

 private:
  Clock::duration elapsed_{};
  Clock::time_point begin_;
  bool running_ = false;
};

struct Record;

/// Records by name, in the order they were first seen.
class Records {
 public:
  Record& Find(std::string_view name, int rank);
  auto begin() const { return records_.begin(); }
  auto end() const { return records_.end(); }
  void Clear() { records_.clear(); }

 private:
  // Held by pointer so that a record keeps its address when the vector grows, since stacks refers
  // to it.
  std::vector<std::unique_ptr<Record>> records_;
};

struct Record {
  std::string name;
  int rank = 0;
  StopWatch timer;
  int call = 0;
  Records childs;
  Clock::duration second{};
  int secondCount = 0;
};

Record& Records::Find(std::string_view name, int rank) {
  for (const auto& record : records_) {
    if (record->name == name) return *record;
  }
  auto record = std::make_unique<Record>();
  record->name = name;
  record->rank = rank;
  return *records_.emplace_back(std::move(record));
}

Records records;
std::vector<Record*> stacks;  // the open ones, innermost last
std::vector<Profiler::Row> rows;

void AccumulateFrame(const Records& group) {
  for (const auto& record : group) {
    record->second += record->timer.Elapsed();
    // Counts frames whether or not the sample ran in them, so the averages are per frame and not
    // per call.
    ++record->secondCount;
    record->timer.Reset();
    AccumulateFrame(record->childs);
  }
}

void AddRow(const Record& record, int count, double time) {
  const std::u16string indent(static_cast<size_t>(record.rank), u'　');
  rows.push_back({record.rank, record.name,
                  indent + host::ToUtf16(record.name) + u" (" + JInteger::ToString(count) + u")",
                  Extensions::ToString(time, 3, 2)});
}

void AddRows(const Records& group) {
  for (const auto& record : group) {
    if (record->call < 1) continue;
    record->second += record->timer.Elapsed();
    int count = 0;
    double time = 0;
    // If no frame has ended since the last table there is nothing to divide by, and count and time
    // stay 0.
    if (record->secondCount >= 1) {
      // Whole division: 90 calls in 60 frames show as 1, 30 as 0. Such a rare sample gets a row
      // only if it averages 1 ms or more, but its children are visited either way.
      count = record->call / record->secondCount;
      time =
          std::chrono::duration<double, std::milli>(record->second / record->secondCount).count();
    }
    record->second = {};
    record->call = record->secondCount = 0;
    if (count >= 1 || time >= 1) AddRow(*record, count, time);
    AddRows(record->childs);
  }
}

void Reset() {
  // The stack points into records, so both must be emptied together.
  stacks.clear();
  records.Clear();
  rows.clear();
}

}  // namespace

void Profiler::SetVisible(bool visible) {
  visible_ = visible;
  if (visible) Reset();
}

void Profiler::SetEnabled(bool enabled) {
  enabled_ = enabled;
  if (enabled) Reset();
}

void Profiler::SetMode(Modes mode) {
  mode_ = mode;
  Reset();
}

void Profiler::ChangePattern() {
  // The round is hidden, Normal, Normal stopped, Unit, Unit stopped, Flat, Flat stopped and hidden
  // again. Stopping doesn't reset, so the last table stays readable.
  if (!visible_) {
    SetVisible(true);
    SetEnabled(true);
    SetMode(Modes::Normal);
  } else if (enabled_) {
    SetEnabled(false);
  } else if (mode_ == Modes::Flat) {
    SetVisible(false);
    SetMode(Modes::Normal);
  } else {
    SetMode(mode_ == Modes::Normal ? Modes::Unit : Modes::Flat);
    SetEnabled(true);
  }
}

bool Profiler::Open(std::string_view name) {
  // Flat looks each name up at the top, so one record serves all places; otherwise the same name
  // under two parents gives two records.
  const bool nests = mode_ != Modes::Flat && !stacks.empty();
  Record& record =
      nests ? stacks.back()->childs.Find(name, stacks.back()->rank + 1) : records.Find(name, 0);
  record.timer.Start();
  ++record.call;
  // Outside Normal the enclosing watch pauses here and CloseInnermost resumes it, which leaves it
  // only its own time.
  if (mode_ != Modes::Normal && !stacks.empty()) stacks.back()->timer.Stop();
  stacks.push_back(&record);
  return true;
}

void Profiler::CloseInnermost() {
  // The sample may already have been dropped by EndFrame or a reset.
  if (stacks.empty()) return;
  stacks.back()->timer.Stop();
  stacks.pop_back();
  if (mode_ != Modes::Normal && !stacks.empty()) stacks.back()->timer.Start();
}

void Profiler::EndFrame() {
  AccumulateFrame(records);
  stacks.clear();
}

void Profiler::BuildTable() {
  rows.clear();
  AddRows(records);
}

const std::vector<Profiler::Row>& Profiler::Rows() {
  return rows;
}

void Profiler::Unmeasured(const std::function<void(bool enabled)>& work) {
  const bool wasEnabled = std::exchange(enabled_, false);
  StopWatch* open = stacks.empty() ? nullptr : &stacks.back()->timer;
  const bool wasRunning = open && open->IsRunning();
  if (open) open->Stop();
  // `work` mustn't reset the profiler, for example through SetMode, because `open` points into a
  // record that would be destroyed.
  work(wasEnabled);
  enabled_ = wasEnabled;
  if (wasRunning) open->Start();
}

double Profiler::GetSampleTime(std::string_view name) {
  double sum = 0;
  for (const Row& row : rows) {
    // Sums the printed numbers, so samples left out of the table add nothing.
    if (row.name == name) sum += JDouble::ParseDouble(row.time);
  }
  return sum;
}

}  // namespace velmo::loom
