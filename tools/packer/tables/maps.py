"""Maps drawn as grids of letters: one of the ground, one of heights and one of regions.

The regions of an island are its areas, those of the world chart its islands. A region's letter is
a capital in the one cell that carries its label.
"""

import dataclasses
import zlib

from ..source import read_text
from .model import Mistake, Place, Row

SECTIONS = ("legend", "regions", "ground", "heights", "region grid")
STEPS = ((0, -1), (1, 0), (0, 1), (-1, 0))
LARGEST = 128  # the route search keeps columns and rows in signed bytes


@dataclasses.dataclass(eq=False)
class Cell:
    x: int
    y: int
    place: Place
    chip: Row
    height: int
    region: Row | None
    labelled: bool

    def error(self, text):
        return self.place.error(f"column {self.x + 1}: {text}")


class Map:
    def __init__(self, path, chips, regions):
        self.place = Place(path)
        sections = _sections(path)
        self._chips = _legend(sections["legend"], chips)
        self._regions = {".": [None]} | _legend(sections["regions"], regions)
        grids = [sections[name] for name in SECTIONS[2:]]
        self.width, self.height = _size(grids)
        self.cells = {
            (x, y): self._cell(x, y, *(grid[y] for grid in grids))
            for y in range(self.height)
            for x in range(self.width)
        }

    def __iter__(self):
        return iter(self.cells.values())

    def beside(self, cell):
        places = ((cell.x + dx, cell.y + dy) for dx, dy in STEPS)
        return [self.cells[place] for place in places if place in self.cells]

    def joined(self, start, passable):
        """All cells that can be reached from `start`."""
        reached, open_cells = {start}, [start]
        while open_cells:
            for cell in self.beside(open_cells.pop()):
                if cell not in reached and passable(cell):
                    reached.add(cell)
                    open_cells.append(cell)
        return reached

    def _cell(self, x, y, ground, heights, regions):
        kinds = _meaning(ground, x, self._chips)
        # A letter that stands for several chips scatters them, the same way every time.
        chip = kinds[zlib.crc32(f"{x * 7919 + y * y}:{y}".encode()) % len(kinds)]
        height = _meaning(heights, x, {".": 0, "1": 1, "2": 2, "3": 3, "4": 4, "5": 5})
        place, letters = regions
        region = _meaning((place, letters.lower()), x, self._regions)[0]
        return Cell(x, y, ground[0], chip, height, region, letters[x].isupper())


def _sections(path):
    if not path.exists():
        raise Place(path).error("this map is missing")
    sections, lines = {}, None
    for number, line in enumerate(read_text(path).split("\n"), 1):
        place = Place(path, number)
        if line.startswith("[") and line.rstrip()[1:-1] in SECTIONS:
            lines = sections[line.rstrip()[1:-1]] = []
        elif line.strip() and not line.startswith("#"):
            if lines is None:
                raise place.error("begin with [legend]")
            lines.append((place, line.strip()))
    for name in SECTIONS:
        if not sections.get(name):
            raise Place(path).error(f"the section [{name}] is missing or empty")
    return sections


def _legend(lines, table):
    legend = {}
    for place, line in lines:
        letter, *keys = line.split()
        if len(letter) > 1 or not keys or letter in legend:
            raise place.error("write one letter that is still free, then what it stands for")
        try:
            legend[letter] = [table[key] for key in keys]
        except Mistake as mistake:
            raise place.error(mistake) from None
    return legend


def _size(grids):
    width, height = len(grids[0][0][1]), len(grids[0])
    if max(width, height) > LARGEST:
        raise grids[0][0][0].error(f"a map has at most {LARGEST} columns and rows")
    for grid in grids:
        if len(grid) != height:
            raise grid[0][0].error(f"this grid has {len(grid)} rows, the ground {height}")
        for place, letters in grid:
            if len(letters) != width:
                raise place.error(f"this row has {len(letters)} letters, the first one {width}")
    return width, height


def _meaning(line, x, legend):
    place, letters = line
    if letters[x] not in legend:
        raise place.error(f'column {x + 1}: "{letters[x]}" is none of {" ".join(legend)}')
    return legend[letters[x]]
