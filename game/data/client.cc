/*
 * Reads a name and a face position from a table line, and draws that face from a shared icon
 * sheet, moved by the offset of the sheet's cell.
 */
#include "game/data/client.h"

#include "game/data/support/pictures.h"
#include "game/data/support/table_line.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"

namespace game {

Client Client::UnPack(std::u16string_view text) {
  Client client;
  TableLine(text).Int(client.id_).Text(client.name_).Int(client.u_, client.v_);
  return client;
}

void Client::Draw(Graphics& g, int x, int y) const {
  const IconSheet faces(*AppData::GetInstance().resGame_, anim::game::CLIENTS);
  faces.Draw(g, u_, v_, x + faces.cell.X(), y + faces.cell.Y());
}

}  // namespace game
