#pragma once

#include "framework/lang/packs/language_records.h"

namespace velmo::loom {

/// The font size in percent at which the texts of a pack take about the room of their sources,
/// from 75 to 100. Needs the UI thread.
int MeasurePackScale(const LangPackTemplate& pack);

}  // namespace velmo::loom
