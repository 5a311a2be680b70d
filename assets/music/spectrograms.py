"""Pictures of sounds, for who can't listen: time goes to the right, pitch upwards."""

import numpy as np
from PIL import Image, ImageDraw
from signals import RATE


def spectrogram(name, heard, width):
    """From 60 Hz to 14 kHz. Each column shows the loudest of its time."""
    signal = np.pad(heard.mean(axis=0), 1024)
    windows = -(-len(signal) // (2048 * width))  # a column
    starts = np.linspace(0, len(signal) - 2048, width * windows).astype(int)
    levels = abs(np.fft.rfft([signal[at : at + 2048] * np.hanning(2048) for at in starts]))
    rows = np.round(np.geomspace(14000, 60, 130) * 2048 / RATE).astype(int)
    loudest = levels[:, rows].reshape(width, windows, len(rows)).max(axis=1)
    shades = np.clip(80 * np.log10(loudest.T + 1e-6) + 90, 0, 255)
    picture = Image.fromarray(shades.astype(np.uint8))
    ImageDraw.Draw(picture).text((3, 1), name, fill=255)
    return picture


def sheet(sounds):
    """Long ones have a row of their own, and five short ones share one."""
    long = {name: heard for name, heard in sounds.items() if heard.shape[1] > 10 * RATE}
    short = {name: heard for name, heard in sounds.items() if name not in long}
    picture = Image.new("L", (1516, (len(long) + -(-len(short) // 5)) * 134), 90)
    for row, (name, heard) in enumerate(long.items()):
        picture.paste(spectrogram(name, heard, 1516), (0, row * 134))
    for i, (name, heard) in enumerate(short.items()):
        picture.paste(spectrogram(name, heard, 300), (i % 5 * 304, (len(long) + i // 5) * 134))
    return picture
