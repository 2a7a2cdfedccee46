/*
 * Writes the running battle out as text: the seed index first, then one line from `DigestOf` for
 * each entry of `UnitsAndTowers`, in that list's order. It only reads, and needs a live
 * `PlayerManager` and an `InstantHero` in each unit. Skills and effects keep the order of their
 * lists, so a changed order alone makes two digests differ.
 */
#include "battle/field/TurnDigest.h"

#include <bit>

#include "battle/field/PlayerManager.h"
#include "battle/field/map/Hex.h"
#include "engine/base/Format.h"
#include "util/hero/InstantHero.h"

static std::string DigestOf(const PlayerBase& unit) {
    const InstantHero& hero = *unit.m_sInstantHero;
    std::string line = Format("{0} {1} hero {2}{3}", unit.m_bPlayerTeam ? "own" : "foe", unit.m_nInitSlot,
                              unit.HeroID(), unit.bDead ? " dead" : "");
    if (unit.m_sCurHex) line += Format(" at {0},{1}", unit.m_sCurHex->Column(), unit.m_sCurHex->Row());
    // Shield and gauge are printed as the bits of their floats, so 1.0 reads 3F800000 and a
    // difference that rounded decimals would hide still shows.
    line += Format(" health {0}/{1} part {2} shield {3:X} gauge {4:X} cooldowns", hero.m_nCurHP,
                   hero.GetMaxHP(false, false), hero.m_nPartCurHP,
                   std::bit_cast<int>(hero.m_nState_hp_shield), std::bit_cast<int>(unit.m_nTurnValue));
    for (const UnitSkillData& skill : unit.m_lSkillData) line += Format(" {0}", skill.nRemainTurn);
    for (const auto& effect : hero.m_SystemEffects.GetSystemEffectList())
        line += Format(" {0}({1})x{2}", effect.m_sEffectID, effect.m_nParam, effect.m_nRemainTurn);
    return line;
}

std::string TurnDigest() {
    const PlayerManager& units = *PlayerManager::GetInstance();
    std::string digest = Format("seed {0}\n", units.m_nCurrentRandomSeedIndex);
    for (const Ref<PlayerBase>& unit : units.UnitsAndTowers())
        digest += (unit == units.m_sCurrentPlayer ? "> " : "  ") + DigestOf(*unit) + "\n";
    return digest;
}
