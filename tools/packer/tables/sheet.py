"""A table whose source is a TSV file: a header, then a row a line. Lines with # are comments."""

from ..source import read_text
from . import cells
from .cells import Bilingual
from .model import Mistake, Place, Row, Table


class Sheet:
    """`line` makes of a row and the world what the game reads; sheets without it serve others."""

    def __init__(self, name, line=None, /, **columns):
        self.name, self.line, self.columns = name, line, columns

    def gather(self, folder, world):
        """Makes the rows, each with its cells still unread."""
        path = folder / f"{self.name}.tsv"
        if not path.exists():
            raise Place(path).error("this table is missing")
        table = Table(self.name, Place(path))
        lines = tsv_lines(path)
        header = self._header(*next(lines, (table.place, [])))
        for place, texts in lines:
            if len(texts) > len(header):
                raise place.error(f"{len(texts)} cells under {len(header)} columns; drop a TAB")
            source = {column: text.strip() for column, text in zip(header, texts)}
            row = Row(source.get("key", str(len(table.rows))), place, source)
            row.number = len(table.rows)
            table.add(row)
        world.add(table)

    def read(self, world, errors):
        for row in world.tables[self.name]:
            for column, reader in self.columns.items():
                try:
                    setattr(row, column, _value(row.source, column, reader, world))
                except Mistake as mistake:
                    errors.append(row.error(f"{column}: {mistake}"))

    def _header(self, place, header):
        wanted = []
        for column, reader in self.columns.items():
            wanted += [f"{column}_ja", f"{column}_en"] if type(reader) is Bilingual else [column]
        if sorted(header) != sorted(wanted):
            raise place.error(f"the header must name these columns: {' '.join(wanted)}")
        return header


def tsv_lines(path):
    for number, line in enumerate(read_text(path).split("\n"), 1):
        if line.strip() and not line.startswith("#"):
            yield Place(path, number), line.split("\t")


def _value(source, column, reader, world):
    if type(reader) is Bilingual:
        return reader.read(source.get(f"{column}_ja", ""), source.get(f"{column}_en", ""))
    return reader(source.get(column, ""), world)


KEY = cells.name
ROLE = cells.optional(cells.name)  # under which game/numbers/rows.h knows the row, if not its key
PICTURE = cells.optional(cells.name)  # if not its key
