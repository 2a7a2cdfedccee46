/*
 * Weighs the settings and counters of the current run in g_SelectStageInfo against a battle's
 * outcome, and picks the team for a tower floor. StopAfter tests the player's own conditions first
 * and the entrance last, so only the first match is reported and the caller acts on it.
 * ResultRetry asks StopAtTheDoor once more just before a start, since things may have changed
 * during the countdown.
 */
#include "menus/results/battle/RepeatRules.h"

#include "data/ResManagerMessage.h"
#include "menus/results/battle/BattleOutcome.h"
#include "net/Tuning.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/item/StorageLimits.h"
#include "util/stage/StageEntry.h"

namespace RepeatRules {

using PreLocalStatus::g_SelectStageInfo;
using enum _tagREPEATWAR_STOP_TYPE;

bool IsRunning() {
    return g_SelectStageInfo->IsRepeating();
}

bool HasMore() {
    return g_SelectStageInfo->CheckAutoRepeatWarStatus() == _tagREPEATWAR_STATUS_TYPE::AUTO;
}

bool TellIfRunning() {
    constexpr int NOT_DURING_A_RUN = 21953;
    if (IsRunning()) UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(NOT_DURING_A_RUN));
    return IsRunning();
}

_tagREPEATWAR_STOP_TYPE StopAtTheDoor(const BattleOutcome& outcome) {
    // Room for a rune is tested before the kind of place, so it applies to towers too.
    if (!UtilFunction::HasRoomForARune()) return RUNES_FULL;
    if (outcome.IsTower()) {
        int limit = Tuning("c_towerhard_repeat_count");
        // Only a tower with a difficulty other than 0 is limited, and a limit of 0 switches the
        // check off. With a limit of 5, the fifth entry on record gives SHORTAGE_TICKET and the
        // fourth still gives NONE.
        bool isLimited = outcome.area->excelData.difficulty != 0 && limit > 0;
        return isLimited && UserData::sTowerStageData->nTowerHardEnterCount >= limit ? SHORTAGE_TICKET : NONE;
    }
    if (HasNoEntryLeft(*outcome.area, outcome.RID())) return SHORTAGE_TICKET;
    return DoorOf(*outcome.area, outcome.RID()) == Door::CLOSED ? CLOSE_DUNGEON : NONE;
}

// Needs outcome.area, which StopAtTheDoor reads when no earlier rule has matched.
Stop StopAfter(const BattleOutcome& outcome) {
    namespace Cap = _tagREPEATWAR_MAX_HERO_STOP_TYPE;
    const AutoWarSettingData& run = *g_SelectStageInfo->sRepeatWarSettingData;
    if (!outcome.IsWin() && (outcome.IsTower() ? run.nTowerModeLoseStopStatus : run.nLoseStopStatus) > 0)
        return {LOSE};
    // This one setting switches off both level rules, whatever nMaxLevelStopType says.
    int cap = run.bNoCheckMaxHeroLevel ? Cap::NONE : run.nMaxLevelStopType;
    if (cap == Cap::ONE && outcome.m_bMaxHeroLevelUp) return {MAX_HERO_ONE, outcome.StageIndex()};
    if (cap == Cap::ALL && outcome.m_bAllMaxlHeroLevelUp) return {ALL_MAX_HERO, outcome.StageIndex()};
    if (outcome.m_nRepeatWarCheckOpenRiftDungeon > 0 && run.nOpenRiftStop > 0)
        return {OPEN_RIFT, outcome.m_nRepeatWarCheckOpenRiftDungeon, outcome.m_nRepeatWarCheckOpenRiftRID};
    // ResultRetry::SendStart takes one off as a battle starts, so 0 here means that the last one
    // has been fought.
    if (run.nRemainRepeatWarCount <= 0 && !run.bNoCheckRemainRepeatWarCount) return {COUNT_ZERO};
    if (g_SelectStageInfo->EndAutoRepeatWarGetItemID()) return {GET_HERO_PIECE};
    // With a target floor of 30 the run goes on after 29 and ends after 30. A tower battle without
    // a floor row ends it too, as there is nothing to compare.
    if (auto floor = outcome.Floor();
        outcome.IsTower() && (!floor || floor->excelData.floor >= run.nSaveTowerModeFloorAutoCount))
        return {COUNT_ZERO};
    return {StopAtTheDoor(outcome)};
}

void ChangeTowerModeDeckData(int nStageIndex, int nFloor, const Ptr<DeckData>& sDeckData) {
    namespace When = _tagREPEATWAR_TOWER_MODE_DECK_TYPE;
    int when = g_SelectStageInfo->sRepeatWarSettingData->nTowerModeDeckType;
    // FLOOR_1 looks for a winning team on each floor, FLOOR_10 only on those divisible by ten: 20
    // but not 21.
    if (when != When::FLOOR_1 && !(when == When::FLOOR_10 && nFloor % 10 == 0)) return;

    const DeckData& winners = *UserData::sStageClearDeckDatas->GetData(nStageIndex);
    auto isFree = [](const SelectDeckHeroData& slot) { return slot.nSlotHSN < 1; };
    auto isGone = [&](const SelectDeckHeroData& slot) {
        return !isFree(slot) && !UserData::dHeroDatas->GetData(slot.nSlotHSN);
    };
    // The old team is taken whole or not at all: if it is empty, or one of its heroes is no longer
    // owned, the present deck stays.
    if (std::ranges::all_of(winners.aSlotHero, isFree) || std::ranges::any_of(winners.aSlotHero, isGone))
        return;
    // The deck is changed in place, so SendStart, which sends this same object afterwards, sends
    // the winners.
    sDeckData->aSlotHero = winners.aSlotHero;
    sDeckData->SetSlotOrders(winners.GetSlotOrderString());
    UserData::sCharacterData->mStageDeckData->SetData(sDeckData);
}

}  // namespace RepeatRules
