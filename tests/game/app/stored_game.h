/*
 * Reads a game save block by block from layouts written down here, and builds the old form of each
 * block along the way. All fields pass through Number or Field, which take from in_ and append to
 * out_, so reading and converting can't drift apart. The constructor does the whole job and raises
 * at the first block that doesn't fit. Afterwards met tells which records occurred, and InOldForm
 * gives the converted save.
 */
#pragma once

#include <bit>
#include <functional>
#include <map>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>

#include "tests/game/state/save/stored_record.h"

namespace game {

/// A second reader of the blocks of a game save, which shares no code with the game's. It raises
/// unless a block ends with its last field, and copies what it reads into the old build's form.
///
/// A layout has a letter a field: `b`, `s`, `i` and `l` are numbers of 1, 2, 4 and 8 bytes, `f` is
/// a fraction and `t` a text. Each `[` makes an array of what follows it, and a `+` before a field
/// says that the old form lacks it.
class StoredGame {
 public:
  /// The map does not store its size.
  StoredGame(StoredRecord record, int homeCells) : old_(std::move(record)), homeCells_(homeCells) {
    // By `SaveLayout::SAVEB_`.
    const std::map<int, std::string_view> rowLayouts{{1, "bbi"},
                                                     {2, "bbbii"},
                                                     {5, "i"},
                                                     {6, "bi"},
                                                     {7, "i"},
                                                     {8, "biiiib"},
                                                     {9, "bbb"},
                                                     {10, "bbbbbibbb"},
                                                     {11, "bbbbb"},
                                                     {12, "bb"},
                                                     {13, "[bi[bbbii[ib[biiii[b"},
                                                     {14, "b"},
                                                     {15, "b"},
                                                     {16, "bb"},
                                                     {18, "iiiibbs"},
                                                     {19, "bbi"},
                                                     {20, "lb"}};
    // Each of these blocks is one counted list of equal rows. Blocks 0 and 17 have no layout here
    // and stay as they came.
    for (const auto& [block, layout] : rowLayouts) Block(block, [&] { List(layout); });
    Block(3, [this] { Player(); });
    Block(4, [this] { List([this] { List([this] { Person(); }); }); });
  }

  /// As the conversion of an old game leaves it: no medal log, and twenty blocks.
  StoredRecord InOldForm() const {
    StoredRecord game = old_;
    // Keeps blocks 0 to 19, so block 20 goes. This works on a copy and leaves the reader's own
    // record whole.
    game.blocks.resize(20);
    game.ints[14] = game.ints[18] = 0;
    game.ints[15] = 1;
    return game;
  }

  /// The kinds of records that it came across.
  std::set<std::string> met;

 private:
  void Player() {
    Take("l[i");
    List([this] { Monster(); });
    Take("ii");
    // No count is stored for the buildings, so a wrong homeCells_ would shift everything read
    // after them.
    for (int cell = 0; cell < homeCells_; ++cell) Optional([this] { Building(); });
    Take("iiiiii ff iii");
    List([this] { Meet("event", "iibiiit"); });
    Optional([this] { Run(); });
    List([this] { Meet("chest", "i[i"); });
    List("b");
    List([this] { Monster(); });
    Take("iiiiiiiiiiii ii iii");
    List([this] { Vehicle(); });
    Take("iii");
    List("[i");
    Take("[[i[[i[[i [[i[[i[[i [[i[[i[[i [[l[[l[[l ii");
    List([this] { Meet("master", "[s"); });
    List("[i");
    Take("it[i");
    List("t");
    Take("b");
    Optional([this] { Battle(); });
    Take("b");
    // Read so that the block still has to end exactly here, but kept out of the old form.
    Newer([this] { List("[l"); });
  }

  void Monster() {
    Meet("monster", "it iiii [i iiii bb iiii");
    List("i");
    Take("[ii");
    List("[i");
    Take("ii[iiib");
  }

  void Building() {
    Meet("building", "ibibiibb");
    Optional([this] { Take("ssss"); });
    Take("bbbbi");
    Optional([this] { List("s"); });
    // Unlike the other lists, this one has its count in a single byte.
    for (int64_t stock = Number(1); stock > 0; --stock) Take("s");
  }

  void Run() {
    Meet("run", "ib");
    List("i[[i");
    Take("ff iiiii");
    List("[i");
    List("[i");
    Take("iii[i");
    List("[i");
    Take("i");
    List("[[i");
    Take("bb");
    List("i");
    Take("bb");
  }

  void Vehicle() {
    Meet("vehicle", "iiii ffffffffff iib");
    List("[i");
    Take("iiii f iiiii");
  }

