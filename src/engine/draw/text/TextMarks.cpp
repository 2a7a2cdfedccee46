/*
 * Turns a marked string into plain text plus runs that say how each stretch of it looks. The input
 * is first made valid UTF-8; then a Reader, used for one text, walks it byte by byte, asks FindTag
 * at a '<' and copies what is no tag. The open marks live in the Reader's counters and stacks, and
 * a run is closed before a tag changes them, so a run carries the look that held while its text
 * was copied. Without marks the same walk leaves out the search for tags.
 */
#include "engine/draw/text/TextMarks.h"

#include <glib.h>

#include <charconv>

namespace {

// Stands for a '<' that is no mark: one unit long as well, and no player can type it.
constexpr char ESCAPED = '\x02';
// Ends the search for a '>' early, so a text full of '<' isn't scanned to its end from each of
// them. The bytes of an inserted colour don't count.
constexpr size_t LONGEST_TAG = 40;
constexpr float LARGEST_SIZE = 400;

struct Tag {
    enum Kind { BOLD, ITALIC, SIZE, COLOR };
    Kind kind = BOLD;
    bool closes = false;
    float size = 0;
    Color color;

    bool Hides() const { return kind == COLOR && !closes && color.a == 0; }
};

// `value` must be in lower case, as ReadTag makes it, or the names don't match. Orange, 0xffa500,
// is split into 255, 165 and 0, each divided by 255, with full alpha.
std::optional<Color> ReadColor(const std::string& value) {
    static const std::unordered_map<std::string_view, uint32_t> names = {
        {"aqua", 0x00ffff},   {"black", 0x000000},   {"blue", 0x0000ff},   {"brown", 0xa52a2a},
        {"cyan", 0x00ffff},   {"gray", 0x808080},    {"green", 0x008000},  {"grey", 0x808080},
        {"lime", 0x00ff00},   {"magenta", 0xff00ff}, {"maroon", 0x800000}, {"navy", 0x000080},
        {"olive", 0x808000},  {"orange", 0xffa500},  {"purple", 0x800080}, {"red", 0xff0000},
        {"silver", 0xc0c0c0}, {"teal", 0x008080},    {"white", 0xffffff},  {"yellow", 0xffff00},
    };
    auto name = names.find(value);
    if (name == names.end()) return Color::Parse(value);
    auto part = [&](int shift) { return static_cast<float>(name->second >> shift & 255) / 255; };
    return Color{part(16), part(8), part(0), 1};
}

// `inside` is what stands between < and >.
std::optional<Tag> ReadTag(std::string inside) {
    for (char& c : inside) c = g_ascii_tolower(c);
    Tag tag;
    if (inside.starts_with('/')) {
        tag.closes = true;
        inside.erase(0, 1);
    }
    size_t equals = inside.find('=');
    std::string name = inside.substr(0, equals);
    std::string value = equals == std::string::npos ? "" : inside.substr(equals + 1);
    bool hasValue = equals != std::string::npos;
    // Quotes go only as a matching pair. The length test keeps a lone quote from counting as both
    // ends.
    if (value.size() >= 2 && (value[0] == '"' || value[0] == '\'') && value.back() == value[0])
        value = value.substr(1, value.size() - 2);

    if (name == "b" || name == "i") {
        tag.kind = name == "b" ? Tag::BOLD : Tag::ITALIC;
        return hasValue ? std::nullopt : std::optional(tag);
    }
    if (name != "size" && name != "color") return {};
    tag.kind = name == "size" ? Tag::SIZE : Tag::COLOR;
    if (tag.closes) return hasValue ? std::nullopt : std::optional(tag);
    if (tag.kind == Tag::COLOR) {
        std::optional<Color> color = ReadColor(value);
        if (!color) return {};
        tag.color = *color;
        return tag;
    }
    // The number must fill the whole value: 20 passes, while 20px and an empty value are refused
    // and stay text. The negated test refuses NaN as well as 0 and less. A size of 500 comes down
    // to 400.
    auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), tag.size);
    if (error != std::errc() || end != value.data() + value.size() || !(tag.size > 0)) return {};
    tag.size = std::min(tag.size, LARGEST_SIZE);
    return tag;
}

// What begins at a '<': a tag, and perhaps the invisible colour that a typewriter has put into it.
struct Found {
    std::optional<Tag> inserted;
    Tag tag;
    size_t length = 0;
};

// Reads the tag whose '<' is the first byte of `text`. At an inner '<' it calls itself, for one
// whole invisible colour, and leaves that out of what ReadTag gets. A bold tag of 3 bytes, cut by
// an invisible colour of 17, is still bold and has a length of 20. If the inner '<' begins
// something else, or is a second one, there is no tag at all.
std::optional<Found> FindTag(std::string_view text, bool mayBeCut = true) {
    Found found;
    std::string inside;
    for (size_t i = 1; i < text.size() && inside.size() <= LONGEST_TAG; ++i) {
        if (text[i] == '>') {
            std::optional<Tag> tag = ReadTag(inside);
            if (!tag) return {};
            found.tag = *tag;
            found.length = i + 1;
            return found;
        }
        if (text[i] != '<') {
            inside += text[i];
            continue;
        }
        if (!mayBeCut || found.inserted) return {};
        std::optional<Found> inserted = FindTag(text.substr(i), false);
        if (!inserted || !inserted->tag.Hides()) return {};
        found.inserted = inserted->tag;
        // The loop's own ++i makes the last step past the inserted tag.
        i += inserted->length - 1;
    }
    return {};
}

