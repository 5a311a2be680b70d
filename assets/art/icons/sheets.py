"""The sheets of icons. Their pixels stand in the .grids files beside this one: a line with the name
and the ramps, then the rows as `studio.pixels.grid` reads them."""

from pathlib import Path

from interface import emblems
from interface.symbols import hollow
from scenes.logo import LANTERN
from studio.pixels import centred, figure, swapped


def read(*files):
    texts = (Path(__file__).with_name(f"{file}.grids").read_text() for file in files)
    blocks = (block.partition("\n") for text in texts for block in text.split("\n\n"))
    return {head.split()[0]: figure(rows, *head.split()[1:]) for head, _, rows in blocks}


def cells(icons, size=16):
    return {name: centred(art, size, size) for name, art in icons.items()}


def research():
    icons = read("research") | {"cog": emblems.COG, "flask": emblems.FLASK}
    # The code takes the last cell of the first row for any building.
    icons |= {"house": emblems.HOUSE[:, 1:-1]}
    return (
        icons
        | read("tools")
        | {"biscuit": read("items")["biscuit"], "pickaxe": read("weapons")["pickaxe"]}
    )


def trophies():
    own, borrowed = read("trophies"), research()
    icons = {"not_won": hollow(own["cup"])} | own
    icons |= {name: borrowed[name] for name in ("flag", "flower", "balloon", "flask")}
    icons |= {
        name: getattr(emblems, name.upper()) for name in ("paw", "medal", "map", "sword", "bag")
    }
    return icons | {"lantern": LANTERN, "silver_cup": swapped(own["cup"], gold="snow")}


def draw(com, game):
    com.sheet("survival_icons", cells(read("tools")))
    com.sheet("research_icons", cells(research()))
    com.sheet("item_icons", cells(read("items")))
    com.sheet("equipment_icons", cells(read("weapons", "accessories")))
    com.sheet("trophy", cells(trophies()), then=("silver_cup", "cup"))
    game.sheet("harvest_icons", cells(read("harvests"), 15))
