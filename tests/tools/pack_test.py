"""Packs small sources and reads back what came out."""

import pathlib
import struct
import subprocess
import sys
import tempfile
import unittest
import zlib

sys.dont_write_bytecode = True
sys.path.insert(0, str(pathlib.Path(__file__).parents[2] / "tools"))
from packer import archive, gallery, package  # noqa: E402
from packer.tables.model import Place, Row  # noqa: E402


def png(width, height):
    """A picture that has a size and nothing else."""
    head = b"IHDR" + struct.pack(">IIBBBBB", width, height, 8, 6, 0, 0, 0)
    checksum = struct.pack(">I", zlib.crc32(head))
    return b"\x89PNG\r\n\x1a\n" + struct.pack(">I", 13) + head + checksum


def row(key):
    return Row(key, Place(pathlib.Path("items.tsv"), 7), {})


def entries(data):
    """The files of an archive."""
    count = struct.unpack_from(">i", data, 8)[0]
    at, names = 12, []
    for _ in range(count):
        length = struct.unpack_from(">i", data, at)[0]
        names.append(data[at + 4 : at + 4 + length].decode())
        at += 4 + length
    offsets = struct.unpack_from(f">{count}i", data, at)
    start = at + count * 9
    result = {}
    for name, offset in zip(names, offsets):
        length = struct.unpack_from(">i", data, start + offset)[0]
        result[name] = data[start + offset + 4 : start + offset + 4 + length]
    return result


def records(data):
    """Frame, texture, x and y of every sprite, by layer."""
    old = data[0] != 0xFF
    at = 4 if old else 5
    layers = []
    for _ in range(struct.unpack_from(">h", data, at - 4)[0]):
        count = struct.unpack_from(">h", data, at)[0]
        at += 4 if old else 2
        layer = []
        for _ in range(count):
            if old:
                frame, texture, u, _, _, _, x, y = struct.unpack_from(">8h", data, at)
                at += 20
                layer.append((frame, texture, x, y, u))
                continue
            frame, texture, x, y, blend = struct.unpack_from(">4hB", data, at)
            colored = -6 <= texture <= -2 or (texture >= 0 and blend)
            at += 9 + 4 * colored + 4 * (texture >= 0 or texture == -8) + 4 + (texture >= 0)
            layer.append((frame, texture, x, y))
        layers.append(layer)
    return layers


