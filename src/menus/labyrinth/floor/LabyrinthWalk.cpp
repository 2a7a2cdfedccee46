/*
 * Carries a move from the tap to its result. A tap sends a request, the reply starts MovePlayer,
 * which walks the figure and plays a curse if one came, and OnMapTile_MoveComplete then lets the
 * tile act. When a tile is completed, OnCompleted either refreshes the board or changes the floor
 * through NextFloorMoveEffect. In between, m_isWalking and CheckNextFloorEffectTime keep further
 * taps out. The routines can be cut off at any wait, so OnDisable uses the same flags to restore
 * what they have left half done.
 */
#include "menus/labyrinth/floor/LabyrinthWalk.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "data/item/ShopType.h"
#include "engine/base/Clock.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/GameUI_Notice.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/labyrinth/Labyrinth.h"
#include "menus/labyrinth/floor/LabyCamerashake.h"
#include "menus/labyrinth/floor/LabyrinthBoard.h"
#include "menus/labyrinth/talismans/Talismans.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "net/NetworkManager.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"
#include "net/wire/PacketProtocol.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(LabyrinthWalk, Component)
FIELDS(topPanel, m_doorEffect, curseEffectPanel, TicketEffectObject, toastGroup, toast_text, toast_move_image,
       toast_move_start, toast_move_end, m_nMoveStep, aniTime_curseEffect, toast_move_time)
HANDLERS(OnButton_EditorEfx)
NEEDS(topPanel, curseEffectPanel, TicketEffectObject, toastGroup, toast_move_image, toast_move_start,
      toast_move_end);

namespace {

constexpr float FLOOR_FADE_SECONDS = 0.3f, CURSE_TOAST_SECONDS = 2;
const Color FLOOR_FADE_COLOR{0, 0, 0, 1};

void OnMapTile_Action(const Ptr<LabyrinthTileData>& tile, bool isBattleWon) {
    using enum _tagLABYRINTH_TILE_TYPE;
    switch (tile->nLabyrinthTileType) {
        case NORMAL_WAR:
        case HIGH_WAR:
        case BOSS_WAR:
            // A battle already won opens nothing here; the choice of a reward that may follow it
            // is handled by the caller before this point.
            if (!isBattleWon)
                SSSceneManager::AddScreen("ZiVuriScreen_Labyrinth_HeroDeck", List{tile->nStageIndex});
            return;
        case TALISMAN_SHOP:
            return SSSceneManager::PopUp("ZiVuriPopup_Labyrinth_WanderingTrader", tile);
        case RECORVERY:
            return SSSceneManager::PopUp("ZiVuriPopup_Labyrinth_Check_Recovery", List{tile});
        case REVIVAL:
            return SSSceneManager::PopUp("ZiVuriPopup_Labyrinth_Check_Revival", List{tile});
        case TREASURE_BOX:
            // A treasure box asks nothing and is completed at once, while the tiles around it
            // first open a popup.
            return Labyrinth::Complete(*tile, 1);
        case REMOVE_DEBUFF:
            return SSSceneManager::PopUp("ZiVuriPopup_Labyrinth_Check_Remove_Debuff", List{tile});
        case SECRET_PASSAGE:
            return SSSceneManager::PopUp("ZiVuriPopup_Labyrinth_Check_Secret_Passage", List{tile});
        default:
            return;
    }
}

}  // namespace

void LabyrinthWalk::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    m_board = GetObject().Get<LabyrinthBoard>();
    // The handlers on tiles and figures call tileTapped at the moment of a tap, so it is set here,
    // before a floor is built.
    m_board->tileTapped = Safe([this](int tile) { OnClickRangeMap(tile); });
    OnSuccess(this, IC_Labylinth_Move, &LabyrinthWalk::OnMoved);
    OnReply(this, IC_Labylinth_Complete, &LabyrinthWalk::OnCompleted);
    OnSuccess(this, IC_Labylinth_Reset, &LabyrinthWalk::OnReset);
}

/// Its routines end here; whatever they have covered or hidden must not stay so.
void LabyrinthWalk::OnDisable() {
    // The exchange reads and clears the flag in one step, so the cover is lifted only when a
    // change of floor was really cut off.
    if (std::exchange(m_isChangingFloor, false)) GameUI_Notice::EnableFadeBG(false, FLOOR_FADE_COLOR, 0, 0);
    if (!topPanel->ActiveSelf()) ShowTopUIMenu(true);
    // NextFloorMoveEffect clears m_isWalking before it starts, so only a broken walk or curse gets
    // here. Arrive needs StartLasting because ordinary routines end with this component.
    if (std::exchange(m_isWalking, false)) StartLasting(Arrive());
    for (const Element& effect : {Element(TicketEffectObject), Element(toastGroup), Element(m_doorEffect)})
        SetUI_ActiveSelf(effect, false);
    DestroyChild(curseEffectPanel);
}

