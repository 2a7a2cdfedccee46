/*
 * Runs the quest popup, in which the selected tab decides which panels are visible and which list
 * is filled. `OnSet` chooses the first tab, `OnTab` switches panels and asks for a redraw, and
 * `Draw` builds the list for the daily, one-time and guild tabs. Replies to claims and mission
 * changes lead back to `Draw`. The red dots and the choice of the first tab both rest on
 * `HasClaims`, so `GetQuestCount` is called ahead of them.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/settings/Region.h"
#include "menus/events/NextEvent.h"
#include "menus/quests/guide/GuideQuestRow.h"
#include "menus/quests/lists/ChallengeMissionPage.h"
#include "menus/quests/lists/QuestClearRatePanel.h"
#include "menus/quests/lists/QuestLists.h"
#include "menus/quests/lists/SlotQuestCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "net/requests/account/Mail.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/account/PopupData.h"
#include "state/account/ScreenChoices.h"
#include "ui/choices/UITabControl.h"
#include "ui/lists/UIBlind.h"
#include "util/guild/GuildLock.h"
#include "util/quest/QuestCounts.h"
#include "util/quest/QuestRules.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;

/// All quests, a popup with a tab for each kind. It opens on `ScreenChoices::m_SelectQuestType`, or else on
/// the first tab with something to claim. Opened with true, it is one of the popups that greet the player.
class ZiVuriScreen_Quest : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnUpdate() override;
    void OnKeyBack() override;
    void OnDisable() override;

protected:
    void Draw() override;
    void OnTab();
    void OnButtonClose();

    Ref<UITabControl> m_TabGroup;
    std::vector<Ref<Object>> m_TabRedDots;
    Ref<Object> m_GuildTab, m_QuestPanel, m_GuidePanel, m_MainQuestPanel, m_GuildEmptyPanel;
    Ref<CardList> m_QuestList;
    Ref<UIBlind> m_QuestBlind;
    Ref<QuestClearRatePanel> m_QuestClearRatePanel;
    Ref<ChallengeMissionPage> m_ChallengeMissionPanel;
    std::vector<Ref<GuideQuestRow>> m_lGuideQuestRow;
    std::vector<Ref<Image>> m_Logos;

private:
    // The order is shared with `QUEST_TYPES_OF_TABS`, the red dots and the buttons of
    // `m_TabGroup`, so a new tab has to take the same place in each. TABS is their number and also
    // stands for no tab.
    enum Tab { DAILY, GUIDES, ONCE, GUILD, CHALLENGES, MAIN, TABS };

    static Tab TabOf(_tagQUESTTYPE type);
    static bool HasClaims(int tab);
    void MakeListNormal(_tagQUESTTYPE type);
    void ScrollToBossRaids(const QuestLists::Rows& rows);
    void OnIndicator(int /*kind*/, const List&) { CheckQuestComplete(); }
    void CheckQuestComplete();

    // Set by `OnTab` and used up by `OnUpdate` once the opening animation has ended.
    bool isTabCheckTutorial = false;
    // `OnDisable` goes on to the next greeting only if both are true: the popup was opened as a
    // greeting, and the player closed it.
    bool isCheckNextPopup = false, m_bClickClose = false;
};

COMPONENT(ZiVuriScreen_Quest, MenuScene)
FIELDS(m_TabGroup, m_TabRedDots, m_GuildTab, m_QuestPanel, m_GuidePanel, m_MainQuestPanel, m_GuildEmptyPanel,
       m_QuestList, m_QuestBlind, m_QuestClearRatePanel, m_ChallengeMissionPanel, m_lGuideQuestRow, m_Logos)
HANDLERS(OnTab, OnButtonClose)
NEEDS(m_TabGroup, m_QuestList, m_QuestBlind, m_QuestClearRatePanel, m_ChallengeMissionPanel);

/// The guides and the seasons of the main quest by the first of their kind.
static constexpr std::array QUEST_TYPES_OF_TABS{
    _tagQUESTTYPE::DAILY_QUEST, _tagQUESTTYPE::GUIDE_QUEST_2,     _tagQUESTTYPE::ONCE_QUEST,
    _tagQUESTTYPE::GUILD_QUEST, _tagQUESTTYPE::CHALLENGE_MISSION, _tagQUESTTYPE::GUIDE_QUEST_1};

