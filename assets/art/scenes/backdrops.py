"""Small scenes inside windows."""

import numpy as np

from land import homes, plants, sights
from land.ground import blades as turf
from scenes import stages
from scenes.dressing import GULL, cottage, shrub
from scenes.landscape import Strip, blades, cloud, side_view
from scenes.logo import LANTERN
from scenes.waysides import verges
from studio.archive import at, foot
from studio.pixels import (
    CLEAR,
    bands,
    blank,
    colour,
    figure,
    grid,
    hazy,
    outlined,
    padded,
    paste,
    swapped,
    toned,
)
from studio.plates import plate, upon

RAMPS = "red", "gold", "blue", "pink", "leaf"
BALLOON = """
    ..44433.. .4554333. 45w543332 455433332 444333332 433333322 .3333322. ..33222.. ...322...
    ....2...."""
RETORT = figure(
    """
    ...eeeeeeed.....
    ...e.......d....
    ..ewd.......d...
    ..ewd.......d...
    .ewwed..........
    ew5443d.....E...
    e5w433d.........
    e44332d....ewd..
    .e332d.....ewd..
    ..ddd.....eEEDd.
    .q.t.q...eEwDDCd
    .qtutq...eEDDCCd
    .q.s.q....ddddd.""",
    "pink",
    "snow",
    "grass",
    "orange",
)
MICROSCOPE = figure(
    ".dc..... .543.... ..5432.. ..44323. ...dc.32 ......32 .eeddc32 .....32. ..44432. 44433322",
    "gold",
    "stone",
)
BOOKS = figure(
    "..EEEDDDD. ..Dwwwwww. .44433333. .3wwwwwww. .22222222. eeeedddddd dwwwwwwww. cccccccccc",
    "red",
    "blue",
    "leaf",
)


