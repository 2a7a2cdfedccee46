/*
 * Draws one row of tower or labyrinth rewards and works out whether its quest is open, ready to
 * claim or finished. Draw and the click both ask StatusOfFloorQuest anew instead of keeping a
 * status, so a claim shows once the row is marked due again. The claiming itself is left to
 * slotClickHandler, which the owner sets.
 */
#include "menus/shared/items/SlotTowerRewardCard.h"

#include "data/RowOf.h"
#include "data/quest/QuestType.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/quest/QuestRules.h"

using namespace UtilFunction;

COMPONENT(SlotTowerRewardCard, Card)
FIELDS(FloorText, RewardText, slotItemCard, CompletePanel, RewardButtonPanel)
HANDLERS(OnClickRewardButton) NEEDS(slotItemCard);

static _tagQUESTSTATUS StatusOfFloorQuest(int nQuestIndex, int floor) {
    using enum _tagQUESTSTATUS;
    auto quest = RowOf<DataQuest_Achievement>(nQuestIndex);
    // A row without a quest counts as in progress, so it gets no button, and a stamp only through
    // m_isComplete.
    if (!quest) return PROGRESS;
    // Tested before the floors: the best floor stays high enough after a claim, and the quest
    // would otherwise come out as CLEAR again.
    if (ThisPlayer().HasFinished(*quest)) return FINISH;
    switch (static_cast<_tagQUESTTYPE>(quest->excelData.type)) {
        case _tagQUESTTYPE::TOWER_HARD_QUEST:
            // With a best floor of 30, a quest for floor 25 is CLEAR and one for floor 31 is in
            // PROGRESS.
            return UserData::sTowerStageData->nTowerHardRewardBestFloor >= floor ? CLEAR : PROGRESS;
        case _tagQUESTTYPE::LABYRINTH_REWARD_QUEST:
            return UserData::sLabyrinthData->nBestLabyrinthFloor >= floor ? CLEAR : PROGRESS;
        case _tagQUESTTYPE::TOWER_ELEMENT_QUEST:
            // Here the floor is handed on as the progress made, not compared with a stored best.
            return StatusOf(*quest, floor);
        default:
            return PROGRESS;
    }
}

void SlotTowerRewardCard::SetCardData(std::string sTitle, int nItemID, int nItemAmount, bool isComplete,
                                      int nQuestIndex, int floor) {
    m_sTitle = std::move(sTitle);
    m_nItemID = nItemID;
    m_nItemAmount = nItemAmount;
    m_isComplete = isComplete;
    m_nQuestIndex = nQuestIndex;
    m_nFloor = floor;
    MarkDue();
}

void SlotTowerRewardCard::Draw() {
    auto prize = New<ItemShowData>(m_nItemID, m_nItemAmount);
    _tagQUESTSTATUS status = StatusOfFloorQuest(m_nQuestIndex, m_nFloor);
    slotItemCard->SetCardData(prize);
    SetUI_Text(FloorText, m_sTitle);
    SetUI_Text(RewardText, prize->itemBaseData ? prize->itemBaseData->excelData.name : "");
    // m_isComplete puts up the stamp whatever the quest says, but the button below depends on the
    // status alone.
    SetUI_ActiveSelf(CompletePanel, m_isComplete || status == _tagQUESTSTATUS::FINISH);
    SetUI_ActiveSelf(RewardButtonPanel, status == _tagQUESTSTATUS::CLEAR);
}

void SlotTowerRewardCard::OnClickRewardButton() {
    // The status is checked again at the tap, since it may have changed after the row was drawn.
    if (auto claim = slotClickHandler;
        claim && StatusOfFloorQuest(m_nQuestIndex, m_nFloor) == _tagQUESTSTATUS::CLEAR)
        claim(m_nQuestIndex, *this);
}
