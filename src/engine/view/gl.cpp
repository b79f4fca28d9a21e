/*
 * Makes and ends OpenGL objects by kind, builds programs and gives textures their storage. Owned
 * calls make() and end() once for each object it holds. A Program compiles both stages through
 * attachShader() and then links; a failure on the way deletes the program and leaves as an
 * exception with the log. The set() functions write to whichever program is in use, so use() has
 * to come first.
 */
#include "engine/view/gl.h"

#include <glm/gtc/type_ptr.hpp>
#include <stdexcept>
#include <string>

namespace eng::gl {

GLuint make(Kind kind) {
  GLuint name = 0;
  switch (kind) {
    case Kind::Buffer:
      glGenBuffers(1, &name);
      break;
    case Kind::VertexArray:
      glGenVertexArrays(1, &name);
      break;
    case Kind::Texture:
      glGenTextures(1, &name);
      break;
    case Kind::Framebuffer:
      glGenFramebuffers(1, &name);
      break;
    case Kind::Renderbuffer:
      glGenRenderbuffers(1, &name);
      break;
  }
  return name;
}

void end(Kind kind, GLuint name) {
  switch (kind) {
    case Kind::Buffer:
      glDeleteBuffers(1, &name);
      break;
    case Kind::VertexArray:
      glDeleteVertexArrays(1, &name);
      break;
    case Kind::Texture:
      glDeleteTextures(1, &name);
      break;
    case Kind::Framebuffer:
      glDeleteFramebuffers(1, &name);
      break;
    case Kind::Renderbuffer:
      glDeleteRenderbuffers(1, &name);
      break;
  }
}

namespace {

void attachShader(GLuint program, GLenum stage, std::string_view name, std::string_view source) {
  const GLuint shader = glCreateShader(stage);
  // GLSL wants the version before all else. The added line makes line numbers in the compiler's
  // message one higher than in the source.
  const std::string text = "#version 330 core\n" + std::string(source);
  const char* start = text.c_str();
  // Without lengths the text is read up to its closing zero, which a string_view need not have and
  // the std::string adds.
  glShaderSource(shader, 1, &start, nullptr);
  glCompileShader(shader);
  glAttachShader(program, shader);
  glDeleteShader(shader);  // lives on in the program
  GLint compiled = 0;
  // An attached shader is only marked by glDeleteShader, so its status and log can still be asked
  // for.
  glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
  if (compiled) return;
  char message[2000] = "";
  glGetShaderInfoLog(shader, sizeof message, nullptr, message);
  throw std::runtime_error("Shader " + std::string(name) + ": " + message);
}

}  // namespace

Program::Program(std::string_view name, std::string_view vertexShader, std::string_view fragmentShader)
    : name_(glCreateProgram()) {
  try {
    attachShader(name_, GL_VERTEX_SHADER, name, vertexShader);
    attachShader(name_, GL_FRAGMENT_SHADER, name, fragmentShader);
    glLinkProgram(name_);
    GLint linked = 0;
    glGetProgramiv(name_, GL_LINK_STATUS, &linked);
    if (!linked) {
      char message[2000] = "";
      glGetProgramInfoLog(name_, sizeof message, nullptr, message);
      throw std::runtime_error("Shader " + std::string(name) + ": " + message);
    }
  } catch (...) {
    // A constructor that throws never reaches the destructor, so the name has to be given back
    // here.
    glDeleteProgram(name_);
    throw;
  }
}

Program::~Program() {
  glDeleteProgram(name_);
}

void Program::set(const char* uniform, int value) const {
  // An unknown name gets location -1, which glUniform skips without an error.
  glUniform1i(glGetUniformLocation(name_, uniform), value);
}
void Program::set(const char* uniform, float value) const {
  glUniform1f(glGetUniformLocation(name_, uniform), value);
}
void Program::set(const char* uniform, const Vec2& value) const {
  glUniform2fv(glGetUniformLocation(name_, uniform), 1, glm::value_ptr(value));
}
void Program::set(const char* uniform, const Vec3& value) const {
  glUniform3fv(glGetUniformLocation(name_, uniform), 1, glm::value_ptr(value));
}
void Program::set(const char* uniform, const Vec4& value) const {
  glUniform4fv(glGetUniformLocation(name_, uniform), 1, glm::value_ptr(value));
}
void Program::set(const char* uniform, const Mat4& value) const {
  // glm stores matrices by columns as OpenGL expects, so nothing is transposed.
  glUniformMatrix4fv(glGetUniformLocation(name_, uniform), 1, GL_FALSE, glm::value_ptr(value));
}

void fillTexture(GLuint texture, GLenum format, int width, int height, const void* pixels) {
  // Every format but these two counts as depth, so another colour format needs its own case here
  // and in layout.
  const bool isDepth = format != GL_RGBA8 && format != GL_R8;
  const GLenum layout = isDepth ? GL_DEPTH_COMPONENT : format == GL_R8 ? GL_RED : GL_RGBA;
  glBindTexture(GL_TEXTURE_2D, texture);
  // Rows come without padding: 5 texels of GL_R8 are 5 bytes, where the default alignment of 4
  // would step by 8.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexImage2D(GL_TEXTURE_2D, 0, GLint(format), width, height, 0, layout,
               isDepth ? GL_FLOAT : GL_UNSIGNED_BYTE, pixels);
  // The default filter expects smaller levels, and without them the texture would be incomplete.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

}  // namespace eng::gl
