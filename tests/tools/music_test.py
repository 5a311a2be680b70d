"""Reads small scores, plants faults in them, and looks for such faults in the game's own."""

import pathlib
import sys
import tempfile
import unittest

MUSIC = pathlib.Path(__file__).resolve().parents[2] / "assets" / "music"
sys.dont_write_bytecode = True
sys.path.insert(0, str(MUSIC))
from counterpoint import faults  # noqa: E402
from notes import name  # noqa: E402
from score import Score  # noqa: E402


class MusicTest(unittest.TestCase):
    def score(self, text):
        path = pathlib.Path(self.enterContext(tempfile.TemporaryDirectory())) / "small.notes"
        path.write_text("band\n  flute 0.5 0\n  harp 0.5 0 C3\n  bass 0.5 0 E2\n" + text)
        return Score(path)

    def faults_of(self, chords, flute, bass="0", harp="."):
        parts = f"section\n  chords {chords}\n  flute {flute}\n  bass {bass}\n  harp {harp}\n"
        score = self.score(parts)
        return [fault for section in score.sections for fault in faults(score, section)]

    def test_players_hold_notes_over_bar_lines_follow_the_chords_and_rest(self):
        score = self.score(
            "phrase call\n  E5 - G5 -\n"
            "section\n  chords C | G/B F\n  flute $call\n    | - A5\n  bass 0 3\n"
            "section\n  chords FM7 x2\n  harp * | 4\n"
        )
        heard = {
            player.name: [(note.start, note.length, *map(name, player.voices(note))) for note in score.notes(player)]
            for player in score.band.values()
        }
        self.assertEqual(heard["flute"], [(0, 0.5, "E5"), (0.5, 1.0, "G5"), (1.5, 0.5, "A5")])
        self.assertEqual(heard["bass"], [(0, 0.5, "C3"), (0.5, 0.5, "G3"), (1, 0.5, "B2"), (1.5, 0.5, "C3")])
        self.assertEqual(heard["harp"], [(2, 1, "C3", "E3", "A3"), (3, 1, "E4")])

    def test_a_line_that_cant_be_read_is_named(self):
        for line in ("  flute H5", "  flute C5 | D5 | E5", "  oboe C5", "loudly"):
            with self.subTest(line), self.assertRaises(SystemExit) as failure:
                self.score(f"section\n  chords C | C\n{line}\n")
            self.assertIn("small.notes:7:", str(failure.exception))

    def test_faults_are_heard(self):
        for chords, flute, harp, fault in (
            ("C | D", "C5 | D5", ".", "octaves"),
            ("C | D", "G5 | A5", ".", "fifths"),
            ("C | D", "G5 | F#5", ".", None),
            ("C", "F5 G5", ".", None),
            ("C", "F5 C5", ".", "nowhere"),
            ("CM7", "E5 C5", "G4 B4", "against"),
        ):
            with self.subTest(chords=chords, flute=flute, harp=harp):
                found = self.faults_of(chords, flute, harp=harp)
                self.assertEqual([fault in text for text in found], [True] if fault else [])

    def test_the_game_has_no_such_faults(self):
        for path in sorted(MUSIC.glob("scores/*.notes")):
            score = Score(path)
            with self.subTest(path.stem):
                self.assertEqual([fault for section in score.sections for fault in faults(score, section)], [])


if __name__ == "__main__":
    unittest.main()
