"""Tools, camp things and the raft: the same for everybody."""

import numpy as np

from studio.archive import at, centre, foot
from studio.pixels import CLEAR, blank, colour, figure, grid, outlined, padded, paste, shadow

GRIP = "x"
# In eighths of a turn, from a tool held back over the shoulder to one that points at the ground.
BACK, RAISED, UPRIGHT, FALLING, LEVEL, LOW, DOWN = range(-2, 5)

# Upright with the edge to the left, and the same tilted forwards. Ramps: steel, wood, a third.
HATCHET = (
    "54..d. 544332 544332 543.d. 5...d. ....d. ....d. ....c. ....x. ....c.",
    "...3.... ..d32... .4433... 5443d... .544.d.. ..55..c. .......x",
)
HAMMER = (
    "4554443 4443332 3332221 ...d... ...d... ...d... ...c... ...x... ...c...",
    "...54... ..5443.. .54432.. 5443d... 4332.d.. .32...c. .......x",
)
SICKLE = (
    "..5544. .54..43 5.....3 5.....3 .....32 .....d. .....x. .....c.",
    "..5443.. .54..33. 54....2. 5....2.. 5.....d. .5.....x",
)
SHOVEL = (
    "..5.. .544. 54432 54332 44322 ..d.. ..d.. ..d.. ..x.. ..c.. .ddc.",
    "5544...... 54433..... 44332..... .332d..... .....d.... ......d... .......x.. ........cd ........c.",
)
NET = (
    ".EDDC. E5454C D4545C D5454C D4543C .DCCB. ...d.. ...d.. ...d.. ...d.. ...c.. ...x.. ...c..",
    ".EDDC...... E5454C..... D4545C..... D5454C..... D4543C..... .DCCBd..... ......d.... .......d... ........c.. .........x. ..........c",
)
ROD = (
    "e e e e d d d d d c c x c",
    "e......... .e........ ..e....... ...d...... ....d..... .....d.... ......c... .......c.. ........x. .........c",
)
OAR = (
    ".E. FED EED EDC .d. .d. .d. .d. .d. .x. .c.",
    "FED...... EEDC..... .DCd..... ....d.... .....d... ......d.. .......x. ........c",
)


