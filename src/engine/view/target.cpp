/*
 * Manages the framebuffers that are drawn into before the window. A target keeps its picture in
 * renderbuffers, which can't be read as textures, so its colours leave it by copying. The shadow
 * map keeps its depth in a texture for the model program to compare with. Both leave their
 * framebuffers bound, so whoever draws next has to bind the one it needs.
 */
#include "engine/view/target.h"

namespace eng {

Target::Target(int width, int height, int samples) : width_(width), height_(height), samples_(samples) {
  const auto attach = [&](GLuint framebuffer, GLenum point, GLuint buffer, GLenum format, int count) {
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, count, format, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, point, GL_RENDERBUFFER, buffer);
  };
  // Colour and depth need the same number of samples, or the framebuffer is incomplete. 0 gives
  // plain storage with one value a pixel.
  attach(drawn_, GL_COLOR_ATTACHMENT0, colors_, GL_RGBA8, samples);
  attach(drawn_, GL_DEPTH_STENCIL_ATTACHMENT, depth_, GL_DEPTH24_STENCIL8, samples);
  // A second buffer without samples, needed only as a step on the way out in copyTo().
  if (samples > 0) attach(copied_, GL_COLOR_ATTACHMENT0, smoothed_, GL_RGBA8, 0);
}

void Target::copyTo(GLuint framebuffer, int width, int height) const {
  GLuint from = drawn_;
  if (samples_ > 0) {  // samples can only be joined at the same size
    glBindFramebuffer(GL_READ_FRAMEBUFFER, drawn_);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, copied_);
    // Joins the samples of each pixel into one colour. The stretching has to wait for the second
    // copy.
    glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    from = copied_;
  }
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffer);
  // Afterwards the given framebuffer is bound for drawing, but this target's is still bound for
  // reading.
  glBlitFramebuffer(0, 0, width_, height_, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_LINEAR);
}

void ShadowMap::begin(int size) {
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
  // Storage and settings last, so they are made only at first use, when `size_` is 0, and when the
  // size changes.
  if (size_ != size) {
    size_ = size;
    gl::fillTexture(texture_, GL_DEPTH_COMPONENT24, size, size);
    const float farthest[] = {1, 1, 1, 1};  // what lies outside is lit
    // These settings go to the texture that is bound, so fillTexture() must leave this one bound.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_BORDER);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_BORDER);
    glTexParameterfv(GL_TEXTURE_2D, GL_TEXTURE_BORDER_COLOR, farthest);
    // Makes a lookup compare depths and return how much is lit instead of the depth itself, as
    // sampler2DShadow requires.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture_, 0);
    // There is no colour to draw or read; without saying so the framebuffer may count as
    // incomplete.
    glDrawBuffer(GL_NONE);
    glReadBuffer(GL_NONE);
  }
  // The viewport stays at this size, so the next target must set its own.
  glViewport(0, 0, size, size);
  // Works only while writing depth is switched on.
  glClear(GL_DEPTH_BUFFER_BIT);
}

}  // namespace eng
