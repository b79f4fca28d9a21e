// Pictures that are drawn into before they reach the window.
#pragma once

#include "engine/view/gl.h"

namespace eng {

/// With colour, depth and stencil. Several samples a pixel smooth the edges.
class Target {
 public:
  Target(int width, int height, int samples);
  int width() const { return width_; }
  int height() const { return height_; }
  GLuint framebuffer() const { return drawn_; }
  /// Copies the colours to another framebuffer, stretched to its size.
  void copyTo(GLuint framebuffer, int width, int height) const;

 private:
  int width_, height_, samples_;
  gl::Renderbuffer colors_, depth_, smoothed_;
  gl::Framebuffer drawn_, copied_;
};

/// How far light reaches, as seen from the sun.
class ShadowMap {
 public:
  /// Empties it, in that many pixels each way. Draws go here from now on.
  void begin(int size);
  GLuint texture() const { return texture_; }

 private:
  gl::Texture texture_;
  gl::Framebuffer framebuffer_;
  int size_ = 0;
};

}  // namespace eng
