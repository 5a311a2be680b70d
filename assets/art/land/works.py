"""Where things are made and stored."""

import numpy as np

from land import ground
from land.cell import put, put_moving
from land.props import (
    ARCH,
    HOLE,
    LOG_END,
    boulder,
    dome,
    emblem,
    lean_to,
    logs,
    paper_lantern,
    pole,
    ring,
    sack,
    steps,
    stump,
)
from studio.kit import DOOR, WINDOW, awning, barrel, crate, fit, gable, hip, posts
from studio.paints import boards, bricks, lined, siding, stripes, tiles, topped
from studio.pixels import grid

SAW = "dd....... d.d444444 d.d43333. ddd3.3..."
HEN = "..dd.... .455...5 D4#5..54 .4555554 .455443. ..4433.. ...D.D.."


def fish_pond(m, t=0):
    m.drum(15, 15, 0, 0.3, 17, 17, "sea-2", line=0)
    m.drum(16, 16, 0, 0.4, 14, 14, "sea-1", line=0)
    for i, (x, y) in enumerate(ring(15, 15, 12.2, 15)):
        m.ball(
            (x, y, 0.4),
            (2.7 + i % 3 * 0.5, 2.7 + i % 2 * 0.6, 2),
            "stone" + "+1" * (i % 3 == 0),
            line=1,
        )
    for (x, y), ramp in zip(ring(17, 17, 4.5, 2, t * np.pi * 2), ("orange", "snow")):
        fish = grid(".4w4.3 44w433 .332.2", ramp)
        m.pin((x, y, 1), fish[:, ::-1] if x + y < 34 else fish)
    for x, y in ((21, 11), (13, 22)):
        m.pin((x, y, 1), grid("..ded. .44f43 443.32 .3322.", "leaf", "pink"))
    emblem(m, (23, 5, 7), "..d..d. ..c..c. 4.c4.c. 4.34.3. .434.32 .44332.", "grass", "wood")
    m.box(5, 12, 2, 12, 18, 3.2, boards("wood+1", 2.4))
    pole(m, (7, 14, 3), (14, 11, 19), "wood", 0.6)
    m.pin((14.6, 11, 12), grid("2 " * 10 + "w d c", "snow", "red"))
    barrel(m, 5, 7)


def bee_hives(m, t=0):
    for x, y, ramp in ((7, 7, "gold"), (23, 8, "blue+1"), (8, 23, "pink+1")):
        posts(m, [(x - 3, y + 3), (x + 3, y + 3), (x + 3, y - 3)], 0, 3, "wood-1", 1.4)
        m.box(x - 4, y - 4, 3, x + 4, y + 4, 13, siding(ramp))
        hip(m, x - 4.6, y - 4.6, x + 4.6, y + 4.6, 13, 4, "cream", 0.5)
        fit(m, "left", y + 4, x - 2, 6.5, "0000 4444", "wood")
    for x, y, ramp in ((22, 22, "pink"), (26, 20, "snow"), (21, 26, "violet")):
        m.pin((x, y, 1), ground.flower(ramp))
    for x, y in ring(19, 19, 5, 2, t * np.pi):
        m.pin((x, y, 16), grid(".ww. 4#4# 3#3.", "gold"))


def hen_house(m, t=0):
    posts(m, [(5, 15), (19, 15), (19, 5)], 0, 6, "wood-1")
    m.box(4, 4, 5, 20, 16, 17, siding("gold+1"), part="wall")
    gable(m, 4, 4, 20, 16, 17, 7, tiles("red"), siding("gold+1"), "snow+1", "y")
    fit(m, "left", 16, 8.5, 14, HOLE, "wood", under="gold+1")
    m.box(
        9, 16, 0, 15, 24, 6.5, lined("wood+1", "wood-1", 2.5, "y"), [((0, 0.75, 1), (0, 16, 6.5))]
    )
    m.box(20, 6, 6, 24, 14, 10, boards("wood", 3))
    for y in (8.5, 12):
        m.ball((22, y, 11), (1.8, 1.8, 2), "snow+1")
    emblem(
        m,
        (22, 22, 3.5),
        HEN if t < 0.5 else "........ " + HEN.replace(" ..4433..", ""),
        "snow",
        "red",
        "gold",
    )
    emblem(m, (5, 24, 3.5), HEN, "orange", "red", "gold")
    emblem(m, (27, 16, 2), ".55. d4#5 .444", "gold", "orange")


