"""Hits of every attribute, cuts and blasts."""

import numpy as np

from effects.fields import (
    TURN,
    X,
    Y,
    balls,
    cut,
    flames,
    flash,
    frames,
    glint,
    nothing,
    over,
    ring,
    smoke,
    sprayed,
)
from studio.pixels import CLEAR, bands, figure, noise, shifted

SOUND = [None, "mark 0 0"]
HIT = [None, None, "mark 0 0"]


def hit(radius):
    return lambda t: over(
        ring(t, radius * 1.3, "gold5", 1.5) if t > 0.3 else nothing(),
        flash(t, radius),
        sprayed(t, radius * 1.2, 5, glint),
    )


def hit_fire(t):
    blaze = flames(t, np.sin((0.15 + t * 0.8) * np.pi), ((0, 8, 3), (-8, 5, 2), (8, 5, 2.3)))
    return over(
        shifted(blaze, 0, int(13 - t * t * 14)), sprayed(t, 19, 5, lambda t: glint(t, "orange"), -8)
    )


def hit_water(t):
    drops = [
        (np.cos(a) * 17 * t**0.5, np.sin(a) * 18 * t**0.5 + t * t * 18, 4.2 * (1 - t) + 0.6)
        for a in np.linspace(-3.4, 0.3, 8)
    ]
    return over(
        ring(t, 17, "sea4", 2),
        flash(min(t * 2, 1.2), 14, ("snow5", "sea5", "sea3")),
        balls(drops, "sea2", "sea4", "sea5"),
    )


def hit_wind(t):
    out = np.hypot(X, Y * 1.3) / (10 + 10 * t**0.5)
    arm = (TURN * 3 / (2 * np.pi) + out * 1.3 - t * 3) % 1 / (0.5 * (1 - t**2))
    whirl = np.where(
        (out < 1) & (out > t * 0.7),
        bands(arm, "snow5", 0.35, "teal4", 0.7, "leaf3", 1, None),
        CLEAR,
    )
    return over(whirl, sprayed(t, 20, 4, lambda t: figure("54. 443 .32", "grass")))


def hit_stone(t):
    lump = figure("..54.. .54432 443321 .3221." if t < 0.6 else "43 32", "stone")
    return over(
        smoke(t, 14, ("rock2", "rock4", "rock5")),
        flash(min(t * 2.5, 1.2), 13),
        sprayed(t, 19, 6, lambda t: lump, 12),
    )


def hit_thunder(t):
    step = int(t * 5)
    zigzag = (abs((Y + step * 5) % 14 - 7) - 3.5) * 1.5 + (noise(Y // 7, step) - 0.5) * 3
    bolt = bands(
        abs(X - zigzag) / (3.6 * (1 - t) + 0.1), "snow5", 0.45, "gold4", 0.9, "violet2", 1.3, None
    )
    return over(
        flash(t, 14, ("snow5", "gold4", "violet2")),
        np.where((Y > -30) & (Y < 8) & (t < 0.7), bolt, CLEAR),
        sprayed(t, 19, 6, glint),
    )


def claw(t):
    return over(
        *(
            cut(t - i * 0.06, (4 + i * 7, -17 + i * 3), (-18 + i * 7, 10 + i * 3), 2.6, "red", -0.1)
            for i in range(3)
        )
    )


def blade(t):
    return over(
        cut(t, (-17, -16), (17, 16), 4.4, "sea"), sprayed(t, 14, 3, lambda t: glint(t, "sea"))
    )


def great_slash(t):
    return over(
        cut(t, (-48, -6), (48, 14), 8, "sea", 0.16),
        cut(t - 0.15, (40, -18), (-40, 12), 4, "violet", -0.08),
        sprayed(t, 30, 7, lambda t: glint(t, "sea")),
    )


def explosion(t):
    fire = smoke(min(t * 1.5, 1), 26, ("red2", "orange3", "gold4")) if t < 0.66 else nothing()
    return over(
        ring(t, 36, "gold5", 1.6),
        smoke(t, 31, ("coal2", "coal3", "coal4")) if t > 0.15 else nothing(),
        fire,
        flash(min(t * 3, 1.3), 28),
    )


def draw(effect):
    effect.animation("hit_small", None, None, frames(hit(7), 6))
    effect.animation("hit_medium", None, None, frames(hit(11), 6))
    effect.animation("hit_large", SOUND, None, frames(hit(17), 8))
    effect.animation("hit_plain", SOUND, HIT, frames(hit(15), 10))
    effect.animation("big_hit", SOUND, HIT, frames(hit(24), 12))
    for blow, count in (
        (hit_fire, 10),
        (hit_water, 10),
        (hit_wind, 10),
        (hit_stone, 10),
        (hit_thunder, 10),
        (claw, 8),
        (blade, 8),
        (great_slash, 12),
        (explosion, 16),
    ):
        effect.animation(blow.__name__, SOUND, HIT, frames(blow, count))
