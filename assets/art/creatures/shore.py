"""The creatures of beaches, the open sea and the pirates' ship."""

import numpy as np

from creatures.rig import BOTH, BRIGHT, FANGS, KEEN, LARGE, LIT, MEDIUM, STERN, put
from studio.model import unit
from studio.paints import boards, glow, lined, scales, stripes
from studio.pixels import grid


def clampion(m):
    """A crab that defends the sandcastle on its back."""
    m.ball((1, 0, 9.5), (7, 10, 6.5), "red", part="body")
    m.dye("body", (4, 0, 3), (9, 9, 4), "cream+1")
    m.card(
        (0, 0, 22),
        grid(
            """
        ........2eed......
        ........2dddcc....
        ........2dc.......
        .....55.45.43.....
        .....54444433.....
        ..e..23333222..d..
        .edc..444332..ddc.
        edddc.441332.dddcc
        .443..441332..432.
        .4135554444333312.
        .4434434443323322.
        .4434441103322322.
        .4433341003332222.
        .3333331003222222.""",
            "sand",
            "blue",
        ),
    )
    for s, size, z in ((1, 5, 10 + m.raised * 7), (-1, 4.6, 13 + m.raised * 5 - m.stride * 3)):
        m.tube([(0, 8 * s, 8, 1.8), (2, 14 * s, z - 4, 1.8)], "red")
        m.tube(
            [
                (3, 17 * s, z - 2, size * 0.8),
                (3, 20 * s, z + 3, size * 0.55),
                (3, 17.5 * s, z + size + 4, 0.7),
            ],
            "red",
            gloss=True,
            part=f"claw{s}",
        )
        m.tube(
            [(3, 15 * s, z - 1, 2), (3, 12.8 * s, z + 3, 1.6), (3, 14 * s, z + 6.5, 0.5)],
            "red",
            part=f"claw{s}",
        )
        m.dye(f"claw{s}", (3, 16 * s, z + 10), (9, 9, 5), "cream+1")
        for x in (3, -3):
            m.tube([(x, 5 * s, 5, 1.5), (x, 9 * s, 3.5, 1.4), (x, 10 * s, 0.5, 0.7)], "red")
    m.marking(10, "...4....... ..454...ee. 4455433.dc. .44333..... .43.32..e..", "gold", "cream")
    m.eyes(11, 4, KEEN, "snow")
    m.mouth(7.4)


def maelwyrm(m):
    """A sea serpent with a crown of coral."""
    m.tube(
        [
            (3, 0, 38, 5),
            (-2, 0, 29, 5.5),
            (4, 0, 17, 7.5),
            (2, 2, 8, 8),
            (-10, 8, 6.5, 6.5),
            (-17, 14, 10, 4),
            (-16, 16, 17, 2),
        ],
        scales("teal"),
        part="body",
    )
    for centre, radii in (((10, 0, 13), (7, 5.6, 13)), ((4, 0, 28), (5, 3.8, 9))):
        m.dye("body", centre, radii, stripes("cream+1", "cream", 2.5, "z"))
    m.sheet(
        [(-16, 16, 15), (-13, 10, 21), (-13, 10, 27), (-16, 16, 23), (-19, 22, 29), (-19, 22, 21)],
        boards("pink", 3),
        lit=(0, 0, 1),
    )
    m.sheet(
        [
            (0, 0, 46),
            (-8, 0, 47),
            (-6, 0, 41),
            (-13, 0, 38),
            (-9, 0, 33),
            (-14, 0, 28),
            (-8, 0, 24),
            (-11, 0, 18),
            (-2, 0, 15),
        ],
        "pink",
        lit=(0, 0, 1),
    )
    m.ball((5, 0, 40), (8.5, 9, 7.2), "teal", part="head", gloss=True)
    m.ball((12.5, 0, 38), (6, 5, 3.4), "teal", part="head")
    m.dye("head", (12, 0, 33), (12, 9, 3.6), "cream+1")
    for s in BOTH:
        m.tube([(3, 4 * s, 45, 1.8), (1, 7 * s, 49, 1.4), (0, 7 * s, 53, 0.7)], "red")
        m.tube([(1, 6.5 * s, 48, 1.2), (0, 11 * s, 50.5, 0.7)], "red")
        m.sheet(
            [
                (3, 6 * s, 42),
                (1, 15 * s, 45),
                (1.5, 12 * s, 41),
                (1, 16 * s, 38),
                (1.5, 12 * s, 37),
                (1.5, 13 * s, 33),
                (3, 6 * s, 37),
            ],
            "pink",
            lit=(0, -s, 1),
        )
        m.face(2 * s, 39.6, grid("0", "teal"))
    m.eyes(42.6, 4.6, STERN)
    m.mouth(36.4, FANGS)
    m.arms(6, 6, 19, 12, 2.8, "teal", 0.7)


