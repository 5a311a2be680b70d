"""Small signs of the interface: resources, marks, feelings, menus."""

import numpy as np

from studio.archive import at, centre, foot
from studio.lettering import bold, inked
from studio.pixels import CLEAR, bands, blank, centred, colour, exact, figure, grid, paste, swapped, toned
from studio.plates import plate, upon

APPLE = figure("""
    .......b.EE...
    .......bEDDC..
    ...333.bDCC...
    ..344333b3332.
    .345543333333.
    .3454333333322
    33443333333322
    33333333333322
    33333333333322
    .333333333322.
    .333333333222.
    ..3333332222..
    ...222..222...""", "red", "wood", "leaf")
LOGS = figure("""
    .......33332..
    .....3443332..
    ...eee4332221.
    ..effed322213.
    ..efcfd221332.
    ..eefdd1333221
    .eeedd2eee3221
    effed2effed221
    efcfd1efcfd21.
    eefdd1eefdd1..
    .ddd...ddd....""", "wood", "sand")
MEDAL = figure("""
    .ddww..wwcc.
    ..ddww.wcc..
    ...ddwwcc...
    ....dccc....
    ....4444....
    ..44555433..
    ..45443332..
    .4544353332.
    .4545555532.
    .4443555332.
    ..43353532..
    ..33333222..
    ....2222....""", "gold", "blue")
COIN = figure("""
    ....44444....
    ..445555443..
    .45533333432.
    .45332222342.
    4533244444332
    4533244444332
    4533244222332
    4533244442332
    .44332222332.
    .34433333322.
    ..333333222..
    ....22222....""", "gold")
STAR = "...5... ..454.. 5554443 .44443. ..443.. .43.32. .2...2."
HEART = ".44.33. 4543332 4433332 .33332. ..332.. ...2..."
BOLT = "...554. ..554.. .554... 554443. 444443. ...43.. ..43... ..3.... .3....."
ATTRIBUTES = (
    ("stone", "..4444.. .455443. 45544332 45443332 44433322 44333222 .332222. ..2222.."),
    ("red", "...4.... ...43.3. .4.443.. .4443332 443ee332 43effe32 .3effe2. ..2222.."),
    ("blue", "...44... ...43... ..4433.. .454333. 45543332 45433332 .333322. ..2222.."),
    ("leaf", "....544. ......43 5444443. ........ 4444433. .......3 4443..32 ...2.22."),
    ("rock", "..5544.. .554433. 55443332 54443322 44333222 43332222 33322221 .222111."),
    ("gold", "...554.. ..554... .554.... 5544443. ...443.. ..443... ..43.... .3......"),
)
HOUSE = figure("""
    .......44.BB....
    ......4433CB....
    .....444333B....
    ....44443332....
    ...4444333322...
    ..444443333222..
    .44444333332222.
    4333332222222221
    ..eeeeeeeddddd..
    ..eeDDCeedstsd..
    ..eeDDCeedtssd..
    ..eeDwCeeddddd..
    ..eeDDCeeddddd..
    ..ddDCCddccccc..""", "red", "cream", "wood", "blue")
PAW = figure("""
    ....44...44....
    ...4543.4543...
    ...4432.4432...
    44..32...32..43
    543.........432
    432...444...322
    .2...45443...2.
    ....4544333....
    ...444433332...
    ..44433333322..
    ..43333333222..
    ...322...222...""", "orange")
MAP = figure("""
    5555....5555....
    5554444455544444
    55dd444455544D4D
    5deed444554444D4
    5dddcd445C544D4D
    55dcc4C4554C4444
    5554444455544444
    555444ss5554dd44
    55ss44445554dc44
    5554444455ss4444
    4443333344433333
    ....3333....3333""", "cream", "leaf", "red", "sea")
BAG = figure("""
    .....3333.....
    ....3....2....
    ..4444444433..
    .455444444332.
    .444444443332.
    .4444edd33322.
    .2222dcc22221.
    33333dcc333222
    34333333333221
    34322222223221
    34324444423221
    33323333323221
    .222222222211.""", "wood", "gold")
BOOK = figure("""
    .2444444444433
    12433333333332
    12433deeed3332
    12433e333e3332
    12433333ed3332
    1243333ed33332
    12433333333332
    1243333ed33332
    12433333333332
    12222222222222
    1EFFFFFFFFFFE.
    1DDDDDDDDDDDD.
    .1111111111111""", "teal", "gold", "cream")
COG = figure("""
    ......443......
    ..44..443..43..
    .4544444433332.
    ..44554443332..
    ..445433.332...
    4444432..33332.
    454443....3332.
    333333...43222.
    ...3333.44322..
    ..33333443222..
    .3332333222221.
    ..22..322..21..
    ......221......""", "stone")
HAMMER = figure("""
    ....5544......
    ...55443......
    ..5544333.....
    .554433332....
    .4443dd3322...
    ..33.edc222...
    ......edc2....
    .......edc....
    ........edc...
    .........edc..
    ..........edc.
    ...........dcb
    ............b.""", "stone", "wood")
