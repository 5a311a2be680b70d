"""What all creatures share. Each is modelled standing on z = 0 and looking along x, and one model
gives its cells: front and back, each standing, stepping, acting, and slumped with shut eyes."""

import numpy as np

from studio.model import Model, figure_camera, spline, unit
from studio.pixels import blank, grid, paste

BOTH = 1, -1
SMALL, MEDIUM, LARGE = 22, 34, 55  # the most rows that each may take
TURNS = {SMALL: 16, MEDIUM: 22, LARGE: 30}  # the smaller the face, the more it turns to us
OVER_THE_SHOULDER = -122  # a cheek and an eye still show
FROM_BEHIND = -150  # for those that are flat, and would be seen edge on
POSES = STANDING, STEPPING, ACTING, SLUMPED = range(4)
BENDS = ({}, {"squash": 0.94}, {"squash": 1.04, "lean": 0.2}, {"squash": 0.86, "lean": -0.08})

# Eyes as on the left of the picture; their digits take the colour of the iris.
DOT = "w# ## ##"
BRIGHT = "w## ### #3# .3."
SLEEPY = "#### w#3. .33."
KEEN = "#... .### .w#3 ..33"
STERN = "##... .###. .w#4# .4#44 ..44."
# Mouths, shut and open.
SMILE = "0..0 .00.", "#### #dd# .##."
TINY = "11", "00 dd"
SNOUT = ".##. .... 1..1 .11.", ".##. 0000 0dd0 .00."
GRIN = "0....0 .0000.", "###### #wddw# .####."
FANGS = "000000 .w..w.", "###### #w##w# #dddd# .####."
BEAK = "4432 .21.", "4432 #dd# .21."
BLUSH = grid("33", "pink")
TOWARDS_US = 1.4  # faces are moved so far, or the far eye would run into the outline


