#pragma once

#include <algorithm>
#include <vector>

namespace game {

/// The "new" marks that a list has shown. They stay while the player looks at them, and go when the
/// list is left.
class SeenMarks {
 public:
  /// `isNew` is the flag of a record.
  void Note(bool& isNew) {
    if (isNew && std::ranges::find(marks_, &isNew) == marks_.end()) marks_.push_back(&isNew);
  }
  void Remove() {
    for (bool* isNew : marks_) *isNew = false;
    marks_.clear();
  }

 private:
  std::vector<bool*> marks_;
};

}  // namespace game
