"""What stands only on other islands."""

import numpy as np

from land import ground, plants, sights
from land.cell import flat, put, put_moving, standing
from land.props import (
    ARCH,
    DOWN,
    HOLE,
    SHUTTERED,
    boulder,
    chimney,
    emblem,
    logs,
    pole,
    ring,
    smoke,
)
from land.vehicles import DOWNWARD, hull, pennant, seen, square_sail
from land.water import sea
from studio.archive import at, slowed, tight
from studio.kit import DOOR, DOORWAY, WINDOW, fit, flag, gable, posts
from studio.model import Model
from studio.paints import boards, bricks, cracked, glow, lined, siding, stripes, tiles, topped
from studio.pixels import grid

BISCUIT_AND_BONES = "w.......w .w.433.w. ..43#32.. ..3#3#2.. ..33322.. .w.222.w. w.......w"


def mesa(m):
    """An arch that the wind has left standing."""
    strata = topped("sand-1", cracked(stripes("skin-1", "orange-1", 4, "z")))
    for x, y, half, foot, top in (
        (8, 21, 6.4, 0, 9),
        (8, 21, 4.8, 9, 24),
        (21, 8, 6.6, 0, 13),
        (21, 8, 5, 13, 24),
        (9, 20, 6, 23, 30),
        (14.5, 14.5, 6, 25, 32),
        (20, 9, 6.4, 22, 36),
    ):
        cuts = [
            ((np.cos(a), np.sin(a), 0.1), (x + np.cos(a) * half, y + np.sin(a) * half, foot))
            for a in np.arange(0.3, 6.28, 0.8) + half
        ]
        m.box(x - half, y - half, foot, x + half, y + half, top, strata, cuts, part="arch")
    boulder(m, 25, 22, 3.4, 3, "skin-1")
    emblem(m, (19, 26, 4), "..4.. 4.43. 4343.3 .34332 ..43. ..32.", "leaf")


def snowman(m):
    m.ball((15, 15, 6), (9, 9, 7), "snow+1")
    m.ball((15, 15, 17), (6.6, 6.6, 5.4), "snow+1")
    m.drum(15, 15, 11.5, 13.6, 6.4, 5.4, stripes("red", "red+1", 2))
    m.drum(14.5, 14.5, 21, 26, 4.4, 3.4, lined("blue", "blue+2", 9, start=21))
    m.pin((19, 20, 21), grid(".#...#. .#...#. d.443.d ..32...", "orange", "pink"))
    m.pin((21, 17, 12), grid("32. 432 ww4 432 3.2", "red"))
    m.pin((20, 21, 10), grid("# . #"))
    for side in (1, -1):
        pole(
            m,
            (15 + 4 * side, 15 - 4 * side, 9),
            (15 + 7.5 * side, 15 - 7.5 * side, 14),
            "wood",
            0.6,
        )
        m.ball((15 + 7.5 * side, 15 - 7.5 * side, 14), 2, "red")
    emblem(m, (13, 26, 3), "..55.. .5#5#4 .55d43 555443 544433 .4333.", "snow", "orange")


def lava_vent(m, t=0):
    m.drum(15, 15, 0, 13, 17, 7, cracked("coal"), part="cone")
    m.drum(15, 15, 13, 13.2, 5.4, 5.4, glow("orange", 3 + (t >= 0.5)), line=0)
    for run in (
        ((16, 19.5, 13), (17.5, 21.5, 8), (16.5, 25, 2), (18, 27, 0)),
        ((19.5, 15, 13), (22, 16, 7)),
    ):
        m.tube(
            [(*point, 1.3) for point in run],
            stripes(glow("orange", 3), glow("gold", 4), 3, "z", -t * 6),
            line=1,
        )
    m.drum(19, 26, 0, 0.5, 5, 5, glow("orange", 3), line=0)
    m.drum(19, 26, 0, 0.6, 2.6, 2.6, glow("gold", 4 + (t >= 0.5)), line=0)
    for x, y in ring(15, 15, 4.8, 7, 0.3):
        if x + y < 33:
            boulder(m, x, y, 2.8, 15 + x % 2, "coal")
    for x, y in ((25, 20), (6, 22)):
        boulder(m, x, y, 4, 4, "coal+1")
    smoke(m, 15, 15, 15, t)


def fumaroles(m, t=0):
    for x, y, height, foot, late in ((8, 16, 9, 10, 0), (20, 9, 6, 7.5, 0.3), (20, 22, 4, 6, 0.7)):
        m.drum(x, y, 0, height, foot, foot / 2, cracked("coal"))
        m.drum(x, y, height, height + 0.2, foot / 3, foot / 3, glow("orange", 3), line=0)
        smoke(m, x, y, height, t + late, 1)


