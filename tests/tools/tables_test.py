"""Packs the game's own world, then breaks it in one place at a time and reads the complaint."""

import collections
import pathlib
import re
import shutil
import sys
import tempfile
import unittest

ROOT = pathlib.Path(__file__).resolve().parents[2]
sys.dont_write_bytecode = True
sys.path.insert(0, str(ROOT / "tools"))
from packer import tables  # noqa: E402
from packer.tables import boxes  # noqa: E402


class Gallery:
    def animation(self, _archive, _name, _kind):
        return 70

    def picture(self, _archive, _name):
        return 80

    def cell(self, _sheet, _name):
        return 8, 9


class Sources:
    """A copy of the game's sources. Each change answers the "FILE:LINE" that it touched."""

    def __init__(self, test):
        self.root = pathlib.Path(test.enterContext(tempfile.TemporaryDirectory()))
        for folder in ("tables", "story", "maps"):
            shutil.copytree(ROOT / "assets" / folder, self.root / folder)
        (self.root / "texts").mkdir()

    def build(self):
        errors = []
        archives = tables.build(self.root, Gallery(), errors)
        return archives, [str(error).removeprefix(f"{self.root}/") for error in errors]

    def write(self, name, text):
        (self.root / name).write_text(text, encoding="utf-8")

    def lines(self, name):
        return (self.root / name).read_text(encoding="utf-8").split("\n")

    def set(self, table, row, /, **cells):
        """`row` is the first cell of the line."""
        name = f"tables/{table}.tsv"
        lines = self.lines(name)
        index = next(i for i, line in enumerate(lines) if line.split("\t")[0] == row)
        header = lines[0].split("\t")
        values = dict.fromkeys(header, "") | dict(zip(header, lines[index].split("\t"))) | cells
        lines[index] = "\t".join(values.values())
        self.write(name, "\n".join(lines))
        return f"{name}:{index + 1}"

    def replace(self, name, old, new):
        text = "\n".join(self.lines(name))
        self.write(name, text.replace(old, new, 1))
        return f"{name}:{text[: text.index(old)].count(chr(10)) + 1}"

    def tell(self, *lines):
        """The line to blame ends in "!!"."""
        self.write("story/test.story", "\n".join(line.removesuffix("!!") for line in lines))
        blamed = [number for number, line in enumerate(lines, 1) if line.endswith("!!")]
        return f"story/test.story:{blamed[0]}" if blamed else None

    def translate(self, line):
        self.write("texts/test.tsv", line)
        return "texts/test.tsv:1"

    def paint(self, island, section, x, y, letter):
        name = f"maps/{island}.map"
        lines = self.lines(name)
        index = lines.index(f"[{section}]") + 1 + y
        lines[index] = lines[index][:x] + letter + lines[index][x + 1 :]
        self.write(name, "\n".join(lines))
        return name


def rows(archives, table, archive="xls.dat"):
    return [line.split("\t") for line in archives[archive][f"{table}.txt"].decode().splitlines()]


def cell(table, row, /, **cells):
    return lambda sources: sources.set(table, row, **cells)


def story(*lines):
    return lambda sources: sources.tell(*lines)


def text(name, old, new):
    return lambda sources: sources.replace(name, old, new)


def english(line):
    return lambda sources: sources.translate(line)


def paint(*where):
    return lambda sources: sources.paint(*where)


