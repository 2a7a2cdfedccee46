/*
 * Keeps the quest and its selection from SetCardData and derives the title's colour and the marks
 * from the quest's status in Draw. SetCardData must come before the first draw, because Draw reads
 * the stored quest.
 */
#include "menus/quests/guide/SlotGuideCard.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "util/quest/QuestGates.h"

using namespace UtilFunction;

COMPONENT(SlotGuideCard, Card)
FIELDS(slotItemCard, Title, Complete, RedDot, Blue, Select) HANDLERS(OnButton) NEEDS(slotItemCard, Title);

void SlotGuideCard::SetCardData(const DataQuest_Achievement::Quest& quest, bool isSelected) {
    m_quest = quest;
    m_isSelected = isSelected;
    MarkDue();
}

void SlotGuideCard::Draw() {
    auto& row = m_quest->excelData;
    _tagQUESTSTATUS status = StatusOf(*m_quest);
    bool isFinished = status == _tagQUESTSTATUS::FINISH;
    // A finished quest does not count as locked even if its preconditions fail, and a locked one
    // hides its claim dot, so at most one of Complete, Blue and RedDot shows.
    bool isLocked = !isFinished && !NetworkManager::FinishPreCondition(row.index);
    Title->SetText(row.name);
    Title->SetColor(HexToColor(isFinished ? "#ffe682" : isLocked ? "#7d8494" : "#d2e6ff"));
    slotItemCard->SetItem(row.rewarditem, row.count);
    SetUI_ActiveSelf(Complete, isFinished);
    SetUI_ActiveSelf(Blue, isLocked);
    SetUI_ActiveSelf(RedDot, !isLocked && status == _tagQUESTSTATUS::CLEAR);
    SetUI_ActiveSelf(Select, m_isSelected);
}
