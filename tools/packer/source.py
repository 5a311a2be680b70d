"""Sources that people wrote, and how to tell them what is wrong."""

import re
import struct

NOT_PACKED = {".md", ".py", ".pyc", ".needs", ".cells"}
COMMENT = re.compile(r"^#.*|\s# .*")  # a colour such as #FF8000 is none


class SourceError(Exception):
    """Names file, line and what to mend, in the form that editors jump to."""

    def __init__(self, path, line, text):
        super().__init__(f"{path}:{line}: {text}" if line else f"{path}: {text}")


def files_of(folder):
    paths = [path for path in sorted(folder.rglob("*")) if path.is_file()]
    return [path for path in paths if path.suffix not in NOT_PACKED and path.name[0] != "."]


def sources_of(folder):
    """The folder's files by the names that they have in an archive."""
    sources = {}
    for path in files_of(folder):
        name = path.relative_to(folder).as_posix().lower()
        if name in sources:
            raise SourceError(path, 0, "another file has this name in other letter case")
        sources[name] = path
    return sources


def read_text(path):
    try:
        return path.read_text(encoding="utf-8-sig")
    except UnicodeDecodeError as error:
        line = path.read_bytes()[: error.start].count(b"\n") + 1
        raise SourceError(path, line, "this is not UTF-8 text") from None


def lines_of(path):
    """The lines that say something, with their numbers: no comments, no blank ones."""
    for number, line in enumerate(read_text(path).split("\n"), 1):
        line = COMMENT.sub("", line.strip()).rstrip()
        if line:
            yield number, line


def picture_size(path):
    """Width and height of a PNG file."""
    with open(path, "rb") as file:
        header = file.read(24)
    if len(header) < 24 or not header.startswith(b"\x89PNG\r\n\x1a\n"):
        raise SourceError(path, 0, "this is no PNG picture")
    return struct.unpack(">II", header[16:24])