EARLY = "when after first_talk"
FAULTS = {
    # What a cell or a line must be.
    'is it "carrot"?': cell("chips", "tree", harvests="100 carot"),
    "no number from 0 to 100": cell("monsters", "radlet", shyness="101"),
    "no number from 0 to 100000000": cell("monsters", "radlet", drops="20 money 3000000000"),
    "runs backwards": cell("monsters", "radlet", hp="60-6"),
    "the English text is missing": cell("items", "soda", about_en=""),
    "wide and has 84": cell("items", "soda", name_ja="とてもながいなまえ"),
    "does not know the tag <b>": cell("items", "soda", about_en="<b>Fizzy"),
    "needs at least 1": cell("courses", "wood_trail", foes=""),
    "stands at items.tsv": cell("items", "soda", key="berry_juice"),
    "takes 4 lines and has 3": story("talk long", f"tobi: {'あ' * 43} | Ah!!"),
    "nearest forms are: give item": story("event e", "give item biscuit!!"),
    "among the speakers": story("event e", "toby: あ | Ah!!"),
    'put a "|" between': story("event e", "tobi: あ Ah!!"),
    'the English of "いいえ" is missing': english("はい\\tいいえ\tYes\\t"),
    "fills in <0> <1>, the English <1>": english("<0>が<1>\t<1>"),
    "fills in nothing, the English <0>": english("はい\tYes <0>"),
    # What would crash, hang or lock the game.
    "never get past this": text("story/1_eversummer.story", "first_talk once", "first_talk"),
    "runs at once": text("story/everyday.story", "  hero: にげるが勝ち", "  wait 5 # "),
    "start again at once": story("event e!!", "when hour 3", "wait 276"),
    "never holds while line 2 does": story("event e once", "when year 2", "when year 3!!"),
    "never holds while line 3 does": story(
        "event e once", "when food > 4", "when wood < 5", "when wood > 4!!"
    ),
    "never opens its menu": text(
        "story/everyday.story", "build_item_shop once", f"build_item_shop once\n{EARLY}"
    ),
    "would come twice": story("event e", "rescue smith with gift!!"),
    "walk past a spot": cell("courses", "brook_bank", length="359"),
    "happens once": cell("loot", "ring", spots="100 lab_chest"),
    'put "lab_chest" at 100': cell("courses", "camp_track", fixed="50 lab_chest"),
    "rests for ever": cell("chips", "bakery", healing="2"),
    "fall back": cell("rebuilds", "hut_to_house", before="villa"),
    "room for three": cell(
        "rebuilds", "hut_to_house", values="culture 1, comfort 1, energy 1, scenery 1"
    ),
    "break for good": cell("tool_levels", "hammer", life=""),
    "hp: it outgrows what saves can hold": cell("monsters", "radlet", hp="60-1500000"),
    "no number from 1 to 10000": cell("skill_effects", "beacon", steps="wait 10001"),
    "1 to 3 foes": cell("groups", "pebbits", members="pebbit 2, acornet 0-2"),
    "acted already": cell("skills", "yawn", power="1-3"),
    "take out the flash": cell("skill_effects", "beacon", steps="flash, play explosion 0 -16"),
    "only one is announced": cell(
        "skill_groups", "nurse", learns="1 patch_up, 1 yawn, 9 nurse, 9 up_you_get from rank 3"
    ),
    "anything twice": cell("equipment", "stick", combined_with="stick 1"),
    "pier above it": paint("home", "ground", 19, 24, "~"),
    "lay rail": paint("home", "ground", 29, 5, "~"),
    "does not touch the rest of clover_meadow": paint("home", "region grid", 1, 1, "a"),
    "exactly one port": paint("world", "ground", 15, 30, "~"),
    # What a new game never leads to, or leads to in the wrong order.
    "nothing leads here": story("event e once!!", "when after e"),
    "nothing leads here from": cell("equipment", "baton", shop_level="6"),
    'before "new guest fern"': story("event e once", EARLY, "start ship fern!!"),
    'before any "start car"': story(
        "event e once", "when after landing_cleared", "start aircraft fern with gift!!"
    ),
}


