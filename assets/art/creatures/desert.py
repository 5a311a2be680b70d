"""The creatures of the desert."""

import numpy as np

from creatures.rig import BOTH, LARGE, LIT, MEDIUM, RINGED, SNOUT, STERN, TINY, put
from studio.paints import fur, glow, lined, stripes


def hourmadillo(m):
    """An armadillo whose shell is an hourglass."""
    m.ball((-2, 0, 6), (10, 8, 7), stripes("rock", "rock-1", 2.4, "x"), [((0, 0, -1), (0, 0, 3))])
    m.emblem(
        (-3, 0, 21),
        """
        DEEEEEEEEDDDC
        CCCCCCCCCCCBB
        .D5w555554.B.
        .D5weeeed4.B.
        .D.5eeed4..B.
        .D..5ed4...B.
        .D...54....B.
        .D..55e4...B.
        .D.5w5e54..B.
        .D5w5eed54.B.
        .D5eeeeddd.B.
        DEEEEEEEEDDDC
        CCCCCCCCCCCBB""",
        "sea",
        "gold",
        "wood",
        forward=3,
    )
    m.ball((8, 0, 8), (4.6, 5.4, 4.4), "skin", part="head")
    m.tube([(10, 0, 7, 2.8), (14, 0, 6, 1.4)], "skin", part="head")
    m.dye("head", (8, 0, 13), (5, 3, 2.6), "rock-1")
    m.ears(7, 3.8, 11, 5.4, 1.7, "skin", "pink", 0.8)
    m.spike((-11, 0, 4), (-6, 6, -1), 2.2, stripes("rock", "rock-1", 2, "x"))
    m.legs((4, -7), 5, 4, 1.7, "skin-1")
    m.eyes(9, 3)
    m.mouth(6, TINY)


def steamel(m):
    """A camel whose hump is a boiler."""
    m.ball((-4, 1, 11), (8, 5.4, 4.4), "sand", part="body")
    m.dye("body", (-5, 1, 14), (5.6, 9, 5), stripes("red", "teal", 1.6, "z"))
    m.ball((-5, 2, 17), 5.4, lined("orange", "orange-2", 4, start=0.4), gloss=True)
    m.drum(-5, 3, 21, 26, 1.5, 1.5, "coal+1")
    m.drum(-5, 3, 26, 27, 2.3, 2.3, "gold")
    m.emblem((-5, 4 + m.stride, 30), ".55.. 55554 .443.", "snow")
    m.tube([(2, 0, 11, 3), (6, -2, 13, 2.4), (6, -2, 20, 2.4)], "sand", part="body")
    m.ball((7, -2, 22), (4, 4.8, 3.8), "sand", part="body")
    m.ball((11, -2, 20.4), (2.8, 3.2, 2.2), "cream+1", line=1)
    m.ball((6, -2, 26), (2.2, 2.6, 1.4), fur("wood"))
    m.spike((-12, 1, 12), (-2, 1, -6), 1.1, "wood")
    m.legs((1, -8), 3.2, 9, 1.4, "sand", "wood-1")
    m.eyes(23, 2.4, "## w#", aside=-2)
    m.mouth(20, aside=-2.6)


def rugray(m):
    """A manta that is a flying carpet."""
    flap = 4 - m.stride * 8 + m.raised * 4
    for s in BOTH:
        tip, part = np.array([-2, 20 * s, 14 + flap]), f"wing{s}"
        m.sheet(
            [(1, 0, 7), (0, 8 * s, 8 + flap * 0.3), tip, (-4, 9 * s, 24 + flap * 0.3), (-5, 0, 28)],
            "gold",
            part=part,
            **LIT,
        )
        for size, paint in ((1, "red-1"), (0.62, "gold"), (0.5, "teal-1"), (0.2, "cream")):
            m.dye(part, (-2, 3 * s, 17), np.array([30, 13, 8.6]) * size, paint)
        m.emblem(tip - (0, -s, 2.4), ".4. 443 4.3", "gold")
        m.tube([(5, 4 * s, 12, 1.6), (8, 5.4 * s, 9, 1.4), (9, 4 * s, 6.6, 0.8)], "blue", line=1)
    m.ball((2, 0, 14), (6, 6.6, 5), "blue", part="head")
    m.dye("head", (6, 0, 10), (6, 6, 2.8), "cream+1")
    m.tube([(-5, 0, 14, 1), (-9, 4, 7, 0.8), (-8, 9, 3, 0.7), (-8, 11, 1.6, 1.6)], "gold", line=1)
    m.eyes(15, 3.2, RINGED)
    m.mouth(11.6)


def sphinxpress(m):
    """A sphinx with an engine's lamp and fender."""
    m.ball((-8, 0, 14), (17, 11, 9), lined("sand", "sand-1", 6, "x"), part="body")
    for s in BOTH:
        for x, r in ((-16, 8), (-2, 6)):
            m.roll("y", (x, 11 * s, r), 3, r, "red")
            m.roll("y", (x, 12.4 * s, r), 1.4, r * 0.55, "gold", line=1)
        m.tube(
            [
                (4, 9 * s, 14, 4.4),
                (10, 10 * s, 5 + m.raised * 7, 3.6),
                (18, 10 * s, 3.4 + m.raised * 10, 3.6),
            ],
            "sand",
        )
        m.ball((6, 10 * s, 28), (4.4, 5, 11), stripes("blue", "gold", 2.6, "z"))
    m.box(10, -6, 0, 21, 6, 14, stripes("red", "red-2", 2, "y"), [((1.2, 0, 1), (11, 0, 14))])
    m.ball((5, 0, 35), (9, 12.4, 10), stripes("blue", "gold", 2.6, "z"), part="cloth")
    m.ball((10, 0, 31), (7, 8, 8), "sand", part="head")
    m.ball((16, 0.4, 28), (2.4, 3.8, 2.6), "cream+1", line=0)
    m.ears(6, 7.6, 42, 6, 2.6, "sand", "pink")
    m.roll("x", (12, 0, 42), 5, 4, "coal+1")
    m.roll("x", (14.4, 0, 42), 1, 2.8, glow("gold", 5), line=0)
    m.drum(-10, 0, 20, 38, 2.6, 2.6, "coal+1")
    m.drum(-10, 0, 38, 40, 4, 4, "gold")
    m.ball((-12, 2, 44 + m.stride * 2), (4, 5, 3), "snow+1")
    m.tube([(-24, 0, 16, 1.4), (-28, 3, 22, 1.2), (-26, 5, 28, 2.4)], "sand")
    m.eyes(33, 4, STERN, "teal")
    m.mouth(27.8, SNOUT)


def draw(enemy):
    put(enemy, MEDIUM, hourmadillo, steamel, rugray)
    put(enemy, LARGE, sphinxpress)