/// At the end of a walk that a shop has covered: the board then shows the figure where it went.
Routine LabyrinthWalk::Arrive() {
    // The tile may open a popup or a screen of its own, so it has to wait until the animation of
    // the covering screen is over.
    auto screen = GetObject().FindAbove<SSController>();
    while (!screen->IsAnimEnded) co_await NextFrame();
    OnMapTile_MoveComplete();
}

void LabyrinthWalk::ShowFloor() {
    m_board->MakeStageMapData();
    if (m_board->plan.AwaitsRewardChoice() && Labyrinth::IsSeasonOpen())
        SSSceneManager::CheckPopUp("ZiVuriPopup_Labyrinth_Talisman_Reward", Labyrinth::CurrentTile());
    // Raised last, because listeners such as the lobby's ShowRun read the plan that the board has
    // just taken over.
    changed.Raise();
}

bool LabyrinthWalk::CheckNextFloorEffectTime() const {
    // ShowTopUIMenu(false) hides topPanel for the length of an effect, so a hidden panel serves as
    // the sign of one. The fade is asked for as well, since NextFloorMoveEffect shows the panel
    // again while the screen is still dark.
    return !topPanel->ActiveSelf() || GameUI_Notice::GetFadeBGActive();
}

void LabyrinthWalk::ShowTopUIMenu(bool bShow) {
    bShow ? SSSceneManager::ShowMenu() : SSSceneManager::HideMenu();
    topPanel->SetActive(bShow);
}

void LabyrinthWalk::OnClickRangeMap(int tile) {
    AudioController::PlayEffect("LABYRINTH_ui_click");
    if (m_isWalking || NetworkManager::GetSendingPacket() || CheckNextFloorEffectTime()) return;
    // A tap on the tile where the player already is needs neither ticket nor server. The figure
    // does not walk, and the tile's action runs again, which reopens a popup that was closed.
    if (tile != m_board->plan.Here()) {
        if (SSSceneManager::Instance()) return AskToMove(tile);
        m_board->plan.run->nCurrentlocationTileIndex = tile;  // a scene that is run by itself has no server
    }
    OnMapTile_MoveStart(tile, false);
}

void LabyrinthWalk::AskToMove(int tile) {
    constexpr int NO_TICKET = 40363;
    if (!Labyrinth::PassesDayAndSeason()) return;
    // The count is only checked here, not changed. Without a ticket the shop is offered and no
    // move is sent.
    if (AmountOwned(_tagITEMID::LABYRINTH_TICKET) > 0)
        return void(NetworkManager::SendPacket_LabylinthMove(tile));
    NetworkManager::OfferShop(GetMsg(NO_TICKET), _tagSHOPTYPE::SHOP);
}

/// After the floor comes the curse that the move has brought, if any.
void LabyrinthWalk::OnMoved(int, const List& listParams) {
    constexpr int YOU_ARE_CURSED = 40377;
    // A second entry in the list is the curse that came with the move. Its text is prepared now,
    // but toastGroup is shown only after the walk. If the talisman has no row the text is empty,
    // and the effect plays all the same.
    bool isCursed = listParams.size() > 1;
    if (isCursed) {
        TalismanRow curse =
            Talismans::AsHeld(listParams[1].As<Ptr<LabyrinthTalismanData>>()->nTalismanBaseIndex);
        SetUI_Text(toast_text,
                   curse ? GetMsg(YOU_ARE_CURSED, {curse->excelData.item_name, m_board->CursesLeft()}) : "");
    }
    OnMapTile_MoveStart(m_board->plan.Here(), isCursed);
}

void LabyrinthWalk::OnCompleted(int tileType) {
    using enum _tagLABYRINTH_TILE_TYPE;
    auto type = static_cast<Labyrinth::TileType>(tileType);
    if (type == BOSS_WAR) {
        StartRoutine(NextFloorMoveEffect(Passage::DOOR));
    } else if (type == SECRET_PASSAGE && m_board->plan.Here() == FloorPlan::ENTRY_TILE) {
        // A completed passage changes the floor only when the plan has the player on the entry
        // tile; otherwise it is treated like the remaining tiles below.
        StartRoutine(NextFloorMoveEffect(Passage::FADE));
    } else {
        bool isConquered = m_board->plan.IsConquered();
        // Once the run is conquered this hides the boss, and it must happen before Update_MapMove,
        // which would otherwise still take the boss's tile for occupied.
        if (isConquered) m_board->ShowMapEnemy();
        m_board->Update_MapMove();
        changed.Raise();
        if (isConquered) SSSceneManager::PopUp("ZiVuriPopup_Labyrinth_Conquered");
    }
}

