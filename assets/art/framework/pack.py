"""The framework's own pack. It needs fonts-vlgothic, fonts-noto-core and fonts-noto-cjk."""

import math

from framework import badges
from framework.badges import star
from framework.mascot import mascot
from framework.pads import pad_sheet, round_body, square_body
from framework.pixel import Mask, Picture, sheet
from studio.archive import ARCHIVES, write


def save(picture, name):
    write(ARCHIVES / "zuvareza" / name, picture.image)


def mouse_buttons():
    p = Picture(48, 48)
    m = p.mask()
    p.solid(m.box(12, 5, 24, 38, 11), "mist", "white", "stone", 2)
    right = m.box(12, 5, 24, 38, 11) & m.box(25, 5, 12, 15)
    p.fill(right, "coral").fill(m.box(23, 5, 2, 15) | m.box(12, 20, 24, 2), "ink")
    return p


# The wheel that turns while the program waits, and what lies behind it.


def connecting_background():
    p = Picture(96, 96)
    return p.fill(p.mask().box(2, 2, 92, 92, 16), "night", 176)


def connecting_wheel():
    p = Picture(96, 96)
    tones = [
        "white",
        "white",
        "foam",
        "foam",
        "lagoon",
        "lagoon",
        "sea",
        "sea",
        "abyss",
        "abyss",
        "abyss",
    ]
    for i, tone in enumerate(tones):
        angle = -math.pi / 6 * i - math.pi / 2
        x, y = round(48 + 32 * math.cos(angle)), round(48 + 32 * math.sin(angle))
        p.fill(p.mask().disc(x, y, 8 - i // 3), tone, 255 - i * 16)
    return p


# The speech balloon: nine cells of 8 x 9 and the tail.


def balloon():
    p = Picture(34, 27)
    m = p.mask()
    body = m.box(1, 2, 22, 24, 5)
    inside = m.box(2, 3, 20, 22, 4)
    p.fill(body, "ink").fill(inside, "white").fill(inside & m.box(0, 24, 24, 1), "mist")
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
    bow = (m.disc(x, 34, 19) | m.box(x - 19, 34, 38, 16)) - (
        m.disc(x, 34, 11) | m.box(x - 11, 34, 22, 18)
    )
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
    return p.solid(
        arrow,
        "sun" if sending else "grass",
        "glow" if sending else "sprout",
        "amber" if sending else "leaf",
    )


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
        rays = (
            m.box(13, 1, 2, 6) | m.line((2, 3), (6, 8), width=2) | m.line((26, 3), (22, 8), width=2)
        )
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
    for text, font, y in (
        ("中文(简体)", "../opentype/noto/NotoSansCJK-Regular.ttc", 126),
        ("한국어", "../opentype/noto/NotoSansCJK-Regular.ttc", 168),
        ("ไทย", "noto/NotoSansThai-Regular.ttf", 210),
        ("हिंदी", "noto/NotoSansDevanagari-Regular.ttf", 252),
    ):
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


def draw():
    save(sheet([mascot(), mascot(blink=True), mascot(claw=4)], 3), "mascot.png")
    save(
        sheet(
            [
                badges.language(),
                badges.ranking(),
                badges.migration(),
                badges.cancel(),
                badges.notice(),
                badges.review_button(),
                badges.gamepad(),
                badges.keyboard(),
                badges.delete(),
            ],
            3,
        ),
        "badges.png",
    )
    save(
        sheet([connecting_background(), connecting_wheel(), padlock(True), padlock(False)], 2),
        "marks.png",
    )
    save(balloon(), "balloon.png")
    save(window(), "window.png")
    save(sheet([privacy(False), privacy(True)], 2), "privacy.png")
    save(auto_save(), "auto_save.png")
    save(sheet([new_mark(i) for i in range(16)], 4), "new.png")
    save(sheet([transfer(True), transfer(False)], 1), "transfer.png")
    save(pad_sheet(round_body, ("slate", "stone", "night"), "white"), "pad_dark.png")
    save(
        pad_sheet(
            round_body, ("mist", "white", "stone"), "ink", {"A": "1", "B": "2", "X": "3", "Y": "4"}
        ),
        "pad_light.png",
    )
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
