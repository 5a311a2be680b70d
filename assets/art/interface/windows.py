"""Windows, bars, plates and gauges: wood, paper and rope."""

import numpy as np

from interface.symbols import COIN
from studio.archive import at, foot
from studio.lettering import ringed, written
from studio.pixels import CLEAR, SHADOW, blank, colour, exact, figure, grid, paste, swapped, veil
from studio.plates import brass, button, framed, grained, plate, rope, upon

NAIL = grid("54 32", "gold")
LEAF = grid("...44 ..443 .4432 .332. 2....", "grass")
VINE = grid(
    """
    ...........333..................
    .........33331..................
    ........33331...................
    ........3111.............3......
    ..33333333..............343.....
    33111111113333...........31...33
    11........1111333........1.33311
    ..............1113333333333111..
    .........3.......1111111311.....
    ........343.............3333....
    .........31.............13333...
    .........1...............11333..
    ...........................111..""",
    "wood",
)
BOX_WHITE, BOX_EDGE = exact("f4f5f1"), exact("b9a89f")  # as the code paints them


def paper(width, height):
    """Cream, with a faint weave."""
    row, column = np.mgrid[:height, :width]
    return colour("cream4") + ((row % 4 == 1) & ((column + row // 4 * 2) % 4 < 2))


def title_bar():
    """Calm behind the title, and nailed on at each end."""
    bar = np.tile(grid(" ".join("43" + "2" * 13 + "1da"), "wood", "gold"), (1, 64))
    end = bar[:, :8].copy()
    end[1:16, 0] = colour("wood3")
    paste(paste(end, NAIL, 2, 3), NAIL, 2, 12)
    return [end, bar, end[:, ::-1]]


def corners(art):
    size = len(art)
    return [
        at(art),
        at(art[:, ::-1], -size),
        at(art[::-1, ::-1], -size, -size),
        at(art[::-1], 0, -size),
    ]


def gauge(width, height, ramp):
    filling = np.full((height - 2, width - 2), colour(f"{ramp}3"))
    filling[0], filling[-1] = colour(f"{ramp}4"), colour(f"{ramp}2")
    trough = np.pad(
        np.full((height - 2, width - 2), colour("coal2")), 1, constant_values=colour("coal0")
    )
    return trough, at(filling, 1, 1)


def scroll_bar():
    def thumb(ramp):
        return [
            grid(".000. 05440", ramp),
            grid("03220 .000.", ramp),
            np.tile(grid("04330", ramp), (32, 1)),
        ]

    return [
        grid(".2. 222", "cream"),
        grid("233 .2.", "cream"),
        np.tile(grid("233", "cream"), (32, 1)),
        *thumb("teal"),
        *thumb("orange"),
    ]


def tabs():
    def tab(tone):
        return plate(52, 20, *tone)[:18]

    def cell(height, chosen):
        art = np.full((height, 77), colour("gold5" if chosen else "cream4"))
        row, column = np.mgrid[:height, :77]
        art[np.hypot((column - 37) / 35, (row - 38) / 14) < 1] -= 1
        art[[0, -1]] = art[:, [0, -1]] = colour("orange2" if chosen else "cream2")
        if chosen:
            art[[1, -2], 1:-1] = art[1:-1, [1, -2]] = colour("orange3")
        return art

    return [
        tab(("wood", 1)),
        tab(("gold", 4)),
        *(cell(height, chosen) for height in (53, 55) for chosen in (0, 1)),
    ]


def menu_row():
    art = np.full((27, 85), colour("sand3"))
    grain = grained(85, 24, seed=5) != colour("wood3")
    grain[5:19] = False  # calm behind the word
    art[:24] = colour("sand4") - grain
    art[0], art[22], art[23], art[24:] = (
        colour("sand5"),
        colour("sand2"),
        colour("wood2"),
        colour("wood3"),
    )
    art[1:22, 0], art[1:22, -1] = colour("sand5"), colour("sand3")
    return art


def notice():
    bell = figure("...44... ..4543.. .454433. .444333. .444332. 44433322 22222222 ...32...", "gold")
    tab = plate(22, 20, "teal", 2)
    window = upon(plate(22, 20, "wood"), np.full((15, 18), colour("sea5")), 0, 0)
    strip = at(upon(plate(182, 20, "wood"), plate(180, 18, "cream", 5)[1:-1, 1:-1]), -180)
    return (
        [None, None, "mark 18 15 at 2 2"],
        [None, strip, None, strip],
        [upon(tab, bell)] * 2 + [window] * 2,
        [None, "mark 168 12 at -174 4", None, "mark 168 12 at -174 4"],
    )


def talk_tail():
    rows, columns = np.mgrid[:10, :12]
    left = np.maximum(rows - 3, 0) * 1.5
    inside = (columns >= left) & (columns <= 10) & (rows >= 2)
    edge = ((columns < left + 1.5) | (columns == 10)) & (rows >= 3)
    return np.where(inside, np.where(edge, BOX_EDGE, BOX_WHITE), CLEAR)


def shop_balloon():
    art = paste(blank(168, 18), plate(164, 18, "cream", 5), 4, 0)
    return paste(art, grid("...05 ..055 .0555 00055 ...00", "cream"), 0, 7)


def newspaper_head():
    art = np.full((27, 164), colour("cream5"))
    art[[1, 3, 23, 25]] = colour("stone3")
    for x in (2, 157):
        paste(art, LEAF if x < 9 else LEAF[:, ::-1], x, 11)
    return art


def top_bar():
    """A beam with a carved vine, and plates for date, clock and money."""

    def beam(width):
        wood = np.tile(grid(" ".join("43" + "2" * 18 + "10"), "wood"), (1, width))
        return np.vstack([wood, rope(width)])

    left, right = beam(112), beam(96)
    left[:21, :58] = colour("wood1")
    left[:21, 58:61] = grid("310", "gold")
    paste(left, brass(46, 17, "wood", 1), 64, 5)
    paste(paste(right, brass(88, 19, "wood", 1), 8, 3), COIN, 2, 12 - len(COIN) // 2)
    return [left, paste(beam(32), VINE, 0, 4), right]


def bottom_bar():
    beam = np.tile(grid(" ".join("032" + "1" * 15 + "0"), "wood"), (1, 240))
    return np.vstack([beam[:1], rope(240), beam[1:]])


def point_bar():
    """It runs off the screen to the right, and holds the slots that the gauges fill. Their rims are
    light, or the last bit of a gauge would be a decimal point behind its number."""
    art = brass(150, 15, "wood", 1)[:, :136]
    for x in (43, 88, 133):
        art[2:13, x - 1 : x + 3] = colour("wood4")
        art[2:13, x + 3 : x + 4] = colour("gold1")
    return art


def name_plate():
    tail = paste(blank(46, 17), plate(46, 14, "teal", 1), 0, 0)
    paste(tail, grid("0000000 .00000. ..000.. ...0...", "teal"), 20, 13)
    return framed(122, 21, tone=5), at(paste(tail, ringed(written("Lv"), "snow"), 5, 3), 38, 19)


def result_bar():
    label, value = plate(92, 20, "teal", 1)[:, :88], plate(122, 20, "cream", 5)[:, 4:]
    return [label, np.hstack([label, value])], [at(value, 88), None]


def ribbon(width, ramp):
    art = blank(width, 36)
    end = figure(
        "3333333333222 .333333333222 ..33333333222 ...3333333222 ....333333222 ...3333333222 "
        "..33333333222 .222222222211 2222222222111",
        ramp,
    ).repeat(2, 0)[1:-1]
    paste(end, grid("..4.. ..5.. 45w43 ..4.. ..3..", "gold"), 5, 7)
    paste(paste(art, end, 0, 14), end[:, ::-1], width - end.shape[1], 14)
    band = plate(width - 20, 28, ramp, 1)
    band[[1, -2], 2:-2] = [[colour("gold4")], [colour("gold2")]]
    band[2, 1:-1] = band[2:-2, 1] = colour(f"{ramp}2")
    return paste(art, band, 10, 0)


def office_sign():
    """Blue, since a red chest stands between each paw and the name."""
    art = brass(209, 20, "blue", 2)
    paw = grid(
        "...54.54... ...43.43... 54.......43 43..554..32 ...54443... ..4443332.. ..33.2.22..",
        "gold",
    )
    for x in (7, 191):
        paste(art, paw, x, 7)
    return upon(art, brass(132, 20, "cream", 4))


def spotlight():
    rows, columns = np.mgrid[-37.5:38, -37.5:38]
    reach, ray = np.hypot(rows, columns), abs(np.arctan2(rows, columns) * 16 / np.pi % 2 - 1)
    return np.select(
        [reach < 23, reach < 27 + ray * 11], [veil("gold5", 230), veil("gold4", 150)], CLEAR
    )


def trophy_stage():
    art = paste(blank(99, 49), plate(99, 18, "wood", 1), 0, 31)
    paste(art, plate(81, 5, "red"), 9, 28)
    for x, flip in ((2, 1), (92, -1)):
        for y in range(4, 28, 4):
            paste(art, swapped(LEAF, grass="gold")[:, ::flip], x, y)
    return art


def draw_common(com):
    com.animation("window_body", paper(64, 240))
    com.animation("title_bar", title_bar())
    com.animation("box_corner", corners(grid("22221 2431. 231.. 21... 1....", "gold")))
    com.animation("panel_corner", corners(grid("11111 155.. 15... 1.... 1....", "blue")))
    com.animation("scroll_bar", scroll_bar())
    com.animation("tab", tabs())
    com.animation("menu_row", menu_row())
    com.animation("menu_side_panel", plate(141, 19, "cream", 4))
    com.animation("notice", *notice())
    com.animation("talk_tail", talk_tail())
    com.animation("shop_balloon", shop_balloon())
    com.animation("newspaper_head", newspaper_head())
    com.animation("button", button(85, 25, "teal", 1))
    for name, width, height, ramp in (
        ("work", 24, 6, "gold"),
        ("heal", 24, 6, "pink"),
        ("wide", 44, 9, "teal"),
    ):
        com.animation(f"{name}_gauge", *gauge(width, height, ramp))


def draw_game(game):
    game.animation("top_bar", top_bar())
    game.animation("bottom_bar", bottom_bar())
    game.animation("point_bar", point_bar())
    game.animation("name_plate", *name_plate())
    game.animation("journey_gauge", *gauge(240, 8, "teal"))
    game.animation("chest_plate", plate(56, 19, "wood", 1))
    game.animation("caption_plate", framed(198, 22, "wood", 1))
    game.animation("trophy_stage", trophy_stage())
    game.animation(
        "value_badge", [foot(plate(12, 12, "cream", 5)), foot(plate(68, 17, "cream", 5), 0, -4)]
    )
    band = np.full((24, 24), SHADOW)
    game.animation("edge_band", [at(band), at(band, -24), at(band, 0, -24), at(band)])


def draw(com, game, windowitem, title, lineup_layout):
    draw_common(com)
    draw_game(game)
    windowitem.animation("spotlight", spotlight())
    windowitem.animation(
        "slot",
        [plate(18, 16, "cream", 3, sunk=True), plate(18, 16, "teal", 3), plate(18, 16, "red", 3)],
    )
    windowitem.animation("experience_gauge", *gauge(50, 5, "grass"))
    windowitem.animation("single_tab", plate(54, 22, "gold", 4)[:20])
    windowitem.animation("result_bar", *result_bar())
    windowitem.animation("end_banner", at(ribbon(140, "blue"), -70))
    windowitem.animation("office_sign", office_sign())
    windowitem.animation(
        "panel_tail", np.where(abs(np.mgrid[-4:5, :6][0]) < np.mgrid[-4:5, :6][1], BOX_WHITE, CLEAR)
    )
    title.animation("plate", [button(88, 25, "wood", 1), button(88, 25, "teal", 1)])
    lineup_layout.animation("panel", np.full((96, 240), colour("blue0")))
