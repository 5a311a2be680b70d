"""Judges the game's letters as the fonts get them."""

import pathlib
import sys
import unittest

ROOT = pathlib.Path(__file__).resolve().parents[2]
sys.dont_write_bytecode = True
sys.path.insert(0, str(ROOT / "tools"))
from packer.lettering import fonts  # noqa: E402
from packer.lettering.faces import FACES  # noqa: E402


class LettersTest(unittest.TestCase):
    def test_every_face_has_the_same_latin_letters_and_digits_that_stand_in_columns(self):
        for name, face in FACES.items():
            with self.subTest(name):
                self.assertEqual(set(face.latin), set(FACES["dots-12"].latin))
                self.assertEqual(len({face.latin[digit][1] for digit in "0123456789"}), 1)

    def test_letters_stay_on_their_line(self):
        for name, face in FACES.items():
            for letter in map(chr, range(0x21, 0x7F)):
                with self.subTest(f"{letter} of {name}"):
                    rows = [y for _, y in face.latin[letter][0]]
                    self.assertLessEqual(max(rows), face.ascent)
                    self.assertGreaterEqual(min(rows), face.ascent - face.height - 1)

    def test_outlines_run_round_the_ink_and_round_its_holes(self):
        ring = {(x, y) for x in range(3) for y in range(3)} - {(1, 1)}
        dot = fonts.UNIT
        outer, inner = fonts.trace(ring)
        self.assertEqual(set(outer), {(x, y) for x in (0, 3 * dot) for y in (0, 3 * dot)})
        self.assertEqual(set(inner), {(x, y) for x in (dot, 2 * dot) for y in (dot, 2 * dot)})
        self.assertEqual(len(list(fonts.trace({(0, 0), (1, 1)}))), 2, "corners that touch")


if __name__ == "__main__":
    unittest.main()
