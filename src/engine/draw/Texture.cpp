/*
 * Keeps a picture and brings it to the card when the renderer asks for its handle. Pixels come
 * from memory or from a fetch function that is called whenever they are needed. Changes to pixels
 * or sampling are only noted at first; the next request for the handle sends them. A handle counts
 * only in the context that made it, and in another one the texture is uploaded anew.
 */
#include "engine/draw/Texture.h"

#include "engine/base/Color.h"
#include "engine/draw/FetchedTexture.h"
#include "engine/draw/Gl.h"

// Counts for all textures together, so comparing two readings tells whether any was made or
// changed in between.
static int s_changes = 0;

int Texture::Changes() {
    return s_changes;
}

Texture::Texture(int width, int height) : m_width(width), m_height(height) {
    ++s_changes;
}

Ptr<Texture> Texture::From(Picture picture, bool isReadable) {
    Ptr<Texture> texture(new Texture(picture.width, picture.height));
    texture->m_pixels = std::move(picture.pixels);
    texture->m_isReadable = isReadable;
    return texture;
}

Ptr<Texture> Texture::From(int width, int height, Fetch fetch) {
    Ptr<Texture> texture(new FetchedTexture(width, height, fetch));
    texture->m_fetch = std::move(fetch);
    texture->m_isReadable = true;
    return texture;
}

Ptr<Texture> Texture::Coverage(int width, int height) {
    Ptr<Texture> texture(new Texture(width, height));
    // The new bytes are zero, which makes the page clear. Widening before the product keeps large
    // sizes from overflowing an int.
    texture->m_pixels.resize(size_t(width) * height);
    texture->m_isCoverage = texture->m_isReadable = true;
    return texture;
}

Texture::~Texture() {
    // In another context the same number may name a different texture, so it is deleted only where
    // it was made.
    if (m_handle && m_context == Gl::Context()) glDeleteTextures(1, &m_handle);
}

void Texture::Update(int x, int y, int width, int height, const uint8_t* pixels) {
    // A fetched texture is readable too but has no pixels here to change, hence the second test.
    if (!m_isReadable || m_fetch) throw std::logic_error("changed a texture that keeps no pixels");
    if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > m_width || y + height > m_height)
        throw std::out_of_range("changed pixels outside of a texture");
    ++s_changes;
    size_t size = BytesPerPixel();
    for (int row = 0; row < height; ++row)
        std::memcpy(&m_pixels[(size_t(y + row) * m_width + x) * size], pixels + row * width * size,
                    width * size);
    // An empty range moves to y first, or row 0 would count as changed. Updates of rows 10 to 15
    // and 30 to 32 then join to 10 to 32, and the rows between are sent along.
    if (m_changedFrom == m_changedTo) m_changedFrom = y, m_changedTo = y;
    m_changedFrom = std::min(m_changedFrom, y);
    m_changedTo = std::max(m_changedTo, y + height);
}

void Texture::SetWrap(Wrap wrap) {
    // The flag stays set until the next upload, even if the old value comes back before.
    m_isSamplingDue |= m_wrap != wrap;
    s_changes += m_wrap != wrap;
    m_wrap = wrap;
}

void Texture::SetFilter(Filter filter) {
    m_isSamplingDue |= m_filter != filter;
    s_changes += m_filter != filter;
    m_filter = filter;
}

Color Texture::At(int x, int y) const {
    if (!m_isReadable) throw std::logic_error("read a pixel of a texture that is not readable");
    if (x < 0 || y < 0 || x >= m_width || y >= m_height) return {0, 0, 0, 0};
    size_t place = size_t(y) * m_width + x;
    if (m_isCoverage) return {1, 1, 1, m_pixels[place] / 255.f};
    // The fetched pixels live until the end of this statement. Each call fetches anew, which is
    // costly in a loop over many pixels.
    if (m_fetch) return Picture::Straight(m_fetch().get() + place * 4);
    return Picture::Straight(&m_pixels[place * 4]);
}

void Texture::LeaveCardIfIdle() {
    // The mark is cleared whatever the outcome, so a texture leaves at the second call without a
    // drawing in between. Without a fetch function it stays, as its pixels may be gone from
    // memory.
    if (std::exchange(m_wasDrawn, false) || !m_fetch || !m_handle) return;
    if (m_context == Gl::Context()) glDeleteTextures(1, &m_handle);
    m_handle = 0;
}

unsigned Texture::Handle() {
    m_wasDrawn = true;
    if (m_handle && m_context != Gl::Context()) m_handle = 0;
    bool isNew = !m_handle;
    if (isNew) {
        glGenTextures(1, &m_handle);
        m_context = Gl::Context();
        m_isSamplingDue = true;
    } else if (!m_isSamplingDue && m_changedFrom == m_changedTo) {
        // Nothing is bound on this way out, while the longer way leaves the texture bound.
        return m_handle;
    }
    glBindTexture(GL_TEXTURE_2D, m_handle);
    if (isNew)
        Upload();
    else if (m_changedFrom < m_changedTo)
        UploadRows(m_pixels.data(), m_changedFrom, m_changedTo);
    // A first upload sends all rows, so changes noted before it are settled as well.
    m_changedFrom = m_changedTo = 0;
    if (m_isSamplingDue) {
        GLint wrap = m_wrap == Wrap::CLAMP ? GL_CLAMP_TO_EDGE : GL_REPEAT;
        GLint filter = m_filter == Filter::SMOOTH ? GL_LINEAR : GL_NEAREST;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
        m_isSamplingDue = false;
    }
    return m_handle;
}

void Texture::Upload() {
    // This storage is fixed in size and can be set only once for a handle, so it belongs to new
    // ones alone.
    glTexStorage2D(GL_TEXTURE_2D, 1, m_isCoverage ? GL_R8 : GL_RGBA8, m_width, m_height);
    if (m_isCoverage) {
        // Green, blue and alpha repeat red: a byte of 255 reads as opaque white, 0 as clear, as
        // premultiplied colour needs it.
        for (GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
    }
    if (m_fetch) return UploadRows(m_fetch().get(), 0, m_height);
    if (m_pixels.empty()) return;
    UploadRows(m_pixels.data(), 0, m_height);
    // Swapping with an empty vector gives the memory back, which clearing would not.
    if (!m_isReadable) std::vector<uint8_t>().swap(m_pixels);
}

void Texture::UploadRows(const uint8_t* pixels, int from, int to) {
    // Rows have no gaps. With the usual alignment of 4, a coverage row of 5 bytes would be read as
    // 8.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    // `pixels` is the start of the whole picture, not of row `from`. The texture must be bound
    // already.
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, from, m_width, to - from, m_isCoverage ? GL_RED : GL_RGBA,
                    GL_UNSIGNED_BYTE, pixels + size_t(from) * m_width * BytesPerPixel());
}
