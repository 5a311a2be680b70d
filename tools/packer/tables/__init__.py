"""Makes the game's tables, maps and texts of their sources (see assets/tables/README.md)."""

from ..source import SourceError
from . import checks, output, released, story, texts
from .maps import Map
from .model import World
from .sheets import SHEETS


def build(assets, gallery, errors):
    """Archive -> file -> bytes; nothing while a source is wrong. `gallery` numbers the pictures."""
    if not (assets / "tables").is_dir():
        return {}
    found = []
    world = load(assets, found)
    translations = texts.read(assets / "texts", found)
    errors += found
    if found:
        return {}
    world.gallery = gallery
    return output.archives(world, translations)


def load(assets, errors):
    """Reads and checks the world. Each step needs the one before it to be free of errors."""
    world = World()
    try:
        listed = released.read(assets / "tables")
        _read(assets, world, errors)
    except SourceError as error:
        errors.append(error)
    if not errors:
        released.number_the_story(world, listed)
        errors += released.check(world, listed)
        errors += checks.run(world)
    return world


def _read(assets, world, errors):
    """All keys first, as rows point at each other in every direction."""
    for sheet in SHEETS:
        sheet.gather(assets / "tables", world)
    story.gather(assets / "story", world)
    for sheet in SHEETS:
        sheet.read(world, errors)
    story.read(world, errors)
    for island in world.islands:
        world.maps[island] = Map(assets / "maps" / f"{island.key}.map", world.chips, world.areas)
    world.chart = Map(assets / "maps" / "world.map", world.world_chips, world.islands)
