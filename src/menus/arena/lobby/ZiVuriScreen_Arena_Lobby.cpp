/*
 * Draws the arena's main screen and leads from it to the fight, the battle log, the defence,
 * revenge and quest screens. OnSet may bring the opponent just fought, whom the next UpdateDeck
 * uses up to let his stars fly to the bar. The attack records are requested shortly after the
 * screen is enabled, and their arrival updates the revenge button and unlocks the report button.
 * Draw shows the standing and the rows, then either goes on to the battle log or starts the
 * greetings, which share m_hasBeatenAll with the closure that follows them in the call.
 */
#include "data/ResManagerMessage.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/arena/ArenaGates.h"
#include "menus/arena/ArenaMemory.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/lobby/ArenaLobbyScene.h"
#include "menus/arena/lobby/ArenaStarBar.h"
#include "menus/arena/parts/ArenaSide.h"
#include "net/WhenFree.h"
#include "net/requests/arena/ArenaRecordRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/ScreenChoices.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/ReplayData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "util/arena/stArenaMatchShowData.h"
#include "util/item/GetItemPopups.h"

/// Where every way into the arena leads: the player's standing and defence, six opponents, the week's stars.
class ZiVuriScreen_Arena_Lobby : public ArenaLobbyScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnClick_MatchEnter(int nMatchUser);
    void OnButton_ArenaReport();
    void OnButton_ArenaQuest();
    void OnButton_QuickDefense() { SSSceneManager::PopUp("ZiVuriPopup_Arena_DefenseDeck"); }
    void OnButton_Revenge() { SSSceneManager::PopUp("ZiVuriPopup_Arena_Revenge"); }
    void OnButton_Refresh() { ArenaGates::RefreshOpponents(this, true); }

    std::vector<Ref<ArenaSide>> listSlotArenaMask;  // the own row first
    Ref<ArenaStarBar> m_stars;
    Ref<Object> m_revengeButton;

private:
    void UpdateDeck();
    void UpdateRevengeButton();
    void OnRecordsCame(int, const List&);
    void OnReplay(int nResult);
    bool CheckAllClearPopup(SSCallBackDelegate closed);
    Routine SendPacketArenaResultListCorutine();

    std::vector<Ptr<stArenaMatchShowData>> listArenaMatchShowData;
    Ptr<ArenaMatchUserData> sBeforeMatchUserData;  // just fought
    bool isGetArenaResultList = false;
    bool m_hasBeatenAll = false;
};

COMPONENT(ZiVuriScreen_Arena_Lobby, ArenaLobbyScene)
FIELDS(listSlotArenaMask, m_stars, m_revengeButton)
HANDLERS(OnClick_MatchEnter, OnButton_ArenaReport, OnButton_ArenaQuest, OnButton_QuickDefense,
         OnButton_Revenge, OnButton_Refresh)
NEEDS(m_stars, m_revengeButton);

void ZiVuriScreen_Arena_Lobby::OnCreate() {
    ArenaLobbyScene::OnCreate();
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_Arena_GetReplayData, &ZiVuriScreen_Arena_Lobby::OnReplay);
}

void ZiVuriScreen_Arena_Lobby::OnEnable() {
    ArenaLobbyScene::OnEnable();
    Listen(UtilEventManager::checkUpdateArenaRank, &ZiVuriScreen_Arena_Lobby::OnRecordsCame);
    // The flag is not reset here, so once the records have come, enabling the screen again asks
    // for nothing. Until then each enabling starts another request.
    if (!isGetArenaResultList) StartRoutine(SendPacketArenaResultListCorutine());
}

void ZiVuriScreen_Arena_Lobby::OnSet(const Value& data) {
    ArenaLobbyScene::OnSet(data);
    sBeforeMatchUserData = Param<Ptr<ArenaMatchUserData>>(data, 0);
}

Routine ZiVuriScreen_Arena_Lobby::SendPacketArenaResultListCorutine() {
    co_await Seconds(0.2f);
    NetworkManager::SendWhenFree(*this, [this] {
        // When the send returns false, the records count as present at once, so the report button
        // does not wait for an event.
        if (!NetworkManager::SendPacket_ArenaResultList()) isGetArenaResultList = true;
    });
}

void ZiVuriScreen_Arena_Lobby::OnRecordsCame(int, const List&) {
    isGetArenaResultList = true;
    // The revenge targets may have changed with the new records, so the button is judged again.
    UpdateRevengeButton();
}

/// When it was refused, there is nothing to come back from.
void ZiVuriScreen_Arena_Lobby::OnReplay(int nResult) {
    if (nResult != 0) ArenaMemory::s_isOpenRevengePopup = false;
}

