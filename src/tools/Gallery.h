#pragma once
#include <string>

/// Opens one scene after the other and writes FOLDER/<Scene>.png of each; needs no display. What it returns
/// is the program's own result: 1 when a scene had something to complain of. `size` is that of the window, in
/// pixels: "1138x640".
int WriteGallery(const std::string& folder, const std::string& size);
