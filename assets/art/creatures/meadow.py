"""The small creatures of the home island."""

import numpy as np

from creatures.rig import BEAK, BOTH, RINGED, SMALL, TINY, put
from studio.paints import fur, glow, scales, stripes
from studio.pixels import grid


def radlet(m):
    """A radish that pulled itself up."""
    m.ball((0, 0, 6.6), (6.2, 7.4, 5.2), "pink+1", part="body")
    m.tube([(-3, 0, 4, 2.5), (-8, 2, 3, 1.2), (-9, 6, 6, 0.6)], "cream+1", part="body")
    m.dye("body", (2, 0, 0), (12, 12, 4.6), "cream+1")
    m.dye("body", (-2, 0, 13), (12, 12, 5), "pink")
    m.feet(3.6, "cream+1")
    m.card(
        (0, 0, 14),
        grid(
            """
        ........44........
        .444...4543...333.
        45443..4432..34332
        433334.4332.343222
        .3233331321333222.
        ...223213213222...
        .......2132.......""",
            "leaf",
        ),
        forward=2,
    )
    for z in (6, 8.5):
        m.dye("body", (-6, 0, z), (3, 4, 0.6), "pink-1")
    m.eyes(7.8, 3, blush=True)
    m.mouth(6, TINY)


def wickit(m):
    """A fledgling whose crest is a candle flame."""
    m.ball((0, 0, 6.6), (6, 7, 5.2), "cream+1", part="body")
    m.dye("body", (-2, 0, 13), (9, 12, 3.6), "red")
    m.card(
        (0, 0, 14.6),
        grid("....3... ...33... ..3d3..3 .3dd3.33 3deed3d3 3deffed3 .3effe3.", "red", "gold"),
        forward=2,
    )
    for s in BOTH:
        m.tube(
            [(-5, s, 4, 1.8), (-8, 2 * s, 3.6, 1.4), (-11, 3 * s, 4.5, 0.5)],
            "red",
            part="tail",
            line=1,
        )
    m.arms(-1, 6, 5.4, 5.2, 1.9, "red", droop=0.1)
    if m.back:
        m.spike((5, -1, 6.6), (3.6, 0, 0), 1.5, "gold")
    m.feet(2.6, "gold", 1)
    m.eyes(8, 3, blush=True)
    m.mouth(6.2, BEAK)


def drizzel(m):
    """A lamb of cloud that wears its own rainbow."""
    for x, y, z, r in (
        (-2, 0, 8, 5.4),
        (-7, 3, 8, 3.6),
        (-7, -3, 9, 3.6),
        (-2, 8, 6.5, 3.6),
        (-2, -8, 6.5, 3.6),
        (-11, 0, 11, 2),
    ):
        m.ball((x, y, z), r, "snow+1", line=1)
    m.ball((4, 0, 7.5), (4, 6, 4.4), "blue+1", part="head", line=1)
    for y, z in ((-2.6, 11.8), (2.6, 11.8), (0, 12.4)):
        m.ball((4, y, z), 2.5, "snow+1", part="lock", line=1)
    for s in BOTH:
        m.tube([(4, 5.5 * s, 10.5, 1.4), (4, 7.5 * s, 9.5, 1.3)], "blue", line=1)
    for i, ramp in enumerate(("red", "gold", "teal")):
        r = 10.4 - i * 1.5
        m.tube(
            [(-3, r * np.cos(t), 7.2 + r * np.sin(t), 0.95) for t in np.linspace(0, np.pi, 6)],
            ramp,
            lit=(1, 0, 0),
            part="bow",
        )
    m.legs((2, -6), 3, 4, 1.3, "blue-1")
    m.eyes(8.2, 3, blush=True)
    m.mouth(6.2, TINY)


