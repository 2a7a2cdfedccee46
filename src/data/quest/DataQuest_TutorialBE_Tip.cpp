/*
 * Holds battle tips and finds the one for an exact moment: stage, round, hero, action state and
 * number of tips shown before.
 */
#include "data/quest/DataQuest_TutorialBE_Tip.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_TutorialBE_Tip, BE_tuto_index, BE_tuto_stage_id, BE_tuto_round, BE_tuto_select_heroid,
         BE_tuto_Action_state, BE_desc_text, BE_pop_waiting_time, BE_check_ally_HP, BE_check_ally_debuff,
         BE_pop_click_delay, BE_check_my_skillslot_on, BE_hero_effect, BE_skillslot_effect, BE_other_effect,
         BE_check_tooltip_show_count)
}

TABLE(DataQuest_TutorialBE_Tip)
    .Key("BE_tuto_index")
    .Texts("BE_desc_text")
    .Refers("BE_tuto_stage_id", "DataStage_StageBase")
    .Refers("BE_tuto_select_heroid", "DataHero_HeroBase");

Ptr<const DataQuest_TutorialBE_Tip::groupData> DataQuest_TutorialBE_Tip::GetStageTutorialTip(
    int stageIndex, int HeroID, int round, int ActionState, int ShowCount) {
    for (auto& tip : GetResEnumerator()) {
        auto& row = tip.excelData;
        // No value works as a wildcard, so a row with hero 0 matches only HeroID 0. The row's
        // conditions on health, debuffs and skills play no part here; a tip that is found may
        // still have them to meet.
        if (row.BE_tuto_stage_id == stageIndex && row.BE_tuto_round == round &&
            row.BE_tuto_select_heroid == HeroID && row.BE_tuto_Action_state == ActionState &&
            row.BE_check_tooltip_show_count == ShowCount)
            return &tip;
    }
    return nullptr;
}
