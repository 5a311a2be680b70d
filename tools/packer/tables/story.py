"""The story files: events, the spots on a course, and the talks in both."""

import re

from ..source import lines_of
from . import boxes, scripts
from .cells import Bilingual
from .model import Mistake, Place, Row, Table

HEADING = re.compile(r"(event|spot|talk) ([a-z][a-z0-9_]*)( once)?")
SPEECH = re.compile(r"(\w+): (.*)")
TABLE_OF = {"event": "events", "spot": "search_events", "talk": "talks"}
SPEAKERS = {"woolsey": [0], "hero": [1], "tobi": [2], "they": []}  # "they": whom the code names
SPEAKER_KINDS = {"clients": 3, "characters": 4, "monsters": 5}
PAGE = Bilingual(boxes.TALK)


def gather(folder, world):
    """Makes the rows, each with its lines still unread."""
    for name in TABLE_OF.values():
        world.add(Table(name, Place(folder)))
    for path in sorted(folder.glob("*.story")):
        row = None
        for number, line in lines_of(path):
            place = Place(path, number)
            if heading := HEADING.fullmatch(line):
                row = Row(heading[2], place, [])
                row.once = bool(heading[3])
                world.tables[TABLE_OF[heading[1]]].add(row)
            elif row:
                row.source.append((place, line))
            else:
                raise place.error('begin with "event KEY", "spot KEY" or "talk KEY"')
    for row in (*world.events, *world.search_events):
        _lift_out_talks(row, world.talks)


def read(world, errors):
    readers = ((world.talks, _Talk), (world.events, _Event), (world.search_events, _Spot))
    for table, reader_of in readers:
        for row in table:
            reader = reader_of(row, world)
            for place, line in row.source:
                try:
                    reader.read(place, line)
                except Mistake as mistake:
                    errors.append(place.error(mistake))


def talk_line(talk):
    return talk, talk.speaker, talk.pages


def event_line(event):
    return event, event.once, event.terms, event.commands


def spot_line(spot):
    return spot, spot.once, spot.objects, spot.first, spot.terms, spot.then, spot.otherwise


def commands_of(spot):
    return spot.first + spot.then + spot.otherwise


def _lift_out_talks(row, talks):
    """What one speaker says in a row becomes a talk, and a "say" takes its place."""
    lines, speaker, count = [], None, 0
    for place, line in row.source:
        speech = SPEECH.fullmatch(line)
        if not speech:
            lines.append((place, line))
        elif speech[1] == speaker:
            talks[f"{row.key}/{count}"].source.append((place, line))
        else:
            count += 1
            talks.add(Row(f"{row.key}/{count}", place, [(place, line)]))
            lines.append((place, f"say {row.key}/{count}"))
        speaker = speech and speech[1]
    row.source = lines


class _Talk:
    def __init__(self, row, world):
        self.row, self.world = row, world
        row.speaker, row.pages = [], []

    def read(self, _place, line):
        speech = SPEECH.fullmatch(line)
        if not speech:
            raise Mistake('a talk holds only lines of the form "speaker: Japanese | English"')
        speaker = self._speaker(speech[1])
        if self.row.pages and speaker != self.row.speaker:
            raise Mistake("a talk has one speaker; begin another talk")
        japanese, bar, english = speech[2].partition("|")
        if not bar:
            raise Mistake('put a "|" between the Japanese and the English')
        self.row.speaker = speaker
        self.row.pages.append(PAGE.read(japanese.strip(), english.strip()))

    def _speaker(self, key):
        if key in SPEAKERS:
            return SPEAKERS[key]
        known = list(SPEAKERS)
        for table, kind in SPEAKER_KINDS.items():
            rows = self.world.tables[table].rows
            if key in rows:
                return [kind, rows[key]]
            known += rows
        raise Mistake.unknown(key, "the speakers", known)


class _Script:
    def __init__(self, world):
        self.world = world

    def add(self, phrases, grammar, place, line):
        phrase = grammar(line, self.world)
        phrase.place = place
        phrases.append(phrase)


class _Event(_Script):
    def __init__(self, row, world):
        super().__init__(world)
        self.row = row
        row.terms, row.commands = [], []

    def read(self, place, line):
        if line.startswith("when "):
            self.add(self.row.terms, scripts.EVENT_TERMS, place, line)
        else:
            self.add(self.row.commands, scripts.EVENT_COMMANDS, place, line)


class _Spot(_Script):
    def __init__(self, row, world):
        super().__init__(world)
        self.row = row
        row.objects, row.terms, row.first, row.then, row.otherwise = [], [], [], [], []
        self.sections = {"first": row.first, "then": row.then, "else": row.otherwise}
        self.section = row.then

    def read(self, place, line):
        if line in self.sections:
            self.section = self.sections[line]
        elif line.startswith("shows "):
            self.add(self.row.objects, scripts.SPOT_OBJECTS, place, line)
        elif line.startswith("needs "):
            self.add(self.row.terms, scripts.SPOT_TERMS, place, line)
        else:
            self.add(self.section, scripts.SPOT_COMMANDS, place, line)
