"""What stands on a course or is brought home from it, and the offers of the medal shop."""

import numpy as np

from icons.sheets import read
from interface.digits import BOLD
from interface.emblems import MEDAL
from interface.symbols import burst
from land import plants
from scenes.backdrops import sunburst
from scenes.landscape import blades, side_view
from scenes.stages import rock
from studio.archive import foot, slowed
from studio.lettering import bold, in_both_languages, japanese, ringed
from studio.pixels import CLEAR, blank, figure, grid, paste, swapped, trimmed
from studio.plates import plate, upon

CHEST = """
    ed333effed333dc
    ed333e##d3332dc
    ed3333dc33322dc
    ed22222222222dc
    ed33333333222cb
    dccccccccccccbb"""
SHUT = """
    ..ee4444444ed..
    .ef455544444dc.
    efd444444333dcb
    ed34333333332cb
    dddddddcccccccb"""
OPEN = """
    .eddddddddddcc.
    .e22222222221c.
    .d21111111111c.
    .d11111111111b.
    e1efe1wfe1efd1c
    dddddddcccccccb"""
BAG = """
    ...4443333332..
    ..445443333322.
    .44544433333322
    .44443ed3333322
    .44433dc3333222
    ..433333332222.
    ...3322222221.."""
TIED = ".....43.33.... ......4332.... ......eddc...."
UNTIED = "....e.fe.d.... ..44efwedd332. ...422222221.."
CAVE = """
    .........44443..........
    ......4445444333........
    ....444544433333322.....
    ...44544433343333222....
    ..4444433333333232222...
    ..44433aaaaaa33222222...
    .44443aaaaaaaa22232221..
    .4433aaaaaaaaaa2222221..
    44433aaaaaaaaaa22222211.
    44332aaaaaaaaaa22122211.
    43332aaaaaaaaaa222222111
    43333aaaaaaaaaa222221111
    33332aabbbbbbaa222211111
    33222bbbccccbbb221111111"""
MYSTERIES = (
    (".4.4....... .444....... .33...4.4.. ......444.. .4.4..33... .444....... .33........", "rock"),
    ("....5.... ...554... ..55443.. 5554w4332 ..44333.. ...432... ....2....", "teal"),
    ("..4443.. .43..32. .....32. ...432.. ...32... ........ ...43... ...32...", "gold"),
)


def course_objects():
    mound = figure(".....ed..... ...4edd33... .4443333322. 443343323222", "rock", "gold")
    fire = figure("...d.... ..ded... .defed.. .dfwfd.. 43322334 .332233.", "wood", "orange")
    camp = paste(paste(blank(26, 14), read("tools")["tent"], 0, 0), fire, 16, 6)
    tree = side_view(plants.round_tree, 0.55)
    tree = trimmed(np.maximum(tree, CLEAR))[0]  # without its shadow, which would move its middle
    thicket = blank(28, 16)
    for height, x in ((11, -5), (11, 7), (15, -3)):
        paste(thicket, blades(height, "leaf", 3, x + 9), x, 15 - height)
    return [
        rock(10, cap="grass"),
        tree,
        mound,
        read("research")["seedling"],
        camp,
        thicket,
        figure(CAVE, "rock", "coal"),
    ]


def cart(step):
    art = paste(blank(28, 20), figure("........443 4444444432.", "wood"), 15, 9)
    paste(art, figure(".443..dd.. 45433deed. 44332dddcc", "red", "cream"), 4, 1 + step % 2)
    paste(
        art,
        figure(
            "5444444444444443 4333233323332332 4222222222222221 4333233323332332 3222222222222221",
            "wood",
        ),
        0,
        5 + step % 2,
    )
    spokes = (
        ".44443. 4..e..3 4..e..2 4eedee2 4..e..2 3..e..2 .32222.",
        ".44443. 4e...e3 4.e.e.2 4..d..2 4.e.e.2 3e...e2 .32222.",
    )
    return paste(art, figure(spokes[step % 2], "stone", "wood"), 4, 11)


def goal_flag():
    art = paste(blank(16, 26), figure("ed dc" + " 43" * 21, "wood", "gold"), 1, 1)
    rows, columns = np.mgrid[:8, :10]
    checks = np.where((rows // 2 + columns // 2) % 2, grid("3", "red"), grid("w"))
    return paste(paste(art, plate(12, 10, "red"), 4, 3), checks, 5, 4)


def bonus_banner(ink, step):
    art = upon(plate(165, 50, "wood"), sunburst(161, 46))
    for x in (8, 142):
        paste(art, MEDAL, x, 22 - step * 2)
    return upon(art, ringed(ink, "red", 4).repeat(2, 0).repeat(2, 1), 0, 5)


def draw(game, install_bonus):
    chests = [figure(lid + CHEST, "red", "gold") for lid in (SHUT, OPEN)]
    game.animation("red_chest", [foot(chest) for chest in chests])
    game.animation(
        "wooden_chest", [foot(swapped(chest, red="wood", gold="stone")) for chest in chests]
    )
    game.animation(
        "loot_bag", [foot(figure(neck + BAG, "rock", "gold")) for neck in (TIED, UNTIED)]
    )
    game.animation("course_object", [foot(art, 0, 1) for art in course_objects()])
    game.animation("mystery", [foot(figure(*mystery)) for mystery in MYSTERIES])
    game.animation("goal_flag", foot(goal_flag()))
    game.animation("cart", slowed([foot(cart(step), 2) for step in (0, 1)], 3))
    game.animation("cart_back", slowed([foot(cart(step)[:, ::-1], -2) for step in (0, 1)], 3))
    in_both_languages(
        install_bonus,
        "bonus_banner",
        lambda pick: slowed(
            [bonus_banner(pick(bold("BONUS!"), japanese("ボーナス!", 11)), step) for step in (0, 1)], 8
        ),
    )
    double = ringed(np.hstack([BOLD["x"], np.zeros((8, 1), bool), BOLD["2"]]), "snow", ring="red1")
    install_bonus.animation(
        "double_badge", upon(burst(60, 24, 14, "orange3", "gold4", "red2"), double)
    )
