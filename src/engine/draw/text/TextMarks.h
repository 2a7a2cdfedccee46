#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"

/// A stretch of a marked text with one look.
struct TextRun {
    int from = 0, to = 0;  // bytes of the plain text
    bool bold = false;
    bool italic = false;
    float size = 0;              // canvas units; 0: the size of the whole text
    std::optional<Color> color;  // none: the colour of the whole text

    bool SameLook(const TextRun& other) const;
};

struct MarkedText {
    std::string text;           // valid UTF-8 without marks
    std::vector<TextRun> runs;  // cover the text without gaps
};

/// Reads `<b>`, `<i>`, `<size=20>`, `<color=red>`, `<color=#RRGGBB>`, `<color=#RRGGBBAA>` and their closing
/// tags, in whatever order they close. Everything else stands as text.
///
/// Typewriters insert an invisible colour at any character, even inside another tag, and close it at the
/// end of the text. So a tag may stand in the middle of another one, and what is invisible stays so until
/// all other colours have closed.
MarkedText ReadMarks(std::string_view marked);

/// The same result for a text without marks.
MarkedText ReadPlain(std::string_view text);

/// Makes what a player wrote safe to stand in a marked text: it comes out as it was typed, and its length
/// stays the same.
std::string EscapeMarks(std::string_view text);
