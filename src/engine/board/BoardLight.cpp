/*
 * Keeps one material for each texture asked for and tints them all again late in the frame, so
 * that a new `color` reaches everything drawn with them.
 */
#include "engine/board/BoardLight.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(BoardLight, Component) FIELDS(color);

Ptr<Material> BoardLight::Lit(const Ptr<Texture>& texture) {
    for (auto& material : m_lit)
        if (material->GetTexture("_MainTex") == texture) return material;
    Ptr<Material> material = m_lit.emplace_back(New<Material>("land"));
    material->SetTexture("_MainTex", texture);
    // Right from the start, not only after the next `OnLateUpdate`.
    material->SetColor("_TintColor", color.WithAlpha(1));
    return material;
}

void BoardLight::OnLateUpdate() {
    for (auto& material : m_lit) material->SetColor("_TintColor", color.WithAlpha(1));
}