def outdoors(width, height, horizon, ground_top):
    s, upper = Strip(width, height), Strip(width, height - ground_top)
    s.fill(s.up > 0, bands(s.row + s.row % 2 * 3, "blue4", 16, "blue5"))
    s.put(cloud(40), width * 0.2, height - 22)
    s.put(cloud(26), width * 0.85, height - 16)
    horizon(upper, 0.8)
    paste(s.art, upper.art, 0, 0)
    s.floor("grass", 3, ground_top)
    s.strew(turf() * 2 + stages.FLOWERS, width // 6, 0, ground_top - 6)
    return s


def meadow():
    s = outdoors(180, 80, stages.meadows, 36)
    lane = abs(s.offset(70) - np.sin(s.up / 6) * (44 - s.up) * 0.5) / np.maximum(38 - s.up, 1)
    lane = lane + s.speck(3) * 0.1
    s.fill((lane < 0.8) & (s.up <= 36), bands(lane, "sand4", 0.6, "sand3", 0.74, "grass2"))
    s.put(cottage("red"), 36, 32)
    s.put(side_view(plants.tree, size=0.8), 160, 28)
    s.put(shrub("gold", 5), 15, 24)
    return s.art, at(stages.front(verges()["grassland"], 180, 7, 11, 0), 0, 73)


def village():
    s = outdoors(180, 80, stages.shore, 34)
    for x, row, half_width in (60, 75, 34), (86, 68, 22), (140, 73, 22):
        s.clearing(x, row, half_width, 6, "grass2", "sand3", "sand4")
    for x, up in (118, 57), (130, 52):
        s.put(toned(GULL, -4), x, up)
    for build, x, up in (
        (sights.tall_lighthouse, 150, 9),
        (homes.house, 92, 14),
        (plants.palm, 21, 16),
        (homes.hut, 50, 6),
        (plants.bushes, 122, -6),
    ):
        s.put(side_view(build), x, up)
    return s


def garland(s, top, sag, arts, gap):
    line = top + sag * abs(np.sin(s.column * np.pi / 90))
    s.fill(abs(s.row - line) < 0.6, "wood1")
    for i, x in enumerate(range(gap // 2, s.width, gap)):
        art = arts[i % len(arts)]
        s.put(art, x, s.height - line[0, x] - len(art))


def sunburst(width, height):
    s = Strip(width, height)
    ray = np.arctan2(s.up + 6, s.column - width / 2) % (np.pi / 9) < np.pi / 18
    s.fill(s.up > 0, colour("gold4") + ray)
    s.strew(
        [grid(art, ramp) for art in ("33 .3", "3 3") for ramp in RAMPS], width // 4, 0, height - 4
    )
    garland(s, 0, 9, [grid("4444433 .44433. .44333. ..433.. ...3...", ramp) for ramp in RAMPS], 9)
    return s.art


def festival():
    """The middle stays calm for whoever is cheered there."""
    s = Strip(180, 80)
    s.art = sunburst(180, 80)
    s.crowns(15, 6, "gold", 3)
    for build, x in (homes.hut, 46), (sights.tall_lighthouse, 138), (plants.palm, 120):
        s.put(hazy(side_view(build, size=0.5), "gold2", "gold2", "gold3"), x, 13)
    stages.deck(s, 12)
    s.fill(s.up == 12, "wood1")
    for side in (1, -1):
        for ramp, (out, up) in zip(RAMPS[::side], ((82, 46), (70, 42), (78, 34))):
            x = 90 + side * out
            lean = (90 + side * 77 - x) * (up - s.up) / (up - 9)
            s.fill((abs(s.column - x - lean) < 0.55) & (s.up <= up) & (s.up > 9), "wood2")
            s.put(figure(BALLOON, ramp), x, up - 1)
        s.put(shrub("pink", 7), 90 + side * 77, 2)
    return s.art


def curtain(width, height, ramp, gathered=0):
    """Its foot is drawn aside by `gathered`, from 0 to 1."""
    row, column = np.mgrid[:height, :width]
    reach = width * (1 - gathered * (0.86 + 0.14 * row / height))
    fold = column / np.maximum(reach, 1) * width % 11
    cloth = colour(f"{ramp}0") + np.select(
        [fold < 1.5, fold < 4, fold < 6, fold < 9], [1, 2, 3, 2], 2
    )
    cloth = np.where(row > height - 4, colour("gold3") + (column % 2), cloth)
    return np.where(column < reach, cloth, CLEAR)


def valance(width):
    return np.tile(
        grid(
            "3333333333 4444444444 3333333333 3333333333 d23333332d .dd2222dd. ...dddd...",
            "red",
            "gold",
        ),
        (1, width),
    )[:, :width]


def stage_curtain(opened):
    half = curtain(89, 78, "red", opened)
    return paste(np.hstack([half, half[:, ::-1]]), valance(178), 0, 0)


def office_stage():
    s = Strip(178, 78)
    s.fill(s.up > 0, colour("violet1") + (s.column % 12 < 6))
    s.strew([grid(".4. 454 .4.", "gold"), grid("4", "violet")], 22, 34, 70)
    garland(s, 7, 6, [LANTERN[::2, ::2], swapped(LANTERN[::2, ::2], red="teal")], 16)
    stages.deck(s, 28)
    s.fill(s.up == 28, "wood1")
    return paste(s.art, stage_curtain(0.94), 0, 0)


def booth():
    art = paste(curtain(30, 33, "teal"), valance(30), 0, 0)
    return foot(outlined(padded(art)))


def desk():
    art = paste(blank(44, 28), plate(40, 11, "wood", 2), 2, 17)
    for x in (4, 16, 28):
        paste(art, upon(plate(12, 7, "wood"), grid("54", "gold")), x, 20)
    paste(art, plate(44, 5, "teal"), 0, 15)
    for thing, x in (RETORT, 1), (MICROSCOPE, 20), (BOOKS, 31):
        paste(art, thing, x, 17 - len(thing))
    return art


def draw(event, windowitem, friend, billing):
    event.animation("festive_scene", festival())
    event.animation("plain_scene", village().art)
    event.animation("meadow", *meadow())
    windowitem.animation("office_stage", office_stage())
    windowitem.animation(
        "stage_curtain", [stage_curtain(0.94 * np.sin(step / 15 * np.pi / 2)) for step in range(16)]
    )
    windowitem.animation("prize_curtain", booth())
    windowitem.animation("laboratory_desk", desk())
    for archive in (friend, billing):
        archive.animation("award_scene", sunburst(82, 76))
    friend.animation(
        "ornament",
        stages.front([blades(9, "leaf"), *stages.FLOWERS, blades(12, "leaf")], 70, 17, 6, -1),
    )
