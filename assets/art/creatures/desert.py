"""The creatures of the desert."""

from creatures.rig import BOTH, LARGE, SNOUT, STERN, put
from studio.paints import glow, lined, stripes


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
    put(enemy, LARGE, sphinxpress)
