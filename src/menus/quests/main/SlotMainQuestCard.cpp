/*
 * Draws one quest of the main quest from its table row and the player's progress, and sends the
 * claim or follows the shortcut when a button is tapped. SetCardData only stores the index and
 * marks the card due; Draw then derives everything from it, so the handlers look the quest up by
 * the same index.
 */
#include "menus/quests/main/SlotMainQuestCard.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/quest/DataQuest_MainQuest.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/quests/lists/QuestWays.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/quest/QuestRewards.h"
#include "state/stage/PreLocalStatus.h"
#include "util/quest/QuestRules.h"

using namespace UtilFunction;

COMPONENT(SlotMainQuestCard, Card)
FIELDS(m_Panel, ShortcutButton, ShortcutNoneButton, RecieveButton, DisablePanel, CompletePanel, RecieveEff,
       slotItemCard, QuestIcon, TitleText, DescText, ProgressText, ProgressGauge)
HANDLERS(OnRecieveButton, OnShortcutButton) NEEDS(slotItemCard);

void SlotMainQuestCard::SetCardData(int nIndex) {
    m_QuestIndex = nIndex;
    MarkDue();
}

void SlotMainQuestCard::Draw() {
    using enum _tagQUESTSTATUS;
    auto quest = RowOf<DataQuest_Achievement>(m_QuestIndex);
    // An index without a row hides the whole card, and nothing else is touched.
    SetUI_ActiveSelf(m_Panel, quest != nullptr);
    if (!quest) return;
    auto& row = quest->excelData;
    _tagQUESTSTATUS status = StatusOf(*quest);
    bool isCurrent = QuestRules::IsOfCurrentStep(ThisPlayer().character, *quest);
    // A finished quest counts as full and one outside the current step as 0. In the current step,
    // progress is capped: 14 of a required 10 shows as 10/10, so the gauge can't run over.
    int count = status == FINISH ? row.require : isCurrent ? std::min(ProgressOf(*quest), row.require) : 0;
    SetUI_Text(TitleText, row.name);
    SetUI_Text(DescText, row.text_desc);
    SetUI_ImageEnabled(QuestIcon, ResManager::GetResSprite(QuestWays::MarkOf(*quest)));
    slotItemCard->SetItem(row.rewarditem, row.count);
    SetUI_SliderMaxMin(ProgressGauge, static_cast<float>(row.require), 0, static_cast<float>(count));
    SetUI_Text(ProgressText, Format("{0:#,0}/{1:#,0}", count, row.require));

    bool canGo =
        !row.scene_shortcut.empty() && PreLocalStatus::g_SelectStageInfo->bMainQuestQuickClickMainPage;
    // In the current step, PROGRESS shows one of the two shortcut buttons and CLEAR the claim
    // button with its effect. A finished quest shows the complete panel in whatever step, and the
    // rest are covered by the disabled panel.
    SetUI_ActiveSelf(ShortcutButton, isCurrent && status == PROGRESS && canGo);
    SetUI_ActiveSelf(ShortcutNoneButton, isCurrent && status == PROGRESS && !canGo);
    SetUI_ActiveSelf(RecieveButton, isCurrent && status == CLEAR);
    SetUI_ActiveSelf(RecieveEff, isCurrent && status == CLEAR);
    SetUI_ActiveSelf(DisablePanel, !isCurrent && status != FINISH);
    SetUI_ActiveSelf(CompletePanel, status == FINISH);
}

/// What is due in the same step, the card's own quest first.
static std::vector<int> ClaimsWith(int quest) {
    // If a step holds quests 11, 12 and 13, and 11 and 13 are cleared, tapping 13 gives 13, 11.
    // The tapped quest goes in unchecked, as its button appears only when it is cleared, and is
    // skipped in the loop so that it isn't claimed twice.
    std::vector<int> claims{quest};
    for (auto& step : DataQuest_MainQuest::Instance()->GetResEnumerator())
        if (auto quests = step.excelData.Quests(); std::ranges::count(quests, quest))
            for (int other : quests)
                if (auto row = RowOf<DataQuest_Achievement>(other);
                    other != quest && row && StatusOf(*row) == _tagQUESTSTATUS::CLEAR)
                    claims.push_back(other);
    return claims;
}

/// All that is due comes together, in one window; but a lesson goes from one to the next.
void SlotMainQuestCard::OnRecieveButton() {
    if (TutorialGate::Skip_CheckTutorial(RecieveButton)) return;
    auto claims = TutorialGate::IsShowTutorial() ? std::vector{m_QuestIndex} : ClaimsWith(m_QuestIndex);
    NetworkManager::SendPacket_QuestReward(claims, claims.size() > 1);
}

void SlotMainQuestCard::OnShortcutButton() {
    if (TutorialGate::Skip_CheckTutorial(ShortcutButton)) return;
    // Draw shows this button only when the quest has a target and shortcuts are switched on.
    // Otherwise the main quest screen is asked to close instead.
    if (GetUI_ActiveSelf(ShortcutButton))
        QuestWays::FollowShortcut(RowOf<DataQuest_Achievement>(m_QuestIndex));
    else
        SSSceneManager::CheckSceneClose("ZiVuriScreen_MainQuest", false);
}
