"""Where companions live. All carry the sign of the paw."""

import numpy as np

from land import ground
from land.cell import put
from land.homes import straw_roof
from land.props import HOLE, bale, chimney, dome, emblem
from studio.kit import fence, fit, flag, gable
from studio.paints import boards, bricks, lined, scales, stripes, thatch, tiles, topped
from studio.pixels import grid, paste
from studio.plates import plate

MOUTH = (
    "....4444.... ..44333322.. .4300000022. .3000000002. 430000000022 300000000002 300000000002 "
    "30000000dd02 300deeedddc2 .2ddedddcc2."
)


def paw_sign(m, x, y, z, ramp="orange"):
    m.box(x - 0.6, y - 0.6, 0, x + 0.6, y + 0.6, z, "wood")
    paw = grid("..33.33.. ..32.32.. 33.....33 32.333.32 ..33332.. .3333322. ..32222..", ramp)
    m.card(
        np.array([x, y, z]),
        paste(plate(13, 11, "cream", 4)[1:-1, 1:-1].copy(), paw, 1, 1),
        forward=2,
    )


def bowl(m, x, y, ramp):
    m.drum(x, y, 0, 2.5, 3.8, 3.2, ramp)
    m.pin((x + 1, y + 1, 4), grid(".43. 4342", "wood"))


def den(m):
    m.drum(13, 13, 0, 3, 16, 16, stripes("wood", "wood+1", 2))
    dome(m, 13, 13, 3, (15.5, 15.5, 13), thatch("sand", 99))
    straw_roof(m, 13, 13, ((12, 14, 3),), "gold")
    emblem(m, (13, 13, 23), "4..4..3 .44.43. ..433.. ..cdc..", "gold", "red", forward=0)
    m.pin((18, 23, 6), grid(MOUTH, "wood", "gold"))
    paw_sign(m, 26, 10, 11)
    bowl(m, 26, 23, "red")


def burrow(m):
    dome(m, 13, 12, 0, (18, 17, 19), scales("leaf+1", 5, 4), part="mound")
    m.roll("y", (14, 21, 5), 7, 9, bricks("stone", 4), [((0, 0, -1), (0, 0, 0))])
    m.roll("y", (14, 24, 5), 1.6, 6.6, boards("orange", 3), [((0, 0, -1), (0, 0, 0))])
    m.pin((17, 25.5, 5), grid("54 43", "gold"))
    m.pin((24.5, 13, 9), grid(".111. 1ede1 1dcd1 1ede1 .111.", "wood", "gold"))
    chimney(m, 14, 6, 12, 22, "red")
    for point, ramp in (
        ((9, 15, 20), "snow"),
        ((18, 14, 20), "pink"),
        ((7, 20, 14), "gold"),
        ((22, 9, 16), "snow"),
    ):
        m.pin(point, ground.flower(ramp))
    for x, y, r in ((27, 19, 3.4), (25, 24, 2.4)):
        m.drum(x, y, 0, r, 1.2, 1.2, "cream+1")
        dome(m, x, y, r, (r, r, r * 0.8), "red", gloss=True)
    m.box(11, 25, 0, 17, 29, 0.6, "stone+1")
    paw_sign(m, 4, 26, 9)


def stable(m):
    m.box(3, 3, 0, 26, 15, 15, boards("red", 3), part="wall")
    gable(m, 3, 3, 26, 15, 15, 8, tiles("stone-1"), boards("red", 3), "snow+1")
    for x in (5, 16):
        fit(
            m,
            "left",
            15,
            x,
            11,
            "44444444 40000003 40000003 40000003 44444443 44cccc43 4c4cc4c3 4cc44cc3 4c4cc4c3 "
            "44cccc43 44444443",
            "snow",
            "red",
        )
    fit(m, "right", 26, 6.5, 12, "44444 40003 40dd3 44443", "snow", "gold")
    m.box(12, 7, 23, 17, 12, 28, "snow+1")
    gable(m, 12, 7, 17, 12, 28, 2.5, "red", "snow+1", "red-1", eave=1, thick=1.4)
    fence(m, 27, 16, 27, 27, "snow+1")
    fence(m, 17, 27, 27, 27, "snow+1")
    fence(m, 2, 16, 2, 27, "snow+1")
    bale(m, 18, 20)
    paw_sign(m, 5, 27, 8, "red")


def play_castle(m):
    m.box(5, 5, 0, 22, 21, 16, topped("teal", bricks("cream", 5, 4)), part="keep")
    for along in (9, 13, 17):
        m.box(along - 1, 19.5, 16, along + 1.4, 21, 19, "cream+1", line=1)
        m.box(20.5, along - 1, 16, 22, along + 1.4, 19, "cream+1", line=1)
    for x, y, height, ramp in ((6, 6, 29, "violet"), (5, 20, 20, "blue"), (22, 5, 22, "red")):
        m.drum(x, y, 0, height, 5.5, 5.5, lined("cream+1", ramp + "+1", 6))
        m.drum(x, y, height, height + 11, 7.5, 0.5, stripes(ramp, ramp + "+1", 2.5, "z"))
        m.pin((x + 3, y + 3, height - 4), grid(".1. 101 101", "wood"))
    flag(m, 6, 6, 39, 7, "gold")
    fit(m, "left", 21, 11, 9, HOLE + " 4112233", "gold", under="cream+1")
    m.box(22, 14, 0, 31, 20, 12, "gold+1", [((1.2, 0, 1), (22, 0, 12))])
    for y in (13, 20):
        m.box(22, y, 0, 31.5, y + 1, 13.5, "orange", [((1.2, 0, 1), (22, 0, 13.5))], line=1)
    m.ball((21, 27, 2.6), 3, stripes("pink", "snow+1", 2), gloss=True)
    paw_sign(m, 7, 28, 7, "pink")


def draw(chip):
    put(chip, ground.grass(), burrow, play_castle)
    put(chip, ground.yard(), den, stable)
