/*
 * Turns a table line into an article: its number, headline and text.
 */
#include "game/data/promotion/news.h"

#include "game/data/support/table_line.h"

namespace game {

News News::UnPack(std::u16string_view text) {
  News news;
  TableLine(text).Int(news.id_).Text(news.headLine_, news.text_);
  return news;
}

}  // namespace game