class TablesTest(unittest.TestCase):
    def build(self, sources):
        archives, errors = sources.build()
        self.assertEqual(errors, [])
        return archives

    def test_each_fault_is_named_with_its_place(self):
        for complaint, make_fault in FAULTS.items():
            with self.subTest(complaint):
                sources = Sources(self)
                place = make_fault(sources)
                archives, errors = sources.build()
                self.assertEqual(archives, {})
                named = [e for e in errors if e.startswith(f"{place}:") and complaint in e]
                self.assertTrue(named, f"expected at {place}, got {errors[:3]}")

    def test_a_row_becomes_the_line_that_the_game_reads(self):
        sources = Sources(self)
        sources.set("areas", "whisper_wood", name_ja="森", name_en="Wood", level="3", food="7")
        sources.set("areas", "whisper_wood", before_ja="前", after_ja="後", castaway="")
        sources.set("areas", "whisper_wood", shows="captive barley 5 -6, chest 1 2", client="rime")
        archives = self.build(sources)
        line = "1 森 0 0 7 3 1 1 前 5 後 5 -1 2 5 0 5 -6 1 1 4 2 1 2 0"
        self.assertEqual(rows(archives, "areas")[1], line.split())
        self.assertEqual(rows(archives, "areas", "English.lproj/xls.dat")[1][1], "Wood")

    def test_speeches_become_talks_and_new_events_take_free_numbers(self):
        sources = Sources(self)
        released = self.build(sources)
        sources.tell(
            "event new once",
            "when wood <= 4",
            "tobi: 一 | One",
            "tobi: 二 | Two",
            "radlet: 三 | Three",
            "give medals 2 with new_sight",
        )
        archives = self.build(sources)
        talk = len(rows(released, "talks"))
        talks = [f"{talk} 1 2 2 一 二".split(), f"{talk + 1} 2 5 0 1 三".split()]
        self.assertEqual(rows(archives, "talks"), rows(released, "talks") + talks)
        changed = [row for row in rows(archives, "events") if row not in rows(released, "events")]
        line = f"0 1 4 7 1 4 2 3 2 0 {talk} 2 0 {talk + 1} 4 28 2 2 1"
        self.assertEqual([row[1:] for row in changed], [line.split()])

    def test_japanese_breaks_between_phrases_or_else_words_and_never_before_a_full_stop(self):
        ten, fourteen = "あ" * 10, "あ" * 14
        cases = {
            f"{ten} いいいいい。": f"{ten}<br>いいいいい。",
            f"{fourteen}。": f"{fourteen[1:]}<br>あ。",
            f"{ten} <co=0050C8>いいいいい</co>": f"{ten}<br><co=0050C8>いいいいい</co>",
            "<0>は帰っていきました。": "<0>は<br>帰っていきました。",  # room for the longest name
            "今日から<0>先生じゃ。": "今日から<br><0>先生じゃ。",
            "<0>は晴れです。": "<0>は晴れです。",
            "<island>は晴れです。": "<island>は<br>晴れです。",  # players choose longer ones
            "仲間はLv<0>まで育つよ。": "仲間はLv<0>まで育つよ。",
            fourteen * 2 + fourteen[1:] + "。": f"{fourteen}<br>{fourteen}<br>{fourteen[1:]}。",
            "ランタンを北の岬から流した場所": "ランタンを北の岬から流した<br>場所",
            "夜にしか出ないケモノもいますよ。": "夜にしか出ない<br>ケモノもいますよ。",
            "ケモノがついて来たそうにしています。": "ケモノが<br>ついて来たそうにしています。",
            "畑や木の場所をあけておきましょう。": "畑や木の場所を<br>あけておきましょう。",
        }
        for written, broken in cases.items():
            self.assertEqual(boxes.TALK.break_japanese(written), broken)

    def test_the_element_that_is_advised_beats_half_of_the_foes_on_the_way(self):
        beats = {
            "Water": "fire",
            "Fire": "wind",
            "Wind": "earth",
            "Earth": "thunder",
            "Bolt": "water",
        }
        for course in tables.load(ROOT / "assets", []).courses:
            advice = re.search("|".join(beats), course.area.before.en)
            if not advice or course.hidden:
                continue
            foes = collections.Counter()
            for met in course.foes:
                for member in met.group.members:
                    number = member.range.low + member.range.high
                    foes[member.monster.attribute] += met.chance * number
            with self.subTest(course.key):
                self.assertGreaterEqual(2 * foes[beats[advice[0]]], foes.total())

    def test_released_rows_neither_move_nor_go(self):
        changes = {
            "add new rows at the end": text("tables/occupations.tsv", "farmer", "x\tあ\tA\nfarmer"),
            "put it back": cell("trophies", "aloft", key="airborne"),
            "saves rely on": cell("islands", "arena", cleared=""),
            "shares number 0": text("tables/released.tsv", "200\teyrie", "0\teyrie"),
        }
        for complaint, change in changes.items():
            with self.subTest(complaint):
                sources = Sources(self)
                change(sources)
                self.assertIn(complaint, "".join(sources.build()[1]))

    def test_maps_are_written_cell_by_cell_with_their_own_line_ends(self):
        archives = self.build(Sources(self))
        self.assertEqual(archives["map.dat"]["list.inf"].split(b"\r\n")[0], b"home.map")
        size, *cells = archives["map.dat"]["home.map"].split(b"\r\n")
        self.assertEqual((size, len(cells)), (b"32,32", 32 * 32))
        self.assertEqual(cells[18 * 32 + 19].split(b",")[1:], [b"1", b"0", b"0"])
        self.assertEqual(cells[-1].split(b",")[1:], [b"0", b"-1", b"1"])
        self.assertEqual(archives["worldmap.dat"]["map.map"].split(b"\n")[0], b"0,49,48")

    def test_the_english_of_the_code_goes_into_the_english_archive_alone(self):
        sources = Sources(self)
        sources.write("texts/a.tsv", "# note\nはい\\tいいえ\tYes\\tNo\n一\\n二\t 1\\n2\n")
        sources.write("texts/softkeys.tsv", "地図\tMap\n")
        archives = self.build(sources)
        english = archives["English.lproj/xls.dat"]
        self.assertEqual(english["text.txt"].decode(), "はい\tYes\nいいえ\tNo\n一\\n二\t 1\\n2")
        self.assertEqual(english["softkey.txt"].decode(), "地図\tMap")
        self.assertFalse({"text.txt", "softkey.txt"} & archives["xls.dat"].keys())


if __name__ == "__main__":
    unittest.main()
