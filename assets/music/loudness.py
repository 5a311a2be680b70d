"""How loud a sound is for the ear, in LUFS."""

import numpy as np
from signals import RATE

BLOCK = RATE * 4 // 10


def _powers(channels):
    """Of blocks of 0.4 s, with the ear's weights: little bass, and 4 dB more from 2 kHz on."""
    channels = np.atleast_2d(channels)
    length = channels.shape[1] + BLOCK
    size = 1 << length.bit_length()  # other lengths take minutes
    pitches = np.fft.rfftfreq(size, 1 / RATE)
    weights = pitches**2 / (pitches**2 + 38**2) * np.sqrt((1682**4 + 2.512 * pitches**4) / (1682**4 + pitches**4))
    weighted = np.fft.irfft(np.fft.rfft(channels, size) * weights)[:, :length]
    sums = np.cumsum((weighted**2).mean(axis=0) * 2)  # one channel sounds from both speakers
    return (sums[BLOCK:] - sums[:-BLOCK])[:: BLOCK // 16] / BLOCK


def _lufs(power):
    return -0.691 + 10 * np.log10(power)


def overall(channels):
    """Of music: its pauses don't count."""
    powers = _powers(channels)
    return _lufs(powers[powers > powers.mean() / 10].mean())


def throughout(channels):
    """Of a player among others: what he leaves out counts."""
    return _lufs(_powers(channels).mean() + 1e-12)


def at_its_loudest(channels):
    """Of an effect."""
    return _lufs(_powers(channels).max())
