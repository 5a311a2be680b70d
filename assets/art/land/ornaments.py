"""What makes the cells around it better to live in."""

import numpy as np

from land import ground, props
from land.cell import put, put_moving, standing
from land.props import LOG_END, emblem, hull, pole, ring, sack, shrub, street_lantern, umbrella
from studio.archive import slowed
from studio.kit import barrel, gable, posts
from studio.paints import boards, bricks, glow, lined, siding, stripes, tiles
from studio.pixels import blank, colour, grid, paste

FLAMES = (
    "...3.... ...33... ..343..3 ..3443.. .34e433. 34eff443 34fwfe43 .3effe3.",
    ".....3.. 3...33.. ...343.. ..34433. .344e43. 34effe43 34fwwe43 .3effe3.",
    "..3..... ....3... ..3343.. .33443.3 .34ee43. 344ffe43 34ewfe43 .3effe3.",
)
RING = "...fffe... .44ffee33. 4543..3332 ff......ed fe......dd 443....322 .33eedd22. ...eddc..."
STONE_RADLET = """
    .......ee.......
    .eed..eeed..ddc.
    eeedc.eedc.dddcb
    .edddcbedcdddcb.
    ...cddcdcddcb...
    ....55544443....
    ..555554444433..
    .55554444444332.
    .55114444114332.
    5541144441143332
    5444444444433332
    4444441144333322
    .44444444333322.
    ..333333332222..
    ...443...432...."""


def boulder(m):
    props.boulder(m, 13, 13, 12, 17, cap="grass")
    props.boulder(m, 23, 16, 6.5, 7)
    props.boulder(m, 13, 24, 5.5, 5, cap="grass")
    m.pin((18, 19, 10), grid("..1. .14. .1.. 114. 4.1. ..14", "stone"))
    emblem(m, (23, 24, 2.5), ".4w3. 4333w ..e.. ..d..", "red", "cream")


def driftage(m):
    m.roll("x", (14, 8, 3), 19, 3.4, siding("cream-1", 2))
    m.pin((24, 8.5, 3.4), LOG_END)
    m.tube([(11, 8, 5, 1.5), (12, 7, 10, 1.1), (15, 5, 13, 0.7)], "cream-1")
    barrel(m, 8, 20, -1)
    emblem(m, (17, 17, 5), RING, "red", "snow", forward=2)
    m.pin((26, 19, 1), grid("...3... ...4... 3345332 .34332. .32.32. .2...2.", "orange"))
    emblem(m, (20, 26, 2), ".454..... 45w4443dd 34ww332cc .3322....", "teal", "wood", forward=1)


def lamp(m):
    m.drum(15, 15, 0, 1.5, 7, 7, bricks("stone+1", 4))
    street_lantern(m, 15, 15, 19, 1.5)
    m.ball((15, 15, 30.5), 1.2, "gold")
    for x, y, ramp in ((21, 20, "pink"), (11, 23, "snow"), (23, 12, "gold")):
        m.pin((x, y, 1), ground.flower(ramp))


def camp_fire(m, step=None):
    for x, y in ring(16, 17, 5.4, 8):
        m.ball((x, y, 1), 2.3, "stone")
    m.drum(16, 17, 0, 0.5, 6, 6, "coal-1")
    m.pin((20, 21, 8), grid("...43... ..4321.. .432.21. 432ed221 32.dc.21", "wood", "orange"))
    if step is not None:
        m.pin((19, 20, 11), grid(FLAMES[step], "orange", "gold"))
    m.roll("x", (15, 5, 2.4), 13, 2.7, "wood")
    m.pin((22, 5, 2.5), LOG_END)
    m.roll("y", (4.5, 17, 2.4), 11, 2.7, "wood")
    m.pin((4.5, 23, 2.5), LOG_END)


def well(m):
    m.drum(15, 15, 0, 7, 10.5, 10.5, bricks("stone", 4))
    m.drum(15, 15, 7, 7.2, 7.5, 7.5, "sea-2")
    posts(m, [(8.5, 15), (21.5, 15)], 5, 22, "wood", 1.6)
    m.roll("x", (15, 15, 16), 13, 1.4, stripes("cream", "cream-1", 1.5, "x"))
    gable(m, 8, 11.5, 22, 18.5, 23, 4, tiles("blue"), "wood", "wood", eave=1.5)
    m.drum(25, 21, 0, 4, 2.8, 2.8, boards("wood+1", 2))
    m.drum(25, 21, 4, 4.1, 2, 2, "sea")


def parasol(m):
    m.box(14, 9, 0, 22, 25, 0.5, stripes("teal-1", "gold+1", 3, "y"))
    umbrella(m, 11, 11, "red", 14, height=17)
    m.ball((9, 23, 2.6), 3, stripes("blue", "snow+1", 2), gloss=True)


def dinghy(m):
    hull(m, 15, 15, 16, "teal")
    m.tube([(20, 13, 7, 0.8), (15, 25, 1, 0.8), (14, 27, 0.5, 1.6)], "wood+1")
    pole(m, (13, 15, 4), (13, 15, 27))
    m.sheet(
        [(14, 15, 26), (25, 15, 10), (14, 15, 9)],
        stripes("snow+2", "red", 3, "z"),
        lit=(0, 1, 0.2),
    )
    m.sheet([(12, 15, 24), (12, 15, 9), (3, 15, 8)], "teal+1", lit=(0, 1, 0.2))


