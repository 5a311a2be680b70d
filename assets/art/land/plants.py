"""Trees and fields in their four stages of growth, and plants that are only looked at."""

import numpy as np

from land import ground
from land.cell import put, put_stages
from land.props import emblem, fruit, pole, ring, shrub
from studio.kit import TUFTS, foliage, frond
from studio.paints import boards, bricks, lined, stripes, topped
from studio.pixels import blank, centred, colour, grid, paste, swapped, toned

CROWN = (-1, -1, 14, 10), (-5, 5, 6, 8), (5, -5, 6, 8), (4, 4, 6, 7.5)
FRUIT_PLACES = (
    (5, 12, 6),
    (12, 2, 8),
    (10, 10, 3),
    (4, 6, 16),
    (-2, 11, 9),
    (9, -2, 13),
    (9, 8, 11),
    (12, -4, 4),
)
SIZES = 0.68, 0.79, 0.9, 1  # of trees for wood, by stage; abroad they stay at the first
SPROUT = grid("44.44 .343. ..2..", "grass")
SEEDLING = grid(".44.44. 4433332 .23.32. ..121..", "leaf")
BOUGH = grid("..443.. .44333. 4333332 33.3.22 2..2..2", "leaf")
SPRAY = grid(
    "...4444..... .44433334... 43344443.... 3.4333333443 ..33.332.332 ..32..32...2 ..2....2....",
    "leaf",
)
RUSHES = grid(
    "5...........4 .5..5...4..4. .44.4.5.4.43. ..444344333.. ..344343332.. ...3332322...", "grass"
)
CROPS = {
    "carrot": (
        grid(".4.4.4. ..444.. 4.343.3 .33232. ..222..", "leaf"),
        grid("e..e..d .e.e.d. e.ddd.c .dcdcc. .15431. .14321. ..000..", "orange", "leaf"),
    ),
    "wheat": (
        grid("..5.. .454. .432. .443. ..32. .434. .121. ..2..", "grass"),
        grid("..5.. .454. .431. .454. .432. .341. ..31. .c3d. .1c1. ..c..", "gold", "grass"),
    ),
    "cabbage": (
        grid("..111.. .14541. 1344321 .00000.", "leaf"),
        grid(
            "...111... .1145411. bd455443b be454423b bdd4432cb .bccccbb. ..aaaaa..", "grass", "leaf"
        ),
    ),
    "pumpkin": (
        grid("dd.c.dd dc111cc .14341. .13221. ..000..", "grass", "leaf"),
        grid(
            "....cd... ..11b11.. .1454341. 144343321 143343221 .1322210. ..00000..",
            "orange",
            "leaf",
        ),
    ),
    "melon": (
        grid("..de... 44dc.43 3143132 .1321.. ..00...", "leaf", "gold"),
        grid("...111... .1152411. 142525241 142424231 131313221 .1212110. ..00000..", "leaf"),
    ),
}


def trunk(m, height, radius, paint="wood-1"):
    m.tube(
        [
            (15, 15, 2, radius),
            (15, 15, height * 0.4, radius * 0.8),
            (14.5, 15.5, height, radius * 0.8),
        ],
        boards(paint, 3),
        part="trunk",
    )
    for dx, dy in ((1.3, -0.3), (-0.3, 1.3), (1, 1)):
        m.tube(
            [(15, 15, 4, radius * 0.7), (15 + dx * radius, 15 + dy * radius, 0, 1)],
            paint,
            part="trunk",
        )


def round_tree(m, size=1, ramp="leaf", crop=None, count=8):
    trunk(m, 14 * size, 3 * size)
    root = np.array([15, 15, 13 * size])
    for i, (*place, radius) in enumerate(CROWN):
        foliage(m, tuple(root + np.multiply(place, size)), radius * size, ramp, seed=i + 1)
    for place in FRUIT_PLACES[:count] if crop is not None else ():
        m.pin(root + np.multiply(place, size) + 3, crop)


def _orchard(m, stage, ramp, leaves):
    ripe = grid("..a.. .431. 45321 33221 .111.", ramp, "leaf")
    crop = None, grid(".5. 5d4 .4.", "snow", "gold"), grid("54 42", "grass"), ripe
    round_tree(m, 0.88, leaves, crop[stage])


