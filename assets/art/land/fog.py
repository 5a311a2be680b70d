"""The fog over unknown land, and the bank of it in which the sea ends. It is wide, and every cell shows
the same picture, so it must be quiet: soft crests that overlap, of which only the crowns are bright."""

import numpy as np

from land.cell import LIFTS
from studio.archive import at, tight
from studio.pixels import CLEAR, bands, blank, colour, paste

LEFT, TOP = -16, -24
ROW, COLUMN = np.mgrid[TOP:100, LEFT:84]
SLOPE = np.floor(abs(COLUMN - 29.5) / 2)
DOWN = ROW - 28 + SLOPE  # 1 in the first row under the cell
CRESTS = (22, 8, 24), (43, 13, 13), (51, 11, 14)  # the middle on the screen, and half the width
PUFFS = (9, 10), (27, 13), (44, 11), (54, 7)  # the same along the foot


def dome(x, y, reach):
    """How far each pixel lies below the top of it, how far aside, and how high it is there."""
    across = (COLUMN + 0.5 - x) / reach
    rise = 0.7 * reach * np.sqrt(np.maximum(1 - across**2, 0))
    return ROW + 0.5 - y + rise, across, rise


def foot(depth):
    """The side of the fog, so far below the cell, which ends in round puffs."""
    side = (ROW >= SLOPE) & (DOWN < depth) & (abs(COLUMN - 29.5) < 29)
    for x, reach in PUFFS:
        below, _, rise = dome(x, 25 - abs(x - 29.5) / 2 + depth, reach)
        side |= (rise > 0) & (below > 0) & (below < 2 * rise)
    return side


def unexplored():
    art = np.where(foot(0), colour("snow3"), CLEAR)
    art[foot(-4)] = colour("snow4")
    for crest in CRESTS:
        below, across, rise = dome(*crest)
        billow = bands(below + across * 2.5, "snow5", 7, "snow4")
        above_foot = (DOWN < -6) | (ROW < 12)
        art = np.where((rise > 0) & (below > 0) & above_foot, billow, art)
    return tight(at(art, LEFT, TOP))


def unexplored_side(depth):
    """It stays below the top's billows, since either may be drawn first."""
    top, side = unexplored(), np.where(foot(depth), colour("snow3"), CLEAR)
    covered = paste(blank(*side.shape[::-1]), top.art, top.x - LEFT, top.y - TOP) != CLEAR
    return tight(at(np.where(covered, CLEAR, side), LEFT, TOP))


def bank(*cells):
    """Fog on these cells beyond the map, counted from the one at its edge, from back to front."""
    fog, picture = unexplored(), blank(340, 240)
    for x, y in cells:
        paste(picture, fog.art, 170 + (x - y) * 30 + fog.x, 60 + (x + y) * 15 + fog.y)
    return tight(at(picture, -170, -74))


def draw(game):
    game.animation("unexplored", unexplored())
    game.animation("unexplored_side", [None, *map(unexplored_side, LIFTS[1:])])
    lower_left = bank((0, 1), (0, 2), (0, 3))
    lower_right = bank((1, 0), (2, 0), (1, 1), (3, 0), (2, 1), (1, 2))
    game.animation("map_edge", [lower_left, lower_right])
