/*
 * Decides whether a released pointer was a tap, which hex it meant, and what that tap does in the
 * present state of the game. OnRelease drops swipes and taps on covered parts; MeantAt weighs
 * figures against the fields behind them; Tap then marks an automatic target, shows information,
 * arranges heroes or gives an order. Orders go straight to HexOrders, except in a live battle,
 * where they travel through the server first. The choice of hex depends on the movable and
 * attackable marks, so these must be up to date when a tap arrives.
 */
#include "battle/terrain/HexTap.h"

#include "battle/camera/InGameCamera.h"
#include "battle/field/GameManager.h"
#include "battle/field/MapCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/TurnManager.h"
#include "battle/field/map/MapArrangement.h"
#include "battle/field/map/MapManager.h"
#include "battle/terrain/HexOrders.h"
#include "battle/terrain/HudCover.h"
#include "engine/board/BoardCamera.h"
#include "engine/board/BoardCollider.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/Logging.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/pvp/NetworkPVPManager.h"
#include "state/UserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "ui/overlays/UITouchEffect.h"

COMPONENT(HexTap, Component);

namespace {

bool IsMapCovered() {
    return SSSceneManager::CheckSceneWaitKey() || UITouchEffect::IsShowingWaiter() ||
           SSSceneManager::IsSceneActive("ZiVuriPopup_Chatting") ||
           SSSceneManager::IsSceneActive("ZiVuriPopup_IngamePause");
}

/// At most one enemy is marked; a tap on it, or on anything else, takes the mark away.
void MarkAutoTarget(const Ref<Hex>& hex) {
    Ref<PlayerBase> before;
    for (auto& unit : PlayerManager::GetAllUnit()) {
        // Resets every unit's points, whatever their value, but only the marked one has an effect
        // to take down.
        if (std::exchange(unit->m_nTargetPoint, 0) != PlayerBase::AUTO_TARGET_POINT) continue;
        before = unit;
        g_Map->showAutoTargetEffect(unit, false);
    }
    Ref<PlayerBase> tapped = PlayerManager::GetInstance()->FindPlayerByHexPos(hex, true);
    // The mark of `before` is already gone, so returning here is what makes a second tap on the
    // same enemy remove it.
    if (!tapped || tapped->m_bPlayerTeam || tapped == before) return;
    tapped->m_nTargetPoint = PlayerBase::AUTO_TARGET_POINT;
    g_Map->showAutoTargetEffect(tapped, true);
}

/// In a live battle a tap counts only when the server sends it back.
void SendTapToServer(const Ref<Hex>& hex, const PlayerBase& unit) {
    Ref<NetworkPVPManager> arena = NetworkPVPManager::GetInstance();
    if (!arena || !unit.IsAwaitingOrders() || TurnManager::GetInstance()->m_nCurAutoChangeTurnTime <= -1)
        return;
    if (!arena->PlayOn()) return UtilFunction::Log(arena->LocksText());

    const bool endsTurn = HexOrders::IsPassAction(hex, unit);
    // Set before the packet leaves, so the lock is in place while the answer is still on its way.
    if (endsTurn) arena->SetTurnOverLock(true);
    RealTimePVPActionData action;
    action.nPVPActiontNum = UserData::dRealTimePVPRoomData->nCurrentActionNumer;
    action.nCSN = UserData::CSN;
    action.eActionType = endsTurn ? _tagRealTimePVPAction::PLAY_PASS : _tagRealTimePVPAction::PLAY;
    // The place on the map is sent, not the pixels, because these depend on the view of each
    // client.
    action.TouchPoint = hex->m_sMapPos;
    arena->SendPacket_RealTimeAction(action);

    // The action has already been sent; an indicator that is still showing only holds back the
    // sound and a second indicator.
    if (OverlayManager::IsActiveWayPointIndicator()) return;
    AudioController::PlayEffect("QUEUE_slot_add");
    OverlayManager::ShowWayPointIndicator(hex);
}

// Taps on the opponent's turn or during automatic play end here, before anything is sent or
// carried out.
void GiveTappedOrder(const Ref<Hex>& hex) {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    if (!hex->IsWalkable() || !unit || unit->GetAutoState() || !unit->CheckPlayControlTeam()) return;
    if (GameManager::Mode() == AreaModeType::RealTime_PVPDungeon)
        SendTapToServer(hex, *unit);
    else
        HexOrders::Give(hex, *unit);
}

bool AreOrdersGiven() {
    const GameManager& game = *GameManager::GetInstance();
    return game.GetGamePlayerStatus() == GamePlayStutas::Play && !game.m_bAuto;
}

/// While orders are given, only those whom the selected skill can strike or help.
bool CanBeChosen(const PlayerBase& unit) {
    // Outside of that, for example while heroes are arranged, everyone can be chosen.
    return !AreOrdersGiven() || unit.m_sCurHex->m_bAttackable;
}

/// Whether the unit on turn can go there.
bool IsGoal(const Ref<Hex>& hex) {
    // Relies on IsFree to refuse an empty field, since FieldAt may find none and the mark is read
    // right after.
    return AreOrdersGiven() && MapManager::IsFree(hex) && hex->m_bMovable;
}

// Looks through figures: a hit on anything without a Hex is skipped.
Ref<Hex> FieldAt(const BoardCamera& camera, glm::vec2 pixels) {
    for (const RayHit& hit : camera.GetBoard()->CastThrough(camera.ToRay(pixels)))
        if (Ref<Hex> hex = hit.collider->GetObject().Get<Hex>()) return hex;
    return {};
}

/// Who is touched there and can be chosen: he who stands in front, and of a big unit the part whose field is
/// nearest.
Ref<PlayerBase> UnitAt(const BoardCamera& camera, glm::vec2 pixels) {
    std::vector<RayHit> hits = camera.GetBoard()->CastThrough(camera.ToRay(pixels));
    // Nearest first, so the figure in front is tried before those behind it.
    std::ranges::sort(hits, {}, &RayHit::distance);
    const glm::vec3 ground = camera.ToGround(pixels, MapManager::m_MapHexLayer);
    for (const RayHit& hit : hits) {
        auto touched = hit.collider->GetObject().FindAbove<PlayerBase>();
        Ref<PlayerBase> found;
        float nearest = std::numeric_limits<float>::max();
        for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) {
            // Parts of a big unit are units of their own with the same Whole, so several can match
            // one figure. If none of them can be chosen, the search goes on with the figure
            // behind.
            if (!touched || unit->Whole() != touched || !CanBeChosen(*unit)) continue;
            // Measured from where the ray meets the ground, not from where it meets the figure, as
            // the parts differ in their fields.
            float distance = glm::distance(ground, unit->m_sCurHex->WorldPosition());
            if (distance >= nearest) continue;
            nearest = distance;
            found = unit;
        }
        if (found) return found;
    }
    return {};
}

