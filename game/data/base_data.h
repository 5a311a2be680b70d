#pragma once

#include "game/util/framework.h"

namespace game {

class Fields;

/// A row of one of the game's tables. Its table values are read once at the start and stay; beside
/// them it may have state that belongs to one game, which `NewGame` resets and saves hold. Rows
/// name each other by entry number, never by pointer. `Tables` owns them all.
class BaseData {
 public:
  virtual ~BaseData() = default;

  /// Also runs before `Load`, so that what a save lacks starts afresh.
  virtual void NewGame() {}
  void Save(OutputStream& os);
  void Load(InputStream& stream);
  virtual void ListFields(Fields& /*fields*/) {}

  virtual bool CheckTerm() const { return false; }
  int GetTiming() const { return 0; }
  bool CheckNotFind() const { return false; }

  int id_ = -1;

 protected:
  BaseData() = default;
  BaseData(const BaseData&) = default;
  BaseData& operator=(const BaseData&) = default;
};

}  // namespace game
