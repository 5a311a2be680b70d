#!/usr/bin/env python3
"""Plays the notes of this folder into assets/files/demo_sound. Run it after a change; it needs vorbis-tools.

A track names its instrument and its volume, and its notes follow in indented lines; island.notes
tells how they are written."""

import array
import math
import os
import random
import subprocess
import sys
import wave

RATE = 32000
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
here = os.path.dirname(os.path.abspath(__file__))


def frequency(note):
    semitone = STEPS[note[0]] + (1 if "#" in note else 0) + 12 * int(note[-1])
    return 440 * 2 ** ((semitone - 57) / 12)


def struck(tones, fade):
    """A bar or bell: each tone is a multiple of the pitch, its strength, and how much faster it fades."""
    def play(pitch, seconds):
        length = int(RATE * min(1.6, seconds + 0.5))
        sound = [0.0] * length
        for multiple, strength, speed in tones:
            turn = 2 * math.pi * pitch * multiple / RATE
            decay = math.exp(-fade * speed / RATE)
            level = strength
            for i in range(length):
                sound[i] += level * math.sin(turn * i)
                level *= decay
        return sound
    return play


def plucked(pitch, seconds):
    """A string: noise that runs round and loses its edges."""
    chance = random.Random(int(pitch))
    period = max(2, round(RATE / pitch))
    string = [chance.uniform(-1, 1) for _ in range(period)]
    for _ in range(2):
        string = [(string[i] + string[i - 1]) / 2 for i in range(period)]
    sound, at = [], 0
    for _ in range(int(RATE * (seconds + 0.25))):
        sound.append(string[at] * 1.6)
        string[at] = 0.4965 * (string[at] + string[(at + 1) % period])
        at = (at + 1) % period
    return sound


def low(pitch, seconds):
    length = int(RATE * (seconds + 0.08))
    turn = 2 * math.pi * pitch / RATE
    sound = []
    for i in range(length):
        level = min(1, i / 160) * math.exp(-2.2 * i / RATE)
        sound.append(level * (math.sin(turn * i) + 0.35 * math.sin(2 * turn * i) + 0.12 * math.sin(3 * turn * i)))
    return sound


def shaken(_pitch, _seconds):
    chance, last, sound = random.Random(5), 0, []
    for i in range(int(RATE * 0.07)):
        noise = chance.uniform(-1, 1)
        sound.append((noise - last) * math.exp(-70 * i / RATE) * min(1, i / 200))
        last = noise
    return sound


def damped(sound):
    """Ends without a click."""
    fade = min(len(sound), RATE // 12)
    return sound[:-fade] + [value * (fade - i) / fade for i, value in enumerate(sound[-fade:])]


INSTRUMENTS = {
    "marimba": struck([(1, 1, 1), (3.93, 0.32, 3.5), (9.2, 0.08, 8)], 5.5),
    "bell": struck([(1, 1, 1), (2.76, 0.4, 1.8), (5.4, 0.2, 3)], 4),
    "ukulele": plucked,
    "bass": low,
    "shaker": shaken,
}


def read(path):
    tempo, loop, tracks = 120, False, []
    for number, line in enumerate(open(path, encoding="utf-8"), 1):
        text = line.split("#")[0] if line.startswith("#") else line
        words = text.replace("|", " ").split()
        if not words:
            continue
        if line.startswith(" ") and tracks:
            tracks[-1][2].extend(words)
        elif words[0] == "tempo":
            tempo = int(words[1])
        elif words[0] == "loop":
            loop = True
        elif len(words) == 3 and words[1] in INSTRUMENTS:
            tracks.append((words[1], float(words[2]), []))
        else:
            sys.exit(f"{path}:{number}: a track has a name, an instrument and a volume")
    return tempo, loop, tracks


def render(path):
    tempo, loop, tracks = read(path)
    eighth = 30 / tempo
    count = max(len(notes) for _, _, notes in tracks)
    length = int(count * eighth * RATE)
    mix = [0.0] * (length if loop else length + RATE // 2)
    heard = {}
    for name, volume, notes in tracks:
        for place in range(count):
            note = notes[place % len(notes)]
            if note in "-.":
                continue
            held = 1
            while place + held < count and notes[(place + held) % len(notes)] == "-":
                held += 1
            start = int(place * eighth * RATE)
            for i, pitch in enumerate(note.split("+")):
                if (name, pitch, held) not in heard:
                    sound = INSTRUMENTS[name](frequency(pitch), held * eighth)
                    heard[name, pitch, held] = damped(sound)
                begin = start + i * 260  # a chord is strummed
                for at, value in enumerate(heard[name, pitch, held]):
                    if loop:  # what rings on at the end is heard at the beginning
                        mix[(begin + at) % length] += value * volume
                    elif begin + at < len(mix):
                        mix[begin + at] += value * volume
    return mix


def write(mix, path):
    loudest = max(map(abs, mix))
    samples = array.array("h", (round(value / loudest * 26000) for value in mix))
    with wave.open(path + ".wav", "wb") as file:
        file.setparams((1, 2, RATE, len(samples), "NONE", ""))
        file.writeframes(samples.tobytes())
    subprocess.run(["oggenc", "-Q", "-q", "2", "--serial", "1", path + ".wav", "-o", path], check=True)
    os.remove(path + ".wav")


if __name__ == "__main__":
    for source in sorted(os.listdir(here)):
        if source.endswith(".notes"):
            target = os.path.join(here, "..", "files", "demo_sound", source[:-6] + ".ogg")
            write(render(os.path.join(here, source)), target)
