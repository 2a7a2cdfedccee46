/*
 * Fills a row with one effect and fits the row's height to the description. The effect must not be
 * null, as its data is read without a check.
 */
#include "ui/cards/SlotSkillBuffText.h"

#include "data/ResManager.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"

using namespace UtilFunction;

COMPONENT(SlotSkillBuffText, Component)
FIELDS(ui_BuffImage, ui_BuffName, ui_BuffDesc)
NEEDS(ui_BuffImage, ui_BuffName, ui_BuffDesc);

static constexpr float HEAD = 55;      // height of the row without its description
static constexpr float LONGEST = 115;  // height of a description

void SlotSkillBuffText::SetCardData(const Ptr<const DataMain_SystemEffect::groupData>& sSystemEffectBase) {
    auto& row = sSystemEffectBase->excelData;
    SetUI_ImageEnabled(ui_BuffImage, ResManager::GetResSprite(row.buff_efx_image));
    SetUI_Text(ui_BuffName, row.buff_efx_desc_ingame);
    SetUI_Text(ui_BuffDesc, row.buff_efx_desc);
    glm::vec2 size = GetObject().Size();
    // Measured after the new text is set. A description of 40 makes the row 95 high; one of 200
    // counts as 115 and makes it 170.
    GetObject().SetSize({size.x, HEAD + std::min(ui_BuffDesc->PreferredHeight(), LONGEST)});
}
