"""Those who ask the pioneer for help. Each stands still, with the thing that tells their trade."""

import numpy as np

from people import clothes as c, faces as f, hair as h, hats, poses as p, props, trinkets
from people.cast import FOLK
from people.figure import BROWN, STOUT, TANNED, Build, Person
from people.staging import Beat, picture
from studio.archive import at
from studio.lettering import inked, written
from studio.pixels import CLEAR, colour, figure, paste

CELL = 30, 34
GROUND = 2

LETTER = figure("3555553 5355535 554d454 4444444", "snow", "red")
MAIL_BAG = figure("44443 33e22 43332 43322", "wood", "gold")
LIFE_RING = figure("..5ed.. .55dd4. ee...44 ed...44 55...dc .54dd3. ..4dc..", "snow", "red")
LENS = figure(".443. 4wfe3 4fee2 3eed2 .322. ..C.. ..C.. ..B..", "gold", "sea", "wood")
WATCH = figure(
    "...43... ..4443.. .4ww#w3. 4www#ww2 4ww##ww2 4wwwwwe2 .3wwee2. ..3222..", "gold", "snow"
)
HEARTS = figure(".44.33. 4543332 4433332 .33332. ..332.. ...2...", "red")
CANE = figure(".443 4..3 ...3 ...3 ...3 ...2 ...2 ...2", "wood")
ROCKET = figure(
    "..4.. .443. 44332 .ffe. .432. .ffe. .432. .ffe. .432. 44322 3.D.2 ..D.. ..C..",
    "red",
    "snow",
    "gold",
)
STAFF = figure(
    ".ed.. edc43 ..43. .43.. .3... .3... .32.. ..3.. ..3.. ..3.. .32.. .3... .3... .3... .2... .2... .2...",
    "wood",
    "leaf",
)
CUTLASS = figure("5.... 54... 54... .54.. .543. ..54. ..eed ..dc.", "snow", "gold")
MEGAPHONE = figure("44..... 2544... 15443d3 14433c2 2332.2. 32...2.", "gold", "red")
NOTEBOOK = figure("d5d5d 55555 53334 55554 53344 44444", "snow", "red")
PENCIL = figure("..d .43 43. 2..", "gold", "red")
PROPELLER = figure(
    ".4. 443 443 443 433 .3. .3. eed dcc .3. .3. 432 432 332 332 .2.", "wood", "stone"
)
GEM = figure(".5544. 5w4432 .4332. ..32..", "teal")
CHART = figure(
    "455444543 5dd5554D4 5dcd54554 45d555D54 55454D5D3 444334443", "cream", "leaf", "red"
)
SCROLL = figure("554 543 543 ddc 543 543 443", "cream", "red")
PALETTE = figure("..44443. .4d4D433 4p44.432 44t4332. .3332...", "sand", "red", "blue", "leaf")
BRUSH = figure("..ed ..dc .4.. 3...", "wood", "pink")
PIPE = figure("....443 54.43.. 5443... .432... ..32...", "gold")
NOTE = figure(".544 .4.4 .4.. 44.. 33..", "teal")


def client(person, pose, *front, behind=(), mood="calm"):
    return person, Beat(pose, mood, (props.SHADE, *behind), front)


