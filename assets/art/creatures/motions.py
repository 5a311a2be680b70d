"""The animations that all creatures share. A frame is a cell of the sheet and where its foot is."""

import numpy as np

from creatures.rig import POSES
from effects.signs import SNORES
from studio.archive import runs, slowed
from studio.pixels import blank, paste, shadow

FRONT, BACK = 0, len(POSES)
STAND, STEP, ACT, SLUMP = POSES
# Each is a pose, how far it has gone towards the other side, and how high.
WALK = slowed([(STAND, 0, 0), (STEP, 0, 1), (STEP, 0, 0)] * 2, 2)
LOOK = [(STAND, 0, 0), (STEP, 0, 0)]
CHEER = [
    (STAND, 0, 0),
    (STEP, 0, 0),
    *((ACT, 0, up) for up in (3, 6, 7, 7, 6, 3)),
    *slowed(LOOK[::-1], 2),
]
MUNCH = slowed([(ACT, 1, 0), (STEP, 1, 0), (STAND, 0, 0)], 2)
RUN = [(STEP, 0, 0), (ACT, 0, 2), (ACT, 0, 3), (STAND, 0, 1)]
BATTLE = {
    "wait": slowed(LOOK, 8),
    "attack": [
        (STEP, -1, 0),
        (STEP, -3, 0),
        (STEP, -4, 0),
        (STEP, -4, 0),
        (ACT, 6, 2),
        (ACT, 14, 1),
        (ACT, 15, 0),
        (ACT, 14, 0),
        (STAND, 9, 2),
        (STAND, 5, 2),
        (STEP, 1, 0),
        (STAND, 0, 0),
    ],
    "critical_attack": [
        *((STEP, -back, 0) for back in (1, 3, 4, 4)),
        *(
            (ACT, on, up)
            for on, up in ((0, 7), (4, 12), (8, 15), (11, 16), (14, 15), (18, 8), (20, 0))
        ),
        (STEP, 20, 0),
        (STEP, 20, 0),
        *((STAND, on, up) for on, up in ((15, 4), (9, 5), (4, 3))),
        (STEP, 0, 0),
        (STAND, 0, 0),
    ],
    "damage": [(SLUMP, -back, 0) for back in (4, 6, 3, 5, 3, 4, 2, 2, 1, 0)],
    "critical_damage": [
        *((ACT, -back, up) for back, up in ((5, 3), (9, 5), (12, 5), (14, 3))),
        *((SLUMP, -back, 0) for back in (15, 13, 15, 14, 14)),
        *((STAND, -back, up) for back, up in ((11, 2), (7, 3), (3, 2), (0, 0), (0, 0))),
    ],
    "defend": [(STAND, 0, 0), (STEP, -1, 0), *[(SLUMP, -2, 0)] * 8, (STEP, -1, 0), (STAND, 0, 0)],
    "evade": [
        (STAND, -back, up)
        for back, up in (
            (4, 3),
            (9, 4),
            (12, 2),
            (13, 0),
            (13, 0),
            (13, 0),
            (10, 2),
            (6, 3),
            (2, 2),
            (0, 0),
        )
    ],
    "eat": MUNCH * 5,
    "cast": [
        *slowed([(STEP, -1, 0)], 4),
        *((ACT, shake, up) for shake, up in zip([0, 1] * 5, (2, 4, 5, 5, 5, 5, 5, 4, 2, 0))),
    ],
}


def shown(frames, row, mirrored=False, towards=(-1, 0.5)):
    flip = " flipx" if mirrored else ""
    return [
        f"cell:{row + pose} foot {round(on * towards[0])} {round(on * towards[1]) - up}{flip}"
        for pose, on, up in frames
    ]


def write(enemy, name, frames, marks=(), *more):
    marked = ["mark 0 0" if frame in marks else None for frame in range(len(frames))]
    head = ["slot sheet 0 320 120", "grid cell sheet 80 60", f"frames {len(frames)}"]
    if name == "sleep":
        head.append("grid snore snores.png 8 8")
    enemy.text(
        name, head + [line for layer in (marked, frames, *more) for line in ("layer", *runs(layer))]
    )


def draw_battle(enemy, side, row, turned, towards):
    for name, frames in BATTLE.items():
        marks = {"attack": [5], "critical_attack": [10]}.get(name, ())
        write(enemy, f"{side}_{name}", shown(frames, row, towards=towards), marks)
    write(enemy, f"{side}_wait_turned", shown(BATTLE["wait"], turned))
    hop = [(STEP, 0, 0), (STAND, 0, 3), (STAND, 0, 5), (STAND, 0, 6)]
    write(enemy, f"{side}_turn", shown(hop, turned) + shown(hop[::-1], row))
    write(enemy, f"{side}_enter", shown(RUN * 3, row), range(1, 11))
    count, last = (12, 10) if side == "party" else (30, 29)
    write(enemy, f"{side}_escape", shown((RUN * 8)[:count], turned), range(1, last + 1))


def draw(enemy):
    for name, row, mirrored in (
        ("up", BACK, False),
        ("right", FRONT, True),
        ("down", FRONT, False),
        ("left", BACK, True),
    ):
        write(enemy, f"walk_{name}", shown(WALK, row, mirrored))
        write(enemy, f"look_{name}", shown(LOOK, row, mirrored))
    for name, mirrored in (("left", False), ("right", True)):
        write(enemy, f"dash_{name}", shown(RUN, FRONT, mirrored))
        write(enemy, f"cheer_{name}", shown(CHEER, FRONT, mirrored))
    write(enemy, "cheer", shown(CHEER, FRONT))
    tug = slowed([(STEP, -1, 0), (ACT, 3, 0), (STEP, 2, 0), (ACT, 3, 0)], 2)
    write(enemy, "gather", shown(tug + CHEER, FRONT))
    write(enemy, "eat", shown((MUNCH * 7)[:40], FRONT), (), ["held 0 0 16 16 at -19 -13"] * 28)
    snores = [
        f"snore:{frame * 3 // 40} at {4 + frame // 8} {-24 - frame // 5}" for frame in range(40)
    ]
    write(enemy, "sleep", shown(slowed([(SLUMP, 0, 0), (SLUMP, 0, -1)], 20), FRONT), (), snores)
    enemy.picture("snores", np.hstack([paste(blank(8, 8), art, 0, 0) for art in SNORES]))
    # The party is drawn twice as large, its places too.
    draw_battle(enemy, "party", BACK, FRONT, (0.7, -0.35))
    draw_battle(enemy, "foe", FRONT, BACK, (-1, 0.5))
    enemy.animation(
        "shadows",
        [shadow(width)[width // 4 :: step] for width, step in ((16, 2), (16, 2), (26, 2), (44, 2))],
    )
