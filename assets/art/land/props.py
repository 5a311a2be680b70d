"""Small things that tell a building's trade."""

import numpy as np

from studio.kit import FRUIT, foliage, hip
from studio.paints import boards, bricks, cracked, glow, lined, stripes
from studio.pixels import grid

LOG_END = grid(".44. 4554 4534 .44.", "sand")
PUFFS = [
    grid(text, "snow")
    for text in (
        "54 43",
        ".55.. 55454 .4.43",
        "..55... .55554. 5554454 .43.43.",
        ".55..5 54...4 ..44..",
    )
]
ARCH = "..444.. .4aaa3. 4acbca3 4cdcdc3 4dcdcc3 4dcdcc3 4dcdcw3 4dcdcc3 4dcdcc3 4cbcbb3"
HOLE = "..444.. .40003. 4000003 4000003 4000003 4000013 4001113 4011123"
SHUTTERED = "DC444444DC DC4bcbc3DC CB4cfcd3CB DC433333DC DC4fdde3DC CB444443CB"
ROUND = ".444. 4bcc3 4cfd3 4dde3 .433."
PORTAL = (
    "4444444444 4bbb44bbb3 4cfc44cfc3 4fde44fde3 4dee44dee3 4eee44eee3 4eee44eee3 4333443333 4333443333 "
    "4333443333"
)
UP, DOWN = (0, 0, 1), (0, 0, -1)


def ring(x, y, radius, count, start=0):
    turns = start + np.arange(count) * 2 * np.pi / count
    return [(x + radius * np.cos(turn), y + radius * np.sin(turn)) for turn in turns]


def emblem(m, point, art, *ramps, forward=3):
    """A trade's sign, hand-placed and facing us, so that it can be read."""
    m.card(np.array(point, float), grid(art, *ramps), forward=forward)


def dome(m, x, y, z, radii, paint, **options):
    m.ball((x, y, z), radii, paint, [(DOWN, (0, 0, z))], **options)


def pole(m, a, b, paint="wood", radius=0.8):
    m.tube([(*a, radius), (*np.add(a, b) / 2, radius), (*b, radius)], paint, line=1)


def chimney(m, x, y, z0, z1, ramp="stone"):
    m.box(x - 2, y - 2, z0, x + 2, y + 2, z1, bricks(ramp, 4))
    m.box(x - 2.6, y - 2.6, z1, x + 2.6, y + 2.6, z1 + 1.5, ramp)
    m.box(x - 1.3, y - 1.3, z1 + 1, x + 1.3, y + 1.3, z1 + 1.6, "coal-2")


def smoke(m, x, y, z, t, count=2):
    for i in range(count):
        age = (t + i / count) % 1
        m.pin((x + age * 2, y - age * 2, z + 2 + age * 9), PUFFS[int(age * len(PUFFS))])


def shrub(m, x, y, blossom=None, radius=4):
    foliage(m, (x, y, radius * 0.55), radius, blossom=blossom, seed=int(x + y))


def potted(m, x, y, blossom=None, z=0):
    m.drum(x, y, z, z + 3, 2.5, 2.5, "orange")
    foliage(m, (x, y, z + 6), 3, blossom=blossom, seed=int(x))


def sack(m, x, y, z=0):
    m.ball((x, y, z + 2.6), (3.4, 3.4, 2.8), "cream")
    m.ball((x, y, z + 6), 1.4, "cream")


def bale(m, x, y, z=0):
    m.box(x, y, z, x + 7, y + 4.5, z + 4, lined("gold", "wood", 3.5, "x", x + 1))


def logs(m, axis, x, y, length, rows=2, z=0, ramp="wood-1"):
    """A pile whose cut ends are at x, y and beside it."""
    along, across = (np.eye(3)[i] for i in ((0, 1) if axis == "x" else (1, 0)))
    for row in range(rows):
        for i in range(rows + 1 - row):
            end = np.array([x, y, z + 2.2 + row * 3.6]) + across * (i + row / 2) * 4
            m.roll(axis, end - along * length / 2, length, 2.3, ramp, line=1)
            m.pin(end + along * 0.3, LOG_END)


def stump(m, x, y):
    m.drum(x, y, 0, 4, 3.8, 3.4, boards("wood-1", 2))
    m.drum(x, y, 4, 4.2, 2.8, 2.8, "sand")


def table(m, x, y, ramp="snow+1"):
    m.drum(x, y, 0, 4, 1, 1, "coal+1")
    m.drum(x, y, 4, 5, 4.2, 4.2, ramp)


