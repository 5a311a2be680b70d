"""What of assets/ becomes which file of the package."""

from . import animation, archive
from .lists import ListFile
from .source import SourceError, picture_size, read_text

NOT_PACKED = {".md", ".py"}
TEXTS = {".txt", ".tsv", ".csv", ".inf", ".ini"}


def build(assets, package, key):
    """Writes the package and answers what is wrong with the sources."""
    made, errors = {}, []
    for folder in sorted((assets / "archives").glob("*/")):
        try:
            data = archive.pack(_archive_entries(folder, errors))
        except SourceError as error:
            errors.append(error)
            continue
        scrambled = folder.suffix in (".dat", ".bytes")
        made[f"Data/{folder.name}"] = archive.scramble(data, key) if scrambled else data
    for folder, target in (("files", "Data"), ("fonts", "Fonts")):
        for path in _files(assets / folder):
            name = f"{target}/{path.relative_to(assets / folder).as_posix()}"
            if path.name != "snd.inf":
                made[name] = path.read_bytes()
                continue
            try:  # the program looks for loose lists under this ending
                made[name.removesuffix(".inf") + ".txt"] = _sound_list(path)
            except SourceError as error:
                errors.append(error)
    if errors:
        return errors
    listed = [name.removeprefix("Data/") for name in made if name.startswith("Data/")]
    made["Data/filelist"] = "".join(f"{name}\n" for name in sorted(listed)).encode()
    _write(package, made)
    return []


def _files(folder):
    paths = [path for path in sorted(folder.rglob("*")) if path.is_file()]
    return [path for path in paths if path.suffix not in NOT_PACKED and path.name[0] != "."]


def _archive_entries(folder, errors):
    sources = {}
    for path in _files(folder):
        name = path.relative_to(folder).as_posix().lower()
        if name in sources:
            raise SourceError(path, 0, "another file has this name in other letter case")
        sources[name] = path
    pictures = {name: path for name, path in sources.items() if path.suffix == ".png"}
    animations = {
        name.removesuffix(".anim") + ".seb": path
        for name, path in sources.items()
        if path.suffix == ".anim"
    }

    images = ListFile(folder / "img.inf", "img")
    for name in pictures:
        if "/" not in name and not images.names(name):
            images.append(name, ",bin")
    images.check(sources)
    sebs = ListFile(folder / "seb.inf", "seb")
    for name in animations:
        if not sebs.names(name):
            sebs.append(name)
    sebs.check(sources.keys() | animations.keys())

    sheet = animation.Pictures(
        images.numbers(), {name: picture_size(path) for name, path in pictures.items()}
    )
    entries = {name: _content(path) for name, path in sources.items() if path.suffix != ".anim"}
    for name, path in animations.items():
        try:
            entries[name] = animation.compile(path, sheet)
        except SourceError as error:
            errors.append(error)
    if images.lines:
        entries["img.inf"] = images.data()
    if sebs.lines:
        entries["seb.inf"] = sebs.data()
    return entries


def _sound_list(path):
    sounds = ListFile(path, "snd")
    sounds.check({file.name.lower() for file in _files(path.parent)})
    return sounds.data()


def _content(path):
    return read_text(path).encode() if path.suffix in TEXTS else path.read_bytes()


def _write(package, made):
    """Also deletes what the last run made and the sources no longer ask for."""
    manifest = package / "manifest"
    before = manifest.read_text().split("\n") if manifest.exists() else []
    for name in before:
        if name and name not in made:
            (package / name).unlink(missing_ok=True)
    made["manifest"] = "\n".join(sorted(made)).encode()
    for name, data in made.items():
        path = package / name
        if path.exists() and path.read_bytes() == data:
            continue
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(data)
