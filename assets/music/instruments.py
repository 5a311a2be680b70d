"""The island's band. An instrument gives the signal of a pitch that is held for some seconds. `take`
(0, 1, 2) is one of three strokes of the same note: none is struck quite alike."""

from zlib import crc32

import numpy as np
from signals import RATE, decay, faded, noise, times, turns

HISS = np.random.RandomState(3).randn(RATE * 4)


def chance(take, *what):
    """Between -1 and 1, the same for the same stroke."""
    return np.random.RandomState(crc32(repr((take, *what)).encode())).uniform(-1, 1)


def knock(seconds, low, high, take):
    return noise(seconds, low, high, 11 + take) * decay(seconds, 5 / seconds)


def struck(fade, ring, *tones, stick=0.0, stick_pitch=900):
    """Each tone is a multiple of the pitch, its strength, and how much faster it fades. High notes
    fade sooner than low ones, and a harder stroke sounds brighter."""

    def play(pitch, seconds, take=0):
        t = times(min(3.0, seconds + ring))
        own = fade * (pitch / 440) ** 0.45
        sound = np.zeros(len(t))
        for multiple, strength, speed in tones:
            if pitch * multiple < RATE / 3:
                drift = 1 + 0.0007 * chance(take, multiple)
                bright = 1 + 0.35 * chance(take, "hard") * (multiple > 1.5)
                sound += bright * strength * np.sin(2 * np.pi * pitch * multiple * drift * t) * np.exp(-own * speed * t)
        if stick:
            hit = knock(0.03, stick_pitch * 0.6, stick_pitch * 3, take) * stick
            sound[: len(hit)] += hit[: len(sound)]
        return faded(sound, rise=0.0012, fall=min(ring, 0.12))

    return play


def plucked(fade, ring, place, slope, count=18, nail=0.0, body=()):
    """A string, plucked at that share of its length. It swings in two planes, a shade apart, and a
    wooden body lifts some pitches."""

    def play(pitch, seconds, take=0):
        t = times(min(3.0, seconds + ring))
        spot = place * (1 + 0.18 * chance(take, "place"))
        sound = np.zeros(len(t))
        for n in range(1, count + 1):
            high = pitch * n * np.sqrt(1 + 0.00012 * n * n)
            if high > 9000:
                break
            lift = 1 + sum(gain * np.exp(-(((high - at) / width) ** 2)) for at, width, gain in body)
            strength = 1.2 * np.sin(np.pi * n * spot) / n**slope * lift
            fall = np.exp(-fade * (0.6 + 0.4 * n**1.15) * t)
            beat = 0.75 + 0.25 * np.cos(2 * np.pi * (0.5 + 0.15 * n) * t)
            sound += strength * np.sin(2 * np.pi * high * t) * fall * beat
        if nail:
            hit = knock(0.012, 1800, 7000, take) * nail
            sound[: len(hit)] += hit
        return faded(sound, rise=0.001, fall=min(ring, 0.12))

    return play


def blown(overtones, rise, breath=0.0, beating=0.0, sway_depth=0.0045, scoop=0.012):
    """Higher overtones speak later, the pitch is reached from just below, and a long note begins to
    sway, in pitch and in strength, never twice at the same pace."""

    def play(pitch, seconds, take=0):
        t = times(seconds + 0.07)
        swaying = np.sin(2 * np.pi * (5.1 + 0.35 * chance(take, "pace")) * t) * np.clip((t - 0.25) * 2.2, 0, 1)
        bend = 1 + sway_depth * swaying - scoop * np.exp(-t / 0.022)
        air = np.zeros(len(t))
        if breath:
            start = 9973 * (take + 1)
            raw = np.resize(HISS[start:], len(t))
            ring = np.sin(turns(np.full(len(t), pitch * 2)))  # breath that carries the pitch
            soft = np.convolve(raw, np.ones(9) / 9, "same")
            air = breath * (0.7 * soft * ring + 0.5 * soft) * (0.35 + 1.2 * np.exp(-16 * t))
        sound = air
        for voice in (1 - beating, 1 + beating) if beating else (1,):
            phase = turns(pitch * voice * bend)
            for n, strength in enumerate(overtones, 1):
                if pitch * n < RATE / 3:
                    blow = (1 - np.exp(-t / (rise * n**0.6))) * (1 + 0.12 * n**0.5 * swaying)
                    sound = sound + strength / (2 if beating else 1) * np.sin(n * phase) * blow
        body = 0.82 + 0.18 * np.exp(-4 * t)
        return faded(sound * body, rise=0.004, fall=0.085)

    return play


WOOD = ((410, 90, 0.4), (780, 160, 0.5), (2300, 700, 0.5))
INSTRUMENTS = {
    "marimba": struck(4.2, 0.7, (1, 1, 1), (3.98, 0.36, 2.6), (9.6, 0.14, 6), stick=0.34, stick_pitch=700),
    "steel_drum": struck(
        3.4, 0.5, (1, 0.85, 1), (2.004, 0.62, 0.85), (3.012, 0.3, 1.6), (4.03, 0.2, 2.2), (5.12, 0.1, 3),
        (7.1, 0.05, 5), stick=0.12, stick_pitch=1900,
    ),
    "music_box": struck(1.7, 1.6, (1, 1, 1), (2.01, 0.22, 1.4), (3.02, 0.1, 2), (6.27, 0.1, 5), stick=0.08, stick_pitch=3000),
    "ukulele": plucked(4.6, 0.06, 0.2, 0.8, nail=0.3, body=WOOD),
    "harp": plucked(1.25, 1.3, 0.36, 1.35, nail=0.07),
    "bass": plucked(1.5, 0.08, 0.22, 1.6, count=14, nail=0.05, body=((100, 50, 0.9),)),
    "flute": blown((1, 0.34, 0.17, 0.07, 0.03), 0.028, breath=0.16),
    "clarinet": blown((0.9, 0.06, 0.46, 0.06, 0.25, 0.05, 0.13, 0.03, 0.06), 0.022, breath=0.04, sway_depth=0.0025),
    "bell": struck(3.0, 1.2, (1, 1, 1), (2.76, 0.3, 2.0), (5.4, 0.16, 3.5), (8.9, 0.06, 6), stick=0.05, stick_pitch=3000),
    "picked_bass": plucked(2.4, 0.04, 0.14, 1.2, count=16, nail=0.15, body=((100, 50, 0.9),)),
    "brass": blown(
        (0.5, 0.5, 0.42, 0.34, 0.26, 0.19, 0.13, 0.09, 0.06, 0.04), 0.02,
        breath=0.03, beating=0.0008, scoop=0.02,
    ),
    "accordion": blown(
        (0.62, 0.42, 0.42, 0.2, 0.22, 0.12, 0.1, 0.06, 0.05), 0.03,
        breath=0.02, beating=0.0022, sway_depth=0.001, scoop=0,
    ),
    "strings": blown([0.7 / n**1.1 for n in range(1, 14)], 0.16, beating=0.0028, scoop=0),
}
