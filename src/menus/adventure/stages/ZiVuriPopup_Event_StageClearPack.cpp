/*
 * Lists the quests of one of two packs, with a tab for each difficulty. The host calls
 * `SetStageClearPackMode` to settle pack and tab, then `MakeList` to draw; a tab or a reward's
 * reply runs `MakeList` again. Disabling the page forgets the tab, so the next opening starts from
 * the stage played last.
 */
#include "menus/adventure/stages/ZiVuriPopup_Event_StageClearPack.h"

#include "data/RowOf.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Toggle.h"
#include "menus/adventure/stages/SlotStageClearPackCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Replies.h"
#include "net/wire/PacketProtocol.h"
#include "state/stage/PreLocalStatus.h"
#include "util/event/Packs.h"
#include "util/quest/QuestRules.h"

using enum PacketProtocol::EINTERCLIENT;
using PreLocalStatus::g_SelectStageInfo;

COMPONENT(ZiVuriPopup_Event_StageClearPack, Component)
FIELDS(m_TabMenu, m_lIndicator, m_stagePanel, m_RewardPanel, m_SlotQuestCard_Blue_Normal,
       m_SlotQuestCard_Blue_Good)
HANDLERS(OnTabButton) NEEDS(m_SlotQuestCard_Blue_Normal, m_SlotQuestCard_Blue_Good);

void ZiVuriPopup_Event_StageClearPack::OnCreate() {
    OnReply(this, IC_QuestReward, &ZiVuriPopup_Event_StageClearPack::MakeList);
}

bool ZiVuriPopup_Event_StageClearPack::IsSecondPack() const {
    return m_selectEvent == static_cast<int>(Packs::SECOND_STAGE_CLEAR.event);
}

void ZiVuriPopup_Event_StageClearPack::SetStageClearPackMode(int selectEvent) {
    m_selectEvent = selectEvent;
    // Only an unset tab is filled in, so naming the pack again keeps the tab the player has
    // chosen.
    if (nSelectDifficulty < 0)
        nSelectDifficulty = IsSecondPack() ? g_SelectStageInfo->nLastStageClearPack2Difficulty
                                           : g_SelectStageInfo->nLastStageClearPack1Difficulty;
}

std::vector<int> ZiVuriPopup_Event_StageClearPack::QuestsOf(int tab, bool ofStages) const {
    using enum _tagQUESTCATEGORY;
    constexpr int FIRST_PACK_QUESTS = 80900, SECOND_PACK_QUESTS = 81000, TAB_STEP = 10;
    // For the second pack and tab 2 the search starts at 81000 + 2 * 10 = 81020. Both ends count,
    // which makes `areas` + 1 indexes: room for a quest for each area and the one for all of them.
    int first = (IsSecondPack() ? SECOND_PACK_QUESTS : FIRST_PACK_QUESTS) + tab * TAB_STEP;
    int areas = (IsSecondPack() ? Packs::SECOND_STAGE_CLEAR : Packs::FIRST_STAGE_CLEAR).areas;
    std::vector<int> quests;
    for (int index = first; index <= first + areas; index++) {
        auto quest = FindRowOf<DataQuest_Achievement>(index);
        // A row must also name this event and this tab, which the data counts from 1. Indexes
        // without a row are skipped.
        if (quest && quest->excelData.event_check == m_selectEvent &&
            quest->excelData.mission_tap == tab + 1 &&
            quest->Category() == (ofStages ? EXPLORE_CLEAR_STAGE_CHECK : QUEST_CLEAR_STAGECLEARPACK))
            quests.push_back(index);
    }
    return quests;
}

void ZiVuriPopup_Event_StageClearPack::MakeList() {
    auto waits = [](int quest) {
        // `QuestsOf` returns only indexes whose row it has found, so the row can be dereferenced.
        return Packs::CanClaim(ThisPlayer(), *RowOf<DataQuest_Achievement>(quest));
    };
    for (int tab = 0; auto& toggle : m_TabMenu) {
        // Should this call `OnTabButton`, the check for the same tab there ends it before it can
        // run `MakeList` again.
        if (tab == nSelectDifficulty) toggle->SetOn(true);
        // Each tab shows its mark if either of its lists has a reward to claim, chosen or not.
        // There must be an indicator for each toggle, since `at` throws beyond the end.
        m_lIndicator.at(static_cast<size_t>(tab))
            ->SetActive(std::ranges::any_of(QuestsOf(tab, true), waits) ||
                        std::ranges::any_of(QuestsOf(tab, false), waits));
        tab++;
    }
    ShowCells(m_stagePanel, m_SlotQuestCard_Blue_Normal, QuestsOf(nSelectDifficulty, true),
              &SlotStageClearPackCard::SetQuest);
    ShowCells(m_RewardPanel, m_SlotQuestCard_Blue_Good, QuestsOf(nSelectDifficulty, false),
              &SlotStageClearPackCard::SetQuest);
}

void ZiVuriPopup_Event_StageClearPack::OnTabButton(int nDifficulty) {
    // Nothing happens while no tab is settled, for the tab already shown, or for a toggle that is
    // off.
    if (nSelectDifficulty < 0 || nDifficulty == nSelectDifficulty ||
        !m_TabMenu.at(static_cast<size_t>(nDifficulty))->IsOn())
        return;
    nSelectDifficulty = nDifficulty;
    MakeList();
}
