"""The ways onto the island. They stand in the sea, with decks so low that feet and wheels meet them."""

import numpy as np

from land import ground
from land.cell import LIFTS, X, Y, cut, flat, put, standing
from land.cliffs import LEFT, U, V
from land.props import emblem, lean_to, pole, street_lantern
from land.water import beach, sea
from studio.archive import at, tight
from studio.kit import barrel, crate, gable, posts
from studio.paints import boards, bricks, lined, siding, stripes, tiles, topped
from studio.pixels import CLEAR, bands, colour, grid, noise, toned

FOAM = grid("5....5 .5445.", "sea")
TRACK = 21  # the code draws trains this far along x
CLOCK = ".111. 1w#w1 1w##1 1www1 .111."


def piles(m, places, height, paint="wood"):
    for x, y in places:
        m.drum(x, y, -2, height, 1.9, 1.9, lined(paint, "cream", 20, start=height - 3))
        m.pin((x + 1.5, y + 1.5, -2), FOAM)


def _deck(m, x0, x1, y0, y1):
    m.box(x0, y0, -1, x1, y1, 1, topped(siding("wood", 3.75), boards("wood-1", 3.75)))


def pier(m):
    _deck(m, 6, 24, -4, 30)
    piles(m, [(x, y) for x in (5.5, 24.5) for y in (7, 22)], 5)


def pier_head(m):
    _deck(m, 6, 24, 11.25, 30)
    piles(m, [(5.5, 22), (24.5, 22)], 5)


def wharf(m):
    _deck(m, 6, 24, -1, 8)
    _deck(m, 2, 28, 7.5, 27)
    piles(m, [(2.5, 8), (27.5, 8), (2.5, 26.5), (27.5, 26.5)], 6)
    street_lantern(m, 4, 20, 17, 1)
    crate(m, 3, 10, 1, 5, "blue")
    m.tube(
        [(x + 23, y + 22, 1.6, 0.9) for x, y in ((2, 0), (0, 2), (-2, 0), (0, -2), (2, 0))], "cream"
    )
    barrel(m, 25, 12, 1)


