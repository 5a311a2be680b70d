"""Shops. Each wears what it sells on its roof, large enough to be read from afar."""

import numpy as np

from land import ground
from land.cell import put, put_moving, put_stages
from land.props import (
    ARCH,
    DOWN,
    PORTAL,
    ROUND,
    UP,
    bunting,
    chimney,
    dome,
    emblem,
    lean_to,
    potted,
    sack,
    smoke,
    steps,
    street_lantern,
    table,
)
from studio.kit import DOOR, WIDE, WINDOW, awning, barrel, crate, fit, flag, gable, hip, posts
from studio.paints import boards, bricks, glow, lined, siding, stripes, thatch, tiles, topped
from studio.pixels import grid

APPLE = (
    ".....bee... .....bed... ..333b333.. .354333333. 35443333332 34433333332 33333333322 33333333322 .333333222. "
    "..222.222.."
)
LOAF = """
    ......44444444......
    ...444f444f444f33...
    .4454fe44fe44fe3332.
    4454fe44fe43fe333332
    4444e443e433e3333322
    33333333333333332222
    .333333333332222221.
    ...22222222221111..."""
BUNS = "111111111 1aaaaaaa1 1aedaeda1 111111111 1edcaedc1 444444444"
GLASS = """
    .........DwDw
    .tt.....w....
    tuut....D....
    tusffffewed..
    .tf4444D43d..
    ..f5444w33d..
    ..f5444333d..
    ..f5443333d..
    ...f44333d...
    ...f43332d...
    ....f332d....
    .....fed.....
    ......e......
    ....ffedd...."""
MEDAL = "dd...cc .dd.cc. ..444.. .45443. 4545332 4455532 4335322 .33222. ..222.."


def _light(occupied):
    return "gold" if occupied else "blue"


def fruit_stall(m):
    posts(m, [(6, 8), (24, 8), (6, 21), (24, 21)], 0, 19, "wood", 1.4)
    m.box(5, 14, 0, 25, 22, 5, boards("wood", 3))
    for x, crop in ((5.5, "red"), (12, "gold"), (18.5, "grass")):
        crate(m, x, 16.5, 3, 6, crop)
    lean_to(m, 4, 6, 25, 13, 26, 0.3, stripes("orange", "snow+1", 3, "x", 4))
    awning(m, 4, 25, 13, 24, 6, "orange")
    crate(m, 23, 23, 0, 5, "violet")
    m.ball((10, 26, 2.6), (4, 3.4, 2.8), stripes("leaf", "leaf-2", 1.5))


def grocer(m):
    m.box(3, 4, 0, 26, 19, 21, siding("cream+1"), part="wall")
    m.box(2, 3, 21, 27, 20, 22, "wood")
    hip(m, 1, 2, 28, 21, 22, 8, tiles("teal"), 0.9)
    m.box(5, 18, 2, 24, 19.2, 15, "wood-2")
    awning(m, 2, 26, 19, 19, 6, "red")
    posts(m, [(2.5, 24.5), (25.5, 24.5)], 0, 15, "wood", 1)
    for x, crop in ((4, "red"), (11, "gold"), (18, "grass")):
        crate(m, x, 22.5, 0, 6, crop)
    fit(m, "right", 26, 8, 12, DOOR, "wood", "red")
    fit(m, "right", 26, 9, 19, "444444 4cfcd3 4fdde3 444443", "wood", "blue")
    emblem(m, (14, 13, 35), APPLE, "red", "leaf")
    sack(m, 27.5, 22)


