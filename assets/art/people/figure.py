"""Puts a person together: a head from parts, and a body from clothes and a pose."""

from typing import NamedTuple

import numpy as np

from people.faces import LASHES, MOODS, SKULL
from studio.pixels import (
    CLEAR,
    FIRST,
    blank,
    colour,
    grid,
    outlined,
    paste,
    shifted,
    swapped,
    toned,
)

# Cells, and where their corners lie for somebody who stands.
HEAD_SIZE, HEAD_CORNER = (20, 24), (-10, -30)
BODY_SIZE, BODY_CORNER = (24, 20), (-12, -20)
FACE_TOP = 7  # the row of the head's cell where the parts' row 0 lies

FAIR, TANNED, BROWN = ("skin", 0), ("skin", -1), ("wood", -1)


class Build(NamedTuple):
    """Only who never acts may be taller or shorter: animations put all heads at one height."""

    girth: int = 0
    height: int = 0


STOUT = Build(girth=1)


class Person(NamedTuple):
    clothes: tuple
    head: list
    complexion: tuple = FAIR
    build: Build = Build()


def tinted(picture, person):
    ramp, steps = person.complexion
    skin = picture // 6 * 6 == FIRST["skin"]
    return swapped(np.where(skin, toned(picture, steps), picture), skin=ramp)


def _placed(part, back):
    art = part.art(back)
    return paste(blank(*HEAD_SIZE), art, (HEAD_SIZE[0] - art.shape[1]) // 2, FACE_TOP + part.top)


def bare_head(person, mood, back=False):
    """Without an outline, and without eyes and mouth if there is no mood."""
    out = _placed(SKULL("skin", "pink" if person.complexion == FAIR else "red"), back)
    if mood:
        paste(out, _placed(MOODS[mood]("skin", "red"), back), 0, 0)
    for part in person.head:
        if part is LASHES and mood not in ("calm", "talking"):
            continue  # lashes only fit open eyes
        art = _placed(part, back)
        out[: max(FACE_TOP + part.brim, 0)] = CLEAR
        if part.top < 5:
            shaded = (shifted(art, 0, 1) >= 0) & (out % 6 > 2)
            out[shaded] = toned(out[shaded], -1)
        paste(out, art, 0, 0)
    return tinted(out, person)


def head(person, mood="calm", back=False):
    bare = bare_head(person, mood, back)
    out = outlined(bare)
    neck = FACE_TOP + 12, slice(7, 13)
    out[neck] = bare[neck]
    return out


def _limb(start, end, cloth, covered, tip):
    """Two pixels wide and lit from the left, with a hand or a shoe at its end."""
    layer = blank(*BODY_SIZE)
    for along in np.linspace(1, 0, 9):
        x, y = np.rint(np.add(start, np.subtract(end, start) * along)).astype(int) - BODY_CORNER
        tone = cloth if covered and along <= covered else colour("skin4")
        layer[y, x : x + 2] = tone, tone - 1
    x, y = np.subtract(end, BODY_CORNER)
    return paste(layer, tip, x + 2 - tip.shape[1], y + 1 - tip.shape[0])


def _longer_legs(person):
    return max(person.build.height + 1, 0) // 2


def _stretched(trunk, rows):
    """Two rows are repeated, so that stripes and buttons go on."""
    if rows < 0:
        return np.vstack([trunk[:1], trunk[1 - rows :]])
    return np.vstack([trunk[:3], trunk[1:3][np.arange(rows) % 2], trunk[3:]])


def _trunk(person, pose, back):
    clothes, (girth, height) = person.clothes, person.build
    art = grid(clothes.back if back else clothes.front, *clothes.ramps)
    middle = art.shape[1] // 2
    art = np.insert(
        art, [middle - 2, middle + 1] * girth, art[:, [middle - 2, middle + 1] * girth], 1
    )
    art = _stretched(art, height - _longer_legs(person))
    layer = blank(*BODY_SIZE)
    for row, pixels in enumerate(art):
        lean = int(pose.lean * max(4 - row, 0) / 4)
        y = min(row - 11 - height + pose.sink, -2)
        paste(layer, pixels[None], lean - len(pixels) // 2 - BODY_CORNER[0], y - BODY_CORNER[1])
    return layer


def bare_body(person, pose, back=False):
    clothes, (girth, height) = person.clothes, person.build
    sleeve, trousers = colour(clothes.ramps[0] + "4"), colour(clothes.ramps[2] + "3")
    hand, shoe = grid("43 32", "skin"), grid("32 21" if back else ".32 321", "wood")

    def arm(shoulder, side, place, tone):
        x, y = place
        # Hands that hang make way for a belly; those that hold a tool must stay where it is.
        x += side * girth * (pose.near_hand[0] in (3, 4) and y > -8)
        start = shoulder + side * girth + pose.lean, pose.sink - 10 - height
        return _limb(start, (x, y - height), tone, clothes.sleeves, hand)

    out = arm(-4, -1, pose.far_hand, sleeve - 1)
    legs = [
        _limb(
            (hip, min(pose.sink - 6 - _longer_legs(person), -3)),
            foot,
            trousers,
            not clothes.bare_legs,
            shoe,
        )
        for hip, foot in zip((-3, 0), pose.feet)
    ]
    trunk = _trunk(person, pose, back)
    seated = pose.feet[1][0] < -2
    for layer in [trunk, *legs] if seated else [*legs, trunk]:
        paste(out, layer, 0, 0)
    near = arm(2, 1, pose.near_hand, sleeve)
    crease = (shifted(near, -1, 0) >= 0) & (out >= 0)
    out[crease] = toned(out[crease], -2)
    return tinted(paste(out, near, 0, 0), person)


def body(person, pose, back=False):
    return outlined(bare_body(person, pose, back))
