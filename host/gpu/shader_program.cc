/*
 * Builds GLSL programs from one vertex and one fragment source, with defines put in front to
 * choose what the fragment stage does. For picks a program by the few Shader fields that change
 * that code; blending, depth, stencil and clipping are not among them and are left to GL state set
 * elsewhere. Programs are made on first request and kept in function statics, so a context must be
 * current by then. Use and UseFourTaps make a program current and then set its uniforms, so they
 * come before the draw call.
 */
#include "host/gpu/shader_program.h"

#include <epoxy/gl.h>

#include <array>

#include "host/base/exception.h"
#include "host/base/text.h"

namespace host {
namespace {

// Depth is clamped rather than clipped: what lies before or behind the range still shows.
constexpr const char* kVertexSource = R"(
in vec3 position;
in vec2 uv;
in vec4 color;
uniform mat4 view;
out vec2 sample_at;
out vec4 shade;
void main() {
  sample_at = uv;
  shade = color;
  gl_Position = view * vec4(position, 1.0);
  gl_Position.z = clamp(gl_Position.z, -1.0, 1.0);
}
)";

// No code here sets the sampler, and GL starts it at 0, so the picture must be bound to texture
// unit 0. At tint_strength 1 the texture gives only its alpha to the tint; at 0 the tint has no
// effect.
constexpr const char* kFragmentSource = R"(
in vec2 sample_at;
in vec4 shade;
uniform sampler2D picture;
uniform vec4 tint;
uniform float tint_strength;
uniform vec2 offset;
out vec4 result;
void main() {
#if defined(FOUR_TAPS)
  result = (texture(picture, sample_at + offset) + texture(picture, sample_at - offset) +
            texture(picture, sample_at + vec2(offset.x, -offset.y)) +
            texture(picture, sample_at + vec2(-offset.x, offset.y))) * 0.25;
#else
  vec4 drawn = vec4(1.0);
#ifdef TEXTURED
  drawn = texture(picture, sample_at);
#ifdef TINT
  drawn = tint * drawn.a * tint_strength + drawn * (1.0 - tint_strength);
#endif
#endif
#ifdef VERTEX_COLOR
  drawn *= shade;
#endif
#if ALPHA_TEST == 1
  if (drawn.a < 0.01) discard;
#elif ALPHA_TEST == 2
  if (drawn.a <= 0.99) discard;
#elif ALPHA_TEST == 3
  if (drawn.a > 0.99) discard;
#endif
  result = drawn;
#endif
}
)";

GLuint Compile(GLenum stage, const std::string& source) {
  const GLuint shader = glCreateShader(stage);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  GLint compiled = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
  if (!compiled) {
    // Zero-filled, and GL cuts a longer log to fit with its terminator, so data() can be read as a
    // C string.
    std::array<char, 2048> log{};
    glGetShaderInfoLog(shader, log.size(), nullptr, log.data());
    throw InvalidOperationException(u"The graphics driver refuses a shader: " +
                                    ToUtf16(log.data()));
  }
  return shader;
}

}  // namespace

ShaderProgram::ShaderProgram(const std::string& defines)
    : program_(GlObject::Create(GlObject::Kind::kProgram)) {
  // GLSL wants the version line before all else, so the defines can only follow this header.
  const std::string header =
      epoxy_is_desktop_gl()
          ? "#version 330 core\n"
          : "#version 300 es\nprecision highp float;\nprecision highp sampler2D;\n";
  const GLuint vertex = Compile(GL_VERTEX_SHADER, header + kVertexSource);
  const GLuint fragment = Compile(GL_FRAGMENT_SHADER, header + defines + kFragmentSource);
  const GLuint name = program_.Name();
  glAttachShader(name, vertex);
  glAttachShader(name, fragment);
  // Locations take effect at link time, so they are bound before glLinkProgram. Fixed numbers let
  // one vertex layout serve all programs.
  glBindAttribLocation(name, kPosition, "position");
  glBindAttribLocation(name, kUv, "uv");
  glBindAttribLocation(name, kColor, "color");
  glLinkProgram(name);
  // An attached shader is only marked here; GL frees it once the program goes.
  glDeleteShader(vertex);
  glDeleteShader(fragment);
  view_ = glGetUniformLocation(name, "view");
  tint_ = glGetUniformLocation(name, "tint");
  tint_strength_ = glGetUniformLocation(name, "tint_strength");
  offset_ = glGetUniformLocation(name, "offset");
}

const ShaderProgram& ShaderProgram::For(const Shader& shader) {
  static std::array<ShaderProgram, 32> programs;
  // Each combination has its own slot: 4 alpha tests times 8 gives 0 to 31. A textured kOpaque
  // shader with vertex colour and no tint gets 2 * 8 + 4 + 1 = 21. Another AlphaTest value or flag
  // needs a larger array.
  const size_t index = static_cast<size_t>(shader.alpha_test) * 8 + (shader.textured ? 4 : 0) +
                       (shader.tint ? 2 : 0) + (shader.vertex_color ? 1 : 0);
  if (!programs[index].program_) {
    std::string defines =
        "#define ALPHA_TEST " + std::to_string(static_cast<int>(shader.alpha_test)) + "\n";
    if (shader.textured) defines += "#define TEXTURED\n";
    if (shader.tint) defines += "#define TINT\n";
    if (shader.vertex_color) defines += "#define VERTEX_COLOR\n";
    programs[index] = ShaderProgram(defines);
  }
  return programs[index];
}

const ShaderProgram& ShaderProgram::FourTaps() {
  static ShaderProgram program;
  if (!program.program_) program = ShaderProgram("#define FOUR_TAPS\n");
  return program;
}

void ShaderProgram::Use(const Matrix4& view, const Color& tint, float tint_strength) const {
  glUseProgram(program_.Name());
  glUniformMatrix4fv(view_, 1, GL_FALSE, view.m.data());
  // The location is -1 where the program was built without tinting, and both tint uniforms are
  // used in the same expression, so one test covers both.
  if (tint_ < 0) return;
  glUniform4f(tint_, tint.r, tint.g, tint.b, tint.a);
  glUniform1f(tint_strength_, tint_strength);
}

// The offset is added to texture coordinates, so it is a fraction of the source, not pixels: one
// pixel of a source 200 wide is 0.005.
void ShaderProgram::UseFourTaps(const Matrix4& view, Vector2 offset) const {
  glUseProgram(program_.Name());
  glUniformMatrix4fv(view_, 1, GL_FALSE, view.m.data());
  glUniform2f(offset_, offset.x, offset.y);
}

}  // namespace host
