"""Work with tools and by hand: a wind-up, a quick blow, a held pose, a settling."""

from people import poses as p, props
from people.props import BACK, DOWN, FALLING, LEVEL, LOW, RAISED, bits, held
from people.staging import Beat
from studio.archive import at, centre
from studio.pixels import blank, colour


def wielding(tool, pose, attitude, mood="calm", *more):
    art = held(tool, attitude, pose.near_hand)
    return Beat(pose, mood, front=(art, *more), grips=True)


def ready(tool, ticks):
    return [wielding(tool, p.READY._replace(near_hand=(-6, -7)), FALLING)] * ticks


def blow(tool, ramp, wind, hold, attitude=LEVEL):
    """Takes wind + 1 + hold ticks."""
    return (
        [wielding(tool, p.WIND, RAISED)] * 2
        + [wielding(tool, p.WIND_FAR, RAISED, "straining")] * (wind - 2)
        + [wielding(tool, p.SWING, FALLING, "straining", props.smear())]
        + [
            wielding(tool, p.STRIKE, attitude, "straining", *[bits(ramp, age)] * (age < 4))
            for age in range(hold)
        ]
    )


def looped(beats, mark=12, back_to=0):
    return [*beats[:mark], beats[mark]._replace(mark=f"loop {back_to}"), *beats[mark + 1 :]]


def gather(tool, ramp):
    return ready(tool, 3) + blow(tool, ramp, 7, 6) + ready(tool, 3)


def blows(tool, ramp, ending=None):
    """The code lets a blow land at each jump back, so the loop ends on it."""
    return looped(ready(tool, 2) + blow(tool, ramp, 7, 2) + (ending or blow(tool, ramp, 4, 3)))


def smash():
    tool = props.HAMMER
    gasp = [
        wielding(tool, p.STRIKE, LEVEL, "shut", at(props.SWEAT, 6, -22 + t // 2)) for t in range(6)
    ]
    strain = [wielding(tool, p.WIND_FAR, RAISED if t < 4 else BACK, "straining") for t in range(10)]
    last = blow(tool, "gold", 2, 6)
    return blows(tool, "gold", gasp + ready(tool, 3) + last[:2] + strain + last[2:])


def build():
    return looped(
        ready(props.HAMMER, 1) + blow(props.HAMMER, "gold", 6, 4) + ready(props.HAMMER, 4)
    )


def spadeful(mark=None):
    """Ten ticks; the earth flies from the seventh."""
    tool = props.SHOVEL
    return (
        [wielding(tool, p.HEAVE._replace(near_hand=(-5, -10)), LOW)] * 3
        + [wielding(tool, p.STRIKE, LOW, "straining")] * 3
        + [wielding(tool, p.HEAVE, LEVEL, "calm", bits("rock", 0, -11, -8))._replace(mark=mark)]
        + [wielding(tool, p.HEAVE, LEVEL, "calm", bits("rock", age, -11, -8)) for age in (1, 2, 3)]
    )


def gather_shovel():
    return ready(props.SHOVEL, 1) + spadeful() * 2 + ready(props.SHOVEL, 3)


def dig():
    return spadeful("mark 0 0") * 2 + spadeful() + [Beat(p.ARMS_UP, "happy")] * 2


def gather_net():
    tool = props.NET
    creep = [
        wielding(tool, pose, RAISED) for pose in (p.WIND, p.WIND._replace(sink=1)) for _ in range(3)
    ]
    catch = wielding(tool, p.WIND, RAISED, "happy", centre(props.TWINKLE, 20, -24))
    return creep * 2 + blow(tool, "grass", 6, 5) + [catch] * 4


def gather_rod():
    def line(length):
        art = blank(1, length)
        art[:] = colour("snow4")
        return at(art, -15, -17)

    def waiting(dip):
        pose = p.READY._replace(near_hand=(-6, -8))
        return wielding(
            props.ROD, pose, FALLING, "calm", line(14 + dip), centre(props.FLOAT, -15, dip - 2)
        )

    def landing(height):
        pose = p.HEAVE._replace(near_hand=(-6, -9))
        fish = centre(props.FISH, -15, -height)
        return wielding(props.ROD, pose, FALLING, "happy", line(16 - height), fish)

    cast = blow(props.ROD, "sea", 5, 0)
    return (
        cast
        + [waiting(dip) for dip in (0, 0, 0, 0, 1, 0, 0, 0, 2, 1, 2, 2)]
        + [landing(height) for height in (4, 8, 11, 12, 11, 10, 10, 11, 10, 10)]
    )


def rummaging(ticks, ramp="grass"):
    return [
        Beat((p.REACH, p.REACH_AGAIN)[t // 4 % 2], front=(bits(ramp, t % 4, -11, -1),))
        for t in range(ticks)
    ]


def work_by_hand():
    return looped(rummaging(12, "sand") + [Beat(p.CROUCH)] * 2 + [Beat(p.STAND, "happy")] * 2)


def search():
    peering = [Beat(p.STAND)] * 3 + [Beat(p.NOD)] * 4 + [Beat(p.CROUCH)] * 2
    lifting = [Beat(p.REACH, "talking")] * 3 + [Beat(p.CROUCH, "straining")] * 4
    found = [Beat(p.LEAP, "happy", offset=(0, -y)) for y in (2, 3, 2)] + [
        Beat(p.ARMS_UP, "happy")
    ] * 5
    return looped(peering + rummaging(24) + lifting + found, 33, 17)


def watering(ticks):
    carry = [Beat(p.READY, front=(at(props.CAN, -14, -10),), grips=True)] * 2
    pour = [
        Beat(
            p.OFFER,
            "happy",
            front=(at(props.CAN_TILTED, -16, -13), at(props.DROPS[t // 2 % 2], -20, -5)),
        )
        for t in range(ticks - 4)
    ]
    return carry + pour + carry


def paddling(back, width=24, ticks=12):
    def beat(t):
        stroke = t * 4 // ticks
        pose = (p.PADDLE, p.PADDLE, p.PADDLE_BACK, p.PADDLE_BACK)[stroke]
        bob = int(stroke in (1, 2))
        hand = pose.near_hand[0], pose.near_hand[1] + bob
        oar = held(props.OAR, (LOW, DOWN, DOWN + 1, DOWN)[stroke], hand)
        afloat = props.wake(width, stroke), centre(props.raft(width), 0, bob - 1)
        return Beat(pose, "calm", afloat, (oar,), (0, bob), back, grips=True)

    return [beat(t) for t in range(ticks)]
