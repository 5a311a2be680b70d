"""The fourteen lands, each as the stage of a battle and as the strip of an exploration.

A land has a horizon, a floor, something that stands at the side, and what lies in front."""

from typing import Callable, NamedTuple

import numpy as np

from land import abroad, ground, plants, props, vehicles
from scenes.dressing import dressing, rock
from scenes.landscape import Strip, blades, cloud, side_view
from scenes.waysides import sights, verge, verges, wayside
from studio.archive import at
from studio.kit import barrel, crate, flag
from studio.paints import boards, bricks, glow, stripes
from studio.pixels import bands, colour, figure, grid, noise, paste, toned

# Where the two sides stand on the floor, and how far that reaches.
FIGHTERS = (188, 21, 52, 9), (78, 58, 78, 14)
FLOWERS = [ground.flower(ramp) for ramp in ("snow", "pink", "gold")]
STARFISH = grid("...3... ...4... 3345332 .34332. .32.32.", "red")
SHELL = grid(".454. 45443 .333.", "pink")
LILY = grid("..4444.d. .44443ede 4433.33d. .33..32..", "leaf", "pink")
CRYSTAL = "...5.... ..543... ..543.5. 4.543543 43443443 .3432432 ..32232."

# How far along, how high the tip is, and the width at the root.
STALACTITES = (
    (0.02, 34, 12), (0.07, 50, 8), (0.13, 44, 7), (0.22, 58, 6), (0.3, 55, 9), (0.44, 26, 15),
    (0.5, 45, 9), (0.55, 53, 7), (0.63, 36, 11), (0.68, 56, 8), (0.76, 58, 6), (0.85, 52, 10),
    (0.9, 60, 5), (0.97, 48, 8),
)
STALAGMITES = (
    (0.04, 16, 9), (0.09, 7, 5), (0.43, 13, 10), (0.49, 19, 8), (0.54, 6, 5), (0.64, 12, 7),
    (0.99, 9, 6),
)


def pebbles(ramp):
    return [
        grid(text, ramp) for text in (".44. 4332 .22.", "43 22", "..444.. .43332. 4333222 .11111.")
    ]


# Horizons. `k` is 1 on a stage and smaller on a strip.


def meadows(s, k):
    s.peak(s.width * 0.56, 34 * k, "snow2", "snow1", "snow5", 0.62)
    s.peak(s.width * 0.7, 24 * k, "snow2", "snow1", None, 0.6)
    s.hills(13 * k, 4 * k, 120, "teal3", "teal4")
    s.crowns(4 * k, 4.4 * k, "leaf", 3, 1)
    s.hills(3 * k, 2.4 * k, 80, "grass4", "grass5", 2)


def lakeside(s, k):
    s.hills(22 * k, 7 * k, 120, "snow2", "snow3", 1)
    s.crowns(11 * k, 6 * k, "teal", 2, 2)
    s.crowns(4 * k, 5 * k, "leaf", 3, 3)
    s.fill(s.up < 2.4 + s.wave(20) * 0.7, "sand4")


def open_sea(s, k):
    for x, height in ((0.3, 21), (0.37, 17), (0.82, 16)):
        s.peak(s.width * x, height * k, "teal3", "teal2", None, 0.35)
    s.water(11 * k, "sea2", "sea2", "sea3")


def shore(s, k):
    open_sea(s, k)
    s.fill(s.up < 4 * k + s.wave(40), "sea4")


def snow_peaks(s, k):
    for x, height in ((0.12, 28), (0.62, 30), (0.36, 38), (0.85, 35)):
        s.peak(s.width * x, height * k, "blue4", "snow2", "snow5", 0.75)
    s.hills(8 * k, 3 * k, 80, "snow3", "snow4")
    fir = grid("...5... ..535.. ..332.. .55542. .33322. 5555442 3333222 ...1...", "teal")
    s.strew(
        [np.where(fir == colour("teal5"), colour("snow5"), fir) if k == 1 else fir[:5]],
        int(16 * k),
        0,
        4 * k,
    )


def swamp(s, k):
    s.crowns(19 * k, 8 * k, "teal", 3, 4)
    s.crowns(9 * k, 6 * k, "teal", 1, 5)
    s.fill((abs(s.up - 6 * k - s.wave(60) * 2) < 1.6) & (s.wave(40, s.row) > -0.4), "teal4")


