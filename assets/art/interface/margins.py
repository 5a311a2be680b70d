"""The margins beside a battle: a garden on the night of the lanterns, dim enough to stay behind."""

import numpy as np

from scenes.landscape import Strip
from scenes.logo import LANTERN
from studio.pixels import bands, colour, grid, paste, swapped
from studio.plates import rope

WIDTH, HEIGHT = 308, 240  # as much as a window of 32:9 shows
HORIZON = 96
STARS = [grid(art, "blue") for art in ("3", "2", "4", ".2. 252 .2.", "2")]
LANTERNS = "red", "orange", "pink", "teal"
BLOOM = grid("..44.. .4554. 45de43 44cd33 .4433. ..33..", "snow", "gold")


def leaf(s, x, row, turn, length, tone):
    along = (s.column - x) * np.cos(turn) + (s.row - row) * np.sin(turn)
    across = (s.row - row) * np.cos(turn) - (s.column - x) * np.sin(turn)
    edge = abs(across) - np.sin(np.clip(along / length, 0, 1) ** 0.8 * np.pi) * length * 0.24
    inside = (along > 0) & (along < length)
    s.fill(inside & (edge < 1), "coal1" if tone < 2 else "leaf0")
    s.fill(inside & (edge < 0), colour("leaf0") + tone - (across * np.cos(turn) > 0))


def thicket(s, seed):
    """Low beside the battle, and lighter towards us."""
    luck = np.random.default_rng(seed)
    low = 7 + 7 * np.cos((WIDTH - s.column[0]) / (27 + seed * 4))
    for tone, foot, length in ((1, 196, 17), (2, 216, 19), (2, 238, 21)):
        s.fill(s.row > foot + low, "coal1" if tone < 2 else "leaf0")
        for x in luck.permutation(np.arange(0, WIDTH, 5)):
            turn = -np.pi / 2 + luck.uniform(-1, 1)
            leaf(s, x, foot + low[x] + luck.uniform(-2, 8), turn, length, tone)
    s.strew([BLOOM], 13, 14, 44, seed)


def sea(s, seed, islands):
    luck = np.random.default_rng(seed)
    for x, height, slope in islands:
        s.peak(x, HORIZON + height, "blue0", "coal1", None, slope)
    s.fill(s.up <= HORIZON, np.where(s.speck(6, seed) > 0.9, colour("sea0"), colour("blue0")))
    for x, height, slope in islands:
        for off in luck.choice(np.arange(-9, 10, 3), height // 3, replace=False):
            up = luck.integers(1, 1 + height // 3)
            s.put(grid("4", "gold"), x + off, HORIZON + up)
            s.put(grid("11 .. 1.", "gold"), x + off, HORIZON - 5 - up)


def lanterns(s, luck, top, apart, start, end):
    """A string of them between two poles."""
    cord = top + (s.column - start) * (end - s.column) / 200
    first = start + ((end - start) % apart + apart) // 2
    for x, ramp in zip(range(first, end, apart), luck.permutation(LANTERNS)):
        row = top + (x - start) * (end - x) // 200
        s.fill(np.hypot(s.column - x, s.row - row - 7) + s.row % 2 * 2 < 13, "violet1")
        paste(s.art, swapped(LANTERN, red=ramp), x - 6, row)
    s.fill((abs(s.row - cord) < 0.55) & (start < s.column) & (s.column < end), "wood2")


def margin(seed, poles, islands):
    """Its post is on the right. An island is its place, height and slope."""
    s = Strip(WIDTH, HEIGHT)
    s.fill(s.up > 0, bands(s.row + s.row % 2 * 7, "blue0", 96, "sea0", 134, "blue1"))
    s.strew(STARS, 80, HORIZON + 22, HEIGHT - 4, seed)
    sea(s, seed, islands)
    luck = np.random.default_rng(seed)
    for start, end in zip(poles, poles[1:]):
        s.fill((abs(s.column - end) < 2) & (s.row > 6), "wood1")
        lanterns(s, luck, 8, 29, start, end)
        lanterns(s, luck, 42, 37, start, end)
    thicket(s, seed)
    s.art[:, -8:] = grid("04332100", "wood")
    s.art[:, -3:] = rope(HEIGHT).T
    return s.art


def draw(com):
    left = margin(1, (-14, 92, 207, 309), ((178, 13, 0.4), (112, 8, 0.3), (38, 17, 0.5)))
    right = margin(2, (-20, 78, 189, 309), ((230, 10, 0.35), (120, 18, 0.5), (38, 12, 0.4)))
    com.picture("side_panel_left", left)
    com.picture("side_panel_right", right[:, ::-1])
    com.text(
        "side_panel",
        ["layer", f"  0-0 side_panel_left.png at {-WIDTH} 0", "  1-1 side_panel_right.png at 0 0"],
    )
