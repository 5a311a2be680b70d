"""Tells where a picture or an animation is not what the code needs."""

from .animation import MARK


def animation_faults(need, animation):
    if not need.least <= animation.frames <= need.most:
        limit = (
            f"at least {need.least}" if animation.frames < need.least else f"at most {need.most}"
        )
        yield f"it has {animation.frames} frames, and the code needs {limit}"
    if len(animation.layers) < need.layers:
        yield f"the code needs {need.layers} layers, empty or not"
    if need.loop and not (animation.marks_have_values and _has_mark(animation, 0)):
        yield 'the code needs a "loop" on layer 0'
    for box in need.boxes:
        if box.is_mark and not _has_mark(animation, box.layer):
            yield f"the code needs a mark on layer {box.layer}"
        for frame in box.frames_of(animation.frames):
            for fault in _box_faults(box, animation, frame):
                yield f"frame {frame}: {fault}"


def size_faults(box, size):
    for word, fixed, needed, found in zip(("wide", "high"), box.fixed, box.size, size):
        if fixed and found != needed:
            yield f"it is {found} {word}, and the code counts on {needed}"


def _has_mark(animation, layer):
    return any(animation.at(layer, frame).texture == MARK for frame in range(animation.frames))


def _box_faults(box, animation, frame):
    if "read" not in box.traits:
        if any(box.fixed):
            yield from size_faults(box, _extent(animation, frame))
        return
    sprite = animation.at(box.layer, frame)
    if not (sprite.texture == MARK if box.is_mark else sprite.texture >= 0):
        yield f"the code reads a {'mark' if box.is_mark else 'picture'} on layer {box.layer}"
    yield from size_faults(box, (sprite.w, sprite.h))
    if box.traits & {"corner", "sheet"} and (sprite.u or sprite.v):
        yield f"layer {box.layer} must lie at the top left of its picture"


def _extent(animation, frame):
    sprites = [animation.at(layer, frame) for layer in range(len(animation.layers))]
    shown = [sprite for sprite in sprites if sprite.w > 0]
    if not shown:
        return 0, 0
    return (
        max(s.x + s.w for s in shown) - min(s.x for s in shown),
        max(s.y + s.h for s in shown) - min(s.y for s in shown),
    )
