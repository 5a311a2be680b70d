#include <epoxy/gl.h>

#include <array>
#include <random>
#include <string>
#include <vector>

#include "bench/ratio.h"
#include "framework/app/config.h"
#include "framework/graphics/graphics.h"
#include "framework/resources/image.h"
#include "host/gpu/context.h"
#include "host/gpu/renderer.h"
#include "host/window/screen.h"

// Whole frames against the same quads in one vertex buffer that was prepared beforehand and is
// drawn straight in GL. A frame may take 1.5 times as long at most.

namespace velmo::loom {
namespace {

constexpr int kWidth = 480, kHeight = 800;
constexpr double kLimit = 1.5;

struct Quad {
  host::Area at;  // from the top left of the screen
  host::Area uv;
  host::Color color;
};

/// The quads as somebody would draw them who needs nothing else.
class PlainDraw {
 public:
  PlainDraw(const std::vector<Quad>& quads, host::Texture* texture)
      : count_(static_cast<int>(quads.size()) * 6), texture_(texture) {
    std::vector<float> data;
    for (const Quad& quad : quads) {
      for (const int corner : {0, 1, 2, 0, 2, 3}) {
        const bool right = corner == 1 || corner == 2, bottom = corner >= 2;
        const float x = right ? quad.at.Right() : quad.at.x;
        const float y = bottom ? quad.at.Bottom() : quad.at.y;
        data.insert(data.end(),
                    {x / kWidth * 2 - 1, 1 - y / kHeight * 2, right ? quad.uv.Right() : quad.uv.x,
                     bottom ? quad.uv.y : quad.uv.Bottom(), quad.color.r, quad.color.g,
                     quad.color.b, quad.color.a});
      }
    }
    glGenVertexArrays(1, &array_);
    glBindVertexArray(array_);
    glGenBuffers(1, &buffer_);
    glBindBuffer(GL_ARRAY_BUFFER, buffer_);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(data.size() * sizeof(float)), data.data(),
                 GL_STATIC_DRAW);
    const std::array<GLint, 3> sizes{2, 2, 4};
    size_t offset = 0;
    for (GLuint i = 0; i < 3; ++i) {
      glEnableVertexAttribArray(i);
      glVertexAttribPointer(i, sizes[i], GL_FLOAT, GL_FALSE, 8 * sizeof(float),
                            reinterpret_cast<const void*>(offset));
      offset += static_cast<size_t>(sizes[i]) * sizeof(float);
    }
    Compile();
  }

  void Draw() const {
    glUseProgram(program_);
    glBindVertexArray(array_);
    if (texture_) texture_->Bind();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_STENCIL_TEST);
    glDisable(GL_SCISSOR_TEST);
    glEnable(GL_BLEND);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    glDrawArrays(GL_TRIANGLES, 0, count_);
    glFinish();
    host::Renderer::Get().RestoreTarget();
  }

 private:
  void Compile() {
    const auto add = [this](GLenum stage, const char* source) {
      const GLuint shader = glCreateShader(stage);
      glShaderSource(shader, 1, &source, nullptr);
      glCompileShader(shader);
      glAttachShader(program_, shader);
    };
    program_ = glCreateProgram();
    add(GL_VERTEX_SHADER, R"(#version 330 core
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 at;
out vec4 shade;
void main() { at = uv; shade = color; gl_Position = vec4(position, 0.0, 1.0); })");
    add(GL_FRAGMENT_SHADER, texture_ ? R"(#version 330 core
in vec2 at;
in vec4 shade;
uniform sampler2D picture;
out vec4 result;
void main() { result = texture(picture, at) * shade; })"
                                     : R"(#version 330 core
in vec4 shade;
out vec4 result;
void main() { result = shade; })");
    glLinkProgram(program_);
  }

  GLuint array_ = 0, buffer_ = 0, program_ = 0;
  int count_;
  host::Texture* texture_;
};

