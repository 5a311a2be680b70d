"""The archive format, and the scrambling of packaged archives."""

import struct

_int = struct.Struct(">i").pack


def pack(entries):
    """An archive of named files, in the order of their names."""
    entries = sorted(entries.items())
    names, offsets, sizes, data = [], [], [], bytearray()
    for name, content in entries:
        encoded = name.encode()
        names.append(_int(len(encoded)) + encoded)
        offsets.append(_int(len(data)))
        sizes.append(_int(len(content)))
        data += _int(len(content)) + content
    head = _int(0) + _int(len(data)) + _int(len(entries))
    return head + b"".join(names + offsets + sizes) + bytes(len(entries)) + bytes(data)


def scramble(data, key):
    """Each byte combined with the key's, over and over."""
    if not key:
        return data
    repeated = (key * (len(data) // len(key) + 1))[: len(data)]
    mixed = int.from_bytes(data, "big") ^ int.from_bytes(repeated, "big")
    return mixed.to_bytes(len(data), "big")
