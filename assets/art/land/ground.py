"""Dry ground. It is quiet, and its plain colour reaches every edge, so that no grid shows."""

import numpy as np

from land.cell import COLUMN, ROW, X, Y, cobbles, flat, overhanging, strew, wobble
from studio.pixels import bands, colour, grid, noise, shifted, toned

BLADES = "2.2 .2.", "..4.. 4.4.4 .222.", ".4 42", "2...2 .2.2.", "44. .44"
CLUMP = "..4..4. 4.4.43. 3433432 .23222."
CLOVER = grid("..55.. 44.244 22..22", "grass")
PEBBLE = ".44. 4332 .22."
GRAIN = noise(COLUMN // 2, ROW)
JOINS = (
    "",
    "RL",
    "UD",
    "URDL",
    "R",
    "D",
    "L",
    "U",
    "URD",
    "RDL",
    "URL",
    "UDL",
    "UR",
    "DL",
    "RD",
    "UL",
)
STEPS = {"U": (0, -1), "R": (1, 0), "D": (0, 1), "L": (-1, 0)}


def filled(name):
    return np.full(X.shape, colour(name))


def blot(x, y, radius, seed=0):
    return np.hypot(X - x, Y - y) + wobble(2, seed) * 2 + GRAIN * 2.5 - 1.2 < radius


def scattered(tile, arts, count, seed):
    """At most one in each ninth of the cell, clear of its edges."""
    luck = np.random.default_rng(seed)
    for i, ninth in enumerate(luck.permutation(9)[:count]):
        strew(
            tile,
            arts[i % len(arts)],
            *(np.array(divmod(ninth, 3)) + luck.uniform(0.25, 0.75, 2)) * 8 + 3.5,
        )
    return tile


def blades(ramp="grass"):
    return [grid(text, ramp) for text in BLADES]


def flower(ramp):
    return grid(".4. 4d4 .4. .C.", ramp, "orange" if ramp == "gold" else "gold", "leaf")


def clear():
    return overhanging(scattered(filled("grass3"), blades()[2::2], 4, 8))


def grass():
    return overhanging(scattered(filled("grass3"), blades(), 6, 1))


def grass_tufts():
    tile = filled("grass3")
    tile[blot(9, 19, 4.5, 1) | blot(15, 21, 4, 2) | blot(21, 9, 4, 3)] = colour("grass4")
    return overhanging(scattered(tile, [grid(CLUMP, "grass"), *blades()[:2]], 7, 2))


def grass_clover():
    return overhanging(
        scattered(filled("grass3"), [CLOVER, blades()[4], CLOVER, grid("5 2", "grass")], 7, 3)
    )


def meadow():
    tile = filled("grass3")
    scattered(tile, blades(), 5, 4)
    return overhanging(scattered(tile, [flower(ramp) for ramp in ("snow", "pink", "gold")], 7, 5))


def _drifts(ramp, tone, lee=-1):
    """Crests that the wind has raised, each with its lee, which is darker or lighter."""
    tile = filled(f"{ramp}{tone}")
    for x, y, length in ((10, 11, 9), (21, 17, 8), (13, 24, 6)):
        across = (X - Y - x + y) / length
        down = (X + Y - x - y) / 2 - np.sin(across * 2.4) * 1.2
        tile[(down >= 0) & (down < 2.4 * (1 - across**2))] += lee
        tile[(down >= -1) & (down < 0) & (abs(across) < 0.8)] += 1
    return tile


def dunes():
    return overhanging(scattered(_drifts("sand", 3), [grid("2", "sand"), grid("44", "sand")], 5, 6))


def snow():
    """Bluish, so that the white fog beside it shows where the land ends."""
    return overhanging(scattered(_drifts("snow", 3, lee=1), [grid("44", "snow")], 4, 7))


def ash():
    tile = filled("coal4")
    luck, rim, _ = cobbles(X, Y, 10, 10, 3)
    tile[(rim < 0.8) & (wobble(1, 2) > 0.3)] = colour("coal3")
    return overhanging(
        scattered(tile, [grid(PEBBLE, "coal"), grid("55", "coal"), grid("32", "orange")], 4, 9)
    )


def marsh():
    tile = filled("grass2")
    pools = blot(11, 12, 5, 1) | blot(20, 21, 4.5, 2)
    tile[pools] = colour("teal2")
    tile[pools & ~shifted(pools, 0, 1, False)] = colour("leaf1")
    tile[~pools & shifted(pools, 0, 1, False)] = colour("grass3")
    strew(tile, grid(".44. 43.3 .33.", "leaf"), 11, 13)
    strew(tile, grid("333", "teal"), 20, 21)
    for x, y in ((22, 7), (7, 23), (25, 13)):
        strew(tile, toned(grid(CLUMP, "grass"), -1), x, y)
    return overhanging(tile)


def jungle_floor():
    tile = filled("leaf3")
    fern = grid("4..4..4 .4.4.4. 2.444.2 .22222.", "leaf")
    return overhanging(scattered(tile, [fern, *blades("leaf")[:2], grid("43", "gold")], 8, 11))


def way(joins):
    """How far each pixel is from the middle line of a road or river."""
    steps = [(0, 0), *(STEPS[edge] for edge in joins)]
    return np.min(
        [
            np.hypot(
                X - np.clip(X, 15 + min(dx, 0) * 30, 15 + max(dx, 0) * 30),
                Y - np.clip(Y, 15 + min(dy, 0) * 30, 15 + max(dy, 0) * 30),
            )
            for dx, dy in steps
        ],
        0,
    )


def _trodden(tile, off, width):
    """Sand with flagstones, as far as `off` is below the width."""
    luck, rim, _ = cobbles(X, Y, 6, 6)
    path = bands(off - width, "sand3", 0, "grass2", 1, None)
    stone = (rim > 1.1) & (off < width - 1.8) & (luck > 0.3)
    path[shifted(stone, 0, 1, False) & (off < width)] = colour("sand2")
    path[stone] = np.where(luck > 0.75, colour("cream4"), colour("sand4"))[stone]
    path[(off < width) & (shifted(off, 0, 1, 0) >= width)] = colour("sand2")
    return np.where((path >= 0) & (tile >= 0), path, tile)


def road(joins):
    tile = _trodden(
        filled("grass3"), way(joins) + wobble(3) * 0.9 + noise(X // 2 % 15, Y // 2 % 15), 11
    )
    return np.where((X > 0) & (Y > 0), overhanging(tile), -1)


def _square(half, corner=5):
    return np.hypot(*(np.maximum(abs(along - 15) - half + corner, 0) for along in (X, Y))) - corner


def yard():
    """Turf that is worn bare round a building."""
    off = _square(13.2, 8) + wobble(3) * 0.9 + GRAIN
    tile = np.where(off < 0, colour("sand3"), grass())
    tile[(off < 0) & (GRAIN > 0.93)] = colour("sand2")
    tile[(off < 0) & (shifted(off, 0, 1, 0) >= 0)] = colour("sand2")
    return tile


def paved(ramp="stone"):
    off = _square(14, 3)
    slabs = colour(f"{ramp}4") - ((X % 7 < 1) | (Y % 7 < 1))
    return np.select([off < -1, off < 0], [slabs, colour(f"{ramp}3") - (X + Y > 32)], clear())


def sandy():
    off = _square(13, 11) + wobble(2, 1) * 1.2 + GRAIN
    return np.select(
        [off < -1.2, off < 0], [colour("sand4") - (GRAIN > 0.95), colour("sand3")], clear()
    )


def tilled():
    off = _square(13.6, 3) + GRAIN * 0.8
    return np.select(
        [off < -1, off < 0], [colour("rock2") - (GRAIN > 0.9), colour("rock1")], clear()
    )


def draw(chip):
    for tile in (
        clear,
        grass,
        grass_tufts,
        grass_clover,
        meadow,
        dunes,
        snow,
        ash,
        marsh,
        jungle_floor,
    ):
        chip.animation(tile.__name__, flat(tile()))
    chip.animation("road", [flat(road(joins)) for joins in JOINS])
