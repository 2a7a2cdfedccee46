/*
 * Answers questions about the units of a battle: who stands on a field, how many of a team still
 * live, how many more may be summoned. The searches and head counts scan the unit lists afresh
 * through FirstUnit and CountWholeUnits, so a changed flag or position shows in the next call with
 * nothing to refresh. A fallen unit stays in the lists with bDead set until RemovePlayer takes it
 * out, and the queries differ in whether they still see it.
 */
#include "battle/field/PlayerManager.h"

#include "battle/field/FlowCues.h"
#include "battle/field/GameManager.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/Hex.h"
#include "engine/objects/ComponentClass.h"
#include "state/stage/BattleResultData.h"
#include "util/hero/InstantHero.h"

COMPONENT(PlayerManager, Component) FIELDS(nSuccessBuffDelay, m_nHeroRotationDelay);

namespace {

Static<Ref<PlayerManager>> s_playerManager;

// Returns the first match in list order, so where several units pass the test, the one made
// earliest wins. An empty Ref means no match.
template <class Test>
Ref<PlayerBase> FirstUnit(const Units& units, const Test& test) {
    for (const Ref<PlayerBase>& unit : units)
        if (unit && test(*unit)) return unit;
    return {};
}

/// Of those that pass the test and are no parts of others.
template <class Test>
int CountWholeUnits(const Units& units, const Test& test) {
    // The parts of a big unit are list entries of their own; without the IsDummy check one boss
    // would be counted once more for each part.
    auto counts = [&](const Ref<PlayerBase>& unit) { return unit && !unit->IsDummy() && test(*unit); };
    return static_cast<int>(std::ranges::count_if(units, counts));
}

// Looks in two passes: whoever stands there now takes precedence, and only if nobody does is the
// place from before the move tried. A unit that has gone from A to B is thus still found on A,
// unless another has stepped onto A since. Fields are compared by map position, not by pointer.
template <class Test>
Ref<PlayerBase> UnitOnHex(const Units& units, const Ref<Hex>& hex, bool onlyNow, const Test& counts) {
    if (!hex) return {};
    const MapPoint& place = hex->m_sMapPos;
    auto standing = [&](Ref<Hex> PlayerBase::* when) {
        return FirstUnit(units, [&](const PlayerBase& unit) {
            const Hex* its = (unit.*when).Get();
            return its && its->m_sMapPos == place && counts(unit);
        });
    };
    Ref<PlayerBase> found = standing(&PlayerBase::m_sCurHex);
    return found || onlyNow ? found : standing(&PlayerBase::m_sBeforeMoveHex);
}

bool AnyUnit(const PlayerBase&) {
    return true;
}

bool IsPartOf(const PlayerBase& unit, const PlayerBase& bigUnit) {
    return unit.IsDummy() && unit.m_sInstantHero->m_sParentBossRaid == &bigUnit;
}

}  // namespace

Ref<PlayerManager> PlayerManager::GetInstance() {
    return *s_playerManager;
}

void PlayerManager::OnCreate() {
    *s_playerManager = this;
}

const Units& PlayerManager::GetAllUnit() {
    // Static, because the function returns a reference that must outlive the call.
    static const Units none;
    return *s_playerManager ? (*s_playerManager)->m_lPlayers : none;
}

const Units& PlayerManager::UnitsAndTowers() const {
    return GameManager::Mode() == AreaModeType::PVPDungeon ? m_lIncludeTowerPlayers : m_lPlayers;
}

PlayerManager::CommonEffects& PlayerManager::CommonEffectsOf(bool bPlayerTeam) {
    return bPlayerTeam ? m_lMyteamCommonSystemEffect : m_lEnemyteamCommonSystemEffect;
}

Ref<PlayerBase> PlayerManager::FindPlayerByHexPos(const Ref<Hex>& hex, bool bOnlyCurHex) const {
    return UnitOnHex(m_lPlayers, hex, bOnlyCurHex, AnyUnit);
}

Ref<PlayerBase> PlayerManager::FindAllPlayerByHexPos(const Ref<Hex>& hex, bool bOnlyCurHex) const {
    return UnitOnHex(UnitsAndTowers(), hex, bOnlyCurHex, AnyUnit);
}