def sawmill(m, t=0):
    m.box(3, 3, 0, 26, 5, 20, boards("wood", 3))
    m.box(3, 3, 0, 5, 14, 18, boards("wood", 3))
    posts(m, [(25, 13), (4, 13)], 0, 19, "wood+1")
    gable(m, 3, 3, 26, 13, 20, 5, boards("teal", 3), boards("wood", 3), "wood+1")
    m.box(4, 18, 0, 27, 24, 5, topped(boards("wood+1", 99), boards("wood-1", 5)))
    m.roll("x", (8, 21, 8), 12, 3.2, siding("wood-1", 2))
    teeth = [
        (20 + np.cos(a) * r * 0.85, 21, 6 + np.sin(a) * r)
        for i, a in enumerate((np.arange(20) + t * 2) * np.pi / 10)
        for r in [8.5 - i % 2 * 2]
    ]
    m.sheet(teeth, "stone+1", lit=(0, 1, 0.3))
    m.pin((20.5, 21.5, 8), grid("12 01", "stone"))
    m.drum(26, 26, 0, 3, 4, 0.5, "sand+1")
    m.box(6, 25.5, 0, 19, 29, 3, siding("sand", 1.5))


def mine(m):
    boulder(m, 12, 11, 15, 27, "rock", "grass")
    boulder(m, 23, 8, 7, 11, "rock")
    m.box(8, 14, 0, 20, 21.5, 14, "coal-2")
    posts(m, [(8, 22), (20, 22)], 0, 14, "wood+1", 2.4)
    m.box(5.5, 19, 14, 22.5, 23.6, 16.6, "wood+1")
    for x in (11.5, 16.5):
        m.box(x - 0.4, 21, 0, x + 0.4, 29.5, 0.8, "stone", line=0)
    m.box(10.5, 23, 2, 17.5, 29, 7, lined("stone-1", "stone+1", 4, start=2))
    for x, y, ramp in ((13, 25, "gold"), (15.5, 26.5, "snow"), (12.5, 27.5, "teal")):
        m.ball((x, y, 7.6), 2, ramp, gloss=True, line=1)
    for y in (24.5, 28):
        m.roll("x", (18, y, 1.8), 1, 1.8, "coal")
    paper_lantern(m, 22.5, 23.5, 11, "gold")
    emblem(m, (26, 19, 4), "..5.... .543.4. .543543 4443432 .33232.", "violet")


def food_store(m):
    m.box(3, 3, 0, 25, 16, 17, boards("wood+1", 3), part="wall")
    gable(m, 3, 3, 25, 16, 17, 7, tiles("gold"), boards("wood+1", 3), "wood")
    m.box(5, 15, 0, 23, 16.3, 13, "wood-2")
    awning(m, 3, 24, 17, 16, 4, "leaf")
    for x, y, z, crop in ((4, 21, 0, "red"), (11, 22, 0, "orange"), (11, 16, 0, "grass")):
        crate(m, x, y, z, 6, crop)
    sack(m, 21, 21)
    sack(m, 23, 26)
    barrel(m, 27, 13)
    emblem(m, (27, 11, 22), "...de.. .33c33. 3543332 3433332 3333322 .32222.", "red", "leaf")


def granary(m):
    m.drum(11, 11, 0, 5, 12.5, 12.5, bricks("stone", 5))
    m.drum(11, 11, 5, 22, 12, 12, lined(boards("cream+1", 3), "stone", 9, start=3))
    dome(m, 11, 11, 22, (13, 13, 9), boards("red", 4), gloss=True)
    m.drum(11, 11, 31, 34, 2.4, 2.4, "stone+1")
    sheaf = (
        "..bbbbb.. .bcc5ccb. bc4c4c3cb bcc443ccb bc4c4c3cb bcc443ccb bccc3cccb .bcc3ccb. ..bbbbb.."
    )
    m.pin((14, 22, 18), grid(sheaf, "gold", "leaf"))
    m.box(15, 15, 0, 27, 26, 12, boards("red", 3), part="wall")
    gable(m, 15, 15, 27, 26, 12, 5, tiles("stone-1"), boards("red", 3), "snow+1", "y", 1.2)
    fit(m, "left", 26, 17.5, 10, ARCH, "snow", "wood", under="red")
    sack(m, 6, 25)
    sack(m, 11, 26)


def wood_store(m):
    m.box(3, 4, 0, 25, 6, 20, boards("wood", 3))
    m.box(23.5, 4, 0, 25, 20, 20, boards("wood", 3), [((0, 0.25, 1), (0, 4, 20))])
    posts(m, [(4, 19.5), (24.3, 19.5)], 0, 17, "wood+1")
    lean_to(m, 1.5, 2, 27, 20, 23, 0.25, tiles("stone-1"))
    logs(m, "y", 7, 23, 15, 3)
    emblem(m, (27, 12, 11), SAW, "stone", "red")
    stump(m, 25, 26)
    emblem(m, (25, 26, 7), "...dc ..dc. 44c.. 543.. .32..", "stone", "wood", forward=0)


