"""A cell of the island: a diamond of 60 x 29 on the screen, and 0 to 30 in the models' x and y."""

import numpy as np

from studio.archive import at, slowed, tight
from studio.model import Model
from studio.pixels import CLEAR, SHADOW, blank, noise, paste, shifted, toned

MARGIN = 2  # rows above the diamond, for turf that hangs over its far edges
ROW, COLUMN = np.mgrid[-MARGIN:29, :60]
X, Y = ROW + 1 + (COLUMN - 29.5) / 2, ROW + 1 - (COLUMN - 29.5) / 2
INSIDE = (X > 0) & (X < 30) & (Y > 0) & (Y < 30)
LIFTS = 0, 4, 10, 22, 34, 46
CANVAS, CORNER = (100, 110), (50, 66)


def cut(tile):
    return np.where(INSIDE, tile, CLEAR)


def overhanging(tile):
    """With ragged far edges: unseen beside the same ground, soft beside any other."""
    reach = np.floor(noise(COLUMN // 2, 3) * 2.6)
    return np.where((X > -reach) & (Y > -reach) & (X < 30) & (Y < 30), tile, CLEAR)


def flat(tile):
    return tight(at(tile, 0, -MARGIN))


def strew(tile, art, x, y):
    return paste(
        tile, art, int(30 + x - y - art.shape[1] / 2), int((x + y - art.shape[0]) / 2) + MARGIN
    )


def wobble(waves, phase=0):
    """From about -1 to 1, and the same in every cell, so that any two tiles join."""
    k = 2 * np.pi / 30 * waves
    return (
        np.sin(k * X + phase) + np.sin(k * Y + 2 + phase) + np.sin(k * (X + Y) + 4 * phase) * 0.5
    ) / 2


def cobbles(u, v, size, height, seed=0):
    """Irregular stones that repeat every 30: a number for each, the way to its rim, the height in it."""
    found = []
    for du, dv in np.ndindex(3, 3):
        a, b = u // size + du - 1, v // height + dv - 1
        key = a % (30 // size), b % (30 // height), seed
        across, down = u / size - a - 0.1 - 0.8 * noise(*key), v / height - b - 0.1 - 0.8 * noise(
            *key, 1
        )
        found.append((np.hypot(across, down), noise(*key, 2), down + across * 0.4))
    found = np.array(found)
    first, second = np.take_along_axis(found, found[:, :1].argsort(0), 0)[:2]
    return first[1], (second[0] - first[0]) * min(size, height), first[2]


def standing(ground, build, *arguments):
    """A model on its tile. The shadow stays inside the cell."""
    m = Model()
    build(m, *arguments)
    art = m.render(*CANVAS, *CORNER)
    picture = paste(blank(*CANVAS), ground, CORNER[0] - 30, CORNER[1] - MARGIN)
    shaded = (art == SHADOW) | shifted(art >= 0, 2, 1, False)
    picture = np.where(art >= 0, art, toned(picture, -1 * shaded, 0))
    return tight(at(picture, 30 - CORNER[0], -CORNER[1]))


def put(chip, ground, *builds):
    for build in builds:
        chip.animation(build.__name__, standing(ground, build))


def put_moving(chip, ground, build, steps, ticks, name=None):
    """The model is built for each step of its loop, and told how far that has come, from 0 to 1."""
    chip.animation(
        name or build.__name__,
        slowed([standing(ground, build, i / steps) for i in range(steps)], ticks),
    )


def put_stages(chip, ground, count, *builds):
    for build in builds:
        chip.animation(build.__name__, [standing(ground, build, stage) for stage in range(count)])
