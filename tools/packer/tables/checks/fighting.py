"""Groups of foes, skills, items and gear."""

from ..cells import LIMITS
from ..sheets.fighting import MONSTER_VALUES
from ..words import ITEM_TYPES

FOES_ON_THE_FIELD = 3
IN_BATTLE = range(ITEM_TYPES["cure_poison"], ITEM_TYPES["raise_hp"])
GROWTH_A_LEVEL = 15  # percent
HOLDS_STILL = ("confusion", "paralysis", "sleep")


def monsters_fit_into_saves(world):
    """The strongest of a species have nine times its values in hard mode, before their growth."""
    for monster in world.monsters:
        levels = monster.growth.high - monster.growth.low
        most = LIMITS["fighter"] * 100 // (9 * (100 + GROWTH_A_LEVEL * levels))
        for value in MONSTER_VALUES:
            if getattr(monster, value).high > most:
                why = "it outgrows what saves can hold"
                yield monster.error(f"{value}: {why}; with this growth the most is {most}")


def groups_fit_the_field(world):
    for group in world.groups:
        least, most = (sum(ends) for ends in zip(*(member.range for member in group.members)))
        if least < 1 or most > FOES_ON_THE_FIELD:
            yield group.error(f"a group has 1 to {FOES_ON_THE_FIELD} foes, not {least} to {most}")


def nobody_is_held_for_the_rest_of_a_turn(world):
    for skill in world.skills:
        if skill.type in HOLDS_STILL and min(skill.power) < 2:
            yield skill.error("whoever has acted already wouldn't notice; let it last 2 turns")


def the_stage_flashes_once_a_skill(world):
    """Everybody's effect starts a little later than the last one's, and three flashes in a second
    can bring on an epileptic fit."""
    for skill in world.skills:
        if skill.on_all and any(step.verb == "flash" for step in skill.effect.steps):
            yield skill.effect.error(f'"{skill.key}" plays this for each target; take out the flash')


def each_new_skill_is_announced(world):
    for group in world.skill_groups:
        levels = [lesson.level for lesson in group.learns if lesson.level > 1]
        for level in {level for level in levels if levels.count(level) > 1}:
            yield group.error(f"of the skills at level {level} only one is announced; spread them")


def items_are_used_where_they_work(world):
    for item in world.items:
        lasting = item.type.number >= IN_BATTLE.stop
        if lasting and item.use != "outside":
            yield item.error('a battle has no use for this type; set use to "outside"')
        if item.type.number in IN_BATTLE and item.use != "battle":
            yield item.error('only a battle has use for this type; set use to "battle"')
        if not lasting and item.type != "bait" and not item.effect:
            yield item.error("a battle shows this item at work; give it an effect")


def recipes_can_be_paid(world):
    for gear in world.equipment:
        parts = [gear] + [part.gear for part in gear.combined_with]
        if len(set(parts)) < len(parts):
            yield gear.error("a recipe names neither its own gear nor anything twice")
        if bool(gear.combined_with) != bool(gear.becomes):
            yield gear.error("fill in both combined_with and becomes, or neither")
        if any(part.count > 999 for part in gear.combined_with):
            yield gear.error("no store holds more than 999 wood")


CHECKS = (
    monsters_fit_into_saves,
    groups_fit_the_field,
    nobody_is_held_for_the_rest_of_a_turn,
    the_stage_flashes_once_a_skill,
    each_new_skill_is_announced,
    items_are_used_where_they_work,
    recipes_can_be_paid,
)
