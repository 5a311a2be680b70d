"""Creatures whose idea is too fine for a model: the .grids files beside this one hold a front and
a back for each, and the other poses are bent out of those.

Beside the letters of `grid`, x is the dark of an eye, o its glint, and m the mouth. Clear columns
before a front move its face into the middle of the cell, which is all that lists show."""

from pathlib import Path

import numpy as np

from studio.pixels import CLEAR, blank, colour, grid, outlined, padded, paste, shifted

CELL = 80, 60


class View:
    def __init__(self, text, ramps, ahead):
        """`ahead` is the side to which it looks: -1 left, 1 right."""

        def read(letters):
            return grid(text.translate(str.maketrans("xom", letters)), *ramps)

        self.art, self.ahead = read("#w#"), ahead
        self.eyes, self.mouth = read("w##") != self.art, read("#ww") != self.art

    def stepping(self):
        art = squashed(self.art, 1)
        art[-1, : art.shape[1] // 2] = CLEAR
        return art

    def acting(self):
        agape = shifted(self.mouth, 0, 1, False) & ~self.mouth
        return leaning(np.where(agape, colour("red2"), self.art), self.ahead * 3)

    def slumped(self):
        art = self.art.copy()
        for y, x in np.argwhere(self.eyes):
            art[y, x] = art[y - 1, x] if self.eyes[y + 1, x] else colour("coal0")
        return leaning(squashed(art, 3), -self.ahead)

    def cells(self):
        return [cell(art) for art in (self.art, self.stepping(), self.acting(), self.slumped())]


def squashed(art, rows):
    """Without the rows that are missed least."""
    for _ in range(rows):
        art = np.delete(art, (art[:-3] != art[1:-2]).sum(1).argmin(), 0)
    return art


def leaning(art, reach):
    art = np.pad(art, ((0, 0), (abs(reach),) * 2), constant_values=CLEAR)
    steps = np.linspace(reach, 0, len(art)).round().astype(int)
    return np.array([np.roll(row, step) for row, step in zip(art, steps)])


def cell(art):
    art = outlined(padded(art))
    return paste(blank(*CELL), art, (CELL[0] - art.shape[1]) // 2, CELL[1] - len(art))


def draw(enemy):
    files = sorted(Path(__file__).parent.glob("*.grids"))
    for entry in (entry for file in files for entry in file.read_text().strip().split("\n\n")):
        head, *rows = entry.splitlines()
        name, *ramps = head.split()
        front, back = (" ".join(side) for side in zip(*map(str.split, rows)))
        enemy.picture(
            name, np.block([View(front, ramps, -1).cells(), View(back, ramps, 1).cells()])
        )