def timber_yard(m):
    m.box(3, 3, 0, 11, 11, 4, bricks("stone", 4))
    m.box(5.5, 5.5, 4, 8.5, 8.5, 28, stripes("gold", "coal+1", 3, "v"))
    m.box(1, 6, 24, 28, 8, 26.5, lined("gold", "gold-2", 3, "x"))
    m.box(0, 5, 19, 4, 9, 24, "stone")
    m.box(4, 4, 13, 11, 11, 21, "red")
    fit(m, "left", 11, 5, 19.5, "44444 4fde3 4dee3 43333", "snow", "blue")
    m.box(24.5, 6.5, 17, 25.5, 7.5, 25, "cream")
    m.roll("y", (25, 7, 16), 13, 2.5, lined("wood-1", "cream", 20, "y", 6.5))
    m.pin((25, 14, 16), LOG_END)
    logs(m, "y", 5, 28, 14, 2)
    for z in (0, 3.4, 6.8):
        m.box(19, 12 + z * 0.3, z + 0.8, 27, 27 - z * 0.3, z + 3.4, boards("wood+1", 2.6))


def laboratory(m):
    m.box(3, 3, 0, 25, 24, 3, bricks("stone"))
    m.box(3, 3, 3, 25, 24, 12, "snow+1", part="wall")
    m.box(2, 2, 12, 26, 25, 14, "blue")
    m.box(3.5, 3.5, 13, 24.5, 23.5, 14.2, "stone", line=0)
    m.drum(14, 13, 14, 17, 13, 13, stripes("snow+1", "blue", 3))
    m.drum(14, 13, 16, 18, 14, 14, "gold")
    dome(m, 14, 13, 18, 13, boards("teal", 6), gloss=True)
    m.tube([(14, 17, 25, 2.4), (12, 25, 33, 2.6)], "gold", gloss=True)
    m.tube([(12, 25, 33, 3.4), (11.5, 27, 35, 3.4)], "wood")
    m.pin((12, 29.5, 36.5), grid(".44. 4w43 4443 .33.", "blue"))
    fit(m, "left", 24, 16, 11, DOOR, "stone", "blue")
    fit(m, "left", 24, 6, 11, WINDOW, "stone", "teal")
    fit(m, "right", 25, 16, 11, WINDOW, "stone", "teal")
    m.drum(27, 8, 0, 3, 4.5, 4.5, "stone")
    m.drum(27, 8, 3, 12, 4, 4, "orange+1", gloss=True)
    m.pin((30, 11, 8), grid(".11. 1ed1 1dw1 1dd1 .11.", "orange", "teal"))
    m.drum(27, 8, 12, 14, 4.5, 3.5, "stone")
    m.tube([(27, 8, 14, 1.2), (27, 8, 17, 1.2), (24, 8, 18, 1.2), (22, 8, 17, 1.2)], "orange")


def swept_roof(m, x0, y0, x1, y1, z, rise, ramp):
    """Shallow at the eaves and steep above, with corners that turn up."""
    hip(m, x0, y0, x1, y1, z, 3, boards(ramp, 2.5), 0.45)
    hip(m, x0 + 3.5, y0 + 3.5, x1 - 3.5, y1 - 3.5, z + 1.5, rise, boards(ramp, 2.5), 1)
    for x, y, dx, dy in ((x0, y1, -1, 1), (x1, y1, 1, 1), (x1, y0, 1, -1)):
        m.tube(
            [
                (x - 2 * dx, y - 2 * dy, z + 2, 0.9),
                (x, y, z + 1.4, 1),
                (x + dx * 0.6, y + dy * 0.6, z + 3.4, 0.7),
            ],
            "gold",
            line=1,
        )


def dojo(m):
    m.box(2, 2, 0, 26, 22, 3, bricks("stone"))
    m.box(4, 4, 3, 24, 20, 18, "cream+1", part="wall")
    posts(m, [(4.5, 20), (24, 20), (24, 4.5), (24, 12)], 3, 18, "red")
    fit(
        m,
        "left",
        20,
        8,
        14,
        " ".join(["1111111111111", "1ee1ee1ee1ee1", "1ee1ee1ee1ee1"] * 3 + ["1221221221221"] * 2),
        "wood",
        "cream",
    )
    swept_roof(m, 0, 0, 28, 24, 18, 8, "stone-1")
    m.box(9, 11, 27, 19, 13, 29.5, "stone+1")
    for x in (8.5, 19.5):
        m.ball((x, 12, 30), 1.8, "gold")
    steps(m, 9, 19, 22, 3)
    posts(m, [(21, 28), (29, 21)], 0, 12, "red", 1.2)
    pole(m, (20.5, 28.5, 12), (29.5, 20.5, 12), "red")
    emblem(
        m,
        (25, 24.5, 6.5),
        "..444.. .45443. 4543332 4435332 4333322 .33222. ..222..",
        "gold",
        forward=1,
    )


def draw(chip):
    put(chip, ground.yard(), mine, food_store, granary, wood_store, timber_yard)
    put(chip, ground.paved(), laboratory, dojo)
    put_moving(chip, ground.grass(), fish_pond, 8, 6)
    put_moving(chip, ground.meadow(), bee_hives, 6, 3)
    put_moving(chip, ground.yard(), hen_house, 2, 12)
    put_moving(chip, ground.yard(), sawmill, 2, 2)
