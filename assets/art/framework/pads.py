"""The buttons of a game pad, by the numbers that the program gives them."""

from framework.pixel import Picture, sheet

PAD = [
    "A",
    "B",
    "X",
    "Y",
    "L",
    "R",
    "L1",
    "R1",
    "L2",
    "R2",
    "+",
    "-",
    "pad 0",
    "pad 1",
    "pad 2",
    "pad 3",
    "L 0",
    "L 1",
    "L 2",
    "L 3",
    "R 0",
    "R 1",
    "R 2",
    "R 3",
    "SL",
    "SR",
    "SL",
    "SR",
    "pad 0123",
    "L 0123",
    "R 0123",
    "home",
    "pad",
    "pad 0123",
    "pad 13",
    "pad 02",
    "L",
    "L 0123",
    "L 13",
    "L 02",
    "R",
    "R 0123",
    "R 13",
    "R 02",
]


def arrows(m, directions, inner, outer):
    """Triangles to the left, up, right and down (0 to 3) around the middle."""
    for d in directions:
        points = {
            "0": ((outer, 24), (inner, 18), (inner, 30)),
            "1": ((24, outer), (18, inner), (30, inner)),
            "2": ((47 - outer, 24), (47 - inner, 18), (47 - inner, 30)),
            "3": ((24, 47 - outer), (18, 47 - inner), (30, 47 - inner)),
        }[d]
        m = m.polygon(*points)
    return m


def pad_button(sign, body, tones, letter):
    p = Picture(48, 48)
    m = p.mask()
    kind, _, directions = sign.partition(" ")
    if kind == "pad":
        cross = m.box(17, 4, 14, 40, 2) | m.box(4, 17, 40, 14, 2)
        p.solid(cross, *tones, 2)
        return p.fill(arrows(m, directions, 14, 7), letter)
    if kind in ("L", "R"):
        p.solid(m.disc(24, 24, 20), *tones, 2)
        p.solid(m.disc(24, 24, 11), *tones, 1).fill(arrows(m, directions, 11, 6), letter)
        return p.fill(m.text(24, 24, kind, 16), letter)
    if kind == "home":
        p.solid(m.disc(24, 24, 18), *tones, 2)
        return p.fill(m.polygon((24, 13), (35, 24), (13, 24)) | m.box(17, 24, 14, 10), letter)
    wide = len(kind) > 1
    shape = m.box(3, 10, 42, 28, 8) if wide else body(m)
    return p.solid(shape, *tones, 2).fill(m.text(24, 24, kind, 20 if wide else 26), letter)


def pad_sheet(body, tones, letter, names=None):
    signs = [(names or {}).get(sign, sign) for sign in PAD]
    return sheet([pad_button(sign, body, tones, letter) for sign in signs], 8)


def round_body(m):
    return m.disc(24, 24, 20)


def square_body(m):
    return m.box(5, 5, 38, 38, 8)
