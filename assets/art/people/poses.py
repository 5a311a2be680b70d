"""Where feet and hands are, counted from the ground under a figure that faces left."""

from typing import NamedTuple

TOGETHER = (-3, -2), (0, -2)
APART = (-4, -2), (1, -2)
LUNGING = (-5, -2), (2, -2)
FOLDED = (-6, -2), (-3, -2)
TUCKED = (-4, -3), (2, -4)


class Pose(NamedTuple):
    far_hand: tuple = (-5, -7)
    near_hand: tuple = (3, -7)
    feet: tuple = TOGETHER
    lean: int = 0  # of the shoulders and the head; forwards is negative
    sink: int = 0


STAND = Pose()
BREATHE = Pose((-5, -6), (3, -6), sink=1)
STEP_FAR = Pose((-4, -6), (1, -6), ((-4, -2), (1, -4)), sink=1)
STEP_NEAR = Pose((-6, -7), (4, -7), ((-3, -4), (-1, -2)), sink=1)
CROUCH = Pose((-6, -5), (4, -5), APART, sink=2)
ARMS_UP = Pose((-9, -13), (7, -13), APART)
LEAP = Pose((-9, -14), (7, -14), TUCKED)
OFFER = Pose((-8, -9), (-4, -8), APART, lean=-1)
BOUND = Pose((-3, -5), (1, -5), FOLDED, sink=3)

READY = Pose((-5, -8), (-3, -7), APART)
WIND = Pose((-6, -9), (8, -10), APART, lean=1)
WIND_FAR = Pose((-6, -10), (9, -13), ((-5, -3), (1, -2)), lean=2)
SWING = Pose((-7, -10), (-8, -9), LUNGING, lean=-1)
STRIKE = Pose((-7, -6), (-6, -6), LUNGING, lean=-2, sink=1)
HEAVE = Pose((-6, -9), (-3, -8), APART, lean=1)

REACH = Pose((-9, -3), (-3, -5), APART, lean=-2, sink=2)
REACH_AGAIN = Pose((-7, -6), (-7, -3), APART, lean=-2, sink=3)

SIT = Pose((-6, -6), (1, -4), FOLDED, sink=3)
SIT_HOLDING = Pose((-7, -6), (-4, -5), FOLDED, sink=3)
SIT_BITING = Pose((-7, -7), (-4, -7), FOLDED, lean=-1, sink=3)
PADDLE = Pose((-4, -7), (-2, -7), APART, lean=-1, sink=1)
PADDLE_BACK = Pose((-2, -7), (2, -7), APART)

WAVE = Pose(near_hand=(8, -14))
WAVE_OUT = Pose(near_hand=(9, -11))
POINT = Pose((-9, -11))
SHOW = Pose((-8, -8))
HOLD = Pose((-7, -8), (3, -7))
CLAP = Pose((-5, -9), (-3, -9))
CLAP_OPEN = Pose((-8, -9), (1, -8))
NOD = Pose((-3, -6), (-1, -6), lean=-1, sink=1)
BOW = Pose((-3, -5), (-1, -5), lean=-2, sink=3)
