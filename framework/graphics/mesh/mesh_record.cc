/*
 * Notes index ranges as shapes are added and later hands each index to its group for removal; the
 * group's own update then does the work and corrects the shared ranges.
 */
#include "framework/graphics/mesh/mesh_record.h"

namespace velmo::loom {

void MeshRecord::Add(MeshBuilder::Group& group, int index, int length) {
  ranges_.push_back(std::make_shared<Range>(Range{&group, index, length}));
}

void MeshRecord::Dispose() {
  ranges_.clear();
  disposed_ = true;
}

bool MeshRecord::Delete() {
  if (disposed_) return false;
  for (const auto& range : ranges_) {
    for (int i = 0; i < range->length; ++i) range->group->RemoveIndex(range->start + i);
  }
  return true;
}

void MeshRecord::Combine(const MeshRecord& record) {
  if (this == &record) return;
  // The pointers are copied, not the ranges, so a shift or an emptied length reaches both records.
  ranges_.insert(ranges_.end(), record.ranges_.begin(), record.ranges_.end());
  if (!record.disposed_) disposed_ = false;
}

std::shared_ptr<MeshRecord> MeshRecord::Combine(std::shared_ptr<MeshRecord> record1,
                                                std::shared_ptr<MeshRecord> record2) {
  if (!record1) return record2;
  if (record2) record1->Combine(*record2);
  return record1;
}

}  // namespace velmo::loom
