/*
 * Runs a two-phase game as a chain of states. MakeList builds a new board or takes up a hunt that
 * is under way; the start button opens the first arranging, two presses place the heroes, and
 * SendPhase reports to the server. The reply starts PlayPhase1 or PlayPhase2, which both let
 * RunHero show the walk; the first leads to the second arranging, the second back to a new hunt
 * through BeginAnew. m_eventState decides which rows the paths cover, and m_heroColumns must stay
 * filled from the presses until the walk is over.
 */
#include "data/ResManagerMessage.h"
#include "data/main/DataMain_Config.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/sound/Sound.h"
#include "engine/sound/Sounds.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/events/minigames/MiniGamePage.h"
#include "menus/events/minigames/treasure/TreasureHuntMap.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/Tuning.h"
#include "net/WhenFree.h"
#include "net/requests/event/StagedGames.h"
#include "net/wire/PacketProtocol.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The treasure hunt: a stake, and two phases in each of which the player stops an arrow twice, and two
/// heroes climb the ladder from there. Between the phases the game lies with the server, and goes on whenever
/// the page is opened.
class ZiVuriPopup_Event_TreasureHunt : public MiniGamePage {
public:
    ZiVuriPopup_Event_TreasureHunt() : MiniGamePage(_tagGMEVENT_TYPE::EVENTPAGE_TREASURE_HUNT) {}
    void OnCreate() override;

protected:
    void MakeList() override;
    void OnButtonBetting_L() { SetBet(m_nAmplification - 1); }
    void OnButtonBetting_R() { SetBet(m_nAmplification + 1); }
    void OnButtonStart();
    void OnButtonArrange();

    Ref<TreasureHuntMap> m_Map;
    Ref<ClipPlayer> m_Blind;
    Ref<Object> m_bettingPanel, m_tsStart;
    Ref<Label> m_bettingCount, m_AmplificationText;
    Ref<Button> m_ArrangeBtn;
    std::vector<Ref<Object>> m_RewardLists;  // by hero
    Ref<SlotItemCard> m_rewardSlot;

private:
    // The order matters: IsInPhase2 compares with >=, so the states of the second phase must stay
    // last.
    enum class EventState { None, ArrangeHero_1, MoveHero_1, ArrangeHero_2, MoveHero_2 };
    static constexpr int HEROES = 2;

    static const EventTreasureHuntData& Hunt() { return *UserData::sEventTreasureHuntData; }
    bool IsInPhase2() const { return m_eventState >= EventState::ArrangeHero_2; }
    int StartRow() const { return IsInPhase2() ? m_ladder->MiddleRow() : 0; }
    TreasureLadder::Tiles PathOf(int hero) const;

    void BeginAnew();
    void SetBet(int amplification);
    void SetBlind(bool open);
    void StartArrange(EventState state);
    void StopArrange();
    Routine MoveArrow();
    float ArrowSeconds() const;
    void StepArrow();
    void SendPhase();
    void OnResponseEventTreasureHunt_1st(int nResult);
    void OnResponseEventTreasureHunt_2nd(int nResult, const List& listParams);
    Routine PlayPhase1();
    Routine PlayPhase2(Ptr<ListInventoryDatas> won);
    Routine RunHero();
    void AddReward(int hero, int itemID, int amount);
    void ReloadMidtermReward();

    EventState m_eventState = EventState::None;
    std::optional<TreasureLadder> m_ladder;
    int m_nAmplification = 1;
    std::vector<int> m_heroColumns;  // of those who are placed
    // A column, not a lane: even, from 0 to 8.
    int m_nArrowIndex = 0;
    Ptr<RunningRoutine> m_arrow;
    bool m_isBlindOpen = false;
};

COMPONENT(ZiVuriPopup_Event_TreasureHunt, MiniGamePage)
FIELDS(m_Map, m_Blind, m_bettingPanel, m_tsStart, m_bettingCount, m_AmplificationText, m_ArrangeBtn,
       m_RewardLists, m_rewardSlot)
