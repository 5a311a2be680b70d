#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/lang/packs/language_records.h"
#include "game/screens/base/my_form_base.h"
#include "javalib/bytes.h"

namespace game {

/// Has the device's chooser ask for a language, and applies the answer: a packaged language, a pack
/// from an address, or a template for a translator. It draws nothing but the button that opens it.
class LanguageForm final : public MyFormBase {
 public:
  static constexpr int FORMID_LANGUAGE = 908;
  using Callback = void (*)();
  /// As the chooser numbers them; they add up.
  enum Mode : int { kNormal = 0, kAskAddress = 1, kWithoutTemplates = 2, kWithoutHelp = 4 };

  explicit LanguageForm(Mode mode = kNormal) : MyFormBase(FORMID_LANGUAGE), mode_(mode) {}

  /// `callback` runs after the language has changed.
  static void DrawButton(Graphics& g, Callback callback, int anchor);
  static void DrawButton(Graphics& g, int x, int y, Callback callback);
  /// Whether the touch was the button's.
  static bool OnButtonTouch(const TouchEvent& e);

  bool Update() override;
  bool CheckMainWindow() override { return false; }
  std::u16string ToString() const override { return u"LanguageForm"; }

 private:
  void OpenChooser();
  void Apply(int answer, const std::u16string& detail);
  void Download(const std::u16string& url);
  static void SwitchTo(const std::u16string& file, const std::optional<Bytes>& data);

  static inline Callback callback_ = nullptr;
  /// The last one typed, with which the next chooser starts.
  static inline std::optional<std::u16string> langDownloadUrl_;

  const Mode mode_;
  std::vector<LanguagePackEntry> languages_;
  bool start_ = false;
};

}  // namespace game
