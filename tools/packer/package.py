"""What of assets/ becomes which file of the package."""

from . import archive, contents, manifest, needs, sounds, tables
from .gallery import Gallery
from .source import SourceError, files_of


def build(assets, package, key):
    """Writes the package and answers what is wrong with the sources."""
    errors = []
    try:
        gallery = Gallery(assets / "archives")
        made = _loose_files(assets)
    except SourceError as error:
        return [error]
    for name, entries in _archives(assets, gallery, errors).items():
        data = archive.pack(entries)
        scrambled = name.endswith((".dat", ".bytes"))
        made[f"Data/{name}"] = archive.scramble(data, key) if scrambled else data
    if errors:
        return errors
    listed = [name.removeprefix("Data/") for name in made if name.startswith("Data/")]
    made["Data/filelist"] = "".join(f"{name}\n" for name in sorted(listed)).encode()
    _write(package, made)
    return []


def _archives(assets, gallery, errors):
    """The files of every archive. Tables must come first: their rows tell what has to be drawn."""
    archives = tables.build(assets, gallery, errors)
    for folder in sorted((assets / "archives").glob("*/")):
        try:
            if folder.stem in gallery.albums:
                archives[folder.name] = gallery.albums[folder.stem].entries(errors)
            else:
                archives[folder.name] = contents.entries(folder, errors)
        except SourceError as error:
            errors.append(error)
    return archives


def _loose_files(assets):
    made = {}
    for folder, target in (("files", "Data"), ("fonts", "Fonts")):
        for path in files_of(assets / folder):
            name = f"{target}/{path.relative_to(assets / folder).as_posix()}"
            made[name] = path.read_bytes()
    for path in sorted((assets / "files").glob(f"*/{needs.FILE}")):
        made[f"Data/{path.parent.name}/snd.txt"] = sounds.list_of(path)
    return made


def _write(package, made):
    """Also deletes what the last run made and the sources no longer ask for."""
    listed = package / "manifest"
    for name in manifest.names(listed):
        if name not in made:
            (package / name).unlink(missing_ok=True)
    for name, data in made.items():
        path = package / name
        if path.exists() and path.read_bytes() == data:
            continue
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(data)
    manifest.write(listed, made)
