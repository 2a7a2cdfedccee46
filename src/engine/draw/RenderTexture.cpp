/*
 * Adds a framebuffer and a depth buffer to a texture. Both are made at the first call of Frame,
 * and again once the drawing context is another; Capture and the destructor use them only in the
 * context they belong to.
 */
#include "engine/draw/RenderTexture.h"

#include "engine/draw/Gl.h"

Ptr<RenderTexture> RenderTexture::Make(int width, int height) {
    // A side of 0 or less becomes 1, so that there is a pixel to draw into.
    return Ptr<RenderTexture>(new RenderTexture(std::max(1, width), std::max(1, height)));
}

Ptr<RenderTexture> RenderTexture::MakeLikeWindow(int width, int height) {
    auto texture = Make(width, height);
    texture->m_isLikeWindow = true;
    return texture;
}

void RenderTexture::Upload() {
    constexpr GLenum BGRA = 0x80E1;  // of GL_EXT_texture_format_BGRA8888
    if (!m_isLikeWindow) return Texture::Upload();
    glTexImage2D(GL_TEXTURE_2D, 0, BGRA, m_width, m_height, 0, BGRA, GL_UNSIGNED_BYTE, nullptr);
}

RenderTexture::~RenderTexture() {
    // In another context the same numbers may name other objects, so nothing is deleted there.
    if (!m_frame || m_context != Gl::Context()) return;
    glDeleteFramebuffers(1, &m_frame);
    glDeleteRenderbuffers(1, &m_depth);
}

unsigned RenderTexture::Frame() {
    if (m_frame && m_context == Gl::Context()) return m_frame;
    unsigned texture = Handle();
    glGenRenderbuffers(1, &m_depth);
    glBindRenderbuffer(GL_RENDERBUFFER, m_depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, m_width, m_height);
    glGenFramebuffers(1, &m_frame);
    glBindFramebuffer(GL_FRAMEBUFFER, m_frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, m_depth);
    bool isDrawable = glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
    // The exchange clears the flag first, so this Upload takes the ordinary path of Texture.
    if (!isDrawable && std::exchange(m_isLikeWindow, false)) Upload();  // not every card knows that order
    // New storage has undefined content: start fully transparent.
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    return m_frame;
}

Picture RenderTexture::Capture() {
    if (!m_frame || m_context != Gl::Context()) return {};
    Picture picture(m_width, m_height);
    glBindFramebuffer(GL_FRAMEBUFFER, m_frame);
    glReadPixels(0, 0, m_width, m_height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    return picture;
}
