"""The creatures of beaches, the open sea and the pirates' ship."""

import numpy as np

from creatures.rig import BOTH, BRIGHT, FANGS, KEEN, LARGE, MEDIUM, STERN, put
from studio.paints import boards, scales, stripes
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


def draw(enemy):
    put(enemy, MEDIUM, clampion, jellibrella)
    put(enemy, LARGE, maelwyrm)
