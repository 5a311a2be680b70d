"""What can be heard in the notes of a score without playing them."""

from itertools import pairwise
from math import ceil

from notes import chord_tones, name

HOLD = 1e-6


class Line:
    """The highest notes of one or more players, each in his section, as they follow one another."""

    def __init__(self, score, *parts):
        self.score = score
        self.notes = [
            (note.start, note.start + note.length, player.voices(note)[-1])
            for player, section in parts
            for note in score.notes(player)
            if section.start - HOLD < note.start < section.start + section.bars - HOLD
        ]

    def at(self, bar):
        """What was last begun, for the ear keeps it through a rest."""
        return next((number for start, _, number in reversed(self.notes) if start < bar + HOLD), None)

    def fits(self, bar, number):
        return number % 12 in {tone % 12 for tone in chord_tones(self.score.chord_at(bar), 0)}

    def rubs(self, bar, number):
        """A semitone above a tone of the chord, or a tritone from its root. Sixths and ninths only colour it."""
        root = chord_tones(self.score.chord_at(bar), 0)[0]
        return not self.fits(bar, number) and ((number - root) % 12 == 6 or self.fits(bar, number - 1))

    def comes_by_step(self, i):
        return i > 0 and abs(self.notes[i - 1][2] - self.notes[i][2]) <= 2

    def goes_by_step(self, i):
        """Soon enough to be heard as its answer."""
        if i + 1 == len(self.notes):
            return False
        (_, end, number), (start, _, answer) = self.notes[i : i + 2]
        return start - end < 0.26 and 0 < abs(answer - number) <= 2

    def held_over(self):
        """How many notes sound across a bar line."""
        return sum(int(end - HOLD) > int(start + HOLD) for start, end, _ in self.notes)

    def leaning(self):
        """How many are foreign to the chord on a beat, and resolve by a step."""
        beats = self.score.settings["beats"]
        on_beats = lambda start, end: (beat / beats for beat in range(ceil(start * beats - HOLD), ceil(end * beats - HOLD)))
        foreign = lambda start, end, number: any(not self.fits(beat, number) for beat in on_beats(start, end))
        return sum(self.goes_by_step(i) and foreign(*note) for i, note in enumerate(self.notes))

    def square(self):
        """How many begin a bar with a tone of its chord."""
        return sum(abs(start - round(start)) < HOLD and self.fits(start, number) for start, _, number in self.notes)


def melodies(score, section):
    """The lines that go their own way, by the names of their players."""
    lines = {name: Line(score, (player, section)) for name, player in score.band.items() if player.melodic}
    return {name: line for name, line in lines.items() if line.notes}


def faults(score, section):
    lines = melodies(score, section)
    tune, eights = lines.get(section.lead), section.bars / 8
    if not tune:
        return
    if score.ending == "loops" and (tune.held_over() < 2 * eights or tune.leaning() < eights):
        yield f"{section.title}: stiff, for lack of ties or leaning notes"
    basses = [Line(score, (player, section)) for player in score.band.values() if "bass" in player.name]
    for name, line in lines.items():
        wrong = [*lost(line), *(fault for bass in basses for fault in parallels(line, bass))]
        yield from (f"{name}, {fault}" for fault in wrong)
        if line is not tune:
            yield from (f"{section.lead}, {fault} of the {name}" for fault in clashes(tune, line))


def lost(line):
    """Notes that rub against the chord, and lead nowhere. One may come an eighth before its chord."""
    eighth = line.score.eighth
    for i, (start, end, number) in enumerate(line.notes):
        moments = [start + k * eighth for k in range(max(1, round((end - start) / eighth)))]
        rubbing = [bar for bar in moments if line.rubs(bar, number)]
        early = rubbing == [start] and len(moments) > 1
        passing = len(moments) == 1 and line.comes_by_step(i)
        if len(rubbing) > 4 or rubbing and not (early or passing or line.goes_by_step(i)):
            yield f"{_place(rubbing[0])}: {name(number)} over {line.score.chord_at(rubbing[0])} leads nowhere"


def parallels(line, bass):
    """Where both go the same way from one octave or fifth to the next: from note to note, or from chord to chord."""
    notes = [start for start, _, _ in line.notes]
    bars = range(int(notes[0]), int(notes[-1]) + 1)
    chords = [bar + place / len(line.score.chords[bar]) for bar in bars for place in range(len(line.score.chords[bar]))]
    for then, now in sorted({*pairwise(notes), *pairwise(chords)}, key=lambda pair: pair[1]):
        was, number, was_below, below = line.at(then), line.at(now), bass.at(then), bass.at(now)
        if None in (was, was_below) or (number - was) * (below - was_below) <= 0:
            continue
        if (was - was_below) % 12 == (number - below) % 12 in (0, 7):
            yield f"{_place(now)}: {'octaves' if (number - below) % 12 == 0 else 'fifths'} with the bass"


def clashes(line, other):
    """Where another part lies a semitone beside the tune for a beat, in whatever octave."""
    beat = 1 / line.score.settings["beats"]
    for start, end, number in line.notes:
        for begin, finish, second in other.notes:
            together = min(end, finish) - max(start, begin)
            if together > beat - HOLD and abs(number - second) % 12 == 1:
                yield f"{_place(max(start, begin))}: {name(number)} against {name(second)}"


def commonest(line, bars, count=4):
    """Where the phrase of that many bars begins that comes most often, in any octave."""
    phrases = {}
    for first in range(bars - count + 1):
        notes = ((start - first, number % 12) for start, _, number in line.notes)
        phrase = tuple((round(start, 3), number) for start, number in notes if -HOLD < start < count - HOLD)
        if len(phrase) > count:
            phrases.setdefault(phrase, []).append(first)
    return max(phrases.values(), key=len, default=[])


def _place(bar):
    return f"bar {int(bar + HOLD) + 1}, {bar % 1:.2f}"
