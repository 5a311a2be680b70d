"""Writes letters that are made of dots as TrueType fonts."""

from fontTools.feaLib.builder import addOpenTypeFeaturesFromString
from fontTools.fontBuilder import FontBuilder
from fontTools.pens.ttGlyphPen import TTGlyphPen
from fontTools.ttLib import newTable

UNIT = 16  # of the font's, for a dot
RIGHT, DOWN, LEFT, UP = (1, 0), (0, -1), (-1, 0), (0, 1)
TURNS = {  # the sharpest turn round the ink first
    RIGHT: (DOWN, RIGHT, UP),
    DOWN: (LEFT, DOWN, RIGHT),
    LEFT: (UP, LEFT, DOWN),
    UP: (RIGHT, UP, LEFT),
}


def write(path, face):
    letters, height, ascent = face.letters(), face.height, face.ascent
    names = {character: f"u{ord(character):04X}" for character in sorted(letters)}
    glyphs = {".notdef": (set(), height)} | {
        name: letters[character] for character, name in names.items()
    }
    outlines = {name: _outline(dots) for name, (dots, _) in glyphs.items()}
    font = FontBuilder(UNIT * height, isTTF=True)
    font.setupGlyphOrder(list(glyphs))
    font.setupCharacterMap({ord(character): name for character, name in names.items()})
    font.setupGlyf(outlines)
    font.setupHorizontalMetrics(
        {
            name: (UNIT * advance, UNIT * min((x for x, _ in dots), default=0))
            for name, (dots, advance) in glyphs.items()
        }
    )
    font.setupHorizontalHeader(ascent=UNIT * ascent, descent=UNIT * (ascent - height))
    font.setupNameTable({"familyName": "Myrtle Isles", "styleName": "Regular"})
    font.setupOS2()
    font.setupPost(keepGlyphNames=False)
    font.updateHead(created=0, modified=0)  # the same letters give the same file
    font.font.recalcTimestamp = False
    font.font["gasp"] = newTable("gasp")
    font.font["gasp"].gaspRange = {0xFFFF: 0}  # dots have hard edges
    addOpenTypeFeaturesFromString(font.font, _closer_pairs(names, face.closer_pairs(letters)))
    font.save(path)


def _closer_pairs(names, pairs):
    """Counts as spacing, not as kerning, which the game turns off."""
    rules = (
        f"enum pos {names[first]} [{' '.join(names[next] for next in following)}] {-UNIT};"
        for first, following in pairs.items()
        if following
    )
    return f"feature dist {{ {' '.join(rules)} }} dist;"


def _outline(dots):
    pen = TTGlyphPen(None)
    for corners in trace(dots):
        pen.moveTo(corners[0])
        for corner in corners[1:]:
            pen.lineTo(corner)
        pen.closePath()
    return pen.glyph()


def trace(dots):
    """The corners of the outlines, clockwise round ink; dots that touch by a corner stay apart."""
    edges = set()  # where each begins, and its direction
    for x, y in dots:
        if (x, y + 1) not in dots:
            edges.add((x, y + 1, RIGHT))
        if (x + 1, y) not in dots:
            edges.add((x + 1, y + 1, DOWN))
        if (x, y - 1) not in dots:
            edges.add((x + 1, y, LEFT))
        if (x - 1, y) not in dots:
            edges.add((x, y, UP))
    for first in sorted(edge for edge in edges if edge[2] == RIGHT):
        if first not in edges:
            continue
        (x, y, way), corners = first, []
        while (x, y, way) in edges:
            edges.remove((x, y, way))
            x, y = x + way[0], y + way[1]
            turn = next((turn for turn in TURNS[way] if (x, y, turn) in edges), None) or first[2]
            if turn != way:
                corners.append((UNIT * x, UNIT * y))
            way = turn
        yield corners
