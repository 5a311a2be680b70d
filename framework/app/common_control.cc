/*
 * Numbers the application-wide events and delivers them to the current application's control. The
 * ids come from one atomic counter, which classes derived from CommonControl share through
 * RegistId. DoEvent drops the event when no application is current.
 */
#include "framework/app/common_control.h"

#include <atomic>

#include "framework/app/application.h"
#include "framework/util/reflection/type_info.h"

namespace velmo::loom {
namespace {

std::atomic<int32_t> lastId = 0;

const TypeInfo& Type() {
  static const TypeInfo type = TypeInfo::Of<CommonControl>("velmo.loom.ui.CommonControl")
                                   .Field("EVT_HIDDEN", &CommonControl::EVT_HIDDEN)
                                   .Field("EVT_SLEEP", &CommonControl::EVT_SLEEP)
                                   .Field("EVT_BROWSER", &CommonControl::EVT_BROWSER)
                                   .Field("EVT_EXIT", &CommonControl::EVT_EXIT)
                                   .Field("EVT_RESUME", &CommonControl::EVT_RESUME);
  return type;
}

}  // namespace

// Statics of one file are initialised from top to bottom, so reordering these lines changes the
// numbers. The counter is set at compile time and is ready before any of them.
const Id CommonControl::EVT_HIDDEN = RegistId();
const Id CommonControl::EVT_SLEEP = RegistId();
const Id CommonControl::EVT_BROWSER = RegistId();
const Id CommonControl::EVT_EXIT = RegistId();
const Id CommonControl::EVT_RESUME = RegistId();

Id CommonControl::RegistId() {
  return Id(++lastId, &Type());
}

void CommonControl::DoEvent(const Id& event, int value, const Parameters& parameters) {
  if (const IApplication* app = IApplication::GetCurrentApp()) {
    app->GetCommonControl().OnEvent(event, value, parameters);
  }
}

}  // namespace velmo::loom
