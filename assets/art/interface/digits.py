"""The sets of digits, with the signs that the code expects behind them."""

import numpy as np

from studio.archive import at
from studio.lettering import SMALL, font, inked, ringed, written
from studio.pixels import centred, colour, figure, padded

BOLD = font(
    """
0 .####. ##..## ##..## ##..## ##..## ##..## ##..## .####.
1 ..##.. .###.. ..##.. ..##.. ..##.. ..##.. ..##.. .####.
2 .####. ##..## ....## ...##. ..##.. .##... ##.... ######
3 .####. ##..## ....## ..###. ....## ....## ##..## .####.
4 ...##. ..###. .####. ##.##. ##.##. ###### ...##. ...##.
5 ###### ##.... ##.... #####. ....## ....## ##..## .####.
6 .####. ##.... ##.... #####. ##..## ##..## ##..## .####.
7 ###### ....## ....## ...##. ...##. ..##.. ..##.. ..##..
8 .####. ##..## ##..## .####. ##..## ##..## ##..## .####.
9 .####. ##..## ##..## ##..## .##### ....## ....## .####.
: ...... ..##.. ..##.. ...... ...... ..##.. ..##.. ......
G ...... .####. ##.... ##.... ##.### ##..## ##..## .#####
x ...... ...... ##..## .####. ..##.. .####. ##..## ......
+ ...... ..##.. ..##.. ###### ###### ..##.. ..##.. ......
- ...... ...... ...... ###### ###### ...... ...... ......
/ ....## ....## ...##. ...##. ..##.. ..##.. .##... .##...
g ...... ...... ...... .###.. #..... #.##.. #..#.. .###..
"""
)
CLOCK = font(
    """
0 .###. ##.## ##.## ##.## ##.## ##.## .###.
1 ..##. .###. ..##. ..##. ..##. ..##. ..##.
2 ####. ...## ...## .###. ##... ##... #####
3 ####. ...## ...## .###. ...## ...## ####.
4 ##.## ##.## ##.## ##### ...## ...## ...##
5 ##### ##... ####. ...## ...## ...## ####.
6 .###. ##... ####. ##.## ##.## ##.## .###.
7 ##### ...## ...## ..##. ..##. .##.. .##..
8 .###. ##.## ##.## .###. ##.## ##.## .###.
9 .###. ##.## ##.## ##.## .#### ...## .###.
: ... .#. .#. ... .#. .#. ...
% ##..# ##..# ...#. ..#.. .#... #..## #..##
"""
)
SLIM = font(
    """
0 .##. #..# #..# #..# #..# .##.
1 ..#. .##. ..#. ..#. ..#. ..#.
2 ###. ...# ...# .##. #... ####
3 ###. ...# .##. ...# ...# ###.
4 #..# #..# #..# #### ...# ...#
5 #### #... ###. ...# ...# ###.
6 .##. #... ###. #..# #..# .##.
7 #### ...# ..#. ..#. .#.. .#..
8 .##. #..# .##. #..# #..# .##.
9 .##. #..# #..# .### ...# .##.
% ##...# ##..#. ...#.. ..#... .#..## #...##
"""
)
DIGITS = "0123456789"
PAW = "4.44.4 4.44.4 ...... .4444. 444444 .4..4."
PERSON = "..44.. .4444. ..44.. .4444. 444444 444444"


def run(letters, signs, ramp, tone=5, ring=None):
    return [_sign(letters[sign], ramp, tone, ring, sign) for sign in signs]


def _sign(ink, ramp, tone, ring, sign):
    """A dash is solid: hollow ones look like letters that are missing."""
    art = ringed(ink, ramp, tone, ring)
    return padded(inked(ink, ring)) if sign == "-" else art


def enlarged(ink, columns):
    return np.repeat(np.repeat(ink, (1, 1, 2, 1, 1, 2, 1, 1), 0), columns, 1)


def full_set(ramp, tone, ring):
    comma = ringed(np.array([[1], [1], [1]], bool), ramp, tone, ring)
    halves = [at(art, 1, 2) for art in run(SMALL, "+-", ramp, tone, ring)]
    units = [at(figure(art, ramp), 0, 2) for art in (PAW, PERSON)]
    return [
        *run(BOLD, DIGITS + ":", ramp, tone, ring),
        at(comma[:, 1:], 0, 1),
        *run(BOLD, "Gx+-/g", ramp, tone, ring),
        *halves,
        *units,
    ]


def tiny():
    """Digits on plates: rings of this size have ragged edges, in which a 4 or 7 is lost."""
    dash = run(SMALL, "-", "snow", ring="blue1")
    digits = run(SMALL, DIGITS, "snow", ring="blue1")
    plates = [np.where(digit < 0, colour("blue1"), digit) for digit in digits]
    frames = plates + dash + [None] * 35
    frames[12] = ringed(written("Lv", SMALL), "gold")
    frames[13] = centred(figure("..4.. .454. 44543 .433. .3.3.", "gold"), 11, 7)
    frames[45] = frames[10]
    return frames


def draw(com, friend):
    for name, *look in (
        ("red", "red", 5, "red2"),
        ("yellow", "gold", 5, "orange0"),
        ("blue", "snow", 5, "blue1"),
    ):
        com.animation(f"digits_{name}", full_set(*look))
    com.animation("digits_points", run(BOLD, DIGITS + "x", "snow", ring="coal0"))
    com.animation("digits_orange", run(BOLD, DIGITS, "orange", 4))
    com.animation("digits_clock", run(CLOCK, DIGITS + ":%", "snow", ring="coal0"))
    com.animation("digits_progress", run(SLIM, DIGITS + "%", "snow", ring="coal0"))
    com.animation("digits_debug", run(SLIM, DIGITS, "snow", ring="coal0"))
    com.animation(
        "digits_large",
        [
            ringed(enlarged(BOLD[digit], (1, 1, 2, 1, 1, 1)), "snow", ring="coal0")
            for digit in DIGITS
        ],
    )
    com.animation(
        "digits_critical",
        [ringed(enlarged(BOLD[digit], (2, 1, 1, 1, 1, 2)), "gold", 4, "red1") for digit in DIGITS],
    )
    com.animation("digits_tiny", tiny())
    com.animation(
        "digits_tiny_white", [centred(inked(SMALL[digit], "snow5"), 5, 7) for digit in DIGITS]
    )
    friend.animation("digits", run(BOLD, DIGITS, "gold", 4))
