#include "host/device/device.h"

#include "host/device/desktop_device.h"

namespace host {
namespace {

Device* replacement = nullptr;

}  // namespace

Device& Device::Get() {
  static auto* desktop = new DesktopDevice;  // threads may outlive the program's statics
  return replacement ? *replacement : *desktop;
}

void Device::Set(Device* device) {
  replacement = device;
}

}  // namespace host
