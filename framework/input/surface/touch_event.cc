/*
 * Sorts event types into positive and other ones, and writes an event out as text with its area's
 * id and value.
 */
#include "framework/input/surface/touch_event.h"

#include <algorithm>

#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

/// By type; pinches have no names.
constexpr std::u16string_view kTypeNames[] = {
    u"TYPE_DOWN",   u"TYPE_UP",   u"TYPE_ENTER", u"TYPE_LEAVE",     u"TYPE_MOVE",
    u"TYPE_CLICK",  u"TYPE_LOST", u"TYPE_DRAG",  u"TYPE_GRID_DRAG", u"TYPE_CELL_DRAG",
    u"TYPE_CANCEL", u"",          u"",           u"TYPE_ON",
};

}  // namespace

// CLICK, the pinches and TYPE_ON are not positive either. SurfaceBase::AddPinch relies on this to
// find its place among the events.
bool TouchEvent::IsPositive(int type) {
  constexpr int kPositive[] = {TYPE_DOWN, TYPE_ENTER,     TYPE_MOVE,
                               TYPE_DRAG, TYPE_GRID_DRAG, TYPE_CELL_DRAG};
  return std::find(std::begin(kPositive), std::end(kPositive), type) != std::end(kPositive);
}

std::u16string TouchEvent::ToString() const {
  // A negative type turns into a huge index, so the one bound check catches it as well. A type
  // with a blank name is told by number, so 11 gives NONE[11].
  const auto index = static_cast<size_t>(type);
  std::u16string text(index < std::size(kTypeNames) ? kTypeNames[index] : u"");
  if (text.empty()) text = u"NONE[" + JString::ValueOf(type) + u"]";
  const std::u16string area = component ? u" (" + JString::ValueOf(component->id) + u"," +
                                              JString::ValueOf(component->value) + u")"
                                        : u":component=null";
  return u"TouchEvent:" + text + area;
}

}  // namespace velmo::loom
