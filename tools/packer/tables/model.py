"""The world as the packer holds it: tables of rows whose cells point straight at other rows."""

import dataclasses
import difflib
import pathlib

from ..source import SourceError


class Mistake(Exception):
    """What is wrong with a few words. Whoever knows where they stand makes a SourceError of it."""

    @classmethod
    def unknown(cls, word, what, known):
        near = difflib.get_close_matches(word, known, 1)
        if near:
            return cls(f'"{word}" is not among {what}; is it "{near[0]}"?')
        choices = f": {', '.join(known)}" if len(known) <= 20 else ""
        return cls(f'"{word}" is not among {what}{choices}')


@dataclasses.dataclass(frozen=True)
class Place:
    path: pathlib.Path
    line: int = 0

    def error(self, text):
        return SourceError(self.path, self.line, text)


@dataclasses.dataclass(frozen=True)
class Text:
    ja: str
    en: str


class Word(str):
    """One of a fixed choice: checks compare the word, the game gets its number."""

    def __new__(cls, word, number):
        self = super().__new__(cls, word)
        self.number = number
        return self


class Row:
    """Has an attribute for each column once its cells are read."""

    role = picture = None

    def __init__(self, key, place, source):
        self.key, self.place, self.source = key, place, source
        self.number = None

    def error(self, text):
        return self.place.error(text)


class Table:
    """Rows by key, in the order of their sources."""

    def __init__(self, name, place):
        self.name, self.place = name, place
        self.rows = {}

    def __iter__(self):
        return iter(self.rows.values())

    def __getitem__(self, key):
        if key not in self.rows:
            raise Mistake.unknown(key, f"the {self.name}", self.rows)
        return self.rows[key]

    def add(self, row):
        if first := self.rows.get(row.key):
            where = f"{first.place.path.name}:{first.place.line}"
            raise row.error(f'"{row.key}" stands at {where} already; choose another key')
        self.rows[row.key] = row

    def where(self, **wanted):
        return [row for row in self if all(getattr(row, c) == v for c, v in wanted.items())]


class World:
    """Has an attribute for each table, and the maps."""

    def __init__(self):
        self.tables = {}
        self.maps = {}
        self.chart = None

    def add(self, table):
        self.tables[table.name] = table
        setattr(self, table.name, table)
