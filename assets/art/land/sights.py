"""What guests come to see, and where they stay."""

import numpy as np

from land import ground
from land.cell import put, put_moving
from land.plants import conifer
from land.props import (
    ARCH,
    DOWN,
    PORTAL,
    ROUND,
    bale,
    boulder,
    chimney,
    emblem,
    paper_lantern,
    pole,
    potted,
    ring,
    shrub,
    smoke,
    steps,
    umbrella,
)
from land.works import swept_roof
from studio.kit import NARROW, WIDE, WINDOW, awning, barrel, fence, fit, flag, gable, hip, posts
from studio.paints import boards, bricks, glow, lined, stripes, tiles, topped
from studio.pixels import grid

LAMB = "...555.55... .5555555555. 555555544ee4 55555444e#ee 45555443eeed .44444433dd. ..443333.... ..b.b.b.b..."
BUNNY = ".4..4.... .4d.4d... .4d.4d... .44443... 4#44#343. 444d43435 .3333333. ..32.32.."
PONY = "......d4. .....d4#4 dd...d444 .d444444. ..44443.. ..4..3... .4...3..."
FISH = ".443..3 4#44333 .332..2"


def lookout(m):
    for x, y in ((-1, -1), (1, -1), (-1, 1), (1, 1)):
        pole(m, (15 + 8 * x, 15 + 8 * y, 0), (15 + 6.5 * x, 15 + 6.5 * y, 12), "wood", 1.2)
        posts(m, [(15 + 6.4 * x, 15 + 6.4 * y)], 12, 24, "wood", 1.2)
    pole(m, (23, 22, 2), (22, 9, 10), "wood-1", 0.7)
    pole(m, (23, 8, 2), (22, 21, 10), "wood-1", 0.7)
    m.box(7.5, 7.5, 11, 22.5, 22.5, 16, topped("wood-1", boards("wood+1", 2.5)))
    hip(m, 6.5, 6.5, 23.5, 23.5, 25, 8, tiles("leaf"), 0.8)
    m.sheet(
        [(12, 23, 12), (17, 23, 12), (17, 27, 0), (12, 27, 0)],
        stripes("wood+1", "wood-2", 2, "z"),
        lit=(0, 1, 0),
    )
    m.tube([(17, 19, 18, 1), (17, 26, 21, 1.7)], "gold", gloss=True)
    flag(m, 15, 15, 31, 7, "red")


def lighthouse(m, up=0):
    """`up` has it taller than the windows that show a building leave room for."""
    for x, y, radius in ((15, 15, 14), (24, 20, 5), (9, 25, 5), (25, 9, 5)):
        boulder(m, x, y, radius, radius * 0.35)
    m.drum(15, 15, 3, 7, 11.5, 11, bricks("stone", 5))
    m.drum(15, 15, 7, up + 20, 9.5, 7, stripes("snow+1", "red", 6, "z", 7))
    m.drum(15, 15, up + 20, up + 22, 10, 10, "stone")
    m.drum(15, 15, up + 22, up + 28, 5.5, 5.5, stripes(glow("gold"), glow("gold", 3), 2))
    posts(m, ring(15, 15, 6.4, 10), up + 22, up + 25, "snow", 0.7)
    m.drum(15, 15, up + 28, up + 32, 8.5, 1, "red")
    m.ball((15, 15, up + 33), 1.8, "gold")
    m.pin((19, 23, 10), grid(".111. 10001 1cbc1 1dcd1 1dcd1 1dcd1 1dcd1", "stone", "wood"))


def tall_lighthouse(m):
    lighthouse(m, 16)


