#pragma once
#include <string>

/// For controllers of scenes that show different things one after the other: the gallery writes a picture of
/// each.
class GalleryPages {
public:
    virtual int PageCount() const = 0;
    /// Shows that page, and gives its name for the picture.
    virtual std::string ShowPage(int page) = 0;

protected:
    ~GalleryPages() = default;
};
