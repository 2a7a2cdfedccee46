/*
 * Shows one difficulty as a card that can be clicked, and for a rune dungeon also the rewards of
 * its first stage. Draw takes everything from itemShowData, looks up the difficulty's row and
 * hands over to DrawRewards if runes are to be had. A click passes the same itemShowData back to
 * the handler stored in it.
 */
#include "menus/items/SelectModeCard.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/item/runes/DataItem_Item_SetData.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotItemCard.h"

using namespace UtilFunction;

COMPONENT(SelectModeCard, Card)
FIELDS(m_Picture, rewardIcon, ModeName, rewardIconName, rewardIconDesc, selectBG, RewardPanel, lSlotItmeList)
HANDLERS(OnClickSlotCard);

void SelectModeCard::Draw() {
    auto difficulty = RowOf<DataStage_Difficulty>(itemShowData.nDifficulty);
    if (!difficulty) return GetObject().SetActive(false);
    bool givesRunes = difficulty->eDifficultyModeType == AreaModeType::RuneDungeon;
    if (auto& picture = difficulty->excelData.difficulty_img_prefab; !picture.empty())
        SetUI_ImageEnabled(m_Picture, ResManager::GetResSprite(picture));
    SetUI_Text(ModeName, difficulty->excelData.difficulty_name);
    // A rune dungeon never shows the selection mark, even with bCheck set; it has the reward panel
    // instead.
    SetUI_ActiveSelf(selectBG, !givesRunes && itemShowData.bCheck);
    SetUI_ActiveSelf(RewardPanel, givesRunes);
    if (givesRunes) DrawRewards();
}

void SelectModeCard::DrawRewards() {
    // The area is looked up under the same number as the difficulty, and its start_stage leads to
    // the stage with the rewards.
    auto area = RowOf<DataStage_AreaBase>(itemShowData.nDifficulty);
    auto stage = area ? RowOf<DataStage_StageBase>(area->excelData.start_stage) : nullptr;
    if (!stage) return;
    // Goes over the slots, not the rewards: with 4 slots and 2 rewards the last two slots are
    // hidden, and rewards beyond the last slot are not shown.
    for (size_t i = 0; i < lSlotItmeList.size(); ++i) {
        auto item =
            i < stage->lStageRewardID.size() ? RowOf<DataItem_Item>(stage->lStageRewardID[i]) : nullptr;
        SetUI_ActiveSelf(lSlotItmeList[i], static_cast<bool>(item));
        if (!item) continue;
        lSlotItmeList[i]->SetItem(item->excelData.index);
        // Only the first reward also fills the large icon, name and set description.
        if (i > 0) continue;
        auto set = RowOf<DataItem_Item_SetData>(item->excelData.setIndex);
        SetUI_ImageEnabled(rewardIcon, ResManager::GetResSprite(item->excelData.icon));
        SetUI_Text(rewardIconName, item->excelData.name);
        SetUI_Text(rewardIconDesc, set ? set->strRuneSetDesc : "");
    }
}

void SelectModeCard::OnClickSlotCard() {
    // The handler is copied first, so it may replace itemShowData without destroying itself while
    // it runs.
    if (auto clicked = itemShowData.slotClickHandler) clicked(itemShowData);
}
