/*
 * Plays what a fallen enemy drops. `SetResourceData` fills and shows the things of a group, each
 * of which closes itself after `VFXDeActiveTime` and has the `SkillEffectManager` show its amount
 * in its place.
 */
#include "battle/show/effects/FX_VFX_Resource.h"

#include "battle/field/PlayerManager.h"
#include "battle/show/effects/SkillEffectManager.h"
#include "engine/board/TextOnBoard.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"

COMPONENT(FX_VFX_Resource, Component) FIELDS(VFXDeActiveTime, sGetEffect);
COMPONENT(FX_VFX_Resource_Get, Component) FIELDS(sAmount) NEEDS(sAmount);
COMPONENT(FX_VFX_Resource_Group, Component) FIELDS(lResource) NEEDS(lResource);

void FX_VFX_Resource::OnEnable() {
    CallLater("Close", VFXDeActiveTime, [this] { Close(); });
}

void FX_VFX_Resource::Close() {
    // `nAmount` is read only now, so it may be set after the thing is shown, as long as it has not
    // closed.
    if (auto effects = SkillEffectManager::GetInstance())
        effects->ResouceGetEffect(sGetEffect, GetObject().WorldPosition(), nAmount);
    AudioController::PlayEffect("DROP_up");
    GetObject().SetActive(false);
}

void FX_VFX_Resource_Get::SetAmount(int nAmount) {
    Ref<PlayerManager> units = PlayerManager::GetInstance();
    // An empty text overwrites what the pooled copy showed before.
    sAmount->text = units && units->m_bDirectCallCheckEndGame ? "" : "+" + std::to_string(nAmount);
}

void FX_VFX_Resource_Get::DisibleAmount() {
    sAmount->text.clear();
}

void FX_VFX_Resource_Group::SetResourceData(const IngameRewardGroupData& data) {
    // The order must match `lResource`; with fewer entries there, the amounts left over are not
    // shown.
    const int amounts[] = {data.nSilver1, data.nSilver2, data.nSilver3, data.nCrystal, data.nAP};
    for (size_t i = 0; i < std::min(std::size(amounts), lResource.size()); i++) {
        lResource[i]->nAmount = amounts[i];
        lResource[i]->GetObject().SetActive(amounts[i] > 0);
    }
    if (data.nSilver1 > 0 || data.nSilver2 > 0 || data.nSilver3 > 0) AudioController::PlayEffect("DROP_coin");
    if (data.nCrystal > 0) AudioController::PlayEffect("DROP_crystal");
    if (data.nAP > 0) AudioController::PlayEffect("DROP_ap");
}
