"""The letters of a drum part. There are three strokes of each, so that no two in a row are the same."""

import numpy as np
from signals import decay, faded, glide, noise, together, turns


def skin(seconds, high, low):
    """A drum's skin sinks in pitch as it comes to rest."""
    return np.sin(turns(glide(seconds, high, low * 1.1, low, low))) * decay(seconds, 5 / seconds)


def drums(take):
    off = 1 + 0.02 * (take - 1)
    hush = lambda seconds, low, high, speed: noise(seconds, low, high, 20 + take) * decay(seconds, speed)
    return {
        "K": together(skin(0.24, 120 * off, 55) * 1.1, hush(0.02, 800, 3500, 150) * 0.25),
        "S": together(skin(0.09, 240 * off, 185) * 0.3, hush(0.16, 1800, 9000, 26) * 0.55),  # brushed
        "T": together(skin(0.35, 150 * off, 92), hush(0.03, 300, 2500, 90) * 0.3),
        "B": together(skin(0.13, 440 * off, 365) * 0.75, hush(0.02, 900, 5000, 160) * 0.5),
        "b": together(skin(0.2, 300 * off, 240) * 0.8, hush(0.02, 700, 3500, 160) * 0.4),
        "w": together(skin(0.06, 1180 * off, 1100) * 0.5, hush(0.015, 2000, 7000, 220) * 0.3),
        "r": together(skin(0.05, 1650 * off, 1600) * 0.25, hush(0.035, 1500, 7000, 110) * 0.6),  # rim
        "h": faded(hush(0.075, 5000, 14000, 42) * 0.5, rise=0.012),  # shaker, forth
        "s": faded(hush(0.055, 6000, 15000, 60) * 0.3, rise=0.018),  # and back
        "C": together(hush(2.2, 4000, 14000, 2.2) * 0.4),
    }


DRUMS = [drums(take) for take in range(3)]
