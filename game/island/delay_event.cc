#include "game/island/delay_event.h"

#include "game/data/fix_event.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"

namespace game {

void DelayEvent::Save(OutputStream& os) {
  Fields::Save(os, *this);
}

void DelayEvent::Load(InputStream& stream) {
  Fields::Load(stream, *this);
}

void DelayEvent::ListFields(Fields& fields) {
  fields.Int(eventID_, exeLine_).Flag(active_).Int(delayFrame_, charType_, charIndex_);
  fields.Text(repParam_);
  fields.Check("a running event", AppData::GetInstance().eventList_.Has(eventID_));
  fields.Check("the line of a running event", exeLine_ >= 0);
}

}  // namespace game
