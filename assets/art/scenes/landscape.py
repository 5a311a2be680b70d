"""Pieces of landscapes that repeat sideways. Distance is told by paler tones and no outline."""

import numpy as np

from studio.archive import at, tight
from studio.model import Model, figure_camera
from studio.pixels import CLEAR, SHADOW, bands, blank, colour, hazy, noise, outlined, paste, toned


class Strip:
    """A picture whose right edge goes on at its left one. Things stand on rows counted from its foot."""

    def __init__(self, width, height):
        self.art, self.width, self.height = blank(width, height), width, height
        self.row, self.column = np.mgrid[:height, :width]
        self.up = height - self.row

    def wave(self, length, phase=0):
        return np.sin(
            self.column * 2 * np.pi / self.width * max(round(self.width / length), 1) + phase
        )

    def speck(self, length, seed=0):
        """Chance in level dashes."""
        return noise((self.column + self.row * 17) % self.width // length, self.row, seed)

    def offset(self, x):
        return (self.column - x + self.width / 2) % self.width - self.width / 2

    def fill(self, where, colours):
        self.art = np.where(
            where, colour(colours) if isinstance(colours, str) else colours, self.art
        )

    def put(self, art, x, foot):
        layer = blank(self.width, self.height)
        for around in (-self.width, 0, self.width):
            paste(
                layer, art, int(x) - art.shape[1] // 2 + around, self.height - int(foot) - len(art)
            )
        self.fill(
            layer != CLEAR,
            np.where((layer == SHADOW) & (self.art >= 0), toned(self.art, -1), layer),
        )

    def strew(self, arts, count, low, high, seed=1):
        luck = np.random.default_rng(seed)
        xs = (np.arange(count) + luck.random(count) * 0.8) * self.width / count
        for i, (foot, x) in enumerate(
            sorted(zip(luck.uniform(low, high, count), xs), reverse=True)
        ):
            self.put(arts[i % len(arts)], x, foot)

    def peak(self, x, height, lit, shade, cap=None, slope=0.8, crater=0):
        across = self.offset(x)
        top = np.minimum(height + crater - abs(across) * slope - np.sqrt(abs(across)) * 1.2, height)
        below = height + crater - self.up + 2
        ridge = across / np.maximum(below, 1) * 4 + np.sin(self.row / 2.2) * 0.4
        sunny = (ridge < 0) ^ ((ridge % 3.2 < 0.8) & (below > 7))
        face = np.where(sunny, colour(lit), colour(shade))
        if cap:
            capped = self.up > height * 0.68 + self.wave(7, x) * 1.6 + self.wave(11)
            face = np.where(capped, colour(cap) - ~sunny * 2, face)
        self.fill(self.up <= top + noise(self.column // 3, x) * 1.2, face)

    def hills(self, height, swing, length, body, rim, phase=0):
        top = (
            height
            + self.wave(length, phase) * swing
            + self.wave(length * 0.42, phase * 2) * swing * 0.3
        )
        self.fill(
            self.up < top, bands(top - self.up - self.wave(length, phase + 1.6), rim, 1.6, body)
        )

    def crowns(self, foot, radius, ramp, tone, seed=0):
        """A wood's edge."""
        luck = np.random.default_rng(seed)
        self.fill(self.up < foot, colour(f"{ramp}{tone}"))
        for x in luck.permutation(np.arange(0, self.width, radius * 1.3)):
            across, up = self.offset(x), self.up - foot - luck.uniform(-0.4, 0.7) * radius
            leafy = noise(self.column // 2, self.row) * 1.3
            lit = np.hypot(across + radius * 0.3, up - radius * 0.45) + leafy < radius * 0.8
            self.fill(
                (np.hypot(across, np.maximum(up, 0)) + leafy < radius + 0.6) & (up > -radius),
                colour(f"{ramp}{tone}") + lit,
            )

    def water(self, height, *tones):
        """From the horizon down, ever lighter."""
        depth = (height - self.up + (self.speck(9) > 0.75) * height * 0.15) / height * len(tones)
        sea = np.array([colour(name) for name in tones])[
            np.clip(depth, 0, len(tones) - 1).astype(int)
        ]
        self.fill(self.up <= height, toned(sea, 1 * (self.speck(4, 1) > 0.96)))

    def floor(self, ramp, tone, top=None):
        """Lighter far away, with patches that grow towards us."""
        top = top or self.height
        near = (top - self.up) / top
        patches = (
            self.wave(80, noise(np.sqrt(abs(near)) * 11) * 9)
            + np.sin(np.sqrt(abs(near)) * 11 % 1 * np.pi)
            + self.speck(4) * 0.5
        )
        steps = 1 * (near + self.speck(6) * 0.1 + self.wave(60) * 0.03 < 0.17) - (
            patches > 2.02
        ) * (near > 0.2)
        self.fill(self.up <= top, toned(np.full(self.art.shape, colour(f"{ramp}{tone}")), steps))

    def clearing(self, x, row, half_width, half_height, rim, body, middle):
        off = (
            np.hypot(self.offset(x) / half_width, (self.row - row) / half_height)
            + self.speck(3) * 0.12
        )
        self.fill(off < 1.08, bands(off + self.speck(6, 2) * 0.1, middle, 0.75, body, 1.07, rim))


def cloud(width, seed=None, tones=("blue5", "blue5", "snow4", "snow5")):
    m, luck = Model(figure_camera(0, 0)), np.random.default_rng(seed or width)
    for y in np.linspace(-width / 2 + 3, width / 2 - 3, width // 5):
        radius = 2.5 + (1 - abs(y) / width * 2) * luck.uniform(0.3, 1) * min(width / 5, 17)
        m.ball(
            (luck.uniform(-4, 4), y, radius * 0.45),
            (radius, radius * 1.2, radius),
            "snow",
            [((0, 0, -1), (0, 0, 0))],
            line=0,
        )
    return tight(at(hazy(m.render(width + 30, 36, width // 2 + 15, 34, cast=False), *tones))).art


def side_view(build, *arguments, size=1):
    """A model of the island's, cut to what it covers, with its shadow."""
    m = Model()
    m.camera.to_screen = m.camera.to_screen * size
    build(m, *arguments)
    return tight(at(m.render(170, 160, 85, 110))).art


def blades(height, ramp, tone=3, seed=0):
    """A clump of grass that fans out."""
    art, luck = blank(height * 2 + 3, height + 1), np.random.default_rng(seed)
    for lean in (-0.9, 0.9, -0.5, 0.5, -0.15, 0.2):
        length = height * luck.uniform(0.7, 1) * (1 - abs(lean) * 0.3)
        for up in range(int(length)):
            x = int(height + 1 + lean * (2 + up * up / height))
            art[height - up, x : x + 1 + (up < length * 0.6)] = (
                colour(f"{ramp}{tone}") + (up > length * 0.55) - (lean > 0.3)
            )
    return outlined(art)
