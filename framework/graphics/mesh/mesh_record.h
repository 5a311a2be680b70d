#pragma once

#include <memory>
#include <vector>

#include "framework/graphics/mesh/mesh_builder.h"

namespace velmo::loom {

/// Remembers what a sequence of draws added to meshes that live on, so that it can be taken out of
/// them again. Valid until the meshes begin anew.
class MeshRecord {
 public:
  /// Indices of one group: where they begin and how many they are.
  struct Range {
    MeshBuilder::Group* group;
    int start, length;
  };

  void Add(MeshBuilder::Group& group, int index, int length);
  void Dispose();
  /// Marks all that was recorded for removal, which happens when the alter render ends. False when
  /// the meshes began anew since.
  bool Delete();
  /// Takes in what another record holds; both then follow the same indices.
  void Combine(const MeshRecord& record);
  /// Either may be none.
  static std::shared_ptr<MeshRecord> Combine(std::shared_ptr<MeshRecord> record1,
                                             std::shared_ptr<MeshRecord> record2);

  const std::vector<std::shared_ptr<Range>>& Ranges() const { return ranges_; }

 private:
  std::vector<std::shared_ptr<Range>> ranges_;
  bool disposed_ = false;
};

}  // namespace velmo::loom