def jellibrella(m):
    """A jellyfish that is an umbrella; it rains inside."""
    m.ball(
        (0, 0, 17),
        (10, 12.6, 11),
        stripes("blue+1", "sea+2", 6.4),
        [((0, 0, -1), (0, 0, 17))],
        gloss=True,
    )
    for turn in np.arange(0, 6.2, 0.52):
        m.ball((9 * np.cos(turn), 11.4 * np.sin(turn), 16.6), 2.2, "pink+1", line=1)
    m.drum(0, 0, 28, 31, 1.2, 0.6, "gold")
    m.tube(
        [(0, 0, 16, 1.1), (0, 0, 5, 1.1), (0, 2, 1.4, 1.1), (0, 5, 2, 1.1), (0, 5.4, 4.6, 1.1)],
        "gold",
    )
    for y in (-8, -4.4, 8):
        m.tube(
            [
                (0, y + np.sin(z * 0.6 + m.stride * 2 + y) * 1.1, z, 1)
                for z in range(16, 3 + int(abs(y) // 3), -2)
            ],
            "violet+1",
            line=1,
        )
    for y, z in ((4, 10), (-12, 9), (12, 7)):
        m.emblem((3, y, z - m.stride * 2), ".4. 453 .3.", "sea")
    m.eyes(22.6, 4, BRIGHT, "blue")
    m.mouth(20)


def anchorus(m):
    """A walrus whose tusks are an anchor."""
    m.tube(
        [(3, 0, 30, 11), (1, 0, 16, 15), (-12, 4, 10, 10), (-22, 10, 7, 4.6)],
        "violet-1",
        part="body",
    )
    for z in (12, 18):
        m.dye("body", (10, 0, z), (9, 12, 0.7), "violet-2")
    m.spots(
        "body", "violet", (-11, -5, 24, 2.4), (-15, -2, 17, 3), (-6, -12, 22, 2), (-8, 5, 28, 2.4)
    )
    for way in ((-4, 8, 7), (-7, -2, 9)):
        m.spike((-22, 10, 7), way, 4, "violet-1")
    m.ball((6, 0, 37), (10, 11, 9), "violet-1", part="body")
    for s in BOTH:
        m.ball((14.6, 4 * s, 34), (4, 5.2, 3.8), scales("cream+1", 3, 2))
        m.tube(
            [
                (16, 3 * s, 31, 1.9),
                (18, 2.2 * s, 20, 1.8),
                (18, 3 * s, 12, 1.8),
                (18, 8 * s, 11.6, 1.7),
                (18, 11.6 * s, 16, 1.5),
            ],
            "stone+1",
            gloss=True,
            part="anchor",
        )
        m.spike((18, 11.4 * s, 15), (0, 1.4 * s, 6), 2.8, "stone+1", part="anchor")
    m.tube([(19, -6, 25, 1.3), (19, 6, 25, 1.3)], "gold")
    m.ball((17, 0, 37.4), (1.8, 2.6, 1.6), "coal")
    m.arms(4, 13, 13, 14, 4.4, "violet-1", 3, droop=0.9)
    m.drum(5, 0, 44, 47, 7.4, 7.4, "blue")
    m.ball((4.6, 0, 48.6), (9, 9, 2.6), "snow+1")
    m.ball((11, 0, 44.6), (4.4, 6.4, 1), "coal")
    m.marking(
        24,
        "...444... ...4.4... ...443... .4444333. ....4.... 4...4...3 44..4..33 .4444333. ...433...",
        "gold",
    )
    m.eyes(40.4, 5, STERN, "sea")


def cannonpuff(m):
    """A pufferfish whose mouth is a cannon."""
    size = 10.6 + m.raised
    m.ball((0, 0, 14), size, "gold", part="body", gloss=True)
    m.dye("body", (3, 0, 5), (13, 13, 7), "cream+1")
    m.spots(
        "body",
        "orange-1",
        *((x, y, 21, 1.8) for x, y in ((-7, -3), (-3, -7), (-7, 4), (0, 8), (-1, 0))),
    )
    for turn in np.arange(0, 6.2, 0.7):
        for back in (0, -0.7):
            way = unit((back, np.sin(turn + back), np.cos(turn + back)))
            m.spike((0, 0, 14) + way * 10, way * (4 + m.raised * 2), 1.5, "orange")
    m.tube([(9, 0, 11, 3.6), (15, -1, 11, 3.4)], "coal+1", gloss=True)
    m.roll("x", (17.6, -1, 11), 2.4, 4.6, "stone")
    m.roll("x", (18.6, -1, 11), 1, 3, glow("orange") if m.raised else "coal-2", line=0)
    m.blade([(-10, 0, 14), (-14, 4 + m.stride * 3, 14), (-18, 9, 15)], (0, 0, 4.4), "red", **LIT)
    m.tube([(0, 0, 24, 0.7), (-1, 1, 29, 0.7), (-1, 3, 30, 0.7)], "cream")
    m.emblem((-1, 4, 30.6), "3.4 .5. 4.3", "orange")
    m.eyes(18, 4.6, KEEN, "red")


def brumewhale(m):
    """A whale of fog, with a lantern on its spout."""
    m.tube(
        [(8, 0, 19, 15), (-4, 4, 17, 14), (-14, 14, 15, 8), (-17, 21, 22, 4), (-17, 22, 28, 2.4)],
        "blue+1",
        part="body",
    )
    m.dye("body", (14, 0, 6), (20, 20, 10), lined("snow+1", "snow", 3, "y"))
    m.spots(
        "body",
        "violet+1",
        (2, 10, 30, 3),
        (-5, -6, 28, 3.4),
        (-10, 2, 27, 2.4),
        (0, -12, 24, 2),
        (-3, 15, 25, 2),
    )
    for s in BOTH:
        m.tube(
            [
                (-17, 22, 28, 2),
                (-17 + s * 3, 22 + s * 4, 32, 3),
                (-17 + s * 5, 22 + s * 8, 33 + m.stride * 3, 0.8),
            ],
            "blue+1",
        )
    m.arms(6, 13, 13, 10, 3.4, "blue", 1.2, droop=0.2)
    for x, y, r in (
        (14, -9, 4.6),
        (17, 0, 4),
        (12, 11, 5),
        (2, 17, 4.6),
        (-8, 21, 5),
        (2, -14, 5),
        (-9, -9, 5.4),
        (-16, 2, 5),
        (-20, 13, 4.6),
    ):
        m.ball((x, y, 3.4), (r * 1.2, r * 1.3, r * 0.75), "snow+1", line=1)
    m.tube([(6, 0, 33, 1.4), (6, 0, 38, 1.8)], "sea+2", line=0)
    for s in BOTH:
        m.tube([(6, 0, 38, 1.6), (6, 4 * s, 40, 1.7), (6, 7.4 * s, 37.4, 1)], "sea+2", line=0)
    m.emblem(
        (6, 0, 46),
        "..ccccb.. .4443332. 45E4E3D32 44F4F3E22 44F4F3E22 44E4E3D22 .4333322. ..ccbbb..",
        "red",
        "wood",
        "gold",
    )
    m.marking(
        20,
        "...5............ ..5w5.......5... ...5...4...5w5.. ....4.4.4.4.5... .....5...5......",
        "gold",
    )
    m.eyes(23, 6.6, "#####. .w##3# .w###. ..33..", "violet")
    m.mouth(17, ("#.........# .#########.", "########### #ddddddddd# .#dddeedd#. ..#######.."))


def draw(enemy):
    put(enemy, MEDIUM, clampion, jellibrella, cannonpuff)
    put(enemy, LARGE, anchorus, maelwyrm, brumewhale)
