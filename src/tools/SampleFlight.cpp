/*
 * Brings the star back to its start, puts it where the pointer is and lets it fly anew.
 */
#include "tools/SampleFlight.h"

#include "engine/objects/ComponentClass.h"
#include "ui/effects/UIFX_TweenTransform.h"

COMPONENT(SampleFlight, Component) FIELDS(m_star) NEEDS(m_star);

void SampleFlight::OnClick(const Pointer& pointer) {
    m_star->resetTransform();
    m_star->GetObject().SetWorldPosition({pointer.position, 0});
    m_star->editSetPosition("targetPos");
    // Off first, so that switching it on is a change even during a flight.
    m_star->SetEnabled(false);
    m_star->SetEnabled(true);  // begins anew
}
