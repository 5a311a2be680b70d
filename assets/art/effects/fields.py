"""What effects are made of. Each is a function of time, from 0 to 1, that answers a picture around
its origin. They burst out at once, slow down, and end by breaking up, never by fading."""

import numpy as np

from studio.archive import at, tight
from studio.pixels import CLEAR, bands, blank, colour, grid, noise, paste, toned

REACH = 56
Y, X = np.mgrid[-REACH:REACH, -REACH:REACH] + 0.5
OUT, TURN = np.hypot(X, Y), np.arctan2(Y, X)
GLINTS = (
    "5",
    ".3. 3w2 .2.",
    "..3.. .252. 35w52 .251. ..2..",
    "...3... ..252.. .25w52. 35www52 .25w51. ..251.. ...2...",
)


def frames(effect, count, x=0, y=0):
    return [tight(at(effect(i / count), x - REACH, y - REACH)) for i in range(count)]


def nothing():
    return blank(2 * REACH, 2 * REACH)


def over(*pictures):
    result = nothing()
    for picture in pictures:
        result = np.where(picture == CLEAR, result, picture)
    return result


def dotted(things):
    """Small pictures, each with the place of its middle."""
    result = nothing()
    for art, x, y in things:
        paste(result, art, int(REACH + x - art.shape[1] / 2), int(REACH + y - art.shape[0] / 2))
    return result


def ease(t):
    return 1 - (1 - min(max(t, 0), 1)) ** 2.6


def blobs(places):
    """Above 0 inside any of the discs (x, y, radius)."""
    return np.max([r - np.hypot(X - x, Y - y) for x, y, r in places], 0)


def ball(x, y, radius, dark, body, light):
    """Its shaded side ends in a dark rim, which parts it from its neighbours and from pale ground."""
    out = np.hypot(X - x, Y - y)
    unlit = np.hypot(X - x + radius * 0.3, Y - y + radius * 0.4) / radius
    art = bands(unlit, light, 0.7, body, 1.15, dark)
    rim = (out > radius - 1) & (radius > 2.2)
    art = np.where(rim, toned(np.full_like(art, colour(dark)), -1 * (unlit > 1.05)), art)
    return np.where(out < radius, np.where(rim & (unlit < 0.75), colour(body), art), CLEAR)


def balls(places, *tones):
    """One in front of the other, each with its own light."""
    return over(*(ball(x, y, radius, *tones) for x, y, radius in places if radius > 0))


def flash(t, radius, tones=("snow5", "gold4", "orange3")):
    ray = (TURN + 0.55) / (2 * np.pi) * 8 % 8
    spike = (
        np.array([0.58, 0.3, 0.5, 0.25, 0.58, 0.35, 0.5, 0.3])[ray.astype(int) % 8]
        * (1 - abs(ray % 1 - 0.5) * 2) ** 1.2
    )
    out = OUT / (radius * (0.85 + 0.35 * ease(t)))
    return bands(
        np.where(out < t * 1.4 - 0.4, 9, out / (0.42 + spike)),
        tones[0],
        0.55,
        tones[1],
        0.8,
        tones[2],
        1,
        None,
    )


def ring(t, radius, name, flat=1):
    off = abs(np.hypot(X, Y * flat) - radius * (0.3 + 0.7 * ease(t)))
    return np.where((off < 1.8 * (1 - t)) & (noise(TURN * 4) > t - 0.35), colour(name), CLEAR)


def smoke(t, radius, tones=("snow2", "snow3", "snow5"), flat=0.8):
    out, size = (
        radius * (0.3 + 0.42 * ease(t)),
        radius * 0.4 * (1 - t**2.5) * min(0.6 + t * 3, 1) + 0.6,
    )
    places = [
        (out * np.cos(a), out * np.sin(a) * flat - t * radius * 0.2, size * (1 - i % 3 * 0.16))
        for i, a in enumerate(np.arange(0, 6.2, 0.7))
    ]
    core = [(0, -t * radius * 0.4, size * 1.5 * min(1, 2.4 - 2.8 * t))]
    return balls(sorted(places + core, key=lambda place: place[1]), *tones)


def sprayed(t, radius, count, art_at, fall=0):
    """Bits that fly outwards. `art_at` gives their picture for the time."""
    places = [(i * 2.4, radius * (0.6 + 0.4 * noise(i, 3)) * ease(t)) for i in range(count)]
    return dotted(
        (art_at(t), np.cos(turn) * out, np.sin(turn) * out + fall * t * t) for turn, out in places
    )


def glint(t, ramp="gold"):
    """Grows and shrinks again."""
    return grid(GLINTS[int(np.sin(min(max(t, 0), 1) * np.pi) * 3.5)], ramp)


def flames(t, life, tongues, tones=("red3", "orange3", "gold4", "gold5")):
    """Each tongue is its x, its radius and how tall it is."""
    places = [
        (
            x * (1 - k * 0.05) + np.sin(k * 0.7 - t * 2 * np.pi + x) * k * 0.25,
            -r * 0.6 - k * tall * life,
            (r - k * r / 9) * life,
        )
        for x, r, tall in tongues
        for k in range(9)
    ]
    return bands(blobs(places), None, 0, tones[0], 1.1, tones[1], 2.4, tones[2], 4.2, tones[3])


def cut(t, a, b, width, ramp, bow=0.15):
    """A crescent that is drawn from a to b and then thins away."""
    a, way = np.array(a), np.subtract(b, a)
    length = np.hypot(*way)
    along = ((X - a[0]) * way[0] + (Y - a[1]) * way[1]) / length**2
    across = ((Y - a[1]) * way[0] - (X - a[0]) * way[1]) / length + np.sin(
        along * np.pi
    ) * length * bow
    thick = np.sin(np.clip(along, 0, 1) * np.pi) * width * min(1, 1.9 - 1.8 * t) + 1e-6
    shown = (along < t * 3 + 0.3) & (along > t * 1.6 - 0.8)
    return np.where(
        shown, bands(abs(across) / thick, "snow5", 0.5, f"{ramp}4", 0.8, f"{ramp}2", 1, None), CLEAR
    )
