/*
 * Draws the reward tab of the season pass from the pass quests, the table of pass levels and the
 * player's own pass data. Draw first sets up the daily quest, then lays out one card per table row
 * with a state for the normal and the special reward, and finally scrolls to the first level still
 * to be claimed. The claim button sends the index that ShowDailyQuest stored, so it relies on Draw
 * having run.
 */
#include "data/item/events/DataItem_event_Pass.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/events/pass/PassQuests.h"
#include "menus/events/pass/PassTab.h"
#include "menus/events/pass/SlotTarrowPassRewardCard.h"
#include "menus/shared/CardList.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/quest/QuestRewards.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "util/event/SeasonPassRules.h"
#include "util/quest/QuestGates.h"

/// The tab of the season pass with the day's experience and the rewards of all levels.
class ZiVuriPopup_Event_TarrowPass_Reward : public PassTab {
protected:
    void Draw() override;
    void OnButton_DailyReward() { NetworkManager::SendPacket_QuestReward(m_nDailyQuestIndex); }
    void OnButton_Shop() {  // which sells the ticket
        SSSceneManager::CloseAllPopUp();
        NetworkManager::Open_ShopList(_tagSHOPTYPE::PACKAGE);
    }

    Ref<Label> m_DailyRewardAmountText;
    Ref<Button> m_DailyRewardButton;
    Ref<Object> m_PackLockIcon, m_PackNamePanel;
    Ref<CardList> m_RewardList;

private:
    void ShowDailyQuest();

    int m_nDailyQuestIndex = 0;
};

COMPONENT(ZiVuriPopup_Event_TarrowPass_Reward, Card)
FIELDS(m_DailyRewardAmountText, m_DailyRewardButton, m_PackLockIcon, m_PackNamePanel, m_RewardList)
HANDLERS(OnButton_DailyReward, OnButton_Shop) NEEDS(m_PackLockIcon, m_PackNamePanel, m_RewardList);

void ZiVuriPopup_Event_TarrowPass_Reward::ShowDailyQuest() {
    auto quests = PassQuests::All();
    auto daily =
        std::ranges::find(quests, _tagQUESTTYPE::DAILY_QUEST, [](auto& quest) { return quest->Type(); });
    // Without a daily quest the button is switched off before the return, because
    // m_nDailyQuestIndex still holds its earlier value, 0 at first.
    if (daily == quests.end()) return UtilFunction::SetUI_ButtonInteractable(m_DailyRewardButton, false);
    m_nDailyQuestIndex = (*daily)->excelData.index;
    UtilFunction::SetUI_TextNumber(m_DailyRewardAmountText, (*daily)->excelData.count);
    PassQuests::ShowOnButton(m_DailyRewardButton, *daily);
}

void ZiVuriPopup_Event_TarrowPass_Reward::Draw() {
    ShowDailyQuest();
    bool isOwned = SeasonPassRules::HoldsTicket();
    m_PackLockIcon->SetActive(!isOwned);
    m_PackNamePanel->SetActive(isOwned);

    int reached = NetworkManager::GetTarrowPassLevel();
    int normal = UserData::sEventTarrowPassData->nGetNormalRewardLevel;
    int special = UserData::sEventTarrowPassData->nGetSpecialRewardLevel;
    std::vector<int> levels;
    for (auto& row : DataItem_event_Pass::Instance()->GetResEnumerator())
        levels.push_back(row.excelData.pass_level);
    m_RewardList->Show<SlotTarrowPassRewardCard>(levels, [=](SlotTarrowPassRewardCard& card, int level) {
        using enum _tagQUESTSTATUS;
        // The reached level is tested first. With level 7 reached and 5 claimed, level 8 is
        // PROGRESS, 6 is CLEAR and 5 is FINISH.
        auto status = [=](int claimed) {
            return level > reached ? PROGRESS : level > claimed ? CLEAR : FINISH;
        };
        card.SetCardData(level, status(normal), status(special), !isOwned);
    });
    // The search needs the table's levels in ascending order. For a ticket holder the reward row
    // that lags behind decides: with levels counted from 1, normal 5 and special 3 give level 4,
    // at index 3. The scroll then aims at index 5, but not past the last card.
    auto firstOpen = std::ranges::upper_bound(levels, isOwned ? std::min(normal, special) : normal);
    constexpr int LEFT_OF_MIDDLE = 2;  // cells: it is to stand at the left edge
    m_RewardList->ScrollTo(
        static_cast<int>(std::min(firstOpen - levels.begin() + LEFT_OF_MIDDLE, std::ssize(levels) - 1)));
}