def apple_tree(m, stage=3):
    _orchard(m, stage, "red", "leaf")
    if stage == 3:
        fruit(m, (24, 19, 1), "red")


def orange_tree(m, stage=3):
    trunk(m, 10, 2.4, "rock")
    for i, (x, y, z, radius) in enumerate(
        ((14, 14, 25, 8), (11, 18, 20, 7), (18, 11, 20, 7), (18, 18, 20, 7))
    ):
        foliage(m, (x, y, z), radius, seed=i + 5)
    crop = (
        None,
        grid(".5. 5d4 .4.", "snow", "gold"),
        grid("54 42", "grass"),
        grid(".43. 4532 3322 .21.", "orange"),
    )
    for place in FRUIT_PLACES[:7] if stage else ():
        m.pin(np.multiply(place, (0.9, 0.9, 1)) + (19, 19, 17), crop[stage])
    m.drum(15, 15, 0, 1.5, 9, 9, stripes("cream", "cream+1", 3))
    m.drum(15, 15, 1.5, 1.6, 7, 7, "rock-2")


def tree(m, stage=3):
    round_tree(m, SIZES[stage], "leaf", grid("5. .4", "snow") if stage == 3 else None)


def blossom_tree(m):
    round_tree(m, 1, "pink", grid(".5 5.", "snow"))
    for x, y in ((25, 20), (21, 26), (9, 25), (26, 11)):
        m.pin((x, y, 0), grid("44", "pink"))


def conifer(m, height, radius, ramp, tiers, snowy=False, x=15, y=15):
    m.drum(x, y, 0, height * 0.4, radius * 0.18, radius * 0.14, boards("wood-1", 2))
    for i in range(tiers):
        z, wide = height * (0.2 + 0.66 * i / tiers), radius * (1 - 0.74 * i / tiers)
        top = z + height * (0.34 if i < tiers - 1 else 0.14 + 0.66 / tiers)
        m.drum(x, y, z, top, wide, 0.4, "snow+1" if snowy else ramp)
        for turn in np.arange(-0.8, 2.5, 4.6 / wide):
            out = np.array([np.cos(turn), np.sin(turn), 0.55])
            place = (x, y, z - wide * 0.33) + out * wide * 0.6
            m.card(place, BOUGH, ramp, lit=out, line=1, forward=2, part=f"tier{i}{x}")


def pine(m, stage=3):
    size = SIZES[stage]
    conifer(m, 44 * size, 15 * size, "teal-1", (3, 3, 4, 4)[stage])


def snow_fir(m):
    conifer(m, 42, 15, "teal-1", 4, snowy=True)


def cedar(m, stage=3):
    """Rings of boughs that narrow to a point."""
    size = SIZES[stage]
    trunk(m, 34 * size, 3.2 * size, "wood")
    for z, reach in ((17, 8), (26, 6), (34, 3.4), (41, 0)):
        for i, (x, y) in enumerate(ring(15, 15, reach * size, int(reach * 0.9) + 1, z)):
            foliage(m, (x, y, z * size), 4.9 * size, "leaf", seed=i + z)


def bamboo(m, stage=3):
    canes = (13, 12, 44), (7, 17, 36), (20, 8, 38), (20, 17, 30), (12, 22, 26), (23, 23, 20)
    for i, (x, y, height) in enumerate(canes[: 3 + stage]):
        height *= SIZES[stage]
        m.drum(x, y, 0, height, 1.9, 1.7, lined("grass+1", "gold+1", 6, start=i), line=1)
        for j, z in enumerate(np.arange(height, height * 0.55, -7)):
            side = 1 if (i + j) % 2 else -1
            place = np.array([x + side * 2.4, y - side * 2.4, z])
            m.card(place, toned(SPRAY, -(i < 3 and j > 0))[:, ::side], forward=2, line=1)
    for x, y in ((26, 15), (14, 27)):
        emblem(m, (x, y, 2.5), "..d.. ..4.. .443. .342. 44232", "sand", "grass", forward=0)


