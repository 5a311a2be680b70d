"""The larger creatures of hills and woods."""

import numpy as np

from creatures.rig import BOTH, BRIGHT, GRIN, LARGE, MEDIUM, SLEEPY, SNOUT, STERN, TINY, put
from studio.model import spline
from studio.paints import boards, fur, glow, scales, stripes
from studio.pixels import grid


def shroomp(m):
    """A toad under a toadstool, never quite awake."""
    m.ball((0, 0, 8.5), (8, 9, 8), "grass", part="body")
    m.ball((3, 0, 13), (7, 9, 5), "grass", part="body")
    m.dye("body", (7, 0, 6), (6, 7, 5.5), "cream+1")
    for s in BOTH:
        m.ball((-2, 9 * s, 4.5), (5, 3.4, 4.4), "grass")
        m.ball((2, 11 * s, 1), (4, 2.6, 1.4), "orange")
        m.tube([(5, 6 * s, 8, 2), (8, 6 * s, 4, 1.6), (8, 5 * s, 1.3, 1.6)], "grass")
        m.ball((9, 5 * s, 0.8), (2.4, 2.4, 1.2), "orange")
    m.ball(
        (-1, 0, 19),
        (12.5, 14, 10),
        "pink-1",
        [((0.1, 0, -1), (0, 0, 19.5))],
        part="cap",
        gloss=True,
    )
    for x, y, z, r in (
        (8, -4, 26, 3.2),
        (6, 8, 25, 3),
        (-2, 0, 29, 3),
        (2, -12, 23, 2.6),
        (-4, 12, 23, 3),
        (-10, -5, 24, 3.4),
        (-11, 5, 22, 2.4),
    ):
        m.dye("cap", (x, y, z), (r, r, r), "cream+1")
    m.spots("body", "leaf", (-8, 0, 9, 2.4), (-6, -5, 12, 2), (-6, 5, 11, 2), (-4, -8, 7, 1.8))
    m.eyes(15.6, 4.4, SLEEPY)
    m.mouth(11.8, GRIN)


def lampwing(m):
    """A moth that carries its own lantern."""
    for s in BOTH:
        upper = spline(
            [
                (-2, s, 17),
                (-3, 8 * s, 27),
                (-4, (19 - m.stride * 4) * s, 29 + m.stride * 3),
                (-4, 18 * s, 19),
                (-2, 3 * s, 14),
            ]
        )
        lower = spline(
            [
                (-2, s, 15),
                (-3, 13 * s, 15),
                (-4, 14 * s, 8),
                (-4, 12 * s, 2),
                (-3, 7 * s, 8),
                (-2, s, 12),
            ]
        )
        for name, wing, spot, r in (
            ("upper", upper, (-3.5, 13 * s, 23), 1),
            ("lower", lower, (-3, 10 * s, 10.5), 0.55),
        ):
            part = f"{name}{s}"
            m.sheet(wing + (name == "upper", 0, 0), "violet-1", part=part, lit=(0, 0, 1))
            m.dye(part, (-2, 4 * s, 17), (9, 15 * r**0.4, 12.5 * r**0.2), "violet")
            for size, paint in ((4.2, "pink"), (2.8, "gold"), (1.4, "violet-2")):
                m.dye(part, spot, (9, size * r, size * r), paint)
        m.blade(
            [(3, 2 * s, 24), (3, 3.5 * s, 29), (3, 7.5 * s, 31.5)],
            (0, 1.2, -s * 0.8),
            "gold",
            lit=(0, 0, 1),
        )
    m.tube(
        [(0, 0, 11, 3.4), (0, 0, 7.5, 4.4), (1, 0, 3, 1)],
        stripes(glow("gold"), glow("orange"), 2, "z"),
    )
    for y in (-3.5, 3.5, 0):
        m.ball((2 + (y == 0) * 2, y, 14.5), 3, fur("snow+1"), part="ruff")
    m.ball((3, 0, 20), (5, 7, 5.4), "cream+1")
    m.eyes(20.8, 3.2, BRIGHT, "pink")
    m.mouth(17.8, TINY)


