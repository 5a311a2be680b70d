"""Makes up what nobody has drawn yet, with the size, frames, layers and marks that the code needs."""

from . import placards

SHEET_COLUMNS = 8
WIDEST = 500  # so that it fits an atlas


def picture(need):
    width, height = need.boxes[0].size
    cell_width, cell_height, *figure = need.cells or (width, height, width, height)
    name = need.name.removesuffix(".png")
    cell = placards.standing(placards.plate(*figure, name), cell_width, cell_height)
    columns = width // cell_width
    return placards.png([cell] * columns * (height // cell_height), columns, name)


def animation(need, cells):
    """The lines of its text and its pictures by name. A sheet has room for so many `cells`."""
    lines, pictures = [f"frames {need.frames}"], {}
    count = max([need.layers] + [box.layer + 1 for box in need.boxes])
    layers = [[] for _ in range(count)]
    if need.loop:
        layers[0].append((need.loop[0], need.loop[0], f"loop {need.loop[1]}"))
    for index, box in enumerate(need.boxes):
        frames, (width, height) = box.frames_of(need.frames), box.size
        shown = f"box{index}"
        if box.is_mark:
            shown = f"mark {width} {height}"
        elif box.source and box.source.startswith("slot"):
            lines.append(f"slot slot{index} {box.source.split()[1]} {width} {height}")
            lines.append(f"part {shown} slot{index}")
        elif box.source:
            lines.append(f"part {shown} {box.source} 0 0 {width} {height}")
        else:
            file, labels = f"{need.name}.{index}.png", _labels(need, box, cells)
            pictures[file] = _plates(need, box, labels)
            lines.append(f"grid {shown} {file} {width} {height}")
            shown += f":0-{len(frames) - 1}" if len(labels) == len(frames) else ":0"
        layers[box.layer].append((frames[0], frames[-1], f"{shown} {box.place}"))
    for keys in layers:
        lines += ["layer", *(f"{first}-{last} {text}" for first, last, text in sorted(keys))]
    return [(need.line, line) for line in lines], pictures


def _labels(need, box, cells):
    if "sheet" in box.traits:
        return [str(cell) for cell in range(cells)]
    if need.least == 1:
        return [need.name]
    name = f" {need.name}" if box.size[0] > 12 else ""
    return [f"{frame}{name}" for frame in box.frames_of(need.frames)]


def _plates(need, box, labels):
    plates = [placards.plate(*box.size, label, "diamond" in box.traits) for label in labels]
    columns = SHEET_COLUMNS if "sheet" in box.traits else min(WIDEST // box.size[0], len(plates))
    return placards.png(plates, max(columns, 1), need.name)
