"""What passes by on an exploration, placed by hand: the island's models turn to mud at this size.
What stands by the way has no outline, so that it stays behind what can be found."""

import numpy as np

from land import chart
from scenes.landscape import Strip, cloud
from studio.pixels import blank, colour, figure, grid, paste, swapped, toned

PALM = """
    ....444...443.... ..4455443445433.. .443334443333332. 43..244343322..22 3..4432bc2332...2
    ..443.bcbb.332... ..43...dc...32... ..3....cb....2... ..3....dc........ ........cb.......
    ........dc....... ........cb....... ........dc....... ........cb....... .......ddc.......
    .......ccb....... .......ddc....... ......dccbb......"""
BANANA = """
    .......54........ .554..5443..443.. 54443.4543.44332. 443443443344322.2 3.3.3443343.2.2..
    .544.343332.443.. 544443.43.443332. 43.34434343322.22 3...3.3432p.2...2 .......43tts.....
    .......43tsts.... .......32.sts.... .......43..d..... ...dd..32..c..... ..defd.43........
    ...cc.4432..43... .43.3.4332.432... ..43334332232.."""
CATTAILS = """
    ......e........ ......dc....... ..e...cb....e.. ..dc..cb....dc. ..cb..cb....cb. ..cb..3.....cb.
    ..cb..3..e..cb. ..3...3..dc.3.. 4.3...3..cb.3.4 4.3.4.3..cb.3.3 .43.4.3..3..33. .43.4.3.43..32.
    ..4.4.3.43.42.. ..43433432.32.. ...433343232... ...343332322... EF..3322222..FE ..EEE.....EE..."""
WILLOW = """
    .....444433...... ...4445443332.... ..444433333322... .44343c3323b322.. .43.43.c32b.32.2.
    443.4..cdb..32.22 4.3.3...dc..2..22 4.3.3...dc..2...2 3.3.....dc..2...2 3.2....ddc......1
    3.2....dab......1 2......dab....... .......dcb..EE... ......ddcb.EEED.. .....ddccbb.F....
    ....dc.cb.bbF...."""
SNAG = """
    ....3......... ....3....3.... 3...32..32.... 32..32..32..2. .32.32.32..21. ..3332322221..
    ....33221..... .....3e21..... .....3d21..2.. .3...32e1.21.. ..33332d221... .....3221.....
    .....3e21..... ....33d221.... ..d3322e211d.."""
CACTUS = """
    .....ede..... .....443..... ....45432.... ....44332.... .43.45332.... 453244332....
    443245332.43. 4532443324532 4433453324332 .433343324532 ..22453333322 ....44332222.
    ....45332.... ....44332.... ....45332.e.. ....44332443. ..DD433224322"""
CRYSTALS = """
    .......5........ ......543....... .....55432...... .....54432...... .....5w432...f..
    .....5w432..fed. .f...54432.ffedc fed..54432.fedc. fedc.54332fwedc. .fedc54332fedc..
    .fedc44332fedc.. ..fed44322edc.5. ..eed43322dc.543 .DDDC43322CCD432 DDCCCCCBBCCCBBBB"""
CARGO = """
    .....4444443...... .....4233322...... .....4323232...... .....4332332...... .....4323232......
    .....3222222...... .444444443..44432. .423333322.4433321 .432333232.eeddccb .433232332.4343221
    .433323332.4343221 .433232332.4343221 .432333232.eeddccb .322222222..33221."""
STANDARD = """
    .......ed....... .ed....dc....dc. .dDDDDDDDDDDDCc. ...4444333332... ...4333333322...
    ...43e3ed3d22... ...43eeeddd22... ...43efeddc22... ...43ddddcc22... ...4333333322...
    ...4333333322... ...4333223322... ...433.DC.322... ...ed..DC..dc... .......DC.......
    .......DC....... .......DC....... .....ttttsr..... ....tttsssrr...."""
TREE = """
    ......44443....... ....445544333..... ...44544433d32.... ..4444343333332... .44d43334432322...
    .4444334544332222. 445443444333d32221 44433233333322221. .3333d222322222211 ..33222212221211..
    ...22.11DB111.1... ........DC.B...... ........DCB....... ........DCB....... .......DDCBB......"""
