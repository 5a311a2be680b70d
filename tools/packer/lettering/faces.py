"""The game's typefaces by the names of their files."""

from dataclasses import dataclass

from . import drawings, japanese, latin


@dataclass(frozen=True)
class Face:
    height: int  # of a line, in dots
    ascent: int  # how many of them stand above the baseline
    x_fonts: tuple | None  # with the kanji, and with the half-width kana
    latin: dict
    close: bool = False  # the kana, each by its own width

    def letters(self):
        """Character -> (dots, how far the pen moves on)."""
        wide = japanese.x_letters(*self.x_fonts) if self.x_fonts else japanese.small_letters()
        return (japanese.closer(wide) if self.close else wide) | self.latin

    def closer_pairs(self, letters):
        """First letter -> those that stand a dot closer behind it."""
        return drawings.PAIRS | (japanese.closer_pairs(letters) if self.close else {})


FACES = {
    "dots-12": Face(12, 10, ("mplus_j12r", "mplus_h12r"), latin.TALL),
    "dots-12-bold": Face(12, 10, ("mplus_j12r", "mplus_h12r"), latin.BOLD),
    "dots-12-close": Face(12, 10, ("mplus_j12r", "mplus_h12r"), latin.TALL, close=True),
    "dots-10": Face(10, 9, ("mplus_j10r", "mplus_j10r"), latin.MEDIUM),
    "dots-10-bold": Face(10, 9, ("mplus_j10r", "mplus_j10r"), latin.SMALL_BOLD),
    "dots-10-close": Face(10, 9, ("mplus_j10r", "mplus_j10r"), latin.MEDIUM, close=True),
    "dots-8": Face(8, 7, None, latin.SMALL),
}
