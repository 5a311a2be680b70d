#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/forms/graphics_font/graphics_font_pixels.h"

// This game doesn't use it: fonts draw all its texts.
namespace velmo::loom {

class Graphics;
class Image;

/// Short texts as pictures, with colour gradients, outlines and shadows that no font could draw:
/// one file a text and language. Developers make them in the running program, which draws the text
/// and takes a picture of the screen; the game only draws what was packed. UI thread only.
class GraphicsFont {
 public:
  struct Data : FontLook {
    Data() = default;
    /// `file` loses its extension, `text` is translated.
    Data(std::u16string_view file, std::u16string_view text, int fontSize, int wideSize,
         FontLook look);
    /// Colours as 0xAARRGGBB.
    Data(std::u16string_view file, std::u16string_view text, int fontSize, int wideSize,
         const std::vector<int>& fontColors, std::vector<int> fontColorEasing, int shadowColor,
         const std::vector<int>& outlineColors);
    /// "255,0,0|0,0,255,128": colours apart by bars, their parts by commas.
    Data(std::u16string_view file, std::u16string_view text, int fontSize, int wideSize,
         std::u16string_view fontColors, std::u16string_view fontColorEasing,
         std::u16string_view shadowColor, std::u16string_view outlineColors);

    /// Another text or other looks give another number; never 0.
    int GetHashCode() const;
    void Dispose();

    std::u16string File;
    std::u16string Text;
    int FontSize = 12;
    int WideSize = 0;  // pixels by which letters are thicker

    std::shared_ptr<Image> image_;  // once it is made or loaded
    std::u16string langCode_ = GetLanguage();
    int hashCode_ = 0;  // as the picture's file tells; 0 for unknown
  };

  /// Has the picture made, unless there is one or `enforce` wants another. In the editor only, on a
  /// screen that shows a unit as two pixels.
  static void Create(const std::shared_ptr<Data>& data, bool enforce);
  /// At half its size, or less if `widthMax` is not -1. False when there is no picture.
  static bool Draw(Graphics& g, std::u16string_view file, float x, float y, int widthMax,
                   int anchor);

  /// Where the pictures of the player's language lie.
  static std::u16string GetFolder();
  /// The requests that wait for `GraphicsFontForm`.
  static std::deque<std::shared_ptr<Data>>& Tasks() { return taskList_; }

 private:
  static std::u16string GetLanguage();
  /// None when there is no picture, or only one with another hash; 0 takes any.
  static std::shared_ptr<Data> Search(std::u16string_view file, int hash = 0);
  static std::shared_ptr<Data> Load(std::u16string_view file);

  static inline std::deque<std::shared_ptr<Data>> taskList_;
  static inline std::map<std::u16string, std::shared_ptr<Data>, std::less<>> renderData_;
};

}  // namespace velmo::loom
