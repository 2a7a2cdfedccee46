/*
 * Shows one boss's ranking for the tab that is open: the best players, the player's own fights, or
 * the finds of a search. OnSet takes the boss's element, selects the first of these modes and
 * empties old finds; Draw then reads m_element and the selected tab, and RanksOf turns the two
 * into one stored list. A search sends a packet, and its success just redraws, so its finds reach
 * the screen through the stored lists and not through the handler.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Split.h"
#include "engine/base/TolerantSort.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/InputField.h"
#include "framework/elements/UiElements.h"
#include "menus/raid/RaidChoices.h"
#include "menus/raid/boss/BossRaidMenus.h"
#include "menus/raid/boss/SlotBossRaidRankingCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "net/requests/stage/BossRaidRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/Stored.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/StageStore.h"
#include "ui/choices/UITabControl.h"
#include "util/stage/BossRaids.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using enum PacketProtocol::EINTERCLIENT;

/// For each boss: the best players, the player's own best fight, and a search by name. Opened with the
/// element to begin with.
class ZiVuriPopup_BossRaid_Ranking : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnUpTabButton() { Redraw(); }
    void OnButtonFind();
    void OnButtonRefresh();

    Ref<RaidChoices> listTabMenu;
    Ref<CardList> tabScroll;
    Ref<InputField> ui_InputField;
    Ref<Object> ui_SearchPanel;

private:
    static BossRaidRankingDatas& RanksOf(int element, BossRaidRankingMode mode);
    void ForgetSearch();

    int m_element = 0;
};

COMPONENT(ZiVuriPopup_BossRaid_Ranking, MenuScene)
FIELDS(listTabMenu, tabScroll, ui_InputField, ui_SearchPanel)
HANDLERS(OnUpTabButton, OnButtonFind, OnButtonRefresh) NEEDS(listTabMenu, tabScroll, ui_InputField);

// The row is the element less one and the column is the mode's own number, so the enum's order
// must match the columns: element 2 with FOUND gives dBossRaidFireFindRankUserDatas. An element of
// 0 would reach before the first row, so callers must pass 1 to ELEMENTS. The result refers to the
// stored list itself, and clearing it clears the store.
BossRaidRankingDatas& ZiVuriPopup_BossRaid_Ranking::RanksOf(int element, BossRaidRankingMode mode) {
    using namespace UserData;
    StoredRecord<BossRaidRankingDatas>* lists[BossRaids::ELEMENTS][3] = {
        {&dBossRaidWaterRankingDatas, &dBossRaidWaterMyRankingDatas, &dBossRaidWaterFindRankUserDatas},
        {&dBossRaidFireRankingDatas, &dBossRaidFireMyRankingDatas, &dBossRaidFireFindRankUserDatas},
        {&dBossRaidNatureRankingDatas, &dBossRaidNatureMyRankingDatas, &dBossRaidNatureFindRankUserDatas},
        {&dBossRaidLightRankingDatas, &dBossRaidLightMyRankingDatas, &dBossRaidLightFindRankUserDatas},
        {&dBossRaidDarkRankingDatas, &dBossRaidDarkMyRankingDatas, &dBossRaidDarkFindRankUserDatas},
    };
    return **lists[element - 1][static_cast<int>(mode)];
}

void ZiVuriPopup_BossRaid_Ranking::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    OnSuccess(this, IC_BossRaid_FindRankUser, &MenuScene::Redraw);
    m_element = BossRaidMenus::ChosenOrFirst(Param(data, 0, 0));
    // The mode's number doubles as the tab's index; Draw casts Selected() back to a mode.
    GetObject().Get<UITabControl>()->OnSelectTab(static_cast<int>(BossRaidRankingMode::TOP));
    // The finds are in UserData and outlive the popup, so without this an earlier search would
    // still be listed at the next opening.
    ForgetSearch();
}

void ZiVuriPopup_BossRaid_Ranking::Draw() {
    constexpr int NO_RECORD = 22437, NOBODY_FOUND = 21699;
    auto mode = static_cast<BossRaidRankingMode>(GetObject().Get<UITabControl>()->Selected());
    SetUI_ActiveSelf(ui_SearchPanel, mode == BossRaidRankingMode::FOUND);
    listTabMenu->Show(BossRaidMenus::Bosses(), m_element, Safe([this](int element) {
                          m_element = element;
                          Redraw();
                      }));

    std::vector<Ptr<BossRaidRankingData>> fights;
    // Without a chosen boss the list stays empty, and RanksOf is not asked for row -1.
    if (m_element > 0)
        for (auto& [csn, fight] : RanksOf(m_element, mode).Datas) fights.push_back(fight);
    // Highest score first. This orders a local list of pointers and leaves the stored one as it
    // is.
    TolerantSort(fights, [](auto& a, auto& b) { return a->nDungeonBestScore > b->nDungeonBestScore; });
    tabScroll->SetEmptyText(GetMsg(mode == BossRaidRankingMode::FOUND ? NOBODY_FOUND : NO_RECORD));
    tabScroll->Show<SlotBossRaidRankingCard>(
        fights, [mode](SlotBossRaidRankingCard& card, const Ptr<BossRaidRankingData>& fight, int place) {
            card.SetCardData(*fight, mode, place);
        });
    tabScroll->ScrollToTop();
}

void ZiVuriPopup_BossRaid_Ranking::OnButtonFind() {
    std::string name(Trim(ui_InputField->GetText()));
    // A blank name asks the server for nothing; it empties the field and redraws.
    if (name.empty()) return OnButtonRefresh();
    NetworkManager::SendPacket_FindBossRaidRankUser(name, m_element);
}

void ZiVuriPopup_BossRaid_Ranking::OnButtonRefresh() {
    ui_InputField->SetText("");
    Redraw();
}

// Covers each element, since searches may have been made under several bosses while the popup was
// open.
void ZiVuriPopup_BossRaid_Ranking::ForgetSearch() {
    for (int element = 1; element <= BossRaids::ELEMENTS; ++element)
        RanksOf(element, BossRaidRankingMode::FOUND).Datas.Clear();
}
