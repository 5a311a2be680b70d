"""Small signs of the interface: resources, marks, feelings, menus."""

import numpy as np

from interface.emblems import (
    APPLE,
    ATTRIBUTES,
    BAG,
    BED,
    BOLT,
    BOOK,
    COG,
    COIN,
    FLASK,
    HAMMER,
    HEART,
    HOUSE,
    LOGS,
    MAP,
    MEDAL,
    PAVING,
    PAW,
    SHIELD,
    SPARKLE,
    SPROUT,
    STALL,
    STAR,
    SWAP,
    SWORD,
    TOWER,
    TREE,
)
from studio.archive import at, centre, foot
from studio.lettering import bold, inked
from studio.pixels import (
    CLEAR,
    bands,
    blank,
    centred,
    colour,
    exact,
    figure,
    grid,
    paste,
    swapped,
    toned,
)
from studio.plates import plate, upon

FEELINGS = (
    grid("...2... ..242.. ..242.. .24432. 2454332 2443322 .23322. ..222..", "blue"),
    grid(
        ".222..222. 2443223332 2453333332 2433333322 .23333322. ..233322.. ...2322... ....22....",
        "red",
    ),
    inked(bold("?"), "blue2"),
    inked(bold("!"), "red2"),
    grid(
        "..2222.... .244332... 24433322.. 24333322.. .2333221.. ..2221cd.. ......cddc .......dc.",
        "orange",
        "cream",
    ),
    grid("33....33 333..332 .333332. ..3332.. ..3322.. .332222. 332..222 22....22", "red"),
    grid(
        ".22....22. .32....32. 2332222332 2332112332 2222..2222 1ed1..1ed1 1dc1..1dc1 .11....11.",
        "coal",
        "sea",
    ),
)
BUBBLE_WHITE = exact("f7f7f7")  # the code paints half of the heart over with it


def feeling(art):
    bubble = paste(blank(16, 17), plate(16, 14, "snow", 4), 0, 0)
    paste(bubble, grid("04440 .040. ..0..", "snow"), 5, 13)
    bubble[bubble > colour("snow0")] = BUBBLE_WHITE
    return foot(upon(bubble, art, int(art is FEELINGS[1]), -1))


def burst(width, height, points, *colours):
    rows, columns = np.mgrid[:height, :width] + 0.5
    x, y = columns / width * 2 - 1, rows / height * 2 - 1
    reach = np.hypot(x, y) / (0.62 + 0.38 * abs(np.arctan2(y, x) / np.pi * points % 2 - 1))
    return bands(reach, colours[0], 0.6, colours[1], 0.85, colours[2], 1, None)