void LabyrinthWalk::OnButton_EditorEfx() {
    OnMapTile_MoveStart(m_board->plan.Here(), true);
}

void LabyrinthWalk::OnMapTile_MoveStart(int tile, bool isCurseEffect) {
    if (!m_board->Has(tile)) return;
    // Only one walk may move the figure. The former one is stopped where it is, and the new one
    // starts from that position.
    SetUI_StopCoroutine(coPlayerMove);
    coPlayerMove = StartRoutine(MovePlayer(tile, isCurseEffect));
}

Routine LabyrinthWalk::MovePlayer(int tile, bool isCurseEffect) {
    m_isWalking = true;
    m_board->Update_MapMove();
    // Without a figure, or when it stands on the tile already, nothing walks and TakeOver sets the
    // position directly.
    if (m_board->Player() && tile != m_board->SelectTile()) co_await WalkTo(m_board->PlaceOf(tile));
    m_board->TakeOver(tile);
    changed.Raise();
    if (isCurseEffect) {
        // Hidden markers keep tiles and figures from being tapped while the curse plays. They
        // return before the tile acts.
        m_board->ShowMarkers(false);
        co_await CurseEffect();
        m_board->ShowMarkers(true);
    }
    // Cleared before the tile acts: its action may open a screen that disables this component, and
    // OnDisable would take a flag still set for a broken walk and run the action a second time.
    m_isWalking = false;
    OnMapTile_MoveComplete();
}

Routine LabyrinthWalk::WalkTo(glm::vec3 target) {
    constexpr float BEFORE_THE_FIRST_STEP = 0.1f;
    Ref<Object> figure = m_board->Player();
    TicketEffectObject->SetPosition(figure->Position());
    TicketEffectObject->SetActive(true);
    co_await Seconds(BEFORE_THE_FIRST_STEP);
    figure->FindIn<Animator>()->SetBool("boolGo", true);
    figure->FindIn<Figure>()->SetLooksLeft(target.x < figure->Position().x);
    // The share is taken of what is left, not of the whole way. At 2 units a second and frames of
    // 0.1 s, a way of 1 unit moves by 0.2 of 1, then by 0.2 of 0.8, which is a share of 0.25. As
    // the step is capped at what is left, the last share is 1 and the figure lands exactly on the
    // target. A distance of 0 skips the loop, so nothing is divided by zero.
    for (float left = glm::distance(figure->Position(), target); left > 0;) {
        float step = std::min(m_nMoveStep * Clock::Delta(), left);
        figure->SetPosition(glm::mix(figure->Position(), target, step / left));
        left -= step;
        co_await NextFrame();
    }
    figure->FindIn<Animator>()->SetBool("boolGo", false);
    figure->FindIn<Figure>()->SetLooksLeft(false);
    TicketEffectObject->SetActive(false);
}

/// The boss casts, the figure is struck, and a line says what it was.
Routine LabyrinthWalk::CurseEffect() {
    constexpr float CASTING = 0.2f;  // of the time
    // Without an effect template the casting is skipped, and only the count and the toast tell of
    // the curse.
    Ref<Object> spell =
        m_board->CurseEffect().empty() ? nullptr : ResManager::GetResPrefab(m_board->CurseEffect());
    if (spell) {
        ShowTopUIMenu(false);
        AudioController::PlayEffect("LABYRINTH_efx_boss_foot_curse");
        AddChild(curseEffectPanel, spell, true)->SetPosition(m_board->PlaceOf(FloorPlan::BOSS_TILE));
        // With the default 3 seconds the blow falls after 0.6 s, and the remaining 2.4 s let both
        // effects play out before they are destroyed together.
        co_await Seconds(aniTime_curseEffect * CASTING);
        if (Ref<Object> figure = m_board->Player()) {
            figure->FindIn<Animator>()->SetTrigger("triggerDamage");
            if (Ref<Object> blow =
                    AddChild(curseEffectPanel, ResManager::GetResPrefab("Ef_debuff_labyrinth"), true))
                blow->SetPosition(figure->Position());
        }
        co_await Seconds(aniTime_curseEffect * (1 - CASTING));
        DestroyChild(curseEffectPanel);
        ShowTopUIMenu(true);
    }
    // The run already holds the new count, but the number on the board changes only now, so that
    // it does not run ahead of the blow.
    m_board->ShowCursesLeft();
    co_await CurseEffect_Toast();
}

