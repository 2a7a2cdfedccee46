/*
 * Moves one unit of the board page: it walks in a routine, strikes and suffers through animator
 * parameters, and keeps its health in the slider alone. Reset undoes all of this and has to come
 * before each new fight. The gauge lies on the screen and is carried after the head on every late
 * update.
 */
#include "tools/BoardPageUnit.h"

#include "engine/base/Clock.h"
#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"
#include "engine/sound/Sounds.h"

COMPONENT(BoardPageUnit, Component)
FIELDS(m_Column, m_Row, m_Gauge, m_struck) HANDLERS(event_startattack, event_Sound);

glm::vec3 BoardPageUnit::PlaceOf(int column, int row) {
    // Odd rows are shifted by half a field, so that the hexagons interlock: column 2, row 1 lies
    // at x = 3.4 + 0.85 = 4.25 and z = 1.47.
    return {1.7f * static_cast<float>(column) + (row % 2 ? 0.85f : 0), 0, 1.47f * static_cast<float>(row)};
}

void BoardPageUnit::OnCreate() {
    // Must come before Reset, which uses the animator.
    m_animator = GetObject().Get<Animator>();
    Reset();
}

void BoardPageUnit::Reset() {
    StopAllRoutines();
    GetObject().SetPosition(Home());
    m_animator->Rebind();
    if (m_Gauge) m_Gauge->SetValue(1);
}

Routine BoardPageUnit::WalkTo(glm::vec3 place) {
    constexpr float SPEED = 2.2f;  // units a second
    m_animator->SetBool("boolGo", true);
    for (;;) {
        glm::vec3 way = place - GetObject().Position();
        float step = SPEED * Clock::Delta();
        // Stopping within one step keeps the unit from overshooting, and normalize never gets a
        // zero vector. The rest of the way is made up after the loop.
        if (glm::length(way) <= step) break;
        GetObject().SetPosition(GetObject().Position() + glm::normalize(way) * step);
        co_await NextFrame();
    }
    GetObject().SetPosition(place);
    m_animator->SetBool("boolGo", false);
}

void BoardPageUnit::Suffer(float share) {
    // A unit without a gauge has no health to lose, so its first blow fells it. With a gauge, a
    // share of 0.35 leaves 0.65 of 1 and only triggers the damage clip.
    float left = m_Gauge ? m_Gauge->GetValue() - share : 0;
    if (m_Gauge) m_Gauge->SetValue(left);
    if (left > 0)
        m_animator->SetTrigger("triggerDamage");
    else
        m_animator->SetBool("boolDie", true);
}

void BoardPageUnit::event_Sound(const std::string& name) {
    Sounds::Play(name);
}

void BoardPageUnit::OnLateUpdate() {
    Ref<Object> head = GetObject().Find("Node_Head");
    Ref<Board> board = GetObject().FindAbove<Board>();
    Ref<BoardCamera> camera = board ? BoardCamera::Showing(*board) : nullptr;
    // If one of them is missing, the gauge keeps its last place and visibility.
    if (!m_Gauge || !head || !camera) return;
    m_Gauge->GetObject().SetWorldPosition({camera->ToScreen(head->WorldPosition()), 0});
    m_Gauge->GetObject().SetActive(!IsDown());
}
