"""Draws pixel art by the rules of assets/README.md: one palette, light from the top left, and an
outline of one pixel in the darkest tone. Shapes are masks that are shaded as solid things."""

from PIL import Image, ImageChops, ImageDraw, ImageFont

PALETTE = {
    "ink": "#2c150a", "bark": "#5a3018", "wood": "#8a5228", "plank": "#b87838", "straw": "#dca058",
    "linen": "#dcc8a0", "paper": "#f4e8c8", "cream": "#fafae1", "white": "#ffffff",
    "pine": "#1f5a3a", "leaf": "#3a9a4a", "grass": "#82cc5a", "sprout": "#c8ee88",
    "abyss": "#1c3a6e", "sea": "#2a74b8", "lagoon": "#30b5ec", "foam": "#a0e6f8",
    "dune": "#c89858", "sand": "#ecc880", "beach": "#fae8b0",
    "wine": "#802038", "coral": "#e04848", "salmon": "#f88868", "blush": "#fcc0a0",
    "amber": "#c87818", "sun": "#f8b830", "glow": "#ffe878",
    "plum": "#4a2858", "violet": "#8a4a98", "lilac": "#c888cc",
    "night": "#293139", "slate": "#50606c", "stone": "#8a9ca4", "mist": "#c4d2d4",
}

FONT = "/usr/share/fonts/truetype/vlgothic/VL-PGothic-Regular.ttf"


def colour(name, alpha=255):
    code = PALETTE[name]
    return tuple(int(code[i:i + 2], 16) for i in (1, 3, 5)) + (alpha,)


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

    def save(self, path):
        self.image.save(path, optimize=True)


def sheet(pictures, columns):
    """All pictures of one size in a grid, row by row."""
    width, height = pictures[0].size
    rows = -(-len(pictures) // columns)
    whole = Picture(width * columns, height * rows)
    for i, picture in enumerate(pictures):
        whole.paste(picture, i % columns * width, i // columns * height)
    return whole
