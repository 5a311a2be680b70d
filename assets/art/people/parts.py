"""What heads are put together from. Everything faces left; right is the mirror image."""

from typing import NamedTuple

from studio.pixels import grid


class Part(NamedTuple):
    """A grid that is centred on the face, 14 wide, and starts at its row `top`. The eyes are in rows
    7 and 8. A hat flattens the hair above the row `brim`."""

    top: int
    front: str
    back: str = ""  # the same as the front if empty; "." shows nothing
    brim: int = -99
    ramps: tuple = ()

    def __call__(self, *ramps):
        return self._replace(ramps=ramps)

    def art(self, back):
        return grid(back and self.back or self.front, *self.ramps)
