/*
 * Fills the panel about the chosen dungeon. Show looks up the area and the stage separately, and a
 * missing row empties or hides what depends on it, so that indexes without a row can clear most of
 * the panel. The master comes from the area's first stage, while rewards and boss come from the
 * chosen stage.
 */
#include "menus/dungeons/DungeonInfo.h"

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroShowData.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;

COMPONENT(DungeonInfo, Component)
FIELDS(DungeonBG, m_name, DungeonText, UI_HeroSpineBase, m_boss, m_rewards, m_mainItemEffect, m_rewardCard)
NEEDS(DungeonBG, UI_HeroSpineBase, m_boss, m_rewards, m_rewardCard);

void DungeonInfo::Show(int nAreaIndex, int nStageIndex) {
    auto area = RowOf<DataStage_AreaBase>(nAreaIndex);
    // The same index is the key of both tables, and either row may be missing without the other.
    auto dungeon = RowOf<DataStage_Difficulty>(nAreaIndex);
    SetUI_Text(m_name, dungeon ? dungeon->excelData.difficulty_name : "");
    SetUI_Text(DungeonText, dungeon ? dungeon->excelData.difficulty_desc : "");
    // Without a row the last background stays.
    if (dungeon) DungeonBG->SetSprite(dungeon->excelData.difficulty_bg_prefab);
    SetUI_ActiveSelf(m_mainItemEffect, area && area->eAreaModeType == AreaModeType::RuneDungeon);

    auto master = New<HeroData>();
    if (area) GetStageLeaderHero(area->excelData.start_stage, *master);
    // GetStageLeaderHero fills the hero passed to it; heroBaseData still being null means that no
    // leader was found, and the portrait gets nullptr.
    UI_HeroSpineBase->Show(master->heroBaseData ? master : nullptr);

    std::vector<int> rewards;
    if (auto stage = RowOf<DataStage_StageBase>(nStageIndex)) rewards = stage->lStageRewardID;
    // Reward ids without an item row would make empty cells: of 0, 501 and 502, where 0 has no
    // row, two cells remain. The vector is a copy, so the stage's row keeps its full list.
    std::erase_if(rewards, [](int item) { return !RowOf<DataItem_Item>(item); });
    ShowCells(m_rewards, m_rewardCard, rewards, [](SlotItemCard& card, int item) { card.SetItem(item); });
    DrawBoss(nStageIndex);
}

void DungeonInfo::DrawBoss(int nStageIndex) {
    auto stage = RowOf<DataStage_StageBase>(nStageIndex);
    auto boss = New<HeroData>();
    // Stages with another clear type leave the boss without base data, which hides the sheet
    // below.
    if (stage && stage->eStageClearType == DataStage_StageBase::StageClearType::BOSS_WAR)
        GetStageLeaderHero(nStageIndex, *boss);
    SetUI_ActiveSelf(m_boss, boss->heroBaseData != nullptr);
    if (boss->heroBaseData) m_boss->Show(New<HeroShowData>(boss));
}
