"""The two faces under a raised cell. What grows on top hangs over them, which hides the ruler's line."""

import numpy as np

from land.cell import LIFTS, cobbles
from studio.archive import at, tight
from studio.pixels import CLEAR, colour, noise, toned

ROW, COLUMN = np.mgrid[:84, :60]
LEFT, U = COLUMN < 30, COLUMN % 30
V = ROW - 28 + np.floor(abs(COLUMN - 29.5) / 2) - 1  # 0 in the first row under the diamond
LIP = np.array([*map(int, "012332101221001234432101232100")])[U] * 0.6 + 0.4
RUBBLE = np.array([*map(int, "011210000122100001110001221000")])[U]


def _crags(ramp, tone):
    """Upright slabs of rock, lit on their left, over thin seams of softer stone."""
    luck, crack, _ = cobbles(U + np.sin(V * 0.5) * 0.8, V * 0.45, 6, 6, 2)
    _, beside, _ = cobbles(U - 1.4 + np.sin(V * 0.5) * 0.8, V * 0.45 - 0.5, 6, 6, 2)
    steps = np.select(
        [crack < 0.55, beside < 0.6, luck < 0.3],
        [-1 - (luck > 0.5) * ~LEFT, 1, -1 * ((V + U) % 9 < 1)],
        0,
    )
    return toned(colour(f"{ramp}{tone}") - ~LEFT, steps)


def _strata(ramp):
    layer = (V + np.sin(U * np.pi / 15) * 1.2 + np.sin(U * np.pi / 5) * 0.5) % 11
    steps = np.select(
        [layer < 1, layer < 2, layer > 7], [-1, 1, -1 * (noise(U // 4, V // 11) > 0.4)], 0
    )
    return toned(colour(f"{ramp}3") - ~LEFT, steps)


def cliff(depth, wall, cover, tone=3):
    top = colour(f"{cover}{tone}")
    wall = toned(wall, -1 * (V < LIP + 2) - (V >= depth - 1))
    face = np.select(
        [(V < 1) & (depth > 4) & (LIP > 0.5), V < LIP - 1.2, V < LIP, V < LIP + 1],
        [top + LEFT, top - ~LEFT, top - 1, top - 2],
        wall,
    )
    return np.where(
        (V >= 0) & (V < np.maximum(depth + RUBBLE * (depth > 4), LIP + 2.6)), face, CLEAR
    )


def faces(wall, cover, tone=3):
    return [None] + [tight(at(cliff(depth, wall, cover, tone))) for depth in LIFTS[1:]]


def draw(chip):
    chip.animation("cliff", faces(_crags("rock", 3), "grass"))
    chip.animation("sand_cliff", faces(_strata("rock"), "sand"))
    chip.animation("rock_cliff", faces(_crags("rock", 2), "coal", 4))
    chip.animation("snow_cliff", faces(_crags("stone", 3), "snow", 4))
