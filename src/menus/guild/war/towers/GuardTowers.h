#pragma once
#include <vector>

#include "state/guild/GuildPVPDeckData.h"
#include "state/hero/HeroShowData.h"

struct GuildPVPUserData;

/// The towers of the guild war, known by the index of their row. Cards show them as heroes whose serial it
/// is.
namespace GuardTowers {

std::vector<int> OfKind(_tagGUILDTOWERTYPE kind);
int OwnLevel(_tagGUILDTOWERTYPE kind);  // all towers of a kind have the same

Ptr<HeroShowData> AsHero(int tower, int level);  // empty when there is no such tower
Ptr<HeroShowData> OfDefence(const GuildPVPUserData& defender, const GuildPVPDeckData& deck,
                            size_t slot);              // with its wounds
void ShowDetailOfUnit(const Ptr<HeroShowData>& unit);  // a tower or a hero

/// A tower's level is that of its first skill.
struct Skills {
    Skills(int tower, int level);
    bool IsHighest() const { return now && !next; }

    Ptr<const DataHero_SkillBase::groupData> now, next;
};

}  // namespace GuardTowers
