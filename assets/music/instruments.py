"""The island's band. An instrument gives the signal of a pitch that is held for some seconds."""

import numpy as np
from signals import RATE, decay, faded, glide, noise, times, together, turns


def struck(fade, ring, *tones):
    """Each tone is a multiple of the pitch, its strength, and how much faster it fades."""

    def play(pitch, seconds):
        t = times(min(2.5, seconds + ring))
        sound = sum(
            strength * np.sin(2 * np.pi * pitch * multiple * t) * np.exp(-fade * speed * t)
            for multiple, strength, speed in tones
            if pitch * multiple < RATE / 3
        )
        return faded(sound, fall=min(ring, 0.12))

    return play


def plucked(fade, ring, place, slope):
    """A string, plucked at that share of its length."""
    overtones = range(1, 13)
    return struck(
        fade, ring, *((n, 1.2 * np.sin(np.pi * n * place) / n**slope, n**0.8) for n in overtones)
    )


def blown(overtones, rise, breath=0.0, beating=0.0):
    """Higher overtones speak later, and a long note begins to sway."""

    def play(pitch, seconds):
        t = times(seconds + 0.05)
        sway = 1 + 0.005 * np.sin(2 * np.pi * 5.4 * t) * np.clip((t - 0.18) * 3, 0, 1)
        sound = breath * noise(seconds + 0.05, pitch, pitch * 4) * (0.3 + np.exp(-18 * t))
        for voice in (1 - beating, 1 + beating):
            phase = turns(pitch * voice * sway)
            for n, strength in enumerate(overtones, 1):
                if pitch * n < RATE / 4:
                    sound += strength / 2 * np.sin(n * phase) * (1 - np.exp(-t / (rise * n**0.5)))
        return faded(sound * (0.75 + 0.25 * np.exp(-4 * t)), fall=0.07)

    return play


INSTRUMENTS = {
    "marimba": struck(5.5, 0.5, (1, 1, 1), (3.93, 0.32, 3.5), (9.2, 0.08, 8)),
    "steel_drum": struck(4, 0.35, (1, 0.8, 1), (2.003, 0.6, 0.9), (3.01, 0.25, 2), (4.02, 0.1, 3)),
    "bell": struck(3.5, 0.9, (1, 1, 1), (2.76, 0.25, 2.2), (5.4, 0.12, 4)),
    "music_box": struck(2.2, 1.2, (1, 1, 1), (2, 0.18, 1.6), (6.27, 0.07, 7)),
    "ukulele": plucked(4.5, 0.1, 0.27, 1.1),
    "harp": plucked(2.0, 0.8, 0.4, 1.7),
    "bass": plucked(2.0, 0.05, 0.3, 1.6),
    "picked_bass": plucked(3.0, 0.03, 0.16, 1.0),
    "flute": blown((1, 0.28, 0.12, 0.03), 0.022, breath=0.1),
    "clarinet": blown((0.9, 0.05, 0.42, 0.04, 0.2, 0.02, 0.07), 0.016),
    "brass": blown((0.55, 0.5, 0.4, 0.3, 0.2, 0.13, 0.08, 0.05, 0.03), 0.012, beating=0.0008),
    "accordion": blown((0.7, 0.4, 0.42, 0.16, 0.18, 0.08, 0.07), 0.016, beating=0.002),
    "strings": blown([0.7 / n**1.25 for n in range(1, 10)], 0.09, beating=0.0025),
}


def skin(seconds, high, low):
    """A drum's skin sinks in pitch as it comes to rest."""
    return np.sin(turns(glide(seconds, high, low * 1.1, low, low))) * decay(seconds, 5 / seconds)


DRUMS = {
    "K": together(skin(0.22, 140, 50) * 1.3),
    "S": together(skin(0.1, 260, 180) * 0.5, noise(0.18, 1200, 8000) * decay(0.18, 24)),
    "T": together(skin(0.35, 150, 92), noise(0.03, 200, 1500) * 0.2),
    "B": together(skin(0.12, 430, 350) * 0.6),
    "b": together(skin(0.16, 290, 235) * 0.6),
    "w": together(skin(0.05, 1150, 1050) * 0.5),
    "h": faded(noise(0.07, 5500, 12000) * decay(0.07, 50) * 0.45, rise=0.008),
    "C": together(noise(1.3, 3500, 11000) * decay(1.3, 3.6) * 0.55),
}
