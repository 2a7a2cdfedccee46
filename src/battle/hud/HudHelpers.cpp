/*
 * Small helpers that the parts of the HUD share, to place, show and fill their elements from a
 * unit or a point on the board.
 */
#include "battle/hud/HudHelpers.h"

#include "battle/camera/InGameCameraControl.h"
#include "data/ResManager.h"
#include "data/RowOf.h"
#include "engine/board/BoardCamera.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "framework/elements/ScreenSpace.h"
#include "framework/elements/UiElements.h"
#include "state/hero/HeroData.h"

// Gives the pivot itself, (0, 0), while there is no battle camera.
glm::vec2 SeenAt(const Ref<Object>& canvas, glm::vec3 place) {
    Ref<InGameCameraControl> view = InGameCameraControl::GetInstance();
    return view ? UtilFunction::WorldToCanvasPosition(canvas, place, view->camera) : glm::vec2(0);
}

// Touches are switched along with the alpha, since an invisible group would otherwise still catch
// them.
void ShowGroup(CanvasGroup& group, bool isShown) {
    group.SetAlpha(isShown ? 1 : 0);
    group.SetBlocksTouches(isShown);
}

Ptr<const DataHero_HeroBase::groupData> KindOf(const PlayerBase& unit) {
    return FindRowOf<DataHero_HeroBase>(unit.HeroID());
}

// A unit without hero data passes an empty sprite.
void ShowFace(const PlayerBase& unit, const Ref<Image>& face) {
    UtilFunction::SetUI_ImageEnabled(
        face, unit.m_sHeroData ? ResManager::GetResSprite(unit.m_sHeroData->GetHeroIcon()) : nullptr);
}

const char* HealthSprite(const PlayerBase& unit) {
    return unit.m_bPlayerTeam ? "GaugeGreen" : "GaugeRed";
}
