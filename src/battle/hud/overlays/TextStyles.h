#pragma once
#include "battle/field/HudCues.h"

/// How large each kind of floating text begins. The scene sets them on the manager of those texts.
struct TextSizes {
    float startFontSizePlayerSkillName = 1, startFontSizeDamage = 1, startFontSizeHeal = 1;
    float startFontSizeHitType = 1, startFontSizeBuff = 1, startFontSizeDebuff = 1, startFontSizeImmune = 1;
    float startFontSizeDebuff_Damage = 1, startFontSizeBuffHeal = 1, startFontSizeDebuff_Damage_Text = 1;
};

namespace UtilFunction {

// A floating text fades from the first colour at its top to the second at its foot.
Color GetInGameTextColor(TextType eTextType);
Color GetInGameTextColor2(TextType eTextType);
float GetInGameTextSize(TextType eTextType, const TextSizes& sizes);

}  // namespace UtilFunction
