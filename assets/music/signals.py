"""What sounds are made of: time, envelopes, noise and filters. A signal is an array of samples."""

import numpy as np

RATE = 44100


def times(seconds):
    return np.arange(round(seconds * RATE)) / RATE


def turns(pitch):
    """The phase of a pitch that changes from sample to sample."""
    return 2 * np.pi * np.cumsum(pitch) / RATE


def glide(seconds, *pitches):
    """From pitch to pitch in equal times, evenly for the ear."""
    t = times(seconds)
    return np.exp(np.interp(t, np.linspace(0, seconds, len(pitches)), np.log(pitches)))


def decay(seconds, speed):
    return np.exp(-speed * times(seconds))


def swell(seconds, peak):
    """Rises until that share of the time, and falls."""
    return np.interp(times(seconds), [0, peak * seconds, seconds], [0, 1, 0]) ** 2


def faded(signal, rise=0.002, fall=0.03):
    """Begins and ends without a click."""
    t = np.arange(signal.shape[-1]) / RATE
    return signal * np.minimum(1, t / rise) * np.minimum(1, (t[-1] - t) / fall)


def band(signal, low, high):
    pitches = np.fft.rfftfreq(signal.shape[-1], 1 / RATE) + 1e-6
    passed = 1 / np.sqrt((1 + (low / pitches) ** 4) * (1 + (pitches / high) ** 4))
    return np.fft.irfft(np.fft.rfft(signal) * passed, signal.shape[-1])


def noise(seconds, low, high, seed=1):
    hiss = band(np.random.RandomState(seed).randn(len(times(seconds))), low, high)
    return hiss / (3 * hiss.std())


def wind(seconds, *pitches):
    """Noise around a pitch that glides."""
    return 1.5 * noise(seconds, 1, min(pitches) * 0.8) * np.sin(turns(glide(seconds, *pitches)))


def together(*parts):
    """Each part is a signal, or the second at which it begins and the signal."""
    parts = [part if isinstance(part, tuple) else (0, part) for part in parts]
    mix = np.zeros(max(round(at * RATE) + len(signal) for at, signal in parts))
    for at, signal in parts:
        mix[round(at * RATE) :][: len(signal)] += faded(signal, fall=0.01)
    return mix
