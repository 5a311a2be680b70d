"""How loud a sound is for the ear, in LUFS."""

import numpy as np
from signals import RATE

BLOCK = RATE * 4 // 10
PITCHES = np.fft.rfftfreq(BLOCK, 1 / RATE)
# The ear hears little bass, and 4 dB more from 2 kHz on.
WEIGHTS = PITCHES**2 / (PITCHES**2 + 38**2) * np.sqrt((1682**4 + 2.512 * PITCHES**4) / (1682**4 + PITCHES**4))


def _powers(channels):
    """Of blocks of 0.4 s, four of which overlap."""
    channels = np.pad(np.atleast_2d(channels), ((0, 0), (0, BLOCK)))
    blocks = (channels[:, at : at + BLOCK] for at in range(0, channels.shape[1] - BLOCK, BLOCK // 4))
    sums = np.array([(abs(np.fft.rfft(block) * WEIGHTS) ** 2).mean(axis=0).sum() for block in blocks])
    return sums * 4 / BLOCK**2  # half the spectrum, and one channel sounds from both speakers


def _lufs(power):
    return -0.691 + 10 * np.log10(power)


def overall(channels):
    """Of music: its pauses don't count."""
    powers = _powers(channels)
    return _lufs(powers[powers > powers.mean() / 10].mean())


def throughout(channels):
    """Of a player among others: his pauses do."""
    return _lufs(_powers(channels).mean() + 1e-12)


def at_its_loudest(channels):
    """Of an effect."""
    return _lufs(_powers(channels).max())