def _causeway(m, x0, x1):
    def surface(s):
        dashes = (abs(s.y - 15) < 0.7) & (s.x % 10 < 5)
        return np.where(
            dashes, colour("cream4"), colour("stone2") + (noise(s.x // 2 % 15, s.y // 2) > 0.93)
        )

    m.box(x0, 7, -3, x1, 23, 0, topped(surface, bricks("stone", 5)))
    for y in (5.5, 23):
        m.box(
            x0,
            y,
            -3,
            x1,
            y + 1.6,
            1.5,
            topped(stripes("cream+1", "stone+1", 5, "x"), bricks("stone+1", 5)),
            line=1,
        )


def _endless(build, axis):
    """A way whose ends have no outline, so that it goes on in the next cell."""
    whole = standing(sea(), build)
    rows, columns = np.mgrid[: whole.art.shape[0], : whole.art.shape[1]]
    along = rows + whole.y + 1 + (columns + whole.x - 29.5) / 2 * (1 if axis == "x" else -1)
    return tight(at(np.where((along > -3) & (along < 33), whole.art, CLEAR), whole.x, whole.y))


def paved_road(m):
    _causeway(m, -12, 42)


def bus_stop(m):
    m.box(1, 1, -3, 29, 8, 1.5, topped(bricks("cream", 5, 4), bricks("stone", 5)))
    _causeway(m, 1, 30)
    m.box(5, 1.5, 1.5, 21, 2.5, 15, lined("sea+1", "snow+1", 5, "x"))
    posts(m, [(5, 2), (21, 2)], 1.5, 17, "teal", 1.4)
    lean_to(m, 3.5, 0, 22.5, 7, 19.5, 0.2, stripes("teal", "snow+1", 3.2, "x", 3.5))
    m.box(8, 3, 4, 18, 5.5, 5.2, "orange")
    pole(m, (26.5, 4, 1), (26.5, 4, 15), "stone", 0.6)
    emblem(m, (26.5, 4, 18), ".44443. 4wwwww3 4w2w2w3 4wwwww3 43#3#32 .33322.", "red", forward=1)


def _track(m, y0, y1):
    for y in np.arange(y0 + 2, y1, 5):
        m.box(TRACK - 7, y, -1.5, TRACK + 7, y + 2.5, 0, "wood", line=1)
    for x in (TRACK - 3.6, TRACK + 3.6):
        m.box(x - 1.2, y0, -3, x + 1.2, y1, -1.4, "wood-2", line=0)
        m.box(x - 0.6, y0, 0, x + 0.6, y1, 1, "stone+1", line=1)


def rail(m):
    _track(m, -10, 40)


def station(m):
    _track(m, 0, 26)
    m.box(TRACK - 5, 26, -2, TRACK + 5, 28, 5, stripes("red", "snow+1", 2.5, "x"))
    m.box(
        1,
        1,
        -3,
        13.5,
        29,
        2,
        topped(lined(bricks("cream", 4, 4), "gold", 30, "x", 12), bricks("red", 5)),
    )
    posts(m, [(3, 5), (3, 24), (10, 24), (10, 5)], 2, 19, "leaf", 1.2)
    gable(m, 2.5, 4, 10.5, 25, 19, 5, tiles("red"), "cream+1", "snow+1", "y")
    m.pin((7, 26.5, 21), grid(CLOCK, "gold"))
    m.box(3, 9, 4, 6, 20, 5.2, "wood+1")


def heliport(m):
    def pad(s):
        u, v = s.x - 15, s.y - 15
        across, down = abs(u - v), abs(u + v) / 2  # on the screen, where the letter stays crisp
        letter = (down < 3.6) & (across < 6) & ((across > 3) | (down < 1))
        return np.where(
            letter, colour("snow5"), bands(np.hypot(u, v), "teal1", 8.6, "gold4", 10.2, "stone2")
        )

    m.box(2, 2, -1, 28, 28, 0.8, topped(pad, stripes("gold", "coal", 2)))
    for x, y in ((3.5, 26.5), (26.5, 26.5), (26.5, 3.5)):
        m.ball((x, y, 1.6), 1.4, "red+1", gloss=True, line=1)
    pole(m, (3.5, 3.5, 0), (3.5, 3.5, 17), "snow", 0.6)
    m.tube(
        [(4.5, 2.5, 16, 2), (7, 0, 15.5, 1.6), (9.5, -2.5, 14, 1)],
        stripes("orange", "snow+1", 2.6, "x"),
    )


def bridge():
    """A square of planks, which serves either direction."""
    plank = X // 3.75
    deck = colour("wood4") - (X % 3.75 < 1) - (noise(plank) > 0.7) * (X % 3.75 > 1)
    deck[(abs(abs(Y - 15) - 11) < 0.6) & (abs(X % 3.75 - 2.2) < 0.6)] = colour("wood2")
    return cut(np.where(abs(Y - 15) > 13.4, colour("wood2") + (Y < 15), deck))


def bridge_posts(depth):
    post = abs(U % 23 - 3) < 2
    brace = abs(abs(U - 14.5) - 4 - V) < 1
    wood = colour("wood3") - ~LEFT
    face = np.select(
        [V < 2, V < 3, post & (V >= depth - 1), post, brace & (V < depth - 2)],
        [
            wood - (U % 4 == 0),
            colour("wood0"),
            colour("sea5"),
            toned(wood, (U % 23 == 2) - 1),
            wood - 1,
        ],
        colour("sea2") - (V < 6) + ((V == depth - 2) & (U % 9 < 4)),
    )
    return tight(at(np.where((V >= 0) & (V < depth), face, CLEAR)))


def draw(chip):
    put(chip, sea(), pier, wharf, bus_stop, station)
    chip.animation("paved_road", _endless(paved_road, "x"))
    chip.animation("rail", _endless(rail, "y"))
    put(chip, beach([(0, 1)]), pier_head)
    put(chip, ground.clear(), heliport)
    chip.animation("bridge", flat(bridge()))
    chip.animation("bridge_posts", [None, *map(bridge_posts, LIFTS[1:])])
