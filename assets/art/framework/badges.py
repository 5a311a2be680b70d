"""Round buttons of 80 x 80, shown at half their size."""

import math

from framework.pixel import Picture


def badge(base, light, shade):
    p = Picture(80, 80)
    p.fill(p.mask().disc(41, 43, 36), "ink", 90)
    p.solid(p.mask().disc(40, 39, 36), "sun", "glow", "amber", 2)
    p.solid(p.mask().disc(40, 39, 30), base, light, shade, 2)
    return p


def icon(p, mask):
    """A white sign that stands out of its badge."""
    p.fill(mask.grown().grown(), "ink").fill(mask.shift(0, 2) | mask, "linen").fill(mask, "white")
    return p


def language():
    p = badge("sea", "lagoon", "abyss")
    m = p.mask()
    globe = m.disc(40, 39, 20)
    lines = (m.disc(40, 39, 20) - m.disc(40, 39, 18)) | m.box(39, 20, 2, 38) | m.box(21, 38, 38, 2)
    lines |= m.disc(40, 39, 10, 20) - m.disc(40, 39, 8, 19)
    lines |= (m.box(23, 28, 34, 2) | m.box(23, 48, 34, 2)) & globe
    return icon(p, lines & globe)


def ranking():
    p = badge("sun", "glow", "amber")
    m = p.mask()
    crown = m.polygon((20, 26), (29, 36), (40, 20), (51, 36), (60, 26), (56, 50), (24, 50))
    return icon(p, crown | m.box(24, 53, 33, 5))


def migration():
    p = badge("leaf", "grass", "pine")
    m = p.mask()
    phones = m.box(19, 24, 16, 30, 3) - m.box(22, 28, 10, 20)
    phones |= m.box(46, 24, 16, 30, 3) - m.box(49, 28, 10, 20)
    arrow = m.box(34, 37, 9, 4) | m.polygon((42, 32), (49, 39), (42, 46))
    return icon(p, phones | arrow)


def cancel():
    p = badge("coral", "salmon", "wine")
    m = p.mask()
    return icon(p, m.line((27, 26), (53, 52), width=8) | m.line((53, 26), (27, 52), width=8))


def notice():
    p = badge("stone", "mist", "slate")
    m = p.mask()
    return icon(p, m.disc(40, 24, 5) | m.box(35, 33, 10, 22, 2))


def star(m, x, y, outer, inner):
    points = []
    for i in range(10):
        radius = outer if i % 2 == 0 else inner
        angle = math.pi * (i / 5 - 0.5)
        points.append((round(x + radius * math.cos(angle)), round(y + radius * math.sin(angle))))
    return m.polygon(*points)


def review_button():
    p = badge("violet", "lilac", "plum")
    return icon(p, star(p.mask(), 40, 40, 23, 10))


def gamepad():
    p = badge("slate", "stone", "night")
    m = p.mask()
    pad = m.box(17, 29, 46, 20, 10) | m.disc(25, 47, 8) | m.disc(56, 47, 8)
    pad -= m.box(27, 33, 4, 12) | m.box(23, 37, 12, 4) | m.disc(50, 36, 3) | m.disc(55, 42, 3)
    return icon(p, pad)


def keyboard():
    p = badge("slate", "stone", "night")
    m = p.mask()
    keys = m.box(16, 27, 48, 26, 3)
    for row in range(2):
        for column in range(6):
            keys -= m.box(20 + column * 7, 31 + row * 7, 4, 4)
    return icon(p, keys - m.box(27, 45, 26, 4))


def delete():
    p = badge("coral", "salmon", "wine")
    m = p.mask()
    can = (
        m.polygon((25, 31), (55, 31), (52, 58), (28, 58))
        | m.box(22, 25, 36, 4)
        | m.box(34, 20, 12, 5)
    )
    for x in (33, 39, 45):
        can -= m.box(x, 35, 3, 19)
    return icon(p, can)
