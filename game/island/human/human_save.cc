/*
 * Writes a person to a save and reads it back through one list of fields, `ListFields`, so both
 * directions share the same order and widths. Pointers cannot be saved: `Save` first turns the map
 * and the monster into indices, and `DeserializeFinal` turns these back once the player's maps and
 * monsters are there. Most values are checked beside the place where they are listed, but poses
 * and commands wait for the end, since they depend on the fields before them.
 */
#include <algorithm>
#include <cmath>
#include <optional>

#include "game/data/character.h"
#include "game/data/harvest.h"
#include "game/data/vehicle_model.h"
#include "game/island/human/commands.h"
#include "game/island/human/human.h"
#include "game/island/human/poses.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

/// Far beyond any map, and far below what a whole number holds.
constexpr float kFarthest = 100'000;
constexpr int kLongestAnimation = 100'000;

// All are listed before the check. A NaN fails it too, since it compares as false with the limit.
void ListCoordinates(Fields& fields, auto&... coordinates) {
  (fields.Float(coordinates), ...);
  fields.Check("the place of a person", ((std::abs(coordinates) < kFarthest) && ...));
}

void ListBalloon(Fields& fields, Human::SpeechBalloon& balloon) {
  fields.Int(balloon.time, balloon.timeMax, balloon.number);
  fields.CheckIndexOrNone("a speech balloon", balloon.number, AppData::BALLOON_ID_MAX);
}

// -1 stands for no pose or no frame. Which poses exist depends on the person, so its kind must
// have been read.
void CheckPose(Fields& fields, const Human& human, int seb, int frame) {
  fields.Check("the pose of a person", seb == -1 || poses::Exists(human, seb));
  fields.CheckIndexOrNone("the frame of a person", frame, kLongestAnimation);
}

// Last, since what is sound depends on the person's kind and job.
void CheckActivity(Fields& fields, const Human& human) {
  CheckPose(fields, human, human.overwriteSeb_, human.frame_);
  CheckPose(fields, human, human.job_.seb, human.job_.frame);
  for (const Command& command : human.script_) {
    fields.Check("what a person is doing", commands::IsSound(human, command));
  }
}

// An empty list is written as no array at all, any other as rows of four numbers. The rows then
// refill the list, which restores it after saving and builds it after loading.
void ListGain(Fields& fields, std::vector<GainSign>& gain) {
  std::optional<std::vector<std::array<int32_t, 4>>> rows;
  if (!gain.empty()) rows.emplace();
  for (const GainSign& sign : gain)
    rows->push_back({sign.timer, sign.frame, sign.itemIndex, sign.line});
  fields.IntArray(rows);
  gain.clear();
  if (!rows) return;
  for (const auto& [timer, frame, itemIndex, line] : *rows)
    gain.push_back({timer, frame, itemIndex, line});
}

void ListVisit(Fields& fields, Visit& visit) {
  fields.Short(visit.moveCount).Int(visit.vehicleModelID);
  fields.List(visit.history, [&](Cell& place) { fields.ShortArrayOf(place.x, place.y); });
  fields.Short(visit.modelID, visit.cell.x, visit.cell.y, visit.queueIndex).Byte(visit.queueDir);
  fields.Check("a guest's vehicle", AppData::GetInstance().vehicleList_.Has(visit.vehicleModelID));
  fields.Check("a guest's place in line", visit.queueIndex >= -1);
  fields.CheckIndex("the direction of a line", visit.queueDir, direction::kCount);
}

}  // namespace

void Human::Save(OutputStream& os) {
  mapIndexTmp_ = AppData::GetPlayer().MapIndexOf(map_);
  enemyModelIndexTmp_ = AppData::GetPlayer().party_.IndexOf(enemyModel_.get());
  Fields::Save(os, *this);
}

void Human::Load(InputStream& stream) {
  Fields::Load(stream, *this);
  // Neither the drawn position nor that of the tick before is saved; both start again from the
  // loaded place.
  RestartPositionHistory();
}

void Human::DeserializeFinal() {
  const Player& player = AppData::GetPlayer();
  // With -1 the map stays unset, and `Update` leaves a person without a map idle.
  if (mapIndexTmp_ != -1) map_ = player.GetMap(mapIndexTmp_);
  if (!IsMonster()) return;
  if (!AppData::CheckLength(player.party_.enemyBox_, enemyModelIndexTmp_)) {
    throw InvalidDataException(u"The save is damaged: a monster on the island belongs to nobody.");
  }
  enemyModel_ = player.party_.enemyBox_[enemyModelIndexTmp_];
}

void Human::ListFields(Fields& fields) {
  fields.Int(id_).Short(characterIndex_).Byte(type_);
  // Comes early because the kind decides which fields follow.
  fields.CheckIndex("the kind of a person", type_, TYPE_END);
  fields.Check("who a person is", IsMonster() || GetCharacter());
  ListCoordinates(fields, x_, y_, vx_, vy_);
  ListLook(fields);
  fields.Int(state_, mapIndexTmp_, moveState_, processStep_);
  fields.CheckIndexOrNone("the map of a person", mapIndexTmp_, Player::MAP_END);
  ListBalloon(fields, fukidashi_);
  script_.ListCommands(fields);
  fields.Int(moveHP_).Short(home_.x, home_.y);
  IsGuest() ? ListVisit(fields, visit_) : ListWorker(fields);
  if (fields.Loading()) CheckActivity(fields, *this);
}

void Human::ListLook(Fields& fields) {
  fields.Byte(dir_).Int(frame_, flag_, drawH_, overwriteSeb_).Flag(hide_).Int(hideCount_);
  fields.CheckIndex("the direction of a person", dir_, DIR_END);
  // In pixels: 245760 counts are 60. It becomes a float before `abs`, as the lowest whole number
  // has no positive counterpart.
  fields.Check("the height of a person",
               std::abs(static_cast<float>(drawH_) / kHeightUnit) < kFarthest);
}

void Human::ListWorker(Fields& fields) {
  fields.Short(job_.cell.x, job_.cell.y).ByteArray(job_.searched).Byte(job_.mode);
  fields.Int(job_.seb, job_.frame, job_.modelID);
  ListGain(fields, job_.gain);
  fields.Byte(mapMoveMode_).Short(job_.carriedHarvest).Flag(firstGetHouse_).Byte(vehicleType_);
  fields.Check(
      "what a person carries",
      job_.carriedHarvest == -1 || AppData::GetInstance().harvestList_.Has(job_.carriedHarvest));
  // At the very end, so residents and monsters share the layout up to here.
  if (IsMonster()) fields.Int(enemyModelIndexTmp_);
}

}  // namespace game