CLOUDS = {
    "sea": """
        .........5555............. .......55555554........... ......5555555544.5554.....
        ..555.55555554435555544... .55555455554443555554443.. 5555544445444345554444433.
        45444443344433334444433332 .333333223333222233332222.""",
    "sky": """
        ......2222........... ....22555522.222..... ...25555555425552....
        .222555555445555422.. 25553555444355544442. 255554444433444444332
        244444333333333333321 .2333322223333222221. ..11111..111111111...""",
}


def fir(ramp, snowy=False):
    """Tiers of boughs, each lit above and dark beneath."""
    art = paste(blank(17, 22), grid("321 " * 4, "wood"), 7, 18)
    tier = grid(
        """
        ........4........ .......443....... ......44332...... .....4443322..... ....444333222....
        ...44343323222... ..4433333222221.. .43.332.22.21.11.""",
        ramp,
    )
    if snowy:
        tier = np.where(tier % 6 == 4, colour("snow5"), toned(tier, -1))
    for top, rows in ((11, 8), (7, 8), (3, 7), (0, 5)):
        inset = (11 - top) // 4
        half = np.delete(tier, range(8 - inset, 8 + inset), 1) if rows == 8 else tier[-rows:, 2:-2]
        bough = tier[:rows] if rows == 5 else half
        paste(art, bough, (17 - bough.shape[1]) // 2, top)
    return art


def wayside(name):
    art = {
        "grassland": grid(TREE, "leaf", "red", "wood"),
        "waterside": grid(CATTAILS, "grass", "wood", "sea"),
        "beach": grid(PALM, "leaf", "wood"),
        "snow": fir("teal", snowy=True),
        "marsh": grid(WILLOW, "grass", "rock", "pink"),
        "mountain": fir("leaf"),
        "jungle": grid(BANANA, "grass", "pink", "wood", "gold"),
        "desert": grid(CACTUS, "leaf", "pink", "rock"),
        "volcano": toned(grid(SNAG, "coal", "orange"), -1),
        "cave": grid(CRYSTALS, "teal", "violet", "coal"),
        "pirate_ship": toned(grid(CARGO, "wood", "stone"), 1),
        "colosseum": grid(STANDARD, "red", "gold", "wood", "stone"),
    }.get(name)
    if art is None:
        return paste(blank(32, 30), grid(CLOUDS[name], "snow"), 3, 2)
    return paste(blank(32, 30), art, (32 - art.shape[1]) // 2, 26 - len(art))


def sights():
    """By land, what shows far off: picture, x, height of its foot above the horizon."""
    cottage = grid(chart.HOUSE, "red", "cream", "blue")
    light = grid(chart.LIGHT, "red", "cream", "gold")
    boat = grid("...w... ..ww4.. .www44. wwww444 ...b... cdddddc .ccccb.", "snow", "wood")
    gull = grid("22.22 ..2..", "stone")
    tent = grid("....4.... ...ed2... ..443c2.. .ed41322. 44d011c22", "red", "cream")
    hut = grid("...43... .444332. 44433222 .dcabcb. .dcabcb. .c....b. .c....b.", "gold", "wood")
    temple = grid(
        "....543.... ....412.... ..5543332.. ..44d2322.. 55443433322 4d442432d21", "stone", "leaf"
    )
    parrot = grid("...ee... ...de.43 3333334w 2...22..", "red", "blue")
    bat = grid("3.....3 43.3.34 .44d44. .3.4.3.", "violet", "gold")
    vapour, fluff = (cloud(width)[-5:] for width in (20, 14))
    return {
        "grassland": [(cottage, 30, 0), (swapped(cottage, red="blue"), 39, -1), (vapour, 18, 13)],
        "waterside": [(hut, 34, -2), (vapour, 62, 15), (boat, 100, -3)],
        "beach": [(light, 43, 5), (boat, 76, 2), (gull, 64, 14), (vapour, 96, 13)],
        "snow": [(swapped(cottage, cream="wood", blue="gold"), 60, 0)],
        "marsh": [(hut, 80, 0)],
        "mountain": [(tent, 48, -1), (gull, 58, 16), (fluff, 112, 13)],
        "jungle": [(temple, 36, 9), (parrot, 84, 15), (swapped(parrot, red="gold"), 94, 12)],
        "desert": [(tent, 58, 0), (grid(".55. 5ww5 5ww5 .55.", "snow"), 60, 15)],
        "volcano": [
            (grid("...aa ..bb. .dc.. 4ed.. 54...", "gold", "red"), x, up)
            for x, up in ((98, 12), (108, 7), (52, 11))
        ],
        "cave": [(bat, 40, 12), (bat, 51, 15), (bat, 104, 12)],
        "pirate_ship": [(boat, 88, 9), (gull, 40, 16), (vapour, 16, 14)],
        "sea": [(light, 43, 6), (boat, 78, 1), (gull, 62, 14), (gull, 70, 16), (vapour, 14, 12)],
        "sky": [(grid(chart.BALLOON, "red", "cream", "teal", "wood"), 60, 6), (gull, 20, 16)],
    }


def verges():
    """By land, what lies in front of the feet: low, so that it hides nobody."""

    def tuft(ramp):
        return figure("...5.... 4..4..4. 44.43.43 .443433. .433332.", ramp)

    def stone(ramp):
        return figure("..5443.... .544332... 4443332.43 4333222432", ramp)

    def bloom(ramp):
        return figure(".454.... 45E43... .433.ed. e.d.ed.. eddddc..", ramp, "leaf", "gold")

    def toadstool(ramp):
        return figure(".44w3. 4w3332 3333w2 ..ed.. ..ed..", ramp, "cream")

    def gem(ramp):
        return figure("...5.... ..543.5. 5.543543 43443432 .343232.", ramp)

    fern = figure(".44...44... 4334.4332.. ...343.443. .44433432.2 43.3332....", "leaf")
    shell = figure("..545.. .54543. 4534352 .43432. ..332..", "pink")
    starfish = figure("...4... ...5... 4445332 .34332. .32.32.", "orange")
    drift = figure("....5555..... ..55554443... 5555444433333", "snow")
    sprig = figure("..d.d.. 4.dc..3 44.3.33 .44332.", "teal", "red")
    pear = figure(".d..... 443.43. 4532432 .43432. ..432..", "leaf", "pink")
    bone = figure("55....54 .555444. 44....43", "cream")
    ember = figure("..332d2.. .33e2d21. 332de2211 32d22d111", "coal", "orange")
    rope = figure("..54543..... .4322234.... .5454543.... 43434343454.", "sand")
    shot = figure("...43... ...21... .43.43.. 4321321. .21.21..", "coal")
    shield = figure("..eeed.. .e4433d. e44fe32c e43ed22c", "blue", "gold")
    rose = figure(".43...... 4532.ed.. 3322dddcc .22...c..", "red", "leaf")
    breaker = grid(
        "......wwww.w..... ....ww555ww..w... ...w54433.w...... ..w544322........ .w54433222...ww.. "
        "w5443333322ww44w.",
        "sea",
    )
    ripple = grid("...www.... .ww444ww.. w4433344ww", "sea")
    puff = grid(
        "......2222........ ....22555522.222.. ..2255555554255542 .25535555443554442 255544444434444332",
        "snow",
    )
    return {
        "sea": [breaker, ripple, breaker, ripple],
        "sky": [puff, puff[:-1, ::-1], puff, puff[:-1]],
        "grassland": [tuft("leaf"), bloom("snow"), tuft("grass"), bloom("pink")],
        "waterside": [tuft("grass"), stone("stone"), bloom("violet"), tuft("leaf")],
        "beach": [shell, stone("stone"), starfish, tuft("grass")],
        "snow": [drift, sprig, drift, stone("snow")],
        "marsh": [tuft("teal"), toadstool("violet"), tuft("grass"), toadstool("orange")],
        "mountain": [stone("rock"), bloom("blue"), stone("stone"), tuft("grass")],
        "jungle": [fern, bloom("red"), fern, toadstool("gold")],
        "desert": [pear, stone("skin"), bone, tuft("gold")],
        "volcano": [ember, stone("coal"), ember, gem("red")],
        "cave": [gem("violet"), stone("coal"), toadstool("blue"), gem("teal")],
        "pirate_ship": [rope, shot, rope[:, ::-1], shot],
        "colosseum": [shield, stone("cream"), rose, stone("cream")],
    }


def verge(arts):
    s = Strip(120, 30)
    for art, x in zip(arts, (14, 52, 66, 101)):
        s.put(art, x, -1)
    return s.art