class PackTest(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.assets = pathlib.Path(folder.name, "assets")
        self.package = pathlib.Path(folder.name, "package")
        self.write("b.png", png(16, 8))
        self.write("a.png", png(8, 8))

    def write(self, name, content, folder="archives/pack"):
        path = self.assets / folder / name
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(content if isinstance(content, bytes) else content.encode())

    def build(self, key=b""):
        self.assertEqual([], package.build(self.assets, self.package, key))
        return entries((self.package / "Data/pack").read_bytes())

    def test_lists_name_what_has_a_number_and_the_rest_follows(self):
        self.write("img.inf", "# the code asks for this one\n1\tb.png\n\n")
        self.assertEqual(b"1\tb.png\na.png,bin", self.build()["img.inf"])

    def test_still_parts_end_and_single_frames_slide(self):
        self.write("x.anim", "layer\n0-3 a.png center 0 0\n6 b.png at 1 2\n9 b.png at 7 2 add 9\n")
        expected = [(0, 0, -4, -4), (3, 0, -4, -4), (4, -1, 0, 0), (6, 1, 1, 2), (9, 1, 7, 2)]
        self.assertEqual([expected], records(self.build()["x.seb"]))

    def test_cells_share_the_frames_and_loops_keep_their_value(self):
        self.write("x.anim", "grid c b.png 8 8\nlayer\n0-3 c:0-1\nlayer marks\n3 loop 2\n")
        cells = [(0, 1, 0, 0, 0), (1, 1, 0, 0, 0), (2, 1, 0, 0, 8), (3, 1, 0, 0, 8)]
        self.assertEqual([cells, [(3, -99, 0, 0, 2)]], records(self.build()["x.seb"]))

    def test_every_fault_names_its_file_and_line(self):
        faults = {
            "img.inf": ("a.png,bni", 1, "bni"),
            "part.anim": ("\npart p a.png 4 0 8 8", 2, "8 x 8"),
            "name.anim": ("layer\n0 nobody", 2, "nobody"),
            "twice.anim": ("layer\n0-4 a.png\n2 a.png", 3, "frame 2"),
            "loop.anim": ("layer\n0 a.png alpha 9\nlayer\n0 loop 0", 0, "translucent"),
        }
        for name, (text, line, hint) in faults.items():
            with self.subTest(name):
                self.write(name, text)
                (error,) = package.build(self.assets, self.package, b"")
                self.assertIn(f"{name}:{line}:" if line else f"{name}:", str(error))
                self.assertIn(hint, str(error))
                (self.assets / "archives/pack" / name).unlink()

    def test_slots_held_things_and_glows_keep_their_numbers(self):
        text = "slot s 7 32 16\ngrid c s 16 16\nlayer\n0-0 c:1\n1-1 held 16 0 8 8\n2-2 glow 90\n"
        self.write("x.anim", text)
        expected = [(0, 7, 0, 0, 16), (1, -99, 0, 0, 16), (2, -100, 0, 0, 90)]
        self.assertEqual([expected], records(self.build()["x.seb"]))

    def test_what_is_not_drawn_is_refused(self):
        self.write("archive.needs", "blow: number 4; 8x8\n[any]: 8x8\n")
        pictures, errors = gallery.Gallery(self.assets / "archives"), []
        pictures.animation("pack", "hut", "home")
        pictures.cell("blow", row("apple"))
        pictures.albums["pack"].entries(errors)
        missing = 'blow.anim: .*hut.anim: .*items.tsv:7: .*"apple"'
        self.assertRegex(" ".join(map(str, errors)), missing)

    def test_a_cell_outside_its_picture_is_refused(self):
        self.write("archive.needs", "icons: number 0; 8x8 read sheet")
        self.write("icons.png", png(64, 8))
        self.write("icons.anim", "grid c icons.png 8 8\nlayer\n0-0 c:0")
        self.write("icons.cells", "\n".join("abcdefghi"))
        (error,) = package.build(self.assets, self.package, b"")
        self.assertIn("icons.cells names 9 cells, and 8 are drawn", str(error))

    def test_what_the_code_could_not_use_is_refused(self):
        cases = [
            ("frames 3", "layer\n0-1 a.png", "at least 3"),
            ("frames 1!", "layer\n0-1 a.png", "at most 1"),
            ("16!x8", "layer\n0 a.png", "8 wide"),
            ("layer 1 8x8 read", "layer\n0-1 a.png\nlayer\n0-0 a.png", "frame 1"),
            ("8x8 read corner", "grid c b.png 8 8\nlayer\n0 c:1", "top left"),
            ("mark 0x0 in 1", "layer\n0-1 a.png", "a mark"),
            ("frames ~4; loop 3 to 0", "layer\n3-3 mark 0 0", "loop"),
        ]
        for need, text, hint in cases:
            with self.subTest(need):
                self.write("archive.needs", f"x: number 0; {need}")
                self.write("x.anim", text)
                (error,) = package.build(self.assets, self.package, b"")
                self.assertRegex(str(error), f"x.anim: .*{hint}")

    def test_rows_find_their_pictures_by_name(self):
        needs = "shared: 100\n[any]: 8x8\n[sheet]: 8!x8!\nicons: number 0; 8x8 read sheet\n"
        self.write("archive.needs", needs)
        self.write("icons.cells", "\n".join("abcdefghij"))
        self.write("icons.png", png(64, 16))
        self.write("icons.anim", "grid c icons.png 8 8\nlayer\n0-0 c:0")
        self.write("hut.anim", "layer\n0 a.png")
        self.write("new.png", png(8, 8))
        pictures, errors = gallery.Gallery(self.assets / "archives"), []
        self.assertEqual(
            [0, 1, 0], [pictures.picture("pack", name) for name in ("new", "a", "new")]
        )
        self.assertEqual(1, pictures.animation("pack", "hut", "home"))
        self.assertEqual((1, 1), pictures.cell("icons", row("j")))
        files = pictures.albums["pack"].entries(errors)
        self.assertEqual([], errors)
        self.assertEqual(b"0\tnew.png\n1\ta.png\n100\ticons.png", files["img.inf"])

    def test_the_package_follows_the_sources(self):
        self.write("old.ogg", b"1", "files/sound")
        self.write("new.ogg", b"1", "files/sound")
        self.write("list.txt", "hello", "archives/game.dat")
        self.build(b"key")
        scrambled = (self.package / "Data/game.dat").read_bytes()
        self.assertEqual(b"hello", entries(archive.scramble(scrambled, b"key"))["list.txt"])
        before = (self.package / "Data/pack").stat().st_mtime_ns
        (self.assets / "files/sound/old.ogg").unlink()
        self.build(b"key")
        self.assertEqual(before, (self.package / "Data/pack").stat().st_mtime_ns)
        self.assertFalse((self.package / "Data/sound/old.ogg").exists())
        listed = "game.dat\npack\nsound/new.ogg\n"
        self.assertEqual(listed, (self.package / "Data/filelist").read_text())
        subprocess.run(["sha1sum", "--check", "--quiet", "manifest"], cwd=self.package, check=True)


if __name__ == "__main__":
    unittest.main()
