"""Plays a score. Nobody strikes two notes quite alike, nor exactly on the beat."""

from functools import cache
from zlib import crc32

import numpy as np
from drums import DRUMS
from hall import in_a_hall
from instruments import INSTRUMENTS
from notes import pitch
from signals import RATE, faded

STRUM = 0.009  # seconds from string to string
RINGS_ON = 3.2  # seconds
LAID_BACK = {"flute": 0.008, "clarinet": 0.01, "strings": -0.03}  # seconds
REACH = {  # how much of it the hall hears
    "bass": 0.03, "picked_bass": 0.03, "drums": 0.3, "ukulele": 0.4, "marimba": 0.65, "steel_drum": 0.65, "accordion": 0.65,
    "brass": 0.8, "clarinet": 0.95, "harp": 0.95, "flute": 1.0, "strings": 1.0, "bell": 1.1, "music_box": 1.2,
}


@cache
def tone(instrument, number, seconds, take=0):
    return INSTRUMENTS[instrument](pitch(number), seconds, take)


def accent(bar, beat):
    """The first beat is the strongest, and every four bars are one breath."""
    return (1 if bar % 1 == 0 else 0.92 if beat == 0 else 0.78) * (0.95 + 0.1 * np.sin(np.pi * (bar % 4) / 4))


def strokes(score, player):
    """The second, the strength and the signal of each stroke of one player."""
    chance = np.random.RandomState(crc32(player.name.encode()))
    beats = score.settings["beats"]
    for number, note in enumerate(score.notes(player)):
        beat = round(note.start * beats % 1, 6) % 1
        at = note.start * score.bar_time + 0.005 * chance.uniform(0, 1) + LAID_BACK.get(player.instrument, 0)
        if beat == 0.5:
            at += (score.settings["swing"] - 0.5) / beats * score.bar_time
        strength = player.volume * accent(note.start, beat) * (1 + 0.09 * chance.uniform(-1, 1))
        if player.instrument == "drums":
            yield from ((at, strength, DRUMS[number % 3][letter]) for letter in note.word)
            continue
        numbers = player.voices(note)
        if note.word == "*" and beat == 0.5:  # the hand comes back up
            numbers, strength = numbers[::-1][:3], strength * 0.8
        for string, voice in enumerate(numbers):
            held = round(note.length * score.bar_time, 3)
            yield at + string * STRUM, strength, tone(player.instrument, voice, held, number % 3)


def alone(score, player):
    """One player in the open, until the last note has faded."""
    sound = np.zeros((2, round((len(score.chords) * score.bar_time + RINGS_ON) * RATE)))
    angle = (player.side + 1) * np.pi / 4
    sides = np.array([[np.cos(angle)], [np.sin(angle)]])
    for at, strength, signal in strokes(score, player):
        begin = max(0, round(at * RATE))
        sound[:, begin : begin + len(signal)] += strength * sides * signal
    return sound


def play(score):
    length = round(len(score.chords) * score.bar_time * RATE)
    near = far = 0
    for player in score.band.values():
        sound = alone(score, player)
        near, far = near + sound, far + REACH[player.instrument] * sound
    if score.ending == "loops":  # what rings on at the end is heard at the beginning
        return in_a_hall(round_again(near, length), round_again(far, length), score.settings["room"])
    silence = np.zeros((2, round(2 * RATE)))
    sound = in_a_hall(np.hstack([near, silence]), np.hstack([far, silence]), score.settings["room"])
    ring = 0 if score.ending == "leads" else round(0.25 * RATE)
    return faded(sound[:, : length + ring], fall=0.3 if ring else 0.08)


def round_again(sound, length):
    sound[:, : sound.shape[1] - length] += sound[:, length:]
    return sound[:, :length]
