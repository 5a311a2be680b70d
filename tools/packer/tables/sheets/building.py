"""What is built, grown, made and researched at home."""

from .. import boxes, words
from ..cells import (
    LIMITS,
    STRENGTH,
    Bilingual,
    amounts,
    flag,
    key_of,
    many,
    number,
    optional,
    span,
    word,
)
from ..phrases import Grammar, listed
from ..sheet import KEY, PICTURE, Sheet

TYPE_ICONS = {
    **dict.fromkeys(("home", "monster_house"), 1),
    **{"hotel": 2, "farm": 3, "shop": 4, "sight": 5, "road": 7},
    **dict.fromkeys(("nature", "soil", "fruit_tree", "wood_tree"), 6),
}
STANDING = {"fixed": 0, "ground": 1, "removable": 2}
PLACES = {"shore": 1, "sea": 2, "river": 4, "ground": 8}
POSES = {"hatchet": 9, "shovel": 12, "rod": 13, "net": 14, "sickle": 25, "tent": 26, "pot": 38}
ZERO = optional(number(), "0")
COST = amounts(words.POINTS, number(0, 999))
VALUES = amounts(words.BUILDING_VALUES, number(-999, 999))


def _chip(chip, world):
    animation = world.gallery.animation("chip", chip.picture or chip.key, str(chip.type))
    unread = 0
    return (
        (chip, chip.name, chip.tab, chip.number, chip.type, chip.cliff, animation, chip.walk),
        (TYPE_ICONS.get(chip.type, 0), chip.demolishes, chip.stands),
        sum(place.number for place in chip.goes_on),
        (int(chip.known), int(chip.counted), chip.wood, chip.build_work, chip.harvest_work),
        (chip.tool, chip.harvests, list(chip.values.values()), chip.indoors),
        (int(not chip.gathers), unread, chip.fare, chip.upkeep, chip.shop_level, chip.price),
        (None if chip.price is None else chip.wood // 2, chip.about),
        (chip.healing, chip.work, chip.stars, chip.found),
    )


def _harvest(harvest, world):
    cell = world.gallery.cell("harvest_icons", harvest)
    return harvest, harvest.name, cell, harvest.gives, harvest.price, harvest.type


def _rebuild(rebuild, _world):
    dweller = rebuild.dweller or []
    values = list(rebuild.values.values())
    return rebuild, rebuild.before, rebuild.after, values, rebuild.beside, dweller


def _tool(tool, world):
    levels = [_tool_level(level) for level in world.tool_levels.where(tool=tool)]
    cell = world.gallery.cell("survival_icons", tool)
    unread = 0
    return tool, tool.name, tool.number, cell, tool.pose, tool.kind, unread, tool.about, levels


def _tool_level(level):
    cost = list(level.next_costs.values()) if any(level.next_costs.values()) else []
    effects = [[0, level.work]] if level.work else []
    effects += [[1, *level.extra_yield]] if level.extra_yield else []
    return cost, level.life, effects, list(level.effect)


def _research(research, world):
    stages = world.research_stages.where(research=research)
    cell = world.gallery.cell("research_icons", research)
    return (
        (research, research.name, cell, not research.repeats, int(not research.repeats)),
        research.dearer_by,
        [(stage.cost, stage.finds, stage.event, stage.about) for stage in stages],
    )


YIELD = Grammar(
    {
        "{chance} food {range}": (1, "chance", "range"),
        "{chance} wood {range}": (2, "chance", "range"),
        "{chance} both {range}": (3, "chance", "range"),
        "{chance} medals {range}": (4, "chance", "range"),
    }
)
DWELLER = Grammar(
    {
        "any resident": (5, 0),
        "any companion": (6, 0),
        "resident {occupation}": (0, "occupation"),
        "companion {monster}": (1, "monster"),
    }
)
FIND = Grammar(
    {
        "tool {tool}": (0, "tool"),
        "building {chip}": (1, "chip", 1),
        "item {item} {count}": (2, "item", "count"),
        "gear {gear}": (3, "gear"),
    }
)

SHEETS = (
    Sheet(
        "chips",
        _chip,
        key=KEY,
        name=Bilingual(boxes.NAME),
        type=word(words.CHIP_TYPES),
        picture=PICTURE,
        cliff=optional(key_of("chips"), "cliff"),
        walk=optional(number(0, 2000), "6"),
        stands=optional(word(STANDING), "removable"),
        demolishes=flag,
        tab=optional(word(words.TABS), "nature"),
        goes_on=optional(many(word(PLACES)), "ground"),
        known=flag,
        counted=flag,
        wood=optional(number(0, 999), "0"),
        build_work=ZERO,
        harvest_work=ZERO,
        tool=optional(key_of("tools")),
        harvests=many(listed("{chance} {harvest}")),
        values=VALUES,
        gathers=flag,
        indoors=flag,
        fare=ZERO,
        upkeep=ZERO,
        shop_level=optional(number()),
        price=optional(number()),
        healing=ZERO,
        work=ZERO,
        stars=optional(number(0, 5), "0"),
        found=optional(key_of("messages"), "new_building"),
        about=Bilingual(boxes.LINE),
    ),
    Sheet(
        "harvests",
        _harvest,
        key=KEY,
        name=Bilingual(boxes.NAME),
        type=word(words.HARVEST_TYPES),
        gives=many(YIELD, least=1),
        price=number(),
    ),
    Sheet(
        "rebuilds",
        _rebuild,
        key=KEY,
        before=key_of("chips"),
        after=key_of("chips"),
        values=VALUES,
        beside=many(key_of("chips")),
        dweller=optional(DWELLER),
    ),
    Sheet(
        "tools",
        _tool,
        key=KEY,
        name=Bilingual(boxes.NAME),
        kind=word(words.TOOL_KINDS),
        pose=optional(word(POSES)),
        about=Bilingual(boxes.LINE),
    ),
    Sheet(
        "tool_levels",
        tool=key_of("tools"),
        life=optional(number(1, LIMITS["value"])),
        work=ZERO,
        extra_yield=optional(span()),
        effect=optional(span(0, STRENGTH), "0"),
        next_costs=COST,
    ),
    Sheet(
        "research",
        _research,
        key=KEY,
        name=Bilingual(boxes.RESEARCH_NAME),
        picture=PICTURE,
        repeats=flag,
        dearer_by=ZERO,
    ),
    Sheet(
        "research_stages",
        research=key_of("research"),
        cost=number(1, 50 * 999),  # an hour's work must be a fiftieth of it, and stores hold 999
        finds=many(FIND, least=1),
        event=optional(key_of("events")),
        about=Bilingual(boxes.REPORT),
    ),
)
