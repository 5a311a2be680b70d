"""What lies on the island's cells besides their chips: sites, cursors and glows."""

import numpy as np

from land import ground
from land.cell import INSIDE, X, Y, flat, standing
from land.props import logs, pole, sack
from studio.archive import at, slowed
from studio.kit import posts
from studio.paints import bricks, lined, stripes
from studio.pixels import CLEAR, bands, grid, outlined, padded, veil

EDGE = np.minimum(np.minimum(X, 30 - X), np.minimum(Y, 30 - Y))  # how far inside the cell
CORNERS = (5, 5), (24, 5), (5, 22), (24, 22)
PIN = "..44443... .4554433.. 4544ww332. 444wwww32. 444wwww32. .433ww322. .4333322.. ..33322... ...322.... ....2....."


def building_site(m, stage):
    height = (5, 17, 20)[stage]
    posts(m, CORNERS, 0, height, "wood+1", 1.8)
    for a, b in ((0, 1), (0, 2), (1, 3), (2, 3)):
        (x0, y0), (x1, y1) = CORNERS[a], CORNERS[b]
        m.box(
            x0 - 0.6,
            y0 - 0.6,
            height - 2,
            x1 + 0.6,
            y1 + 0.6,
            height - 0.8 * (stage == 0),
            "wood+1" if stage else stripes("red", "snow+1", 3),
            line=1,
        )
        if stage:
            m.box(
                x0 - 0.5,
                y0 - 0.5,
                0,
                x1 + 0.5,
                y1 + 0.5,
                (0, 4, 12)[stage],
                bricks("stone+1", 5),
                line=1,
            )
    if stage == 0:
        logs(m, "y", 10, 18, 9, 1)
    if stage == 1:
        pole(m, (24, 21, 4), (24, 6, 15), "wood", 0.7)
    if stage == 2:
        m.box(4, 12.8, 28, 25, 14.2, 29.5, "wood+1")
        for x in (5, 14.5, 24):
            for y in (4, 23):
                pole(m, (x, y, 20), (x, 13.5, 29), "wood+1", 0.8)
        m.sheet(
            [(4, 13.5, 30), (14, 13.5, 30), (14, 24, 20), (4, 24, 20)],
            lined("blue", "blue+1", 4, "x"),
        )
    if stage:
        m.sheet(
            [(9, 23, 15), (14, 23, 15), (14, 28, 0), (9, 28, 0)],
            stripes("gold", "wood-2", 2, "z"),
            lit=(0, 1, 0),
        )
    m.box(18, 24.5, 0, 26, 28.5, 3, lined("sand", "sand-1", 1.6))
    sack(m, 27.5, 13)


def planting_site(m):
    m.drum(16, 16, 0, 0.3, 7, 7, "rock-3", line=0)
    m.ball((9, 12, 0), (7, 7, 4), "rock-1", [((0, 0, -1), (0, 0, 0))])
    m.card(
        np.array([9, 12, 9]), grid("ddc .d. .d. .d. .d. 543 442 .2.", "stone", "wood"), forward=2
    )
    sack(m, 23, 9)


def cursor(ramp, inset):
    """Four corners that close in on the cell."""
    near_corner = (abs(X - 15) > 4) & (abs(Y - 15) > 4)
    frame = np.where(
        (EDGE > inset) & near_corner,
        bands(EDGE - inset, f"{ramp}5", 1.1, f"{ramp}4", 2.4, None),
        CLEAR,
    )
    frame = outlined(frame)
    return np.where((frame == CLEAR) & INSIDE, veil(f"{ramp}4", 60), frame)


def glow(alpha):
    """An outline above all, for it lies over whatever stands on the cell or reaches into it. It has
    to show on grass, and to be quiet on the fog, where each cell of an area has one."""
    mark = np.where(EDGE < 1.3, veil("gold4", alpha + 120), veil("gold4", alpha))
    return flat(np.where(INSIDE, mark, CLEAR))


def draw(game):
    game.animation(
        "building_site", [standing(ground.yard(), building_site, stage) for stage in range(3)]
    )
    game.animation("planting_site", standing(ground.tilled(), planting_site))
    game.animation("cell_cursor", [at(cursor("gold", inset)[2:]) for inset in (0.6, 2.1)])
    game.animation("demolish_cursor", cursor("red", 0.6)[2:])
    glows = slowed([glow(alpha) for alpha in (20, 40, 60, 40)], 4)
    pin = outlined(padded(grid(PIN, "red")))
    game.animation("area_glow", glows)
    game.animation(
        "area_gate", glows, slowed([at(pin, 24, y) for y in (2, 1, -1, -2, -2, -1, 1, 2)], 2)
    )
