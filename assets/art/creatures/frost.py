"""The creatures of the snow."""

import numpy as np

from creatures.rig import BEAK, BOTH, FANGS, LARGE, MEDIUM, SMALL, put
from studio.paints import fur, scales, stripes


def galehorn(m):
    """An owl that steers storms."""
    for s in BOTH:
        for i in range(6):
            turn = 0.8 - i * 0.28 - m.stride * 0.25 + m.raised * 0.2
            root, out = np.array([-3 + i * 0.2, 11 * s, 31 - i * 1.5]), np.array(
                [-0.1, np.cos(turn) * s, np.sin(turn)]
            )
            across = np.array([0, -out[2], out[1]])
            m.blade(
                [root, root + out * 12, root + out * (25 - i * 1.9)],
                across * 3.3,
                "blue" + "-1" * (i % 2),
                part=f"quill{i}{s}",
                lit=(0.6, 0.5, 0.6),
            )
            m.dye(f"quill{i}{s}", root + out * (25 - i * 1.9), (6, 6, 6), "snow+1")
        m.tube([(0, 8 * s, 26, 5), (-1, 15 * s, 31, 4.4), (-2, 20 * s, 37, 1.6)], scales("blue-1"))
        m.tube([(1, 5 * s, 10, 4), (2, 5.5 * s, 4, 1.8)], "snow+1")
        for toe in (-2.6, 0, 2.6):
            m.tube(
                [
                    (2, 5.5 * s, 3, 1.4),
                    (5.5, 5.5 * s + toe, 2, 1.4),
                    (7, 5.5 * s + toe * 1.2, 0.3, 0.6),
                ],
                "gold",
            )
        m.tube(
            [
                (11.5, 1.5 * s, 38.5, 1),
                (9, 6.5 * s, 42.5, 1.8),
                (5, 11 * s, 46, 1.6),
                (3, 13 * s, 49, 0.5),
            ],
            "gold",
        )
        m.dye("head", (9, 4.4 * s, 36), (6, 5.2, 5.4), "snow+1")
        m.blade([(-7, 1.4 * s, 13), (-13, 4 * s, 7), (-19, 6 * s, 3)], (0, 3.4, 0), "blue")
    m.ball((0, 0, 20), (10, 11, 13), scales("blue"), part="body")
    m.dye("body", (8, 0, 18), (7, 8, 11), scales("snow+1"))
    m.ball((2, 0, 36), (9, 11, 8.5), fur("blue"), part="head")
    m.eyes(37, 4.8, ".###. #4w## #4### #44#4 .333.")
    m.tube([(10, 0, 35.5, 2), (13, 0, 34, 1.5), (13, 0, 31, 0.5)], "orange")


def conguin(m):
    """A penguin under an ice-cream cone."""
    m.ball((0, 0, 6.4), (5.4, 6.2, 6), "blue-1", part="body", gloss=True)
    m.dye("body", (4, 0.4, 5.6), (4, 5, 5), "snow+1")
    m.ball((0, 0.6, 12), (4.6, 5, 2.2), fur("pink+1"), line=1)
    m.tube([(0, 1, 14, 3), (0, 2.4, 17, 1.8), (0, 3.6, 19.6, 0.5)], scales("gold", 3, 2), line=1)
    m.arms(0, 5.4, 7, 5, 1.5, "blue-1")
    m.spike((-5, 0, 2.4), (-3, 0, -1), 1.8, "blue-1")
    m.feet(2.8, "orange", 1.2, 2.4)
    m.eyes(8, 2.6, "w# ##", blush=True)
    m.mouth(6.2, BEAK)


def yetot(m):
    """A small yeti with a big snow shovel."""
    m.ball((0, 0, 12), (8, 9, 10.4), fur("snow+1"), part="body")
    for y in (-3, 0, 3):
        m.spike((0, y, 21), (-1, y * 0.7, 5), 2, "snow+1", part="body")
    m.dye("body", (7, 0.5, 15.6), (4, 5.8, 4), "blue+1")
    m.hoop((0, 0, 10), (7.6, 0, 0), (0, 8.6, 0), 1.6, stripes("orange", "gold", 2.6, "y"))
    m.tube([(-8, -2, 10, 1.6), (-10, -3, 4.6, 1.6)], stripes("orange", "gold", 2, "z"))
    for s in BOTH:
        m.spike((1, 6.6 * s, 19), (0, 3 * s, 4.6), 1.6, "gold")
    hand = m.arms(1, 8, 12, 5.6, 2.4, "snow+1", 2.3, droop=0.3)[1]
    m.tube([(*hand + (2, 0, -8), 0.8), (*hand + (2, 0, 12), 0.8)], "wood+1")
    m.emblem(
        hand + (2, 0, 14), "44444443 45333332 43333332 43333332 43333322 .333322. ...32...", "red"
    )
    m.feet(4.6, "blue+1", 2.1)
    m.marking(17, "...3... .3.3.3. ..434.. 333w333 ..434.. .3.3.3. ...3...", "blue")
    m.eyes(16.8, 3)
    m.mouth(13.8, FANGS)


def draw(enemy):
    put(enemy, SMALL, conguin)
    put(enemy, MEDIUM, yetot)
    put(enemy, LARGE, galehorn)
