/*
 * Turns a master into a code and back. Writing packs four numbers as shorts and encodes the bytes;
 * reading decodes them, takes the numbers in the same order and then checks them, since a mistyped
 * code may still decode to numbers that fit no master.
 */
#include "game/island/player/secret_spell.h"

#include "framework/io/streams/stream_util.h"
#include "game/data/enemy.h"
#include "game/island/player/item_use.h"
#include "game/state/app_data.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"

namespace game {
namespace {

// Blank is everything up to the ordinary space, control characters included, and the wide
// ideographic space.
std::u16string_view Trim(std::u16string_view text) {
  const auto isBlank = [](char16_t c) { return c <= u' ' || c == u'　'; };
  while (!text.empty() && isBlank(text.back())) text.remove_suffix(1);
  while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
  return text;
}

// The model and the personality must exist in their tables; a level of 0 is refused, a wisdom of 0
// is not.
bool CanExist(const Master& master) {
  return AppData::GetInstance().enemyList_.Has(master.modelID) && master.lv >= 1 &&
         master.lv <= Enemy::LV_MAX &&
         AppData::CheckLength(Enemy::personalityStr, master.personality) && master.wise >= 0 &&
         master.wise <= ItemUse::kMaxWisdom;
}

}  // namespace

std::u16string WriteSecretSpell(const Master& master) {
  ByteArrayOutputStream bytes;
  // This order is the format of the code: ReadSecretSpell must list the same fields alike.
  for (const int value : {master.modelID, master.lv, master.personality, master.wise}) {
    StreamUtil::WriteShort(bytes, value);
  }
  return AppData::PasswordEncode(bytes.ToByteArray());
}

std::optional<Master> ReadSecretSpell(std::u16string_view typed) {
  Master master;
  try {
    ByteArrayInputStream bytes(AppData::PassworDecode(Trim(typed)));
    for (int16_t* value : {&master.modelID, &master.lv, &master.personality, &master.wise}) {
      *value = StreamUtil::ReadShort(bytes);
    }
  } catch (const std::exception&) {
    return std::nullopt;  // a slip of the finger is no failure of ours
  }
  return CanExist(master) ? std::optional(master) : std::nullopt;
}

}  // namespace game
