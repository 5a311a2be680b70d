"""Readers for the cells of a sheet. Each takes a cell's text and the world, and gives its value."""

import re
import typing

from ..numbers import numbers_in
from .model import Mistake, Text, Word

LIMITS = numbers_in("limits")["limits"]
# In hard mode a skill hits with up to 40 times its strength. What companions gain adds up, too.
STRENGTH = LIMITS["fighter"] // 40


class Span(typing.NamedTuple):
    low: int
    high: int


def number(least=0, most=LIMITS["count"]):
    def read(text, _world):
        if not re.fullmatch(r"-?\d+", text) or not least <= int(text) <= most:
            raise Mistake(f'"{text}" is no number from {least} to {most}')
        return int(text)

    return read


def span(least=0, most=LIMITS["count"]):
    """ "2-4", or "3" for 3-3."""
    end = number(least, most)

    def read(text, world):
        low, _, high = text.partition("-")
        result = Span(end(low, world), end(high or low, world))
        if result.low > result.high:
            raise Mistake(f'"{text}" runs backwards; put the lower number first')
        return result

    return read


def word(choices):
    def read(text, _world):
        if text not in choices:
            raise Mistake.unknown(text, "the choices", choices)
        return Word(text, choices[text])

    return read


def key_of(table):
    return lambda text, world: world.tables[table][text]


def optional(reader, default=None):
    """An empty cell is None, or reads as the text `default`."""
    return lambda text, world: reader(text or default, world) if text or default else None


def many(reader, least=0):
    """Values between commas."""

    def read(text, world):
        values = [reader(part.strip(), world) for part in text.split(",")] if text else []
        if len(values) < least:
            raise Mistake(f"needs at least {least}, with commas between them")
        return values

    return read


def amounts(names, amount):
    """ "food 4, wood 2": a number for each of the names, 0 for those left out."""

    def pair(text, world):
        name, _, value = text.partition(" ")
        return word(names)(name, world), amount(value, world)

    return lambda text, world: dict.fromkeys(names, 0) | dict(many(pair)(text, world))


def flag(text, _world):
    if text not in ("", "yes"):
        raise Mistake(f'"{text}" must be "yes" or nothing')
    return text == "yes"


def name(text, _world):
    if not re.fullmatch(r"[a-z][a-z0-9_]*", text):
        raise Mistake(f'"{text}" is no name; use small letters, digits and "_"')
    return text


class Bilingual:
    """Stands for the two columns NAME_ja and NAME_en."""

    def __init__(self, box):
        self.box = box

    def read(self, ja, en):
        for language, label, text in (("ja", "Japanese", ja), ("en", "English", en)):
            if not text:
                raise Mistake(f"the {label} text is missing")
            try:
                if language == "ja":
                    text = ja = self.box.break_japanese(text)
                self.box.check(text, language)
            except Mistake as mistake:
                raise Mistake(f"the {label} text {mistake}") from None
        return Text(ja, en)
