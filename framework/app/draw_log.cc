/*
 * Turns what Log recorded while drawing into two text reports, one of draw calls and one of
 * meshes. Report checks the flag of each kind in Log and runs the matching function, which ends
 * that recording, takes its result and writes a single log entry.
 */
#include "framework/app/draw_log.h"

#include <algorithm>
#include <vector>

#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

void ReportDrawCalls() {
  int32_t sum = 0;
  std::u16string lines;
  for (const auto& [name, count] : Log::EndLogDrawCall()) {
    sum += count;
    lines += u"\n[" + StringUtil::FormatString(count, 2) + u"] " + name;
  }
  Log::Info(u"========== DrawCallLog ==========\ncalls [" + JInteger::ToString(sum) + u"]" + lines);
}

void ReportMeshes() {
  std::vector<Log::MeshLog> meshes = Log::EndLogMesh();
  // Depths that differ by less than 0.0001 keep the order of drawing.
  std::ranges::stable_sort(meshes, [](const Log::MeshLog& a, const Log::MeshLog& b) {
    // True puts a first, so larger Z values lead: 0.5 against 0.25 gives 2500.
    return static_cast<int>((a.Z - b.Z) * 10000) > 0;
  });
  std::u16string report = u"========== Mesh ==========";
  const Log::MeshLog* group = nullptr;
  for (const Log::MeshLog& mesh : meshes) {
    // Only neighbours share a line: a change of image or of exact Z starts a new one, so an image
    // that returns later at the same depth is listed again.
    if (!group || group->Image != mesh.Image || group->Z != mesh.Z) {
      report += u"\n[" + JFloat::ToString(mesh.Z) + u"] " + mesh.Image + u" ";
      group = &mesh;
    }
    report += u"(" + JFloat::ToString(mesh.X) + u"," + JFloat::ToString(mesh.Y) + u")";
  }
  Log::Info(report);
}

}  // namespace

void DrawLog::Report() {
  if (Log::IsLoggingDrawCall) ReportDrawCalls();
  if (Log::IsLoggingMesh) ReportMeshes();
}

}  // namespace velmo::loom