def crags(s, k):
    for x, height in ((0.2, 36), (0.5, 30), (0.78, 39)):
        s.peak(s.width * x, height * k, "snow2", "snow1", "snow5", 0.9)
    for x, height in ((0.02, 20), (0.37, 22), (0.64, 16)):
        s.peak(s.width * x, height * k, "rock4", "rock3", None, 0.6)


def canopy(s, k):
    s.crowns(25 * k, 9 * k, "teal", 2, 6)
    s.fill((s.up < 22 * k) & ((s.column + s.wave(60) * 7).astype(int) % 20 < 3), "teal1")
    s.crowns(11 * k, 7 * k, "leaf", 1, 7)
    s.crowns(2 * k, 5 * k, "leaf", 2, 8)


def mesas(s, k):
    for x, half, height in ((0.2, 18, 24), (0.33, 4, 19), (0.7, 11, 29), (0.77, 14, 17)):
        across = s.offset(s.width * x)
        reach = (half + np.maximum(14 * k - s.up, 0) * 1.3 + noise(s.row // 4, x * 9) * 1.5) * k
        s.fill(
            (abs(across) < reach) & (s.up < height * k),
            colour("skin3") - (across > reach * 0.3) - (s.up % 6 == 0) * (across <= reach * 0.3),
        )
    s.hills(6 * k, 3 * k, 80, "sand4", "sand5")


def fire_mountain(s, k):
    s.peak(s.width * 0.15, 22 * k, "violet3", "violet2", None, 0.5)
    s.peak(s.width * 0.58, 31 * k, "coal4", "coal3", None, 0.6, 7 * k)
    across = s.offset(s.width * 0.58)
    run = abs(abs(across + 1) - (31 * k - s.up) * 0.45 + np.sin(s.row * 0.7) * 1.2) < 1.1
    s.fill(
        (s.art >= 0)
        & (run & (s.up > 10 * k + (across > 0) * 7) | (abs(across) < 6) & (s.up > 29 * k)),
        "orange3",
    )
    s.put(cloud(int(30 * k), 3, ("coal4", "coal4", "coal4", "coal5")), s.width * 0.62, 32 * k)
    s.hills(5 * k, 2.5 * k, 48, "coal2", "red2")


def dripstone(s, x, root, tip, width):
    """Hangs or stands, by whether its tip is below its root."""
    along, across = (s.up - root) / (tip - root), s.offset(x) + np.sin(s.up / 5 + x) * 0.6
    reach = width * np.clip(1 - along, 0, 1) ** 1.6 + 0.5
    shade = 1 * (across > -reach * 0.2) + ((s.up + abs(across) / 2 + x) % 9 < 1)
    s.fill((along < 1) & (abs(across) < reach), toned(np.full(s.up.shape, colour("coal3")), -shade))


def cavern(s, k):
    """A hall that goes on: lit chambers far behind, and dripstone in groups in front of them."""
    s.fill(s.up > 0, "coal1")
    for x, width, height in ((0.3, 40, 40), (0.84, 54, 46)):
        arch = np.hypot(s.offset(s.width * x) / width, s.up / height) / k
        arch += np.sin(s.up / 3.1 + x * 9) * 0.03 + s.speck(3) * 0.03
        s.fill(arch < 1, bands(arch, "violet1", 0.62, "violet0", 0.95, "coal0"))
    for x, height, width in ((0.26, 20, 5), (0.36, 12, 4), (0.78, 15, 5), (0.92, 24, 6)):
        reach = width * np.clip(1 - s.up / height / k, 0, 1) ** 1.4
        s.fill(abs(s.offset(s.width * x)) < reach, "coal1")
    for x, tip, width in STALACTITES:
        dripstone(s, s.width * x, 70 * k, tip * k, width * k + 1)
    for x, tip, width in STALAGMITES:
        dripstone(s, s.width * x, 0, tip * k, width * k + 1)
    s.strew([grid(CRYSTAL, "teal"), grid(CRYSTAL, "violet")], int(6 * k), 0, 3)


def bulwark(s, k):
    s.water(20 * k, "sea2", "sea3")
    s.fill((s.up < 11 * k) & (s.column % 10 < 3), colour("wood3") - (s.column % 10 == 2))
    s.fill((s.up < 4 * k) | (abs(s.up - 12 * k) < 1.6), colour("wood2") + (s.up > 12 * k) * 2)


def stands(s, k):
    s.fill(s.up < 34 * k, colour("cream3") - (s.up % 6 == 0))
    guests = [
        grid(".CC. .dd. 4332 4332", shirt, "skin", "wood")
        for shirt in ("red", "blue", "gold", "leaf", "violet")
    ]
    for tier in np.arange(13, 30, 6) * k:
        s.strew(guests, int(s.width / 6), tier, tier + 1.5, int(tier))
    s.fill(
        s.up < 12 * k, colour("cream4") - ((s.up % 4 == 0) | ((s.column + s.up // 4 * 5) % 10 == 0))
    )
    for i, x in enumerate(range(0, s.width, 30)):
        s.put(
            grid("3333333 334d433 33ddd33 334d433 3333333 33...33", ("red", "blue")[i % 2], "gold"),
            x,
            12 * k - 6,
        )
        s.put(grid("b4433 b332. b.... b....", ("gold", "red")[i % 2], "wood"), x + 15, 34 * k - 1)


def cloud_banks(s, k):
    for width, x in ((110, 0.2), (90, 0.55), (120, 0.85)):
        s.put(cloud(int(width * k), tones=("snow3", "snow3", "snow4", "snow5")), s.width * x, 0)


# Floors, as high as `top` says.


def _soil(ramp, tone, litter, bare=None):
    def floor(s, top):
        s.floor(ramp, tone, top)
        s.strew(litter, int(top * s.width / 230), 0, top * 0.85)
        for place in FIGHTERS if bare and top > 30 else ():
            s.clearing(*place, *bare)

    return floor


def sandy_floor(s, top):
    _soil("sand", 4, [STARFISH, grid("33", "sand"), SHELL, *[grid("333", "sand")] * 16])(s, top)
    down = (top - s.up - s.wave(40) * 0.9 - s.wave(17) * 0.5) * (1 if top > 30 else 2.2)
    s.fill((s.up <= top) & (down < 8), bands(down, "teal4", 2, "snow5", 4, "sand2", 5.5, "sand3"))


def _waves(*tones, afloat=()):
    def floor(s, top):
        s.water(top, *tones)
        crest = grid("....5w54...... ..44....44..4. 44..2222..44..", "sea")
        litter = [crest, crest[:, 2:10], grid("4444", "sea"), *afloat]
        s.strew(litter, int(top * s.width / 420), 0, top * 0.75)
        for x, row, half_width, half_height in FIGHTERS if top > 30 else ():  # sandbanks
            s.clearing(x, row, half_width + 6, half_height + 3, "sea4", "sea5", "snow5")
            s.clearing(x, row, half_width, half_height, "sand2", "sand3", "sand4")

    return floor


def bog(s, top):
    _soil("grass", 2, [toned(art, -1) for art in ground.blades()])(s, top)
    for x, row, half in ((40, 0.25, 26), (128, 0.45, 17), (205, 0.78, 30)):
        s.clearing(x, s.height - top + row * top, half, top / 14, "leaf1", "teal1", "teal2")
        s.put(LILY, x + 4, top - row * top - 2)


def lava_field(s, top):
    _soil("coal", 3, pebbles("coal"))(s, top)
    for row, phase in ((0.08, 0), (0.55, 2)):
        off = (
            abs(top - s.up - top * row - s.wave(80, phase) * top * 0.04 - s.wave(20) * 0.8)
            - s.wave(120, phase) * 1.2
        )
        s.fill((off < 1.6) & (s.up <= top), bands(off, "gold4", -0.3, "orange3", 0.8, "red1"))


def deck(s, top):
    plank = np.floor(np.sqrt(np.maximum(top - s.up, 0) + 6) * 2.2)
    seam = (plank != np.roll(plank, 1, 0)) | ((s.column + plank * 37) % 60 == 0)
    luck = noise((s.column + plank * 37) % s.width // 60, plank)
    s.fill(s.up <= top, colour("wood3") + (luck > 0.6) * ~seam - seam - (s.speck(8) > 0.95) * ~seam)


def cloud_floor(s, top):
    """Banks that grow towards us, each bright against the shaded foot of the last."""
    s.fill(s.up <= top, "snow3")
    foot, radius, luck = top * 0.9, top / 12 + 2, np.random.default_rng(4)
    while foot > -radius:
        for x in luck.permutation(np.arange(0, s.width, radius * 2.2)):
            across = s.offset(x + luck.uniform(0, radius)) / 1.7
            up = s.up - foot + luck.uniform(0, radius * 0.7)
            depth = radius - np.hypot(across, np.maximum(up, 0)) - np.minimum(up, 0)
            puff = bands(depth + s.row % 2, "snow5", radius * 0.7, "snow4", radius * 1.2, "snow3")
            s.fill((np.hypot(across, np.maximum(up, 0)) < radius) & (s.up <= top), puff)
        foot, radius = foot - radius * 1.5, radius * 1.3


# Landmarks.


def grove(m):
    plants.round_tree(m, 1.2, crop=grid(".43. 4532 3322 .21.", "red"))
    props.shrub(m, 28, 14, "pink", 6)


def jetty_reeds(m):
    props.boulder(m, 2, 4, 13, 20, cap="grass")
    plants.reeds(m)


def palms(m):
    plants.palm(m, 3, 10, 14, 42)
    props.boulder(m, 22, 14, 6, 6)


def cairn(m):
    props.boulder(m, 12, 12, 14, 30, "rock")
    props.boulder(m, 26, 10, 8, 12, "rock")
    plants.conifer(m, 30, 10, "teal-1", 3, x=12, y=27)


def crystals(m):
    props.boulder(m, 12, 12, 13, 12, "coal+1")
    for x, y, height, ramp in (
        (12, 12, 40, "teal"),
        (20, 10, 26, "violet"),
        (10, 21, 22, "teal"),
        (21, 20, 13, "teal"),
    ):
        tip = [((np.cos(a), np.sin(a), 0.55), (x, y, height)) for a in np.arange(0.3, 6, np.pi / 2)]
        m.box(x - 3.4, y - 3.4, 0, x + 3.4, y + 3.4, height, ramp + "+1", tip)


def mast(m):
    m.drum(12, 12, 0, 70, 3.4, 3, boards("wood", 3))
    m.drum(12, 12, 12, 17, 4, 4, stripes("cream", "cream-1", 1.3, "z"))
    crate(m, 16, 6, 0, 9)
    crate(m, 17, 7, 9, 6, "orange")
    barrel(m, 10, 21)
    barrel(m, 18, 21)


def brazier(m):
    m.box(7, 7, 0, 23, 23, 4, bricks("cream"))
    m.drum(15, 15, 4, 34, 6, 6, boards("cream+1", 2))
    m.drum(15, 15, 34, 39, 9, 9, "gold")
    m.drum(15, 15, 39, 54, 6.5, 0.3, stripes(glow("orange", 3), glow("gold", 4), 3))
    flag(m, 26, 10, 0, 26, "red")


def sea_stack(m):
    props.boulder(m, 14, 14, 11, 26, cap="grass")
    props.boulder(m, 24, 12, 6, 8)
    for x, y in ((10, 25), (17, 25), (24, 21), (29, 14)):
        m.pin((x, y, 0), vehicles.WAKE)


class Land(NamedTuple):
    horizon: Callable
    floor: Callable
    landmark: Callable
    front: list  # what lies in front of the party
    sky: tuple = ("blue4", "blue5")


def lands():
    def tufts(ramp, tone=3):
        return [blades(height, ramp, tone, height) for height in (12, 8, 10)]

    spray = [figure("....5w5...... ..55444w..... .5443..45.... 44433....4443 3333333333333", "sea")]
    puffs = [cloud(width, tones=("snow3", "snow3", "snow4", "snow5")) for width in (44, 30)]
    turf = _soil("grass", 3, ground.blades() * 3 + FLOWERS, ("grass2", "sand3", "sand4"))
    litter = _soil(
        "leaf", 3, ground.blades("leaf") + [grid("43", "gold")], ("leaf2", "rock3", "rock4")
    )
    return {
        "grassland": Land(meadows, turf, grove, tufts("leaf")),
        "waterside": Land(
            lakeside,
            _waves("sea4", "sea3", "sea3", "sea4", afloat=[LILY]),
            jetty_reeds,
            tufts("grass"),
        ),
        "beach": Land(shore, sandy_floor, palms, [rock(5), *tufts("grass")[1:]]),
        "snow": Land(
            snow_peaks,
            _soil("snow", 4, [grid(".555. 33333", "snow"), grid("33", "snow")]),
            plants.snow_fir,
            [rock(6, cap="snow+2"), puffs[1]],
            ("snow2", "snow3"),
        ),
        "marsh": Land(swamp, bog, plants.dead_tree, tufts("teal", 2), ("teal4", "teal5")),
        "mountain": Land(
            crags,
            _soil("rock", 4, pebbles("stone") + ground.blades()[1:2], ("rock3", "rock4", "rock5")),
            cairn,
            [rock(7, "rock"), tufts("grass")[1], rock(5)],
        ),
        "jungle": Land(canopy, litter, plants.jungle_tree, tufts("leaf", 2), ("teal4", "teal5")),
        "desert": Land(
            mesas,
            _soil("sand", 3, [grid("..4444.. 44222244", "sand"), *pebbles("skin")[:2]]),
            plants.cactus,
            [rock(5, "skin-1"), tufts("gold", 2)[1]],
            ("sea5", "gold5"),
        ),
        "volcano": Land(
            fire_mountain,
            lava_field,
            abroad.lava_vent,
            [rock(7, "coal"), rock(5, "coal")],
            ("red3", "orange4"),
        ),
        "cave": Land(
            cavern,
            _soil("coal", 3, pebbles("coal"), ("coal2", "coal3", "coal4")),
            crystals,
            [rock(7, "coal"), figure(CRYSTAL, "violet")],
        ),
        "pirate_ship": Land(bulwark, deck, mast, [side_view(barrel, 15, 15)]),
        "colosseum": Land(
            stands,
            _soil("sand", 3, pebbles("sand")[:2], ("sand2", "sand3", "sand4")),
            brazier,
            [rock(4, "cream")],
        ),
        "sea": Land(open_sea, _waves("sea3", "sea3", "sea2"), sea_stack, spray),
        "sky": Land(cloud_banks, cloud_floor, vehicles.balloon, puffs, ("blue3", "blue4")),
    }


def horizon(land, height, things):
    s = Strip(240, height)
    if land.horizon not in (cavern, canopy, stands):
        for width, x, foot in ((46, 30, 24), (26, 104, 36), (36, 205, 28)):
            s.put(cloud(width), x, foot)
    land.horizon(s, 1)
    return at(dressed(s, things), 0, -height)


def dressed(s, things):
    for thing in things:
        s.put(*thing)
    return s.art


def floor(land, things):
    s = Strip(240, 69)
    land.floor(s, 69)
    return dressed(s, things)


def front(arts, width, height, count, sunk):
    s = Strip(width, height)
    s.strew(arts, count, -sunk - 2, -sunk)
    return s.art


def strip(land, things):
    """Its horizon is at row 20, and feet stand on row 28."""
    s, upper = Strip(120, 30), Strip(120, 21)
    s.fill(s.up > 0, bands(s.row + s.row % 2 * 2, land.sky[0], 8, land.sky[1]))
    land.horizon(upper, 0.5)
    land.floor(s, 9)
    paste(s.art, upper.art, 0, 0)
    return dressed(s, [(art, x, 9 + up) for art, x, up in things])


def draw(battle_far, battle_ground, battle_left, battle_near, search_back):
    dressings, far_off, lying = dressing(), sights(), verges()
    for name, land in lands().items():
        far, near = dressings[name]
        landmark = side_view(land.landmark, size=1 if name == "sky" else 1.15)
        battle_far.animation(name, horizon(land, 73 if name == "cave" else 48, far))
        battle_ground.animation(name, floor(land, near))
        battle_left.animation(name, at(landmark, 24 - landmark.shape[1] // 2, -len(landmark) - 6))
        battle_near.animation(name, at(front(land.front, 240, 14, 7, 2), 0, -14))
        search_back.picture(f"{name}_far", strip(land, far_off.get(name, [])))
        search_back.picture(f"{name}_object", wayside(name))
        search_back.picture(f"{name}_near", verge(lying[name]))
    for name, first in (("on_ground", "grassland"), ("on_water", "waterside")):
        search_back.text(
            name, [f"layer\n  all {first}_{part}.png" for part in ("far", "object", "near")]
        )