Ref<PlayerBase> PlayerManager::FindPlayerNoCheckDummyByHexPos(const PlayerBase& sMovePlayer,
                                                              const Ref<Hex>& hex, bool bOnlyCurHex) const {
    return UnitOnHex(m_lPlayers, hex, bOnlyCurHex, [&](const PlayerBase& unit) {
        // Only a big mover is skipped itself; a mover of ordinary size can still be found on its
        // own field. Parts are skipped by their parent, so those of another big unit still block.
        return !(unit.IsBig() && &unit == &sMovePlayer) && !IsPartOf(unit, sMovePlayer);
    });
}

Ref<PlayerBase> PlayerManager::GetPlayerTeamFirstPlayerBase() const {
    return FirstUnit(m_lPlayers, [](auto& unit) { return unit.m_bPlayerTeam; });
}

Ref<PlayerBase> PlayerManager::GetHeroBySlot(bool bPlayerTeam, int nSlot) const {
    return FirstUnit(m_lPlayers, [=](auto& unit) {
        return unit.m_bPlayerTeam == bPlayerTeam && unit.m_nInitSlot == nSlot;
    });
}

Ref<PlayerBase> PlayerManager::GetBossRaid() const {
    return FirstUnit(m_lPlayers, [](auto& unit) { return unit.m_sInstantHero->m_bossRaid; });
}

// Returns a list of its own, so a caller may walk it while m_lPlayers changes.
Units PlayerManager::PartsOf(const PlayerBase& bigUnit) const {
    Units parts;
    for (const Ref<PlayerBase>& unit : m_lPlayers)
        if (IsPartOf(*unit, bigUnit)) parts.push_back(unit);
    return parts;
}

int PlayerManager::GetReaminHeroCount(bool bPlayerTeam) const {
    return CountWholeUnits(m_lPlayers, [=](auto& unit) {
        return unit.m_bPlayerTeam == bPlayerTeam && !unit.bDead && !unit.m_bTowerHero;
    });
}

int PlayerManager::GetBossHeroCount() const {
    return CountWholeUnits(m_lPlayers,
                           [](auto& unit) { return !unit.m_bPlayerTeam && !unit.bDead && unit.m_bBoss; });
}

int PlayerManager::GetLiveHeroCount(bool bTeam, bool bAll) const {
    return CountWholeUnits(m_lPlayers,
                           [=](auto& unit) { return !unit.bDead && (bAll || unit.m_bPlayerTeam == bTeam); });
}

// Dead units that RemovePlayer has not taken out yet are counted here, unlike in GetLiveHeroCount.
// With bAll set, bTeam is ignored in both.
int PlayerManager::GetLiveHeroCount_NoCheckDeadValue(bool bTeam, bool bAll) const {
    return CountWholeUnits(m_lPlayers, [=](auto& unit) { return bAll || unit.m_bPlayerTeam == bTeam; });
}

int PlayerManager::GetLiveSummonHeroCount() const {
    return CountWholeUnits(m_lPlayers, [](auto& unit) { return !unit.bDead && unit.IsSummon(); });
}

int PlayerManager::GetLiveSummonHeroCountByHeroID(int nHeroID) const {
    return CountWholeUnits(
        m_lPlayers, [=](auto& unit) { return !unit.bDead && unit.IsSummon() && unit.HeroID() == nHeroID; });
}

// A skill without the limiting effect gets the largest int, which leaves the std::min in
// GetPreCreateSummonMonsterCount without effect. With a limit of 3 and 2 living summons there is
// room for 1; with 4 living ones the difference of -1 is raised to 0. Summons of both teams fill
// the limit.
int PlayerManager::RoomForSummons(const DataHero_SkillBase::groupData& skill) const {
    if (skill.excelData.pre_act1_system_efx != "State_summon_unlimit") return std::numeric_limits<int>::max();
    return std::max(0, skill.excelData.pre_act1_system_efx_param1 - GetLiveSummonHeroCount());
}

