"""The columns of every sheet, and the line that the game reads for each of its rows."""

from . import building, fighting, people, travel

SHEETS = (*building.SHEETS, *fighting.SHEETS, *people.SHEETS, *travel.SHEETS)
