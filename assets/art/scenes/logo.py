"""The game's name, in fat round letters between sprigs of myrtle."""

import numpy as np

from studio.model import spline
from studio.pixels import CLEAR, bands, blank, colour, figure, paste, shifted

WIDTH, HEIGHT = 240, 112
ROW, COLUMN = np.mgrid[:HEIGHT, :WIDTH]
# How far each letter advances, and its strokes through points counted up from the line.
LETTERS = {
    "M": (42, [(0, 0), (2, 32)], [(2, 32), (15, 11)], [(15, 11), (28, 32)], [(28, 32), (30, 0)]),
    "y": (27, [(0, 20), (1, 7), (7, 3), (15, 8)], [(16, 20), (15, 0), (11, -8), (3, -9)]),
    "r": (22, [(0, 0), (0, 20)], [(0, 11), (5, 18), (12, 19)]),
    "t": (24, [(4, 29), (4, 7), (7, 1), (13, 1)], [(-1, 20), (12, 20)]),
    "l": (13, [(0, 32), (0, 5), (3, 0)]),
    "e": (28, [(2, 10), (17, 11), (16, 17), (9, 21), (2, 17), (0, 9), (4, 1), (10, 0), (16, 2)]),
    "I": (13, [(0, 0), (0, 32)]),
    "s": (26, [(14, 19), (7, 21), (1, 17), (4, 11), (12, 9), (14, 3), (8, 0), (0, 2)]),
}
KANA = {
    "ミ": (41, [(6, 34), (29, 29)], [(5, 20), (27, 15)], [(3, 6), (31, 0)]),
    "ル": (46, [(9, 31), (9, 14), (1, 0)], [(21, 33), (21, 2)], [(21, 2), (29, 6), (36, 16)]),
    "テ": (40, [(8, 33), (30, 33)], [(1, 20), (37, 20)], [(20, 20), (18, 9), (9, 0)]),
}
KANJI = {
    "物": (
        46,
        [(5, 34), (1, 24)],
        [(4, 28), (16, 28)],
        [(0, 12), (17, 16)],
        [(10, 37), (10, 0)],
        [(23, 37), (16, 22)],
        [(21, 30), (37, 30)],
        [(37, 30), (36, 8), (32, 1), (28, 2)],
        [(28, 30), (24, 18), (16, 9)],
        [(33, 30), (29, 14), (19, 1)],
    ),
    "語": (
        42,
        [(6, 37), (10, 36)],
        [(0, 30), (16, 30)],
        [(3, 23), (13, 23)],
        [(3, 16), (13, 16)],
        [(3, 9), (13, 9), (13, 1), (3, 1), (3, 9)],
        [(20, 35), (38, 35)],
        [(29, 35), (26, 19)],
        [(21, 27), (35, 27)],
        [(35, 27), (34, 19)],
        [(17, 18), (41, 18)],
        [(22, 10), (36, 10), (36, 1), (22, 1), (22, 10)],
    ),
}
LANTERN = figure(
    """
    .....b.....
    ...ccccb...
    ..4443332..
    .45E4E3D32.
    454F4F3E322
    44EF4F3E322
    44EF4F3E322
    444E4E3D222
    .44E3E3D22.
    ..3332222..
    ...ccbbb...
    .....D.....
    ....DDC....""",
    "red",
    "wood",
    "gold",
)
BLOOM = figure("..5.5.. .55555. 555e554 .5eed4. 555d444 .55444. ..4.4..", "snow", "gold")


def stroked(points, radius):
    return np.any([np.hypot(COLUMN - x, ROW - y) < radius for x, y in spline(points, 24)], 0)


def word(letters, x, line, drawn=LETTERS, radius=4.1):
    ink = np.zeros(ROW.shape, bool)
    for i, letter in enumerate(letters):
        advance, *strokes = drawn[letter]
        for stroke in strokes:
            ink |= stroked(
                [(x + dx + up * 0.08, line - up + i % 2 * 1.5) for dx, up in stroke], radius
            )
        x += advance
    return ink


def grown(ink, radius):
    reach = range(-radius, radius + 1)
    return np.any(
        [
            shifted(ink, dx, dy, False)
            for dx in reach
            for dy in reach
            if np.hypot(dx, dy) < radius + 0.4
        ],
        0,
    )


def coloured(ink, top, bottom, *tones):
    face = bands(ROW + ROW % 2 * 2, tones[0], top, tones[1], bottom, tones[2])
    face = np.where(~shifted(ink, 0, -2, False), colour(tones[2]) - 1, face)
    return np.where(ink, np.where(~shifted(ink, 1, 1, False), colour("snow5"), face), CLEAR)


def sprig(art, points):
    spine = spline(points, 4)
    for i, ((x, y), (nx, ny)) in enumerate(zip(spine, spine[1:])):
        turn = np.arctan2(ny - y, nx - x) + (0.75 if i % 2 else -0.75)
        along = (COLUMN - x) * np.cos(turn) + (ROW - y) * np.sin(turn)
        across = (ROW - y) * np.cos(turn) - (COLUMN - x) * np.sin(turn)
        leaf = (along > 0) & (along < 15) & (abs(across) < np.sin(along / 15 * np.pi) * 3.6)
        art[grown(leaf, 1)] = colour("leaf0")
        art[leaf] = np.where(
            abs(across) < 0.5, colour("leaf2"), colour("leaf3") + (across * np.cos(turn) < 0)
        )[leaf]
    for x, y in spine[2::4]:
        paste(art, BLOOM, int(x) - 4, int(y) - 4)


def logo(*words):
    art, ink = blank(WIDTH, HEIGHT), np.any([face >= 0 for face in words], 0)
    sprig(art, [(66, 92), (42, 84), (26, 62)])
    sprig(art, [(172, 92), (198, 84), (214, 62)])
    ring = grown(ink, 2)
    deep = ring | shifted(ring, 0, 3, False)
    art[grown(deep, 2)] = colour("cream5")
    art[grown(deep, 3) & (art == CLEAR)] = colour("blue1")
    art[deep] = colour("blue0")
    for face in words:
        paste(art, face, 0, 0)
    return paste(art, LANTERN, 203, 16)


def draw(title):
    english = logo(
        coloured(word("Myrtle", 46, 46), 27, 39, "gold5", "gold4", "orange4"),
        coloured(word("Isles", 78, 96), 76, 89, "teal5", "teal4", "teal3"),
    )
    japanese = logo(
        coloured(word("ミルテ", 57, 46, KANA), 27, 39, "gold5", "gold4", "orange4"),
        coloured(word("物語", 78, 98, KANJI, 2.4), 76, 89, "teal5", "teal4", "teal3"),
    )
    title.animation("logo", english, japanese=[japanese])
