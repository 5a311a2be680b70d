"""Plain labelled plates, drawn and written as PNG without any library."""

import struct
import zlib

CLEAR, INK, PAPER, RIM = range(4)
LETTERS = dict(
    zip(
        "0123456789abcdefghijklmnopqrstuvwxyz",
        "75557 26227 71747 71717 55711 74717 74757 71122 75757 75717 25755 65656 34443 65556 74647 "
        "74644 34553 55755 72227 11152 55655 44447 57755 65555 25552 65644 25563 65655 34216 72222 "
        "55557 55552 55775 55255 55222 71247".split(),
    )
)  # five rows each, of three bits
LETTER_WIDTH, LINE_HEIGHT = 4, 6


def plate(width, height, text, diamond=False):
    """Rows of palette numbers."""
    rows = []
    for y in range(height):
        inset = abs(2 * y + 1 - height) if diamond else 0
        inner = max(width - 2 * inset - 2, 0)
        fill = RIM if y in (0, height - 1) else PAPER
        row = bytes([RIM, *[fill] * inner, RIM]).center(width, bytes([CLEAR]))
        rows.append(bytearray(row[:width]))
    _label(rows, text, max((width - 1) // LETTER_WIDTH, 1))
    return rows


def _label(rows, text, columns):
    lines = [text[at : at + columns] for at in range(0, len(text), columns)]
    lines = lines[: (len(rows) + 1) // LINE_HEIGHT]
    top = (len(rows) + 1 - len(lines) * LINE_HEIGHT) // 2
    for number, line in enumerate(lines):
        left = (len(rows[0]) + 1 - len(line) * LETTER_WIDTH) // 2
        for place, letter in enumerate(line):
            for y, bits in enumerate(LETTERS.get(letter, "")):
                row = rows[top + number * LINE_HEIGHT + y]
                for x in range(min(3, len(row))):
                    if int(bits) & 4 >> x:
                        row[max(left, 0) + place * LETTER_WIDTH + x] = INK


def standing(rows, width, height):
    """The plate at the foot of a larger cell."""
    clear = bytes([CLEAR])
    return [clear * width] * (height - len(rows)) + [row.center(width, clear) for row in rows]


def png(plates, columns, name):
    """Plates of one size in rows, in a colour that the name picks."""
    width, height = len(plates[0][0]) * columns, len(plates[0])
    rows = [
        b"".join(plate[y] for plate in plates[first : first + columns]).ljust(width, bytes([CLEAR]))
        for first in range(0, len(plates), columns)
        for y in range(height)
    ]
    tint = [160 + byte % 96 for byte in zlib.crc32(name.encode()).to_bytes(4, "big")[:3]]
    chunks = {
        b"IHDR": struct.pack(">IIBBBBB", width, len(rows), 8, 3, 0, 0, 0),
        b"PLTE": bytes([0, 0, 0, 24, 24, 40, *tint, *[part * 2 // 3 for part in tint]]),
        b"tRNS": bytes([0]),
        b"IDAT": zlib.compress(b"".join(b"\0" + row for row in rows), 1),
        b"IEND": b"",
    }
    return b"\x89PNG\r\n\x1a\n" + b"".join(
        struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
        for kind, data in chunks.items()
    )
