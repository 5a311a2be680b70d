"""The islands' maps and the world chart."""

from .events import OPEN_A_MENU

WATER = ("sea", "offshore")
FROM_AFAR = (*WATER, "rail", "paved_road", "bus_stop")


def regions_are_whole(world):
    for island, grid in world.maps.items():
        for cell in grid:
            if cell.region and cell.region.island != island:
                yield cell.error(f"{cell.region.key} lies on another island")
                return
        for area in world.areas.where(island=island):
            yield from _region(grid, area)
    for island in world.islands:
        yield from _region(world.chart, island)


def islands_lie_in_the_sea(world):
    for grid in world.maps.values():
        for cell in grid:
            if len(grid.beside(cell)) < 4 and cell.chip.type not in FROM_AFAR:
                yield cell.error("the border of a map is sea")


def ships_can_land(world):
    for grid in world.maps.values():
        wharves = [cell for cell in _of_type(grid, "wharf") if not cell.region]
        if not wharves:
            yield grid.place.error("add a wharf outside all areas")
        right, bottom = grid.width - 1, grid.height - 1
        ways = [(right - 1, bottom - 1), (right, 0), (right, bottom - 1)]
        for wharf in wharves:
            above, below = (grid.cells.get((wharf.x, wharf.y + dy)) for dy in (-1, 1))
            if not (above and below and above.chip.type == "pier" and _is_water(below)):
                yield wharf.error("a wharf has a pier above it and sea below it")
            elif not {grid.cells[way] for way in ways} <= grid.joined(below, _is_water):
                yield wharf.error("ships need open water from here to the map's right corners")


def the_first_home_has_work(world):
    for grid in _home(world):
        homes = _of_type(grid, "home")
        if not homes or homes[0].region:
            yield grid.place.error("the first home, row by row, must stand outside all areas")
            continue
        home = homes[0]
        around = (c for c in grid if max(abs(c.x - home.x), abs(c.y - home.y)) == 1)
        if not any(cell.chip.harvests and not cell.region for cell in around):
            yield home.error("put a field or a tree beside the first home")
        for cell in _of_type(grid, *OPEN_A_MENU.values()):
            yield cell.error(f"only building it opens its menu; take {cell.chip.key} off the map")


def road_and_rail_are_unbroken(world):
    for grid in _home(world):
        corner = grid.cells[grid.width - 1, grid.height - 1]
        top = next((cell for cell in _of_type(grid, "rail") if cell.y == 0), None)
        for entry, way, stop, where in (
            (corner, "paved_road", "bus_stop", "the last cell"),
            (top, "rail", "station", "the first row"),
        ):
            stops = _of_type(grid, stop)
            begun = stops and entry and entry.chip.type == way
            if not begun or stops[0] not in grid.joined(entry, _is_one_of(way, stop)):
                yield grid.place.error(f"lay {way} from {where} to the first {stop}")


def ports_are_joined(world):
    chart = world.chart
    ports = [cell for cell in chart if cell.chip.kind == "port"]
    for island in world.islands:
        if sum(port.region == island for port in ports) != 1:
            yield chart.place.error(f"give {island.key} exactly one port")
    for port in ports:
        if not port.region:
            yield port.error("a port lies in its island's region")
    sea = chart.joined(ports[0], lambda cell: cell.chip.kind == "sea") if ports else ()
    for port in ports:
        if not any(cell in sea for cell in chart.beside(port)):
            yield port.error("no sea joins this port to the first one")
    for way in ("road", "rail"):
        if sum(cell.chip.kind == way for cell in chart) < 2:
            yield chart.place.error(f"lay at least two cells of {way}")


def _region(grid, region):
    cells = [cell for cell in grid if cell.region == region]
    labelled = [cell for cell in cells if cell.labelled]
    if len(labelled) != 1:
        yield grid.place.error(f"write exactly one capital letter for {region.key}")
    elif apart := set(cells) - grid.joined(labelled[0], lambda cell: cell.region == region):
        cell = min(apart, key=lambda cell: (cell.y, cell.x))
        yield cell.error(f"this cell does not touch the rest of {region.key}")


def _home(world):
    return [world.maps[island] for island in world.islands.where(kind="home")]


def _of_type(grid, *types):
    return [cell for cell in grid if cell.chip.type in types]


def _is_one_of(*types):
    return lambda cell: cell.chip.type in types


_is_water = _is_one_of(*WATER)

CHECKS = (
    regions_are_whole,
    islands_lie_in_the_sea,
    ships_can_land,
    the_first_home_has_work,
    road_and_rail_are_unbroken,
    ports_are_joined,
)
