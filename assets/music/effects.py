"""The sounds that have no score. Each function is the effect of its name."""

import numpy as np
from band import tone
from drums import DRUMS, skin
from notes import semitone
from signals import RATE, decay, faded, glide, noise, swell, times, together, turns, wind

TAP, NOTICE, HIT, CRASH = -26, -23, -18, -15  # LUFS: what is heard all day stays out of the way
EFFECTS, RANKS = {}, {}


def effect(rank):
    def keep(make):
        EFFECTS[make.__name__], RANKS[make.__name__] = make, rank
        return make

    return keep


def run(instrument, notes, gap, held=0.1, fade=1.0, rings=1.1):
    """Notes one after the other. A hand damps them after some seconds."""
    tones = (tone(instrument, semitone(note), held)[: round(rings * RATE)] for note in notes.split())
    return together(*((i * gap, faded(sound, fall=rings / 2) * fade**i) for i, sound in enumerate(tones)))


def whistle(seconds, *pitches, trill=0.0):
    sway = 1 + trill * np.sin(2 * np.pi * 22 * times(seconds))
    phase = turns(glide(seconds, *pitches) * sway)
    return (np.sin(phase) + 0.2 * np.sin(2 * phase)) * np.sqrt(swell(seconds, 0.2))


def crack(seed):
    return noise(0.03, 1500, 9000, seed) * decay(0.03, 90)


def knock(pitch):
    return together(skin(0.11, pitch * 1.4, pitch), noise(0.04, pitch, pitch * 6) * decay(0.04, 70))


@effect(TAP)
def accept():
    return run("marimba", "G5 C6", 0.07, held=0)


@effect(NOTICE)
def glitter():
    return run("bell", "D6 G6 A6 D7 A6 G7", 0.045, held=0, fade=0.85)


@effect(NOTICE)
def bell():
    return run("bell", "A5 F5", 0.32, held=0.25)


@effect(TAP)
def twinkle():
    return run("music_box", "C6 G6", 0.08, held=0, fade=0.6, rings=0.5)


@effect(NOTICE)
def morning():
    chirps = [(0.45 + i * 0.13, whistle(0.09, 2500, 3700, 3100) * 0.35) for i in range(3)]
    return together(run("flute", "G5 C6 E6", 0.13, 0.13), *chirps, (0.9, whistle(0.25, 3000, 3900, 2700) * 0.3))


@effect(NOTICE)
def night():
    hoots = (0, whistle(0.22, 410, 440, 400)), (0.34, whistle(0.5, 400, 430, 390, 350))
    crickets = [(0.7 + i * 0.05 + i // 3 * 0.2, whistle(0.03, 4300, 4400) * 0.12) for i in range(6)]
    return together(*hoots, *crickets)


@effect(NOTICE)
def place():
    return together(skin(0.24, 220, 110) * 1.5, knock(330), (0.09, run("marimba", "C5", 0) * 0.25))


@effect(TAP)
def construct_a():
    return together(*((i * 0.17, knock(pitch)) for i, pitch in enumerate((520, 500, 620))))


@effect(TAP)
def construct_b():
    strokes = [wind(0.2, pitch, pitch * 1.3) * swell(0.2, 0.6) for pitch in (1500, 1100, 1500)]
    return together(*((i * 0.21, s * (1 + 0.6 * np.sin(500 * times(0.2)))) for i, s in enumerate(strokes)))


@effect(CRASH)
def crash():
    pieces = (310, 470, 260, 540, 380, 610)
    rubble = [(0.1 + i * 0.075, together(knock(p) * 0.4, crack(p) * 0.7) * 0.8**i) for i, p in enumerate(pieces)]
    return together(skin(0.5, 130, 45), noise(0.8, 90, 1800) * decay(0.8, 6), crack(1) * 1.5, *rubble)


@effect(HIT)
def wave():
    bubbles = [(0.3 + i * 0.11, whistle(0.05, p, p * 2) * 0.12) for i, p in enumerate((400, 620, 480, 760))]
    return together(noise(1.2, 120, 900) * swell(1.2, 0.4), (0.25, noise(1.2, 1500, 6000) * swell(1.2, 0.3) * 0.5), *bubbles)


@effect(NOTICE)
def smoke():
    return together(whistle(0.06, 300, 900) * 0.6, (0.03, wind(0.45, 1900, 600) * swell(0.45, 0.08)))


@effect(NOTICE)
def party_attack():
    return together(wind(0.22, 900, 3200) * swell(0.22, 0.6), whistle(0.2, 420, 980) * 0.25)


@effect(NOTICE)
def enemy_attack():
    growl = whistle(0.28, 260, 190, 120, trill=0.2)
    return together(wind(0.28, 1500, 450) * swell(0.28, 0.4), np.tanh(3 * growl) * 0.3)


@effect(HIT)
def damage():
    return np.tanh(3 * together(skin(0.24, 330, 85), noise(0.2, 500, 4500) * decay(0.2, 20)))


@effect(HIT)
def slash():
    ring = sum(np.sin(2 * np.pi * pitch * times(0.35)) for pitch in (3130, 4710, 6020)) * decay(0.35, 13)
    return together(wind(0.18, 6000, 1800) * swell(0.18, 0.3), (0.06, ring * 0.05))


@effect(NOTICE)
def magic():
    return together(run("harp", "D5 E5 F#5 G#5 A#5 C6 D6", 0.045, held=0), whistle(0.6, 600, 2400, trill=0.04) * 0.25)


@effect(NOTICE)
def aura():
    hum = sum(whistle(0.9, pitch, pitch * 2, trill=0.02) for pitch in (110, 165, 221))
    return together(hum * swell(0.9, 0.7), wind(0.9, 400, 2500) * swell(0.9, 0.75) * 0.6)


@effect(NOTICE)
def throw():
    return whistle(0.42, 700, 1500, 1300, 800, 450)


@effect(NOTICE)
def run_away():
    steps = [(i * 0.075, knock(420 + i % 2 * 130) * 0.8**i) for i in range(8)]
    return together(*steps, (0.1, whistle(0.4, 700, 2000) * 0.15))


@effect(HIT)
def drum_roll():
    roll = [(i * 0.045, DRUMS[i % 3]["S"] * (0.3 + i / 30)) for i in range(20)]
    return together(*roll, (0.92, DRUMS[0]["C"][: RATE // 2]), (0.92, DRUMS[0]["K"]))
