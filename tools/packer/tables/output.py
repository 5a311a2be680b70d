"""The archives that the game reads, made of a world that has passed its checks."""

from ..numbers import numbers_in
from . import story, texts
from .model import Row, Text, Word
from .phrases import Phrase
from .sheets import SHEETS

BLANK_TALK = ([], [Text("…", "…")])
BLANK_EVENT = (False, [], [])
BLANK_SPOT = (False, [[9]], [], [], [], [])
LAST_PAGE = "-"  # the game draws its page about itself there
NOTES = "-"  # never shown, but the game reads the line


def archives(world, translations):
    """Archive -> file -> bytes. Every language but Japanese reads the English tables."""
    lines = _lines(world)
    return {
        "xls.dat": _tables(lines, "ja"),
        "English.lproj/xls.dat": _tables(lines, "en") | texts.files(translations),
        "skill.dat": _skill_effects(world),
        "map.dat": _island_maps(world),
        "worldmap.dat": {"map.map": _map(world.chart, "0,", "\n")},
    }


def fields(value, language):
    """A list begins with its length, a tuple does not. The game reads 0 as yes, -1 as none."""
    match value:
        case bool():
            return ["0" if value else "1"]
        case None:
            return ["-1"]
        case Row() | Word():
            return [str(value.number)]
        case int() | str():
            return [str(value)]
        case Text():
            return [getattr(value, language)]
        case Phrase():
            flat = fields(tuple(value.numbers), language)
            return [str(len(flat)), *flat]
        case list():
            flat = [field for item in value for field in fields(item, language)]
            return [str(len(value)), *flat]
    return [field for item in value for field in fields(item, language)]


def _lines(world):
    lines = {
        sheet.name: [sheet.line(row, world) for row in world.tables[sheet.name]]
        for sheet in SHEETS
        if sheet.line
    }
    events = max(numbers_in("events")["game"].values()) + 1
    return lines | {
        "talks": _without_gaps(world.talks, story.talk_line, BLANK_TALK),
        "events": _without_gaps(world.events, story.event_line, BLANK_EVENT, events),
        "search_events": _without_gaps(world.search_events, story.spot_line, BLANK_SPOT),
        "help": [(*(page.text for page in world.help), LAST_PAGE)],
        "recommendations": [],
        "notes": [NOTES],
    }


def _without_gaps(table, line, blank, least=0):
    rows = {row.number: row for row in table}
    count = max(least, max(rows, default=-1) + 1)
    return [line(rows[n]) if n in rows else (n, blank) for n in range(count)]


def _tables(lines, language):
    order = numbers_in("tables")["table"]
    names = sorted(order, key=order.get)
    made = {
        f"{name}.txt": "".join("\t".join(fields(line, language)) + "\n" for line in lines[name])
        for name in names
    }
    made |= {"scr.inf": "\n".join(made), "install.txt": ""}
    return {name: text.encode() for name, text in made.items()}


def _skill_effects(world):
    made = {f"{row.key}.txt": ",".join(fields(row.steps, None)) for row in world.skill_effects}
    made["list.inf"] = "\n".join(made)
    return {name: text.encode() for name, text in made.items()}


def _island_maps(world):
    made = {f"{island.key}.map": _map(grid, "", "\r\n") for island, grid in world.maps.items()}
    return made | {"list.inf": "\r\n".join(made).encode()}


def _map(grid, lead, line_end):
    lines = [f"{lead}{grid.height},{grid.width}"]
    lines += [",".join(fields((c.chip, c.height, c.region, c.labelled), None)) for c in grid]
    return line_end.join(lines).encode()