def fountain(m, t):
    m.drum(15, 15, 0, 4, 17, 17, bricks("snow", 5, 4))
    m.drum(15, 15, 4, 4.1, 14, 14, "sea-1")
    m.drum(15, 15, 4, 12, 3, 2, "snow+1")
    m.ball((15, 15, 15), (9, 9, 4), "snow+1", [((0, 0, 1), (0, 0, 15))])
    m.drum(15, 15, 15, 15.1, 7, 7, "sea")
    flow = stripes(glow("sea", 5), glow("sea", 4), 3, "z", -t * 6)
    m.tube([(15, 15, 15, 1.2), (15, 15, 23, 1.4), (15, 15, 25 + t % 0.5 * 4, 2.4)], flow, line=0)
    for x, y in ring(0, 0, 1, 4, 0.1):
        m.tube(
            [
                (15 + x * reach, 15 + y * reach, z, 0.7)
                for reach, z in ((6, 15), (7.5, 13), (8.3, 5))
            ],
            flow,
            line=0,
        )
        m.pin(
            (15.5 + x * 8.3, 15.5 + y * 8.3, 5),
            grid("5...5 .555." if t < 0.5 else ".5.5. 55555", "snow"),
        )


def statue(m):
    m.box(6, 6, 0, 24, 24, 2.5, bricks("stone"))
    m.box(9.5, 9.5, 2.5, 20.5, 20.5, 12, bricks("cream", 6, 5))
    m.box(8.5, 8.5, 12, 21.5, 21.5, 13.5, "cream+1")
    m.box(12, 20, 5.5, 18, 20.8, 9, "gold+1", line=1)
    emblem(m, (15, 15, 20), STONE_RADLET, "stone", "teal", forward=16)
    shrub(m, 25, 10, "pink", 3.2)
    shrub(m, 9, 26, "pink", 3.2)


def sails(t):
    """Facing us, where their ribs stay crisp."""
    row, column = np.mgrid[-21:22, -21:22]
    art = blank(43, 43)
    for turn in (t + 0.4 + np.arange(4)) * np.pi / 2:
        along = column / 0.9 * np.cos(turn) + row * np.sin(turn)
        across = row * np.cos(turn) - column / 0.9 * np.sin(turn)
        cloth = (along > 6) & (along < 20) & (across > 0) & (across < 4 + along * 0.16)
        art[cloth] = np.where(along % 4.7 < 1.1, colour("cream3"), colour("cream5"))[cloth]
        art[(along > 0) & (along < 21) & (abs(across) < 0.8)] = colour("wood3")
    return paste(art, grid(".44. 4543 4332 .22.", "gold"), 20, 20)


def windmill(m, t=0):
    m.drum(13, 12, 0, 7, 13, 12, bricks("stone", 5))
    m.drum(13, 12, 7, 29, 11.5, 8.5, bricks("red", 5))
    m.drum(13, 12, 28, 39, 10.5, 1, tiles("blue", 4, 3))
    m.pin((20.5, 17.5, 5.5), grid(props.ARCH, "stone", "wood"))
    m.card(np.array([17, 18, 33]), sails(t), forward=12, line=1)
    sack(m, 26, 20)
    sack(m, 26, 13)


def sun_tower(m, t=0):
    m.drum(15, 15, 0, 5, 8, 7, bricks("stone+1", 4))
    m.drum(15, 15, 5, 18, 4, 2.4, lined("snow+1", "teal", 6))
    m.drum(15, 15, 18, 20, 5.5, 5.5, "gold")
    m.ball((15, 15, 25), 5, glow("gold"), gloss=True)
    m.pin((18, 18, 28), grid(".0...0. .0...0. d.....d ..1.1.. ...1...", "gold", "red"))
    for x, z in ring(0, 0, 8.5, 8, t * np.pi / 4):
        m.pin((15 + x / 2, 15 - x / 2, 25 + z), grid("54 43", "orange"))
    for x, y in ((6, 8), (7, 24), (24, 7), (23, 24)):
        posts(m, [(x, y)], 0, 5, "coal+1", 1.2)
        m.box(
            x - 4.5,
            y - 3,
            3,
            x + 4.5,
            y + 3,
            11,
            lined(lined("blue-2", "blue", 3, "x"), "blue", 3, "y"),
            [((0, 0.9, 1), (0, y, 7)), ((0, -0.9, -1), (0, y, 6))],
        )


def draw(chip):
    put(chip, ground.grass(), boulder, well)
    put(chip, ground.sandy(), driftage, parasol, dinghy)
    put(chip, ground.paved("cream"), statue)
    put_moving(chip, ground.paved("cream"), fountain, 4, 3)
    put_moving(chip, ground.yard(), windmill, 8, 3)
    put_moving(chip, ground.paved(), sun_tower, 2, 10)
    chip.animation("lamp", standing(ground.grass(), lamp), "mark 14 14 at 23 -15")
    fires = [standing(ground.yard(), camp_fire, step) for step in (None, 0, 1, 2)]
    chip.animation(
        "camp_fire", fires[:1] + slowed(fires[1:], 3), None, [None] + ["mark 22 12 at 19 1"] * 9
    )
