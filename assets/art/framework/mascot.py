"""Our mascot: a hermit crab that carries its island along."""

from framework.pixel import Picture

LEGS = (9, 14, 21, 26)


def mascot(blink=False, claw=0, step=None, look=0, sway=0):
    """36 x 42, standing on its lower edge. `claw` lifts both claws. `step` 0 to 3 walks, `look` -1
    to 1 turns the eyes, and `sway` bends the palm."""
    p = Picture(36, 42)
    m = p.mask()
    bob = 1 if step in (1, 3) else 0

    p.solid((m.box(17, 9, 3, 10) | m.box(16, 13, 3, 6)).shift(0, bob), "wood", "plank", "bark")
    fronds = m.polygon((18, 8), (8, 4), (4, 9), (10, 7)) | m.polygon(
        (18, 8), (28, 4), (32, 9), (26, 7)
    )
    fronds |= m.polygon((18, 8), (10, 1), (6, 2), (12, 4)) | m.polygon(
        (18, 8), (26, 1), (30, 2), (24, 4)
    )
    fronds |= m.disc(18, 7, 4, 3)
    p.solid(fronds.shift(sway, bob), "leaf", "grass", "pine")
    p.fill((m.box(16, 9, 2, 2) | m.box(19, 10, 2, 2)).shift(0, bob), "amber")  # coconuts

    hill = m.disc(18, 28, 13, 12) - m.box(0, 29, 36, 14)
    p.solid(hill.shift(0, bob), "leaf", "grass", "pine", 2)
    p.solid(m.box(4, 26, 28, 4, 1).shift(0, bob), "sand", "beach", "dune")
    for x in (9, 15, 24):  # tufts
        p.fill(m.box(x, 21 + x % 3 + bob, 2, 1), "sprout")

    for i, x in enumerate(LEGS):
        lifted = step is not None and step % 2 == 0 and (i + step // 2) % 2 == 0
        p.solid(m.box(x, 36, 2, 2 if lifted else 4), "coral", "coral", "wine")
    p.solid(m.disc(18, 33, 12, 5).shift(0, bob), "coral", "salmon", "wine", 1)  # body
    for x, y in ((4, 32 - claw + bob), (31, 32 - claw + bob)):
        notch = m.polygon((x, y - 5), (x - 1, y), (x + 1, y))
        p.solid(m.disc(x, y, 4) - notch, "coral", "salmon", "wine")
    for x in (13, 22):  # eyes
        eye = m.disc(x, 31 + bob, 3, 3)
        p.fill(eye.grown(), "ink").fill(eye, "white")
        if blink:
            p.fill(eye, "coral").fill(m.box(x - 2, 31 + bob, 4, 1), "ink")
        else:
            p.fill(m.box(x - 1 + look, 30 + bob, 2, 3), "ink")
    smile = m.box(16, 35, 4, 1) | m.box(15, 34, 1, 1) | m.box(20, 34, 1, 1)
    p.fill(smile.shift(0, bob), "wine")
    return p
