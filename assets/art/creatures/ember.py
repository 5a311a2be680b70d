"""The creatures of the volcano and the arena."""

import numpy as np

from creatures.rig import BOTH, BRIGHT, FANGS, GRIN, KEEN, LARGE, MEDIUM, SNOUT, STERN, put
from studio.paints import bricks, fur, glow, lined, stripes
from studio.pixels import grid


def geyseal(m):
    """A seal that balances a geyser."""
    m.tube(
        [(2, 0, 13, 5), (1, 0, 6.4, 6.6), (-6, 5, 4, 4.2), (-9, 11, 4.6, 2)], "stone+1", part="body"
    )
    m.ball((3, 0, 16), (5.8, 6.6, 5), "stone+1", part="body", gloss=True)
    m.spots(
        "body",
        "stone-1",
        (-4, -3, 11, 1.5),
        (-5, 2, 9, 1.4),
        (-1, -6, 7, 1.4),
        (1, 6.4, 8, 1.3),
        (-2, -2, 19, 1.4),
    )
    for way in ((-1, 3, 5 - m.stride * 2), (0, 5, 0)):
        m.spike((-9, 11, 4.6), way, 2, "stone")
    m.arms(3, 5.4, 6, 6.4, 2, "stone", 1.6)
    top = 27 + m.stride + m.raised * 2
    m.tube([(3, 0, 21, 1), (3, 0, top, 2.2)], stripes("sea+1", "sea+2", 2, "z"), line=1)
    for y, z, r in ((-4.6, 0, 2.4), (4.6, 0, 2.4), (0, 1.6, 3.2), (-7.6, -3, 1.2), (7.6, -3, 1.2)):
        m.ball((3, y, top + z), r, "sea+2", line=1)
    m.hoop((2, 0, 12), (5.4, 0, -1), (0, 5.8, 0), 1.3, stripes("red", "snow+1", 2.4, "y"))
    m.marking(6, "..44..44. 443.443.4 ......... .33..33.. 3..33..33", "sea")
    m.eyes(17, 3.6, BRIGHT, "sea")
    m.mouth(14, SNOUT)


def coilion(m):
    """A lion whose mane is a copper coil."""
    m.ball((-5, 0, 9), (8, 5, 4.8), "gold", part="body")
    for x in (-5, -9):
        m.dye("body", (x, 0, 13), (1, 9, 4), "blue")
    m.hoop((2, 0, 19), (0, 8, 0), (0, 0, 7.6), 2.2, "coal+1", line=0)
    for turn in np.arange(0, 6.2, 0.45):
        way = np.array([0, np.sin(turn), np.cos(turn)])
        m.tube(
            [
                (*(3, 0, 19) + way * 6.4, 1.4),
                (*(2.6, 0, 19) + way * 10, 1.5),
                (*(-1.6, 0, 19) + way * 8, 1.4),
            ],
            "orange-1",
            gloss=True,
            line=1,
        )
    m.ball((5, 0, 18.6), (5.4, 6.4, 5.8), "gold", part="head")
    m.ball((9.6, 0.4, 16.4), (2, 3.2, 2.2), "cream+1", line=0)
    m.tube([(-12, 0, 10, 0.9), (-15, 6, 11, 0.9), (-15, 9, 15, 0.9)], "gold", line=1)
    m.emblem((-15, 9.6, 18), "..54 .54. 5443 .43. 43..", "sea")
    m.legs((2, -9), 3.6, 7, 2, "gold", "cream+1")
    m.eyes(20, 3.3, KEEN, "sea")
    m.mouth(16.4, SNOUT)


def kilnodon(m):
    """A saurian that is a brick kiln."""
    m.ball((-3, 0, 19), (14, 14, 15), bricks("red", 6, 4), part="body")
    m.dye("body", (10, 0, 13), (8, 8.4, 9), "cream")
    m.dye("body", (10, 0, 12), (8, 6.2, 7.4), glow("orange", 3))
    m.dye("body", (10, 0, 10), (8, 4, 5), glow("gold", 4 + m.stride))
    m.tube(
        [(-12, 2, 12, 7), (-20, 9, 7, 5), (-23, 18, 9, 2.6), (-22, 21, 15, 1)], bricks("red", 5, 4)
    )
    for x, y, top in ((-8, 6, 44), (-14, -3, 36)):
        m.drum(x, y, 26, top, 3.4, 3, bricks("stone", 4))
        m.drum(x, y, top, top + 1.6, 4, 4, "stone+1")
        m.emblem(
            (x, y, top + 5),
            "..3.. .343. 34e43 3efe3" if m.stride else ".3... .34.3 34e43 3efe3",
            "orange",
            "gold",
            forward=0,
        )
    m.ball((8, 0, 37), (9, 9.4, 7.6), "red", part="head", gloss=True)
    m.ball((16, 0, 35.4 + m.raised), (7, 7, 4), "red", part="head")
    m.ball((14, 0, 30.4 - m.raised * 2), (7, 6.4, 2.6), "cream")
    for s in BOTH:
        m.spike((6, 5 * s, 42), (-3, 3 * s, 7), 2.2, "cream+1")
        m.face(2.6 * s, 37, grid("0", "red"))
    m.arms(6, 11, 24, 8, 2.8, "red-1", 2.4)
    m.legs((-1,), 10, 11, 4.6, "red-1", "cream")
    m.eyes(40.6, 5.2, STERN)
    m.mouth(33.4, FANGS)


