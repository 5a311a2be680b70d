"""Draws the framework's pack, whose pictures are finer than the game's: shapes are masks that are
shaded as solid things."""

from PIL import Image, ImageChops, ImageDraw, ImageFont

from studio import pixels

# fmt: off
PALETTE = {
    "ink": "wood0", "bark": "wood1", "wood": "wood2", "plank": "wood3", "straw": "wood4",
    "linen": "cream3", "paper": "cream4", "cream": "cream5", "white": "snow5",
    "pine": "leaf1", "leaf": "leaf3", "grass": "leaf4", "sprout": "leaf5",
    "abyss": "sea0", "sea": "sea2", "lagoon": "sea4", "foam": "sea5",
    "dune": "sand2", "sand": "sand3", "beach": "sand4",
    "wine": "red1", "coral": "red3", "salmon": "red4", "blush": "red5",
    "amber": "gold2", "sun": "gold3", "glow": "gold4",
    "plum": "violet1", "violet": "violet2", "lilac": "violet4",
    "night": "stone0", "slate": "stone1", "stone": "stone3", "mist": "stone4",
}
# fmt: on

FONT = "/usr/share/fonts/truetype/vlgothic/VL-PGothic-Regular.ttf"


def colour(name, alpha=255):
    code = pixels.CODES[pixels.colour(PALETTE[name])]
    return tuple(int(code[i : i + 2], 16) for i in (0, 2, 4)) + (alpha,)


class Mask:
    """A shape without colour. Masks are joined with |, cut with - and moved with `shift`."""

    def __init__(self, size, image=None):
        self.size = size
        self.image = image or Image.new("1", size)

    def _draw(self, kind, *shape, **options):
        drawn = self.image.copy()
        getattr(ImageDraw.Draw(drawn), kind)(*shape, fill=255, **options)
        return Mask(self.size, drawn)

    def disc(self, x, y, radius, height=None):
        height = radius if height is None else height
        return self._draw("ellipse", (x - radius, y - height, x + radius - 1, y + height - 1))

    def box(self, x, y, width, height, corner=0):
        area = (x, y, x + width - 1, y + height - 1)
        if corner == 0:
            return self._draw("rectangle", area)
        return self._draw("rounded_rectangle", area, corner)

    def polygon(self, *points):
        return self._draw("polygon", points)

    def line(self, *points, width=1):
        return self._draw("line", points, width=width, joint="curve")

    def text(self, x, y, text, size):
        drawn = self.image.copy()
        pen = ImageDraw.Draw(drawn)
        pen.fontmode = "1"
        pen.text((x, y), text, 255, ImageFont.truetype(FONT, size), "mm")
        return Mask(self.size, drawn)

    def __or__(self, other):
        return Mask(self.size, ImageChops.logical_or(self.image, other.image))

    def __and__(self, other):
        return Mask(self.size, ImageChops.logical_and(self.image, other.image))

    def __sub__(self, other):
        return Mask(self.size, ImageChops.logical_and(self.image, ImageChops.invert(other.image)))

    def shift(self, dx, dy):
        moved = Image.new("1", self.size)
        moved.paste(self.image, (dx, dy))
        return Mask(self.size, moved)

    def grown(self):
        """The shape and the pixels that touch its sides."""
        return self | self.shift(1, 0) | self.shift(-1, 0) | self.shift(0, 1) | self.shift(0, -1)


class Picture:
    def __init__(self, width, height):
        self.size = (width, height)
        self.image = Image.new("RGBA", self.size)

    def mask(self):
        return Mask(self.size)

    def fill(self, mask, name, alpha=255):
        layer = Image.new("RGBA", self.size, colour(name, alpha))
        if alpha == 255:
            self.image.paste(layer, (0, 0), mask.image)
        else:
            cut = Image.new("RGBA", self.size)
            cut.paste(layer, (0, 0), mask.image)
            self.image = Image.alpha_composite(self.image, cut)
        return self

    def solid(self, mask, base, light, shade, depth=1, outline="ink"):
        """Fills a shape that the light meets from the top left, and outlines it."""
        if outline:
            self.fill(mask.grown() - mask, outline)
        self.fill(mask, base)
        lit = mask - mask.shift(depth, depth)
        dark = mask - mask.shift(-depth, -depth)
        self.fill(dark, shade)
        return self.fill(lit - dark, light)

    def paste(self, other, x, y):
        self.image.alpha_composite(other.image, (x, y))
        return self


def sheet(pictures, columns):
    """All pictures of one size in a grid, row by row."""
    width, height = pictures[0].size
    rows = -(-len(pictures) // columns)
    whole = Picture(width * columns, height * rows)
    for i, picture in enumerate(pictures):
        whole.paste(picture, i % columns * width, i // columns * height)
    return whole
