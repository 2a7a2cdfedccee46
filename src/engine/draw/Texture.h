#pragma once
#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <memory>

#include "engine/base/Ptr.h"
#include "engine/draw/Picture.h"

/// A picture that can be drawn. It goes to the card when it is first drawn, so textures can be made, and
/// their pixels read, where there is no window.
/// Coordinates count from the bottom left, (0, 0) to (1, 1) for vertices; so do rows in memory.
class Texture : public Counted {
public:
    enum class Wrap { CLAMP, REPEAT };
    enum class Filter { SMOOTH, SHARP };

    /// A readable one keeps its pixels in memory.
    static Ptr<Texture> From(Picture picture, bool isReadable = false);

    /// Premultiplied RGBA that lies elsewhere, as in a mapped file. `fetch` is called when the pixels go to
    /// the card and when one of them is read, and each time they are let go at once.
    using Fetch = std::function<std::shared_ptr<const uint8_t>()>;
    static Ptr<Texture> From(int width, int height, Fetch fetch);

    /// One byte a pixel, clear at first: it acts as white with that much alpha. Glyphs live on such pages.
    static Ptr<Texture> Coverage(int width, int height);

    ~Texture() override;

    int Width() const { return m_width; }
    int Height() const { return m_height; }

    /// Replaces a part; `pixels` has the format of the texture and no gaps between its rows. Only for
    /// readable pictures and coverage; throws for others.
    void Update(int x, int y, int width, int height, const uint8_t* pixels);

    void SetWrap(Wrap wrap);
    void SetFilter(Filter filter);

    bool IsReadable() const { return m_isReadable; }
    /// With straight alpha. Throws when the texture is not readable.
    Color At(int x, int y) const;

    /// Whether nothing is to be seen between these corners, as vertices name them. Not every texture knows.
    virtual bool IsClear(glm::vec2, glm::vec2) { return false; }

    /// For the renderer: the name by which the drawing context knows it.
    unsigned Handle();
    /// Rises whenever any texture is made or changed.
    static int Changes();
    /// Leaves the card if it can be fetched again and was not drawn since the last call.
    void LeaveCardIfIdle();

protected:
    Texture(int width, int height);
    /// Fills the new texture that is bound.
    virtual void Upload();

    int m_width;
    int m_height;
    unsigned m_handle = 0;
    int m_context = 0;  // the one that knows the handle
    Wrap m_wrap = Wrap::CLAMP;

private:
    void UploadRows(const uint8_t* pixels, int from, int to);
    int BytesPerPixel() const { return m_isCoverage ? 1 : 4; }

    bool m_isCoverage = false;
    bool m_isReadable = false;
    bool m_isSamplingDue = true;
    bool m_wasDrawn = false;
    Filter m_filter = Filter::SMOOTH;
    Fetch m_fetch;
    std::vector<uint8_t> m_pixels;           // when there is no m_fetch: until the upload, or for good
    int m_changedFrom = 0, m_changedTo = 0;  // rows that the card does not have yet
};
