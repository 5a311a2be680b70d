"""Buildings, rebuilds, tools and research."""

from ..story import commands_of

DWELLINGS = ("home", "monster_house")
WAYS_IN = ("pier", "wharf", "bus_stop", "station", "rail", "paved_road")
LEAST_HEALING = 3
LAST_CLIFF = 127
MOST_CART_PLACES = 6
LEAST_MEAL = 30
MEETING_LEVELS = 3


def a_new_game_can_build(world):
    demolishing = world.chips.where(demolishes=True)
    if len(demolishing) != 1 or demolishing[0].stands != "ground":
        yield world.chips.place.error('exactly one chip demolishes, and it stands as "ground"')
    known = world.chips.where(known=True, counted=False, demolishes=False)
    if sum(chip.tab == "works" for chip in known) < 2:
        yield world.chips.place.error('the tab "works" needs two known chips')
    offered = {chip.type for chip in known}
    offered |= {each.harvest.type for chip in known for each in chip.harvests}
    for needed in (*DWELLINGS, "food", "wood"):
        if needed not in offered:
            yield world.chips.place.error(f"make a chip for {needed} known, and not counted")


def chips_are_sound(world):
    for chip in world.chips:
        if chip.cliff.type != "cliff" or chip.cliff.number > LAST_CLIFF:
            yield chip.error(f"its cliff must be of that type, in a row up to {LAST_CLIFF}")
        if chip.type in WAYS_IN and chip.stands != "fixed":
            yield chip.error('guests could be cut off; let it stand "fixed"')
        if (chip.shop_level is None) != (chip.price is None):
            yield chip.error("fill in both shop_level and price, or neither")
        if chip.harvests and not chip.harvest_work:
            yield chip.error("a work place needs harvest_work")


def resting_ends(world):
    lived_in = [chip for chip in world.chips if chip.type in DWELLINGS]
    for chip in lived_in:
        lived_in += {r.after for r in world.rebuilds.where(before=chip)} - set(lived_in)
        if chip.healing < LEAST_HEALING:
            yield chip.error(f"who lives here rests for ever; give it healing {LEAST_HEALING}")


def rebuilds_stand(world):
    for rebuild in world.rebuilds:
        before, after = rebuild.before, rebuild.after
        if all(least > 0 for least in rebuild.values.values()):
            yield rebuild.error("the Rebuild Book has room for three values; drop one")
        for value in (value for value, least in rebuild.values.items() if least):
            if not (before.gathers and after.gathers):
                yield rebuild.error(f"only a chip that gathers gains {value}; use beside")
            elif after.values[value] < before.values[value]:
                yield rebuild.error(f"it would fall back; give {after.key} no less {value}")


def tools_last(world):
    worn = {c.tool for spot in world.search_events for c in commands_of(spot) if c.verb == "wear"}
    for tool in world.tools:
        levels = world.tool_levels.where(tool=tool)
        if not levels:
            yield tool.error("give this tool a row in tool_levels.tsv")
        if tool.kind in ("sleep", "cooking") and not tool.pose:
            yield tool.error("the explorer uses this tool; give it a pose")
        if tool.kind == "meeting" and len(levels) > MEETING_LEVELS:
            yield tool.error(f"the game knows {MEETING_LEVELS} levels of this kind")
        for level in levels:
            if not level.life and (tool in worn or tool.kind == "cooking"):
                yield level.error("it wears and would break for good; give it a life")
            if any(level.next_costs.values()) == (level is levels[-1]):
                yield level.error("every level but the last has next_costs")
            yield from _effect_of(tool, level)


def research_never_runs_out(world):
    for research in world.research:
        if not world.research_stages.where(research=research):
            yield research.error("give this research a row in research_stages.tsv")
    for event in world.events.where(key="build_research_house"):
        if not any(command.research and command.research.repeats for command in event.commands):
            yield event.error("the list of research must never be empty; open one that repeats")


def _effect_of(tool, level):
    low, high = level.effect
    if tool.kind in ("cart", "level_limit") and low != high:
        yield level.error("the effect is drawn anew each time; make it one number")
    if tool.kind == "cart" and high > MOST_CART_PLACES:
        yield level.error(f"a cart has {MOST_CART_PLACES} places at most")
    if tool.kind == "cooking" and low < LEAST_MEAL:
        yield level.error(f"eating raw fills {LEAST_MEAL} %; make the effect no less")


CHECKS = (
    a_new_game_can_build,
    chips_are_sound,
    resting_ends,
    rebuilds_stand,
    tools_last,
    research_never_runs_out,
)
