"""The numbers by which the code knows things, read from the headers in game/numbers."""

import re
from functools import cache
from pathlib import Path

from .source import SourceError, read_text

FOLDER = Path(__file__).resolve().parents[2] / "game" / "numbers"
NAMESPACE = re.compile(r"namespace (?:game::)?(\w+?)_? \{")
CONSTANT = re.compile(r"\s+([A-Z][A-Z0-9_]*) = ([\d']+),")


@cache
def numbers_in(header):
    """Namespace -> name in lower case -> number: numbers_in("rows")["chips"]["lamp"] is 35."""
    path = FOLDER / f"{header}.h"
    groups, group = {}, {}
    for line_number, line in enumerate(read_text(path).split("\n"), 1):
        if opened := NAMESPACE.match(line):
            group = groups[opened[1]] = {}
        elif constant := CONSTANT.match(line):
            number = int(constant[2].replace("'", ""))
            if number in group.values():
                raise SourceError(path, line_number, f"{number} has a name already")
            group[constant[1].lower()] = number
    return {name: group for name, group in groups.items() if group}
