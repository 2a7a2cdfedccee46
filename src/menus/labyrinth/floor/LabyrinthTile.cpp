/*
 * Shows one tile and reports taps on it. SetType chooses the pictures and must come before Show,
 * which derives colours, visibility and touch from the type and the given Look.
 * CustomColliderMouse turns a release into a call of checkEventHandler, and the board uses it for
 * its figures as well.
 */
#include "menus/labyrinth/floor/LabyrinthTile.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/board/BoardCollider.h"
#include "engine/board/PictureOnBoard.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/input/Touch.h"
#include "framework/elements/UiElements.h"

using namespace UtilFunction;

COMPONENT(CustomColliderMouse, Component) FIELDS(fLimitMove);

void CustomColliderMouse::OnRelease(const Pointer& pointer) {
    // With the default limit a release 29 pixels from the press is a tap, and one at 30 is a drag.
    bool isTap = glm::distance(pointer.position, pointer.pressPosition) < fLimitMove;
    if (isTap && checkEventHandler && !Touch::IsOverScreen(pointer.position)) checkEventHandler();
}

COMPONENT(LabyrinthTile, Component)
FIELDS(m_slab, m_thing, m_mark, m_reachableEffect, m_secretPassageEffect)
NEEDS(m_slab, m_thing, m_mark);

void LabyrinthTile::SetType(_tagLABYRINTH_TILE_TYPE type) {
    m_type = type;
    // A type outside this range is remembered, but the sprites stay as they were.
    if (type < _tagLABYRINTH_TILE_TYPE::NORMAL_WAR || type > _tagLABYRINTH_TILE_TYPE::SECRET_PASSAGE) return;
    m_thing->sprite = ResManager::GetResSprite(Format("LabyrinthThing{0}", static_cast<int>(type)));
    m_mark->sprite = ResManager::GetResSprite(Format("LabyrinthMark{0}", static_cast<int>(type)));
}

void LabyrinthTile::Show(const Look& look) {
    using enum _tagLABYRINTH_TILE_TYPE;
    const Color lit{1, 1, 1, 1}, waiting{0.78f, 0.78f, 0.84f, 1}, passed{0.36f, 0.38f, 0.46f, 1};
    const bool isOpen = look.isReachable && m_type <= SECRET_PASSAGE;
    // Being open comes first. An occupied slab counts as waiting even when it is no longer ahead,
    // so the ground under the player does not look passed.
    m_slab->color = isOpen ? lit : look.isAhead || look.isOccupied ? waiting : passed;
    m_thing->color = m_mark->color = look.isAhead ? lit : passed;
    SetUI_ActiveSelf(m_thing, m_thing->sprite && !look.isOccupied);
    SetUI_ActiveSelf(m_mark, m_mark->sprite && look.isAhead);
    SetUI_ActiveSelf(m_reachableEffect, isOpen);
    SetUI_ActiveSelf(m_secretPassageEffect, m_type == SECRET_PASSAGE && look.isAhead);
    for (auto& collider : GetObject().FindAllIn<BoardCollider>()) SetUI_Enable(collider, isOpen);
}
