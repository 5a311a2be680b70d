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
