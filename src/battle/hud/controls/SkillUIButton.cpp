/*
 * Registers the plain skill buttons and clears their dimming picture whenever they are shown.
 */
#include "battle/hud/controls/SkillUIButton.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"

COMPONENT(SkillUIButton, UIObject) FIELDS(imgHighlight, imgDisHighlight, LeaderIcon, reaminTurn, coolTimeBG);
COMPONENT(UIBossUnitSkill, SkillUIButton);

void SkillUIButton::SetActive(bool flag) {
    // Hiding leaves the picture as it is; a button may also have none.
    if (flag && imgDisHighlight) imgDisHighlight->SetEnabled(false);
    UIObject::SetActive(flag);
}