CLIENTS = {
    "perch": client(
        Person(
            c.UNIFORM("blue", "blue", "gold"),
            [h.SHORT("wood"), hats.PEAKED_CAP("blue", "coal", "gold"), trinkets.GULL],
        ),
        p.SHOW,
        at(LETTER, -15, -14),
        at(MAIL_BAG, 2, -9),
    ),
    "marina": client(
        Person(
            c.COAT("gold", "blue", "wood"),
            [f.LASHES, h.LONG("red"), hats.SOUWESTER("gold")],
            build=Build(0, 2),
        ),
        p.HOLD,
        at(LIFE_RING, -14, -12),
    ),
    "bracken": client(
        Person(
            c.COAT("cream", "leaf", "leaf"),
            [f.LASHES, h.CURLS("coal"), trinkets.LEAVES],
            BROWN,
            Build(0, 2),
        ),
        p.POINT,
        at(LENS, -14, -22),
        mood="talking",
    ),
    "ochre": client(
        Person(
            c.UNIFORM("orange", "coal", "gold"),
            [h.SHORT("stone"), f.HANDLEBAR("coal"), hats.PEAKED_CAP("red", "coal", "gold")],
            TANNED,
            Build(1, 2),
        ),
        p.SHOW,
        at(WATCH, -15, -13),
    ),
    "fortuna": client(FOLK["fortuna"], p.SHOW, at(HEARTS, -15, -15), mood="happy"),
    "rime": client(
        Person(
            c.CHECKS("pink", "violet", "cream"), [h.TOPKNOT("snow", "teal")], build=Build(1, -2)
        ),
        p.HOLD._replace(far_hand=(-9, -9)),
        at(CANE, -13, -10),
        mood="happy",
    ),
    "cinder": client(
        Person(
            c.DUNGAREES("orange", "coal", "gold"),
            [f.SOOT, h.SPIKY("red"), trinkets.GOGGLES("gold", "sea")],
            build=Build(0, 1),
        ),
        p.POINT,
        behind=[at(ROCKET, 6, -19)],
        mood="talking",
    ),
    "burl": client(
        Person(
            c.ROBE("rock", "wood", "leaf"),
            [h.BALD("grass"), f.BROWS("grass"), f.LONG_BEARD("grass", "leaf"), trinkets.TOADSTOOL],
            TANNED,
            STOUT,
        ),
        p.POINT,
        behind=[at(STAFF, -13, -19)],
        mood="shut",
    ),
    "crumb": client(
        Person(
            c.COAT("red", "cream", "gold"),
            [
                h.SHORT("wood"),
                f.BEARD("wood", "red"),
                f.EYE_PATCH,
                hats.PIRATE_HAT("coal", "sand", "gold"),
            ],
            build=Build(3, 1),
        ),
        p.Pose((-11, -10)),
        at(CUTLASS, -15, -21),
    ),
    "bravo": client(
        Person(
            c.SASH("red", "snow", "gold"),
            [f.THIN_MOUSTACHE("coal"), h.SWEPT("coal")],
            build=Build(0, 4),
        ),
        p.Pose((-8, -10), (8, -13), p.APART),
        at(MEGAPHONE, -15, -21),
        mood="talking",
    ),
    "quill": client(
        Person(
            c.WAISTCOAT("snow", "teal", "red"),
            [h.BOB("orange"), f.READING_GLASSES("teal", "snow"), hats.BERET("blue")],
            build=Build(0, 1),
        ),
        p.SHOW,
        at(NOTEBOOK, -13, -14),
        at(PENCIL, 3, -13),
    ),
    "tansy": client(
        Person(
            c.WRAP("snow", "snow", "coal"),
            [h.TOPKNOT("stone", "red"), f.LONG_BROWS("snow")],
            TANNED,
        ),
        p.Pose((-10, -10), (5, -8), p.LUNGING),
        mood="shut",
    ),
    "zephyr": client(
        Person(
            c.UNIFORM("red", "sand", "gold"),
            [
                h.SHORT("gold"),
                hats.FLYING_CAP("blue"),
                trinkets.GOGGLES("gold", "sea"),
                f.SCARF("snow", "sea"),
            ],
            build=Build(0, 3),
        ),
        p.SHOW,
        behind=[at(PROPELLER, -13, -18)],
    ),
    "zembo": client(FOLK["zembo"], p.SHOW, at(GEM, -14, -14)),
    "pickle": client(
        Person(
            c.STRIPES("snow", "wood", "violet"),
            [f.FRECKLES, h.FLOPPY("orange"), trinkets.BANDANA("violet")],
            build=Build(0, 5),
        ),
        p.OFFER._replace(lean=0),
        at(CHART, -14, -15),
        mood="troubled",
    ),
    "alder": client(
        Person(
            c.SASH("teal", "coal", "gold"),
            [h.SWEPT("snow"), f.BEARD("snow", "red")],
            BROWN,
            Build(2, 3),
        ),
        p.Pose((-10, -8)),
        at(SCROLL, -14, -16),
    ),
    "dab": client(
        Person(
            c.PONCHO("cream", "sea", "pink"),
            [f.LASHES, h.PIGTAILS("teal", "gold"), hats.BERET("violet")],
            TANNED,
            Build(0, 1),
        ),
        p.Pose((-8, -8), (7, -10)),
        at(PALETTE, -15, -11),
        at(BRUSH, 8, -17),
    ),
    "tootle": client(
        Person(
            c.PONCHO("grass", "red", "gold"),
            [h.SHORT("wood"), hats.FEATHER_CAP("violet", "gold")],
            build=Build(0, 2),
        ),
        p.OFFER._replace(lean=0),
        at(PIPE, -11, -16),
        at(NOTE, -15, -25),
        mood="shut",
    ),
}


def stranger():
    shape = picture(FOLK["hero"], Beat(behind=()), *CELL, GROUND)
    art = np.where(shape < 0, CLEAR, colour("coal2") - 2 * (shape % 6 == 0))
    return paste(art, inked(written("?"), "snow4"), CELL[0] // 2 - 2, 12)


def draw(game):
    cells = {name: picture(*client, *CELL, GROUND) for name, client in CLIENTS.items()}
    game.sheet("clients", {"unknown": stranger()} | cells, f"foot 0 {GROUND}")
