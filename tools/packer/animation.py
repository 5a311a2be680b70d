"""Turns the readable text of an animation into a Seb file; assets/README.md describes the text."""

import dataclasses
import re
import struct
from collections.abc import Callable

from .source import SourceError, lines_of

NONE, FILLED, OUTLINE, LINE, DEPTH_LINE, DEPTH_MARK = -1, -2, -3, -4, -8, -9
MARK, GLOW = -99, -100
BLENDS = {"alpha": 1, "add": 2, "subtract": 3}
FLIPS = {"flipx": "flip_x", "flipy": "flip_y"}
SHAPES = {"rect": FILLED, "frame": OUTLINE, "line": LINE}
MARKS = {"mark": MARK, "depth": DEPTH_MARK}
LOWEST, HIGHEST = -32768, 32767


@dataclasses.dataclass
class Pictures:
    """The archive's pictures by name in lower case: what gives their numbers, and their sizes."""

    number_of: Callable
    sizes: dict


@dataclasses.dataclass(frozen=True)
class Sprite:
    texture: int = NONE
    u: int = 0
    v: int = 0
    w: int = 0
    h: int = 0
    x: int = 0
    y: int = 0
    flip_x: bool = False
    flip_y: bool = False
    blend: int = 0
    color: int = 0xFFFFFFFF


@dataclasses.dataclass(frozen=True)
class Key:
    """A sprite from its first frame to its last, or one on its way to the next."""

    first: int
    last: int
    slides: bool
    sprite: Sprite


@dataclasses.dataclass
class Animation:
    frames: int
    layers: list  # each a list of `Key`
    marks_have_values: bool

    def at(self, layer, frame):
        """What the layer shows, without the way that it has slid."""
        keys = self.layers[layer] if layer < len(self.layers) else []
        for key, following in zip(keys, keys[1:] + [None]):
            last = following.first - 1 if key.slides and following else key.last
            if key.first <= frame <= last:
                return key.sprite
        return Sprite()


def read(path, pictures):
    return _Reader(path, pictures).read()


def compile(path, animation):
    layers = [_records(layer) for layer in animation.layers]
    return _write(path, animation.frames, layers, animation.marks_have_values)


