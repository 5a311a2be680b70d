#pragma once

#include <tuple>
#include <type_traits>
#include <utility>

#include "framework/settings/config.h"
#include "host/device/device.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {

/// Other builds (the editor, former platforms) have no device to ask.
inline bool IsOnDevice() {
  return Config::APPLI_TYPE == Config::APPLITYPE_ANDROID && !Config::LOOM_EDITOR;
}

/// Calls one method of the device on the UI thread and waits for its result. The arguments are
/// copied, since a caller that is aborted while it waits is gone.
template <typename Result, typename... Parameters, typename... Arguments>
Result CallDevice(Result (host::Device::*method)(Parameters...), Arguments&&... arguments) {
  std::tuple<std::decay_t<Parameters>...> values(std::forward<Arguments>(arguments)...);
  return UiThread::Run([method, values = std::move(values)] {
    return std::apply(
        [method](const auto&... value) { return (host::Device::Get().*method)(value...); }, values);
  });
}

/// The device's answer, or `otherwise` in a build without one.
template <typename Result, typename... Parameters, typename... Arguments>
Result AskDevice(std::type_identity_t<Result> otherwise,
                 Result (host::Device::*method)(Parameters...), Arguments&&... arguments) {
  if (!IsOnDevice()) return otherwise;
  return CallDevice(method, std::forward<Arguments>(arguments)...);
}

/// An order to the device; builds without one ignore it.
template <typename... Parameters, typename... Arguments>
void TellDevice(void (host::Device::*method)(Parameters...), Arguments&&... arguments) {
  if (IsOnDevice()) CallDevice(method, std::forward<Arguments>(arguments)...);
}

}  // namespace velmo::loom
