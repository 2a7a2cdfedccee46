/*
 * Passes each change of a group on to what depends on it. Alpha and touch blocking concern only
 * what the canvases work out, so raising their group version is enough. Whether the group can be
 * used, and whether those above it count, also concerns the controls below, which TellSelectables
 * has show their state again.
 */
#include "engine/screen/CanvasGroup.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"
#include "engine/screen/CanvasElements.h"
#include "engine/screen/controls/Selectable.h"

COMPONENT(CanvasGroup, ScreenPart) FIELDS(m_alpha, m_IsInteractable, m_blocksTouches, m_ignoreParents);

void CanvasGroup::SetAlpha(float alpha) {
    if (m_alpha == alpha) return;
    m_alpha = alpha;
    CanvasElements::GroupsChanged();
}

void CanvasGroup::SetInteractable(bool interactable) {
    if (m_IsInteractable == interactable) return;
    m_IsInteractable = interactable;
    TellSelectables();
}

void CanvasGroup::SetBlocksTouches(bool blocks) {
    m_blocksTouches = blocks;
    CanvasElements::GroupsChanged();
}

void CanvasGroup::SetIgnoresParents(bool ignores) {
    m_ignoreParents = ignores;
    TellSelectables();
}

bool CanvasGroup::LetsUse(const Object& object) {
    // The nearest group is asked first, and its own flag before m_ignoreParents: a group that is
    // switched off forbids use even when it ignores its parents.
    for (Ref<Object> above = const_cast<Object*>(&object); above; above = above->Parent())
        for (Component* c : above->Components()) {
            auto* group = c->IsActive() ? dynamic_cast<CanvasGroup*>(c) : nullptr;
            if (!group) continue;
            if (!group->m_IsInteractable) return false;
            if (group->m_ignoreParents) return true;
        }
    return true;
}

void CanvasGroup::TellSelectables() {
    CanvasElements::GroupsChanged();
    for (auto& selectable : GetObject().FindAllIn<Selectable>(Object::ACTIVE)) selectable->ShowState();
}

void CanvasGroup::OnEnable() {
    if (!m_IsInteractable) TellSelectables();
}

void CanvasGroup::OnDisable() {
    if (!m_IsInteractable && GetObject().ActiveInScene()) TellSelectables();
}
