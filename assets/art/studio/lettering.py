"""Words inside pictures. English is set in hand-placed letters, Japanese in the game's own."""

import functools

import numpy as np
from packer.lettering.faces import FACES

from studio.pixels import CLEAR, SIDES, colour, padded, shifted


def font(text):
    """A line for each letter: the letter, then its rows."""
    lines = [line.split() for line in text.strip().split("\n")]
    letters = {
        name: np.array([[dot == "#" for dot in row] for row in rows]) for name, *rows in lines
    }
    return letters | {" ": np.zeros((len(lines[0]) - 1, 1), bool)}


SMALL = font(
    """
A .#. #.# ### #.# #.#
B ##. #.# ##. #.# ##.
C .## #.. #.. #.. .##
D ##. #.# #.# #.# ##.
E ### #.. ##. #.. ###
F ### #.. ##. #.. #..
G .## #.. #.# #.# .##
H #.# #.# ### #.# #.#
I # # # # #
J ..# ..# ..# #.# .#.
K #.# #.# ##. #.# #.#
L #.. #.. #.. #.. ###
M #...# ##.## #.#.# #...# #...#
N #..# ##.# #.## #..# #..#
O .#. #.# #.# #.# .#.
P ##. #.# ##. #.. #..
Q .#. #.# #.# ##. .##
R ##. #.# ##. #.# #.#
S .## #.. .#. ..# ##.
T ### .#. .#. .#. .#.
U #.# #.# #.# #.# ###
V #.# #.# #.# #.# .#.
W #...# #...# #.#.# ##.## #...#
X #.# #.# .#. #.# #.#
Y #.# #.# .#. .#. .#.
Z ### ..# .#. #.. ###
r .. .. ## #. #.
v ... ... #.# #.# .#.
0 ### #.# #.# #.# ###
1 .#. ##. .#. .#. ###
2 ### ..# ### #.. ###
3 ### ..# .## ..# ###
4 #.. #.# #.# ### ..#
5 ### #.. ##. ..# ##.
6 ### #.. ### #.# ###
7 ### ..# ..# .#. .#.
8 ### #.# ### #.# ###
9 ### #.# ### ..# ###
! # # # . #
- ... ... ### ... ...
+ ... .#. ### .#. ...
. . . . . #
"""
)
TEXT = font(
    """
A .##. #..# #..# #### #..# #..# #..#
B ###. #..# #..# ###. #..# #..# ###.
C .##. #..# #... #... #... #..# .##.
D ###. #..# #..# #..# #..# #..# ###.
E #### #... #... ###. #... #... ####
F #### #... #... ###. #... #... #...
G .##. #..# #... #.## #..# #..# .###
H #..# #..# #..# #### #..# #..# #..#
I ### .#. .#. .#. .#. .#. ###
K #..# #..# #.#. ##.. #.#. #..# #..#
L #.. #.. #.. #.. #.. #.. ###
M #...# ##.## #.#.# #.#.# #...# #...# #...#
N #..# ##.# ##.# #.## #.## #..# #..#
O .##. #..# #..# #..# #..# #..# .##.
P ###. #..# #..# ###. #... #... #...
R ###. #..# #..# ###. #.#. #..# #..#
S .### #... #... .##. ...# ...# ###.
T ##### ..#.. ..#.. ..#.. ..#.. ..#.. ..#..
U #..# #..# #..# #..# #..# #..# .##.
V #...# #...# #...# .#.#. .#.#. .#.#. ..#..
W #...# #...# #...# #.#.# #.#.# ##.## #...#
X #...# #...# .#.#. ..#.. .#.#. #...# #...#
Y #...# #...# .#.#. ..#.. ..#.. ..#.. ..#..
a .... .... .##. ...# .### #..# .###
b #... #... ###. #..# #..# #..# ###.
c ... ... .## #.. #.. #.. .##
d ...# ...# .### #..# #..# #..# .###
e .... .... .##. #..# #### #... .###
f .## #.. ### #.. #.. #.. #..
g .... .... .### #..# .### ...# ###.
h #... #... ###. #..# #..# #..# #..#
i # . # # # # #
k #.. #.. #.# #.# ##. #.# #.#
l # # # # # # #
m ..... ..... ####. #.#.# #.#.# #.#.# #.#.#
n .... .... ###. #..# #..# #..# #..#
o .... .... .##. #..# #..# #..# .##.
p .... .... ###. #..# ###. #... #...
r ... ... #.# ##. #.. #.. #..
s ... ... .## #.. .#. ..# ##.
t .#. .#. ### .#. .#. .#. ..#
u .... .... #..# #..# #..# #..# .###
v ..... ..... #...# #...# .#.#. .#.#. ..#..
w ..... ..... #...# #.#.# #.#.# #.#.# .#.#.
x ... ... #.# #.# .#. #.# #.#
y .... .... #..# #..# .### ...# ###.
! # # # # # . #
? .##. #..# ...# ..#. .#.. .... .#..
"""
)


def written(words, letters=TEXT):
    """Where the ink lies."""
    gap = np.zeros((len(letters[" "]), 1), bool)
    return np.hstack([part for letter in words for part in (letters[letter], gap)][:-1])


def bold(words):
    fat = {
        name: np.pad(ink, ((0, 0), (0, 1))) | np.pad(ink, ((0, 0), (1, 0)))
        for name, ink in TEXT.items()
    }
    wide = font(
        """
        M ##...## ###.### ####### ##.#.## ##...## ##...## ##...##
        W ##...## ##...## ##...## ##.#.## ####### ###.### ##...##
        N ##..## ###.## ###### ##.### ##..## ##..## ##..##
        D ####.. ##.##. ##..## ##..## ##..## ##.##. ####.."""
    )
    return written(words, fat | wide)


@functools.cache
def letters_of(face):
    return FACES[face].letters()


def japanese(words, room):
    """In the tallest letters for that many rows: kanji are 10 or 7 high."""
    dots, pen = [], 0
    for character in words:
        letter, advance = letters_of("dots-10" if room >= 10 else "dots-8")[character]
        dots += [(pen + x, -y) for x, y in letter]
        pen += advance
    across, down = np.array(dots).T
    ink = np.zeros((np.ptp(down) + 1, np.ptp(across) + 1), bool)
    ink[down - down.min(), across - across.min()] = True
    return ink


def inked(ink, name):
    return np.where(ink, colour(name), CLEAR)


def ringed(ink, ramp, tone=5, ring=None):
    """Letters that can be read on anything: lighter in their upper half, with a closed dark ring."""
    lower = np.arange(len(ink))[:, None] > len(ink) / 2
    art = padded(np.where(ink, colour(f"{ramp}{tone}") - lower, CLEAR))
    near = np.any(
        [
            shifted(art >= 0, dx, dy, False)
            for dx, dy in (*SIDES, (1, 1), (-1, 1), (1, -1), (-1, -1))
        ],
        0,
    )
    return np.where((art < 0) & near, colour(ring or f"{ramp}0"), art)


def in_both_languages(archive, name, layers):
    """`layers` answers a layer or a tuple of them. It gets a function that picks one of two inks."""
    english, other = (layers(lambda *inks, i=i: inks[i]) for i in (0, 1))
    if type(english) is not tuple:
        english, other = (english,), (other,)
    archive.animation(name, *english, japanese=other)