def held(tool, attitude, hand):
    text = tool[attitude % 2]
    art = outlined(padded(grid(text.replace(GRIP, "c"), "stone", "wood", "teal")))
    grip = np.pad([[letter == GRIP for letter in row] for row in text.split()], 1)
    art, grip = (np.rot90(array, attitude // 2) for array in (art, grip))
    y, x = np.argwhere(grip)[0]
    return at(art, hand[0] - x, hand[1] - y)


def smear(radius=17, first=100, last=185):
    """The trail of a blow, widest at its end; angles in degrees."""
    y, x = np.mgrid[-radius:radius, -radius:radius] + 0.5
    along = (np.degrees(np.arctan2(-y, x)) % 360 - first) / (last - first)
    depth = radius - np.hypot(x, y)
    inside = (along > 0) & (along < 1) & (depth > 0) & (depth < 0.7 + 3 * along)
    return centre(np.where(inside, colour("snow5") - 2 * (depth > 2), CLEAR), -3, -8)


def bits(ramp, age, x=-14, y=-3):
    """Chips that fly from a blow; `age` runs from 0 to 3."""
    art = blank(24, 16)
    for speed, rise in ((-2.4, 3.6), (-0.6, 5), (1.6, 4.2)):
        t = age + 1
        chip = grid("54 32" if age < 2 else "4 2", ramp)
        paste(art, chip, round(11 + speed * t), round(13 - rise * t + 0.7 * t * t))
    return at(art, x - 12, y - 14)


def ripple(step):
    y, x = np.mgrid[-4:4, -10:10] + 0.5
    reach = np.hypot(x / (7.5 + step), y / (2.6 + step / 2))
    foam = (reach < 1) & (reach > 0.68) & ((y > 0) | (abs(x) > 5))
    return centre(np.where(foam, colour("snow5" if step < 1 else "sea5"), CLEAR), 0, -2)


def raft(width):
    """Three logs with their cut ends to the left, lashed twice."""
    art = blank(width, 9)
    for row in range(3):
        log = np.repeat(grid("4 3 1", "wood"), width - 5, 1)
        log[1, 5 + 2 * row :: 9] = colour("wood2")
        log[:2, [4, -5]] = colour("sand5"), colour("sand4")
        log[:, :2] = grid("54 43 21", "sand")
        paste(art, log, 3 - row, row * 2 + 1)
    return outlined(art)


def wake(width, step):
    art = blank(width + 6, 3)
    x = np.arange(width + 6)
    art[0, (x < 5) | (x > width)] = colour("sea5")
    art[1, (x - 2 * step) % 8 < 5] = colour("snow5")
    art[2, (x - 2 * step) % 8 == 6] = colour("sea5")
    return centre(art, 0, 3)


def tent():
    """Its dark inside, and the canvas with an opening through which that shows."""
    y, x = np.mgrid[:19, -15:17] + 0.5
    front = abs(x + 3) < 1 + y * 0.62
    side = (x > -3) & (x < 5 + y * 0.62) & ~front & (y > 1)
    door = (abs(x + 3) < (y - 4) * 0.75) & (abs(x + 3) < 6.5) & (y < 18)
    art = np.where(front, colour("orange4") - (x > -3), CLEAR)
    art = np.where(
        side, np.where((x - y * 0.62 + 1) % 6 < 2, colour("cream3"), colour("orange2")), art
    )
    art[
        front & np.roll(door, -1, 0) | front & np.roll(door, 1, 1) | front & np.roll(door, -1, 1)
    ] = colour("cream5")
    art = outlined(padded(art))
    door = np.pad(door, 1)
    return foot(np.where(door, colour("wood0"), CLEAR), 1, 1), foot(
        np.where(door, CLEAR, art), 1, 1
    )


def snore(age, x, y):
    small, big = figure("5555 ..55 44.. 4444", "snow"), figure(
        "55555 ...55 ..5.. 44... 44444", "snow"
    )
    art = paste(blank(14, 14), small, 0, 8 - age % 2)
    return at(paste(art, big, 6 + age % 2, 3 - age) if age > 1 else art, x, y - 14)


SHADE = centre(shadow(14)[[0, 1, 3, 5, 6]], 0, -1)
SMALL_SHADE = centre(shadow(10)[[0, 1, 3, 4]], 0, -1)
CAN = figure(
    ".......222. 5.....2...2 44..4554432 .44.4443322 ..444433322 ....443332. ....333222.", "teal"
)
CAN_TILTED = figure(
    "......222.. .....2...2. .....45432. ....4544332 ..444443332 544.443322. 4....3322..", "teal"
)
DROPS = [
    grid(text, "sea")
    for text in ("....5 ..5.4 ..4.. 5..5. 4..4. .5...", "...5. ...4. .5..5 .4..4 ..5.. 5.4.5")
]
FIRES = [
    outlined(padded(grid(f"{flames} .ed3443de. dcbcddcbcb", "orange", "wood")))
    for flames in (
        "....3..... ...343.3.. ..34543... ..345543..",
        ".....3.... ..3.343... ..34543... ..355543..",
        "...3...... ...33..3.. ..345433.. ..345543..",
    )
]
POT = figure(".3eededd2. 3444433322 .43333221. .33332221. ..222211..", "coal", "gold")
STEAM = [grid(text, "snow") for text in (".5... 5..5. .5..5 ...5.", "5..5. .5..5 5..5. .....")]
BOWL = figure(".eedd. 554443 .4332.", "snow", "gold")
SNACKS = [
    figure(text, "red", "cream", "leaf")
    for text in (
        "..D.. 45332 44332 33322 .222.",
        "..D.. 453e. 44e.. 333e. .222.",
        "..D.. .e3e. ..e.. .efe. .222.",
    )
]
ROPE = grid(".00000000. 0443443420 .11111111. 0434434320 .00000030. .......0..", "wood")
SWEAT = figure(".5 55 44", "sea")
BLANKETS = [
    figure(
        f"{top} ff4d44d43d32. fedEddEdcDcc2 ee3c33c32c221 dd22222222211", "teal", "cream", "gold"
    )
    for top in (".f4444....... ff4d44d433...", ".f44443...... .f444d4433... ff4d44d4333..")
]
TWINKLE = grid("..5.. ..5.. 55w55 ..4.. ..4..", "gold")
FLOAT = figure(".3. 443 dcc", "orange", "gold")
FISH = figure(".4433.d 4#433dd .5554.d", "blue", "orange")