class Reader {
public:
    explicit Reader(std::string_view source) : m_source(source) { m_result.text.reserve(source.size()); }

    MarkedText Read(bool marks) {
        for (size_t i = 0; i < m_source.size();) {
            if (marks && m_source[i] == '<') {
                std::optional<Found> found = FindTag(m_source.substr(i));
                // A closing tag with nothing to close stays text. Apply relies on this check when
                // it pops a stack.
                if (found && (!found->tag.closes || IsOpen(found->tag.kind))) {
                    EndRun();
                    if (found->inserted) Apply(*found->inserted);
                    Apply(found->tag);
                    i += found->length;
                    continue;
                }
            }
            char c = m_source[i++];
            // Comes before the filter for control characters, which would drop ESCAPED, and after
            // the search for tags, so that this '<' can't begin one.
            if (c == ESCAPED) c = '<';
            // Without the cast, the bytes of letters beyond ASCII would be negative where char is
            // signed, and be dropped.
            if (static_cast<unsigned char>(c) >= ' ' || c == '\n' || c == '\t') m_result.text += c;
        }
        EndRun();
        return std::move(m_result);
    }

private:
    bool IsOpen(Tag::Kind kind) const {
        switch (kind) {
            case Tag::BOLD:
                return m_bold > 0;
            case Tag::ITALIC:
                return m_italic > 0;
            case Tag::SIZE:
                return !m_sizes.empty();
            case Tag::COLOR:
                return m_hidden > 0 || !m_colors.empty();
        }
        return false;
    }

    void Apply(const Tag& tag) {
        int step = tag.closes ? -1 : 1;
        if (tag.kind == Tag::BOLD) {
            m_bold += step;
        } else if (tag.kind == Tag::ITALIC) {
            m_italic += step;
        } else if (tag.kind == Tag::SIZE) {
            tag.closes ? m_sizes.pop_back() : m_sizes.push_back(tag.size);
        } else if (tag.Hides() || (tag.closes && m_colors.empty())) {
            // Closing takes a visible colour first. With red open and an invisible colour inside
            // it, the first closing tag pops red and m_hidden stays 1, so the text after it is
            // still invisible; the second one brings m_hidden to 0.
            m_hidden += step;
        } else {
            tag.closes ? m_colors.pop_back() : m_colors.push_back(tag.color);
        }
    }

    // Closes the stretch since the last run. Two tags side by side have no text between them and
    // add nothing, and a stretch that looks like the run before extends it. So runs stay in order,
    // without gaps and never empty.
    void EndRun() {
        std::vector<TextRun>& runs = m_result.runs;
        TextRun run;
        run.from = runs.empty() ? 0 : runs.back().to;
        run.to = static_cast<int>(m_result.text.size());
        if (run.from == run.to) return;
        run.bold = m_bold > 0;
        run.italic = m_italic > 0;
        run.size = m_sizes.empty() ? 0 : m_sizes.back();
        if (m_hidden > 0) {
            run.color = Color{0, 0, 0, 0};
        } else if (!m_colors.empty()) {
            run.color = m_colors.back();
        }
        if (!runs.empty() && runs.back().SameLook(run)) {
            runs.back().to = run.to;
        } else {
            runs.push_back(run);
        }
    }

    std::string_view m_source;
    MarkedText m_result;
    int m_bold = 0, m_italic = 0, m_hidden = 0;  // how many are open
    std::vector<float> m_sizes;
    std::vector<Color> m_colors;  // without the invisible ones
};

MarkedText Read(std::string_view text, bool marks) {
    // As a length is given, a nul byte also counts as invalid and sends the text through the
    // repair below.
    if (g_utf8_validate(text.data(), static_cast<gssize>(text.size()), nullptr))
        return Reader(text).Read(marks);
    std::unique_ptr<char, decltype(&g_free)> valid(
        g_utf8_make_valid(text.data(), static_cast<gssize>(text.size())), g_free);
    // The Reader keeps only a view, so `valid` has to live until Read has returned.
    return Reader(valid.get()).Read(marks);
}

}  // namespace

// Leaves out the positions, since EndRun compares neighbours. No colour and a given colour count
// as different.
bool TextRun::SameLook(const TextRun& other) const {
    return bold == other.bold && italic == other.italic && size == other.size && color == other.color;
}

MarkedText ReadMarks(std::string_view marked) {
    return Read(marked, true);
}

MarkedText ReadPlain(std::string_view text) {
    return Read(text, false);
}

std::string EscapeMarks(std::string_view text) {
    std::string escaped(text);
    // One byte replaces one byte, so offsets into the text still hold. Reader turns it back with
    // or without marks.
    std::replace(escaped.begin(), escaped.end(), '<', ESCAPED);
    return escaped;
}
