#pragma once

namespace velmo::loom {

/// Reads the soft-key labels and the text table of the packaged archive "xls.dat", as the active
/// pack translates them, and notes which texts it translates. A table that is not there leaves the
/// present one in place.
void LoadPackagedTables();

}  // namespace velmo::loom