def market(m):
    glass = lined(lined("sea+1", "snow+1", 5, "y", 2), "snow+1", 5, "x", 1.5)
    m.box(2, 2, 0, 26, 23, 15, bricks("orange", 5), part="wall")
    m.box(1.5, 1.5, 15, 26.5, 23.5, 16.6, "cream+1")
    m.roll("y", (14, 12, 16), 20, 13, glass, [(DOWN, (0, 0, 16))])
    m.roll("y", (14, 22.6, 16), 1.4, 14, "leaf", [(DOWN, (0, 0, 16))])
    m.roll(
        "y",
        (14, 23, 16),
        1.4,
        11.4,
        lined(glow("sea", 4), "snow+1", 4, "x", 1.5),
        [(DOWN, (0, 0, 16.6))],
        line=0,
    )
    m.pin((14.5, 24.2, 23), grid(".111. 1w#w1 1w##1 1www1 .111.", "gold"))
    fit(m, "left", 23, 9, 10, PORTAL, "leaf", "gold")
    for y in (5, 14):
        fit(
            m,
            "right",
            26,
            y,
            11,
            ROUND.rsplit(" ", 1)[0] + " 4dde3 4dee3 44443",
            "cream",
            "blue",
            under="orange",
        )
    for x, crop in ((2, "red"), (20, "gold")):
        awning(m, x, x + 6, 23, 13, 3, "leaf")
        crate(m, x + 0.5, 24, 0, 5, crop)
    flag(m, 14, 21, 29, 9, "red")


def juice_bar(m):
    m.box(5, 5, 0, 23, 12, 19, boards("teal-1", 3), part="wall")
    m.box(5, 16, 0, 23, 21, 7, boards("gold", 2))
    m.box(20, 12, 0, 23, 16, 7, boards("gold", 2))
    m.box(4, 15.5, 7, 24, 22, 8.4, "wood")
    posts(m, [(5.5, 19), (22.5, 19)], 8, 22, "wood", 1.4)
    for z, inset in ((21, 0), (24, 3.5)):
        hip(m, 3 + inset, 3 + inset, 25 - inset, 20 - inset, z, 4, thatch("sand", z), 0.9)
    emblem(m, (14, 12, 37), GLASS, "orange", "snow", "red", "grass", forward=6)
    for x, ramp in ((9, "pink"), (15, "grass"), (21, "orange")):
        m.pin((x + 1, 22, 12), grid("..w 55. 43. 32.", ramp))
    for x in (9, 18):
        m.drum(x, 26, 0, 3, 0.9, 0.9, "wood")
        m.drum(x, 26, 3, 4.5, 3, 3, "red")
    crate(m, 24, 10, 0, 5, "orange")


def cafe(m, t=0):
    m.box(3, 3, 0, 24, 17, 5, bricks("wood", 5))
    m.box(3, 3, 5, 24, 17, 19, "cream+1", part="wall")
    m.box(2, 2, 19, 25, 18, 21.5, topped(boards("rock", 3), "wood-1"))
    fit(m, "left", 17, 4, 13, WIDE, "wood", "gold")
    fit(m, "left", 17, 16.5, 11, DOOR, "wood", "leaf")
    fit(m, "right", 24, 7, 14, WINDOW, "wood", "gold")
    awning(m, 3, 24, 17, 18, 3, "leaf")
    m.drum(13, 10, 21.5, 22.6, 10, 10, "snow+1")
    m.ball(
        (13, 10, 31),
        (8, 8, 8),
        lined("snow+1", "teal", 20, start=28),
        [(UP, (0, 0, 31))],
        gloss=True,
    )
    m.drum(13, 10, 31, 31.1, 6.4, 6.4, "wood-2")
    m.tube([(17, 6, 30, 1), (19.4, 3.6, 29.5, 1), (19, 4, 26, 1), (16, 7, 25, 1)], "snow+1")
    smoke(m, 13, 10, 33, t)
    table(m, 8, 25)
    m.pin((9, 26, 7), grid("443 43.", "teal"))
    table(m, 25, 24)
    potted(m, 27, 8, "red")