// Guide quests are split by season before the table is searched, as it holds just one type for
// each of their two tabs. For the others the position is the tab: GUILD_QUEST stands at 3, which
// is GUILD. A type that is not found gives the table's length, 6, which equals TABS.
ZiVuriScreen_Quest::Tab ZiVuriScreen_Quest::TabOf(_tagQUESTTYPE type) {
    if (IsGuideQuest(type)) return MainQuestSeason(type) == _tagMAINQUEST_SEASON::NONE ? GUIDES : MAIN;
    return static_cast<Tab>(std::ranges::find(QUEST_TYPES_OF_TABS, type) - QUEST_TYPES_OF_TABS.begin());
}

bool ZiVuriScreen_Quest::HasClaims(int tab) {
    // CHALLENGE_MISSION is the upper end of the search, so a type numbered after it would light no
    // dot. The whole range is walked because several guide types can share one tab.
    for (int number = 0; number <= static_cast<int>(_tagQUESTTYPE::CHALLENGE_MISSION); ++number)
        if (auto type = static_cast<_tagQUESTTYPE>(number);
            TabOf(type) == tab && NetworkManager::GetQuestClearCount(type) > 0)
            return true;
    return false;
}

void ZiVuriScreen_Quest::OnCreate() {
    MenuScene::OnCreate();
    // A reply redraws the popup as a whole, which sorts the list anew and counts the claims again.
    OnReply(this, {IC_QuestReward, IC_MainQuestReward, IC_ChangeChallengeMission, IC_UpdateValue},
            &MenuScene::Redraw);
    SetUI_ActiveSelf(m_GuildTab, !AreGuildsLocked());
    if (Region_Server() == "tw")
        for (auto& logo : m_Logos) SetUI_SetImage(logo, "bg_logo_tw");
}

void ZiVuriScreen_Quest::OnEnable() {
    MenuScene::OnEnable();
    Listen(UtilEventManager::checkIndicator, &ZiVuriScreen_Quest::OnIndicator);
}

void ZiVuriScreen_Quest::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    isCheckNextPopup = Param(data, 0, false);
    m_bClickClose = false;

    NetworkManager::GetQuestCount();
    int tab = TabOf(static_cast<_tagQUESTTYPE>(static_cast<int>(ScreenChoices::m_SelectQuestType)));
    // The wish counts for one opening only; otherwise the next one would land on the same tab.
    ScreenChoices::m_SelectQuestType = ScreenChoices::NO_TAB;
    // Stops at the first tab with a claim. If there is none, `tab` ends at TABS and the control
    // keeps the tab it has.
    if (tab == TABS)
        for (tab = 0; tab < TABS && !HasClaims(tab);) ++tab;
    if (tab < TABS) m_TabGroup->OnSelectTab(tab);
    // Called directly so that the panels and the redraw follow even when no tab was selected
    // above.
    OnTab();
}

void ZiVuriScreen_Quest::OnTab() {
    int tab = m_TabGroup->Selected();
    SetUI_ActiveSelf(m_GuidePanel, tab == GUIDES);
    SetUI_ActiveSelf(m_MainQuestPanel, tab == MAIN);
    SetUI_ActiveSelf(m_ChallengeMissionPanel, tab == CHALLENGES);
    isTabCheckTutorial = true;
    Redraw();
}

void ZiVuriScreen_Quest::OnUpdate() {
    // The order of the two tests matters: the flag is cleared only when the animation has ended,
    // so a tab chosen earlier is still checked afterwards, and just once. For tab 2 the name ends
    // in "/TabPage2".
    if (IsAnimEnded && std::exchange(isTabCheckTutorial, false))
        TutorialGate::CheckTutorial(GetObject().Name() + "/TabPage" + std::to_string(m_TabGroup->Selected()),
                                    *this);
}

