#include "framework/util/how_to_mend_files.h"

#include "host/device/words.h"

namespace velmo::loom {

// The packaged translations may be what is missing.
std::u16string HowToMendFiles() {
  return host::Words::Say(u"./play で直るはず。セーブは無事",
                          u"./play should mend it. Your saves stay.");
}

}  // namespace velmo::loom
