/*
 * Runs the phase in which heroes are placed before the fight. Starting it shows the panels and the
 * starting places, holds the enemy team and begins a countdown; a touch or a pause ends the
 * countdown but not the phase. The start button and the countdown both lead to
 * `FinishArrangement`, which clears the display, saves the places and lets the battle begin.
 * Stopping and restarting the mode in between only hides and shows it.
 */
#include "battle/flow/ArrangementManager.h"

#include "battle/camera/BattleView.h"
#include "battle/field/GameManager.h"
#include "battle/field/MapCues.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/MapArrangement.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/BattleStart.h"
#include "battle/flow/ScreenCues.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/input/Input.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/HeroKindMarks.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/guild/GuildPVPDeckData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "ui/overlays/UITouchEffect.h"
#include "util/hero/InstantHero.h"

COMPONENT(ArrangementManager, Component)
FIELDS(m_rfUIPanels, m_rfCounter, m_rfNextRoundArrange, m_rfHeroInfo, m_countIcon, m_autoIcon,
       m_nextRoundArrangeIcon, m_heroElenemt, m_heroClass, m_heroName, m_slotHeroCard)
HANDLERS(OnClickBattleStart, OnClickAutoBattle, OnClickNextRoundArrange);

using UtilFunction::SetUI_ActiveSelf;

static Static<Ref<ArrangementManager>> s_arrangement;

Ref<ArrangementManager> ArrangementManager::GetInstance() {
    return *s_arrangement;
}

void ArrangementManager::OnCreate() {
    *s_arrangement = this;
    // The panels stay hidden until `StartArrangement` shows them.
    ShowArrangeUI(false);
}

void ArrangementManager::OnEnable() {
    Listen(g_Map->OnSelectHex, &ArrangementManager::OnSelectHex);
    Listen(g_Map->ShowHeroInfoUI, &ArrangementManager::ShowHeroInfoUI);
}

void ArrangementManager::OnUpdate() {
    if (!GameManager::GetInstance()->m_bAuto) UITouchEffect::KeepAwake();
    // It can be paused without a touch: by the back key, or while the player was away.
    bool isPaused = Clock::TimeScale() == 0 ||
                    GameManager::GetInstance()->GetGamePlayerStatus() != GamePlayStutas::Arrange;
    // Taps under the waiting sign do not count, as the player cannot be arranging then.
    bool isTouched = (Input::IsDown() || Input::IsReleased()) && !UITouchEffect::IsShowingWaiter();
    if (coArrangeTimer && (isPaused || isTouched)) StopArrangeTimer();
}

// Closes the hero details in both cases, so the panels come back without an old selection.
void ArrangementManager::ShowArrangeUI(bool bActive) {
    for (const Ref<Object>& panel : m_rfUIPanels) panel->SetActive(bActive);
    ShowHeroInfoUI(false);
    DrawTicks();
}

void ArrangementManager::DrawTicks() {
    SetUI_ActiveSelf(m_autoIcon, UserData::m_bSaveIngameAuto);
    SetUI_ActiveSelf(m_nextRoundArrangeIcon, UserData::m_bSaveNextRoundArrange);
}

void ArrangementManager::StartArrangement() {
    // Restarting alone brings back panels and places. The countdown is begun below, so it runs
    // only from here.
    RestartArrangeMode();
    SetUI_ActiveSelf(m_rfNextRoundArrange, GameManager::Mode() == AreaModeType::GuildDungeon);
    g_Show->FreezeEnemyTeam(true);
    BattleView::Arrange(true);
    coArrangeTimer = StartRoutine(RunArrangeTimer());
}

// Clamped to the numbers 1 to 5: the first second of a 6 second countdown shows 5, and the last
// one, where the division gives 0, shows 1.
std::string ArrangementManager::AutomaticSpriteName(int n) {
    return "bg_automatic_nb_" + std::to_string(std::clamp(n, 1, 5));
}

Routine ArrangementManager::RunArrangeTimer() {
    constexpr int64_t MILLISECONDS = 6000;
    SetUI_ActiveSelf(m_rfCounter, true);
    // Measured against a fixed end on the device's clock, so late wake-ups do not add up. The
    // half-second wait only sets how often the number is refreshed: with 2400 ms left it shows 2.
    int64_t end = Clock::DeviceTime() + MILLISECONDS;
    for (int64_t left = MILLISECONDS; left >= 0; left = end - Clock::DeviceTime()) {
        UtilFunction::SetUI_SetImage(m_countIcon, AutomaticSpriteName(static_cast<int>(left / 1000)));
        co_await Seconds(0.5f);
    }
    // Cleared first, because `FinishArrangement` stops the countdown and would otherwise stop the
    // very routine that is calling it.
    coArrangeTimer = nullptr;
    FinishArrangement();
}

