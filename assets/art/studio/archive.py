"""Writes pictures, sheets and animations into the folder of an archive."""

import itertools
from pathlib import Path
from typing import NamedTuple

import numpy as np
from PIL import Image

from studio.pixels import blank, paste, to_image, trimmed

ARCHIVES = Path(__file__).resolve().parents[2] / "archives"
SHEET_COLUMNS = 8
WIDEST = 500  # so that a picture fits an atlas


class Placed(NamedTuple):
    """A picture with its upper left corner. `look` is such as "flipx" or "add 200"."""

    art: np.ndarray
    x: int = 0
    y: int = 0
    look: str = ""


def at(art, x=0, y=0, look=""):
    return Placed(art, int(x), int(y), look)


def centre(art, x=0, y=0, look=""):
    return at(art, x - art.shape[1] // 2, y - art.shape[0] // 2, look)


def foot(art, x=0, y=0, look=""):
    return at(art, x - art.shape[1] // 2, y - art.shape[0], look)


def tight(placed):
    """The same on the screen, without clear margins."""
    art, dx, dy = trimmed(placed.art)
    return at(art, placed.x + dx, placed.y + dy, placed.look)


def slowed(frames, ticks):
    return [frame for frame in frames for _ in range(ticks)]


class Archive:
    def __init__(self, name):
        """The name "files" stands for the loose files of the package."""
        self.folder = ARCHIVES.with_name(name) if name == "files" else ARCHIVES / f"{name}.dat"

    def picture(self, name, art, japanese=None):
        write(self.folder / f"{name}.png", to_image(art))
        if japanese is not None:
            write(self.folder / "Japanese.lproj" / f"{name}.png", to_image(japanese))

    def text(self, name, lines):
        """An animation that cuts up other pictures than its own."""
        (self.folder / f"{name}.anim").write_text("".join(f"{line}\n" for line in lines))

    def animation(self, name, *layers, japanese=None, declared=()):
        """A layer is a list with an item for each frame, or one item for all. An item is a picture,
        one placed by `at`, `centre` or `foot`, words such as "mark 0 0", or None.

        The pictures go into NAME.png side by side, the first at its top left. `japanese` is a list
        of the layers again, with other words in pictures of the same sizes. `declared` are lines that
        name the slots and parts of which the words speak."""
        layers = _as_frames(layers)
        twins = _as_frames(japanese) if japanese else layers
        parts = {}
        lines = [f"frames {len(layers[0])}"]
        for layer, twin in zip(layers, twins):
            lines += ["layer", *runs([_words(*pair, parts) for pair in zip(layer, twin)])]
        pairs = [pair for _, *pair in parts.values()]
        places, size = _shelved([art for art, _ in pairs])
        heads = [
            f"part p{i} {name}.png {x} {y} {art.shape[1]} {art.shape[0]}"
            for i, ((x, y), (art, _)) in enumerate(zip(places, pairs))
        ]
        self.text(name, [*declared, *heads, *lines])
        if pairs:
            english, other = (_assembled(arts, places, size) for arts in zip(*pairs))
            self.picture(name, english, other if japanese else None)

    def sheet(self, name, cells, place="at 0 0", then=()):
        """Cells of one size by the names that the tables use. Frame 0 shows the first cell, further
        frames the cells that `then` names."""
        names, (h, w) = list(cells), next(iter(cells.values())).shape
        places = [(i % SHEET_COLUMNS * w, i // SHEET_COLUMNS * h) for i in range(len(names))]
        size = SHEET_COLUMNS * w, places[-1][1] + h
        self.picture(name, _assembled(cells.values(), places, size))
        (self.folder / f"{name}.cells").write_text("".join(f"{cell}\n" for cell in names))
        frames = [f"cell:{names.index(cell)} {place}" for cell in (names[0], *then)]
        self.text(name, [f"grid cell {name}.png {w} {h}", "layer", *runs(frames)])


def _as_frames(layers):
    count = max([len(layer) for layer in layers if isinstance(layer, list)] + [1])
    layers = [layer if isinstance(layer, list) else [layer] * count for layer in layers]
    return [
        [Placed(item) if isinstance(item, np.ndarray) else item for item in layer]
        + [None] * (count - len(layer))
        for layer in layers
    ]


def _words(item, twin, parts):
    """What the item's line says. Pictures that are alike share a part."""
    if not isinstance(item, Placed):
        return item
    if item.art.shape != twin.art.shape:
        raise ValueError("a picture has another size in Japanese")
    key = item.art.shape, item.art.tobytes(), twin.art.tobytes()
    number = parts.setdefault(key, (len(parts), item.art, twin.art))[0]
    return f"p{number} at {item.x} {item.y} {item.look}".rstrip()


def runs(frames):
    first = 0
    for words, run in itertools.groupby(frames):
        count = len(list(run))
        if words:
            yield f"  {first}-{first + count - 1} {words}"
        first += count


def _shelved(arts):
    """Places in rows, and the size that they take."""
    places, x, y, width, height = [], 0, 0, 0, 0
    for h, w in (art.shape for art in arts):
        if x and x + w > WIDEST:
            x, y = 0, height
        places.append((x, y))
        x += w
        width, height = max(width, x), max(height, y + h)
    return places, (width, height)


def _assembled(arts, places, size):
    picture = blank(*size)
    for art, place in zip(arts, places):
        paste(picture, art, *place)
    return picture


def write(path, image):
    """Only if it has changed: another version of the library writes other bytes for the same pixels."""
    if path.exists():
        with Image.open(path) as before:
            if before.size == image.size and before.convert("RGBA").tobytes() == image.tobytes():
                return
    path.parent.mkdir(exist_ok=True)
    image.save(path, optimize=True)
