/*
 * Builds the shared materials once, during the first call of Instance, and hands out the same set
 * from then on. The two outlines have the same width of 0.025 and differ in colour alone, while
 * DefaultBlankMaterial is left null.
 */
#include "data/ResManagerDataVFX.h"

#include "engine/base/Color.h"
#include "engine/base/Static.h"

static Ptr<Material> OutlineOf(const Color& color) {
    auto material = New<Material>("outline");
    material->SetColor("_OutlineColor", color);
    material->SetFloat("_OutlineWidth", 0.025f);
    return material;
}

const ResManagerDataVFX& ResManagerDataVFX::Instance() {
    static Static<ResManagerDataVFX> s_materials;
    return *s_materials;
}

ResManagerDataVFX::ResManagerDataVFX()
    : RimEffectMaterial(New<Material>("figure")),
      OutLineEffectMaterial(OutlineOf({1, 0.9f, 0.5f, 1})),
      UnitGrayMaterial(New<Material>("grey")),
      RageAddMaterial(OutlineOf({1, 0.15f, 0.05f, 0.75f})) {
    RimEffectMaterial->SetColor("_RimColor", {1, 0.95f, 0.2f, 1});
    RimEffectMaterial->SetFloat("_OwnLight", 1);  // who acts stays bright when the land is dimmed
}
