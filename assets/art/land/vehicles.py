"""Vehicles. Each is modelled round the origin, heading along y, and turned by the camera."""

import numpy as np

from land.props import DOWN, UP, pole
from studio.archive import at, centre, tight
from studio.kit import barrel, posts
from studio.model import Model, island_camera
from studio.paints import boards, glow, lined, siding, stripes, topped
from studio.pixels import grid, shadow

HEADINGS = UPWARD, RIGHT, DOWNWARD, LEFT = (0, -1), (1, 0), (0, 1), (-1, 0)
WAKE = grid("..5w4 5w4..", "sea")
BOTH = 1, -1


def heading(way, size=1):
    x, y = way
    camera, turn = island_camera(), np.array([[y, x, 0], [-x, y, 0], [0, 0, 1]])
    camera.to_screen, camera.light = camera.to_screen @ turn * size, camera.light @ turn
    return camera


def seen(build, way, *arguments, size=1, cast=False):
    m = Model(heading(way, size))
    build(m, *arguments)
    return tight(at(m.render(100, 110, 50, 85, cast), -50, -85))


def hull(m, planks, band, half_width=8, half_length=19):
    def planking(s):
        deck = s.top & ((s.x / (half_width - 1.4)) ** 2 + (s.y / (half_length - 2)) ** 2 < 1)
        return np.select(
            [deck, s.z > 8.5, s.z > 6.2, s.z > 5.2],
            [boards("wood", 3)(s), *(boards(paint, 99)(s) for paint in ("cream+1", band, "gold"))],
            siding(planks)(s),
        )

    m.ball(
        (0, 0, 9),
        (half_width / 0.71, half_length / 0.71, 16),
        planking,
        [(UP, (0, 0, 9)), (DOWN, (0, 0, 0)), ((0, -1, 0), (0, 4 - half_length, 0))],
    )
    m.tube([(0, half_length - 1, 9, 1.2), (0, half_length + 5, 13, 0.7)], "wood")
    for y in range(-12, 16, 5):
        for side in BOTH:
            m.pin((side * half_width * np.sqrt(max(0.85 - (y / half_length) ** 2, 0)), y, 0), WAKE)


def square_sail(m, y, z, height, width, paint):
    m.ball(
        (0, y - 1, z + height * 0.5),
        (width * 1.75, 8, height * 0.8),
        paint,
        [((0, -1, 0), (0, y + 1, 0)), (UP, (0, 0, z + height)), (DOWN, (0, 0, z))],
        lit=m.camera.light * (1, 1, 0.1),
    )
    pole(m, (-width - 1, y + 2, z + height), (width + 1, y + 2, z + height))


def pennant(m, y, z, ramp):
    m.sheet([(0, y, z), (0, y - 7, z - 2), (0, y, z - 4)], ramp, lit=m.camera.light)


def ship(m):
    hull(m, "wood", "blue")
    m.box(-5, -15, 9, 5, -8, 15, lined("cream+1", "blue", 3.4, "u", 1))
    m.box(-6, -16, 15, 6, -7, 16.4, lined("red", "red-1", 3, "x"))
    m.drum(0, 2, 9, 45, 1.1, 1.1, "wood")
    square_sail(m, 2, 17, 14, 10, stripes("cream+1", "red", 4, "x", 2))
    square_sail(m, 2, 34, 6, 6, stripes("cream+1", "red", 4, "x", 2))
    pennant(m, 2, 46, "gold")
    barrel(m, 0, 12, 6)


def wheels(m, half_width, places, radius, paint="coal", z=None):
    for y in places:
        for side in BOTH:
            m.roll("x", (side * half_width, y, z or radius), 1.6, radius, paint, line=1)
            m.roll(
                "x",
                (side * (half_width + 0.3), y, z or radius),
                1.6,
                radius * 0.4,
                "snow+1",
                line=0,
            )


def lamps(m, apart, y, z):
    for side in BOTH:
        m.ball((side * apart, y, z), 1.1, glow("gold", 5), line=0)


def car(m, bounce=0):
    z = 2 + bounce * 0.8
    m.box(
        -4.5,
        -8,
        z,
        4.5,
        8,
        z + 5,
        "gold",
        [((0, 1, 1.3), (0, 8, z + 3.5)), ((0, -1, 1), (0, -8, z + 4))],
    )
    m.box(
        -4,
        -6,
        z + 5,
        4,
        4,
        z + 9,
        lined("sea+1", "gold", 5, "y", -1.6),
        [((0, 1, 0.6), (0, 4, z + 5))],
        line=1,
    )
    roof = stripes("snow+1", "red", 2.8, "x", -4.2)
    m.box(-4.2, -6.2, z + 9, 4.2, 2, z + 10.2, roof, line=1)
    m.box(-4.7, -7, z + 2.6, 4.7, 6, z + 3.9, stripes("coal", "snow+1", 1.5, "y"), line=0)
    lamps(m, 3, 8, z + 2.5)
    wheels(m, 4.2, (-4.6, 4.6), 2.4)


