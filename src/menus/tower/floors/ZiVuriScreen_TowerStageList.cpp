/*
 * Shows the floors of the chosen tower and leads on to a battle, the rewards, the ranking or a
 * floor's details. Draw reads the mode from TowerMode::Chosen(), makes or updates the list, and
 * then lets the panel and the start button follow the floor selected there. A tap on another floor
 * comes back to Draw through Redraw, as do several server replies. The hard rewards and the clear
 * decks may need server data first: the click sends a request, and the handler that OnCreate has
 * set for the reply opens the popup.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/adventure/Progress.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/Replies.h"
#include "menus/tower/TowerMode.h"
#include "menus/tower/floors/TowerFloorPanel.h"
#include "menus/tower/floors/TowerScale.h"
#include "menus/tower/floors/TowerStageList.h"
#include "net/Tuning.h"
#include "net/requests/stage/TowerRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroShowData.h"
#include "state/quest/QuestData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageClearDeckUserData.h"
#include "state/stage/TowerStageData.h"
#include "ui/popups/Ask.h"
#include "util/event/EventCalendar.h"
#include "util/event/EventDots.h"
#include "util/event/EventPopups.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

/// The floors of the tower that was chosen last, and the way into the battle for one of them.
class ZiVuriScreen_TowerStageList : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnClick_ButtonStart();
    void OnClick_ButtonReward();
    void OnClick_ButtonMode();
    void OnClick_TowerHardRank();
    void OnClick_DungeonInfo() { ShowFloorInfo(nullptr); }
    void OnClick_ButtonHeroPopup();
    void OnClick_ButtonPack() { NetworkManager::ShowEventPage(_tagEVENT_TYPE::EVENT_TOWER_PACK); }
    void OnButtonGameDesc();
    void OnClick_TestButton();  // for whoever works on the list: makes it anew

    Ref<TowerStageList> m_TowerStageList;
    Ref<TowerFloorPanel> m_floorPanel;
    Ref<TowerScale> FloorInfoPanel;
    Ref<Label> AreaText, m_timeStatus, ButtonStartText;
    Ref<Countdown> TimeText;
    Ref<Button> ButtonStart;
    Ref<Object> TowerModeButton, firstRewardNotice, m_rankButton, m_heroesButton, m_clearDecksButton;
    Ref<Object> m_packButton, m_packNotice;

private:
    /// What the list was made for.
    struct Built {
        TowerMode mode;
        int clearedFloors = 0, month = 0;
        // Compares all three members, so a new month makes a new list even if the mode and the
        // number of cleared floors stay the same.
        bool operator==(const Built&) const = default;
    };

    void DrawTime();
    void DrawStartButton(const TowerFloor* floor);
    bool IsOpenNow() const;
    bool HasRewardToTake() const;
    bool TellIfNotReached() const;
    void ShowFloorInfo(const Ptr<HeroShowData>& enemy);
    void ShowClearDecks();
    void ShowHardRewards() { SSSceneManager::CheckPopUp("ZiVuriPopup_TowerHardReward"); }

    TowerMode m_mode;
    Built m_built;
    Ptr<HeroShowData> selectEnemyData;  // until the decks have come
};

COMPONENT(ZiVuriScreen_TowerStageList, MenuScene)
FIELDS(m_TowerStageList, m_floorPanel, FloorInfoPanel, AreaText, m_timeStatus, ButtonStartText, TimeText,
       ButtonStart)
FIELDS(TowerModeButton, firstRewardNotice, m_rankButton, m_heroesButton, m_clearDecksButton, m_packButton,
       m_packNotice)
HANDLERS(OnClick_ButtonStart, OnClick_ButtonReward, OnClick_ButtonMode, OnClick_TowerHardRank,
         OnClick_DungeonInfo, OnClick_ButtonHeroPopup, OnClick_ButtonPack, OnButtonGameDesc,
         OnClick_TestButton)
NEEDS(m_TowerStageList, m_floorPanel, FloorInfoPanel, TimeText);

void ZiVuriScreen_TowerStageList::OnCreate() {
    MenuScene::OnCreate();
    m_TowerStageList->callbackClickHandler = Safe([this] { Redraw(); });
    m_floorPanel->enemyClickHandler = Safe([this](const Ptr<HeroShowData>& enemy) { ShowFloorInfo(enemy); });
    OnReply(this, {IC_QuestReward, IC_TowerMode_Info, IC_TowerMode_Hard_Info}, &MenuScene::Redraw);
    OnReply(this, IC_TowerMode_Hard_MyRanking, &ZiVuriScreen_TowerStageList::ShowHardRewards);
    OnReply(this, IC_TowerMode_Normal_Clear_Deck, &ZiVuriScreen_TowerStageList::ShowClearDecks);
}

void ZiVuriScreen_TowerStageList::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_built = {};  // a list that opens again begins at its top, far above the player's floor
}

void ZiVuriScreen_TowerStageList::OnClick_TestButton() {
    // nSeqno counts from 0 and MakeStageList takes a floor number from 1, hence the + 1. m_built
    // is left alone, so the Draw that follows merely updates this list unless mode, progress or
    // month have changed.
    if (auto floor = m_TowerStageList->Selected()) m_TowerStageList->MakeStageList(m_mode, floor->nSeqno + 1);
    Redraw();
}

void ZiVuriScreen_TowerStageList::Draw() {
    constexpr int TOWER = 90056;
    m_mode = TowerMode::Chosen();
    Built wanted{m_mode, m_mode.ClearedFloors(), UserData::sTowerStageData->nTowerCurrentMonth};
    // exchange stores the new key and hands back the old one. Making the list selects the floor to
    // focus again, so doing it on every Draw would undo the player's choice, whose own handler
    // calls Redraw.
    if (std::exchange(m_built, wanted) != wanted)
        m_TowerStageList->MakeStageList(m_mode, m_mode.FloorToFocus());
    else
        m_TowerStageList->UpdateTowerList();
    FloorInfoPanel->Show(m_mode);

    auto area = m_mode.Area();
    SetUI_Text(AreaText, area ? area->excelData.areaname : GetMsg(TOWER));
    SetUI_ActiveSelf(TowerModeButton, !IsHardTowerLocked());
    SetUI_ActiveSelf(m_rankButton, m_mode.IsHard());
    SetUI_ActiveSelf(m_heroesButton, m_mode.IsElement());
    SetUI_ActiveSelf(m_clearDecksButton, !m_mode.IsHard());
    SetUI_ActiveSelf(firstRewardNotice, HasRewardToTake());
    SetUI_ActiveSelf(m_packButton, NetworkManager::isEventCondition(_tagEVENT_TYPE::EVENT_TOWER_PACK));
    SetUI_ActiveSelf(m_packNotice, NetworkManager::CheckEvent_TowerPack() > 0);
    DrawTime();

    // Asked for after the list is up to date, because making it can change the selection. Without
    // a floor the panel gets an empty TowerFloor and the start button is disabled.
    const TowerFloor* floor = m_TowerStageList->Selected();
    m_floorPanel->Show(m_mode, floor ? *floor : TowerFloor());
    DrawStartButton(floor);
}

// The normal tower counts down to its next reset. An element tower counts to the daily reset while
// it is open and to its next opening while it is closed. The countdown is handed Redraw in each
// case, so that the status text and the start button can follow when the time has turned.
void ZiVuriScreen_TowerStageList::DrawTime() {
    auto turned = Safe([this] { Redraw(); });
    if (m_mode.IsHard()) return ShowHardSeasonTime(m_timeStatus, *TimeText, HardSeasonNow(), turned);
    auto show = [&](const char* status, int end) {
        SetUI_Text(m_timeStatus, GetMsg(status));
        TimeText->Until(end, turned);
    };
    if (m_mode.IsNormal()) return show("Tower_BeginsAnewIn", UserData::sTowerStageData->nNextResetTime);
    m_mode.IsOpenToday() ? show("Tower_ClosesIn", GetDailyInitTime())
                         : show("Tower_OpensAgainIn", m_mode.Opening());
}

// The normal tower is open while its reset still lies ahead. Once nNextResetTime has passed, the
// start button stays disabled until newer data brings a later time.
bool ZiVuriScreen_TowerStageList::IsOpenNow() const {
    if (m_mode.IsHard()) return HardSeasonNow().IsOpenAt(GetNowGmTimeSecond());
    return m_mode.IsElement() ? m_mode.IsOpenToday()
                              : GetRemainTime(UserData::sTowerStageData->nNextResetTime) > 0;
}

// nSeqno counts from 0. With 10 floors cleared, nSeqno 9 is floor 10 and can be fought again,
// nSeqno 10 is the open floor 11, and nSeqno 11 is out of reach, so its button is disabled.
// Repeats return early and show no count of entries.
void ZiVuriScreen_TowerStageList::DrawStartButton(const TowerFloor* floor) {
    constexpr int TO_BATTLE = 20159, FIGHT_AGAIN = 21029;
    int cleared = m_mode.ClearedFloors(), limit = 0, used = 0;
    SetUI_ButtonInteractable(ButtonStart, floor && floor->nSeqno <= cleared && IsOpenNow());
    if (floor && floor->nSeqno < cleared) return SetUI_Text(ButtonStartText, GetMsg(FIGHT_AGAIN));
    if (m_mode.IsHard()) {
        limit = Tuning("c_towerhard_repeat_count");
        used = UserData::sTowerStageData->nTowerHardEnterCount;
    } else if (auto area = m_mode.Area(); area && m_mode.IsElement()) {
        limit = area->excelData.rift_enter_count;
        used = UserData::dSpecialDungeonTicketDatas->GetData(m_mode.number)->nEnterCount;
    }
    // With a limit of 3 and 1 entry used, the text ends in (2/3). The normal tower leaves the
    // limit at 0, and then no count is shown.
    SetUI_Text(ButtonStartText, limit > 0 ? Format("{0} ({1}/{2})", GetMsg(TO_BATTLE), limit - used, limit)
                                          : GetMsg(TO_BATTLE));
}

bool ZiVuriScreen_TowerStageList::HasRewardToTake() const {
    if (m_mode.IsHard()) return std::ranges::any_of(FloorsOf(m_mode), &TowerFloor::CanTakeFirstReward);
    auto isEarned = [](auto& quest) {
        return StatusOf(*quest, ClearedElementFloors()) == _tagQUESTSTATUS::CLEAR;
    };
    return m_mode.IsElement() && std::ranges::any_of(ElementTotalQuests(), isEarned);
}

// Returns true after telling the player what is still to be done, and the caller must then stop.
// The normal tower has no such condition.
bool ZiVuriScreen_TowerStageList::TellIfNotReached() const {
    constexpr int CLIMB_NORMAL_FIRST = 23555, GO_ON_IN_ADVENTURE = 23651;
    const TowerStageData& tower = *UserData::sTowerStageData;
    int needed = Tuning("c_towerhard_open_floor");
    std::string refusal;
    // The higher of the two floors counts: if 30 were needed, a best floor of 40 would do even
    // with the present climb at 5.
    if (m_mode.IsHard() && std::max(tower.nTowerNormalBestFloor, tower.nTowerNormalFloor) < needed)
        refusal = GetMsg(CLIMB_NORMAL_FIRST, {needed});
    if (m_mode.IsElement() && !Adventure::IsPassed(Tuning("c_tower_elemental_open_stage")))
        refusal = GetMsg(GO_ON_IN_ADVENTURE);
    if (!refusal.empty()) Tell(refusal);
    return !refusal.empty();
}

void ZiVuriScreen_TowerStageList::OnClick_ButtonStart() {
    const TowerFloor* floor = m_TowerStageList->Selected();
    // The checks run from left to right and end at the first that holds, so a refusal keeps the
    // later ones from running. The null test must come first, because floor->stage is read at the
    // end.
    if (!floor || CheckSceneWaitKey() || Adventure::MustGoHome() || TellIfNotReached() ||
        TellIfTowerIsCounted() || floor->stage < 1)
        return;
    int number = floor->nSeqno + 1;
    // Remembers a repeated floor for the next time the list is made. With 10 floors cleared, floor
    // 9 is kept, while floors 10 and 11 give 0, which lets the list choose the open floor.
    m_mode.SetFloorToFocus(number < m_mode.ClearedFloors() ? number : 0);
    PreLocalStatus::g_SelectStageInfo->nStageIndex = floor->stage;
    PreLocalStatus::g_SelectStageInfo->nRID = number;
    SSSceneManager::AddScreen("ZiVuriPopup_Start_Explore");
}

void ZiVuriScreen_TowerStageList::OnClick_ButtonReward() {
    if (m_mode.IsNormal()) SSSceneManager::PopUp("ZiVuriPopup_TowerReward");
    if (m_mode.IsElement()) SSSceneManager::PopUp("ZiVuriPopup_TowerElementReward");
    // If the send returns false, the popup opens at once. Otherwise the handler for
    // IC_TowerMode_Hard_MyRanking opens it when the reply has come.
    if (m_mode.IsHard() &&
        !NetworkManager::SendPacket_TowerHardMyRanking(HardSeasonNow().IsSettledAt(GetNowGmTimeSecond())))
        ShowHardRewards();
}

void ZiVuriScreen_TowerStageList::OnClick_TowerHardRank() {
    if (!NetworkManager::SendPacket_TowerHardRankingList(HardSeasonNow().IsSettledAt(GetNowGmTimeSecond())))
        SSSceneManager::CheckPopUp("ZiVuriPopup_TowerHardRank");
}

void ZiVuriScreen_TowerStageList::OnClick_ButtonMode() {
    if (!NetworkManager::SendPacket_TowerStageInfo())
        SSSceneManager::CheckPopUp("ZiVuriPopup_TowerStageMode");
}

/// Without an enemy it opens on the decks. Those of the hard tower are kept secret.
void ZiVuriScreen_TowerStageList::ShowFloorInfo(const Ptr<HeroShowData>& enemy) {
    const TowerFloor* floor = m_TowerStageList->Selected();
    if (!floor || !RowOf<DataStage_StageBase>(floor->stage)) return;
    if (m_mode.IsHard())
        return SSSceneManager::PopUp("ZiVuriPopup_TowerStageInfo", List{enemy, floor->stage});
    // Must be set before the request goes out, as ShowClearDecks takes it on the reply. A call
    // without an enemy stores null and so clears an older one.
    selectEnemyData = enemy;
    int key = m_mode.IsElement() ? m_mode.number : UserData::sTowerStageData->nTowerCurrentMonth + 1;
    NetworkManager::SendPacket_TowerModeNormalClearDeck(key, floor->stage);
}

void ZiVuriScreen_TowerStageList::ShowClearDecks() {
    // Taking the enemy out leaves null behind, so a later reply can't show it again.
    Ptr<HeroShowData> enemy = std::exchange(selectEnemyData, nullptr);
    Ptr<TowerStageClearDeckUserDatas> decks = UserData::lTowerStageClearDeckUserData;
    // The values stand in the order in which OnSet of ZiVuriPopup_TowerStageInfo reads them. The
    // last is the tab: 0 when an enemy was tapped, 1 for the decks otherwise.
    if (const TowerFloor* floor = m_TowerStageList->Selected())
        SSSceneManager::PopUp("ZiVuriPopup_TowerStageInfo", List{enemy, floor->stage, decks, enemy ? 0 : 1});
}

void ZiVuriScreen_TowerStageList::OnClick_ButtonHeroPopup() {
    constexpr int OF_ONE_ELEMENT = 2;
    SSSceneManager::PopUp("ZiVuriPopup_HeroList", List{OF_ONE_ELEMENT, m_mode.Element()});
}

void ZiVuriScreen_TowerStageList::OnButtonGameDesc() {
    constexpr std::pair NORMAL{40601, 40602}, HARD{40603, 40604}, ELEMENT{23649, 23650};
    auto [title, rules] = m_mode.IsElement() ? ELEMENT : m_mode.IsHard() ? HARD : NORMAL;
    Explain(title, rules);
}