def champeetle(m):
    """A horned beetle in a champion's belt."""
    m.ball((-4, 0, 23), (10, 14, 16), "leaf", gloss=True, part="shell")
    m.dye("shell", (-14, 0, 23), (9, 0.8, 20), "coal")
    m.spots("shell", "gold", (-12, -6, 28, 3), (-12, 6, 28, 3), (-11, -7, 18, 2), (-11, 7, 18, 2))
    m.ball((2, 0, 22), (8.4, 10.4, 12), lined("sand", "sand-2", 4.4))
    m.hoop((1, 0, 15), (8.6, 0, 0), (0, 10.6, 0), 2.2, "red")
    m.ball((11, 0, 15), (1.8, 5.4, 4.4), "gold", gloss=True)
    m.pin((13, 0.4, 15), grid(".4. 4w3 .2.", "red"))
    m.ball((5, 0, 34), (7, 8.4, 6.4), "leaf", gloss=True)
    for s in BOTH:
        m.tube(
            [(6, 4 * s, 38, 2.4), (7, 9 * s, 44, 2.2), (7, 8 * s, 50, 1.6), (7, 3 * s, 53, 0.6)],
            "wood",
            gloss=True,
        )
        m.spike((7, 9 * s, 45), (0, -5 * s, 1), 1.5, "wood")
        lift = m.raised * 5 + m.stride * s * 2
        m.tube(
            [(0, 11 * s, 30, 4.4), (2, 19 * s, 27 + lift, 3.4), (4, 20 * s, 35 + lift, 2.8)],
            "leaf",
            gloss=True,
        )
        m.ball((4, 20 * s, 38 + lift), 3.8, "red", gloss=True)
        m.tube([(3, 10 * s, 21, 1.8), (5, 15 * s, 18, 1.6), (8, 11 * s, 16, 1.8)], "leaf")
    m.legs((1,), 6.4, 11, 3.2, "leaf", "red")
    m.eyes(35, 4.2, STERN)
    m.mouth(30.6, GRIN)


def gongaroo(m):
    """A kangaroo whose pouch is a gong."""
    m.tube([(2, 0, 32, 6), (0, 0, 17, 11)], "orange", part="body")
    m.tube(
        [(-6, 2, 11, 6), (-15, 9, 4.6, 4), (-20, 18, 6, 1.6)], stripes("orange", "orange-2", 4, "y")
    )
    m.dye("body", (7, 0, 29), (4, 4.6, 7), fur("cream+1"))
    for z in (20, 25, 30):
        m.dye("body", (-10, 0, z), (9, 9, 1), "orange-2")
    for s in BOTH:
        m.ball((-1, 9.6 * s, 10), (7, 4.6, 7.6), "orange")
        m.ball((6 + m.stride * s * 3, 10 * s, 2), (8.4, 3.2, 2.4), "wood-1")
    m.roll("x", (11, 0, 16), 2, 10, "wood-1")
    m.roll("x", (12, 0, 16), 1.6, 8.6, "gold+1", line=1)
    m.ball((12.6, 0, 16), (2, 3.4, 3.8), "gold", gloss=True)
    m.ball((5, 0, 40), (6.4, 7.4, 6), "orange", part="head")
    m.ball((11.4, 0.4, 38), (4, 3.8, 2.8), "cream+1", line=0)
    m.dye("head", (4, 0, 44), (12, 12, 1.2), "teal")
    m.ears(3, 4.6, 44, 10, 2.6, "orange", "pink", 0.55)
    for hand in m.arms(3, 6, 30, 10, 2.3, "orange", 2.2, droop=0.1):
        m.tube([(*hand - (0, 0, 2), 0.8), (*hand + (1, 0, 8), 0.8)], "wood", line=1)
        m.ball(hand + (1, 0, 9), 2.8, "red", gloss=True)
    m.eyes(41.2, 4, KEEN, "teal")
    m.mouth(38, SNOUT)


def draw(enemy):
    put(enemy, MEDIUM, geyseal, coilion)
    put(enemy, LARGE, kilnodon, champeetle, gongaroo)