HANDLERS(OnButtonBetting_L, OnButtonBetting_R, OnButtonStart, OnButtonArrange)
NEEDS(m_Map, m_Blind, m_bettingPanel, m_tsStart, m_rewardSlot);

void ZiVuriPopup_Event_TreasureHunt::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    OnReply(this, IC_EventTreasureHunt_1st, &ZiVuriPopup_Event_TreasureHunt::OnResponseEventTreasureHunt_1st);
    OnReply(this, IC_EventTreasureHunt_2nd, &ZiVuriPopup_Event_TreasureHunt::OnResponseEventTreasureHunt_2nd);
}

void ZiVuriPopup_Event_TreasureHunt::MakeList() {
    ShowTickets();
    // A running hunt is left alone: a rebuild would throw away the board and the placed heroes.
    if (m_eventState != EventState::None) return;
    int rows = Tuning("c_treasure_phase1_tile_distance");
    auto chance =
        static_cast<float>(DataMain_Config::GetConfigValue("c_treasure_phase1_connect_tile_probability_1"));
    // A stake of 0 means that no hunt waits for its second phase.
    bool isPending = Hunt().nAmplification != 0;
    m_ladder = isPending ? TreasureLadder::Resume(rows, *Hunt().dBridgeInfo)
                         : TreasureLadder::Generate(rows, chance);
    m_Map->InitMap(*m_ladder);
    m_Map->ScrollTo(isPending ? m_ladder->MiddleRow() : 0, true);
    m_heroColumns.clear();
    // Ends an arrow left from an earlier arranging before StartArrange may start another.
    StopArrange();
    SetBlind(isPending);
    SetBet(1);
    ReloadMidtermReward();
    if (!isPending) return;
    m_Map->SetFinalReward(*m_ladder, Hunt());
    StartArrange(EventState::ArrangeHero_2);
}

void ZiVuriPopup_Event_TreasureHunt::BeginAnew() {
    // MakeList returns early in any other state. If a stake is still recorded, it goes straight to
    // the second arranging instead of the betting.
    m_eventState = EventState::None;
    MakeList();
}

void ZiVuriPopup_Event_TreasureHunt::SetBet(int amplification) {
    int each = Tuning("c_treasure_start_item_amount");
    // At 10 tickets a stake, with 35 tickets and a maximum of 5, most is 3, so asking for 4 gives
    // 3. The test of the cost keeps a cost of 0 from dividing by zero.
    int most = std::min(Tuning("c_treasure_reward_amplification_max"), each > 0 ? Tickets() / each : 0);
    // The stake stays at 1 even when the tickets do not suffice for it, so OnButtonStart has to
    // check them again.
    m_nAmplification = std::max(1, std::min(amplification, most));
    SetUI_TextNumber(m_bettingCount, m_nAmplification * each);
    SetUI_Text(m_AmplificationText, GetMsg("Hunt_Times", {m_nAmplification}));
}

void ZiVuriPopup_Event_TreasureHunt::SetBlind(bool open) {
    m_bettingPanel->SetActive(!open);
    SetUI_ActiveSelf(m_ArrangeBtn, open);
    // The clip plays only when the blind changes, since MakeList calls this on each rebuild.
    if (std::exchange(m_isBlindOpen, open) != open)
        m_Blind->Play(open ? "UIFX_event_treasurehunt_open" : "UIFX_event_treasurehunt_close");
}

void ZiVuriPopup_Event_TreasureHunt::OnButtonStart() {
    constexpr int TOO_FEW_TICKETS = 21630;
    if (m_eventState != EventState::None) return;
    if (Tickets() < m_nAmplification * Tuning("c_treasure_start_item_amount"))
        return UIToastMsg::ShowToolTip(GetMsg(TOO_FEW_TICKETS));
    SetBlind(true);
    AudioController::PlayEffect("EVENT_treasure_hunt_start_01");
    StartArrange(EventState::ArrangeHero_1);
}

// Placing the heroes

