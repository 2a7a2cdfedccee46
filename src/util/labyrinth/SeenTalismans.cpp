/*
 * Keeps the indices of the talismans seen as one stored string, and reads and rewrites the whole
 * list for each change.
 */
#include "util/labyrinth/SeenTalismans.h"

#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "framework/settings/StoredValues.h"

namespace UtilFunction {

static constexpr std::string_view SEEN_TALISMANS = "CheckedTalisman";  // "12|3"

static std::vector<int> LoadSeenTalismans() {
    std::vector<int> seen;
    std::string stored = LoadLocalValue(SEEN_TALISMANS);
    // A part that is no number becomes 0, which matches no talisman, since `CheckNewTalisman`
    // answers for indices below 1 before it searches.
    for (auto index : Split(stored, '|')) seen.push_back(ParseInt(index).value_or(0));
    return seen;
}

static void SaveSeenTalismans(const std::vector<int>& seen) {
    std::string text;
    for (int index : seen) text.append(text.empty() ? "" : "|").append(std::to_string(index));
    SaveLocalValue(SEEN_TALISMANS, text);
}

bool CheckNewTalisman(int index) {
    return index < 1 || std::ranges::count(LoadSeenTalismans(), index) == 0;
}

// An index set twice is stored twice; `DeleteCheckedTalisman` removes both.
void SetCheckedTalisman(int index) {
    auto seen = LoadSeenTalismans();
    seen.push_back(index);
    SaveSeenTalismans(seen);
}

void DeleteCheckedTalisman(int index) {
    auto seen = LoadSeenTalismans();
    std::erase_if(seen, [=](int other) { return index < 1 || other == index; });
    SaveSeenTalismans(seen);
}

}  // namespace UtilFunction
