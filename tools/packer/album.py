"""An archive of the game's pictures. Its lists are written for it: numbers come from game/numbers
and from the rows of tables, and everything is held against what the code needs of it."""

import collections
import dataclasses
import struct

from . import animation, checks, needs, stand_ins
from .numbers import numbers_in
from .source import SourceError, picture_size, sources_of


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
    def __init__(self, folder, stand_ins):
        self.folder, self.stand_ins = folder, stand_ins
        self.needs = needs.Needs(folder / needs.FILE)
        self.cell_counts = {}  # of the sheets that are stand-ins
        self.lists = collections.defaultdict(Numbering)
        self.files, self.sizes, self.animations = {}, {}, {}
        self._check_constants()
        for need in self.needs.entries.values():
            self._enter(need)

    def add(self, name, kind):
        """The number of what a row of a table shows."""
        kinds = self.needs.kinds
        need = dataclasses.replace(kinds.get(kind) or kinds["any"], name=name)
        self.needs.entries.setdefault(name, need)
        return self._list_of(need).number_of(_packed_name(name))

    def entries(self, errors):
        """The files of the archive by name. What is wrong in a single one is added to `errors`."""
        sources = sources_of(self.folder)
        for name, path in sources.items():
            if path.suffix == ".png":
                self.files[name], self.sizes[name] = path.read_bytes(), picture_size(path)
        self.lists["img.inf"].first_free = self.needs.first_shared
        for need in sorted(self.needs.entries.values(), key=lambda need: not _is_picture(need)):
            try:
                self._pack(need, sources)
            except SourceError as error:
                errors.append(error)
        errors += self._variant_faults(sources)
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
        path = sources.get(file)
        if not path:
            self.stand_ins.append(f"{self.folder.name}/{file}")
        faults = self._picture(need, path) if _is_picture(need) else self._animation(need, path)
        for fault in faults:
            where = f"({needs.FILE}:{need.line})"
            raise SourceError(path or self.folder / file, 0, f"{fault} {where}")

    def _picture(self, need, path):
        if not path:
            self._add_stand_in(need.name, stand_ins.picture(need))
        return checks.size_faults(need.boxes[0], self.sizes[need.name])

    def _animation(self, need, path):
        lines = None
        if not path:
            lines, made = stand_ins.animation(need, self.cell_counts.get(need.name, 8))
            for name, data in made.items():
                self._add_stand_in(name, data)
        pictures = animation.Pictures(self.lists[f"img{need.set}.inf"].number_of, self.sizes)
        shown = self.animations[need.name] = animation.read(
            path or self.needs.path, pictures, lines
        )
        self.files[_packed_name(need.name)] = animation.compile(path, shown)
        return checks.animation_faults(need, shown)

    def _add_stand_in(self, name, data):
        self.files[name], self.sizes[name] = data, struct.unpack(">II", data[16:24])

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
