"""The margins beside a battle: a garden on the night of the lanterns, dim enough to stay behind."""

import numpy as np

from scenes.landscape import Strip
from scenes.logo import LANTERN
from studio.pixels import bands, colour, grid, paste, swapped
from studio.plates import rope

WIDTH, HEIGHT = 96, 240
REACH = 308  # in a window of 32:9
HORIZON = 96
STARS = [grid(art, "blue") for art in ("3", "2", "4", ".2. 252 .2.", "2")]
BLOOM = grid("..44.. .4554. 45de43 44cd33 .4433. ..33..", "snow", "gold")


def leaf(s, x, row, turn, length, tone):
    along = (s.column - x) * np.cos(turn) + (s.row - row) * np.sin(turn)
    across = (s.row - row) * np.cos(turn) - (s.column - x) * np.sin(turn)
    edge = abs(across) - np.sin(np.clip(along / length, 0, 1) ** 0.8 * np.pi) * length * 0.24
    inside = (along > 0) & (along < length)
    s.fill(inside & (edge < 1), "coal1" if tone < 2 else "leaf0")
    s.fill(inside & (edge < 0), colour("leaf0") + tone - (across * np.cos(turn) > 0))


def thicket(s, seed):
    """Higher at the outer edge, and lighter towards us."""
    luck = np.random.default_rng(seed)
    for tone, foot, length in ((1, 196, 17), (2, 216, 19), (2, 238, 21)):
        s.fill(s.row > foot + s.column * 0.14, "coal1" if tone < 2 else "leaf0")
        for x in luck.permutation(np.arange(0, WIDTH, 5)):
            turn = -np.pi / 2 + luck.uniform(-1, 1)
            leaf(s, x, foot + x * 0.14 + luck.uniform(-2, 8), turn, length, tone)
    for x, up in ((14, 52), (47, 40), (76, 30), (60, 16)):
        s.put(BLOOM, x, up + seed * 2)


def sea(s, seed):
    s.peak(26 + seed * 14, HORIZON + 13, "blue0", "coal1", None, 0.4)
    s.fill(s.up <= HORIZON, np.where(s.speck(6, seed) > 0.9, colour("sea0"), colour("blue0")))
    for x, up in ((-8, 2), (-2, 5), (3, 1), (11, 2)):
        s.put(grid("4", "gold"), 26 + seed * 14 + x, HORIZON + up)
        s.put(grid("11 .. 1.", "gold"), 26 + seed * 14 + x, HORIZON - 5 - up)


def lanterns(s, top, sag, ramps):
    cord = top + sag * np.sin(s.column * np.pi / 110 + 0.2)
    places = [(x, int(cord[0, x])) for x in range(50 - len(ramps) * 15 + 12, WIDTH - 12, 29)]
    for x, row in places:
        s.fill(np.hypot(s.column - x, s.row - row - 7) + s.row % 2 * 2 < 13, "violet1")
    s.fill(abs(s.row - cord) < 0.55, "wood2")
    for (x, row), ramp in zip(places, ramps):
        paste(s.art, swapped(LANTERN, red=ramp), x - 6, row)


def margin(seed, *strings):
    """Its post is on the right. Leftwards the garden goes on as its own mirror image."""
    s = Strip(WIDTH, HEIGHT)
    s.fill(s.up > 0, bands(s.row + s.row % 2 * 7, "blue0", 96, "sea0", 134, "blue1"))
    s.strew(STARS, 26, HORIZON + 22, HEIGHT - 4, seed)
    sea(s, seed)
    s.fill((abs(s.offset(-0.5)) < 2) & (s.row > 6), "wood1")  # holds the strings at each fold
    for string in strings:
        lanterns(s, *string)
    thicket(s, seed)
    art = np.pad(s.art, ((0, 0), (REACH - WIDTH, 0)), "symmetric")
    art[:, -8:] = grid("04332100", "wood")
    art[:, -3:] = rope(HEIGHT).T
    return art


def draw(com):
    left = margin(1, (6, 12, ("red", "orange", "pink")), (40, 14, ("teal", "red")))
    right = margin(2, (8, 12, ("orange", "teal", "red")), (42, 14, ("pink", "orange")))
    com.picture("side_panel_left", left)
    com.picture("side_panel_right", right[:, ::-1])
    com.text(
        "side_panel",
        ["layer", f"  0-0 side_panel_left.png at {-REACH} 0", "  1-1 side_panel_right.png at 0 0"],
    )
