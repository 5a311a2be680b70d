"""The English of the texts that stand in the code: a line is the Japanese, a TAB, the English."""

import dataclasses

from .model import Place
from .sheet import tsv_lines

SOFT_KEYS = "softkeys.tsv"


@dataclasses.dataclass(frozen=True)
class Translation:
    place: Place
    japanese: str
    english: str


def read(folder, errors):
    """Texts that hold TABs, such as the buttons of a question, are translated piece by piece."""
    translations = []
    for path in sorted(folder.glob("*.tsv")):
        for place, cells in tsv_lines(path):
            if len(cells) != 2 or not cells[0]:
                errors.append(place.error("write the Japanese text, one TAB, the English text"))
                continue
            japanese, english = (cell.split("\\t") for cell in cells)
            if len(japanese) != len(english):
                errors.append(place.error("both texts must hold the same number of \\t"))
                continue
            translations += [Translation(place, ja, en) for ja, en in zip(japanese, english) if ja]
    return translations


def files(translations):
    """Soft keys have words of their own, which are often shorter."""
    labels = [each for each in translations if each.place.path.name == SOFT_KEYS]
    others = [each for each in translations if each.place.path.name != SOFT_KEYS]
    made = {"text.txt": _lines(others), "softkey.txt": _lines(labels)}
    return {name: text.encode() for name, text in made.items() if text}


def _lines(translations):
    """Without a last line feed: the game would take the empty line for a row."""
    first = {}
    for each in translations:
        first.setdefault(each.japanese, each.english)
    return "\n".join(f"{japanese}\t{english}" for japanese, english in first.items())
