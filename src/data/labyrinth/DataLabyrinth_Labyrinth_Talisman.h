/*
 * Holds the talismans of the labyrinth, their effects and the finders that pick them by level or
 * grade. A row has its raw columns in excelData, and groupData adds the target as an enum and the
 * sub_acts as a list of effects. Loading also rewrites two of the raw columns, so these no longer
 * hold what the table gave.
 */
#pragma once
#include "data/SystemEffect.h"
#include "data/Table.h"

namespace StructResource {

// The declaration of the table names columns by patterns such as sub_act{1-5}_system_efx, so the
// members must keep their regular names and numbers.
struct stDataLabyrinth_Labyrinth_Talisman : stResDataClone {
    // The levels of one talisman therefore need consecutive numbers: the level after index 12 is
    // index 13.
    int index = 0;  // the next level of a talisman has the next one
    // item_desc and item_upgrade_desc begin as keys of texts and hold the finished texts once
    // Init_Editor_LoadRow has run. The name is put into the latter.
    std::string item_name, item_desc, item_upgrade_desc;
    // item_lv is the level of this row, which the finders compare; max_item_lv is a value for both
    // texts.
    int item_lv = 0, max_item_lv = 0;
    int buff_type = 0;  // 0: a blessing, 1: a curse
    int grade = 0;
    /// Of grade 2 an element, of grade 3 a class. Of grade 4: 2 is for the one hero that
    /// sub_act1_system_efx_param1 names.
    int talisman_type = 0;
    std::string icon;
    // The target is the raw number behind eApplyTalismanTarget.
    int apply_talisman_target = 0, cost = 0;
    // Unlike the sub_acts, the pre_acts have no target, number of targets or duration, and two
    // effect parameters instead of three.
    int pre_act1_condition_id = 0, pre_act1_param1 = 0, pre_act1_param2 = 0, pre_act1_prob = 0;
    std::string pre_act1_system_efx;
    int pre_act1_system_efx_param1 = 0, pre_act1_system_efx_param2 = 0;
    int pre_act2_condition_id = 0, pre_act2_param1 = 0, pre_act2_param2 = 0, pre_act2_prob = 0;
    std::string pre_act2_system_efx;
    int pre_act2_system_efx_param1 = 0, pre_act2_system_efx_param2 = 0;
    // The five sub_acts have the same columns. Besides the effect itself they supply values for
    // item_desc, so a change to them can alter the text as well.
    int sub_act1_condition_id = 0, sub_act1_param1 = 0, sub_act1_param2 = 0, sub_act1_prob = 0;
    std::string sub_act1_system_efx;
    int sub_act1_target = 0, sub_act1_target_number = 0, sub_act1_duration = 0,
        sub_act1_system_efx_param1 = 0, sub_act1_system_efx_param2 = 0, sub_act1_system_efx_param3 = 0;
    int sub_act2_condition_id = 0, sub_act2_param1 = 0, sub_act2_param2 = 0, sub_act2_prob = 0;
    std::string sub_act2_system_efx;
    int sub_act2_target = 0, sub_act2_target_number = 0, sub_act2_duration = 0,
        sub_act2_system_efx_param1 = 0, sub_act2_system_efx_param2 = 0, sub_act2_system_efx_param3 = 0;
    int sub_act3_condition_id = 0, sub_act3_param1 = 0, sub_act3_param2 = 0, sub_act3_prob = 0;
    std::string sub_act3_system_efx;
    int sub_act3_target = 0, sub_act3_target_number = 0, sub_act3_duration = 0,
        sub_act3_system_efx_param1 = 0, sub_act3_system_efx_param2 = 0, sub_act3_system_efx_param3 = 0;
    int sub_act4_condition_id = 0, sub_act4_param1 = 0, sub_act4_param2 = 0, sub_act4_prob = 0;
    std::string sub_act4_system_efx;
    int sub_act4_target = 0, sub_act4_target_number = 0, sub_act4_duration = 0,
        sub_act4_system_efx_param1 = 0, sub_act4_system_efx_param2 = 0, sub_act4_system_efx_param3 = 0;
    int sub_act5_condition_id = 0, sub_act5_param1 = 0, sub_act5_param2 = 0, sub_act5_prob = 0;
    std::string sub_act5_system_efx;
    int sub_act5_target = 0, sub_act5_target_number = 0, sub_act5_duration = 0,
        sub_act5_system_efx_param1 = 0, sub_act5_system_efx_param2 = 0, sub_act5_system_efx_param3 = 0;
};

}  // namespace StructResource

/// The talismans that a run through the labyrinth collects, one row for each level.
class DataLabyrinth_Labyrinth_Talisman
    : public ItemData__BaseRes<StructResource::stDataLabyrinth_Labyrinth_Talisman,
                               DataLabyrinth_Labyrinth_Talisman, int> {
public:
    struct groupData : TableRowOf<Row> {
        SystemEffectTargetType eApplyTalismanTarget{};
        // Comes from the sub_acts alone; whoever needs a pre_act must read its columns in
        // excelData.
        std::vector<Ptr<stCheckSystemEffect>> listSystemEffect;

        // Needs the raw columns to be filled, as it reads the target, the name and the highest
        // level from them.
        void Init_Editor_LoadRow() override;
    };

    // None of the three finders looks at buff_type, so blessings and curses come mixed. A caller
    // that wants one kind has to sort them out itself.
    std::vector<Ptr<const groupData>> GetTalismanData(int grade);
    std::vector<Ptr<const groupData>> GetTalismanData(int itemLv, int grade);
    std::vector<Ptr<const groupData>> GetTalismanDataByItemLv(int itemLv);
};
