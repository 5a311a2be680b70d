#include "game/online/screens/strokes.h"

#include "framework/io/storage.h"
#include "framework/resources/resource_manager.h"
#include "game/screens/sub/widgets.h"
#include "javalib/exceptions.h"

namespace game::paint {

void Bordered(Graphics& g, const Rect& area, std::initializer_list<int> colors) {
  Rect rest = area;
  for (size_t left = colors.size(); const int color : colors) {
    if (--left == 0) return Fill(g, rest, color);
    Outline(g, {rest.X, rest.Y, rest.Width - 1, rest.Height - 1}, color);
    rest = {rest.X + 1, rest.Y + 1, rest.Width - 2, rest.Height - 2};
  }
}

void Outlines(Graphics& g, const Rect& area, std::initializer_list<int> colors) {
  Rect rest = area;
  for (const int color : colors) {
    Outline(g, rest, color);
    rest = {rest.X + 1, rest.Y + 1, rest.Width - 2, rest.Height - 2};
  }
}

void Shaded(Graphics& g, const Rect& area, int border, int shade, int color) {
  Bordered(g, area, {border, shade});
  Fill(g, {area.X + 1, area.Y + 1, area.Width - 3, area.Height - 3}, color);
}

void Band(Graphics& g, const Rect& area, int edge, int color) {
  for (const int y : {area.Y, area.Y + area.Height - 1}) Fill(g, {area.X, y, area.Width, 1}, edge);
  Fill(g, {area.X, area.Y + 1, area.Width, area.Height - 2}, color);
}

void DottedLine(Graphics& g, int left, int right, int y, int color) {
  for (int x = left; x < right; x += 3) Fill(g, {x, y, 1, 1}, color);
}

void FillFullAlpha(Graphics& g) {
  const Origin corner(g, 0, 0);
  Dim(g, {0, 0, ViewWidth(), ViewHeight()});
}

void LoadPictures(ResourceManager& archive, std::u16string_view file) {
  std::optional<Bytes> data = Storage::Read(Storage::MEDIA_RESOURCE, false, file);
  if (!data) {
    throw IOException(u"The game's file " + std::u16string(file) +
                      u" is missing. Build the game anew.");
  }
  archive.Load(std::move(*data));
}

}  // namespace game::paint
