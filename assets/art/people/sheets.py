"""The animations that all people share, and everybody's head and body sheet."""

import itertools

from people import labour, living, poses as p, props
from people.cast import FOLK
from people.staging import Beat, Sheets, items
from studio.archive import centre

# Whether the back shows, and whether the figure faces right.
DIRECTIONS = {
    "up": (True, True),
    "right": (False, True),
    "down": (False, False),
    "left": (True, False),
}
GAITS = {
    "walk": living.walk,
    "look": living.look,
    "wade": lambda back: living.wading(living.walk(back)),
    "wade_look": lambda back: living.wading(living.look(back)),
    "raft": labour.paddling,
}


def facing_left():
    return {
        "jump_down": [Beat(p.LEAP, "talking", behind=())],
        "gather_hatchet": labour.gather(props.HATCHET, "sand"),
        "gather_sickle": labour.gather(props.SICKLE, "grass"),
        "gather_shovel": labour.gather_shovel(),
        "gather_rod": labour.gather_rod(),
        "gather_net": labour.gather_net(),
        "build_hammer": labour.build(),
        "work_by_hand": labour.work_by_hand(),
        "plant": labour.looped(labour.watering(16), 12, 2),
        "sleep_in_tent": living.sleep_in_tent(),
        "cook": living.cook(),
        "eat": living.eat(),
        "stand": living.stand(),
        "cheer": living.cheer(),
        "tied_up": living.tied_up(),
        "castaway": [Beat(p.SIT, "troubled")] * 4,
        "sleep": living.sleep(),
        "hand_over": [Beat(p.OFFER, "happy")],
    }


def facing_right():
    afloat = props.wake(32, 0), centre(props.raft(32))
    return {"raft_side": labour.paddling(False, 32, 16), "empty_raft": [Beat(None, None, afloat)]}


def turned_by_code():
    return {
        "chop": labour.blows(props.HATCHET, "sand"),
        "mow": labour.blows(props.SICKLE, "grass"),
        "smash": labour.smash(),
        "search": labour.search(),
        "dig": labour.dig(),
        "water": labour.watering(24),
        "open_chest": [Beat(p.REACH), Beat(p.ARMS_UP, "happy")],
        "cook_right": [beat._replace(mark="glow 280 at 15 -8") for beat in living.cook()],
        "eat_right": living.eat(),
        "stand_right": living.stand(),
        "cheer_right": living.cheer(),
    }


def animations():
    """Name, beats, whether they face right, and whether it is the code that turns them."""
    for (gait, beats), (way, (back, right)) in itertools.product(GAITS.items(), DIRECTIONS.items()):
        yield f"{gait}_{way}", beats(back), right, False
    yield from ((name, beats, False, False) for name, beats in facing_left().items())
    yield from ((name, beats, True, False) for name, beats in facing_right().items())
    yield from ((name, beats, True, True) for name, beats in turned_by_code().items())


def draw(head, body):
    sheets, written = Sheets(), {}
    for name, beats, *turning in animations():
        frames = [
            [beat.mark, *(sheets.words(item, *turning) for item in items(beat))] for beat in beats
        ]
        written[name] = [list(layer) for layer in itertools.zip_longest(*frames)]
    for name, layers in written.items():
        body.animation(name, *layers, declared=sheets.declarations(layers))
    for name, person in FOLK.items():
        head.picture(name, sheets.sheet(person, "head"))
        body.picture(name, sheets.sheet(person, "body"))