def hot_spring(m, t=0, cap="grass"):
    m.box(3, 2, 0, 27, 3.4, 13, lined(boards("gold", 2), "wood-1", 7, start=3))
    m.drum(15, 16, 0, 1.5, 16, 16, "teal-1", line=0)
    m.drum(15, 16, 1.5, 1.6, 10, 10, "teal", line=0)
    for i, (x, y) in enumerate(ring(15, 16, 11, 12)):
        behind = x + y < 22
        boulder(
            m, x, y, 3.6 + behind * 1.6, 3.5 + behind * 5 + i % 2, "rock", cap if i % 3 else None
        )
    pole(m, (6, 8, 12), (11, 13, 10), "grass", 1.2)
    m.pin((12, 14, 6), grid("5 4 5 5 4 5" if t % 0.5 else "4 5 5 4 5 5", "teal"))
    m.drum(20, 19, 1.6, 4, 2.6, 2.6, topped("wood-1", boards("wood+1", 2)))
    smoke(m, 14, 19, 3, t)
    smoke(m, 21, 13, 5, t + 0.25)
    paper_lantern(m, 26, 4, 15)


def bath_house(m, t=0, roof=boards("blue-1", 2.5)):
    m.drum(6, 6, 0, 40, 3.6, 2.8, lined(bricks("stone+1", 4), "red", 30, start=36))
    smoke(m, 6, 6, 41, t)
    m.box(3, 6, 0, 26, 21, 8, boards("wood", 3))
    m.box(3, 6, 8, 26, 21, 17, "cream+1", part="wall")
    gable(m, 3, 6, 26, 21, 17, 8, roof, "cream+1", "stone+1")
    m.box(8, 18, 0, 21, 25, 15, "cream+1")
    gable(m, 8, 16, 21, 25, 15, 6, roof, "wood+1", "stone+1", "y", 1.6)
    fit(
        m,
        "left",
        25,
        9,
        13,
        "11111111111 ddddd1DDDDD ddwdd0DDwDD dwdwd0DwDwD ddddd0DDDDD ccccc0CCCCC "
        + "10000000001 " * 5
        + "10011111001 12222222221",
        "wood",
        "blue",
        "red",
    )
    fit(m, "right", 26, 8, 15, WIDE, "wood", "gold")
    paper_lantern(m, 6, 25, 11)
    paper_lantern(m, 24, 25, 11)
    barrel(m, 27.5, 18)


def petting_zoo(m, t=0):
    fence(m, 2, 2, 27, 2, "snow+1")
    fence(m, 2, 2, 2, 27, "snow+1")
    m.box(4, 4, 0, 15, 11, 10, boards("wood+1", 3))
    gable(m, 4, 4, 15, 11, 10, 4, tiles("pink"), boards("wood+1", 3), "snow+1", eave=1.5)
    m.box(6.5, 10, 0, 12.5, 11.2, 7, "wood-3")
    bale(m, 19, 5)
    fence(m, 28, 2, 28, 28, "snow+1")
    fence(m, 2, 28, 12, 28, "snow+1")
    emblem(m, (21, 15, 6 + (t > 0.4)), LAMB, "snow", "skin")
    emblem(m, (12, 23, 5 + (t < 0.4)), BUNNY, "wood", "pink")
    emblem(m, (24, 26, 2.5), ".55. d4#5 .444", "gold", "orange")
    for x, y, z, ramp in ((27, 1, 17, "red"), (25, 3, 21, "gold")):
        pole(m, (27, 2, 6), (x, y, z), "snow+1", 0.4)
        m.ball((x, y, z), 3, ramp, gloss=True)


