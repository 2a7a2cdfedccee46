/*
 * Draws one stage as a card: its lock and stars, its name or boss, and the prize for the first
 * clear. `SetStage` draws all of this and keeps the index that a tap hands to `slotClickHandler`.
 * The highlight is set apart by `SetChosen`, so another choice needs no new `SetStage`.
 */
#include "menus/adventure/stages/SelectStageCard.h"

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/adventure/Progress.h"
#include "menus/shared/cells/ItemShowData.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/hero/HeroData.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;

COMPONENT(SelectStageCard, Component)
FIELDS(sItemCard, SelectButton, StarIcon, StageName, m_number, NextStageEffect, BossIcon, m_lock,
       heroPos0_object)
HANDLERS(OnClickSlotCard) NEEDS(sItemCard, SelectButton, heroPos0_object);

void SelectStageCard::SetStage(const Ptr<const DataStage_StageBase::groupData>& stage) {
    auto& row = stage->excelData;
    nStageIndex = row.Index;
    bool isOpen = IsStageOpen(*stage);
    SelectButton->SetInteractable(isOpen);
    SetUI_ActiveSelf(m_lock, !isOpen);
    // Stars are numbered from 0. A stage that is shut shows none, even if some are recorded for
    // it.
    for (int i = 0; auto& star : StarIcon) star->SetActive(Adventure::HasStar(nStageIndex, i++) && isOpen);
    SetUI_Text(StageName, row.stagename);
    SetUI_Text(m_number, std::to_string(row.stage));
    DrawBoss(stage->eStageClearType == DataStage_StageBase::StageClearType::BOSS_WAR);

    bool hasPrize = !IsStageCleared(nStageIndex) && RowOf<DataItem_Item>(row.first_reward_id);
    // The null matters although the card is hidden as well: the stage list reads `itemShowData` to
    // learn whether a prize is left.
    sItemCard->SetCardData(hasPrize ? New<ItemShowData>(row.first_reward_id, row.first_reward_count)
                                    : nullptr);
    SetUI_ActiveSelf(sItemCard, hasPrize);
}

void SelectStageCard::DrawBoss(bool isBoss) {
    HeroData boss;
    if (isBoss) GetStageLeaderHero(nStageIndex, boss);
    SetUI_ActiveSelf(StageName, !isBoss);
    SetUI_ActiveSelf(m_number, !isBoss);
    SetUI_ActiveSelf(BossIcon, isBoss);
    SetUI_ActiveSelf(heroPos0_object, boss.heroBaseData != nullptr);
    // A boss stage without a known leader still shows its icon, but no figure.
    if (!boss.heroBaseData) return;

    constexpr float HEIGHT = 120;  // of every boss, whatever its frames are
    auto& row = boss.heroBaseData->excelData;
    heroPos0_object->SetName(boss.Awaken > 0 ? row.AwakenPrefab : row.heroPrefab);
    Object& figure = heroPos0_object->GetObject();
    // The parent is scaled so that the figure stands 120 high: one of 240 gets 0.5. Heights below
    // 1 count as 1, which rules out a division by zero.
    figure.Parent()->SetScale(glm::vec3(HEIGHT / std::max(figure.Size().y, 1.f)));
}

void SelectStageCard::SetChosen(bool isChosen) {
    SetUI_ActiveSelf(NextStageEffect, isChosen);
}

void SelectStageCard::OnClickSlotCard() {
    if (slotClickHandler) slotClickHandler(nStageIndex);
}
