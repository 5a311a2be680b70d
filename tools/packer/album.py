"""An archive of the game's pictures. Its lists are written for it: numbers come from game/numbers
and from the rows of tables, and everything is held against what the code needs of it."""

import collections
import dataclasses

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

    def cell(self, sheet, name):
        """Column and row. NAME.cells beside a sheet names its cells, row by row."""
        path = self.folder / f"{sheet}.cells"
        cells = [text for _, text in lines_of(path)] if path.exists() else []
        if name not in cells:
            self.missing_cells.append(SourceError(path, 0, f'a row of a table needs "{name}"'))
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
            faults = checks.animation_faults(need, self._compile(need, sources[file]))
        if fault := next(iter(faults), None):
            raise SourceError(self.folder / file, 0, f"{fault} ({needs.FILE}:{need.line})")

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
