#pragma once
#include <string>

struct HeroData;

/// The orders of a list of heroes, as they are stored and as its drop-down offers them.
namespace HeroOrder {
enum : int { GRADE, ELEMENT, CLASS, NAME, NEWEST, LEVEL, HEALTH, ATTACK, DEFENCE, SPEED, COUNT };
inline constexpr int CHANCE = HEALTH;  // of success; in the list for a request it replaces the last four
}  // namespace HeroOrder

/// Which heroes a list shows, and in which order. Bit n - 1 of a mask admits the value n; 0 admits all.
struct HeroListFilter {
    int nAttr = 0, nStar = 0, nClass = 0, nOriginalStar = 0;
    int orderSort = -1;                 // -1: the largest first
    int orderIndex = HeroOrder::GRADE;  // negative: as they come

    bool operator==(const HeroListFilter&) const = default;
    bool HasMasks() const { return nAttr || nStar || nClass || nOriginalStar; }
    bool Admits(const HeroData& hero) const;

    /// The default one when nothing is stored under the key, or nothing that can be read.
    static HeroListFilter Load(const std::string& key);
    void Save(const std::string& key) const;
};
