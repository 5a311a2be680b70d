#include "framework/platform/loom_util.h"

#include <string>

#include "framework/settings/run_state.h"
#include "host/base/text.h"
#include "host/files/picture.h"
#include "host/gpu/renderer.h"
#include "host/program/program.h"
#include "host/system/system.h"

namespace velmo::loom {
namespace {

/// The next number of a dotted version, taken off its front; none when it has ended.
std::optional<int> TakeNumber(std::u16string_view& version) {
  if (version.empty() || version[0] < u'0' || version[0] > u'9') return std::nullopt;
  int number = 0;
  while (!version.empty() && version[0] >= u'0' && version[0] <= u'9') {
    number = number * 10 + (version[0] - u'0');
    version.remove_prefix(1);
  }
  if (version.starts_with(u'.')) version.remove_prefix(1);
  return number;
}

}  // namespace

bool LoomUtil::CheckLoomVersion(std::u16string_view version) {
  static const std::u16string running = host::ToUtf16(host::System::EngineVersion());
  std::u16string_view ours = running;
  while (true) {
    const std::optional<int> have = TakeNumber(ours), needed = TakeNumber(version);
    if (!have || !needed) return true;  // as far as both go, they are equal
    if (*have != *needed) return *have > *needed;
  }
}

void LoomUtil::CaptureScreenshot(std::u16string_view path) {
  std::u16string file(path);
  if (!path.starts_with(u'/')) file = RunState::GetDataPath() + u"/" + file;
  host::Program::CaptureScreenshot(host::ToUtf8(file));
}

std::vector<uint8_t> LoomUtil::EncodeToPNG(host::PixelTexture& texture) {
  return host::EncodePng(texture.Width(), texture.Height(), texture.Pixels());
}

bool LoomUtil::LoadImage(host::PixelTexture& texture, std::span<const uint8_t> data) {
  host::Renderer::FlushAny();  // what was drawn with the old picture keeps it
  return texture.Decode(data);
}

bool LoomUtil::Resize(host::PixelTexture& texture, int width, int height) {
  texture.Resize(width, height);
  return true;
}

}  // namespace velmo::loom
