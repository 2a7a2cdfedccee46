/*
 * Reads the lists: `ReadLines` takes comments off and drops repeated names, and a `SourceLine`
 * holds one name with its words. Asking for a word takes it out, so whoever reads a line asks once
 * for each word and calls `Finish` last. Mistakes go to the shared `Faults`, which must outlive
 * the lines, and reading goes on with a fallback.
 */
#include "content/pack/SourceLine.h"

#include <charconv>
#include <iomanip>
#include <sstream>

#include "content/pack/Files.h"
#include "engine/base/Utf.h"

namespace Packing {

SourceLine::SourceLine(std::string_view text, Place place, Faults& faults)
    : m_place(std::move(place)), m_faults(&faults) {
    std::istringstream words{std::string(text)};
    words >> std::quoted(m_name);  // a name with a blank stands in quotes
    for (std::string word; words >> word;) {
        // Splits at the first `=`, so a value may hold others, but no blank.
        auto equals = word.find('=');
        if (equals == std::string::npos || equals == 0) {
            Fault("'" + word + "' is not of the form word=value");
        } else if (!m_words.emplace(word.substr(0, equals), word.substr(equals + 1)).second) {
            Fault("'" + word.substr(0, equals) + "' stands here twice");
        }
    }
}

std::string SourceLine::ListName() const {
    auto stem = m_place.file.rfind('/') + 1;
    return m_place.file.substr(stem, m_place.file.rfind('.') - stem);
}

std::string SourceLine::Text(const std::string& word, std::string fallback) {
    auto found = m_words.extract(word);
    return found ? found.mapped() : fallback;
}

std::string SourceLine::Needed(const std::string& word) {
    if (!m_words.contains(word)) Fault("'" + m_name + "' lacks " + word + "=");
    return Text(word);
}

std::vector<float> SourceLine::Numbers(const std::string& word, std::vector<float> fallback) {
    if (!m_words.contains(word)) return fallback;
    std::string text = Text(word);
    std::vector<float> numbers;
    const char* next = text.data();
    const char* end = next + text.size();
    while (next < end) {
        auto [rest, error] = std::from_chars(next, end, numbers.emplace_back());
        // Takes a number only if the text ends there or a comma with more text follows: `40,20`
        // passes, while `40,` and `40;20` do not.
        if (error != std::errc() || (rest < end && (*rest != ',' || rest + 1 == end))) {
            numbers.clear();
            break;
        }
        next = rest + 1;
    }
    // One number spreads: size=40 becomes 40, 40. A list cleared above has size 0 and ends in the
    // fault below.
    if (numbers.size() == 1) numbers.resize(fallback.size(), numbers[0]);
    if (numbers.size() == fallback.size()) return numbers;
    Fault(word + "=" + text + " should be " + std::to_string(fallback.size()) +
          " numbers with commas between");
    return fallback;
}

int SourceLine::Colour(const std::string& word) {
    if (!m_words.contains(word)) return -1;
    std::string text = Text(word);
    // The check keeps `stoi` from throwing. Six digits give at most 0xffffff, so -1 is free to
    // mean no colour.
    if (text.size() == 7 && text[0] == '#' &&
        text.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos) {
        return std::stoi(text.substr(1), nullptr, 16);
    }
    Fault(word + "=" + text + " should be a colour such as #e9bd57");
    return -1;
}

void SourceLine::Finish() const {
    for (auto& [word, value] : m_words) Fault("nobody knows the word '" + word + "'");
}

std::vector<SourceLine> ReadLines(const std::string& folder, Faults& faults) {
    std::vector<SourceLine> lines;
    // Shared by all files of the folder, so the first line with a name stays, whichever list it is
    // in.
    std::map<std::string, Place> known;
    for (auto& file : FilesIn(folder, ".txt")) {
        std::istringstream stream(ReadFile(file));
        Place place{file, 0};
        for (std::string text; std::getline(stream, text);) {
            ++place.line;
            // A comment needs a blank after its `#`: in `axe tint=#e9bd57 # old` only the last
            // part goes.
            text = text.substr(0, text.find("# "));  // `#rrggbb` is a colour
            if (text.find_first_not_of(" \t\r#") == std::string::npos) continue;
            SourceLine line(text, place, faults);
            auto [first, isNew] = known.emplace(Lower(line.Name()), place);
            if (isNew) {
                lines.push_back(std::move(line));
            } else {
                line.Fault("there is a '" + line.Name() + "' already: " + first->second.Text());
            }
        }
    }
    return lines;
}

}  // namespace Packing