def volcano(m, t=0):
    """Stands round the far corner of its cell, and so covers three more behind it."""
    rock = cracked("coal")
    for foot, top, wide, narrow in ((0, 8, 41, 33), (8, 26, 33, 21), (26, 48, 21, 13)):
        m.drum(0, 0, foot, top, wide, narrow, rock, part="cone")
    for x, y in ((1, 0.1), (0.75, 0.66), (0.1, 1), (-0.6, 0.8), (0.8, -0.6)):
        spur = ((8, 47, 2.4), (13, 28, 3.4), (21, 12, 4), (28, 0, 4))
        m.tube([(x * out, y * out, z, r) for out, z, r in spur], rock, part="cone")
    m.drum(0, 0, 48, 48.2, 10, 10, glow("orange", 3 + (t >= 0.5)), line=0)
    m.drum(0, 0, 48.2, 48.3, 6, 6, glow("gold", 4), line=0)
    lava = stripes(glow("orange", 3), glow("orange", 4), 6, "z", -t * 12)
    m.tube(((4, 8, 48, 1.8), (7, 14, 28, 2), (11, 22, 11, 2.4), (14, 27, 1, 2.6)), lava, line=1)
    m.tube(((8, 4, 48, 1.4), (15, 8, 27, 1.6), (21, 9, 13, 1.8)), lava, line=1)
    for x, y, size in ((29, 8, 5), (24, 17, 3.6), (2, 29, 5)):
        boulder(m, x, y, size, 5, "coal+1")
    for x in (-3, 3):
        smoke(m, x, -x, 50, t + x / 12, 3)


def towering(build, *arguments):
    """A model that is wider than its cell, without ground."""
    m = Model()
    build(m, *arguments)
    return tight(at(m.render(140, 150, 70, 110), -40, -110))


def stilt_hut(m):
    posts(m, [(x, y) for x in (6, 23) for y in (6, 23)], 0, 9, "wood")
    m.box(4, 4, 8, 25, 25, 9.6, boards("wood+1", 3))
    m.box(6, 6, 9.6, 22, 20, 22, boards("sand", 2), part="wall")
    gable(m, 6, 6, 22, 20, 22, 11, tiles("gold+1", 2, 6), boards("sand", 2), "wood", "y", 2.6, 2.6)
    fit(m, "left", 20, 10.5, 19.6, DOORWAY, "wood")
    fit(m, "right", 22, 10, 18, "44444 40003 40003 44443", "wood")
    m.sheet(
        [(11, 25, 9), (17, 25, 9), (17, 29, 0), (11, 29, 0)],
        stripes("wood+1", "wood-2", 1.6, "z"),
        lit=(0, 1, 0),
    )
    for y in (9, 14, 19):
        m.pin((26.5, y, 6), grid(".3. 454 443 .3. 3.3", "blue"))


def adobe_house(m):
    plaster = topped(bricks("orange", 4, 4), bricks("cream+1", 9, 7))
    m.box(3, 3, 0, 25, 23, 15, plaster)
    m.box(3, 3, 15, 16, 15, 26, plaster)
    m.ball((9.5, 9, 26), (7.5, 7.5, 6), boards("teal", 3), [(DOWN, (0, 0, 26))], gloss=True)
    for x in (6, 11, 16, 21):
        m.roll("y", (x, 24, 13), 3, 1, "wood")
    fit(m, "left", 23, 14, 10, ARCH, "sand", "blue")
    fit(m, "left", 23, 6, 9, ".00. 0000 0000 4444", "rock")
    fit(m, "left", 15, 7.5, 23, ".00. 0000 0000 4444", "rock")
    fit(
        m,
        "right",
        25,
        8,
        14,
        "3d3D3d3D3 3d3D3d3D3 ddddddddd 3d3D3d3D3 3d3D3d3D3 e.e.e.e.e",
        "red",
        "gold",
        "teal",
        under="sand+1",
    )
    for x, y, z in ((21, 8, 15), (9, 26.5, 0), (27.5, 20, 0)):
        m.ball((x, y, z + 2.6), 3, "orange", gloss=True)
        m.drum(x, y, z + 5, z + 6.4, 1.8, 1.8, "orange-1")


def ash_house(m):
    """A potter's beehive of bricks, with a rocket for the festival."""
    m.drum(13, 13, 0, 11, 15, 15, bricks("cream", 5))
    m.ball((13, 13, 11), (16.5, 16.5, 14), tiles("red"), [(DOWN, (0, 0, 11))])
    chimney(m, 13, 13, 24, 31, "cream")
    m.pin((18.5, 23, 5.5), grid(ARCH, "rock", "teal"))
    m.pin((24.5, 15, 6), grid(".11. 1ef1 1de1 1111", "wood", "gold"))
    m.drum(26, 23, 0, 10, 2.4, 2.4, stripes("blue", "snow+1", 2.5, "z"))
    m.drum(26, 23, 10, 15, 3.2, 0.3, "gold")


