#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_TutorialBE_Tip : stResDataClone {
    int BE_tuto_index = 0;
    int BE_tuto_stage_id = 0, BE_tuto_round = 0;
    int BE_tuto_select_heroid = 0;  // whose turn it is
    int BE_tuto_Action_state = 0;   // Action_State
    std::string BE_desc_text;
    float BE_pop_waiting_time = 0;                    // seconds that it stays
    int BE_check_ally_HP = 0;                         // above 0: an ally has at most this percentage left
    int BE_check_ally_debuff = 0;                     // above 0: an ally has a debuff
    int BE_pop_click_delay = 0;                       // seconds before it takes a touch
    int BE_check_my_skillslot_on = 0;                 // 0 and up: that skill can be used
    int BE_hero_effect = 0, BE_skillslot_effect = 0;  // what it points at; below 0: none
    std::string BE_other_effect;                      // a button, when it is neither of these
    int BE_check_tooltip_show_count = 0;              // tips that came before it in the same turn
};

}  // namespace StructResource

/// Short tips for a moment of a battle.
class DataQuest_TutorialBE_Tip
    : public ItemData__BaseRes<StructResource::stDataQuest_TutorialBE_Tip, DataQuest_TutorialBE_Tip, int> {
public:
    /// What a tip waits for.
    enum class Action_State { None, StartTurn, StartTurn_TargetInRange, Select_Target, ChangeSkill };

    Ptr<const groupData> GetStageTutorialTip(int stageIndex, int HeroID, int round, int ActionState,
                                             int ShowCount);
};
