/*
 * Shows the last of the leader skills a hero has in the given mode, as a card with its
 * description, or a message and the empty slot when there is no leader or no such skill.
 */
#include "menus/shared/decks/LeaderSkillPanel.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "state/hero/HeroData.h"

COMPONENT(LeaderSkillPanel, Component)
FIELDS(leaderSlotSkillCard, leaderSlotSkillEmpty, leaderSkillDesc) NEEDS(leaderSlotSkillCard);

void LeaderSkillPanel::Show(const Ptr<HeroData>& leader, AreaModeType mode) {
    using namespace UtilFunction;
    constexpr int NO_LEADER_SKILL = 20163;
    LeaderSkills skills = leader ? LeaderSkillsOf(*leader, mode) : LeaderSkills{};
    // back() needs an entry, so without one the card keeps its former skill and is merely hidden
    // below.
    if (!skills.empty()) leaderSlotSkillCard->SetSkill(skills.back()->excelData.id);
    SetUI_Text(leaderSkillDesc, skills.empty() ? ResManagerMessage::GetMsg(NO_LEADER_SKILL)
                                               : skills.back()->excelData.skilldesc);
    SetUI_ActiveSelf(leaderSlotSkillCard, !skills.empty());
    SetUI_ActiveSelf(leaderSlotSkillEmpty, skills.empty());
}
