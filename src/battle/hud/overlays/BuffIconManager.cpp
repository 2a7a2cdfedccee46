/*
 * Draws a unit's effects in two ways: as a row of icons with turns and tooltips, and as poses and
 * attached effects on its figure. Both read the unit's InstantHero and change nothing in it. The
 * figure is reached only through the cues of g_Show.
 */
#include "battle/hud/overlays/BuffIconManager.h"

#include "battle/field/ShowCues.h"
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/main/DataMain_SystemEffect.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "ui/tooltips/bl_ToolTipItem.h"
#include "util/hero/InstantHero.h"

COMPONENT(BuffIconManager, Component) FIELDS(buffIconList) NEEDS(buffIconList);

void BuffIconManager::DrawBuffIcon(const PlayerBase& unit) {
    constexpr int NAME_OVER_TEXT = 20323, LASTS_FOR_GOOD = 50;  // turns; no battle gives one unit so many
    using Effects = StructSystemEffect::CSystemEffectManager;
    std::vector<const StructSystemEffect::CSystemEffectPassive*> shown;
    // Effects beyond MAX_SHOWN are left out in list order, so the earliest ones keep their icons.
    for (auto& effect : unit.m_sInstantHero->m_SystemEffects.m_lInGameBuffSystemEffect)
        if (effect.m_bShown && shown.size() < Effects::MAX_SHOWN) shown.push_back(&effect);

    // Has to run before the loop, which takes one icon from the list for each effect, while the
    // scene supplies only the first.
    UIObject::ShowRow(buffIconList, shown.size(), "BuffIcon");
    for (size_t place = 0; auto* effect : shown) {
        UIObject& icon = *buffIconList[place++];
        auto& row = DataMain_SystemEffect::Instance()->GetResource(effect->m_sEffectID)->excelData;
        UtilFunction::SetUI_ImageEnabled(icon.imgIcon, ResManager::GetResSprite(row.buff_efx_image));
        // 49 turns are written as a number; from 50 on the label stays empty.
        icon.label->SetText(effect->m_nRemainTurn < LASTS_FOR_GOOD ? std::to_string(effect->m_nRemainTurn)
                                                                   : "");
        if (auto tooltip = icon.GetObject().Get<bl_ToolTipItem>())
            tooltip->Set_Text(
                ResManagerMessage::GetMsg(NAME_OVER_TEXT, {row.buff_efx_desc_ingame, row.buff_efx_desc}));
    }
}

void BuffIconManager::ShowNumbers(bool areShown) {
    for (auto& icon : buffIconList) icon->label->GetObject().SetActive(areShown);
}

// Counts icons by their own active flag, so the result holds even while a parent hides the whole
// row.
int BuffIconManager::ShownCount() const {
    return static_cast<int>(
        std::ranges::count_if(buffIconList, [](auto& icon) { return icon->GetObject().ActiveSelf(); }));
}

static bool IsGroggy(const InstantHero& hero) {
    return hero.CheckIngameBuff("State_sleep") || hero.CheckIngameBuff("State_stun");
}

/// Answers whether it is to stand guard.
static bool UpdateGroggy(PlayerBase& unit) {
    const InstantHero& hero = *unit.m_sInstantHero;
    g_Show->UnitAnimation(&unit, IsGroggy(hero) ? UnitAniType::GROGGY : UnitAniType::END_GROGGY, true);
    // Sleep and stun win over guard: a unit with both reels and does not stand guard.
    return !IsGroggy(hero) && hero.CheckIngameBuff("State_guard");
}

void BuffPoses::Update(PlayerBase& unit) {
    using enum ShowCues::Node;
    const InstantHero& hero = *unit.m_sInstantHero;
    // Switching off needs only the effect's name; the node matters just for showing it.
    auto show = [&](const char* effect, ShowCues::Node node, bool isShown) {
        isShown ? g_Show->ShowBuffEffect(&unit, 0, effect, node)
                : g_Show->BuffEffectActive(&unit, effect, false);
    };
    // Guard is only ended here, never begun. A unit that should guard is left in its present pose;
    // CheckGuardAndGroggyMotion is what starts the pose.
    if (!UpdateGroggy(unit)) g_Show->UnitAnimation(&unit, UnitAniType::END_GUARD, true);
    bool isTower = unit.IsArenaTower() || unit.m_bTowerHero;
    // The restraint sign needs both the effect and a move range below 1: a slowed unit that can
    // still move one field does not carry it. Towers are left out whatever their range.
    show("Ef_Debuff_Restraint", CHILD_FOOT,
         !isTower && hero.GetMoveRange() < 1 && hero.CheckIngameBuff("H_move_down_add"));
    show("Ef_debuff_tox", CHILD_FOOT, hero.CheckIngameBuff("State_poisoning_dmg_increase"));
    show("Ef_buff_revcons", BODY, hero.m_nState_revive > 0);
    show("Ef_stealth", CHILD_FOOT, hero.m_nState_Hide >= 1);
}

void BuffPoses::CheckGuardAndGroggyMotion(PlayerBase& unit) {
    // The reeling pose is settled first, and its answer then picks between starting and ending the
    // guard.
    bool guards = UpdateGroggy(unit);
    g_Show->UnitAnimation(&unit, guards ? UnitAniType::GUARD : UnitAniType::END_GUARD, true);
}
