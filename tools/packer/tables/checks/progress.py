"""The proof that a new game leads to everything, and to some things only in the right order."""

import collections

from . import unlocks
from .events import OPEN_A_MENU

EARNED = """
    areas courses islands investments research research_stages tools trophies rebuilds harvests
    monsters groups skills skill_groups items equipment events search_events talks messages news
""".split()
SCREENS = {
    **{f"the {kind.replace('_', ' ')}": ("type", kind) for kind in OPEN_A_MENU.values()},
    "the dojo": ("type", "dojo"),
    "the world map": ("kind", "raft"),
    "the choice of vehicle": ("kind", "balloon"),
    "swapping": ("kind", "swapping"),
}
# A command, and what must have happened to its island before it.
FOLLOWS = {
    "raise": "chart",
    "start ship": "new guest",
    "start car": "new guest",
    "start train": "new guest",
    "start aircraft": "new guest",
    "better car": "start car",
    "better train": "start train",
    "better aircraft": "start aircraft",
}


class Game:
    def __init__(self, world):
        self._rules = list(unlocks.rules(world))
        self._needed_by = collections.defaultdict(list)
        for index, rule in enumerate(self._rules):
            for fact in set(rule.needs):
                self._needed_by[fact].append(index)
        self._needs = [len(set(r.needs)) if r.least is None else r.least for r in self._rules]

    def reaches(self, without=()):
        """All facts of a player who does everything but what would give one of `without`."""
        lacking = list(self._needs)
        ready = [index for index, count in enumerate(lacking) if count == 0]
        facts, without = set(), set(without)
        while ready:
            gives = self._rules[ready.pop()].gives
            for fact in set(gives) - facts if without.isdisjoint(gives) else ():
                facts.add(fact)
                for index in self._needed_by.get(fact, ()):
                    lacking[index] -= 1
                    if lacking[index] == 0:
                        ready.append(index)
        return facts


def check(world):
    game = Game(world)
    yield from _everything_can_be_had(world, game.reaches())
    yield from _commands_come_in_order(world, game)
    yield from _the_raft_comes_first(world, game)


def _everything_can_be_had(world, facts):
    chips = [cell.chip for grid in world.maps.values() for cell in grid]
    scenery = {*chips, *(chip.cliff for chip in world.chips), *world.chips.where(demolishes=True)}
    rows = [row for name in EARNED for row in world.tables[name]]
    rows += [chip for chip in world.chips if chip not in scenery]
    rows += [each for each in world.characters if each.island.kind != "home"]
    for row in rows:
        if row not in facts:
            yield row.error("nothing leads here from a new game; let something give or open it")
    for screen, fact in SCREENS.items():
        if fact not in facts:
            yield world.events.place.error(f"nothing leads to {screen} from a new game")


def _commands_come_in_order(world, game):
    gains_of = {event: set(unlocks.gains(event.commands)) for event in world.events}
    for event in world.events:
        for index, command in enumerate(event.commands):
            done = set(unlocks.gains(event.commands[:index]))
            for what, facts in _due_before(command, world):
                earlier = [row for row, gains in gains_of.items() if not gains.isdisjoint(facts)]
                if done.isdisjoint(facts) and event in game.reaches(without=earlier + facts):
                    yield command.place.error(f"this can come before {what}; let it wait for that")


def _due_before(command, world):
    earlier = FOLLOWS.get(command.verb)
    if earlier and (earlier != "chart" or command.island.uncharted):
        yield f'"{earlier} {command.island.key}"', [(earlier, command.island)]
    if command.verb == "settle":
        yield f"{command.area.key} is cleared", [("cleared", command.area)]
    if command.verb == "start aircraft":  # its guests leave by ship or car, or wait for ever
        for verb in ("start ship", "start car"):
            yield f'any "{verb}"', [(verb, island) for island in world.islands]


def _the_raft_comes_first(world, game):
    ashore = game.reaches(without=world.tools.where(kind="raft"))
    for tool in world.tools:
        if tool.kind in ("balloon", "flying_suit") and tool in ashore:
            yield tool.error("only the raft opens the world map; let this come after it")