class _Reader:
    def __init__(self, path, pictures):
        self.path, self.pictures = path, pictures
        self.frames = None
        self.marks_have_values = False
        self.parts, self.grids, self.slots = {}, {}, {}
        self.layers = []  # each a list of `Key`
        self.line, self.words = 0, []

    def read(self):
        keys, highest = [], 0
        for self.line, text in lines_of(self.path):
            self.words = text.split()
            word = self.words[0]
            if word in ("frames", "slot", "part", "grid", "layer"):
                self.words.pop(0)
                getattr(self, f"_{word}")()
            elif not self.layers:
                self.fail(f'"{word}" comes before the first layer')
            else:
                keys.append((self.layers[-1], self.line, self.words))
                highest = max(highest, 0 if word == "all" else self._range(word)[1])
        self.frames = self.frames or highest + 1
        for layer, self.line, self.words in keys:
            self._key(layer)
        return Animation(self.frames, self.layers, self.marks_have_values)

    def fail(self, text):
        raise SourceError(self.path, self.line, text)

    # Statements.

    def _frames(self):
        self.frames = self._number(1)
        self._end()

    def _layer(self):
        self.layers.append([])  # the name is for the reader

    def _slot(self):
        name = self._word("a name")
        self.slots[name] = self._number(0), self._number(1), self._number(1)
        self._end()

    def _part(self):
        name, picture = self._word("a name"), self._word("a picture")
        texture, width, height = self._picture(picture)
        area = [self._number(0) for _ in range(4)] if self.words else [0, 0, width, height]
        self._end()
        u, v, w, h = area
        if u + w > width or v + h > height:
            self.fail(f"the part reaches outside {picture}, which has {width} x {height} pixels")
        self.parts[name] = Sprite(texture, *area)

    def _grid(self):
        name, picture = self._word("a name"), self._word("a picture")
        texture, width, height = self._picture(picture)
        w, h = self._number(1), self._number(1)
        self._end()
        self.grids[name] = [
            Sprite(texture, u, v, w, h)
            for v in range(0, height - h + 1, h)
            for u in range(0, width - w + 1, w)
        ]

    def _key(self, layer):
        frames = self._word("a frame")
        first, last = (0, self.frames - 1) if frames == "all" else self._range(frames)
        slides = frames.isdigit()
        if last >= self.frames:
            self.fail(f"the animation has {self.frames} frames, counted from 0")
        sprites = self._shown()
        place, look = self._place(), self._look()
        self._end()
        sprites = [look(place(sprite)) for sprite in sprites]
        if layer and first <= layer[-1].last:
            self.fail(f"frame {first} of this layer is taken by an earlier line")
        length, uneven = divmod(last - first + 1, len(sprites))
        if uneven or length == 0:
            self.fail(f"{len(sprites)} cells don't fill {last - first + 1} frames evenly")
        for cell, sprite in enumerate(sprites):
            start = first + cell * length
            layer.append(Key(start, start + length - 1, slides, sprite))

    # What a key shows.

    def _shown(self):
        word = self._word("what to show")
        if word == "none":
            return [Sprite()]
        if word in SHAPES:
            return [Sprite(SHAPES[word], color=self._color(), w=self._number(), h=self._number())]
        if word in MARKS:
            return [Sprite(MARKS[word], w=self._number(), h=self._number())]
        self.marks_have_values |= word in ("loop", "held", "glow")
        if word == "loop":
            return [Sprite(MARK, u=self._number(0))]
        if word == "held":
            return [Sprite(MARK, *[self._number(0) for _ in range(4)])]
        if word == "glow":
            return [Sprite(GLOW, u=self._number(0))]
        if word == "depthline":
            return [Sprite(DEPTH_LINE, *[self._number() for _ in range(4)])]
        if word in self.parts:
            return [self.parts[word]]
        name, colon, cells = word.partition(":")
        if colon and name in self.grids:
            first, last = self._range(cells)
            if last >= len(self.grids[name]):
                self.fail(f"{name} has {len(self.grids[name])} cells, counted from 0")
            return self.grids[name][first : last + 1]
        if word.lower() in self.pictures.sizes:
            texture, width, height = self._picture(word)
            return [Sprite(texture, 0, 0, width, height)]
        return self.fail(f'there is no part or picture "{word}"')

    def _place(self):
        if not self.words or self.words[0] not in ("at", "center", "foot"):
            return lambda sprite: sprite
        how, x, y = self.words.pop(0), self._number(), self._number()
        return lambda sprite: dataclasses.replace(
            sprite,
            x=x if how == "at" else x - sprite.w // 2,
            y=y - {"at": 0, "center": sprite.h // 2, "foot": sprite.h}[how],
        )

    def _look(self):
        flips, blend, alpha = {}, 0, 255
        while self.words and self.words[0] in FLIPS | BLENDS:
            word = self.words.pop(0)
            if word in FLIPS:
                flips[FLIPS[word]] = True
            else:
                blend, alpha = BLENDS[word], self._number(0, 255)
        return lambda sprite: dataclasses.replace(
            sprite, **flips, blend=blend, color=alpha << 24 | sprite.color & 0xFFFFFF
        )

    # Words.

    def _word(self, what):
        return self.words.pop(0) if self.words else self.fail(f"here {what} is missing")

    def _end(self):
        if self.words:
            self.fail(f'"{self.words[0]}" is too much here')

    def _number(self, lowest=LOWEST, highest=HIGHEST):
        word = self._word("a number")
        if not re.fullmatch(r"-?\d+", word) or not lowest <= int(word) <= highest:
            self.fail(f'"{word}" is no number from {lowest} to {highest}')
        return int(word)

    def _color(self):
        word = self._word("a colour")
        if not re.fullmatch(r"#[0-9A-Fa-f]{6}", word):
            self.fail(f'"{word}" is no colour like #FF8000')
        return 0xFF000000 | int(word[1:], 16)

    def _range(self, word):
        if not re.fullmatch(r"\d+(-\d+)?", word):
            self.fail(f'"{word}" is neither a number nor a range like 0-7')
        first, _, last = word.partition("-")
        first, last = int(first), int(last or first)
        if first > last:
            self.fail(f'"{word}" runs backwards')
        return first, last

    def _picture(self, name):
        if name in self.slots:
            return self.slots[name]
        if name.lower() not in self.pictures.sizes:
            self.fail(f'there is no picture "{name}"')
        return self.pictures.number_of(name.lower()), *self.pictures.sizes[name.lower()]


def _records(layer):
    """A stored sprite lasts until the next one and slides there. So a still one is stored for its
    last frame too, and something must end it."""
    records = []
    for key, following in zip(layer, layer[1:] + [None]):
        records.append((key.first, key.sprite))
        if key.last > key.first:
            records.append((key.last, key.sprite))
        if following and not key.slides and following.first > key.last + 1:
            records.append((key.last + 1, Sprite()))
    return records


# The file.


def _write(path, frames, layers, marks_have_values):
    if not marks_have_values:
        head = struct.pack(">Bhh", 0xFF, len(layers), frames)
        return head + b"".join(
            _layer(layer, struct.pack(">h", len(layer)), _record) for layer in layers
        )
    # Only the old version stores the values of marks; but it knows no blending.
    if any(sprite.blend for layer in layers for _, sprite in layer):
        raise SourceError(path, 0, 'with "loop", "held" or "glow" no part can be translucent')
    head = struct.pack(">hh", len(layers), frames)
    return head + b"".join(
        _layer(layer, struct.pack(">hh", len(layer), 0), _old_record) for layer in layers
    )


def _layer(records, head, write):
    return head + b"".join(write(frame, sprite) for frame, sprite in records)


def _record(frame, s):
    data = struct.pack(">hhhhB", frame, s.texture, s.x, s.y, s.blend)
    if (s.texture >= 0 and s.blend) or -6 <= s.texture <= FILLED:
        data += struct.pack(">I", s.color)
    if s.texture >= 0 or s.texture == DEPTH_LINE:
        data += struct.pack(">hh", s.u, s.v)
    data += struct.pack(">hh", s.w, s.h)
    return data + bytes([s.flip_x | s.flip_y << 1]) if s.texture >= 0 else data


def _old_record(frame, s):
    colored = LINE <= s.texture <= FILLED
    last = [s.color >> 16 & 0xFF, s.color & 0xFFFF] if colored else [s.flip_x, s.flip_y]
    values = [frame, s.texture, s.u, s.v, s.w, s.h, s.x, s.y, *last]
    return struct.pack(">10H", *[value & 0xFFFF for value in values])
