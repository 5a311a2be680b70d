"""Lists of the package's files, by which tools/build finds out that one is damaged or gone."""

import hashlib


def write(path, names):
    """Also tells the build that they are made, so it comes last."""
    sums = {name: hashlib.sha1((path.parent / name).read_bytes()) for name in sorted(names)}
    path.write_text("".join(f"{sum.hexdigest()}  {name}\n" for name, sum in sums.items()))


def names(path):
    lines = path.read_text().splitlines() if path.exists() else []
    return [line.split()[-1] for line in lines]
