/*
 * Leads from an arena result to the arena lobby through a chain of popups, each step continued
 * when the one before is closed or answered. Points lead to the report, and the report to
 * OnButtonArena, which acts as a hub: a pass shows the first rewards or offers an item if there is
 * one, and a later pass goes on from there. What is shown is taken out of its source beforehand,
 * so each pass has less to do and the last one reaches ResultExits::ToArena.
 */
#include "menus/results/battle/ResultArena.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/results/ResultExits.h"
#include "menus/shared/Replies.h"
#include "net/requests/item/ItemUse.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/item/GetItemPopups.h"

using ResManagerMessage::GetMsg;

COMPONENT(ResultArena, Component) FIELDS(PVPModeBlackBGPanel);

static Ptr<ArenaMatchUserData> ArenaOpponent() {
    return UserData::sCurrentBattleMatchUserData;
}

static bool FoughtOwnDefence() {
    return ArenaOpponent()->nDefenderCSN == UserData::sCharacterData->CSN;
}

void ResultArena::OnCreate() {
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_ItemUse, &ResultArena::OnItemUsed);
}

bool ResultArena::ArenaDefenseTestResultUI(const Ptr<BattleOutcome>& outcome) {
    // The mode is tested first, so the arena opponent is not read after other kinds of battle.
    if (outcome->Mode() != AreaModeType::PVPDungeon || !FoughtOwnDefence()) return false;
    m_outcome = outcome;
    ShowReport();
    return true;
}

void ResultArena::ShowPoints(const Ptr<BattleOutcome>& outcome) {
    m_outcome = outcome;
    const ArenaReportData& report = *outcome->m_sArenaReportData;
    const ListInventoryDatas& rewards = *outcome->lListStageResultRewardDatas;
    // The values are passed by position and carry no names, so their order has to match what the
    // popup expects.
    List shown{ArenaOpponent(),
               outcome->sBattleResultData->eResult,
               report.aGetArenaPoint[0],
               report.aGetArenaPoint[1],
               AmountOfItem(rewards, _tagITEMID::HONORPOINT),
               AmountOfItem(rewards, _tagITEMID::GEM),
               report.nAddDefenseBuffArenaPoint,
               outcome->m_nRewardArenaStar};
    SSSceneManager::PopUp("ZiVuriPopup_Arena_Point_Result", shown, {},
                          Safe([this](SSController&) { ShowReport(); }));
}

// Reads m_outcome, which both ways into the chain set before they come here.
void ResultArena::ShowReport() {
    UtilFunction::SetUI_ActiveSelf(PVPModeBlackBGPanel, true);
    SSSceneManager::PopUp(
        "ZiVuriPopup_Arena_Report",
        List{ArenaOpponent(), m_outcome->m_sArenaReportData, m_outcome->m_sBattleReportData}, {},
        Safe([this](SSController&) { StartLasting(OnButtonArena(0)); }));
}

Routine ResultArena::OnButtonArena(float fWaitTime) {
    co_await Seconds(fWaitTime);
    // After an item has been used, the chain waits until the rune popup is closed, so that nothing
    // opens over it and the scene does not change beneath it.
    while (isUseItem_ButtonArena && SSSceneManager::IsSceneActive("ZiVuriPopup_GetRune"))
        co_await NextFrame();
    // Cleared before going on, so that a later reply to an item's use does not start a second
    // pass.
    isUseItem_ButtonArena = false;
    // The order matters: ShowFirstRewards may set aside the item that OfferItem offers on the next
    // pass.
    if (ShowFirstRewards() || OfferItem()) co_return;
    bool hasWonStars = m_outcome->m_nRewardArenaStar > 0;  // the lobby lets them fly from the opponent
    ResultExits::ToArena(hasWonStars ? Value(List{ArenaOpponent()}) : Value());
}

bool ResultArena::ShowFirstRewards() {
    constexpr int ARENA_REWARDS = 20858, BOXES_OF_CHOICE[] = {905101, 905102};
    auto rewards = New<ListInventoryDatas>();
    // The exchange leaves the outcome's list empty. Otherwise the pass that follows the popup
    // would show the same rewards again, without end.
    rewards->Datas = std::exchange(m_outcome->m_lFirstClearHeroRewardInventory, {});
    for (const Ptr<InventoryData>& item : std::exchange(m_outcome->lListFirstClearRewardDatas->Datas, {})) {
        rewards->Datas.push_back(item);
        // Only the first matching box is kept for the offer; if both 905101 and 905102 were won,
        // the later one is shown but not offered.
        if (!m_RewardUseItem_InventoryData && std::ranges::count(BOXES_OF_CHOICE, item->ItemID) > 0)
            m_RewardUseItem_InventoryData = item->Clone();
    }
    if (rewards->Datas.empty()) return false;
    SortByItem(*rewards);
    SSSceneManager::PopUp("ZiVuriPopup_GetItems",
                          List{rewards, GetMsg(ARENA_REWARDS), Value(), m_outcome->BestOf(*rewards), true},
                          {}, Safe([this](SSController&) { StartLasting(OnButtonArena(0)); }));
    return true;
}

bool ResultArena::OfferItem() {
    constexpr int OPEN_IT_NOW = 22399, IT_IS_KEPT = 21241;
    // The member is emptied at once so that the offer is made a single time; the answers below
    // hold their own pointer to the item.
    Ptr<InventoryData> item = std::exchange(m_RewardUseItem_InventoryData, nullptr);
    if (!item) return false;
    auto use = [this, item] {
        // Set before sending, since OnItemUsed goes by this flag to tell this request from other
        // uses of items.
        isUseItem_ButtonArena = true;
        NetworkManager::SendPacket_ItemUse(item);
        UserData::sIndicatorData->ForgetNewItem();
    };
    auto keep = [this] {
        UIToastMsg::ShowToolTip(GetMsg(IT_IS_KEPT));
        // Keeping the item must lead back to the hub as well, or the player would never reach the
        // lobby.
        StartLasting(OnButtonArena(0.05f));
    };
    Ask(this, GetMsg(OPEN_IT_NOW), use, keep);
    return true;
}

void ResultArena::OnItemUsed() {
    // The half second passes before OnButtonArena looks for the rune popup, so one that opens in
    // the meantime is still waited for.
    if (isUseItem_ButtonArena) StartLasting(OnButtonArena(0.5f));
}