/// Its mark flies to the button of the curses.
Routine LabyrinthWalk::CurseEffect_Toast() {
    constexpr float FADING = CURSE_TOAST_SECONDS / 4;
    SetUI_ActiveSelf(toastGroup, true);
    // Transparent before the first frame, so that the toast does not flash up before its fade
    // begins.
    toastGroup->SetAlpha(0);
    // The two fades and the flight run side by side while this routine waits. Of the 2 seconds the
    // first 0.5 fade in, and the fade out starts at 1.5, so the group is hidden just as it ends.
    StartRoutine(FadeInRoutine(0, FADING, toastGroup));
    StartRoutine(FadeOutRoutine(CURSE_TOAST_SECONDS - FADING, FADING, toastGroup));
    // The flight is never longer than the toast, whatever toast_move_time says. Both ends are read
    // again at each step, so the mark follows them if they move.
    StartRoutine(Animate(0, std::min(CURSE_TOAST_SECONDS, toast_move_time), [this](float share) {
        toast_move_image->SetWorldPosition(glm::mix(toast_move_start->WorldPosition(),
                                                    toast_move_end->WorldPosition(),
                                                    glm::smoothstep(0.f, 1.f, share)));
    }));
    co_await Seconds(CURSE_TOAST_SECONDS);
    SetUI_ActiveSelf(toastGroup, false);
}

void LabyrinthWalk::OnMapTile_MoveComplete() {
    const FloorPlan& plan = m_board->plan;
    auto tile = plan.tiles->GetData(plan.Here());
    // Nothing happens on a tile without a record, on one that is already complete, or in a scene
    // run by itself.
    if (!tile || plan.run->nCurrentlocationTileComplete > 0 || !SSSceneManager::Instance()) return;
    if (!Labyrinth::PassesSeasonGuard()) return;
    // A waiting reward goes before the action of the tile, because a tile whose battle is won
    // would open nothing by itself.
    if (plan.AwaitsRewardChoice())
        return SSSceneManager::CheckPopUp("ZiVuriPopup_Labyrinth_Talisman_Reward", tile);
    OnMapTile_Action(tile, plan.run->nCurrentlocationTileIngameComplete > 0);
}

Routine LabyrinthWalk::NextFloorMoveEffect(Passage passage) {
    constexpr float DOOR_SECONDS = 4, IN_THE_DARK = 0.8f;
    // A walk still running would go on moving the figure over the new floor. Its flag is cleared
    // too, since the stopped routine can no longer do so and taps would stay blocked.
    SetUI_StopCoroutine(coPlayerMove);
    m_isWalking = false;
    m_isChangingFloor = true;
    ShowTopUIMenu(false);
    if (passage == Passage::DOOR) {
        AudioController::PlayEffect("LABYRINTH_efx_door");
        SetUI_ActiveSelf(m_board->Boss(), false);
        SetUI_ActiveSelf(m_doorEffect, true);
        GetObject().FindIn<LabyCamerashake>()->LabyrinthShake();
        co_await Seconds(DOOR_SECONDS);
    }
    GameUI_Notice::EnableFadeBG(true, FLOOR_FADE_COLOR, 0, FLOOR_FADE_SECONDS);
    co_await Seconds(FLOOR_FADE_SECONDS);
    SetUI_ActiveSelf(m_doorEffect, false);
    ShowTopUIMenu(true);
    // The floor is rebuilt only after the fade has had its time to cover the screen, so the
    // exchange of tiles and figures is not seen.
    ShowFloor();
    GameUI_Notice::EnableFadeBG(false, FLOOR_FADE_COLOR, IN_THE_DARK, FLOOR_FADE_SECONDS);
    m_isChangingFloor = false;
    // Only a reset shows the talismans, and only if there are any. The routine is a lasting one,
    // so it does not end when this component is disabled.
    if (passage == Passage::RESET && !Talismans::Held(Talismans::Kind::BUFF).empty())
        StartLasting(ShowTalismans());
}

Routine LabyrinthWalk::ShowTalismans() {
    co_await Seconds(1);
    SSSceneManager::PopUp("ZiVuriPopup_Labyrinth_Talisman_RewardList");
}
