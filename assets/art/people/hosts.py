"""The guide, the boy, the shopkeepers and the others who appear in windows."""

import numpy as np

from people import clothes as c, faces as f, hair as h, living, poses as p, props, trinkets
from people.cast import FOLK
from people.clients import GEM
from people.figure import Build, Person
from people.staging import Beat, picture, still
from studio.archive import at, centre, foot, slowed
from studio.pixels import CLEAR, blank, colour, figure, grid, paste

WOOLSEY = Person(
    c.JACKET("teal", "blue", "gold"), [f.LASHES, h.FLEECE("cream", "gold")], build=Build(0, 3)
)
SMALL_WOOLSEY = WOOLSEY._replace(build=Build())
TOBI = Person(
    c.LAB_COAT("snow", "violet", "red"),
    [f.FRECKLES, h.TOUSLED("orange"), trinkets.GOGGLES("teal", "teal")],
)

CLIPBOARD = figure("3DC32 fffe2 fcce2 fffe2 fcee2 33222", "wood", "snow", "gold")
TEST_TUBE = figure(".55. .54. 5wed 5edc .dc.", "snow", "pink")


def guide(pose, mood, lift=3):
    return Beat(pose, mood, front=(at(CLIPBOARD, -9, -10 - lift),))


def explaining():
    moods = (
        slowed(["talking", "calm"], 3) * 3
        + ["happy"] * 10
        + ["calm"] * 8
        + ["shut"] * 2
        + ["calm"] * 6
    )
    poses = slowed([p.WAVE_OUT, p.WAVE, p.WAVE_OUT], 6) + [p.WAVE] * 10 + [p.STAND] * 16
    return [still(WOOLSEY, guide(pose, mood)) for pose, mood in zip(poses, moods)]


def bust(person, beat):
    return foot(picture(person, beat._replace(behind=()), 32, 24, -6))


def sand_bar():
    art = paste(
        blank(32, 12),
        grid(
            """
        .........44445544444..........
        ....444455444444444444443.....
        ..4445444444444444444434433...
        .444444444444444444444444333..
        .344443444444444443444333332..
        ..333344444434444433333322....
        ....22333333333333332222......""",
            "sand",
        ),
        1,
        1,
    )
    y, x = np.mgrid[:12, :32] + 0.5
    surf = np.where(np.hypot((x - 16) / 16, (y - 5.5) / 4.6) < 1, colour("snow5"), CLEAR)
    return centre(paste(surf, art, 0, 0), 0, 0)


def greeting():
    beats = Beat(p.STAND, "happy"), Beat(p.NOD, "shut"), Beat(p.BOW, "shut")
    return [still(WOOLSEY, beat, facing_right=True) for beat in beats]


def chatting(person, right, first):
    speaks = slowed([Beat(p.SHOW, "talking"), Beat(p.HOLD)], 3) * 2
    listens = slowed([Beat(), Beat(p.NOD, "happy")], 6)
    return [
        still(person, beat, right) for beat in (speaks + listens if first else listens + speaks)
    ]


def clapping(person, right):
    return slowed([still(person, Beat(pose, "happy"), right) for pose in (p.CLAP_OPEN, p.CLAP)], 3)


def waving(person, right):
    return slowed([still(person, Beat(pose, "happy"), right) for pose in (p.WAVE, p.WAVE_OUT)], 4)


def draw_friends(friend, billing):
    left, right = FOLK["clover"], FOLK["finn"]
    for archive in friend, billing:
        archive.animation("jumping", [still(FOLK["hero"], beat) for beat in living.cheer()])
    onlookers = still(right, Beat(p.SHOW, "happy")), still(left, Beat(p.SHOW, "happy"), True)
    friend.animation("onlookers", [None] + [art._replace(x=art.x + 8) for art in onlookers])
    for name in "right", "length":
        friend.animation(f"talk_{name}", chatting(right, False, True))
        friend.animation(f"clap_{name}", clapping(right, False))
    friend.animation("talk_left", chatting(left, True, False))
    friend.animation("clap_left", clapping(left, True))


def draw(game, tobiran, load, friend, billing, install_bonus):
    game.animation("operator", explaining())
    for name, right in ("operator_left", False), ("operator_right", True):
        game.animation(name, still(SMALL_WOOLSEY, guide(p.STAND, "calm", 0), right))
    for name, who, beat in (
        ("item_shopkeeper", "penny", Beat(p.CLAP_OPEN, "happy")),
        ("medal_shopkeeper", "zembo", Beat(p.SHOW, front=(at(GEM, -14, -14),))),
    ):
        keeper = bust(FOLK[who], beat)
        game.animation(name, keeper._replace(art=keeper.art[:, ::-1]))

    tobiran.animation("boy", still(TOBI, Beat(p.SHOW, front=(at(TEST_TUBE, -12, -14),))))
    tobiran.animation(
        "boy_pleased", still(TOBI, Beat(p.ARMS_UP, "happy", front=(at(TEST_TUBE, -13, -20),)))
    )
    tobiran.animation("boy_tied", still(TOBI, living.tied_up()[4]))

    load.animation("greeter", sand_bar(), greeting())
    afloat = props.wake(24, 0), centre(props.raft(24), 0, -1)
    load.animation("bystander", still(FOLK["hero"], Beat(p.POINT, "happy", afloat)))

    draw_friends(friend, billing)
    install_bonus.animation("host_left", waving(WOOLSEY, True))
    install_bonus.animation("host_right", waving(FOLK["zembo"], False))