def umbrella(m, x, y, ramp, radius=9, z=0, height=13):
    m.drum(x, y, z, z + height + 1, 0.7, 0.7, "cream")
    m.drum(
        x,
        y,
        z + height,
        z + height + radius * 0.5,
        radius,
        0.5,
        stripes(ramp, "snow+1", radius * 0.4),
    )


def paper_lantern(m, x, y, z, ramp="red"):
    m.pin((x, y, z), grid(".00. 0430 3fe3 3ed2 0320 .00.", ramp, "gold"))


def street_lantern(m, x, y, height, z=0):
    m.drum(x, y, z, z + 2.5, 2.6, 2, "coal+1")
    m.drum(x, y, z, z + height, 1, 1, "coal+1")
    m.box(x - 1.6, y - 1.6, z + height, x + 1.6, y + 1.6, z + height + 5, glow("gold"))
    hip(m, x - 2.6, y - 2.6, x + 2.6, y + 2.6, z + height + 5, 4, "coal+1")


def bunting(m, a, b, count, sag=2.5):
    for i, t in enumerate(np.linspace(0, 1, count)):
        point = np.add(a, np.subtract(b, a) * t) - (0, 0, sag * np.sin(t * np.pi))
        m.pin(point, grid("111 443 .3.", ("red", "gold", "blue", "snow", "leaf")[i % 5]))


def railing(m, x0, y0, x1, y1, z, paint="snow+1", height=4, gap=3):
    m.box(x0 - 0.4, y0 - 0.4, z + height - 1, x1 + 0.4, y1 + 0.4, z + height, paint, line=0)
    for x, y in np.linspace((x0, y0), (x1, y1), int(np.hypot(x1 - x0, y1 - y0) / gap) + 1):
        m.box(x - 0.4, y - 0.4, z, x + 0.4, y + 0.4, z + height, paint, line=0)


def steps(m, x0, x1, y, height, paint="stone"):
    for i in range(int(height / 1.5)):
        m.box(x0, y, 0, x1, y + 1.8 * (i + 1), height - i * 1.5, paint, line=1)


def lean_to(m, x0, y0, x1, y1, z, slope, paint):
    """A roof of one face that falls from y0 to y1."""
    m.box(
        x0,
        y0,
        z - slope * (y1 - y0) - 2,
        x1,
        y1,
        z,
        paint,
        [((0, slope, 1), (0, y0, z)), ((0, -slope, -1), (0, y0, z - 1.6))],
    )


def boulder(m, x, y, radius, height, ramp="stone", cap=None):
    """A lump cut by planes of chance, perhaps capped with moss or snow."""
    luck = np.random.default_rng(int(abs(x * 7 + y)))
    cuts = [
        (
            (np.cos(a), np.sin(a), up + luck.uniform(-0.15, 0.3)),
            (x + np.cos(a) * radius * out, y + np.sin(a) * radius * out, z * height),
        )
        for up, out, z in ((0.15, 0.72, 0), (0.6, 0.6, 0.55), (1.7, 0.4, 0.85))
        for a in np.arange(0, 6.28, 1.05) + luck.random(6)
    ]
    part = f"boulder{x}{y}"
    m.box(
        x - radius,
        y - radius,
        0,
        x + radius,
        y + radius,
        height,
        cracked(ramp) if height > 9 else ramp,
        cuts,
        part=part,
    )
    for dx, dy, size in ((-0.2, 0.1, 0.5), (-0.2, 0.5, 0.35), (0.2, 0, 0.3)) if cap else ():
        m.dye(part, (x + dx * radius, y + dy * radius, height - 1), np.ones(3) * size * radius, cap)


def fruit(m, point, ramp):
    m.pin(point, grid(FRUIT, ramp))


def hull(m, x, y, length, ramp, z=0):
    """A rowing boat along x."""
    part = f"hull{x}{y}"
    m.ball(
        (x, y, z + 6),
        (length, length * 0.47, 8),
        ramp,
        [(UP, (0, 0, z + 5)), (DOWN, (0, 0, z))],
        part=part,
    )
    m.dye(part, (x, y, z + 5), (99, 99, 0.8), "cream+1")
    m.dye(part, (x, y, z + 5), (length * 0.6, length * 0.25, 0.8), "wood-3")
    for dx in (-0.28, 0.18):
        m.box(
            x + dx * length,
            y - length * 0.23,
            z + 4,
            x + dx * length + 2.2,
            y + length * 0.23,
            z + 5.2,
            "wood",
            line=0,
        )
