"""What the game takes for granted: a breach crashes it, hangs it, locks a player out or harms one.

A check takes the world and yields errors. What a single cell must be, its reader checks.
"""

from . import courses, events, fighting, island_life, maps, progress, rows

CHECKS = (*rows.CHECKS, *events.CHECKS, *courses.CHECKS, *island_life.CHECKS, *fighting.CHECKS)


def run(world):
    errors = [error for check in (*CHECKS, *maps.CHECKS) for error in check(world)]
    return errors or list(progress.check(world))