SWORD = figure("""
    ..........554
    .........5543
    ........55432
    .......55432.
    ......55432..
    .....55432...
    .ee.55432....
    .edd5432.....
    ..edd32......
    ..DCddc......
    .DCB.dcc.....
    eCB...cc.....
    dc...........""", "snow", "gold", "wood")
SHIELD = figure("""
    eeeeeeeddddd
    e4444433333c
    e4544ed3333c
    e4444ed3333c
    e4eeeeddddcc
    e4ddddcccccc
    e4444dc3332c
    .d444dc332c.
    .d443dc322c.
    ..d433322c..
    ...d3322c...
    ....dccc....""", "blue", "gold")
FLASK = figure("""
    ....DDCC....
    ....eeed....
    ....ewed....
    ...eeweed...
    ..eeweeedd..
    .e44444433d.
    e4544433332d
    e4543333322d
    e4433333322d
    .e33333222d.
    ..dddddddd..""", "pink", "snow", "wood")
SWAP = figure("""
    .........4....
    .........54...
    .555555555443.
    44444444444332
    43.......332..
    .........32...
    ....e.........
    ...ee.......dc
    .eeeeeeeeeeddc
    edddddddddccc.
    ..ddc.........
    ...cc.........""", "orange", "teal")
SPARKLE = figure("""
    .....5.......
    .....5.....e.
    ....554...efd
    ....544....d.
    ..5554443....
    55554w44333..
    ..4444333....
    ....433......
    ....332...e..
    .e...3...efd.
    .....2....d..""", "violet", "gold")
SPROUT = figure("""
    .........4443.
    .4444...454332
    454433.4443322
    4443332433222.
    .333221322....
    ......32......
    ......32......
    ...eedddddc...
    .eeddddddcccb.
    edddcdddccccbb""", "grass", "wood")
BED = figure("""
    ed..............
    dc............ed
    dcww44444443..dc
    dcwww4544433333c
    dcww44433333332c
    dcccc3333322222c
    ddddddddddddddcc
    cb............cb""", "blue", "wood")
STALL = figure("""
    .44ww44ww44ww43.
    444ww444ww44ww33
    333ee333ee33ee22
    .3..e.3..e.3..2.
    .C............B.
    .C..43..ts....B.
    .C.4332tssr...B.
    EEEEEEEEEEEEEEED
    DDDCDDDCDDDCDDCC
    DDDCDDDCDDDCDDCC""", "red", "snow", "wood", "gold")
TOWER = figure("""
    ....43....
    ...4332...
    ..433322..
    ...EFED...
    ...EEDD...
    ..eeeddc..
    ...4332...
    ...eedc...
    ...eedc...
    ..443322..
    ..433322..
    ..ee#ddc..
    .eee#ddcc.""", "red", "snow", "gold")
TREE = figure("""
    ....44443.....
    ..445444333...
    .45444433332..
    4444433433322.
    44434333333222
    43333333232222
    .333323322222.
    ..3222222221..
    .....dcb......
    .....dcb......
    ....ddcbb.....""", "leaf", "wood")
PAVING = figure("""
    .......4444.......
    .....44555244.....
    ...4452554245544..
    .44555422245552444
    455552455542224443
    .3342245555245433.
    ...3345552245333..
    .....33424433.....
    .......3333.......""", "sand")
FEELINGS = (
    grid("...2... ..242.. ..242.. .24432. 2454332 2443322 .23322. ..222..", "blue"),
    grid(".222..222. 2443223332 2453333332 2433333322 .23333322. ..233322.. ...2322... ....22....", "red"),
    inked(bold("?"), "blue2"),
    inked(bold("!"), "red2"),
    grid("..2222.... .244332... 24433322.. 24333322.. .2333221.. ..2221cd.. ......cddc .......dc.", "orange", "cream"),
    grid("33....33 333..332 .333332. ..3332.. ..3322.. .332222. 332..222 22....22", "red"),
    grid(".22....22. .32....32. 2332222332 2332112332 2222..2222 1ed1..1ed1 1dc1..1dc1 .11....11.", "coal", "sea"),
)
BUBBLE_WHITE = exact("f7f7f7")  # the code paints half of the heart over with it


def feeling(art):
    bubble = paste(blank(16, 17), plate(16, 14, "snow", 4), 0, 0)
    paste(bubble, grid("04440 .040. ..0..", "snow"), 5, 13)
    bubble[bubble > colour("snow0")] = BUBBLE_WHITE
    return foot(upon(bubble, art, int(art is FEELINGS[1]), -1))


def burst(width, height, points, *colours):
    rows, columns = np.mgrid[:height, :width] + .5
    x, y = columns / width * 2 - 1, rows / height * 2 - 1
    reach = np.hypot(x, y) / (.62 + .38 * abs(np.arctan2(y, x) / np.pi * points % 2 - 1))
    return bands(reach, colours[0], .6, colours[1], .85, colours[2], 1, None)


