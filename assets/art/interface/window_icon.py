"""The icon of the program's window: a hut and a palm on an island of their own."""

from land import homes, plants
from scenes.landscape import Strip, side_view
from studio.pixels import paste
from studio.plates import plate


def draw(files):
    view = Strip(64, 64)
    view.fill(view.up > 0, "blue4")
    view.water(30, "sea2", "sea3")
    view.clearing(32, 49, 30, 11, "snow5", "sand4", "grass3")
    view.put(side_view(plants.palm), 44, 16)
    view.put(side_view(homes.hut, size=0.8), 26, 9)
    frame = plate(64, 64, "wood")
    icon = paste(frame, view.art[3:-3, 3:-3], 3, 3)
    files.picture("icon", icon.repeat(2, 0).repeat(2, 1))
