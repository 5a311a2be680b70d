"""An archive of the game's pictures. Its lists are written for it: numbers come from game/numbers
and from the rows of tables, and everything is held against what the code needs of it."""

import collections
import dataclasses
import itertools

from . import animation, checks, needs
from .numbers import numbers_in
from .source import SourceError, lines_of, picture_size, sources_of

SHEET_COLUMNS = 8


class Numbering:
    """One list. What has no number yet gets the next free one when it is first asked for."""

    def __init__(self, first_free=0):
        self.numbers, self.first_free = {}, first_free

    def number_of(self, file):
        if file not in self.numbers:
            taken, free = set(self.numbers.values()), self.first_free
            while free in taken:
                free += 1
            self.numbers[file] = free
        return self.numbers[file]

    def data(self):
        lines = sorted((number, file) for file, number in self.numbers.items())
        return "\n".join(f"{number}\t{file}" for number, file in lines).encode()


class Album:
    def __init__(self, folder):
        self.folder = folder
        self.needs = needs.Needs(folder / needs.FILE)
        self.missing_cells = []
        self.lists = collections.defaultdict(Numbering)
        self.files, self.sizes = {}, {}
        self._check_constants()
        for need in self.needs.entries.values():
            self._enter(need)

    def add(self, name, kind):
        """The number of what a row of a table shows."""
        kinds = self.needs.kinds
        need = dataclasses.replace(kinds.get(kind) or kinds["any"], name=name)
        self.needs.entries.setdefault(name, need)
        return self._list_of(need).number_of(_packed_name(name))

    def cell(self, sheet, row):
        """Column and row of what the row of a table shows."""
        name, cells = row.picture or row.key, self._cells(sheet)
        if name not in cells:
            remedy = f"draw it as assets/README.md says and run assets/art/make {self.folder.name}"
            self.missing_cells.append(row.error(f'{sheet} has no cell "{name}"; {remedy}'))
            return 0, 0
        return divmod(cells.index(name), SHEET_COLUMNS)[::-1]

    def entries(self, errors):
        """The files of the archive by name. What is wrong in a single one is added to `errors`."""
        sources = sources_of(self.folder)
        for name, path in sources.items():
            if path.suffix == ".png":
                self.files[name], self.sizes[name] = path.read_bytes(), picture_size(path)
        self.lists["img.inf"].first_free = self.needs.first_shared
        for need in self.needs.entries.values():
            try:
                self._pack(need, sources)
            except SourceError as error:
                errors.append(error)
        errors += [*self.missing_cells, *self._variant_faults(sources)]
        lists = {name: listed.data() for name, listed in self.lists.items() if listed.numbers}
        return self.files | lists

    def _cells(self, sheet):
        """NAME.cells beside a sheet names its cells, row by row."""
        path = self.folder / f"{sheet}.cells"
        return [text for _, text in lines_of(path)] if path.exists() else []

    def _constants(self, headers, set_name):
        space = self.folder.stem + (f"_set{set_name}" if set_name else "")
        groups = (numbers_in(header).get(space, {}) for header in headers)
        return {name: number for group in groups for name, number in group.items()}

    def _animation_constants(self, set_name):
        return self._constants(("interface_animations", "world_animations"), set_name)

    def _check_constants(self):
        for set_name in {need.set for need in self.needs.entries.values()}:
            pictures = [f"{name}.png" for name in self._constants(("pictures",), set_name)]
            for name in [*self._animation_constants(set_name), *pictures]:
                if name not in self.needs.entries:
                    raise SourceError(self.needs.path, 0, f'game/numbers has "{name}"; add it here')

    def _enter(self, need):
        if _is_picture(need):
            constant = self._constants(("pictures",), need.set).get(need.name.removesuffix(".png"))
        else:
            constant = self._animation_constants(need.set).get(need.name)
        number = need.number if constant is None else constant
        if number is not None:
            self._list_of(need).numbers[_packed_name(need.name)] = number
        elif not _is_picture(need):
            raise SourceError(self.needs.path, need.line, f'game/numbers has no "{need.name}"')

    def _list_of(self, need):
        return self.lists[f"{'img' if _is_picture(need) else 'seb'}{need.set}.inf"]

    def _pack(self, need, sources):
        file = need.name if _is_picture(need) else f"{need.name}.anim"
        if file not in sources:
            faults = ["the game needs it, and it is not drawn"]
        elif _is_picture(need):
            faults = checks.size_faults(need.boxes[0], self.sizes[file])
        else:
            shown = self._compile(need, sources[file])
            faults = itertools.chain(
                checks.animation_faults(need, shown), self._cell_faults(need.name, shown.at(0, 0))
            )
        if fault := next(iter(faults), None):
            raise SourceError(self.folder / file, 0, f"{fault} ({needs.FILE}:{need.line})")

    def _cell_faults(self, sheet, cell):
        if cells := self._cells(sheet):
            room = SHEET_COLUMNS * (self.sizes[f"{sheet}.png"][1] // cell.h)
            if len(cells) > room:
                remedy = f"assets/art/make {self.folder.name} writes both"
                yield f"{sheet}.cells names {len(cells)} cells, and {room} are drawn; {remedy}"

    def _compile(self, need, path):
        pictures = animation.Pictures(self.lists[f"img{need.set}.inf"].number_of, self.sizes)
        shown = animation.read(path, pictures)
        self.files[_packed_name(need.name)] = animation.compile(path, shown)
        return shown

    def _variant_faults(self, sources):
        """A picture in a language's folder is cut up like the one that it replaces."""
        for name, size in self.sizes.items():
            plain = name.rpartition("/")[2]
            if self.sizes.get(plain) != size:
                yield SourceError(sources[name], 0, f"it must be as large as {plain}")


def _is_picture(need):
    return need.name.endswith(".png")


def _packed_name(name):
    return name if name.endswith(".png") else f"{name}.seb"
