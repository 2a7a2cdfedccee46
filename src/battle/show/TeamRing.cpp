/*
 * Each late update tints the picture by the side of the unit above it and sets its opacity to 0 or
 * 1.
 */
#include "battle/show/TeamRing.h"

#include "battle/field/PlayerBase.h"
#include "engine/board/PictureOnBoard.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(TeamRing, Component) FIELDS(m_own, m_enemy);

void TeamRing::OnStart() {
    m_unit = GetObject().FindAbove<PlayerBase>();
    m_picture = GetObject().Get<PictureOnBoard>();
}

void TeamRing::OnLateUpdate() {
    // With no unit above, the picture keeps its colour and opacity.
    if (!m_unit) return;
    m_picture->color = m_unit->m_bPlayerTeam ? m_own : m_enemy;
    m_picture->opacity = m_unit->bDead || m_unit->IsBig() || m_unit->IsDummy() ? 0 : 1;
}