/// Whether figures leave next to nothing of a field to touch.
bool IsHidden(const BoardCamera& camera, const Hex& hex) {
    constexpr int ENOUGH = 5;  // of 24 points
    int free = 0;
    // Two rings of 12 points each, a quarter and nearly half a hex width from the middle. A point
    // is free when UnitAt finds nobody there who can be chosen; with 4 free points the field is
    // hidden, with 5 it is not.
    for (float widths : {0.25f, 0.48f})  // from the middle
        for (float angle = 0; angle < 360; angle += 30) {
            const float way = widths * MapManager::m_nHexW, turn = glm::radians(angle);
            const glm::vec3 side{way * std::cos(turn), 0, way * std::sin(turn)};
            free += !UnitAt(camera, camera.ToScreen(hex.WorldPosition() + side));
        }
    return free < ENOUGH;
}

/// Whether a touch is on the side of a field that is farther from the middle of who stands before it. There
/// he is meant least.
bool IsOnOuterSide(const BoardCamera& camera, float x, const Hex& hex, PlayerBase& unit) {
    const glm::vec3 place = hex.WorldPosition(), side{0.3f * MapManager::m_nHexW, 0, 0};
    const float middle = camera.ToScreen(place).x, edge = camera.ToScreen(place + side).x - middle;
    const float figure = camera.ToScreen(unit.Whole()->GetObject().WorldPosition()).x;
    return std::abs(x - figure) > std::abs(middle - figure) + edge;
}

}  // namespace

