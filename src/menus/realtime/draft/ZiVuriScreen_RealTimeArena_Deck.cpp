/*
 * Runs the screen on which two players draft their teams. The replies registered in OnCreate start
 * each turn through SetSelectTurn, while taps on the hero list or on a team change m_draft; both
 * paths end in Redraw, so list, teams and button follow the draft. OnUpdate reports readiness,
 * drives the clock and, once time is up, completes and sends the player's choice. The screen is
 * left through OnRoomGone, or through OnEnter and its countdown into the battle.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/realtime/LiveArena.h"
#include "menus/realtime/draft/Draft.h"
#include "menus/realtime/draft/SlotDeckInfo.h"
#include "menus/shared/Covered.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/wire/PacketProtocol.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/hero/HeroChecks.h"
#include "util/hero/HeroVoice.h"

using namespace LiveArena;
using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The draft of a duel: both players pick in turns, ban one of the other's heroes and name a leader. The
/// server leads; only it ends the screen, by the battle or by closing the room.
class ZiVuriScreen_RealTimeArena_Deck : public MenuScene, public Leavable {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnUpdate() override;
    Objection OnLeave(Leaving how) override;

protected:
    void Draw() override;
    void OnClick_SelectBtn();

    Ref<HeroItemList> heroItemList;
    Ref<HeroFilter> heroFilter;
    Ref<SlotDeckInfo> slotDeckInfo_Left, slotDeckInfo_Right;
    Ref<HeroPortrait> m_portrait;
    Ref<Object> UIFX_VS_Panel, m_choosing, m_autoChangeInfo, m_waitEnterPVPTime;
    std::vector<Ref<Object>> m_currentPhase;  // lights up each of the three
    Ref<Button> m_selectBtn;
    Ref<Label> m_selectBtnText, m_autoChangeTurnTimeText, m_autoChangeTurnTimerText, m_waitEnterPVPTimerText;
    Ref<Image> m_autoChangeTurnTimeBg;

private:
    void SetSelectTurn(bool isNewPhase, bool isByCreator);
    void OnReady() { SetSelectTurn(true, true); }
    void OnSelected(int nResult, const List& listParams);
    void OnEnter();
    void OnRoomGone();
    Routine Leave();
    Routine EnterPVPGame();

    void CallbackClickItem(const HeroData& hero);
    void OnTeamTapped(bool isOwn, const Ptr<HeroData>& hero);
    void AutoSelectHero();
    void SetHeroSpine(const Ptr<HeroData>& hero);
    void DrawTimer(int seconds);

    Draft m_draft;
    // True while the notice of a disconnected player is up, so that it is hidden once, on the
    // change back, and not on each update.
    bool m_showsAbsence = false;
};

COMPONENT(ZiVuriScreen_RealTimeArena_Deck, MenuScene)
FIELDS(heroItemList, heroFilter, slotDeckInfo_Left, slotDeckInfo_Right, m_portrait, UIFX_VS_Panel, m_choosing,
       m_autoChangeInfo, m_waitEnterPVPTime, m_currentPhase, m_selectBtn, m_selectBtnText,
       m_autoChangeTurnTimeText, m_autoChangeTurnTimerText, m_waitEnterPVPTimerText, m_autoChangeTurnTimeBg)
HANDLERS(OnClick_SelectBtn)
NEEDS(heroItemList, heroFilter, slotDeckInfo_Left, slotDeckInfo_Right, m_portrait, m_selectBtn);

void ZiVuriScreen_RealTimeArena_Deck::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    using Deck = ZiVuriScreen_RealTimeArena_Deck;
    using Hero = HeroItemList::Hero;
    MenuScene::OnCreate();
    OnReply(this, {IC_CancelPVPMatching, IC_ClosePVPRoom}, &Deck::OnRoomGone);
    OnReply(this, IC_SelectPVPHero_Ready, &Deck::OnReady);
    OnReply(this, IC_SelectPVPHero, &Deck::OnSelected);
    OnReply(this, IC_EnterPVPGame, &Deck::OnEnter);
    KeepWhileCovered(*this, {IC_CancelPVPMatching, IC_ClosePVPRoom, IC_SelectPVPHero, IC_EnterPVPGame});

    heroItemList->eAreaModeType = AreaModeType::RealTime_PVPDungeon;
    heroItemList->callbackClickHandler = [this](const Hero& hero) { CallbackClickItem(*hero); };
    // This handler and the next ask m_draft whenever the list calls them, so the list keeps no
    // second copy of the choice; after a change of the draft a Redraw is enough.
    heroItemList->slotChoiceHandler = [this](const Hero& hero) { return m_draft.Holds(hero->HSN); };
    heroItemList->checkDisableHandler = [this](const Hero& hero) { return !m_draft.CanPick(*hero); };
    heroItemList->customHeroData = [](const Hero& hero) { hero->isPassDisable = true; };
    // True for a hero whose row is not meant for the book, or whom IsExceptionHero names. Without
    // heroBaseData the answer is false, and the row is not read through null.
    heroItemList->checkIsSkipFilterData = [](const Hero& hero) {
        return hero->heroBaseData && (!hero->heroBaseData->excelData.book || IsExceptionHero(hero->HeroID));
    };
    heroFilter->Init({heroItemList});
    slotDeckInfo_Left->tapped = [this](const Ptr<HeroData>& hero) { OnTeamTapped(true, hero); };
    slotDeckInfo_Right->tapped = [this](const Ptr<HeroData>& hero) { OnTeamTapped(false, hero); };
}

void ZiVuriScreen_RealTimeArena_Deck::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    Session().StayFor(*this);
    heroItemList->MakeHeroList();
    m_waitEnterPVPTime->SetActive(false);
    // Empties the portrait before the turn is set, because SetSelectTurn leaves it as it is when
    // the other side is picking.
    SetHeroSpine(nullptr);
    SetSelectTurn(true, true);
    AudioController::PlayEffect("QUEUE_popup");
    if (Room().nRoomSrl < 1) OnRoomGone();  // it has closed while this came up
}

// Being covered by another scene raises no objection; any other way of leaving is answered with
// the message.
Objection ZiVuriScreen_RealTimeArena_Deck::OnLeave(Leaving how) {
    if (how == Leaving::COVERED) return {};
    return {GetMsg(NOT_WHILE_PICKING)};
}

void ZiVuriScreen_RealTimeArena_Deck::OnUpdate() {
    MenuScene::OnUpdate();
    // Waits for the opening animation. The call is made again on each update for as long as the
    // state stays Found_Match.
    if (IsAnimEnded && CurState() == State::Found_Match) Session().SendPacket_SelectPVPHeroReady();
    m_autoChangeInfo->SetActive(Draft::IsChoosing());

    bool isAway = Draft::IsChoosing() && Session().nDisconnectUser > 0;
    // The exchange stores the new value and returns the old one, so the notice is hidden just on
    // the update where true turns into false.
    if (std::exchange(m_showsAbsence, isAway) && !isAway) NetworkPVPManager::HideAbsence();
    // Returning here also holds back the clock below: while a player is away, no time is drawn and
    // no choice is made automatically.
    if (isAway) return Session().ShowAbsence(Session().m_nDisconnectionTime);
    if (!Draft::IsChoosing()) return;

    int seconds = GetRemainTime(Room().nSelectHeroTime);
    // A time that has already passed is drawn as 0, while the test below uses the real value.
    // AutoSelectHero may thus be called on several updates in a row, and returns at once on the
    // other side's turn.
    DrawTimer(std::max(0, seconds));
    if (seconds <= 0) AutoSelectHero();
}

// What it shows

void ZiVuriScreen_RealTimeArena_Deck::Draw() {
    constexpr int PICK = 20791, BAN = 22833, NAME_LEADER = 22835;
    slotDeckInfo_Left->Show(m_draft);
    slotDeckInfo_Right->Show(m_draft);
    heroItemList->updateHeroList();
    SetUI_ButtonInteractable(m_selectBtn, m_draft.IsComplete());
    m_choosing->SetActive(!m_waitEnterPVPTime->ActiveSelf());
    if (CurState() == State::WaitPacket) return;  // the phase is still the same

    // The distance from Select_Hero is the index of the light, so the states from there on must be
    // numbered in the order of m_currentPhase. Select_Hero gives 0 and lights the first; a state
    // numbered before it gives a negative phase, which lights none and leaves the button with the
    // text for picking.
    int phase = static_cast<int>(CurState()) - static_cast<int>(State::Select_Hero);
    for (int i = 0; auto& light : m_currentPhase) light->SetActive(i++ == phase);
    m_selectBtnText->SetText(GetMsg(phase <= 0 ? PICK : CurState() == State::Ban_Hero ? BAN : NAME_LEADER));
}

void ZiVuriScreen_RealTimeArena_Deck::DrawTimer(int seconds) {
    constexpr int HURRY = 5, OTHERS_TURN = 22831, PICK_NOW = 22827, BAN_NOW = 22832, LEADER_NOW = 22834;
    // Set before the early return below, since turn or phase can change while the number of
    // seconds stays the same.
    m_autoChangeTurnTimeText->SetText(GetMsg(!Draft::IsMyTurn()                 ? OTHERS_TURN
                                             : CurState() == State::Select_Hero ? PICK_NOW
                                             : CurState() == State::Ban_Hero    ? BAN_NOW
                                                                                : LEADER_NOW));
    std::string shown = std::to_string(seconds);
    // The label itself remembers the last second drawn. OnUpdate calls this far more often than
    // once a second, and without the comparison the sounds below would start anew on each update.
    if (shown == m_autoChangeTurnTimerText->GetText()) return;
    m_autoChangeTurnTimerText->SetText(shown);
    SetUI_ImageEnabled(
        m_autoChangeTurnTimeBg,
        ResManager::GetResSprite(seconds > HURRY ? "Arena_RealTime_time" : "Arena_RealTime_time2"));
    // From 5 down to 1 each second has its tick, and 0 has the closing sound; at 6 and above it is
    // silent.
    if (seconds <= HURRY) AudioController::PlayEffect(seconds > 0 ? "ARENA _5sec" : "FE_start");
}

// Null brings up UIFX_VS_Panel. A hero hides it and also speaks, so each call with a hero is
// heard.
void ZiVuriScreen_RealTimeArena_Deck::SetHeroSpine(const Ptr<HeroData>& hero) {
    m_portrait->Show(hero);
    UIFX_VS_Panel->SetActive(!hero);
    if (hero) PlayHeroVoice(GetHeroVoiceAudioID_RandomLobby(hero->HeroID, hero->HeroCostume));
}

// What the player does

void ZiVuriScreen_RealTimeArena_Deck::CallbackClickItem(const HeroData& hero) {
    // When Toggle changes nothing there is neither sound nor redraw. After a change, Holds tells
    // which way it went: true means the hero was added. A removal leaves the portrait alone.
    if (!m_draft.Toggle(hero)) return;
    bool isAdded = m_draft.Holds(hero.HSN);
    AudioController::PlayEffect(isAdded ? "QUEUE_slot_add" : "QUEUE_slot_remove");
    // The portrait takes a Ptr and only a reference is at hand, hence the clone.
    if (isAdded) SetHeroSpine(hero.Clone());
    Redraw();
}

void ZiVuriScreen_RealTimeArena_Deck::OnTeamTapped(bool isOwn, const Ptr<HeroData>& hero) {
    // A tap on an own hero that the draft still holds goes the same way as a tap in the list, and
    // so takes the hero back. The hero must not be null here, as it is read at once.
    if (isOwn && m_draft.Holds(hero->HSN)) return CallbackClickItem(*hero);
    if (!m_draft.Point(isOwn, hero)) return;
    AudioController::PlayEffect(isOwn ? "QUEUE_slot_add" : "REQUEST_satisfy");
    Redraw();
}

// AutoSelectHero ends here as well, so a choice made by hand and one made by the clock are sent
// alike.
void ZiVuriScreen_RealTimeArena_Deck::OnClick_SelectBtn() {
    m_draft.Send();
    Redraw();
}

void ZiVuriScreen_RealTimeArena_Deck::AutoSelectHero() {
    if (!Draft::IsMyTurn()) return;
    // Has to run before listHeroShow is read: the candidates are the heroes the list shows, so one
    // held back by the filter could not be chosen.
    if (CurState() == State::Select_Hero) heroFilter->InitHeroFilter();
    std::vector<Ptr<HeroData>> listed;
    for (auto& hero : heroItemList->listHeroShow)
        if (hero->HSN > 0) listed.push_back(hero);
    m_draft.Complete(listed);
    OnClick_SelectBtn();
}

// What the server says

void ZiVuriScreen_RealTimeArena_Deck::OnSelected(int, const List& listParams) {
    // The first two values of the reply are isNewPhase and isByCreator, in this order.
    SetSelectTurn(listParams.at(0).As<bool>(), listParams.at(1).As<bool>());
    AudioController::PlayEffect("REQUEST_popup");
}

// Outside Select_Hero the portrait is emptied. During picking it changes only when the player's
// turn begins, and on the other's turn the last hero stays in view.
void ZiVuriScreen_RealTimeArena_Deck::SetSelectTurn(bool isNewPhase, bool isByCreator) {
    m_draft.Begin(isNewPhase, isByCreator);
    if (CurState() != State::Select_Hero) {
        SetHeroSpine(nullptr);
    } else if (Draft::IsMyTurn()) {  // who has just been picked by the other side
        SetHeroSpine(Draft::LastPick());
    }
    if (Draft::IsMyTurn()) AudioController::PlayEffect("QUEUE_slot_remove");
    Redraw();
}

void ZiVuriScreen_RealTimeArena_Deck::OnRoomGone() {
    // The exchange also clears the flag, so a later call does not hide the notice a second time.
    if (std::exchange(m_showsAbsence, false)) NetworkPVPManager::HideAbsence();
    // Comes before Leave is started, so that Leave is not among the routines being stopped.
    StopAllRoutines();
    Session().SetCurState(State::Login);
    Room().ResetData();
    m_waitEnterPVPTime->SetActive(false);
    StartLasting(Leave());
}

// The room can close while the screen is still coming up, as OnSet checks, so the closing waits
// for the opening animation.
Routine ZiVuriScreen_RealTimeArena_Deck::Leave() {
    while (!IsAnimEnded) co_await NextFrame();
    SSSceneManager::CloseAllPopUp();
    Close();
    UIToastMsg::ShowAtAnySpeed(ROOM_IS_GONE);
}

void ZiVuriScreen_RealTimeArena_Deck::OnEnter() {
    if (m_waitEnterPVPTime->ActiveSelf()) return;  // it is told again after a lost connection
    // The active panel doubles as the sign that the countdown has begun, which the test above
    // relies on; OnSet and OnRoomGone reset it. It is set before SetSelectTurn because Draw hides
    // m_choosing by it.
    m_waitEnterPVPTime->SetActive(true);
    SetSelectTurn(true, true);
    StartLasting(EnterPVPGame());
}

Routine ZiVuriScreen_RealTimeArena_Deck::EnterPVPGame() {
    constexpr int SECONDS = 5;
    // Runs through 5, 4, 3, 2, 1 and 0 with a wait of one second after each, so the battle starts
    // about six seconds after OnEnter.
    for (int counter = SECONDS; counter >= 0; --counter) {
        AudioController::PlayEffect(counter > 0 ? "ARENA _5sec" : "FE_start");
        m_waitEnterPVPTimerText->SetText(std::to_string(counter));
        SetUITween_ResetPlay(m_waitEnterPVPTimerText);
        co_await RealSeconds(1);
    }
    SSSceneManager::CloseAllPopUp();
    // The callback asks of the session for the loading scene what OnSet asked for this screen.
    BattleEntry::StartVersus(BattleEntry::BattleChoice(REALTIME_ARENA_STAGE), {},
                             [](SSController& loading) { Session().StayFor(loading); });
}
