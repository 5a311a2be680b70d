"""Reads a score. README.md tells how scores are written."""

import re
import sys
from dataclasses import dataclass, field

from notes import semitone, voices


@dataclass
class Note:
    start: float  # in bars, as is its length
    length: float
    word: str
    chord: str


@dataclass
class Player:
    name: str
    volume: float
    side: float
    lowest: int
    bars: list = field(default_factory=list)

    @property
    def instrument(self):
        return self.name.split(".")[0]

    @property
    def melodic(self):
        """Whether it goes its own way, and neither follows the chords nor carries them."""
        words = {word for bar in self.bars for word in bar}
        return "bass" not in self.name and self.name != "drums" and any(word[0].isalpha() for word in words)

    def voices(self, note):
        return voices(note.word, note.chord, self.lowest)


@dataclass
class Section:
    title: str
    start: int
    bars: int = 0
    lead: str = ""  # who has the tune is written first


class Score:
    def __init__(self, path):
        self.settings = {"tempo": 120, "beats": 4, "room": 0.2, "swing": 0.5, "loud": -19}
        self.ending, self.phrases, self.band, self.sections, self.chords = "rings", {}, {}, [], []
        read = None
        for number, line in enumerate(_joined(path.read_text()).split("\n"), 1):
            try:
                if line.startswith(" "):
                    read(*line.split())
                elif line and not line.startswith("#"):
                    read = self._heading(*line.split())
            except (AttributeError, IndexError, KeyError, TypeError, ValueError) as error:
                sys.exit(f"{path}:{number}: can't read this line ({error!r}); see README.md")

    @property
    def bar_time(self):
        return 60 / self.settings["tempo"] * self.settings["beats"]

    @property
    def eighth(self):
        """In bars."""
        return 1 / (8 if self.settings["beats"] == 4 else 6)

    def notes(self, player):
        notes = [Note(0, 0, ".", "")]  # a piece can't begin with a held note
        for number, words in enumerate(player.bars):
            for place, word in enumerate(words):
                start = number + place / len(words)
                if word != "-":
                    notes.append(Note(start, 1 / len(words), word, self.chord_at(start)))
                else:
                    notes[-1].length += 1 / len(words)
        return [note for note in notes if note.word != "."]

    def chord_at(self, bar):
        bar += 1e-6  # thirds of a bar don't add up exactly
        chords = self.chords[int(bar)]
        return chords[int(bar % 1 * len(chords))]

    def _heading(self, first, *rest):
        """Gives what reads the indented lines."""
        if first in self.settings:
            self.settings[first] = float(*rest)
        elif first in ("loops", "leads"):
            self.ending = first
        elif first == "phrase":
            bars = self.phrases.setdefault(*rest, [])
            return lambda *words: bars.extend(self._bars(words))
        elif first == "section":
            self.sections.append(Section(" ".join(rest), len(self.chords)))
            return self._part
        elif first == "band":
            return self._player
        else:
            raise KeyError(first)
        return None

    def _player(self, name, volume, side, lowest="C4"):
        self.band[name] = Player(name, float(volume), float(side), semitone(lowest))

    def _part(self, name, *words):
        """What one player does in this section, or its chords, which come first."""
        section, bars = self.sections[-1], self._bars(words)
        _refuse_typos(name, bars)
        if name == "chords":
            section.bars = len(bars)
            self.chords += bars
            for player in self.band.values():
                player.bars += [["."]] * len(bars)
        elif section.bars % len(bars):
            raise ValueError(f"{len(bars)} bars don't fill {section.bars}")
        else:
            section.lead = section.lead or name
            self.band[name].bars[section.start :] = bars * (section.bars // len(bars))

    def _bars(self, words):
        bars = []
        for bar in " ".join(words).split("|"):
            words = bar.split()
            repeats = int(words.pop()[1:]) if words[-1].startswith("x") else 1
            bars += (self.phrases[words[0][1:]] if words[0][0] == "$" else [words]) * repeats
        return bars


def _refuse_typos(name, bars):
    """Fails for a word that is no chord, or no note."""
    for word in {word for bar in bars for word in bar} - {"-", "."}:
        if name == "chords":
            voices("0+1", word, 0)
        elif name != "drums":
            voices(word, "C", 0)


def _joined(text):
    """Lines that begin with a stroke go on with the line before; the others keep their numbers."""
    strokes = re.compile(r"(?:\n +\|[^\n]*)+")
    return strokes.sub(lambda lines: lines[0].replace("\n", " ") + "\n" * lines[0].count("\n"), text)
