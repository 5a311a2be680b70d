"""Reads a score and plays it. README.md tells how scores are written."""

import re
import sys
from dataclasses import dataclass, field
from functools import cache

import numpy as np
from instruments import DRUMS, INSTRUMENTS
from signals import RATE, faded, in_a_room

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11, "#": 1, "b": -1, "": 0}
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "M7": (0, 4, 7, 11)}
STRUM = 0.009  # seconds from string to string
RINGS_ON = 2.6  # seconds


def semitone(note):
    letter, sign, octave = re.fullmatch(r"([A-G])([#b]?)(\d)", note).groups()
    return STEPS[letter] + STEPS[sign] + 12 * int(octave)


def pitch(number):
    return 440 * 2 ** ((number - semitone("A4")) / 12)


@cache
def tone(instrument, number, seconds):
    return INSTRUMENTS[instrument](pitch(number), seconds)


def chord_tones(chord, lowest):
    """From its root upwards, which lies in the octave above `lowest`."""
    letter, sign, kind = re.fullmatch(r"([A-G])([#b]?)(.*)", chord).groups()
    root = lowest + (STEPS[letter] + STEPS[sign] - lowest) % 12
    return [root + step + 12 * octave for octave in range(3) for step in CHORDS[kind]]


@dataclass
class Track:
    instrument: str
    volume: float
    side: float
    lowest: int
    bars: list = field(default_factory=list)

    def notes(self, count):
        """Each as its bar with the fraction, its length in bars, and its word."""
        notes = []
        for number in range(count):
            words = self.bars[number % len(self.bars)]
            for place, word in enumerate(words):
                if word == "-":
                    notes[-1][1] += 1 / len(words)
                else:
                    notes.append([number + place / len(words), 1 / len(words), word])
        return [note for note in notes if note[2] != "."]

    def sounds(self, word, chord, seconds):
        if self.instrument == "drums":
            return [DRUMS[letter] for letter in word]
        if word == "*":
            folded = {self.lowest + (n - self.lowest) % 12 for n in chord_tones(chord, 0)}
            numbers = sorted(folded)
        elif word.isdigit():
            numbers = [chord_tones(chord, self.lowest)[int(word) - 1]]
        else:
            numbers = map(semitone, word.split("+"))
        return [tone(self.instrument, number, round(seconds, 3)) for number in numbers]


class Score:
    def __init__(self, path):
        self.settings = {"tempo": 120, "beats": 4, "room": 0.2}
        self.ending, self.phrases, self.chords, self.tracks = "rings", {}, [], []
        bars = None
        for number, line in enumerate(path.read_text().split("\n"), 1):
            try:
                if line.startswith(" "):
                    bars += self._bars(line)
                elif line and not line.startswith("#"):
                    bars = self._heading(*line.split())
            except (KeyError, TypeError, ValueError) as error:
                sys.exit(f"{path}:{number}: can't read this line ({error!r}); see README.md")

    def _heading(self, first, *rest):
        """Gives the list that the indented lines fill."""
        if first in self.settings:
            self.settings[first] = float(rest[0])
        elif first in ("loops", "leads"):
            self.ending = first
        elif first == "chords":
            return self.chords
        elif first == "phrase":
            return self.phrases.setdefault(rest[0], [])
        else:
            volume, side, lowest = (*rest, "C4")[:3]
            self.tracks.append(Track(first, float(volume), float(side), semitone(lowest)))
            return self.tracks[-1].bars
        return None

    def _bars(self, line):
        bars = []
        for words in map(str.split, line.split("|")):
            repeats = int(words.pop()[1:]) if words[-1].startswith("x") else 1
            bars += (self.phrases[words[0][1:]] if words[0][0] == "$" else [words]) * repeats
        return bars

    def _chord_at(self, bar):
        chords = self.chords[int(bar)]
        return chords[int(bar % 1 * len(chords) + 1e-6)]

    def play(self):
        bar_time = 60 / self.settings["tempo"] * self.settings["beats"]
        length = round(len(self.chords) * bar_time * RATE)
        mix = np.zeros((2, length + round(2 * RINGS_ON * RATE)))
        for track in self.tracks:
            angle = (track.side + 1) * np.pi / 4
            sides = track.volume * np.array([[np.cos(angle)], [np.sin(angle)]])
            for bar, held, word in track.notes(len(self.chords)):
                accent = 1 if bar % 1 == 0 else 0.9 if bar * self.settings["beats"] % 1 == 0 else 0.8
                for string, sound in enumerate(track.sounds(word, self._chord_at(bar), held * bar_time)):
                    begin = round((bar * bar_time + string * STRUM) * RATE)
                    mix[:, begin : begin + len(sound)] += accent * sides * sound
        return self._ended(mix, length)

    def _ended(self, mix, length):
        if self.ending == "loops":  # what rings on at the end is heard at the beginning
            mix[:, : mix.shape[1] - length] += mix[:, length:]
            return in_a_room(mix[:, :length], self.settings["room"])
        ring = 0 if self.ending == "leads" else round(0.25 * RATE)
        return faded(in_a_room(mix, self.settings["room"])[:, : length + ring], fall=0.3 if ring else 0.08)
