"""The small creatures of the home island."""

from creatures.rig import BOTH, SMALL, TINY, put
from studio.paints import fur


def sudsnail(m):
    """A snail whose shell is a soap bubble."""
    m.tube(
        [(4, -2, 8, 4.2), (4, -2, 3, 3), (-2, 0, 2, 2.6), (-9 + m.stride * 2, 5, 1.4, 1)],
        "gold+1",
        part="body",
    )
    for s in BOTH:
        m.tube(
            [(4, 2 * s - 2, 11, 0.7), (4, 3 * s - 2, 14, 0.7), (4, 3.4 * s - 2, 15, 1.3)],
            "gold+1",
            part="body",
        )
    m.ball((-4, 3.5, 9.5), 6.6, "sea+1", gloss=True, part="shell")
    m.dye("shell", (-3, 6, 7), (8, 6, 5), "pink+1")
    m.dye("shell", (-4, 4, 9.6), (9, 4.6, 4.4), "sea+2")
    m.emblem((-4, 8, 18), ".5. 5w4 .4.", "sea")
    m.eyes(8.4, 2.4, "w# ##", blush=True, aside=-2.2)
    m.mouth(6.4, TINY, aside=-2.2)


def potmole(m):
    """A mole in a flowerpot helmet."""
    m.ball((0, 0, 5.6), (6, 7, 6), fur("violet"), part="body")
    m.dye("body", (5, 0, 3), (3, 4, 3), "violet+1")
    m.drum(0, 0, 10, 12, 6.4, 6.4, "orange")
    m.drum(0, 0, 12, 16, 5.4, 4.2, "orange")
    m.emblem((0, 0, 18.4), "44.44 .343. ..2..", "grass", forward=0)
    m.arms(2, 5.6, 5, 4.6, 1.6, "pink+1", 2)
    m.ball((-6.4, 0, 2.4), 1.5, "pink+1")
    m.ball((6.2, 0, 6.2), 1.6, "pink", gloss=True, line=1)
    m.eyes(8, 3.2, "w# ##")
    m.mouth(3.6, ("ww", "ww ##"))


def draw(enemy):
    put(
        enemy,
        SMALL,
        sudsnail,
        potmole,
    )