def bus(m, bounce=0):
    z = 2 + bounce * 0.8
    m.box(-5, -11, z, 5, 11, z + 6, lined("teal", "cream+1", 20, start=z + 4.5))
    m.box(-4.8, -10.8, z + 6, 4.8, 10.8, z + 10.5, lined("blue", "cream+1", 4.4, "u", -0.4), line=0)
    m.box(
        -5,
        -11,
        z + 10.5,
        5,
        11,
        z + 12.5,
        "cream+1",
        [((side, 0, 1), (side * 5, 0, z + 11.4)) for side in BOTH],
        line=1,
    )
    m.box(-2.5, -7, z + 12.5, 2.5, -2, z + 15, "red")
    m.box(-2, -1, z + 12.5, 2.5, 3, z + 14.5, "wood+1")
    lamps(m, 3.2, 11, z + 2.5)
    wheels(m, 4.7, (-6.5, 6.5), 2.5)


def train(m, step=0):
    m.box(-4.5, -13, 2.5, 4.5, 12, 5, "red")
    m.box(-4.5, 11, 1, 4.5, 15, 5, boards("red", 1.6), [((0, 1, 1), (0, 12, 5))])
    m.roll("y", (0, 4, 9), 14, 4.6, lined("leaf", "gold", 4.6, "y"))
    m.roll("y", (0, 11, 9), 1.4, 3.8, "coal+1")
    m.ball((0, 12, 9.5), 1.4, glow("gold", 5), line=0)
    m.drum(0, 8, 12, 18, 2, 2, "coal+1")
    m.drum(0, 8, 18, 19.5, 3, 3, "gold")
    m.ball((0, 1.5, 14), 2.2, "gold", gloss=True)
    m.box(-4.5, -12, 5, 4.5, -3, 11, "leaf")
    m.box(-4.3, -11.8, 11, 4.3, -3.2, 16, lined("gold+1", "leaf", 4, "u", -0.5), line=0)
    m.box(-5.4, -13, 16, 5.4, -2, 17.6, "red")
    wheels(m, 4.4, (-8, -1, 6), 3, "coal+1")
    m.ball((0, 7 - step * 2, 23 + step * 2), 2.2 + step * 0.7, "snow+1", line=0)


def express(m, step=0):
    def livery(s):
        window = (abs(s.z - 10.3) < 1.7) & ((s.y % 5 > 1.4) | (s.y > 6)) & (s.y > -14.4)
        return np.select(
            [window, abs(s.z - 6) < 1.1, s.z < 4, s.z > 13.6],
            [boards(paint, 99)(s) for paint in ("blue-1", "red", "stone-1", "red")],
            boards("snow+1", 99)(s),
        )

    m.box(
        -4.6,
        -15,
        2,
        4.6,
        4,
        14.5,
        livery,
        [((side, 0, 1), (side * 4.6, 0, 12.4)) for side in BOTH],
        part="body",
    )
    m.ball(
        (0, 3, 3),
        (6.6, 19, 10.5),
        livery,
        [(DOWN, (0, 0, 2)), ((0, -1, 0), (0, 3, 0))],
        part="body",
        gloss=True,
    )
    m.box(-2.4, -12, 14.5, 2.4, -5, 15.6, "stone")
    m.ball((0, 16, 4), 1.3 + step * 0.4, glow("gold", 5), line=0)
    wheels(m, 4, (-11, -6, 3, 8), 1.7)


def balloon(m):
    def patches(s):
        gore = np.floor(np.arctan2(s.x, s.y) / (np.pi / 6) + 0.5) + s.z // 9
        return np.choose(
            gore.astype(int) % 4,
            [boards(ramp, 99)(s) for ramp in ("red", "cream+1", "teal", "gold")],
        )

    m.ball((0, 0, 48), (17, 17, 14), patches, part="cloth", gloss=True)
    m.ball((0, 0, 39), (11, 11, 8), patches, part="cloth")
    m.drum(0, 0, 30, 32, 6, 6, "red")
    for side in BOTH:
        pole(m, (side * 4.6, -side * 4.6, 8), (side * 3.4, -side * 3.4, 31), "wood", 0.5)
    m.drum(0, 0, 3, 11, 9.5, 9.5, topped("wood-3", lined(boards("wood+1", 2), "wood", 2.6)))
    for x, y in ((7, 1), (1, 7)):
        m.ball((x, y, 7.5), (2, 2, 2.4), "cream")


