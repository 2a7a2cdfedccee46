#pragma once
#include "engine/draw/Material.h"

/// The materials that units of the battle share. Who wants to change one makes a `Copy` first.
struct ResManagerDataVFX {
    static const ResManagerDataVFX& Instance();
    ResManagerDataVFX();

    Ptr<Material> RimEffectMaterial;      // the body, whose edge can glow
    Ptr<Material> OutLineEffectMaterial;  // around the unit whose turn it is
    Ptr<Material> DefaultBlankMaterial;   // none: in place of the other three
    Ptr<Material> UnitGrayMaterial, RageAddMaterial;
};
