"""What a folder of sources with lists of its own becomes inside its archive."""

import re

from . import animation
from .lists import ListFile
from .source import SourceError, picture_size, read_text, sources_of

TEXTS = {".txt", ".tsv", ".csv", ".inf", ".ini"}
LIST = re.compile(r"(img|seb|snd)(\w*)\.inf")


def entries(folder, errors):
    """The files of the archive by name. What is wrong in a single one is added to `errors`."""
    sources = sources_of(folder)
    pictures = {name: path for name, path in sources.items() if path.suffix == ".png"}
    animations = {
        name.removesuffix(".anim") + ".seb": path
        for name, path in sources.items()
        if path.suffix == ".anim"
    }
    lists = _lists(folder, sources, pictures, animations)

    result = {name: _content(path) for name, path in sources.items() if path.suffix != ".anim"}
    result |= {name: listed.data() for name, listed in lists.items()}
    sizes = {name: picture_size(path) for name, path in pictures.items()}
    for name, path in animations.items():
        numbers = _images_of(name, lists).numbers()
        listed = {picture: size for picture, size in sizes.items() if picture in numbers}
        try:
            shown = animation.read(path, animation.Pictures(numbers.get, listed))
            result[name] = animation.compile(path, shown)
        except SourceError as error:
            errors.append(error)
    return result


def _lists(folder, sources, pictures, animations):
    """The lists by name; the first of each kind also has what none of them names."""
    lists = {
        name: ListFile(path, LIST.fullmatch(name)[1])
        for name, path in sources.items()
        if LIST.fullmatch(name)
    }
    for kind, files, options in (("img", pictures, ",bin"), ("seb", animations, "")):
        same = [listed for listed in lists.values() if listed.kind == kind]
        for listed in same:
            listed.check(sources.keys() | animations.keys())
        missing = [name for name in files if not any(listed.names(name) for listed in same)]
        for name in missing:
            if "/" not in name:  # those below are variants for other screens and languages
                first = lists.setdefault(f"{kind}.inf", ListFile(folder / f"{kind}.inf", kind))
                first.append(name, options)
    return lists


def _images_of(name, lists):
    """An animation of "seb01.inf" shows pictures of "img01.inf" where there is one."""
    for list_name, listed in lists.items():
        if listed.kind == "seb" and listed.names(name):
            own = lists.get(list_name.replace("seb", "img", 1))
            if own:
                return own
    return lists.get("img.inf") or ListFile(None, "img")


def _content(path):
    return read_text(path).encode() if path.suffix in TEXTS else path.read_bytes()