  void Battle() {
    // The first byte picks the layout. It is read while the arguments are worked out, thus before
    // Meet takes any field.
    Meet("battle", Number(1) == 1 ? "iiii i" : "i i");
    List([this] { Fighter(); });
    List("i");
    List([this] { Fighter(); });
    List("ii");
    Take("ii iii");
    List("ti");
    Take("iiii bb i [i b");
    List("[i");
    List("i");
    Take("i");
    List("[i");
    List([this] { SkillEffect(); });
    // A -1 says that a whole fighter follows; any other number stands alone.
    List([this] { Number(4) == -1 ? Fighter() : void(); });
    Take("bibii ii i [i i");
  }

  void Fighter() {
    constexpr int kOwn = 0;
    // A 0 is followed by one number only, anything else by a complete monster record.
    Number(4) == kOwn ? Take("i") : Monster();
    Take("fff iii b i [i[i bbbb i [i");
    List("[i");
    Take("b iiii ii b ii fff iiii bbbb i");
  }

  void SkillEffect() {
    Take("fff b iiiii fff");
    List("[i");
    List("[i");
  }

  void Person() {
    enum { kResident, kGuest, kMonster };
    Take("is");
    const int64_t kind = Number(1);
    Take("ffff b iiii b iiiiiiii");
    List("[i");
    Take("iss");
    // The kind read above decides the tail: a guest has a layout of its own, and a monster has one
    // number more than a resident.
    if (kind != kGuest)
      return Take(kind == kMonster ? "ss[[b biii [[i bsbb i" : "ss[[b biii [[i bsbb");
    Meet("guest", "si");
    List("[s");
    Take("ssssb");
  }

  // A block can fail in two ways: the reader runs past the end, which raises out_of_range, or
  // bytes are left over. Both give the same message. Only a block that fits is replaced by its
  // converted bytes.
  void Block(int index, const std::function<void()>& read) {
    in_ = RawReader(old_.blocks.at(index));
    out_ = {};
    try {
      read();
    } catch (const std::out_of_range&) {
      ReportLayout(index);
    }
    if (!in_.AtEnd()) ReportLayout(index);
    old_.blocks[index] = out_.bytes;
  }

  [[noreturn]] static void ReportLayout(int index) {
    throw std::runtime_error(
        "Block " + std::to_string(index) +
        " of the save (by `SaveLayout::SAVEB_`) isn't laid out "
        "as tests/game/app/stored_game.h says. If there is a new saved field, give it a `+` and "
        "its letter there. CONTRIBUTING.md lists all its steps under \"a saved value\".");
  }

  void Meet(const std::string& kind, std::string_view layout) {
    met.insert(kind);
    Take(layout);
  }

  void List(const std::function<void()>& entry) {
    // The count takes four bytes and is copied too. With a count of 0 or less no entry is read.
    for (int64_t count = Number(4); count > 0; --count) entry();
  }
  void List(std::string_view layout) {
    List([&] { Take(layout); });
  }
  void Optional(const std::function<void()>& record) {
    // A flag of 0 means that the record is there, and any other value that it is absent. The flag
    // itself is copied.
    if (Number(1) == 0) record();
  }

  /// Copies nothing of what it reads.
  void Newer(const std::function<void()>& read) {
    // Remembers where the output ended and cuts it back there, so that in_ moves on while out_
    // stays.
    const size_t end = out_.bytes.size();
    read();
    out_.bytes.resize(end);
  }

  // Splits a layout into single fields, each with its prefixes: "[bi[b" gives "[b", "i" and "[b".
  // A prefix needs a letter behind it.
  void Take(std::string_view layout) {
    while (!layout.empty()) {
      const size_t length = layout.find_first_not_of("+[") + 1;
      Field(layout.substr(0, length));
      layout.remove_prefix(length);
    }
  }

  void Field(std::string_view form) {
    if (form[0] == '+') return Newer([&] { Field(form.substr(1)); });
    // The old form has no flag for an absent array and stores a count of 0 instead. Two entries of
    // "[i" take 1 + 4 + 8 = 13 bytes here and 12 there.
    if (form[0] == '[') return in_.Number(1) == 0 ? List(form.substr(1)) : void(out_.Number(0));
    if (form == "t") return List("b");
    if (form == "f") {
      // The old form keeps fractions as whole ten-thousandths, cut off towards zero: 1.5 becomes
      // 15000.
      out_.Number(static_cast<int>(std::bit_cast<float>(static_cast<int32_t>(in_.Number())) * 1e4));
    } else if (form != " ") {
      // The letter's place gives the width, so b is 1 << 0 = 1 byte and l is 1 << 3 = 8. A blank
      // only groups letters and reads nothing.
      Number(1 << std::string_view("bsil").find(form));
    }
  }

  int64_t Number(int width) {
    const int64_t value = in_.Number(width);
    out_.Number(value, width);
    return value;
  }

  // Starts as the save that was given and turns into the old form block by block.
  StoredRecord old_;
  const int homeCells_;
  RawReader in_{{}};
  RawWriter out_;
};

}  // namespace game
