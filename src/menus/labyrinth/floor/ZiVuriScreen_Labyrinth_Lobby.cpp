/*
 * Lays title, times, marks and buttons over the floor and keeps them in step with the run. Draw
 * only asks LabyrinthWalk for the floor; the walk raises changed when the plan is ready, and
 * ShowRun then fills in the texts from the board's plan. A timer repeats ShowTimes alone, since
 * the clocks go on while the run stands still. Buttons that lead away from the floor do nothing
 * while an effect is playing.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ShopType.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/labyrinth/Labyrinth.h"
#include "menus/labyrinth/floor/LabyrinthBoard.h"
#include "menus/labyrinth/floor/LabyrinthWalk.h"
#include "menus/labyrinth/floor/TalismanStrip.h"
#include "menus/labyrinth/standing/FloorRewards.h"
#include "menus/labyrinth/talismans/Talismans.h"
#include "menus/shared/MenuScene.h"
#include "net/Tuning.h"
#include "net/requests/Request.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"
#include "net/wire/PacketProtocol.h"
#include "ui/popups/Ask.h"
#include "util/stage/LabyrinthPlace.h"
#include "util/stage/Seasons.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The floor on which the player stands. This is what lies over it: title, times and buttons. Beside it
/// `LabyrinthBoard` shows the floor, and `LabyrinthWalk` plays it.
class ZiVuriScreen_Labyrinth_Lobby : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnStartWithoutSceneManager() override { Redraw(); }
    void OnKeyBack() override;

protected:
    // No label is set here: ShowFloor raises changed at its end, and that calls ShowRun.
    void Draw() override { m_walk->ShowFloor(); }
    void OnButton_shop();
    void OnButton_hero() { Open("ZiVuriPopup_Labyrinth_HeroRecovery"); }
    void OnButton_talisman() { Open("ZiVuriPopup_Labyrinth_TalismanList"); }
    void OnButton_Curse() { Open("ZiVuriPopup_Labyrinth_DebuffTalismanList"); }
    void OnButton_FirstReward() { Open("ZiVuriPopup_Labyrinth_Reward"); }
    // Folding touches only the strip, so it is allowed during an effect too.
    void OnButton_extensionBtn() { m_strip->Fold(); }
    void OnButton_ResetBtn();
    void OnButton_rankingBtn();
    void OnButton_HelpBtn() { Labyrinth::ShowHelp(); }

    Ref<TalismanStrip> m_strip;
    Ref<Label> textLabyrinthArea, textLabyrinthPeriod, m_ResetLabyrinthDateText;
    Ref<Object> textLabyrinthInitTitle, textLabyrinthResting, m_ResetLabyrinthDate, m_conquered;
    Ref<Object> uiRewardIndicator, m_talismanListIndicator, m_curseListIndicator;
    Ref<Button> m_ResetLabyrinthBtn;

private:
    bool IsBusy() const { return m_walk->CheckNextFloorEffectTime(); }
    void Open(const std::string& popup);
    void ShowRun();
    void ShowMarks();
    void ShowTimes();
    Routine TimerCoroutine();

    Ref<LabyrinthBoard> m_board;
    Ref<LabyrinthWalk> m_walk;
};

/// Celebrates whoever has beaten the keeper of the last floor.
class ZiVuriPopup_Labyrinth_Conquered : public MenuScene {};

// The popup adds nothing to MenuScene, but it needs a class of its own because LabyrinthWalk opens
// it by this name.
COMPONENT(ZiVuriPopup_Labyrinth_Conquered, MenuScene);
COMPONENT(ZiVuriScreen_Labyrinth_Lobby, MenuScene)
FIELDS(m_strip, textLabyrinthArea, textLabyrinthPeriod, m_ResetLabyrinthDateText, textLabyrinthInitTitle,
       textLabyrinthResting, m_ResetLabyrinthDate, m_conquered, uiRewardIndicator, m_talismanListIndicator,
       m_curseListIndicator, m_ResetLabyrinthBtn)
HANDLERS(OnButton_shop, OnButton_hero, OnButton_talisman, OnButton_Curse, OnButton_FirstReward,
         OnButton_extensionBtn, OnButton_ResetBtn, OnButton_rankingBtn, OnButton_HelpBtn)
NEEDS(m_strip);

void ZiVuriScreen_Labyrinth_Lobby::OnCreate() {
    MenuScene::OnCreate();
    // Board and walk sit on the same object as this screen. They are fetched here because OnEnable
    // already listens to the walk.
    m_board = GetObject().Get<LabyrinthBoard>();
    m_walk = GetObject().Get<LabyrinthWalk>();
}

void ZiVuriScreen_Labyrinth_Lobby::OnEnable() {
    MenuScene::OnEnable();
    Listen(m_walk->changed, &ZiVuriScreen_Labyrinth_Lobby::ShowRun);
    StartRoutine(TimerCoroutine());
}

void ZiVuriScreen_Labyrinth_Lobby::OnKeyBack() {
    // The key is swallowed during an effect, so that the screen is not left halfway through a
    // change of floor.
    if (!IsBusy()) MenuScene::OnKeyBack();
}

void ZiVuriScreen_Labyrinth_Lobby::ShowRun() {
    const FloorPlan& plan = m_board->plan;
    SetUI_Text(textLabyrinthArea, LabyrinthPlace(plan.run->nLabyrinthFloor, plan.GroupOf(plan.Here())));
    SetUI_ActiveSelf(m_conquered, plan.IsConquered());
    m_strip->MakeTalismanList();
    ShowMarks();
    ShowTimes();
}

// Kept apart from ShowRun so that a popup can refresh the marks alone, without the strip being
// built again.
void ZiVuriScreen_Labyrinth_Lobby::ShowMarks() {
    SetUI_ActiveSelf(m_talismanListIndicator, Talismans::HasNew(Talismans::Kind::BUFF));
    SetUI_ActiveSelf(m_curseListIndicator, Talismans::HasNew(Talismans::Kind::DEBUFF));
    SetUI_ActiveSelf(uiRewardIndicator, HasLabyrinthRewardToClaim());
}

void ZiVuriScreen_Labyrinth_Lobby::ShowTimes() {
    const int now = GetNowGmTimeSecond();
    const int untilReset = m_board->plan.run->nNextResetTime - now;
    // In whole seconds, less than 1 and more than 0 exclude each other: at 1 second left the date
    // is shown and the button is locked, at 0 the button opens and the date goes.
    SetUI_ButtonInteractable(m_ResetLabyrinthBtn, untilReset < 1);
    SetUI_ActiveSelf(m_ResetLabyrinthDate, untilReset > 0);
    SetUI_Text(m_ResetLabyrinthDateText, GetRemainTimeStr(untilReset));

    // While the season rests, its notice takes the place of both the title and the period.
    const bool isResting = checkLabyrinthRewardCalulate() > 0;
    SetUI_ActiveSelf(textLabyrinthResting, isResting);
    SetUI_ActiveSelf(textLabyrinthInitTitle, !isResting);
    SetUI_ActiveSelf(textLabyrinthPeriod, !isResting);
    // The period ends before the season does, by the shutdown time: with the end at 1000, a
    // shutdown of 100 and now at 400, 500 seconds are left.
    SetUI_Text(textLabyrinthPeriod,
               GetRemainTimeStr(Seasons::Labyrinth(now).end - Tuning("c_labyrinth_shutdown_time") - now));
}

Routine ZiVuriScreen_Labyrinth_Lobby::TimerCoroutine() {
    for (;;) {
        // Waiting half a second keeps the shown times less than a full second behind. The loop has
        // no end of its own and runs until the routine is stopped.
        co_await Seconds(0.5f);
        ShowTimes();
    }
}

void ZiVuriScreen_Labyrinth_Lobby::Open(const std::string& popup) {
    // A popup can change what counts as new or as still to be claimed, so it is given ShowMarks as
    // a callback.
    if (!IsBusy()) SSSceneManager::PopUp(popup, {}, {}, Safe([this](SSController&) { ShowMarks(); }));
}

void ZiVuriScreen_Labyrinth_Lobby::OnButton_shop() {
    if (!IsBusy() && SSSceneManager::Instance()) NetworkManager::Open_ShopList(_tagSHOPTYPE::LABYRINTH);
}

void ZiVuriScreen_Labyrinth_Lobby::OnButton_ResetBtn() {
    constexpr int LOSE_EVERYTHING = 40350, FROM_THE_FIRST = 1;
    if (IsBusy()) return;
    // When restarting is switched on, the player picks a floor in a popup. Otherwise a question
    // warns first, and only its confirmation sends the reset, from floor 1.
    if (Tuning("c_labyrinth_restart_activate") != 0) return Open("ZiVuriPopup_Labyrinth_Select_Floor");
    Ask(this, GetMsg(LOSE_EVERYTHING), [] { NetworkManager::SendPacket_LabylinthReset(FROM_THE_FIRST); });
}

/// Always a fresh one: the player wants to see what the last step has brought.
void ZiVuriScreen_Labyrinth_Lobby::OnButton_rankingBtn() {
    // The order counts: the daily check is made only when no effect is playing, and the request
    // goes out only if that check returns false.
    if (!IsBusy() && !CheckDailyDataUpdateGotoLobby())
        NetworkManager::SendRequest(PacketProtocol::ECLIENTINTER::CI_Labyrinth_Ranking);
}
