#pragma once
#include <algorithm>
#include <mutex>
#include <string>
#include <tuple>
#include <vector>

namespace Packing {

/// A line of a source of the content.
struct Place {
    std::string file;
    int line = 0;  // 0: the file as a whole

    std::string Text() const { return line ? file + ":" + std::to_string(line) : file; }
};

/// Everything that is wrong in the sources, so that one run shows all of it. Any thread may add to it.
class Faults {
public:
    void Add(const Place& place, const std::string& message) {
        std::lock_guard lock(m_mutex);
        m_faults.emplace_back(place, message);
    }
    /// In the order of their files, whatever was found first.
    std::vector<std::string> Lines() const {
        std::lock_guard lock(m_mutex);
        auto faults = m_faults;
        std::ranges::stable_sort(
            faults, {}, [](const Fault& fault) { return std::tie(fault.first.file, fault.first.line); });
        std::vector<std::string> lines;
        for (auto& [place, message] : faults) lines.push_back(place.Text() + ": " + message);
        return lines;
    }

private:
    using Fault = std::pair<Place, std::string>;
    std::vector<Fault> m_faults;
    mutable std::mutex m_mutex;
};

}  // namespace Packing
