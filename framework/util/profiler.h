#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace velmo::loom {

class Graphics;

/// Times named stretches of every frame, averages them over each second and draws them as a table.
/// While it is off a sample costs one test, so samples stay in the code. UI thread only.
class Profiler {
 public:
  enum class Modes {
    Normal,  // a sample's time includes that of the samples inside it
    Unit,    // its own time only
    Flat     // its own time, added up by name wherever it was opened
  };

  /// One line of the table.
  struct Row {
    int rank = 0;
    std::string name;
    std::u16string label, time;
  };

  /// Ends its sample when it goes.
  class Controller {
   public:
    explicit Controller(bool enabled) : enabled_(enabled) {}
    Controller(Controller&& other) noexcept : enabled_(std::exchange(other.enabled_, false)) {}
    Controller& operator=(Controller&&) = delete;
    ~Controller() { Dispose(); }

    void Dispose() {
      if (std::exchange(enabled_, false)) EndSample();
    }

   private:
    bool enabled_;
  };

  [[nodiscard]] static Controller BeginSample(std::string_view name) {
    return Controller(enabled_ && Open(name));
  }
  /// Closes the innermost sample, for code that can't hold its controller.
  static void EndSample() {
    if (enabled_) CloseInnermost();
  }
  /// Once a frame.
  static void FrameUpdate() {
    if (enabled_) EndFrame();
  }
  /// Once a second: builds the table.
  static void SecondUpdate() {
    if (enabled_) BuildTable();
  }

  static bool Visible() { return visible_; }
  static void SetVisible(bool visible);
  static bool Enabled() { return enabled_; }
  static void SetEnabled(bool enabled);
  static Modes Mode() { return mode_; }
  static void SetMode(Modes mode);
  /// Steps through hidden, the modes, and each mode stopped.
  static void ChangePattern();

  static void Draw(Graphics& g, int x, int y, int width, int height);
  /// Milliseconds a frame, summed over the table's rows of that name.
  static double GetSampleTime(std::string_view name);

 private:
  static bool Open(std::string_view name);
  static void CloseInnermost();
  static void EndFrame();
  static void BuildTable();
  static const std::vector<Row>& Rows();
  /// Stops all watches meanwhile; `work` is told whether the profiler was enabled.
  static void Unmeasured(const std::function<void(bool enabled)>& work);
  static void DrawTable(Graphics& g, int x, int y, int width, int height, bool wasEnabled);

  static inline bool visible_ = false, enabled_ = false;
  static inline Modes mode_ = Modes::Normal;
};

}  // namespace velmo::loom
