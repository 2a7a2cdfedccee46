#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "content/pack/Faults.h"

namespace Packing {

/// One line of a list in content/: a name, then words such as `size=40,40`. `#` begins a comment.
/// Whoever reads it asks for each word that it knows; `Finish` reports the others.
class SourceLine {
public:
    SourceLine(std::string_view text, Place place, Faults& faults);

    const std::string& Name() const { return m_name; }
    const Place& Source() const { return m_place; }
    std::string ListName() const;  // of its file, without folder and ending

    std::string Text(const std::string& word, std::string fallback = "");
    std::string Needed(const std::string& word);  // reports a missing one
    /// As many numbers as `fallback` has; one number stands for all of them.
    std::vector<float> Numbers(const std::string& word, std::vector<float> fallback);
    /// `#rrggbb` as 0xrrggbb, or -1 when the line has no such word.
    int Colour(const std::string& word);

    void Fault(const std::string& message) const { m_faults->Add(m_place, message); }
    void Finish() const;

private:
    std::string m_name;
    std::map<std::string, std::string> m_words;
    Place m_place;
    Faults* m_faults;
};

/// The lines of all lists (*.txt) of a folder, in the order of their names. Two lines with the same name are
/// reported; upper and lower case are the same.
std::vector<SourceLine> ReadLines(const std::string& folder, Faults& faults);

}  // namespace Packing
