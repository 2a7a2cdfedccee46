#pragma once
#include <string>
#include <vector>

namespace Packing {

/// A line of a source of the content.
struct Place {
    std::string file;
    int line = 0;  // 0: the file as a whole

    std::string Text() const { return line ? file + ":" + std::to_string(line) : file; }
};

/// Everything that is wrong in the sources, so that one run shows all of it.
class Faults {
public:
    void Add(const Place& place, const std::string& message) {
        m_lines.push_back(place.Text() + ": " + message);
    }
    const std::vector<std::string>& Lines() const { return m_lines; }

private:
    std::vector<std::string> m_lines;
};

}  // namespace Packing
