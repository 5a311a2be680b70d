"""All pictures of the game, as the rows of tables find them: by name."""

from . import needs
from .album import Album


class Gallery:
    """Whatever is asked for gets its number here. Its album tells later if it is not drawn."""

    def __init__(self, archives):
        folders = [path.parent for path in sorted(archives.glob(f"*/{needs.FILE}"))]
        self.albums = {folder.stem: Album(folder) for folder in folders}

    def animation(self, archive, name, kind):
        """A kind that the archive's needs don't tell apart counts as "any"."""
        return self.albums[archive].add(name, kind)

    def picture(self, archive, name):
        return self.albums[archive].add(f"{name}.png", "sheet")

    def cell(self, sheet, row):
        album = next(album for album in self.albums.values() if sheet in album.needs.entries)
        return album.cell(sheet, row)
