/*
 * Runs the lobby of the live arena on two rhythms. OnUpdate works out the ranked window anew and
 * hands it to the time texts, the match button and the check that cancels a search whose hours are
 * over, while Draw fills the record, the ranking and the powers from the stores. Clicks that lead
 * into the arena's features pass a season check before they send a request or open a popup.
 * Session and Room hold the state of search and room that these paths share, and the handlers of
 * replies change it there.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/realtime/LiveArena.h"
#include "menus/realtime/RankedWindow.h"
#include "menus/realtime/ZiVuriPopup_RealTimeArena_Shop.h"
#include "menus/runes/equip/RunePopups.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "menus/shared/ranking/RankRow.h"
#include "menus/shared/ranking/RankingList.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaStore.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "ui/cards/SlotPowerCard.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/hero/HeroChecks.h"

using namespace LiveArena;
using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The door to the live arena: the player's season and the ranking, and the search for an opponent.
class ZiVuriScreen_RealTimeArena_Lobby : public MenuScene, public Leavable {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnUpdate() override;
    Objection OnLeave(Leaving how) override;

protected:
    void Draw() override;

    void OnClick_MatchBtn();
    void OnClick_FriendlyMatchBtn();
    void OnClick_HallOfHonor();
    void OnClick_Shop();
    void OnClick_Rune();
    void OnClick_testDeckButton();  // for whoever works on the draft: it alone, without an opponent

    Ref<Button> m_rankPVPButton;
    Ref<Object> m_rankPVPButtonEffect, m_rankPVPButtonInfo, m_matchingPVPButtonInfo;
    Ref<Label> m_matchingTimeText, m_eventTimeText, m_rankMathEventTimeText;
    Ref<Object> m_eventShopTimeInfo, m_status;
    Ref<Countdown> m_eventShopTimeText;
    Ref<RankingList> m_rankList;
    Ref<Object> m_powerContent, m_noPowers;
    Ref<SlotPowerCard> m_prefabPowerCard;
    Ref<Label> m_myPoint, m_myBattleCount, m_myWinRate, m_myBestRank, m_myBestPoint;
    Ref<HeroPortrait> m_portrait;

private:
    void DrawRecord();
    void DrawRanking();
    void DrawPowers();
    void DrawTimes(const RankedWindow& window);
    void DrawMatchButton(const RankedWindow& window);
    void CancelWhatHasClosed(const RankedWindow& window);

    bool PassesSeason();
    void OnCancelled(int nResult, const List& listParams);
    void OnRoomClosed();

    double m_nextCancel = 0;  // real time before which no search is cancelled unasked
};

COMPONENT(ZiVuriScreen_RealTimeArena_Lobby, MenuScene)
FIELDS(m_rankPVPButton, m_rankPVPButtonEffect, m_rankPVPButtonInfo, m_matchingPVPButtonInfo,
       m_matchingTimeText, m_status, m_eventTimeText, m_rankMathEventTimeText, m_eventShopTimeInfo,
       m_eventShopTimeText, m_rankList, m_powerContent, m_noPowers, m_prefabPowerCard, m_myPoint,
       m_myBattleCount, m_myWinRate, m_myBestRank, m_myBestPoint, m_portrait)
HANDLERS(OnClick_MatchBtn, OnClick_FriendlyMatchBtn, OnClick_HallOfHonor, OnClick_Shop, OnClick_Rune,
         OnClick_testDeckButton)
NEEDS(m_rankPVPButton, m_rankList, m_prefabPowerCard, m_portrait);

namespace {

Ptr<GMEventData> DuelSeason() {
    return UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA);
}

RankedWindow RankedWindowNow() {
    return RankedWindow::At(*UserData::lGMEventDatas, GetNowGmTimeSecond());
}

std::string GoldenTime(int seconds) {
    return Format("<color=#ffe480>{0}</color>", GetRemainTimeStr24(seconds));
}

// State::Matching alone does not tell the kind of search, as a friendly one has that state too;
// the flag narrows it to ranked.
bool IsSearching() {
    return CurState() == State::Matching && Session().bSendRankMatch;
}

/// What stands over the button for ranked duels.
std::string RankedStatus(const GMEventData& season, const RankedWindow& window) {
    constexpr int TIME_LEFT = 22195, OPENS_IN = 22810, RANKED_IS_OVER = 22822, USUAL_WAIT = 22824;
    // The order of these tests decides the text: the countdown to the opening comes first, then
    // the notice that ranked duels are over, and only an open window shows the time left or,
    // during a search, the usual wait.
    if (window.secondsToWait > 0) return GetMsg(OPENS_IN, {GoldenTime(window.secondsToWait)});
    if (!window.IsOpen()) return GetMsg(RANKED_IS_OVER, {season.nValue1});
    if (!IsSearching()) return GetMsg(TIME_LEFT) + " " + GoldenTime(window.secondsLeft);
    const RealTimePVPData& record = *UserData::dMyRealTimePVPData;
    // The average wait is the total time over the number of searches, in whole seconds: 305
    // seconds over 10 searches give 30. No searches yet give 0 instead of a division by zero, and
    // a negative total counts as 0.
    int wait = record.nMatchingCount > 0 ? std::max(0, record.nMatchingWaitTime) / record.nMatchingCount : 0;
    return GetMsg(USUAL_WAIT) + " " + GoldenTime(wait);
}

// Having exactly the least number is enough. A refusal shows its own toast, so callers just
// return.
bool PassesHeroCount() {
    constexpr int TOO_FEW_HEROES = 22852;
    int least = Tuning("c_realtime_arena_prerequisite");
    if (GetOwnHeroIDCount() < least) UIToastMsg::ShowAtAnySpeed(GetMsg(TOO_FEW_HEROES, {least}));
    return GetOwnHeroIDCount() >= least;
}

// One button both starts and cancels. The state is read when this runs, which after a question is
// the moment of the answer and not that of the click.
void ProcessStartMatching() {
    if (CurState() == State::Matching) return Session().SendPacket_CancelPVPMatching();
    Session().SendPacket_StartPVPMatching(true, 0);
}

// The room's own popup closes only when the room is gone; a creator whose guest has left keeps it
// open.
void CloseRoomPopups(bool isRoomGone) {
    SSSceneManager::CheckSceneClose("OpTypedPopup", false);
    SSSceneManager::CheckSceneClose(FRIENDLY, false);
    if (isRoomGone) SSSceneManager::CheckSceneClose(FRIENDLY_ROOM, false);
}

}  // namespace

void ZiVuriScreen_RealTimeArena_Lobby::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    OnReply(this, IC_CancelPVPMatching, &ZiVuriScreen_RealTimeArena_Lobby::OnCancelled);
    OnReply(this, IC_ClosePVPRoom, &ZiVuriScreen_RealTimeArena_Lobby::OnRoomClosed);
}

void ZiVuriScreen_RealTimeArena_Lobby::OnEnable() {
    MenuScene::OnEnable();
    if (CurState() != State::Matching) Session().ResetState();  // a search goes on under another screen
}

void ZiVuriScreen_RealTimeArena_Lobby::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    Session().StayFor(*this);
}

void ZiVuriScreen_RealTimeArena_Lobby::OnUpdate() {
    MenuScene::OnUpdate();
    // One window serves the whole update, so texts, button and cancelling cannot disagree about
    // whether ranked duels are open.
    RankedWindow window = RankedWindowNow();
    DrawTimes(window);
    DrawMatchButton(window);
    CancelWhatHasClosed(window);
}

/// A search goes on under a shop, but not without this screen.
Objection ZiVuriScreen_RealTimeArena_Lobby::OnLeave(Leaving how) {
    // An empty objection lets the player go. Being covered by another screen is allowed even
    // during a search; any other way of leaving is refused with a message while one runs.
    if (how == Leaving::COVERED || CurState() != State::Matching) return {};
    return {GetMsg(NOT_WHILE_MATCHING)};
}

// What it shows

void ZiVuriScreen_RealTimeArena_Lobby::Draw() {
    constexpr int NEW_SEASON = 22853;
    DrawRecord();
    DrawRanking();
    DrawPowers();
    RealTimePVPData& record = *UserData::dMyRealTimePVPData;
    if (record.nUpdateType != RealTimePVPData::SEASON_HAS_BEGUN) return;
    // Cleared before the message is shown, so that a later redraw does not announce the same
    // season again. It is cleared as well when the open popup keeps the message back.
    record.nUpdateType = 0;
    if (!SSSceneManager::IsSceneActive("OpTypedPopup")) Tell(GetMsg(NEW_SEASON));
}

void ZiVuriScreen_RealTimeArena_Lobby::DrawRecord() {
    const RealTimePVPData& record = *UserData::dMyRealTimePVPData;
    // Draws count as matches and so lower the win rate: 6 wins, 3 losses and 1 draw make 10
    // matches and 60.00%. Without matches the rate is 0, which avoids the division.
    int matches = record.nWinCount + record.nLoseCount + record.nDrawCount;
    float rate = matches > 0 ? static_cast<float>(record.nWinCount) / static_cast<float>(matches) * 100 : 0;
    SetUI_TextNumber(m_myPoint, record.nArenaPoint);
    SetUI_TextNumber(m_myBattleCount, matches);
    SetUI_Text(m_myWinRate, Format("{0:f2}%", rate));
    // A best rank of 0 or less means that there is none yet, and shows as a dash.
    SetUI_Text(m_myBestRank, record.nBestRanking > 0 ? Format("{0:#,0}", record.nBestRanking) : "-");
    SetUI_TextNumber(m_myBestPoint, record.nBestPoint);
    m_portrait->Show(UserData::dHeroDatas->GetData(UserData::sCharacterData->DefenderHero));
}

void ZiVuriScreen_RealTimeArena_Lobby::DrawRanking() {
    const RealTimePVPData& record = *UserData::dMyRealTimePVPData;
    Ptr<RankingData> own = UserData::sMyRealTimeArenaRankingData;
    // The player's own row is put together here from the duel record and the account, so it
    // follows the current points even when the ranking list itself is older. This writes into the
    // store's object, not into a copy.
    own->nScore = record.nArenaPoint;
    own->nPlayerExp = record.nPlayerExp;
    own->nHeroIndex = record.nDefenderHeroID;
    own->sName = UserData::sCharacterData->Name;
    own->FindBaseData();
    m_rankList->Show<RankRow>(UserData::lRealTimeArenaRankingData->Datas, &RankRow::SetRank);
    m_rankList->ShowOwn<RankRow>(own, &RankRow::SetRank);
}

void ZiVuriScreen_RealTimeArena_Lobby::DrawPowers() {
    constexpr std::pair<const char*, int> POWERS[] = {{"c_realtime_arena_event_buff_01", 9001},
                                                      {"c_realtime_arena_event_buff_02", 9002},
                                                      {"c_realtime_arena_event_buff_03", 9003}};
    // A power is shown only if its config value is above 0 and its row exists. With the first and
    // third switched on the cards are 9001 and 9003; with none, the notice for an empty list
    // appears instead.
    std::vector<int> powers;
    for (auto [key, power] : POWERS)
        if (DataMain_Config::GetConfigValue(key) > 0 && FindRowOf<DataStage_Empower>(power))
            powers.push_back(power);
    ShowCells(m_powerContent, m_prefabPowerCard, powers, [](SlotPowerCard& card, int power) {
        card.GetObject().SetName(Format("slotPowerCard_{0}", power));
        card.SetCardData(New<SlotPowerShowData>(power));
    });
    SetUI_ActiveSelf(m_noPowers, powers.empty());
}

void ZiVuriScreen_RealTimeArena_Lobby::DrawTimes(const RankedWindow& window) {
    constexpr int RANKING_ENDS_IN = 22816, BETWEEN_SEASONS = 22817;
    auto season = DuelSeason();
    auto ranking = UserData::lGMEventDatas->GetSimpleData(_tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA_RANKING);
    // This is above 0 only when both events exist, so the text below may read the ranking without
    // another check. Without a season the ranking counts as over, even if its own event still
    // runs.
    int left = season && ranking ? GetRemainTime(ranking->nEndDate) : 0;
    SetUI_Text(m_rankMathEventTimeText, left > 0
                                            ? GetMsg(RANKING_ENDS_IN, {ranking->nValue1, GoldenTime(left)})
                                            : GetMsg(BETWEEN_SEASONS));
    SetUI_ActiveSelf(m_status, season != nullptr);
    SetUI_Text(m_eventTimeText, season ? RankedStatus(*season, window) : "");
    SetUI_ActiveSelf(m_eventShopTimeInfo, season != nullptr);
    // This runs at every update, so the countdown is started only when it is not running already;
    // otherwise it would be set anew each time.
    if (season && !m_eventShopTimeText->IsRunning()) m_eventShopTimeText->Until(season->nEndDate);
}

// Brings the button in line with the window and the search at every update, and touches its
// interactable state only when that differs. During a search it counts the time since the room's
// creation upwards: a creation 75 seconds ago gives a remaining time of -75, which is shown as 75.
// A creation time ahead of the clock shows 0.
void ZiVuriScreen_RealTimeArena_Lobby::DrawMatchButton(const RankedWindow& window) {
    // A ranked search that outlasts the window no longer shows as one, even before its cancelling
    // has been answered.
    bool isSearching = window.IsOpen() && IsSearching();
    if (m_rankPVPButton->IsInteractable() != window.IsOpen())
        SetUI_ButtonInteractable(m_rankPVPButton, window.IsOpen());
    SetUI_ActiveSelf(m_rankPVPButtonEffect, window.IsOpen());
    // Must stay before the two calls below: it compares the new state with what is still on
    // screen, and they overwrite that.
    if (GetUI_ActiveSelf(m_matchingPVPButtonInfo) != isSearching) m_rankPVPButton->Renew();
    SetUI_ActiveSelf(m_rankPVPButtonInfo, !isSearching);
    SetUI_ActiveSelf(m_matchingPVPButtonInfo, isSearching);
    if (isSearching)
        SetUI_Text(m_matchingTimeText, GetRemainTimeStr24(std::max(0, -GetRemainTime(Room().nCreateTime))));
}

/// A friendly room outlives the hours of ranked duels; nothing outlives the season.
void ZiVuriScreen_RealTimeArena_Lobby::CancelWhatHasClosed(const RankedWindow& window) {
    constexpr double PATIENCE = 20;  // seconds: a lost connection drops what waits to be sent
    // Once no search is on, the pause is forgotten, so the next search can be cancelled without
    // delay.
    if (CurState() != State::Matching) {
        m_nextCancel = 0;
        return;
    }
    // A ranked search needs the open window, a friendly one only the season.
    bool hasClosed =
        (Session().bSendRankMatch && !window.IsOpen()) || (Session().bSendFriendlyMatch && !DuelSeason());
    if (!hasClosed || Clock::RealTime() < m_nextCancel) return;
    // The state stays Matching until something ends the search, and without this pause every
    // update would send another request. One sent at second 100 allows the next from second 120.
    m_nextCancel = Clock::RealTime() + PATIENCE;
    Session().SendPacket_CancelPVPMatching();
}

// What the player does

/// Out of season it says so, and leads home.
bool ZiVuriScreen_RealTimeArena_Lobby::PassesSeason() {
    constexpr int ARENA_IS_CLOSED = 22863;
    // Refuses without a message here, unlike the missing season below.
    if (CheckSceneWaitKey()) return false;
    if (DuelSeason()) return true;
    // The popups are closed before the change of screen, and only once the player has dismissed
    // the message.
    Tell(nullptr, GetMsg(ARENA_IS_CLOSED), [] {
        SSSceneManager::CloseAllPopUp();
        NetworkManager::GoToScreen("ZiVuriScreen02");
    });
    return false;
}

void ZiVuriScreen_RealTimeArena_Lobby::OnClick_MatchBtn() {
    constexpr int CLOSES_SOON = 22860, SOON = 600;
    RankedWindow window = RankedWindowNow();
    // The season comes first because it has a message of its own; a closed window ends the click
    // silently, and the hero count is checked last. A click that cancels a search goes through the
    // same three checks.
    if (!PassesSeason() || !window.IsOpen() || !PassesHeroCount()) return;
    // Cancelling never asks. Starting asks only in the last ten minutes: with 601 seconds left the
    // search begins at once, with 600 the question comes first.
    if (CurState() == State::Matching || window.secondsLeft > SOON) return ProcessStartMatching();
    Ask(this, GetMsg(CLOSES_SOON), ProcessStartMatching);
}

void ZiVuriScreen_RealTimeArena_Lobby::OnClick_FriendlyMatchBtn() {
    if (!PassesSeason() || !PassesHeroCount()) return;
    // Any running search, ranked or friendly, blocks the popup for friendly duels.
    CurState() == State::Matching ? UIToastMsg::ShowAtAnySpeed(NOT_WHILE_MATCHING)
                                  : SSSceneManager::PopUp(FRIENDLY);
}

void ZiVuriScreen_RealTimeArena_Lobby::OnClick_HallOfHonor() {
    if (PassesSeason()) Session().SendPacket_GetHallOfHonor();
}

void ZiVuriScreen_RealTimeArena_Lobby::OnClick_Shop() {
    if (PassesSeason()) ZiVuriPopup_RealTimeArena_Shop::Open(_tagSHOPTYPE::REALTIMEARENASHOP);
}

// Sets up locally what the draft reads and sends no request. The room is reset before its fields
// are filled, so that nothing of an earlier room remains. The player's own CSN makes them the
// creator, and the time for picking ends at the current time plus the tuned length.
void ZiVuriScreen_RealTimeArena_Lobby::OnClick_testDeckButton() {
    RealTimePVPRoomData& room = LiveArena::Room();
    LiveArena::Session().SetCurState(LiveArena::State::Select_Hero);
    room.ResetData();
    room.nRoomSrl = 1;
    room.nCreatorCSN = UserData::sCharacterData->CSN;
    room.nSelectHeroTime = GetNowGmTimeSecond() + Tuning("c_realtime_arena_hero_pick_time");
    SSSceneManager::AddScreen("ZiVuriScreen_RealTimeArena_Deck");
}

void ZiVuriScreen_RealTimeArena_Lobby::OnClick_Rune() {
    if (!PassesSeason()) return;
    // The current hero takes over the status from the stored hero with the same HSN before the
    // rune popup opens. If either is missing this is skipped, and the popup opens all the same.
    if (auto& current = CurrentHero::selectHero())
        if (auto hero = UserData::dHeroDatas->GetData(current->HSN))
            current->RequestMissionStatus = hero->RequestMissionStatus;
    RunePopups::OpenManagement();
}

// What the server says

void ZiVuriScreen_RealTimeArena_Lobby::OnCancelled(int, const List& listParams) {
    // The first parameter tells two cases apart. If it is false and the player created the room,
    // only the guest has gone and the room lives on; in any other case the room is reset and its
    // popups close. A reply without parameters changes nothing.
    if (listParams.empty()) return;
    bool hasGuestLeft = !listParams[0].As<bool>() && IsCreator();
    CloseRoomPopups(!hasGuestLeft);
    if (!hasGuestLeft) return Room().ResetData();
    // Player 2 becomes a blank record instead of an empty pointer. The ready time is cleared along
    // with it, and the refresh comes after both so that the room is shown in its new state.
    Room().mPlayer2 = New<RealTimePVPData>();
    Room().nReadyTime = 0;
    Session().RefreshFriendlyRoom();
    UIToastMsg::ShowAtAnySpeed(ROOM_IS_GONE);
}

void ZiVuriScreen_RealTimeArena_Lobby::OnRoomClosed() {
    // Unlike a cancelled search, this keeps the room in no case: session and room are both reset,
    // and the room's popup closes even for its creator.
    Session().SetCurState(State::Login);
    Session().ResetState();
    Room().ResetData();
    CloseRoomPopups(true);
    UIToastMsg::ShowAtAnySpeed(ROOM_IS_GONE);
}
