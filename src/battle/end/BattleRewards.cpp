/*
 * Hands the outcome of a battle to the result screen as one list whose order is its contract: the
 * entries carry no names here, so a new one must match what the screen expects. The list is built
 * first and shared by two paths, either straight to the screen or through the closing callback of
 * the star popup. Without a GameManager nothing is opened.
 */
#include "battle/end/BattleRewards.h"

#include "battle/field/GameManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/arena/ArenaReportData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleReportData.h"

// Walks the team in its order and skips heroes missing from the store as well as records with
// nFriendCSN of 1 or more. If none is left it returns an empty hero, so the caller can read its
// fields without a null check.
static Ptr<HeroData> FirstOwnHero(const BattleResultData& result) {
    for (auto& record : result.aMyHeroData->aUnitDatas)
        if (Ptr<HeroData> hero = UserData::dHeroDatas->GetData(record->nHSN); hero && record->nFriendCSN < 1)
            return hero;
    return New<HeroData>();
}

void GoBattleResult(const Ptr<BattleRewards>& rewards) {
    static constexpr char STARS[] = "ZiVuriPopup_ClearStageMission";
    Ref<GameManager> game = GameManager::GetInstance();
    if (!game) return;
    List shown{rewards->sBattleResultData,
               rewards->lListIngameDropRewardDatas,
               rewards->lListStageResultRewardDatas,
               rewards->dAddHeroDatas,
               rewards->lListFirstClearRewardDatas,
               rewards->dFirstClearRewardAddHeroDatas,
               rewards->sStageClearGrade,
               rewards->bLevelUp,
               rewards->bStageMissionClear,
               rewards->m_nRewardArenaStar,
               game->m_sArenaReportData,
               game->m_sBattleReportData};
    // The list is captured by value because the popup may run this long after the function has
    // returned.
    auto showResult = [shown] {
        SSSceneManager::CloseAllPopUp();
        SSSceneManager::Screen("ZiVuriPopup_BattleResult", shown);
    };
    if (game->m_eAreaModeType != AreaModeType::Explore || !rewards->bStageMissionClear) return showResult();

    Ptr<HeroData> hero = FirstOwnHero(*game->m_sBattleResultData);
    SSSceneManager::CloseAllPopUp();
    SSSceneManager::PopUp(
        STARS, List{rewards->sStageClearGrade, hero->HeroID, hero->Awaken},
        [](SSController&) { SSSceneManager::ShieldColor(STARS, {0, 0, 0, 0}); },
        [showResult](SSController&) { showResult(); });
}
