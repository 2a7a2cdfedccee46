/*
 * Holds the text, icon and effects of one element and passes its requests on to the shared panel.
 * The panel reads the content back through the getters only when the wait is over, so a text set
 * during the wait still counts. EffectsOf turns effect entries into the rows that Set_Text takes.
 */
#include "ui/tooltips/bl_ToolTipItem.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/ComponentClass.h"
#include "ui/tooltips/bl_ToolTip.h"

COMPONENT(bl_ToolTipItem, TooltipTrigger) FIELDS(m_Text, m_Icon, placeSide);

bl_ToolTipItem::Effects bl_ToolTipItem::EffectsOf(const std::vector<Ptr<stCheckSystemEffect>>& entries,
                                                  bool isPassive) {
    Effects found;
    auto table = DataMain_SystemEffect::Instance();
    if (!table) return found;
    for (auto& entry : entries) {
        // A passive one tries its first value as the key; where that finds no row, the effect's
        // own ID is used.
        auto row = isPassive ? table->GetResource(entry->sSystemEffect->SystemEffectValue1) : nullptr;
        if (!row) row = table->GetResource(entry->sSystemEffect->SystemEffectID);
        if (!row || row->excelData.buff_efx_image.empty()) continue;
        // Entries that lead to the same row count once, at the place of the first.
        if (std::find(found.begin(), found.end(), row) == found.end()) found.push_back(row);
    }
    return found;
}

void bl_ToolTipItem::Set_Text(const std::string& strText, Ptr<Sprite> spriteIcon, Effects listEffect) {
    m_Text = strText;
    m_Icon = std::move(spriteIcon);
    listSkillBuff = std::move(listEffect);
}

void bl_ToolTipItem::PointerUpdate_ToolTip(bool isShow) {
    // The base class tests this too, but here it keeps the handler from being told again, as when
    // an enter follows a press that has already asked.
    if (isShow == IsShowToolTip()) return;
    TooltipTrigger::PointerUpdate_ToolTip(isShow);
    if (tooltipEventHandler) tooltipEventHandler(isShow);
}

bool bl_ToolTipItem::OnShowToolTip() {
    // Effects alone bring up no tooltip.
    if (m_Text.empty() && !m_Icon) return false;
    if (auto panel = bl_ToolTip::Instance()) panel->ShowToolTip(this, WaitForShow);
    return true;
}

void bl_ToolTipItem::OnHideToolTip(float wait) {
    if (auto panel = bl_ToolTip::Instance()) panel->HideToolTip(wait);
}