void ZiVuriPopup_Event_TreasureHunt::StartArrange(EventState state) {
    constexpr int STOP_THE_ARROW = 21888;
    constexpr float ABOVE_THE_BOARD = 205;
    // Set before the arrow starts, because its row and pace depend on the state.
    m_eventState = state;
    m_heroColumns.clear();
    m_nArrowIndex = 0;
    m_Map->HideHero();
    SetUI_ButtonInteractable(m_ArrangeBtn, true);
    UIToastMsg::ShowToolTip(GetMsg(STOP_THE_ARROW), 2, ABOVE_THE_BOARD);
    m_arrow = StartRoutine(MoveArrow());
}

void ZiVuriPopup_Event_TreasureHunt::StopArrange() {
    SetUI_StopCoroutine(m_arrow);
    m_Map->HideArrow();
    SetUI_ButtonInteractable(m_ArrangeBtn, false);
}

Routine ZiVuriPopup_Event_TreasureHunt::MoveArrow() {
    m_Map->ShowArrow({m_nArrowIndex, StartRow()});
    // Has no end of its own: StopArrange stops it. The pace is asked anew for each step, so it can
    // change once the first hero is placed.
    while (true) {
        co_await RealSeconds(ArrowSeconds());
        StepArrow();
        AudioController::PlayEffect("EVENT_treasure_hunt_select");
    }
}

float ZiVuriPopup_Event_TreasureHunt::ArrowSeconds() const {
    constexpr const char* KEYS[][HEROES] = {
        {"c_treasure_phase1_first_arrow_move", "c_treasure_phase1_second_arrow_move"},
        {"c_treasure_phase2_first_arrow_move", "c_treasure_phase2_second_arrow_move"}};
    // Both indexes are bools used as 0 or 1: the phase picks the pair, and a hero already placed
    // picks the second key.
    return static_cast<float>(DataMain_Config::GetConfigValue(KEYS[IsInPhase2()][!m_heroColumns.empty()]));
}

void ZiVuriPopup_Event_TreasureHunt::StepArrow() {
    // The columns go 0, 2, 4, 6, 8 and back to 0, since (8 + 2) % 10 is 0. Taken ones are stepped
    // over: from 2 with a hero at 4 the arrow goes to 6. At most one is taken while the arrow
    // runs, so the loop ends.
    do m_nArrowIndex = (m_nArrowIndex + 2) % (TreasureLadder::COLUMNS + 1);
    while (std::ranges::count(m_heroColumns, m_nArrowIndex) > 0);
    m_Map->ShowArrow({m_nArrowIndex, StartRow()});
}

void ZiVuriPopup_Event_TreasureHunt::OnButtonArrange() {
    // After the first press the arrow stands on the taken column until its next step. A second
    // press there is ignored, so the two heroes get different lanes.
    if (!m_arrow || std::ranges::count(m_heroColumns, m_nArrowIndex) > 0) return;
    AudioController::PlayEffect("EVENT_treasure_hunt_select_hero");
    m_Map->PlaceHero(static_cast<int>(m_heroColumns.size()), {m_nArrowIndex, StartRow()});
    m_heroColumns.push_back(m_nArrowIndex);
    if (m_heroColumns.size() < HEROES) return;
    StopArrange();
    NetworkManager::SendWhenFree(*this, [this] { SendPhase(); });
}

TreasureLadder::Tiles ZiVuriPopup_Event_TreasureHunt::PathOf(int hero) const {
    // The first phase walks from row 0 to the middle row, the second from there to the final one.
    // The call to at() throws if the hero has not been placed.
    return m_ladder->MakePath({m_heroColumns.at(hero), StartRow()},
                              IsInPhase2() ? m_ladder->FinalRow() : m_ladder->MiddleRow());
}

void ZiVuriPopup_Event_TreasureHunt::SendPhase() {
    // The second phase reports the lanes, 0 to 4, in which the walks end: column 6 becomes 3. A
    // crossing ends in a lane, so the last column is even. The first phase reports the stake and
    // the upper bridges, from which Resume can rebuild the board.
    if (IsInPhase2())
        NetworkManager::SendPacket_EventTreasureHunt_2nd(PathOf(0).back().x / 2, PathOf(1).back().x / 2);
    else
        NetworkManager::SendPacket_EventTreasureHunt_1st(m_nAmplification, *m_ladder->GetSecondHalfBridge());
}