def restaurant(m):
    m.box(3, 3, 0, 26, 22, 4, bricks("stone"))
    m.box(3, 3, 4, 26, 22, 19, bricks("cream+1", 6, 4), part="wall")
    hip(m, 1.5, 1.5, 27.5, 23.5, 19, 8, tiles("red-1"), 1.6)
    m.drum(14, 12, 27, 34, 6.5, 6.5, boards("snow+1", 2.5))
    for x, y, z in ((10.5, 15.5, 37), (17.5, 8.5, 37), (14, 12, 39), (16.5, 14.5, 37)):
        m.ball((x, y, z), (5, 5, 3.8), "snow+1", line=1)
    fit(m, "left", 22, 15, 10, PORTAL, "wood", "gold")
    fit(m, "left", 22, 5, 13, WINDOW, "wood", "gold")
    fit(m, "right", 26, 6, 13, WIDE, "wood", "gold")
    m.roll("y", (20, 24, 11), 5, 6.5, stripes("red", "snow+1", 2.6, "x"), [(DOWN, (0, 0, 11.5))])
    m.box(16, 22, 0, 24, 29.5, 0.5, "red-1")
    emblem(
        m, (10, 27, 4.5), "ddddddd d11111d d1w1w1d d11111d d1ww11d ddddddd c.....c", "leaf", "wood"
    )
    potted(m, 4, 25)
    street_lantern(m, 28, 25, 10)


def bakery(m, t=0):
    m.box(3, 4, 0, 24, 20, 18, "cream+1", part="wall")
    m.box(3, 4, 0, 24.3, 20.3, 3, bricks("orange", 4))
    posts(m, [(3.6, 19.5), (23.5, 19.5)], 3, 18, "wood-1", 1.6)
    gable(m, 3, 4, 24, 20, 18, 8, tiles("violet"), "cream+1", "wood")
    fit(m, "left", 20, 5, 11, BUNS, "wood", "gold")
    fit(m, "left", 20, 15.5, 11, DOOR, "wood", "blue")
    awning(m, 3, 24, 20, 17, 3, "orange")
    dome(m, 25, 11, 0, (6.5, 7.5, 9), bricks("red", 4))
    m.pin((30, 13.5, 4), grid(".000. 0ded0 0efe0", "red", "orange"))
    chimney(m, 25, 7, 7, 28, "red")
    smoke(m, 25, 7, 30, t)
    emblem(m, (11, 15, 31), LOAF, "orange", "cream", forward=6)
    crate(m, 5, 23, 0, 5, "orange+1")
    sack(m, 26, 23)


def souvenir_shop(m):
    m.box(4, 4, 0, 25, 21, 17, boards("teal+1", 3), part="wall")
    m.box(3, 3, 17, 26, 22, 18.5, "snow+1")
    hip(m, 2.5, 2.5, 26.5, 22.5, 18.5, 5, tiles("blue"), 0.8)
    for turn in np.linspace(-1.15, 1.15, 7):
        out = np.array([np.sin(turn) * 0.55, -np.sin(turn) * 0.45, np.cos(turn)])
        m.tube(
            [
                (*(14, 12, 24) + out * reach, radius)
                for reach, radius in ((0, 1), (7, 1.7), (13, 2.7))
            ],
            "pink+1",
            line=1,
        )
    m.ball((17, 15, 27), 3.4, "snow+1", gloss=True)
    fit(
        m,
        "left",
        21,
        5,
        12,
        "4444444444 4aaaaaaaa3 4aEDaasta3 4aDCaarsa3 4444444443",
        "snow",
        "teal",
        "red",
        "gold",
    )
    fit(m, "left", 21, 16.5, 11, DOOR, "snow", "pink")
    fit(m, "right", 25, 10, 12, ROUND, "snow", "blue", under="teal+1")
    bunting(m, (6, 23, 16.5), (24, 23, 16.5), 5, 0.5)
    bunting(m, (27, 19, 16.5), (27, 7, 16.5), 4, 0.5)
    crate(m, 6, 23, 0, 5, "pink")