def halved(art, empty):
    return np.hstack([art[:, : art.shape[1] // 2 + 1], empty[:, art.shape[1] // 2 + 1 :]])


def hollow(art, ramp="stone"):
    """The place where the thing would be."""
    return np.where(art < 0, CLEAR, np.where(art % 6 == 0, colour(f"{ramp}1"), colour(f"{ramp}3")))


def sky(top, bottom, *things):
    art = np.full((19, 20), colour(top))
    art[9:] = colour(bottom)
    art[8, ::2] = colour(bottom)
    for thing, x, y in things:
        paste(art, thing, x, y)
    art[15:], art[15, 1::3] = colour("sea1" if top == "blue0" else "sea2"), colour("sea4")
    return upon(plate(22, 21, "wood"), art)


def times_of_day():
    sun = grid(
        "...4444... .44555544. .45555554. 4555555554 4555555554 4555555554 4555555554 .45555554. .44555544. "
        "...4444...",
        "gold",
    )
    moon = grid("..554... .554.... 554..... 554..... 5554...4 .5555544 ..5544..", "gold")
    cloud, star = grid("..555... .555555. 44444444", "snow"), grid("5", "snow")
    return [
        sky("blue4", "pink4", (sun, 2, 9), (cloud, 11, 3)),
        sky("blue3", "blue4", (sun, 5, 2), (cloud, 11, 10)),
        sky("violet3", "orange3", (toned(sun, -1), 9, 9), (swapped(cloud, snow="pink"), 1, 4)),
        sky(
            "blue0",
            "blue1",
            (moon, 6, 4),
            (star, 2, 3),
            (star, 15, 2),
            (star, 16, 11),
            (star, 3, 11),
        ),
    ]


def badge(art, size, ramp):
    return upon(plate(size, size, ramp, 4), art)


def draw_common(com):
    com.animation("point_icon", [centred(art, 16, 16) for art in (APPLE, LOGS, MEDAL)])
    com.animation("coin", centred(COIN, 16, 16))
    stars = [
        hollow(figure(STAR, "gold")),
        *(figure(STAR, ramp) for ramp in ("gold", "wood", "snow", "gold", "teal")),
    ]
    com.animation("star", [centre(star) for star in stars])
    com.animation("warning", foot(figure("454 443 443 443 433 .3. ... 443 332", "red")))
    com.animation(
        "first_time",
        centred(
            figure("1ee443. 1e44332 1dd33.. 1...... 1...... 1...... 1......", "red", "gold"), 14, 12
        ),
    )
    com.animation(
        "lock", figure(".dddd. d....c d....c 444443 45#433 44#332 333222", "gold", "stone")
    )
    bolt = figure(BOLT, "gold")
    com.animation("energy_mark", [bolt, np.vstack([hollow(bolt)[:5], bolt[5:]])])
    com.animation("attribute", [figure(art, ramp, "gold") for ramp, art in ATTRIBUTES])
    com.animation(
        "feeling", [*map(feeling, FEELINGS), centre(burst(17, 17, 8, "snow5", "gold4", "orange2"))]
    )
    com.animation(
        "building_kind",
        [centred(art, 24, 24) for art in (HAMMER, HOUSE, BED, SPROUT, STALL, TOWER, TREE, PAVING)],
    )
    com.animation("swap_mark", centred(SWAP, 24, 24))
    swap = paste(paste(blank(72, 44), HOUSE, 6, 16), TREE, 50, 18)
    com.animation("swap_picture", paste(swap, SWAP, 28, 16))


def draw(com, game, windowitem, battle, effect, friend, billing):
    draw_common(com)
    game.animation("time_of_day", times_of_day())
    game.animation(
        "view_icon",
        [badge(art, 24, ramp) for art, ramp in ((HOUSE, "grass"), (MAP, "sea"), (PAW, "gold"))],
    )
    roast = figure(
        "...44443.... ..4554433... .455443333.. .444433332.. .443333322.. .433333222.. ..3332222... "
        "...22221ed.. .......dedee ........eddd ........ddc.",
        "orange",
        "cream",
    )
    game.animation("hunger_gauge", at(hollow(roast, "snow"), 2, 3), at(roast, 2, 3))
    windowitem.animation(
        "menu_icon",
        [
            art if art is None else centred(art, 20, 20)
            for art in (HAMMER, None, PAW, MAP, BAG, BOOK, COG)
        ],
    )
    pip = "..444.. .45443. 4544332 4443332 4433322 .33222. ..222.."
    windowitem.animation(
        "pip", [hollow(figure(pip, "teal"), "cream"), figure(pip, "teal"), figure(pip, "gold")]
    )
    heart = figure(HEART, "red")
    half = halved(heart, hollow(heart))
    holder = np.hstack([centred(hollow(heart), 10, 10)] * 5)
    windowitem.animation("heart_row", [holder, at(heart, 0, 1), at(half, 0, 1)])
    effect.animation("heart", None, None, [heart, half])
    commands = SWORD, SWAP, FLASK, None, SWORD, SPARKLE, SHIELD
    battle.animation(
        "command_icon", [art if art is None else centred(art, 16, 16) for art in commands]
    )
    battle.animation(
        "damage_burst",
        [
            centre(burst(24, 16, 10, "snow5", "gold4", "orange2"), 0, -9),
            centre(burst(38, 26, 12, "gold5", "gold4", "red2"), 0, -9),
        ],
    )
    friend.animation("exclamation", centred(feeling(FEELINGS[3]).art, 21, 24))
    for archive in (friend, billing):
        archive.animation("medal", centred(MEDAL, 16, 16))
        archive.animation(
            "burst",
            [centre(burst(size, size, 8, "snow5", "gold5", "gold4")) for size in (10, 22, 32, 16)],
        )
