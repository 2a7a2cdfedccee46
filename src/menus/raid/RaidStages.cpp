/*
 * Finds the boss of a stage, records which raid area is to be played, and draws a boss's portrait.
 * The first and the last work together: a caller passes the row from BossOfStage to
 * ShowBossPortrait, and an empty row is a valid answer to hand on.
 */
#include "menus/raid/RaidStages.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/DataStage_StageMonsterGroupBase.h"
#include "data/stage/StageRows.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/UIScreenSprite.h"

using PreLocalStatus::g_SelectStageInfo;

Ptr<const DataHero_HeroBase::groupData> BossOfStage(int stageIndex) {
    auto stage = RowOf<DataStage_StageBase>(stageIndex);
    auto group = MonstersOfLastRound(stage);
    if (!group) return {};

    bool hasLeaders = stage->eStageClearType == DataStage_StageBase::StageClearType::BOSS_WAR;
    Ptr<const DataHero_HeroBase::groupData> first;
    // The slot also counts monsters without a row, since it is compared with mon_leader. The first
    // known monster is kept, but one without a prefab gives way to the next. With mon_leader 2 in
    // a BOSS_WAR stage and a prefab in slot 0, a known monster in slot 1 is returned at once.
    for (int slot = -1; auto& monster : group->listStageMonsterInfo) {
        ++slot;
        auto kind = RowOf<DataHero_HeroBase>(monster.nIndex);
        if (!kind) continue;
        if (!first || first->excelData.heroPrefab.empty())
            first = kind;
        else if (hasLeaders && slot < group->excelData.mon_leader)
            return kind;
    }
    return first;
}

Ptr<const DataStage_AreaBase::groupData> ChooseRaidArea(int rootIndex, int areaIndex) {
    // Both rows are checked before anything is written, so a failed choice leaves the former
    // selection whole.
    auto area = RowOf<DataStage_AreaBase>(rootIndex) ? RowOf<DataStage_AreaBase>(areaIndex) : nullptr;
    if (!area) return {};
    g_SelectStageInfo->nAreaRootIndex = rootIndex;
    g_SelectStageInfo->nAreaIndex = areaIndex;
    g_SelectStageInfo->nStageIndex = area->excelData.start_stage;
    return area;
}

void ShowBossPortrait(const Ref<Image>& image, const Ptr<const DataHero_HeroBase::groupData>& boss) {
    UtilFunction::SetUI_ImageEnabled(image,
                                     boss ? ResManager::GetResSprite(boss->excelData.Heroillust) : nullptr);
}
