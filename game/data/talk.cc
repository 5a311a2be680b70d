/*
 * Reads a row of talk into its speaker numbers and one joined string of pages, and tells the kind
 * of speaker.
 */
#include "game/data/talk.h"

#include "game/data/support/table_line.h"

namespace game {

Talk Talk::UnPack(std::u16string_view text) {
  Talk talk;
  std::vector<std::u16string> pages;
  TableLine line(text);
  line.Int(talk.id_).List(talk.charIndex_).Groups(pages, [&](auto& page) { line.Text(page); });
  for (const std::u16string& page : pages) talk.txt_ += page + u'\t';
  return talk;
}

int Talk::GetTalkType() const {
  // A list that starts with -1 names nobody, just like an empty one.
  return charIndex_.empty() || charIndex_[0] == -1 ? TALK_DEFAULT : charIndex_[0];
}

}  // namespace game
