"""The list files of an archive, which give its pictures, animations and sounds their numbers.

A line is "[NUMBER<tab>]FILE[,OPTION...]"; lines without a number get the smallest free ones. Files
that no list names are added behind, in the order of their names.
"""

import dataclasses
import re

from .source import SourceError, lines_of

OPTIONS = {
    "img": re.compile(
        r"bin|res|pt|bi|tri|24|565|32|4444|q[+-]\d+|@\d*|e?\d+x\d+|.+\.pal", re.IGNORECASE
    ),
    "seb": re.compile(r"u|v|c\d+", re.IGNORECASE),
    "snd": re.compile(r"(?!)"),
}
HIGHEST_NUMBER = 9999


@dataclasses.dataclass(frozen=True)
class Entry:
    """A line of a list. One without a number gets the smallest free one."""

    line: int
    text: str
    number: int | None
    file: str


class ListFile:
    """One list, which may still grow."""

    def __init__(self, path, kind):
        self.path, self.kind = path, kind
        self.entries = []
        if path and path.exists():
            for line, text in lines_of(path):
                self._add(line, text)

    def _add(self, line, text):
        number, tab, entry = text.rpartition("\t")
        if tab and not (number.isdigit() and int(number) <= HIGHEST_NUMBER):
            raise SourceError(self.path, line, f'"{number}" is no number up to {HIGHEST_NUMBER}')
        file, *options = [part.strip() for part in entry.split(",")]
        for option in options:
            if not OPTIONS[self.kind].fullmatch(option):
                raise SourceError(self.path, line, f'there is no option "{option}"')
        number = int(number) if tab else None
        if number is not None and number in [earlier.number for earlier in self.entries]:
            raise SourceError(self.path, line, f"number {number} is taken twice")
        self.entries.append(Entry(line, text, number, file))

    def append(self, file, options=""):
        self.entries.append(Entry(0, file + options, None, file))

    def names(self, file):
        return any(self._plain(entry.file) == file.lower() for entry in self.entries)

    def numbers(self):
        """The number of every file, as the program assigns them."""
        taken = {entry.number for entry in self.entries if entry.number is not None}
        result, free = {}, 0
        for entry in self.entries:
            number = entry.number
            if number is None:
                while free in taken:
                    free += 1
                number = free
                taken.add(free)
            result.setdefault(self._plain(entry.file), number)
        return result

    def check(self, files):
        """Every file must be there, but for those that a second archive brings ("../FILE")."""
        for entry in self.entries:
            if not entry.file.startswith("..") and entry.file.lower() not in files:
                raise SourceError(self.path, entry.line, f'there is no file "{entry.file}"')

    def data(self):
        # Without a last line feed: an empty line would take a number.
        return "\n".join(entry.text for entry in self.entries).encode()

    @staticmethod
    def _plain(file):
        return re.sub(r"^\.\.[/\\](.*[/\\])?", "", file).lower()
