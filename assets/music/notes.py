"""The names of notes and chords as numbers: semitones above C0."""

import re

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11, "#": 1, "b": -1, "": 0}
CHORDS = {
    "": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "M7": (0, 4, 7, 11),
    "6": (0, 4, 7, 9), "m6": (0, 3, 7, 9), "sus": (0, 5, 7, 10), "9": (0, 4, 7, 14), "M9": (0, 4, 11, 14),
}


def semitone(note):
    letter, sign, octave = re.fullmatch(r"([A-G])([#b]?)(\d)", note).groups()
    return STEPS[letter] + STEPS[sign] + 12 * int(octave)


def name(number):
    return ("C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B")[number % 12] + str(number // 12)


def pitch(number):
    return 440 * 2 ** ((number - semitone("A4")) / 12)


def _from(root, lowest):
    """The root as it lies in the octave above `lowest`."""
    letter, sign = re.match(r"([A-G])([#b]?)", root).groups()
    return lowest + (STEPS[letter] + STEPS[sign] - lowest) % 12


def chord_tones(chord, lowest):
    """From its root upwards."""
    kind = re.fullmatch(r"[A-G][#b]?([^/]*).*", chord)[1]
    return [_from(chord, lowest) + step + 12 * octave for octave in range(3) for step in CHORDS[kind]]


def bass_of(chord, lowest):
    """What stands behind the stroke, or the root."""
    return _from(chord.split("/")[-1], lowest)


def voices(word, chord, lowest):
    """The notes of a score's word over a chord."""
    if word == "*":
        tones = {number % 12 for number in chord_tones(chord, 0)}
        soft = {tone for tone in tones if (tone - 1) % 12 not in tones}  # a root beside its seventh is left to the bass
        return sorted(lowest + (tone - lowest) % 12 for tone in soft)
    return [_voice(part, chord, lowest) for part in word.split("+")]


def _voice(word, chord, lowest):
    if word == "0":
        return bass_of(chord, lowest)
    return chord_tones(chord, lowest)[int(word) - 1] if word.isdigit() else semitone(word)
