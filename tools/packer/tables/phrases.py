"""Rows of numbers written in words, such as "give item biscuit 3".

A grammar leads from a pattern to the numbers that the game reads. In the pattern, {slot} is a word
that SLOTS knows how to read; among the numbers, a slot's name stands for its value.
"""

import difflib

from ..numbers import numbers_in
from . import words
from .cells import LIMITS, key_of, number, span, word
from .model import Mistake

_OFFSET = number(-240, 240)
SLOTS = {
    "area": key_of("areas"),
    "character": key_of("characters"),
    "chip": key_of("chips"),
    "client": key_of("clients"),
    "course": key_of("courses"),
    "event": key_of("events"),
    "gear": key_of("equipment"),
    "group": key_of("groups"),
    "harvest": key_of("harvests"),
    "island": key_of("islands"),
    "item": key_of("items"),
    "message": key_of("messages"),
    "monster": key_of("monsters"),
    "news": key_of("news"),
    "occupation": key_of("occupations"),
    "research": key_of("research"),
    "skill": key_of("skills"),
    "spot": key_of("search_events"),
    "talk": key_of("talks"),
    "tool": key_of("tools"),
    "attribute": word(words.ATTRIBUTES),
    "comparison": word(words.COMPARISONS),
    "deed": word(words.DEEDS),
    "feeling": word(words.FEELINGS),
    "investment": word(words.INVESTMENTS),
    "points": word(words.POINTS),
    "time": word(words.TIMES_OF_DAY),
    "effect": lambda text, world: word(numbers_in("world_animations")["effect"])(text, world),
    "amount": number(),
    "count": number(1),
    "ticks": number(1),
    "frames": number(1, LIMITS["animation"]),
    "chance": number(0, 100),
    "percent": number(0, 100),
    "level": number(1, 99),
    "rank": number(0, 4),
    "month": number(1, 12),
    "hour": number(0, 23),
    "range": span(),
    "dx": number(0, 240),
    **dict.fromkeys(("x", "y", "to_x", "to_y", "via_x", "via_y"), _OFFSET),
}


class Phrase:
    """Has an attribute for each slot of its pattern; any other slot is None."""

    def __init__(self, verb, values, template):
        self.verb = verb
        self.numbers = [values[part] if isinstance(part, str) else part for part in template]
        self.place = None
        vars(self).update(values)

    def __getattr__(self, slot):
        if slot not in SLOTS:
            raise AttributeError(slot)
        return None


class Grammar:
    """A reader of cells and script lines. Of the patterns that fit, the first one counts."""

    def __init__(self, forms):
        self.forms = forms
        self._patterns = [(pattern.split(), template) for pattern, template in forms.items()]

    def __call__(self, text, world):
        given = text.split()
        for pattern, template in self._patterns:
            if len(pattern) == len(given) and all(map(_fits, pattern, given)):
                slots = [(p[1:-1], g) for p, g in zip(pattern, given) if p[0] == "{"]
                values = {slot: SLOTS[slot](g, world) for slot, g in slots}
                return Phrase(_verb(pattern), values, template)
        nearest = difflib.get_close_matches(text, self.forms, 3, cutoff=0)
        raise Mistake(f'can\'t read "{text}"; the nearest forms are: {" · ".join(nearest)}')

    def behind(self, lead, *numbers):
        """The same forms with something in front."""
        return {f"{lead} {pattern}": (*numbers, *rest) for pattern, rest in self.forms.items()}


def listed(*patterns):
    """A grammar whose numbers are its slots, in the order in which they are written."""
    return Grammar({p: [part[1:-1] for part in p.split() if part[0] == "{"] for p in patterns})


def _fits(expected, given):
    if expected == "{points}":  # stands where other forms have a fixed word
        return given in words.POINTS
    return expected[0] == "{" or expected == given


def _verb(pattern):
    """The first run of fixed words."""
    fixed = " ".join("|" if part[0] == "{" else part for part in pattern)
    return fixed.lstrip("| ").partition("|")[0].strip()


LOOT = Grammar(
    {
        "item {item}": (1, "item"),
        "gear {gear}": (2, "gear"),
        "building {chip}": (3, "chip"),
        "money {amount}": (4, "amount"),
        "fight {group}": (5, "group"),
        "research {research}": (6, "research"),
        "{points} {range}": (0, "points", "range"),
    }
)
LOOT_BY_CHANCE = Grammar(LOOT.behind("{chance}", "chance"))
