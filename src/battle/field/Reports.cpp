/*
 * Adds up what happens in a battle, in three places that the GameManager holds: arena and result
 * totals, the score panel per hero, and quest counters. Each kind of event has its own conditions
 * for being counted, and an event that fails them is dropped silently or with a warning. The
 * overloads of AddBattleReportData lead from a unit to its team and HSN, and from there to the
 * hero's report number, under which the count is stored.
 */
#include "battle/field/Reports.h"

#include "battle/field/GameManager.h"
#include "data/main/DataMain_SystemEffect.h"
#include "framework/Logging.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/quest/QuestCounters.h"
#include "state/ValueData.h"
#include "state/arena/ArenaReportData.h"
#include "state/quest/QuestData.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/BattleResultData.h"

namespace Reports {

/// Empty while the round is loaded or arranged.
static Ref<GameManager> ReportingGame() {
    Ref<GameManager> game = GameManager::GetInstance();
    return game && game->m_eGameReadyStatus == GameReadyStatus::Complete ? game : nullptr;
}

// Side 0 is the player's and side 1 the enemy's in the arena arrays. The meaning of nAddCount
// depends on the type: for most it is added to a total, but for maxDamage it is a single hit to
// compare with the record.
void AddReportData(_tagArenaReportType eReportType, bool bPlayerTeam, int nAddCount, int nHSN,
                   int nBufferValue) {
    Ref<GameManager> game = ReportingGame();
    if (!game) return;
    ArenaReportData& arena = *game->m_sArenaReportData;
    BattleResultData& result = *game->m_sBattleResultData;
    int side = bPlayerTeam ? 0 : 1;
    switch (eReportType) {
        case _tagArenaReportType::USE_TURN:
            arena.aUseTurnCount[side] += nAddCount;
            (bPlayerTeam ? result.nMyUseTurnCount : result.nMonsterUseTurnCount) += nAddCount;
            break;
        case _tagArenaReportType::HitBuff:
            arena.aHitBuffCount[side] += nAddCount;
            break;
        case _tagArenaReportType::MutilHit:
            arena.aMutilHitCount[side] += nAddCount;
            break;
        case _tagArenaReportType::Arena_Damage:
            // Enemy damage with an nHSN of 0 is left out, while the player's is entered even under
            // 0.
            if (bPlayerTeam || nHSN != 0) arena.mDamageHeroHSN[side][nHSN] += nAddCount;
            break;
        case _tagArenaReportType::totalDamage:
            (bPlayerTeam ? result.nMyTotalDamaged : result.nMonsterTotalDamaged) += nAddCount;
            break;
        case _tagArenaReportType::maxDamage:
            // A tie keeps the earlier record: after a hit of 500 by one hero, another 500 changes
            // nothing. Value, hero and skill are replaced together so that they describe the same
            // hit. The team is not looked at.
            if (nAddCount <= result.nMaxDamage) break;
            result.nMaxDamage = nAddCount;
            result.nMaxDamageHeroID = nHSN;
            result.nMaxDamageSkillID = nBufferValue;
            break;
    }
}

// Only the enemy's damage total starts again at 0; the turn counts, the player's damage total and
// the record hit are left as they are.
void ChangeRoundResetReport() {
    GameManager::GetInstance()->m_sBattleResultData->nMonsterTotalDamaged = 0;
}

// Only this overload asks for a round in play; the two below count as soon as there is a
// GameManager.
void AddBattleReportData(const Ref<PlayerBase>& unit, _tagBattleReportType eType, int nAddCount) {
    if (!ReportingGame()) return;
    if (!unit) return UtilFunction::LogWarning("playerBase is null.");
    AddBattleReportData(unit->m_bPlayerTeam, unit->m_nHSN, eType, nAddCount);
}

void AddBattleReportData(bool bPlayerTeam, int nHSN, _tagBattleReportType eType, int nAddCount) {
    AddBattleReportData(BattleReportData::GetHeroReportSN(bPlayerTeam, nHSN), eType, nAddCount);
}

void AddBattleReportData(int nHRSN, _tagBattleReportType eType, int nAddCount) {
    if (Ref<GameManager> game = GameManager::GetInstance())
        game->m_sBattleReportData->AddBattleReportData(nHRSN, eType, nAddCount);
}

void AddEffectReportData(const Ref<PlayerBase>& attacker, const Ref<PlayerBase>& target,
                         const StructResource::stResData_SystemEffect& systemEffect, int count,
                         SystemEffectTargetType targetType) {
    Ref<GameManager> game = GameManager::GetInstance();
    if (!game || !attacker || !target || systemEffect.system_effect_report == 0) return;

    const std::string& key = systemEffect.system_effect;
    bool onTarget = targetType == SystemEffectTargetType::Target;
    // Increases of cooldown are reported only when aimed at the chosen target, decreases also when
    // they go to the attacker's own team.
    if (key == "Instant_cool_increase" && !onTarget) return;
    if (key == "Instant_cool_decrease" && !onTarget && targetType != SystemEffectTargetType::AttackerTeam)
        return;

    int serial = BattleReportData::GetHeroReportSN(attacker->m_bPlayerTeam, attacker->m_nHSN);
    // Buff or not is judged by the teams of the two units, not by what the effect does.
    bool isBuff = attacker->m_bPlayerTeam == target->m_bPlayerTeam;
    game->m_sBattleReportData->AddEffectReportData(serial, isBuff, key, count);
}

static bool CountsForQuests(const GameManager& game) {
    // The practice flag matters only in the boss raid; in other modes it is ignored.
    bool isPractice =
        game.m_eAreaModeType == AreaModeType::BossRaidDungeon && GameManager::Battle().bPracticeGame;
    return SSSceneManager::Instance() && !isPractice && !GameManager::IsReplay() && !game.IsDefenseTest() &&
           !game.GetReTryTowerMode();
}

// AddQuestValueData finds out which quests the event advances; here each of those gets one more in
// the battle's own counters. That is one per call whatever nCount is, since nCount goes only into
// the first step.
void GetBattleQuestData(_tagQUESTCATEGORY eCategory, int nValue0, int nValue1, int nValue2, int nCount,
                        int nValueHigh) {
    Ref<GameManager> game = GameManager::GetInstance();
    if (!game || !CountsForQuests(*game)) return;
    auto advanced =
        NetworkManager::AddQuestValueData(eCategory, nValue0, nValue1, nValue2, nCount, nValueHigh);
    for (auto& [index, quest] : advanced->Datas) {
        // A reference into the map, so the counter created for a quest's first event is stored
        // there too.
        Ptr<ValueData>& counter = game->m_dQuestDatas->Datas[index];
        if (!counter) counter = New<ValueData>();
        counter->nValueID = index;
        counter->nValueNum++;
    }
}

void CountInModeAndArea(_tagQUESTCATEGORY eCategory, int nValue2, int nValueHigh) {
    Ref<GameManager> game = GameManager::GetInstance();
    if (!game) return;
    // Mode and area go out in separate calls, each with 0 in the other's place.
    GetBattleQuestData(eCategory, static_cast<int>(game->m_eAreaModeType), 0, nValue2, 1, nValueHigh);
    GetBattleQuestData(eCategory, 0, game->AreaIndex(), nValue2, 1, nValueHigh);
}

}  // namespace Reports
