"""People, and what they tell and award the player."""

from .. import boxes, words
from ..cells import Bilingual, flag, key_of, name, number, optional, word
from ..phrases import Grammar
from ..sheet import KEY, ROLE, Sheet

UNUSED_SHEETS = [None] * 15  # a head and a body make a person; all animations share the rest


def _character(character, world):
    sheets = [world.gallery.picture(part, character.key) for part in ("head", "body")]
    found_at_start = False
    return (
        (character, character.name, character.island, found_at_start, character.occupation),
        sheets + UNUSED_SHEETS,
        (character.stamina, character.stamina, character.work, character.work),
    )


def _client(client, world):
    return client, client.name, world.gallery.cell("clients", client)


def _trophy(trophy, world):
    return (
        (trophy, trophy.name, world.gallery.cell("trophy", trophy), trophy.goal),
        (trophy.about, trophy.event, trophy.score, not trophy.secret),
    )


GOAL = Grammar(
    {
        "captures {count}": (0, "count"),
        "residents {count}": (1, "count"),
        "money {count}": (2, "count"),
        "medals {count}": (3, "count"),
        "sights {count}": (4, "count"),
        "trophies {count}": (5, "count"),
        "beat {monster}": (6, "monster"),
        "clear {island}": (7, "island"),
        "achieve {island}": (8, "island"),
        "kinds of gear {count}": (9, "count"),
        "kinds of item {count}": (10, "count"),
        "culture {count}": (11, "count"),
        "scenery {count}": (12, "count"),
        "perfect areas {count}": (13, "count"),
        "beat level {level}": (14, "level"),
        "after {event}": (15, "event"),
        "guests {count}": (16, "count"),
    }
)

SHEETS = (
    Sheet(
        "characters",
        _character,
        key=KEY,
        role=ROLE,
        name=Bilingual(boxes.NAME),
        island=key_of("islands"),
        occupation=key_of("occupations"),
        stamina=number(1),
        work=number(),
    ),
    Sheet("occupations", lambda row, _world: row.name, key=KEY, name=Bilingual(boxes.NAME)),
    Sheet("clients", _client, key=KEY, role=ROLE, name=Bilingual(boxes.NAME)),
    Sheet(
        "trophies",
        _trophy,
        key=KEY,
        name=Bilingual(boxes.LONG_NAME),
        picture=name,
        goal=GOAL,
        secret=flag,
        score=number(),
        event=optional(key_of("events")),
        about=Bilingual(boxes.SKILL_LINE),
    ),
    Sheet(
        "messages",
        lambda row, _world: (row, row.window, row.text),
        key=KEY,
        window=optional(word(words.MESSAGE_WINDOWS), "happy"),
        text=Bilingual(boxes.MESSAGE),
    ),
    Sheet(
        "news",
        lambda row, _world: (row, row.headline, row.text),
        key=KEY,
        headline=Bilingual(boxes.HEADLINE),
        text=Bilingual(boxes.ARTICLE),
    ),
    Sheet("help", key=KEY, text=Bilingual(boxes.MANUAL_PAGE)),
)
