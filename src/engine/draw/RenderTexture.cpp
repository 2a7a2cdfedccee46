#include "engine/draw/RenderTexture.h"

#include "engine/draw/Gl.h"

Ptr<RenderTexture> RenderTexture::Make(int width, int height) {
    return Ptr<RenderTexture>(new RenderTexture(std::max(1, width), std::max(1, height)));
}

RenderTexture::~RenderTexture() {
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
