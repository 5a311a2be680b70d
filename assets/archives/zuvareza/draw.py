#!/usr/bin/env python3
"""Draws the pictures of this pack. Run it after a change; it needs python3-pil, fonts-vlgothic,
fonts-noto-core and fonts-noto-cjk."""

import math
import os
import sys

here = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(here, "..", "..", "art"))
from mascot import mascot  # noqa: E402
from pixel import Mask, Picture, sheet  # noqa: E402


def save(picture, name):
    picture.save(os.path.join(here, name))


# Round buttons of 80 x 80, shown at half their size.

def badge(base, light, shade):
    p = Picture(80, 80)
    p.fill(p.mask().disc(41, 43, 36), "ink", 90)
    p.solid(p.mask().disc(40, 39, 36), base, light, shade, 3)
    p.fill((p.mask().disc(40, 39, 31) - p.mask().disc(40, 39, 30)), light)
    return p


def icon(p, mask):
    """A white sign that stands out of its badge."""
    p.fill(mask.grown().grown(), "ink").fill(mask.shift(0, 2) | mask, "linen").fill(mask, "white")
    return p


def language():
    p = badge("sea", "lagoon", "abyss")
    m = p.mask()
    globe = m.disc(40, 39, 20)
    lines = (m.disc(40, 39, 20) - m.disc(40, 39, 18)) | m.box(39, 20, 2, 38) | m.box(21, 38, 38, 2)
    lines |= m.disc(40, 39, 10, 20) - m.disc(40, 39, 8, 19)
    lines |= (m.box(23, 28, 34, 2) | m.box(23, 48, 34, 2)) & globe
    return icon(p, lines & globe)


def ranking():
    p = badge("sun", "glow", "amber")
    m = p.mask()
    crown = m.polygon((20, 26), (29, 36), (40, 20), (51, 36), (60, 26), (56, 50), (24, 50))
    return icon(p, crown | m.box(24, 53, 33, 5))


def migration():
    p = badge("leaf", "grass", "pine")
    m = p.mask()
    phones = m.box(19, 24, 16, 30, 3) - m.box(22, 28, 10, 20)
    phones |= m.box(46, 24, 16, 30, 3) - m.box(49, 28, 10, 20)
    arrow = m.box(34, 37, 9, 4) | m.polygon((42, 32), (49, 39), (42, 46))
    return icon(p, phones | arrow)


def cancel():
    p = badge("coral", "salmon", "wine")
    m = p.mask()
    return icon(p, m.line((27, 26), (53, 52), width=8) | m.line((53, 26), (27, 52), width=8))


def notice():
    p = badge("stone", "mist", "slate")
    m = p.mask()
    return icon(p, m.disc(40, 24, 5) | m.box(35, 33, 10, 22, 2))


def star(m, x, y, outer, inner):
    points = []
    for i in range(10):
        radius = outer if i % 2 == 0 else inner
        angle = math.pi * (i / 5 - 0.5)
        points.append((round(x + radius * math.cos(angle)), round(y + radius * math.sin(angle))))
    return m.polygon(*points)


def review_button():
    p = badge("violet", "lilac", "plum")
    return icon(p, star(p.mask(), 40, 40, 23, 10))


def gamepad():
    p = badge("slate", "stone", "night")
    m = p.mask()
    pad = m.box(17, 29, 46, 20, 10) | m.disc(25, 47, 8) | m.disc(56, 47, 8)
    pad -= m.box(27, 33, 4, 12) | m.box(23, 37, 12, 4) | m.disc(50, 36, 3) | m.disc(55, 42, 3)
    return icon(p, pad)


def keyboard():
    p = badge("slate", "stone", "night")
    m = p.mask()
    keys = m.box(16, 27, 48, 26, 3)
    for row in range(2):
        for column in range(6):
            keys -= m.box(20 + column * 7, 31 + row * 7, 4, 4)
    return icon(p, keys - m.box(27, 45, 26, 4))


def delete():
    p = badge("coral", "salmon", "wine")
    m = p.mask()
    can = m.polygon((25, 31), (55, 31), (52, 58), (28, 58)) | m.box(22, 25, 36, 4) | m.box(34, 20, 12, 5)
    for x in (33, 39, 45):
        can -= m.box(x, 35, 3, 19)
    return icon(p, can)


