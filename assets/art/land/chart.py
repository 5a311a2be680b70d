"""The sea chart, whose cells are diamonds of 20 x 9, and the small things that travel on it."""

import numpy as np

from studio.archive import at, centre, foot, slowed, tight
from studio.pixels import (
    CLEAR,
    SWELL,
    bands,
    blank,
    colour,
    figure,
    grid,
    noise,
    outlined,
    padded,
    paste,
    shadow,
    swapped,
    toned,
    veil,
)

ROW, COLUMN = np.mgrid[:9, :20]
X, Y = ROW + 1 + (COLUMN - 9.5) / 2, ROW + 1 - (COLUMN - 9.5) / 2
INSIDE = (X > 0) & (X < 10) & (Y > 0) & (Y < 10)
DEPTHS = 2, 4, 6, 8, 9
VIADUCT = 13  # trains run so far above the cell's middle

TREE = "..443.. .45433. 4443332 4333322 .33222. ...b..."
PALM = "..44.33.. 445443333 4.43c33.2 .43.d.32. .3..d..2. ....c.... ...dc.... ...db...."
HILL = (
    ".....4554....... ...44554433..... ..4454443332.... ..44443333144... .4443333214543.. 444dd33214443332 "
    ".3deec3244433222 ...cc32333322..."
)
PEAK = (
    ".......4....... ......w43...... .....ww433..... .....w4433..... ....ww44332.... ...dw4d43b2b... "
    "...ded4c3bbb... ..dedddccbbbb.. .dedcddccbbcbb. dedddcdcccbbbbb .ddddccccbbbbb. ....cccbbbb...."
)
VOLCANO = (
    ".......EE...... ......EFED..... .......DD...... ............... .....defed..... .....3ded2..... "
    "....44d3e21.... ....43e3221.... ...443d32221... ..4433d332211.. .443343c3222111 443333333221111 "
    ".3333322221111. ....2222111...."
)
MESA = (
    "..555554..... .55444443.... .4d3d3c2b.54. .3d3d3c2b.43b .eeddccbb.dcb .3d3d3c2b.32b .3d3d3c2b332b 44434322222b1 "
    ".4333332221.. ....3222...."
)
HOUSE = "..443... .444332. 44433222 .eeedcc. .eAedAc. .eAedcc."
LIGHT = ".3. 332 EFE ww4 332 ww4 332 ww4"
ARENA = (
    "...DCDCDCD... .DCeeffeeeeC. 5Deefffeeeed3 455CDCDCDC433 4445555443332 4141414131212 4141414131212 "
    "4444400333222 .41440031312. ...4400332..."
)
SHIP = (
    ".......D........ ......EDb....... ....aaaaaa...... ...tutsttst..... ...tustsstt..... ...tustsstt.DDC. "
    "....ts.bst..443. 4......b....432. .44444444444432. ..3333333333321. ...22222222221.."
)
PIRATE = (
    ".......DDC........ .......1.......... ....aaaaaaaa...... ...ddddcccb....... ...ddwdwccb....... "
    "...dddtcccb....... ...ddwdwccb..DDDC. ....dcc1cb...3s3s. 3......1.....3332. .DDDDDDDDDDDDDDCC. "
    "..33s33s33s33221.. ...2222222222211.."
)
BALLOON = (
    "...3eD3e... .43eeD3eeC. 443efDD3eDC 43eefED3edC 43eeeED3ddC 33eeeDD2dCC .33eeDC2dC. ..33eDC2C.. "
    "...3dC2C... ...q...q... ...ttssr... ...tssrr... ....srr...."
)
HELICOPTER = (
    "{} ...........d......... 44.......44443....... .43....4444BEFE...... ..3333444431EEED..... "
    "...2222333331DDD..... ........ffffff2...... .........c..c........ .......dddddddd......"
)
ROTORS = "...eeeeddddcddddeeee.", ".......eeddcddee....."
FLYER = "EEDD....4443. .EDDDDC444332 DDCDDDCCtwtw. .CC.CCCCdddd. ..22...3.dd.e"


def cell(name, *specks):
    tile = np.full(X.shape, colour(name))
    for x, y, art in specks:
        paste(tile, grid(art, name[:-1]), x, y)
    return np.where(INSIDE, tile, CLEAR)


