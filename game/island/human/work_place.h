#pragma once

// Where residents and monsters work: the fields around their home in turn, and the building sites.

namespace game {

class Human;
class MapChip;

namespace work_place {

enum class Search { kFound, kNoneFree, kNothingToHarvest };

/// Looks round the home for the next cell whose turn it is, and makes it the job's.
Search SetWorkPos(Human& worker);
/// Takes the nearest building site that has no builder, and sets out for it. False without one.
bool CheckBuildChip(Human& resident);

/// The job's cell, as long as what stood there when the job was taken is still there, finished.
MapChip* Find(const Human& worker);
/// The same for a building that is still going up.
MapChip* FindSite(const Human& builder);
/// The dearest shop beside a resident's field that can take a harvest, or none.
MapChip* GetCircleShop(const Human& worker);

}  // namespace work_place
}  // namespace game
