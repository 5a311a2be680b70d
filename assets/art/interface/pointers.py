"""Hands, arrows and keys."""

import numpy as np

from interface.emblems import PAW
from studio.archive import at, centre, foot, slowed
from studio.pixels import CLEAR, blank, colour, figure, grid, outlined, padded, paste
from studio.plates import button, plate, upon

HAND = figure(
    """
    55555555554...
    44444555555ded
    ....2245555ded
    ....5554555ded
    ....3324554ddc
    .....554544ddc
    .....332443ccc
    ......4433....""",
    "snow",
    "teal",
)
BOB = 0, 0, 1, 2, 2, 2, 1, 0


def arrow(length, width, ramp, turns=0):
    """Points up before it is turned clockwise; the light stays at the top left."""
    rows, columns = np.mgrid[:length, :width]
    shape = np.rot90(abs(columns - (width - 1) / 2) <= (rows + 0.5) * width / 2 / length, -turns)
    ground = np.pad(shape, 1)
    lit, dark = ~ground[:-2, 1:-1] | ~ground[1:-1, :-2], ~ground[2:, 1:-1] | ~ground[1:-1, 2:]
    return outlined(
        padded(np.where(shape, colour(f"{ramp}4") + (lit & ~dark) - (dark & ~lit), CLEAR))
    )


def lying_arrow(dx, dy):
    """Flat on the ground, along an axis of the island."""
    rows, columns = np.mgrid[-7.5:8, -13.5:14]
    x, y = rows + columns / 2, rows - columns / 2
    along, across = x * dx + y * dy, abs(x * dy + y * dx)
    shape = (along > -5) & (across < (7 - along) * 0.55)
    top = np.where(shape, colour("gold4"), CLEAR)
    return outlined(padded(np.where((top < 0) & np.roll(shape, 1, 0), colour("gold2"), top)))


def stemmed(ramp):
    return figure("...5... ..543.. .54433. 5443332 ..432.. ..432.. ..432.. ..322..", ramp)


def refusal():
    """A sign that forbids, on the tip of a pointer."""
    rows, columns = np.mgrid[-7:8, -7:8]
    reach, bar = np.hypot(rows, columns), abs(rows - columns) < 2
    red = np.where(rows + columns < -5, colour("red4"), colour("red3")) - (rows + columns > 6)
    sign = np.where((reach > 4.6) | bar, red, colour("snow5"))
    art = np.vstack([np.where(reach < 7.6, sign, CLEAR), blank(15, 2)])
    return outlined(padded(paste(art, grid("33333 .333. ..2..", "red"), 5, 14)))


def key(width, height, art, pressed):
    ground = plate(width, height, *(("gold", 4) if pressed else ("cream", 4)), sunk=pressed)
    ground[-3, 2:-2] -= not pressed
    return upon(ground, art, 0, int(pressed) - 1)


def disc(size, ramp):
    rows, columns = np.mgrid[:size, :size] - (size - 1) / 2
    reach = np.hypot(rows, columns) / size * 2
    tone = np.where(reach > 0.72, np.where(rows + columns < 0, 4, 2), 3)
    return outlined(padded(np.where(reach <= 1, colour(f"{ramp}0") + tone, CLEAR)))


def round_key(size, art, pressed):
    cap = button(size, size, "orange" if pressed else "teal", 2, pressed, size // 2 - 1)
    return upon(cap, art, 0, int(pressed) - 1)


def side_keys():
    places = ((-48, 215, 0), (-48, 257, 2), (-64, 236, 3), (-32, 236, 1))
    layers = [
        [at(round_key(26, arrow(5, 9, "cream", turns), pressed), x, y) for pressed in (False, True)]
        for x, y, turns in places
    ]
    return *layers, [at(round_key(44, PAW, pressed), 16, 147) for pressed in (False, True)]


def side_switch(opened):
    """A tab that sticks out of the screen's edge, with four small keys on it."""
    tab = button(50, 32, "orange" if opened else "teal", 2, opened, 9)[:, :40]
    for turns, (x, y) in enumerate(((0, -6), (7, 0), (0, 6), (-7, 0))):
        tab = upon(tab, arrow(4, 7, "cream", turns), x + 2, y - 1)
    return tab


def draw_common(com):
    com.animation("hand_left", slowed([centre(HAND, dx, 2) for dx in BOB], 2))
    com.animation("hand_right", slowed([centre(HAND[:, ::-1], -dx, 2) for dx in BOB], 2))
    com.animation("hand_down", centre(np.rot90(HAND), 3))
    com.animation("map_pointer", [foot(stemmed("gold")[::-1]), foot(refusal())])
    com.animation("small_arrow", [centre(arrow(3, 5, "gold", turns)) for turns in (3, 1, 0, 2)])
    com.animation(
        "arrow",
        [
            at(arrow(4, 7, "orange", turns), x, y)
            for turns, x, y in ((3, -6, -4), (1, -6, -4), (0, -4, -6), (2, -4, 0))
        ],
    )
    for name, ramp in (("press_mark", "orange"), ("award_next", "orange"), ("go_on_arrow", "gold")):
        com.animation(name, slowed([centre(arrow(4, 7, ramp, 2), 0, dy - 1) for dy in BOB], 2))
    com.animation("up_down", [foot(stemmed("red")), foot(stemmed("blue")[::-1])])
    com.animation("bond_arrow", [stemmed("pink")] * 2)
    com.animation("side_keys", *side_keys())
    com.animation("side_switch", [at(side_switch(opened), -40) for opened in (False, True)])


def draw(com, game, battle, title):
    draw_common(com)
    game.animation(
        "drag_arrow", [centre(lying_arrow(*way)) for way in ((0, -1), (1, 0), (0, 1), (-1, 0))]
    )
    game.animation(
        "edge_arrow",
        [
            centre(arrow(7, 13, "snow", turns), x, y)
            for turns, (x, y) in enumerate(((0, 9), (-9, 0), (0, -9), (9, 0)))
        ],
    )
    battle.animation(
        "party_pointer", slowed([at(arrow(8, 11, "gold", 2), -7, -52 + dy) for dy in BOB], 2)
    )
    title.animation("cursor", at(HAND, 1, 4))