def aquarium(m, t=0):
    m.box(3, 3, 0, 26, 24, 13, "snow+1", part="wall")
    m.box(
        2.7,
        2.7,
        0,
        26.3,
        24.3,
        5,
        lambda s: np.where(
            s.z < 3.4 + np.sin(s.u * 0.9) * 1.4, boards("blue", 99)(s), boards("snow+1", 99)(s)
        ),
        part="wall",
    )
    m.box(2, 2, 13, 27, 25, 14.6, topped(bricks("teal", 4, 4), "blue"))
    m.ball(
        (14, 13, 25),
        (14, 14, 11.5),
        "sea",
        [((0, 0, 1), (0, 0, 34)), (DOWN, (0, 0, 14))],
        gloss=True,
        part="bowl",
    )
    m.dye("bowl", (14, 13, 35), (30, 30, 4.5), "sea+2")
    m.dye("bowl", (14, 13, 13), (30, 30, 4.5), "sand")
    m.drum(14, 13, 34, 35.6, 10.4, 10.4, topped("sea", "snow+1"))
    for i, (z, ramp) in enumerate(((27, "orange"), (23, "gold"))):
        way = np.sin((t + i * 0.4) * 2 * np.pi) * 3
        art = grid(FISH, ramp)
        m.pin(
            (23 + way, 22 - way, z + 2),
            art[:, ::-1] if np.cos((t + i * 0.4) * 2 * np.pi) > 0 else art,
        )
    m.pin((18, 25, 23), grid(".4. 4.. .4. 3.4 .33 .3.", "leaf"))
    m.pin((25, 17, 22), grid("4.4.3 4.3.3 .433. ..3..", "pink"))
    m.pin((17, 24, 29), grid(".w w. w. 5.", "sea"))
    m.pin((23, 17, 29 + t * 2), grid(".5. 5.5 .5.", "sea"))
    fit(m, "left", 24.3, 14, 10, PORTAL, "blue", "teal")
    for side, wall, start in (("left", 24, 6), ("right", 26, 7), ("right", 26, 16)):
        fit(m, side, wall, start, 11, ROUND, "gold", "sea", under="snow+1")


def museum(m):
    m.box(2, 2, 0, 27, 25, 3, bricks("stone+1"))
    m.box(4, 4, 3, 25, 19, 21, bricks("sand", 6, 4), part="wall")
    for x, y in ((4.5, 23), (10.5, 23), (18.5, 23), (24.5, 23)):
        m.drum(x, y, 3, 19, 2, 2, "snow+1")
        m.box(x - 1.8, y - 1.8, 18, x + 1.8, y + 1.8, 20, "snow+1", line=1)
    m.box(2.5, 3, 20, 26.5, 25, 23, lined("snow+1", "snow-1", 2.5, "u"))
    gable(m, 2.5, 3, 26.5, 25, 23, 7, boards("teal", 3), "cream+1", "snow+1", "y", 1)
    m.pin((15, 25.6, 26), grid(".44. 4543 .32.", "gold"))
    fit(m, "left", 19, 8, 13, PORTAL, "gold", "wood")
    for y, ramp in ((6, "red"), (13, "blue")):
        fit(
            m,
            "right",
            25,
            y,
            18,
            "dddd 4444 4ee4 4ee4 4444 4444 4444 4334 3..3",
            ramp,
            "gold",
            under="sand",
        )
    steps(m, 9, 20, 25, 3, "stone+1")


def carousel(m, t=0):
    m.drum(15, 15, 0, 3, 18, 18, topped("red-1", stripes("red", "gold", 3)))
    m.drum(15, 15, 3, 22, 4, 4, stripes("teal", "snow+1", 2))
    for i, (x, y) in enumerate(ring(15, 15, 9.5, 6, t * 2 * np.pi / 3)):
        m.drum(x, y, 3, 23, 0.6, 0.6, "gold+1", line=0)
        pony = grid(PONY, *(("snow", "pink"), ("wood", "cream"))[i % 2])
        m.card(
            np.array([x, y, 8.5 + np.sin((t * 2 + i / 2) * 2 * np.pi) * 1.4]),
            pony[:, :: -1 if x + y > 30 else 1],
            forward=1.5,
        )
    m.drum(15, 15, 23, 26, 18, 18, stripes("gold", "gold+2", 2))
    m.drum(15, 15, 26, 37, 17, 1, stripes("teal", "snow+1", 3.8))
    m.ball((15, 15, 37.5), 2, "gold")
    flag(m, 15, 15, 38, 7, "pink")


