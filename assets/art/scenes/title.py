"""The title's view over the sea, the scene while the game starts, and the veils of dusk and night."""

import numpy as np

from land import homes, ornaments, plants, shops, sights, vehicles
from land.ground import blades as turf
from scenes.dressing import GULL
from scenes.landscape import Strip, cloud, side_view
from scenes.stages import FLOWERS
from studio.archive import at
from studio.lettering import SMALL, ringed, written
from studio.pixels import CLEAR, bands, blank, centred, colour, exact, grid, paste, toned
from studio.plates import board, planks, plate, rope, upon

SCENE_LEFT, SCENE_TOP, HORIZON = -136, 70, 108  # the horizon counts from the foot
CLOUDS = (150, -60, 104), (120, 130, 108), (104, 60, 22), (80, 168, 56), (44, 30, 66)  # width and place
HIGH_CLOUDS = (44, 150, -440), (72, 20, -400), (110, 150, -350), (160, -10, -325)  # over the opening
SKY_FOOT = exact("4db5ff")  # the code goes on in this colour
# Pink haze far away, gold near by: with green land and a red sky alike, either stays clean.
DUSK = (240, 205, 255, 255), (255, 238, 145, 230), (245, 175, 70, 130), (240, 152, 44, 110)
NIGHT = exact("04128c")  # bluer than any ramp, or the grass turns grey under it
FIREFLY = grid(".1. 1f1 .1.", "teal", "gold")


def sky():
    row = np.mgrid[:800, :240][0]
    level = row + np.array([0, 9, 3, 12])[row % 4]
    art = bands(
        level,
        "blue1",
        90,
        "blue2",
        260,
        "blue3",
        505,
        None,
        560,
        "blue4",
        596,
        "blue5",
        690,
        "blue4",
        750,
        None,
    )
    return np.where(art == CLEAR, SKY_FOOT, art)


def shore(s, off, rise):
    """Land wherever `off` is below 1, with surf, sand and turf."""
    off = off + s.wave(37) * 0.012 + s.wave(13) * 0.005
    for limit, name in (
        (1.2, "sea4"),
        (1.11, "teal4"),
        (1.04, "snow5"),
        (1, "sand2"),
        (0.97, "sand3"),
        (0.93, "sand4"),
    ):
        s.fill(off + s.speck(5) * 0.03 * (limit > 1.1) < limit, name)
    turfed = off + s.speck(2) * 0.015 < 0.8
    s.fill(turfed, toned(np.full(off.shape, colour("rock3")), -1 * (s.column * 7 % 11 < 4)))
    for lift, name in ((rise - 1, "grass1"), (rise, "grass2"), (rise + 1, "grass3")):
        s.fill(np.roll(turfed, -lift, 0) & (s.up > lift) | turfed & (s.up <= lift), name)
    s.fill((s.art == colour("grass3")) & (s.wave(70, s.row * 0.3) + s.speck(4) > 1.45), "grass4")


