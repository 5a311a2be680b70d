"""Japanese letters as dots, read from Debian's bitmap fonts. Their authors permit everybody to use,
change and pass them on, for any purpose."""

import freetype

X_FONTS = "/usr/share/fonts/X11/misc/"
MISAKI = "/usr/share/fonts/truetype/misaki/misaki_gothic_2nd.ttf"
KANA = range(0x3041, 0x30FF)
HALF_WIDTH = range(0xFF61, 0xFFA0)  # kana, which stand in a character set of their own
ALIKE = {"〜": "～", "−": "－", "‖": "∥"}  # two codes for one sign


def _codes():
    """Character -> code in JIS X 0208, for all that it has."""
    codes = {}
    for high in range(0x21, 0x75):
        for low in range(0x21, 0x7F):
            try:
                character = bytes((high | 0x80, low | 0x80)).decode("euc_jp")
            except UnicodeDecodeError:
                continue
            codes[character] = codes[ALIKE.get(character, character)] = high << 8 | low
    return codes


CODES = _codes()


def x_letters(wide, narrow):
    """From two fonts of the X Window System; `narrow` has the half-width kana."""
    kana = {chr(code): code - HALF_WIDTH.start + 0xA1 for code in HALF_WIDTH}
    return _read(f"{X_FONTS}{wide}.pcf.gz", CODES) | _mended(
        _read(f"{X_FONTS}{narrow}-jisx0201.pcf.gz", kana)
    )


def small_letters():
    codes = {character: ord(character) for character in (*CODES, *map(chr, HALF_WIDTH))}
    return _mended(_read(MISAKI, codes, 8))


def _read(path, codes, size=None):
    font = freetype.Face(path)
    if size:
        font.set_pixel_sizes(size, size)
    else:
        font.set_charmap(font.charmaps[0])
    drawn = freetype.FT_LOAD_RENDER | freetype.FT_LOAD_TARGET_MONO | freetype.FT_LOAD_NO_HINTING
    letters = {}
    for character, code in codes.items():
        index = font.get_char_index(code)
        if index:
            font.load_glyph(index, drawn)
            letters[character] = _dots(font.glyph), font.glyph.advance.x // 64
    return letters


def _dots(glyph):
    bitmap, left, top = glyph.bitmap, glyph.bitmap_left, glyph.bitmap_top
    rows, width, pitch, data = bitmap.rows, bitmap.width, bitmap.pitch, bitmap.buffer
    return {
        (left + x, top - 1 - y)
        for y in range(rows)
        for x in range(width)
        if data[y * pitch + x // 8] >> (7 - x % 8) & 1
    }


def _mended(letters):
    """Half-width voicing marks stand close to their kana, and ﾌ doesn't read as 7."""
    dots, advance = letters["ﾌ"]
    marks = {mark: _trimmed(letters[mark][0]) for mark in "ﾞﾟ"}
    return letters | marks | {"ﾌ": (_swept(dots), advance)}


def _swept(dots):
    """A roof, and a tail that bends down to the lower left corner; figures are steeper, and taller."""
    right = max(x for x, _ in dots)
    top = right + 3
    falls = {y: (top - y) / top for y in range(top + 1)}
    return {(x, top) for x in range(right)} | {
        (round(right * (1 - fall**2)), y) for y, fall in falls.items()
    }


def closer(letters):
    """Kana that give up the blank sides of their cells, for names that are a little too long."""
    kana = [letter for letter in map(chr, KANA) if letter in letters]
    return letters | {letter: _trimmed(letters[letter][0]) for letter in kana}


def closer_pairs(letters):
    """Kana that would still stand wide apart, like ノ and コ."""
    kana = [letter for letter in map(chr, KANA) if letter in letters]
    return {
        first: "".join(next for next in kana if _gap(letters[first], letters[next]) > 2)
        for first in kana
    }


def _gap(letter, following):
    """How many blank dots part them where they come nearest."""
    (dots, advance), (others, _) = letter, following
    near = [advance + right - x for x, y in dots for right, up in others if abs(y - up) <= 1]
    return min(near, default=9) - 1


def _trimmed(dots):
    left, right = min(x for x, _ in dots), max(x for x, _ in dots)
    return {(x - left, y) for x, y in dots}, right - left + 2
