"""A small wooden hall, open to the sea: a few first echoes, then a tail whose treble dies sooner."""

import numpy as np
from signals import RATE, decay, noise

TAIL = 2.0  # seconds


def echo(side):
    tail = noise(TAIL, 220, 900, 30 + side) * decay(TAIL, 3.4)
    tail += noise(TAIL, 900, 3000, 40 + side) * decay(TAIL, 4.6) * 0.9
    tail += noise(TAIL, 3000, 9000, 50 + side) * decay(TAIL, 8.5) * 0.6
    tail *= np.clip(np.arange(len(tail)) / (0.06 * RATE), 0, 1)  # it gathers, it doesn't snap
    tail /= np.sqrt((tail**2).sum())
    for at, strength in ((0.011, 0.32), (0.019, -0.27), (0.027, 0.22), (0.041, -0.16), (0.057, 0.12)):
        tail[round((at + 0.0017 * side) * RATE)] += strength
    return tail


def polish(pitches):
    """A little less of what muddles around 260 Hz, and more air."""
    mud = 1 - 0.1 * np.exp(-((np.log2(pitches / 260) / 0.7) ** 2))
    return mud * (1 + 0.9 * pitches**2 / (pitches**2 + 2800**2))


def in_a_hall(near, far, share):
    """The echo of the end is heard at the beginning, as a loop needs it."""
    return np.array([_one_side(side, near[side], far[side], share) for side in (0, 1)])


def _one_side(side, near, far, share):
    length, margin = len(near), round(TAIL * RATE)
    size = 1 << (length + 2 * margin).bit_length()  # other lengths take minutes
    spectrum = lambda sound: np.fft.rfft(np.resize(np.roll(sound, margin), size))
    heard = spectrum(near) + share * spectrum(far) * np.fft.rfft(echo(side), size)
    heard *= polish(np.fft.rfftfreq(size, 1 / RATE) + 1e-6)
    return np.fft.irfft(heard)[margin : margin + length]
