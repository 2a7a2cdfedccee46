#include "content/pack/Art.h"

#include <filesystem>
#include <sstream>

#include "content/pack/Recipes.h"
#include "content/pack/SourceLine.h"

namespace Packing {

/// "undead{,-spirit}/spectre" names two files: "undead/spectre" and "undead-spirit/spectre".
static std::vector<std::string> Spellings(const std::string& file) {
    // Each search starts where the last one ended, and a search from npos finds nothing. So a
    // missing brace or comma leaves `close` at npos, and one test is enough.
    size_t open = file.find('{'), comma = file.find(',', open), close = file.find('}', comma);
    if (close == file.npos) return {file};
    std::string before = file.substr(0, open), after = file.substr(close + 1);
    return {before + file.substr(open + 1, comma - open - 1) + after,
            before + file.substr(comma + 1, close - comma - 1) + after};
}

std::string Art::Find(const Workbench& bench, const SourceLine& line, const std::vector<std::string>& folders,
                      const std::string& file) {
    for (auto& folder : folders) {
        for (auto& spelling : Spellings(file)) {
            std::filesystem::path path = bench.art + "/" + folder + "/" + spelling;
            if (is_regular_file(path)) return path;
            // `replace_extension` changes `path` itself, so what is returned is the WebP's path:
            // `elf.png` has become `elf.webp`.
            if (is_regular_file(path.replace_extension(".webp"))) return path;
        }
    }
    if (!file.empty()) line.Fault("the art package has no " + folders[0] + "/" + file);
    return {};
}

/// "Face_RedMage" gives "RM": what comes before the last underscore only says what kind of picture it is.
static std::string Initials(const std::string& name) {
    std::string letters;
    // Without an underscore `rfind` gives npos, and npos + 1 is 0, so the whole name is read.
    for (char c : name.substr(name.rfind('_') + 1)) {
        if ((c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9')) letters += c;
    }
    return letters.empty() ? name.substr(0, 1) : letters.substr(0, 2);
}

Image Art::Emblem(const std::string& name, int width, int height) {
    static const char* const colours[] = {"#2f6199", "#86454a", "#3a6e4b", "#8a7d52", "#61508f", "#3f7a80"};
    std::uint32_t sum = 0;
    // The cast keeps the sum, and so the colour, the same whether `char` is signed or not.
    for (char c : name) sum = sum * 31 + static_cast<unsigned char>(c);
    int size = std::min(width, height);

    std::ostringstream svg;
    svg << "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 " << width << ' ' << height << "'>"
        << "<rect x='1' y='1' width='" << width - 2 << "' height='" << height - 2 << "' rx='" << size / 8
        << "' fill='" << colours[sum % std::size(colours)] << "' stroke='#f3ead2' stroke-width='2'/>"
        << "<text x='" << width / 2 << "' y='" << (height + size * 3 / 10) / 2
        << "' font-family='Lato' font-size='" << size * 45 / 100 << "' text-anchor='middle' fill='#f3ead2'>"
        << Initials(name) << "</text></svg>";
    std::string fault;
    auto image = RenderSvg(svg.str(), width, height, fault);
    if (!image) throw std::runtime_error("no emblem can be drawn: " + fault);
    return *image;
}

// The length is given because the bytes contain zeros, at the first of which a C string would end.
std::string Art::Silence() {
    // 8 bits, 8000 a second, one channel: two samples at rest.
    return {"RIFF\x26\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x40\x1f\0\0\1\0\x8\0data\2\0\0\0\x80\x80",
            46};
}

}  // namespace Packing
