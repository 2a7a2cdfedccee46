#pragma once
#include <string>

struct InventoryData;

/// What the options of a rune can raise: kinds from 1 to COUNT, and 0 for none.
namespace RuneAbility {

inline constexpr int COUNT = 11;

int OfCode(int code);  // a tenth of an option's id
inline int OfOption(int optionID) {
    return OfCode(optionID / 10);
}
std::string Caption(int kind);
std::string Mark(int kind);  // the name of its picture

}  // namespace RuneAbility

namespace RuneOrder {
inline constexpr int GRADE = 0, NEWEST = 1, MAIN_OPTION = 2, SUB_OPTION_1 = 3, SUB_OPTION_2 = 4, SLOT = 5,
                     COUNT = 6;
}

/// Which runes a list shows, and in what order. It is stored under the names of its fields.
struct RuneListFilter {
    // A bit for each slot, number of stars, set and rarity; 0: all.
    int nAttr = 0, nStar = 0, nClass = 0, nRarity = 0;
    int orderIndex = 0;  // only stored
    int nMinUp = 0, nMaxUp = 15;
    int orderSort = -1;  // 1: the least first
    int sortIndex = RuneOrder::GRADE;
    int nMainOption = 0, nSub1Option = 0, nSub2Option = 0;  // of `RuneAbility`

    bool operator==(const RuneListFilter&) const = default;

    bool HasMasks() const { return nAttr || nStar || nClass || nRarity; }
    bool AsksForOptions() const;                                        // or for levels
    bool CheckAll() const { return !HasMasks() && !AsksForOptions(); }  // it lets everything pass

    bool Admits(const InventoryData& item) const;  // one that has its row
    int AbilityOfOrder(int order) const;           // 0 for the orders that go by none

    /// `otherwise` when nothing is stored, or nothing that can be read.
    static RuneListFilter Load(const std::string& key, const RuneListFilter& otherwise);
    void Save(const std::string& key) const;
};