// The camera is used without a test; OnRelease makes sure there is one. The result can be empty
// when neither a field nor a unit is found.
Ref<Hex> HexTap::MeantAt(glm::vec2 pixels) {
    const BoardCamera& camera = *InGameCamera::GetInstance()->GetGameCameraMain();
    const Ref<Hex> field = FieldAt(camera, pixels);
    // A hero held while arranging goes to the field itself, even when another figure stands in
    // front of it.
    if (MapArrangement::AwaitsHeldHero(field)) return field;

    const bool isGoal = IsGoal(field);
    if (Ref<PlayerBase> unit = UnitAt(camera, pixels)) {
        // A touched figure normally wins. The field behind it is kept only if the unit can go
        // there, the touch is on its outer side, and hardly any of it is left to touch elsewhere.
        // IsHidden comes last because it casts up to 24 rays.
        bool isKept = isGoal && IsOnOuterSide(camera, pixels.x, *field, *unit) && IsHidden(camera, *field);
        return isKept ? field : unit->m_sCurHex;
    }
    // A field the unit can go to wins over a figure that was merely missed.
    if (isGoal) return field;

    constexpr float FINGER = 0.4f;  // units of the board
    // Moves the point down along the camera's own vertical, so a touch just above a figure still
    // finds it.
    const glm::vec3 below =
        camera.ToGround(pixels, MapManager::m_MapHexLayer) - camera.Rotation() * glm::vec3(0, FINGER, 0);
    Ref<PlayerBase> missed = UnitAt(camera, camera.ToScreen(below));
    return missed ? missed->m_sCurHex : field;
}

void HexTap::OnRelease(const Pointer& pointer) {
    Ref<GameManager> game = GameManager::GetInstance();
    Ref<InGameCamera> rig = InGameCamera::GetInstance();
    if (!game || game->m_bIsScroll || !rig || IsMapCovered()) return;
    const Rect view = rig->GetGameCameraMain()->Pixels();
    // Where the camera cannot be dragged, a swipe is still no tap.
    const glm::vec2 moved = glm::abs(pointer.position - pointer.pressPosition) / view.Size();
    // Measured as a share of the view, so the limit is the same on every resolution: 96 pixels
    // across a view 1920 wide are 0.05. The larger direction decides.
    if (std::max(moved.x, moved.y) > game->m_bScrollApplyPos) return;
    if (!CheckClickArea((pointer.position - view.min) / view.Size())) return;
    // The hex is taken from where the finger came down, not from where it was lifted.
    if (Ref<Hex> hex = MeantAt(pointer.pressPosition)) Tap(hex);
}

// While heroes are arranged the cover of the HUD is not asked, so taps count all over the view.
bool HexTap::CheckClickArea(glm::vec2 point) {
    Ref<GameManager> game = GameManager::GetInstance();
    return game && (game->GetGameReadyStatus() == GameReadyStatus::Arrange || g_HudCover->AllowsTap(point));
}

void HexTap::Tap(const Ref<Hex>& hex) {
    const GameManager& game = *GameManager::GetInstance();
    const bool wantsInfo = game.GetGamePlayerStatus() == GamePlayStutas::Info;
    // A replay takes no orders or marks; a tap can only show information.
    if (GameManager::IsReplay()) {
        if (wantsInfo) ShowUnitInfo(hex);
        return;
    }
    const bool isArranging = game.GetGameReadyStatus() == GameReadyStatus::Arrange;
    // Marking does not use up the tap: while arranging, the same one goes on to ShowUnitInfo
    // below.
    if ((game.m_bAuto || isArranging) && !game.m_bGameOver &&
        !SSSceneManager::IsSceneActive("ZiVuriPopup_Story"))
        MarkAutoTarget(hex);
    if (isArranging || wantsInfo)
        ShowUnitInfo(hex);
    else if (game.checkGameInplayStatus())
        GiveTappedOrder(hex);
}

void HexTap::ShowUnitInfo(const Ref<Hex>& hex) {
    // Tap comes here without the Info status only while heroes are arranged, so the tap then
    // belongs to the arrangement.
    if (GameManager::GetInstance()->GetGamePlayerStatus() != GamePlayStutas::Info)
        return MapArrangement::OnSelectHex_ArrangeMode(hex);
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->FindPlayerByHexPos(hex, true);
    if (!unit) return;
    // A tap on one part of a big unit shows the whole unit's information.
    g_Map->setUnitInfo(unit->Whole());
    g_Map->AllShowPartTile(true);
}