void ZiVuriScreen_Quest::Draw() {
    NetworkManager::GetQuestCount();
    int tab = m_TabGroup->Selected();
    // Without a guild the guild tab shows its empty panel in place of the list.
    bool lacksGuild = tab == GUILD && UserData::sCharacterData->GuildSN == 0;
    bool hasList = (tab == DAILY || tab == ONCE || tab == GUILD) && !lacksGuild;
    SetUI_ActiveSelf(m_GuildEmptyPanel, lacksGuild);
    SetUI_ActiveSelf(m_QuestPanel, hasList);
    // Only DAILY, ONCE and GUILD get here; their places in the table hold the type to list.
    if (hasList) MakeListNormal(QUEST_TYPES_OF_TABS[static_cast<size_t>(tab)]);
    for (auto& guide : m_lGuideQuestRow) guide->MarkDue();
    CheckQuestComplete();
}

void ZiVuriScreen_Quest::MakeListNormal(_tagQUESTTYPE type) {
    QuestLists::Rows rows = QuestLists::Listed(type);
    // The blind covers the list while its cards are exchanged and it jumps to the top. It is
    // lifted only when the list stands where it should.
    m_QuestBlind->SetBlind();
    m_QuestList->Show<SlotQuestCard>(rows, &SlotQuestCard::SetQuest);
    m_QuestList->ScrollToTop();
    // Until its popup has opened, a list is held at its top.
    if (type == _tagQUESTTYPE::ONCE_QUEST && ScreenChoices::m_bIsBossRaid) {
        // While the popup is still opening, this leaves early with the blind down and the boss
        // raid wish kept, and asks for another draw. That repeats until the animation has ended
        // and the scroll can be done.
        if (!IsAnimEnded) return Redraw();
        ScrollToBossRaids(rows);
    }
    m_QuestBlind->FadeOutBlind();
    m_QuestClearRatePanel->SetData(type);
    m_QuestClearRatePanel->DrawIfDue();
}

/// One that can be claimed stands at the top anyway.
void ZiVuriScreen_Quest::ScrollToBossRaids(const QuestLists::Rows& rows) {
    constexpr int FIRST_CATEGORY = 1400, LAST_CATEGORY = 1499;
    // Cleared before the search, so that later redraws stay at the top even if no such quest is
    // found.
    ScreenChoices::m_bIsBossRaid = false;
    auto first = std::ranges::find_if(
        rows, [](auto& row) { return row->Category >= FIRST_CATEGORY && row->Category <= LAST_CATEGORY; });
    // Only the first match is looked at, and the list scrolls to its position: a third row is
    // scrolled to as 2.
    if (first != rows.end() && (*first)->eStatus == _tagQUESTSTATUS::PROGRESS)
        m_QuestList->ScrollTo(static_cast<int>(first - rows.begin()));
}

// Uses the counts as they are and does not fetch them, so it can answer each indicator signal
// cheaply. The dots are matched to the tabs by position; that of the challenges also lights up for
// new missions without a claim.
void ZiVuriScreen_Quest::CheckQuestComplete() {
    bool hasNewMissions = UserData::sIndicatorData->nAddChallengeMissionCount > 0;
    for (int tab = 0; auto& dot : m_TabRedDots) {
        dot->SetActive(HasClaims(tab) || (tab == CHALLENGES && hasNewMissions));
        ++tab;
    }
}

// Closing

void ZiVuriScreen_Quest::OnButtonClose() {
    // Must be set before the base closes the popup, because `OnDisable` reads it.
    m_bClickClose = true;
    MenuScene::OnButtonClose();
}

void ZiVuriScreen_Quest::OnKeyBack() {
    // The back key counts as the player's own closing, but is ignored while `CheckSceneWaitKey`
    // holds it back.
    if (!CheckSceneWaitKey()) OnButtonClose();
}

void ZiVuriScreen_Quest::OnDisable() {
    MenuScene::OnDisable();
    // A boss raid wish that was not used must not scroll the list at the next opening.
    ScreenChoices::m_bIsBossRaid = false;
    // If the popup disappears without its close button or the back key, the chain of greetings is
    // not continued from here.
    if (isCheckNextPopup && m_bClickClose) NextEvent();
    UtilEventManager::hitCheckIndicator(eIndicatorType::ChallengeMission);
}
