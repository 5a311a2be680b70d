"""Sea, shore and river. All sea is one tile, so the shallows and the surf lie inside the beach."""

import numpy as np

from land.cell import X, Y, cobbles, cut, flat, strew, wobble
from land.ground import GRAIN, JOINS, filled, way
from studio.pixels import SWELL, bands, colour, grid, shifted

# Where the water lies: an edge is a step along one axis, a tip one along both.
SHORES = (
    [(0, 1)],
    [(1, 0)],
    [(0, -1)],
    [(-1, 0)],
    [(-1, 1)],
    [(1, -1)],
    [(1, 1)],
    [(-1, -1)],
    [(-1, 0), (0, 1)],
    [(0, -1), (1, 0)],
    [(1, 0), (0, 1)],
    [(-1, 0), (0, -1)],
)
CAPE_RADIUS = 23
CRESTS = "..455554.... 44......444.", "...4554..... .44....444.."


def sea(step=0):
    """A glint on crests so faint, and so wide, that the water lies still."""
    tile = filled("sea3")
    swell = (X + Y + np.sin((X - Y) * np.pi / 15 + step) * 3.5 + 2) % 30
    tile[(swell < 2) | (swell > 15) & (swell < 17) & (wobble(1) > 0)] = SWELL
    strew(tile, grid(CRESTS[step], "sea"), 10, 14)
    return cut(tile)


def _inland(water):
    """How far each pixel is from the open water. Capes are round, and so are bays."""
    gaps = [
        np.hypot(*(abs(step) * (15 - step * (along - 15)) for step, along in zip(steps, (X, Y))))
        for steps in water
    ]
    return CAPE_RADIUS - np.sqrt(sum(np.maximum(CAPE_RADIUS - gap, 0) ** 2 for gap in gaps))


def beach(water=(), step=0):
    dry = _inland(water) + wobble(1, 1) * 1.3 + np.zeros(X.shape)
    wave = dry + wobble(2, step) * 0.8 + wobble(5) * 0.45 - step * 1.5
    sand = bands(dry + wobble(3) * 0.5, "sand2", 13.4, "sand3", 16, "sand4")
    sand[(dry > 18) & (GRAIN > 0.97)] = colour("sand3")
    sand[(dry > 18) & (GRAIN < 0.02)] = colour("sand5")
    surf = bands(wave, "sea4", 5.4, "teal4", 8.6, "teal5", 9.6, "snow5", 11.4, None)
    surf[(abs(wave - 5.2) < 0.6) & (wobble(2, 2 + step * 2) > 0.1)] = colour("snow4")
    deep = dry + wobble(3, 2) * 0.7 + GRAIN * 1.2 < 2.6
    return cut(np.select([deep, surf >= 0], [sea(step), surf], sand))


def river(joins):
    off = way(joins) + wobble(2) * 1.1
    tile = bands(off, None, 6, "sea4", 9.3, "sea5", 10.3, "grass1", 11.3, "grass2", 12, "grass3")
    tile[(cobbles(X, Y, 10, 6)[1] < 0.7) & (off < 6) & (wobble(2, 1) > 0)] = colour("sea4")
    for drop, name in ((4, "sea2"), (3, "rock1"), (2, "rock2")):
        tile[(off < 10.3) & (shifted(off, 0, drop, 0) >= 10.3)] = colour(name)
    return cut(tile)


def draw(chip):
    chip.animation("sea", [flat(sea(step)) for step in (0, 1)])
    chip.animation(
        "beach", [flat(beach())] + [flat(beach(water, step)) for water in SHORES for step in (0, 1)]
    )
    chip.animation("river", [flat(river(joins)) for joins in JOINS])
