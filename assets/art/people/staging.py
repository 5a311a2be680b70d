"""A beat is one moment of acting. It can be drawn for one person, or be written for all of them as
cuts from their head and body sheets."""

from typing import NamedTuple

import numpy as np

from people import figure, poses, props
from people.figure import BODY_CORNER, BODY_SIZE, HEAD_CORNER, HEAD_SIZE
from studio.archive import SHEET_COLUMNS, Placed, at, tight
from studio.pixels import blank, paste

LYING = "lying"  # a mood: asleep, with the head turned on its side


class Beat(NamedTuple):
    """Staged facing left."""

    pose: poses.Pose | None = poses.STAND
    mood: str | None = "calm"
    behind: tuple = (props.SHADE,)
    front: tuple = ()
    offset: tuple = (0, 0)
    back: bool = False
    grips: bool = False  # the near hand shows again over what is in front
    waterline: int = 0  # how much of the legs is hidden
    face_only: bool = False
    mark: str | None = None


class Cut(NamedTuple):
    """A rectangle of a cell of the head or body sheet."""

    slot: str
    cell: tuple
    box: tuple
    x: int
    y: int


def items(beat):
    """What is drawn, from the back to the front."""
    (dx, dy), pose = beat.offset, beat.pose or poses.STAND
    body = head = hand = None
    if beat.pose:
        box = 0, 0, BODY_SIZE[0], BODY_SIZE[1] - beat.waterline
        body = Cut("body", (pose, beat.back), box, BODY_CORNER[0] + dx, BODY_CORNER[1] + dy)
    if beat.mood:
        box = (4, 10, 12, 10) if beat.face_only else (0, 0, *HEAD_SIZE)
        x, y = HEAD_CORNER[0] + pose.lean + box[0], HEAD_CORNER[1] + pose.sink + box[1]
        head = Cut("head", ("calm" if beat.back else beat.mood, beat.back), box, x + dx, y + dy)
    if beat.grips:
        x, y = pose.near_hand[0], pose.near_hand[1] - 1
        hand = body._replace(box=(x - BODY_CORNER[0], y - BODY_CORNER[1], 2, 2), x=x + dx, y=y + dy)
    return [item for item in (*beat.behind, body, head, *beat.front, hand) if item]


def cell_art(person, slot, cell):
    if slot == "body":
        return figure.body(person, *cell)
    if cell[0] == LYING:
        return paste(blank(*HEAD_SIZE), np.rot90(figure.head(person, "shut")[:, ::-1]), -1, 2)
    return figure.head(person, *cell)


def picture(person, beat, width=64, height=48, ground=8):
    """The beat as this person plays it, with the foot `ground` above the lower edge's middle."""
    out = blank(width, height)
    for item in items(beat):
        if isinstance(item, Cut):
            u, v, w, h = item.box
            lift = person.build.height * (item.slot == "head" or w == 2)
            item = at(
                cell_art(person, item.slot, item.cell)[v : v + h, u : u + w], item.x, item.y - lift
            )
        paste(out, item.art, width // 2 + item.x, height - ground + item.y)
    return out


def still(person, beat, facing_right=False):
    """The same, placed with its foot at the origin."""
    art = picture(person, beat)
    return tight(at(art[:, ::-1] if facing_right else art, -32, -40))


class Sheets:
    """Gives a place on the sheets to every cell that an animation asks for."""

    SIZES = {"head": HEAD_SIZE, "body": BODY_SIZE}

    def __init__(self):
        self.cells = {slot: {} for slot in self.SIZES}
        self.parts = {}

    def words(self, item, right, turned_by_code):
        """The item as the archive takes it. What the code turns round only changes its place."""
        flip = right and not turned_by_code
        if isinstance(item, Placed):
            art, x, y, _ = tight(item)
            return at(art[:, ::-1] if flip else art, -x - art.shape[1] if right else x, y)
        u, v, w, h = item.box
        cells = self.cells[item.slot]
        left, top = self._corner(item.slot, cells.setdefault((item.cell, flip), len(cells)))
        u = self.SIZES[item.slot][0] - u - w if flip else u
        cut = f"{item.slot} {left + u} {top + v} {w} {h}"
        name = self.parts.setdefault(cut, f"{item.slot}{len(self.parts)}")
        return f"{name} at {-item.x - w if right else item.x} {item.y}"

    def declarations(self, layers):
        used = {item.split()[0] for layer in layers for item in layer if isinstance(item, str)}
        slots = [f"slot {slot} {i} %d %d" % self._size(slot) for i, slot in enumerate(self.SIZES)]
        return slots + [f"part {name} {cut}" for cut, name in self.parts.items() if name in used]

    def sheet(self, person, slot):
        out = blank(*self._size(slot))
        for (cell, flip), index in self.cells[slot].items():
            art = cell_art(person, slot, cell)
            paste(out, art[:, ::-1] if flip else art, *self._corner(slot, index))
        return out

    def _corner(self, slot, index):
        width, height = self.SIZES[slot]
        return index % SHEET_COLUMNS * width, index // SHEET_COLUMNS * height

    def _size(self, slot):
        width, height = self.SIZES[slot]
        return SHEET_COLUMNS * width, -(-len(self.cells[slot]) // SHEET_COLUMNS) * height
