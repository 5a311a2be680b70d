"""The English of the texts that stand in the code: a line is the Japanese, a TAB, the English."""

import dataclasses
import re

from .model import Mistake, Place
from .sheet import tsv_lines

SOFT_KEYS = "softkeys.tsv"
FILLED_IN = re.compile(r"<\d>")


@dataclasses.dataclass(frozen=True)
class Translation:
    place: Place
    japanese: str
    english: str


def read(folder, errors):
    translations = []
    for path in sorted(folder.glob("*.tsv")):
        for place, cells in tsv_lines(path):
            try:
                translations += [Translation(place, ja, en) for ja, en in _pieces(cells)]
            except Mistake as mistake:
                errors.append(place.error(mistake))
    return translations


def files(translations):
    """Soft keys have words of their own, which are often shorter."""
    labels = [each for each in translations if each.place.path.name == SOFT_KEYS]
    others = [each for each in translations if each.place.path.name != SOFT_KEYS]
    made = {"text.txt": _lines(others), "softkey.txt": _lines(labels)}
    return {name: text.encode() for name, text in made.items() if text}


def _pieces(cells):
    """Texts that hold TABs, such as the buttons of a question, are translated piece by piece."""
    if len(cells) != 2 or not cells[0]:
        raise Mistake("write the Japanese text, one TAB, the English text")
    japanese, english = (cell.split("\\t") for cell in cells)
    if len(japanese) != len(english):
        raise Mistake("both texts must hold the same number of \\t")
    pieces = [(ja, en) for ja, en in zip(japanese, english) if ja]
    for ja, en in pieces:
        _check(ja, en)
    return pieces


def _check(japanese, english):
    if not english.strip():
        raise Mistake(f'the English of "{japanese}" is missing; add it')
    wanted, found = (sorted(set(FILLED_IN.findall(text))) for text in (japanese, english))
    if wanted != found:
        wanted, found = (" ".join(values) or "nothing" for values in (wanted, found))
        raise Mistake(f"the Japanese fills in {wanted}, the English {found}; let both be the same")


def _lines(translations):
    """Without a last line feed: the game would take the empty line for a row."""
    first = {}
    for each in translations:
        first.setdefault(each.japanese, each.english)
    return "\n".join(f"{japanese}\t{english}" for japanese, english in first.items())
