"""The folder of the game's sounds, whose list is written from game/numbers."""

from .needs import Needs
from .numbers import numbers_in
from .source import SourceError


def list_of(path):
    """The list file of the folder with these needs."""
    sounds = {need.constant.lower(): need.name for need in Needs(path).entries.values()}
    lines = []
    for constant, number in numbers_in("sounds")["game"].items():
        if constant not in sounds:
            raise SourceError(path, 0, f"no sound is the constant {constant.upper()}")
        lines.append(f"{number}\t{sounds[constant]}")
        if not path.with_name(sounds[constant]).exists():
            raise SourceError(path, 0, f"{sounds[constant]} is missing; assets/music/make plays it")
    return "\n".join(lines).encode()