int PlayerManager::GetPreCreateSummonMonsterCount(const DataHero_SkillBase::groupData& skill) const {
    int wanted = 0;
    for (const Ptr<stCheckSystemEffect>& effect : skill.listSystemEffect)
        if (effect->sSystemEffect->SystemEffectID == SUMMON_EFFECT)
            wanted += std::max(1, effect->sSystemEffect->SystemEffectTargetNumber);
    return std::min(wanted, RoomForSummons(skill));
}

bool PlayerManager::CheckLivePlayer(const Ref<PlayerBase>& sCheckPlayer) const {
    return sCheckPlayer && !sCheckPlayer->bDead && !sCheckPlayer->IsDummy() &&
           std::ranges::find(m_lPlayers, sCheckPlayer) != m_lPlayers.end();
}

bool PlayerManager::IsSomebodyDying() const {
    // While the last death is being shown the answer is no, although a dead unit is still listed;
    // otherwise whoever waits for the dead to leave would be held up by it.
    return !m_bDirectCallCheckEndGame && FirstUnit(m_lPlayers, [](auto& unit) { return unit.bDead; });
}

int PlayerManager::GetTeamDeadCount(bool bPlayerTeam) const {
    return bPlayerTeam ? m_nMytemaDeadCount : m_nOtherTeamDeadCount;
}

int PlayerManager::GetTeamTotalCurHP(bool playerTeam) const {
    int total = 0;
    for (const Ref<PlayerBase>& unit : m_lPlayers)
        if (unit->m_bPlayerTeam == playerTeam && !unit->bDead) total += unit->m_sInstantHero->GetHP(false);
    return total;
}

int PlayerManager::GetTeamTotalMaxHP(bool playerTeam) const {
    const BattleResultData& result = *GameManager::GetInstance()->m_sBattleResultData;
    // Read from the stored totals instead of summed over the list, so the maximum does not shrink
    // when fallen units leave it.
    return playerTeam ? result.nPlayerTotalHP : result.nMonsterTotalHP;
}

bool PlayerManager::IsSameTeam(const Ref<PlayerBase>& target, SystemEffectTargetType eSystemEffectTarget) {
    using enum SystemEffectTargetType;
    switch (eSystemEffectTarget) {
        case OtherTeam_Random:
        case OtherTeam_HIGH_HP:
        case OtherTeam_LOW_HP:
        case OtherTeam_HIGH_ATT:
        case OtherTeam_HIGH_DEF:
        case OtherTeam_HIGH_BUFF:
        case CommonOtherTeam:
            return false;
        case Target:
        case TargetTeam:
            return target && target->m_bPlayerTeam;
        // Kinds not named above, including those added to the enum later, count as meant for
        // friends.
        default:
            return true;
    }
}

// The parameter is a copy on purpose: a reference into one of the lists would point at another
// unit after the first erase. The unit leaves both lists before CheckEndGame runs, so the head
// counts there no longer include it. With m_bDirectCallCheckEndGame set the check is left to the
// showing of the last death.
void PlayerManager::RemovePlayer(Ref<PlayerBase> sDiePlayer) {
    std::erase(m_lPlayers, sDiePlayer);
    std::erase(m_lIncludeTowerPlayers, sDiePlayer);
    sDiePlayer->GetObject().Destroy();
    if (!m_bDirectCallCheckEndGame) g_Flow->CheckEndGame();
}

void PlayerManager::RemoveBossRaidPreTarget(const Ref<PlayerBase>& sTarget) {
    if (GameManager::Mode() != AreaModeType::BossRaidDungeon) return;
    Ref<PlayerBase> boss = GetBossRaid();
    // The marks are redrawn only if the boss really aimed at the unit.
    if (boss && std::erase(boss->m_lPreTargetUnits, sTarget) > 0) g_Show->DrawBossRaidTargetRange();
}

void PlayerManager::UpdateBossRaidDummyHex(const PlayerBase& sBossRaid) {
    for (const Ref<PlayerBase>& part : PartsOf(sBossRaid)) part->UpdateDummyHexOffset(sBossRaid);
}
