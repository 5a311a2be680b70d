"""Three islanders cheering from near by: the small figures enlarged, with faces of their own."""

import numpy as np

from people import figure
from people.cast import FOLK
from people.figure import FACE_TOP
from studio.pixels import FIRST, blank, grid, outlined, paste, shifted, toned

SIZE = 46, 56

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

# Ramps: sleeve, skin.
RAISED_ARM = """
    .effe..........
    eefeed.........
    eddded.........
    eeeedd.........
    .eedd..........
    .eeed..........
    ..eed..........
    ..eeed.........
    ...eed.........
    ...eeed5.......
    ....ed544......
    ....554443333..
    .....5444333333
    ......443333333
    .......43333222
    .........33222."""

# Ramps: garment, skin, what is worn over or below it, trimmings.
PINAFORE = """
    ...4EDcccccDC3..
    .445EDwdddwDC332
    .444EDwwcwwDC332
    .444EDwqsqwDC332
    .344EDqsrsqDC322
    ..44EEEDDDDDC32.
    ..43EFEDDDDCC22.
    ..43EEDDDDDCC22.
    ..43EDDDDDDCC2..
    ..3CCCCCCCBBBB..
    ..EFEEEEDDDDCC..
    .44EDDDDDDDDC32.
    .44EDwwwwwwDC32.
    444EDCDDDDCDC322
    443EDCDDDDCDC322
    434EDDCCCCDDC232
    434EDDDDDDDCC232
    434EDDDDDDDCC232"""
SHIRT = """
    ...tsccccccsr2..
    .44utscddcssr332
    .4444ttssssr3332
    .45444rtsrr33332
    .344443tsr333322
    ..4443tsrsr3322.
    ..4443sr3rr3322.
    ..4443333333322.
    ..443333333322..
    ..443333323322..
    ..433233332222..
    ..332222222221..
    ..qqqtttsqqqqq..
    ..qqqtqqrqqqqq..
    ..EEDsssrDDCCC..
    ..ECDDDCDDDBCC..
    ..CEDDDCDDDCBC..
    ..EEDDDBDDCCCC.."""
DUNGAREES = """
    ...EDccccccDC3..
    .44ED5cddc4DC332
    .44ED45cc43DC332
    .44ED443433DC332
    .34ut443333tr322
    ..4srEEEDDDrq22.
    ..4EFEDDDDDDC22.
    ..4EDCCCCCCDC22.
    ..4EDCEDDDCDC2..
    ..3EDCDDDDCDC2..
    ..3EDDCCCCDCC2..
    ..EEDDDDDDDCCC..
    .EtDDDDDDDDDCsB.
    .ECCDDDCDDDCBBC.
    .EEDCDDCDDCBCCC.
    .EEDDDDCDDDCCCB.
    .EEDDDDCDDDCCCB.
    .EEDDDCBDDCCCCB."""

# Partings between locks, which the small heads have no room for.
LOCKS = """
    ...........#......#.........
    .........##......#....#.....
    ........#.......#......#....
    .......#...#....#......#....
    ......#...#....#...#....#...
    ..#...#...#....#...#....#...
    ..#......#.........#....#...
    .#.......#..........#....#..
    .#.....................#.#..
    .#.....................#.#..
    .......................#....
    .......................#..#.
    ..#.....................#.#.
    ..#.....................#.#.
    ..#.....................#..."""

CROWD = (
    ("penny", "gold", LAUGHING, PINAFORE, ("cream", "skin", "blue", "red")),
    ("hero", "wood", WIDE_EYED, SHIRT, ("red", "skin", "blue", "gold")),
    ("barley", "wood", WINKING, DUNGAREES, ("cream", "skin", "blue", "gold")),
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


def large_head(person, hair, face):
    head = doubled(figure.bare_head(person, None))
    locks = paste(blank(*head.shape[::-1]), grid(LOCKS), 6, 2 * (FACE_TOP + 2))
    head = np.where((locks >= 0) & (head // 6 * 6 == FIRST[hair]), toned(head, -1), head)
    return paste(outlined(head), grid(face, "skin", "red", "pink", "blue"), 9, 2 * (FACE_TOP + 6))


def close_up(name, hair, face, clothes, ramps):
    arm, out = grid(RAISED_ARM, *ramps), blank(*SIZE)
    paste(out, arm, 1, 28)
    paste(out, arm[:, ::-1], SIZE[0] - 1 - arm.shape[1], 28)
    paste(out, grid(clothes, *ramps), 15, 38)
    return paste(outlined(out), large_head(FOLK[name], hair, face), 3, 0)


def draw(event):
    event.picture("cheering", np.hstack([close_up(*one) for one in CROWD]))
    frames = [f"  {i}-{i} bust:{i} foot 0 0" for i in range(len(CROWD))]
    event.text("cheering", ["grid bust cheering.png %d %d" % SIZE, "layer", *frames])
