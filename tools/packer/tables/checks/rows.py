"""The rows that the code asks for by number or by kind."""

from ...numbers import numbers_in
from .. import words

MANUAL_PAGES = 34  # the game adds one and drops a 36th
STAGES = 14


def rows_stand_where_the_code_looks(world):
    for name, wanted in numbers_in("rows").items():
        table = world.tables.get(name, ())
        for role, number in wanted.items() if table else ():
            if not any(row.number == number and role in (row.key, row.role) for row in table):
                yield table.place.error(f'row {number}, from 0, must have key or role "{role}"')


def every_kind_is_there(world):
    if len(world.stages.rows) != STAGES:
        yield world.stages.place.error(f"the game has pictures for exactly {STAGES} stages")
    if len(world.islands.where(kind="home")) != 1:
        yield world.islands.place.error('exactly one island must be of the kind "home"')
    if len(world.monsters.where(starter=True)) < 2:
        yield world.monsters.place.error("a new game needs at least two starters")
    for route in words.ROUTES:
        if not world.vehicles.where(route=route, level=0):
            yield world.vehicles.place.error(f"add a vehicle of level 0 for the route {route}")
    for kind in ("sea", "road", "bus_stop", "station"):
        if not world.chips.where(type=kind):
            yield world.chips.place.error(f"add a chip of the type {kind}")
    for kind in ("level", "slot"):
        if not world.items.where(type=kind):
            yield world.items.place.error(f"the medal shop needs an item of the type {kind}")


def the_manual_is_shown_whole(world):
    for page in world.help:
        if page.number == MANUAL_PAGES:
            yield page.error(f"the manual holds {MANUAL_PAGES} pages; join two")
        if ";" in page.text.ja + page.text.en:
            yield page.error('the game shows ";" as ","; write it another way')


CHECKS = (rows_stand_where_the_code_looks, every_kind_is_there, the_manual_is_shown_whole)
