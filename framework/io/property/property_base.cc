/*
 * Gives the text tag of a record kind; kTags must stay in the order of the TYPE_ constants.
 */
#include "framework/io/property/property_base.h"

namespace velmo::loom {

std::u16string_view PropertyBase::GetTypeTag(int type) {
  static constexpr std::u16string_view kTags[] = {u"pro", u"int", u"lng", u"str", u"bin"};
  return type >= 0 && type < GetTypeNum() ? kTags[type] : std::u16string_view();
}

}  // namespace velmo::loom