def chalet(m, t=0):
    m.box(4, 4, 0, 24, 22, 8, bricks("stone", 5))
    m.box(4, 4, 8, 24, 22, 16, siding("wood"), part="wall")
    gable(m, 4, 4, 24, 22, 16, 13, cracked("snow+2"), siding("wood"), "red", "y", 1.6, 3)
    chimney(m, 20, 9, 20, 32)
    smoke(m, 20, 9, 34, t)
    fit(m, "left", 22, 15, 11, DOOR, "wood", "red")
    fit(m, "left", 22, 6, 11, WINDOW, "wood", "gold")
    fit(m, "left", 22, 9, 22, SHUTTERED, "wood", "gold", "leaf")
    m.box(7, 22, 13, 21, 24.5, 16, boards("wood+1", 2))
    logs(m, "x", 28, 11, 4, 1)


def pirate_ship(m, step=0):
    m.camera.to_screen = m.camera.to_screen @ np.array([[1, 0, step * 0.04], [0, 1, 0], [0, 0, 1]])
    hull(m, "wood-1", "red", 9, 20)
    m.box(-6, -16, 9, 6, -7, 18, lined("wood-1", glow("gold"), 3, "u", 1))
    m.box(-6.6, -16.6, 18, 6.6, -6.4, 20, topped(boards("wood", 3), "red"))
    m.drum(0, 3, 9, 50, 1.2, 1.2, "wood")
    square_sail(m, 3, 17, 18, 11, lined("coal-1", "coal-2", 5, "x"))
    m.drum(0, 3, 39, 43, 4, 4, boards("wood", 2))
    m.pin((2, 10, 29), grid(BISCUIT_AND_BONES, "gold"))
    pennant(m, 3, 51, "red")
    for y in (-3, 5):
        m.roll("x", (9, y, 6.5), 4, 1.5, "coal+1")


def arena(m):
    def wall(s):
        across, up = s.u % 6.4, s.z % 10
        arch = (across > 2) & (across < 5.4) & (up > 1.5) & (up < 7.6 - abs(across - 3.7))
        return np.where(arch, boards("rock-2", 99)(s), bricks("cream", 6, 5)(s))

    m.drum(15, 15, 0, 20, 20, 20, wall)
    m.drum(15, 15, 9.6, 10.8, 20.6, 20.6, "cream+1", line=1)
    m.drum(15, 15, 19.5, 21, 20.8, 20.8, "cream+1", line=1)
    for i, (radius, paint) in enumerate(
        ((18, "red-1"), (16, "cream-1"), (14, "red-1"), (12, "rock-1"), (10.5, "sand"))
    ):
        m.drum(
            15 + i * 0.6, 15 + i * 0.6, 21, 21.1 + i * 0.05 + i * 0.3, radius, radius, paint, line=0
        )
    m.pin((23, 28, 6), grid(HOLE + " 4112233", "gold"))
    for i, (x, y) in enumerate(ring(15, 15, 13.6, 4, np.pi / 2)[:3] + [(28.6, 15)]):
        flag(m, x, y, 21, 9, ("red", "blue", "gold", "leaf")[i])


def dune_well(m):
    """A sweep with a stone at its short end lifts the bucket."""
    m.drum(13, 18, 0, 6, 10, 10, bricks("cream", 4))
    m.drum(13, 18, 6, 6.2, 7, 7, "teal-1")
    posts(m, [(22, 9)], 0, 19, "wood", 2.2)
    pole(m, (26, 5, 13), (12, 19, 33), "wood+1", 1.1)
    m.ball((26, 5, 12), 3.4, "stone")
    m.pin((13, 18, 24), grid("3 2 " * 7, "sand"))
    m.drum(13, 18, 12, 16.5, 3, 3, topped("sea", boards("wood+1", 2)))
    m.ball((25, 20, 2.6), 3, "orange", gloss=True)
    m.drum(25, 20, 5, 6.4, 1.8, 1.8, "orange-1")


def snow_spring(m, t):
    sights.hot_spring(m, t, "snow+2")
    m.box(3, 2, 11, 27.3, 4, 13.1, "snow+1", line=1)


def snow_bath(m, t):
    sights.bath_house(m, t, tiles("snow+1", 7, 6))


def draw(chip):
    put(chip, ground.dunes(), mesa, adobe_house, dune_well)
    put(chip, ground.snow(), snowman)
    put(chip, ground.sandy(), stilt_hut)
    put(chip, ground.paved("cream"), arena)
    put_moving(chip, ground.snow(), chalet, 4, 6)
    put_moving(chip, ground.ash(), lava_vent, 4, 5)
    put_moving(chip, ground.ash(), fumaroles, 4, 6)
    eruption = [towering(volcano, i / 4) for i in range(4)]
    chip.animation("volcano", flat(ground.ash()), slowed(eruption, 6))
    put_moving(chip, ground.snow(), snow_spring, 4, 6)
    put_moving(chip, ground.snow(), snow_bath, 4, 6)
    chip.animation("dune_palm", standing(ground.dunes(), plants.palm))
    put(chip, ground.ash(), ash_house)
    rocking = [seen(pirate_ship, DOWNWARD, step) for step in (0, 1)]
    chip.animation(
        "pirate_ship",
        [flat(sea(1)), flat(sea(0))],
        [at(art, x + 30, y + 15) for art, x, y, _ in rocking],
    )
