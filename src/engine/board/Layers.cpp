/*
 * Numbers layers in the order in which their names are first asked for, and builds masks of bits
 * from these numbers. `Mask` looks names up with `Find`, so it may take up new ones.
 */
#include "engine/board/Layers.h"

#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Split.h"

namespace {

/// Objects keep their numbers, so a name keeps its number, too.
std::vector<std::string>& Names() {
    static std::vector<std::string> names = {"Default"};
    return names;
}

}  // namespace

int Layers::Find(std::string_view name) {
    auto& names = Names();
    auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) return static_cast<int>(found - names.begin());
    // A mask has 32 bits. A further name is not kept and shares 0 with "Default".
    if (names.size() == 32) {
        Log::Error("No layer is free for '" + std::string(name) + "'");
        return 0;
    }
    names.emplace_back(name);
    return static_cast<int>(names.size()) - 1;
}

uint32_t Layers::Mask(std::string_view names) {
    uint32_t mask = 0;
    // The order counts: "Everything -Units" leaves out one bit, "-Units Everything" leaves out
    // none.
    for (auto name : Split(names, ' ')) {
        if (name == "Everything")
            mask = ALL;
        else if (name.starts_with('-'))
            mask &= ~(1u << Find(name.substr(1)));
        else if (!name.empty() && name != "Nothing")
            mask |= 1u << Find(name);
    }
    return mask;
}
