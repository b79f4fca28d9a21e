// OpenGL with owners: for source files of the view only. A context must be current whenever one of these is
// made, used or ended.
#pragma once

#include <epoxy/gl.h>

#include <string_view>
#include <utility>

#include "engine/base/math.h"

namespace eng::gl {

enum class Kind { Buffer, VertexArray, Texture, Framebuffer, Renderbuffer };

GLuint make(Kind kind);
void end(Kind kind, GLuint name);

/// An OpenGL object that ends with its owner. Converts to its name; 0 after it was moved away.
template <Kind kind>
class Owned {
 public:
  Owned() : name_(make(kind)) {}
  ~Owned() {
    if (name_) end(kind, name_);
  }
  Owned(Owned&& other) noexcept : name_(std::exchange(other.name_, 0)) {}
  Owned& operator=(Owned&& other) noexcept {
    std::swap(name_, other.name_);
    return *this;
  }
  operator GLuint() const { return name_; }

 private:
  GLuint name_;
};

using Buffer = Owned<Kind::Buffer>;
using VertexArray = Owned<Kind::VertexArray>;
using Texture = Owned<Kind::Texture>;
using Framebuffer = Owned<Kind::Framebuffer>;
using Renderbuffer = Owned<Kind::Renderbuffer>;

class Program {
 public:
  /// GLSL 3.30 without its version line. Throws with the compiler's message and the name.
  Program(std::string_view name, std::string_view vertexShader, std::string_view fragmentShader);
  ~Program();
  Program(const Program&) = delete;
  Program& operator=(const Program&) = delete;

  void use() const { glUseProgram(name_); }
  // Uniforms of the program, which must be in use. Names that the shader doesn't need are ignored.
  void set(const char* uniform, int value) const;
  void set(const char* uniform, float value) const;
  void set(const char* uniform, const Vec2& value) const;
  void set(const char* uniform, const Vec3& value) const;
  void set(const char* uniform, const Vec4& value) const;
  void set(const char* uniform, const Mat4& value) const;

 private:
  GLuint name_;
};

/// Gives a texture its size and pixels, smoothly filtered, clamped and without smaller levels; nullptr leaves
/// it unfilled. The format is GL_RGBA8, GL_R8 or a depth format.
void fillTexture(GLuint texture, GLenum format, int width, int height, const void* pixels = nullptr);

}  // namespace eng::gl
