"""Walking, eating, sleeping and joy."""

from people import poses as p, props
from people.props import SHADE, SMALL_SHADE
from people.staging import LYING, Beat
from studio.archive import at, centre, foot, slowed


def walk(back):
    return slowed(
        [Beat(pose, back=back) for pose in (p.STAND, p.STEP_FAR, p.STAND, p.STEP_NEAR)], 3
    )


def look(back):
    return [
        Beat(back=back),
        Beat(p.BREATHE, back=back),
        Beat(mood="glancing", back=back),
        Beat(p.NOD, back=back),
    ]


def wading(beats):
    return [
        beat._replace(
            behind=(), front=(props.ripple(t * 2 // len(beats)),), offset=(0, 3), waterline=4
        )
        for t, beat in enumerate(beats)
    ]


def stand():
    return (
        [Beat()] * 10
        + [Beat(p.BREATHE)] * 6
        + [Beat(p.BREATHE, "shut")] * 2
        + [Beat(p.BREATHE)] * 2
    )


def cheer():
    flight = [Beat(p.LEAP, "happy", (SMALL_SHADE,), offset=(0, -y)) for y in (2, 4, 5, 5, 4, 2)]
    crouch = Beat(p.CROUCH, "happy")
    return [Beat(), crouch, crouch, *flight, crouch] + [Beat(p.ARMS_UP, "happy")] * 2


def mouthful(food, after):
    """Ten ticks."""
    return (
        [Beat(p.SIT_HOLDING, "talking", front=(centre(food, -7, -7),))] * 2
        + [Beat(p.SIT_BITING, "shut", front=(centre(food, -6, -9),))] * 3
        + [
            Beat(p.SIT_HOLDING, mood, front=(centre(after, -7, -6),))
            for mood in slowed(["shut", "happy"], 3)[1:]
        ]
    )


def eat():
    whole, bitten, core = props.SNACKS
    meal = mouthful(whole, bitten) + mouthful(bitten, bitten) + mouthful(bitten, core)
    return (
        [Beat(p.SIT_HOLDING, front=(centre(whole, -7, -6),))] * 4
        + meal
        + [Beat(p.SIT, "happy")] * 6
    )


def cook():
    def at_fire(t, beat):
        hearth = (
            foot(props.FIRES[t // 2 % 3], -17, 1),
            foot(props.POT, -17, -5),
            foot(props.STEAM[t // 4 % 2], -17, -12),
        )
        return beat._replace(behind=(SHADE, *hearth), mark="glow 280 at -19 -8")

    beats = [Beat(p.SIT)] * 10 + mouthful(props.BOWL, props.BOWL) * 3
    return [at_fire(t, beat) for t, beat in enumerate(beats)]


def sleep():
    return [
        Beat(
            None,
            LYING,
            (),
            (foot(props.BLANKETS[t // 20], 6, 1), props.snore(t // 10, 2, -9)),
            (-7, 12),
        )
        for t in range(40)
    ]


def sleep_in_tent():
    inside, canvas = (art._replace(y=art.y - 7) for art in props.tent())
    return [
        Beat(
            None,
            "shut",
            (inside,),
            (canvas, props.snore(t // 6 % 4, 9, -20)),
            (-2, 2 + t // 12 % 2),
            face_only=True,
        )
        for t in range(48)
    ]


def tied_up():
    def beat(x, mood, drop):
        extras = [at(props.SWEAT, 7, drop - 20)] * (drop > 0)
        return Beat(p.BOUND, mood, front=(at(props.ROPE, x - 5, -7), *extras), offset=(x, 0))

    wriggle = [beat(x, "straining", 0) for x in (-1, -1, 1, 1, -1, -1)]
    return [beat(0, "troubled", t // 3) for t in range(10)] + wriggle
