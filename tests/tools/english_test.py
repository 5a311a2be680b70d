"""Holds the English of assets/texts to the Japanese texts that stand in the game's code."""

import ast
import pathlib
import re
import sys
import unittest

ROOT = pathlib.Path(__file__).resolve().parents[2]
sys.dont_write_bytecode = True
sys.path.insert(0, str(ROOT / "tools"))
from packer.tables import texts  # noqa: E402

TOKEN = re.compile(
    r"""//.*|/\*[\s\S]*?\*/|(?<!\d)'(?:\\.|[^'\\])*'|"""
    r"""(?P<texts>(?:u?"(?:\\.|[^"\\\n])*"\s*)+)|[;{}]"""
)
PIECE = re.compile(r'"(?:\\.|[^"\\\n])*"')
JAPANESE = re.compile("[ぁ-ヿ一-鿿ｦ-ﾟ]")
FOR_DEVELOPERS = re.compile(r"\bLog::|\bFailures::|\bthrow\b")
NEVER_SHOWN = {
    "main.cc",  # says the English itself, since nothing is loaded yet
    "data/battle/skill.cc",  # words for a skill without a description; the packer allows none
    "screens/base/number_texts.cc",  # units that are compared, and shown in Japanese only
    "util/lib/blocked_words.cc",  # words that names may not hold
    "util/lib/texts.cc",  # times that no screen shows
    "ui/surface/touch_registry.cc",  # a box in developers' builds
}


def literals(source):
    """Line and text of the Japanese literals that a player may see, cut at their TABs."""
    statement = 0
    for token in TOKEN.finditer(source):
        if token[0] in ";{}":
            statement = token.end()
        elif token["texts"] and not FOR_DEVELOPERS.search(source, statement, token.start()):
            text = "".join(ast.literal_eval(piece) for piece in PIECE.findall(token["texts"]))
            line = source.count("\n", 0, token.start()) + 1
            yield from ((line, part) for part in text.split("\t") if JAPANESE.search(part))


def literals_in(*paths):
    for path in paths:
        source = path.read_text(encoding="utf-8")
        for line, text in literals(source) if JAPANESE.search(source) else ():
            yield f"{path.relative_to(ROOT)}:{line}", text.replace("\n", "\\n")


def where(translation):
    return f"{translation.place.path.name}:{translation.place.line}"


class EnglishTest(unittest.TestCase):
    def setUp(self):
        errors = []
        self.translations = texts.read(ROOT / "assets" / "texts", errors)
        self.assertEqual(errors, [])

    def expect_none(self, problems):
        if problems:
            self.fail("\n" + "\n".join(problems))

    def test_literals_are_found_as_the_compiler_reads_them(self):
        source = r"""
            // u"注釈"
            Ask(u"一行目\n"
                u"二行目", u"はい\tいいえ", '"', 1'000, u"plain");
            Log::Info(u"記録");
            if (late) throw Error(u"例外");
            Draw(u"//絵");"""
        found = [(3, "一行目\n二行目"), (4, "はい"), (4, "いいえ"), (7, "//絵")]
        self.assertEqual(list(literals(source)), found)

    def test_every_japanese_text_of_the_game_has_its_english(self):
        built_in = literals_in(*(ROOT / "framework" / "lang").rglob("builtin_*table.cc"))
        known = {each.japanese for each in self.translations} | {text for _, text in built_in}
        game = ROOT / "game"
        sources = {*game.rglob("*.cc"), *game.rglob("*.h")} - {game / name for name in NEVER_SHOWN}
        shown = literals_in(*sorted(sources))
        self.expect_none([f"{at}: {text}" for at, text in shown if text not in known])

    def test_the_english_is_english(self):
        japanese = [each for each in self.translations if JAPANESE.search(each.english)]
        self.expect_none([f"{where(each)}: {each.english}" for each in japanese])

    def test_a_text_has_one_english(self):
        """The game would take the first and never show the second."""
        first, problems = {}, []
        for each in self.translations:
            is_label = each.place.path.name == texts.SOFT_KEYS
            other = first.setdefault((is_label, each.japanese), each)
            if other.english != each.english:
                problems.append(f"{where(each)}: {each.english} / {where(other)}: {other.english}")
        self.expect_none(problems)


if __name__ == "__main__":
    unittest.main()