def mouse_buttons():
    p = Picture(48, 48)
    m = p.mask()
    p.solid(m.box(12, 5, 24, 38, 11), "mist", "white", "stone", 2)
    right = (m.box(12, 5, 24, 38, 11) & m.box(25, 5, 12, 15))
    p.fill(right, "coral").fill(m.box(23, 5, 2, 15) | m.box(12, 20, 24, 2), "ink")
    return p


# The wheel that turns while the program waits, and what lies behind it.

def connecting_background():
    p = Picture(96, 96)
    return p.fill(p.mask().box(2, 2, 92, 92, 16), "night", 176)


def connecting_wheel():
    p = Picture(96, 96)
    tones = ["white", "white", "foam", "foam", "lagoon", "lagoon", "sea", "sea", "abyss", "abyss", "abyss"]
    for i, tone in enumerate(tones):
        angle = -math.pi / 6 * i - math.pi / 2
        x, y = round(48 + 32 * math.cos(angle)), round(48 + 32 * math.sin(angle))
        p.fill(p.mask().disc(x, y, 8 - i // 3), tone, 255 - i * 16)
    return p


# The speech balloon: nine cells of 8 x 8 and the tail.

def balloon():
    p = Picture(34, 24)
    m = p.mask()
    body = m.box(1, 1, 22, 22, 5)
    inside = m.box(2, 2, 20, 20, 4)
    p.fill(body, "ink").fill(inside, "white").fill(inside & m.box(0, 21, 24, 1), "mist")
    # The tail opens the lower edge, which is its third row.
    p.fill(m.box(25, 1, 7, 1), "white")
    for row, width in ((2, 9), (3, 7), (4, 5), (5, 3)):
        left = 28 - width // 2
        p.fill(m.box(left, row, width, 1), "ink")
        if row < 5:
            p.fill(m.box(left + 1, row, width - 2, 1), "white")
    return p


# Padlocks of 96 x 96, shown at half their size.

def padlock(closed):
    p = Picture(96, 96)
    m = p.mask()
    x = 48 if closed else 66
    bow = (m.disc(x, 34, 19) | m.box(x - 19, 34, 38, 16)) - (m.disc(x, 34, 11) | m.box(x - 11, 34, 22, 18))
    p.solid(bow, "mist", "white", "stone", 2)
    tones = ("sun", "glow", "amber") if closed else ("stone", "mist", "slate")
    p.solid(m.box(20, 46, 56, 40, 7), *tones, 3)
    p.fill(m.disc(48, 62, 6) | m.box(46, 64, 5, 12), "ink")
    return p


# The window of all ready-made screens: frame, title bar and buttons in one sheet.

def window():
    p = Picture(48, 152)
    m = p.mask()
    # The frame, 48 x 48: its border is 8 wide.
    p.solid(m.box(1, 1, 46, 46, 5), "plank", "straw", "wood", 1)
    p.fill(m.box(4, 4, 40, 40, 3), "bark").fill(m.box(5, 5, 38, 38, 2), "paper")
    p.fill(m.box(5, 5, 38, 1) | m.box(5, 5, 1, 38), "linen")
    for x, y in ((4, 4), (42, 4), (4, 42), (42, 42)):  # nails
        p.fill(m.box(x, y, 2, 2), "glow")
    # The title bar, 48 x 21.
    bar = m.box(0, 48, 48, 20)
    p.fill(bar, "leaf").fill(m.box(0, 48, 48, 2), "grass").fill(m.box(0, 65, 48, 3), "pine")
    p.fill(m.box(0, 68, 48, 1), "ink")
    for x in range(0, 48, 8):
        p.fill(m.box(x + 2, 64, 4, 1), "pine")
    # Buttons, 48 wide: plain, selected, and the one in force (20 high).
    def button(y, height, base, light, shade, rim):
        p.fill(m.box(0, y, 48, height, 5), rim)
        p.fill(m.box(1, y + 1, 46, height - 2, 4), base)
        p.fill(m.box(3, y + 1, 42, 1), light).fill(m.box(3, y + height - 3, 42, 2), shade)
    button(72, 16, "beach", "cream", "sand", "bark")
    button(92, 16, "abyss", "sea", "night", "lagoon")
    button(112, 20, "sand", "beach", "dune", "amber")
    return p


def privacy(pressed):
    p = Picture(13, 12)
    m = p.mask()
    shield = m.polygon((1, 1), (11, 1), (11, 6), (6, 10), (1, 6))
    p.fill(shield.grown(), "ink").fill(shield, "sea" if pressed else "lagoon")
    return p.fill(m.line((3, 5), (5, 7), (9, 3)), "white")


def auto_save():
    p = Picture(61, 61)
    m = p.mask()
    p.solid(m.box(12, 8, 36, 36, 3), "sea", "lagoon", "abyss", 2)
    p.fill(m.box(20, 9, 20, 12), "mist").fill(m.box(33, 11, 4, 8), "night")
    return p.fill(m.box(17, 26, 26, 17), "cream")


# NEW, which hops and shines.

def new_mark(frame):
    p = Picture(34, 18)
    lift = [0, 1, 2, 3, 3, 2, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0][frame]
    word = p.mask().text(17, 11 - lift, "NEW!", 13)
    word |= word.shift(1, 0)
    p.fill(word.grown().grown(), "ink").fill(word.grown(), "white").fill(word, "coral")
    if frame >= 8:
        x = (frame - 8) * 5
        p.fill(word & p.mask().polygon((x, 0), (x + 4, 0), (x, 18), (x - 4, 18)), "sun")
    return p


def transfer(sending):
    p = Picture(40, 16)
    m = p.mask()
    arrow = m.box(14, 6, 10, 4) | m.polygon((22, 2), (29, 8), (22, 14))
    if not sending:
        arrow = Mask(p.size, arrow.image.transpose(0).copy())
    p.solid(m.box(2, 1, 9, 13, 1), "stone", "mist", "slate").fill(m.box(4, 3, 5, 8), "foam")
    p.solid(m.box(30, 3, 8, 9, 3), "white", "white", "mist")
    return p.solid(arrow, "sun" if sending else "grass", "glow" if sending else "sprout",
                   "amber" if sending else "leaf")


# The buttons of a game pad, by the numbers that the program gives them.

PAD = ["A", "B", "X", "Y", "L", "R", "L1", "R1", "L2", "R2", "+", "-", "pad 0", "pad 1", "pad 2",
       "pad 3", "L 0", "L 1", "L 2", "L 3", "R 0", "R 1", "R 2", "R 3", "SL", "SR", "SL", "SR",
       "pad 0123", "L 0123", "R 0123", "home", "pad", "pad 0123", "pad 13", "pad 02", "L", "L 0123",
       "L 13", "L 02", "R", "R 0123", "R 13", "R 02"]


def arrows(m, directions, inner, outer):
    """Triangles to the left, up, right and down (0 to 3) around the middle."""
    for d in directions:
        points = {"0": ((outer, 24), (inner, 18), (inner, 30)), "1": ((24, outer), (18, inner), (30, inner)),
                  "2": ((47 - outer, 24), (47 - inner, 18), (47 - inner, 30)),
                  "3": ((24, 47 - outer), (18, 47 - inner), (30, 47 - inner))}[d]
        m = m.polygon(*points)
    return m


def pad_button(sign, body, tones, letter):
    p = Picture(48, 48)
    m = p.mask()
    kind, _, directions = sign.partition(" ")
    if kind == "pad":
        cross = m.box(17, 4, 14, 40, 2) | m.box(4, 17, 40, 14, 2)
        p.solid(cross, *tones, 2)
        return p.fill(arrows(m, directions, 14, 7), letter)
    if kind in ("L", "R"):
        p.solid(m.disc(24, 24, 20), *tones, 2)
        p.solid(m.disc(24, 24, 11), *tones, 1).fill(arrows(m, directions, 11, 6), letter)
        return p.fill(m.text(24, 24, kind, 16), letter)
    if kind == "home":
        p.solid(m.disc(24, 24, 18), *tones, 2)
        return p.fill(m.polygon((24, 13), (35, 24), (13, 24)) | m.box(17, 24, 14, 10), letter)
    wide = len(kind) > 1
    shape = m.box(3, 10, 42, 28, 8) if wide else body(m)
    return p.solid(shape, *tones, 2).fill(m.text(24, 24, kind, 20 if wide else 26), letter)


def pad_sheet(body, tones, letter, names=None):
    signs = [(names or {}).get(sign, sign) for sign in PAD]
    return sheet([pad_button(sign, body, tones, letter) for sign in signs], 8)


# Larger pictures.

def logo():
    p = Picture(160, 100)
    m = p.mask()
    p.fill(m.disc(80, 46, 40), "sun").fill(m.disc(80, 46, 34), "glow")
    sea = m.box(0, 58, 160, 42)
    p.fill(sea & m.disc(80, 58, 76, 20), "sea")
    for y, x, width in ((62, 20, 30), (66, 96, 40), (70, 34, 22), (73, 84, 26)):
        p.fill(m.box(x, y, width, 1), "foam")
    p.solid((m.disc(80, 62, 44, 18) - m.box(0, 62, 160, 40)), "leaf", "grass", "pine", 2)
    p.solid(m.box(34, 58, 92, 5, 2), "sand", "beach", "dune")
    friend = mascot()
    big = friend.image.resize((72, 84), 0)
    p.image.alpha_composite(big, (44, 0))
    return p


def finger(pressing):
    """A hand that points up, and rays when it touches something."""
    p = Picture(40, 56)
    m = p.mask()
    y = 8 if pressing else 6
    hand = m.box(10, y + 2, 8, 30, 4) | m.box(10, y + 24, 26, 21, 7)
    hand |= m.box(17, y + 16, 7, 20, 3) | m.box(23, y + 18, 7, 18, 3) | m.box(29, y + 21, 7, 16, 3)
    hand |= m.line((5, y + 25), (14, y + 35), width=7) | m.disc(5, y + 25, 4)
    p.solid(hand, "cream", "white", "linen", 2)
    for x, top in ((17, 18), (23, 20), (29, 23)):
        p.fill(m.box(x, y + top, 1, 11), "dune")
    if pressing:
        rays = m.box(13, 1, 2, 6) | m.line((2, 3), (6, 8), width=2) | m.line((26, 3), (22, 8), width=2)
        p.fill(rays.grown(), "ink").fill(rays, "sun")
    return p


def help_panel():
    p = Picture(310, 170)
    m = p.mask()
    p.solid(m.box(2, 2, 306, 166, 10), "plank", "straw", "wood", 2)
    return p.fill(m.box(8, 8, 294, 154, 6), "bark").fill(m.box(9, 9, 292, 152, 5), "paper")


def ripple():
    p = Picture(80, 80)
    m = p.mask()
    p.fill(m.disc(40, 40, 38) - m.disc(40, 40, 34), "foam", 200)
    p.fill(m.disc(40, 40, 34) - m.disc(40, 40, 30), "lagoon", 140)
    return p.fill(m.disc(40, 40, 20) - m.disc(40, 40, 17), "white", 160)


def review_panel():
    p = Picture(48, 68)
    m = p.mask()
    p.solid(m.box(1, 1, 46, 46, 8), "cream", "white", "linen", 2)
    p.fill(m.box(0, 48, 48, 20, 8), "ink").fill(m.box(1, 49, 46, 18, 7), "coral")
    return p.fill(m.box(6, 50, 36, 2), "salmon").fill(m.box(6, 64, 36, 2), "wine")


def review_balloon():
    p = Picture(180, 22)
    m = p.mask()
    return p.fill(m.box(3, 0, 174, 22, 9), "ink").fill(m.box(4, 1, 172, 20, 8), "white")


def review_scene(pose):
    """The mascot on its beach, and five stars that hop."""
    p = Picture(180, 86)
    m = p.mask()
    frame = m.box(1, 0, 178, 84, 6)
    p.fill(frame, "foam")
    for x, y, width in ((12, 36, 30), (20, 33, 14), (118, 38, 40), (128, 35, 18)):  # clouds
        p.fill(m.box(x, y, width, 4, 1), "white")
    p.fill(frame & m.box(0, 50, 180, 20), "lagoon").fill(frame & m.box(0, 50, 180, 2), "sea")
    for x, y, width in ((70, 55, 16), (150, 54, 14), (104, 59, 10)):
        p.fill(m.box(x, y, width, 1), "foam")
    p.fill(frame & m.box(0, 62, 180, 24), "white").fill(frame & m.box(0, 64, 180, 24), "beach")
    p.fill(frame & m.box(0, 80, 180, 6), "sand")
    p.fill(m.disc(34, 81, 16, 3), "dune")
    p.fill(frame - m.box(2, 1, 176, 82, 5), "ink")
    p.paste(mascot(claw=4 * pose, look=1), 16, 40)
    for i in range(5):
        x, y = 72 + i * 22, 62 - (4 if i % 2 == pose else 0)
        p.fill(m.disc(x, 76, 7, 2), "dune")
        p.solid(star(m, x, y, 10, 4), "sun", "glow", "amber")
    return p


def pointer():
    p = Picture(12, 11)
    m = p.mask()
    hand = m.box(1, 2, 6, 7, 2) | m.box(3, 3, 8, 2)
    return p.solid(hand, "white", "white", "linen")


def language_names():
    """The names of languages whose letters the program's font may lack."""
    from PIL import ImageDraw, ImageFont
    p = Picture(256, 296)
    pen = ImageDraw.Draw(p.image)
    fonts = "/usr/share/fonts/truetype/"
    for text, font, y in (("中文(简体)", "../opentype/noto/NotoSansCJK-Regular.ttc", 126),
                          ("한국어", "../opentype/noto/NotoSansCJK-Regular.ttc", 168),
                          ("ไทย", "noto/NotoSansThai-Regular.ttf", 210),
                          ("हिंदी", "noto/NotoSansDevanagari-Regular.ttf", 252)):
        pen.text((180, y + 21), text, (44, 21, 10), ImageFont.truetype(fonts + font, 32), "mm")
    return p


def heart():
    p = Picture(13, 12)
    m = p.mask()
    shape = m.disc(4, 4, 3) | m.disc(9, 4, 3) | m.polygon((1, 5), (11, 5), (6, 10))
    return p.solid(shape, "coral", "salmon", "wine")


def waves():
    p = Picture(64, 64)
    m = p.mask()
    p.fill(m.box(0, 0, 64, 64), "night")
    for x, y in ((0, 8), (32, 24), (0, 40), (32, 56)):
        for step in range(16):
            rise = (0, 1, 2, 3, 3, 3, 2, 1, 0, 0, 0, 0, 0, 0, 0, 0)[step]
            p.fill(m.box((x + step * 2) % 64, y - rise, 2, 1), "slate")
    return p


def notched_phone():
    """Corners, two halves of the notch and the bar at the bottom, in cells of 64 x 64."""
    cells = [Picture(64, 64) for _ in range(7)]
    for i, (x, y) in enumerate(((0, 0), (0, -40), (-40, 0), (-40, -40))):
        m = cells[i].mask()
        cells[i].fill(m.box(0, 0, 64, 64) - m.box(x, y, 104, 104, 40), "night")
    cells[4].fill(cells[4].mask().box(0, -20, 90, 36, 14), "night")
    cells[5].fill(cells[5].mask().box(-26, -20, 90, 36, 14), "night")
    cells[6].fill(cells[6].mask().box(4, 28, 56, 6, 3), "night")
    return sheet(cells, 7)


def plain_bar():
    p = Picture(8, 8)
    return p.fill(p.mask().box(0, 0, 8, 8), "night")


round_body = lambda m: m.disc(24, 24, 20)  # noqa: E731
square_body = lambda m: m.box(5, 5, 38, 38, 8)  # noqa: E731

if __name__ == "__main__":
    save(sheet([mascot(), mascot(blink=True), mascot(claw=4)], 3), "mascot.png")
    save(sheet([language(), ranking(), migration(), cancel(), notice(), review_button(), gamepad(),
                keyboard(), delete()], 3), "badges.png")
    save(sheet([connecting_background(), connecting_wheel(), padlock(True), padlock(False)], 2),
         "marks.png")
    save(balloon(), "balloon.png")
    save(window(), "window.png")
    save(sheet([privacy(False), privacy(True)], 2), "privacy.png")
    save(auto_save(), "auto_save.png")
    save(sheet([new_mark(i) for i in range(16)], 4), "new.png")
    save(sheet([transfer(True), transfer(False)], 1), "transfer.png")
    save(pad_sheet(round_body, ("slate", "stone", "night"), "white"), "pad_dark.png")
    save(pad_sheet(round_body, ("mist", "white", "stone"), "ink",
                   {"A": "1", "B": "2", "X": "3", "Y": "4"}), "pad_light.png")
    save(pad_sheet(square_body, ("sea", "lagoon", "abyss"), "white"), "pad_blue.png")
    save(logo(), "logo.png")
    save(sheet([finger(False), finger(True)], 2), "finger.png")
    save(help_panel(), "help.png")
    save(ripple(), "ripple.png")
    save(review_panel(), "review_panel.png")
    save(review_balloon(), "review_balloon.png")
    save(sheet([review_scene(0), review_scene(1)], 1), "review_scene.png")
    save(pointer(), "pointer.png")
    save(language_names(), "language_names.png")
    save(mouse_buttons(), "mouse.png")
    save(heart(), "heart.png")
    save(waves(), "waves.png")
    save(notched_phone(), "phone.png")
    save(plain_bar(), "bar.png")
