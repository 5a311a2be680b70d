"""What leads to what in a game, as rules between facts.

A fact is a row (met, owned or started) or a tuple such as ("cleared", area). Money, wood and levels
are left out: they come with time.
"""

import math
import typing

from .. import words
from ..released import events_of_the_code
from .courses import spots_of
from .events import MISSING_TOOLS, OPEN_A_MENU, callers

GAINED = ("area", "character", "chip", "event", "gear", "group", "item", "message", "news")
GAINED += ("research", "talk", "tool", "harvest", "skill", "monster")
LOOT_OF = {"open chest": "chest", "dig": "chest", "smash": "rock", "chop": "tree", "mow": "grass"}
STOCKS = {"stock gear": "equipment", "stock items": "items", "stock buildings": "chips"}


class Rule(typing.NamedTuple):
    needs: list
    gives: list
    least: int | None = None  # so many of the needs will do


def rules(world):
    for part in (_start, _events, _islands, _courses, _fights, _building, _shops, _trophies):
        yield from part(world)


def gains(phrases):
    facts = []
    for phrase in phrases:
        if phrase.island or phrase.verb in ("settle", "grow"):
            facts.append((phrase.verb, phrase.island or phrase.area))
        if phrase.investment:
            facts.append((phrase.investment, phrase.island))
        if phrase.course:
            facts.append(("open", phrase.course))
        facts += [row for slot in GAINED if (row := getattr(phrase, slot))]
    return facts


def _start(world):
    home = world.islands.where(kind="home")[0]
    yield Rule([], [home, *world.chips.where(known=True), *world.monsters.where(starter=True)])
    yield Rule([], world.search_events.where(number=0))
    yield Rule([], [item for item in world.items if item.owned])
    yield Rule([], [("open", course) for course in world.courses.where(hidden=False)])
    yield Rule([], [("chart", island) for island in world.islands.where(uncharted=False)])
    yield Rule([], [cell.chip for cell in world.maps[home] if not cell.region])
    for area in world.areas.where(island=home, becomes_land=True):
        yield Rule([("cleared", area)], [c.chip for c in world.maps[home] if c.region == area])


def _events(world):
    events = world.events
    waiting = {key: [("type", kind)] for key, kind in OPEN_A_MENU.items()}
    for tool in MISSING_TOOLS:
        waiting[f"{tool}_tobiran"] = [events[f"{tool}_add_talk"], events["build_research_house"]]
    by_tables_only = {"master_ok", *(f"{tool}_add_talk" for tool in MISSING_TOOLS)}
    by_code = events_of_the_code().keys() - by_tables_only
    for event in events:
        if event.key in by_code:
            yield Rule(waiting.get(event.key, []), [event])
        if event.terms:
            needs = [("cleared", term.area) for term in event.terms if term.area]
            needs += [row for term in event.terms if (row := term.event or term.island)]
            yield Rule(needs, [event])
        yield Rule([event], gains(event.commands))


def _islands(world):
    for island in world.islands:
        yield Rule([("chart", island), ("raise", island), ("kind", "raft")], [island])
        yield Rule([island], gains(island.sea_foes))
        yield Rule([island, ("kind", "balloon")], gains(island.sky_foes))
        cleared = [("cleared", area) for area in world.areas.where(island=island)]
        for milestone in island.cleared:
            least = math.ceil(len(cleared) * milestone.percent / 100)
            yield Rule(cleared, [milestone, milestone.event], least)
        yield Rule(cleared, [("cleared", island)])
        for milestone in island.achieved:  # any run earns marks
            yield Rule(cleared, [milestone, milestone.event], 1)
        for kind in words.INVESTMENTS:
            steps = world.investments.where(island=island, kind=kind)
            for before, step in zip([(kind, island), *steps], steps):
                yield Rule([before], [step, step.event])
        if island.kind != "home":
            finds = _times(world, lambda c: c.verb == "new guest" and c.island == island)
            for count, guest in enumerate(world.characters.where(island=island), 1):
                yield Rule(finds, [guest], count)


def _courses(world):
    for course in world.courses:
        area = course.area
        yield Rule([("open", course), area, area.island], [course, ("cleared", area)])
        yield Rule([course], gains(course.foes + course.foes_by_time))
        for spot in spots_of(course):
            yield Rule([course], [spot, *gains(spot.first + spot.otherwise)])
            drawn = [LOOT_OF[c.verb] for c in spot.then if c.verb in LOOT_OF]
            loot = [each for column in drawn for each in getattr(course.loot, column)]
            found = [command for command in spot.then if command.verb != "wear"] + loot
            yield Rule([course, *(term.tool for term in spot.terms)], gains(found))


def _fights(world):
    for group in world.groups:
        yield Rule([group], gains(group.members) + group.before + group.after)
    for monster in world.monsters:
        yield Rule([monster], [monster.skills, *gains(monster.drops + monster.skills.learns)])
    for gear in world.equipment:
        yield Rule([gear], [gear.skill])
        yield Rule([gear, *gains(gear.combined_with)], [gear.becomes])


def _building(world):
    for chip in world.chips:
        radiated = [("value", v) for v, n in chip.values.items() if n > 0 and not chip.gathers]
        yield Rule([chip], [("type", chip.type), chip.found, *radiated, *gains(chip.harvests)])
    for tool in world.tools:
        yield Rule([tool], [("kind", tool.kind)])
    for character in world.characters:
        yield Rule([character], [character.occupation])
    for rebuild in world.rebuilds:
        needs = [rebuild.before, *rebuild.beside]
        needs += [("value", v) for v, n in rebuild.values.items() if n > rebuild.before.values[v]]
        dweller = rebuild.dweller and (rebuild.dweller.occupation or rebuild.dweller.monster)
        yield Rule(needs + [dweller] if dweller else needs, [rebuild, rebuild.after])
    lab = world.events["build_research_house"]
    for research in world.research:
        stages = world.research_stages.where(research=research)
        for before, stage in zip([research, *stages], stages):
            yield Rule([lab, before], [stage, stage.event, *gains(stage.finds)])


def _shops(world):
    for verb, table in STOCKS.items():
        levels = _times(world, lambda command: command.verb == verb)
        for row in (row for row in world.tables[table] if row.shop_level is not None):
            yield Rule(levels, [("stocked", row)], row.shop_level)
            yield Rule([("type", "item_shop"), ("stocked", row)], [row])
    books = [world.items.where(type=kind)[0] for kind in ("level", "slot")]
    yield Rule([("type", "gold_shop")], books)


def _trophies(world):
    rescued = [c for c in world.characters if c.island.kind == "home" and c.number]
    counted = {
        "residents": rescued,
        "trophies": list(world.trophies),
        "kinds of gear": list(world.equipment),
        "kinds of item": list(world.items),
        "perfect areas": [("cleared", area) for area in world.areas],
    }
    for trophy in world.trophies:
        goal, gives = trophy.goal, [trophy, trophy.event]
        if goal.verb in counted:
            yield Rule(counted[goal.verb], gives, goal.count)
        elif goal.verb == "beat level":
            yield Rule([area for area in world.areas if area.level >= goal.level], gives, 1)
        else:
            yield Rule([("cleared", goal.island)] if goal.island else gains([goal]), gives)


def _times(world, wanted):
    """A fact for each time that such a command can run."""
    facts = []
    for event in world.events:
        if any(map(wanted, event.commands)):
            named_by = [caller for called, caller in callers(world) if called is event]
            facts += named_by if named_by and not event.once else [event]
    return facts
