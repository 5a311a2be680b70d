"""What of assets/ becomes which file of the package."""

from . import archive, contents
from .lists import ListFile
from .source import SourceError, files_of


def build(assets, package, key):
    """Writes the package and answers what is wrong with the sources."""
    made, errors = {}, []
    for folder in sorted((assets / "archives").glob("*/")):
        try:
            data = archive.pack(contents.entries(folder, errors))
        except SourceError as error:
            errors.append(error)
            continue
        scrambled = folder.suffix in (".dat", ".bytes")
        made[f"Data/{folder.name}"] = archive.scramble(data, key) if scrambled else data
    for folder, target in (("files", "Data"), ("fonts", "Fonts")):
        for path in files_of(assets / folder):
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


def _sound_list(path):
    sounds = ListFile(path, "snd")
    sounds.check({file.name.lower() for file in files_of(path.parent)})
    return sounds.data()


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
