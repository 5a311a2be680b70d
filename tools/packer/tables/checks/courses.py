"""Areas, their courses, and the spots that stand on them."""

from ..story import commands_of

ROOM_FOR_A_SPOT = 60
FIGHTS = ("fight", "stir up a fight")
CHESTS = ("shows chest", "shows crate")
CANNOT_BE_LOST = ("research_house", "dojo")


def spots_of(course):
    return [each.spot for each in course.fixed + course.loot.spots]


def areas_can_be_entered(world):
    for area in world.areas:
        if not world.courses.where(area=area, hidden=False):
            yield area.error("give this area a course that is not hidden")
    for island in world.islands:
        if island.full_marks < 100 and island.full_marks % 5:
            yield island.error("medals would be skipped; make full_marks a multiple of 5")


def courses_have_room_and_loot(world):
    for course in world.courses:
        needed = ROOM_FOR_A_SPOT * max(course.spots.high, len(course.fixed))
        if course.length < needed:
            yield course.error(f"the party would walk past a spot; make the length {needed}")
        verbs = {command.verb for spot in spots_of(course) for command in commands_of(spot)}
        if "forage" in verbs and not course.loot.forage:
            yield course.error(f'the party forages here; fill in forage of "{course.loot.key}"')


def random_spots_repeat(world):
    for loot in world.loot:
        for spot in (each.spot for each in loot.spots if each.spot.once):
            yield loot.error(f'"{spot.key}" happens once; put it among a course\'s fixed spots')
    for spot in world.search_events.where(number=0, once=True):
        yield spot.error('this spot fills every gap; take out "once"')


def spots_show_what_they_use(world):
    for spot in world.search_events:
        if not spot.objects or spot.objects[0].dx:
            yield spot.error('a spot begins with a "shows" line whose distance is 0')
        has_chest = any(shown.verb in CHESTS for shown in spot.objects)
        finds = [command for command in commands_of(spot) if command.verb.startswith("find")]
        if len(finds) > has_chest:
            yield finds[-1].place.error('a spot has one "find" at most, and shows a chest for it')
        for command in commands_of(spot):
            if command.verb == "drive off" and command.amount >= len(spot.objects):
                yield command.place.error('"drive off" counts the "shows" lines from 0')


def spots_can_be_finished(world):
    """After a lost fight a spot starts over."""
    for spot in world.search_events:
        script = spot.first + spot.then
        for index, command in enumerate(script):
            if command.verb == "turn back":
                yield command.place.error('nobody would get past this; move it under "else"')
            if command.verb == "rescue" and _has_fight(script[index:]):
                yield command.place.error("a resident could come twice; rescue after the fights")


def what_progress_needs_is_not_lost(world):
    """A defeat loses the chests found so far."""
    for course in world.courses:
        for fixed in course.fixed:
            for index, command in enumerate(fixed.spot.then):
                needed = command.research or (command.chip and command.chip.type in CANNOT_BE_LOST)
                if needed and (fixed.percent < 100 or _has_fight(fixed.spot.then[index:])):
                    yield course.error(f'put "{fixed.spot.key}" at 100, its find after all fights')


def tools_are_equal_to_their_spots(world):
    for course in world.courses:
        rank = min(course.area.level // 8, 4)
        terms = (term for spot in spots_of(course) for term in spot.terms)
        for tool in {term.tool for term in terms if term.verb == "needs strong"}:
            if len(world.tool_levels.where(tool=tool)) <= rank:
                yield tool.error(f'"{course.key}" needs {rank + 1} levels of this tool')


def _has_fight(commands):
    return any(command.verb in FIGHTS for command in commands)


CHECKS = (
    areas_can_be_entered,
    courses_have_room_and_loot,
    random_spots_repeat,
    spots_show_what_they_use,
    spots_can_be_finished,
    what_progress_needs_is_not_lost,
    tools_are_equal_to_their_spots,
)
