"""What gives each stage of a battle a middle distance, and makes it a place where somebody lives."""

import numpy as np

from land import abroad, chart, homes, ornaments, plants, props, vehicles
from scenes.landscape import blades, side_view
from studio.kit import barrel, crate, flag
from studio.pixels import CLEAR, figure, grid, toned

GULL = grid(".55...55. 5..5.5..5 ....4....", "snow")
FIN = figure("......43 ....4432 ..44332. .443322. 4433322.", "stone")
RIPPLE = grid("55.........55 ..555555555..", "sea")

# Seen from the front, for the island's own houses would lean in a landscape seen from the side.
COTTAGE = """
    .................eed......
    .................dcc......
    ...4444444444444ddcc44....
    ..4434443444344434443443..
    ..4344434443444344434433..
    .444444444444444444444433.
    .434443444344434443444332.
    43444344434443444344434332
    44433444334443344433443332
    33333333333333333333333332
    .222222222222222222222221.
    ..cccccccccccccccccccccb..
    ..eeeeeeeeeeeeeeeeeeeeed..
    ..eeEDDDCeeCCCCCeeEDDDCd..
    ..eeDttsCeeDDCDBeeDttsCd..
    ..eeDtssCeeDDCDBeeDtssCd..
    ..eeDDDCBeeDDCDBeeDDDCBd..
    ..ee43343eeDDCFBee43343d..
    ..eeeeeeeeeDDCDBeeeeeeed..
    ..dccdccdccDDCDBccdccdcb.."""
STILT_HUT = """
    ..........5...........
    .........444..........
    .......4443433........
    .....44434443443......
    ....4443444344433.....
    ..44434443444344433...
    .4443444344434443443..
    444344434443444344433.
    3333333333333333333332
    .2.2ddddddddddddddc2.2
    ...edeeccccceedeedc...
    ...eeedcbbbcedCCCdc...
    ...edeecbbbceeCssec...
    ...eeedcbbbcedCCCdc...
    ...edeecbbbceedeedc...
    .DDDDDDDDDDDDDDDDDDDD.
    .CCCCCCCCCCCCCCCCCCCC.
    ...DB...DB....DB..DB..
    ...DB...DB....DB..DB..
    ...DB...DB....DB..DB.."""


def behind(art):
    """Its outline is only a crease, so that it stays behind the fighters."""
    return np.where(art < 0, CLEAR, toned(art, 0, 1))


def distant(build, size, *arguments):
    return behind(side_view(build, *arguments, size=size))


def cottage(roof, wall="cream"):
    return behind(figure(COTTAGE, roof, wall, "wood", "blue"))


def rock(radius, ramp="stone", cap=None):
    return side_view(props.boulder, 15, 15, radius, radius * 1.2, ramp, cap)


def shrub(blossom, radius):
    return side_view(props.shrub, 15, 15, blossom, radius)


def cannon(m):
    m.box(9, 11, 0, 21, 19, 4, "red-1")
    m.tube([(10, 15, 7, 4), (17, 15, 8, 3.2), (26, 15, 10, 2.8)], "coal+1", gloss=True)
    for x in (11, 19):
        m.roll("y", (x, 20, 2.6), 1.5, 2.8, "wood+1")


def dressing():
    """By stage, what stands on the horizon and what on the floor: picture, x, height of its foot.
    The floor's things keep clear of both sides' places."""
    fir, pine = distant(plants.snow_fir, 0.55), distant(plants.pine, 0.55)
    palm, dead = distant(plants.palm, 0.6), distant(plants.dead_tree, 0.7)
    far_house = figure(chart.HOUSE, "red", "cream", "blue")
    lighthouse = figure(chart.LIGHT, "red", "cream", "gold")
    ship = vehicles.seen(vehicles.ship, vehicles.RIGHT, size=0.5).art
    reeds = side_view(plants.reeds)
    hut = behind(figure(STILT_HUT, "gold", "sand", "wood", "blue"))
    fern, cactus = blades(13, "leaf", 3, 2), distant(plants.cactus, 0.55)
    gulls = [(GULL, 128, 30), (GULL, 141, 25)]
    banners = [(side_view(flag, 15, 15, 0, 20, r), x, 43) for r, x in (("blue", 84), ("red", 120))]
    return {
        "grassland": (
            [(distant(homes.hut, 0.55), 94, -1), (distant(plants.tree, 0.45), 73, -2)],
            [(shrub("gold", 5), 112, 53), (rock(4), 124, 52), (shrub("pink", 7), 222, 4)],
        ),
        "waterside": (
            [(hut, 96, 0)],
            [(reeds, 214, 2), (rock(5, cap="grass"), 190, 6), (rock(4), 122, 56)],
        ),
        "beach": (
            [(ship, 104, 3), (lighthouse, 197, 13), *gulls],
            [(side_view(ornaments.driftage), 208, 2), (rock(4), 96, 50)],
        ),
        "snow": (
            [(fir, 70, -3), (cottage("snow", "wood"), 98, -2), (fir, 122, -6)],
            [(side_view(abroad.snowman, size=0.8), 216, 4), (rock(5, cap="snow+2"), 112, 52)],
        ),
        "marsh": (
            [(dead, 76, -3), (hut, 112, 0), (dead, 226, -6)],
            [(reeds, 92, 36), (reeds, 214, 2)],
        ),
        "mountain": (
            [(pine, 76, -4), (pine, 90, -8), (pine, 232, -5)],
            [(rock(8, "rock", "grass"), 112, 50), (rock(12, "rock", "grass"), 224, 2)],
        ),
        "jungle": (
            [(palm, 78, -2), (palm, 126, -7), (palm, 222, -3)],
            [
                (shrub("pink", 7), 100, 50),
                (fern, 120, 52),
                (shrub("gold", 8), 226, 3),
                (fern, 202, 5),
            ],
        ),
        "desert": (
            [(distant(abroad.adobe_house, 0.5), 108, -3), (palm, 128, -6)],
            [(cactus, 84, 48), (rock(9, "skin-1"), 222, 4), (cactus, 202, 6)],
        ),
        "volcano": ([(distant(abroad.ash_house, 0.5), 84, -3)], [(rock(10, "coal"), 222, 3)]),
        "cave": ([], [(rock(9, "coal"), 104, 50), (rock(12, "coal"), 224, 2)]),
        "pirate_ship": (
            gulls,
            [
                (side_view(cannon), 98, 48),
                (side_view(crate, 10, 10, 0, 11), 222, 5),
                (side_view(barrel, 15, 15), 204, 7),
            ],
        ),
        "colosseum": ([], banners),
        "sea": (
            [(lighthouse, 72, 19), (far_house, 88, 14), (ship, 132, 1), (GULL, 160, 30)],
            [(RIPPLE, 204, 13), (FIN, 204, 14), (RIPPLE, 108, 48), (rock(4), 108, 48)],
        ),
        "sky": ([(figure(chart.BALLOON, "red", "cream", "teal", "wood"), 96, 20), *gulls], []),
    }