def halved(art, empty):
    return np.hstack([art[:, :art.shape[1] // 2 + 1], empty[:, art.shape[1] // 2 + 1:]])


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
    sun = grid("...4444... .44555544. .45555554. 4555555554 4555555554 4555555554 4555555554 .45555554. .44555544. "
               "...4444...", "gold")
    moon = grid("..554... .554.... 554..... 554..... 5554...4 .5555544 ..5544..", "gold")
    cloud, star = grid("..555... .555555. 44444444", "snow"), grid("5", "snow")
    return [sky("blue4", "pink4", (sun, 2, 9), (cloud, 11, 3)), sky("blue3", "blue4", (sun, 5, 2), (cloud, 11, 10)),
            sky("violet3", "orange3", (toned(sun, -1), 9, 9), (swapped(cloud, snow="pink"), 1, 4)),
            sky("blue0", "blue1", (moon, 6, 4), (star, 2, 3), (star, 15, 2), (star, 16, 11), (star, 3, 11))]


def badge(art, size, ramp):
    return upon(plate(size, size, ramp, 4), art)


def draw_common(com):
    com.animation("point_icon", [centred(art, 16, 16) for art in (APPLE, LOGS, MEDAL)])
    com.animation("coin", centred(COIN, 16, 16))
    stars = [hollow(figure(STAR, "gold")), *(figure(STAR, ramp) for ramp in ("gold", "wood", "snow", "gold", "teal"))]
    com.animation("star", [centre(star) for star in stars])
    com.animation("warning", foot(figure("454 443 443 443 433 .3. ... 443 332", "red")))
    com.animation("first_time", centred(figure("1ee443. 1e44332 1dd33.. 1...... 1...... 1...... 1......", "red", "gold"), 14, 12))
    com.animation("lock", figure(".dddd. d....c d....c 444443 45#433 44#332 333222", "gold", "stone"))
    bolt = figure(BOLT, "gold")
    com.animation("energy_mark", [bolt, np.vstack([hollow(bolt)[:5], bolt[5:]])])
    com.animation("attribute", [figure(art, ramp, "gold") for ramp, art in ATTRIBUTES])
    com.animation("feeling", [*map(feeling, FEELINGS), centre(burst(17, 17, 8, "snow5", "gold4", "orange2"))])
    com.animation("building_kind", [centred(art, 24, 24) for art in (HAMMER, HOUSE, BED, SPROUT, STALL, TOWER, TREE, PAVING)])
    com.animation("swap_mark", centred(SWAP, 24, 24))
    swap = paste(paste(blank(72, 44), HOUSE, 6, 16), TREE, 50, 18)
    com.animation("swap_picture", paste(swap, SWAP, 28, 16))


def draw(com, game, windowitem, battle, effect, friend, billing):
    draw_common(com)
    game.animation("time_of_day", times_of_day())
    game.animation("view_icon", [badge(art, 24, ramp) for art, ramp in ((HOUSE, "grass"), (MAP, "sea"), (PAW, "gold"))])
    bowl = figure("....4444.... ..44554443.. .4554444333. 444444433332 eeeeeedddddc edddddddcccb .ddddddcccb. "
                  "..ddddccbb.. ....ccbb....", "snow", "red")
    game.animation("hunger_gauge", at(hollow(bowl, "coal"), 2, 4), at(bowl, 2, 4))
    windowitem.animation("menu_icon", [art if art is None else centred(art, 20, 20)
                                       for art in (HAMMER, None, PAW, MAP, BAG, BOOK, COG)])
    pip = "..444.. .45443. 4544332 4443332 4433322 .33222. ..222.."
    windowitem.animation("pip", [hollow(figure(pip, "teal"), "cream"), figure(pip, "teal"), figure(pip, "gold")])
    heart = figure(HEART, "red")
    half = halved(heart, hollow(heart))
    holder = np.hstack([centred(hollow(heart), 10, 10)] * 5)
    windowitem.animation("heart_row", [holder, at(heart, 0, 1), at(half, 0, 1)])
    effect.animation("heart", None, None, [heart, half])
    commands = SWORD, SWAP, FLASK, None, SWORD, SPARKLE, SHIELD
    battle.animation("command_icon", [art if art is None else centred(art, 16, 16) for art in commands])
    battle.animation("damage_burst", [centre(burst(24, 16, 10, "snow5", "gold4", "orange2"), 0, -9),
                                      centre(burst(38, 26, 12, "gold5", "gold4", "red2"), 0, -9)])
    friend.animation("exclamation", centred(feeling(FEELINGS[3]).art, 21, 24))
    for archive in (friend, billing):
        archive.animation("medal", centred(MEDAL, 16, 16))
        archive.animation("burst", [centre(burst(size, size, 8, "snow5", "gold5", "gold4")) for size in (10, 22, 32, 16)])