void OpenScreen() {
  static const host::HeadlessContext context;
  Config::PRINT = Config::COUNT_ENABLE = false;
  host::Screen::SetResolution(kWidth, kHeight);
  host::Renderer::Get().LoadPixelView();
}

std::vector<host::Area> RandomPlaces(int count, float smallest, float largest) {
  std::mt19937 random(1);
  std::uniform_real_distribution<float> size(smallest, largest);
  std::vector<host::Area> places;
  for (int i = 0; i < count; ++i) {
    const float width = size(random), height = size(random);
    std::uniform_real_distribution<float> x(0, kWidth - width), y(0, kHeight - height);
    places.push_back({x(random), y(random), width, height});
  }
  return places;
}

/// A screen of 300 rectangles whose clip changes every ten.
void Screen(benchmark::State& state) {
  OpenScreen();
  const std::vector<host::Area> places = RandomPlaces(300, 10, 100);
  std::vector<Quad> quads;
  for (const host::Area& at : places) quads.push_back({at, {}, {0.2f, 0.4f, 0.6f, 0.8f}});
  Graphics graphics;
  const PlainDraw plain(quads, nullptr);
  const auto draw = [&] {
    graphics.ResetRender();
    for (size_t i = 0; i < places.size(); ++i) {
      if (i % 10 == 0) graphics.SetClip(static_cast<float>(i % 7), 0, kWidth - 10, kHeight);
      graphics.SetColor(51, 102, 153, 204);
      graphics.FillRect(places[i].x, places[i].y, places[i].width, places[i].height);
    }
    host::Renderer::Get().EndFrame();
    glFinish();
  };
  CompareWith(state, kLimit, draw, [&] { plain.Draw(); });
}
BENCHMARK(Screen)->Iterations(200);

constexpr int kSprites = 2000, kImages = 40, kSpriteSize = 32;

std::vector<std::shared_ptr<Image>> MakeImages() {
  std::vector<std::shared_ptr<Image>> images;
  for (int i = 0; i < kImages; ++i) {
    auto image =
        Image::CreateImage(kSpriteSize, kSpriteSize, Image::Format::ARGB32, Image::Filter::Point);
    std::vector<host::Rgba> pixels;
    for (int p = 0; p < kSpriteSize * kSpriteSize; ++p) {
      const int x = p % kSpriteSize - 16, y = p / kSpriteSize - 16;
      const bool inside = x * x + y * y < 240;
      pixels.push_back(
          {static_cast<uint8_t>(i * 6), 128, 64, static_cast<uint8_t>(inside ? 255 : 0)});
    }
    image->SetPixels(0, 0, kSpriteSize, kSpriteSize, pixels);
    images.push_back(std::move(image));
  }
  return images;
}

std::vector<Quad> MakeSpriteQuads(const std::vector<host::Area>& places) {
  std::vector<Quad> quads;
  for (const host::Area& at : places) quads.push_back({at, {0, 0, 1, 1}, host::kWhite});
  return quads;
}

/// Sprites gathered in meshes, as a layer redraws them.
void Sprites(benchmark::State& state) {
  OpenScreen();
  const std::vector<std::shared_ptr<Image>> images = MakeImages();
  std::vector<host::Area> places = RandomPlaces(kSprites, kSpriteSize, kSpriteSize);
  const PlainDraw plain(MakeSpriteQuads(places), images[0]->GetImage().get());
  Graphics graphics;
  const auto draw = [&] {
    graphics.ResetRender();
    graphics.BeginGLRender(false);
    for (size_t i = 0; i < places.size(); ++i) {
      graphics.DrawImage(images[i * 7 % kImages], places[i].x, places[i].y);
    }
    graphics.EndGLRender(true);
    host::Renderer::Get().EndFrame();
    glFinish();
  };
  CompareWith(state, kLimit, draw, [&] { plain.Draw(); });
}
BENCHMARK(Sprites)->Iterations(200);

}  // namespace
}  // namespace velmo::loom
