"""Three islanders cheering from near by: the small figures enlarged, with faces of their own."""

import numpy as np

from people import figure, poses as p
from people.cast import FOLK
from people.figure import BODY_CORNER, FACE_TOP, HEAD_CORNER, Build
from studio.pixels import blank, grid, outlined, paste, shifted

SIZE = 44, 56
BUILD = Build(girth=1, height=3)

# Ramps: skin, mouth, cheeks, eyes.
WIDE_EYED = """
    ...###......###.....
    ..#ww##....#ww##....
    ...ww##.....ww##....
    ...#qq#.....#qq#....
    ...qssq.....qssq....
    .EE.qq.......qq.EEE.
    .EE.....3.......EEE.
    ......bbbbbb........
    ......bwwwwb........
    ......bbddbb........
    .......bddb........."""
LAUGHING = """
    ....................
    ....##.......##.....
    ...####.....####....
    ..##..##...##..##...
    ..#....#...#....#...
    .EE.............EEE.
    .EE.....3.......EEE.
    ......bbbbbb........
    ......bbbbbb........
    ......bbddbb........
    .......bddb........."""
WINKING = """
    ...###..............
    ..#ww##.......##....
    ...ww##.....###.....
    ...#qq#....######...
    ...qssq.............
    .EE.qq..........EEE.
    .EE.....3.......EEE.
    .....b......b.......
    .....bwwwwwwb.......
    ......bbddbb........
    .......bbbb........."""
CROWD = (
    ("penny", LAUGHING, p.Pose((-10, -14), (8, -14))),
    ("hero", WIDE_EYED, p.Pose((-10, -15), (8, -15))),
    ("barley", WINKING, p.Pose((-10, -12), (8, -12))),
)


def doubled(art):
    """Twice the size, with its stairs smoothed."""
    up, down, left, right = (shifted(art, *way) for way in ((0, 1), (0, -1), (1, 0), (-1, 0)))
    corner = (up != down) & (left != right)
    out = blank(art.shape[1] * 2, art.shape[0] * 2)
    for y, vertical in enumerate((up, down)):
        for x, sideways in enumerate((left, right)):
            out[y::2, x::2] = np.where(corner & (vertical == sideways), vertical, art)
    return out


def close_up(name, face, pose):
    person = FOLK[name]._replace(build=BUILD)
    x, y = SIZE[0] // 2, SIZE[1] + 8
    body = outlined(doubled(figure.bare_body(person, pose)))
    head = outlined(doubled(figure.bare_head(person, None)))
    paste(head, grid(face, "skin", "red", "pink", "blue"), 8, 2 * (FACE_TOP + 6))
    out = paste(blank(*SIZE), body, x + 2 * BODY_CORNER[0], y + 2 * BODY_CORNER[1])
    return paste(out, head, x + 2 * HEAD_CORNER[0], y + 2 * (HEAD_CORNER[1] - BUILD.height))


def draw(event):
    event.picture("cheering", np.hstack([close_up(*one) for one in CROWD]))
    frames = [f"  {i}-{i} bust:{i} foot 0 0" for i in range(len(CROWD))]
    event.text("cheering", ["grid bust cheering.png %d %d" % SIZE, "layer", *frames])