def palm(m, stage=3, x=15, y=15, height=31):
    top = np.array([x + 3, y - 3, height])
    m.tube(
        [(x, y, 0, 3), (x + 0.5, y - 0.5, height * 0.4, 2.1), (*top, 1.7)],
        stripes("wood+1", "wood", 2.5, "z"),
    )
    for turn, length, rise in (
        (0.1, 12, 2),
        (1.5, 12, 2),
        (2.35, 14, 3),
        (-0.8, 14, 3),
        (3, 12, 8),
        (-1.5, 12, 8),
        (3.9, 9, 8),
    ):
        frond(m, top + (0, 0, 1), turn, length, rise)
    for dx, dy in ((4, 1.5), (1.5, 4), (4, 4))[:stage]:
        m.ball(
            top + (dx, dy, -1.5), 1.4 + stage * 0.4, "wood-1" if stage == 3 else "grass", gloss=True
        )


def _field(m, stage, crop, step=9):
    if stage < 2:  # until the plants tell it, a label does
        m.box(2.5, 2.5, 0, 3.5, 3.5, 6, "wood")
        label = centred(CROPS[crop][1][:7], 11, 9)
        m.card(np.array([3, 3, 9]), np.where(label < 0, colour("cream4"), label), forward=1)
    for y in (7, 15, 23):
        m.tube([(5.5, y, -0.6, 2.8), (24.5, y, -0.6, 2.8)], "wood-2", line=1)
        for x in np.arange(6, 25, step if stage > 1 else min(step * 2, 9)):
            art = (SPROUT, SEEDLING, *CROPS[crop])[stage]
            m.pin((x + 4, y + 4, 4.5 + art.shape[0] / 2), art)


def carrot_field(m, stage):
    _field(m, stage, "carrot", 6)


def wheat_field(m, stage):
    _field(m, stage, "wheat", 2.6)


def cabbage_field(m, stage):
    _field(m, stage, "cabbage")


def pumpkin_field(m, stage):
    _field(m, stage, "pumpkin")


def melon_field(m, stage):
    _field(m, stage, "melon")


def bushes(m):
    for x, y, radius in ((11, 11, 6.9), (22, 12, 6), (12, 22, 6), (21, 22, 4)):
        shrub(m, x, y, "pink", radius)


def flower_bed(m):
    m.box(3, 3, 0, 27, 27, 2.6, topped("cream+1", bricks("cream", 4)))
    m.box(5, 5, 2, 25, 25, 3.2, "leaf-1", line=1)
    tulip = grid("4.5.3 45432 44332 .322. d.c.d .dcc.", "red", "leaf")
    for y, ramp in ((7, "violet"), (12.5, "gold"), (18, "red"), (23.5, "snow")):
        for x in (7, 12.5, 18, 23.5):
            m.card(np.array([x, y, 6.5]), swapped(tulip, red=ramp), line=1)


def garden(m):
    """An arch of roses between two hedges."""
    rose = grid(".44. 4523 3232 .22.", "red")
    for x, y in ((15, 27), (15, 21), (15, 15), (15, 9)):
        m.drum(x, y, 0, 0.4, 4, 4, "cream", line=0)
    turns = np.linspace(0, np.pi, 7)
    arch = [(15 + np.cos(turn) * 8, 13, 15 + np.sin(turn) * 9) for turn in turns]
    m.tube([(*point, 1.1) for point in ((23, 13, 0), *arch, (7, 13, 0))], "snow+1")
    for i, point in enumerate(np.array(arch)):
        m.card(point + (0, 0, 1), TUFTS[2], "leaf", lit=(0, 1, 0.6), line=1, forward=2)
        if i % 3 != 1:
            m.pin(point + 2.5, swapped(rose, red="pink") if i % 2 else rose)
    for x, y, ramp in ((5, 22, "red"), (25, 22, "pink"), (26, 7, "red")):
        shrub(m, x, y, None, 4.2)
        for spot in ((4.5, 2, 6), (2, 5, 6.5)):
            m.pin(np.add((x, y, 0), spot) + 1, swapped(rose, red=ramp))