class Creature(Model):
    def __init__(self, camera, limit, pose, back):
        super().__init__(camera)
        self.limit, self.dazed = limit, pose == SLUMPED
        self.stride, self.raised, self.back = int(pose == STEPPING), int(pose == ACTING), back

    def eyes(self, z, apart, art=DOT, iris="gold", blush=False, aside=0):
        eye = grid(art, iris)
        if self.dazed:
            eye = grid(
                "#" * eye.shape[1]
                if eye.shape[1] < 4
                else "#" + "." * (eye.shape[1] - 2) + "# ." + "#" * (eye.shape[1] - 2)
            )
        if self.back:
            return self._eye_from_behind(z, apart - aside, eye)
        other = eye[:, ::-1] if art in (KEEN, STERN) else eye
        if self.limit == LARGE:
            self.face(1.4 - apart, z, eye)
            return self.face(0.8 + apart, z, other)
        gap = max(round(apart - eye.shape[1] / 2), 1) * 2
        pair = np.hstack([eye, blank(gap, len(eye)), other])
        if blush:
            cheeks = paste(
                paste(blank(pair.shape[1], 1), BLUSH, -1, 0), BLUSH, pair.shape[1] - 1, 0
            )
            pair = np.vstack([blank(pair.shape[1], 1), pair, cheeks])
        self.face(TOWARDS_US + aside, z, pair)

    def _eye_from_behind(self, z, apart, eye):
        front = 99 - self._trace(np.array([[99.0, -apart, z]]), np.array([-1.0, 0, 0]))[0][0]
        start = np.array([[front - 1.8 - apart * 0.4, -99, z]])
        way = self._trace(start, np.array([0, 1.0, 0]))[0][0]
        if (
            99 - apart - 5 < way < 99 and self.camera.to_screen[2, 0] > -0.7
        ):  # on a cheek, not on a wing
            self.pin(start[0] + (0, way, 0), eye[:, ::-1][:, :3] if eye.shape[1] > 3 else eye)

    def mouth(self, z, shapes=SMILE, ramp="orange", aside=0):
        if not self.back:
            self.face(
                TOWARDS_US + aside, z - self.raised * 0.5, grid(shapes[self.raised], ramp, "red")
            )

    def emblem(self, point, art, *ramps, forward=2):
        """Hand-placed pixels, for what is too small to be modelled."""
        picture = grid(art, *ramps)
        self.card(
            np.array(point, float), picture[:, ::-1] if self.back else picture, forward=forward
        )

    def marking(self, z, art, *ramps, x=0):
        """Hand-placed pixels in the middle of the back, where a battle shows them at double size."""
        if self.back:
            towards = unit(self.camera.to_screen[2] * (1.5, 1, 0))
            start = np.array([[x, 0, z]]) + towards * 99
            self.pin(
                start[0] - towards * (self._trace(start, -towards)[0][0] - 1), grid(art, *ramps)
            )

    def feet(self, apart, paint, size=1.5, x=1.5):
        for side in BOTH:
            swing = side * self.stride
            self.ball(
                (x + swing * 2, apart * side, size * 0.8 + max(swing, 0) * 1.4),
                (size * 1.6, size * 1.35, size),
                paint,
                line=1,
            )

    def legs(self, xs, apart, top, radius, paint, paws=None):
        """Pairs that swing against each other."""
        for i, x in enumerate(xs):
            for side in BOTH:
                swing, part = side * (-1) ** i * self.stride * radius, f"leg{x}{side}"
                lift = max(swing, 0) * 0.7 + (self.raised and i == 0 and len(xs) > 1) * radius * 1.2
                self.tube(
                    [
                        (x, apart * side, top, radius * 1.25),
                        (x + swing * 0.5, apart * side, top / 2 + lift, radius),
                        (x + 0.6 + swing, apart * side, radius * 0.8 + lift, radius * 1.05),
                    ],
                    paint,
                    part=part,
                    line=1,
                )
                if paws:
                    self.dye(part, (x, 0, lift), (40, 40, radius * 1.7), paws)

    def arms(self, x, apart, z, length, radius, paint, hand=None, droop=0.6):
        """They hang or spread, swing with a step and fly up to act. Answers where the hands are."""
        hands = []
        for side in BOTH:
            drop = -0.7 if self.raised else droop + self.stride * side * 0.3
            out = unit((0.35, side * 0.8, -drop)) * length
            root = np.array([x, apart * side, z])
            self.tube(
                [
                    (*root, radius),
                    (*root + out * (0.4, 0.65, 0.45), radius),
                    (*root + out, hand or radius * 0.6),
                ],
                paint,
                line=1,
            )
            hands.append(root + out)
        return hands

    def ears(self, x, apart, z, length, radius, paint, inner=None, spread=0.4):
        for side in BOTH:
            root = np.array([x, apart * side, z])
            out = unit((-0.1 - self.stride * 0.3, side * spread, 1)) * length
            self.tube(
                [(*root, radius * 0.85), (*root + out * 0.5, radius), (*root + out, radius * 0.35)],
                paint,
                part=f"ear{side}",
                line=1,
            )
            if inner:
                self.dye(
                    f"ear{side}",
                    root + out * 0.5 + (radius, 0, 0),
                    (radius * 0.8, radius * 0.55, length * 0.36),
                    inner,
                )

    def spots(self, part, paint, *places):
        for *centre, radius in places:
            self.dye(part, centre, (radius,) * 3, paint)

    def blade(self, points, width, paint, **options):
        """A leaf, feather or fin: a pointed sheet along a curve, `width` a vector across it."""
        spine = spline(points, 5)
        swell = np.sin(np.linspace(0.25, np.pi, len(spine)))[:, None] * width
        self.sheet([*(spine + swell), *(spine - swell)[::-1]], paint, **options)

    def spike(self, root, way, radius, paint, **options):
        self.tube(
            [
                (*root, radius),
                (*np.add(root, np.multiply(way, 0.5)), radius * 0.7),
                (*np.add(root, way), 0.4),
            ],
            paint,
            **{"line": 1} | options,
        )

    def hoop(self, centre, first, second, radius, paint, **options):
        """A ring spanned by two vectors."""
        turns = np.linspace(0, 2 * np.pi, 13)
        self.tube(
            [
                (
                    *np.add(centre, np.cos(a) * np.array(first) + np.sin(a) * np.array(second)),
                    radius,
                )
                for a in turns
            ],
            paint,
            **options,
        )

    def stone(self, centre, radius, paint="stone"):
        """A ball of flat facets."""
        ways = [way for way in np.ndindex(3, 3, 3) if sum(way) % 2 == 0]
        normals = unit(
            np.array(ways)
            - 1
            + np.random.default_rng(int(radius * 9)).uniform(-0.25, 0.25, (14, 3))
        )
        self.box(
            *np.subtract(centre, radius),
            *np.add(centre, radius),
            paint,
            [(n, centre + n * radius * 0.88) for n in normals],
        )


def _cell(build, limit, turn, pose, size):
    m = Creature(figure_camera(turn, 12, size=size, **BENDS[pose]), limit, pose, turn < 0)
    build(m)
    picture = m.render(80, 100, 40, 80, cast=False)
    foot = np.nonzero((picture >= 0).any(1))[0][-1] + 1
    return picture[foot - 60 : foot]


def _height(cell):
    return 60 - np.nonzero((cell >= 0).any(1))[0][0]


def sheet(build, limit):
    """Shrunk until the creature at rest keeps to its height."""
    sizes = np.arange(1, 0.5, -0.03)
    front = TURNS[limit]
    size = next(
        size for size in sizes if _height(_cell(build, limit, front, STANDING, size)) <= limit
    )
    wide, deep = (
        (_cell(build, limit, turn, STANDING, size) >= 0).any(0).sum()
        for turn in (front, OVER_THE_SHOULDER)
    )
    back = OVER_THE_SHOULDER if deep > wide * 0.8 else FROM_BEHIND
    return np.block(
        [[_cell(build, limit, turn, pose, size) for pose in POSES] for turn in (front, back)]
    )


def put(enemy, limit, *builds):
    for build in builds:
        enemy.picture(build.__name__, sheet(build, limit))