// The runs. A page that did not ask for a reply has no heroes placed, and shows what came of it.

void ZiVuriPopup_Event_TreasureHunt::OnResponseEventTreasureHunt_1st(int nResult) {
    if (nResult != 0 || m_heroColumns.size() < HEROES) return BeginAnew();
    ShowTickets();
    StartRoutine(PlayPhase1());
}

void ZiVuriPopup_Event_TreasureHunt::OnResponseEventTreasureHunt_2nd(int nResult, const List& listParams) {
    if (nResult != 0 || m_heroColumns.size() < HEROES) return BeginAnew();
    StartRoutine(PlayPhase2(listParams.at(0).As<Ptr<ListInventoryDatas>>()));
}

Routine ZiVuriPopup_Event_TreasureHunt::PlayPhase1() {
    // Still counts as the first phase, so both paths start at row 0.
    m_eventState = EventState::MoveHero_1;
    m_Map->SetMidtermReward(*m_ladder, {PathOf(0), PathOf(1)}, Hunt());
    m_Map->SetFinalReward(*m_ladder, Hunt());
    co_await RunHero();
    ReloadMidtermReward();  // also those for which the walk had no tile
    // Clears the hero columns, so it has to wait until the walk is over.
    StartArrange(EventState::ArrangeHero_2);
}

Routine ZiVuriPopup_Event_TreasureHunt::PlayPhase2(Ptr<ListInventoryDatas> won) {
    m_eventState = EventState::MoveHero_2;
    co_await RunHero();
    NetworkManager::ShowRewards(won, Safe([this] { BeginAnew(); }));
}

Routine ZiVuriPopup_Event_TreasureHunt::RunHero() {
    HoldScreen("ZiVuriPopup_Event_TreasureHunt.RunHero");
    co_await Seconds(0.5f);
    AudioController::PlayEffect("EVENT_treasure_hunt_start_02");
    m_tsStart->SetActive(true);
    co_await Seconds(1);
    m_tsStart->SetActive(false);

    Ptr<Sound> steps = Sounds::Play("EVENT_treasure_hunt_move", {.loop = true, .at = &GetObject()});
    auto found = [this](int hero, int itemID, int amount) { AddReward(hero, itemID, amount); };
    // Both heroes walk at the same time, and the loop below waits for the slower one.
    auto first = StartRoutine(m_Map->MoveHero(0, PathOf(0), found)),
         second = StartRoutine(m_Map->MoveHero(1, PathOf(1), found));
    m_Map->ScrollTo(m_ladder->MiddleRow());
    while (first->IsRunning() || second->IsRunning()) co_await NextFrame();
    if (steps) steps->Stop();

    if (IsInPhase2())
        m_Map->PlayHeroes("skill");
    else
        AudioController::PlayEffect("EVENT_treasure_hunt_arrival_mid");
    co_await Seconds(2);
    ReleaseScreen();
}

void ZiVuriPopup_Event_TreasureHunt::AddReward(int hero, int itemID, int amount) {
    Ref<Object> list = m_RewardLists.at(hero);
    Cells::Add(list, m_rewardSlot, list->ChildCount(),
               [=](Object& card, int) { card.Get<SlotItemCard>()->SetItem(itemID, amount); });
}

void ZiVuriPopup_Event_TreasureHunt::ReloadMidtermReward() {
    // Cleared first, since the walk has already added cards for what was found.
    for (auto& list : m_RewardLists) Cells::Clear(list);
    if (Hunt().nAmplification == 0) return;
    for (int hero = 0; auto& finds : {Hunt().dMidtermRewardDatas_1, Hunt().dMidtermRewardDatas_2}) {
        // An ID of 0 or less gets no card.
        for (auto& find : finds->Datas)
            if (find->nValueID > 0) AddReward(hero, find->nValueID, find->nValueNum);
        ++hero;
    }
}
