"""Where residents live. Each is richer than the one that it is rebuilt from."""

import numpy as np

from land import ground
from land.cell import put, put_moving
from land.props import (
    ARCH,
    LOG_END,
    PORTAL,
    ROUND,
    SHUTTERED,
    bale,
    chimney,
    emblem,
    hull,
    lean_to,
    logs,
    potted,
    railing,
    shrub,
    smoke,
    steps,
    stump,
)
from studio.kit import DOOR, DOORWAY, NARROW, WINDOW, barrel, fit, gable, hip, posts
from studio.paints import boards, bricks, siding, thatch, tiles, topped
from studio.pixels import grid

FRINGE = grid("3433 3433 3.32 3..2", "gold"), grid("3343 3343 23.3 .3..", "gold")


def straw_roof(m, x, y, courses, ramp="gold"):
    """Each course is its foot and its radii at bottom and top."""
    for z, bottom, top in courses:
        m.drum(x, y, z, z + 8, bottom, top, thatch(ramp, z))
        for turn in np.arange(-0.9, 2.6, 3.4 / bottom):
            out = np.array([np.cos(turn), np.sin(turn), 0.5])
            m.card(
                (x, y, z - bottom * 0.36) + out * bottom * 0.72,
                FRINGE[int(turn * 9) % 2],
                ramp,
                lit=out,
                part=f"fringe{z}",
            )


def hut(m):
    m.drum(14, 14, 0, 3, 15, 15, bricks("stone", 5))
    m.drum(14, 14, 3, 19, 14, 14, boards("wood+1", 2.6))
    straw_roof(m, 14, 14, ((18, 19, 11), (24, 14, 6), (30, 8, 2)))
    m.drum(14, 14, 37, 39, 3, 3, "red")
    m.card(np.array([14, 14, 42]), grid("4.4.3 44433 .433.", "gold"), "gold", lit=(0, 1, 0))
    m.pin((19, 23.5, 5.5), grid(DOORWAY + " ..22333", "wood"))
    m.pin((24.5, 16, 8), grid(".22. 2002 20d2 4444", "wood", "gold"))
    m.ball((27, 19, 2.5), 3.3, "orange", gloss=True)
    m.drum(27, 19, 5, 6.5, 2, 2, "orange-1")
    shrub(m, 6, 25, "pink")


def house(m, t=0):
    m.box(3, 5, 0, 25, 23, 3, bricks("stone", 5))
    m.box(3, 5, 3, 25, 23, 18, "cream+1", part="wall")
    posts(m, [(3.7, 22.3), (24.3, 22.3), (24.3, 5.7)], 3, 18, "wood")
    m.box(24, 5, 16, 25.4, 23, 18, "wood", line=0)
    gable(m, 3, 5, 25, 23, 18, 11, tiles("red"), "cream+1", "red-1")
    chimney(m, 19, 11, 23, 32)
    smoke(m, 19, 11, 34, t)
    m.box(12, 16, 20, 20, 23, 27, "cream+1")
    gable(m, 12, 15, 20, 23, 27, 4, "red", "cream+1", "red-2", "y", 1, 1.5)
    fit(m, "left", 23, 14, 27, NARROW, "wood", "blue")
    fit(m, "left", 23, 15, 12, DOOR, "wood", "teal")
    fit(m, "left", 23, 6, 12, WINDOW, "wood", "blue")
    fit(m, "right", 25, 11, 13, WINDOW, "wood", "blue")
    fit(m, "right", 25, 12, 25, NARROW, "wood", "blue")
    m.box(14, 23, 0, 23, 26, 1.5, "stone")
    shrub(m, 7, 26, "red")
    shrub(m, 27, 8, "snow")
    barrel(m, 27, 19)


def brick_house(m, t=0):
    m.box(3, 4, 0, 25, 23, 3, bricks("stone", 5))
    m.box(3, 4, 3, 25, 23, 28, bricks("red", 5), part="wall")
    m.box(2.6, 3.6, 15, 25.5, 23.5, 16.4, "cream+1", line=1)
    gable(m, 3, 4, 25, 23, 28, 11, tiles("stone-1"), bricks("red", 5), "cream+1", "y")
    chimney(m, 21, 9, 30, 41, "red")
    smoke(m, 21, 9, 43, t)
    for x in (6, 17):
        fit(m, "left", 23, x, 26, WINDOW, "cream", "blue")
    fit(m, "left", 23, 11.5, 35, ROUND, "cream", "gold")
    fit(m, "left", 23, 5, 12, WINDOW, "cream", "blue")
    fit(m, "left", 23, 15, 11, ARCH, "cream", "leaf")
    for y, z in ((7, 24), (16, 24), (11, 12)):
        fit(m, "right", 25, y, z, NARROW, "cream", "blue")
    lean_to(m, 13.5, 23, 23.5, 26.5, 15, 0.5, "leaf-1")
    steps(m, 14, 23, 23, 1.5)
    shrub(m, 7, 26, "snow", 3.5)
    potted(m, 27, 22, "gold")
    shrub(m, 27, 8)


