"""The list files of an archive, which give its pictures, animations and sounds their numbers.

A line is "[NUMBER<tab>]FILE[,OPTION...]"; lines without a number get the smallest free ones. Files
that no list names are added behind, in the order of their names.
"""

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


class ListFile:
    """One list: its lines as they are packed, and the number of every file."""

    def __init__(self, path, kind):
        self.path, self.kind = path, kind
        self.lines, self._numbers = [], []  # the second holds (number or None, file) by line
        if path.exists():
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
        if number is not None and number in [taken for taken, _ in self._numbers]:
            raise SourceError(self.path, line, f"number {number} is taken twice")
        self.lines.append(text)
        self._numbers.append((number, file))

    def names(self, file):
        return any(self._plain(listed) == file.lower() for _, listed in self._numbers)

    def append(self, file, options=""):
        self.lines.append(file + options)
        self._numbers.append((None, file))

    def numbers(self):
        """The number of every file, as the program assigns them."""
        taken = {number for number, _ in self._numbers if number is not None}
        result, free = {}, 0
        for number, file in self._numbers:
            if number is None:
                while free in taken:
                    free += 1
                number = free
                taken.add(free)
            result.setdefault(self._plain(file), number)
        return result

    def check(self, files):
        """Every file must be there, but for those that a second archive brings ("../FILE")."""
        for _, file in self._numbers:
            if not file.startswith("..") and file.lower() not in files:
                raise SourceError(self.path, 0, f'the archive has no file "{file}"')

    def data(self):
        # Without a last line feed: an empty line would take a number.
        return "\n".join(self.lines).encode()

    @staticmethod
    def _plain(file):
        return re.sub(r"^\.\.[/\\](.*[/\\])?", "", file).lower()
