"""Smoke, sparkle, and what shows how somebody is."""

import numpy as np

from effects.blows import SOUND
from effects.fields import X, Y, balls, dotted, ease, frames, glint, over, ring, smoke
from interface.emblems import HEART, STAR
from interface.pointers import stemmed
from studio.pixels import CLEAR, colour, figure, grid, outlined, veil

DUST = "sand2", "sand4", "sand5"
SNORES = [
    grid(art, "blue")
    for art in (
        "wwww. 11w1. .w1.. wwww. 1111.",
        "wwwww. 111w1. ..w1.. .w1... wwwww1 111111",
        "wwwwww. 111ww1. ..ww1.. .ww1... ww1.... wwwwww1 1111111",
    )
]
DROP = figure(".5. .4. 543 443 .3.", "sea")


def rising(t, art_at, count, width, height):
    """Things that start one after the other, spread across the width."""
    ages = [(i, t * 1.6 - i * 0.6 / count) for i in range(count)]
    return dotted(
        (art_at(age), (i * 0.618 % 1 - 0.5) * width, -4 - ease(age) * height)
        for i, age in ages
        if 0 <= age < 1
    )


def heal(t):
    cross = grid("..111.. ..1w1.. 111w111 1www541 1115111 ..141.. ..111..", "teal")
    return over(
        ring(t, 17, "teal5", 3),
        rising(t, lambda age: glint(age, "teal"), 9, 30, 36),
        rising(t, lambda age: cross, 3, -22, 28),
    )


def get(t):
    return dotted(
        (glint(t * 1.5 - i * 0.12), x, y)
        for i, (x, y) in enumerate(((-11, -4), (9, -7), (0, 5), (13, 5), (-4, -9)))
        if 0 <= t * 1.5 - i * 0.12 < 1
    )


def circling(t, art, count):
    turns = sorted((t + np.arange(count)) * 2 * np.pi / count, key=np.sin)
    return dotted((art, np.cos(turn) * 8, np.sin(turn) * 3 - 6) for turn in turns)


def sleep(t):
    return dotted(
        (SNORES[int(age * 3)], age * 12 - 4, -3 - age * 12) for age in (t / 2, t / 2 + 0.5)
    )


def poison(t):
    ages = [((t + i / 3) % 1, x) for i, x in enumerate((-6, 5, 0))]
    return outlined(
        balls(
            [(x + np.sin(age * 6), -2 - age * 11, 1.2 + age * 2) for age, x in ages],
            "violet2",
            "violet3",
            "violet5",
        )
    )


def paralysis(t):
    spark = figure("...55 ..55. .5555 ..44. .44.. .4...", "gold")
    places = ((-10, -3), (8, 3)), ((9, -4), (-5, 4)), ((-11, 2), (2, -5))
    return dotted(
        (spark[:, :: 1 if x > 0 else -1], x, y) for x, y in places[int(t * 3)] if t * 6 % 2 < 1.5
    )


def sulk(t):
    puff = outlined(
        balls(
            [
                (x * ease(t * 3), -12 + y, r * ease(t * 3 + 0.2))
                for x, y, r in ((-6, 1, 4), (6, 1, 4), (0, -2, 5.5), (0, 2, 4))
            ],
            "coal2",
            "coal3",
            "coal4",
        )
    )
    return over(
        puff, dotted((grid("4 3", "sea"), x, -5 + (t * 16 + x) % 5) for x in (-6, -1, 5) if t > 0.3)
    )


def aura(t):
    """A drop of light whose edge licks upwards."""
    x = X * (1 + np.maximum(-Y - 17, 0) / 120) + np.sin(Y * 0.25 + t * 2 * np.pi) * 1.4
    tongue = (1 - abs((x / 5 + 2) % 2 - 1)) * (11 + 4 * np.sin(x // 10 * 2.4 + t * 2 * np.pi))
    out = np.hypot(x / 21, (Y + 15) / np.where(Y < -15, 21 + tongue, 19))
    blaze = np.select(
        [out < 0.8, out < 0.92, out < 1.03, out < 1.1],
        [veil("gold5", 90), colour("gold5"), colour("gold4"), colour("orange3")],
        CLEAR,
    )
    return np.where(Y > 1, CLEAR, blaze)


def target_ring(t):
    out, dashed = np.hypot(X, Y * 3), (np.arctan2(Y * 3, X) / np.pi * 3 + t) % 1 < 0.7
    return outlined(np.where(dashed & (abs(out - 16) < 1.2 + abs(Y) * 0.4), colour("red4"), CLEAR))


def draw(effect, battle):
    def silent(name, *arguments):
        effect.animation(name, None, None, frames(*arguments))

    silent("big_smoke", lambda t: smoke(t, 30), 16, 0, -16)
    silent("change_smoke", lambda t: smoke(t, 20), 16, 40, 20)
    silent("flying_smoke", lambda t: smoke(t, 15), 16, 0, -11)
    effect.animation(
        "reveal_smoke", SOUND, None, frames(lambda t: over(smoke(t**1.6, 30), get(t * 3 - 2)), 24)
    )
    for side in ("left", "right"):
        silent(f"dust_{side}", lambda t: smoke(t, 6, DUST), 8, 0, -5)
    silent(
        "landing",
        lambda t: balls(
            [(side * (3 + 8 * ease(t)), -2 - t * 3, 3.4 * (1 - t) + 0.5) for side in (1, -1)], *DUST
        ),
        8,
    )
    effect.animation("heal", SOUND, [None] * 6 + ["mark 0 0"], frames(heal, 16))
    effect.animation("sparkle", SOUND, None, frames(lambda t: rising(t, glint, 6, 22, 18), 12))
    silent("get", get, 10)
    silent(
        "star", lambda t: dotted([(figure(STAR, "gold") if t < 0.5 else glint(t - 0.2), 0, 0)]), 8
    )
    silent("value_up", lambda t: rising(t, lambda age: stemmed("red"), 3, 26, 24), 12)
    silent(
        "value_down", lambda t: rising(t, lambda age: stemmed("blue"), 3, 26, 24)[::-1], 12, 0, -32
    )
    silent("capture_ok", lambda t: rising(t, lambda age: figure(HEART, "pink"), 4, 28, 16), 16)
    silent("capture_no", sulk, 16)
    silent("confusion", lambda t: circling(t, figure("..5.. 55443 .443. .4.3.", "gold"), 3), 16)
    silent("sleep", sleep, 16)
    silent("poison", poison, 16)
    silent("paralysis", paralysis, 12)
    silent("sweat", lambda t: dotted([(DROP, -8 + t * 5, 3 - np.sin(t * 2.6) * 3 + t * 4)]), 12)
    battle.animation("aura", frames(aura, 8))
    battle.animation("enemy_ring", frames(target_ring, 8))