def inkpot(m):
    """An octopus that has moved into a teapot."""
    m.ball((0, 0, 6.5), (6, 7, 4.6), "violet+1", part="body")
    for turn in np.arange(0.5, 6.28, 1.05):
        c, s = np.cos(turn), np.sin(turn)
        reach = 6.4 + 4 * abs(s) ** 3
        m.tube(
            [
                (3 * c, 3 * s, 3.4, 2),
                (5.5 * c, 6.5 * s, 1.8, 1.6),
                (reach * c, reach * s, 2, 1.2),
                (reach * c, reach * s, reach - 5 + m.raised * 3 + m.stride * s * 2, 0.8),
            ],
            "violet",
            line=1,
        )
    m.card(
        (0, 0, 13.6),
        grid(
            """
        ..........ed..........
        ........DEDDCC........
        44.....45555443..ddd..
        .44...4555544433d...c.
        .443.455D54D44C33...c.
        ..44344DEDDEDCDC2..c..
        ...43344D44D33C32cc...
        .....333333332222.....""",
            "snow",
            "gold",
            "blue",
        ),
        forward=7,
    )
    m.spots("body", "pink", (-6, -2, 7, 1.6), (-4, -5, 8, 1.3), (-6, 2, 6, 1.3))
    m.eyes(7, 3)
    m.mouth(5, ("33 21", "3333 3##2 .22."), "pink")


def puffmouse(m):
    """A mouse that drifts under a dandelion clock."""
    m.ball((0, 0, 5), (5, 6, 4.4), "sand", part="body")
    m.dye("body", (4, 0, 2), (4, 4, 3), "cream+1")
    m.dye("body", (-4, 0, 7), (4, 1, 5), "wood")
    for s in BOTH:
        m.ball((0, 5.6 * s, 9.4), (1.4, 2.9, 2.9), "sand", part="ear")
        m.dye("ear", (1.6, 5.6 * s, 9.2), (1.4, 1.8, 1.8), "pink")
    m.tube([(-4, 0, 3, 0.8), (-8, 3, 4, 0.7), (-5, 3, 9, 0.6), (-3, 1, 13, 0.6)], "leaf+1", line=1)
    m.emblem(
        (-3, 1, 15.5),
        "...5.5.5... .5.45554.5. ..5554555.. 554454544.4 ..554d444.. .5.44443.3. ...4.3.3...",
        "snow",
        "gold",
        forward=0,
    )
    m.feet(2.8, "pink+1", 1.1)
    m.eyes(6.2, 2.6, "w# ##")
    m.mouth(4.2, ("33", "33 ##"), "pink")


def acornet(m):
    """An acorn that blows a cornet."""
    m.ball((0, 0, 7.5), (5.6, 6.2, 6.4), "wood+1", gloss=True)
    m.ball((0, 0, 12), (6.8, 7.4, 4.6), scales("wood-1", 3, 2), [((0, 0, -1), (0, 0, 11.4))])
    m.emblem((0, 0, 18), "b..443. bb45432 .b.322.", "leaf", "wood", forward=0)
    m.feet(3, "wood-1")
    m.tube(
        [
            (5, -1, 5.6, 0.8),
            (8, -5, 5 + m.raised, 1.1),
            (9, -8, 6 + m.raised * 3, 1.6),
            (9.5, -10, 6.4 + m.raised * 4, 3),
        ],
        "gold",
        gloss=True,
    )
    m.eyes(8.8, 3, blush=True)


def pebbit(m):
    """A rabbit of river pebbles."""
    m.ball((-2, 0, 4), (6, 6, 4), "stone-1", part="body")
    m.dye("body", (-3, 0, 4), (1, 9, 9), "snow+1")
    m.ball((2, 0, 8.4), (4.8, 6, 4.2), "stone+1", gloss=True)
    m.ears(1, 3, 12, 7, 2.1, "stone", "teal")
    m.ball((-8, 1, 5), 2.4, fur("grass"))
    m.feet(3.6, "sand", 1.5, 3)
    m.eyes(9, 3, blush=True)
    m.mouth(7, ("11 ww", "11 ww dd"), "stone")


