/*
 * Puts a hero's skills on a row of cards and, on pages with a name label, describes the chosen one
 * below them. Show fills the cards first and then picks a place through Select, which writes the
 * texts and effect icons. The cards hold the skill data, and Selected and LevelsToGain read it
 * back from them, so both depend on an earlier Show. The free functions at the end draw effect
 * icons for other callers too.
 */
#include "menus/shared/heroes/detail/HeroSkillRow.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "state/hero/HeroData.h"
#include "ui/tooltips/bl_ToolTipItem.h"
#include "util/hero/SkillDesc.h"

using namespace UtilFunction;

COMPONENT(HeroSkillRow, Component)
FIELDS(tapped, listSkillMenu, uiSkillLevel, uiSkillName, uiSkillDesc, uiLevelupSkillDesc1,
       uiLevelupSkillDesc2, EmptyLevelUp_Panel, panelBuff, effectBuff)
NEEDS(listSkillMenu);

namespace {

// Gives the skill for one place on the row, or nothing if the hero has no such place or the id has
// no row.
Ptr<SkillShowData> SkillAt(const HeroData& hero, size_t place) {
    if (place >= hero.SkillID.size()) return {};
    int id = hero.SkillID[place];
    // A hero with serial 0 may have no skill ids of its own, so the list of its kind fills the
    // gap. For a hero with a serial, 0 stays an empty place.
    if (id == 0 && hero.HSN == 0 && hero.heroBaseData) id = hero.heroBaseData->listSkill[place];
    auto row = FindRowOf<DataHero_SkillBase>(id);
    // The flag is true until the hero is awakened far enough: with awakenskill 2 it is true at
    // Awaken 1 and false at 2.
    return row ? New<SkillShowData>(id, hero.Awaken < row->excelData.awakenskill, row) : nullptr;
}

// Appends to a list shared by several skills, so an effect whose picture is already there is
// dropped even if it came from another skill. The first one found is kept, with its own text.
void AddEffectsWithOwnPicture(bl_ToolTipItem::Effects& effects, const DataHero_SkillBase::groupData& skill) {
    for (auto& effect : bl_ToolTipItem::EffectsOf(skill.listSystemEffect, skill.excelData.is_passive > 0)) {
        auto looksAlike = [&](auto& other) {
            return other->excelData.buff_efx_image == effect->excelData.buff_efx_image;
        };
        if (std::ranges::none_of(effects, looksAlike)) effects.push_back(effect);
    }
}

}  // namespace

void HeroSkillRow::Show(const HeroData& hero) {
    // The name label decides the mode: with it a tap chooses a skill, without it the cards explain
    // themselves by tooltip.
    bool chooses = static_cast<bool>(uiSkillName);
    for (size_t place = 0; place < listSkillMenu.size(); ++place) {
        SlotSkillCard& card = *listSkillMenu[place];
        card.SetCardData(SkillAt(hero, place));
        card.SetTooltip(!chooses);
        // The place is captured by value because the loop variable changes, while m_selected is
        // read through this at the time of the call, so the mark follows later choices.
        card.slotChoiceHandler = [=, this, &card](auto&) {
            return chooses ? place == m_selected : card.IsShowTooltip();
        };
        if (!chooses) continue;
        card.slotClickHandler = [=, this](auto&) {
            Select(place);
            tapped.Raise();
        };
    }
    if (!chooses) return;
    auto first = std::ranges::find_if(listSkillMenu, [](auto& card) { return !!card->skillShowData; });
    // Keeps the place if the new hero has a skill there, else takes the first filled one: with
    // place 2 chosen and skills only at 0 and 1, it moves to 0. If no card has a skill the place
    // stays, and Select still runs to clear the texts.
    Select(Selected() || first == listSkillMenu.end() ? m_selected : first - listSkillMenu.begin());
}

Ptr<SkillShowData> HeroSkillRow::Selected() const {
    // Indexes without a check, so the row needs at least one card; m_selected begins at 0.
    return listSkillMenu[m_selected]->skillShowData;
}

int HeroSkillRow::LevelsToGain() const {
    int levels = 0;
    for (auto& card : listSkillMenu) {
        if (!card->skillShowData) continue;
        auto& row = card->skillShowData->skillData->excelData;
        // Rows that name themselves as their next skill add nothing. Two others at levels 2 of 5
        // and 1 of 4 add 3 each, 6 in all.
        if (row.id != row.nextskill) levels += row.skill_maxlv - row.skill_lv;
    }
    return levels;
}

void HeroSkillRow::Select(size_t place) {
    m_selected = place;
    // Every card is marked, not just the new one, because the card that loses the choice must
    // redraw as well.
    for (auto& card : listSkillMenu) card->MarkDue();
    auto skill = Selected() ? Selected()->skillData : nullptr;
    // Each call switches on one of the three parts of the description, and no skill gives an empty
    // text for all of them.
    auto describe = [&](bool itself, bool early, bool late) {
        return skill ? ShowInfo_SkillDesc(skill, itself, early, late) : "";
    };
    // Kept in a variable because it fills a label and also decides whether the panel for an empty
    // text appears.
    std::string early = describe(false, true, false);
    SetUI_Text(uiSkillName, skill ? skill->excelData.skillname : "");
    SetUI_Text(uiSkillLevel, skill ? Format("Lv.{0}", skill->excelData.skill_lv) : "");
    SetUI_Text(uiSkillDesc, describe(true, false, false));
    SetUI_Text(uiLevelupSkillDesc1, early);
    SetUI_Text(uiLevelupSkillDesc2, describe(false, false, true));
    SetUI_ActiveSelf(EmptyLevelUp_Panel, early.empty());
    if (panelBuff && effectBuff) ShowSkillEffects(panelBuff, effectBuff, skill);
}

void ShowSkillEffects(const Ref<Object>& panelBuff, const Ref<Image>& effectBuff,
                      const Ptr<const DataHero_SkillBase::groupData>& skill) {
    // No skill is passed on as id 0, so both cases take the same path.
    ShowEffectsOfSkills(panelBuff, effectBuff, {skill ? skill->excelData.id : 0});
}

void ShowEffectsOfSkills(const Ref<Object>& panelBuff, const Ref<Image>& effectBuff,
                         const std::vector<int>& skills) {
    constexpr int NAME_OVER_TEXT = 20323;
    bl_ToolTipItem::Effects effects;
    // An id that finds no row adds no effects and does not stop the others.
    for (int id : skills)
        if (auto skill = RowOf<DataHero_SkillBase>(id)) AddEffectsWithOwnPicture(effects, *skill);
    ShowCells(
        panelBuff, effectBuff, effects, [](Image& icon, const bl_ToolTipItem::Effects::value_type& effect) {
            auto& row = effect->excelData;
            SetUI_ImageEnabled(&icon, ResManager::GetResSprite(row.buff_efx_image));
            // The tooltip sits on the same object as the icon, so effectBuff must carry a
            // bl_ToolTipItem for its copies to have one.
            icon.GetObject().Get<bl_ToolTipItem>()->Set_Text(
                ResManagerMessage::GetMsg(NAME_OVER_TEXT, {row.buff_efx_desc_ingame, row.buff_efx_desc}));
        });
}
