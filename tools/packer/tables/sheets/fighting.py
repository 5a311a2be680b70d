"""Creatures, and what they fight with."""

from ...numbers import numbers_in
from .. import boxes, words
from ..cells import STRENGTH, Bilingual, amounts, flag, key_of, many, number, optional, span, word
from ..model import Text
from ..phrases import LOOT_BY_CHANCE, Grammar, listed
from ..sheet import KEY, ROLE, Sheet

MONSTER_VALUES = ("hp", "mp", "attack", "defence", "speed", "work", "stamina")
RANKS = range(5)
LEADER = -1
ATTRIBUTE = optional(word(words.ATTRIBUTES), "plain")
EFFECT = key_of("skill_effects")


def _monster(monster, world):
    values = [end for value in MONSTER_VALUES for end in getattr(monster, value)]
    return (
        (monster, monster.name, monster.starter, world.gallery.picture("enemy", monster.key)),
        (monster.size, monster.attribute, monster.shyness, monster.experience, monster.wisdom),
        (values, monster.about, _after_name(monster.critical), _after_name(monster.beaten)),
        (monster.drops, monster.skills, monster.tactic, list(monster.aura), monster.growth),
    )


def _after_name(text):
    return Text(text.ja, f" {text.en}")


def _skill(skill, _world):
    return (
        (skill, skill.name, skill.type, int(skill.on_all), skill.attribute, list(skill.power)),
        (skill.mp, skill.effect, skill.hits, skill.about),
    )


def _skill_group(group, _world):
    def known_at(rank):
        return [[s.level, s.skill] for s in group.learns if (s.rank or 0) <= rank]

    return group, [known_at(rank) for rank in RANKS]


def _group(group, _world):
    before, after = ([[talk, LEADER] for talk in talks] for talks in (group.before, group.after))
    return group, group.scripted, group.boss, group.members, LEADER, before, after


def _stage(stage, _world):
    far = ground = near = left = stage
    return stage, far, ground, near, left


def _motion(motion, _world):
    return motion, motion.party, motion.foe


def _item(item, world):
    unread = []
    return (
        (item, item.name, item.use, world.gallery.cell("item_icons", item), item.owned),
        (item.shop_level, item.effect, item.type, list(item.power), item.attribute, unread),
        (list(item.costs.values()), item.price, item.about),
    )


def _gear(gear, world):
    cell = world.gallery.cell("equipment_icons", gear)
    return (
        (gear, gear.name, cell, gear.type, gear.slots, gear.shop_level),
        (list(gear.values.values()), gear.resists or [], gear.critical, gear.skill),
        (gear.attribute, gear.effect, gear.combined_with, gear.becomes, gear.price or []),
        (gear.about, int(gear.hits_all)),
    )


def _enemy_animation(text, world):
    return word(numbers_in("world_animations")["enemy"])(text, world)


EFFECT_STEP = Grammar(
    {
        "play {effect} {x} {y}": (0, "effect", "x", "y"),
        "wait {frames}": (1, "frames"),
        "flash": (3,),
        "move {effect} {x} {y} to {to_x} {to_y} in {frames}": (
            (4, "effect", "frames", "x", "y", "to_x", "to_y")
        ),
        "move {effect} {x} {y} via {via_x} {via_y} to {to_x} {to_y} in {frames}": (
            (5, "effect", "frames", "x", "y", "via_x", "via_y", "to_x", "to_y")
        ),
    }
)
INGREDIENT = Grammar({"wood {count}": (1, "count"), "{gear} {count}": (0, "gear", "count")})
PRICE = Grammar({"{count}": (0, "count"), "{count} medals": (1, "count")})

SHEETS = (
    Sheet(
        "monsters",
        _monster,
        key=KEY,
        name=Bilingual(boxes.NAME),
        starter=flag,
        size=word(words.SIZES),
        attribute=ATTRIBUTE,
        shyness=number(0, 100),
        experience=number(0, STRENGTH),
        **dict.fromkeys(MONSTER_VALUES, span(1)),
        wisdom=number(0, 99),
        skills=key_of("skill_groups"),
        tactic=word(words.TACTICS),
        aura=span(0, 100),
        growth=span(0, 99),
        drops=many(LOOT_BY_CHANCE),
        about=Bilingual(boxes.LINE),
        critical=Bilingual(boxes.BATTLE_WORDS),
        beaten=Bilingual(boxes.BATTLE_WORDS),
    ),
    Sheet(
        "skills",
        _skill,
        key=KEY,
        name=Bilingual(boxes.NAME),
        type=word(words.SKILL_TYPES),
        on_all=flag,
        attribute=ATTRIBUTE,
        power=span(0, STRENGTH),
        mp=number(),
        hits=optional(number(0, 100), "100"),
        effect=EFFECT,
        about=Bilingual(boxes.SKILL_LINE),  # the game can make one up, but only in Japanese
    ),
    Sheet(
        "skill_groups",
        _skill_group,
        key=KEY,
        learns=many(listed("{level} {skill}", "{level} {skill} from rank {rank}")),
    ),
    Sheet("skill_effects", key=KEY, steps=many(EFFECT_STEP, least=1)),
    Sheet(
        "groups",
        _group,
        key=KEY,
        members=many(listed("{monster} {range}"), least=1),
        scripted=flag,
        boss=flag,
        before=many(key_of("talks")),
        after=many(key_of("talks")),
    ),
    Sheet("stages", _stage, key=KEY),
    Sheet("motions", _motion, key=KEY, party=_enemy_animation, foe=_enemy_animation),
    Sheet(
        "items",
        _item,
        key=KEY,
        role=ROLE,
        name=Bilingual(boxes.NAME),
        type=word(words.ITEM_TYPES),
        use=word(words.ITEM_USES),
        power=span(0, STRENGTH),
        attribute=ATTRIBUTE,
        effect=optional(EFFECT),
        owned=optional(number(0, 99), "0"),
        costs=amounts(words.POINTS, number(0, 999)),
        shop_level=optional(number()),
        price=number(),
        about=Bilingual(boxes.LINE),
    ),
    Sheet(
        "equipment",
        _gear,
        key=KEY,
        role=ROLE,
        name=Bilingual(boxes.NAME),
        type=word(words.GEAR_TYPES),
        slots=number(1, 5),
        values=amounts(words.GEAR_VALUES, number(-999, 999)),
        attribute=optional(word(words.ATTRIBUTES)),
        resists=optional(listed("{attribute} {percent}")),
        critical=optional(number(0, 100), "0"),
        hits_all=flag,
        skill=optional(key_of("skills")),
        effect=optional(EFFECT),
        combined_with=many(INGREDIENT),
        becomes=optional(key_of("equipment")),
        shop_level=optional(number()),
        price=optional(PRICE),
        about=Bilingual(boxes.LINE),
    ),
)