def sudsnail(m):
    """A snail whose shell is a soap bubble."""
    m.tube(
        [(4, -2, 8, 4.2), (4, -2, 3, 3), (-2, 0, 2, 2.6), (-9 + m.stride * 2, 5, 1.4, 1)],
        "gold+1",
        part="body",
    )
    for s in BOTH:
        m.tube(
            [(4, 2 * s - 2, 11, 0.7), (4, 3 * s - 2, 14, 0.7), (4, 3.4 * s - 2, 15, 1.3)],
            "gold+1",
            part="body",
        )
    m.ball((-4, 3.5, 9.5), 6.6, "sea+1", gloss=True, part="shell")
    m.dye("shell", (-3, 6, 7), (8, 6, 5), "pink+1")
    m.dye("shell", (-4, 4, 9.6), (9, 4.6, 4.4), "sea+2")
    m.emblem((-4, 8, 18), ".5. 5w4 .4.", "sea")
    m.eyes(8.4, 2.4, "w# ##", blush=True, aside=-2.2)
    m.mouth(6.4, TINY, aside=-2.2)


def buzzbulb(m):
    """A bee whose tail is a light bulb."""
    m.ball((2, -1.5, 11), (4.8, 5.6, 4.6), "gold", part="head")
    m.tube([(-1, 0, 8, 3.4), (-2, 2.5, 6.6, 3)], stripes("coal+1", "gold", 1.6, "y"), line=1)
    m.ball((-3, 6, 4.4), 4.4, glow("gold", 4 + m.raised), gloss=True)
    m.pin((1, 6.6, 5), grid("2.2 .2. .2.", "orange"))
    for s in BOTH:
        m.ball((-3, 5.4 * s, 15 - m.stride * 2), (1, 3.8, 2.4), "sea+2", line=1)
        m.tube(
            [(3, 2 * s - 1.5, 15, 0.5), (3.4, 3 * s - 1.5, 17.4, 0.5), (3.4, 3.2 * s - 1.5, 18, 1)],
            "coal+1",
        )
    m.dye("head", (-2, -1.5, 14), (4.4, 9, 5), "coal+1")
    m.eyes(11, 2.6, aside=-1.5)
    m.mouth(9, TINY, aside=-1.5)


def chilko(m):
    """A gecko that is a chilli pod."""
    m.tube(
        [(2, 0, 5, 3.8), (-4, 3, 4.6, 3.6), (-7, 8, 6, 2.4), (-7, 10, 11, 1.4), (-6, 8, 14, 0.5)],
        "red",
        gloss=True,
        part="body",
    )
    m.spots("body", "gold", (-3, 2, 8.4, 1.3), (-6, 6, 8, 1.2), (-6, 8, 14, 2.4))
    m.ball((4, 0, 8.4), (4.6, 6.2, 4), "red", gloss=True, part="head")
    m.dye("head", (7, 0, 4.6), (5, 6, 2.2), "orange+1")
    m.emblem((3, 0, 14), "....43... ....3.... .444333.. 443433232 3.3.2.2.2", "leaf", forward=3)
    m.legs((3, -4), 4.6, 3.4, 1.2, "red", "gold")
    m.eyes(9, 3.4, RINGED)
    m.mouth(6)


def potmole(m):
    """A mole in a flowerpot helmet."""
    m.ball((0, 0, 5.6), (6, 7, 6), fur("violet"), part="body")
    m.dye("body", (5, 0, 3), (3, 4, 3), "violet+1")
    m.drum(0, 0, 10, 12, 6.4, 6.4, "orange")
    m.drum(0, 0, 12, 16, 5.4, 4.2, "orange")
    m.emblem((0, 0, 18.4), "44.44 .343. ..2..", "grass", forward=0)
    m.arms(2, 5.6, 5, 4.6, 1.6, "pink+1", 2)
    m.ball((-6.4, 0, 2.4), 1.5, "pink+1")
    m.ball((6.2, 0, 6.2), 1.6, "pink", gloss=True, line=1)
    m.eyes(8, 3.2, "w# ##")
    m.mouth(3.6, ("ww", "ww ##"))


def draw(enemy):
    put(
        enemy,
        SMALL,
        radlet,
        wickit,
        drizzel,
        inkpot,
        puffmouse,
        acornet,
        pebbit,
        sudsnail,
        buzzbulb,
        chilko,
        potmole,
    )