def view():
    s = Strip(512, 240 - SCENE_TOP)
    for x, height, tones in (
        (60, 20, ("teal3", "teal2")),
        (86, 13, ("teal3", "teal2")),
        (330, 12, ("snow2", "snow1")),
        (455, 26, ("snow2", "snow1")),
    ):
        s.peak(x, HORIZON + height, *tones, None, 0.4)
    s.water(HORIZON, "sea2", "sea2", "sea3", "sea3", "sea3", "sea3")
    s.strew(
        [grid("...4554..... .44....44.4. 4..2222..4..", "sea"), grid("4444", "sea")],
        60,
        0,
        HORIZON - 25,
    )

    def oval(x, up, width, height):
        return np.hypot((s.column - x) / width, (s.up - up) / height)

    shore(s, oval(62, 62, 78, 19), 4)
    shore(s, np.minimum(oval(420, 22, 178, 60), oval(330, -4, 110, 44)), 4)
    s.fill(
        (abs(s.up - 36 + (s.column - 390) * 0.5 + s.wave(50) * 3) + s.speck(3) * 2 < 7)
        & (s.column > 372)
        & (s.art // 6 == colour("grass3") // 6),
        "sand3",
    )
    luck = np.random.default_rng(3)
    for i, (x, up) in enumerate(luck.integers((0, 0), (512, 70), (330, 2))):
        if s.art[-up - 1, x] == s.art[-up - 5, x] == colour("grass3"):
            s.put((turf() + FLOWERS)[i % 8], x, up)
    things = (
        (plants.pine, 34, 68),
        (sights.tall_lighthouse, 88, 60),
        (homes.house, 58, 54),
        (plants.palm, 22, 56),
        (plants.tree, 472, 60),
        (ornaments.windmill, 436, 54),
        (plants.blossom_tree, 348, 54),
        (homes.hut, 388, 42),
        (plants.apple_tree, 500, 44),
        (shops.grocer, 492, 4),
        (plants.palm, 278, 34),
        (plants.bushes, 402, -6),
        (ornaments.driftage, 250, 2),
    )
    for build, x, up in things:
        s.put(side_view(build), x, up)
    s.put(vehicles.seen(vehicles.ship, vehicles.RIGHT, size=0.8).art, 238, 74)
    for x, up in ((150, 118), (163, 112), (270, 104)):
        s.put(GULL, x, up)
    return s.art


def margin():
    half = np.hstack(
        [np.full((240, 4), colour("wood1")), np.full((240, 1), colour("wood0")), rope(240).T]
    )
    return np.hstack([half, half[:, ::-1]])


def calm_sea(step):
    s = Strip(40, 240)
    s.fill(s.up > 0, bands(s.row + s.row % 2 * 5, "blue3", 36, "blue4", 84, "blue5"))
    s.water(132, "sea2", "sea3", "sea3", "sea3", "sea2")
    for i, up in enumerate(range(4, 110, 15)):
        crest = grid(
            ("..4554... 44....44.", ".45554.. 4.....44", "..444... .4...44.")[(step + i) % 3], "sea"
        )
        s.put(crest, i * 17 % 40, up)
    return s.art


def signboard():
    art = blank(96, 58)
    for x in (14, 77):
        paste(
            paste(art, plate(6, 30, "wood", 2), x, 24), grid("5......5 .555555.", "sea"), x - 1, 52
        )
    paste(art, upon(board(96, 38), plate(88, 30, "cream", 4, sunk=True)), 0, 0)
    return paste(art, plate(68, 8, "wood", 1, sunk=True), 16, 23)


def veils():
    """Light, not paint: steps between its colours would show as lines across the island. The glow
    is strongest far away, so that near things keep their own colours."""
    s = Strip(240, 240)
    heights = np.linspace(0, len(DUSK) - 1, s.height)
    glow = np.transpose([np.interp(heights, range(len(DUSK)), part) for part in zip(*DUSK)])
    tones = [exact("%02x%02x%02x" % tuple(rgb), int(alpha)) for *rgb, alpha in glow.astype(int)]
    dusk = np.repeat([tones], s.width, 0).T
    s.fill(s.up > 0, NIGHT)
    s.strew([FIREFLY, FIREFLY[1:2, 1:2]], 16, 4, 220)
    return [dusk, s.art]


def draw(title, load, game, battle):
    clouds = [at(cloud(width, seed), x, y) for seed, (width, x, y) in enumerate(HIGH_CLOUDS, 1)]
    clouds += [at(cloud(width), x, y) for width, x, y in CLOUDS]
    title.animation("scene", *clouds, at(view(), SCENE_LEFT, SCENE_TOP))
    title.picture("sky", sky())
    title.text("sky", ["layer", "  all sky.png at 0 -400"])
    title.picture("margin", margin())
    load.animation("sea", [calm_sea(step) for step in range(3)])
    name = centred(ringed(written("MYRTLE ISLES", SMALL), "snow", ring="sea1"), 50, 10)
    load.animation("scenery", [signboard(), name, cloud(56), cloud(28)])
    game.animation("sky_veil", veils())
    battle.picture("top_filler", np.vstack([planks(240, 237), rope(240)]))