def calm_sea():
    """Crests like a fish's scales, so faint that the water lies still."""
    across = abs(COLUMN - 9.5)
    top = np.array([0, 0, 0, 0, 1, 1, 2, 2, 3, 4])
    line = ROW == top[(across - 0.5).astype(int)]
    line |= ROW == 5 + top[(9.5 - across).astype(int)]
    return np.where(INSIDE, np.where(line, SWELL, colour("sea3")), CLEAR)


SEA = calm_sea()
FLAT = {
    "sea": SEA,
    "beach": cell("sand4", (6, 4, "33"), (12, 3, "5"), (11, 6, "3")),
    "grass": cell("grass3", (6, 3, "44"), (11, 5, "2.2 .2.")),
    "dunes": cell("sand3", (4, 2, "...552. .554222 44...22"), (9, 5, "..552. 544222")),
    "snow": cell("snow4", (4, 2, "..5553. 5553322"), (9, 5, ".5553. 553322")),
    "ash": paste(
        cell("coal3", (10, 2, "44 21"), (4, 4, "4 2")),
        grid("11d1.... ..1ed1d1 ...11...", "coal", "orange"),
        6,
        4,
    ),
}


def standing(ground, *things):
    """Things (picture, x, y of the foot) on a cell, which is as high as they reach."""
    picture = paste(blank(20, 27), ground, 0, 18)
    for art, x, y in things:
        paste(picture, art, x - art.shape[1] // 2, 18 + y - art.shape[0])
    return tight(at(picture, 0, -18))


def shore():
    """Sand and surf that round a beach off. They reach only into the cells in front, which are
    drawn later where they are land."""
    row, column = np.mgrid[-1:16, -8:28]
    across, down = abs(column - 9.5), row - 4
    reach = np.hypot(across / 10.4, down / 5.2)
    art = bands(reach, "sand4", 0.9, "sand3", 1.06, "snow5", 1.26, "teal4", 1.5, "sea4", 1.8, None)
    in_front = down > np.maximum(across - 10, 0) / 2
    art = np.where(in_front, art, bands(reach, "sand4", 0.98, None))
    return tight(at(np.where(across / 10 + abs(down) / 5 < 0.9, CLEAR, art), -8, -1))


def mooring():
    return paste(
        SEA.copy(),
        grid("...00... ..0430.. ..0ww0.. .043320. e.0000.e .ee..ee.", "red", "sea"),
        6,
        1,
    )


def road():
    across = abs(Y - 5)
    lane = np.where((across < 0.6) & (X % 5 < 2.5), colour("cream4"), colour("stone2"))
    return np.where(
        INSIDE,
        np.select(
            [across < 2.6, across < 3.6, (Y > 8) & (Y < 9.6)],
            [lane, colour("stone4"), colour("stone1")],
            SEA,
        ),
        CLEAR,
    )


def viaduct():
    picture = blank(20, 9 + VIADUCT)
    paste(picture, np.tile(grid("04320", "red"), (VIADUCT - 1, 1)), 8, 6)
    paste(picture, grid("5...5 .555.", "sea"), 8, VIADUCT + 4)
    across = abs(X - 5)
    deck = np.where(
        INSIDE & (across < 3.1),
        np.where(abs(across - 1.6) < 0.5, colour("stone5"), colour("wood2") + (Y % 2.5 < 1.2)),
        CLEAR,
    )
    for drop, name in ((3, "red0"), (2, "red2"), (1, "red3")):
        paste(picture, np.where(deck >= 0, colour(name), CLEAR), 0, drop)
    return paste(picture, deck, 0, 0)


def rail():
    water = paste(blank(20, 9 + VIADUCT), SEA, 0, VIADUCT)
    return at(paste(water, viaduct(), 0, 0), 0, -VIADUCT)


def landing():
    """Over the cell in front, where the next rail paints the same: so the last one gets across the
    beach."""
    return at(viaduct(), -10, 5 - VIADUCT)


def block(depth):
    row, column = np.mgrid[: 9 + depth, :20]
    down = row - 9 + np.floor(abs(column - 9.5) / 2)
    rock = toned(
        colour("rock3") - (column > 9),
        (down == 0) * -1 + (noise(column // 2, down // 3) > 0.7) * (down > 0),
    )
    return tight(at(np.where((down >= 0) & (down < depth), rock, CLEAR)))


def pirate_ship():
    return figure(PIRATE, "wood", "coal", "red", "gold")


def tall():
    tree, house = figure(TREE, "leaf", "wood"), figure(HOUSE, "red", "cream", "blue")
    palm, dark = figure(PALM, "leaf", "wood"), toned(tree, -1, 0)
    grass, beach = FLAT["grass"], FLAT["beach"]
    return {
        "wood": standing(grass, (tree, 12, 4), (tree, 6, 6), (tree, 13, 8)),
        "palm": standing(beach, (palm, 10, 7)),
        "jungle": standing(
            cell("leaf3"), (palm, 11, 2), (dark, 5, 6), (dark, 15, 6), (dark, 10, 9)
        ),
        "hill": standing(grass, (figure(HILL, "grass", "leaf"), 10, 8)),
        "mesa": standing(FLAT["dunes"], (figure(MESA, "orange", "red"), 10, 8)),
        "snow_peak": standing(FLAT["snow"], (figure(PEAK, "snow", "stone"), 10, 8)),
        "volcano": standing(FLAT["ash"], (figure(VOLCANO, "coal", "orange", "stone"), 10, 8)),
        "town": standing(grass, (swapped(house, red="blue"), 13, 5), (house, 7, 8)),
        "port": standing(
            beach,
            (swapped(house, red="teal"), 8, 7),
            (figure(LIGHT, "red", "cream", "gold"), 15, 7),
        ),
        "pirate_ship": standing(SEA, (pirate_ship(), 10, 7)),
        "arena": standing(beach, (figure(ARENA, "cream", "sand", "red"), 10, 8)),
    }


def islet(*things):
    """Seen from the side, with its top 11 above its foot."""
    land = grid(
        """
        .......DDDDDDDDDD.........
        ....DDDEEFEEEDDDDDDC......
        ...DEEEEDDDDDDDDDCDCCC....
        ...CDDCDDDCDDDCCDCCBCB....
        ...cBCcBCBcBCBbBBbBbbb....
        ...cdccdccccbcbbcbbbbb....
        ..4cdcddcdccbcbcbbbcbb3...
        .4443ccccccccbbbbbbb3332..
        44544443333333333333333322
        ..444444444443333333332...""",
        "sand",
        "rock",
        "grass",
    )
    picture = paste(
        blank(30, 30),
        grid("55...5555......5555....5555. ..555....555555....5555.....", "sea"),
        1,
        28,
    )
    paste(picture, outlined(padded(land)), 1, 17)
    for art, x, y in things:
        paste(picture, art, x - art.shape[1] // 2, y - art.shape[0])
    return tight(foot(picture))


def glow(alpha):
    return np.where(INSIDE, veil("gold5", alpha), CLEAR)


def draw(worldchip, game, windowitem):
    in_front = {"beach": [shore()], "rail": [landing()]}
    for name, art in {
        **FLAT,
        "mooring": mooring(),
        "road": road(),
        "rail": rail(),
        **tall(),
    }.items():
        worldchip.animation(name, art, *in_front.get(name, []))
    worldchip.animation("block", [None, *map(block, DEPTHS)])
    game.animation("island_glow", glow(45))
    game.animation("island_gate", slowed([glow(alpha) for alpha in (110, 160, 210, 160)], 3))

    palm, house = figure(PALM, "leaf", "wood"), figure(HOUSE, "red", "cream", "blue")
    game.animation("islet", islet((palm, 21, 21)))
    game.animation("islet_arena", islet((figure(ARENA, "cream", "sand", "red"), 14, 22)))
    town = islet((swapped(house, red="blue"), 18, 21), (house, 10, 23))
    windowitem.animation("town_island", at(town.art, -1, 16 - town.art.shape[0]))
    game.animation("pirate_ship", foot(pirate_ship()))

    ship = figure(SHIP, "wood", "wood", "red", "cream")
    game.animation("small_ship", [foot(ship, 0, 2), foot(ship[:, ::-1], 0, 2)])
    game.animation(
        "small_balloon", centre(shadow(10)), foot(figure(BALLOON, "red", "cream", "teal", "wood"))
    )
    flyer = figure(FLYER, "wood", "skin", "red", "teal")
    game.animation("small_flyer", [foot(flyer[:, ::-1]), foot(flyer)])
    steps = [figure(HELICOPTER.format(rotor), "orange", "stone", "sea") for rotor in ROTORS]
    for name, look in (("helicopter_right", ""), ("helicopter_left", "flipx")):
        game.animation(name, centre(shadow(12)), [foot(step, look=look) for step in steps])
