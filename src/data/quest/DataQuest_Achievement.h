#pragma once
#include "data/Table.h"
#include "data/quest/QuestType.h"
#include "data/quest/QuestValueKey.h"

namespace StructResource {

struct stDataQuest_Achievement : stResDataClone {
    std::string readRegion;
    int index = 0;
    int event_check = 0;  // the event during which it counts
    int mission_category_check = 0;
    int mission_tap = 0;    // day or week of the event from which on it counts
    int view_max_flow = 0;  // steps of its chain that are shown
    int lv_limit = 0;       // of the player
    int stage_limit = 0;
    int type = 0;              // _tagQUESTTYPE
    int quest_check_type = 0;  // above 0: lv_limit and the quests before it must be met
    int category = 0;          // the action that it counts
    int category_special_key = 0;
    int flow = 0;  // its step in a chain of quests of one type and category
    int pre_quest_condition1 = 0, pre_quest_condition2 = 0, pre_quest_condition3 = 0;
    std::string name, text_desc;
    int stringtype = 0;                      // which values the texts take: see GetQuestStr
    int value0 = 0, value1 = 0, value2 = 0;  // what the action must be about
    int value_high = 0;                      // what it must reach
    int synthstring1 = 0, synthstring2 = 0;  // numbers of texts that go into the texts
    int require = 0;                         // how often
    int sub_reward1 = 0, sub_reward1_count = 0, sub_reward2 = 0, sub_reward2_count = 0, rewarditem = 0,
        reward_group = 0, count = 0;
    std::string scene_shortcut;  // the screen where it can be done
    int scene_shortcut_detail = 0;
    std::string hero_guide_system_efx, hero_guide_system_efx_param1;  // heroes to recommend
    std::string googleID;
    int reveal = 0;  // above 0: it is in the lists
    int challenge_mission_level = 0, challenge_mission_type = 0, challenge_mission_group = 0,
        challenge_mission_probability = 0, challenge_mission_reward = 0;
    std::string challenge_mission_ui_image;
    int challenge_mission_require_min = 0, challenge_mission_require_max = 0;
};

}  // namespace StructResource

/// Every quest: what it counts, how often, and what it gives.
class DataQuest_Achievement
    : public ItemData__BaseRes<StructResource::stDataQuest_Achievement, DataQuest_Achievement, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::string m_originalName;  // the key of the name
        std::string sValueKey;       // of its counter

        _tagQUESTTYPE Type() const { return static_cast<_tagQUESTTYPE>(excelData.type); }
        _tagQUESTCATEGORY Category() const { return static_cast<_tagQUESTCATEGORY>(excelData.category); }

        void Init_Editor_LoadRow() override;
        /// The text with what the quest is about; `nRequire` -1 stands for its own count.
        static std::string GetQuestStr(const std::string& name, const Row& excelData, int nRequire);
        /// The name of a mission whose count is the player's own.
        std::string GetChallengeMissionName(int nRequire) const;
    };
    using Quest = Ptr<const groupData>;

    using ItemData__BaseRes::GetResource;
    Quest GetResource(int nCategory, int nIndex);
    using ItemData__BaseRes::GetResEnumerator;
    /// The quests of a category. All quests when it has none: ask each for its category.
    TableRange<groupData> GetResEnumerator(int nCategory);

    // The first such quest, or none.
    Quest GetResourceByCategory(int nQuestType, int nCategory, int nFlow);
    Quest GetResourceByCategory(int nQuestType, int nCategory, int nValue0, int nFlow);
    Quest GetResourceByRequire(int nCategory, int nRequire);

private:
    void OnLoaded() override;
    template <class F>
    Quest FindIn(int category, const F& test);

    Ptr<const TableRows> m_categories;  // the same rows, by category and index
};
