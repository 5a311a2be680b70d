#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>

namespace velmo::loom {

/// The application's view of its screen: how large it is, how large things are drawn on it, and at
/// which share of its full resolution. Ratios are percentages.
class ApplicationScreen {
 public:
  /// None while there is no application, of which this is a base.
  static ApplicationScreen* GetScreen() { return theScreen_; }

  /// How large the 240 x 240 logical screen is drawn; a fixed scale counts unless `forceAuto`.
  float GetScaleRatio(bool forceAuto) const;
  /// Not a number for the automatic scale.
  void SetScaleRatio(float scaleRatio) { fixedScaleRatio_ = scaleRatio; }

  float GetResolutionScaleRatio() const { return resolutionScaleRatio_; }
  void SetResolutionScaleRatio(float scaleRatio);
  /// A ratio that draws the shorter side with about half its pixels.
  float GetHalfResolutionScaleRatio() const;

  /// The application's area in pixels, now and at full resolution.
  int GetWidth() const;
  int GetHeight() const;
  int GetWidth2() const;
  int GetHeight2() const;

  /// The logical screen that the game draws on: width and height.
  std::array<int, 2> GetViewport() const { return viewport_; }
  void SetViewport(int width, int height) { viewport_ = {width, height}; }

  /// 0 portrait, 1 landscape right, 2 portrait upside down, 3 landscape left.
  int GetOrientation() const;
  /// The screen lies on its side.
  bool IsSide() const;
  // A window is turned by its shape alone, so wishes for an orientation change nothing.
  void SetOrientation(int /*orientation*/) {}
  void ResetOrientation() {}
  bool IsAutoOrientation() const { return true; }
  bool GetRotateCheck() const { return false; }
  void SetRotateCheck(bool /*flag*/) {}

  bool IsTablet();
  int GetSystemBarHeight();
  std::u16string GetPackageName() const;
  bool HasBattery() const;
  int GetBattery() const;
  bool IsBatteryCharging() const;

  /// The screen's height changed while the program started: touches are shifted.
  bool TouchOffset() const { return touchOffset_; }

 protected:
  ApplicationScreen() { theScreen_ = this; }
  ~ApplicationScreen() { theScreen_ = nullptr; }

  /// Takes a requested resolution over once the screen has it.
  void UpdateResolution();
  void TakeScreenSize();
  /// True while the picture must not be drawn because the resolution changes. Counts the steps
  /// until it has settled, so ask once in each.
  bool IsResolutionSettling();
  void WatchScreenHeight(int totalFrames);

  float resolutionScaleMax_ = std::numeric_limits<float>::quiet_NaN();  // no bound

 private:
  struct Change {
    float ratio;
    int width, height;
  };

  std::atomic<float> fixedScaleRatio_ = std::numeric_limits<float>::quiet_NaN();
  std::atomic<float> resolutionScaleRatio_ = 100;
  std::optional<Change> change_;  // asked for, but not seen yet
  int passesToSkip_ = 0;
  std::array<int, 2> viewport_{240, 240};
  int lastScreenHeight_ = 0;
  std::atomic<bool> touchOffset_ = false;
  std::atomic<int> tablet_ = -1, systemBarHeight_ = -1;  // -1: not asked yet

  static inline std::atomic<ApplicationScreen*> theScreen_ = nullptr;
};

}  // namespace velmo::loom