def daubtail(m):
    """A fox whose tail is a paintbrush."""
    m.ball((-2, 0, 9), (7.5, 5, 5), "orange", part="body")
    m.ball((5, 0, 18), (6.5, 8.2, 6.4), "orange", part="head")
    m.tube([(8, 0, 16, 3), (10.5, 0, 15.6, 2)], "orange", part="head")
    m.dye("head", (9, 0, 12.8), (10, 14, 4.2), "cream+2")
    m.tube([(2, 0, 12, 4.2), (5, 0, 9.5, 2.6), (6, 0, 7, 0.8)], "teal", line=1)
    for s in BOTH:
        m.tube([(6, 6 * s, 15.5, 2.3), (5.6, 9.6 * s, 14.8, 0.5)], "cream+1", part="head")
        m.tube(
            [(3, 4.5 * s, 22, 3.2), (3, 6.5 * s, 26, 2.5), (3, 8 * s, 30.5, 0.5)],
            "orange",
            part="ear",
        )
        m.dye("ear", (6, 6 * s, 25), (2.6, 1.6, 3), "red-1")
        m.dye("ear", (3, 8 * s, 31), (4, 4, 3.2), "coal")
    for x in (-2, -6):
        m.dye("body", (x, 0, 14), (1.1, 9, 4), "orange-2")
    m.dye("head", (-2, 0, 20), (4, 1.2, 6), "orange-2")
    m.tube([(-8, 0, 10, 1.8), (-12, 6, 9, 1.8), (-13, 10, 12, 2)], "orange")
    m.drum(-13, 10, 12.5, 16, 2.9, 2.9, "gold")
    m.tube(
        [(-13, 10, 17, 2.6), (-13, 10.5, 21, 4.4), (-13, 10.5, 26, 3), (-13, 14, 30, 0.5)],
        boards("cream+1", 2.5),
        part="tail",
    )
    m.dye("tail", (-13, 12, 30), (12, 12, 8.5), fur("teal"))
    m.dye("tail", (-10, 12, 22), (9, 1.2, 3.4), "teal")
    m.legs((3, -6), 3.4, 8, 1.8, "orange", "cream+1")
    m.eyes(19.4, 4, BRIGHT, "teal")
    m.mouth(15.4, SNOUT)


def cairnox(m):
    """An ox of boulders on which a meadow grows."""
    m.ball((-7, 0, 19), (15, 12, 11), "stone", part="body")
    m.ball((1, 0, 22), (11, 13, 12), "stone-1", part="body")
    for x, y, z, r in (
        (2, 0, 33, 8),
        (6, 5, 30, 5),
        (6, -5, 30, 5),
        (-8, 0, 30, 8),
        (1, 9, 32, 6),
        (1, -9, 32, 6),
        (-15, 4, 26, 5),
        (-15, -4, 26, 5),
        (-7, 9, 27, 5),
        (-7, -9, 27, 5),
    ):
        m.ball((x, y, z), (r * 1.2, r * 1.1, r * 0.75), fur("grass"), part="moss")
    m.tube([(-3, 2, 38, 2), (-4, 3, 45, 1.4)], "wood")
    m.card(
        (-4, 3, 47),
        grid(
            """
        .....4554.......
        ...45554443.....
        ..4454443433.44.
        ...3433323344543
        .4554222b2443433
        4544443cb.232322
        343333232cb.22..
        .2322bbccb......""",
            "pink",
            "wood",
        ),
        forward=3,
    )
    m.ball((14, 0, 21.5), (7.5, 9.5, 8.5), "stone+1", part="head")
    m.ball((19.5, 0, 16), (4.6, 6.4, 4.2), "sand")
    for s in BOTH:
        m.tube(
            [
                (12, 7 * s, 27, 2.8),
                (11, 15 * s, 28, 2.6),
                (12, 20 * s, 33, 1.9),
                (13, 19 * s, 41, 0.6),
            ],
            "gold",
            gloss=True,
        )
        for x, r in ((5, 5.2), (-14, 4.4)):
            m.stone((x, 11 * s, 18), r * 1.45)
            m.stone((x + 1, 10.5 * s, 8.5), r * 1.1)
            m.drum(x + 1 + m.stride * s * 3, 10.5 * s, 0, 4, r + 0.4, r - 0.4, "coal+1")
        m.face(2.4 * s, 17, grid("0 1", "sand"))
    m.tube([(-21, 0, 21, 1.4), (-25, 0, 17, 1.1), (-26, 0, 11, 2.2)], "grass")
    m.eyes(23.4, 4.4, STERN, "orange")
    m.mouth(14, GRIN)
    for point in ((9, 4, 38), (6, 12, 34), (8, -6, 36), (-13, -6, 33), (-8, 12, 31)):
        m.pin(point, grid(".5. 5d5 .5.", "snow", "gold"))