def ferris_wheel(m, t=0):
    hub = np.array([15, 15, 30])

    def rim(turn, radius=19):
        return hub + radius * np.array([np.cos(turn) * 0.8, -np.cos(turn) * 0.25, np.sin(turn)])

    m.box(3, 9, 0, 27, 22, 2, topped(boards("wood+1", 3), "blue"))
    for y in (12, 20):
        for x in (7, 23):
            pole(m, (x, y, 2), hub + (0, (y - 15) * 0.6, 0), "blue", 1.1)
    m.tube([(*rim(turn), 0.8) for turn in np.linspace(0, 2 * np.pi, 17)], "snow+1", line=1)
    for i, turn in enumerate((np.arange(8) + t * 4) * np.pi / 4):
        pole(m, hub, rim(turn), "snow+1", 0.45)
        emblem(
            m,
            rim(turn) - (0, 0, 3),
            ".4443. 444332 4wewe2 444332 .3322.",
            ("red", "gold", "leaf", "violet")[i % 4],
            "blue",
            forward=4,
        )
    m.ball(hub + (1, 4, 1), 2.8, "gold", gloss=True)


def lantern_tower(m):
    m.box(4, 4, 0, 26, 26, 3, bricks("stone"))
    for z, half in ((3, 7.5), (18, 6), (31, 4.5)):
        low, high, top = 15 - half, 15 + half, z + (11 if z == 3 else 9)
        m.box(low, low, z, high, high, top, lined(glow("gold"), "red", 3, "u"))
        posts(m, [(low, high), (high, high), (high, low)], z, top, "red", 1.8)
        swept_roof(m, low - 4.5, low - 4.5, high + 4.5, high + 4.5, top, 4 if z < 30 else 6, "teal")
        for x, y in ((low - 4, high + 4.6), (high + 4.6, low - 4), (high + 5, high + 5)):
            paper_lantern(m, x, y, top - 3)
    fit(m, "left", 22.5, 11.5, 12, ARCH, "red", "wood")
    m.drum(15, 15, 46, 55, 1.8, 0.4, stripes("gold", "gold+2", 1.5, "z"))
    steps(m, 11, 19, 26, 3)


def tent(m, x, y, half, length, ramp):
    slopes = [((side * 1.5, 0, 1), (x, 0, half * 1.5)) for side in (1, -1)]
    m.box(
        x - half, y - length, 0, x + half, y, half * 1.5, lined(ramp, ramp + "+1", 4, "y"), slopes
    )
    m.sheet(
        [(x - half * 0.45, y + 0.2, 0), (x + half * 0.45, y + 0.2, 0), (x, y + 0.2, half * 1.15)],
        "coal-1",
        line=0,
    )
    pole(m, (x, y, half * 1.4), (x, y, half * 1.5 + 3), "wood", 0.6)


def campsite(m):
    tent(m, 20, 14, 8, 12, "orange")
    tent(m, 9, 26, 7, 11, "teal")
    for x, y in ring(23, 23, 3, 6):
        m.ball((x, y, 0.6), 1.6, "stone", line=1)
    m.pin((24.5, 24.5, 5), grid("..3.. .343. 34e43 .efe.", "orange", "gold"))
    conifer(m, 26, 9, "leaf", 3, x=6, y=7)


def inn(m, t=0):
    timbered = lined(lined("cream+1", "wood-1", 5.5, "u", 2), "wood-1", 11, start=14)
    m.box(4, 4, 0, 24, 21, 14, bricks("stone", 5))
    m.box(2.5, 2.5, 14, 25.5, 22.5, 26, timbered, part="wall")
    gable(m, 2.5, 2.5, 25.5, 22.5, 26, 12, tiles("orange"), timbered, "wood-1", eave=1.6)
    chimney(m, 7, 9, 30, 41)
    smoke(m, 7, 9, 43, t)
    for x in (4, 11.5, 19):
        fit(m, "left", 22.5, x, 22, "1111 1ef1 1de1 1dd1 1111 EtEt", "wood", "gold", "red", "leaf")
    for y, z in ((6, 22), (15, 22), (10.5, 33)):
        fit(m, "right", 25.5, y, z, NARROW, "wood", "gold", under="cream+1")
    fit(m, "left", 21, 14, 10, ARCH, "stone", "wood", under="stone")
    fit(m, "left", 21, 6, 10, WINDOW, "wood", "gold")
    emblem(
        m,
        (4, 27, 12),
        "111111111 1ddddddd1 1bdddddd1 1bwwDDDb1 1bbbbbbb1 1bdddddb1 111111111",
        "wood",
        "blue",
        "red",
    )
    barrel(m, 27, 10)
    shrub(m, 6, 26, "gold", 3.5)