def helicopter(m, step=0):
    m.ball(
        (0, 1, 11),
        (10.5, 16, 7.5),
        lined("orange", "snow+1", 30, start=6.5),
        part="cabin",
        gloss=True,
    )
    m.dye("cabin", (0, 10, 14), (9, 6.5, 6), "sea+1")
    m.dye("cabin", (0, -1, 12.5), (30, 3.8, 3.6), "snow+1")
    m.dye("cabin", (0, -1, 12.5), (30, 2.6, 2.5), "blue")
    m.dye("cabin", (0, 10, 14), (0.7, 7, 7), "snow+1")
    m.tube([(0, -8, 13, 3.6), (0, -15, 14, 2), (0, -22, 16, 1.4)], "orange", part="tail")
    m.sheet([(0, -19, 16), (0, -24, 24), (0, -26, 23), (0, -23, 14)], "snow+1", lit=m.camera.light)
    for side in BOTH:
        m.tube(
            [(side * 5.5, -7, 0.8, 0.8), (side * 5.5, 6, 0.8, 0.8), (side * 5.5, 9, 2.4, 0.8)],
            "stone",
        )
        posts(m, [(side * 5, -3), (side * 5, 4)], 1, 6, "stone", 0.9)
    m.drum(0, 0, 18, 23, 1.6, 1.2, "stone")
    for turn in np.pi / 4 * (step + 1) + np.arange(4) * np.pi / 2:
        out, side = np.array([np.cos(turn), np.sin(turn), 0]), np.array(
            [-np.sin(turn), np.cos(turn), 0]
        )
        hub = np.array([0, 0, 23])
        m.sheet(
            [
                hub - side * 0.5,
                hub + out * 18 - side * 1.3,
                hub + out * 18 + side * 1.3,
                hub + side * 0.5,
            ],
            "stone",
        )
    m.ball((0, 0, 23.5), 1.8, "red")


FLYER_FRONT = """
    ....BBBBBB..............
    ..BBDEEEDDBB............
    .BDEEEDDDDDCBB..000000..
    BDEDDDDCDDDDDCB04544330.
    BCDDCCDDDDCDDD0454443320
    .BCCBBCDDDDCCD0ss0000s20
    ..BB.0BCCDDDCC0twt0twt00
    ....0330BCCCDD0sts0sts0.
    ....03220BBBBB0ddd#d#d0.
    .....000032220a0edddde0.
    .........0000320addcda..
    .............0330aaaa0..
    ..............0ee0.0ee0.
    ...............aa...aa.."""
FLYER_BACK = """
    ...............aa...aa..
    ..............0ee0.0ee0.
    ...............0000000..
    ..............045443320.
    ..............044433320.
    ..........BBBB0rrrrrrq0.
    ........BBEEED033332220.
    ......BBEEEDDDB0222220..
    ....BBEEEDDDDDDB00000...
    ..BBEEDDDDCDDDDCCB......
    .BDEDDDCCDDDDCCCB.......
    BDDDDCCDDDDCCCBB........
    BCDCCBCDDCCCBB..........
    .BBB00BCCBBB............
    ...0330BB330............
    ....00..000............."""


def flying_suit():
    front, back = (grid(art, "wood", "skin", "red", "teal") for art in (FLYER_FRONT, FLYER_BACK))
    return [centre(art, 0, -10) for art in (back, front, front[:, ::-1], back[:, ::-1])]


def draw(vehicle):
    vehicle.animation("ship", [seen(ship, way) for way in HEADINGS])
    for build, ways in (
        (car, (LEFT, RIGHT)),
        (bus, (LEFT, RIGHT)),
        (train, (UPWARD, DOWNWARD)),
        (express, (UPWARD, DOWNWARD)),
    ):
        vehicle.animation(
            build.__name__, [seen(build, way, step) for way in ways for step in (0, 1)]
        )
    vehicle.animation("balloon", centre(shadow(22)), seen(balloon, DOWNWARD))
    vehicle.animation("helicopter", [seen(helicopter, RIGHT, step) for step in (0, 1)])
    vehicle.animation("flying_suit", flying_suit())
