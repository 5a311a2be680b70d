"""Reads what the code needs of an archive's pictures; assets/README.md describes the text."""

import dataclasses
import re

from .source import SourceError, lines_of

FILE = "archive.needs"
ENTRY = re.compile(r"(\[\w+\]|[\w*]+(?:\.png|\.ogg)?):(.*)")
SIZE = r"(?P<width>\d+)(?P<fixed_width>!)?x(?P<height>\d+)(?P<fixed_height>!)?"
BOX = re.compile(
    rf"(?:layer (?P<layer>\d+) )?(?P<mark>mark )?{SIZE}"
    r"(?: (?:at|center|foot)(?: -?\d+ -?\d+)?)?"
    r"(?: in (?P<first>\d+)(?:-(?P<last>\d+))?)?"
    r"(?: of (?:slot \d+|\S+))?"
    r"(?P<traits>(?: (?:read|corner|sheet|diamond))*)"
)


@dataclasses.dataclass(frozen=True)
class Box:
    """What one layer shows in some frames. Its place and source are told only for the artist."""

    layer: int
    is_mark: bool
    size: tuple
    fixed: tuple  # whether the code relies on the width, and on the height
    span: range | None  # all frames if none
    traits: frozenset

    def frames_of(self, count):
        return range(self.span.start, min(self.span.stop, count)) if self.span else range(count)


@dataclasses.dataclass
class Need:
    """An animation, a picture (.png), a sound (.ogg), or a kind that several of them are of."""

    name: str
    line: int
    number: int | None = None
    constant: str = ""
    set: str = ""
    least: int = 1
    most: int = 32767
    layers: int = 0
    boxes: tuple = ()
    loop: bool = False


class Needs:
    def __init__(self, path):
        self.path = path
        self.entries, self.kinds = {}, {}
        self.sets = []
        self.first_shared = 0
        for self._line, text in lines_of(path):
            if not text.startswith("|"):  # those are for the artist
                self._read(text)

    def _read(self, text):
        entry = ENTRY.fullmatch(text) or self._fail('a line is "NAME: NEED; NEED" or "| words"')
        name, clauses = entry[1], entry[2].strip()
        if name == "sets":
            self.sets += clauses.split()
        elif name == "shared" and clauses.isdigit():
            self.first_shared = int(clauses)
        elif name.startswith("["):
            self.kinds[name[1:-1]] = self._need(name, clauses)
        elif "*" in name:
            for number, word in enumerate(self.sets):
                self._add(name.replace("*", word), f"set {number:02}; {clauses}")
        else:
            self._add(name, clauses)

    def _add(self, name, clauses):
        if name in self.entries:
            self._fail(f'"{name}" is there twice')
        self.entries[name] = self._need(name, clauses)

    def _need(self, name, clauses):
        need = Need(name, self._line)
        for clause in filter(None, map(str.strip, clauses.split(";"))):
            need = dataclasses.replace(need, **self._clause(clause, need))
        return need

    def _clause(self, clause, need):
        """The fields of the need that the clause sets."""
        numbers = [int(number) for number in re.findall(r"\d+", clause)]
        word, _, rest = clause.partition(" ")
        if word == "like" and rest in self.kinds:
            return vars(self.kinds[rest]) | {"name": need.name, "line": need.line}
        if re.fullmatch(r"(number|least|most|layers) \d+", clause):
            return {word: numbers[0]}
        if re.fullmatch(r"(set \d+|constant \w+)", clause):
            return {word: rest}
        if re.fullmatch(r"frames (~\d+|\d+!?)", clause):
            least, most = 1 if "~" in rest else numbers[0], numbers[0] if "!" in rest else need.most
            return {"least": least, "most": most}
        if re.fullmatch(r"loop \d+ to \d+", clause):
            return {"loop": True}
        if box := BOX.fullmatch(clause):
            return {"boxes": (*need.boxes, _box(box))}
        return self._fail(f'"{clause}" is nothing that a picture can need')

    def _fail(self, text):
        raise SourceError(self.path, self._line, text)


def _box(words):
    first, last = words["first"], words["last"] or words["first"]
    return Box(
        layer=int(words["layer"] or 0),
        is_mark=bool(words["mark"]),
        size=(int(words["width"]), int(words["height"])),
        fixed=(bool(words["fixed_width"]), bool(words["fixed_height"])),
        span=range(int(first), int(last) + 1) if first else None,
        traits=frozenset(words["traits"].split()),
    )