def jungle_tree(m):
    trunk(m, 26, 3.8, "rock-1")
    for i, (x, y, z, radius) in enumerate(
        ((13, 13, 35, 10), (8, 22, 30, 8), (22, 8, 31, 8), (19, 19, 31, 7))
    ):
        foliage(m, (x, y, z), radius, "leaf", seed=i + 7)
    for x, y, z in ((9, 26, 13), (25, 10, 16), (23, 20, 17)):
        pole(m, (x, y, 26), (x, y, z), "grass-1", 0.6)
        m.pin((x + 1, y + 1, z), grid("4.3 .d. 3.2", "pink", "gold"))
    shrub(m, 22, 17, "gold", 4.5)
    shrub(m, 12, 23, None, 3.5)


def cactus(m):
    ribs = boards("leaf+1", 2)
    m.tube([(14, 14, 0, 4.2), (14, 14, 12, 4.4), (14, 14, 24, 4)], ribs, part="cactus")
    for side, z in ((1, 9), (-1, 13)):
        m.tube(
            [
                (14, 14, z, 2.6),
                (14 + 4.6 * side, 14 - 4.6 * side, z + 1, 2.6),
                (14 + 5 * side, 14 - 5 * side, z + 9, 2.5),
            ],
            ribs,
            part="cactus",
        )
    m.pin((15, 15, 30), grid("4.4.3 .4d3. ..2..", "pink", "gold"))
    m.ball((23, 20, 2), 4, ribs)
    m.pin((24, 21, 7), grid("4.5.4 .4d3. ..2..", "gold", "red"))
    for x, y, z in ((20, 10, 21), (10, 20, 25)):
        m.pin((x, y, z), grid("4.3 .d. .2.", "pink", "gold"))
    for x, y, z in ((15, 18, 8), (18, 15, 13), (15, 18, 18), (18, 15, 23)):
        m.pin((x, y, z), grid("5. .5", "cream"))


def dead_tree(m):
    trunk(m, 16, 3, "rock-1")
    for limb in (
        ((15, 15, 14, 2.4), (11, 19, 21, 1.7), (11, 19, 28, 1), (8, 22, 32, 0.6)),
        ((15, 15, 14, 2.4), (18, 12, 24, 1.7), (16, 14, 33, 0.7)),
        ((18, 12, 22, 1.3), (23, 7, 27, 0.6)),
        ((11, 19, 21, 1.2), (6, 24, 23, 0.6)),
        ((15, 15, 8, 1.4), (20, 10, 12, 1), (21, 9, 16, 0.6)),
    ):
        m.tube(limb, "rock-1", part="trunk")
    m.pin((17, 17, 11), grid(".0.. 0d0. 0e0. .0d0 .0e0 0d0. .0..", "coal", "orange"))
    emblem(m, (22, 8, 29), "..33. dd3w2 .3332 .3222 .d.d.", "coal", "gold")


def reeds(m):
    for i, (x, y, height) in enumerate(((8, 9, 20), (21, 8, 16), (8, 21, 15), (22, 19, 11))):
        art = blank(13, height)
        for column, top in ((3, 3), (6, 0), (9, 5))[i // 3 :]:
            art[top:, column] = colour("grass3")
            paste(art, grid("43 32 32 21", "wood"), column, top + 1)
        paste(art, RUSHES, 0, height - len(RUSHES))
        m.card(np.array([x, y, height / 2]), art[:, :: 1 if i % 2 else -1], line=1)


def draw(chip):
    put_stages(chip, ground.grass(), 4, apple_tree, orange_tree, tree, pine, cedar, bamboo, palm)
    put_stages(
        chip,
        ground.tilled(),
        4,
        carrot_field,
        wheat_field,
        cabbage_field,
        pumpkin_field,
        melon_field,
    )
    put(chip, ground.grass(), blossom_tree, bushes, flower_bed, garden)
    for tile, build in (
        (ground.snow, snow_fir),
        (ground.jungle_floor, jungle_tree),
        (ground.dunes, cactus),
        (ground.ash, dead_tree),
        (ground.marsh, reeds),
    ):
        put(chip, tile(), build)
