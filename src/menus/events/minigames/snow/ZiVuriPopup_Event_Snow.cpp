/*
 * Counts snowball throws on the client and draws each as a flying ball. After a short pause it
 * sends them as one batch. A tap goes through OnButtonTouch into m_batch, then OnSendPacket locks
 * touches and SendBatch hands the batch over. The reply redraws the page from the stored snow
 * data, shows the reward for a second and unlocks touches again. CanTouch is the lock these steps
 * share, and m_batch feeds the shown tickets and the choice of shot. Beside this, OnUpdate watches
 * for a new season and asks the server for a reset.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AppState.h"
#include "framework/AudioController.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "framework/values/TextHelpers.h"
#include "menus/events/minigames/MiniGamePage.h"
#include "menus/events/minigames/snow/SlotGaugeCard.h"
#include "menus/events/minigames/snow/SnowRankingSummary.h"
#include "menus/events/minigames/snow/SnowToy.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "net/Tuning.h"
#include "net/WhenFree.h"
#include "net/requests/event/StagedGames.h"
#include "net/wire/PacketProtocol.h"
#include "state/event/EventSnowData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "ui/popups/Ask.h"
#include "util/event/EventCalendar.h"
#include "util/stage/Seasons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The snowball fight. Throws that follow each other closely are counted here and sent as one batch.
class ZiVuriPopup_Event_Snow : public MiniGamePage {
public:
    ZiVuriPopup_Event_Snow() : MiniGamePage(_tagGMEVENT_TYPE::EVENTPAGE_SNOW) {}
    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override { AskForRanking(); }
    void OnDisable() override;
    void OnUpdate() override;

protected:
    void MakeList() override;
    void OnButtonTouch();
    void OnButtonNormal() { ChooseShot(false); }
    void OnButtonPower() { ChooseShot(true); }
    void OnButtonRankingAndRewardInfo() { SSSceneManager::PopUp("ZiVuriPopup_ThrowEventRank"); }
    void OnButtonInfo();

    Ref<ZP_Event_Snow_Game> SnowGame;
    Ref<ZP_Event_Snow_UnitControll> m_SpineControll;
    Ref<SnowRankingSummary> m_Ranking;
    Ref<Label> m_NormalButtonText, m_PowerButtonText, m_SeasonText, m_CurScoreText, m_CurRequireScoreText;
    Ref<Countdown> m_RemainSeasonTimeText;
    Ref<Object> m_NormalCheck, m_PowerCheck;
    Ref<SlotGaugeCard> m_SlotGaugeCard;  // the template; its parent is as high as the gauge
    Ref<Slider> m_Gauge;
    Ref<Object> m_RewardPanel;
    Ref<Image> m_RewardIcon;
    Ref<Label> m_RewardCnt, m_RewardScore, m_RewardCriticalScore;

private:
    void AskForRanking() { NetworkManager::SendWhenFree(*this, NetworkManager::SendPacket_EventSnowRanking); }
    void ChooseShot(bool isPower);
    void ShowLadder();
    void ShowSeason();
    void OnSendPacket();
    void SendBatch();
    void OnResponseEventSnow(int nResult, const List& listParams);
    Routine UpdateData(Ptr<SnowHits> hits);
    void OnResponseEventSnowReset();
    static bool IsTelling() { return SSSceneManager::IsSceneActive("OpTypedPopup"); }

    SnowRules::Batch m_batch;  // not yet sent
    // Goes false once the unsent damage reaches the ladder's end, and while a batch is on its way.
    // A failed reply, the end of UpdateData or a fresh OnEnable sets it true again.
    bool CanTouch = true;
    int nLastRequire = 0;  // the score that ends the ladder
    // Starts at -1, so that the first MakeList finds a difference and shows the boss.
    int curElement = -1;
    bool isCheckSeason = false;  // it has told of the new one
    // Set by a successful reply and used up by the next ShowLadder, so that other redraws set the
    // gauge without the animation.
    bool isGaugeEffectOn = false;
};

COMPONENT(ZiVuriPopup_Event_Snow, MiniGamePage)
FIELDS(SnowGame, m_SpineControll, m_Ranking, m_NormalButtonText, m_PowerButtonText, m_SeasonText,
       m_CurScoreText, m_CurRequireScoreText, m_RemainSeasonTimeText)
FIELDS(m_NormalCheck, m_PowerCheck, m_SlotGaugeCard, m_Gauge, m_RewardPanel, m_RewardIcon, m_RewardCnt,
       m_RewardScore, m_RewardCriticalScore)
HANDLERS(OnButtonTouch, OnButtonNormal, OnButtonPower, OnButtonRankingAndRewardInfo, OnButtonInfo)
NEEDS(SnowGame, m_SpineControll, m_Ranking, m_RemainSeasonTimeText, m_SlotGaugeCard, m_Gauge, m_RewardPanel);

void ZiVuriPopup_Event_Snow::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    constexpr int DAMAGE_RANGE = 21616;
    // Only the first batch draws its seed here; later ones come from Next().
    m_batch.seed = Random::Range(0, SnowRules::TABLE_ROWS);
    SetUI_Text(m_NormalButtonText, GetMsg(DAMAGE_RANGE, {Tuning("c_normal_shot_min_damage"),
                                                         Tuning("c_normal_shot_max_damage")}));
    SetUI_Text(m_PowerButtonText,
               GetMsg(DAMAGE_RANGE, {Tuning("c_power_shot_min_damage"), Tuning("c_power_shot_max_damage")}));
    // This handler gets the result code, as it has to unlock touches after a failure, too. The
    // reset below is handled only on success.
    OnReply(this, IC_EventSnow, &ZiVuriPopup_Event_Snow::OnResponseEventSnow);
    OnSuccess(this, IC_EventSnowReset, &ZiVuriPopup_Event_Snow::OnResponseEventSnowReset);
}

void ZiVuriPopup_Event_Snow::OnEnable() {
    MiniGamePage::OnEnable();
    CanTouch = true;  // what was to allow it again has ended with the page
}

/// The throws of the last moment count, too.
void ZiVuriPopup_Event_Snow::OnDisable() {
    MiniGamePage::OnDisable();
    // Sends at once instead of waiting through SendWhenFree, because the page is ending and its
    // delayed call can't be relied on any more.
    if (m_batch.Throws() > 0 && !isShuttingDown()) SendBatch();
}

// Redraws everything from the stored data, yet counts in the throws not yet sent: with 3 of them
// at a cost of 2, ShowTickets gets 6.
void ZiVuriPopup_Event_Snow::MakeList() {
    ShowTickets(m_batch.Throws() * SnowRules::CostOf(m_batch.isPower));
    ChooseShot(m_batch.isPower);
    ShowLadder();
    ShowSeason();
    int element = UserData::sEventSnowData->nElement;
    // The exchange stores the new element and returns the old one, so a redraw with the same
    // element leaves the boss alone.
    if (std::exchange(curElement, element) != element) m_SpineControll->ShowBoss(element);
    m_Ranking->UpdateRankingInfo();
}

void ZiVuriPopup_Event_Snow::ChooseShot(bool isPower) {
    // A batch has a single isPower for all its throws, so the shot can't change until the current
    // throws are sent. The check marks then stay as they are, which still fits the batch.
    if (m_batch.Throws() > 0) return;
    m_batch.isPower = isPower;
    SetUI_ActiveSelf(m_NormalCheck, !isPower);
    SetUI_ActiveSelf(m_PowerCheck, isPower);
}

void ZiVuriPopup_Event_Snow::ShowLadder() {
    int score = UserData::sEventSnowData->nScore;
    auto steps = SnowRules::LadderOf(UserData::sEventSnowData->nElement);
    // The last step's Boss_HP is taken as the top of the gauge, so the steps must come in rising
    // order. An element without steps gives 0, and OnButtonTouch then refuses to throw.
    nLastRequire = steps.empty() ? 0 : steps.back()->Boss_HP;
    Ref<Object> panel = m_SlotGaugeCard->GetObject().Parent();
    ShowCells(panel, m_SlotGaugeCard, steps, [&](SlotGaugeCard& card, const DataItem_Event_Throw::Row* step) {
        card.SetCardData(step->Reward_item, step->Reward_amount,
                         score < step->Boss_HP ? _tagQUESTSTATUS::PROGRESS : _tagQUESTSTATUS::FINISH,
                         step != steps.back(), GetNumberComma(step->Boss_HP));
        // Cards stand at their share of the panel's height: with a last step of 1000, a step of
        // 250 on a panel 400 high sits 100 above the lower edge. The max keeps a last step of 0
        // from dividing by zero.
        float share = static_cast<float>(step->Boss_HP) / static_cast<float>(std::max(nLastRequire, 1));
        card.GetObject().SetPosition({0, panel->LocalRect().min.y + panel->Size().y * share, 0});
    });

    m_Gauge->SetMax(static_cast<float>(nLastRequire));
    if (std::exchange(isGaugeEffectOn, false))
        StartRoutine(UnitHPGaugeRoutine(0, 0.8f * Clock::TimeScale(), m_Gauge, static_cast<float>(score)));
    else
        m_Gauge->SetValue(static_cast<float>(score));
    SetUI_TextNumber(m_CurScoreText, score);
    SetUI_Text(m_CurRequireScoreText, "/ " + GetNumberComma(nLastRequire));
}

/// A season ends with a while in which its ranks are counted.
void ZiVuriPopup_Event_Snow::ShowSeason() {
    constexpr int SEASON_ENDS_IN = 21615, SEASON_IS_COUNTED = 21633;
    auto [number, end] = Seasons::ThrowEvent(GetNowGmTimeSecond());
    // Without a season the texts and the countdown stay as they were.
    if (number < 1) return;
    // While ranks are counted, the text shows the season's number within this event: season 12 of
    // an event that began with season 10 is shown as 3, and never less than 1.
    bool isCounted = checkThrowEventRewardCalulate() > 0;
    SetUI_Text(m_SeasonText, isCounted
                                 ? GetMsg(SEASON_IS_COUNTED,
                                          {std::max(1, number - GetThrowEventSeasonFromEventStartTime() + 1)})
                                 : GetMsg(SEASON_ENDS_IN));
    // The countdown calls this method again when it runs out, which moves the display to the next
    // phase. With an end of 1000 and a shutdown time of 300 it first runs to 700, then to 1001,
    // one second past the end.
    m_RemainSeasonTimeText->Until(isCounted ? end + 1 : end - Tuning("c_arena_shutdown_time"),
                                  Safe([this] { ShowSeason(); }));
}

void ZiVuriPopup_Event_Snow::OnUpdate() {
    constexpr int NEW_SEASON = 21634;
    int stored = UserData::sEventSnowData->nSeason;
    // Runs every frame, so it gives up early unless the stored season is a real one and older than
    // the current one. While another message is open the check is only put off, since
    // isCheckSeason is still false.
    if (isCheckSeason || stored < 1 || stored >= GetThrowEventSeason() || IsTelling() ||
        SSSceneManager::CheckSceneWaitKey())
        return;
    // Set before telling, or the following frames would tell again. Only the reset's reply clears
    // it.
    isCheckSeason = true;
    // With the event itself over there is no season to reset to, so the event popup closes
    // instead.
    if (!Scheduled()) return SSSceneManager::CheckSceneClose("ZiVuriPopup_Event");
    Tell(this, GetMsg(NEW_SEASON),
         [this] { NetworkManager::SendWhenFree(*this, NetworkManager::SendPacket_EventSnowReset); });
}

void ZiVuriPopup_Event_Snow::OnResponseEventSnowReset() {
    isCheckSeason = false;
    MakeList();
    AskForRanking();
}

void ZiVuriPopup_Event_Snow::OnButtonTouch() {
    constexpr int TOO_FEW_TICKETS = 21630;
    constexpr float QUIET_SECONDS = 0.5f;
    // An nLastRequire of 0 means that there is no ladder to throw at.
    if (!CanTouch || nLastRequire <= 0 || IsTelling()) return;
    if (checkThrowEventRewardCalulate() > 0) return Tell(GetMsg(SnowRankingSummary::BEING_COUNTED));
    // The price covers all unsent throws plus this one, as the server hasn't charged them yet:
    // with 4 waiting at a cost of 1, a fifth needs 5 tickets.
    int cost = (m_batch.Throws() + 1) * SnowRules::CostOf(m_batch.isPower);
    if (Tickets() < cost) return Tell(GetMsg(TOO_FEW_TICKETS));
    auto hit = m_batch.Throw();
    // A hit without damage ends the tap here, with no ball, no sound and no send.
    if (hit.damage == 0) return;

    ShowTickets(cost);
    AudioController::PlayEffect("EVENT_snow_atk");
    SnowGame->SnowballFire(hit, m_batch.isPower);
    // Stops throwing once the ladder's end is reached: a score of 900 and 100 unsent damage
    // against 1000 allow no further ball until the reply.
    CanTouch = UserData::sEventSnowData->nScore + m_batch.Damage() < nLastRequire;
    CallLater("OnSendPacket", QUIET_SECONDS, [this] { OnSendPacket(); });
}

void ZiVuriPopup_Event_Snow::OnSendPacket() {
    // Locked before the wait for a free connection, so that the batch can't grow while it waits.
    CanTouch = false;
    NetworkManager::SendWhenFree(*this, [this] { SendBatch(); });
}

void ZiVuriPopup_Event_Snow::SendBatch() {
    // Next() is worked out from the old batch before the exchange replaces it; the old one is what
    // gets sent.
    NetworkManager::SendPacket_EventSnow(std::exchange(m_batch, m_batch.Next()), nLastRequire);
}

void ZiVuriPopup_Event_Snow::OnResponseEventSnow(int nResult, const List& listParams) {
    // Has to be set before MakeList, whose ShowLadder reads and clears it.
    isGaugeEffectOn = nResult == 0;
    MakeList();
    // After a failure touches are allowed at once; after a success UpdateData allows them when the
    // reward has been shown. The parameters are read only on success.
    CanTouch = nResult != 0;
    if (nResult != 0) return;
    StartRoutine(UpdateData(listParams.at(0).As<Ptr<SnowHits>>()));
    AskForRanking();  // while the hits are shown: the player's rank has changed with them
}

// Takes the pointer by value, so that the hits stay alive while the routine is suspended.
Routine ZiVuriPopup_Event_Snow::UpdateData(Ptr<SnowHits> hits) {
    auto showScore = [](const Ref<Label>& text, int score) {
        constexpr int POINTS_GAINED = 21624;
        SetUI_ActiveSelf(text, score > 0);
        SetUI_Text(text, GetMsg(POINTS_GAINED, {score}));
    };
    showScore(m_RewardScore, hits->afterScore);
    showScore(m_RewardCriticalScore, hits->afterCriticalScore);
    SetUI_TextNumberMark(m_RewardCnt, hits->item->Amount);
    ShowItemIcon(m_RewardIcon, hits->item->ItemID);
    m_RewardPanel->SetActive(true);
    co_await Seconds(1);
    m_RewardPanel->SetActive(false);
    CanTouch = true;
}

void ZiVuriPopup_Event_Snow::OnButtonInfo() {
    constexpr int HOW_IT_WORKS = 21547, WINTER_RULES = 21623, RULES = 21858;
    // The page also serves events under other prefab names, and those get the other rules text.
    bool isOfWinter = NetworkManager::GetEventPrefabName(Type()) == "Event_Snow";
    Explain(HOW_IT_WORKS, isOfWinter ? WINTER_RULES : RULES);
}