def thistusk(m):
    """A boar with a mane of thistles."""
    m.ball((-6, 0, 19), (17, 13, 12), fur("wood-1"), part="body")
    for x in (-6, -12, -17):
        m.dye("body", (x, 0, 26), (1.4, 20, 12), "sand")
    for x, z, size in ((6, 31, 1), (-3, 31, 0.9), (-12, 28, 0.7)):
        m.ball((x, 0, z), (6 * size, 8 * size, 5 * size), scales("leaf"))
        for a in np.linspace(-1.1, 1.1, 7):
            m.spike(
                (x, np.sin(a) * 5 * size, z + 2),
                np.array([-3, np.sin(a) * 12, np.cos(a) * 16]) * size,
                2.4,
                "violet" if round(a * 2.7) % 2 else "pink",
            )
    m.ball((11, 0, 19), (10, 11, 10), fur("wood"), part="head")
    m.tube([(16, 0, 16, 6), (21, 0, 15, 4.8)], "wood", part="head")
    m.roll("x", (25, 0, 15), 2.4, 4.8, "pink")
    m.ears(9, 8, 26, 8, 3, "wood-1", "pink", 1)
    for s in BOTH:
        m.tube(
            [
                (19, 5 * s, 12, 2.2),
                (22, 10 * s, 13, 2.2),
                (23, 13 * s, 19, 1.5),
                (22, 12 * s, 25 + m.raised * 2, 0.5),
            ],
            "cream+1",
        )
        m.face(1.8 * s, 15, grid("1 0", "pink"))
    m.legs((6, -14), 8, 12, 3.6, "wood-1", "coal+1")
    m.tube([(-22, 0, 22, 1.2), (-26, 2, 26, 1), (-25, 3, 30, 2.6)], "violet")
    m.eyes(23.4, 5, STERN, "red")


def hivebear(m):
    """A cub that wears a beehive."""
    m.ball((0, 0, 8), (6.4, 7.4, 6.6), fur("wood"), part="body")
    m.dye("body", (5, 0, 7), (3.6, 4.4, 4.4), "sand+1")
    m.ball((1.5, 0, 17), (6.6, 8, 5.8), fur("wood"), part="head")
    m.ball((7, 0, 15.4), (2.6, 3.2, 2.3), "sand+1", line=0)
    for s in BOTH:
        m.ball((1, 7.6 * s, 21.4), 2.5, "wood", part="ear", line=1)
        m.dye("ear", (3.4, 7.6 * s, 21.4), (1.4,) * 3, "sand+1")
    for z, radius in ((23, 6.2), (26, 5.4), (28.6, 3.8), (30.4, 2)):
        m.ball((0, 0, z), (radius, radius, 2), "gold", line=1)
    m.tube([(4, 4, 22, 1.2), (5.6, 5.4, 18, 1.3)], "gold+1", gloss=True, line=0)
    m.emblem((0, 11, 28 + m.stride), ".ww. 4#4# 3#3.", "gold")
    m.ball((-6.6, 0, 5), 2.2, "sand+1")
    m.arms(2, 6, 11, 5.4, 2.3, "wood", 2.3)
    m.feet(4.2, "wood-1", 2.1)
    m.face(0, 26, grid("00 00", "wood"))
    m.marking(
        9, "..aaaa.. .a5544a. .a4e43a. aee4eddb aeeeddcb adeddccb .adcccb. ..aaaa..", "gold", "blue"
    )
    m.eyes(18.6, 3.8)
    m.mouth(15.2, SNOUT)


