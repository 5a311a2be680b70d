"""The rows that players' saves may hold, by number. They keep that number for good.

Sheets are numbered by their lines and held to the list. The story's rows may stand anywhere in its
files: they take their numbers from the code or the list, and new ones the first that is free.
"""

import itertools

from ..numbers import numbers_in
from .sheet import tsv_lines

FILE = "released.tsv"
HEAD = "# Written by tools/release-tables: table, number, key, and what else a save relies on.\n"
STORY = ("events", "search_events", "talks")
NOT_IN_SAVES = ("help", "investments", "loot", "research_stages", "tool_levels")


def read(folder):
    """Table -> key -> (place, number, shape)."""
    listed = {}
    for place, cells in tsv_lines(folder / FILE) if (folder / FILE).exists() else ():
        if len(cells) not in (3, 4) or not cells[1].isdigit():
            raise place.error("this file is not for editing; take it back to its last state")
        table, number, key, *shape = cells
        listed.setdefault(table, {})[key] = (place, int(number), "".join(shape))
    return listed


def events_of_the_code():
    return {name.removeprefix("ev_"): n for name, n in numbers_in("events")["game"].items()}


def number_the_story(world, listed):
    for name in STORY:
        fixed = events_of_the_code() if name == "events" else numbers_in("rows").get(name, {})
        given = {key: entry[1] for key, entry in listed.get(name, {}).items()} | fixed
        taken = set(given.values())
        free = (number for number in itertools.count() if number not in taken)
        for row in world.tables[name]:
            row.number = given[row.key] if row.key in given else next(free)


def _shared_numbers(table):
    """The code may ask for a number that the list has given to another row."""
    holders = {}
    for row in table:
        holder = holders.setdefault(row.number, row)
        if holder is not row:
            yield row.error(
                f'this shares number {row.number} with "{holder.key}"; '
                "give the newer one a free number in game/numbers/"
            )


def check(world, listed):
    for name in STORY:
        yield from _shared_numbers(world.tables[name])
    for name, entries in listed.items():
        table = world.tables[name]
        for key, (place, number, shape) in entries.items():
            row = table.rows.get(key)
            if not row and name != "talks":  # a talk that is gone leaves a blank one
                yield place.error(f'saves know "{key}" of the {name}; put it back')
            elif row and row.number != number:
                yield row.error(f"saves know this as row {number}; add new rows at the end")
                break
            elif row and _shape(world, name, row) != shape:
                yield row.error(f"saves rely on {shape}; now it is {_shape(world, name, row)}")


def text(world):
    lines = (
        f"{name}\t{row.number}\t{row.key}\t{_shape(world, name, row)}".rstrip() + "\n"
        for name, table in sorted(world.tables.items())
        if name not in NOT_IN_SAVES
        for row in sorted(table, key=lambda row: row.number)
    )
    return HEAD + "".join(lines)


def _shape(world, table, row):
    if table != "islands":
        return ""
    size = f"{world.maps[row].width}x{world.maps[row].height}"
    return f"a map of {size} and {len(row.achieved)}+{len(row.cleared)} milestones"
