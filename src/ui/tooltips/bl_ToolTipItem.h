#pragma once
#include <functional>
#include <string>
#include <vector>

#include "data/SystemEffect.h"
#include "data/main/DataMain_SystemEffect.h"
#include "engine/draw/Sprite.h"
#include "ui/tooltips/TooltipPlace.h"
#include "ui/tooltips/TooltipTrigger.h"

/// Gives its element a tooltip in the common panel `bl_ToolTip`: a text, an icon, and a row for each effect
/// that the text names.
class bl_ToolTipItem : public TooltipTrigger {
public:
    using Effects = std::vector<Ptr<const DataMain_SystemEffect::groupData>>;
    bl_ToolTipItem() : TooltipTrigger(1) {}

    /// The effects that a skill or a power brings, each once, as far as they have a picture. Those of a
    /// passive one may name their row by their first value.
    static Effects EffectsOf(const std::vector<Ptr<stCheckSystemEffect>>& entries, bool isPassive);

    /// A panel that is already shown keeps what it shows.
    void Set_Text(const std::string& strText, Ptr<Sprite> spriteIcon = {}, Effects listEffect = {});
    const std::string& Get_Text() const { return m_Text; }
    const Ptr<Sprite>& Icon() const { return m_Icon; }
    const Effects& ListSkillBuff() const { return listSkillBuff; }
    UTTPlaceS PlaceSide() const { return placeSide; }

    /// Told of each time that the element asks for its tooltip or lets go of it.
    std::function<void(bool isShow)> tooltipEventHandler;

protected:
    void PointerUpdate_ToolTip(bool isShow) override;
    bool OnShowToolTip() override;
    void OnHideToolTip(float wait) override;

    std::string m_Text;
    Ptr<Sprite> m_Icon;
    UTTPlaceS placeSide = UTTPlaceS::UpperLeft;
    Effects listSkillBuff;
};