def item_shop(m, occupied=0):
    m.box(3, 3, 0, 25, 20, 8, bricks("stone", 5))
    m.box(3, 3, 8, 25, 20, 21, "cream+1", part="wall")
    posts(m, [(3.7, 19.4), (24.4, 19.4), (24.4, 3.7)], 8, 21, "wood-1", 1.8)
    gable(m, 3, 3, 25, 20, 21, 9, tiles("blue"), "cream+1", "wood")
    fit(
        m,
        "left",
        20,
        5,
        12,
        "4444444444 4aaaaaaaa3 4aEaatasa3 4aDCasara3 4444444443",
        "wood",
        _light(occupied),
        "red",
        "leaf",
    )
    fit(m, "left", 20, 16, 11, DOOR, "wood", "gold" if occupied else "red")
    fit(m, "right", 25, 8.5, 18, WINDOW, "wood", _light(occupied))
    awning(m, 3, 24, 20, 18, 3.5, "blue")
    m.ball((14, 14, 34), (6.5, 6.5, 5.4), "pink", gloss=True, part="flask")
    m.dye("flask", (14, 14, 41), (20, 20, 5), "snow+1")
    m.drum(14, 14, 39, 43, 2.2, 2.2, "snow+1")
    m.drum(14, 14, 43, 45.5, 2.8, 2.8, "wood+1")
    barrel(m, 6, 26)
    emblem(m, (6, 26, 10), "5..d 4..c 43dc .1b.", "stone", "wood", forward=0)
    m.box(25, 10, 0, 29, 17, 4, "coal+1", [((1, 0, -1), (27, 0, 1))])


def lottery(m, occupied=0):
    m.drum(13, 12, 0, 14, 15, 15, stripes("pink", "snow+1", 3.2))
    m.drum(13, 12, 14, 29, 18, 1, stripes("pink", "snow+1", 3.6))
    m.drum(13, 12, 13, 15, 18, 18, stripes("gold", "gold-1", 2))
    flag(m, 13, 12, 28, 9, "gold")
    inside = "e" if occupied else "0"
    m.pin(
        (15, 23, 6),
        grid(
            "....4.... ...4x3... ..4xxx3.. ..4xxx3.. .4xxxxx3. .4xxxxx3. 4xxxxxxx3 4xxxxxxx3 "
            "4xxxxxxx3".replace("x", inside),
            "violet",
            "gold",
        ),
    )
    m.box(21, 19, 0, 29, 26, 4, topped("snow+1", "red"))
    m.roll("y", (25, 22.5, 10), 4, 5.4, "red+1")
    m.roll("y", (25, 24.4, 10), 1, 3.4, "gold+1", line=1)
    m.pin((25.6, 25.6, 10), grid("0.. .0. .11", "wood"))
    emblem(m, (13, 18, 22), ".44.43. 4544332 4443332 .33332. ..332.. ...2...", "red", forward=6)


def medal_shop(m, occupied=0):
    m.box(3, 3, 0, 25, 23, 3, bricks("cream", 5))
    m.box(4, 4, 3, 24, 22, 19, bricks("violet", 6, 4), part="wall")
    m.box(3, 3, 19, 25, 23, 21, topped("violet+1", "gold"))
    m.drum(14, 13, 21, 24, 8, 8, stripes("cream+1", "violet", 2))
    m.ball((14, 13, 30), (10.5, 10.5, 7), boards("gold", 4), gloss=True, part="dome")
    m.drum(14, 13, 35, 44, 5, 0.3, "gold", part="dome")
    for x, y in ((4, 22), (24, 22), (24, 4)):
        m.drum(x, y, 3, 23, 2, 2, "cream+1")
        m.ball((x, y, 24.5), 2.4, "gold", gloss=True)
    fit(m, "left", 22, 14, 13, ARCH, "gold", "orange" if occupied else "teal", under="violet")
    fit(m, "right", 24, 10, 14, ROUND, "gold", _light(occupied), under="violet")
    m.pin((10, 23, 11.5), grid(MEDAL, "gold", "red"))
    steps(m, 13, 22, 23, 3, "red")


def draw(chip):
    put(chip, ground.yard(), fruit_stall, grocer)
    put(chip, ground.sandy(), juice_bar, souvenir_shop)
    put(chip, ground.paved("cream"), market, restaurant)
    put_moving(chip, ground.paved("cream"), cafe, 4, 6)
    put_moving(chip, ground.yard(), bakery, 4, 6)
    put_stages(chip, ground.paved(), 2, item_shop, lottery, medal_shop)
