"""The creatures of jungle and marsh."""

from creatures.rig import BOTH, MEDIUM, SNOUT, put
from studio.paints import fur
from studio.pixels import grid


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


def draw(enemy):
    put(enemy, MEDIUM, slumbough)
