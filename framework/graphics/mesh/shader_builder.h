#pragma once

#include <memory>
#include <span>
#include <string>
#include <unordered_map>

#include "host/gpu/renderer.h"
#include "host/gpu/shader.h"

namespace velmo::loom {

class Graphics;
class Image;

/// What decides how one draw reaches the target. Reduced to a set of flags it names a shader, and
/// every set of flags makes one.
class ShaderBuilder {
 public:
  static constexpr int NAMEBIT_GUI = 1;
  static constexpr int NAMEBIT_SETCLIP = 2;
  static constexpr int NAMEBIT_USECLIP = 4;
  static constexpr int NAMEBIT_MASKMODE = 8;
  static constexpr int NAMEBIT_TEXTURE = 16;
  static constexpr int NAMEBIT_BLEND = 32;
  static constexpr int NAMEBIT_ADD = 64;
  static constexpr int NAMEBIT_SUB = 128;
  static constexpr int NAMEBIT_OPAQUE = 256;
  static constexpr int NAMEBIT_TRANSPARENT = 512;
  static constexpr int NAMEBIT_ALPHATEST = 1024;
  static constexpr int NAMEBIT_OPATRANS1 = 2048;
  static constexpr int NAMEBIT_OPATRANS2 = 4096;
  static constexpr int NAMEBIT_INDEX0 = 8192;
  static constexpr int NAMEBIT_INDEX1 = 16384;
  static constexpr int NAMEBIT_INDEX2 = 32768;
  static constexpr int NAMEBIT_UNTICOLOR = 65536;
  static constexpr int NAMEBIT_CLEAR_COLOR = 131072;
  static constexpr int NAMEBIT_CLEAR_DEPTH = 262144;
  static constexpr int NAMEBIT_CLEAR_STENCIL = 524288;
  static constexpr int NAMEBIT_CLEAR =
      NAMEBIT_CLEAR_COLOR | NAMEBIT_CLEAR_DEPTH | NAMEBIT_CLEAR_STENCIL;

  /// Reads what the context's state makes of drawing `img`, or a shape for none. `clipRegion` and
  /// `opaTransOrder` are those of `MaterialManager::GetMaterial`; `colors` may be none.
  void Init(const Graphics& g, Image* img, std::span<const host::Color> colors, float alpha,
            bool clipRegion, int opaTransOrder);

  bool setClip = false;   // writes a clip figure instead of colour
  bool useClip = false;   // stays inside the clip
  bool maskMode = false;  // the figure is cut out of the clip instead of added to it
  bool useTexture = false;
  bool useBlendColor = false;
  int renderOperator = 0;
  int renderSrcAlpha = 255, renderDstAlpha = 0;
  bool isGUI = false;
  int alphaType = -1;      // of the image; -1 without one
  int opaTransOrder = -1;  // 1 or 2 for the opaque or the translucent half of an image
  bool untiColor = false;  // the texture unchanged, without vertex colours

  int GetNameId() const;
  static int GetClearId(host::Renderer::ClearMask clear);
  static std::string GetName(int nameId);
  static host::Shader GetCode(int nameId);
};

/// Every shader made so far, by its flags.
class ShaderManager {
 public:
  static ShaderManager& GetInstance();
  /// Made on the first request, and kept for the run.
  const std::shared_ptr<const host::Shader>& Find(int nameId);

 private:
  std::unordered_map<int, std::shared_ptr<const host::Shader>> shaders_;
};

}  // namespace velmo::loom
