"""The game's name, in fat round letters between sprigs of myrtle."""

import numpy as np
from PIL import Image, ImageDraw, ImageFont

from studio.model import spline
from studio.pixels import CLEAR, bands, blank, colour, figure, paste, shifted

JAPANESE_FONT = "/usr/share/fonts/truetype/vlgothic/VL-PGothic-Regular.ttf"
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


def word(letters, x, line):
    ink = np.zeros(ROW.shape, bool)
    for i, letter in enumerate(letters):
        advance, *strokes = LETTERS[letter]
        for stroke in strokes:
            ink |= stroked(
                [(x + dx + up * 0.08, line - up + i % 2 * 1.5) for dx, up in stroke], 4.1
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


def japanese(words, size):
    image = Image.new("1", (size * (len(words) + 1), size * 2))
    pen = ImageDraw.Draw(image)
    pen.fontmode = "1"
    pen.text((2, 2), words, 1, ImageFont.truetype(JAPANESE_FONT, size))
    return np.array(image.crop(image.getbbox()))


def draw(title):
    english = logo(
        coloured(word("Myrtle", 46, 46), 27, 39, "gold5", "gold4", "orange4"),
        coloured(word("Isles", 78, 96), 76, 89, "teal5", "teal4", "teal3"),
    )
    ink = paste(blank(WIDTH, HEIGHT), japanese("ミルテ物語", 38) - 1, 32, 38) == 0
    title.animation(
        "logo",
        english,
        japanese=[
            logo(coloured(ink | shifted(ink, 1, 0, False), 50, 62, "gold5", "gold4", "orange4"))
        ],
    )
