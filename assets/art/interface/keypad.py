"""system.dat: the keypad on the screen, the buttons for touch, and the clock beside them."""

import numpy as np

from interface.digits import BOLD, DIGITS
from interface.emblems import PAW
from interface.pointers import arrow, disc, key
from studio.lettering import SMALL, inked, japanese, ringed, written
from studio.pixels import CLEAR, blank, centred, colour, figure, outlined, padded, paste
from studio.plates import button, planks, plate, rope, upon

ROWS, COLUMNS = np.mgrid[:160, :320] + 0.5
ACROSS, DOWN = COLUMNS - 160, ROWS - 80
# Where each direction lies when pressed: on the pad, its size, and in the picture.
DIRECTIONS = (
    ((104, 0), (109, 57), (322, 1)),
    ((186, 25), (56, 109), (379, 117)),
    ((106, 107), (109, 57), (322, 59)),
    ((79, 27), (56, 109), (322, 117)),
)


def direction(turns, ramp):
    """A quarter of the ring, on a clear pad."""
    out, along = ((-DOWN, ACROSS), (ACROSS, DOWN), (DOWN, ACROSS), (-ACROSS, DOWN))[turns]
    reach = np.hypot(ACROSS, DOWN)
    shape = (reach > 42) & (reach < 76) & (out > abs(along) + 4)
    tone = 4 + ~np.roll(shape, 2, 0) - ~np.roll(shape, -3, 0) * 2
    sign = arrow(11, 21, "teal", turns)
    x, y = ((0, -59), (59, 0), (0, 59), (-59, 0))[turns]
    return upon(outlined(np.where(shape, colour(f"{ramp}0") + tone, CLEAR)), sign, x, y)


def whole_pad():
    pad = planks(320, 160)
    pad[np.hypot(ACROSS, DOWN) < 79] = colour("wood1")
    for turns in range(4):
        paste(pad, direction(turns, "cream"), 0, 0)
    return upon(pad, upon(disc(70, "teal"), PAW.repeat(2, 0).repeat(2, 1)))


def keypad():
    """Keys that are off are left clear."""
    art = paste(blank(512, 256), whole_pad(), 0, 0)
    for turns, ((x, y), (width, height), place) in enumerate(DIRECTIONS):
        paste(art, direction(turns, "gold")[y : y + height, x : x + width], *place)
    paste(art, centred(upon(disc(70, "gold"), PAW.repeat(2, 0).repeat(2, 1)), 78, 78), 157, 161)
    for x, y, width, height, ramp in (
        (1, 161, 73, 37, "teal"),
        (75, 161, 81, 47, "orange"),
        (0, 198, 75, 20, "teal"),
        (320, 230, 78, 22, "orange"),
    ):
        paste(art, button(width, height, ramp, 1, ramp == "orange", height // 4), x, y)
    paste(paste(art, centred(PAW, 21, 19), 432, 13), centred(PAW, 20, 17), 454, 13)
    for y, ink in ((0, japanese("ミルテ物語", 10)), (53, written("Myrtle Isles"))):
        paste(art, centred(inked(ink, "cream4"), 52, 12), 432, y)
    for x, sign in ((432, "+"), (454, "-")):
        paste(
            art,
            upon(plate(21, 12, "cream", 4), inked(written(f"PAD{sign}", SMALL), "wood1")),
            x,
            65,
        )
    return art


def grounds():
    """The corners behind the soft keys are left clear, so that the island shows round them."""
    art = paste(paste(blank(512, 256), planks(320, 50), 0, 67), planks(320, 90), 0, 118)
    return paste(paste(art, rope(320), 0, 114), rope(320), 0, 118)


def buttons():
    art = blank(128, 128)
    for turns, small, large in (
        (3, (0, 57, 15, 20), (31, 57, 20, 26)),
        (1, (15, 57, 15, 20), (52, 57, 20, 26)),
        (0, (0, 0, 20, 18), (21, 0, 26, 19)),
        (2, (0, 19, 20, 18), (21, 20, 26, 19)),
    ):
        paste(art, centred(arrow(10, 17, "orange", turns), *small[2:]), *small[:2])
        paste(art, centred(arrow(14, 23, "gold", turns), *large[2:]), *large[:2])
    for sign, x, pressed_x in (("-", 1, 47), ("+", 24, 76)):
        ink = inked(BOLD[sign].repeat(2, 0).repeat(2, 1), "teal1")
        paste(paste(art, key(22, 21, ink, False), x, 85), key(28, 28, ink, True), pressed_x, 85)
    frame = plate(22, 26, "gold", 4)
    frame[3:-3, 3:-3] = CLEAR
    for x, part in ((70, frame[:, :7]), (78, frame[:, 7:15]), (87, frame[:, 15:])):
        paste(art, part, x, 1)
    return paste(art, plate(9, 23, "teal"), 73, 57)


def battery():
    art = blank(128, 64)
    for i, digit in enumerate(DIGITS):
        paste(art, ringed(BOLD[digit], "snow", ring="coal0"), 2 + 10 * i, 1)
    paste(art, ringed(BOLD[":"][:, 2:3], "snow", ring="coal0"), 102, 1)
    for y, word in ((1, "AM"), (7, "PM")):
        paste(art, inked(written(word, SMALL), "snow5"), 106, y)
    for level in range(15):
        cell = np.full((9, 19), colour("snow4"))
        cell[1:-1, 1:16], cell[:3, 17:], cell[-3:, 17:] = colour("coal1"), CLEAR, CLEAR
        cell[2:-2, 2 : 2 + min(level, 13)] = colour("red3" if level < 3 else "grass3")
        if level == 14:
            cell = upon(cell, figure("..55 .55. 5555 .55. 55..", "gold"), -1)
        paste(art, outlined(padded(cell)), 21 * (level % 5), 15 + 12 * (level // 5))
    return art


def draw(system):
    for name, art in (
        ("keypad01", keypad),
        ("keypad02", grounds),
        ("buttoneffect", buttons),
        ("battery", battery),
    ):
        system.picture(name, art())
