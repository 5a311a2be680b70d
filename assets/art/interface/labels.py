"""Words that are pictures, in English and Japanese."""

from studio.archive import at, centre, foot, slowed
from studio.lettering import SMALL, bold, in_both_languages, inked, japanese, ringed, written
from studio.pixels import CLEAR, blank, centred, figure, grid, paste
from studio.plates import plate, upon


SPARKS = (
    "...3... ...3... ..343.. 334w433 ..343.. ...3... ...3...",
    "....... ...3... ..4w4.. .3www3. ..4w4.. ...3... .......",
)


def small(words):
    return written(words, SMALL)


def tag(ink, width, height, ramp, tone=2, dx=0):
    """White words on a coloured plate."""
    return upon(plate(width, height, ramp, tone), inked(ink, "snow5"), dx)


def loose(ink, width, height, ramp, tone=4):
    return centred(ringed(ink, ramp, tone), width, height)


def call(ink, width, ramp, ink_colour):
    """A bubble that points down."""
    art = paste(blank(width, 15), upon(plate(width, 13, ramp, 4), inked(ink, ink_colour)), 0, 0)
    return foot(paste(art, grid("03330 .030. ..0..", ramp), width // 2 - 2, 12))


def shout(ink):
    """A bubble at the right of a captive's head, since the area's level stands above it."""
    art = paste(blank(33, 13), upon(plate(31, 13, "snow", 4), inked(ink, "red2")), 2, 0)
    return at(paste(art, grid("..0 .04 044 .04 ..0", "snow"), 0, 4), 8, -3)


# Placed by hand, for no font is as small as this.
YEAR = ".#..... .###### #..#... .#####. .#.#... ####### ...#..."
MONTH = ".##### .#...# .##### .#...# .##### .#...# #....#"
STAMINA = (
    "..#..#......#... .#.#####....#... ##...#...####### .#..###.....#..# .#.#.#.#....#..# "
    ".#...#.....#...# .#..###...#....# .#...#...#...##."
)


def dots(text):
    return grid(text.replace("#", "w"), "snow") != CLEAR


def tags(archive, name, width, height, *rows, place=at):
    """A frame for each row: English ink, Japanese words, ramp, and by how much it is narrower."""
    in_both_languages(
        archive,
        name,
        lambda pick: [
            row
            and place(
                tag(
                    pick(row[0], japanese(row[1], min(height - 2, 10))),
                    width - sum(row[3:]),
                    height,
                    row[2],
                )
            )
            for row in rows
        ],
    )


def get_label():
    return centred(ringed(bold("GET!"), "gold", 4, "red1"), 30, 9)


def draw_common(com):
    com.animation("get_label", get_label())
    com.animation("level_label", at(ringed(written("Lv"), "gold", 4), 1, 1))
    com.animation("level_up_label", centred(ringed(bold("LEVEL UP"), "gold", 4, "red1"), 48, 9))
    com.animation("max_label", loose(bold("MAX"), 24, 9, "orange"))
    com.animation("new_mark", slowed([at(figure(spark, "red"), -1, -1) for spark in SPARKS], 8))
    tags(
        com,
        "status_word",
        30,
        11,
        (written("KO"), "大ケガ", "red"),
        *[None] * 4,
        (written("Free"), "フリー", "teal")
    )
    tags(
        com,
        "value_label",
        33,
        11,
        (small("CULTURE"), "文明", "violet"),
        (small("COMFORT"), "くらし", "pink", 2),  # three digits follow
        (small("ENERGY"), "パワー", "orange"),
        (small("SCENERY"), "けしき", "leaf"),
        (small("PRICE"), "ねだん", "blue"),
        (small("UPKEEP"), "コスト", "stone"),
        (small("STOCK"), "ざいこ", "wood"),
    )
    narrow = paste(blank(27, 12), tag(dots(STAMINA), 19, 12, "teal"), 0, 0)  # digits follow at 19
    in_both_languages(
        com,
        "person_label",
        lambda pick: [
            tag(pick(small("WORK"), japanese("労働", 10)), 27, 12, "orange"),
            pick(tag(small("STAM."), 27, 12, "teal"), narrow),
        ],
    )
    tags(
        com,
        "save_kind",
        36,
        14,
        (written("Manual"), "手動", "orange"),
        (written("Auto"), "オート", "teal"),
    )
    tags(com, "growth_tag", 46, 14, (written("Growing!"), "成長期!", "pink"))
    in_both_languages(
        com,
        "grade_label",
        lambda pick: tag(pick(small("GRADE"), japanese("ﾗﾝｸ", 8)), 24, 10, "wood"),
    )
    in_both_languages(
        com,
        "new_record",
        lambda pick: loose(pick(written("New record!"), japanese("新記録!", 10)), 56, 12, "gold", 5),
    )
    grades = (
        ("D", "stone"),
        ("C", "leaf"),
        ("B", "blue"),
        ("A", "red"),
        ("S", "gold"),
    )
    com.animation(
        "rank_letter",
        [
            centred(inked(small("-"), "stone1"), 13, 11),
            *(loose(bold(letter), 13, 11, ramp) for letter, ramp in grades),
        ],
    )


def draw_game(game):
    in_both_languages(
        game,
        "date_unit",
        lambda pick: [
            centred(ringed(pick(small(letters), dots(sign)), "gold", 4), 9, 10)
            for letters, sign in (("Yr", YEAR), ("M", MONTH))
        ],
    )
    tags(game, "cash_sign", 54, 14, (written("Money sent"), "資金輸送中", "blue"))
    tags(game, "no_master", 48, 14, (written("No master"), "師匠不在", "stone"))
    tags(
        game,
        "island_label",
        38,
        11,
        (small("AREAS"), "かいたく", "leaf"),
        (small("INVESTED"), "とうし", "orange"),
    )
    game.animation("boss_label", tag(small("BOSS"), 24, 9, "red"))
    in_both_languages(
        game,
        "homeless_plate",
        lambda pick: tag(pick(small("NEED"), japanese("待ち", 10)), 48, 12, "blue", 1, -12),
    )
    in_both_languages(
        game,
        "help_call",
        lambda pick: shout(pick(written("HELP!"), japanese("助けて", 9))),
    )
    in_both_languages(
        game,
        "rebuild_mark",
        lambda pick: [
            call(pick(written("Rebuild!"), japanese("改築OK", 10)), 39, "gold", "red1"),
            call(pick(written("Fell back"), japanese("ダウン", 10)), 43, "blue", "blue0"),
        ],
    )


def draw_windows(windowitem):
    tags(windowitem, "researching", 36, 12, (small("STUDYING"), "研究中", "teal"))
    tags(windowitem, "exploring", 40, 11, (small("EXPLORING"), "たんけん", "leaf"))
    tags(
        windowitem,
        "building_tag",
        36,
        11,
        (small("HOME"), "すまい", "orange"),
        (small("HOTEL"), "やど", "blue"),
        (small("YARD"), "まきば", "leaf"),
        (small("SHOP"), "お店", "pink"),
        (small("SIGHT"), "けんぶつ", "violet"),
        place=foot,
    )
    windowitem.animation(
        "party_mark", [loose(small("MAIN"), 18, 7, "red", 5), loose(small("SUB"), 18, 7, "blue", 5)]
    )
    hints = ("Remove with the button below", "左下のボタンで外せます"), ("Choose where to", "移動先を選んでください")
    tags(
        windowitem,
        "party_hint",
        160,
        14,
        *((written(english), other, "wood") for english, other in hints),
        place=lambda art: at(art, -80)
    )
    limits = plate(140, 11, "coal", 1)
    for right in (49, 93, 138):
        paste(limits, inked(small("MAX"), "gold4"), right - 36, 3)
    windowitem.animation("limit_bar", limits)


def draw(com, game, windowitem, friend, billing, lineup_layout):
    draw_common(com)
    draw_game(game)
    draw_windows(windowitem)
    for archive in (friend, billing):
        archive.animation("get_label", get_label())
    tags(friend, "suggestion_tab", 66, 14, (written("Suggested"), "おすすめ", "orange"))
    tags(
        lineup_layout,
        "download_badge",
        64,
        14,
        (written("Download"), "ダウンロード", "leaf"),
        place=centre,
    )
