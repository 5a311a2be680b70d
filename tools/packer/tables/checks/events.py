"""Events: those that the code starts, and those that start by themselves."""

import collections
import itertools
import operator

from ..released import events_of_the_code

# The code has names for these and never starts them.
NEVER_STARTED = """
    battle_escape_casket_throw remove_house sea_road_open car_road_open_talk train_road_open_talk
    resident_no_home gold_shop_first_greeting to_master shop_new_item first_market_select
    first_market_history off_advert medal_get_over welcome_back market_item_sold_out shop_http_err
    order_now no_recive_order_item
""".split()
# Started again and again, or asked whether they have run.
ONLY_ONCE = """
    first_talk shop_first_greeting shop_first_end_talk gold_shop_first_end_talk
    gacha_shop_first_greeting gacha_first_end_talk first_menu_select_battle_membar first_get_trophy
    first_select_skill first_build_road first_select_area
""".split()
OPEN_A_MENU = {
    "build_research_house": "research_house",
    "build_item_shop": "item_shop",
    "build_gacha_shop": "lottery",
    "build_gold_shop": "gold_shop",
}
MISSING_TOOLS = ("heal_spot", "break_stone", "break_wood", "break_glass", "shovel", "grow")
QUEUED = {
    *"first_talk build_enemy_house build_research_house rebuild_ok build_gold_shop".split(),
    *"build_gacha_shop first_rebuild_ok nature_rebuild master_ok".split(),
    *(f"{tool}_{part}" for tool in MISSING_TOOLS for part in ("add_talk", "tobiran")),
}
TAKE_TIME = ("wait", "reveal", "raise", "start car", "start train")
TICKS_AN_HOUR = 277
ONE_AT_A_TIME = ("when on", "when year", "when month", "when hour")
HOLDS = {
    ">": operator.gt,
    ">=": operator.ge,
    "<=": operator.le,
    "<": operator.lt,
    "=": operator.eq,
    "!=": operator.ne,
}


def the_code_finds_its_events(world):
    for key in events_of_the_code():
        event = world.events.rows.get(key)
        if not event:
            if key not in NEVER_STARTED:
                yield world.events.place.error(f'the code starts "event {key}"; write it')
            continue
        if key in ONLY_ONCE and not event.once:
            yield event.error('the game would never get past this; add "once"')
        for command in event.commands if key not in QUEUED else ():
            if command.verb in TAKE_TIME:
                yield command.place.error(f'"{command.verb}" is lost in an event that runs at once')


def menus_open_with_their_buildings(world):
    named = {event for event, _ in callers(world)}
    for event in world.events:
        if event.key in OPEN_A_MENU and (event.terms or event in named):
            yield event.error("started early, this never opens its menu; leave it to the code")


def terms_hold_together(world):
    for event in world.events:
        for first, second in itertools.combinations(event.terms, 2):
            if _rule_each_other_out(first, second):
                line = first.place.line
                yield second.place.error(f"this never holds while line {line} does; change one")


def repeating_events_let_go(world):
    for event in world.events:
        if event.terms and not event.once and not _ends_its_terms(event):
            remedy = f'add "once", or "when hour" and "wait {TICKS_AN_HOUR}"'
            yield event.error(f"this would start again at once; {remedy}")


def nothing_is_given_twice(world):
    bought = collections.Counter(step.event for step in world.investments)
    for step in world.investments:
        if step.event.once and bought[step.event] > 1:
            yield step.error(f'"{step.event.key}" runs once, so one of its steps buys nothing')
    rescued = set()
    scripts = [(e, e.commands) for e in world.events] + [(s, s.then) for s in world.search_events]
    for row, commands in scripts:
        for command in (command for command in commands if command.verb == "rescue"):
            if not row.once or command.character in rescued:
                yield command.place.error('a resident would come twice; rescue them in one "once"')
            rescued.add(command.character)


def routes_have_a_speaker(world):
    for command in (command for event in world.events for command in event.commands):
        if command.verb in ("start car", "start train") and not command.island.client:
            yield command.place.error(f"{command.island.key} needs a client to open the route")


def callers(world):
    """Every event that something names, with the row or milestone that does."""
    for table in (world.investments, world.research_stages, world.trophies):
        yield from ((row.event, row) for row in table if row.event)
    for island in world.islands:
        yield from ((each.event, each) for each in island.achieved + island.cleared)
    for spot in world.search_events:
        yield from ((c.event, spot) for c in spot.first + spot.then + spot.otherwise if c.event)


def _rule_each_other_out(first, second):
    if (first.verb, first.points) != (second.verb, second.points):
        return False
    if first.amount is None:
        return first.verb in ONE_AT_A_TIME and first.numbers != second.numbers
    near = {term.amount + step for term in (first, second) for step in (-1, 0, 1)}
    return not any(
        all(HOLDS[term.comparison](value, term.amount) for term in (first, second))
        for value in near
    )


def _ends_its_terms(event):
    waited = sum(command.ticks or 0 for command in event.commands)
    if waited >= TICKS_AN_HOUR and any(term.verb == "when hour" for term in event.terms):
        return True
    return any(
        term.comparison in ("<", "<=") and gift.points == term.points and gift.count > term.amount
        for term in event.terms
        for gift in event.commands
        if gift.points and not gift.message
    )


CHECKS = (
    the_code_finds_its_events,
    menus_open_with_their_buildings,
    terms_hold_together,
    repeating_events_let_go,
    nothing_is_given_twice,
    routes_have_a_speaker,
)
