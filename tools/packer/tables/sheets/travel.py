"""Islands, the ways between them, and what is explored on them."""

from .. import boxes, words
from ..cells import LIMITS, Bilingual, flag, key_of, many, number, optional, span, word
from ..phrases import LOOT_BY_CHANCE, Grammar, listed
from ..sheet import KEY, Sheet

CLIENT = optional(key_of("clients"))
FOES = Grammar({"{chance} {group}": ("group", "chance")})
MILESTONES = many(listed("{percent} {event}"))


def _island(island, world):
    kind = island.kind
    investments = [
        [[step.price, step.event] for step in world.investments.where(island=island, kind=each)]
        for each in words.INVESTMENTS
    ]
    return (
        (island, island.name, island.uncharted, kind != "home", kind == "home"),
        (kind not in ("home", "inhabited"), kind == "pirate_ship", kind == "arena"),
        (island, world.areas.where(island=island), island.full_marks, island.marks),
        (island.achieved, island.client, [end - 1 for end in island.guests], list(island.visits)),
        (investments, island.cleared),
        (island.sea_level, island.sea_foes, island.sky_level, island.sky_foes),
    )


def _area(area, world):
    hidden_at_start = True
    return (
        (area, area.name, hidden_at_start, area.becomes_land, area.food, area.level),
        world.courses.where(area=area),
        (area.before, area.client, area.after, area.client, area.castaway, area.shows),
    )


def _course(course, _world):
    loot = course.loot
    return (
        (course, course.name, course.hidden, course.attribute, course.stage, int(course.wading)),
        (course.length, course.charges, list(course.spots), list(course.between_pauses)),
        (course.fixed, loot.spots, course.stage, course.foes, course.foes_by_time),
        (loot.forage, loot.chest, loot.rock, loot.tree, loot.grass),
    )


def _vehicle(vehicle, world):
    animation = world.gallery.animation("vehicle", vehicle.key, str(vehicle.type))
    return vehicle, vehicle.name, vehicle.route, vehicle.level, vehicle.type, animation


def _world_chip(chip, world):
    animation = world.gallery.animation("worldchip", chip.key, "tall" if chip.tall else "flat")
    flags = tuple(chip.kind == kind for kind in ("sea", "port", "road", "rail", "beach"))
    return chip, chip.name, animation, flags


AREA_OBJECT = Grammar(
    {
        "person {character} {x} {y}": (0, "x", "y", "character"),
        "captive {character} {x} {y}": (0, "x", "y", "character", 1),
        "client {client} {x} {y}": (1, "x", "y", "client"),
        "chest {x} {y}": (2, "x", "y", 0),
        "boss {monster} {x} {y}": (3, "x", "y", "monster"),
    }
)

SHEETS = (
    Sheet(
        "islands",
        _island,
        key=KEY,
        name=Bilingual(boxes.LONG_NAME),
        kind=word(words.ISLAND_KINDS),
        uncharted=flag,
        client=CLIENT,
        guests=optional(span(1), "1"),
        visits=optional(span(), "0"),
        full_marks=number(1),
        marks=many(listed("{deed} {count}")),
        achieved=MILESTONES,
        cleared=MILESTONES,
        sea_level=optional(number(1, 99), "1"),
        sea_foes=many(FOES),
        sky_level=optional(number(1, 99), "1"),
        sky_foes=many(FOES),
    ),
    Sheet(
        "investments",
        island=key_of("islands"),
        kind=word(words.INVESTMENTS),
        price=number(1),
        event=key_of("events"),
    ),
    Sheet(
        "areas",
        _area,
        key=KEY,
        name=Bilingual(boxes.NAME),
        island=key_of("islands"),
        level=number(1, 99),
        food=number(0, 999),
        becomes_land=flag,
        castaway=optional(key_of("characters")),
        shows=many(AREA_OBJECT),
        client=CLIENT,
        before=Bilingual(boxes.AREA_NOTE),
        after=Bilingual(boxes.AREA_NOTE),
    ),
    Sheet(
        "courses",
        _course,
        key=KEY,
        name=Bilingual(boxes.NAME),
        area=key_of("areas"),
        hidden=flag,
        stage=key_of("stages"),
        wading=flag,
        attribute=optional(word(words.ATTRIBUTES), "plain"),
        length=number(1, LIMITS["distance"] // 2),  # some walk past the goal
        charges=optional(number(), "0"),
        spots=span(1),
        between_pauses=optional(span(), "3-4"),
        fixed=many(listed("{percent} {spot}", "{percent} {spot} from level {level}")),
        loot=key_of("loot"),
        foes=many(FOES, least=1),
        foes_by_time=many(Grammar({"{time} {chance} {group}": ("time", "group", "chance")})),
    ),
    Sheet(
        "loot",
        key=KEY,
        spots=many(listed("{chance} {spot}", "{chance} {spot} from level {level}")),
        forage=many(listed("{chance} {points} {range}")),
        **dict.fromkeys(("chest", "rock", "tree", "grass"), many(LOOT_BY_CHANCE)),
    ),
    Sheet(
        "vehicles",
        _vehicle,
        key=KEY,
        name=Bilingual(boxes.NAME),
        route=word(words.ROUTES),
        level=number(),
        type=word(words.VEHICLE_TYPES),
    ),
    Sheet(
        "world_chips",
        _world_chip,
        key=KEY,
        name=Bilingual(boxes.NAME),
        kind=optional(word(words.WORLD_CHIP_KINDS), "land"),
        tall=flag,
    ),
)