def stagelabra(m):
    """A deer whose antlers are candlesticks."""
    m.ball((-4, 0, 10), (7.6, 4.6, 4.4), "wood", part="body")
    m.spots("body", "cream+1", *((x, y, 13, 1.2) for x in (-3, -7) for y in (-2.6, 2.6)))
    m.tube([(1, 0, 11, 3.4), (3, 0, 15, 2.8)], fur("cream+1"), line=1)
    m.ball((4, 0, 18.4), (4.8, 5.6, 4.2), "wood", part="head")
    m.ball((8.4, 0, 17), (2.4, 2.4, 1.9), "cream+1", line=0)
    m.ears(3, 4.6, 19.6, 5, 1.6, "wood", "pink", 3)
    for s in BOTH:
        m.tube(
            [(3, 2 * s, 22, 0.8), (3, 5 * s, 23, 0.8), (3, 9 * s, 23, 0.8), (3, 10 * s, 24.6, 0.8)],
            "gold",
            line=1,
        )
        for y, z in ((4.4, 28), (10, 28.4)):
            m.emblem(
                (3, y * s, z),
                (".d. de. df." if m.stride else ".d. .ed dfd") + " .4. .4. .3. DDC",
                "cream",
                "orange",
                "gold",
                forward=0,
            )
    m.spike((-11, 0, 11), (-2, 1, 4), 1.8, "cream+1")
    m.legs((1, -8), 2.8, 8, 1.2, "wood", "gold")
    m.eyes(19.2, 2.9)
    m.mouth(17, TINY)


def elderoot(m):
    """A myrtle tree out for a walk, with its birdhouse."""
    m.tube([(0, 0, 12, 9.6), (0, 0, 22, 8.6), (0, 0, 32, 9)], boards("wood", 3), part="trunk")
    m.legs((0,), 6, 10, 4, boards("wood-1", 3))
    for s in BOTH:
        m.spike((2, 7 * s, 2), (5, 6 * s, -1.4), 2.2, "wood-1")
    for s, hand in zip(BOTH, m.arms(0, 8, 26, 15, 2.8, "wood", 1.8, droop=0.15)):
        for way in ((1, 3 * s, 4), (2, 4 * s, -2)):
            m.spike(hand, way, 1.3, "wood")
        if s < 0:
            m.emblem(
                hand - (0, 0, 7),
                "....b.... ...443... ..44332.. .4433322. 4.eeedd.2 ..eaadd.. ..eaadd.. ..eeddc..",
                "red",
                "cream",
            )
    for x, y, z, r in (
        (-3, 0, 45, 9),
        (0, -11, 40, 8),
        (0, 11, 40, 8),
        (-8, -5, 37, 8),
        (-8, 6, 38, 8),
        (6, -4, 40, 6.6),
        (6, 5, 40.6, 6),
    ):
        m.ball((x, y, z), (r, r * 1.1, r * 0.85), scales("leaf"), line=1)
    for point in (
        (12, -4, 43),
        (8, 11, 44),
        (6, -14, 43),
        (5, 2, 50),
        (-13, -11, 41),
        (-6, -18, 42),
        (-9, -5, 49),
    ):
        m.pin(point, grid(".5. 5d5 .5.", "snow", "gold"))
    for y in (-4, -1.4, 1.4, 4):
        m.spike((8.4, y, 18), (2, y * 0.2, -9 + abs(y)), 2.2, "grass")
    m.ball((9, 0.4, 24), (2.4, 1.8, 2.8), "wood+1")
    m.eyes(27.4, 4.4, "0000. .#### .#4w# ..##.")
    m.mouth(20, GRIN)


def draw(enemy):
    put(enemy, MEDIUM, shroomp, lampwing, daubtail, hivebear, stagelabra)
    put(enemy, LARGE, cairnox, thistusk, elderoot)
