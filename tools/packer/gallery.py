"""All pictures of the game, as the rows of tables find them: by name."""

from . import needs
from .album import Album
from .source import lines_of
from .stand_ins import SHEET_COLUMNS


class Gallery:
    """Whatever is asked for gets its number here, and a stand-in if it is not drawn yet."""

    def __init__(self, archives, stand_ins):
        self.stand_ins = stand_ins
        folders = [path.parent for path in sorted(archives.glob(f"*/{needs.FILE}"))]
        self.albums = {folder.stem: Album(folder, stand_ins) for folder in folders}
        self._sheets = {}

    def animation(self, archive, name, kind):
        """A kind that the archive's needs don't tell apart counts as "any"."""
        return self.albums[archive].add(name, kind)

    def picture(self, archive, name):
        return self.albums[archive].add(f"{name}.png", "sheet")

    def cell(self, sheet, name):
        """Column and row. NAME.cells beside a sheet names its cells, row by row."""
        album = next(album for album in self.albums.values() if sheet in album.needs.entries)
        path = album.folder / f"{sheet}.cells"
        if sheet not in self._sheets:
            # The code asks for some cells of the first row by itself.
            drawn = [text for _, text in lines_of(path)] if path.exists() else [""] * SHEET_COLUMNS
            self._sheets[sheet] = drawn
        cells = self._sheets[sheet]
        if name not in cells:
            self.stand_ins.append(f"{album.folder.name}/{sheet}: {name}")
            if not path.exists():
                cells.append(name)
                album.cell_counts[sheet] = len(cells)
        index = cells.index(name) if name in cells else len(cells) - 1
        return index % SHEET_COLUMNS, index // SHEET_COLUMNS
