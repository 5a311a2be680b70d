"""The creatures of jungle and marsh."""

import numpy as np

from creatures.rig import BOTH, BRIGHT, FANGS, KEEN, LARGE, LIT, MEDIUM, SNOUT, put
from studio.model import unit
from studio.paints import fur, lined, scales, stripes
from studio.pixels import grid


def peelthon(m):
    """A snake that comes out of a banana peel."""
    sway = m.stride * 2
    m.tube(
        [(0, 0, 8, 4.4), (-1, sway, 15, 3.6), (1, 0, 22, 3.6)],
        lined("cream+1", "cream", 3, start=1),
        part="body",
    )
    m.ball((3, 0, 25), (6, 6.6, 4.8), "cream+1", part="body")
    m.spots("body", "wood+1", (-3, 0, 27, 2.2), (-4, 0, 20, 2), (1, 0, 30, 1.8))
    m.tube(
        [(0, 0, 9, 5), (-1, 2, 4.6, 4.8), (-5, 9, 4, 3.8), (-7, 14, 8, 2), (-7, 15, 12, 1.2)],
        "gold",
        part="peel",
    )
    m.spots("peel", "wood-1", (-7, 15, 12.6, 2.6), (-2, 8, 7, 1.1), (-6, 0, 6, 1.2))
    for turn in (0.1, 1.7, -1.5, 3.2):
        out = np.array([np.cos(turn), np.sin(turn), 0])
        m.tube(
            [
                (*out * reach + (0, 0, z), radius)
                for reach, z, radius in (
                    (3.4, 11, 2.2),
                    (6, 14, 2.4),
                    (9, 11.6 + m.raised * 3, 2),
                    (10, 7 + m.raised * 6, 0.7),
                )
            ],
            "gold+1",
            line=1,
        )
    m.eyes(26, 3.6, BRIGHT, "leaf")
    m.mouth(22.4, ("#...# .###. ..d.. .d.d.", FANGS[1]))


def bongorilla(m):
    """A young gorilla whose belly is a drum."""
    m.ball((-1, 0, 14), (7, 9.4, 8), fur("coal+1"), part="body")
    m.dye("body", (-7, 0, 14), (4, 6, 5), fur("stone+1"))
    m.roll("x", (5, 0, 10), 6, 7, stripes("red", "gold", 2.4, "z"))
    m.roll("x", (8, 0, 10), 1, 5.6, "cream+2", line=1)
    m.ball((2, 0, 23), (6, 6.8, 6), fur("coal+1"), part="head")
    m.dye("head", (7, 0.5, 22.4), (4, 5.4, 4), "skin")
    m.ball((7, 0.4, 20.4), (2.4, 3.8, 2.2), "skin", line=0)
    m.spike((1, 0, 28), (1, 1, 4), 2, "red")
    for s in BOTH:
        lift = m.raised * 12 + m.stride * s * 2
        m.tube(
            [(0, 8.6 * s, 18, 3.8), (2, 13 * s, 12 + lift * 0.6, 3), (6, 11 * s, 6 + lift, 3.2)],
            fur("coal+1"),
            part=f"arm{s}",
        )
        m.spots(f"arm{s}", "skin", (8, 10.4 * s, 5 + lift, 3.4))
    m.feet(5, "skin-1", 2)
    m.marking(
        15, "ed.....ed dc4...4dc ..34.43.. ...343... ...432... ..43.32.. .43...32.", "sand", "red"
    )
    m.eyes(24, 2.6)
    m.mouth(20)


def snapdrake(m):
    """A dragon whose head is a snapdragon."""
    m.tube(
        [(1, 0, 17, 3), (0, 0, 9, 6), (-6, 3, 4.6, 3.4), (-10, 10, 5, 1.6), (-10, 12, 10, 0.7)],
        scales("leaf"),
        part="body",
    )
    m.dye("body", (5, 0, 9), (3.4, 3.8, 6), stripes("grass+1", "grass", 2, "z"))
    for s in BOTH:
        m.blade(
            [(-3, 3 * s, 13), (-5, 9 * s, 18), (-6, 15 * s, 21 - m.stride * 4)],
            (0, -s * 2, 3.2),
            "gold",
            **LIT,
        )
    for turn in np.linspace(-1.9, 1.9, 6):
        m.ball((-1, np.sin(turn) * 6.4, 23 + np.cos(turn) * 6), (1.8, 3.2, 3.2), "pink-1", line=1)
    m.ball((3, 0, 23), (5.6, 6, 5), "pink", part="head")
    m.ball((8, 0, 21.6 + m.raised), (4, 4.4, 2.4), "pink", part="head")
    m.ball((7, 0, 18.4 - m.raised), (4, 3.8, 1.7), "gold")
    m.emblem((-10, 12, 12), ".3. 343 3e3", "red", "gold")
    m.arms(3, 4.4, 12, 4, 1.4, "leaf")
    m.feet(4.4, "leaf-1", 2)
    m.marking(11, "..4.. .432. ..4.. .432. ..3..", "pink")
    m.eyes(25, 3.4, KEEN)


