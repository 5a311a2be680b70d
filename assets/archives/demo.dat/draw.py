#!/usr/bin/env python3
"""Draws the pictures of the demonstration. Run it after a change; it needs python3-pil."""

import math
import os
import random
import sys

here = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(here, "..", "..", "art"))
from mascot import mascot  # noqa: E402
from pixel import Picture, sheet  # noqa: E402


def save(picture, name):
    picture.save(os.path.join(here, name))


# The island, seen as all ground is: half as high as it is wide.

WIDE, HIGH = 236, 150
MIDDLE_X, MIDDLE_Y = 118, 78


def shore(mask, radius, dx=0, dy=0):
    """The outline of the island, so many pixels from its middle."""
    points = []
    for step in range(120):
        angle = step * math.pi / 60
        bulge = 1 + 0.055 * math.sin(2 * angle + 0.7) + 0.05 * math.sin(3 * angle + 2.1)
        bulge += 0.018 * math.sin(7 * angle + 0.4)
        points.append((round(MIDDLE_X + dx + radius * bulge * math.cos(angle)),
                       round(MIDDLE_Y + dy + radius * bulge * math.sin(angle) / 2)))
    return mask.polygon(*points)


def island():
    p = Picture(WIDE, HIGH)
    m = p.mask()
    sand, grass = shore(m, 93), shore(m, 70, -2, -7)

    p.fill(sand.shift(0, 4) | sand.shift(0, 2) | sand.shift(0, 3), "dune")
    p.fill(sand.shift(0, 1), "sand").fill(sand, "beach")
    p.fill(sand - sand.shift(0, -3), "sand").fill(sand - sand.shift(0, -1), "dune")

    # The meadow lies on a low bank whose front shows the earth.
    bank = grass.shift(0, 6)
    for lower in range(1, 6):
        bank |= grass.shift(0, lower)
    p.fill(bank.shift(3, 3) & sand, "sand")  # its shadow
    p.fill(bank.grown(), "ink").fill(bank, "wood")
    p.fill(grass.shift(0, 3) | grass.shift(0, 2) | grass.shift(0, 1), "plank")
    p.fill(grass.shift(0, 1), "leaf").fill(grass, "grass")
    p.fill(grass - grass.shift(1, 2), "sprout")

    chance = random.Random(7)
    meadow = shore(m, 62, -2, -7)
    for _ in range(22):  # patches and tufts
        x, y = chance.randrange(46, 190), chance.randrange(38, 106)
        size = chance.randrange(5, 13)
        p.fill(m.disc(x, y, size, max(2, size // 3)) & meadow, "sprout")
    for _ in range(60):
        x, y = chance.randrange(46, 190), chance.randrange(38, 106)
        tuft = m.box(x, y, 1, 2) | m.box(x + 2, y, 1, 2) | m.box(x + 1, y + 1, 1, 1)
        p.fill(tuft & meadow, chance.choice(["leaf", "leaf", "sprout"]))
    for _ in range(46):  # pebbles
        x, y = chance.randrange(20, 216), chance.randrange(26, 128)
        p.fill(m.box(x, y, chance.choice([1, 2]), 1) & shore(m, 89) - bank.grown().grown(),
               chance.choice(["sand", "dune", "white"]))

    path = m.line((139, 66), (131, 73), (123, 81), (120, 92), (118, 108), width=8)  # from the door
    path = path & (grass | bank)
    p.fill(path & grass, "sand").fill((path & grass) - path.shift(1, 1), "beach")
    steps = path & bank - grass
    p.fill(steps, "straw").fill(steps & m.box(0, 104, WIDE, 1), "plank")
    return p


def surf(frame):
    """Shallow water and the line of foam that breathes around the island. It reaches further out
    than the island's picture, by 14 on each side."""
    p = Picture(WIDE + 28, HIGH)
    m = p.mask()

    def ring(radius):
        return shore(m, radius, 14, 4)

    swell = (0, 1, 2, 1)[frame]
    p.fill(ring(112), "lagoon", 110).fill(ring(104 + swell), "lagoon")
    line, edge = ring(99 + swell), ring(96 + swell // 2)
    p.fill(line, "foam").fill(edge, "white")
    gaps = m
    for step in range(0, 360, 24):
        angle = math.radians(step + frame * 3)
        x = MIDDLE_X + 14 + 100 * math.cos(angle)
        y = MIDDLE_Y + 4 + 50 * math.sin(angle)
        gaps |= m.disc(round(x), round(y), 5, 3)
    return p.fill((line - edge) & gaps, "lagoon")


# What stands on it.

def frond(m, x, y, reach, drop, width=3):
    """A palm leaf that rises from (x, y) and droops."""
    upper, lower = [], []
    for step in range(13):
        t = step / 12
        arch = -10 * t * (1 - t) * 2 + drop * t * t
        upper.append((round(x + reach * t), round(y + arch - width * (1 - t))))
        lower.append((round(x + reach * t), round(y + arch + width * math.sin(math.pi * t))))
    return m.polygon(*upper, *reversed(lower))


def palm(sway):
    p = Picture(64, 76)
    m = p.mask()
    top_x, top_y = 34 + sway, 22
    trunk, rings = m, m
    for step in range(48):
        t = step / 47
        x = round(26 + (top_x - 26) * t + 5 * math.sin(math.pi * t))
        y = 72 - round((72 - top_y) * t)
        width = 6 if t < 0.15 else 5 if t < 0.5 else 4
        trunk |= m.box(x - width // 2, y, width, 2)
        if step % 5 == 0:
            rings |= m.box(x - width // 2 + 1, y, width - 1, 1)
    p.fill(m.disc(28, 72, 14, 4), "ink", 60)
    p.solid(trunk, "plank", "straw", "wood").fill(rings, "wood")
    back = frond(m, top_x, top_y, 22 + sway, 2) | frond(m, top_x, top_y, -20 + sway, 4)
    p.solid(back, "leaf", "grass", "pine")
    for x, y in ((-4, 3), (3, 4), (0, 6)):
        p.solid(m.disc(top_x + x, top_y + y, 3), "wood", "plank", "bark")
    for reach, drop in ((27 + sway, 20), (-26 + sway, 21), (14 + sway, 26), (-13 + sway, 27)):
        leaf = frond(m, top_x, top_y, reach, drop, 4)
        p.solid(leaf, "leaf", "grass", "pine")
    crown = frond(m, top_x, top_y - 1, 10 + sway, -9) | frond(m, top_x, top_y - 1, -9 + sway, -8)
    p.solid(crown | m.disc(top_x, top_y - 1, 4, 3), "grass", "sprout", "leaf")
    return p


def hut():
    p = Picture(62, 60)
    m = p.mask()
    p.fill(m.polygon((8, 46), (34, 59), (60, 47), (36, 36)), "ink", 60)
    left = m.polygon((8, 28), (30, 38), (30, 56), (8, 45))
    right = m.polygon((30, 38), (52, 28), (52, 45), (30, 56))
    p.fill((left | right).grown(), "ink").fill(left, "straw").fill(right, "plank")
    for x in range(12, 30, 5):
        p.fill(m.box(x, 20, 1, 40) & left, "plank")
    for x in range(34, 52, 5):
        p.fill(m.box(x, 20, 1, 40) & right, "wood")
    door = m.polygon((15, 35), (23, 39), (23, 53), (15, 49))
    p.fill(door.grown() & left, "bark").fill(door, "ink").fill(m.box(21, 45, 1, 2), "sun")
    window = m.polygon((37, 39), (45, 35), (45, 42), (37, 46))
    p.fill(window.grown() & right, "bark").fill(window, "glow")
    p.fill(m.line((41, 36), (41, 45)) & window.grown(), "bark")
    roof_left = m.polygon((2, 31), (20, 8), (40, 17), (30, 43))
    roof_right = m.polygon((30, 43), (40, 17), (58, 28), (56, 32))
    p.fill((roof_left | roof_right).grown(), "ink")
    p.fill(roof_left, "sun").fill(roof_right, "amber")
    for row in range(5):
        thatch = m.line((6 + row * 4, 26 - row * 5), (32 + row * 2, 38 - row * 5))
        p.fill(thatch & roof_left, "amber")
    p.fill(roof_left - roof_left.shift(1, 1), "glow")
    return p


def bush():
    p = Picture(26, 20)
    m = p.mask()
    p.fill(m.disc(13, 17, 11, 3), "ink", 60)
    p.solid(m.disc(8, 12, 6) | m.disc(17, 12, 7) | m.disc(13, 8, 6), "leaf", "grass", "pine", 2)
    for x, y in ((7, 10), (14, 6), (18, 12)):
        p.fill(m.box(x, y, 2, 2), "coral").fill(m.box(x, y, 1, 1), "salmon")
    return p


def rock():
    p = Picture(24, 18)
    m = p.mask()
    p.fill(m.disc(12, 15, 11, 3), "ink", 60)
    stone = m.polygon((2, 14), (5, 6), (11, 2), (18, 5), (22, 14), (14, 16))
    p.solid(stone, "stone", "mist", "slate", 2)
    return p.fill(m.line((11, 4), (13, 9), (11, 13)), "slate")


def signpost():
    p = Picture(30, 30)
    m = p.mask()
    p.fill(m.disc(15, 27, 7, 2), "ink", 60)
    p.solid(m.box(14, 14, 3, 13), "wood", "plank", "bark")
    p.solid(m.polygon((3, 4), (23, 4), (28, 9), (23, 15), (3, 15)), "straw", "beach", "plank")
    return p.fill(m.box(7, 7, 13, 1) | m.box(7, 11, 10, 1), "bark")


FLOWERS = (("coral", "salmon"), ("white", "mist"), ("sun", "glow"), ("lilac", "violet"))


def flower(kind, age):
    """It sprouts, buds and blooms."""
    petal, other = FLOWERS[kind]
    p = Picture(14, 16)
    m = p.mask()
    height = (3, 6, 8)[age]
    p.fill(m.disc(7, 14, 4, 1), "ink", 60)
    p.fill(m.box(6, 14 - height, 2, height), "pine")
    p.fill(m.box(4, 12, 2, 1) | m.box(8, 11, 2, 1) | m.box(3, 11, 1, 1) | m.box(10, 10, 1, 1), "leaf")
    if age == 1:
        p.solid(m.box(5, 5, 4, 4, 1), petal, other, petal)
    if age == 2:
        petals = m.box(5, 1, 4, 9, 1) | m.box(3, 3, 8, 5, 1)
        p.fill(petals.grown(), "ink").fill(petals, petal)
        p.fill(m.box(5, 1, 2, 1) | m.box(3, 3, 1, 2), other)
        p.fill(m.box(6, 4, 2, 3), "amber" if petal != "sun" else "wood")
    return p


# What the sea brings, 16 x 16 each.

def shell():
    p = Picture(16, 16)
    m = p.mask()
    fan = m.polygon((7, 13), (1, 6), (4, 2), (8, 1), (12, 2), (14, 6), (8, 13))
    p.solid(fan, "blush", "cream", "salmon")
    return p.fill(m.line((7, 12), (4, 4)) | m.line((8, 12), (8, 3)) | m.line((9, 12), (12, 5)), "salmon")


def starfish():
    p = Picture(16, 16)
    m = p.mask()
    points = []
    for i in range(10):
        radius = 7 if i % 2 == 0 else 3
        angle = math.pi * (i / 5 - 0.5)
        points.append((round(7.5 + radius * math.cos(angle)), round(8 + radius * math.sin(angle))))
    p.solid(m.polygon(*points), "sun", "glow", "amber")
    return p.fill(m.box(7, 5, 1, 1) | m.box(5, 8, 1, 1) | m.box(10, 8, 1, 1) | m.box(7, 9, 1, 1), "amber")


def coconut():
    p = Picture(16, 16)
    m = p.mask()
    p.solid(m.disc(8, 8, 6), "wood", "plank", "bark", 2)
    return p.fill(m.box(6, 5, 1, 1) | m.box(9, 5, 1, 1) | m.box(7, 8, 2, 1), "ink")


def bottle():
    p = Picture(16, 16)
    m = p.mask()
    body = m.polygon((2, 9), (7, 4), (12, 9), (7, 14)) | m.polygon((9, 5), (12, 2), (14, 4), (11, 7))
    p.solid(body, "foam", "white", "lagoon")
    p.fill(m.polygon((5, 9), (7, 7), (10, 9), (7, 12)), "paper")
    return p.fill(m.box(12, 2, 2, 2), "wood")


def pearl():
    p = Picture(16, 16)
    m = p.mask()
    p.solid(m.polygon((1, 9), (14, 9), (11, 13), (4, 13)), "violet", "lilac", "plum")
    p.solid(m.polygon((1, 7), (4, 2), (11, 2), (14, 7)), "violet", "lilac", "plum")
    return p.solid(m.disc(8, 8, 3), "white", "white", "mist")


def feather():
    p = Picture(16, 16)
    m = p.mask()
    p.solid(m.polygon((3, 12), (4, 6), (10, 1), (13, 2), (12, 7), (6, 12)), "white", "white", "mist")
    return p.fill(m.line((2, 14), (11, 4)), "stone")


def key():
    p = Picture(16, 16)
    m = p.mask()
    shape = (m.disc(5, 5, 4) - m.disc(5, 5, 2)) | m.line((7, 7), (13, 13), width=2)
    return p.solid(shape | m.box(12, 9, 3, 2) | m.box(9, 12, 2, 3), "sun", "glow", "amber")


def crown():
    p = Picture(16, 16)
    m = p.mask()
    shape = m.polygon((1, 4), (5, 7), (8, 2), (11, 7), (14, 4), (13, 12), (3, 12))
    p.solid(shape, "sun", "glow", "amber")
    return p.fill(m.box(7, 8, 2, 2), "coral").fill(m.box(4, 9, 1, 1) | m.box(11, 9, 1, 1), "lagoon")


FINDS = (shell, starfish, coconut, feather, bottle, pearl, key, crown)


# Around the island.

def gull(frame):
    p = Picture(26, 16)
    m = p.mask()
    lift = (5, 1, -3, 1)[frame]
    wings = m.polygon((13, 7), (7, 7 - lift), (1, 8 - lift), (7, 10 - lift), (13, 11))
    wings |= m.polygon((13, 7), (19, 7 - lift), (25, 8 - lift), (19, 10 - lift), (13, 11))
    p.solid(wings, "white", "white", "mist")
    p.fill(m.box(1, 8 - lift, 3, 1) | m.box(22, 8 - lift, 3, 1), "slate")
    p.solid(m.disc(13, 9, 4, 3), "white", "white", "mist")
    return p.fill(m.box(15, 9, 1, 1), "ink").fill(m.box(17, 10, 3, 1), "sun")


def cloud(width, seed):
    chance = random.Random(seed)
    p = Picture(width, 26)
    m = p.mask()
    puffs = m
    for i in range(width // 9):
        x = 10 + i * 8 + chance.randrange(-2, 3)
        size = round(11 * math.sin(math.pi * (x / width))) + chance.randrange(0, 3)
        puffs |= m.disc(x, 22 - size // 2, max(4, size))
    puffs = puffs - m.box(0, 22, width, 4)
    p.fill(puffs, "white").fill(puffs - puffs.shift(-2, -3), "mist")
    return p.fill(puffs - puffs.shift(0, -1), "foam")


def boat():
    p = Picture(34, 38)
    m = p.mask()
    p.fill(m.box(4, 33, 26, 2, 1), "foam").fill(m.box(8, 35, 16, 1), "lagoon")
    p.solid(m.box(15, 3, 2, 24), "wood", "plank", "bark")
    p.solid(m.polygon((18, 3), (29, 20), (18, 22)), "cream", "white", "linen")
    p.solid(m.polygon((13, 7), (4, 21), (13, 22)), "coral", "salmon", "wine")
    p.solid(m.polygon((3, 25), (31, 25), (26, 32), (8, 32)), "plank", "straw", "wood")
    return p


def backdrop():
    """A strip of sky and sea that repeats sideways. The horizon lies at 128."""
    p = Picture(32, 176)
    m = p.mask()
    p.fill(m.box(0, 0, 32, 128), "lagoon").fill(m.box(0, 128, 32, 48), "sea")
    p.fill(m.box(0, 54, 32, 74), "foam").fill(m.box(0, 116, 32, 12), "white", 110)

    def fray(y, name, upwards):
        """Loosens the edge between two bands."""
        for row, gap in enumerate((2, 4, 8)):
            for x in range(row % 2, 32, gap):
                p.fill(m.box(x, y - row * 2 - 1 if upwards else y + row * 2, 1, 1), name)

    fray(54, "foam", True)
    p.fill(m.box(0, 128, 32, 1), "foam").fill(m.box(0, 129, 32, 7), "lagoon")
    fray(136, "lagoon", False)
    return p


def glint(frame):
    """Light on a wave."""
    p = Picture(18, 5)
    m = p.mask()
    width = (4, 10, 14, 8)[frame]
    p.fill(m.box(9 - width // 2, 1, width, 1), "lagoon")
    return p.fill(m.box(9 - width // 2 + 3, 3, max(2, width - 6), 1), "lagoon")


def sparkle(frame):
    p = Picture(16, 16)
    m = p.mask()
    reach = (2, 5, 7, 4)[frame]
    rays = m.box(7, 8 - reach, 2, reach * 2) | m.box(8 - reach, 7, reach * 2, 2)
    if frame == 2:
        rays -= m.disc(8, 8, 3)
    return p.fill(rays, "glow" if frame < 3 else "white").fill(m.box(7, 7, 2, 2) & rays, "white")


def puff(frame):
    """Sand under quick feet."""
    p = Picture(12, 8)
    m = p.mask()
    size = (2, 3, 2, 1)[frame]
    dust = m.disc(5 - frame, 5, size, max(1, size - 1)) | m.disc(8, 5 - frame, max(1, size - 1))
    return p.fill(dust, "cream", 230 - frame * 50)


def marker(frame):
    """Where the crab is headed."""
    p = Picture(24, 14)
    m = p.mask()
    reach = (10, 9, 8, 9)[frame]
    ring = m.disc(12, 7, reach, reach // 2) - m.disc(12, 7, reach - 2, reach // 2 - 1)
    return p.fill(ring.grown(), "ink", 90).fill(ring, "white")


# Signs on buttons, 20 x 20.

def album_sign():
    p = Picture(20, 20)
    m = p.mask()
    p.solid(m.box(3, 2, 14, 15, 1), "coral", "salmon", "wine").fill(m.box(5, 2, 1, 15), "wine")
    return p.fill(m.box(8, 5, 7, 5), "cream").fill(m.box(9, 7, 5, 1), "dune")


def menu_sign():
    p = Picture(20, 20)
    m = p.mask()
    for y in (3, 8, 13):
        p.solid(m.box(3, y, 14, 3, 1), "white", "white", "mist")
    return p


def talk_sign():
    p = Picture(20, 20)
    m = p.mask()
    p.solid(m.box(2, 3, 16, 10, 3) | m.polygon((6, 12), (11, 12), (6, 17)), "white", "white", "mist")
    return p.fill(m.box(5, 7, 2, 2) | m.box(9, 7, 2, 2) | m.box(13, 7, 2, 2), "slate")


def crab_sheet():
    poses = [mascot(), mascot(blink=True)]
    poses += [mascot(step=i, look=1, sway=-(i % 2)) for i in range(4)]
    poses += [mascot(claw=4), mascot(claw=2, blink=True)]
    return sheet(poses, 4)


if __name__ == "__main__":
    save(island(), "island.png")
    save(sheet([surf(i) for i in range(4)], 2), "surf.png")
    save(crab_sheet(), "crab.png")
    save(sheet([palm(i) for i in (-1, 0, 1)], 3), "palm.png")
    save(hut(), "hut.png")
    save(bush(), "bush.png")
    save(rock(), "rock.png")
    save(signpost(), "signpost.png")
    save(sheet([flower(kind, age) for kind in range(4) for age in range(3)], 3), "flowers.png")
    save(sheet([find() for find in FINDS], 4), "finds.png")
    save(sheet([gull(i) for i in range(4)], 4), "gull.png")
    save(cloud(84, 3), "cloud_large.png")
    save(cloud(52, 5), "cloud_small.png")
    save(boat(), "boat.png")
    save(backdrop(), "backdrop.png")
    save(sheet([glint(i) for i in range(4)], 1), "glint.png")
    save(sheet([sparkle(i) for i in range(4)], 4), "sparkle.png")
    save(sheet([puff(i) for i in range(4)], 4), "puff.png")
    save(sheet([marker(i) for i in range(4)], 4), "marker.png")
    save(sheet([album_sign(), menu_sign(), talk_sign()], 3), "signs.png")
