/*
 * Writes objects to a stream as the numbers that the running application's CommonControl gives
 * them, and turns the numbers back into objects. An empty value is -1 and needs no application.
 */
#include "framework/app/application.h"
#include "framework/app/common_control.h"
#include "framework/io/streams/stream_util.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

CommonControl& Control() {
  IApplication* application = IApplication::GetCurrentApp();
  if (application == nullptr) throw InvalidOperationException(u"Ids need a running application.");
  return application->GetCommonControl();
}

}  // namespace

void StreamUtil::WriteId(OutputStream& os, const std::any& data) {
  WriteInt(os, data.has_value() ? Control().ToId(data) : -1);
}

std::any StreamUtil::ReadId(InputStream& stream) {
  const int32_t id = ReadInt(stream);
  // -1 stands for no object, so it must not be the id of a real one.
  return id == -1 ? std::any() : Control().FromId(id);
}

}  // namespace velmo::loom