def hotel(m):
    m.box(2, 2, 0, 26, 23, 14, bricks("cream", 6, 4), part="wall")
    m.box(2, 2, 14, 26, 23, 35, "pink+1", part="wall")
    for z in (14, 24, 34):
        m.box(1.5, 1.5, z, 26.6, 23.6, z + 1.3, "snow+1", line=1)
    posts(m, [(2.7, 22.3), (25.3, 22.3), (25.3, 2.7)], 14, 35, "snow+1")
    for z in (22.5, 32.5):
        for x in (5, 12, 19):
            fit(m, "left", 23, x, z, NARROW, "snow", "blue")
        for y in (6, 15):
            fit(m, "right", 26, y, z, NARROW, "snow", "gold" if y + z == 37.5 else "blue")
    hip(m, 0.5, 0.5, 27.5, 24.5, 35, 8, tiles("blue"), 1.5)
    m.box(10, 9, 43, 18, 16, 47, "snow+1")
    hip(m, 8.5, 7.5, 19.5, 17.5, 47, 7, "blue", 1.2)
    m.ball((14, 12.5, 55), 1.6, "gold")
    fit(m, "left", 23, 9, 10, PORTAL, "wood", "gold")
    fit(m, "right", 26, 6, 10, WIDE, "snow", "blue")
    awning(m, 6, 21, 23, 15, 3.5, "blue")
    m.box(10, 23, 0, 18, 29.5, 0.6, "red-1")
    potted(m, 3, 26.5)
    potted(m, 25, 26.5)


def resort(m):
    glazed = lined(lined("sea+1", "snow+1", 5, "u"), "sea+2", 11, start=6)
    for floor, (right, front) in enumerate(((27, 15), (22, 13), (17, 11), (12, 9))):
        z = floor * 10
        m.box(2, 2, z, right - 1, front - 1, z + 8, glazed)
        m.box(1.5, 1.5, z + 8, right + 0.5, front + 0.5, z + 10, topped("sand", "snow+1"))
        if floor in (1, 2):
            potted(m, right - 2, front - 2, "pink", z + 10)
    hip(m, 1, 1, 13, 10, 40, 5, tiles("orange"), 0.9)
    umbrella(m, 25, 6, "red", 6, 10, 8)
    m.box(9, 17, 0, 28, 28, 1.5, "snow+1")
    m.box(
        10.5,
        18.5,
        0,
        26.5,
        26.5,
        1.6,
        lambda s: boards("sea", 99)(s) - 1 + (np.sin(s.x + np.sin(s.y) * 2) > 0.7),
        line=1,
    )
    m.pin((21, 23, 2.5), grid(".4w44. w4..3w .3w33.", "red"))
    umbrella(m, 4, 22, "gold", 6, 0, 10)


def draw(chip):
    put(chip, ground.grass(), lookout, lighthouse, campsite)
    put(chip, ground.paved("cream"), museum, hotel, resort)
    put(chip, ground.paved(), lantern_tower)
    for build in (hot_spring, bath_house, inn):
        put_moving(chip, ground.paved(), build, 4, 6)
    put_moving(chip, ground.grass_tufts(), petting_zoo, 2, 10)
    put_moving(chip, ground.paved(), aquarium, 8, 6)
    put_moving(chip, ground.paved("cream"), carousel, 12, 3)
    put_moving(chip, ground.paved("cream"), ferris_wheel, 24, 4)