void ArrangementManager::StopArrangeTimer() {
    UtilFunction::SetUI_StopCoroutine(coArrangeTimer);
    SetUI_ActiveSelf(m_rfCounter, false);
}

void ArrangementManager::FinishArrangement() {
    // The button and the countdown can both arrive here; once the game has left the `Arrange`
    // status, a further call does nothing.
    if (GameManager::GetInstance()->GetGameReadyStatus() != GameReadyStatus::Arrange) return;
    StopArrangeMode();
    BattleView::Arrange(false);
    g_Show->FreezeEnemyTeam(false);
    g_Screen->ReloadAutoInfo(true);  // a mark on an enemy stays for the automatic play alone
    // Saved before the battle goes on, while the heroes still stand on their starting places.
    SaveSlotOrder();
    BattleStart::GetInstance()->FinishArrangement();
}

// Leaves the game's status alone and saves nothing, so `RestartArrangeMode` can take up the phase
// again.
void ArrangementManager::StopArrangeMode() {
    StopArrangeTimer();
    ShowArrangeUI(false);
    MapArrangement::ClearSelectedRespawnSlot();
    MapArrangement::ClearArrangementHex();
    g_Map->ClearHexOverlayList();
}

void ArrangementManager::RestartArrangeMode() {
    ShowArrangeUI(true);
    MapArrangement::ShowArrangementUnit();
}

static void SaveGuildWarPlaces() {
    constexpr int FIGHTING_DECK = 70002;
    auto deck = UserData::sMyGuildPVPUserData->mGuildPVPDeckData->GetData(FIGHTING_DECK);
    // Starts with zeros, so a deck slot whose hero is not found on a starting place gets 0.
    decltype(deck->aSlotHeroPos) places{};
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) {
        int number = MapArrangement::GetSlotNum(unit->m_sCurHex);
        if (!unit->m_bPlayerTeam || number == MapManager::NO_SLOT) continue;
        // Heroes are matched to deck slots by `m_nHSN`, since their order on the field need not be
        // that of the deck.
        for (size_t slot = 0; slot < places.size(); slot++)
            if (deck->aSlotHeroHSN[slot] == unit->m_nHSN) places[slot] = number;
        // Written inside the loop, so the deck keeps its old places if no hero of the player
        // stands on a starting place.
        deck->aSlotHeroPos = places;
    }
}

void ArrangementManager::SaveSlotOrder() {
    if (GameManager::Mode() == AreaModeType::Guild_PVP_Dungeon) return SaveGuildWarPlaces();
    OrderedMap<int, int> places;
    // Maps the slot a hero began in to the number of the hex he stands on: a hero from slot 2 on
    // hex 5 is saved as 2 to 5.
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit())
        if (unit->m_bPlayerTeam) places.Set(unit->m_nInitSlot, unit->m_sCurHex->m_nRespownNumber);
    int stage = GameManager::GetInstance()->StageIndex();
    UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(stage)->SetSlotOrders(places);
}

void ArrangementManager::OnClickBattleStart() {
    FinishArrangement();
}

void ArrangementManager::OnClickAutoBattle() {
    UserData::m_bSaveIngameAuto = !UserData::m_bSaveIngameAuto;
    // The rest of the screen is told at once; `DrawTicks` covers only this panel.
    g_Screen->ReloadAutoInfo(true);
    DrawTicks();
}

void ArrangementManager::OnClickNextRoundArrange() {
    UserData::m_bSaveNextRoundArrange = !UserData::m_bSaveNextRoundArrange;
    DrawTicks();
}

void ArrangementManager::OnSelectHex(Ref<Hex> hex) {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->FindPlayerByHexPos(hex, true);
    // Tapping an empty hex closes the details.
    ShowHeroInfoUI(static_cast<bool>(unit));
    // The hex may hold only a part of a big unit, so the details are taken from `Whole()`.
    if (unit) UpdateHeroInfoUI(*unit->Whole());
}

void ArrangementManager::ShowHeroInfoUI(bool bActive) {
    SetUI_ActiveSelf(m_rfHeroInfo, bActive);
}

void ArrangementManager::UpdateHeroInfoUI(const PlayerBase& selectUnit) {
    auto row = DataHero_HeroBase::Instance()->GetResource(selectUnit.HeroID());
    // Without a table row the name, card and marks stay as they were.
    if (!row) return;
    UtilFunction::SetUI_Text(m_heroName, row->excelData.name);
    m_slotHeroCard->SetHero(selectUnit.m_sHeroData);
    ShowHeroKindMarks(m_heroElenemt, m_heroClass, selectUnit.HeroID());
}