def slumbough(m):
    """A sloth that carries its own branch."""
    m.tube([(0, -14, 26, 1.3), (0, 0, 27.4, 1.8), (0, 14, 27, 1.4)], "wood-1")
    for y, z in ((-13, 29), (14, 30), (7, 31)):
        m.emblem((0, y, z), ".443. 44332 .322.", "leaf")
    m.ball((0, 0, 9), (6.4, 7.4, 7), fur("sand-1"), part="body")
    m.dye("body", (5, 0, 8), (3, 4.4, 4.6), "cream")
    m.dye("body", (-6, 0, 12), (4.4, 5, 4.4), fur("grass"))
    for s in BOTH:
        m.tube(
            [(0, 6 * s, 13, 2.4), (0, 9.6 * s, 19, 2), (1, 8.4 * s, 26, 1.9)], fur("sand-1"), line=1
        )
        m.pin((3, 8.4 * s, 28), grid("5.5 4.4", "cream"))
    m.ball((3, 0, 18 - m.stride), (5.4, 6.8, 5), fur("sand-1"), part="head")
    m.dye("head", (7, 0.5, 17.6), (4, 5.8, 3.6), "cream+1")
    for s in BOTH:
        m.dye("head", (7, 4 * s + 0.6, 18), (4, 2.6, 1.6), "wood")
    m.feet(4.4, "sand-1", 2)
    m.marking(11, "..dwd.... .ddcdc... ...E..34. .E.E.3443 ......32.", "gold", "red", "cream")
    m.eyes(18.2, 3.4, "w# ##" if m.raised else "###")
    m.mouth(15.8, SNOUT)


def orchantis(m):
    """A mantis of orchid petals."""
    m.tube(
        [(3, 0, 36, 3), (2, 0, 26, 3.8), (-2, 0, 17, 4.4)],
        lined("snow+1", "pink+1", 4),
        part="body",
    )
    m.tube(
        [(-2, 0, 16, 4.6), (-11, 3, 14, 7), (-18, 7, 21, 5), (-19, 8, 29, 1)],
        stripes("pink+1", "pink", 3, "z"),
    )
    for s in BOTH:
        for i, (turn, size) in enumerate(((0.6, 1), (1.25, 0.85))):
            way = np.array([-0.3, np.sin(turn + m.stride * 0.1) * s, np.cos(turn)]) * 26 * size
            root, part = np.array([-2 - i, 2 * s, 28]), f"petal{i}{s}"
            m.blade(
                [root, root + way * 0.6, root + way],
                unit((0, -way[2], way[1])) * 6,
                "pink+1",
                part=part,
                **LIT,
            )
            m.spots(part, "pink-1", (*root, 11), (*root + way * 0.62, 1.6))
        for x, swing in ((0, s), (-9, -s)):
            m.tube(
                [
                    (x, 3 * s, 15, 1.6),
                    (x + 2, 11 * s, 15, 2.4),
                    (x + 3 + swing * m.stride * 3, 13 * s, 1, 0.8),
                ],
                "grass",
                line=1,
            )
        lift = m.raised * 9
        m.tube(
            [(4, 3 * s, 30, 1.6), (8, 9 * s, 23 + lift * 0.6, 1.8), (12, 11 * s, 31 + lift, 2.6)],
            "snow+1",
        )
        m.tube(
            [
                (12, 11 * s, 31 + lift, 2.6),
                (16, 11 * s, 27 + lift, 2.6),
                (17, 9 * s, 18 + lift, 0.5),
            ],
            "pink-1",
            gloss=True,
        )
        m.ball((7, 5.6 * s, 42.4), (3, 3, 3.8), "leaf+1", gloss=True)
        m.tube([(7, 1.4 * s, 45, 0.6), (8, 3 * s, 50, 0.6), (8, 6 * s, 52, 1.2)], "gold")
    m.ball((6, 0, 40.4), (4.8, 6, 4.8), "snow+1", part="head")
    m.spike((8, 0, 38.6), (3, 0, -3.6), 2.8, "gold")
    m.eyes(42.4, 5.2, "#.. w## .## .#.")


def draw(enemy):
    put(enemy, MEDIUM, peelthon, bongorilla, snapdrake, slumbough)
    put(enemy, LARGE, orchantis)
