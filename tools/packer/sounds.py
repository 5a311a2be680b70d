"""The folder of the game's sounds, whose list is written from game/numbers."""

from pathlib import Path

from .needs import Needs
from .numbers import numbers_in
from .source import SourceError

SILENCE = Path(__file__).with_name("silence.ogg")


def list_and_stand_ins(path, stand_ins):
    """The files that the folder with these needs lacks, by name."""
    sounds = {need.constant.lower(): need.name for need in Needs(path).entries.values()}
    made, lines = {}, []
    for constant, number in numbers_in("sounds")["game"].items():
        if constant not in sounds:
            raise SourceError(path, 0, f"no sound is the constant {constant.upper()}")
        lines.append(f"{number}\t{sounds[constant]}")
        if not path.with_name(sounds[constant]).exists():
            stand_ins.append(f"{path.parent.name}/{sounds[constant]}")
            made[sounds[constant]] = SILENCE.read_bytes()
    return made | {"snd.txt": "\n".join(lines).encode()}
