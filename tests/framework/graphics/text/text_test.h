#pragma once

#include <string>
#include <string_view>

#include "framework/lang/language.h"
#include "framework/settings/config.h"
#include "host/gui/gui.h"
#include "tests/framework/graphics/picture_test.h"
#include "tests/framework/graphics/text/stub_font.h"

namespace velmo::loom {

/// Draws texts in the stub font on a small black screen, in white and in Japanese.
class TextTest : public PictureTest {
 protected:
  static void SetUpTestSuite() {
    StubFont::Install();
    PictureTest::SetUpTestSuite();
  }
  void SetUp() override {
    Config::LANGUAGE = Language::JAPANESE;
    Config::LOCALIZE_FONT_SCALE = Config::PRINT = false;
    Resize(40, 32);
    screen_->SetColor(Graphics::WHITE);
  }
  void TearDown() override { Config::LANGUAGE = Language::JAPANESE; }

  /// The letters on the screen, row by row from the top left: "x,y width*height" and the colour
  /// as in pictures, white being left out.
  static std::vector<std::string> Letters() {
    Picture screen = ReadScreen();
    std::vector<std::string> letters;
    for (int y = 0; y < screen.height; ++y) {
      for (int x = 0; x < screen.width; ++x) {
        if (screen.At(x, y) != kBlack) letters.push_back(CutLetter(screen, x, y));
      }
    }
    return letters;
  }

 private:
  static constexpr host::Rgba kBlack{0, 0, 0, 255};

  static std::string CutLetter(Picture& screen, int left, int top) {
    const host::Rgba color = screen.At(left, top);
    int right = left, bottom = top;
    while (right < screen.width && screen.At(right, top) == color) ++right;
    while (bottom < screen.height && screen.At(left, bottom) == color) ++bottom;
    const std::string name = Picture{1, 1, {color}}.ToText().substr(0, 1);
    for (int y = top; y < bottom; ++y) {
      for (int x = left; x < right; ++x) screen.At(x, y) = kBlack;
    }
    return std::to_string(left) + "," + std::to_string(top) + " " + std::to_string(right - left) +
           "*" + std::to_string(bottom - top) + (name == "#" ? "" : " " + name);
  }

  const host::GuiStep step_{{.kind = host::GuiEvent::Kind::kRepaint}};
};

}  // namespace velmo::loom
