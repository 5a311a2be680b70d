"""The parts of the device's boxes, such as the entry of a name. Their middle column and row stretch."""

import numpy as np

from interface.windows import BOX_EDGE, BOX_WHITE, title_bar
from studio.pixels import colour, exact
from studio.plates import button, plate

FRAME = exact("a68932"), exact("77583f"), exact("efefd3")  # as the code paints it round windows


def nested(size, *colours):
    """Squares inside each other, the outermost first."""
    rim = np.minimum(np.arange(size), np.arange(size)[::-1])
    depth = np.minimum(rim[:, None], rim)
    return np.array(colours)[np.minimum(depth, len(colours) - 1)]


def title():
    end, bar, other = title_bar()
    art = np.hstack([end, bar[:, 8:9], other])
    return np.insert(art, len(art) // 2, art[len(art) // 2], 0)


def draw(files):
    files.picture("boxes/card", nested(9, *FRAME, colour("cream4")))
    files.picture("boxes/title", title())
    files.picture("boxes/button", button(21, 21, "wood", 1))
    files.picture("boxes/main_button", button(21, 21, "teal", 1))
    files.picture("boxes/field", nested(5, BOX_EDGE, BOX_WHITE))
    files.picture("boxes/mark", plate(9, 9, "orange", 4))
    inks = "cream5", "coal0", "cream4", "snow5", "orange4"  # in the order of the program
    files.picture("boxes/inks", np.array([[colour(ink) for ink in inks]]))
