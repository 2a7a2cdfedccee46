/*
 * Fills a skill card and its two labels from the table row of a skill. Without a row, the card
 * gets no data and both texts become empty, so a reused card does not keep the former skill.
 */
#include "menus/shared/cells/BossRaidInfoSkillCard.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_SkillBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SkillShowData.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "util/hero/SkillDesc.h"

COMPONENT(BossRaidInfoSkillCard, Component) FIELDS(SelectButton, SkilName, SkillDesc) NEEDS(SelectButton);

void BossRaidInfoSkillCard::SetCardData(int nSkillID) {
    using namespace UtilFunction;
    auto skill = RowOf<DataHero_SkillBase>(nSkillID);
    // The row is passed along with the id, and the lock argument is true for a skill whose
    // awakenskill is above 0.
    SelectButton->SetCardData(skill ? New<SkillShowData>(nSkillID, skill->excelData.awakenskill > 0, skill)
                                    : nullptr);
    SetUI_Text(SkilName, skill ? skill->excelData.skillname : "");
    SetUI_Text(SkillDesc, skill ? ShowInfo_SkillDesc(skill, true, false, false) : "");
}
