/*
 * Works out the state of a guard tower skill and draws it as a row. TowerSkill joins the table row
 * with the level that the player owns, and answers for cost, effect and mark; the card makes a new
 * one at each drawing, so it follows the store. A tap opens the popup for the next level.
 */
#include "menus/arena/towers/SlotTowerCard.h"

#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Prices.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/GuardTowerData.h"
#include "util/hero/EffectRules.h"

using namespace UtilFunction;

TowerSkill::TowerSkill(const Ptr<const DataHero_Tower::groupData>& skill) : row(skill) {
    // A skill that isn't owned stays at level 0. The effect values run from level 0, so 11 of them
    // make 10 the top, and a stored 12 is read as 10. The row must have at least one value, or the
    // clamp has no valid range.
    if (auto owned = UserData::mGuardTowerDatas->GetData(row->excelData.skill_id))
        level = std::clamp(owned->Level, 0, TopLevel());
}

int TowerSkill::NextCost() const {
    // Costs are filed under the level they lead to: at level 3 the entry 4 is read. Callers take 0
    // to mean that there is no next level.
    return level < TopLevel() ? row->lLevelupCostValue.at(static_cast<size_t>(level + 1)) : 0;
}

// The level must lie between 0 and TopLevel(), as at() throws beyond it; ask NextCost() before
// passing level + 1.
std::string TowerSkill::EffectAt(int wanted) const {
    return GameSystemEffectText(row->excelData.tower_skill_system_efx,
                                row->lSystemEffectValue.at(static_cast<size_t>(wanted)));
}

const char* TowerSkill::Mark() const {
    constexpr std::pair<const char*, const char*> MARKS[] = {
        {"H_atk", "Stat_Attack"}, {"H_def", "Stat_Defence"}, {"H_maxhp", "Stat_Health"}};
    // Just the start of the effect's name counts, so variants with a longer ending share a mark.
    for (auto [effect, mark] : MARKS)
        if (row->excelData.tower_skill_system_efx.starts_with(effect)) return mark;
    return "Stat_Power";
}

COMPONENT(SlotTowerCard, Card)
FIELDS(m_mark, SkillText, SkillValue, ValueText, CostText, ValueGauge, ButtonLv, ButtonMax)
HANDLERS(OnClickSlotCard)
NEEDS(m_mark, CostText);

void SlotTowerCard::SetCardData(const Ptr<const DataHero_Tower::groupData>& row) {
    towerData = row;
    MarkDue();
}

void SlotTowerCard::Draw() {
    TowerSkill skill(towerData);
    int cost = skill.NextCost();
    const std::string& name = towerData->excelData.tower_skill_text_id;
    m_mark->SetSprite(skill.Mark());
    SetUI_Text(SkillText, cost > 0 ? "<color=#FFE682>" + name + "</color>" : name);
    SetUI_Text(SkillValue, skill.EffectAt(skill.level));
    SetUI_Text(ValueText, Format("{0:#,0}/{1:#,0}", skill.level, skill.TopLevel()));
    SetUI_SliderMaxMin(ValueGauge, static_cast<float>(skill.TopLevel()), 0, static_cast<float>(skill.level));
    CostText->Show({_tagITEMID::HONORPOINT, cost});
    // One test decides both buttons, so exactly one of them is meant to show.
    SetUI_ActiveSelf(ButtonLv, cost > 0);
    SetUI_ActiveSelf(ButtonMax, cost < 1);
}

void SlotTowerCard::OnClickSlotCard() {
    // No popup opens while a scene wait is held, as during the light after a raise.
    if (!SSSceneManager::IsWaitSceneCoroutine())
        SSSceneManager::PopUp("ZiVuriPopup_Arena_Tower_LevelUp", List{towerData->excelData.skill_id});
}