def villa(m):
    m.box(2, 2, 0, 27, 22, 2, "stone+1")
    m.box(3, 3, 2, 26, 21, 14, "snow+1", part="wall")
    m.box(3, 3, 14, 18, 17, 26, "snow+1", part="upper")
    m.box(2.5, 2.5, 13, 27, 26, 14.6, topped(bricks("sand", 5, 5), "snow+1"))
    hip(m, 1, 1, 20, 19, 26, 7, tiles("orange"), 0.8)
    railing(m, 3, 25.6, 26.6, 25.6, 14.6)
    railing(m, 26.6, 3, 26.6, 25.6, 14.6)
    for x in (4, 12, 25):
        m.drum(x, 24.5, 0, 13, 1.5, 1.5, "snow+1")
    fit(m, "left", 21, 14, 12, PORTAL, "blue", "sea")
    fit(m, "left", 21, 6, 11, NARROW, "blue", "sea")
    fit(m, "left", 17, 5.5, 24, SHUTTERED, "snow", "sea", "blue")
    fit(m, "right", 18, 7, 24, ARCH, "snow", "blue")
    fit(m, "right", 26, 7, 12, SHUTTERED, "snow", "sea", "blue")
    potted(m, 23.5, 7, "pink", 14.6)
    m.box(14, 21, 0, 23, 29, 0.6, "blue")
    shrub(m, 7, 28, "pink", 3.5)
    shrub(m, 28, 12, "red", 3.5)


def farmhouse(m):
    m.box(3, 3, 0, 23, 22, 8, bricks("stone", 5))
    m.box(3, 3, 8, 23, 22, 17, "cream+1", part="wall")
    gable(m, 3, 3, 23, 22, 17, 14, tiles("leaf+1", 5, 4), boards("wood", 3), "wood+1", "y", 2.5)
    m.box(3, 21, 16, 23, 22.5, 17.5, "wood-1", line=0)
    fit(
        m,
        "left",
        22,
        9,
        26,
        "44444444 40000003 400e0003 40eed0e3 4eedeed3 4edededd .d.c.d.c",
        "wood",
        "gold",
    )
    fit(m, "left", 22, 14, 12, DOOR, "wood", "red")
    fit(m, "left", 22, 5, 14, WINDOW, "wood", "blue")
    fit(m, "right", 23, 7, 13, SHUTTERED, "wood", "blue", "leaf")
    m.box(12.5, 22, 28, 13.5, 27, 29, "wood")
    emblem(
        m,
        (13, 8, 39),
        "..cd... ..34... c334..4 ..33443 ..3332. ...1... ...1...",
        "gold",
        "red",
        forward=0,
    )
    bale(m, 3, 24)
    bale(m, 4, 24, 4)
    for y in (13, 19):
        m.drum(27, y, 0, 5, 2.6, 2.6, "stone+1", gloss=True)
        m.drum(27, y, 5, 7.5, 1.8, 1.4, "stone+1")


def log_cabin(m, t=0):
    for z in np.arange(1.7, 16, 3.2):
        m.roll("x", (14, 21, z), 25, 1.9, "wood", line=1)
        m.roll("y", (23, 13.5, z + 1.4), 22, 1.9, "wood", line=1)
        m.pin((23, 24.7, z + 1.4), LOG_END[::3, 1:3])
    m.box(4, 5, 0, 23, 21, 17, "wood-1", part="wall")
    gable(m, 3, 5, 24, 22, 18, 8, tiles("teal-1", 5, 4), boards("wood+1", 3), "wood+1", eave=1.4)
    m.box(24, 8, 0, 28, 15, 13, bricks("stone", 4))
    chimney(m, 26, 11.5, 13, 30)
    smoke(m, 26, 11.5, 32, t)
    fit(m, "left", 23, 13, 11, DOOR, "wood", "orange")
    fit(m, "left", 23, 5, 12, WINDOW, "cream", "gold")
    logs(m, "y", 3, 29, 4, 1)
    stump(m, 26.5, 26)
    emblem(m, (26.5, 26, 7), "...dc ..dc. 44c.. 543.. .32..", "stone", "wood", forward=0)


def boathouse(m):
    posts(m, [(x, y) for x in (4, 14, 23) for y in (5, 23)], 0, 4, "wood-1")
    m.box(2, 3, 3, 25, 24.5, 4.6, boards("wood+1", 3))
    m.box(3, 4, 4.6, 23, 20, 19, siding("blue"), part="wall")
    gable(m, 3, 4, 23, 20, 19, 9, boards("orange", 3), siding("blue"), "snow+1", "y")
    fit(m, "left", 20, 14, 15.6, DOOR, "snow", "red")
    fit(m, "left", 20, 10.5, 25, ROUND, "snow", "gold")
    m.pin(
        (8, 21, 12), grid("..4dd.. .441dd. 441.1dc 41...1c dd1.143 .dd143. ..cc3..", "snow", "red")
    )
    fit(
        m,
        "right",
        23,
        6,
        15,
        "4.4.4.4.4.4 .4.4.4.4.4. 4.4.4.4.4.4 .4d4.4.4d4. ..4.4.4.4.. ...4.4d4... ....4.4....",
        "cream",
        "orange",
        under=siding("blue"),
    )
    fit(m, "right", 23, 6, 16, "3" * 11, "wood")
    steps(m, 14, 22, 24.5, 3, "wood+1")
    barrel(m, 27, 9)
    hull(m, 7, 27, 9, "red")
    emblem(m, (13, 17, 34), "..4443..3 .4#444333 455544323 .55443..2", "gold", forward=0)


def draw(chip):
    put(chip, ground.grass(), hut, villa)
    put(chip, ground.yard(), farmhouse)
    put(chip, ground.sandy(), boathouse)
    for build in (house, brick_house, log_cabin):
        put_moving(chip, ground.grass(), build, 4, 6)