void ZiVuriScreen_Arena_Lobby::Draw() {
    ShowStanding();
    UpdateDeck();
    // Returning here skips the greetings and the revenge button for this drawing.
    if (ArenaMemory::Take(ArenaMemory::s_isOpenBattleLogScene))
        return SSSceneManager::AddScreen("ZiVuriScreen_Arena_BattleLog");
    Greet({TellOfDefences, TellOfNewWeek, TellOfNewGrade,
           [this](auto closed) { return CheckAllClearPopup(closed); }},
          [this] {
              // CheckAllClearPopup sets this flag. Exchanging it for false keeps one cleared set
              // from asking for a refresh twice.
              if (std::exchange(m_hasBeatenAll, false)) ArenaGates::AskToRefresh(this);
              // Repeated here because the call below cannot open the revenge popup while
              // IsGreeting() holds.
              UpdateRevengeButton();
          });
    UpdateRevengeButton();
}

void ZiVuriScreen_Arena_Lobby::UpdateDeck() {
    listArenaMatchShowData = ArenaSides();
    // Taken out of the field so that a later redraw does not let the same stars fly again.
    Ptr<ArenaMatchUserData> fought = std::exchange(sBeforeMatchUserData, nullptr);
    for (size_t place = 0; auto& row : listSlotArenaMask) {
        // Row 0 is the player and rows 1 to 6 are the slots. An eighth row would make at() throw.
        const stArenaMatchShowData& side = *listArenaMatchShowData.at(place++);
        row->GetObject().SetActive(static_cast<bool>(side.sDeckList));
        if (!side.sDeckList) continue;
        row->Show(side);
        // The defender's nDefenderCSN is compared, not the record itself, so a newly loaded record
        // of the same opponent still matches. An opponent who was fought but not beaten sends no
        // stars.
        if (side.isDisable && fought && side.sArenaMatchUserData->nDefenderCSN == fought->nDefenderCSN)
            m_stars->FlyStarFrom(&row->GetObject(), side.nRewardArenaStar);
    }
    m_stars->Update_Starreward();
}

void ZiVuriScreen_Arena_Lobby::UpdateRevengeButton() {
    bool isOpen = !ArenaRules::RevengeTargets().empty();
    m_revengeButton->SetActive(isOpen);
    // The order of the tests matters. During a greeting the wish to open the popup is left
    // untouched for a later call, but afterwards it is taken even if there are no targets, and
    // then nothing opens.
    if (!IsGreeting() && ArenaMemory::Take(ArenaMemory::s_isOpenRevengePopup) && isOpen) OnButton_Revenge();
}

// Tells whether a popup was opened. Only then is closed handed on; with no rewards the result is
// false and closed is not called here.
bool ZiVuriScreen_Arena_Lobby::CheckAllClearPopup(SSCallBackDelegate closed) {
    constexpr int ALL_BEATEN_REWARD = 22188;
    auto rewards = New<ListInventoryDatas>();
    // Moves the rewards out of the shared store and leaves it empty, so the next drawing does not
    // present them again.
    rewards->Datas = std::exchange(UserData::lArenaAllClearRewardDatas->Datas, {});
    m_hasBeatenAll = !rewards->Datas.empty();
    if (m_hasBeatenAll)
        SSSceneManager::PopUp("ZiVuriPopup_GetItems",
                              List{rewards, ResManagerMessage::GetMsg(ALL_BEATEN_REWARD)}, {}, closed);
    return m_hasBeatenAll;
}

void ZiVuriScreen_Arena_Lobby::OnClick_MatchEnter(int nMatchUser) {
    if (!ArenaGates::IsOpen()) return;
    List sides;
    // Copies all seven sides, the player's at index 0 included, so that nMatchUser can serve as an
    // index into the list.
    sides.assign(listArenaMatchShowData.begin(), listArenaMatchShowData.end());
    SSSceneManager::AddScreen("ZiVuriScreen_Arena_ExploreDeck", List{sides, nMatchUser});
}

void ZiVuriScreen_Arena_Lobby::OnButton_ArenaReport() {
    // Until the records are there and the replays are decoded, a tap does nothing.
    if (isGetArenaResultList && UserData::sArenaReplayDatas->bDecoded)
        SSSceneManager::AddScreen("ZiVuriScreen_Arena_BattleLog");
}

void ZiVuriScreen_Arena_Lobby::OnButton_ArenaQuest() {
    ScreenChoices::m_SelectQuestType = static_cast<int>(_tagQUESTTYPE::CHALLENGE_MISSION);
    SSSceneManager::PopUp("ZiVuriScreen_Quest");
}
